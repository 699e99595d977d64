/** The instruments beside the score: what they are called, and what they show now. */
import type { LessonOptions } from "../core/parameters";
import { InstrumentHelp, InstrumentI18n, LessonInstruments, LessonTab } from "../page/globals";
import { readVoices } from "../player/music";
import { noteNames, part, textsOf, write } from "../player/page";
import { isExercise, lesson, player, selectedTracks, voiceIds } from "../player/state";
import type { Diagram } from "./diagram";
import { isOnPiano, pressKeys } from "./piano";
import { auditionNotes, displayNotes } from "./shown-notes";
import { drawStrings } from "./strings";
import { currentTuning, renderLessonTab } from "./tab-pane";
import { localizeTuner, stopTuner } from "./tuner";
import { drawWind } from "./winds";

/** Whole MIDI pitches that a string may have. */
const LOWEST_STRING = 12;
const HIGHEST_STRING = 100;

/**
 * Stays undefined while the instrument is "off", so updateInstruments reaches it with an optional
 * call and writes plain note names instead.
 */
let diagram: Diagram | undefined;
/** What was last shown: the same needs no painting. */
let painted: string | undefined;

/** Throws for what the instruments can't show. */
export function validateInstruments(candidate: LessonOptions): void {
  // Works on the candidate, not on the options in force, so a rejected change leaves everything as
  // it was.
  const { voice, voices, instrument } = candidate;
  // Without a list of voices the single voice is followed. A list fails when readVoices gives
  // nothing, or when a track occurs twice: [1, 1] makes a set of 1, which is less than 2.
  const followed = voices ? readVoices(voices, voiceIds()) : [voice];
  if (!followed || new Set(followed).size < followed.length) throw new Error(`voices: ${voices}`);

  // An empty text gives undefined, which means the usual tuning and skips the check below.
  const tuning = currentTuning(candidate["instrument-tuning"]);
  // The pitches come from Number() on split text, so "40,x" holds NaN and "40,,50" holds 0. Both
  // are refused here, the first as no integer and the second as below 12.
  const isString = (pitch: number) =>
    Number.isInteger(pitch) && pitch >= LOWEST_STRING && pitch <= HIGHEST_STRING;
  // Undefined for an instrument without strings. No length equals undefined, so any tuning given
  // together with such an instrument throws.
  const courses = LessonInstruments.strings(instrument)?.length;
  if (tuning && !(tuning.length === courses && tuning.every(isString))) {
    throw new Error(textsOf(InstrumentI18n).tuning);
  }

  const tracks = selectedTracks(candidate);
  // Fractional pitches count only in the tracks that the candidate selects; another voice may hold
  // them without blocking the exercise.
  const isMicrotonal = lesson.data.notes.some(
    ({ track, midi }) => !Number.isInteger(midi) && tracks.includes(track),
  );
  if (isExercise(candidate) && isMicrotonal) throw new Error("Microtonal MIDI exercise");
}

export function instrumentName(id: string): string {
  const texts: Readonly<Record<string, string>> = textsOf(InstrumentI18n);
  // "guitar6" splits into "guitar" and "6" and reads as the translated family, a dot and 6. Other
  // ids don't match, leave family undefined and are looked up whole; an id without a text is shown
  // as it is.
  const [, family, strings] = /^(guitar|bass)(\d+)$/.exec(id) ?? [];
  return family ? `${texts[family]} · ${strings}` : (texts[id] ?? id);
}

/** The controls say what is in force. */
export function showInstrumentOptions(): void {
  const { options } = player;
  part("instrument", "select").value = options.instrument;
  part("instrument-transpose", "input").value = String(options["instrument-transpose"]);
  part("instrument-tuning", "input").value = options["instrument-tuning"];
  part("notation", "select").value = options.notation;
  part("piano-toggle", "input").checked = options.piano;
  // The boxes follow the tracks that are really selected, not the text of the voices option, so
  // they are also right when that option is empty.
  const followed = selectedTracks();
  for (const box of part("visual-voices").querySelectorAll("input")) {
    box.checked = followed.includes(Number(box.dataset.track));
  }
}

