/** Plays and writes the tracker from the computer keyboard: two rows of keys are a piano, others move the cursor. */
import { focusTrackerInput, musicalError, stopTrackerAudition, togglePlay } from "../../editing";
import type { ModelNote } from "../../model/model-types";
import { clamp, type MidiPitch, SAME_BEAT } from "../../model/units";
import {
  appElement,
  appListen,
  appQuery,
  appWindowListen,
  drawView,
  efficiencyClass,
  efficiencyText,
  eventElement,
  isCommandKey,
  isElement,
  Refusal,
  tr,
} from "../../platform";
import { auditionTrackerKey, releaseTrackerKey, stopAudio } from "../../sound";
import { panels } from "../../state/panels";
import { tracker } from "../../state/tracker";
import { TRACKER_KEY_OFFSETS, trackerInput, USUAL_ENTRY_VELOCITY } from "../../state/tracker-input";
import { transport } from "../../state/transport";
import { commitNotes, graphicDefaultVelocity } from "../commit-notes";
import { expandWrittenNotes, newNote } from "../notes";
import { CURSOR_KEYS, cursorVoice, placeInputCursor } from "./cursor";
import { cellKey, isInReach, nextRow, openTrackerData, reachCursor } from "./data";
import { observeTrackerLayout, trackerPhysicalCode } from "./keyboard-layout";
import { isInControl, isInTextField } from "./keys";
import { playTrackerRow } from "./row-playback";

const HIGHEST_OCTAVE = 8;
const HIGHEST_PITCH = 127;

// ---------------------------------------------------------------- cursor

/** Stays within the grid. `audition` sounds the row that is reached. False while there is no grid. */
export function moveTrackerInput(row: number, track?: number, audition = trackerInput.step): boolean {
  try {
    openTrackerData();
  } catch {
    // The view tells why the text can't be shown.
    return false;
  }
  placeInputCursor(row, track ?? tracker.tkCursorTrack, { reveal: true });
  if (audition) void playTrackerRow();
  return true;
}

/** Behind the music, too: notes are written on there, after rests as well. */
function moveOn(row: number, track?: number, audition?: boolean): void {
  tracker.tkCursorRow = row;
  reachCursor(openTrackerData());
  drawView("tracker");
  moveTrackerInput(tracker.tkCursorRow, track, audition);
}

/** Single steps lead on behind the music while notes are written. "End" is where the music goes on. */
function moveByRows(rows: number): void {
  const grid = openTrackerData();
  const row = tracker.tkCursorRow + rows;
  const leadsOn = rows === 1 && row === grid.rows && trackerInput.mode === "write";
  if (leadsOn && isInReach(grid, row)) moveOn(row);
  else moveTrackerInput(row === Number.POSITIVE_INFINITY ? nextRow(grid) : row);
}

function moveToVoice(step: -1 | 1): void {
  const { tracks } = openTrackerData();
  const column = tracks.findIndex(({ index }) => index === tracker.tkCursorTrack) + step;
  moveTrackerInput(tracker.tkCursorRow, tracks[clamp(column, 0, tracks.length - 1)]?.index);
}

export function updateTrackerInputStatus(): void {
  const status = appElement("tk-input-status");
  const { tkCursorRow, tkCursorTrack } = tracker;
  if (status) status.dataset.userText = "";
  efficiencyText(status, tr("Row {0} · Voice {1}", tkCursorRow + 1, tkCursorTrack + 1));
  const isOn = trackerInput.mode !== "off" || trackerInput.step;
  efficiencyClass(appElement("tk-scroll"), "tk-input-enabled", isOn);
}

// ---------------------------------------------------------------- writing

