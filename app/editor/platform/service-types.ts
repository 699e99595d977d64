/** What each subsystem offers to code that is loaded before it. */
import type { EditableModel, ModelNote, MusicModel } from "../model/model-types";
import type { Musician } from "../model/voice-match";
import type { Annotation } from "../state/annotations";
import type { ProjectDocument } from "../state/document";
import type { CleanupInfo } from "../state/imports";
import type { ScoreHead } from "../state/score-input";
import type { TrackerData } from "../state/tracker";
import type { StopOptions } from "./events";

export interface EditingServices {
  /** Records and logs a failed musical operation; always false. */
  musicalError(message: string): boolean;
  stopTrackerAudition(): void;
}

/** Operations of the shell. */
export interface ShellServices {
  runAnalysis(): void;
  localizeTrackerSummary(): void;
  localizeTrackerNoteTooltips(): void;
}

export interface ScoreServices {
  updateTuneSelector(): void;
  refreshFollowDocument(allowParse?: boolean): boolean;
  updateFollowControls(): void;
  /** False while the next sound is so near that drawing could delay it. */
  audioReadyForPaint(): boolean;

  /** Marks the score to be engraved when the gesture and the sound have ended. */
  holdScoreRefresh(): void;
  queuePaneScoreRefresh(): void;

  installScorePitchInput(): void;
  selectScorePitch(head: ScoreHead | undefined, audition?: boolean): void;

  replaceAnnotations(annotations: readonly Annotation[]): void;
  bindAnnotationAnchors(): void;
  shownTuneIn(abc: string): number;
  remapAnnotationAnchors(before: MusicModel, after: MusicModel, formerTracks: readonly number[]): void;
}

/** Sounds notes at once. */
export interface NoteSynth {
  sampleNote(event: {
    /** Audio-clock time, and length in seconds. */
    t0: number;
    dur: number;
    midi: number;
    /** 0 to 1. */
    vel: number;
    program: number;
    track: number;
    isDrums: boolean;
  }): { sources: { gmRelease(immediate?: boolean): void }[] };
  /** Sources that sound or wait to. */
  readonly activeNodes: { readonly size: number };
  dispose(): void;
}

export type AuditionKind = "score" | "pianoroll" | "tracker";

export interface TransportServices {
  /** `startOffset` in source seconds. */
  play(options?: { startOffset?: number }): Promise<void>;
  playFromCursor(): void;
  stopAudio(options?: StopOptions): void;
  updateSrcBadge(source: "abc" | "midi"): void;
  clearLoop(): void;
  renderLoopGrid(): void;
  renderVoicePanel(): void;

  soundBankReady(): Promise<void>;
  createSynth(context: AudioContext): NoteSynth | undefined;
  playNoteWithABC(pitch: number, program?: number, note?: Partial<ModelNote>): Promise<boolean>;
  beginGraphicalAuditionGesture(kind: AuditionKind): void;
  /** Sounds the notes that a drag has reached, when they differ from those heard last. */
  auditionGraphicalDestination(
    kind: AuditionKind,
    notes: readonly ModelNote[],
    data?: EditableModel,
    options?: { destinationTrack?: boolean },
  ): void;
  cancelGraphicalAudition(dispose?: boolean): void;
  /** Ends whatever the mouse has begun in a view; nothing is written. False when there was nothing to end. */
  cancelGraphicalMouseDrag(): boolean;
}

export interface LoadOptions {
  /** The loaded state counts as saved, unless this is false. */
  clean?: boolean;
  /** The caller vouches for the project. */
  skipValidation?: boolean;
  /** "stored": this application wrote the project, so its text is taken as it is. */
  text?: "stored";
  /** Models that the caller has already built. */
  preparedABC?: MusicModel;
  preparedMidi?: MusicModel;
  /** For a text that was written from the working MIDI just now: the number of each voice's track. */
  voiceTracks?: readonly number[];
}

export interface LibraryServices {
  /** Throws, and changes nothing, when the project isn't valid. */
  loadDocument(project: ProjectDocument, id?: number, options?: LoadOptions): boolean;
  updateTuneInfo(): void;
  saveRecovery(): void;
  recordProjectHistory(): void;
  /** Of one project only, when `changed` is given. */
  renderLibrary(changed?: number): Promise<void>;
}

/** A note by what it sounds, so that it is found again among the notes of another copy. Seconds. */
export interface NoteDescriptor {
  track: number;
  midi: number;
  time: number;
  duration: number;
}

/** Where the user was in the piano roll and in the tracker, and what was selected there. */
export interface GridContext {
  /** The tracker's cursor. */
  row: number;
  track: readonly Musician[];
  selected: NoteDescriptor[];
  prSelected: NoteDescriptor[];
  prTrack: readonly Musician[];
  /** The piano roll's scroll position, and the height of the view for which it is. None until the music was in sight. */
  prPlace: { x: number; y: number; height: number } | undefined;
  trackerScroll: { top: number; left: number };
}

export interface GridServices {
  captureGridContext(): GridContext | undefined;
  /** Redraws both views, without a sound. */
  restoreGridContext(context: GridContext | undefined): void;
  renderPianoRoll(): void;
  buildTrackerData(): TrackerData | undefined;
  renderTracker(): void;
  refreshTrackerViewport(): void;
  paintTrackerPlayhead(row: number, options?: { follow?: boolean }): void;
  /** Measures the tracker's bars. True when something changed. */
  syncTrackerChrome(): boolean;
  installTrackerLayout(): void;
  updateTrackerInputStatus(): void;
  /** Sounds one row; false when it is empty. */
  playTrackerRow(row?: number): Promise<boolean>;
  enterTrackerNote(pitch: number): Promise<boolean>;
  /** The log has to wait: playback is about to start or to sound. */
  efficiencyDeferLog(): boolean;
}

