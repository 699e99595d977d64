/** Turns the event streams of a tune into tracks of timed notes, with chord accompaniment and drums. */
import type { GraceRecord, NoteElement, PitchRecord } from "../elements";
import { log } from "../log";
import type { MeterNumbers } from "../meter";
import { PERCUSSION, whole } from "../sequence/midi-settings";
import type { DrumEvent, NoteEvent, VoiceStream } from "../sequence/stream";
import {
  type AccidentalState,
  accidentalsOfGrace,
  endBar,
  inCents,
  soundingPitch,
  startingAccidentals,
} from "../sounding-pitch";
import { signatureOf } from "../transpose/spelling";
import type { Formatting, MidiSettings } from "../tune-record";
import { AccompanimentTrack } from "./accompaniment";
import {
  accentBeat,
  accented,
  articulationOf,
  gapOf,
  type Loudness,
  noteVelocity,
  ornamentNotes,
} from "./articulation";
import { type DrumStep, drumBar, parseDrumPattern } from "./drums";
import { isTempo, type TimedEvent, timeEvents } from "./event-times";
import { detuneOctaves } from "./octave-detune";
import type { FlattenOptions } from "./options";
import {
  type FlattenedSequence,
  type NoteTrack,
  type ProgramEvent,
  type TrackNote,
  toMillionths,
} from "./track";

/**
 * Holds when neither the options nor the streams give a usable tempo.
 */
const USUAL_TEMPO = 180;
const COMMON_TIME: MeterNumbers = { num: 4, den: 4 };
/** Room for the rounding of times. */
const SAME_TIME = 1e-5;

/** What all voices share. */
interface Flattening {
  options: FlattenOptions;
  percmap: Formatting["percmap"];
  /** Beats per minute, and the length of a beat. */
  tempo: number;
  /**
   * Needed only to turn times into milliseconds for the elements.
   */
  beatLength: number;
  /** Whole notes in front of the first full measure. */
  pickupLength: number;
  /** The first program and meter of any voice. */
  instrument?: number;
  meter?: MeterNumbers;
  /**
   * One accompaniment serves the voices in turn; its transposition and meter are set back before
   * each of them.
   */
  accompaniment: AccompanimentTrack;
  drums: Drums;
  tracks: NoteTrack[];
  totalDuration: number;
  /** Elements that were played already. */
  played: Set<NoteElement>;
}

/**
 * Measures are counted at the bar lines of the first voice, so the pattern is laid out while that
 * voice is read.
 */
interface Drums {
  track: NoteTrack;
  channel: number;
  steps: readonly DrumStep[];
  /** Measures that the pattern lasts, and how many have gone by since it was given. */
  bars: number;
  barsPlayed: number;
}

/** One voice on its way into a track. */
interface VoicePass {
  isFirst: boolean;
  isMuted: boolean;
  name?: string;
  track: NoteTrack;
  /**
   * The same object as the latest program event in the track, so a change to it changes the track.
   */
  program: ProgramEvent;
  accidentals: AccidentalState;
  transpose: number;
  meter: MeterNumbers;
  loudness: Loudness;
  /** The labels of those that are open. A repeat may open one twice. */
  slurs: Set<number>;
  /** Where the measure begins: as time, and as written. */
  bar: Pick<TimedEvent, "start" | "position">;
}

