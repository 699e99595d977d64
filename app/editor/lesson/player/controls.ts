/** What the page's controls do. */
import { errorMessage } from "../../platform/errors";
import type { OptionName } from "../core/parameters";
import { SAME_TIME } from "../core/rows";
import { instrumentCursor } from "../instruments/cursors";
import { localizeInstruments } from "../instruments/panel";
import {
  chooseTarget,
  isListening,
  localizeTuner,
  playReference,
  setReferenceA,
  startTuner,
  stopTuner,
} from "../instruments/tuner";
import { score } from "../score/score-state";
import { applyScoreZoom, fittingZoom, mountScorePages, revealMusic } from "../score/view";
import { apply, showOptions } from "./configure";
import { closeConsole, consoleKey, openConsole, submitLine } from "./console";
import { update } from "./display";
import { resetErrors } from "./exercise";
import { keydown, keyup, setOctave } from "./keyboard";
import { bindPort, connect } from "./midi";
import { applyVolume } from "./output";
import { part, status } from "./page";
import { beginning, currentRow, lesson, player } from "./state";
import { storeOptions } from "./storage";
import { pause, play, seek, step } from "./transport";

/** Runs what a control asks for, and tells why when it can't be done. What was refused doesn't stay on display. */
async function attempt(action: () => unknown): Promise<void> {
  // Waiting inside the `try` catches both an action that throws at once and a promise that is
  // rejected later.
  try {
    await action();
  } catch (error) {
    showOptions();
    status("unavailable", errorMessage(error));
  }
}

const onClick = (id: string, action: () => unknown) =>
  part(id).addEventListener("click", () => void attempt(action));

/**
 * The value is read when the event comes. Controls other than inputs and selects are ignored.
 */
const onChange = (id: string, action: (value: string) => unknown, event = "change") => {
  const control = part(id);
  control.addEventListener(event, () => {
    if (control instanceof HTMLInputElement || control instanceof HTMLSelectElement) {
      void attempt(() => action(control.value));
    }
  });
};

/** Sets an option, and stays where the music is. */
function change(changes: Readonly<Partial<Record<OptionName, unknown>>>): void {
  // `apply` ends with a seek to `start`, so the present position is passed along. It also lets a
  // change of voices pass as a reading change, which doesn't stop the music.
  apply({ ...changes, start: player.position });
  beginAnewAtEnd();
}

/** Nothing is left to step to or to answer. */
const isAtEnd = () => player.options.mode !== "play" && !currentRow();

/**
 * A change can leave no row at or after the position. In the modes other than `play` the lesson
 * then goes back to its beginning, so that there is something to answer again.
 */
function beginAnewAtEnd(): void {
  if (isAtEnd()) moveTo(beginning());
}

/** The music stops there. */
function moveTo(seconds: number): void {
  // The state is judged after the seek, because the row depends on the new position.
  seek(seconds);
  status(isAtEnd() ? "finished" : "ready");
}

export function initControls(): void {
  initTransport();
  initSettings();
  initScoreView();
  initInstrumentControls();
  initTunerControls();
  initWindow();
}

function initTransport(): void {
  onClick("play", () => {
    revealMusic();
    return play();
  });
  onClick("pause", pause);
  onClick("stop", () => moveTo(beginning()));
  onClick("next", step);
  // Listens to `input`, so the position follows the slider while it is dragged and not only when
  // it is let go.
  onChange("seek", (value) => moveTo(Number(value)), "input");
  onClick("set-a", () => setLoopBound("loop-start"));
  onClick("set-b", () => setLoopBound("loop-end"));
  const loop = part("loop", "input");
  // A checkbox has its own listener because `onChange` passes on `value`, which doesn't tell
  // whether the box is ticked.
  loop.addEventListener("change", () => void attempt(() => change({ loop: loop.checked })));
  const follow = part("follow", "input");
  follow.addEventListener("change", () => {
    // Set directly, without `apply`, so that ticking the box doesn't seek or stop the music.
    player.options.follow = follow.checked;
    update();
  });
}

/** A and B never cross: the other one makes room, and a loop ends. Where nothing would lie between them, all does. */
function setLoopBound(name: "loop-start" | "loop-end"): void {
  const { options, position } = player;
  const { duration } = lesson.data;
  const isA = name === "loop-start";
  const farEnd = isA ? duration : 0;
  // A at the very end, or B at the very start, would enclose nothing, so that bound jumps to the
  // opposite end. In a lesson of 60 s, A set at 60 becomes 0, and B set at 0 becomes 60.
  options[name] = Math.abs(position - farEnd) <= SAME_TIME ? duration - farEnd : position;
  // With B at 30 and A now set at 40, the loop is switched off and B moves to the end, 60. The
  // bound just set is kept.
  if (options["loop-start"] >= options["loop-end"]) {
    options.loop = false;
    options[isA ? "loop-end" : "loop-start"] = farEnd;
  }
  part("loop", "input").checked = options.loop;
  // The music stops where it is; if the new bounds leave no row there, the next call goes on to
  // the beginning.
  moveTo(player.position);
  beginAnewAtEnd();
}

