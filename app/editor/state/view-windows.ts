/** The record of the page's live documents: the main one and those of the open view windows. */
import { panels, type ViewMode } from "./panels";

/** A view in a window of its own. */
export interface ViewWindowEntry {
  readonly mode: ViewMode;
  readonly window: Window;
  /** Absent until the window could be reached. */
  document: Document | undefined;
  /** On its way back into the main window. */
  returning: boolean;
  /** Each moved element with the marker it left at its place. */
  readonly homes: { readonly node: Element; readonly marker: Comment }[];
  /** Stands in the view's place. */
  placeholder: HTMLElement | undefined;
  /** Redraw due after a change of the window's size. */
  resizeTimer: ReturnType<typeof setTimeout> | undefined;
  /** Ends what listens to the window. */
  readonly listening: AbortController;
}

/** For a window that holds nothing yet. */
export function newViewWindow(mode: ViewMode, window: Window): ViewWindowEntry {
  return {
    mode,
    window,
    document: undefined,
    returning: false,
    homes: [],
    placeholder: undefined,
    resizeTimer: undefined,
    listening: new AbortController(),
  };
}

interface FrameRequest {
  callback: FrameRequestCallback;
  owner: Window;
  /** The owner's own handle. */
  native: number;
}

interface SharedListener {
  type: string;
  /** Only compared. */
  listener: unknown;
  capture: boolean;
  bind(target: Document): void;
  unbind(target: Document): void;
}

export const viewWindows = {
  entries: new Map<ViewMode, ViewWindowEntry>(),
  /** The main document comes first. */
  documents: new Set<Document>(),
  listeners: [] as SharedListener[],
  windowListeners: [] as SharedListener[],
  /** Where the last input was; absent before any. */
  focusDocument: undefined as Document | undefined,
  /** The view that the main window shows while others are in windows of their own. */
  dockedMode: undefined as ViewMode | undefined,
  installed: false,
  /** The page is being hidden. */
  leaving: false,
  frames: new Map<number, FrameRequest>(),
  frameSerial: 0,
  serial: 0,
  /** Dialog → marker at its place in the main document. */
  modalHomes: new Map<HTMLElement, Comment>(),
};

export function hasDetachedViews(): boolean {
  return viewWindows.entries.size > 0;
}

export function isViewDetached(mode: ViewMode): boolean {
  const entry = viewWindows.entries.get(mode);
  return entry !== undefined && !entry.returning && !entry.window.closed;
}

/** The view that the main window shows. */
export function dockedViewMode(): ViewMode {
  return (hasDetachedViews() && viewWindows.dockedMode) || panels.viewMode;
}
