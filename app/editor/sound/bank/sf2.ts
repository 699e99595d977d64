/**
 * Reads SoundFont 2 banks. Presets come out resolved into playable regions, and every number that the file
 * takes a place from is checked first: a bank is read whole or refused.
 */
import type {
  BankCoverage,
  BankGap,
  Generators,
  Modulator,
  Preset,
  SampleHeader,
  SampleRegion,
  SoundBank,
} from "./sound-bank";

export type * from "./sound-bank";

/** Generators by their numbers in the file. What a region lacks is 0 but for `DEFAULTS`. */
export const GENERATOR = {
  startOffset: 0,
  endOffset: 1,
  loopStartOffset: 2,
  loopEndOffset: 3,
  coarseStartOffset: 4,
  /** Cents. The modulation LFO, the vibrato LFO and the modulation envelope to the pitch. */
  modLfoToPitch: 5,
  vibratoToPitch: 6,
  modEnvelopeToPitch: 7,
  /** Absolute cents. */
  cutoff: 8,
  /** Centibels. */
  resonance: 9,
  modLfoToCutoff: 10,
  modEnvelopeToCutoff: 11,
  coarseEndOffset: 12,
  /** Centibels. */
  modLfoToVolume: 13,
  /** Sends and pan in 0.1 %. */
  chorus: 15,
  reverb: 16,
  pan: 17,
  /** Delays in timecents, frequencies in absolute cents. */
  modLfoDelay: 21,
  modLfoFrequency: 22,
  vibratoDelay: 23,
  vibratoFrequency: 24,
  /** First of eight: delay, attack, hold, decay, sustain, release, key to hold, key to decay. */
  modEnvelope: 25,
  volumeEnvelope: 33,
  volumeRelease: 38,
  instrument: 41,
  keyRange: 43,
  velocityRange: 44,
  coarseLoopStartOffset: 45,
  fixedKey: 46,
  fixedVelocity: 47,
  /** Centibels. */
  attenuation: 48,
  coarseLoopEndOffset: 50,
  semitones: 51,
  cents: 52,
  sample: 53,
  sampleMode: 54,
  /** Cents for each key. */
  scaleTuning: 56,
  exclusiveClass: 57,
  rootKey: 58,
} as const;

const MIN_BANK_BYTES = 128;
const MAX_BANK_BYTES = 128 * 2 ** 20;
const MAX_REGIONS = 100_000;
const MAX_CACHED_LOOKUPS = 20_000;
const LOWEST_RATE = 400;
const HIGHEST_RATE = 384_000;
const LAST_GENERATOR = 60;
const ROM_OR_COMPRESSED = 0x8010;
const DRUM_BANK = 128;

const DEFAULTS: Generators = {
  [GENERATOR.cutoff]: 13500,
  [GENERATOR.modLfoDelay]: -12000,
  [GENERATOR.vibratoDelay]: -12000,
  ...envelopeDefaults(GENERATOR.modEnvelope),
  ...envelopeDefaults(GENERATOR.volumeEnvelope),
  [GENERATOR.fixedKey]: -1,
  [GENERATOR.fixedVelocity]: -1,
  [GENERATOR.scaleTuning]: 100,
  [GENERATOR.rootKey]: -1,
};

/** The shortest time for each of delay, attack, hold, decay and release. */
function envelopeDefaults(first: number): Generators {
  return Object.fromEntries([0, 1, 2, 3, 5].map((stage) => [first + stage, -12000]));
}

/** A preset can't change these of its instruments. */
const INSTRUMENT_ONLY: ReadonlySet<number> = new Set([
  0, 1, 2, 3, 4, 12, 41, 43, 44, 45, 46, 47, 50, 53, 54, 57, 58,
]);
const UNSIGNED: ReadonlySet<number> = new Set([41, 43, 44, 53, 54, 57, 58]);

// ---------------------------------------------------------------- the file

interface Chunk {
  readonly at: number;
  readonly length: number;
}

interface Table {
  readonly count: number;
  /** Place in the file of a record's first byte. */
  at(record: number): number;
}

