/** Writes a score that brings its own notation: spelled, barred and laid out as its engraver had it. */

import { isLoudnessMark } from "../../../notation/volumes";
import { accentPlace } from "../../beat-accents";
import { isCompound, meterAt, metersOf } from "../../meters";
import type { MeterEntry, NotatedModel, NotatedNote, NotatedTrack } from "../../model-types";
import { firstIndex } from "../../planner/timeline";
import { type Beats, SAME_BEAT } from "../../units";
import { middleOfDrums } from "../clefs";
import { checkCells, headerOf, keyOf, TextBudget, temposOf, type WriterOptions } from "../header";
import { checkVoices, volumeOf } from "../lanes";
import { cleanABCField, tempoToABC } from "../values";
import { barsInLines } from "./bars";
import { type Chord, chordsOf, cutAt } from "./chords";
import { shortestUnit } from "./lengths";
import { beatCommand, betterVolumes, type HeardVolume, Loudness, UNTOLD } from "./loudness";
import { type Change, type Voice, VoiceWriter } from "./voice";

/** Lines of text, and the tracks in the order of their voices. */
export function writeScore(
  model: NotatedModel,
  options: WriterOptions,
): { lines: string[]; tracks: NotatedTrack[] } {
  const { notationMeasures: measures = [], tracks } = model;
  // These need only the counts, so they come before any notes are sorted into voices.
  checkVoices(tracks.length);
  checkCells(measures.length, tracks.length);
  const budget = new TextBudget();
  const voices = voicesOf(model);
  // Works in place: it may cut chords or rests of a voice and adds to its changes. It must come
  // before the next lines, which measure the chords as they will be written.
  placeTempos(model, voices);
  const meters = metersOf(model);
  // Chords without members are rests, which have no say in the unit.
  const chords = voices.flatMap((voice) => voice.chords).filter(({ members }) => members.length > 0);
  const unit = shortestUnit(chords);
  // Only an explicit `false` leaves loudness out; an option that isn't set writes it.
  const loudness = options.preserveVelocity === false ? undefined : loudnessOf(model, voices);

  const key = keyOf(model, options);
  // Lengths are in quarter notes here, but the unit of the header is a part of a whole note: 1/2
  // divided by 4 gives "1/8".
  const lines = headerOf(model, options, {
    unit: String(unit.div(4)),
    tempo: tempoIn(meters, temposOf(model)[0]),
    playback: loudness?.directives ?? [],
    layout: layoutOf(voices),
  });
  const score = { lines: barsInLines(measures, meters), unit, playing: model.playing };
  // Voices are numbered from 1 in this order. `layoutOf` counts the same array in the same way,
  // and `loudness.voices` goes along with it index by index, so none of them may be reordered
  // alone.
  for (const [index, voice] of voices.entries()) {
    options.onProgress?.(index, voices.length);
    budget.countTokens(voice.chords.length);
    lines.push(voiceField(model, index + 1, voice.track, voices[index - 1]?.track));
    // Drum voices have lost their key in `onDrumStaff` and so add none.
    if (voice.track.key && voice.track.key !== key) lines.push(`K:${voice.track.key}`);
    for (const line of new VoiceWriter(score, voice, loudness?.voices[index]).write()) {
      budget.countLine(line);
      lines.push(line);
    }
  }
  return { lines, tracks: voices.map(({ track }) => track) };
}

/** The name of a part stands at its first voice, that of a staff at the staff's. */
function voiceField(
  { playing }: NotatedModel,
  number: number,
  track: NotatedTrack,
  before: NotatedTrack | undefined,
): string {
  const { part, name, clef = "treble", middle, sharesStems } = track;
  // Parts are compared as objects, and a track without one is a part of its own. Two staves of a
  // named part thus get one name, at the first voice; in a part without a name each staff shows
  // that of its first track.
  const isNewPart = !before || partOf(track) !== partOf(before);
  const isNamed = isNewPart || (!part?.name && staffOf(track) !== staffOf(before));
  return [
    `V:${number}`,
    ...(isNamed ? [`name="${cleanABCField(part?.name ?? name).replaceAll('"', "'")}"`] : []),
    `clef=${clef}`,
    // The middle serves other programs, and sounds without a usual place.
    ...(middle ? [`middle=${middle}`, "style=drums"] : []),
    ...(sharesStems ? ["stem=shared"] : []),
    ...(playing ? [`rhythm=${playing}`] : []),
  ].join(" ");
}

