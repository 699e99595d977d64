/** Turns an edited copy of a model into the smallest change of its text that plays the edited notes. */
import { Refusal } from "../../languages/refusal";
import { checkedNumber } from "../checks";
import type { EditableModel, ModelNote, MusicModel, Track } from "../model-types";
import { samePerformance } from "../played-music";
import type { TextPatch } from "../text-patches";
import { tuneSource } from "../tune-source";
import { type DesiredEdit, desiredNotes } from "./desired-notes";
import { repairEditedLyrics } from "./lyric-repair";
import { patchText, repairEditedContext } from "./repair";
import { ORDERED_PARTS, retimeVoice } from "./retime";
import { pitchPatches } from "./signs";
import { refuseUnisons } from "./unisons";
import { playsAsDesired, validateGraphicPerformance } from "./validate";
import { SAME_VELOCITY, volumePatch, volumeStart } from "./volume";

/** The open document, with the model of its current tune. */
export interface CurrentMusic {
  abc: string;
  tuneIndex: number;
  model: MusicModel;
}

export interface EditPlan {
  /** The whole new text. */
  candidate: string;
  /** Does a model of the candidate play what was asked for? */
  check: (before: MusicModel, after: MusicModel) => boolean;
  before: MusicModel;
  after: MusicModel;
}

/** `data` is the edited copy. Fails with a sentence for the user; nothing is changed here. */
export function planGraphicalEdit(data: EditableModel, current: CurrentMusic): EditPlan {
  const { _baseline, notes, tracks } = data;
  if (_baseline.abc !== current.abc) {
    throw new Refusal("The source changed; the graphical view was refreshed. Repeat the edit.");
  }
  const before: MusicModel = { ...current.model, ..._baseline, index: current.tuneIndex };
  if (tracks.length !== before.tracks.length) {
    throw new Refusal("Use Add/Delete voice to change the track structure.");
  }
  const edit = desiredNotes(before, notes, data.flats);
  refuseUnisons(edit);
  const patches = [...notePatches(before, edit), ...retimedPatches(before, edit)];
  for (const track of tracks) changeProgram(before, track, edit, patches);

  const check: EditPlan["check"] = (_, after) =>
    validateGraphicPerformance(before, after, edit.desired, tracks);
  const patched = patchText({ candidate: current.abc, after: current.model }, patches);
  let edited = repairEditedContext(patched, edit.desired, tracks.length);
  if (samePerformance({ notes: edit.desired, tracks }, edited.after, { velocity: true })) {
    edited = repairEditedLyrics(edited, edit.desired, before);
  }
  if (!check(before, edited.after)) {
    // A note that crossed into the next part has gone, and the tune would play in its order from now on.
    if (edited.after.partOrder && !before.partOrder) throw new Refusal(ORDERED_PARTS);
    const isSung = playsAsDesired(before, edited.after, edit.desired, tracks);
    throw new Refusal(
      isSung
        ? "The words under these notes can't go along. Change them in the text first."
        : "The requested edit could not preserve the other notes, instruments or timing. Source unchanged.",
    );
  }
  return { ...edited, check, before };
}

/** Pitches and volumes in voices whose timing stays. */
function notePatches(before: MusicModel, { changes, retimed }: DesiredEdit): TextPatch[] {
  const { abc = "", index } = before;
  const volumes: TextPatch[] = [];
  const pitches = new Map<ModelNote, ModelNote>();
  for (const { old, desired } of changes) {
    if (!old || !desired || retimed.has(old.track)) continue;
    if (desired.midi !== old.midi) pitches.set(old, desired);
    const [slot] = old.segments ?? [];
    if (slot && Math.abs(desired.velocity - old.velocity) > SAME_VELOCITY) {
      volumes.push(volumePatch(before, slot, desired.velocity));
    }
  }
  return [...pitchPatches(tuneSource(abc, index), before, pitches), ...volumes];
}

function retimedPatches(
  baseline: MusicModel,
  { desired, changes, placed, retimed }: DesiredEdit,
): TextPatch[] {
  const source = tuneSource(baseline.abc ?? "", baseline.index);
  return [...retimed].flatMap((index) => {
    const track = baseline.tracks.find((voice) => voice.index === index);
    const isOwn = (note: ModelNote | undefined): note is ModelNote => note?.track === index;
    const changed = changes.flatMap((entry) => [entry.old, entry.desired]).filter(isOwn);
    const own = { changed, placed: placed.filter(isOwn), desired: desired.filter(isOwn) };
    return track ? retimeVoice({ source, baseline, track, ...own }) : [];
  });
}

/** Writes the new instrument in front of the voice's first note, in place of one that stands there already. */
function changeProgram(
  { abc = "", tracks }: MusicModel,
  { index, program }: Track,
  edit: DesiredEdit,
  patches: TextPatch[],
): void {
  const track = tracks.find((voice) => voice.index === index);
  if (!track) throw new Refusal("Track identity changed.");
  if (track.program === program) return;
  const first = track.slots?.find(({ start }) => start !== undefined)?.start;
  if (first === undefined) throw new Refusal("This empty voice has no source location for its instrument.");
  checkedNumber(program, 0, 127, "Program");
  const end = volumeStart(abc, first);
  const written =
    /\[I:MIDI program (?:10 )?\d+\][ \t]*$/.exec(abc.slice(Math.max(0, end - 40), end))?.[0] ?? "";
  // Without the channel, a program would make a melody of what the clef alone says is for drums.
  const field = `[I:MIDI program ${track.isDrums ? "10 " : ""}${program}]`;
  // Two insertions at one place make one patch: the instrument, then a volume that is new as well.
  const volumes = written ? [] : patches.filter((patch) => patch.start === end && patch.end === end);
  for (const patch of volumes) patch.text = field + patch.text;
  if (volumes.length === 0) patches.push({ start: end - written.length, end, text: field });
  // What stands behind "&" is a track of its own, but takes the instrument of its voice.
  const voice = tracks.filter(({ voiceId }) => voiceId === track.voiceId);
  const players = new Set(voice[0] === track ? voice.map((part) => part.index) : [index]);
  const isPlayedByIt = (note: ModelNote) =>
    players.has(note.track) && note.program === track.program && note.isDrums === track.isDrums;
  edit.desired = edit.desired.map((note) => (isPlayedByIt(note) ? { ...note, program } : note));
}
