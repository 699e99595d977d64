/** From a parsed tune to one event stream for each voice: repeats played out, everything that sounds in order. */
import {
  isMusicLine,
  isTabStaff,
  type MeterRecord,
  type MidiElement,
  type NoteElement,
  type StaffRecord,
  type Voice,
  withoutHint,
} from "../elements";
import { log } from "../log";
import { meterLength, meterNumbers } from "../meter";
import type { PlayedSign } from "../played-order";
import { tempoIn } from "../tempo";
import type { ParsedTune } from "../tune-record";
import { partStarts, wholeVoices } from "../whole-voices";
import { addDrumIntro } from "./drum-intro";
import { followHairpin, readDynamics, startingDynamics } from "./dynamics";
import { behind, isUnpitched, underClef } from "./instrument";
import {
  beatVolumes,
  changeDrums,
  type DrumSettings,
  drumEvent,
  type PlaybackSettings,
  passedOn,
  playbackSettings,
  whole,
} from "./midi-settings";
import { playedOut } from "./played-out";
import type { NoteEvent, SequenceOptions, VoiceStream } from "./stream";
import { alignTempos, type TempoMark, tempoTable } from "./tempo-alignment";
import {
  add,
  changeInstrument,
  changeKey,
  changeState,
  newTrack,
  silenceChords,
  type Track,
  transposeByClef,
} from "./track";

/**
 * Beats per minute where neither the options nor the tune give a tempo.
 */
const USUAL_TEMPO = 180;
/** A note written with length 0 still sounds for a quarter. */
const ZERO_LENGTH = 0.25;

/**
 * State shared by all voices while the lines are read. `tempos` gathers the marks of every voice,
 * because a mark in one voice counts for the others, too.
 */
interface Reading {
  tune: ParsedTune;
  settings: PlaybackSettings;
  drum: DrumSettings;
  drumsGiven: boolean;
  /** Whole notes. */
  beat: number;
  opening: TempoMark;
  tempos: TempoMark[];
  barLength: number;
  /** The lines of each voice in one. */
  voices: readonly Voice[];
  /** First notes of the parts. */
  partStarts: ReadonlySet<object>;
  /**
   * By voice number, the place in `voicesOf`, which stays the same from line to line.
   */
  tracks: Track[];
}

/** Each call builds new streams; a reader may use them up. */
export function sequence(tune: ParsedTune, options: SequenceOptions = {}): VoiceStream[] {
  const settings = playbackSettings(tune, options);
  const beat = tune.getBeatLength();
  const { tempo } = tune.metaText;
  // The caller's `qpm` wins over the tune's own tempo, and `defaultQpm` counts only if the tune's
  // tempo is absent or yields no number. Texts become numbers below.
  const qpm = options.qpm ?? (tempo && tempoIn(beat, tempo, beat)) ?? options.defaultQpm ?? USUAL_TEMPO;
  const reading: Reading = {
    tune,
    partStarts: partStarts(tune),
    settings,
    drum: settings.drum,
    drumsGiven: false,
    beat,
    opening: { at: 0, qpm: Number(qpm) },
    tempos: [],
    barLength: 1,
    voices: wholeVoices(tune),
    tracks: [],
  };
  // All lines have to be read before the next steps: a later voice can hold a tempo mark for an
  // earlier one, and repeats are played out over whole voices.
  for (const line of tune.lines) if (isMusicLine(line)) readLine(reading, line.staff);
  const tempos = tempoTable(reading.opening, reading.tempos);
  // Tempos come in after the repeats, because `alignTempos` goes by the written `timing` that
  // repeated copies keep. So a second pass gets back the tempo that held at its start.
  const streams = playedOut(reading.tracks).map((stream, track) => alignTempos(stream, track, tempos));
  const pickup = tune.getPickupLength();
  if (reading.drum.intro > 0) addDrumIntro(reading.drum, reading.barLength, streams, pickup);
  const first = streams[0]?.[0];
  if (first) first.pickupLength = pickup;
  return streams;
}

interface LineVoice {
  staff: StaffRecord;
  /** Place on the staff. */
  index: number;
  music: Voice;
}

