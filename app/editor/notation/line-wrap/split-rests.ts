/** Beside other voices that play, a rest of several measures needs its bar lines, at which a line may also end. */
import { numberBars } from "../bar-numbers";
import { timeElements } from "../element-times";
import { isNote, type MusicLine, measuresOf, type NoteElement, type Voice } from "../elements";

/** Whole notes. Sums of tuplet durations may differ by less and still mean the same time. */
const SAME_TIME = 1e-6;

/** Splits such rests where another voice has a bar line. Every `numbered` measure shows its number. */
export function splitRests(line: MusicLine, numbered = 0): MusicLine {
  const written = line.staff.flatMap(({ voices }) => voices);
  if (!written.flat().some((element) => isNote(element) && measuresOf(element) > 1)) return line;
  const voices = written.map((voice) => timeElements(voice).timed);
  const bars = new Set(
    voices
      .flat()
      .flatMap(({ element, time }) => (element.el_type === "bar" ? Math.round(time / SAME_TIME) : [])),
  );
  const moments = [...bars].map((moment) => moment * SAME_TIME).sort((one, other) => one - other);
  const split = (voice: Voice): Voice =>
    timeElements(voice).timed.flatMap(({ element, time }) =>
      isNote(element) && measuresOf(element) > 1 ? splitRest(element, time, moments) : element,
    );
  const music = {
    ...line,
    staff: line.staff.map((staff) => ({ ...staff, voices: staff.voices.map(split) })),
  };
  if (line.firstMeasure) numberBars([music], numbered, new Map([[0, line.firstMeasure]]));
  return music;
}

function splitRest(element: NoteElement, start: number, moments: readonly number[]): Voice {
  const { duration, rest, startChar, endChar } = element;
  if (!rest) return [element];
  const measure = duration / measuresOf(element);
  const isInside = (moment: number) =>
    moment > start + measure / 2 && moment < start + duration - measure / 2;
  const pieces: Voice = [];
  let from = start;
  for (const to of [...moments.filter(isInside), start + duration]) {
    const text = Math.round((to - from) / measure);
    if (pieces.length > 0) pieces.push({ el_type: "bar", type: "bar_thin", startChar, endChar });
    pieces.push({ ...element, duration: text * measure, rest: { ...rest, text } });
    from = to;
  }
  return pieces;
}
