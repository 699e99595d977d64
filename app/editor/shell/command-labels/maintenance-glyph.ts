/** Icons of the buttons beside the log. */

const SVG = "http://www.w3.org/2000/svg";

/** Strokes on a grid of 24. */
const STROKES = {
  /** A page under a magnifying glass. */
  diagnostics:
    "M11 20H5V3h9l4 4v4M14 3v4h4M8 8h3M8 11h4M8 14h2M18 18l3 3M19 15.5a3 3 0 1 1-6 0 3 3 0 0 1 6 0",
  /** A sweeping broom. */
  cleanup:
    "M17 3l-7 8M7 10l5 4-4 7c-3 0-5-1-7-3 2-1 4-4 6-8M4.6 17.2l1.4-1.4M7 18.4l.8-1.6M16 13h6M15 17h5M14 21h4",
  /** A gauge with its needle. */
  performance: "M5.6 19a9 9 0 1 1 12.8 0M12 14l4-5M12 7v.5M5.5 13.5h.5M18 13.5h.5M7.4 9l.3.3",
} as const;

/**
 * Swaps the whole content of the button for a newly built icon. What the button held before is
 * lost, and the icon is hidden from screen readers, so the caller has to supply the words as a
 * title or label.
 */
export function setMaintenanceGlyph(button: HTMLElement | undefined, kind: keyof typeof STROKES): void {
  // `updateLabels` asks for the same icon again and again; the mark on the first child spares
  // building it anew.
  if (!button || button.firstElementChild?.getAttribute("data-maintenance-icon") === kind) return;
  // Without the SVG namespace the browser would make unknown HTML elements that draw nothing.
  const path = document.createElementNS(SVG, "path");
  path.setAttribute("d", STROKES[kind]);
  const icon = document.createElementNS(SVG, "svg");
  const attributes = {
    viewBox: "0 0 24 24",
    width: "21",
    height: "21",
    fill: "none",
    stroke: "currentColor",
    "stroke-width": "1.8",
    "stroke-linecap": "round",
    "stroke-linejoin": "round",
    "aria-hidden": "true",
    focusable: "false",
    "data-maintenance-icon": kind,
  };
  for (const [name, value] of Object.entries(attributes)) icon.setAttribute(name, value);
  icon.append(path);
  button.replaceChildren(icon);
  button.setAttribute("translate", "no");
  button.classList.add("maintenance-vector-button");
}
