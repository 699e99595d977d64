/**
 * The page's elements and listeners, wherever a view stands: in the main page or in a window of its own.
 * Look elements up at the moment of use, since views move between windows.
 */
import { panels, type ViewMode, workspaceState } from "../state/panels";
import { dockedViewMode, hasDetachedViews, viewWindows } from "../state/view-windows";
import { events } from "./events";
import { migrateViewFrames } from "./frames";
import { localizationState, UI_ATTRIBUTE_NAMES } from "./localization/scope";
import { eventElement } from "./nodes";
import { services } from "./services";

export {
  dockedViewMode,
  hasDetachedViews,
  isViewDetached,
  newViewWindow,
  type ViewWindowEntry,
  viewWindows,
} from "../state/view-windows";

type Options = boolean | AddEventListenerOptions;

/** The element with that id, in the main page first. With a tag, only if it is such an element. */
export function appElement(id: string): HTMLElement | undefined;
export function appElement<Tag extends keyof HTMLElementTagNameMap>(
  id: string,
  tag: Tag,
): HTMLElementTagNameMap[Tag] | undefined;
export function appElement(id: string, tag?: string): HTMLElement | undefined {
  for (const document of viewWindows.documents) {
    const element = document.getElementById(id);
    if (element) return tag === undefined || element.localName === tag ? element : undefined;
  }
  return undefined;
}

export function appQuery<Found extends Element = HTMLElement>(selector: string): Found | undefined {
  for (const document of viewWindows.documents) {
    const element = document.querySelector<Found>(selector);
    if (element) return element;
  }
  return undefined;
}

export function appQueryAll<Found extends Element = HTMLElement>(selector: string): Found[] {
  return [...viewWindows.documents].flatMap((document) => [...document.querySelectorAll<Found>(selector)]);
}

/** The document in which the user works. */
export function focusedDocument(): Document {
  const { documents, focusDocument } = viewWindows;
  return focusDocument && documents.has(focusDocument) ? focusDocument : document;
}

export function appActiveElement(): Element | null {
  return focusedDocument().activeElement;
}

/** Binds once in every live document, and in those that come later. */
export function appListen<Type extends keyof DocumentEventMap>(
  type: Type,
  listener: (event: DocumentEventMap[Type]) => void,
  options?: Options,
): void {
  const capture = isCapture(options);
  if (viewWindows.listeners.some((other) => isSame(other, type, listener, capture))) return;
  const shared = {
    type,
    listener,
    capture,
    bind: (target: Document) => target.addEventListener(type, listener, options),
    unbind: (target: Document) => target.removeEventListener(type, listener, capture),
  };
  viewWindows.listeners.push(shared);
  for (const document of viewWindows.documents) shared.bind(document);
}

export function appUnlisten<Type extends keyof DocumentEventMap>(
  type: Type,
  listener: (event: DocumentEventMap[Type]) => void,
  options?: Options,
): void {
  const capture = isCapture(options);
  for (const shared of viewWindows.listeners.filter((other) => isSame(other, type, listener, capture))) {
    for (const document of viewWindows.documents) shared.unbind(document);
    viewWindows.listeners.splice(viewWindows.listeners.indexOf(shared), 1);
  }
}

/** For what only windows hear, such as their loss of focus. Bind each listener once; it stays. */
export function appWindowListen<Type extends keyof WindowEventMap>(
  type: Type,
  listener: (event: WindowEventMap[Type]) => void,
  options?: Options,
): void {
  const shared = {
    type,
    listener,
    capture: isCapture(options),
    bind: (target: Document) => target.defaultView?.addEventListener(type, listener, options),
    unbind: (target: Document) => target.defaultView?.removeEventListener(type, listener, options),
  };
  viewWindows.windowListeners.push(shared);
  for (const document of viewWindows.documents) shared.bind(document);
}

function isCapture(options: Options | undefined): boolean {
  return typeof options === "object" ? options.capture === true : options === true;
}

function isSame(
  shared: { type: string; listener: unknown; capture: boolean },
  type: string,
  listener: unknown,
  capture: boolean,
): boolean {
  return shared.type === type && shared.listener === listener && shared.capture === capture;
}

const ROUTED = ["pointerdown", "mousedown", "focusin", "keydown", "wheel"] as const;

/** Makes a document part of the page. The router comes first, so every handler sees the view in use. */
export function registerViewDocument(added: Document): void {
  if (viewWindows.documents.has(added)) return;
  for (const type of ROUTED) {
    added.addEventListener(type, routeViewInput, { capture: true, passive: type === "wheel" });
  }
  added.addEventListener("visibilitychange", migrateViewFrames);
  viewWindows.documents.add(added);
  for (const shared of [...viewWindows.listeners, ...viewWindows.windowListeners]) shared.bind(added);
  events.viewDocumentAdded.fire({ document: added });
}

export function unregisterViewDocument(removed: Document): void {
  for (const shared of [...viewWindows.listeners, ...viewWindows.windowListeners]) shared.unbind(removed);
  for (const type of ROUTED) removed.removeEventListener(type, routeViewInput, true);
  removed.removeEventListener("visibilitychange", migrateViewFrames);
  viewWindows.documents.delete(removed);
  if (viewWindows.focusDocument === removed) viewWindows.focusDocument = undefined;
  refreshViewObservers();
  migrateViewFrames();
}

/** Lets the interface translation watch the documents that are live now. */
export function refreshViewObservers(): void {
  const { observer } = localizationState;
  if (!observer) return;
  observer.disconnect();
  for (const { body } of viewWindows.documents) {
    observer.observe(body, {
      subtree: true,
      childList: true,
      characterData: true,
      attributes: true,
      attributeFilter: [...UI_ATTRIBUTE_NAMES],
    });
  }
}

/** While views stand in windows of their own, the one that gets input becomes the view in use. */
function routeViewInput(event: Event): void {
  const target = eventElement(event);
  if (!target || !hasDetachedViews()) return;
  viewWindows.focusDocument = target.ownerDocument;
  const mode = inputView(target);
  if (!mode) return;
  if (mode !== workspaceState.focus) services.editing.stopTrackerAudition();
  workspaceState.focus = mode;
  if (mode !== "abc") panels.viewMode = mode;
}

function inputView(target: Element): ViewMode | "abc" | undefined {
  for (const entry of viewWindows.entries.values()) {
    if (entry.document === target.ownerDocument) return entry.mode;
  }
  if (target.closest("#tracker-wrap")) return "tracker";
  if (target.closest("#piano-roll-wrap, #pr-controls")) return "pianoroll";
  if (target.closest("#paper, #follow-score, #score-pitch-controls, #annotation-toolbar")) return "score";
  if (target.closest("#workspace-score-panel")) return dockedViewMode();
  return target.closest("#workspace-abc-panel") ? "abc" : undefined;
}

events.viewDocumentAdded.replay = () => [...viewWindows.documents].map((document) => ({ document }));

// The core is also loaded where there is no page, by tests of the musical model.
if (typeof document !== "undefined") registerViewDocument(document);