/** Times on the elements are counted in beats of `beatLength` whole notes. */
export function sequenceFlattener(
  streams: readonly VoiceStream[],
  options: FlattenOptions = {},
  percmap?: Formatting["percmap"],
  midi: MidiSettings = {},
  beatLength = 1 / 4,
): FlattenedSequence {
  // Built anew for each call, so no settings or tracks carry over. The tune's own MIDI settings
  // are spread last and win over the caller's.
  const flattening: Flattening = {
    options,
    percmap,
    tempo: referenceTempo(streams, options),
    beatLength,
    pickupLength: streams[0]?.[0]?.pickupLength ?? 0,
    accompaniment: new AccompanimentTrack(
      streams.length,
      Boolean(options.chordsOff),
      { ...accompanimentSettings(options), ...midi },
      COMMON_TIME,
    ),
    drums: { track: [], channel: streams.length + 1, steps: [], bars: 1, barsPlayed: 0 },
    tracks: [],
    totalDuration: 0,
    played: new Set(),
  };
  // One voice is read to its end before the next begins. That lets later voices start with the
  // first program and meter found so far.
  for (const [index, stream] of streams.entries()) flattenVoice(flattening, stream, index);

  const { tempo, instrument, tracks, totalDuration, accompaniment, drums } = flattening;
  // Runs before the accompaniment and the drums join, so only the tracks of voices are compared.
  if (options.detuneOctave !== undefined) detuneOctaves(tracks, whole(options.detuneOctave, 0));
  accompaniment.addTrack(tracks);
  if (drums.track.length > 0) tracks.push(drums.track);
  return { tempo, instrument, tracks, totalDuration };
}

/** The tempo that the caller or the tune begins with. */
function referenceTempo(streams: readonly VoiceStream[], options: FlattenOptions): number {
  // A missing qpm becomes NaN, which isTempo refuses just like zero or a negative number.
  const given = Number(options.qpm);
  if (isTempo(given)) return given;
  // Searches voice by voice, so a tempo late in the first voice goes before an early one in the
  // second.
  for (const stream of streams) {
    for (const event of stream) if (event.el_type === "tempo" && isTempo(event.qpm)) return event.qpm;
  }
  return USUAL_TEMPO;
}

function accompanimentSettings(options: FlattenOptions): MidiSettings {
  const { bassprog, bassvol, chordprog, chordvol, gchord } = options;
  const given = Object.entries({ bassprog, bassvol, chordprog, chordvol, gchord });
  // Settings are lists, so 10 for chordprog becomes [10]. Options without a value are left out
  // rather than passed on as undefined.
  return Object.fromEntries(given.flatMap(([name, value]) => (value === undefined ? [] : [[name, [value]]])));
}

function flattenVoice(flattening: Flattening, stream: VoiceStream, index: number): void {
  const { accompaniment, tempo, instrument = 0, meter = COMMON_TIME } = flattening;
  // A list mutes the voices with these numbers, counted from 0. Anything else that is truthy mutes
  // all of them.
  const { voicesOff } = flattening.options;
  const program: ProgramEvent = { cmd: "program", channel: index, instrument };
  const voice: VoicePass = {
    isFirst: index === 0,
    isMuted: Array.isArray(voicesOff) ? voicesOff.map(Number).includes(index) : Boolean(voicesOff),
    track: [program],
    program,
    accidentals: startingAccidentals(),
    transpose: 0,
    meter,
    loudness: { beats: [105, 95, 85, 1], accents: true },
    slurs: new Set(),
    bar: { start: 0, position: 0 },
  };
  Object.assign(accompaniment, { transpose: 0, meter });
  // timeEvents has to go through the whole stream first: a tied note gets its full length only
  // when the later events add theirs to it.
  for (const timed of timeEvents(stream, tempo)) readEvent(flattening, voice, timed);
  // Put in front only now, so that the name leads the track and changeProgram can still recognise
  // an opening program without notes behind it.
  if (voice.name) voice.track.unshift({ cmd: "text", type: "name", text: voice.name });
  flattening.tracks.push(voice.track);
  accompaniment.finish();
}

