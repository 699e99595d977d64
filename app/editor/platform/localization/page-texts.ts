/** Translates the page where it stands, remembers the English of every text, and switches the language. */

import { interfaceLanguage, type LanguageCode, languageOf, UI_LANGUAGES } from "../../languages/languages";
import { tr } from "../../languages/translate";
import { measured } from "../../measured";
import { transport } from "../../state/transport";
import { el } from "../elements";
import { appElement, refreshViewObservers, viewWindows } from "../live-documents";
import { isElement, isText } from "../nodes";
import { services } from "../services";
import { readSetting, writeSetting } from "../settings";
import {
  flushLocalizationWith,
  isLocalizationExcluded,
  localizationState,
  queueLocalization,
  scheduleLocalization,
  type TextRecord,
  UI_ATTRIBUTE_NAMES,
  UI_CONTENT_EXCLUSIONS,
} from "./scope";
import { translateUIMessage } from "./translate";

const LANGUAGE_KEY = "velmora-ui-language";
/**
 * A flush ends at whichever limit comes first. Time is checked after each root, so one large root
 * can take longer than 6 ms.
 */
const BATCH_ROOTS = 80;
const BATCH_MS = 6;

declare global {
  interface DocumentEventMap {
    /** Told on the main document after its texts were translated; texts of your own are renewed now. */
    "velmora-language-change": CustomEvent<{ language: LanguageCode }>;
  }
}

/** Translates a part of the page, but for music and user text. */
export const localizeSubtree = measured(
  "locale",
  "localizeSubtree",
  (root: Node | null | undefined): void => {
    // A queued node may have left the page before its turn. Ancestors are tested here because the
    // walker below looks only at what is inside the root.
    if (!root?.isConnected || isLocalizationExcluded(root)) return;
    // `nextNode` starts behind the root, so the root is handled by itself.
    localizeNode(root);
    // Rejecting an element leaves out everything inside it; skipping it would still visit its
    // children.
    const walker = root.ownerDocument?.createTreeWalker(
      root,
      NodeFilter.SHOW_ELEMENT | NodeFilter.SHOW_TEXT,
      (node) =>
        isElement(node) && node.matches(UI_CONTENT_EXCLUSIONS)
          ? NodeFilter.FILTER_REJECT
          : NodeFilter.FILTER_ACCEPT,
    );
    while (walker?.nextNode()) {
      localizationState.visited += 1;
      localizeNode(walker.currentNode);
    }
  },
);

function localizeNode(node: Node): void {
  if (isText(node)) localizeTextNode(node);
  else if (isElement(node)) localizeAttributes(node);
}

/**
 * An unchanged text isn't written, which spares the observer a change. When it is written, the
 * record already holds the new text, by which `isOwnChange` knows it.
 */
function localizeTextNode(node: Text): void {
  const record = renewed(localizationState.texts.get(node), node.data);
  localizationState.texts.set(node, record);
  if (record.rendered === node.data) return;
  node.data = record.rendered;
  localizationState.changed += 1;
}

function localizeAttributes(element: Element): void {
  for (const name of UI_ATTRIBUTE_NAMES) {
    const value = element.getAttribute(name);
    const records = localizationState.attributes.get(element);
    // The record goes with the attribute, so a value set later is taken as new English even if it
    // equals the old translation.
    if (value === null) {
      records?.delete(name);
      continue;
    }
    const record = renewed(records?.get(name), value);
    if (records) records.set(name, record);
    else localizationState.attributes.set(element, new Map([[name, record]]));
    if (record.rendered === value) continue;
    element.setAttribute(name, record.rendered);
    localizationState.changed += 1;
  }
}

/** A text that isn't the one last rendered was written by the program since: it is the new English source. */
function renewed(record: TextRecord | undefined, current: string): TextRecord {
  // With "Save" rendered as "Enregistrer", a node still showing "Enregistrer" keeps "Save" as its
  // source and can go back to English. If it shows "Close", that becomes the source.
  const source = record?.rendered === current ? record.source : current;
  return { source, rendered: translateUIMessage(source) };
}

