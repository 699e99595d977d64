/** Operations on notes and voices. */
import {
  buildPianoRollData,
  commitSourceTransaction,
  graphicalABCChanges,
  prAddVoice,
  prDeleteVoice,
  renderCurrentView,
  tkOnProgramChange,
} from "../../../editing";
import { ABCTrackerTools, captureGridContext, joinVolume, restoreGridContext } from "../../../grids";
import { commitMidiEdit } from "../../../import";
import type { EditableModel, ModelNote } from "../../../model/model-types";
import { pianoRoll } from "../../../state/piano-roll";
import { tracker } from "../../../state/tracker";
import { fault } from "../../fault";
import { nothingDone, operation, type RemoteContext } from "../../host";
import { bounded, choice, integer, listOf, shape, text, type ValueOf, validate } from "../../schema";
import { firstNotes, noteNames, writtenEventId } from "../notes";

/** Seconds. */
const LONGEST = 86_400;
/**
 * An added note gets this value when its change names no velocity; applyChanges then hands such
 * notes to joinVolume.
 */
const USUAL_VELOCITY = 0.8;

const pitch = bounded("number", 0, 127);
/**
 * Only the action is required here, because the other needs depend on it: addedNote asks for midi,
 * time, duration and track, while the other actions need a name that noteFinder can resolve.
 */
const change = shape(
  {
    action: choice("update", "delete", "add", "duplicate"),
    noteId: text,
    writtenEventId: text,
    midi: pitch,
    time: bounded("number", 0, LONGEST),
    duration: bounded("number", 0.000001, LONGEST),
    velocity: bounded("number", 0, 1),
    track: bounded("integer", 0, 1023),
    semitones: bounded("integer", -127, 127),
  },
  ["action"],
);
type NoteChange = ValueOf<typeof change>;

/**
 * All changes are applied to the built data before anything is committed. If one of them fails,
 * the fault leaves this function ahead of both commit calls, so the list is never committed in
 * part. A preview takes the same path up to the commit and so meets the same faults in the
 * changes.
 */
async function editNotes(changes: readonly NoteChange[], { preview }: RemoteContext): Promise<object> {
  const data = buildPianoRollData();
  applyChanges(data, changes);
  if (data.source === "midi") {
    if (preview) {
      return {
        valid: true,
        notes: data.notes.length,
        warning: "MIDI editing regenerates ABC and may clear annotations; existing confirmation remains.",
      };
    }
    // A commit that reports failure becomes a fault, so the client isn't given a note list that
    // looks like a success.
    if (!(await commitMidiEdit(data))) throw fault("needs_user_action", "MIDI edit was not committed");
  } else {
    // The candidate text, its check and the resulting model come from one call. A preview reports
    // the first and counts the notes of the last; a commit passes all three on, so both rest on
    // the same computation.
    const { candidate, check, after } = graphicalABCChanges(data);
    if (preview) return { valid: true, abc: candidate, notes: after.notes.length };
    commitSourceTransaction(candidate, "MCP note transaction", check, {}, after);
  }
  // Read again after the commit, since the names given earlier belong to the notes as they were
  // before it.
  return { notes: firstNotes() };
}

/** In their order. Names mean the notes as they were before the first change. */
function applyChanges(data: EditableModel, changes: readonly NoteChange[]): void {
  // The finder is built before the loop, so additions and deletions don't shift what a name means.
  // With notes at places 0, 1 and 2, deleting the first and then updating the second by its old
  // name still reaches the second.
  const targetsOf = noteFinder(data.notes);
  const joining: ModelNote[] = [];
  for (const entry of changes) {
    if (entry.action === "delete") {
      removeNotes(data, targetsOf(entry));
      continue;
    }
    const targets = entry.action === "add" ? [addedNote(entry)] : targetsOf(entry);
    // A copy takes the note's values as they are at this point in the list: an update placed
    // before the duplicate shows in the copy, one placed after it changes the original alone.
    const edited = entry.action === "duplicate" ? targets.map(independentCopy) : targets;
    // The targets of an update are in the data already; pushing them again would double them.
    if (entry.action !== "update") data.notes.push(...edited);
    // This runs for added and copied notes too. It gives an added note the program and drum flag
    // of its voice, and it lets a duplicate be moved or transposed in the same change.
    for (const note of edited) changeNote(data, note, entry);
    if (entry.action === "add" && entry.velocity === undefined) joining.push(...edited);
  }
  // Called once, after the loop, so that the added notes without a velocity of their own are
  // joined to the list in its final state.
  joinVolume(data.notes, joining);
}