function readEvent(flattening: Flattening, voice: VoicePass, timed: TimedEvent): void {
  const { accompaniment } = flattening;
  const { event } = timed;
  // Rests count as well, so silence at the end belongs to the duration.
  flattening.totalDuration = Math.max(flattening.totalDuration, timed.end);
  switch (event.el_type) {
    case "name":
      voice.name = event.trackName;
      break;
    case "note":
      playNote(flattening, voice, { ...timed, event });
      break;
    case "key":
      voice.accidentals.key = signatureOf(event.accidentals);
      break;
    case "meter":
      voice.meter = { num: event.num ?? 4, den: event.den ?? 4 };
      // Only the first meter is kept for the voices that follow; this voice goes on with its own.
      flattening.meter ??= voice.meter;
      accompaniment.meter = voice.meter;
      break;
    case "tempo":
      accompaniment.tempoChangeFactor = timed.factor;
      break;
    case "transpose":
      voice.transpose = event.transpose;
      accompaniment.transpose = event.transpose;
      break;
    case "bar":
      accompaniment.barEnd(timed.start);
      // Has to come before voice.bar moves on, because the drums begin at the start of the measure
      // that ends here.
      if (voice.isFirst) playDrums(flattening.drums, voice, timed);
      endBar(voice.accidentals);
      voice.bar = timed;
      break;
    case "instrument":
      flattening.instrument ??= event.program;
      changeProgram(voice, event.program);
      break;
    case "channel":
      // Changes the program event that is already in the track. Later programs are copied from it
      // and keep the channel.
      voice.program.channel = event.channel;
      break;
    case "drum":
      giveDrums(flattening.drums, event);
      break;
    case "beat":
      voice.loudness.beats = event.beats;
      break;
    case "beataccents":
      voice.loudness.accents = event.value;
      break;
    case "vol":
      voice.loudness.volume = event.volume;
      break;
    case "volinc":
      voice.loudness.increment = event.volume;
      break;
    case "gchordOn":
      accompaniment.gChordOn(event.tacet);
      break;
    case "gchord":
    case "bassprog":
    case "chordprog":
    case "bassvol":
    case "chordvol":
    case "gchordbars":
      accompaniment.paramChange(event);
      break;
    case "bagpipes":
      break;
    default:
      // An unknown event is only logged, and the voice goes on.
      log(`MIDI creation. Unknown el_type: ${event.el_type}\n`);
  }
}

function changeProgram(voice: VoicePass, instrument: number): void {
  // No note has come since the last program event, so that event is rewritten instead of followed
  // by a second one.
  if (voice.track.at(-1) === voice.program) voice.program.instrument = instrument;
  else if (voice.program.instrument !== instrument) {
    // A copy, because the old event stays in the track and must keep its instrument for the notes
    // behind it.
    voice.program = { ...voice.program, instrument };
    voice.track.push(voice.program);
  }
}

// ---------------------------------------------------------------- notes

/** The order counts: accidentals of grace notes hold for their note, and slash heads sound the note's own chord. */
function playNote(flattening: Flattening, voice: VoicePass, timed: TimedEvent<NoteEvent>): void {
  const { event, start, factor } = timed;
  // Taken for rests too, which is how a rest uses up a volume meant for the next note.
  const velocity = takeVelocity(flattening, voice, timed);
  flattening.accompaniment.processChord(timed);
  // Half of the time of this event if grace notes sound, otherwise 0. A half note with a grace
  // note thus begins 0.25 late and lasts 0.25.
  const graceLength = playGraceNotes(flattening, voice, timed, velocity);
  noteTimes(flattening, event.elem, start);

  const articulation = articulationOf(event.decoration);
  // Asked for each note, even one with its own articulation, since isSlurred also opens and closes
  // the slurs. An open slur wins over staccato.
  const endType = isSlurred(voice, event.pitches) ? "tenuto" : articulation.endType;
  const { startChar, endChar } = event.elem;
  // Begun anew on each pass, so after a repeat the element holds the notes of the last one.
  event.elem.midiPitches = [];
  for (const { pitch, cents, length } of soundingPitches(flattening, voice, timed)) {
    const note: TrackNote = {
      cmd: "note",
      pitch,
      volume: articulation.accent ? accented(velocity) : velocity,
      start: toMillionths(start + graceLength),
      duration: toMillionths(length * factor - graceLength),
      gap: 0,
      instrument: voice.program.instrument,
      startChar,
      endChar,
      ...(cents && { cents }),
    };
    // The element shares this object with the track, so the gap set below shows on both. With an
    // ornament the element keeps the plain note, while the track gets the ornament's notes.
    event.elem.midiPitches.push(note);
    // A tied note can outlast its events: 1 + 1 whole notes tied into a doubled tempo sound for 2,
    // though the events end at 1.5.
    flattening.totalDuration = Math.max(flattening.totalDuration, toMillionths(start + length * factor));
    if (articulation.ornament) {
      for (const played of ornamentNotes(articulation.ornament, note, factor)) voice.track.push(played);
      continue;
    }
    note.gap = gapOf(endType, note.duration, flattening.tempo);
    if (endType) note.endType = endType;
    voice.track.push(note);
  }
}

