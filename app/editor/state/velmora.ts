/** The page's state record: current tune, revision and session counters, flags and limits. */
import { VERSION } from "../../version";
import { LIMITS } from "../model/limits";
import type { Diagnostic } from "../model/model-types";
import type { SourceField } from "../model/tune-source";
import type { DocumentIdentity, ImportedFile, ProjectDocument } from "./document";

/** One step of the undo history. */
export interface HistoryEntry {
  readonly project: ProjectDocument;
  readonly signature: DocumentIdentity;
  /** Cursors, selections and scroll positions at that moment; the history's own record. */
  readonly context: unknown;
}

export interface VelmoraState {
  readonly version: string;
  /** Position of the current tune in the tune book, from 0. It always names one. */
  tuneIndex: number;
  /** Raised by every change of the text. */
  revision: number;
  dirty: boolean;
  originalAsset: ImportedFile | undefined;
  originalMidiBytes: Uint8Array | undefined;
  sourceFormat: "abc" | "midi" | "musicxml" | "audio";
  dbAvailable: boolean;
  lastError: string | undefined;
  /** Raised by every document load: asynchronous work drops its result when it changed. */
  session: number;

  readonly parseLimit: number;
  readonly importLimit: number;
  readonly maxNotes: number;
  readonly maxAudioSeconds: number;
  readonly maxWavBytes: number;

  /** The oldest state comes first. */
  projectHistory: readonly HistoryEntry[];
  /** -1 while the history is empty. */
  historyIndex: number;
  /** An undo or redo is restoring a state, which must not be recorded again. */
  suppressHistory: boolean;

  /** Playback tempo in quarter notes a minute, chosen in place of the written one. */
  tempoOverride?: number | undefined;
  /** The text was edited by hand and no longer equals the transcription of the working MIDI. */
  abcDetached?: boolean;
  /** Report of the last removal of empty voices. */
  cleanupInfo?: unknown;
  /** The "w:" and "W:" fields of the text when it was last read. */
  lyricLines?: SourceField[];
  pendingXMLAsset?: ImportedFile | undefined;
  xmlDiagnostics?: Diagnostic[];
  /** What the user was last told about recovery copies that fail or lack something. */
  recoveryWarning?: string;
  /** Findings of the last conversion of an imported score. */
  diagnostics?: Diagnostic[];
  /** Statistics of the last playback, as the synthesizer keeps them. A new record for each. */
  playbackStats?: {
    readonly source?: string;
    readonly sourceNotes?: number;
    /** From the click on Play until the music was ready, and of that the time for its events. */
    readonly preparationMs?: number;
    readonly queuePreparationMs?: number;
    readonly [field: string]: unknown;
  };
}

export const Velmora: VelmoraState = {
  version: VERSION.release,
  tuneIndex: 0,
  revision: 0,
  dirty: false,
  originalAsset: undefined,
  originalMidiBytes: undefined,
  sourceFormat: "abc",
  dbAvailable: false,
  lastError: undefined,
  session: 0,
  ...LIMITS,
  projectHistory: [],
  historyIndex: -1,
  suppressHistory: false,
};
