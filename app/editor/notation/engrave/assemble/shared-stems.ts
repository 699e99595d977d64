/**
 * Chords whose notes are written in several voices, since players strike them with different force. Where a voice that
 * shares its stems has nothing but notes of another one's rhythm, both look like one voice with chords.
 */
import {
  isNote,
  type NoteElement,
  type PitchRecord,
  type StaffRecord,
  type Voice,
  type VoiceElement,
  withoutHint,
} from "../../elements";
import { isSeen, lookOf } from "../../played-lengths";

export interface SharedStem {
  /** The note that it is drawn with. */
  owner?: NoteElement;
  /** Of all notes on it. */
  pitches: PitchRecord[];
}

/**
 * Hidden rests between notes without stems have one, too, that belongs to nobody. A rest that tells the silence of the whole
 * staff has its own.
 */
export type SharedStems = ReadonlyMap<NoteElement, SharedStem>;

/** Is its stem drawn with another note? */
export function hasJoined(stems: SharedStems, note: NoteElement): boolean {
  const stem = stems.get(note);
  return stem !== undefined && stem.owner !== note;
}

/** Whole notes from the start of the measure. */
interface Seen {
  note: NoteElement;
  start: number;
  end: number;
}

/** What readers see of a voice in a measure: where each note or rest begins, and how long it looks. */
interface Measure {
  isShared: boolean;
  seen: Map<string, Seen>;
  hidden: NoteElement[];
}

export function findSharedStems({ voices, start = [] }: Pick<StaffRecord, "voices" | "start">): SharedStems {
  const stems = new Map<NoteElement, SharedStem>();
  const isAsked = (element: VoiceElement) => element.el_type === "stem" && element.direction === "shared";
  if (!start.some((each) => each.stems === "shared") && !voices.some((voice) => voice.some(isAsked)))
    return stems;
  const all = voices.map((voice, number) => measuresOf(voice, start[number]?.stems === "shared"));
  for (const number of all[0]?.keys() ?? []) {
    const owned = new Map<string, SharedStem>();
    const voicesNow = all.flatMap((measures) => measures[number] ?? []);
    const spans = voicesNow.flatMap(({ seen }) => [...seen.values()]);
    for (const { isShared, seen, hidden } of voicesNow) {
      const isJoined = isShared && [...seen].every(([place, { note }]) => !note.rest && owned.has(place));
      if (isJoined) for (const rest of hidden) stems.set(rest, { pitches: [] });
      for (const [place, span] of seen) {
        const { note } = span;
        if (note.rest) {
          if (!spans.some((other) => other !== span && overlap(other, span)))
            stems.set(note, { owner: note, pitches: [] });
          continue;
        }
        const stem = (isJoined && owned.get(place)) || { owner: note, pitches: [] };
        stem.pitches.push(...(note.pitches ?? []));
        stems.set(note, stem);
        if (!owned.has(place)) owned.set(place, stem);
      }
    }
  }
  for (const stem of new Set(stems.values())) reachOver(stem);
  return stems;
}

function measuresOf(voice: Voice, isShared: boolean): Measure[] {
  const measures: Measure[] = [{ isShared, seen: new Map(), hidden: [] }];
  let time = 0;
  let factor = 1;
  for (const element of withoutHint(voice)) {
    const measure = measures.at(-1);
    if (element.el_type === "stem" && measure) measure.isShared = element.direction === "shared";
    if (element.el_type === "bar") {
      measures.push({ isShared: measure?.isShared ?? false, seen: new Map(), hidden: [] });
      time = 0;
    }
    if (!isNote(element)) continue;
    if (element.startTriplet) factor = element.tripletMultiplier ?? 1;
    const length = lookOf(element) * factor;
    if (isSeen(element)) {
      const place = `${time.toFixed(6)} ${length.toFixed(6)}`;
      measure?.seen.set(place, { note: element, start: time, end: time + length });
    } else measure?.hidden.push(element);
    time += length;
    if (element.endTriplet) factor = 1;
  }
  return measures;
}

/** Times that are equal in music may differ in their last digits. */
const overlap = (one: Seen, other: Seen) => one.start < other.end - 1e-6 && other.start < one.end - 1e-6;

/** Stem and beam of a note go by all that share them. */
function reachOver({ owner, pitches }: SharedStem): void {
  if (!owner || pitches.length === 0) return;
  const places = pitches.map(({ verticalPos }) => verticalPos);
  owner.averagepitch = places.reduce((sum, place) => sum + place, 0) / places.length;
  owner.minpitch = Math.min(...places);
  owner.maxpitch = Math.max(...places);
}
