/** Plays the lesson, pauses it, steps through it and moves in it. */
import { errorMessage } from "../../platform/errors";
import { groups, SAME_TIME } from "../core/rows";
import { stopTuner } from "../instruments/tuner";
import { LessonSound } from "../page/globals";
import { score } from "../score/score-state";
import { clearAuditions } from "./auditions";
import { update } from "./display";
import type { MusicRow } from "./music";
import { activeNotes } from "./music";
import { audio, audioTime, hush, sound } from "./output";
import { status } from "./page";
import { clearInstrumentPulse, instrumentPulse } from "./pulse";
import {
  beginning,
  boundary,
  currentRow,
  isExercise,
  lesson,
  player,
  refreshSoundingMusic,
  selectedTracks,
} from "./state";

/** Seconds between the click and the first sound, and those that are planned ahead. */
const LEAD = 0.035;
const AHEAD = 0.5;
/** Milliseconds between two looks at what comes next, and between two refreshes of the page. */
const PUMP_INTERVAL = 25;
const REFRESH_INTERVAL = 32;
/** Seconds by which computed times may miss each other. */
const TOLERANCE = 1e-7;
/** Seconds. */
const SHORTEST_STEP = 0.03;

let pump: ReturnType<typeof setInterval> | undefined;
let frame = 0;
/** Milliseconds of the page's clock. */
let refreshedAt = 0;

/** Ends all that sounds or is about to. Who starts a sound keeps the new `generation` as its token. */
export function silence(): number {
  clearAuditions();
  clearInstrumentPulse();
  hush();
  clearInterval(pump);
  player.generation += 1;
  player.playing = false;
  player.starting = false;
  cancelAnimationFrame(frame);
  return player.generation;
}

// ---------------------------------------------------------------- playing

/** Where playback is now. */
const playedPosition = () => Math.min(boundary(), player.offset + Math.max(0, audioTime() - player.origin));

export async function play(): Promise<void> {
  if (player.options.mode !== "play") return;
  stopTuner();
  const token = silence();
  player.starting = true;
  try {
    const { synth } = await audio();
    if (token !== player.generation) return;
    status("loading");
    await LessonSound.prewarm(synth, lesson.data.notes);
    if (token !== player.generation) return;
    startPlaying(token);
  } catch (error) {
    if (token !== player.generation) return;
    player.starting = false;
    status("permission", errorMessage(error));
  }
}

function startPlaying(token: number): void {
  if (player.position >= boundary() - SAME_TIME) player.position = beginning();
  const { position: offset } = player;
  const { rows, notesOf } = lesson.sounding;
  player.offset = offset;
  player.origin = audioTime() + LEAD;
  player.nextAudio = firstRowFrom(rows, offset);
  const begun = activeNotes(notesOf, [...notesOf.keys()], offset).filter(
    ({ time }) => time < offset - TOLERANCE,
  );
  if (begun.length > 0) {
    void soundOrTell(sound(begun, { at: player.origin, cap: boundary() - offset, elapsed: offset, token }));
  }
  player.starting = false;
  player.playing = true;
  refreshedAt = 0;
  pumpLessonAudio();
  pump = setInterval(pumpLessonAudio, PUMP_INTERVAL);
  status("playMode");
  tick(performance.now());
}

function firstRowFrom(rows: readonly MusicRow[], time: number): number {
  let [low, high] = [0, rows.length];
  while (low < high) {
    const middle = (low + high) >> 1;
    if ((rows[middle]?.time ?? 0) < time - TOLERANCE) low = middle + 1;
    else high = middle;
  }
  return low;
}

/** Hands over what sounds within the next half second: a pause never has to take back more. */
function pumpLessonAudio(): void {
  const { offset, origin, generation: token } = player;
  const { rows } = lesson.sounding;
  const end = boundary();
  const horizon = offset + Math.max(0, audioTime() - origin) + AHEAD;
  for (let row = rows[player.nextAudio]; row; row = rows[player.nextAudio]) {
    if (row.time >= end - TOLERANCE || row.time >= horizon) return;
    player.nextAudio += 1;
    void soundOrTell(sound(row.notes, { at: origin + row.time - offset, cap: end - row.time, token }));
  }
}

/** The music goes on without a note that fails. */
const soundOrTell = (sounding: Promise<void>) =>
  sounding.catch((error: unknown) => status("unavailable", errorMessage(error)));

function tick(now: number): void {
  if (!player.playing) return;
  player.position = playedPosition();
  if (now - refreshedAt >= REFRESH_INTERVAL) {
    refreshedAt = now;
    update();
  }
  if (player.position < boundary() - SAME_TIME) {
    frame = requestAnimationFrame(tick);
    return;
  }
  silence();
  if (player.options.loop) {
    player.position = beginning();
    void play();
  } else {
    update();
    status("finished");
  }
}

export function pause(): void {
  if (player.playing) player.position = playedPosition();
  silence();
  update();
  status("pause");
}

// ---------------------------------------------------------------- moving

/** What the mode goes through: the notes to answer, the written ones, or those that sound. */
function list(): readonly MusicRow[] {
  const { options } = player;
  const rows = rowsOfMode();
  if (!options.loop) return rows;
  const [start, end] = [options["loop-start"] - TOLERANCE, options["loop-end"] - TOLERANCE];
  return rows.filter(({ time }) => time >= start && time < end);
}

function rowsOfMode(): readonly MusicRow[] {
  if (player.options.mode === "play") return lesson.sounding.rows;
  if (!isExercise()) return lesson.written.rows;
  const tracks = selectedTracks();
  return groups(lesson.written.notes.filter(({ track }) => tracks.includes(track)));
}

export function seek(seconds: number): void {
  const { options } = player;
  silence();
  refreshSoundingMusic();
  for (const pressed of [player.accepted, player.held, player.midiHeld]) pressed.clear();
  player.rows = list();
  const [start, end] = options.loop
    ? [options["loop-start"], options["loop-end"]]
    : [0, lesson.data.duration];
  player.position = Math.max(start, Math.min(seconds, end));
  player.index = firstRowFrom(player.rows, player.position);
  if (isExercise()) player.position = currentRow()?.time ?? player.position;
  refreshCursor();
}

function refreshCursor(): void {
  score.cursorSignature = undefined;
  update();
}

/** Seconds until the next row begins. */
export function rowLength({ time }: MusicRow): number {
  const end = Math.min(boundary(), player.rows[player.index + 1]?.time ?? boundary());
  return Math.max(SHORTEST_STEP, end - time);
}

export async function step(): Promise<void> {
  const row = currentRow();
  if (player.options.mode !== "step" || !row) return;
  const token = silence();
  try {
    const length = rowLength(row);
    await sound(row.notes, { at: "now", cap: length, token });
    if (token !== player.generation) return;
    instrumentPulse(row.notes, length);
    advance();
    if (currentRow()) status("ready");
  } catch (error) {
    status("unavailable", errorMessage(error));
  }
}

/** To the next row; behind the last one of a loop to its first. */
export function advance(): void {
  player.accepted.clear();
  player.index += 1;
  if (!currentRow() && player.options.loop) player.index = 0;
  player.position = currentRow()?.time ?? boundary();
  update();
  if (!currentRow()) status("finished");
}
