/** What both ways to write music share: its options, its header, and how much a text may hold. */

import { Refusal } from "../../languages/refusal";
import { LIMITS } from "../limits";
import { metersOf } from "../meters";
import type { NotatedModel, TempoEntry } from "../model-types";
import { USUAL_TEMPO } from "../tempo-map";
import type { TrackConfig } from "./lanes";
import { cleanABCField } from "./values";

export interface WriterOptions {
  title?: string;
  /** By track index. */
  trackConfigs?: readonly (TrackConfig | undefined)[];
  /** Write how loud the notes are; true unless switched off. */
  preserveVelocity?: boolean;
  /** Value of the header's `K:` field. */
  key?: string;
  composer?: string;
  /** Where the music comes from. */
  sourceLabel?: string;
  /** Called before each voice with its number from 0. */
  onProgress?: (voice: number, voices: number) => void;
}

/** What the two ways write differently. */
interface HeaderFields {
  /** Values of the `L:` and `Q:` fields. */
  unit: string;
  tempo: string;
  /** `%%MIDI` lines for all voices. */
  playback?: readonly string[];
  /** Value of the `%%score` line; empty for a single voice. */
  layout: string;
}

export const temposOf = ({
  tempoMap = [],
  tempo = USUAL_TEMPO,
}: NotatedModel): readonly Pick<TempoEntry, "beat" | "bpm">[] =>
  tempoMap.length > 0 ? tempoMap : [{ beat: 0, bpm: tempo }];

/** The key in the header; `C` when nobody names one. */
export const keyOf = ({ keyMap = [] }: NotatedModel, { key }: WriterOptions): string =>
  key ?? keyMap.find(({ beat }) => beat <= 0)?.key ?? "C";

export function headerOf(
  model: NotatedModel,
  options: WriterOptions,
  { unit, tempo, playback = [], layout }: HeaderFields,
): string[] {
  const { title = model.title || "Imported", composer, sourceLabel } = options;
  const [meter] = metersOf(model);
  return [
    "%abc-2.1",
    "X:1",
    `T:${cleanABCField(title)}`,
    ...(composer ? [`C:${cleanABCField(composer)}`] : []),
    ...(sourceLabel ? [`N:${cleanABCField(sourceLabel)}`] : []),
    `M:${meter?.tsB}/${meter?.tsT}`,
    `L:${unit}`,
    `Q:${tempo}`,
    ...playback,
    `K:${keyOf(model, options)}`,
    ...(layout ? [`%%score ${layout}`] : []),
  ];
}

const MOST_CELLS = 150_000;
const MOST_TOKENS = 150_000;

export function checkCells(bars: number, voices: number): void {
  if (bars * voices > MOST_CELLS) {
    throw new Refusal("Expanded score exceeds the safe voice/measure budget; no notes were removed.");
  }
}

/** Fails with a sentence for the user as soon as a text grows too long to be edited. */
export class TextBudget {
  #tokens = 0;
  #characters = 0;

  countTokens(count: number): void {
    this.#tokens += count;
    if (this.#tokens > MOST_TOKENS) {
      throw new Refusal("Expanded notation exceeds the safe import budget; no notes were removed.");
    }
  }

  countLine(music: string): void {
    this.#characters += music.length + 1;
    if (this.#characters > LIMITS.parseLimit) {
      throw new Refusal("ABC exceeds the 4 million character safety limit; source was not changed.");
    }
  }
}
