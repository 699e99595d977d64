/**
 * What readers are told of the tempos that somebody played. The text keeps each of them; on paper one word stands for a
 * change that goes on step by step, and nobody sees what nobody hears.
 */
import { timeElements } from "../element-times";
import type { TempoElement, Voice } from "../elements";
import { tempoIn } from "../tempo";

/** Whole notes. */
type Length = number;

interface Mark {
  tempo: TempoElement;
  time: Length;
  /** Quarter notes per minute. */
  qpm: number;
}

/** Share of a tempo that makes no other one. */
const SMALLEST_CHANGE = 0.04;
/** The steps of one change follow each other so soon. */
const LONGEST_STEP: Length = 1;
/** A tempo that holds so long has its number. */
const LASTING: Length = 1;

const QUARTER = 1 / 4;
const qpmOf = (tempo: TempoElement) => tempoIn(QUARTER, tempo, QUARTER);
/** As written where that counts whole quarter notes. */
const rounded = (qpm: number) =>
  Number.isInteger(qpm) ? undefined : { duration: [QUARTER], bpm: Math.round(qpm) };

const hasText = ({ tempo }: Mark) => tempo.preString !== undefined || tempo.postString !== undefined;

/** Gives the marks in the lines of a voice what is `told` of them. `opening` stands in the tune's header. */
export function tellTempos(opening: TempoElement | undefined, lines: readonly Voice[]): void {
  const { marks, end } = marksIn(lines);
  let before = opening && qpmOf(opening);
  let told = before;
  if (opening && before) opening.told = rounded(before);
  for (let first = 0; first < marks.length; ) {
    const steps = stepsFrom(marks, first, before);
    first += steps.length;
    const [start] = steps;
    const last = steps.at(-1);
    if (!start || !last) return;
    const next = marks[first];
    const isLasting = (next?.time ?? end) - last.time >= LASTING || (!next && steps.length === 1);
    const isSlower = last.qpm < (before ?? start.qpm);
    before = last.qpm;
    // Somebody has written it.
    if (hasText(start)) {
      told = start.qpm;
      continue;
    }
    for (const { tempo } of steps) tempo.told = { suppressBpm: true };
    if (told && Math.abs(last.qpm / told - 1) < SMALLEST_CHANGE) continue;
    if (steps.length > 1 || !isLasting)
      start.tempo.told = { preString: isSlower ? "rit." : "accel.", suppressBpm: true };
    if (isLasting) last.tempo.told = rounded(last.qpm);
    told = isLasting ? last.qpm : undefined;
  }
}

function marksIn(lines: readonly Voice[]): { marks: Mark[]; end: Length } {
  const marks: Mark[] = [];
  let end = 0;
  for (const line of lines) {
    const { timed, length } = timeElements(line);
    for (const { element, time } of timed) {
      const qpm = element.el_type === "tempo" && qpmOf(element);
      if (qpm) marks.push({ tempo: element, time: end + time, qpm });
    }
    end += length;
  }
  return { marks, end };
}

/** The marks of one change, which goes either up or down. */
function stepsFrom(marks: readonly Mark[], first: number, before: number | undefined): Mark[] {
  const steps = marks.slice(first, first + 1);
  let last = steps[0];
  let direction = last && before ? Math.sign(last.qpm - before) : 0;
  for (let next = marks[first + 1]; last && next; next = marks[first + steps.length]) {
    const way = Math.sign(next.qpm - last.qpm);
    if (next.time - last.time > LONGEST_STEP || (direction && way !== direction)) break;
    if (hasText(last) || hasText(next)) break;
    direction = way;
    steps.push(next);
    last = next;
  }
  return steps;
}
