/** Turns the voices of a part into tracks, and notes that are tied into one each. */
import type { NotationChange, WrittenNote } from "../../model/model-types";
import { firstIndex } from "../../model/planner/timeline";
import { lastAtOrBefore } from "../../model/tune-source";
import { SAME_BEAT } from "../../model/units";
import { wordsOf } from "./lyrics";
import type { ScoreModel, ScoreModelNote, ScoreTrack } from "./model";
import {
  type AttributeChange,
  type DynamicMark,
  type ReadPart,
  type ScoreNote,
  type ScoreReading,
  type ScoreRest,
  voiceOf,
} from "./reading";

/** What the notes of a part become. */
interface PartMusic {
  part: ReadPart;
  notes: ScoreModelNote[];
  /** By voice, in the order in which they begin. */
  tracks: Map<string, ScoreTrack>;
  /** Where each note of the file went. */
  joined: Map<ScoreNote, ScoreModelNote>;
}

/** Everything in the part stands at its place in the score. */
export function addTracks(
  model: Pick<ScoreModel, "notes" | "tracks">,
  part: ReadPart,
  score: ScoreReading,
): void {
  const music: PartMusic = { part, notes: [], tracks: new Map(), joined: new Map() };
  openTracks(music, model.tracks.length);
  joinTies(music, score);
  placeDynamics(music);
  for (const { from, to } of part.slurs) {
    const [first, last] = [from && music.joined.get(from), to && music.joined.get(to)];
    // Both ends may stand on notes that are tied to one.
    if (first === last) continue;
    if (first) first.slurStart += 1;
    if (last) last.slurEnd += 1;
  }
  for (const note of music.notes) model.notes.push(note);
  model.tracks.push(...music.tracks.values());
}

// ---------------------------------------------------------------- tracks

function openTracks({ part, tracks }: PartMusic, firstTrack: number): void {
  const rests = seenRests(part);
  for (const note of part.notes) {
    const voice = voiceOf(note);
    if (tracks.has(voice)) continue;
    const { program, channel, isDrums, staff } = note;
    tracks.set(voice, {
      index: firstTrack + tracks.size,
      name: voice === "1:1" ? part.name : `${part.name} (${voice})`,
      program,
      channel,
      isDrums,
      part,
      staff: Number(staff) || 1,
      rests: rests.filter((rest) => voiceOf(rest) === voice),
      tuplets: part.tuplets.filter((tuplet) => tuplet.voice === note.voice),
      ...notationOf(part.changes, staff),
    });
  }
}

/** Without those for cues beside which another voice of the staff plays or rests. */
function seenRests({ notes, rests }: ReadPart): ScoreRest[] {
  if (!rests.some(({ isCue }) => isCue)) return rests;
  const written = new Set(notes.map(voiceOf));
  const ownRests = rests.filter((rest) => !rest.isCue && written.has(voiceOf(rest)));
  const placeOf = ({ measure, staff }: ScoreNote | ScoreRest) => `${measure}:${staff}`;
  const voices = new Map<string, Set<string>>();
  for (const element of [...notes, ...ownRests]) {
    const there = voices.get(placeOf(element));
    if (there) there.add(element.voice);
    else voices.set(placeOf(element), new Set([element.voice]));
  }
  return rests.filter((rest) => {
    const there = [...(voices.get(placeOf(rest)) ?? [])];
    return !rest.isCue || there.every((voice) => voice === rest.voice);
  });
}

/** How the staff begins, and what changes on it. Meters belong to the score, clefs to one staff. */
function notationOf(changes: readonly AttributeChange[], staff: string) {
  const notation = { clef: "treble", key: "C", transpose: 0 };
  const notationChanges: NotationChange[] = [];
  for (const change of changes) {
    if (change.type === "meter" || (change.type === "clef" && change.staff !== staff)) continue;
    if (change.beat > 0) notationChanges.push(change);
    else if (change.type === "clef") notation.clef = change.clef;
    else if (change.type === "key") notation.key = change.key;
    else notation.transpose = change.transpose;
  }
  return { ...notation, notationChanges };
}

// ---------------------------------------------------------------- notes

function joinTies(
  { part, notes, tracks, joined }: PartMusic,
  { warnings, hasBeams, bars }: ScoreReading,
): void {
  const velocityOf = loudnessOf(part.dynamics);
  const words = wordsOf(part.notes, bars);
  /** Notes that go on in the next one of their pitch, by voice and pitch. */
  const open = new Map<string, ScoreModelNote>();
  for (const read of part.notes) {
    const { beat, endBeat, signed, beamed, measure, tieStop, tieStart } = read;
    const written: WrittenNote = { beat, endBeat, signed, ...(hasBeams && { beamed }) };
    const pitch = `${voiceOf(read)}:${read.midi}`;
    let note = tieStop ? open.get(pitch) : undefined;
    if (note && Math.abs(note.endBeat - beat) <= SAME_BEAT) {
      note.endBeat = endBeat;
      note.written.push(written);
    } else {
      if (tieStop) warnings.add(`Unmatched tie in ${part.name}, measure ${measure + 1}`);
      note = {
        ...read,
        track: tracks.get(voiceOf(read))?.index ?? 0,
        lyric: words.get(read) ?? "",
        velocity: Math.min(1, Math.max(0, velocityOf(read) / 127)),
        time: 0,
        duration: 0,
        written: [written],
        slurStart: 0,
        slurEnd: 0,
      };
      notes.push(note);
    }
    joined.set(read, note);
    if (tieStart) open.set(pitch, note);
    else open.delete(pitch);
  }
}

// ---------------------------------------------------------------- dynamics

/** Where nothing says how loud the music is. */
const USUAL_VELOCITY = 85;

/** Tells the velocity of a note, of 127. */
function loudnessOf(dynamics: readonly DynamicMark[]): (note: ScoreNote) => number {
  const marks = dynamics
    .toSorted((one, other) => one.beat - other.beat)
    .map((mark) => ({ ...mark, start: mark.beat }));
  const byVoice = new Map<string, typeof marks>();
  return (note) => {
    const voice = voiceOf(note);
    const heard = byVoice.get(voice) ?? marks.filter((mark) => isFor(mark, note));
    byVoice.set(voice, heard);
    return lastAtOrBefore(heard, note.beat + SAME_BEAT)?.velocity ?? USUAL_VELOCITY;
  };
}

/** Marks that don't name a voice or staff are for all of them. */
const isFor = (mark: DynamicMark, { voice, staff }: Pick<ScoreNote, "voice" | "staff">) =>
  (!mark.voice || mark.voice === voice) && (!mark.staff || mark.staff === staff);

/** Writes each sign once, at the first note from its place on. */
function placeDynamics({ part, notes }: PartMusic): void {
  const sorted = notes.toSorted((one, other) => one.beat - other.beat || one.track - other.track);
  for (const mark of part.dynamics) {
    if (!mark.sign) continue;
    const next = firstIndex(sorted.length, (index) => (sorted[index]?.beat ?? 0) >= mark.beat - SAME_BEAT);
    for (let index = next; index < sorted.length; index++) {
      const note = sorted[index];
      if (!note || !isFor(mark, note)) continue;
      note.dynamic = mark.sign;
      break;
    }
  }
}
