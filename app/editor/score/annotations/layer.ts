/** The transparent layer over the score, and the marks drawn on it. */

import { measured } from "../../measured";
import { appElement, el } from "../../platform";
import { type Annotation, annotations, type HandleCorner } from "../../state/annotations";
import { followState } from "../../state/follow";
import { createPlaybackCursor } from "../follow/cursor";
import { type HighlightMeasure, measureHighlights, shownMarks } from "./drawn-anchors";
import { CIRCLE_DIAMETER, ICON_SIZE, markFont, signIcon } from "./mark-look";

const LAYER = "annotation-layer";
const HANDLES: readonly HandleCorner[] = ["nw", "ne", "sw", "se"];

export function annotationLayer(): HTMLElement | undefined {
  return appElement(LAYER);
}

/** A new one for each drawing. It covers the surface, so that percentages of both are the same. */
export function createAnnotationLayer(surface: HTMLElement): HTMLElement {
  const layer = el("div", { id: LAYER });
  layer.classList.toggle("active", annotations.annotateMode);
  surface.append(layer);
  return layer;
}

/** Later marks lie on top. */
export const renderAnnos = measured("score", "renderAnnos", (): void => {
  const layer = annotationLayer();
  if (!layer) return;
  const shown = annotations.annos.filter(shownMarks());
  // A chord grid in the place of the music leaves nothing that a note's mark could point at.
  const hasMusic = !layer.parentElement?.querySelector("svg[data-chord-grid=noMusic]");
  const visible = shown.filter(({ anchor }) => hasMusic || !anchor);
  const highlights = measureHighlights();
  layer.replaceChildren(...visible.map((mark) => drawMark(mark, highlights)));
  const { playbackCursor } = followState;
  if (playbackCursor && !playbackCursor.isConnected) {
    followState.playbackCursor = createPlaybackCursor();
  }
});

function drawMark(annotation: Annotation, highlights: HighlightMeasure): HTMLElement {
  const { id, type, text, size, auto } = annotation;
  const mark = el("div", { class: `anno ${type === "text" ? "text-note" : type}`, "data-id": id });
  const icon = signIcon(text);
  mark.append(icon ? el("span", { "data-icon": icon, style: `zoom: ${size / ICON_SIZE}` }, text) : text);
  Object.assign(mark.style, markStyle(annotation, highlights));
  mark.classList.toggle("auto", auto);
  if (id !== annotations.selectedAnnoId) return mark;
  mark.classList.add("selected");
  mark.append(
    ...HANDLES.map((corner) => el("span", { class: `anno-handle ${corner}`, "data-handle": corner })),
  );
  return mark;
}

function markStyle(mark: Annotation, highlights: HighlightMeasure): Partial<CSSStyleDeclaration> {
  const { type, x, y, size, color } = mark;
  const place = { left: `${x}%`, top: `${y}%` };
  if (type === "highlight") {
    const { width, height } = highlights.extentOf(mark);
    return {
      ...place,
      width: `${width}px`,
      maxWidth: `${100 - x}%`,
      height: `${height}px`,
      background: hexToRgba(color, 0.18),
      borderColor: color,
    };
  }
  // What would reach over a side edge moves inside.
  const aside = `clamp(${-x}cqi, -50%, ${100 - x}cqi - 100%)`;
  const centred = { ...place, transform: `translate(${aside}, -50%)` };
  if (type !== "circle") return { ...centred, ...markFont(type), color, fontSize: `${size}px` };
  const diameter = `${size * CIRCLE_DIAMETER}px`;
  return { ...centred, width: diameter, height: diameter, borderColor: color };
}

/** `color` is "#" and six digits. */
export function hexToRgba(color: string, opacity: number): string {
  const parts = [1, 3, 5].map((place) => Number.parseInt(color.slice(place, place + 2), 16));
  return `rgba(${parts.join(",")},${opacity})`;
}
