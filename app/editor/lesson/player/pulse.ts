/** Shows a row on the instruments for as long as it sounds. */
import { forgetPainting, updateInstruments } from "../instruments/panel";
import { score } from "../score/score-state";
import { update } from "./display";
import { type MusicNote, played } from "./music";
import { player } from "./state";

/**
 * At most one loop runs, since each new pulse cancels the frame of the one before.
 */
let frame = 0;

/** `seconds`: how long the row sounds. */
export function instrumentPulse(notes: readonly MusicNote[], seconds: number): void {
  clearInstrumentPulse();
  // Taken from the notes as written, before `played` may turn them into ornaments.
  const origin = Math.min(...notes.map(({ time }) => time));
  const started = performance.now();
  player.pulse = { notes: played(notes, player.options.ornaments), origin, started };
  const end = started + seconds * 1000;
  const paint = () => {
    if (performance.now() < end) {
      updateInstruments();
      frame = requestAnimationFrame(paint);
    } else {
      clearInstrumentPulse();
      // Comes after the clearing, so `update` no longer finds a pulse in `player`.
      update();
    }
  };
  frame = requestAnimationFrame(paint);
}

export function clearInstrumentPulse(): void {
  cancelAnimationFrame(frame);
  // The frame is cancelled in any case; without a pulse the painting stays as it is.
  if (!player.pulse) return;
  player.pulse = undefined;
  score.cursorSignature = undefined;
  forgetPainting();
}
