/** Alt with the mouse sets A and B where the music is; Alt with A, B and L works on the passage from the keyboard. */
import { knownABCModel } from "../../editing";
import { timeToBeat } from "../../model/tempo-map";
import {
  appElement,
  eventElement,
  isPageCovered,
  keyName,
  uiClientX,
  uiClientY,
  uiRect,
} from "../../platform";
import { followState } from "../../state/follow";
import { PR_KEYBOARD_WIDTH, pianoRoll } from "../../state/piano-roll";
import { tracker } from "../../state/tracker";
import { transport } from "../../state/transport";
import { stopAudio } from "../transport/play";
import { ABCLoop } from "./loop";

/**
 * A press on one of these inside a view keeps its usual effect, even with Alt.
 */
const CONTROLS = "button, input, select, textarea, .CodeMirror";
/**
 * Buttons are missing here on purpose of the keys: with a button in focus the shortcuts still
 * work, whereas in a text field they are left to typing.
 */
const TYPING = "input, select, textarea, [contenteditable], .CodeMirror";
const VIEWS = "#tk-scroll, #piano-roll-wrap, #paper";

/** Ahead of the views' own handlers: a gesture never also selects, edits or sounds what lies below it. */
export function installDocument(added: Document): void {
  // The last argument asks for the capture phase, which comes before handlers on the elements
  // below.
  added.addEventListener("pointerdown", setByPointer, true);
  // A press is followed by mouse events of its own, and stopping the pointer event doesn't stop
  // them, so each kind is caught separately.
  for (const type of ["mousedown", "click", "dblclick"] as const) {
    added.addEventListener(type, keepFromViews, true);
  }
  added.defaultView?.addEventListener("keydown", actByKey, true);
}

/**
 * Shift may be held, as it chooses B instead of A.
 */
const isGesture = ({ altKey, ctrlKey, metaKey }: MouseEvent) => altKey && !ctrlKey && !metaKey;

function take(event: Event): void {
  event.preventDefault();
  event.stopImmediatePropagation();
}

/**
 * The event is taken only once a beat is known; elsewhere it goes on untouched. Shift means both B
 * and the far edge of what was hit, so that a clicked row or note lies inside the passage.
 */
function setByPointer(event: PointerEvent): void {
  if (!isGesture(event) || event.button !== 0 || eventElement(event)?.closest(CONTROLS)) return;
  const beat = beatAtEvent(event, event.shiftKey);
  if (beat === undefined) return;
  take(event);
  ABCLoop.setPoint(event.shiftKey ? "b" : "a", beat);
}

/**
 * Goes by the view alone and doesn't ask for a beat, so a click with Alt is also held back where
 * setByPointer found none.
 */
function keepFromViews(event: MouseEvent): void {
  const target = eventElement(event);
  if (isGesture(event) && target?.closest(VIEWS) && !target.closest(CONTROLS)) take(event);
}

/**
 * Keys without an action leave at once and unchanged. Repeats are ignored, or holding Alt+L would
 * start and stop in turn.
 */
function actByKey(event: KeyboardEvent): void {
  const action = KEYS[keyName(event)];
  if (!action || event.repeat) return;
  if (eventElement(event)?.closest(TYPING) || isPageCovered()) return;
  take(event);
  action();
}

const KEYS: Readonly<Record<string, (() => void) | undefined>> = {
  "Alt+A": () => ABCLoop.setPoint("a"),
  "Alt+B": () => ABCLoop.setPoint("b"),
  "Alt+L"() {
    // Stops only a passage that is looping. During ordinary playback the same keys go to the
    // passage instead.
    if (transport.isPlaying && ABCLoop.snapshot().enabled) stopAudio();
    else ABCLoop.play();
  },
  "Alt+Shift+L": () => ABCLoop.open(),
};

/** The place in the music below the pointer; an end point lies behind what is there. */
export function beatAtEvent(event: MouseEvent, isEnd: boolean): number | undefined {
  // Each view measures in its own way, and outside all three the answer is undefined.
  const target = eventElement(event);
  if (target?.closest("#tk-scroll")) return trackerBeat(event, target, isEnd);
  if (target?.closest("#piano-roll-wrap")) return pianoRollBeat(event);
  return target?.closest("#paper") ? scoreBeat(target, isEnd) : undefined;
}

function trackerBeat(event: MouseEvent, target: Element, isEnd: boolean): number | undefined {
  const { tkData, tkHeaderH, tkRowHeight } = tracker;
  const scroller = appElement("tk-scroll");
  if (!tkData || !scroller) return undefined;
  // A row under the pointer names its number; otherwise the height does, with scrolling added and
  // the header taken off.
  const row = target.closest<HTMLElement>(".tk-row")?.dataset.row;
  const y = uiClientY(event) - uiRect(scroller).top + scroller.scrollTop - tkHeaderH;
  const number = row === undefined ? Math.floor(y / tkRowHeight) : Number(row);
  // Row 8 with steps of 0.25 starts at beat 2 and ends at 2.25. Heights above the first row would
  // be negative and count as 0.
  const beat = Math.max(0, isEnd ? number + 1 : number) * tkData.stepBeats;
  return Math.min(tkData.base.durationBeats ?? 0, beat);
}

/** Snaps to the tracker's step. */
function pianoRollBeat(event: MouseEvent): number | undefined {
  const roll = appElement("piano-roll-wrap");
  const { prData, prScroll, prZoom } = pianoRoll;
  if (!roll || !prData) return undefined;
  // Measured from the right edge of the keys, so a negative value is a pointer on the keyboard.
  const x = uiClientX(event) - uiRect(roll).left - PR_KEYBOARD_WIDTH;
  if (x < 0) return undefined;
  const { tempoMap, durationBeats = 0 } = prData;
  // Scrolled pixels divided by the zoom are seconds, which the tempo map turns into beats.
  const beat = timeToBeat(Math.max(0, (x + prScroll.x) / prZoom.x), tempoMap);
  // A step of 16 is a quarter beat, so beat 2.07 snaps to 2. Rounding to the nearest edge serves A
  // and B alike.
  const step = 4 / tracker.tkStep;
  return Math.min(durationBeats, Math.round(beat / step) * step);
}

/** What is written once and played again is meant where the cursor is nearest. */
function scoreBeat(target: Element, isEnd: boolean): number | undefined {
  // The index is keyed by "start:end" in the source text, the same form that the slots are
  // compared with below.
  const drawn = [...followState.scoreIndex].find(([, { nodes }]) =>
    nodes.some((node) => node.contains(target)),
  );
  const slots = knownABCModel()?.tracks.flatMap(({ slots = [] }) => slots) ?? [];
  const cursor = ABCLoop.cursorBeat();
  // A repeated note has several slots with one text position: with slots at beats 2 and 10 and the
  // cursor at 9, the one at 10 is meant. If nothing drawn was hit, no slot matches and the result
  // is undefined.
  const [nearest] = slots
    .filter(({ start, end }) => `${start}:${end}` === drawn?.[0])
    .sort((one, other) => Math.abs(one.beat - cursor) - Math.abs(other.beat - cursor));
  return isEnd ? nearest?.endBeat : nearest?.beat;
}
