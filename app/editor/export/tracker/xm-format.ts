/** XM modules, version 1.04: their writer, and a reader that accepts only what the writer makes. */
import { VERSION } from "../../../version";
import { clamp } from "../../model/units";
import type { ExportJob } from "../../platform/service-types";
import { ConversionError } from "./failure";
import { pace } from "./pace";
import type { XmEnvelope, XmGrid, XmInstrument, XmStructure } from "./types";

/** 256 patterns of 256 rows. */
export const MAX_ROWS = 65_536;
export const MAX_INSTRUMENTS = 128;
export const MAX_CHANNELS = 32;
/** Frames a second of a sample that is played as C-4. */
export const MIDDLE_RATE = 8363;
/**
 * Notes count from 1 at C-0, twelve to the octave, so C-4 is 4 * 12 + 1.
 */
export const MIDDLE_NOTE = 49;
export const LAST_NOTE = 96;
/** In the volume column. */
export const VOLUME = 0x10;
export const FULL_VOLUME = 64;
/**
 * countNotes refuses any other effect, so a new one must be admitted there as well.
 */
export const EFFECT = { arpeggio: 0, pan: 8, jump: 11, extended: 14 } as const;
/** Leaves the volume to the patterns. */
export const FLAT_ENVELOPE: XmEnvelope = {
  points: [
    [0, FULL_VOLUME],
    [1, FULL_VOLUME],
  ],
  end: 1,
  maxError: 0,
};

const ID = "Extended Module: ";
const TRACKER = `Velmora ${VERSION.display}`;
const MARKER = 0x1a;
const FORMAT_VERSION = 0x0104;
/**
 * Equals HEADER_PLACE + INNER_HEADER_BYTES; the first pattern begins here.
 */
const HEADER_BYTES = 336;
/** Counted from its own place. */
const INNER_HEADER_BYTES = 276;
const HEADER_PLACE = 60;
/**
 * The order list takes 256 bytes, one for each possible pattern, and ends where the header does.
 */
const ORDERS = 80;
const PATTERN_ROWS = 256;
const PATTERN_HEADER_BYTES = 9;
const CELL_BYTES = 5;
const KEYS = 96;
const INSTRUMENT_BYTES = 263;
const SAMPLE_BYTES = 40;
/**
 * Each instrument has exactly one sample, so the two headers follow each other directly, with the
 * sound behind them.
 */
const INSTRUMENT_HEADERS = INSTRUMENT_BYTES + SAMPLE_BYTES;
const WIDE = 16;
const LOOPED = 1;
/**
 * At 10 ms a tick this is 327.67 seconds.
 */
const LAST_TICK = 32_767;
const MAX_POINTS = 12;
/**
 * A tick lasts 2.5 / BPM seconds, so 250 makes the 10 ms on which all tick counts rest.
 */
const BPM = 250;
/**
 * The value after the last note; it is a valid event but doesn't count as a note.
 */
const KEY_OFF = 97;
const MAX_FILE_BYTES = 128 * 2 ** 20;
const FRAMES_AT_ONCE = 65_536;

export function fail(message: string, code?: string): never {
  throw new ConversionError(`XM: ${message}`, code);
}

// ---------------------------------------------------------------- writing

