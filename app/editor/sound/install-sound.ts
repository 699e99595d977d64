/** Hands the transport to the page: its commands, its services, and what it hears of others. */
import { resetPlaybackCursor, stopTrackerAudition, syncTempoFromABC } from "../model";
import { transport } from "../model/page/state/transport";
import { appElement, defineCommands, events, provide } from "../shell/core";
import { createSynth } from "./engine/sampled-synth";
import { ABCGM } from "./gm";
import { provideLoop } from "./loop/install-loop";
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
