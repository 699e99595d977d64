/** The one place that turns a meter record into numbers and lengths. Lengths are whole notes. */
import type { MeterPart, MeterRecord } from "./elements";

export interface MeterNumbers {
  num: number;
  den: number;
}

const COMMON_TIME: MeterNumbers = { num: 4, den: 4 };
const CUT_TIME: MeterNumbers = { num: 2, den: 2 };

const sumOf = (text: string) =>
  (text.match(/\d+/g) ?? []).reduce((total, digits) => total + Number(digits), 0);

/** A part without a lower number counts quarters. */
const denominator = (part: MeterPart) => Number.parseInt(part.den ?? "", 10) || 4;

/** The whole meter as one fraction: 2+3/8 is 5/8, 2/4+3/8 is 7/8. Free and ancient meters count as 4/4. */
export function meterNumbers(meter: MeterRecord | undefined): MeterNumbers {
  if (meter?.type === "cut_time") return { ...CUT_TIME };
  const parts = meter?.type === "specified" ? (meter.value ?? []) : [];
  const den = parts.reduce((common, part) => leastCommonMultiple(common, denominator(part)), 1);
  const num = parts.reduce((total, part) => total + (sumOf(part.num) * den) / denominator(part), 0);
  return num > 0 ? { num, den } : { ...COMMON_TIME };
}

/** Length of a full bar. */
export function meterLength(meter: MeterRecord | undefined): number {
  const { num, den } = meterNumbers(meter);
  return num / den;
}

/** The first numbers written in the meter: 2+3/8 reads 2/8. They decide what a beat is. */
export function leadingMeterNumbers(meter: MeterRecord | undefined): MeterNumbers {
  const part = meter?.type === "specified" ? meter.value?.[0] : undefined;
  const num = Number(part?.num.match(/\d+/)?.[0] ?? 0);
  return part && num > 0 ? { num, den: denominator(part) } : meterNumbers(meter);
}

/** What a bare tempo number counts: a dotted value in 3/8, 6/8, 9/8 and 12/8, else the meter's lower number. */
export function beatLength(meter: MeterNumbers): number {
  const dotted = [6, 9, 12].includes(meter.num) || (meter.num === 3 && meter.den === 8);
  return (dotted ? 3 : 1) / meter.den;
}

/** 6/8, 9/8, 12/4 and the like, whose beats fall into three. */
export function isCompoundMeter(meter: MeterNumbers): boolean {
  return meter.num > 3 && meter.num % 3 === 0;
}

/** The unit note length where no `L:` gives one; it follows every change of the meter. */
export function defaultUnitLength(barLength: number): number {
  return barLength < 0.75 ? 1 / 16 : 1 / 8;
}

function leastCommonMultiple(a: number, b: number): number {
  let [x, y] = [a, b];
  while (y > 0) [x, y] = [y, x % y];
  return (a / x) * b;
}
