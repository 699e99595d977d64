/** Plays a tune's parts in the order that its header gives. The text stays as it is. */
import { LIMITS } from "../limits";
import type { Measure, MeterEntry, ModelNote, MusicModel, Slot } from "../model-types";
import { beatToTime, type TempoMapEvent, tempoMapFromEvents } from "../tempo-map";
import { textValue } from "../text";
import { collectAstElements, lastAtOrBefore } from "../tune-source";
import { SAME_BEAT } from "../units";
import { MOST_MEASURES } from "./measures";
import { sortNotes, timeNotes } from "./note-times";

/**
 * In letters, after all counts are applied.
 */
const LONGEST_ORDER = 4096;
const MOST_REPEATS = 1000;
const DEEPEST_NESTING = 16;
const MOST_SLOTS = 1_000_000;

/** Says in English, as all findings about the music do, why it can't play in its order. */
export class PartOrderError extends Error {}

/** "A2(BC)3" as single letters. */
export function parsePartOrder(order: string): string[] {
  // Dots and spaces go first, so the positions in error messages count without them: in "A x 2"
  // the x is at 2.
  const text = order.replace(/[.\s]/g, "");
  let index = 0;

  const readCount = () => {
    // At most eight digits are taken at once, far more than MOST_REPEATS lets through. No digits
    // mean 1, but a written 0 stays 0 for readSequence to refuse.
    const digits = /^\d*/.exec(text.slice(index, index + 8))?.[0] ?? "";
    index += digits.length;
    return digits ? Number(digits) : 1;
  };

  const readItem = (depth: number): string[] => {
    const character = text.charAt(index);
    if (/[A-Z]/.test(character)) {
      index++;
      return [character];
    }
    if (character !== "(") {
      throw new PartOrderError(`P: expected a part letter or parenthesis at ${index + 1}`);
    }
    index++;
    const parts = readSequence(depth + 1);
    if (text.charAt(index) !== ")") throw new PartOrderError("P: unclosed parenthesis");
    index++;
    return parts;
  };

  // Stops in front of a closing parenthesis without consuming it. readItem then takes it as the
  // end of its group; at the top level it is left over and makes the order invalid.
  const readSequence = (depth: number): string[] => {
    if (depth > DEEPEST_NESTING) throw new PartOrderError("P: nesting exceeds 16 levels");
    const parts: string[] = [];
    while (index < text.length && text.charAt(index) !== ")") {
      const item = readItem(depth);
      const count = readCount();
      // Worked out before anything is copied, and at every level, so nested counts can't grow a
      // huge list first.
      const isTooLong = parts.length + item.length * count > LONGEST_ORDER;
      if (count < 1 || count > MOST_REPEATS || isTooLong) {
        throw new PartOrderError("P: expansion exceeds the 4096-part safety limit");
      }
      for (let repeat = 0; repeat < count; repeat++) parts.push(...item);
    }
    return parts;
  };

  const parts = readSequence(0);
  if (index < text.length || parts.length === 0) throw new PartOrderError("Invalid P: order");
  return parts;
}

/** One part of the tune, with everything that is copied each time it plays. */
interface Part {
  label: string;
  /**
   * Start and end are beats of the music as written, from which layOut works out how far each copy
   * moves.
   */
  start: number;
  end: number;
  notes: ModelNote[];
  slots: Slot[];
  tempos: TempoMapEvent[];
  meters: MeterEntry[];
  measures: Measure[];
  /** A note begins or ends outside. */
  isCrossed: boolean;
}

/** Gives the model itself when the tune has no order. */
export function expandPartOrder(model: MusicModel): MusicModel {
  const order = textValue(model.ast?.metaText.partOrder);
  if (!order) return model;
  const partOrder = parsePartOrder(order);
  const labels = partLabels(model);
  // One matching label is enough to go on; letters of the order that still lack a part are refused
  // one by one below.
  if (!labels.some(({ label }) => partOrder.includes(label))) {
    throw new PartOrderError(
      `P: the music has no part labelled as in the order ${order.trim()}: write P: with its letter in front of each part`,
    );
  }
  const parts = partsOf(model, labels);
  fillParts(model, parts);
  // A part that plays twice is the same object twice in this list, so layOut must copy its content
  // and not change it.
  const played = partOrder.map((label) => {
    const part = parts.find((candidate) => candidate.label === label);
    if (!part) {
      throw new PartOrderError(`P: missing body part ${label}: write P:${label} in front of its music`);
    }
    // Parts that the order leaves out may be crossed without harm, as they are not looked at here.
    if (part.isCrossed) {
      throw new PartOrderError("P: a tie or note crosses a part boundary: let it end there");
    }
    return part;
  });
  checkSize(played);
  return { ...layOut(model, played), partOrder };
}

