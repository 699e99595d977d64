/**
 * The page's one continuous playback. Everything is prepared before the audio clock is anchored, and a preparation
 * that was stopped or overtaken never starts to sound.
 */
import {
  musicalError,
  playbackScale,
  playbackSourceTime,
  playsTrackerRow,
  resetPlaybackCursor,
  resumePosition,
  runningAudioContext,
  selectedModel,
  setPlaybackCursorSec,
  soundingPosition,
} from "../../editing";
import type { MusicModel } from "../../model/model-types";
import {
  appRequestFrame,
  errorMessage,
  events,
  log,
  logDetails,
  Refusal,
  reportModelDiagnostics,
  type StopOptions,
  services,
  startPlayheads,
  stopPlayheads,
} from "../../platform";
import { yieldPlaybackTask } from "../../platform/work-slices";
import {
  paintFollowAt,
  prepareFollowForPlayback,
  preparePlaybackView,
  refreshFollowDocument,
} from "../../score";
import { settleSource } from "../../shell";
import { scoreLayoutState } from "../../state/score-layout";
import { transport } from "../../state/transport";
import { Velmora } from "../../state/velmora";
import { createSynth, type SampledGMSynth } from "../engine/sampled-synth";
import { ABCLoop } from "../loop/loop";
import { showPlayState, startProgressTimer, stopProgressTimer } from "./display";
import { drumsAreOn } from "./drums";
import { startMetronomeLoop, stopMetronomeLoop } from "./metronome";

const END_CHECK_MS = 20;
const MOST_VIEW_PASSES = 10;
const LONGEST_FRAME_MS = 100;

/** Is this start still the last thing that was asked of the transport? */
type Current = () => boolean;

/** `startOffset` in source seconds. Failures are reported, never thrown. */
export async function play({ startOffset = 0 }: { startOffset?: number } = {}): Promise<void> {
  stopAudio({ keepCursor: false });
  setPlaybackCursorSec(startOffset);
  transport.transportGeneration += 1;
  const generation = transport.transportGeneration;
  const current = () => generation === transport.transportGeneration;
  transport.transportPreparing = true;
  showPlayState("preparing");
  try {
    await start(startOffset, current);
  } catch (error) {
    if (!current()) return;
    stopAudio();
    musicalError(`Audio: ${errorMessage(error)}`);
  }
}

async function start(from: number, current: Current): Promise<void> {
  const began = performance.now();
  settleSource();
  const context = await runningAudioContext();
  await yieldPlaybackTask();
  if (!current()) return;

  const model = selectedModel();
  reportModelDiagnostics(model);
  if (model.notes.length === 0) {
    log("Nothing to play", "warn");
    stopAudio();
    return;
  }
  if (model.duration > Velmora.maxAudioSeconds) {
    throw new Refusal("Playback exceeds the one-hour safety limit; source unchanged.");
  }
  const scale = playbackScale(model);
  const passage = ABCLoop.bounds(model);

  transport.midiSynth?.dispose();
  const synth = createSynth(context);
  transport.midiSynth = synth;
  synth.hearDrums(drumsAreOn());
  await yieldPlaybackTask();
  if (!current()) return;
  const options = {
    tempoOverride: transport.currentTempo,
    startOffset: Math.max(0, (passage?.start ?? from) * scale),
    endOffset: (passage?.end ?? 0) * scale,
    swing: scoreLayoutState.renderOptions.swing,
  };
  if (!(await synth.prepareModelAsync(model, options, current))) return;
  setPlaybackCursorSec(synth.startOffset / synth.scale);
  await yieldPlaybackTask();
  if (!current() || !(await settleViews(model, current))) return;

  Object.assign(synth.stats, {
    preparationMs: performance.now() - began,
    source: model.source,
    sourceNotes: model.notes.length,
    startOffsetSourceSec: synth.startOffset / synth.scale,
  });
  Velmora.playbackStats = synth.stats;
  ABCLoop.prepareSynth(synth, model);
  synth.startPrepared();
  transport.transportPreparing = false;
  transport.isPlaying = true;
  transport.startTimeRef = synth.startTime - synth.startOffset;
  transport.totalDurationMs = synth.duration * 1000;
  // Before the views, which may take longer than the time until the first beat.
  if (transport.metronomeEnabled) startMetronomeLoop();
  showPlaying();
  transport.endCheckTimer = setInterval(() => {
    if (current() && isOver(synth)) stopAudio();
  }, END_CHECK_MS);
  logDetails(
    `Playback: ${model.source.toUpperCase()}, ${model.duration.toFixed(3)} s at source tempo; local synthesizer.`,
    "ok",
  );
}