function initSettings(): void {
  onChange("mode", (mode) => {
    change({ mode });
    revealMusic();
  });
  for (const name of ["layout", "lang", "midi-channel", "theme", "effects", "zoom"] as const) {
    onChange(name, (value) => change({ [name]: value }));
  }
  // The list of several voices is emptied, so that an earlier choice doesn't outlive the new
  // single voice.
  onChange("voice", (voice) => change({ voice, voices: "" }));
  onChange("octave", (value) => setOctave(Number(value)));
  for (const [id, shift] of Object.entries({ "oct-down": -1, "oct-up": 1 })) {
    onClick(id, () => setOctave(player.options.octave + shift));
  }
  onChange(
    "volume",
    (value) => {
      // Volume goes straight to the output while the slider moves. Through `apply`, each small
      // movement would seek and stop the music.
      player.options.volume = Number(value);
      applyVolume();
    },
    "input",
  );
  const ornaments = part("lesson-ornaments", "input");
  ornaments.addEventListener("change", () => void attempt(() => change({ ornaments: ornaments.checked })));
  onClick("reset-errors", resetErrors);
  onClick("connect", connect);
  onChange("midi-input", bindPort);
  onClick("help", openConsole);
  onClick("close-console", closeConsole);
  part("console-form").addEventListener("submit", submitLine);
  part("study-notes-toggle").addEventListener("click", () => {
    showNotes(document.body.classList.contains("notes-collapsed"));
    // On a phone they open below the score.
    part("lesson-sidebar").scrollIntoView({ block: "nearest" });
  });
}

/**
 * The class on the body and `aria-expanded` on the button must change together; the button's click
 * reads the class to learn what to do next.
 */
export function showNotes(isShown: boolean): void {
  document.body.classList.toggle("notes-collapsed", !isShown);
  part("study-notes-toggle").setAttribute("aria-expanded", String(isShown));
}

// ---------------------------------------------------------------- the score

function initScoreView(): void {
  onChange("score-zoom", (value) => setScoreZoom(Number(value)), "input");
  onClick("score-zoom-out", () => setScoreZoom(player.options["score-zoom"] - 10));
  onClick("score-zoom-in", () => setScoreZoom(player.options["score-zoom"] + 10));
  onClick("score-fit", () => setScoreZoom(fittingZoom()));
  // Anything but `full` counts as `focus`. The old selection is dropped before the forced update
  // draws the score in the new view.
  onChange("score-view", (value) => {
    player.options["score-view"] = value === "full" ? "full" : "focus";
    score.selection = undefined;
    update(true);
    storeOptions("abc-lesson-score");
  });
  onClick("score-previous", () => turnPage(-1));
  onClick("score-next", () => turnPage(1));
}

function setScoreZoom(percent: number): void {
  // Rounds to tens first and then limits to 50 to 300: 104 gives 100, 105 gives 110, and one more
  // step up from 300 stays at 300.
  player.options["score-zoom"] = Math.max(50, Math.min(300, Math.round(percent / 10) * 10));
  applyScoreZoom();
  storeOptions("abc-lesson-score");
}

/** Who looks elsewhere doesn't want to be brought back. */
function turnPage(lines: number): void {
  // Both the option and its box are set here, since nothing below calls `showOptions`. With
  // following left on, a later update could turn back to the line of the music.
  player.options.follow = false;
  part("follow", "input").checked = false;
  mountScorePages(score.current + lines);
  instrumentCursor(player.position);
}

// ---------------------------------------------------------------- instruments

function initInstrumentControls(): void {
  // A tuning belongs to its instrument, so the old one is cleared in the same change.
  onChange("instrument", (instrument) => change({ instrument, "instrument-tuning": "" }));
  for (const name of ["instrument-transpose", "instrument-tuning", "notation"] as const) {
    onChange(name, (value) => change({ [name]: value }));
  }
  const piano = part("piano-toggle", "input");
  piano.addEventListener("change", () => {
    player.options.piano = piano.checked;
    localizeInstruments();
  });
  const voices = part("visual-voices");
  voices.addEventListener("change", ({ target }) => {
    // Clearing the last box ticks it again and changes nothing else. Otherwise the ticked values
    // become the voices, in page order.
    const boxes = [...voices.querySelectorAll<HTMLInputElement>("input:checked")];
    // Somebody has to be followed.
    if (boxes.length === 0 && target instanceof HTMLInputElement) target.checked = true;
    else void attempt(() => followVoices(boxes.map(({ value }) => value)));
  });
}