/** Into the cell of the cursor, which moves on. A single note there keeps its length. */
export function enterTrackerNote(pitch: MidiPitch): Promise<boolean> {
  const { velocity } = trackerInput;
  return commitNotes((data) => {
    if (transport.isPlaying || transport.transportPreparing) {
      throw new Refusal("Stop playback before keyboard entry");
    }
    const grid = openTrackerData();
    const voice = cursorVoice(grid);
    if (!voice) throw new Refusal("Add a voice before entering notes");
    const [row, track] = [clamp(tracker.tkCursorRow, 0, grid.rows - 1), voice.index];
    const beat = row * grid.stepBeats;
    const shown = grid.notesByRow.get(cellKey(row, track)) ?? [];
    // Short notes off the grid may have ended before the row that shows them.
    const [present, ...others] = shown.filter(({ endBeat }) => endBeat > beat + SAME_BEAT);
    if (others.length > 0) {
      throw new Refusal("This cell contains a chord; edit it in ABC or select notes explicitly");
    }
    const isUsual = velocity === USUAL_ENTRY_VELOCITY;
    const sound = {
      midi: pitch,
      velocity: isUsual ? graphicDefaultVelocity(data, beat, track) : velocity / 127,
    };
    const arrived: ModelNote[] = [];
    if (present) {
      for (const note of expandWrittenNotes(data.notes, [present])) Object.assign(note, sound);
    } else {
      arrived.push(newNote(data, { ...sound, track, beat, endBeat: beat + grid.stepBeats }));
      data.notes.push(...arrived);
    }
    return {
      arrived,
      written() {
        trackerInput.lastEntry = { row, track, pitch, velocity };
        moveOn(row + trackerInput.advance, track, false);
      },
    };
  });
}

// ---------------------------------------------------------------- keys

interface KeyAction {
  run(): void;
  /** A key that is held down acts again and again. */
  readonly repeats?: boolean;
}

const byOctaves = (step: number): KeyAction => ({
  run: () => setEntry("octave", trackerInput.octave + step),
});

const KEYS = new Map<string, KeyAction>([
  ...Array.from(CURSOR_KEYS, ([key, rows]): [string, KeyAction] => [
    key,
    { run: () => moveByRows(rows), repeats: true },
  ]),
  ["ArrowLeft", { run: () => moveToVoice(-1), repeats: true }],
  ["ArrowRight", { run: () => moveToVoice(1), repeats: true }],
  ["Enter", { run: () => void playTrackerRow() }],
  ["Space", { run: () => void togglePlay() }],
  ["Escape", { run: () => stopAudio(), repeats: true }],
  ["F1", byOctaves(-1)],
  ["F2", byOctaves(1)],
]);

/** Ahead of everything else inside the grid. What it takes, nobody else sees. */
export function handleTrackerInputKey(event: KeyboardEvent): void {
  const { mode, step } = trackerInput;
  if (panels.viewMode !== "tracker" || (mode === "off" && !step)) return;
  const hasModifier = event.ctrlKey || event.metaKey || event.altKey;
  if (hasModifier || !isCommandKey(event) || isInControl(eventElement(event)) || !hasGrid()) return;
  observeTrackerLayout(event);
  const code = trackerPhysicalCode(event);
  const offset = mode === "off" ? undefined : TRACKER_KEY_OFFSETS[code];
  const action = KEYS.get(code);
  if (!action && offset === undefined) return;
  event.preventDefault();
  event.stopImmediatePropagation();
  if (event.repeat && !action?.repeats) return;
  if (action) action.run();
  else if (offset !== undefined) {
    void playKey(code, 12 * (trackerInput.octave + 1) + offset + (event.shiftKey ? 12 : 0));
  }
}

function hasGrid(): boolean {
  try {
    return openTrackerData() !== undefined;
  } catch {
    return false;
  }
}

/** Keys that are down, whether they sound or not. */
const pressed = new Set<string>();

async function playKey(code: string, pitch: MidiPitch): Promise<void> {
  if (pressed.has(code)) return;
  if (pitch > HIGHEST_PITCH) {
    musicalError(new Refusal("Keyboard note is outside the MIDI range"));
    return;
  }
  pressed.add(code);
  // An edit of a working MIDI may wait for the user, and the voices are new ones after each.
  const voice = cursorVoice(openTrackerData());
  if (trackerInput.mode === "write" && !(await enterTrackerNote(pitch))) return;
  if (pressed.has(code)) await auditionTrackerKey(code, pitch, voice);
}

function releaseKey(event: KeyboardEvent): void {
  const code = trackerPhysicalCode(event);
  pressed.delete(code);
  releaseTrackerKey(code);
}

function releaseAll(): void {
  pressed.clear();
  stopTrackerAudition();
}

// ---------------------------------------------------------------- controls

