/** Writes a voice without notes for a tune: rests in the bars, keys and meters of its first voice. */
import { timeElements } from "../notation/element-times";
import { isMusicLine, isNote, type Voice, withoutHint } from "../notation/elements";
import { musicSpans } from "../notation/music-text";
import type { ParsedTune } from "../notation/tune-record";
import type { TuneSource } from "./tune-source";
import { durationToABC } from "./writer/values";

/** A text for each music line, in quarter notes. The elements of the tune have their places in the source. */
export function silentVoice(source: TuneSource, { lines }: Pick<ParsedTune, "lines">): string[] {
  const voice = lines.filter(isMusicLine).map(({ staff: [staff] }) => withoutHint(staff?.voices[0] ?? []));
  const changes = signatureChanges(source, voice[0]?.[0]?.startChar);
  return voice.map((line) => silentLine(source.abc, line, changes));
}

interface SignatureChange {
  start: number;
  text: string;
}

/** Those behind the header that are for the voice at a place of the text, in order. */
function signatureChanges({ fields, voiceAt }: TuneSource, place = 0): SignatureChange[] {
  const headerEnd = fields.find(({ tag }) => tag === "K")?.end ?? 0;
  return fields
    .filter(({ tag, start, voice }) => /[KM]/.test(tag) && start > headerEnd && voice === voiceAt(place))
    .map(({ tag, start, value }) => ({ start, text: `[${tag}:${withoutClef(value)}]` }))
    .filter(({ text }) => !text.endsWith(":]"));
}

/** The new voice has a clef of its own. */
const withoutClef = (value: string) => value.replace(/%.*|\S+=\S+/g, "").trim();

/** Takes the changes that stand in the line off the list. */
function silentLine(abc: string, line: Voice, changes: SignatureChange[]): string {
  const { timed, length } = timeElements(line);
  const texts: string[] = [];
  let silentFrom = 0;
  const restUntil = (time: number) => {
    if (time > silentFrom) texts.push(`z${durationToABC(4 * (time - silentFrom))}`);
    silentFrom = time;
  };
  for (const { element, time } of timed) {
    const { startChar = 0, endChar = 0 } = element;
    const isBar = element.el_type === "bar";
    // A part plays only what lies inside it.
    if (isBar || element.el_type === "part") restUntil(time);
    if (!isBar && !isNote(element)) continue;
    while (changes[0] && changes[0].start < startChar) {
      restUntil(time);
      texts.push(changes.shift()?.text ?? "");
    }
    if (isBar) {
      const bar = musicSpans(abc, startChar, endChar).find(({ kind }) => kind === "bar");
      texts.push(abc.slice(bar?.start, bar?.end));
    } else if (element.rest?.type.endsWith("multimeasure")) {
      restUntil(time);
      texts.push(`Z${element.rest.text ?? ""}`);
      silentFrom = time + element.duration;
    }
  }
  restUntil(length);
  return texts.join(" ");
}
