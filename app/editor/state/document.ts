/** The open document: its code editor and its place in the library; also the form in which projects are saved. */
import type { Annotation } from "./annotations";
import type { CodeEditor } from "./code-editor";
import type { RenderOptions } from "./score-layout";
import type { VoiceState } from "./transport";

/** An imported file as first read. */
export interface ImportedFile {
  name: string;
  /** Media type. */
  type: string;
  /** The bytes in Base64. */
  data: string;
}

export interface FollowSettings {
  locked: boolean;
  enabled: boolean;
  /** Tune index as text → key of the followed voice. */
  voices: Record<string, string>;
}

/** The saved form of a project, fields in the order in which they are written. Absent fields have defaults. */
export interface ProjectDocument {
  application?: string;
  schemaVersion?: number;
  version?: number;
  abc: string;
  title?: string;
  key?: string;
  annos?: Annotation[];
  /** JSON form of the working MIDI. */
  midi?: unknown;
  playbackSource?: "abc" | "midi";
  tuneIndex?: number;
  sourceFormat?: "abc" | "midi" | "musicxml" | "audio";
  follow?: FollowSettings;
  cleanupInfo?: unknown;
  abcDetached?: boolean;
  /** Base64. */
  originalMidi?: string | null;
  originalAsset?: ImportedFile | null;
  voiceStates?: Record<string, VoiceState>;
  renderOptions?: RenderOptions;
  tempoOverride?: number | null;
  /** Milliseconds since 1970. */
  updatedAt?: number;
  audioAnalysis?: unknown;
  playbackLoop?: unknown;

  /** Fields of a library record. */
  id?: number;
  storageRevision?: number;
  createdAt?: number;
}

export interface DocumentState {
  /** The ABC pane; absent until the page has started. */
  editor: CodeEditor | undefined;
  /** Library identifier; absent while the document isn't in the library. */
  currentTuneId: number | undefined;
  currentTuneTitle: string;
  libDB: IDBDatabase | undefined;
  /** Library project whose context menu is open. */
  ctxLibTargetId: number | undefined;
}

export const documentState: DocumentState = {
  editor: undefined,
  currentTuneId: undefined,
  currentTuneTitle: "New",
  libDB: undefined,
  ctxLibTargetId: undefined,
};