/** Anything but the three modes is ignored. */
export function setTrackerKeyboardMode(mode: string): void {
  if (mode !== "off" && mode !== "audition" && mode !== "write") return;
  releaseAll();
  trackerInput.mode = mode;
  if (mode === "write" && (transport.isPlaying || transport.transportPreparing)) stopAudio();
  const selector = appElement("tk-keyboard-mode", "select");
  if (selector) selector.value = mode;
  updateTrackerInputStatus();
  returnKeys();
}

/** Moving the cursor then plays the row that it reaches. */
export function setTrackerStepPlayback(enabled: boolean): void {
  stopAudio();
  trackerInput.step = enabled;
  const box = appElement("tk-step-playback", "input");
  if (box) box.checked = enabled;
  updateTrackerInputStatus();
  returnKeys();
}

const ENTRY_LIMITS = {
  octave: [0, HIGHEST_OCTAVE],
  velocity: [1, 127],
  /** The field offers fewer; other callers may set as many. */
  advance: [0, 32],
} as const;

/** Within its limits; what is no number becomes the least. */
export function setEntry(name: keyof typeof ENTRY_LIMITS, value: number): void {
  const [least, most] = ENTRY_LIMITS[name];
  trackerInput[name] = Math.max(least, Math.min(most, Math.trunc(value) || 0));
  const field = appElement(`tk-entry-${name}`, "input");
  if (field) field.value = String(trackerInput[name]);
}

/** Once. */
export function installTrackerKeyboard(): void {
  const grid = appElement("tk-scroll");
  if (!grid || trackerInput.installed) return;
  trackerInput.installed = true;
  grid.addEventListener("keydown", handleTrackerInputKey, true);
  grid.addEventListener("pointerdown", focusUnlessControl, true);
  appListen("keyup", releaseKey);
  appListen("visibilitychange", () => {
    if (grid.ownerDocument.hidden) releaseAll();
  });
  appWindowListen("blur", releaseAll);
  appListen("focusin", (event) => {
    if (pressed.size > 0 && isElement(event.target) && !grid.contains(event.target)) releaseAll();
  });
  installControls();
  updateTrackerInputStatus();
}

function focusUnlessControl(event: Event): void {
  if (!isInControl(eventElement(event))) focusTrackerInput();
}

function installControls(): void {
  const mode = appElement("tk-keyboard-mode", "select");
  mode?.addEventListener("change", () => setTrackerKeyboardMode(mode.value));
  const step = appElement("tk-step-playback", "input");
  step?.addEventListener("change", () => setTrackerStepPlayback(step.checked));
  for (const name of ["octave", "velocity", "advance"] as const) {
    const field = appElement(`tk-entry-${name}`, "input");
    field?.addEventListener("change", () => {
      setEntry(name, Math.min(field.valueAsNumber, Number(field.max)));
    });
  }
  const buttons: Record<string, () => void> = {
    "tk-row-prev": () => moveTrackerInput(tracker.tkCursorRow - 1, undefined, true),
    "tk-row-play": () => void playTrackerRow(),
    "tk-row-next": () => moveTrackerInput(tracker.tkCursorRow + 1, undefined, true),
    "tk-key-panic": () => stopAudio(),
  };
  for (const [id, run] of Object.entries(buttons)) appElement(id)?.addEventListener("click", run);
  const bar = appQuery("#tracker-wrap .tk-toolbar");
  // After any of the tracker's buttons the keys reach the grid again; the help takes them for itself.
  bar?.addEventListener("click", (event) => {
    if (eventElement(event)?.closest("button:not(#tk-help-btn)")) focusTrackerInput();
  });
  bar?.addEventListener("change", returnKeys);
  bar?.addEventListener("keydown", (event) => {
    if (!isInTextField(eventElement(event))) return;
    hasFieldKeys = event.key !== "Enter";
    returnKeys();
  });
  for (const type of ["pointerdown", "focusout"]) {
    bar?.addEventListener(type, () => {
      hasFieldKeys = false;
    });
  }
}

/** Somebody fills in a field of the toolbar by keyboard, and leaves it with Enter or Tab. */
let hasFieldKeys = false;

/** To the grid. Browsers tell of a change at every press of an arrow: it isn't the last one. */
function returnKeys(): void {
  if (!hasFieldKeys) focusTrackerInput();
}
