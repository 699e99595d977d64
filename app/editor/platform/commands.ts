/** The operations behind the page's controls. Controls know their names; their owners define them. */
import type { AnnotationType } from "../state/annotations";
import type { ViewMode } from "../state/panels";
import { logDetails } from "./log/entries";

type PlainCommand =
  // documents and library
  | "newTune"
  | "saveTune"
  | "undoProject"
  | "redoProject"
  | "toggleLibrary"
  | "renderLibrary"
  | "share"
  | "exportLibrary"
  | "importLibraryFile"
  | "exportProject"
  | "importProjectFile"
  | "exportOriginalAsset"
  | "confirmRename"
  | "libCtxOpen"
  | "libCtxRename"
  | "libCtxDuplicate"
  | "libCtxDelete"
  // transport
  | "togglePlay"
  | "playFromCursor"
  | "stopAudio"
  | "resetAudio"
  | "toggleMetronome"
  | "toggleVoices"
  | "openLoopModal"
  | "applyLoop"
  | "clearMeasureLoop"
  // exports and pending imports
  | "exportPDF"
  | "exportABC"
  | "exportSVG"
  | "exportMID"
  | "exportWAV"
  | "confirmMIDI"
  | "confirmXML"
  // text tools
  | "selectAllAndCopy"
  | "sanitizeCurrentABC"
  | "cleanCurrentEmptyVoices"
  | "togglePalette"
  | "toggleAnalysis"
  | "toggleLyrics"
  | "toggleLyricsDisplay"
  | "addVerse"
  | "templateLyrics"
  | "syncLyricsFromABC"
  | "toggleKaraoke"
  | "toggleDictation"
  | "toggleChords"
  | "openHelp"
  | "openTemplates"
  | "openHarmonize"
  | "applyHarmonize"
  | "openTranspose"
  | "applyTranspose"
  // score
  | "togglePlaybackSync"
  | "openRenderOptions"
  | "applyRenderOptions"
  // annotations
  | "toggleAnnotate"
  | "openAutoAnno"
  | "runAutoAnnotate"
  | "updateAnnoColor"
  | "updateAnnoSize"
  | "deleteSelectedAnno"
  | "duplicateSelectedAnno"
  | "clearAutoAnnos"
  | "clearAllAnnos"
  | "ctxAnnoEdit"
  | "ctxAnnoDuplicate"
  | "ctxAnnoCenter"
  | "ctxAnnoDelete"
  // piano roll
  | "prAddVoice"
  | "prDeleteVoice"
  | "prResetZoom"
  | "prToggleAutoScroll"
  | "prToggleLegend"
  | "prToggleHelp"
  // tracker
  | "tkAddVoice"
  | "tkDeleteVoice"
  | "tkResetCursor"
  | "tkToggleFollowLock"
  | "tkToggleAutoScroll"
  | "tkToggleHelp";

export interface CommandArguments extends Record<PlainCommand, []> {
  loadTemplate: [key: string];
  selectTune: [tuneIndex: number];
  setViewMode: [mode: ViewMode];
  setPlaybackSource: [source: "abc" | "midi"];
  /** Quarter notes a minute to add. */
  changeTempo: [delta: number];
  /** A file was picked in the control. */
  importABC: [event: Event];
  importMIDI: [event: Event];
  importXML: [event: Event];
  insABC: [text: string];
  /** `button` is the control that was clicked, `data` the text that the tool places. */
  setAnnoTool: [tool: AnnotationType | "select" | "eraser", button: HTMLElement, data?: string];
  /** Values of the piano roll's and the tracker's selectors. */
  prOnVoiceSelectChange: [value: string];
  prOnProgramChange: [value: string];
  setTrackerStep: [value: string];
  prZoomBtn: [factor: number];
}

export type CommandName = keyof CommandArguments;
export type Commands = { [Name in CommandName]: (...args: CommandArguments[Name]) => void };

const defined: Partial<Commands> = {};

/** Called once by the owner of each operation. */
export function defineCommands(commands: Partial<Commands>): void {
  for (const name of Object.keys(commands)) {
    if (Object.hasOwn(defined, name)) throw new Error(`Command defined twice: ${name}`);
  }
  Object.assign(defined, commands);
}

export function runCommand<Name extends CommandName>(name: Name, ...args: CommandArguments[Name]): void {
  const command: Partial<Commands>[Name] = defined[name];
  if (command) command(...args);
  else logDetails(name, "warn");
}
