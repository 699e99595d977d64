/** Hands the model's operations to the page. */
import { defineCommands, provide } from "../platform";
import { clearAllAnnos, ctxAnnoDuplicate, openAutoAnno } from "./annotation-commands";
import { toggleChords } from "./chord-guess";
import { selectAllAndCopy } from "./clipboard";
import { toggleDictation } from "./dictation";
import {
  invalidateMusic,
  loadTemplate,
  newTune,
  redoProject,
  renderCurrentView,
  undoProject,
} from "./document-commands";
import { prOnVoiceSelectChange, setTrackerStep, tkDeselectAll } from "./grid-commands";
import { applyHarmonize } from "./harmonize";
import { insABC } from "./insert-notation";
import { libCtxDelete, libCtxDuplicate, libCtxOpen, libCtxRename } from "./library-menu";
import { addVerse, renderLyricsEditor, syncLyricsFromABC } from "./lyrics";
import { sanitizeCurrentABC } from "./model-cache";
import { musicalError } from "./musical-error";
import {
  openHarmonize,
  openHelp,
  openLoopModal,
  openTemplates,
  toggleAnalysis,
  toggleKaraoke,
  toggleLyrics,
  toggleLyricsDisplay,
  togglePalette,
  toggleVoices,
} from "./panels";
import "./refusal-texts";
import { livePage, openSourceGate } from "./source-gate";
import { stopTrackerAudition } from "./tracker-audition";
import { clearMeasureLoop, togglePlay } from "./transport-source";
import { applyTranspose, openTranspose } from "./transpose-command";
import { prAddVoice, prDeleteVoice, prOnProgramChange, tkAddVoice, tkDeleteVoice } from "./voice-commands";

/** Once, before anything of the page can be used. */
export function installModel(): void {
  // Stands before the commands are defined, because harmonizing, new verses and lyric edits all
  // write through `commitSourceTransaction` of the same module. Keep this order: no command should
  // be callable while the gate is still closed.
  openSourceGate(livePage());
  // The labels of the lyric rows come from `tr` at the moment of drawing, so they would stay in
  // the old language without this. Drawing again doesn't read the text; it uses the lines that
  // `syncLyricsFromABC` stored last.
  document.addEventListener("velmora-language-change", renderLyricsEditor);
  // These are reached by name through the platform, which spares their users an import of the
  // editing modules. The keys are therefore part of the contract, not just local names.
  provide("model", {
    musicalError,
    invalidateMusic,
    renderCurrentView,
    stopTrackerAudition,
  });
  // Each key is the name under which a command is called, and shorthand ties it to the function's
  // name. Where both must differ, the pair is written out, as for `templateLyrics`, which runs
  // `addVerse`.
  defineCommands({
    newTune,
    loadTemplate,
    undoProject,
    redoProject,
    libCtxOpen,
    libCtxRename,
    libCtxDuplicate,
    libCtxDelete,
    togglePlay,
    clearMeasureLoop,
    openLoopModal,
    toggleVoices,
    toggleKaraoke,
    selectAllAndCopy,
    insABC,
    togglePalette,
    sanitizeCurrentABC,
    toggleAnalysis,
    toggleLyrics,
    toggleLyricsDisplay,
    syncLyricsFromABC,
    addVerse,
    templateLyrics: addVerse,
    openHarmonize,
    applyHarmonize,
    openTranspose,
    applyTranspose,
    toggleDictation,
    toggleChords,
    openHelp,
    openTemplates,
    openAutoAnno,
    clearAllAnnos,
    ctxAnnoDuplicate,
    prOnVoiceSelectChange,
    prOnProgramChange,
    prAddVoice,
    // The arrow function drops the caller's arguments, so `prDeleteVoice` runs as if called with
    // none.
    prDeleteVoice: () => prDeleteVoice(),
    tkAddVoice,
    tkDeleteVoice,
    setTrackerStep,
    tkDeselectAll,
  });
}
