/** Takes voices out of a tune. What they alone say for all of it goes on in a voice that stays. */
import { timeElements } from "../../notation/element-times";
import { isNote } from "../../notation/elements";
import { wholeVoices } from "../../notation/whole-voices";
import type { ModelNote, MusicModel, Slot } from "../model-types";
import type { TextPatch } from "../text-patches";
import { lastAtOrBefore, type SourceField, type TuneSource, tuneSource } from "../tune-source";
import { voiceRemoval } from "../voice-text";
import { renderEditedInterval } from "./interval";
import { repairEditedLyrics } from "./lyric-repair";
import { type EditedText, patchText } from "./repair";
import { SignsInForce } from "./signs";
import { firstIndex, noteFinder } from "./timeline";
import { editableSlotParts, marksIn } from "./written-music";

/** `rest` has the notes that shall go on sounding, by the tracks of the new text. */
export function withoutVoices(
  before: MusicModel,
  voiceIds: ReadonlySet<string>,
  rest: readonly ModelNote[],
): EditedText {
  const { abc = "", index } = before;
  const source = tuneSource(abc, index);
  const removal = voiceRemoval(abc, voiceIds, index);
  const patches = [...removal, ...movedFields(source, before, removal)];
  return repairEditedLyrics(patchText({ candidate: abc, after: before }, patches), rest);
}

// ---------------------------------------------------------------- written music

/** Times are whole notes from the start of the tune, repeats not counted. */
interface WrittenNote {
  start: number;
  time: number;
  endTime: number;
}

/** Positions of two voices may differ by the rounding of their sums. */
const TOLERANCE = 1e-6;

/** Notes and rests by voice, without overlays. */
function writtenVoices({ voiceAt }: TuneSource, { ast }: MusicModel): Map<string, WrittenNote[]> {
  const voices = new Map<string, WrittenNote[]>();
  for (const elements of ast ? wholeVoices(ast) : []) {
    const { timed, length } = timeElements(elements);
    const notes = timed.flatMap(({ element, time }, index) =>
      isNote(element) && element.duration > 0 && element.startChar !== undefined
        ? { start: element.startChar, time, endTime: timed[index + 1]?.time ?? length }
        : [],
    );
    const id = voiceAt(notes[0]?.start ?? 0);
    if (notes.length > 0 && !voices.has(id)) voices.set(id, notes);
  }
  return voices;
}

/** What sounds at a time, or is silent there. */
function noteAt(notes: readonly WrittenNote[], time: number): WrittenNote | undefined {
  const note = notes[firstIndex(notes.length, (index) => (notes[index]?.time ?? 0) > time + TOLERANCE) - 1];
  return note && time < note.endTime - TOLERANCE ? note : undefined;
}

// ---------------------------------------------------------------- fields

/** A tempo, a meter or the label of a part. */
interface SharedField extends SourceField {
  time: number;
}

function sharedFields({ fields }: TuneSource, voices: ReadonlyMap<string, WrittenNote[]>): SharedField[] {
  return fields
    .filter((field) => "QMP".includes(field.tag) && !isInHeader(fields, field))
    .map((field) => {
      const notes = voices.get(field.voice) ?? [];
      const next = notes[firstIndex(notes.length, (index) => (notes[index]?.start ?? 0) > field.start)];
      return { ...field, time: next?.time ?? notes.at(-1)?.endTime ?? 0 };
    });
}

const isInHeader = (fields: readonly SourceField[], { start }: SourceField) =>
  start < (fields.find(({ tag }) => tag === "K")?.start ?? 0);

/** Where voices say different things at one time, the first voice counts. */
function inForce(fields: readonly SharedField[], voiceIds: readonly string[]): SharedField[] {
  const speakers = new Map<string, string>();
  const placeOf = ({ tag, time }: SharedField) => `${tag} ${time.toFixed(6)}`;
  const ordered = fields.toSorted(
    (one, other) => voiceIds.indexOf(one.voice) - voiceIds.indexOf(other.voice),
  );
  for (const field of ordered) if (!speakers.has(placeOf(field))) speakers.set(placeOf(field), field.voice);
  return fields.filter((field) => speakers.get(placeOf(field)) === field.voice);
}

