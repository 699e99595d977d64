/** Listens to the microphone and writes the notes it hears into the activity log. */
import { musicalError } from "../editing";
import { midiName } from "../model/vocabulary";
import { appCancelFrame, appElement, appRequestFrame, errorMessage, logDetails, Refusal } from "../platform";

const SAMPLES = 2048;
const QUIETEST = 0.01;
/** C2 and C7. */
const [LOWEST, HIGHEST] = [36, 96];
const SIMILAR = 0.9;

export const dictation = {
  dictationEnabled: false,
  /** Kept for the life of the page. */
  dictationCtx: undefined as AudioContext | undefined,
  dictationStream: undefined as MediaStream | undefined,
  dictationAnalyser: undefined as AnalyserNode | undefined,
  dictationRAF: undefined as number | undefined,
  /** `time` in milliseconds of the page's clock. */
  lastNote: undefined as { pitch: number; name: string; time: number } | undefined,
};

/** Raised by every start and stop: a microphone that opens later is closed at once. */
let serial = 0;

export function toggleDictation(): void {
  if (dictation.dictationEnabled) stopDictation();
  else void startDictation();
}

/** Does nothing while dictation is on. */
export async function startDictation(): Promise<void> {
  if (dictation.dictationEnabled) return;
  switchOn(true);
  serial += 1;
  const start = serial;
  try {
    const stream = await openMicrophone();
    if (start !== serial) {
      close(stream);
      return;
    }
    dictation.dictationStream = stream;
    dictation.dictationCtx ??= new AudioContext();
    const context = dictation.dictationCtx;
    const analyser = context.createAnalyser();
    analyser.fftSize = SAMPLES;
    context.createMediaStreamSource(stream).connect(analyser);
    dictation.dictationAnalyser = analyser;
    logDetails("🎤 Dictation ON", "ok");
    runDictationLoop();
  } catch (error) {
    if (start !== serial) return;
    stopDictation();
    musicalError(`Mic error: ${errorMessage(error)}`);
  }
}

export function stopDictation(): void {
  serial += 1;
  appCancelFrame(dictation.dictationRAF);
  dictation.dictationRAF = undefined;
  if (dictation.dictationStream) close(dictation.dictationStream);
  dictation.dictationStream = undefined;
  switchOn(false);
}

function switchOn(on: boolean): void {
  dictation.dictationEnabled = on;
  appElement("dict-btn")?.classList.toggle("active", on);
}

/** The corrections for speech would bend the pitch. */
async function openMicrophone(): Promise<MediaStream> {
  if (!navigator.mediaDevices) throw new Refusal("This page has no access to a microphone");
  return navigator.mediaDevices.getUserMedia({
    audio: { echoCancellation: false, noiseSuppression: false, autoGainControl: false },
  });
}

function close(stream: MediaStream): void {
  for (const track of stream.getTracks()) track.stop();
}

function runDictationLoop(): void {
  const { dictationEnabled, dictationAnalyser, dictationCtx } = dictation;
  if (!dictationEnabled || !dictationAnalyser || !dictationCtx) return;
  const samples = new Float32Array(SAMPLES);
  dictationAnalyser.getFloatTimeDomainData(samples);
  hear(samples, dictationCtx.sampleRate);
  dictation.dictationRAF = appRequestFrame(runDictationLoop);
}

/** A held note is written once. */
function hear(samples: Float32Array, sampleRate: number): void {
  const loudness = Math.sqrt(samples.reduce((sum, sample) => sum + sample * sample, 0) / samples.length);
  if (loudness <= QUIETEST) return;
  const frequency = autoCorrelate(samples, sampleRate);
  if (frequency <= 0) return;
  const pitch = Math.round(69 + 12 * Math.log2(frequency / 440));
  if (pitch < LOWEST || pitch > HIGHEST || pitch === dictation.lastNote?.pitch) return;
  const name = midiName(pitch);
  dictation.lastNote = { pitch, name, time: performance.now() };
  logDetails(`🎤 ${name}`, "ok");
}

/**
 * The frequency in hertz, or 0. A tone looks like itself again after one period: the lag where that likeness first
 * reaches a top is the period.
 */
export function autoCorrelate(samples: Float32Array, sampleRate: number): number {
  const half = Math.floor(samples.length / 2);
  const likeness: number[] = [1];
  let top = 0;
  for (let lag = 1; lag < half; lag++) {
    const [previous = 1, now] = [likeness[lag - 1], likenessAt(samples, lag, half)];
    likeness.push(now);
    if (now > SIMILAR && now > previous) {
      top = lag;
    } else if (top > 0) {
      const [before = 0, peak = 1] = [likeness[top - 1], likeness[top]];
      return sampleRate / (top + (now - before) / peak / 4);
    }
  }
  return top > 0 ? sampleRate / top : 0;
}

function likenessAt(samples: Float32Array, lag: number, length: number): number {
  let difference = 0;
  for (let index = 0; index < length; index++) {
    difference += Math.abs((samples[index] ?? 0) - (samples[index + lag] ?? 0));
  }
  return 1 - difference / length;
}
