/** The ProTracker module of four channels: its writer, and a reader that accepts only what the writer makes. */
import { ConversionError } from "./failure";
import type { ModCell, ModRow, ModSample, ModStructure, WrittenMod } from "./types";

/** Three octaves from the lowest note on: how many ticks of the clock a frame lasts. */
export const PERIODS: readonly number[] = [
  856, 808, 762, 720, 678, 640, 604, 570, 538, 508, 480, 453, 428, 404, 381, 360, 339, 320, 302, 285, 269,
  254, 240, 226, 214, 202, 190, 180, 170, 160, 151, 143, 135, 127, 120, 113,
];
/** Hz of the clock that a period divides. */
export const PAL = 3_546_895;
/** Seconds. */
export const TICK = 0.01;
/**
 * Even, because lengths are stored in words of two bytes.
 */
export const MAX_SAMPLE = 65_534;
/**
 * The writer holds the blocks of the song to this, before equal ones are joined; the reader holds
 * the pattern numbers to it.
 */
export const MAX_PATTERNS = 100;
export const MAX_SAMPLES = 31;

/**
 * Effects other than these are refused, in writing and in reading.
 */
export const EFFECT = { arpeggio: 0, volume: 12, break: 13, extended: 14, speed: 15 } as const;

const CHANNELS = 4;
export const PATTERN_ROWS = 64;
const CELL_BYTES = 4;
const ROW_BYTES = CHANNELS * CELL_BYTES;
const PATTERN_BYTES = PATTERN_ROWS * ROW_BYTES;
/** Places in the file. */
const SAMPLE_HEADERS = 20;
/**
 * Name 22, length 2, finetune 1, volume 1, loop start 2, loop length 2.
 */
const SAMPLE_HEADER_BYTES = 30;
/**
 * Behind the title and 31 sample headers: 20 + 31 × 30.
 */
const SONG_LENGTH = 950;
const RESTART = 951;
const ORDERS = 952;
/**
 * The table has this many places in the file, however short the song.
 */
const MAX_ORDERS = 128;
const SIGNATURE = 1080;
const PATTERNS = 1084;
const NO_RESTART = 127;
/** A file with this signature has at most 64 patterns. */
const USUAL = "M.K.";
/**
 * Written from the 65th pattern on.
 */
const LONG = "M!K!";
const MAX_USUAL_PATTERNS = 64;
/**
 * In bytes: a loop of one word means that the sample plays once.
 */
const NO_LOOP = 2;
const FULL_VOLUME = 64;
/** Ticks in a row until the music says otherwise. */
const FIRST_SPEED = 6;

/**
 * Callers get the code and the detail apart as well as joined in the message. A detail of 0 is
 * still shown, as in "modSampleCount: 0".
 */
export function fail(code: string, detail: string | number = ""): never {
  const text = String(detail);
  throw new ConversionError(text ? `${code}: ${text}` : code, code, text);
}

/** Rounded up. */
export const even = (value: number): number => 2 * Math.ceil(value / 2);

/**
 * Four new cells at each call, so filling one row leaves the others alone.
 */
export const emptyRow = (): ModRow => [{}, {}, {}, {}];

/** Plain letters for a text field; accents are left out, and what has no plain letter becomes "?". */
export function ascii(value: unknown, length: number): string {
  // The decomposition parts "é" into a letter and an accent, which is dropped, and turns "№" into
  // "No". Because a sign can become two letters, the cut to length comes last.
  return String(value || "")
    .normalize("NFKD")
    .replace(/[\u0300-\u036f]/g, "")
    .replace(/[^ -~]/g, "?")
    .slice(0, length);
}

// ---------------------------------------------------------------- writing

