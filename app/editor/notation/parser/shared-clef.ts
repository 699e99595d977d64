/** The voices of a staff are read in its clef, also those whose own fields name another one, or none. */
import { timeElements } from "../element-times";
import { type ClefRecord, isNote, type Voice, type VoiceElement } from "../elements";
import { clefRecord } from "./clef";

/** Whole notes. Sums of tuplet durations may differ by less and still mean the same time. */
const SAME_TIME = 1e-6;

type NamedClef = Pick<ClefRecord, "type">;

/** `clef` is that of the staff where the line begins, `written` are those of its voices. */
export function readInOneClef(
  voices: readonly Voice[],
  clef: NamedClef,
  written: readonly NamedClef[],
): Voice[] {
  const timed = voices.map((voice) => timeElements(voice).timed);
  const changes = timed
    .flatMap((elements, place) =>
      elements.flatMap(({ element, time }) =>
        element.el_type === "clef" && (place === 0 || time > SAME_TIME) ? { clef: element, time } : [],
      ),
    )
    .sort((one, other) => one.time - other.time);

  return timed.map((elements, place) => {
    let own = written[place] ?? clef;
    let shown = clef;
    let next = 0;
    return elements.map(({ element, time }) => {
      for (let change = changes[next]; change && change.time <= time + SAME_TIME; change = changes[next]) {
        shown = change.clef;
        next += 1;
      }
      if (element.el_type === "clef") own = element;
      const steps = placeOf(shown) - placeOf(own);
      return steps === 0 ? element : moved(element, steps);
    });
  });
}

/** Other written notes than usual on the middle line are the voice's own affair. */
const placeOf = ({ type }: NamedClef) => clefRecord(type).verticalPos;

function moved(element: VoiceElement, steps: number): VoiceElement {
  const move = <Pitch extends { verticalPos: number }>(pitch: Pitch) => ({
    ...pitch,
    verticalPos: pitch.verticalPos + steps,
  });
  if (!isNote(element) && element.el_type !== "bar") return element;
  const { gracenotes } = element;
  const withGraces = { ...element, ...(gracenotes && { gracenotes: gracenotes.map(move) }) };
  if (!isNote(withGraces)) return withGraces;
  const { pitches, averagepitch, minpitch, maxpitch } = withGraces;
  return {
    ...withGraces,
    ...(pitches && { pitches: pitches.map(move) }),
    ...(averagepitch !== undefined && { averagepitch: averagepitch + steps }),
    ...(minpitch !== undefined && { minpitch: minpitch + steps }),
    ...(maxpitch !== undefined && { maxpitch: maxpitch + steps }),
  };
}