const textOf = ({ tag, value }: SourceField) => `[${tag}:${value.trim()}]`;

/**
 * Writes the fields that go with the removed text where something begins at their time in a voice that stays. Elsewhere
 * the first voice is cut.
 */
function movedFields(source: TuneSource, model: MusicModel, removal: readonly TextPatch[]): TextPatch[] {
  const ranges = removal.toSorted((one, other) => one.start - other.start);
  const isGone = ({ start }: { start: number }) => (lastAtOrBefore(ranges, start)?.end ?? 0) > start;
  const voices = writtenVoices(source, model);
  const staying = [...voices.values()].filter(([first]) => first && !isGone(first));
  const fields = sharedFields(source, voices);
  const kept = fields.filter((field) => !isGone(field));
  // A voice may have a meter of its own, and where the header has no `L:`, another meter makes its notes longer.
  const hasUnit = source.fields.some((field) => field.tag === "L" && isInHeader(source.fields, field));
  const keepsMeter = !hasUnit || kept.some(({ tag }) => tag === "M");

  const keyOf = (field: SharedField) => `${textOf(field)} ${field.time.toFixed(6)}`;
  const said = new Set(kept.map(keyOf));
  const moved = new Map<WrittenNote, SharedField[]>();
  for (const field of inForce(fields, [...voices.keys()]).filter(isGone)) {
    if (said.has(keyOf(field)) || (field.tag === "M" && keepsMeter)) continue;
    said.add(keyOf(field));
    const sounding = staying.flatMap((notes) => noteAt(notes, field.time) ?? []);
    const note = sounding.find(({ time }) => field.time - time < TOLERANCE) ?? sounding[0];
    if (note) moved.set(note, [...(moved.get(note) ?? []), field]);
  }
  return [...moved].map(([note, own]) =>
    own.every(({ time }) => time - note.time < TOLERANCE)
      ? { start: note.start, end: note.start, text: own.map(textOf).join("") }
      : cutNote(source, model, note, own),
  );
}

/** Writes a note or rest in pieces, with the fields between them. */
function cutNote(
  source: TuneSource,
  model: MusicModel,
  { start, time }: WrittenNote,
  fields: readonly SharedField[],
): TextPatch {
  const slots = model.tracks.flatMap((track) => track.slots ?? []);
  const index = slots.findIndex((slot) => slot.start === start);
  const slot = slots[index];
  if (!slot) return { start, end: start, text: "" };
  const { end = start } = slot;
  const { prefix, suffix } = editableSlotParts(source.abc, slot);
  const inside = fields.map((field) => ({
    beat: slot.beat + 4 * (field.time - time),
    text: `${textOf(field)} `,
  }));
  const signs = signsBefore(source, slots, index);
  const sounding = noteFinder(model.notes)(slot);
  const music = renderEditedInterval(source, slot, sounding, model, { signs, fields: inside });
  // It is as loud as before.
  const text = marksIn(prefix).text + music.replace(/\[I:MIDI vol \d+\]/g, "") + marksIn(suffix).text;
  return { start, end, text };
}

/** Those that the bar gives to a slot. */
function signsBefore(source: TuneSource, slots: readonly Slot[], index: number): SignsInForce {
  const signs = new SignsInForce(source);
  const isSameBar = (slot: Slot | undefined) =>
    slot?.bar === slots[index]?.bar && slot?.track === slots[index]?.track;
  let first = index;
  while (first > 0 && isSameBar(slots[first - 1])) first--;
  for (const slot of slots.slice(first, index)) signs.pass(slot);
  return signs;
}
