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

/** What counts of a state of the project, by field. Equal for two states exactly when nothing was edited between them. */
export interface DocumentIdentity {
  readonly music: Readonly<Record<string, unknown>>;
  readonly setting: Readonly<Record<string, unknown>>;
}

/** Who the open document is. */
export interface OpenDocument {
  /** Absent while the document isn't in the library. */
  libraryId: number | undefined;
  /** The last saved or cleanly loaded state. */
  saved: DocumentIdentity | undefined;
}

export interface DocumentState {
  /** The ABC pane; absent until the page has started. */
  editor: CodeEditor | undefined;
  /**
   * Every load makes a new one; an undo keeps it. Whoever waits for something holds it meanwhile, to know whether the
   * document is still open, and to tell it what came of it.
   */
  openDocument: OpenDocument;
  /** Its library identifier. */
  readonly currentTuneId: number | undefined;
  currentTuneTitle: string;
  libDB: IDBDatabase | undefined;
  /** Library project whose context menu is open. */
  ctxLibTargetId: number | undefined;
}

export const documentState: DocumentState = {
  editor: undefined,
  openDocument: { libraryId: undefined, saved: undefined },
  get currentTuneId() {
    return this.openDocument.libraryId;
  },
  currentTuneTitle: "New",
  libDB: undefined,
  ctxLibTargetId: undefined,
};
