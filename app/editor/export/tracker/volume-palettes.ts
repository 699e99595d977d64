/**
 * The volumes at which the samples of a ProTracker module start. Effects take the place of a volume command, so the
 * volume stands in the sample itself, and each further one needs another copy of it.
 */
import { fail, MAX_SAMPLES } from "./mod-format";
import type { PlanCell, PlanRow } from "./technique-planner";
import type { ModSample } from "./types";

export interface VolumePalettes {
  /** Levels by sample, from the softest on. */
  readonly palettes: ReadonlyMap<number, readonly number[]>;
  readonly variants: readonly ModSample[];
  /** The variant of a sample for one of its levels, from 1. */
  readonly ids: (sample: number, level: number) => number;
}

/** How often each volume is wanted, by sample. */
type Wanted = ReadonlyMap<number, ReadonlyMap<number, number>>;

export function volumePalettes(rows: readonly PlanRow[], samples: readonly ModSample[]): VolumePalettes {
  const wanted = wantedVolumes(rows);
  const palettes = new Map(
    [...wanted].map(([sample, volumes]) => [sample, firstLevels([...volumes.keys()])]),
  );
  let slots = [...palettes.values()].reduce((sum, levels) => sum + levels.length, 0);
  if (slots > MAX_SAMPLES) {
    fail(
      "modSampleCount",
      `Tracker techniques need ${slots} initial-volume sample slots. Reduce the set of instruments or use another export mode.`,
    );
  }
  for (; slots < MAX_SAMPLES; slots++) {
    const best = bestAddition(wanted, palettes);
    if (!best) break;
    const levels = [...(palettes.get(best.sample) ?? []), best.level];
    palettes.set(
      best.sample,
      levels.sort((one, other) => one - other),
    );
  }

  const numbers = new Map<string, number>();
  const variants: ModSample[] = [];
  for (const [number, levels] of palettes) {
    const sample = samples[number - 1] ?? fail("modInvalidPattern");
    for (const level of levels) {
      numbers.set(`${number}:${level}`, variants.length + 1);
      variants.push({ ...sample, name: `${sample.name} v${level}`, volume: level });
    }
  }
  return { palettes, variants, ids: (sample, level) => numbers.get(`${sample}:${level}`) ?? 0 };
}

function wantedVolumes(rows: readonly PlanRow[]): Wanted {
  const wanted = new Map<number, Map<number, number>>();
  const starts = rows.flatMap((row) => row.filter((cell): cell is PlanCell => cell?.start === true));
  for (const { instrument, volume } of starts) {
    const volumes = wanted.get(instrument) ?? new Map<number, number>();
    wanted.set(instrument, volumes);
    volumes.set(volume, (volumes.get(volume) ?? 0) + 1);
  }
  return wanted;
}

/** The loudest, and silence where it is wanted. */
function firstLevels(volumes: readonly number[]): number[] {
  const loudest = Math.max(...volumes);
  return loudest > 0 && volumes.includes(0) ? [0, loudest] : [loudest];
}

/** The level that brings the most notes closest to their volume. */
function bestAddition(
  wanted: Wanted,
  palettes: ReadonlyMap<number, readonly number[]>,
): { sample: number; level: number } | undefined {
  let best: { sample: number; level: number } | undefined;
  let most = 0;
  for (const [sample, volumes] of wanted) {
    const levels = palettes.get(sample) ?? [];
    const distance = (from: readonly number[]) =>
      [...volumes].reduce(
        (sum, [volume, count]) => sum + count * Math.abs(nearestLevel(from, volume) - volume),
        0,
      );
    const before = distance(levels);
    for (const level of volumes.keys()) {
      const gain = levels.includes(level) ? 0 : before - distance([...levels, level]);
      if (gain <= most) continue;
      most = gain;
      best = { sample, level };
    }
  }
  return best;
}

/** A note that is heard never becomes silent. The softer one of two. */
export function nearestLevel(levels: readonly number[], volume: number): number {
  const usable = volume > 0 ? levels.filter((level) => level > 0) : levels;
  return usable.reduce((nearest, level) => {
    const difference = Math.abs(level - volume) - Math.abs(nearest - volume);
    return difference < 0 || (difference === 0 && level < nearest) ? level : nearest;
  }, usable[0] ?? 0);
}
