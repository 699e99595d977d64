/** Listens to the microphone and writes the notes it hears into the activity log. */
import { musicalError } from "../editing";
import { pitchFinder } from "../model/hearing/strongest-pitch";
import { midiName } from "../model/vocabulary";
import {
  appCancelFrame,
  appElement,
  appRequestFrame,
  errorMessage,
  log,
  logDetails,
  Refusal,
} from "../platform";

const SAMPLES = 4096;
const QUIETEST = 0.01;
/** C2 and C7. */
const [LOWEST, HIGHEST] = [36, 96];
/** Milliseconds for which a pitch must sound: from one note to the next others may seem to. */
const SHORTEST = 30;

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

/** What sounds now, and since when. */
let sounding: { pitch: number | undefined; since: number } | undefined;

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
    for (const track of stream.getTracks()) track.addEventListener("ended", loseMicrophone);
    dictation.dictationCtx ??= new AudioContext();
    const context = dictation.dictationCtx;
    const analyser = context.createAnalyser();
    analyser.fftSize = SAMPLES;
    context.createMediaStreamSource(stream).connect(analyser);
    dictation.dictationAnalyser = analyser;
    logDetails("🎤 Dictation ON", "ok");
    listen(analyser, pitchFinder(context.sampleRate, SAMPLES));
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

/** Somebody unplugged it, or took back the permission. */
function loseMicrophone(): void {
  stopDictation();
  log("The microphone was disconnected. Dictation is off.", "warn");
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

function listen(analyser: AnalyserNode, pitchOf: (sound: Float32Array) => number | undefined): void {
  const samples = new Float32Array(SAMPLES);
  const next = () => {
    analyser.getFloatTimeDomainData(samples);
    const loudness = Math.sqrt(samples.reduce((sum, sample) => sum + sample * sample, 0) / SAMPLES);
    const pitch = loudness > QUIETEST ? pitchOf(samples) : undefined;
    hear(pitch === undefined ? undefined : Math.round(pitch), performance.now());
    dictation.dictationRAF = appRequestFrame(next);
  };
  next();
}

/** A held note is written once. */
function hear(pitch: number | undefined, time: number): void {
  if (!sounding || pitch !== sounding.pitch) sounding = { pitch, since: time };
  if (pitch === undefined || time - sounding.since < SHORTEST) return;
  if (pitch < LOWEST || pitch > HIGHEST || pitch === dictation.lastNote?.pitch) return;
  const name = midiName(pitch);
  dictation.lastNote = { pitch, name, time };
  logDetails(`🎤 ${name}`, "ok");
}
