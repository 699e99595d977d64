/** Lets drawn elements be clicked, focused with the keyboard and dragged by steps of the staff. */
import { STEP } from "../constants";
import type { PaperRenderer } from "../renderer";
import type { ClickListener, DragReport } from "../types";
import { analyzeClasses, classesOf } from "./class-analysis";
import type { Selectable } from "./selectables";

/** The drag state and the results of the drawing; the score controller holds them. */
export interface SelectionHost {
  /**
   * Also decides whether elements listen to the keyboard. Clicks select without it.
   */
  readonly dragging: boolean;
  readonly selectionColor?: string;
  readonly dragColor?: string;
  readonly listeners: readonly ClickListener[];
  readonly renderer: PaperRenderer;
  selectables: Selectable[];
  selected: Selectable["absEl"][];
  /**
   * Set from the moment an element is aimed at until `endInteraction` has reported it.
   */
  dragTarget?: Selectable;
  dragIndex: number;
  dragMechanism?: "mouse" | "keyboard";
  /** In the units of the drawing. */
  dragMouseStart: Point;
  /** Whole steps, positive downwards. */
  dragYStep: number;
  getDim(selectable: Selectable): { left: number; top: number; right: number; bottom: number };
}

interface Point {
  x: number;
  y: number;
}

/**
 * The part that mouse events and touches have in common, so both can share the same functions.
 */
type Pointer = Pick<MouseEvent | Touch, "clientX" | "clientY" | "target">;

/** Units around an element in which a click still means it. */
const REACH = 12;
const DRAGGING_CLASS = "ravix-dragging-in-progress";

/**
 * Keys are heard by each selectable element, since they go to the one in focus. Mouse and touch
 * are heard by the whole drawing, so that a press beside an element can still find it.
 */
export function wireSelection(host: SelectionHost, svgs: readonly SVGSVGElement[]): void {
  if (host.dragging) {
    for (const [index, selectable] of host.selectables.entries()) {
      const { svgEl } = selectable;
      if (svgEl.getAttribute("selectable") !== "true") continue;
      svgEl.addEventListener("keydown", (event) => {
        // The browser scrolls when the key goes down, while the note moves when it comes up, so
        // scrolling has to be stopped here.
        if (event.key === "ArrowUp" || event.key === "ArrowDown") event.preventDefault();
      });
      svgEl.addEventListener("keyup", (event) => onKey(host, index, event));
      // When focus arrives while a keyboard move is still unreported, that move is reported first,
      // for the element that was moved. The count then restarts for the new one.
      svgEl.addEventListener("focus", (event) => {
        const { dragTarget, dragMechanism, dragYStep } = host;
        if (dragMechanism === "keyboard" && dragYStep !== 0 && dragTarget) notify(host, svgEl, event);
        host.dragYStep = 0;
      });
    }
  }

  for (const svg of svgs) {
    svg.addEventListener("mousedown", (event) => {
      if (event.button === 0) grab(host, event);
    });
    svg.addEventListener("mousemove", (event) => drag(host, event));
    svg.addEventListener("mouseup", (event) => endInteraction(host, event.target, event));
    const passive = { passive: true };
    // Only the first finger counts. Passive listeners can't cancel the touch, so the browser may
    // scroll without waiting for them.
    svg.addEventListener("touchstart", ({ touches }) => touches[0] && grab(host, touches[0]), passive);
    svg.addEventListener("touchmove", ({ touches }) => drag(host, touches[0]), passive);
    // A lifted finger is no longer in `touches`, only in `changedTouches`.
    const release = (event: TouchEvent) =>
      endInteraction(host, event.target, event.changedTouches[0] ?? event);
    svg.addEventListener("touchend", release, passive);
  }
}

/** Selects a drawn element as a click on it would. */
function setSelection(host: SelectionHost, index: number): void {
  const selectable = host.selectables[index];
  if (!selectable) return;
  aim(host, index, "keyboard");
  endInteraction(host, selectable.svgEl, new Event("mouseup"));
}

/**
 * Leaves `dragYStep` alone, so that repeated arrow keys add up and Enter can report their sum.
 */
function aim(host: SelectionHost, index: number, mechanism: "mouse" | "keyboard"): void {
  host.dragTarget = host.selectables[index];
  host.dragIndex = index;
  host.dragMechanism = mechanism;
}

function onKey(host: SelectionHost, index: number, event: KeyboardEvent): void {
  switch (event.key) {
    case "Enter":
    case " ":
      event.preventDefault();
      aim(host, index, "keyboard");
      endInteraction(host, event.target, event);
      break;
    case "ArrowUp":
    case "ArrowDown":
      event.preventDefault();
      aim(host, index, "keyboard");
      // An element that can't be dragged is aimed at but stays in place.
      if (!host.dragTarget?.isDraggable) break;
      host.dragTarget.absEl.highlight(undefined, host.dragColor);
      moveTarget(host, host.dragYStep + (event.key === "ArrowUp" ? -1 : 1));
      break;
    case "Tab":
      if (host.dragYStep !== 0) endInteraction(host, event.target, event);
  }
}

function grab(host: SelectionHost, pointer: Pointer): void {
  const point = pointIn(pointer);
  const index = point ? findHit(host, pointer, point) : -1;
  // A press that hits nothing changes no state.
  if (!point || index < 0) return;
  aim(host, index, "mouse");
  host.dragMouseStart = point;
  host.dragYStep = 0;
  if (!host.dragging || !host.dragTarget?.isDraggable) return;
  host.renderer.paper.svg.classList.add(DRAGGING_CLASS);
  host.dragTarget.absEl.highlight(undefined, host.dragColor);
}

