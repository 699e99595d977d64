/** Shows a row on the instruments for as long as it sounds. */
import { forgetPainting } from "../instruments/panel";
import { score } from "../score/score-state";
import { update } from "./display";
import { type MusicNote, played } from "./music";
import { player } from "./state";

let timer: ReturnType<typeof setTimeout> | undefined;

/** `seconds`: how long the row sounds. */
export function instrumentPulse(notes: readonly MusicNote[], seconds: number): void {
  clearInstrumentPulse();
  const origin = Math.min(...notes.map(({ time }) => time));
  player.pulse = { notes: played(notes, player.options.ornaments), origin, started: performance.now() };
  timer = setTimeout(
    () => {
      clearInstrumentPulse();
      update();
    },
    seconds * 1000 + 10,
  );
}

export function clearInstrumentPulse(): void {
  clearTimeout(timer);
  if (!player.pulse) return;
  player.pulse = undefined;
  score.cursorSignature = undefined;
  forgetPainting();
}