/** `speed`: ticks of 10 ms for each row. */
export async function write(
  title: string,
  instruments: readonly XmInstrument[],
  rows: XmGrid,
  channels: number,
  job?: ExportJob,
  { speed = 1 }: { speed?: number } = {},
): Promise<Uint8Array<ArrayBuffer>> {
  // A row lasts 10 or 60 ms; validate accepts the same two speeds.
  if (speed !== 1 && speed !== 6) fail("Invalid XM speed profile.");
  const isInLimits =
    isChannelCount(channels) &&
    rows.length >= 1 &&
    rows.length <= MAX_ROWS &&
    instruments.length >= 1 &&
    instruments.length <= MAX_INSTRUMENTS;
  if (!isInLimits) fail("FT2 channel, pattern or instrument limit exceeded.");
  const patterns = Math.ceil(rows.length / PATTERN_ROWS);
  const frames = instruments.reduce((sum, { pcm }) => sum + pcm.length, 0);
  // One row of two channels and one instrument of 5 frames make 336 + 9 + 10 + 303 + 10 = 668
  // bytes.
  const size =
    HEADER_BYTES +
    PATTERN_HEADER_BYTES * patterns +
    CELL_BYTES * rows.length * channels +
    INSTRUMENT_HEADERS * instruments.length +
    2 * frames;
  // Checked before the buffer is made, so music that is too long fails without taking the memory.
  if (size > MAX_FILE_BYTES) fail("File exceeds the 128 MiB export budget.");

  // Starts as zeros, and the writers below rely on that: they skip empty cells, unused fields and
  // the padding of texts.
  const file = new Uint8Array(size);
  const view = new DataView(file.buffer);
  writeHeader(view, title, { channels, patterns, instruments: instruments.length, speed });
  let at = HEADER_BYTES;
  for (let pattern = 0; pattern < patterns; pattern++) {
    const first = pattern * PATTERN_ROWS;
    // Only the last pattern can be shorter than 256 rows.
    at = writePattern(view, at, rows.slice(first, first + PATTERN_ROWS), channels);
    await pace(job, "xmPatterns", pattern + 1, patterns);
  }
  let done = 0;
  for (const instrument of instruments) {
    writeInstrument(view, at, instrument);
    at += INSTRUMENT_HEADERS;
    const { pcm } = instrument;
    // Carried from part to part, since the first step of a part counts from the last frame of the
    // one before. Each instrument starts again from 0.
    let last = 0;
    for (let from = 0; from < pcm.length; from += FRAMES_AT_ONCE) {
      const part = pcm.subarray(from, from + FRAMES_AT_ONCE);
      last = writeDeltas(view, at, part, last);
      at += 2 * part.length;
      done += part.length;
      await pace(job, "xmSamples", done, frames);
    }
  }
  // Holds the size computed above against what the writers really used, so a layout changed in one
  // place alone is noticed.
  if (at !== size) fail("Internal file size mismatch.");
  return file;
}

/** Writes a module and reads it back. */
export async function writeChecked(...module: Parameters<typeof write>) {
  const bytes = await write(...module);
  // The job is the fifth parameter of write; this index must follow if the order changes.
  const job = module[4];
  await pace(job, "xmValidate", 0, 1);
  const structure = validate(bytes);
  await pace(job, "xmValidate", 1, 1);
  return { bytes, structure };
}

const isChannelCount = (channels: number) => channels >= 2 && channels <= MAX_CHANNELS && channels % 2 === 0;

function writeHeader(
  view: DataView,
  title: string,
  song: { channels: number; patterns: number; instruments: number; speed: number },
): void {
  const { channels, patterns, instruments, speed } = song;
  writeText(view, 0, ID, 17);
  writeText(view, 17, title, 20);
  view.setUint8(37, MARKER);
  writeText(view, 38, TRACKER, 20);
  view.setUint16(58, FORMAT_VERSION, true);
  view.setUint32(HEADER_PLACE, INNER_HEADER_BYTES, true);
  // Song length, restart, channels, patterns, instruments, linear frequencies, speed, tempo.
  const words = [patterns, 0, channels, patterns, instruments, 1, speed, BPM];
  // The words lie from 64 to 78, so the speed, at place 6, goes to 76, where validate looks for
  // it.
  for (const [place, word] of words.entries()) view.setUint16(64 + 2 * place, word, true);
  // The patterns are played once each, in the order in which they are stored.
  for (let pattern = 0; pattern < patterns; pattern++) view.setUint8(ORDERS + pattern, pattern);
}

/** Plain letters only. */
function writeText(view: DataView, at: number, text: string, length: number): void {
  // NFKD parts a letter from its accent, and the filter then drops the accent: "Flûte" becomes
  // "Flute". Signs without a plain counterpart vanish.
  const plain = text.normalize("NFKD").replace(/[^ -~]/g, "");
  for (let place = 0; place < Math.min(length, plain.length); place++) {
    view.setUint8(at + place, plain.charCodeAt(place));
  }
}

/** Returns where the next part begins. */
function writePattern(view: DataView, start: number, rows: XmGrid, channels: number): number {
  const size = rows.length * channels * CELL_BYTES;
  view.setUint32(start, PATTERN_HEADER_BYTES, true);
  // The byte before this, the packing type, stays 0.
  view.setUint16(start + 5, rows.length, true);
  view.setUint16(start + 7, size, true);
  const cells = start + PATTERN_HEADER_BYTES;
  for (const [row, content] of rows.entries()) {
    for (let channel = 0; channel < channels; channel++) {
      const at = cells + (row * channels + channel) * CELL_BYTES;
      const cell = content?.[channel];
      // Cells are stored whole, without the packed form, so their places can be computed and an
      // empty one is five zeros.
      for (let part = 0; cell && part < CELL_BYTES; part++) view.setUint8(at + part, cell[part] ?? 0);
    }
  }
  return cells + size;
}

