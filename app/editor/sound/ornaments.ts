/** Ornaments: which neighbours a written one plays with, and when. */

import type { ModelNote, MusicModel, OrnamentSpan } from "../model/model-types";
import { beatToTime } from "../model/tempo-map";
import {
  type AccidentalReach,
  letterOf,
  naturalSemitones,
  type Signature,
} from "../notation/transpose/spelling";

const PLAYED: ReadonlySet<string> = new Set([
  "roll",
  "irishroll",
  "trill",
  "trill(",
  "trill)",
  "mordent",
  "lowermordent",
  "uppermordent",
  "pralltriller",
  "turn",
  "turnx",
  "invertedturn",
  "invertedturnx",
  "arpeggio",
]);

/** Spans shorter than this come from rounding. */
const SHORTEST_SPAN = 1e-9;
const MIDDLE_C = 60;

/** Does any of these decorations change what is played? */
export function relevant(decorations: readonly string[]): boolean {
  return decorations.some((name) => PLAYED.has(name));
}

/**
 * MIDI pitches of the diatonic neighbours below and above, as the key and the bar's accidentals give them. `bar`
 * holds semitones by letter, or by step where accidentals reach one octave only.
 */
export function auxiliary(
  step: number,
  transpose: number,
  key: Signature,
  bar: ReadonlyMap<number, number>,
  reach: AccidentalReach = "pitch",
): [lower: number, upper: number] {
  const pitchOf = (neighbour: number) => {
    const letter = letterOf(neighbour);
    const inBar = reach === "not" ? undefined : bar.get(reach === "octave" ? neighbour : letter);
    return MIDDLE_C + naturalSemitones(neighbour) + (inBar ?? key[letter] ?? 0) + transpose;
  };
  return [pitchOf(step - 1), pitchOf(step + 1)];
}

/** Tells each note where its written ornaments sound. On a tied note that is only the part which carries them. */
export function annotate(model: MusicModel): MusicModel {
  for (const note of model.notes) {
    if (note.grace || note.isDrums) continue;
    const spans = spansOf(note, model);
    if (spans.length > 0) note.ornaments = spans;
  }
  return model;
}

function spansOf(note: ModelNote, { tempoMap }: MusicModel): OrnamentSpan[] {
  const spans: OrnamentSpan[] = [];
  for (const slot of note.segments ?? []) {
    const neighbours = slot.ornamentAux?.[note.diatonic ?? 0];
    const decorations = slot.ornamentDecorations ?? slot.element?.decoration ?? [];
    if (!neighbours || !relevant(decorations)) continue;
    const [lower, upper] = neighbours;
    const start = Math.max(note.time, beatToTime(slot.beat, tempoMap));
    const end = Math.min(note.time + note.duration, beatToTime(slot.endBeat, tempoMap));
    if (end - start <= SHORTEST_SPAN) continue;
    const kinds = decorations.filter((name) => PLAYED.has(name));
    spans.push({ offset: start - note.time, duration: end - start, lower, upper, kinds });
  }
  return spans;
}
