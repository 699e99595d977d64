/** The tempo of playback: chosen for the ear alone, or written into the text. Quarter notes per minute. */

import {
  chooseTempo,
  commitSourceTransaction,
  getABCModel,
  markProjectDirty,
  playbackSourceTime,
  selectedModel,
} from "../../editing";
import { Refusal } from "../../languages/refusal";
import { tuneSource } from "../../model/tune-source";
import { transport } from "../../state/transport";
import { Velmora } from "../../state/velmora";
import { play, stopAudio } from "./play";
import { writtenTempo } from "./written-tempo";

const SLOWEST = 10;
const FASTEST = 1000;

/** Makes playback so much faster, and lets it go on from where it is. */
export async function changeTempo(delta: number): Promise<void> {
  try {
    selectedModel();
  } catch {
    // Without music there is nothing to speed up, and the text's fault has been reported.
    return;
  }
  const wasRunning = transport.isPlaying || transport.transportPreparing;
  const startOffset = playbackSourceTime();
  stopAudio();
  chooseTempo(Math.max(SLOWEST, Math.min(FASTEST, transport.currentTempo + delta)));
  markProjectDirty();
  if (wasRunning) await play({ startOffset });
}

/** Fails, and changes nothing, when the text can't take the tempo. */
export function updateTempoInABC(bpm: number): void {
  const { abc = "", ast } = getABCModel();
  if (!ast) throw new Refusal("The text has no tune that could take a tempo");
  const text = writtenTempo(abc, ast, bpm, tuneSource(abc, Velmora.tuneIndex));
  commitSourceTransaction(text, "Change written tempo");
}