/** The voices of a line, in the order of `wholeVoices`. */
export function voicesOf(staves: readonly StaffRecord[]): LineVoice[] {
  // Tablature is dropped before anything is counted, so it takes no voice number. `index` starts
  // again on each staff, while callers number across staves: behind a staff with two voices, the
  // next voice has index 0 but number 2.
  return staves
    .filter((staff) => !isTabStaff(staff))
    .flatMap((staff) => staff.voices.map((voice, index) => ({ staff, index, music: withoutHint(voice) })));
}

function readLine(reading: Reading, staves: readonly StaffRecord[]): void {
  for (const [number, { staff, index, music }] of voicesOf(staves).entries()) {
    const voice = { number, music: reading.voices[number] ?? [], staff, index };
    // Only the first line that holds the voice creates its track; later lines add to it.
    const track =
      reading.tracks[number] ?? newTrack(reading.tune, reading.settings, reading.opening.qpm, voice);
    reading.tracks[number] = track;
    openLine(reading, track, staff);
    readVoice(reading, track, music);
  }
}

// ---------------------------------------------------------------- reading

/** What the start of a staff says to each of its voices. */
function openLine(reading: Reading, track: Track, staff: StaffRecord): void {
  // The instrument comes with the key, since an unpitched one takes no key signs. A line that
  // opens with what is already in force writes nothing, as `changeState` drops equal entries.
  changeInstrument(track, underClef(track.instrument, staff.clef), staff.key);
  if (staff.meter) changeMeter(reading, track, staff.meter);
  if (!reading.drumsGiven) giveDrums(reading, track);
  transposeByClef(track, staff.clef);
}

/** The tune's drum settings go into the first track, once. */
function giveDrums(reading: Reading, track: Track): void {
  const { drum, tune } = reading;
  // Set even if there is nothing to give, so that later staves and lines don't try again.
  reading.drumsGiven = true;
  if (drum.on) track.written.push(drumEvent(drum));
  if (tune.formatting.midi?.drumoff) {
    track.written.push({ el_type: "bar" }, drumEvent({ ...drum, pattern: [], on: false }));
  }
}

function readVoice(reading: Reading, track: Track, line: Voice): void {
  // Counted in the joined lines of the voice, not in this line: with 12 elements read and 8 in the
  // line, the end is 20. This relies on `track.read` going up for every element, handled or not.
  const lineEnd = track.read + line.length;
  for (const element of line) {
    const dynamics = () => readDynamics(track.dynamics, track.music, track.read, lineEnd, track.position);
    switch (element.el_type) {
      case "note":
        // Marked before the note writes anything, so that a jump to the part also takes in the
        // volume entries in front of its first note.
        if (reading.partStarts.has(element)) markJump(track, { type: "part" });
        // The step of a running hairpin goes first, so that a mark on the note itself has the last
        // word.
        add(track, followHairpin(track.dynamics, track.position));
        add(track, dynamics());
        // A spacer may still carry a part or dynamics, but it makes no event and takes no time.
        if (element.rest?.type !== "spacer") readNote(reading, track, element);
        break;
      case "bar":
        // Bar lines with no note between them give a single entry.
        if (track.notesSinceBar > 0) track.written.push({ el_type: "bar" });
        add(track, dynamics());
        // Behind the bar entry, so that playing resumes after it, and before the reset below,
        // because `markJump` reads `notesSinceBar`.
        markJump(track, element);
        track.notesSinceBar = 0;
        // Notes in front of this bar line are now out of reach of `silenceChords`.
        track.unflagged = track.written.length;
        break;
      case "key":
      case "keySignature":
        changeKey(track, element);
        break;
      case "meter":
      case "timeSignature":
        changeMeter(reading, track, element);
        break;
      case "clef":
        // Without a key argument the current key is applied again, which brings its signs back
        // when a percussion clef gives way to an ordinary one.
        changeInstrument(track, behind(track.instrument, element));
        transposeByClef(track, element);
        break;
      case "tempo": {
        const qpm = tempoIn(reading.beat, element, reading.beat);
        // Kept out of the stream here; `alignTempos` writes the entries for all voices. A mark
        // without a number is passed over.
        if (qpm !== undefined) reading.tempos.push({ at: track.position, qpm, track: track.number });
        break;
      }
      case "style":
        track.noteHead = element.head;
        break;
      case "midi":
        readMidi(reading, track, element);
        break;
      case "part":
      case "stem":
      case "scale":
      case "break":
      case "font":
      case "color":
        break;
      default:
        log(`MIDI: element type ${element.el_type} not handled.`);
    }
    track.read++;
  }
}