/** What the header says for all voices, and what each of them adds. Dynamic marks know no accents. */
function loudnessOf(
  model: NotatedModel,
  voices: readonly PlacedVoice[],
): { directives: string[]; voices: Loudness[] } {
  // A single mark in any voice turns the accents off for all of them.
  const hasMarks = model.notes.some(isMarked);
  const heard = voices.map(({ chords }) => heardVolumes(model, chords, !hasMarks));
  // The header follows the first notes of the first voice that has any. Each `Loudness` then
  // starts from what the header says, and tells only where its own voice differs.
  const better = betterVolumes(heard.find((notes) => notes.length > 0) ?? [], UNTOLD);
  return {
    directives: [
      ...(hasMarks ? ["%%MIDI nobeataccents"] : []),
      ...(better ? [`%%MIDI ${beatCommand(better)}`] : []),
    ],
    voices: heard.map((notes) => new Loudness(notes, better ?? UNTOLD)),
  };
}

/**
 * One entry for each chord in which a note begins; rests and chords that are only held have none.
 * `Loudness.next` takes one entry per call, so the two must keep step.
 */
function heardVolumes(model: NotatedModel, chords: readonly Chord[], hasAccents: boolean): HeardVolume[] {
  const { notationMeasures: measures = [] } = model;
  const meters = metersOf(model);
  const heard: HeardVolume[] = [];
  let bar = 0;
  for (const { beat, members } of chords) {
    // The bar only moves forward, which needs chords in order of beat. A chord that is early by no
    // more than `SAME_BEAT` belongs to the bar behind the line, and after the last measure the
    // infinite end stops the loop.
    while ((measures[bar]?.endBeat ?? Number.POSITIVE_INFINITY) <= beat + SAME_BEAT) bar++;
    const notes = members.flatMap(({ note, isHeld }) => (isHeld ? [] : note));
    const [first] = notes;
    if (!first) continue;
    const inBar = beat - (measures[bar]?.beat ?? 0);
    // Without accents all notes share place 1, and `betterVolumes` fills the other places with the
    // same number: notes at 80 lead to "beat 80 80 80 1".
    heard.push({
      volume: volumeOf(first),
      place: hasAccents ? accentPlace(inBar, meterAt(meters, beat).tsT) : 1,
      isMarked: notes.some(isMarked),
    });
  }
  return heard;
}

const isMarked = ({ dynamic = "" }: NotatedNote) => isLoudnessMark(dynamic);

// ---------------------------------------------------------------- voices

interface PlacedVoice extends Voice {
  chords: Chord[];
  changes: Change[];
}

/** From the top of the page to its foot. */
function voicesOf(model: NotatedModel): PlacedVoice[] {
  const { notationMeasures: measures = [], tracks } = model;
  const places = [0, ...measures.map(({ endBeat }) => endBeat)];
  // Each track has its list from the start, so tracks without notes still become voices, and notes
  // whose track isn't in the model are dropped.
  const notes = new Map<number, NotatedNote[]>(tracks.map(({ index }) => [index, []]));
  for (const note of model.notes) notes.get(note.track)?.push(note);
  const notesOf = ({ index }: NotatedTrack) => notes.get(index) ?? [];
  return groupBy(tracks, partOf)
    .flatMap(stavesOf)
    .flatMap((staff) => {
      // Taken from all notes of the staff, so that drum voices that share it agree on the middle
      // line.
      const middle = middleOfDrums(staff.flatMap(notesOf));
      return staff.map((track) => (track.isDrums ? onDrumStaff(track, middle) : track));
    })
    .map((track) => ({
      track,
      chords: chordsOf(notesOf(track), track.rests, places),
      changes: changesOf(track, metersOf(model)),
    }));
}

/** It has no key, and keeps its clef. */
function onDrumStaff(track: NotatedTrack, middle: string | undefined): NotatedTrack {
  // A copy, so the model keeps its track. It still points to the same `part` object, by which
  // voices are grouped later.
  const { key: _, notationChanges = [], ...drums } = track;
  return {
    ...drums,
    clef: "perc",
    middle,
    notationChanges: notationChanges.filter(({ type }) => type === "transpose"),
  };
}

const partOf = (track: NotatedTrack) => track.part ?? track;
const staffOf = ({ staff = 1 }: NotatedTrack) => staff;
const stavesOf = (part: readonly NotatedTrack[]) => {
  // The sort is stable: voices of one staff keep the order of their tracks.
  const fromTop = part.toSorted((one, other) => staffOf(one) - staffOf(other));
  return groupBy(fromTop, staffOf);
};

