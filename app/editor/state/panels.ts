/** Which view has the musician's attention and which panels are open. */

export type ViewMode = "score" | "pianoroll" | "tracker";

export interface PanelState {
  viewMode: ViewMode;
  karaokeEnabled: boolean;
  lyricsVisible: boolean;
  lyricsDisplayVisible: boolean;
  libraryVisible: boolean;
  voicesPanelVisible: boolean;
  analysisVisible: boolean;
}

export const panels: PanelState = {
  viewMode: "score",
  karaokeEnabled: false,
  lyricsVisible: false,
  lyricsDisplayVisible: false,
  libraryVisible: false,
  voicesPanelVisible: false,
  analysisVisible: false,
};

export interface WorkspaceState {
  layout: "classic" | "studio";
  /** The view that last received input. */
  focus: ViewMode | "abc";
  installed: boolean;
  mounted: boolean;
  /** Markers at the places that moved elements return to. */
  homes: Map<string, Node>;
  /** What the drawn score was made from; absent when it must be engraved again. */
  scoreSignature: string | undefined;
  observer: ResizeObserver | undefined;
  /** The studio layout has been shown once. */
  studioSeen?: boolean;
}

export const workspaceState: WorkspaceState = {
  layout: "classic",
  focus: "score",
  installed: false,
  mounted: false,
  homes: new Map(),
  scoreSignature: undefined,
  observer: undefined,
};
