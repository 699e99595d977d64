/** Everything that a lesson sounds leaves through here, and ends at its time. */
import type { LessonSynth } from "../core/sound";
import { LessonSound } from "../page/globals";
import { type MusicNote, played } from "./music";
import { lessonTr } from "./page";
import { lesson, player } from "./state";

export interface Output {
  readonly context: AudioContext;
  /** The student's volume. */
  readonly master: GainNode;
  /** Open while something may sound. */
  readonly gate: GainNode;
  readonly synth: LessonSynth;
}

type Opened = Pick<Output, "context" | "master">;

/** Without a click in the page a browser never answers. */
const PATIENCE_MS = 2000;
/** Seconds: in the first everything has faded out after a silence, in the second something new may start. */
const HUSH = 0.008;
const REST = 0.01;

let opened: Opened | undefined;
let engine: Promise<Pick<Output, "gate" | "synth">> | undefined;
/** What `engine` gives, once it is there. */
let ready: Output | undefined;
/** Audio time from which new sound may start. */
let quietUntil = 0;
const sources = new Set<AudioScheduledSourceNode>();

/** Ready to sound. The page's first call should come from a click. */
export async function audio(): Promise<Output> {
  opened ??= open();
  const { context } = opened;
  engine ??= createEngine(opened);
  ready ??= { ...opened, ...(await engine) };
  if (context.state !== "running") {
    await Promise.race([context.resume(), new Promise((late) => setTimeout(late, PATIENCE_MS))]);
  }
  if (context.state !== "running") throw new Error(lessonTr("permission"));
  return ready;
}

function open(): Opened {
  const context = new AudioContext();
  const master = context.createGain();
  master.gain.value = player.options.volume / 100;
  master.connect(context.destination);
  return { context, master };
}

/** Tried once: samples that are damaged stay so. */
async function createEngine({ context, master }: Opened): Promise<Pick<Output, "gate" | "synth">> {
  const gate = context.createGain();
  gate.gain.value = 0;
  gate.connect(master);
  const { soundbank, soundSettings } = lesson.data;
  return { gate, synth: LessonSound.create(context, soundbank, gate, soundSettings) };
}

export function applyVolume(): void {
  opened?.master.gain.setTargetAtTime(player.options.volume / 100, opened.context.currentTime, REST);
}

export const audioTime = (): number => opened?.context.currentTime ?? 0;

export const activeSounds = (): number => sources.size;

/** Samples stop by themselves; the set is for whoever counts them. */
export function keepSources(started: readonly AudioScheduledSourceNode[]): void {
  for (const source of started) {
    sources.add(source);
    source.addEventListener("ended", () => sources.delete(source));
  }
}

/** Everything fades out at once, without a click in the speakers. */
export function hush(): void {
  sources.clear();
  if (!ready) return;
  const { context, gate, synth } = ready;
  const now = context.currentTime;
  synth.stop();
  gate.gain.cancelScheduledValues(now);
  gate.gain.setTargetAtTime(0, now, HUSH / 7);
  quietUntil = now + REST;
}

/** The earliest moment at which something new can start. */
export const soonest = ({ context }: Pick<Output, "context">): number =>
  Math.max(context.currentTime, quietUntil);

/** Lets sound through until `end`. False when that has passed. */
export function openGate({ context, gate, synth }: Output, end = Number.POSITIVE_INFINITY): boolean {
  const from = soonest({ context });
  if (end <= from) return false;
  gate.gain.cancelScheduledValues(from);
  gate.gain.setValueAtTime(1, from);
  if (Number.isFinite(end)) gate.gain.setTargetAtTime(0, end, HUSH / 7);
  synth.openMaster(from);
  return true;
}

export interface SoundRequest {
  /** Audio time, or as soon as possible. */
  readonly at: number | "now";
  /** Seconds after which nothing of it sounds any more. */
  readonly cap: number;
  /** Lesson time from which notes sound that have begun before; 0 for whole notes. */
  readonly elapsed?: number;
  /** The `generation` in which it was asked for. */
  readonly token: number;
}

/** Sounds notes as they stand to each other in the lesson. */
export async function sound(
  notes: readonly MusicNote[],
  { at, cap, elapsed = 0, token }: SoundRequest,
): Promise<void> {
  const output = await audio();
  if (token !== player.generation) return;
  const earliest = soonest(output);
  const base = at === "now" ? earliest : at;
  const end = base + cap;
  if (!openGate(output, end)) return;
  const origin =
    elapsed > 0
      ? elapsed
      : notes.reduce((first, { time }) => Math.min(first, time), Number.POSITIVE_INFINITY);
  for (const note of played(notes, player.options.ornaments)) {
    const planned = base + Math.max(0, note.time - origin);
    const start = Math.max(planned, earliest);
    const skipped = Math.max(0, elapsed - note.time) + start - planned;
    const length = Math.min(note.duration * note.gate - skipped, end - start);
    if (length <= 0) continue;
    const { midi, velocity, program, track, isDrums, ornament, ornamentRelease } = note;
    const event = { t0: start, dur: length, midi, vel: velocity, program, track, isDrums };
    const handle = output.synth.sampleNote({
      ...event,
      ...(ornament !== undefined && { ornament }),
      ...(ornamentRelease !== undefined && { ornamentRelease }),
    });
    keepSources(handle.sources);
  }
}