/** `displayName` names a bank that has no name of its own. */
function parse(bytes: ArrayBuffer, displayName = "SoundFont"): SoundBank {
  const size = bytes?.byteLength;
  if (!(size >= MIN_BANK_BYTES && size <= MAX_BANK_BYTES)) throw new Error("Invalid or oversized SF2 bank");
  const view = new DataView(bytes);
  if (
    textAt(view, 0, 4) !== "RIFF" ||
    textAt(view, 8, 4) !== "sfbk" ||
    view.getUint32(4, true) + 8 !== size
  ) {
    throw new Error("Expected an uncompressed SoundFont 2 RIFF file");
  }
  const chunks = new Map<string, Chunk>();
  scan(view, 12, size, 0, chunks);

  const table = (id: string, recordSize: number, minimum = 1): Table => {
    const { at, length } = chunks.get(id) ?? { at: 0, length: 0 };
    const count = length / recordSize;
    if (!Number.isInteger(count) || count < minimum) throw new Error(`Invalid SF2 table ${id}`);
    return { count, at: (record) => at + record * recordSize };
  };
  const version = table("ifil", 4);
  const points = table("smpl", 2);
  const presetHeaders = table("phdr", 38, 2);
  const presetZones = { bags: table("pbag", 4), generators: table("pgen", 4), modulators: table("pmod", 10) };
  const instrumentHeaders = table("inst", 22, 2);
  const instrumentZones = {
    bags: table("ibag", 4),
    generators: table("igen", 4),
    modulators: table("imod", 10),
  };
  const sampleHeaders = table("shdr", 46, 2);
  if (view.getUint16(version.at(0), true) !== 2) {
    throw new Error("Only uncompressed SF2 banks are supported (not SF3)");
  }

  const samples = records(sampleHeaders, (at, id) => readSample(view, at, id, points.count));
  const instruments = records(instrumentHeaders, (at) =>
    localZones(readZones(view, at + 20, 22, instrumentZones), GENERATOR.sample),
  );
  const resolve = regionResolver(instruments, samples, points.count);
  const presets = records(presetHeaders, (at): Preset => {
    const zones = localZones(readZones(view, at + 24, 38, presetZones), GENERATOR.instrument);
    return {
      name: textAt(view, at, 20),
      program: view.getUint16(at + 20, true),
      bank: view.getUint16(at + 22, true),
      regions: zones.flatMap(resolve),
    };
  });
  const presetMap = new Map<string, Preset>();
  for (const preset of presets) {
    const key = `${preset.bank}:${preset.program}`;
    if (presetMap.has(key)) throw new Error("Duplicate SF2 preset");
    presetMap.set(key, preset);
  }

  const title = chunks.get("INAM");
  return {
    name: title ? textAt(view, title.at, title.length) : displayName,
    displayName,
    presets,
    presetMap,
    samples,
    floats: readPoints(view, points, chunks.get("sm24")),
    buffers: new Map(),
    regionCache: new Map(),
    bytes: size,
  };
}

/** Enters the chunks of a stretch of the file by their names, whatever list they stand in. */
function scan(view: DataView, from: number, end: number, depth: number, chunks: Map<string, Chunk>): void {
  if (depth > 2) throw new Error("Invalid nested SF2 list");
  let position = from;
  while (position + 8 <= end) {
    const id = textAt(view, position, 4);
    const length = view.getUint32(position + 4, true);
    const at = position + 8;
    if (at + length > end) throw new Error(`Truncated SF2 chunk ${id}`);
    if (id === "LIST") {
      if (length < 4) throw new Error("Empty SF2 list");
      scan(view, at + 4, at + length, depth + 1, chunks);
    } else {
      if (chunks.has(id)) throw new Error(`Duplicate SF2 chunk ${id}`);
      chunks.set(id, { at, length });
    }
    position = at + length + (length % 2);
  }
  // The last chunk may lack the byte that fills it up to an even length.
  if (position !== end && position !== end + 1) throw new Error("Invalid SF2 chunk alignment");
}

