/** Reads the values of `M:` and `L:` fields. */
import type { MeterPart, MeterRecord, MeterType } from "../elements";

const NAMED_METERS = new Map<string, MeterType>([
  ["C", "common_time"],
  ["C|", "cut_time"],
  ["o", "tempus_perfectum"],
  ["c", "tempus_imperfectum"],
  ["o.", "tempus_perfectum_prolatio"],
  ["c.", "tempus_imperfectum_prolatio"],
]);

/** A sum such as "2+3", bare or in brackets, over its lower number; the last part may lack one. */
const METER_PART = /\+?(?:\((\d+(?:\+\d+)*)\)|(\d+(?:\+\d+)*))(?:\/(\d+)|$)/y;

/** A free meter gives a reading without `meter`. */
export type MeterReading = { meter?: MeterRecord; warn?: undefined } | { meter?: undefined; warn: string };

export function readMeter(value: string): MeterReading {
  const text = value.replace(/\s+/g, "");
  if (text === "" || text.toLowerCase() === "none") return {};
  const type = NAMED_METERS.get(text);
  if (type) return { meter: { type } };
  const parts: MeterPart[] = [];
  let index = 0;
  while (index < text.length) {
    METER_PART.lastIndex = index;
    const found = METER_PART.exec(text);
    if (!found || (index === 0) === found[0].startsWith("+")) return { warn: `Unknown meter: ${value}` };
    const [written, inBrackets, plain = "", den] = found;
    const num = inBrackets ?? plain;
    if (den !== undefined && Number(den) === 0) return { warn: "The lower number of a meter can't be 0" };
    if (num.split("+").every((digits) => Number(digits) === 0)) return { warn: "A meter can't count 0" };
    parts.push({ num, ...(den !== undefined && { den }) });
    index += written.length;
  }
  return { meter: { type: "specified", value: parts } };
}

/** The unit note length in whole notes; none when the value is no length above zero. */
export function readUnitLength(value: string): number | undefined {
  const [, num, den = "1"] = /^(\d+)\s*(?:\/\s*(\d+))?$/.exec(value.trim()) ?? [];
  const length = Number(num) / Number(den);
  return length > 0 && Number.isFinite(length) ? length : undefined;
}