function drag(host: SelectionHost, pointer: Pointer | undefined): void {
  // Without the check of the mechanism, a pointer passing over the drawing would disturb a move
  // begun with the keyboard.
  if (!host.dragging || !host.dragTarget?.isDraggable || host.dragMechanism !== "mouse") return;
  const point = pointer && pointIn(pointer);
  if (!point) return;
  // Measured from where the drag began and not from the last event, so rounding errors don't add
  // up. With steps of 3.875, a way of 9 units is 2.32 and gives 2 steps.
  const step = Math.round((point.y - host.dragMouseStart.y) / STEP);
  if (step !== host.dragYStep) moveTarget(host, step);
}

/** The element stays where it was moved until the score is drawn again. */
function moveTarget(host: SelectionHost, step: number): void {
  host.dragYStep = step;
  // Replaces the earlier transform, so `step` is the whole distance from the written place: -3
  // gives a shift of -11.625.
  host.dragTarget?.svgEl.setAttribute("transform", `translate(0,${step * STEP})`);
}

/**
 * The order matters. The old selection is cleared first, as it may be the same element, whose new
 * highlight would otherwise be lost. The report needs the target and the steps, so they are reset
 * only after it.
 */
function endInteraction(host: SelectionHost, clicked: EventTarget | null, event: Event | Touch): void {
  const { dragTarget } = host;
  if (dragTarget) {
    clearSelection(host);
    host.selected = [dragTarget.absEl];
    dragTarget.absEl.highlight(undefined, host.selectionColor);
    notify(host, clicked, event);
    host.dragYStep = 0;
    host.dragTarget = undefined;
    host.dragIndex = -1;
    // Comes last because it can set off the focus listener, which would report the move a second
    // time if the steps were still there.
    dragTarget.svgEl.focus();
  }
  // Runs without a target too, so that a release anywhere on the drawing ends the dragging look.
  host.renderer.paper.svg.classList.remove(DRAGGING_CLASS);
}

export function clearSelection(host: SelectionHost): void {
  for (const element of host.selected) element.unhighlight(undefined, host.renderer.foregroundColor);
  host.selected = [];
}

function notify(host: SelectionHost, clicked: EventTarget | null, event: Event | Touch): void {
  const { dragTarget, dragIndex, dragYStep, selectables } = host;
  if (!dragTarget) return;
  const { abcelem, tuneNumber } = dragTarget.absEl;
  // The element's own group stands in when the event's target is not an element.
  const analysis = analyzeClasses(dragTarget, isElement(clicked) ? clicked : dragTarget.svgEl);
  const report: DragReport = {
    step: dragYStep,
    max: selectables.length,
    index: dragIndex,
    // Selecting reports to all listeners again, from within the call, so a listener must not call
    // this on every report.
    setSelection: (index) => setSelection(host, index),
  };
  for (const listener of host.listeners)
    listener(abcelem, tuneNumber, classesOf(dragTarget).join(" "), analysis, report, event);
}

/** Also holds for the nodes of a detached window, which has classes of its own. */
function isElement(value: unknown): value is Element {
  return typeof value === "object" && value !== null && "closest" in value;
}

/** The pointer's place in the units of the drawing, whatever its scale and the page's zoom. */
function pointIn({ target, clientX, clientY }: Pointer): Point | undefined {
  // The matrix leads from the drawing to the window, so its inverse leads back. Without an `svg`
  // around the target there is no point, and callers then do nothing.
  const matrix = isElement(target) ? target.closest("svg")?.getScreenCTM() : undefined;
  return matrix ? new DOMPoint(clientX, clientY).matrixTransform(matrix.inverse()) : undefined;
}

/** The list entry that a node of the drawing belongs to, or -1. */
export function selectableIndexOf(
  { selectables }: Pick<SelectionHost, "selectables">,
  node: unknown,
): number {
  const group = isElement(node) ? node.closest("[data-index]") : null;
  // Compares the nodes themselves, so the answer is the place in the list, whatever the attribute
  // says.
  return group ? selectables.findIndex(({ svgEl }) => svgEl === group) : -1;
}

/** The element under the pointer, or the nearest one within reach. */
function findHit(host: SelectionHost, { target }: Pointer, point: Point): number {
  const under = selectableIndexOf(host, target);
  if (under >= 0) return under;
  let nearest = -1;
  let nearestDistance = Number.POSITIVE_INFINITY;
  for (const [index, selectable] of host.selectables.entries()) {
    const { left, top, right, bottom } = host.getDim(selectable);
    // Distance to the nearest edge or corner, and 0 inside the box. For a box from 10 to 20 across
    // and 30 to 40 down, the point (23, 44) is 3 and 4 away, so 5 in all.
    const distance = Math.hypot(
      Math.max(left - point.x, 0, point.x - right),
      Math.max(top - point.y, 0, point.y - bottom),
    );
    // Of two elements equally near, the earlier one in the list wins.
    if (distance < nearestDistance) {
      nearest = index;
      nearestDistance = distance;
    }
  }
  // With an empty list the distance is still infinite, so the answer is -1.
  return nearestDistance <= REACH ? nearest : -1;
}
