/** The dialog in which a passage is chosen by whole measures. */
import {
  getMeasureCount,
  musicalError,
  selectedModel,
  setLoopEnd,
  setLoopStart,
  USUAL_LOOP,
} from "../../editing";
import { appElement, closeModal, el, Refusal } from "../../platform";
import { LOOP_TEXTS } from "../texts/loop";
import { ABCLoop } from "./loop";

/** Measures that have a button. The fields take all of them. */
const MOST_BUTTONS = 2000;

const numberOf = (id: string) => Number(appElement(id, "input")?.value);

/** Shows the numbers of the fields on the measures. */
export function renderLoopGrid(): void {
  const grid = appElement("loop-grid");
  if (!grid) return;
  const count = Math.min(MOST_BUTTONS, getMeasureCount());
  // Buttons that stay let a second click count as a double one, and keep the focus.
  if (grid.childElementCount !== count) {
    grid.replaceChildren(...Array.from({ length: count }, (_, index) => measureButton(index + 1)));
  }
  const start = numberOf("loop-start") || 1;
  const end = numberOf("loop-end") || Math.min(USUAL_LOOP, count);
  for (const [index, button] of [...grid.children].entries()) {
    const measure = index + 1;
    const inside = measure > start && measure < end ? "in-loop" : "";
    button.className = `mc ${measure === start ? "start" : measure === end ? "end" : inside}`.trimEnd();
  }
}

function measureButton(measure: number): HTMLElement {
  const button = el("button", { type: "button", title: "Click: end; double-click: start" }, measure);
  button.addEventListener("click", () => setLoopEnd(measure));
  button.addEventListener("dblclick", () => setLoopStart(measure));
  return button;
}

/** The dialog stays open while its measures are none of the music. */
export function applyLoop(): void {
  try {
    const { measures } = selectedModel();
    const [start, end] = [numberOf("loop-start"), numberOf("loop-end")];
    const [first, last] = [measures[start - 1], measures[end - 1]];
    if (!first || !last || end < start) throw new Refusal(LOOP_TEXTS.invalidLoop);
    ABCLoop.setBeats(first.beat, last.endBeat, { count: numberOf("loop-count") });
    closeModal("m-loop");
  } catch (error) {
    musicalError(error);
  }
}