/** Files the notes by both of their names once: a command may hold thousands of changes. */
function noteFinder(notes: readonly ModelNote[]) {
  // A note name leads to one note, while a written event's name may lead to several, one for each
  // time it sounds. Both kinds of name share one map.
  const nameOf = noteNames();
  const byName = new Map<string, ModelNote[]>();
  for (const [place, note] of notes.entries()) {
    byName.set(nameOf(place), [note]);
    const event = writtenEventId(note, place);
    const soundings = byName.get(event);
    if (soundings) soundings.push(note);
    else byName.set(event, [note]);
  }
  return ({ noteId = "", writtenEventId = "" }: NoteChange): ModelNote[] => {
    // The set keeps a note that both names reach from being changed twice: with semitones 2 it
    // would otherwise rise by 4.
    const targets = new Set([...(byName.get(noteId) ?? []), ...(byName.get(writtenEventId) ?? [])]);
    if (targets.size === 0) throw fault("note_not_found", "Read note IDs at the current revision");
    return [...targets];
  };
}

/** A written note goes with all its soundings. */
function removeNotes(data: EditableModel, targets: readonly ModelNote[]): void {
  // Notes go by identity or by a shared sourceId. If one of three notes with sourceId 5 is named,
  // all three go. A note without a sourceId goes only when it is named itself, which the undefined
  // test below ensures.
  const gone = new Set(targets);
  const sources = new Set(targets.flatMap(({ sourceId }) => sourceId ?? []));
  data.notes = data.notes.filter(
    (note) => !gone.has(note) && !(note.sourceId !== undefined && sources.has(note.sourceId)),
  );
}

function addedNote({ midi, time, duration, track, velocity = USUAL_VELOCITY }: NoteChange): ModelNote {
  // Tested against undefined because 0 is a valid pitch, time and track.
  if (midi === undefined || time === undefined || duration === undefined || track === undefined) {
    throw fault("invalid_argument", "Added notes need midi, time, duration and track");
  }
  // Beats and program follow from time and track.
  return { midi, time, duration, track, velocity, beat: 0, endBeat: 0, program: 0 };
}

/** Nothing ties it to the text of the first one. */
function independentCopy({ sourceId, segments, sourceStart, sourceEnd, ...note }: ModelNote): ModelNote {
  // The rest pattern has made a new object without the four fields that lead back to the text.
  // Changing the copy's own fields leaves the original as it was, and removeNotes can't match the
  // copy through a shared sourceId.
  return note;
}

function changeNote({ tracks }: EditableModel, note: ModelNote, entry: NoteChange): void {
  const { midi, time, duration, velocity, track, semitones = 0 } = entry;
  // Semitones are added to the new pitch if there is one, else to the old. Midi 60 with semitones
  // 12 gives 72; a note at 64 with semitones 12 alone goes to 76.
  note.midi = (midi ?? note.midi) + semitones;
  note.time = time ?? note.time;
  note.duration = duration ?? note.duration;
  note.velocity = velocity ?? note.velocity;
  note.track = track ?? note.track;
  // The schema bounds midi and semitones separately, but their sum can leave the range, as 120 +
  // 12 = 132 does, so the result is checked again.
  validate(pitch, note.midi);
  // A voice is found by its index field, not by its place in the array. The lookup runs even when
  // the track stays the same, so program and drum flag always match the voice the note ends up in.
  const voice = tracks.find(({ index }) => index === note.track);
  if (!voice) throw fault("invalid_argument", "Unknown track");
  note.program = voice.program;
  note.isDrums = voice.isDrums;
}

