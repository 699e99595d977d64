/** Checks for values that come from outside, and the diagnostics that a model carries. */
import type { Diagnostic } from "./model-types";

/** Reads a number within bounds, both included; anything else fails with a sentence that names the bounds. */
export function checkedNumber(value: unknown, min: number, max: number, label: string): number {
  const number = value === undefined ? Number.NaN : Number(value);
  if (!Number.isFinite(number) || number < min || number > max) {
    throw new Error(`${label}: expected ${min}–${max}`);
  }
  return number;
}

/** Has named fields, whose values are still to be checked. */
export function isRecord(value: unknown): value is Record<string, unknown> {
  return typeof value === "object" && value !== null && !Array.isArray(value);
}

export function diag(message: unknown, level = "warning"): Diagnostic {
  return { level, message: String(message) };
}