/** Latin-1, up to the first zero byte. */
function textAt(view: DataView, at: number, length: number): string {
  let text = "";
  for (let place = at; place < at + length; place++) {
    const code = view.getUint8(place);
    if (code === 0) break;
    text += String.fromCharCode(code);
  }
  return text;
}

/** The last record of a table only marks its end. */
function records<Result>({ count, at }: Table, read: (at: number, index: number) => Result): Result[] {
  return Array.from({ length: count - 1 }, (_, index) => read(at(index), index));
}

function readSample(view: DataView, at: number, id: number, pointCount: number): SampleHeader {
  const sample: SampleHeader = {
    id,
    name: textAt(view, at, 20),
    start: view.getUint32(at + 20, true),
    end: view.getUint32(at + 24, true),
    loopStart: view.getUint32(at + 28, true),
    loopEnd: view.getUint32(at + 32, true),
    rate: view.getUint32(at + 36, true),
    key: view.getUint8(at + 40),
    correction: view.getInt8(at + 41),
    link: view.getUint16(at + 42, true),
    type: view.getUint16(at + 44, true),
  };
  const { name, start, end, rate, type } = sample;
  if (type & ROM_OR_COMPRESSED) throw new Error("Compressed or ROM samples are not supported");
  if (start >= end || end > pointCount || rate < LOWEST_RATE || rate > HIGHEST_RATE) {
    throw new Error(`Invalid sample bounds: ${name}`);
  }
  return sample;
}

/** 16 bits, or 24 where the file has a third byte for a point. */
function readPoints(view: DataView, { count, at }: Table, third?: Chunk): Float32Array<ArrayBuffer> {
  const floats = new Float32Array(count);
  const first = at(0);
  for (let point = 0; point < count; point++) floats[point] = view.getInt16(first + 2 * point, true) / 32768;
  const fine = Math.min(count, third?.length ?? 0);
  for (let point = 0; point < fine; point++) {
    floats[point] = (floats[point] ?? 0) + view.getUint8((third?.at ?? 0) + point) / 8_388_608;
  }
  return floats;
}

// ---------------------------------------------------------------- zones and regions

interface ZoneTables {
  readonly bags: Table;
  readonly generators: Table;
  readonly modulators: Table;
}

interface Zone {
  readonly g: Generators;
  readonly mods: readonly Modulator[];
}

/** `at` is where a header names its first bag; the next header, so many bytes on, names the one after its last. */
function readZones(view: DataView, at: number, headerSize: number, tables: ZoneTables): Zone[] {
  const { bags, generators, modulators } = tables;
  const first = view.getUint16(at, true);
  const end = view.getUint16(at + headerSize, true);
  if (end < first || end >= bags.count) throw new Error("Invalid zone range");
  return Array.from({ length: end - first }, (_, zone) => {
    const bag = bags.at(first + zone);
    const [generator, generatorEnd] = [view.getUint16(bag, true), view.getUint16(bag + 4, true)];
    const [modulator, modulatorEnd] = [view.getUint16(bag + 2, true), view.getUint16(bag + 6, true)];
    if (
      generatorEnd < generator ||
      generatorEnd > generators.count ||
      modulatorEnd < modulator ||
      modulatorEnd > modulators.count
    ) {
      throw new Error("Invalid generator/modulator range");
    }
    const g: Record<number, number> = {};
    for (let record = generator; record < generatorEnd; record++) {
      const place = generators.at(record);
      const number = view.getUint16(place, true);
      if (number > LAST_GENERATOR) throw new Error(`Unknown SF2 generator ${number}`);
      g[number] = UNSIGNED.has(number) ? view.getUint16(place + 2, true) : view.getInt16(place + 2, true);
    }
    const mods: Modulator[] = [];
    for (let record = modulator; record < modulatorEnd; record++) {
      const place = modulators.at(record);
      mods.push({
        source: view.getUint16(place, true),
        dest: view.getUint16(place + 2, true),
        amount: view.getInt16(place + 4, true),
        amountSource: view.getUint16(place + 6, true),
        transform: view.getUint16(place + 8, true),
      });
    }
    return { g, mods };
  });
}