interface PartLabel {
  label: string;
  /**
   * A character position in the text, unlike the start of a Part, which is a beat.
   */
  start: number;
}

function partLabels({ ast }: MusicModel): PartLabel[] {
  return (ast ? collectAstElements(ast) : [])
    .flatMap(({ el }) =>
      el.el_type === "part" ? [{ start: el.startChar ?? 0, label: textValue(el.title).trim() }] : [],
    )
    .sort((one, other) => one.start - other.start);
}

/** Finds the stretch of each part by the labels in front of the first voice's notes. */
function partsOf(model: MusicModel, labels: readonly PartLabel[]): Part[] {
  const parts: Part[] = [];
  let position = 0;
  // The slots come in playing order, and a repeated passage has slots of its own with the same
  // text positions. With CD in A and EF:| in B, in quarters, A covers beats 0 to 2 and B 2 to 6.
  for (const slot of model.tracks[0]?.slots ?? []) {
    if (slot.endBeat <= slot.beat) continue;
    // A slot without a position counts as standing where the one before it stood.
    position = slot.start ?? position;
    const label = lastAtOrBefore(labels, position)?.label;
    if (label === undefined) {
      throw new PartOrderError("P: unlabeled introduction: label it and include it explicitly in the order");
    }
    if (!/^[A-Z]$/.test(label)) {
      throw new PartOrderError("P: playback part labels must be single letters A–Z");
    }
    const last = parts.at(-1);
    // The part grows only while its slots follow each other without a gap; the tolerance absorbs
    // rounding in the beats.
    if (last?.label === label && Math.abs(slot.beat - last.end) <= 1e-7) {
      last.end = slot.endBeat;
    } else if (parts.some((part) => part.label === label)) {
      throw new PartOrderError(
        "P: the same part label occurs in non-contiguous blocks: give each a letter of its own",
      );
    } else {
      parts.push(newPart(label, slot));
    }
  }
  return parts;
}

function newPart(label: string, { beat, endBeat }: Slot): Part {
  const content = { notes: [], slots: [], tempos: [], meters: [], measures: [] };
  return { label, start: beat, end: endBeat, ...content, isCrossed: false };
}

/** Sorts the model's records into the parts once, however often these play. */
function fillParts(model: MusicModel, parts: Part[]): void {
  // Touching is not overlapping: a note from 0 to 2 shares nothing with a part that begins at 2.
  const overlapped = ({ beat, endBeat }: { beat: number; endBeat: number }) =>
    parts.filter((part) => Math.min(endBeat, part.end) - Math.max(beat, part.start) > SAME_BEAT);
  const liesInside = ({ beat, endBeat }: { beat: number; endBeat: number }, part: Part) =>
    beat >= part.start - SAME_BEAT && endBeat <= part.end + SAME_BEAT;

  for (const note of model.notes) {
    for (const part of overlapped(note)) {
      // A note tied over a boundary overlaps both parts and lies inside neither, so both are
      // marked.
      if (liesInside(note, part)) part.notes.push(note);
      else part.isCrossed = true;
    }
  }
  for (const slot of model.tracks.flatMap((track) => track.slots ?? [])) {
    parts.find((part) => liesInside(slot, part))?.slots.push(slot);
  }
  // A measure that runs over a boundary is cut there: from 0 to 3 with a boundary at 1, the first
  // part gets 0 to 1 and the second 1 to 3.
  for (const measure of model.measures) {
    for (const part of overlapped(measure)) {
      const beat = Math.max(measure.beat, part.start);
      part.measures.push({ ...measure, beat, endBeat: Math.min(measure.endBeat, part.end) });
    }
  }
  const meters = model.meterMap ?? [];
  const openingMeter = { beat: 0, tsB: model.tsB, tsT: model.tsT };
  for (const part of parts) {
    part.tempos = entriesIn(part, model.tempoMap, { beat: 0, bpm: model.tempo, time: 0 });
    part.meters = entriesIn(part, meters, openingMeter);
  }
}

