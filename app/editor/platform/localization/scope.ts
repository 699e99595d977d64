/** What the interface translation may touch, what waits for it, and what it remembers of each text. */

import { interfaceLanguage, type LanguageCode } from "../../languages/languages";
import { isElement } from "../nodes";
import { missingTexts } from "./translate";

/** English as written by the page, and the text last put in its place. */
export interface TextRecord {
  source: string;
  rendered: string;
}

export const localizationState = {
  get language(): LanguageCode {
    return interfaceLanguage.code;
  },
  installed: false,
  observer: undefined as MutationObserver | undefined,
  timer: undefined as ReturnType<typeof setTimeout> | undefined,
  /** Roots that wait for translation. */
  pending: new Set<Node>(),
  texts: new WeakMap<Node, TextRecord>(),
  attributes: new WeakMap<Node, Map<string, TextRecord>>(),
  missing: missingTexts,
  batches: 0,
  visited: 0,
  changed: 0,
  maxBatchMs: 0,
};

export const UI_ATTRIBUTE_NAMES: readonly string[] = Object.freeze(["title", "aria-label", "placeholder"]);

/** Music, user text and diagnostics: never translated, and not walked through. */
export const UI_CONTENT_EXCLUSIONS = [
  "script",
  "style",
  "svg",
  "canvas",
  "textarea",
  "pre",
  ".CodeMirror",
  "#paper",
  "#tk-inner",
  "#lyrics-display",
  "#console",
  ".diagnostic-line",
  ".lib-item-title",
  ".tk-track-name",
  ".track-name",
  "#tune-info",
  "#tune-selector",
  "#pr-voice-select",
  "#follow-abc-voice option",
  "#follow-score-voice option",
  "#annotation-layer",
  "[data-user-text]",
  '[translate="no"]',
].join(",");

/** True for a node inside music or user text, and for a text outside any element. */
export function isLocalizationExcluded(node: Node): boolean {
  const element = isElement(node) ? node : node.parentElement;
  return !element || element.closest(UI_CONTENT_EXCLUSIONS) !== null;
}

let flush: (() => void) | undefined;

/** Names the function that works the queue off. */
export function flushLocalizationWith(run: () => void): void {
  flush = run;
}

export function queueLocalization(root: Node | null | undefined): void {
  if (!root?.isConnected || isLocalizationExcluded(root)) return;
  localizationState.pending.add(root);
  scheduleLocalization(16);
}

export function scheduleLocalization(delay: number): void {
  localizationState.timer ??= setTimeout(() => {
    localizationState.timer = undefined;
    flush?.();
  }, delay);
}