/** A zone that names neither sample nor instrument holds what the zones after it have in common. */
function localZones(zones: readonly Zone[], terminal: number): Zone[] {
  const local: Zone[] = [];
  let common: Zone = { g: {}, mods: [] };
  for (const zone of zones) {
    if (zone.g[terminal] === undefined) common = zone;
    else local.push({ g: { ...common.g, ...zone.g }, mods: mergeMods(common.mods, zone.mods) });
  }
  return local;
}

/** A later modulator replaces an earlier one of the same kind, in its place. */
function mergeMods(earlier: readonly Modulator[], later: readonly Modulator[]): readonly Modulator[] {
  if (later.length === 0) return earlier;
  const merged = new Map<string, Modulator>();
  for (const mod of [...earlier, ...later]) {
    merged.set(`${mod.source}:${mod.dest}:${mod.amountSource}:${mod.transform}`, mod);
  }
  return [...merged.values()];
}

/** Makes the regions of one preset zone: one for each zone of its instrument that shares keys and velocities. */
function regionResolver(
  instruments: readonly (readonly Zone[])[],
  samples: readonly SampleHeader[],
  pointCount: number,
): (zone: Zone) => SampleRegion[] {
  let pairings = 0;
  return (preset) => {
    const zones = instruments[preset.g[GENERATOR.instrument] ?? -1];
    if (!zones) throw new Error("Unknown SF2 instrument");
    return zones.flatMap((zone) => {
      pairings += 1;
      if (pairings > MAX_REGIONS) throw new Error("Too many SF2 regions");
      const sample = samples[zone.g[GENERATOR.sample] ?? -1];
      if (!sample) throw new Error("Unknown SF2 sample");
      return regionOf(preset, zone, sample, pointCount) ?? [];
    });
  };
}

function regionOf(
  preset: Zone,
  zone: Zone,
  sample: SampleHeader,
  pointCount: number,
): SampleRegion | undefined {
  const [keyLo, keyHi] = sharedRange(zone, preset, GENERATOR.keyRange);
  const [velLo, velHi] = sharedRange(zone, preset, GENERATOR.velocityRange);
  if (keyLo > keyHi || velLo > velHi) return undefined;

  const g: Record<number, number> = { ...DEFAULTS, ...zone.g };
  for (const [key, value] of Object.entries(preset.g)) {
    const number = Number(key);
    if (!INSTRUMENT_ONLY.has(number)) g[number] = (g[number] ?? 0) + value;
  }
  const moved = (place: number, fine: number, coarse: number) =>
    place + (g[fine] ?? 0) + 32768 * (g[coarse] ?? 0);
  const start = moved(sample.start, GENERATOR.startOffset, GENERATOR.coarseStartOffset);
  const end = moved(sample.end, GENERATOR.endOffset, GENERATOR.coarseEndOffset);
  if (start < 0 || end > pointCount || start >= end) throw new Error("Invalid sample offset");
  const loopStart = moved(sample.loopStart, GENERATOR.loopStartOffset, GENERATOR.coarseLoopStartOffset);
  const loopEnd = moved(sample.loopEnd, GENERATOR.loopEndOffset, GENERATOR.coarseLoopEndOffset);
  const mode = (g[GENERATOR.sampleMode] ?? 0) & 3;
  if (mode !== 0 && !(start <= loopStart && loopStart < loopEnd && loopEnd <= end)) {
    throw new Error("Invalid sample loop");
  }

  const root = g[GENERATOR.rootKey] ?? -1;
  return {
    sampleId: sample.id,
    start,
    end,
    loopStart: loopStart - start,
    loopEnd: loopEnd - start,
    mode,
    rate: sample.rate,
    root: root >= 0 && root <= 127 ? root : sample.key,
    correction: sample.correction,
    keyLo,
    keyHi,
    velLo,
    velHi,
    g,
    mods: mergeMods(zone.mods, preset.mods),
    cacheKey: `${start}:${end}:${sample.rate}`,
  };
}

