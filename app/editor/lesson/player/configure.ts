/** The one way in which a lesson's options change. */
import { type LessonOptions, parse } from "../core/parameters";
import { localizeInstruments, showInstrumentOptions, validateInstruments } from "../instruments/panel";
import { appearance } from "./appearance";
import { update } from "./display";
import { localize, localizeScoreView } from "./localize";
import { bindPort } from "./midi";
import { applyVolume } from "./output";
import { lessonTr, part, status } from "./page";
import { isExercise, lesson, player, selectedTracks } from "./state";
import { seek } from "./transport";

type Changes = URLSearchParams | Readonly<Record<string, unknown>>;

/** With these the music goes on. */
const READING: readonly string[] = ["voice", "voices", "score-zoom", "score-view", "start"];
/** Seconds within which `start` asks for no other place. */
const SAME_PLACE = 0.001;

const CHOICES = [
  "mode",
  "voice",
  "layout",
  "octave",
  "lang",
  "midi-channel",
  "theme",
  "effects",
  "zoom",
] as const;

/** Throws when anything about the change is wrong; then nothing has changed. */
export function apply(changes: Changes = {}): void {
  const candidate = parse(changes, player.options);
  const isReading = player.playing && isReadingChange(changes, candidate);
  const known = lesson.data.tracks.map(({ voiceId }) => String(voiceId));
  if (candidate.voice && !known.includes(candidate.voice)) throw new Error(`voice: ${candidate.voice}`);
  candidate.voice ||= known[0] ?? "";
  checkPitches(candidate);
  checkTimes(candidate);
  validateInstruments(candidate);

  player.options = candidate;
  showOptions();
  if (isReading) {
    candidate.start = player.position;
    localizeInstruments();
    localizeScoreView();
    update(true);
    return;
  }
  seek(candidate.start);
  appearance();
  localize();
  bindPort();
  status("ready");
}

function isReadingChange(changes: Changes, { start }: LessonOptions): boolean {
  const names = changes instanceof URLSearchParams ? [...changes.keys()] : Object.keys(changes);
  const isHere = !names.includes("start") || Math.abs(start - player.position) <= SAME_PLACE;
  return isHere && names.every((name) => READING.includes(name));
}

/** Nobody can answer a quarter tone with a key. */
function checkPitches(candidate: LessonOptions): void {
  if (!isExercise(candidate)) return;
  const [track] = selectedTracks({ ...candidate, voices: "" });
  const odd = lesson.data.notes.find((note) => note.track === track && !Number.isInteger(note.midi));
  if (odd) throw new Error(`${lessonTr("unavailable")}: MIDI ${odd.midi}`);
}

function checkTimes({ start, loop, "loop-start": from, "loop-end": to }: LessonOptions): void {
  const { duration } = lesson.data;
  if (Math.max(start, from, to) > duration) throw new Error(`start / loop: ${duration}`);
  if (loop && to <= from) throw new Error("loop: A < B");
}

/** The controls say what is in force, whoever changed it. */
export function showOptions(): void {
  const { options } = player;
  for (const name of CHOICES) showChoice(part(name, "select"), String(options[name]));
  part("volume", "input").value = String(options.volume);
  part("loop", "input").checked = options.loop;
  part("follow", "input").checked = options.follow;
  showInstrumentOptions();
  applyVolume();
}

/** An address may give a value between two choices. It is one of them while it is in force. */
function showChoice(select: HTMLSelectElement, value: string): void {
  for (const choice of select.querySelectorAll("[data-between]")) choice.remove();
  if (![...select.options].some((choice) => choice.value === value)) {
    const choice = new Option(value, value);
    choice.dataset.between = "";
    const next = [...select.options].find((other) => Number(other.value) > Number(value));
    select.add(choice, next);
  }
  select.value = value;
}