/** An imported text without the voices that hold only rests. */
export interface ImportCleanup extends CleanupInfo {
  readonly abc: string;
  /** That of `abc`, where it is known. */
  readonly model?: MusicModel | undefined;
}

export interface ImportServices {
  /** Takes out the voices that hold only rests, where that changes nothing one hears. */
  cleanupImportedABC(abc: string): ImportCleanup;
  /** Tells in the log what was taken out. */
  reportImportCleanup(cleanup: CleanupInfo | undefined): void;
  /** True when a running import was cancelled. */
  cancelMidiImport(reason?: string): boolean;
  /** A MIDI import or an audio analysis is under way. */
  isImporting(): boolean;
  /** Applies an edit to the working MIDI and writes its transcription. False when the user declined. */
  commitMidiEdit(data: EditableModel): Promise<boolean>;
  /** The music as a Standard MIDI File. */
  encodeModelMidi(model: MusicModel, options?: MidiFileOptions): Uint8Array<ArrayBuffer>;

  openAudio(): void;
  /** True when a draft is ready. Never fails. */
  analyzeAudio(): Promise<boolean>;
  /** True when the draft has replaced the project. */
  applyAudioDraft(): Promise<boolean>;
  cancelAudio(): void;
  closeAudio(): void;
  /** A copy of what was heard in the open document's recording. */
  getAnalysis(): Record<string, unknown> | undefined;
  audioState(): AudioImportState;
}

/** What the import of recordings is doing. */
export interface AudioImportState {
  /** The browser is reading a recording, perhaps one that was given up meanwhile. */
  decoding: boolean;
  audioActive: boolean;
  draftReady: boolean;
}

export interface MidiFileOptions {
  /** Quarter notes per minute at the start; later tempos keep their proportion to it. */
  tempo?: number;
  /** Write the mixer's levels into the velocities. */
  mix?: boolean;
  /** Percent; 50 is straight. */
  swing?: number;
  /** Write volume, pan, expression, pedal and pitch bend. */
  controllers?: boolean;
}

/** What an exporter gets to report to, and to be stopped by. */
export interface ExportJob {
  readonly signal: AbortSignal;
  /** Throws once the export is cancelled. */
  check(): void;
  /** `stage` is a key of the stage texts. */
  report(stage: string, done?: number, total?: number, unit?: string): void;
  /** Lets the page paint. */
  yield(): Promise<void>;
  /** Shows what the file will lack; it can't be saved until the user has ticked the box with this caption. */
  requireReview(report: Node, caption: Node | string): void;
  /** The finished file has been handed over. */
  readonly ready: boolean;
}

export interface FileActionOptions {
  /** The action opens a file dialog, which needs a click of the user's. */
  picker?: boolean;
  /** The window whose click counts; the main one by default. */
  owner?: Window;
}

export interface FileServices {
  /** Runs an action that opens a file dialog or saves a file, after leaving full screen. */
  run<Result>(action: () => Result | Promise<Result>, options?: FileActionOptions): Promise<Result | false>;
  /** Leaves full screen in every window. False when one stays in it. */
  exitAll(): Promise<boolean>;
}

/** Every export goes through them. */
export interface ExportServices {
  /** False when the export failed or was cancelled. */
  exportJob<Result>(
    name: string,
    producer: (job: ExportJob) => Result | Promise<Result>,
  ): Promise<Result | false>;
  /** The one way by which files leave the page. True once the file was saved; exporters don't wait for that. */
  downloadBlob(blob: Blob, name: string, job?: ExportJob): Promise<boolean>;
}

/** An option that the page's address, a launcher or a remote client may give at a start. */
export interface LaunchOption {
  readonly name: string;
  readonly kind: string;
  readonly values: string;
  readonly en: string;
  readonly fr: string;
}

export interface LaunchServices {
  /**
   * Starts anew with these options, by their names. `file` takes the place of the one that they name. True when all is
   * done but full screen and sound, for which the user may have been asked for a click.
   */
  run(options: Readonly<Record<string, unknown>>, file?: File): Promise<boolean>;
  cancel(): void;
  /** The startup console. */
  open(showHelp?: boolean): void;
  /** `lines` are the last ones of the console. */
  inspect(): { readonly phase: string; readonly lines: readonly string[]; readonly [field: string]: unknown };
  readonly specs: readonly LaunchOption[];
}

/** The recorder of the page's own work. */
export interface PerformanceServices {
  /** Seconds; less than 5 is taken as 5. False while a capture runs. */
  start(seconds: number): boolean;
  /** False when none runs. */
  stop(): boolean;
  /** Forgets the capture. False while it runs. */
  reset(): boolean;
  /** The report of the capture as it stands; null without one. */
  snapshot(): object | null;
  /** Ends a running capture. False when there is nothing to export. */
  exportReport(): boolean;
}

export interface LessonServices {
  /** Exports the open document as a lesson. */
  start(): Promise<boolean>;
}

export interface Services {
  readonly editing: EditingServices;
  readonly shell: ShellServices;
  readonly score: ScoreServices;
  readonly transport: TransportServices;
  readonly library: LibraryServices;
  readonly grids: GridServices;
  readonly exports: ExportServices;
  readonly imports: ImportServices;
  readonly files: FileServices;
  readonly launch: LaunchServices;
  readonly performance: PerformanceServices;
  readonly lesson: LessonServices;
}
