/** Shares out the bar lines where two lines of music meet: what opens music goes with it, wherever it is written. */
import { type BarElement, isMusicLine, isNote, type ParsedLine, type Voice, withoutHint } from "../elements";
import { partBar } from "./part-line";

/** To be called before a tune is cut into pages, since each page is drawn by itself. The given lines stay as they are. */
export function shareBars(lines: readonly ParsedLine[]): ParsedLine[] {
  const shared = lines.map((line) =>
    isMusicLine(line)
      ? { ...line, staff: line.staff.map((staff) => ({ ...staff, voices: [...staff.voices] })) }
      : line,
  );
  const music = shared.filter(isMusicLine);
  for (const [index, { staff }] of music.slice(0, -1).entries()) {
    for (const [number, { voices }] of staff.entries()) {
      const following = music[index + 1]?.staff[number]?.voices ?? [];
      for (const [place, voice] of voices.entries()) {
        const [ending, next] = shareLastBar(voice, following[place] ?? []);
        voices[place] = ending;
        if (following[place]) following[place] = next;
      }
    }
  }
  return shared;
}

const isNoteOrBar = (element: Voice[number]) => isNote(element) || element.el_type === "bar";

function shareLastBar(voice: Voice, next: Voice): [voice: Voice, next: Voice] {
  const place = withoutHint(voice).findLastIndex(isNoteOrBar);
  const bar = voice[place];
  if (bar?.el_type !== "bar") return [voice, next];
  const [end, start] = partBar(bar);
  const opened = start ? openWith({ ...start, endEnding: bar.endEnding }, next) : next;
  // Nothing is left of the number of an ending, nor of "|:" behind another bar line.
  const isClosed = voice.slice(0, place).findLast(isNoteOrBar)?.el_type === "bar";
  if (start && (end.type === "bar_invisible" || (end.type === "bar_thin" && isClosed)))
    return shareLastBar(voice.toSpliced(place, 1), opened);
  // An ending that stops in front of the next line's music has no piece there.
  const first = opened.find(isNoteOrBar);
  const endEnding = end.endEnding || (first?.el_type === "bar" && first.endEnding);
  return [voice.with(place, endEnding ? { ...end, endEnding } : end), opened];
}

/** Where the music begins with a bar line of its own, the two become one. A voice that has ended gets none. */
function openWith(bar: BarElement, voice: Voice): Voice {
  const place = voice.findIndex(isNoteOrBar);
  const written = voice[place];
  if (!written) return voice;
  if (written.el_type !== "bar") return voice.toSpliced(place, 0, bar);
  const type = bar.type === "bar_invisible" ? written.type : bar.type;
  return voice.with(place, { ...bar, ...written, type });
}
