/** The unit note length that a voice's lengths count at a place of the text. */
import { defaultUnitLength, meterLength } from "../notation/meter";
import { readMeter, readUnitLength } from "../notation/parser/meter-field";
import { stripComment } from "../notation/scanner";
import { Fraction } from "./fraction";
import { lastAtOrBefore, type TuneSource } from "./tune-source";

interface UnitChange {
  start: number;
  /** Quarter notes. */
  unit: Fraction;
}

const EIGHTH = new Fraction(1, 2);

/** One timeline for each voice, kept as long as the text is remembered. */
const literalUnitCache = new WeakMap<TuneSource, Map<string, UnitChange[]>>();

/** In quarter notes. */
export function literalUnitAt(source: TuneSource, position: number, voiceId = "1"): Fraction {
  const voices = literalUnitCache.get(source) ?? new Map<string, UnitChange[]>();
  literalUnitCache.set(source, voices);
  const changes = voices.get(voiceId) ?? unitChanges(source, voiceId);
  voices.set(voiceId, changes);
  return lastAtOrBefore(changes, position)?.unit ?? EIGHTH;
}

function unitChanges({ fields }: TuneSource, voiceId: string): UnitChange[] {
  const headerEnd = fields.find((field) => field.tag === "K")?.end ?? Number.POSITIVE_INFINITY;
  const changes: UnitChange[] = [];
  let barLength = 1;
  /** Whole notes; none until an `L:` says it. */
  let written: number | undefined;
  for (const { tag, value, voice, start } of fields) {
    if (start >= headerEnd && voice !== voiceId) continue;
    if (tag === "M") {
      const { meter, warn } = readMeter(stripComment(value));
      if (warn === undefined) barLength = meterLength(meter);
    } else if (tag === "L") {
      written = readUnitLength(stripComment(value)) ?? written;
    } else {
      continue;
    }
    const unit = Fraction.fromNumber(written ?? defaultUnitLength(barLength)).mul(4);
    changes.push({ start, unit });
  }
  return changes;
}