/** Fails when anything doesn't fit the format. */
export function write(title: string, samples: readonly ModSample[], rows: readonly ModRow[]): WrittenMod {
  if (samples.length < 1 || samples.length > MAX_SAMPLES) fail("modSampleCount", samples.length);
  const blocks = Math.ceil(rows.length / PATTERN_ROWS);
  if (blocks < 1 || blocks > MAX_PATTERNS) fail("modPatternLimit", blocks);
  // Each cell is checked while it is packed, before the file is laid out.
  const { patterns, orders } = sharePatterns(packRows(rows, blocks, samples.length));
  for (const sample of samples) checkSample(sample);

  const soundStart = PATTERNS + patterns.length * PATTERN_BYTES;
  // The sum starts at the place of the sound, so the array has the exact size: one pattern and a
  // sample of 4 bytes give 1084 + 1024 + 4 = 2112.
  const bytes = new Uint8Array(samples.reduce((sum, { pcm }) => sum + pcm.length, soundStart));
  writeText(bytes, 0, ascii(title, 20));
  // The format has 31 headers in any case; slots without a sample get length 0 and no loop.
  for (let slot = 0; slot < MAX_SAMPLES; slot++) writeSampleHeader(bytes, slot, samples[slot]);
  bytes[SONG_LENGTH] = orders.length;
  bytes[RESTART] = NO_RESTART;
  // The places behind the song stay 0, as the reader demands.
  bytes.set(orders, ORDERS);
  writeText(bytes, SIGNATURE, patterns.length > MAX_USUAL_PATTERNS ? LONG : USUAL);
  let at = PATTERNS;
  // Signed frames keep their bits in the unsigned array: -125 is stored as 131.
  for (const part of [...patterns, ...samples.map(({ pcm }) => pcm)]) {
    bytes.set(part, at);
    at += part.length;
  }
  // Reading back also finds what a single cell can't show, such as a delay longer than its row.
  // The row count is that of the music, without the padding of the last pattern.
  return { bytes, structure: validate(bytes), rowCount: rows.length };
}

function packRows(rows: readonly ModRow[], blocks: number, sampleCount: number): Uint8Array {
  // Rows missing from the last block stay 0, which reads as empty cells.
  const packed = new Uint8Array(blocks * PATTERN_BYTES);
  let at = 0;
  for (const row of rows) {
    for (const cell of row) {
      packCell(packed, at, cell, sampleCount);
      at += CELL_BYTES;
    }
  }
  return packed;
}

function packCell(bytes: Uint8Array, at: number, cell: ModCell, sampleCount: number): void {
  const { sample = 0, period = 0, effect = 0, param = 0 } = cell;
  const isSample = Number.isInteger(sample) && sample >= 0 && sample <= sampleCount;
  const isNote = period === 0 || PERIODS.includes(period);
  const isParam = Number.isInteger(param) && param >= 0 && param <= 255;
  if (!isSample || !isNote || !isParam || !Number.isInteger(effect)) fail("modInvalidPattern");
  // This also bounds the effect to 4 bits, which the packing below relies on.
  if (!isKnownEffect(effect, param)) fail("modInvalidEffect");
  // The sample number is split: its high half shares a byte with the top of the period, its low
  // half one with the effect. Sample 17, period 856 and effect 14 become 0x13, 0x58, 0x1e.
  bytes[at] = (sample & 0xf0) | (period >> 8);
  bytes[at + 1] = period & 0xff;
  bytes[at + 2] = ((sample & 0x0f) << 4) | effect;
  bytes[at + 3] = param;
}

/** Only what every player understands alike. */
function isKnownEffect(effect: number, param: number): boolean {
  switch (effect) {
    case EFFECT.arpeggio:
    case EFFECT.break:
      return true;
    case EFFECT.volume:
      return param <= FULL_VOLUME;
    case EFFECT.extended:
      // The filter off, a note cut, a note delayed.
      return param === 0x01 || param >> 4 === 0xc || param >> 4 === 0xd;
    case EFFECT.speed:
      // Values below 32 set the ticks of a row, as the check of delays also assumes; 0 and 32 are
      // refused.
      return param !== 0 && param !== 32;
    default:
      return false;
  }
}

/** Blocks of the same content are stored once. */
function sharePatterns(packed: Uint8Array): { patterns: Uint8Array[]; orders: number[] } {
  const patterns: Uint8Array[] = [];
  const orders: number[] = [];
  const known = new Map<string, number>();
  for (let at = 0; at < packed.length; at += PATTERN_BYTES) {
    const block = packed.subarray(at, at + PATTERN_BYTES);
    // A map compares arrays by identity, so the content is joined to a text that serves as key.
    const content = block.join();
    // The length after pushing, less one, is the number of the new pattern. Numbers are given by
    // first use, so blocks A, B, A give the orders 0, 1, 0, and the highest order tells the reader
    // how many patterns are stored.
    const pattern = known.get(content) ?? patterns.push(block) - 1;
    known.set(content, pattern);
    orders.push(pattern);
  }
  return { patterns, orders };
}

