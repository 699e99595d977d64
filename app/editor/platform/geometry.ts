/**
 * Pixels under the interface zoom. The browser reports rectangles, pointers, screen matrices and the window
 * with the zoom in them, but client, offset and scroll sizes without it; the page counts without it.
 */

export const interfaceZoomState = {
  /** 50 to 120. */
  percent: 90,
  installed: false,
  /** Redraw due after a change of the zoom. */
  timer: undefined as ReturnType<typeof setTimeout> | undefined,
  /** Watches the tracker's bars. */
  observer: undefined as ResizeObserver | undefined,
};

export type UiRect = Partial<
  Record<"x" | "y" | "left" | "right" | "top" | "bottom" | "width" | "height", number>
>;

const RECT_FIELDS = ["x", "y", "left", "right", "top", "bottom", "width", "height"] as const;

export function uiScale(): number {
  return interfaceZoomState.percent / 100;
}

export function uiRect(element: Element): Required<UiRect> {
  const rect = element.getBoundingClientRect();
  const scale = uiScale();
  return {
    x: rect.x / scale,
    y: rect.y / scale,
    left: rect.left / scale,
    right: rect.right / scale,
    top: rect.top / scale,
    bottom: rect.bottom / scale,
    width: rect.width / scale,
    height: rect.height / scale,
  };
}

/** The finite fields of any rectangle, without the zoom. */
export function uiRectValues(rect: Readonly<UiRect>): UiRect {
  const values: UiRect = {};
  for (const field of RECT_FIELDS) {
    const value = rect[field];
    if (Number.isFinite(value)) values[field] = Number(value) / uiScale();
  }
  return values;
}

export function uiClientX(event: { readonly clientX: number }): number {
  return event.clientX / uiScale();
}

export function uiClientY(event: { readonly clientY: number }): number {
  return event.clientY / uiScale();
}

/** The way from the units of a drawing to the page's pixels. */
export function uiScreenMatrix(
  element: SVGGraphicsElement,
): Record<"a" | "b" | "c" | "d" | "e" | "f", number> | undefined {
  const matrix = element.getScreenCTM();
  if (!matrix) return undefined;
  const scale = uiScale();
  return {
    a: matrix.a / scale,
    b: matrix.b / scale,
    c: matrix.c / scale,
    d: matrix.d / scale,
    e: matrix.e / scale,
    f: matrix.f / scale,
  };
}

/** Without the scroll bar. */
export function uiPhysicalWidth(): number {
  return document.documentElement.clientWidth || window.innerWidth;
}

export function uiPhysicalHeight(): number {
  return window.innerHeight;
}

export function uiViewportWidth(): number {
  return uiPhysicalWidth() / uiScale();
}

export function uiViewportHeight(): number {
  return uiPhysicalHeight() / uiScale();
}