/** The entry in force where the part begins, and those inside it. */
function entriesIn<Entry extends { beat: number }>(
  { start, end }: Part,
  entries: readonly Entry[],
  opening: Entry,
): Entry[] {
  // Takes the last match, so the entries must be in rising order of beats.
  const inForce = entries.filter((entry) => entry.beat <= start + SAME_BEAT).at(-1) ?? entries[0] ?? opening;
  // An entry at the end of the part belongs to the next one and must not come along.
  const inside = entries.filter((entry) => entry.beat > start + SAME_BEAT && entry.beat < end - SAME_BEAT);
  // Moving the entry in force to the start makes each playing set its own tempo and meter,
  // whatever played before it.
  return [{ ...inForce, beat: start }, ...inside];
}

/** Refuses an order that would fill the memory, before anything is copied. */
function checkSize(played: readonly Part[]): void {
  // Counts a part each time it plays: 60 measures played 2000 times make 120,000, which is too
  // many.
  const count = (content: "notes" | "slots" | "measures") =>
    played.reduce((total, part) => total + part[content].length, 0);
  if (count("notes") > LIMITS.maxNotes || count("slots") > MOST_SLOTS) {
    throw new PartOrderError("P: too many expanded notes");
  }
  if (count("measures") > MOST_MEASURES) throw new PartOrderError("P: too many expanded measures");
}

function layOut(model: MusicModel, played: readonly Part[]): MusicModel {
  const notes: ModelNote[] = [];
  const slots: Slot[][] = model.tracks.map(() => []);
  const tempos: TempoMapEvent[] = [];
  const meterMap: MeterEntry[] = [];
  const measures: Measure[] = [];
  let position = 0;
  for (const part of played) {
    // With A from 0 to 4 and B from 4 to 6, the order ABA shifts by 0, 0 and 6.
    const shift = position - part.start;
    for (const note of part.notes) {
      // Segments carry beats of their own and must move with their note.
      const segments = note.segments?.map((segment) => moved(segment, shift));
      notes.push({ ...moved(note, shift), ...(segments && { segments }) });
    }
    for (const slot of part.slots) slots[slot.track]?.push(moved(slot, shift));
    for (const tempo of part.tempos) tempos.push({ ...tempo, beat: tempo.beat + shift });
    for (const meter of part.meters) meterMap.push({ ...meter, beat: meter.beat + shift });
    for (const measure of part.measures) {
      measures.push({ ...moved(measure, shift), number: measures.length + 1, part: part.label });
    }
    position += part.end - part.start;
  }
  // The order of steps matters: the seconds of notes and measures need the new tempo map, and
  // sortNotes needs the seconds. The copied seconds still belong to the music as written until
  // then.
  const tempoMap = tempoMapFromEvents(tempos, model.tempo);
  timeNotes(notes, tempoMap);
  for (const measure of measures) {
    measure.start = beatToTime(measure.beat, tempoMap);
    measure.end = beatToTime(measure.endBeat, tempoMap);
  }
  const noteCounts = model.tracks.map(() => 0);
  for (const note of notes) noteCounts[note.track] = (noteCounts[note.track] ?? 0) + 1;
  // Whatever isn't replaced here, such as the syntax tree, is shared with the model that was
  // given.
  return {
    ...model,
    notes: sortNotes(notes),
    rests: slots.flat().filter((slot) => slot.rest),
    tracks: model.tracks.map((track, index) => ({
      ...track,
      slots: slots[index] ?? [],
      noteCount: noteCounts[index] ?? 0,
    })),
    tempoMap,
    meterMap,
    measures,
    durationBeats: position,
    duration: beatToTime(position, tempoMap),
    tempo: tempoMap[0]?.bpm ?? model.tempo,
  };
}

/**
 * A shallow copy: objects inside the item, such as a slot's element, are shared by all its copies.
 */
function moved<Item extends { beat: number; endBeat: number }>(item: Item, shift: number): Item {
  return { ...item, beat: item.beat + shift, endBeat: item.endBeat + shift };
}
