/** What a change of the ABC text sets off: at once what is cheap, and the drawing when the typing pauses. */
import { invalidateMusic, syncLyricsFromABC, syncTempoFromABC, textChanged } from "../../editing";
import { services, showView } from "../../platform";
import type { TextChange, Writer } from "../../state/code-editor";
import { transport } from "../../state/transport";
import { Velmora } from "../../state/velmora";

const REDRAW_DELAY = 300;

let redrawTimer: ReturnType<typeof setTimeout> | undefined;

export function handleSourceChange(changes: readonly TextChange[], writer: Writer): void {
  textChanged(changes, writer);
  if (writer !== "user") {
    // What is typed has its words read again by the redraw that follows.
    syncLyricsFromABC();
    return;
  }

  services.transport.stopAudio();
  Velmora.dirty = true;
  if (transport.midiSource) {
    Velmora.abcDetached = true;
    transport.playbackSource = "abc";
    services.transport.updateSrcBadge("abc");
  }
  invalidateMusic();
  syncTempoFromABC({ edited: true });
  services.library.updateTuneInfo();

  cancelPendingRedraw();
  redrawTimer = setTimeout(redraw, REDRAW_DELAY);
}

/** Takes over at once what was typed a moment ago; for whoever is about to play or export the music. */
export function settleSource(): void {
  if (redrawTimer !== undefined) redraw();
}

export function cancelPendingRedraw(): void {
  clearTimeout(redrawTimer);
  redrawTimer = undefined;
}

function redraw(): void {
  cancelPendingRedraw();
  syncTempoFromABC({ edited: true });
  showView();
  syncLyricsFromABC();
}
