/** Hands the transport to the page: its commands, its services, and what it hears of others. */
import { resetPlaybackCursor, stopTrackerAudition, syncTempoFromABC } from "../editing";
import { appElement, defineCommands, events, provide } from "../platform";
import { transport } from "../state/transport";
import { Velmora } from "../state/velmora";
import {
  auditionGraphicalDestination,
  beginGraphicalAuditionGesture,
  cancelGraphicalAudition,
  playNoteWithABC,
} from "./audition";
import { createSynth } from "./engine/sampled-synth";
import { ABCGM } from "./gm";
import { provideLoop } from "./loop/install-loop";
import { installOrnamentSwitch } from "./panels/ornament-switch";
import { refreshVoicePanel, renderVoicePanel } from "./panels/voice-panel";
import { exportWAV } from "./render/export-wav";
import { updateClock } from "./transport/display";
import { toggleMetronome } from "./transport/metronome";
import { play, playFromCursor, resetAudio, stopAudio } from "./transport/play";
import { setPlaybackSource, updateSrcBadge } from "./transport/source";
import { changeTempo } from "./transport/tempo";

/** Once, before anything of the page can sound. */
export function installSound(): void {
  provide("transport", {
    play,
    playFromCursor,
    stopAudio,
    setPlaybackSource,
    updateSrcBadge,
    soundBankReady: async () => {
      await ABCGM.ready();
    },
    createSynth: (context) => createSynth(context),
    renderVoicePanel,
    playNoteWithABC,
    beginGraphicalAuditionGesture,
    auditionGraphicalDestination,
    cancelGraphicalAudition,
  });
  defineCommands({
    playFromCursor,
    stopAudio: () => stopAudio(),
    resetAudio,
    toggleMetronome,
    setPlaybackSource,
    changeTempo,
    exportWAV: () => exportWAV(),
  });
  provideLoop();
  installOrnamentSwitch();
  events.viewShown.on({ name: "voicePanel", run: refreshVoicePanel });
  events.beforeStop.on({ name: "graphicalAudition", run: cancelGraphicalAudition });
  events.beforeStop.on({ name: "trackerAudition", run: stopTrackerAudition });
  events.beforeStop.on({
    name: "preview",
    run() {
      transport.previewSynth?.dispose();
      transport.previewSynth = undefined;
    },
  });
  events.tuneSelected.on({
    name: "transport",
    run() {
      // A tempo chosen for one tune is none for the next.
      Velmora.tempoOverride = undefined;
      syncTempoFromABC();
      resetPlaybackCursor();
    },
  });
  const progress = appElement("progress");
  if (progress) progress.dir = "ltr";
  for (const event of [events.cursor, events.stopped, events.tempo, events.source]) {
    event.on({ name: "clock", run: updateClock });
  }
  events.tuneInfoChanged.on({ name: "clock", run: updateClock });
}
