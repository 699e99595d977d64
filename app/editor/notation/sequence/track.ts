/** One voice on its way into a stream: what was read so far, and the instrument, key and transposition in force. */
import type { ClefRecord, KeyRecord, StaffRecord, Voice } from "../elements";
import { soundingSigns } from "../transpose/spelling";
import type { ParsedTune } from "../tune-record";
import { type Dynamics, startingDynamics } from "./dynamics";
import { firstInstrument, type Instrument, isUnpitched } from "./instrument";
import type { PlaybackSettings } from "./midi-settings";
import { isSame, type State, type StateEvent, type WrittenTrack } from "./played-out";
import type { StreamEvent } from "./stream";

interface Tuplet {
  factor: number;
  /** Length of its notes so far, as written and as played. */
  written: number;
  played: number;
}

/** One voice while it is read. */
export interface Track extends WrittenTrack {
  number: number;
  /** All its lines in one, and how much of them has been read. */
  music: Voice;
  read: number;
  state: State;
  key: KeyRecord;
  instrument: Instrument;
  /** Transposition under a clef that has none of its own. */
  transpose: number;
  clefTranspose?: number | undefined;
  /** Semitones that the notes are shown moved by. They sound as they did before. */
  displayShift: number;
  notesSinceBar: number;
  /** Where the entries behind the last bar begin that no rhythm note has flagged. */
  unflagged: number;
  noteHead?: string;
  tuplet?: Tuplet | undefined;
  dynamics: Dynamics;
}

/** The track of a tune's voice that begins on `staff`, at the place `index` among its voices. */
export function newTrack(
  { formatting, visualTranspose: displayShift = 0 }: ParsedTune,
  settings: PlaybackSettings,
  qpm: number,
  voice: { number: number; music: Voice; staff: StaffRecord; index: number },
): Track {
  const { channel, transpose, beats, accents } = settings;
  const { number, music, staff, index } = voice;
  const instrument = firstInstrument(settings, staff.clef);
  const { program } = instrument;
  const shift = transpose - displayShift;
  const header: StreamEvent[] = [];
  const trackName = staff.title?.[index];
  if (trackName) header.push({ el_type: "name", trackName });
  if (formatting.bagpipes) header.push({ el_type: "bagpipes" });
  header.push({ el_type: "instrument", program });
  if (channel !== 0) header.push({ el_type: "channel", channel });
  if (shift !== 0) header.push({ el_type: "transpose", transpose: shift });
  header.push({ el_type: "tempo", qpm });
  if (beats) header.push({ el_type: "beat", beats: [...beats] });
  if (!accents) header.push({ el_type: "beataccents", value: false });
  const opening: State = {
    instrument: { el_type: "instrument", program },
    transpose: { el_type: "transpose", transpose: shift },
  };
  return {
    number,
    music,
    read: 0,
    header,
    written: [],
    signs: [],
    opening,
    state: { ...opening },
    key: staff.key,
    instrument,
    transpose,
    displayShift,
    position: 0,
    notesSinceBar: 0,
    unflagged: 0,
    dynamics: startingDynamics(beats),
  };
}

export function changeState(track: Track, event: StateEvent): void {
  if (isSame(track.state[event.el_type], event)) return;
  track.state[event.el_type] = event;
  track.written.push(event);
}

export function changeInstrument(track: Track, instrument: Instrument, key = track.key): void {
  track.instrument = instrument;
  changeState(track, { el_type: "instrument", program: instrument.program });
  changeKey(track, key);
}

/** Where the signs stand doesn't count: a new clef alone leaves the accidentals of the bar in force. */
export function changeKey(track: Track, key: KeyRecord): void {
  track.key = key;
  const hasNoKey = isUnpitched(track.instrument);
  if (hasNoKey && !track.state.key) return;
  const signs = hasNoKey ? [] : soundingSigns(key);
  changeState(track, { el_type: "key", accidentals: signs.map(({ acc, note }) => ({ acc, note })) });
}

/** A clef with a transposition replaces the track's own until a clef without one follows. */
export function transposeByClef(track: Track, clef: ClefRecord): void {
  const clefTranspose = clefTransposition(clef);
  if (clefTranspose === track.clefTranspose) return;
  track.clefTranspose = clefTranspose;
  const isDrums = clef.type === "perc";
  const transpose = isDrums ? 0 : (clefTranspose ?? track.transpose) - track.displayShift;
  changeState(track, { el_type: "transpose", transpose });
}

function clefTransposition(clef: ClefRecord): number | undefined {
  if (clef.type === "perc") return 0;
  if (clef.type.includes("-8")) return -12;
  if (clef.type.includes("+8")) return 12;
  return clef.transpose;
}

export function add(track: Track, event: StreamEvent | undefined): void {
  if (event) track.written.push(event);
}

/** Where rhythm slashes are written, the other notes of the bar don't lead the chord accompaniment. */
export function silenceChords(track: Track): void {
  for (const event of track.written.slice(track.unflagged)) {
    if (event.el_type === "note") event.noChordVoice = true;
  }
  track.unflagged = track.written.length;
}
