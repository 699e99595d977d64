/** Finds what sounds a note, and whether a bank has all that General MIDI needs. */
import { clamp } from "../../model/units";
import type { BankCoverage, BankGap, Preset, SampleRegion, SoundBank } from "./sound-bank";

const DRUM_BANK = 128;
const MAX_CACHED_LOOKUPS = 20_000;

/**
 * What sounds a note. `pitch` is a MIDI key and may be fractional, `velocity` runs from 0 to 1. The list is shared
 * with later callers. Fails when the bank has neither the preset nor the one that stands in for it.
 */
export function regions(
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
export function coverage(bank: SoundBank): BankCoverage {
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
