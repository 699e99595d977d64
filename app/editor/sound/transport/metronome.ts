/** Clicks on the audio clock: in time with the music while it plays, else at the toolbar's tempo. */
import { playbackScale, runningAudioContext, selectedModel } from "../../editing";
import { countedBeats } from "../../model/counted-beats";
import type { MusicModel } from "../../model/model-types";
import { beatToTime, timeToBeat } from "../../model/tempo-map";
import { SAME_BEAT } from "../../model/units";
import { appElement, efficiencyClass } from "../../platform";
import { type PlayedLoop, type PlayingSynth, transport } from "../../state/transport";

const TICK_MS = 25;
/** Seconds ahead of its sound by which a click is planned: more than music takes from its start to the first note. */
const AHEAD = 0.12;
const MOST_STEPS = 256;
const CLICKS_PER_ACCENT = 4;

/** `time` on the audio clock. Neither mixer nor master volume act on it. */
export function clickAt(time: number, isAccented: boolean): void {
  const { audioCtx: context, metronomeNodes } = transport;
  if (!context) return;
  const oscillator = context.createOscillator();
  const envelope = context.createGain();
  oscillator.frequency.setValueAtTime(isAccented ? 1800 : 1200, time);
  envelope.gain.setValueAtTime(isAccented ? 0.09 : 0.05, time);
  envelope.gain.exponentialRampToValueAtTime(0.0001, time + 0.04);
  oscillator.connect(envelope).connect(context.destination);
  metronomeNodes.add(oscillator);
  oscillator.onended = () => {
    metronomeNodes.delete(oscillator);
    oscillator.disconnect();
    envelope.disconnect();
  };
  oscillator.start(time);
  oscillator.stop(time + 0.045);
}

interface Click {
  /** On the audio clock. */
  time: number;
  isAccented: boolean;
}

/** Quarter notes of the music that plays, and an accent where a bar begins. */
export function startMetronomeLoop(): void {
  stopMetronomeLoop();
  const { audioCtx: context, midiSynth: synth, metronomeEnabled } = transport;
  if (!context || !metronomeEnabled) return;
  const model = synth?.model ?? selectedModel();
  const beats = synth?.r7Loop ? loopedBeats(model, synth, synth.r7Loop) : linearBeats(model, context);
  let next = beats.next();
  const planBeats = () => {
    if (!transport.isPlaying || !transport.metronomeEnabled) return;
    for (let step = 0; step < MOST_STEPS && !next.done; step++) {
      const { time, isAccented } = next.value;
      if (time >= context.currentTime + AHEAD) return;
      // A beat that has passed is left out, never played late.
      if (time >= context.currentTime) clickAt(time, isAccented);
      next = beats.next();
    }
  };
  planBeats();
  transport.metronomeTimer = setInterval(planBeats, TICK_MS);
}

function* linearBeats(model: MusicModel, context: AudioContext): Generator<Click, void> {
  const scale = playbackScale(model);
  const position = Math.max(0, context.currentTime - transport.startTimeRef) / scale;
  const from = timeToBeat(position, model.tempoMap);
  const end = timeToBeat(model.duration, model.tempoMap) - SAME_BEAT;
  for (const { beat, isFirst } of countedBeats(model)) {
    if (beat < from - SAME_BEAT || beat >= end) continue;
    yield { time: transport.startTimeRef + beatToTime(beat, model.tempoMap) * scale, isAccented: isFirst };
  }
}

/** The beats inside the passage, each cycle alike. */
function* loopedBeats(model: MusicModel, synth: PlayingSynth, loop: PlayedLoop): Generator<Click, void> {
  const { startBeat, endBeat, start, span, count } = loop;
  const beats = countedBeats(model).filter(
    ({ beat }) => beat >= startBeat - SAME_BEAT && beat < endBeat - SAME_BEAT,
  );
  if (beats.length === 0) return;
  for (let cycle = 0; count === 0 || cycle < count; cycle++) {
    for (const { beat, isFirst } of beats) {
      const offset = (beatToTime(beat, model.tempoMap) - start) * synth.scale;
      yield { time: synth.startTime + cycle * span + offset, isAccented: isFirst };
    }
  }
}

/** Four clicks to an accent, whatever the meter. */
export function startStandaloneMetronome(): void {
  stopMetronomeLoop();
  const { audioCtx: context } = transport;
  if (!context) return;
  let next = context.currentTime + 0.03;
  let count = 0;
  transport.metronomeTimer = setInterval(() => {
    if (!transport.metronomeEnabled) return;
    const now = context.currentTime;
    if (next < now) next = now + 0.01;
    while (next < now + AHEAD) {
      clickAt(next, count % CLICKS_PER_ACCENT === 0);
      next += 60 / transport.currentTempo;
      count += 1;
    }
  }, TICK_MS);
}

export function stopMetronomeLoop(): void {
  clearInterval(transport.metronomeTimer);
  transport.metronomeTimer = undefined;
  for (const click of transport.metronomeNodes) {
    try {
      click.stop();
    } catch {
      // It has ended by itself.
    }
  }
  transport.metronomeNodes.clear();
}

/** Switched on, it waits for the music. */
export function setMetronome(on: boolean): void {
  transport.metronomeEnabled = on;
  efficiencyClass(appElement("metro-btn"), "active", on);
  if (!on) stopMetronomeLoop();
}

/** Switched on by hand, it ticks at once. */
export async function toggleMetronome(): Promise<void> {
  setMetronome(!transport.metronomeEnabled);
  if (!transport.metronomeEnabled) return;
  await runningAudioContext();
  if (!transport.metronomeEnabled) return;
  if (transport.isPlaying) startMetronomeLoop();
  else startStandaloneMetronome();
}
