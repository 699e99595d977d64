/** Hears a string through the microphone and says whether to raise or to lower it. The sound goes nowhere else. */
import { errorMessage } from "../../platform/errors";
import { LessonInstruments, TunerI18n } from "../page/globals";
import { audio } from "../player/output";
import { labelGlyph, noteName, part, textsOf, write } from "../player/page";
import { player } from "../player/state";
import { currentTuning } from "./tab-pane";

/**
 * The analyser takes only powers of two here. At 48 kHz this is about 171 ms of sound, more than
 * the time between two measurements, so neighbouring measurements share samples.
 */
const SAMPLES = 8192;
/** Milliseconds between two measurements. */
const PACE = 100;
/** Readings of which the middle one is shown, at least and at most. */
const FEWEST_READINGS = 3;
const MOST_READINGS = 5;
/** Cents. */
const IN_TUNE = 5;
/**
 * The meter's end on both sides. With 50 the needle's position comes out directly as 0 to 100
 * percent.
 */
const WIDEST = 50;
/** Milliseconds until the reference tone has also left the room. */
const REFERENCE_ECHO = 1700;

/**
 * These filters are made for speech and would change or fade out a ringing string.
 */
const CAPTURE = {
  audio: { echoCancellation: false, noiseSuppression: false, autoGainControl: false },
};

/**
 * What a running microphone holds; stopTuner has to release it.
 */
interface Capture {
  readonly stream: MediaStream;
  readonly source: MediaStreamAudioSourceNode;
  readonly analyser: AnalyserNode;
  readonly samples: Float32Array<ArrayBuffer>;
}

/**
 * One state for the whole page, so there is one microphone and one reference tone at a time.
 */
const tuner = {
  capture: undefined as Capture | undefined,
  frame: 0,
  /** Raised by every stop: a microphone that comes later is no longer wanted. */
  token: 0,
  /** Milliseconds of the page's clock. */
  measuredAt: 0,
  ignoreUntil: 0,
  reference: undefined as OscillatorNode | undefined,
  readings: [] as number[],
  /** MIDI pitch of the string. */
  target: 40,
};

/**
 * Still false while the browser asks for permission, as the capture is stored after the stream has
 * arrived.
 */
export const isListening = (): boolean => tuner.capture !== undefined;

/**
 * Equal temperament around A4, which is pitch 69. Target 40 at 440 Hz gives 440 * 2 ** (-29 / 12),
 * about 82.4 Hz. It is computed at each use, so a new concert pitch counts at once.
 */
const targetFrequency = () => player.options["reference-a"] * 2 ** ((tuner.target - 69) / 12);

export function chooseTarget(pitch: number): void {
  tuner.target = pitch;
  // Readings of the string before would pull the middle value away from the new one.
  tuner.readings = [];
  write("tuner-output", "");
}

/** Throws for a concert pitch that no orchestra uses. */
export function setReferenceA(hertz: number): void {
  // Written as a negation so that NaN from an unreadable input also throws.
  if (!(hertz >= 430 && hertz <= 450)) throw new Error("A4: 430–450 Hz");
  player.options["reference-a"] = hertz;
  tuner.readings = [];
}

export function localizeTuner(): void {
  const texts = textsOf(TunerI18n);
  write("tuner-title", texts.tuner);
  write("tuner-advice", texts.advice);
  labelGlyph("tuner-reference", texts.reference);
  labelMicrophone();
  part("tuner-a", "input").value = String(player.options["reference-a"]);
  const choice = part("tuner-target", "select");
  choice.setAttribute("aria-label", texts.target);
  // The same tuning as on the neck, so the targets are the strings that the student sees.
  const courses = LessonInstruments.strings(player.options.instrument, currentTuning());
  part("tuner").hidden = !courses;
  if (!courses) {
    stopTuner();
    return;
  }
  const targets = courses.flatMap(({ pitch, partners }, course) =>
    [pitch, ...partners].map((string, place) => {
      // A course with a partner counts its strings: 1.1 and 1.2. A single string is just 1.
      const number = partners.length > 0 ? `${course + 1}.${place + 1}` : String(course + 1);
      return { string, label: `${number} · ${noteName(string)}` };
    }),
  );
  choice.replaceChildren(...targets.map(({ string, label }) => new Option(label, String(string))));
  // The chosen string survives a rebuild if its pitch is still there. Otherwise -1 becomes 0 and
  // the first string is taken; reading the select back keeps the target and the visible choice
  // equal.
  const place = targets.findIndex(({ string }) => string === tuner.target);
  choice.selectedIndex = Math.max(0, place);
  tuner.target = Number(choice.value);
}

function labelMicrophone(): void {
  const { listen, stop } = textsOf(TunerI18n);
  labelGlyph("tuner-microphone", isListening() ? stop : listen);
  part("tuner-microphone").classList.toggle("active", isListening());
}

/** The caller has paused the music. */
export async function startTuner(): Promise<void> {
  // Has to come before the token is read: stopping raises the token, and one read earlier would
  // already be outdated.
  stopTuner();
  const { token } = tuner;
  try {
    // Pages from a server need encryption for it.
    if (!navigator.mediaDevices) throw new Error("This page has no access to a microphone");
    const { context } = await audio();
    // Each wait may outlast a stop or another start, so the token is compared after every one.
    if (token !== tuner.token) return;
    const stream = await navigator.mediaDevices.getUserMedia(CAPTURE);
    // The permission may come after a stop. Nobody else knows this stream, so it must be ended
    // here or the microphone would stay on.
    if (token !== tuner.token) return endTracks(stream);
    const source = context.createMediaStreamSource(stream);
    const analyser = context.createAnalyser();
    analyser.fftSize = SAMPLES;
    // The analyser leads to no output, so the microphone isn't heard from the speakers.
    source.connect(analyser);
    tuner.capture = { stream, source, analyser, samples: new Float32Array(SAMPLES) };
    tuner.measuredAt = 0;
    labelMicrophone();
    write("tuner-output", textsOf(TunerI18n).quiet);
    tuneFrame(performance.now());
  } catch (error) {
    // A start that was replaced keeps its error to itself; the output belongs to whatever came
    // after.
    if (token !== tuner.token) return;
    // Before the message, because stopping empties the output.
    stopTuner();
    write("tuner-output", `${textsOf(TunerI18n).permission} · ${errorMessage(error)}`);
  }
}

