/** What the user or a remote client chooses for a conversion. */
import { isRecord } from "../../model/checks";
import { fail } from "./dialect";

export const CHOICES = {
  polyphony: ["strict", "highest", "lowest"],
  rhythm: ["exact", "quantize"],
  tempo: ["strict", "first", "average", "custom"],
  bars: ["fit", "strict"],
  harmony: ["omit", "keep"],
} as const;
export const GRIDS: readonly number[] = [32, 64, 128, 256, 512, 1024];
const TRACKS = ["vocal", "ins", "harmonyVoice"] as const;
export const FASTEST = 1000;

type Choices = { readonly [Key in keyof typeof CHOICES]: (typeof CHOICES)[Key][number] };
/** Remote clients read and write it as JSON, which has no `undefined`. */
type TrackIndex = number | null;

export interface ConversionOptions extends Choices {
  readonly vocal: TrackIndex;
  readonly ins: TrackIndex;
  /** Whose chord symbols are kept; none means those of the melody. */
  readonly harmonyVoice: TrackIndex;
  /** Parts of a whole note; only for quantized rhythms. */
  readonly grid: number;
  /** The custom tempo, in quarter notes per minute. */
  readonly bpm: number;
  /** Quarter notes of the tune; absent for all of it. Checked with the tune. */
  readonly range?: unknown;
}

export const DEFAULTS: ConversionOptions = {
  vocal: 0,
  ins: null,
  polyphony: "strict",
  rhythm: "exact",
  grid: 64,
  tempo: "strict",
  bpm: 120,
  bars: "fit",
  harmony: "omit",
  harmonyVoice: null,
};

/** Puts the defaults where nothing is given. Refuses what it doesn't know. */
export function options(input: unknown = {}): ConversionOptions {
  const given = input ?? {};
  if (!isRecord(given)) return fail("options");
  const names = [...Object.keys(DEFAULTS), "range"];
  const unknown = Object.keys(given).find((name) => !names.includes(name));
  if (unknown !== undefined) return fail("options", { field: unknown, known: names.join() });
  const value = { ...DEFAULTS, ...given };
  for (const field of TRACKS) {
    const track = value[field] ?? null;
    if (track !== null && !(Number.isInteger(track) && track >= 0)) return fail("options", { field });
    value[field] = track;
  }
  for (const [field, known] of Object.entries(CHOICES)) {
    if (!known.some((choice) => choice === Reflect.get(value, field))) {
      return fail("options", { field, known: known.join() });
    }
  }
  const { grid, bpm } = value;
  if (!GRIDS.includes(grid) || !Number.isInteger(bpm) || bpm < 1 || bpm > FASTEST) return fail("options");
  if (value.vocal === null && value.ins === null) return fail("noMelody");
  return value;
}
