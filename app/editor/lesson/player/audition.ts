/** Lets the student hear a single note: one of the score, of the tablature or of the piano, or a key that is played. */
import { errorMessage } from "../../platform/errors";
import { stopTuner } from "../instruments/tuner";
import { targetNote } from "./audition-targets";
import { cellNote, clearAuditions, refreshAudition, releaseAudition } from "./auditions";
import type { MusicNote } from "./music";
import { audio, keepSources, openGate, soonest } from "./output";
import { noteName, part, status } from "./page";
import { type AuditionVoice, followedTrack, lesson, player } from "./state";
import { pause } from "./transport";

/** Seconds. */
const LONGEST = 2.5;
/** Of a click; MIDI. */
const VELOCITY = 100;

interface AuditionRequest {
  readonly pitch: number;
  /** What pressed it; a new press of the same takes its place. */
  readonly id?: string;
  /** The written note that was pressed. */
  readonly note?: MusicNote | undefined;
  readonly velocity?: number;
}

export async function auditionNote({
  pitch,
  id = "preview",
  note,
  velocity = VELOCITY,
}: AuditionRequest): Promise<void> {
  if (!Number.isInteger(pitch) || pitch < 0 || pitch > 127 || player.consoleOpen) return;
  if (player.playing) pause();
  stopTuner();
  releaseAudition(id, true);
  const source = previewSource(pitch, note);
  if (!source) return status("unavailable", noteName(pitch));
  const voice: AuditionVoice = { note: { ...source, midi: pitch } };
  player.auditions.set(id, voice);
  try {
    await startVoice(voice, id, note ?? ownNotes()[0] ?? source, velocity);
  } catch (error) {
    if (player.auditions.get(id) === voice) player.auditions.delete(id);
    refreshAudition();
    status("unavailable", errorMessage(error));
  }
}

const ownNotes = (): readonly MusicNote[] => {
  const track = followedTrack()?.index;
  return lesson.written.notes.filter((note) => note.track === track);
};

/** The written note that the pitch comes nearest to, and of several the one nearest to the position. */
function previewSource(pitch: number, note: MusicNote | undefined): MusicNote | undefined {
  if (note) return note;
  const distance = (candidate: MusicNote) => [
    Math.abs(candidate.midi - pitch),
    Math.abs(candidate.time - player.position),
  ];
  let nearest: MusicNote | undefined;
  let least = [Number.POSITIVE_INFINITY, 0];
  for (const candidate of ownNotes()) {
    const [pitches = 0, seconds = 0] = distance(candidate);
    const [leastPitches = 0, leastSeconds = 0] = least;
    if (pitches > leastPitches || (pitches === leastPitches && seconds >= leastSeconds)) continue;
    nearest = candidate;
    least = [pitches, seconds];
  }
  return nearest;
}

async function startVoice(
  voice: AuditionVoice,
  id: string,
  instrument: MusicNote,
  velocity: number,
): Promise<void> {
  const { midi } = voice.note;
  const output = await audio();
  // A release or a newer press has overtaken the browser.
  if (player.auditions.get(id) !== voice) return;
  openGate(output);
  const { program, track, isDrums } = instrument;
  const vel = Math.min(1, Math.max(1, velocity) / 127);
  const t0 = soonest(output);
  const handle = output.synth.sampleNote({ t0, dur: LONGEST, midi, vel, program, track, isDrums });
  if (handle.sources.length === 0) {
    player.auditions.delete(id);
    return status("unavailable", noteName(midi));
  }
  keepSources(handle.sources);
  voice.startedAt = t0;
  voice.note = { ...instrument, midi };
  voice.release = (immediate) => handle.release?.(immediate);
  voice.endTimer = setTimeout(() => releaseAudition(id, true), LONGEST * 1000);
  refreshAudition();
  if (voice.releaseRequested) releaseAudition(id);
}

// ---------------------------------------------------------------- what can be pressed

/** What stands for a note, and how its press is called. */
interface Target {
  readonly element: Element;
  readonly pitch: number;
  readonly note?: MusicNote | undefined;
  /** Of a press with the keyboard. */
  readonly id: string;
}

/** The heads of the score come and go with its pages; so whoever holds them listens. */
function targetOf({ target }: Event): Target | undefined {
  if (!(target instanceof Element)) return undefined;
  const head = target.closest(".audition-note");
  const note = head && targetNote(head);
  if (note) return { element: head, pitch: note.midi, note, id: "score-focus" };
  const key = target.closest<SVGElement>(".piano-key");
  if (key) return { element: key, pitch: Number(key.dataset.midi), id: "piano-focus" };
  const cell = target.closest<SVGElement>(".tab-note");
  if (!cell) return undefined;
  const { midi, key: written, track } = cellNote(cell);
  const shown = lesson.written.notes.find(
    (candidate) => candidate.key === written && candidate.midi === midi && candidate.track === track,
  );
  return { element: cell, pitch: midi, note: shown, id: "tab-key" };
}

const isPress = ({ code }: KeyboardEvent) => code === "Enter" || code === "Space";

export function initAudition(): void {
  for (const area of [part("score"), part("lesson-tab"), part("piano-scroll")]) {
    area.addEventListener("pointerdown", pressWithPointer);
    area.addEventListener("pointerup", ({ pointerId }) => releaseAudition(`pointer-${pointerId}`));
    area.addEventListener("lostpointercapture", ({ pointerId }) => releaseAudition(`pointer-${pointerId}`));
    area.addEventListener("pointercancel", ({ pointerId }) => releaseAudition(`pointer-${pointerId}`, true));
    area.addEventListener("keydown", pressWithKey);
    area.addEventListener("keyup", (event) => {
      const target = isPress(event) ? targetOf(event) : undefined;
      if (!target) return;
      event.stopPropagation();
      releaseAudition(target.id);
    });
  }
  window.addEventListener("blur", clearAuditions);
  window.addEventListener("pagehide", clearAuditions);
}

function pressWithPointer(event: PointerEvent): void {
  const target = event.button === 0 ? targetOf(event) : undefined;
  if (!target) return;
  event.preventDefault();
  event.stopPropagation();
  const { element, pitch, note } = target;
  if (element instanceof SVGElement) element.focus({ preventScroll: true });
  // A click on the tablature plays the whole note.
  const isCell = element.matches(".tab-note");
  if (!isCell) element.setPointerCapture(event.pointerId);
  void auditionNote({ pitch, note, id: isCell ? "tab-click" : `pointer-${event.pointerId}` });
}

function pressWithKey(event: KeyboardEvent): void {
  const target = isPress(event) ? targetOf(event) : undefined;
  if (!target) return;
  event.preventDefault();
  event.stopPropagation();
  if (!event.repeat) void auditionNote(target);
}