const endTracks = (stream: MediaStream) => {
  for (const track of stream.getTracks()) track.stop();
};

/**
 * Can be called at any time, also when nothing runs. Raising the token also cancels a start that
 * still waits for permission.
 */
export function stopTuner(): void {
  tuner.token += 1;
  cancelAnimationFrame(tuner.frame);
  const { capture, reference } = tuner;
  // Cleared before labelMicrophone runs, which asks isListening for the button's label.
  tuner.capture = undefined;
  tuner.reference = undefined;
  tuner.readings = [];
  reference?.stop();
  if (capture) {
    // Disconnecting the node alone would leave the microphone in use.
    endTracks(capture.stream);
    capture.source.disconnect();
  }
  labelMicrophone();
  write("tuner-output", "");
  showDeviation("", 0);
}

function tuneFrame(now: number): void {
  const { capture } = tuner;
  if (!capture) return;
  // Asked for first, so that the early returns below don't end the loop. stopTuner ends it through
  // the stored number.
  tuner.frame = requestAnimationFrame(tuneFrame);
  if (now - tuner.measuredAt < PACE) return;
  tuner.measuredAt = now;
  const texts = textsOf(TunerI18n);
  // The microphone would hear the reference tone and show it as a perfectly tuned string.
  if (now < tuner.ignoreUntil) {
    write("tuner-output", texts.reference);
    return;
  }
  const { analyser, samples, source } = capture;
  analyser.getFloatTimeDomainData(samples);
  const heard = LessonInstruments.detectPitch(samples, source.context.sampleRate);
  if (!heard) {
    // After silence the next pluck starts afresh, and needs three readings again before anything
    // is shown.
    tuner.readings = [];
    write("tuner-output", texts.quiet);
    showDeviation("—", 0);
    return;
  }
  tuner.readings = [...tuner.readings, heard.frequency].slice(-MOST_READINGS);
  if (tuner.readings.length >= FEWEST_READINGS) showReading();
}

function showReading(): void {
  const texts = textsOf(TunerI18n);
  // A sorted copy: the readings themselves must stay in the order of arrival, since the oldest is
  // dropped first.
  const sorted = tuner.readings.toSorted((one, other) => one - other);
  // The middle value hides a single wrong reading: of 82, 82.5 and 165 it is 82.5. With four
  // readings it is the upper of the two in the middle.
  const hertz = sorted[Math.floor(sorted.length / 2)] ?? 0;
  const wanted = targetFrequency();
  // A hundred cents are a semitone. 83 Hz against 82.4 gives about +12.4, which is beyond 5, so
  // the string has to go down.
  const cents = 1200 * Math.log2(hertz / wanted);
  const isInTune = Math.abs(cents) <= IN_TUNE;
  const [sign, advice] = isInTune ? ["✓", texts.ok] : cents < 0 ? ["↑", texts.up] : ["↓", texts.down];
  showDeviation(sign, cents);
  part("tuner-indicator").style.color = isInTune ? "#15803d" : "#c12032";
  const deviation = `${cents >= 0 ? "+" : ""}${cents.toFixed(1)}`;
  write("tuner-output", `${advice}\n${hertz.toFixed(1)} Hz / ${wanted.toFixed(1)} Hz · ${deviation} ¢`);
}

function showDeviation(sign: string, cents: number): void {
  write("tuner-indicator", sign);
  const meter = part("tuner-meter", "meter");
  // The needle stops at the end of the scale, while the text of showReading still gives the full
  // deviation.
  meter.value = Math.max(-WIDEST, Math.min(WIDEST, cents));
  // -50 is at 0%, 0 at 50% and +12.4 at 62.4%.
  meter.style.setProperty("--needle", `${WIDEST + meter.value}%`);
}

/** A tone to tune by ear. Measuring waits until it has died away. */
export async function playReference(): Promise<void> {
  try {
    const { context, master } = await audio();
    // Two references at once would beat against each other.
    tuner.reference?.stop();
    const start = context.currentTime;
    const tone = context.createOscillator();
    const level = context.createGain();
    tone.frequency.value = targetFrequency();
    // Short ramps avoid a click at both ends. The second value at 0.6 s is the point from which
    // the last ramp falls; without it the tone would fade from 0.025 s on.
    level.gain.setValueAtTime(0, start);
    level.gain.linearRampToValueAtTime(0.15, start + 0.025);
    level.gain.setValueAtTime(0.15, start + 0.6);
    level.gain.linearRampToValueAtTime(0, start + 0.7);
    tone.connect(level).connect(master);
    tone.start(start);
    tone.stop(start + 0.72);
    // When a newer tone has taken this one's place, the end of the old one must not clear it.
    tone.addEventListener("ended", () => {
      level.disconnect();
      if (tuner.reference === tone) tuner.reference = undefined;
    });
    tuner.reference = tone;
    tuner.readings = [];
    // The tone itself takes 720 ms; the rest is left for its echo in the room.
    tuner.ignoreUntil = performance.now() + REFERENCE_ECHO;
  } catch (error) {
    write("tuner-output", `${textsOf(TunerI18n).permission} · ${errorMessage(error)}`);
  }
}
