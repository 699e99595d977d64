/** What the pointer does in annotate mode: it makes marks, moves, resizes and erases them. */
import { openContextMenu, saveAnnosToTune } from "../../editing";
import { clamp } from "../../model/units";
import { appRequestFrame, askUser, eventElement, tr, uiClientX, uiClientY, uiRect } from "../../platform";
import {
  type Annotation,
  type AnnotationDrag,
  annotations,
  type HandleCorner,
} from "../../state/annotations";
import { panels } from "../../state/panels";
import { Velmora } from "../../state/velmora";
import { measureAnchors, measureHighlights } from "./drawn-anchors";
import { colorInputValue, deleteAnnotation, selectAnno, sizeInputValue } from "./editing";
import { annotationLayer, createAnnotationLayer, renderAnnos } from "./layer";
import { addAnnotation, changeAnnotation, findAnnotation } from "./list";
import { HIGHLIGHT_HEIGHT, HIGHLIGHT_WIDTH } from "./mark-look";

/**
 * The text of a fingering when the tool was chosen without a preset.
 */
const FIRST_FINGER = "1";

/** The layer of a new drawing, ready for the pointer. */
export function attachAnnotationLayer(surface: HTMLElement): void {
  attachAnnotationHandlers(createAnnotationLayer(surface));
}

/**
 * The handlers are named functions, and the browser ignores a listener that is added twice, so
 * calling this again for the same layer does no harm.
 */
export function attachAnnotationHandlers(layer: HTMLElement): void {
  layer.addEventListener("mousedown", handleAnnoMouseDown);
  layer.addEventListener("mousemove", handleAnnoMouseMove);
  layer.addEventListener("mouseup", handleAnnoMouseUp);
  layer.addEventListener("mouseleave", handleAnnoMouseUp);
  layer.addEventListener("contextmenu", handleAnnoContextMenu);
}

/**
 * Handles come before the tools, so a mark can be resized whichever tool is chosen. After them the
 * eraser deletes, select begins a move, and the other tools place a new mark.
 */
export function handleAnnoMouseDown(event: MouseEvent): void {
  const target = eventElement(event);
  const layer = annotationLayer();
  // The other buttons open the menu.
  if (!annotations.annotateMode || event.button !== 0 || !target || !layer) return;
  const pressed = pressedAnnotation(target);
  const corner = target.closest<HTMLElement>(".anno-handle")?.dataset.handle;
  if (pressed && isCorner(corner)) {
    event.preventDefault();
    event.stopPropagation();
    startResize(pressed, corner, event);
  } else if (annotations.currentAnnoTool === "eraser") {
    if (pressed) deleteAnnotation(pressed.id);
  } else if (annotations.currentAnnoTool === "select") {
    // A press beside the marks clears the selection. This redraws the layer before the drag
    // begins, which is why the drag keeps the id of the mark and not its element.
    selectAnno(pressed?.id);
    if (!pressed) return;
    event.preventDefault();
    annotations.annoDrag = { mode: "move", ...pressOn(pressed, event) };
    layer.classList.add("drag-mode");
  } else {
    const place = layerPercent(layer, uiClientX(event), uiClientY(event));
    void placeMark({ ...place, size: Number.parseInt(sizeInputValue(), 10) }, true);
  }
}

function pressedAnnotation(target: Element): Annotation | undefined {
  const mark = target.closest<HTMLElement>(".anno");
  // Elements carry only the id. The mark itself is looked up in the list, so one that has been
  // removed counts as not pressed.
  return mark ? findAnnotation(Number(mark.dataset.id)) : undefined;
}

const isCorner = (corner: string | undefined): corner is HandleCorner =>
  corner === "nw" || corner === "ne" || corner === "sw" || corner === "se";

function startResize(annotation: Annotation, corner: HandleCorner, event: MouseEvent): void {
  annotations.annoDrag = {
    mode: "resize",
    corner,
    ...pressOn(annotation, event),
    origSize: annotation.size,
    origW: annotation.width || HIGHLIGHT_WIDTH,
    origH: annotation.height || HIGHLIGHT_HEIGHT,
  };
}

/**
 * Where pointer and mark were at the press. Each move is worked out from these and not from the
 * move before, so rounding and limits don't add up along the way.
 */
const pressOn = ({ id, x, y }: Annotation, event: MouseEvent) => ({
  id,
  startX: uiClientX(event),
  startY: uiClientY(event),
  origX: x,
  origY: y,
});

/**
 * Changes the list at once, but leaves painting to the next frame and saving to the release of the
 * button.
 */
export function handleAnnoMouseMove(event: MouseEvent): void {
  const { annoDrag: drag } = annotations;
  const dragged = findAnnotation(drag?.id);
  const layer = annotationLayer();
  if (!drag || !dragged || !layer) return;
  const { width, height } = uiRect(layer);
  const travel = { x: uiClientX(event) - drag.startX, y: uiClientY(event) - drag.startY };
  // With a layer 800 pixels wide, 40 pixels to the right are 5 percent.
  const share = { x: (travel.x / width) * 100, y: (travel.y / height) * 100 };
  changeAnnotation(drag.id, draggedProperties(drag, dragged, travel, share));
  requestRedraw();
}

type Travel = Readonly<Record<"x" | "y", number>>;

