/** Texts of the YuE2 export on the page, and of its failures. */
import { appQueryAll, el, textOf, tr } from "../../platform";
import { YUE2_TEXTS, type Yue2Text } from "../messages/yue2";
import { ConversionFailure, type FailureCode } from "./dialect";

export const text = (key: Yue2Text): string => tr(YUE2_TEXTS[key]);

/** Marks an element as showing a text, in whatever language is chosen. */
export const shows = (key: Yue2Text) => ({ "data-yue-label": key });

export const label = <Tag extends keyof HTMLElementTagNameMap>(tag: Tag, key: Yue2Text) =>
  el(tag, shows(key), text(key));

export function translateLabels(): void {
  for (const element of appQueryAll("[data-yue-label]")) {
    element.textContent = textOf(YUE2_TEXTS, element.dataset.yueLabel ?? "");
  }
}

const FAILURES: Partial<Record<FailureCode, Yue2Text>> = {
  size: "longScore",
  rhythm: "errRhythm",
  collapsed: "errRhythm",
  polyphony: "errPolyphony",
  tempo: "errTempo",
  navigation: "errNavigation",
  pitch: "errPitch",
  sourceWarnings: "errSource",
  empty: "errVoice",
  noMelody: "errVoice",
  drums: "errVoice",
  voice: "errVoice",
  chord: "errChord",
  chordConflict: "errChord",
  incompleteBar: "errBars",
  barDuration: "errBars",
  meter: "errBars",
};

/** What the user reads: the reason, and where it lies. */
export function errorText(error: unknown): string {
  if (!(error instanceof ConversionFailure)) return text("errGeneral");
  const { bar, beat, value } = error.data;
  return [
    text(FAILURES[error.code] ?? "errGeneral"),
    ...(bar === undefined ? [] : [`${text("bar")} ${bar}`]),
    ...(beat === undefined ? [] : [`${text("beat")} ${Number(Number(beat).toFixed(6))}`]),
    ...(value === undefined ? [] : [value]),
  ].join(" · ");
}