function takeVelocity({ pickupLength }: Flattening, voice: VoicePass, { position }: TimedEvent): number {
  const { loudness, meter, bar } = voice;
  const isPickup = position < pickupLength - SAME_TIME;
  // Uses written positions, so a change of the tempo doesn't move the accents. In 6/8 the fourth
  // eighth gives (3/8) / (3/8) = 1, a beat.
  const beat = isPickup ? undefined : (position - bar.position) / accentBeat(meter);
  const velocity = voice.isMuted ? 0 : noteVelocity(loudness, beat);
  // Cleared after use, muted or not, so that both marks hold for one note or rest.
  loudness.volume = undefined;
  loudness.increment = undefined;
  return velocity;
}

/** They share the first half of the written note, which begins behind them. Answers with their length. */
function playGraceNotes(
  flattening: Flattening,
  voice: VoicePass,
  { event, start, end, lengths }: TimedEvent<NoteEvent>,
  velocity: number,
): number {
  const { gracenotes = [], elem } = event;
  // Drops what an earlier pass or run left, since the function may return before it writes new
  // ones.
  if (elem.midiGraceNotePitches) elem.midiGraceNotePitches = undefined;
  const written = gracenotes.reduce((total, grace) => total + grace.duration, 0);
  // Grace notes need a pitch that begins here; a rest or a chord of continued ties has none. The
  // check for 0 also keeps the division below from failing.
  if (written === 0 || !lengths.some(Boolean)) return 0;
  const room = (end - start) / 2;
  const volume = Math.round((2 / 3) * velocity);
  const { instrument } = voice.program;
  let time = start;
  elem.midiGraceNotePitches = gracenotes.map((grace, ordinal) => {
    // The grace note is read with accidentals of its own, in a copy of the voice, so the field of
    // the voice itself is not replaced.
    const accidentals = accidentalsOfGrace(voice.accidentals, elem, ordinal);
    const { pitch } = pitchOf(flattening, { ...voice, accidentals }, grace);
    // Shares the room by written length: two equal grace notes in 0.25 get 0.125 each.
    const duration = toMillionths((grace.duration * room) / written);
    const common = { pitch, volume, instrument };
    voice.track.push({ cmd: "note", ...common, start: time, duration, gap: 0, style: "grace" });
    time = toMillionths(time + duration);
    return { ...common, durationInMeasures: duration };
  });
  return room;
}

/** A repeat plays an element several times. */
function noteTimes({ played, beatLength, tempo }: Flattening, element: NoteElement, start: number): void {
  const milliseconds = (start / beatLength / tempo) * 60_000;
  const { currentTrackWholeNotes: earlier, currentTrackMilliseconds: earlierMilliseconds } = element;
  // The first time in this run replaces whatever an earlier run left on the element; later passes
  // add to it.
  if (!played.has(element) || earlier === undefined || earlierMilliseconds === undefined) {
    element.currentTrackWholeNotes = start;
    element.currentTrackMilliseconds = milliseconds;
  } else if (![earlier].flat().includes(start)) {
    // A single number becomes a list at the second pass: 0 and then 1 give [0, 1]. A start that is
    // already listed is not added again.
    element.currentTrackWholeNotes = [earlier, start].flat();
    element.currentTrackMilliseconds = [earlierMilliseconds, milliseconds].flat();
  }
  played.add(element);
}

