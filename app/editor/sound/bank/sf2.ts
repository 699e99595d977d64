/**
 * Reads SoundFont 2 banks. Presets come out resolved into playable regions, and every number that the file
 * takes a place from is checked first: a bank is read whole or refused.
 */
import { clamp } from "../../model/units";
import { GENERATOR } from "./generators";
import { coverage, regions } from "./lookup";
import { regionResolver } from "./regions";
import { type Chunk, chunksOf, records, type Table, tableOf, textAt } from "./riff";
import type { Preset, SampleHeader, SoundBank } from "./sound-bank";
import { centsHz, timecents } from "./units";
import { localZones, readZones } from "./zones";

export type * from "./sound-bank";

const MIN_BANK_BYTES = 128;
const MAX_BANK_BYTES = 128 * 2 ** 20;
const LOWEST_RATE = 400;
const HIGHEST_RATE = 384_000;
const ROM_OR_COMPRESSED = 0x8010;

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
  const chunks = chunksOf(view, 12);
  const table = (id: string, recordSize: number, minimum?: number) =>
    tableOf(chunks, id, recordSize, minimum);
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

export const SF2Bank = Object.freeze({
  parse,
  regions,
  coverage,
  clamp,
  timecents,
  centsHz,
  MAX_BANK_BYTES,
});
