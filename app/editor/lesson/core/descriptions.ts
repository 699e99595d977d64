/** What a parameter of a lesson is called in one language. */
import type { OptionName } from "./parameters";

type Words = Readonly<Record<string, string>>;

/** The texts in which the names stand. */
export interface ParameterWords {
  readonly lesson: Words;
  readonly instrument: Words;
  readonly tuner: Words;
  readonly reading: { readonly zoom: string; readonly view: string };
  readonly ornaments: string;
  readonly notation: string | undefined;
}

/** By which text a parameter is described, where that isn't its own name. */
const KEYS: Readonly<Partial<Record<OptionName, string>>> = {
  voices: "voice",
  "instrument-transpose": "transpose",
  "instrument-tuning": "tuning",
  "reference-a": "reference",
  lang: "language",
  "loop-start": "start",
  "loop-end": "end",
  "midi-channel": "channel",
  "midi-input": "input",
};

export function describeParameter(name: OptionName, words: ParameterWords): string {
  if (name === "ornaments") return words.ornaments;
  if (name === "score-zoom") return words.reading.zoom;
  if (name === "score-view") return words.reading.view;
  if (name === "notation") return words.notation ?? name;
  const key = KEYS[name] ?? name;
  return words.instrument[key] ?? words.tuner[key] ?? (words.lesson[key] || key);
}