/** Waits until no view is about to be redrawn: nothing may get in the way of the first notes. */
async function settleViews(model: MusicModel, current: Current): Promise<boolean> {
  for (let pass = 0; pass < MOST_VIEW_PASSES; pass++) {
    if (!(await preparePlaybackView(model, current)) || !current()) return false;
    const serial = transport.viewRefreshSerial;
    await nextPaint();
    if (!current()) return false;
    if (serial === transport.viewRefreshSerial && transport.viewRefreshTimer === undefined) return true;
  }
  throw new Refusal("View keeps changing during preparation; press Play again.");
}

/** A hidden page gets no frames, so this never waits for long. */
function nextPaint(): Promise<void> {
  return new Promise((resolve) => {
    const limit = setTimeout(resolve, LONGEST_FRAME_MS);
    appRequestFrame(() => {
      clearTimeout(limit);
      setTimeout(resolve, 0);
    });
  });
}

function showPlaying(): void {
  showPlayState("playing");
  startProgressTimer();
  startPlayheads();
}

/** The last notes fade before playback ends. */
function isOver(synth: SampledGMSynth): boolean {
  if (synth.r7Loop) return ABCLoop.finished(synth);
  return transport.isPlaying && synth.elapsed() >= synth.duration + synth.releaseTail;
}

/** Ends whatever sounds or is being prepared. Never fails, and is cheap when there is nothing to end. */
export function stopAudio({ keepCursor = true, ...options }: StopOptions = {}): void {
  events.beforeStop.fire({ keepCursor, ...options });
  transport.transportGeneration += 1;
  transport.transportPreparing = false;
  clearInterval(transport.endCheckTimer);
  transport.endCheckTimer = undefined;
  const { midiSynth, isPlaying } = transport;
  const position = isPlaying && midiSynth ? soundingPosition(midiSynth) / midiSynth.scale : undefined;
  midiSynth?.stop();
  transport.isPlaying = false;
  stopProgressTimer();
  stopPlayheads();
  stopMetronomeLoop();
  showPlayState("stopped");
  if (!keepCursor) resetPlaybackCursor();
  else if (position !== undefined) setPlaybackCursorSec(position);
  events.stopped.fire();
}

export async function playFromCursor(): Promise<void> {
  if (playsTrackerRow()) {
    await services.grids.playTrackerRow();
    return;
  }
  await play({ startOffset: resumePosition() });
}

/** To a place in source seconds. Music that plays goes on from there. */
export async function seekEditorTransport(seconds: number): Promise<void> {
  const wasRunning = transport.isPlaying || transport.transportPreparing;
  stopAudio({ keepCursor: false });
  setPlaybackCursorSec(seconds);
  const model = selectedModel();
  refreshFollowDocument();
  prepareFollowForPlayback(model);
  paintFollowAt(playbackSourceTime() * playbackScale(model));
  if (wasRunning) await play({ startOffset: seconds });
}

/** Gives the audio device back. The next sound opens it again. */
export async function resetAudio(): Promise<void> {
  stopAudio();
  const { audioCtx } = transport;
  transport.midiSynth?.dispose();
  transport.midiSynth = undefined;
  transport.previewSynth?.dispose();
  transport.previewSynth = undefined;
  transport.audioCtx = undefined;
  resetPlaybackCursor();
  try {
    await audioCtx?.close();
  } catch {
    // It was closed already.
  }
  log("Audio reset", "ok");
}