function checkSample({ pcm, loopStart, loopLength, volume }: ModSample): void {
  const isSound = pcm instanceof Int8Array && pcm.length >= 4 && pcm.length <= MAX_SAMPLE;
  // Written as a negated range, so that NaN fails too.
  if (!isSound || pcm.length % 2 !== 0 || !(volume >= 0 && volume <= FULL_VOLUME)) fail("modInvalidPCM");
  const areWords = loopStart % 2 === 0 && loopLength % 2 === 0;
  // Without a loop, the start isn't compared with the end of the sample.
  const isInside = loopLength === NO_LOOP || loopStart + loopLength <= pcm.length;
  if (!areWords || loopStart < 0 || loopLength < NO_LOOP || !isInside) fail("modInvalidLoop");
}

function writeSampleHeader(bytes: Uint8Array, slot: number, sample: ModSample | undefined): void {
  const at = SAMPLE_HEADERS + slot * SAMPLE_HEADER_BYTES;
  const { name = "", pcm = [], finetune = 0, volume = 0, loopStart = 0, loopLength = NO_LOOP } = sample ?? {};
  writeText(bytes, at, ascii(name, 22));
  writeWords(bytes, at + 22, pcm.length);
  bytes[at + 24] = finetune;
  bytes[at + 25] = volume;
  writeWords(bytes, at + 26, loopStart);
  writeWords(bytes, at + 28, loopLength);
}

/** Lengths are told in words of two bytes. */
function writeWords(bytes: Uint8Array, at: number, length: number): void {
  // The high byte of half the length: 300 gives 0 and 150, 65,534 gives 127 and 255.
  bytes[at] = length >> 9;
  bytes[at + 1] = (length >> 1) & 0xff;
}

/**
 * The rest of the field keeps its zeros; a text that fills the field has none behind it.
 */
function writeText(bytes: Uint8Array, at: number, text: string): void {
  for (let place = 0; place < text.length; place++) bytes[at + place] = text.charCodeAt(place);
}

// ---------------------------------------------------------------- reading back

/** Reads any bytes, and fails at the first thing that the writer wouldn't have made. */
export function validate(input: ArrayBuffer | ArrayLike<number>): ModStructure {
  const bytes = input instanceof Uint8Array ? input : new Uint8Array(input);
  if (bytes.length < PATTERNS + PATTERN_BYTES) fail("modInvalidFile");
  // The offset matters where the bytes are part of a larger buffer.
  const view = new DataView(bytes.buffer, bytes.byteOffset, bytes.length);
  const signature = String.fromCharCode(...bytes.subarray(SIGNATURE, PATTERNS));
  const songLength = view.getUint8(SONG_LENGTH);
  const isSong = songLength >= 1 && songLength <= MAX_ORDERS && view.getUint8(RESTART) === NO_RESTART;
  if (!isSong || (signature !== USUAL && signature !== LONG)) fail("modInvalidHeader");

  const table = [...bytes.subarray(ORDERS, ORDERS + MAX_ORDERS)];
  // Behind the end of the song the table must hold zeros.
  const isOrder = (pattern: number, place: number) =>
    pattern < MAX_PATTERNS && (place < songLength || pattern === 0);
  if (!table.every(isOrder)) fail("modInvalidOrder");
  const orders = table.slice(0, songLength);
  // The count isn't stored in the file; it follows from the highest number in the table.
  const patterns = Math.max(...orders) + 1;
  // The check goes one way: the longer signature is accepted with fewer patterns too.
  if (patterns > MAX_USUAL_PATTERNS && signature !== LONG) fail("modInvalidMagic");

  const lengths = Array.from({ length: MAX_SAMPLES }, (_, slot) => readSampleLength(view, slot));
  const sampleBytes = lengths.reduce((sum, length) => sum + length, 0);
  const soundStart = PATTERNS + patterns * PATTERN_BYTES;
  // An exact match, so neither a cut file nor added bytes pass. It also ensures that the cells
  // read below lie inside the file.
  if (bytes.length !== soundStart + sampleBytes) fail("modInvalidFileLength");

  let storedNoteTriggers = 0;
  for (let at = PATTERNS; at < soundStart; at += CELL_BYTES) {
    const cell = readCell(view, at);
    checkCell(cell, lengths);
    // Counts notes as stored; a pattern that the song repeats counts once.
    if (cell.period > 0) storedNoteTriggers += 1;
  }
  checkDelays(view, orders);
  return {
    signature,
    channels: CHANNELS,
    samples: lengths.filter((length) => length > 0).length,
    sampleBytes,
    patterns,
    orders: songLength,
    bytes: bytes.length,
    storedNoteTriggers,
    maxSampleBytes: Math.max(...lengths),
  };
}