/** `travel` in pixels, `share` the same in percent of the layer. */
function draggedProperties(
  drag: AnnotationDrag,
  dragged: Annotation,
  travel: Travel,
  share: Travel,
): Partial<Annotation> {
  const x = clamp(drag.origX + share.x, 0, 100);
  const y = clamp(drag.origY + share.y, 0, 100);
  if (drag.mode === "move") return { x, y };
  const { corner, origSize, origW, origH } = drag;
  // The sign says which way the mark grows. For "nw" both are -1, so a pull to the left and up
  // enlarges it; for "se" both are 1.
  const right = corner.includes("e") ? 1 : -1;
  const down = corner.includes("s") ? 1 : -1;
  if (dragged.type !== "highlight") {
    // Other marks have one size, so both directions count together. From size 14, pulling "se" by
    // 20 to the right and 10 down gives 14 + 30 * 0.3 = 23.
    return { size: clamp(origSize + (right * travel.x + down * travel.y) * 0.3, 8, 96) };
  }
  const highlights = measureHighlights();
  // Stored extents are in percent while the pointer travels in pixels, so the extent at the press
  // is taken to pixels, changed there and taken back. The original width and height are put in
  // because the dragged mark already has those of the last move.
  const before = highlights.extentOf({ ...dragged, width: origW, height: origH });
  const after = { width: before.width + right * travel.x, height: before.height + down * travel.y };
  const { width, height } = highlights.percentOf(after, dragged);
  return {
    width: clamp(width, 2, 100),
    height: clamp(height, 1, 15),
    ...(right < 0 ? { x } : {}),
    ...(down < 0 ? { y } : {}),
  };
}

let redraw: number | undefined;

/** The pointer moves more often than the screen is painted. */
function requestRedraw(): void {
  // One frame is enough for many moves, as renderAnnos draws the list as it is by then.
  if (redraw !== undefined) return;
  redraw = appRequestFrame(() => {
    // Cleared before drawing, so that the next move can ask for a frame again.
    redraw = undefined;
    renderAnnos();
  });
}

/** Also when the pointer leaves the layer, or an engraving takes the layer away. */
export function handleAnnoMouseUp(): void {
  // The pointer also leaves the layer without dragging; then there is nothing to save.
  if (!annotations.annoDrag) return;
  annotations.annoDrag = undefined;
  annotationLayer()?.classList.remove("drag-mode");
  saveAnnosToTune();
}

/**
 * Beside a mark the event is left alone. On one, the target is stored for the commands of the
 * menu, which read it from the state when they are chosen.
 */
export function handleAnnoContextMenu(event: MouseEvent): void {
  const target = eventElement(event);
  const pressed = target && pressedAnnotation(target);
  if (!pressed) return;
  annotations.ctxAnnoTargetId = pressed.id;
  openContextMenu("ctx-anno", event);
  selectAnno(pressed.id);
}

/** With the tool that is chosen. `x` and `y` in percent of the layer. */
async function placeMark(place: Pick<Annotation, "x" | "y" | "size">, isSelected: boolean): Promise<void> {
  // Tool and preset are read before the prompt, so choosing another tool meanwhile doesn't change
  // what this press makes.
  const { currentAnnoTool: type, currentAnnoData } = annotations;
  if (type === "select" || type === "eraser") return;
  const isStillShown = sameMusicShown();
  // Only the text tool asks; the others take their preset or the usual text of their type.
  const text = type === "text" ? await askUser.prompt(tr("Text")) : (currentAnnoData ?? usualText(type));
  // Highlights and circles are shapes and need no text. For the rest, a cancelled or empty answer
  // makes no mark.
  if (!text && type !== "highlight" && type !== "circle") return;
  if (!isStillShown()) return;

  // The extent also goes into the search for the nearest note, because a highlight is measured
  // from near its left edge at half its height, not from its corner.
  const extent = type === "highlight" ? { width: HIGHLIGHT_WIDTH, height: HIGHLIGHT_HEIGHT } : {};
  const added = addAnnotation({
    type,
    text: text ?? "",
    ...place,
    color: colorInputValue(),
    ...extent,
    auto: false,
    // Without a note it would count as a mark of the first page.
    ...measureAnchors().toNearest({ type, ...place, ...extent }),
  });
  if (!added) return;
  if (isSelected) selectAnno(added.id);
  else renderAnnos();
  saveAnnosToTune();
}

const usualText = (type: Annotation["type"]) => (type === "fingering" ? FIRST_FINGER : "");

/** An answer that comes late belongs to the music that was asked about. */
function sameMusicShown(): () => boolean {
  // Copies the values now; the function that is returned compares them with those at the time it
  // is called.
  const { session, tuneIndex } = Velmora;
  const { viewMode } = panels;
  return () => session === Velmora.session && tuneIndex === Velmora.tuneIndex && viewMode === panels.viewMode;
}

/** A click on a drawn note or rest makes a mark at its top edge. */
export function annotateClickedNote(event: MouseEvent): void {
  const { annotateMode, currentAnnoTool } = annotations;
  if (!annotateMode || currentAnnoTool === "select" || currentAnnoTool === "eraser") return;
  const note = eventElement(event)?.closest(".ravix-note, .ravix-rest");
  const layer = annotationLayer();
  if (!note || !layer) return;
  // Keeps the click from listeners further up, as it has already been used for a mark.
  event.stopPropagation();
  const { left, top, width } = uiRect(note);
  // The mark is centred over the note: one that begins at 100 and is 12 wide gives 106. It is not
  // selected, so notes can be clicked one after another.
  void placeMark({ ...layerPercent(layer, left + width / 2, top), size: Number(sizeInputValue()) }, false);
}

/**
 * With a layer that begins at 50 and is 800 wide, x = 250 gives 25. The result isn't clamped, so a
 * point outside the layer gives less than 0 or more than 100.
 */
function layerPercent(layer: Element, x: number, y: number): Pick<Annotation, "x" | "y"> {
  const { left, top, width, height } = uiRect(layer);
  return { x: ((x - left) / width) * 100, y: ((y - top) / height) * 100 };
}