/** Playing may jump to the place that has been reached. */
function markJump(
  { signs, written, notesSinceBar }: Track,
  sign: Pick<PlayedSign, "type" | "startEnding">,
): void {
  const { type, startEnding } = sign;
  // `at` is an index into `written`, without the header; it is not a time.
  signs.push({ type, startEnding, at: written.length, afterNote: notesSinceBar > 0 });
}

function changeMeter(reading: Reading, track: Track, meter: MeterRecord): void {
  const isCounted = ["common_time", "cut_time", "specified"].includes(meter.type);
  // Other meter types leave the bar length as it was and give an entry without numbers.
  if (isCounted) reading.barLength = meterLength(meter);
  changeState(track, isCounted ? { el_type: "meter", ...meterNumbers(meter) } : { el_type: "meter" });
}

function readMidi(reading: Reading, track: Track, element: MidiElement): void {
  const { cmd, params } = element;
  if (changeDrums(reading.drum, element)) {
    // Drum changes go to the first track, whichever voice holds them.
    reading.tracks[0]?.written.push(drumEvent(reading.drum));
  } else if (cmd === "program" || cmd === "channel") {
    changeInstrument(track, behind(track.instrument, element));
  } else if (cmd === "transpose") {
    // Stored without the display shift, because `transposeByClef` subtracts that itself when it
    // falls back on this value.
    track.transpose = whole(params[0], 0);
    changeState(track, { el_type: "transpose", transpose: track.transpose - track.displayShift });
  } else if (cmd === "beat") {
    track.dynamics = startingDynamics(beatVolumes(params));
    track.written.push({ el_type: "beat", beats: beatVolumes(params) });
  } else if (cmd !== "drummap") {
    const event = passedOn(element);
    if (event) track.written.push(event);
    else log("MIDI seq: midi cmd not handled: ", cmd, element);
  }
}

// ---------------------------------------------------------------- notes

function readNote({ tracks }: Reading, track: Track, element: NoteElement): void {
  // The fallback goes into the position as well, so the notes behind a zero-length one start a
  // quarter later.
  const written = element.duration || ZERO_LENGTH;
  // Opened before the length is worked out, as the first note already counts towards the tuplet.
  if (element.startTriplet) {
    track.tuplet = { factor: element.tripletMultiplier ?? 1, written: 0, played: 0 };
  }
  const duration = playedLength(track, written, element.endTriplet === true);
  const { mode } = track.key;
  const event: NoteEvent = { el_type: "note", elem: element, timing: track.position, duration, mode };
  const style = element.style ?? track.noteHead;
  if (style) event.style = style;
  if (isUnpitched(track.instrument)) event.unpitched = true;
  if (element.rest) event.rest = element.rest;
  if (element.decoration) event.decoration = [...element.decoration];
  // Copies, because playing out repeats may delete `endTie` from a pitch, and the parsed tune must
  // keep it. `elem` is still the parsed element.
  if (element.pitches) event.pitches = element.pitches.map((pitch) => ({ ...pitch }));
  if (element.gracenotes) event.gracenotes = element.gracenotes.map((grace) => ({ ...grace }));
  if (element.chord) event.chord = element.chord.map((chord) => ({ ...chord }));
  track.written.push(event);
  track.notesSinceBar++;
  // Moves by the exact length, not the rounded one, and has to come before the tuplet is closed.
  track.position += written * (track.tuplet?.factor ?? 1);
  if (element.endTriplet) track.tuplet = undefined;
  // Reaches all tracks so far, each from its last bar line or its last flagged entry on.
  if (style === "rhythm") for (const other of tracks) silenceChords(other);
}

/** Lengths inside a tuplet are rounded; its last note makes up for it, so that the whole is exact. */
function playedLength({ tuplet }: Track, written: number, isLast: boolean): number {
  if (!tuplet) return written;
  tuplet.written += written;
  // Three eighths in the time of two have the factor 2/3. The first two round to 0.083333 each;
  // the last gets 0.25 - 0.166666 = 0.083334.
  const length = isLast ? tuplet.factor * tuplet.written - tuplet.played : tuplet.factor * written;
  const duration = Math.round(length * 1e6) / 1e6;
  // Adds the rounded value, so that the last note can see what rounding has cost.
  tuplet.played += duration;
  return duration;
}