function readSampleLength(view: DataView, slot: number): number {
  const at = SAMPLE_HEADERS + slot * SAMPLE_HEADER_BYTES;
  const length = 2 * view.getUint16(at + 22);
  const loopStart = 2 * view.getUint16(at + 26);
  const loopLength = 2 * view.getUint16(at + 28);
  const isLevel = view.getUint8(at + 24) <= 15 && view.getUint8(at + 25) <= FULL_VOLUME;
  // A slot without sound may have no loop start either.
  const isLoop =
    loopLength === NO_LOOP
      ? length > 0 || loopStart === 0
      : loopLength > NO_LOOP && loopStart + loopLength <= length;
  if (length > MAX_SAMPLE || !isLevel || !isLoop) fail("modInvalidSampleHeader");
  return length;
}

/**
 * Undoes the packing. The view reads the high byte first, as it was written.
 */
const readCell = (view: DataView, at: number): Required<ModCell> => ({
  sample: (view.getUint8(at) & 0xf0) | (view.getUint8(at + 2) >> 4),
  period: view.getUint16(at) & 0xfff,
  effect: view.getUint8(at + 2) & 0x0f,
  param: view.getUint8(at + 3),
});

function checkCell({ sample, period, effect, param }: Required<ModCell>, lengths: readonly number[]): void {
  // Sample 0 means none; any other number must lead to a slot with sound.
  const isSample = sample === 0 || (lengths[sample - 1] ?? 0) > 0;
  const isNote = period === 0 || PERIODS.includes(period);
  // A break names its row in decimal digits: 0x63 is row 63 and passes, 0x64 would be row 64 and
  // fails.
  const isEffect = isKnownEffect(effect, param) && (effect !== EFFECT.break || isRowNumber(param));
  if (!isSample || !isNote || !isEffect) fail("modInvalidPattern");
}

/** A digit in each half of the byte. */
const isRowNumber = (param: number) =>
  (param & 0x0f) <= 9 && (param >> 4) * 10 + (param & 0x0f) < PATTERN_ROWS;

/** A note can only be cut or delayed within its row. */
function checkDelays(view: DataView, orders: readonly number[]): void {
  // The speed carries over from pattern to pattern, so they are walked in the order of the song,
  // and a repeated one is checked again at the speed then in force.
  let speed = FIRST_SPEED;
  for (const pattern of orders) {
    for (let row = 0; row < PATTERN_ROWS; row++) {
      const at = PATTERNS + pattern * PATTERN_BYTES + row * ROW_BYTES;
      const cells = [0, 4, 8, 12].map((place) => readCell(view, at + place));
      // Speeds are gathered before the delays are checked, since one in the last channel holds for
      // the whole row. Of several, the last counts.
      for (const { effect, param } of cells) {
        if (effect === EFFECT.speed && param < 32) speed = param;
      }
      for (const { effect, param, period } of cells) {
        const ticks = param & 0x0f;
        const isDelay = param >> 4 === 0xd;
        if (effect !== EFFECT.extended || param === 0x01) continue;
        // At 6 ticks a row, 5 is the last tick allowed. A cut at tick 0 passes, but a delay needs
        // at least one tick and a note to delay.
        if (ticks >= speed || (isDelay && (ticks === 0 || period === 0))) fail("modInvalidDelay");
      }
    }
  }
}
