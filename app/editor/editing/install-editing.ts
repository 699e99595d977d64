/** Hands the commands on the open music to the page. */
import { appElement, defineCommands, events, type Services } from "../platform";
import { toggleChords } from "./chord-guess";
import { selectAllAndCopy } from "./clipboard";
import { loadTemplate, newTune, sanitizeCurrentABC } from "./document-commands";
import { applyHarmonize, forgetHarmonyKey } from "./harmonize";
import { insABC } from "./insert-notation";
import { addVerse, renderLyricsEditor, syncLyricsFromABC } from "./lyrics";
import { musicalError } from "./musical-error";
import { followTuneMusicians } from "./musicians";
import { documentText } from "./open-music";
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
import { clearMeasureLoop, togglePlay } from "./playback-position";
import { followShownTune, followTempos } from "./tempo";
import { stopTrackerAudition } from "./tracker-audition";
import { applyTranspose, openTranspose } from "./transpose-command";
import { prAddVoice, prDeleteVoice, prOnProgramChange, tkAddVoice, tkDeleteVoice } from "./voice-commands";

/**
 * Typed as the platform's `Services["editing"]`, so the compiler refuses a missing or misspelt
 * entry here.
 */
export const editingServices: Services["editing"] = { musicalError, stopTrackerAudition };

/** Once, before anything of the page can be used. */
export function installEditing(): void {
  // Row labels are translated while they are drawn, so a new language needs them drawn again. Rows
  // are reused, and words being typed stay as long as their line is unchanged.
  document.addEventListener("velmora-language-change", renderLyricsEditor);
  events.tuneSelected.on({ name: "tempo", run: followShownTune });
  events.tunesNumbered.on({ name: "tempo", run: followTempos });
  events.tunesNumbered.on({
    name: "musicians",
    run({ numberOf, changes }) {
      // Whoever empties the text may paste it again.
      const isPasted = changes.every(({ removed }) => removed === "");
      // True when no change removed anything, or when the text is now empty. Deleting a whole book
      // leaves a `removed` that isn't empty, so only the second test catches it; pasting it back
      // removes nothing, so the first one does.
      followTuneMusicians(numberOf, isPasted || documentText() === "");
    },
  });
  // `applyHarmonize` reads the key before it closes the dialog, so clearing it here can't disturb
  // a run. The next run uses the tune's own key unless one is chosen again.
  appElement("m-harmonize")?.addEventListener("close", forgetHarmonyKey);
  // With shorthand entries the function's name is the command's name: renaming a function here
  // renames its command. `templateLyrics` is a second name for `addVerse`.
  defineCommands({
    newTune,
    loadTemplate,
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
    toggleChords,
    openHelp,
    openTemplates,
    prOnProgramChange,
    prAddVoice,
    // Takes no arguments, so whatever the command is called with never reaches `prDeleteVoice`.
    prDeleteVoice: () => prDeleteVoice(),
    tkAddVoice,
    tkDeleteVoice,
  });
}
