/** Which lines of a tune belong to one of its voices, and what takes them out. */
import { isFieldLine } from "../notation/text-preparation";
import type { TextPatch } from "./text-patches";
import { type TuneSource, tuneSource } from "./tune-source";

/** Characters of the text, line breaks included. */
export interface TextRange {
  start: number;
  /** Exclusive. */
  end: number;
}

interface Line extends TextRange {
  text: string;
}

/** Fields that speak of the music under way. Titles, the meaning of signs, words behind the tune belong to the tune. */
const VOICE_FIELDS = "VKLMQPIrws";

/**
 * The lines of a voice, one list for each block that it has: its definitions in the header, and each stretch of the
 * body from its `V:` line to the next one.
 */
export function voiceText(abc: string, voiceId: string, tuneIndex = 0): TextRange[][] {
  const source = tuneSource(abc, tuneIndex);
  const blocks: TextRange[][] = [];
  let block: TextRange[] | undefined;
  let isHeader = true;
  let isText = false;
  let wasOwned = false;
  for (const line of linesOf(source)) {
    const { text } = line;
    const tag = isFieldLine(text) ? text.charAt(0) : "";
    const isMusic = !isText && tag === "" && !text.startsWith("%");
    // Music without a `V:` line in the body goes on with the voice that the header named last.
    if (tag === "V" || (isMusic && !isHeader && !block)) {
      block = source.voiceAt(line.start) === voiceId ? [] : undefined;
      if (block) blocks.push(block);
    }
    if (/^%%(?:begin|end)text\b/.test(text)) isText = text.startsWith("%%b");
    const goesOn: boolean = wasOwned && (tag === "+" || (isHeader && isMidi(text)));
    wasOwned = tag === "V" || goesOn || (!isHeader && !isText && speaksOfMusic(text, tag));
    if (block && wasOwned) addLine(block, line);
    if (isHeader && tag === "K") {
      isHeader = false;
      block = undefined;
    }
  }
  return blocks;
}

const isMidi = (text: string) => /^%%MIDI\s/.test(text);

function speaksOfMusic(text: string, tag: string): boolean {
  if (tag) return VOICE_FIELDS.includes(tag);
  return isMidi(text) || !text.startsWith("%%");
}

function addLine(block: TextRange[], { start, end }: Line): void {
  const last = block.at(-1);
  if (last?.end === start) last.end = end;
  else block.push({ start, end });
}

function linesOf({ abc, start, end }: TuneSource): Line[] {
  // The tune's own text ends in front of its last line break.
  const text = abc.slice(start, end) + (/^(?:\r\n|\r|\n)/.exec(abc.slice(end, end + 2))?.[0] ?? "");
  return [...text.matchAll(/([^\r\n]+)(?:\r\n|\r|\n)?/g)].map(({ index, 0: line, 1: content = "" }) => ({
    start: start + index,
    end: start + index + line.length,
    text: content,
  }));
}

/** What takes voices out of the text and of the tune's layout lines. Everything else stays. */
export function voiceRemoval(abc: string, voiceIds: ReadonlySet<string>, tuneIndex = 0): TextPatch[] {
  const owned = [...voiceIds].flatMap((voiceId) => voiceText(abc, voiceId, tuneIndex).flat());
  const layout = layoutLines(abc, tuneIndex).map(({ start, text }) => {
    const directive = /^%%\w+/.exec(text)?.[0] ?? "";
    const rest = withoutIds(text.slice(directive.length), voiceIds);
    return { start, end: start + text.length, text: directive + rest };
  });
  return [...owned.map((range) => ({ ...range, text: "" })), ...layout];
}

/** The lines of the tune that arrange its voices on staves. `end` is behind the line break, which `text` lacks. */
export function layoutLines(abc: string, tuneIndex = 0): (TextRange & { text: string })[] {
  return linesOf(tuneSource(abc, tuneIndex)).filter(({ text }) => /^%%(?:score|staves)\s/.test(text));
}

/** Removes voices from the arrangement, then brackets that have nothing left inside. */
export function withoutIds(layout: string, voiceIds: ReadonlySet<string>): string {
  let rest = layout.replace(/[\p{L}\p{N}_.-]+/gu, (id) => (voiceIds.has(id) ? "" : id));
  for (let before = ""; before !== rest; ) {
    before = rest;
    rest = rest.replace(/\(\s*\)|\[\s*\]|\{\s*\}/g, "");
  }
  return rest;
}