/** Brings everything up to the options and the language. Whoever listened to the microphone stops. */
export function localizeInstruments(): void {
  const { options } = player;
  const texts: Readonly<Record<string, string>> = textsOf(InstrumentI18n);
  for (const label of document.querySelectorAll<HTMLElement>("[data-instrument-label]")) {
    label.textContent = texts[label.dataset.instrumentLabel ?? ""] ?? "";
  }
  for (const choice of part("instrument", "select").options)
    choice.textContent = instrumentName(choice.value);
  // The element around the input is hidden, so that its caption goes with it. An instrument
  // without strings has nothing to tune.
  const tuning = part("instrument-tuning").parentElement;
  if (tuning) tuning.hidden = !LessonInstruments.strings(options.instrument);

  part("piano-scroll").hidden = !options.piano;
  part("piano-scroll").querySelector("svg")?.setAttribute("aria-label", `${texts.piano} · A0–C8`);
  write("instrument-help-text", textsOf(InstrumentHelp));

  // The first entry names the control, the others its choices in the order of the select's
  // options. A reordered select needs the same order in the labels; a missing entry leaves an
  // empty text.
  const [label = "", ...choices] = LessonTab.labels[options.lang] ?? [];
  write("notation-label", label);
  for (const [place, choice] of [...part("notation", "select").options].entries()) {
    choice.textContent = choices[place] ?? "";
  }

  // The order matters. The tuner stops before its target list is rebuilt, and buildInstrument
  // clears what was painted, so that updateInstruments at the end fills the new picture even when
  // the notes are the same.
  stopTuner();
  buildInstrument();
  localizeTuner();
  renderLessonTab();
  updateInstruments();
}

function buildInstrument(): void {
  const { instrument } = player.options;
  const name = instrumentName(instrument);
  // A new picture shows nothing yet. With the old signature kept, updateInstruments would return
  // early and leave it empty.
  painted = undefined;
  // "off" has to be asked first, because any id without strings ends up as a wind instrument.
  if (instrument === "off") diagram = undefined;
  else if (LessonInstruments.strings(instrument)) diagram = drawStrings(instrument, currentTuning(), name);
  else diagram = drawWind(instrument, name);
  part("instrument-diagram").replaceChildren(...(diagram ? [diagram.picture] : []));
}

/** After what it shows has ended by itself. */
export function forgetPainting(): void {
  painted = undefined;
}

/**
 * May be called again and again: while the signature stays the same it returns before it touches
 * the page.
 */
export function updateInstruments(): void {
  const { options, playing, pulse } = player;
  const notes = displayNotes();
  // Two voices on the same pitch press one key and are named once.
  const pitches = [...new Set(notes.map(({ midi }) => midi))];
  const isAuditioned = auditionNotes().length > 0;
  const transposition = options["instrument-transpose"];
  // Whatever changes the picture or the words without a new pitch belongs here. Tuning is missing
  // because it needs a new diagram, which localizeInstruments builds.
  const seen = [options.instrument, transposition, playing, pulse !== undefined, isAuditioned, options.lang];
  // The bar keeps pitches and options apart: 60 and 64 on a guitar give
  // "60,64,|,guitar6,0,true,…".
  const signature = [...pitches, "|", ...seen].join();
  if (signature === painted) return;
  painted = signature;

  // When nothing sounds, the notes are those to be played next, and the piano marks them as
  // targets.
  const areHeard = playing || pulse !== undefined || isAuditioned;
  pressKeys(pitches, !areHeard);
  // Drum notes still press piano keys, but they are no pitches to finger, so the diagram doesn't
  // get them.
  const tuned = [...new Set(notes.filter(({ isDrums }) => !isDrums).map(({ midi }) => midi))];
  const words = diagram?.show({ pitches: tuned, transposition, areHeard }) ?? {};
  const beyond = pitches.filter((pitch) => !isOnPiano(pitch));
  const { piano, unplayable } = textsOf(InstrumentI18n);
  const beyondPiano = beyond.length > 0 ? ` · ${piano}: ${unplayable} ${noteNames(beyond, ", ")}` : "";
  // The diagram's own words win, since they hold positions or holes. When it is missing or could
  // place nothing, the plain names stand in.
  write("instrument-notes", words.notes ?? noteNames(pitches, " · "));
  write("instrument-warning", (words.warning ?? "") + beyondPiano);
}