/** Also counts the slurs on tied notes that don't sound anew. */
function isSlurred(voice: VoicePass, pitches: readonly PitchRecord[] = []): boolean {
  for (const { startSlur = [], endSlur = [] } of pitches) {
    for (const { label } of startSlur) voice.slurs.add(label);
    // Closed before the count, so the last note under a slur keeps its own articulation.
    for (const label of endSlur) voice.slurs.delete(label);
  }
  return voice.slurs.size > 0;
}

interface SoundingPitch {
  pitch: number;
  cents: number;
  /** Whole notes as written. */
  length: number;
}

function soundingPitches(
  flattening: Flattening,
  voice: VoicePass,
  { event, lengths }: TimedEvent<NoteEvent>,
): SoundingPitch[] {
  const { pitches = [], style } = event;
  // Tied notes have a say, too: their accidentals hold for the rest of the measure.
  const written = pitches.map((pitch, index) => ({
    ...pitchOf(flattening, voice, pitch),
    length: lengths[index] ?? 0,
  }));
  const [first] = written;
  // A slash head sounds the chord's pitches with the length of its first written pitch. If that
  // one is tied from before, its length is 0 and the whole chord drops out below.
  const sounding =
    style === "rhythm" && first
      ? flattening.accompaniment.setRhythmHead().map((pitch) => ({ ...first, pitch, cents: 0 }))
      : written;
  return sounding.filter(({ length }) => length > 0);
}

function pitchOf(
  { percmap }: Flattening,
  { program, accidentals, transpose }: VoicePass,
  written: PitchRecord | GraceRecord,
): { pitch: number; cents: number } {
  // Worked out before the drum map is asked, as it is also the pitch for an entry without a sound.
  const sounding = soundingPitch(written, accidentals, "octave", transpose);
  if (program.instrument === PERCUSSION && percmap && Object.hasOwn(percmap, written.name)) {
    return { pitch: percmap[written.name]?.sound ?? sounding, cents: 0 };
  }
  return inCents(sounding, written.pitch, transpose);
}

// ---------------------------------------------------------------- drums

function giveDrums(drums: Drums, { params }: DrumEvent): void {
  // An unreadable pattern or one that is switched off gives no steps, and playDrums then adds
  // nothing.
  drums.steps = parseDrumPattern(params);
  // At least one measure, which keeps the remainder in playDrums defined.
  drums.bars = Math.max(1, params.bars);
  drums.barsPlayed = 0;
}

/** At the end of a measure of the first voice: begins the pattern at the start of this measure when it is due. */
function playDrums(drums: Drums, { bar, meter }: VoicePass, { start, position, factor }: TimedEvent): void {
  const measure = meter.num / meter.den;
  // Compares the written length from the start of the voice with one measure. It matters only
  // until the drums have begun, so later short measures still get strokes.
  const isPickup = position < measure - SAME_TIME;
  if (drums.steps.length === 0 || (drums.track.length === 0 && isPickup)) return;
  if (drums.track.length === 0) {
    drums.track.push({ cmd: "program", channel: drums.channel, instrument: PERCUSSION });
  }
  // With a pattern of two bars this holds at the counts 0, 2, 4, and its notes are laid out for
  // both measures at once.
  if (drums.barsPlayed % drums.bars === 0) {
    const length = drums.bars * measure * factor;
    // A short measure, as in front of a repeated pickup, hears the beginning only.
    const end = start + length - measure * factor - SAME_TIME;
    // After a full measure the end lies at the end of the pattern, and all strokes stay. After a
    // quarter in 4/4 with a pattern of one bar, only strokes in the first 0.25 do.
    for (const note of drumBar(drums.steps, bar.start, length)) if (note.start < end) drums.track.push(note);
  }
  // A pickup in front of the first stroke has returned above and isn't counted.
  drums.barsPlayed++;
}
