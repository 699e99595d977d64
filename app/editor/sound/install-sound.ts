/** Hands the transport to the page: its commands, its operations, and what it hears of others. */

import { resetPlaybackCursor, stopTrackerAudition } from "../editing";
import { appElement, defineCommands, events, type Services } from "../platform";
import { transport } from "../state/transport";
import {
  auditionGraphicalDestination,
  beginGraphicalAuditionGesture,
  cancelGraphicalAudition,
  playNoteWithABC,
} from "./audition";
import { cancelGraphicalMouseDrag } from "./audition-gestures";
import { toggleDictation } from "./dictation";
import { createSynth } from "./engine/sampled-synth";
import { ABCGM } from "./gm";
import { ABCLoop } from "./loop/loop";
import { applyLoop, renderLoopGrid } from "./loop/measure-dialog";
import { installOrnamentSwitch } from "./panels/ornament-switch";
import { refreshVoicePanel, renderVoicePanel } from "./panels/voice-panel";
import { exportWAV } from "./render/export-wav";
import { updateClock } from "./transport/display";
import { installDrumSwitch } from "./transport/drums";
import { toggleMetronome } from "./transport/metronome";
import { play, playFromCursor, resetAudio, stopAudio } from "./transport/play";
import { setPlaybackSource, updateSrcBadge } from "./transport/source";
import { changeTempo } from "./transport/tempo";

/**
 * `gm.ts` calls `stopAudio` through `services.transport`, an object of this shape, and so needn't
 * import the transport's modules.
 */
export const transportServices: Services["transport"] = {
  play,
  playFromCursor,
  stopAudio,
  updateSrcBadge,
  // Resolves without the bank: a caller learns only that it is there. A failed load rejects here
  // too.
  soundBankReady: async () => {
    await ABCGM.ready();
  },
  // Passes on the context alone, so such a synthesizer plays live, into the context's own output.
  createSynth: (context) => createSynth(context),
  renderVoicePanel,
  playNoteWithABC,
  beginGraphicalAuditionGesture,
  auditionGraphicalDestination,
  cancelGraphicalAudition,
  cancelGraphicalMouseDrag,
  clearLoop: () => ABCLoop.clear(),
  renderLoopGrid,
};

/** Once, before anything of the page can sound. */
export function installSound(): void {
  defineCommands({
    playFromCursor,
    // The wrapper keeps whatever a command is called with away from `stopAudio`; `exportWAV` below
    // is wrapped likewise.
    stopAudio: () => stopAudio(),
    resetAudio,
    toggleMetronome,
    toggleDictation,
    setPlaybackSource,
    changeTempo,
    exportWAV: () => exportWAV(),
    applyLoop,
  });
  installOrnamentSwitch();
  installDrumSwitch();
  events.viewShown.on({ name: "voicePanel", run: refreshVoicePanel });
  document.addEventListener("velmora-language-change", refreshVoicePanel);
  // A stop has to end auditions and the preview as well, so each of them hooks in under its own
  // name.
  events.beforeStop.on({ name: "graphicalAudition", run: cancelGraphicalAudition });
  events.beforeStop.on({ name: "trackerAudition", run: stopTrackerAudition });
  events.beforeStop.on({
    name: "preview",
    // The field is emptied along with the disposal, so a second stop finds nothing to do and no
    // disposed synthesizer is left behind in the shared state.
    run() {
      transport.previewSynth?.dispose();
      transport.previewSynth = undefined;
    },
  });
  events.tuneSelected.on({ name: "transport", run: resetPlaybackCursor });
  const progress = appElement("progress");
  // Time runs from left to right, also when the page's language is written from right to left.
  if (progress) progress.dir = "ltr";
  // The clock is drawn afresh after any of these, since nothing here keeps it up to date by
  // polling.
  for (const event of [events.cursor, events.stopped, events.tempo, events.source]) {
    event.on({ name: "clock", run: updateClock });
  }
  events.tuneInfoChanged.on({ name: "clock", run: updateClock });
}