/** A range holds its low end in the low byte. */
function sharedRange(one: Zone, other: Zone, generator: number): [low: number, high: number] {
  const ranges = [one.g[generator] ?? 0x7f00, other.g[generator] ?? 0x7f00];
  return [Math.max(...ranges.map((range) => range & 0xff)), Math.min(...ranges.map((range) => range >> 8))];
}

// ---------------------------------------------------------------- looking up

/**
 * What sounds a note. `pitch` is a MIDI key and may be fractional, `velocity` runs from 0 to 1. The list is shared
 * with later callers. Fails when the bank has neither the preset nor the one that stands in for it.
 */
function regions(
  bank: SoundBank,
  program: number | undefined,
  pitch: number,
  velocity: number,
  drums = false,
  bankNumber = 0,
): readonly SampleRegion[] {
  const wanted = clamp(Math.trunc(program ?? 0), 0, 127);
  const key = clamp(Math.round(pitch), 0, 127);
  const step = clamp(Math.round(velocity * 127), 1, 127);
  const from = drums ? DRUM_BANK : bankNumber;
  const cacheKey = `${from}:${wanted}:${key}:${step}`;
  const cached = bank.regionCache.get(cacheKey);
  if (cached) return cached;

  const standard = bank.presetMap.get(drums ? "128:0" : `0:${wanted}`);
  const preset = bank.presetMap.get(`${from}:${wanted}`) ?? standard;
  if (!preset) throw new Error(`Missing General MIDI preset ${wanted}`);
  let found = regionsAt(preset, key, step);
  if (found.length === 0) {
    found = drums ? (standard ? regionsAt(standard, key, step) : []) : nearestRegions(preset, key, step);
  }
  if (bank.regionCache.size > MAX_CACHED_LOOKUPS) bank.regionCache.clear();
  bank.regionCache.set(cacheKey, found);
  return found;
}

function regionsAt(preset: Preset, key: number, velocity: number): readonly SampleRegion[] {
  return preset.regions.filter(
    ({ keyLo, keyHi, velLo, velHi }) =>
      key >= keyLo && key <= keyHi && velocity >= velLo && velocity <= velHi,
  );
}

/** An instrument plays beyond its range with its outermost samples. */
function nearestRegions(preset: Preset, key: number, velocity: number): readonly SampleRegion[] {
  const distance = ({ keyLo, keyHi }: SampleRegion) => Math.max(keyLo - key, key - keyHi, 0);
  const candidates = preset.regions.filter(({ velLo, velHi }) => velocity >= velLo && velocity <= velHi);
  const nearest = candidates.reduce((least, region) => Math.min(least, distance(region)), 128);
  return candidates.filter((region) => distance(region) === nearest);
}

/** Tries notes of every General MIDI program and of the standard drum kit. */
function coverage(bank: SoundBank): BankCoverage {
  const missing: BankGap[] = [];
  for (let program = 0; program < 128; program++) {
    for (const key of [36, 48, 60, 72, 84]) {
      for (const velocity of [0.25, 0.65, 1]) {
        if (regions(bank, program, key, velocity).length === 0) missing.push([program, key, velocity]);
      }
    }
  }
  for (let key = 35; key <= 81; key++) {
    if (regions(bank, 0, key, 0.8, true).length === 0) missing.push(["drums", key]);
  }
  return {
    programs: bank.presets.filter((preset) => preset.bank === 0 && preset.program < 128).length,
    drumKits: bank.presets.filter((preset) => preset.bank === DRUM_BANK).length,
    samples: bank.samples.length,
    missing,
  };
}

function clamp(value: number, low: number, high: number): number {
  return Math.max(low, Math.min(high, value));
}

/** Seconds. */
function timecents(value: number): number {
  return value <= -32768 ? 0 : 2 ** (clamp(value, -16000, 10000) / 1200);
}

/** Hz; 0 cents is MIDI key 0. */
function centsHz(cents: number): number {
  return 8.175798915643707 * 2 ** (cents / 1200);
}

export const SF2Bank = Object.freeze({
  parse,
  regions,
  coverage,
  clamp,
  timecents,
  centsHz,
  MAX_BANK_BYTES,
});