function followVoices(voices: readonly string[]): void {
  const { voice } = player.options;
  // The main voice stays if it is still ticked, else the first ticked one takes its place: voice 1
  // with boxes 2 and 3 gives voice 2.
  change({ voices: voices.join(","), voice: voices.includes(voice) ? voice : voices[0] });
}

function initTunerControls(): void {
  onClick("tuner-reference", playReference);
  // One button for both: it stops a tuner that listens, and otherwise pauses the lesson before the
  // microphone starts.
  onClick("tuner-microphone", () => {
    if (isListening()) return stopTuner();
    pause();
    return startTuner();
  });
  onChange("tuner-target", (value) => chooseTarget(Number(value)));
  onChange("tuner-a", (value) => {
    try {
      setReferenceA(Number(value));
    } finally {
      // Runs after a refused value too, so the tuner is written anew in both cases, and the error
      // still reaches `attempt`.
      localizeTuner();
    }
  });
  const tuner = part("tuner", "details");
  tuner.addEventListener("toggle", () => {
    if (!tuner.open) stopTuner();
  });
}

// ---------------------------------------------------------------- the window

function initWindow(): void {
  // Listeners on the window run in the order in which they are added: first the key does its work,
  // then the two flags are set, and `freeKeys` comes last and can rely on them.
  window.addEventListener("keydown", (event) => (player.consoleOpen ? consoleKey(event) : keydown(event)));
  window.addEventListener("keyup", keyup);
  window.addEventListener("keydown", ({ key }) => {
    if (key === "Tab") comesByTab = true;
    isLeafing = /^(Arrow|Page|Home|End)|^\S$/.test(key);
  });
  window.addEventListener("pointerdown", () => {
    comesByTab = false;
    isLeafing = false;
  });
  // Capturing makes this run before the button's own listener. The help button thus gives up its
  // focus first, and `openConsole` can then move it to the command field without losing it again.
  window.addEventListener("click", freeKeys, { capture: true });
  window.addEventListener("change", freeKeys);
  window.addEventListener("keydown", freeKeys);
  // A key let go in another window sends no `keyup` here. Left in `held`, its code would make
  // `pressNote` ignore the next press.
  window.addEventListener("blur", () => {
    player.held.clear();
    player.midiHeld.clear();
  });
  window.addEventListener("pagehide", stopTuner);
  // Hiding the page stops the tuner, and pauses music that plays or is still about to start.
  document.addEventListener("visibilitychange", () => {
    if (!document.hidden) return;
    stopTuner();
    if (player.playing || player.starting) pause();
  });
  window.addEventListener("resize", () => {
    score.cursorSignature = undefined;
    if (lesson.data.duration > 0) update();
  });
}

/**
 * Set by Tab and cleared by the next press of a pointer. In between, controls outside FOR_EXERCISE
 * keep the focus after use.
 */
let comesByTab = false;
/** A closed list changes its value at each key. */
let isLeafing = false;

/** Whoever chooses one of them wants to play next. */
const FOR_EXERCISE = "#mode, #voice, #octave, #oct-down, #oct-up";

/** Who has clicked a control, chosen from a list or typed a value plays on with the keys; who came there with Tab stays. */
function freeKeys(event: Event): void {
  const { target } = event;
  if (!(target instanceof HTMLElement) || !isDone(event, target)) return;
  if (comesByTab && !target.matches(FOR_EXERCISE)) return;
  // The control gives up the focus even if the score can't take it. `preventScroll` keeps the page
  // where the reader left it.
  target.blur();
  part("score").focus({ preventScroll: true });
}

/**
 * Enter finishes a number, text or select field outside a form, so a line in a form keeps its
 * focus. A change finishes a list unless a key such as an arrow or a letter just moved through it.
 * A click finishes buttons and checkboxes.
 */
function isDone(event: Event, control: HTMLElement): boolean {
  if (event instanceof KeyboardEvent) {
    const isField = control.matches("[type=number], [type=text], select") && !control.closest("form");
    return event.key === "Enter" && isField;
  }
  return event.type === "change"
    ? control.matches("select") && !isLeafing
    : control.matches("button, [type=checkbox]");
}