/** Translates waiting parts of the page for a few milliseconds, and never just before a sound. */
export const flushLocalization = measured("locale", "flushLocalization", (): void => {
  // The timer must be undefined, or `scheduleLocalization` would not set another.
  clearTimeout(localizationState.timer);
  localizationState.timer = undefined;
  // The queue stays as it is and is tried again after 40 ms.
  if (transport.isPlaying && !services.score.audioReadyForPaint()) {
    scheduleLocalization(40);
    return;
  }
  const { pending } = localizationState;
  const start = performance.now();
  let roots = 0;
  for (const root of pending) {
    // Taken out before it is translated; roots not reached when the loop breaks stay for the next
    // batch.
    pending.delete(root);
    localizeSubtree(root);
    roots += 1;
    if (roots >= BATCH_ROOTS || performance.now() - start > BATCH_MS) break;
  }
  localizationState.batches += 1;
  localizationState.maxBatchMs = Math.max(localizationState.maxBatchMs, performance.now() - start);
  if (pending.size > 0) scheduleLocalization(16);
});

/** An unknown code selects English. */
export function setInterfaceLanguage(code: string, persist = true): void {
  // The code is set before anything is translated, because `tr` and the page's texts depend on it.
  // Setting the selector's value from code fires no "change" event, so this doesn't call itself.
  const language = languageOf(code);
  interfaceLanguage.code = language.code;
  document.documentElement.lang = language.code;
  document.documentElement.dir = language.dir;
  const selector = appElement("ui-language", "select");
  if (selector) {
    selector.value = language.code;
    selector.setAttribute("aria-label", tr("Interface language"));
  }
  if (persist) writeSetting(LANGUAGE_KEY, language.code);

  // Waiting roots are dropped, since the whole body of each view's document is translated now,
  // without the limits of a batch.
  localizationState.pending.clear();
  for (const { body } of viewWindows.documents) localizeSubtree(body);
  services.grids.updateTrackerInputStatus();
  services.shell.localizeTrackerSummary();
  services.shell.localizeTrackerNoteTooltips();
  // Listeners run before this function returns, and find the new language and direction already
  // set.
  document.dispatchEvent(new CustomEvent("velmora-language-change", { detail: { language: language.code } }));
}

/**
 * Works once; later calls do nothing. The options must exist before the language is set, since a
 * select can't take a value that it has no option for.
 */
export function installLocalization(): void {
  if (localizationState.installed) return;
  localizationState.installed = true;
  flushLocalizationWith(flushLocalization);
  const selector = appElement("ui-language", "select");
  selector?.replaceChildren(
    ...UI_LANGUAGES.map(({ code, name, dir }) => el("option", { value: code, lang: code, dir }, name)),
  );
  selector?.addEventListener("change", () => setInterfaceLanguage(selector.value));
  // Not stored: opening the page must not record the default "en" as a choice.
  setInterfaceLanguage(readSetting(LANGUAGE_KEY) ?? "en", false);
  localizationState.observer = new MutationObserver(queueChanges);
  refreshViewObservers();
}

/** Views redraw in bursts: each place of a burst is tested once, and music is passed over at once. */
function queueChanges(changes: readonly MutationRecord[]): void {
  const excluded = new Map<Node, boolean>();
  for (const change of changes) {
    const { target } = change;
    const isExcluded = excluded.get(target) ?? isLocalizationExcluded(target);
    excluded.set(target, isExcluded);
    if (isExcluded) continue;
    // Only added nodes are queued, not the parent with all its other children.
    if (change.type === "childList") for (const node of change.addedNodes) queueLocalization(node);
    else if (!isOwnChange(change)) queueLocalization(target);
  }
}

/**
 * Without this test each translation would queue its own node for another, idle pass. A removed
 * attribute reads as null, so it counts as a change from outside, and its record is then deleted.
 */
function isOwnChange({ target, attributeName }: MutationRecord): boolean {
  if (isText(target)) return localizationState.texts.get(target)?.rendered === target.data;
  if (!isElement(target) || attributeName === null) return false;
  const rendered = localizationState.attributes.get(target)?.get(attributeName)?.rendered;
  return rendered !== undefined && rendered === target.getAttribute(attributeName);
}

/**
 * A snapshot in plain values: the waiting nodes become a number and the missing texts a list
 * without their counts. Switching the language doesn't empty that list.
 */
export function localizationDiagnostics() {
  const { language, missing, pending, batches, visited, changed, maxBatchMs } = localizationState;
  return {
    language,
    missing: [...missing.keys()],
    pending: pending.size,
    batches,
    visited,
    changed,
    maxBatchMs,
  };
}