function writeInstrument(view: DataView, at: number, instrument: XmInstrument): void {
  const { name, pcm, relative, fine, loopStart, loopLength, envelope } = instrument;
  view.setUint32(at, INSTRUMENT_BYTES, true);
  writeText(view, at + 4, name, 22);
  // One sample. The key map from at + 33 on stays zero, which gives all keys this sample.
  view.setUint16(at + 27, 1, true);
  view.setUint32(at + 29, SAMPLE_BYTES, true);
  for (const [place, [tick, volume]] of envelope.points.entries()) {
    view.setUint16(at + 129 + 4 * place, tick, true);
    view.setUint16(at + 131 + 4 * place, volume, true);
  }
  view.setUint8(at + 225, envelope.points.length);
  // Turns the volume envelope on, without sustain or loop.
  view.setUint8(at + 233, 1);

  const sample = at + INSTRUMENT_BYTES;
  // Lengths and loop places are told in bytes, two for each frame.
  view.setUint32(sample, 2 * pcm.length, true);
  view.setUint32(sample + 4, 2 * loopStart, true);
  view.setUint32(sample + 8, 2 * loopLength, true);
  view.setUint8(sample + 12, FULL_VOLUME);
  view.setInt8(sample + 13, fine);
  view.setUint8(sample + 14, loopLength > 0 ? WIDE | LOOPED : WIDE);
  // The middle, between left at 0 and right at 255.
  view.setUint8(sample + 15, 128);
  view.setInt8(sample + 16, relative);
  writeText(view, sample + 18, name, 22);
}

/** 16 bits, each frame as the step from the one before. Returns the last frame's value. */
function writeDeltas(view: DataView, start: number, frames: Float32Array, before: number): number {
  let last = before;
  for (let frame = 0; frame < frames.length; frame++) {
    // Scaled by 32,767, so that 1 and -1 lie equally far from 0; anything louder is cut to the
    // 16-bit range.
    const value = clamp(Math.round((frames[frame] ?? 0) * 32_767), -32_768, 32_767);
    // What doesn't fit into 16 bits goes round, and back again when it is read.
    view.setInt16(start + 2 * frame, value - last, true);
    last = value;
  }
  return last;
}

// ---------------------------------------------------------------- reading back

/** Reads any bytes, and fails at the first thing that the writer wouldn't have made. */
export function validate(input: ArrayBuffer | ArrayLike<number>): XmStructure {
  // An array of bytes is read in place. In a plain array, values beyond a byte go round as they
  // are converted.
  const file = input instanceof Uint8Array ? input : new Uint8Array(input);
  // The offset matters when the input is a part of a larger buffer; without it the view would read
  // from that buffer's start.
  const view = new DataView(file.buffer, file.byteOffset, file.length);
  // Has to come before the reads of each part, since a DataView throws its own RangeError beyond
  // the end.
  const need = (at: number, length: number) => {
    if (at + length > file.length) fail("Truncated file.");
  };
  need(0, HEADER_BYTES);
  const word = (at: number) => view.getUint16(at, true);
  const isHeader =
    String.fromCharCode(...file.subarray(0, ID.length)) === ID &&
    view.getUint8(37) === MARKER &&
    word(58) === FORMAT_VERSION &&
    view.getUint32(HEADER_PLACE, true) === INNER_HEADER_BYTES;
  if (!isHeader) fail("Invalid XM header.");
  const [length, channels, patterns, instruments] = [word(64), word(68), word(70), word(72)];
  const speed = word(76);
  // The number of patterns is bounded here, which keeps the order list read below within the
  // header.
  const isProfile =
    length === patterns &&
    patterns >= 1 &&
    patterns <= MAX_ROWS / PATTERN_ROWS &&
    isChannelCount(channels) &&
    instruments >= 1 &&
    instruments <= MAX_INSTRUMENTS &&
    word(74) === 1 &&
    (speed === 1 || speed === 6) &&
    word(78) === BPM;
  if (!isProfile) fail("Invalid profile limits.");
  for (let order = 0; order < length; order++) {
    if (view.getUint8(ORDERS + order) !== order) fail("Invalid order.");
  }

  let at = HEADER_BYTES;
  let rows = 0;
  let notes = 0;
  for (let pattern = 0; pattern < patterns; pattern++) {
    need(at, PATTERN_HEADER_BYTES);
    const count = word(at + 5);
    const size = word(at + 7);
    const isPattern =
      view.getUint32(at, true) === PATTERN_HEADER_BYTES &&
      view.getUint8(at + 4) === 0 &&
      count >= 1 &&
      count <= PATTERN_ROWS &&
      size === count * channels * CELL_BYTES;
    if (!isPattern) fail("Invalid pattern.");
    at += PATTERN_HEADER_BYTES;
    // Without this a cut-off pattern would give a shorter subarray, and its missing cells would go
    // unnoticed there.
    need(at, size);
    notes += countNotes(file.subarray(at, at + size), instruments, speed);
    at += size;
    rows += count;
  }
  for (let instrument = 0; instrument < instruments; instrument++) {
    need(at, INSTRUMENT_HEADERS);
    checkInstrument(view, at);
    // The length is as the file tells it and may be far too large; the need that follows holds it
    // against the real size.
    const bytes = checkSample(view, at + INSTRUMENT_BYTES);
    at += INSTRUMENT_HEADERS;
    need(at, bytes);
    at += bytes;
  }
  // Each part begins where the one before ended, so a wrong length that passed the other checks
  // shows here at the latest.
  if (at !== file.length) fail("Unexpected trailing data.");
  return { channels, patterns, instruments, notes, rows, bytes: at };
}

