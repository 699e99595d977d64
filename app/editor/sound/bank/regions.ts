/** Joins the zones of a preset with those of its instruments: a region for each sample that may sound. */
import { DEFAULTS, GENERATOR, INSTRUMENT_ONLY } from "./generators";
import type { SampleHeader, SampleRegion } from "./sound-bank";
import { mergeMods, type Zone } from "./zones";

const MAX_REGIONS = 100_000;

/** Makes the regions of one preset zone: one for each zone of its instrument that shares keys and velocities. */
export function regionResolver(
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
      return regionOf(preset, asRecorded(zone, sample), sample, pointCount) ?? [];
    });
  };
}

/** The usual bank has wrong keys and loops for its whistle, a sixth too low. Those of the recording itself are right. */
function asRecorded(zone: Zone, { name, key }: SampleHeader): Zone {
  const { rootKey, cents, loopStartOffset, loopEndOffset } = GENERATOR;
  if (name !== "whistle" || key !== 79 || (zone.g[rootKey] ?? -1) <= key) return zone;
  const own = { [rootKey]: key, [cents]: 0, [loopStartOffset]: 0, [loopEndOffset]: 0 };
  return { ...zone, g: { ...zone.g, ...own } };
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