/**
 * Replaces the selection, so an empty list of names clears it. Names that match nothing are passed
 * over without a fault, and the returned count shows how many notes were found.
 */
function selectNotes(names: readonly string[]): { selected: number } {
  const data = buildPianoRollData();
  const nameOf = noteNames();
  const wanted = new Set(names);
  // The selection holds note objects, not names, so the piano roll has to show the very data these
  // objects come from. A second build would yield other objects that the set doesn't contain.
  pianoRoll.prData = data;
  tracker.tkData = undefined;
  tracker.tkSelectedNotes.clear();
  for (const [place, note] of data.notes.entries()) {
    if (wanted.has(nameOf(place))) tracker.tkSelectedNotes.add(note);
  }
  // Drawn only after the set is filled, so the view shows the new selection.
  renderCurrentView();
  return { selected: tracker.tkSelectedNotes.size };
}

/**
 * The tracker's cursor stands in for a selection only where somebody sees it: an edit may have taken that of a client.
 * When a question comes first, the notes are still selected for the answer.
 */
async function onSelection(run: () => Promise<boolean>): Promise<boolean> {
  if (tracker.tkSelectedNotes.size === 0) {
    throw fault("application_error", "No notes are selected; name them with notes.select first");
  }
  // Taken before the run, since the run may move what it records; it is put back only if the run
  // reports that nothing was done.
  const place = captureGridContext();
  const isDone = await run();
  if (!isDone) restoreGridContext(place);
  return isDone;
}

/**
 * The schema lets in -24 to 24, wider than this list, so that a request for 5, say, gets the
 * advice below and not a bare range error.
 */
const INTERVALS = [-12, -1, 1, 12];

function transpose({ semitones, scope }: { semitones: number; scope?: "selection" | "all" }) {
  if (!INTERVALS.includes(semitones)) {
    return nothingDone(
      `Only ${INTERVALS.join(", ")} semitones. By others abc_ui moves a tune with its key and chords: ` +
        'set "id:tr-range", then activate "hook:hook-526". notes.edit moves notes alone',
    );
  }
  const run = () => ABCTrackerTools.transpose(semitones, scope);
  // Only "all" goes without a selection. A missing scope counts as a selection here and is passed
  // on as undefined.
  return scope === "all" ? run() : onSelection(run);
}

export const noteOperations = [
  operation(
    "notes.edit",
    shape({ changes: listOf(change) }, ["changes"]),
    ({ changes }, context) => editNotes(changes, context),
    { hasPreview: true },
  ),
  operation("notes.select", shape({ noteIds: listOf(text) }, ["noteIds"]), ({ noteIds }) =>
    selectNotes(noteIds),
  ),
  operation("notes.copy", shape({}), () => onSelection(() => ABCTrackerTools.copy())),
  operation("notes.cut", shape({}), () => onSelection(() => ABCTrackerTools.cut())),
  operation("notes.paste", shape({}), () => ABCTrackerTools.paste()),
  operation(
    "notes.transpose",
    shape({ semitones: bounded("integer", -24, 24), scope: choice("selection", "all") }, ["semitones"]),
    transpose,
  ),
  operation("voice.add", shape({}), () => prAddVoice()),
  operation("voice.delete", shape({ track: integer }, ["track"]), ({ track }) => prDeleteVoice(track)),
  operation(
    "voice.program",
    shape({ track: integer, program: bounded("integer", 0, 127) }, ["track", "program"]),
    async ({ track, program }) => (await tkOnProgramChange(track, program)) || nothingDone("Unknown track"),
  ),
];