/** Checks the cells of a pattern on the way. */
function countNotes(cells: Uint8Array, instruments: number, speed: number): number {
  let notes = 0;
  for (let at = 0; at < cells.length; at += CELL_BYTES) {
    const note = cells[at] ?? 0;
    const instrument = cells[at + 1] ?? 0;
    const volume = cells[at + 2] ?? 0;
    const effect = cells[at + 3] ?? 0;
    const isVolume = volume === 0 || (volume >= VOLUME && volume <= VOLUME + FULL_VOLUME);
    const isEffect =
      effect === EFFECT.arpeggio ||
      effect === EFFECT.pan ||
      effect === EFFECT.jump ||
      effect === EFFECT.extended;
    // A packed cell begins with a byte of 0x80 or more, which is above KEY_OFF and so refused. An
    // instrument of 0 means none and passes.
    if (note > KEY_OFF || instrument > instruments || !isVolume || !isEffect) fail("Invalid event.");
    const isNote = note > 0 && note < KEY_OFF;
    if (effect === EFFECT.extended) checkTiming(cells[at + 4] ?? 0, speed, isNote);
    if (isNote) notes += 1;
  }
  return notes;
}

/** A note can only be cut or delayed within its row. */
function checkTiming(param: number, speed: number, isNote: boolean): void {
  // The upper half of the parameter is the kind, the lower half the tick: 0xd5 is a delay by 5.
  const ticks = param & 0x0f;
  const isCut = param >> 4 === 0xc;
  const isDelay = param >> 4 === 0xd && ticks > 0 && isNote;
  // At speed 1 only a cut at tick 0 passes. A delay must be at least 1 and needs a note in the
  // same cell.
  if (ticks >= speed || !(isCut || isDelay)) fail("Invalid note delay/cut for row speed.");
}

function checkInstrument(view: DataView, at: number): void {
  const points = view.getUint8(at + 225);
  const isInstrument =
    view.getUint32(at, true) === INSTRUMENT_BYTES &&
    view.getUint16(at + 27, true) === 1 &&
    view.getUint32(at + 29, true) === SAMPLE_BYTES &&
    points >= 2 &&
    points <= MAX_POINTS &&
    view.getUint8(at + 233) === 1;
  if (!isInstrument) fail("Invalid instrument.");
  for (let key = 0; key < KEYS; key++) {
    if (view.getUint8(at + 33 + key) !== 0) fail("Invalid sample map.");
  }
  // Below any tick, so the first point may stand at 0; from then on the ticks must rise strictly.
  let last = -1;
  for (let point = 0; point < points; point++) {
    const tick = view.getUint16(at + 129 + 4 * point, true);
    const volume = view.getUint16(at + 131 + 4 * point, true);
    if (tick <= last || tick > LAST_TICK || volume > FULL_VOLUME) fail("Invalid envelope.");
    last = tick;
  }
}

/** Returns how many bytes of sound follow. */
function checkSample(view: DataView, at: number): number {
  const length = view.getUint32(at, true);
  const loopStart = view.getUint32(at + 4, true);
  const loopLength = view.getUint32(at + 8, true);
  const type = view.getUint8(at + 14);
  const areFrames = [length, loopStart, loopLength].every((bytes) => bytes % 2 === 0);
  // A loop may end exactly at the sample's end. The type must agree with the loop's length, so a
  // loop flag with no frames is refused, and so is a length without the flag.
  const isLoop = loopStart + loopLength <= length && type === (loopLength > 0 ? WIDE | LOOPED : WIDE);
  if (!areFrames || !isLoop || view.getUint8(at + 12) > FULL_VOLUME) fail("Invalid sample.");
  return length;
}