/** Only what is new: some files say in every measure what holds already. */
function changesOf(track: NotatedTrack, meters: readonly MeterEntry[]): Change[] {
  const { key, clef, transpose, notationChanges = [] } = track;
  const inForce = new Map<string, unknown>(Object.entries({ key, clef, transpose }));
  // Meters go first, and the stable sort leaves them in front of other changes on the same beat.
  const changes = [...meters.map((meter): Change => ({ ...meter, type: "meter" })), ...notationChanges];
  return changes
    .sort((one, other) => one.beat - other.beat)
    .filter((change) => {
      // The filter remembers, so it relies on the sort above. What stands at beat 0 is noted but
      // not returned: after G at 0, another G at 16 is dropped and D at 32 stays.
      const value = newValue(change);
      const isNew = inForce.get(change.type) !== value;
      inForce.set(change.type, value);
      return isNew && change.beat > 0;
    });
}

/**
 * Gives plain values that `!==` can compare. The meter becomes text, in which 4/4 and 2/2 differ.
 */
function newValue(change: Change): string | number {
  switch (change.type) {
    case "meter":
      return `${change.tsB}/${change.tsT}`;
    case "key":
      return change.key;
    case "clef":
      return change.clef;
    case "transpose":
      return change.transpose;
    case "tempo":
      return change.tempo;
  }
}

// ---------------------------------------------------------------- tempos

/**
 * In a score each mark stands in the first voice in which something begins at its place. Elsewhere the first voice is cut,
 * and so it is in played music, where nobody sees that.
 */
function placeTempos(model: NotatedModel, voices: readonly PlacedVoice[]): void {
  const meters = metersOf(model);
  const tempos = temposOf(model);
  for (const [index, tempo] of tempos.entries()) {
    const { beat, bpm } = tempo;
    // Marks up to beat 0 are left to the header, and a repeated speed says nothing new: of 120 at
    // 0, 120 at 8 and 90 at 16 only the last is placed.
    if (beat <= 0 || bpm === tempos[index - 1]?.bpm) continue;
    const isPlayed = model.playing !== undefined;
    const voice = (!isPlayed && voices.find(({ chords }) => beginsAt(chords, beat))) || voices[0];
    if (!voice) return;
    if (!beginsAt(voice.chords, beat)) cutAt(voice.chords, beat, isPlayed);
    voice.changes.push({ type: "tempo", beat, tempo: tempoIn(meters, tempo) });
  }
  // Tempos were added at the end, behind later changes.
  for (const { changes } of voices) changes.sort((one, other) => one.beat - other.beat);
}

function beginsAt(chords: readonly Chord[], beat: Beats): boolean {
  // The first chord or rest that isn't before the place, give or take `SAME_BEAT`. Behind the last
  // one there is none, and infinity makes the answer false.
  const next = firstIndex(chords.length, (index) => (chords[index]?.beat ?? 0) > beat - SAME_BEAT);
  return (chords[next]?.beat ?? Number.POSITIVE_INFINITY) < beat + SAME_BEAT;
}

/** The value of a `Q:` field. Where the meter has beats of three, they are counted. */
function tempoIn(
  meters: readonly MeterEntry[],
  { beat = 0, bpm = 0 }: { beat?: Beats; bpm?: number } = {},
): string {
  // Three eighths last 1.5 quarters, so 90 quarters a minute become "3/8=60". 100 would give a
  // fraction and stays in quarters.
  const dotted = bpm / 1.5;
  return isCompound(meterAt(meters, beat)) && Number.isInteger(dotted) ? `3/8=${dotted}` : tempoToABC(bpm);
}

// ---------------------------------------------------------------- layout

/** The value of `%%score`: voices of one staff in parentheses, staves of one part in braces. */
function layoutOf(voices: readonly PlacedVoice[]): string {
  if (voices.length < 2) return "";
  // The keys are the voices' own track objects, drum copies included, so the groups below find
  // their numbers again. Two voices on the upper staff of a part and one on the lower give "{(1 2)
  // 3}".
  const numbers = new Map(voices.map(({ track }, index) => [track, index + 1]));
  const parts = groupBy([...numbers.keys()], partOf).map((part) => {
    const staves = stavesOf(part).map((staff) => {
      const inStaff = staff.map((track) => numbers.get(track)).join(" ");
      return staff.length > 1 ? `(${inStaff})` : inStaff;
    });
    return staves.length > 1 ? `{${staves.join(" ")}}` : staves.join(" ");
  });
  return parts.join(" ");
}

/**
 * Groups stand in the order of their first items, and items with the same key join even when
 * others lie between them. `keyOf` is the parameter here, not the imported function.
 */
function groupBy<Item>(items: readonly Item[], keyOf: (item: Item) => unknown): Item[][] {
  const groups = new Map<unknown, Item[]>();
  for (const item of items) {
    const group = groups.get(keyOf(item));
    if (group) group.push(item);
    else groups.set(keyOf(item), [item]);
  }
  return [...groups.values()];
}
