/** The two drawing surfaces of the piano roll, and what it is drawn with on them. */
import { appElement, efficiencyStyle, uiScale } from "../../platform";
import { PR_KEYBOARD_WIDTH } from "../../state/piano-roll";

/** Both surfaces, as large as the view. */
export interface RollSurface {
  readonly bg: HTMLCanvasElement;
  readonly ov: HTMLCanvasElement;
  /** Interface pixels. */
  readonly W: number;
  readonly H: number;
  /** Pixels of the screen for one of the interface. */
  readonly dpr: number;
}

export type Canvas = CanvasRenderingContext2D;

/** Brings both surfaces to the size of the view. Nothing while there is no room for notes. */
export function preparePianoRollCanvas(): RollSurface | undefined {
  const wrap = appElement("piano-roll-wrap");
  const bg = appElement("piano-roll-bg", "canvas");
  const ov = appElement("piano-roll-overlay", "canvas");
  const [W, H] = [wrap?.clientWidth ?? 0, wrap?.clientHeight ?? 0];
  if (!wrap || !bg || !ov || W <= PR_KEYBOARD_WIDTH || H <= 0) return undefined;
  const dpr = (wrap.ownerDocument.defaultView?.devicePixelRatio || 1) * uiScale();
  const [width, height] = [Math.round(W * dpr), Math.round(H * dpr)];
  for (const canvas of [bg, ov]) {
    // Even the same size, written again, would clear the surface.
    if (canvas.width !== width) canvas.width = width;
    if (canvas.height !== height) canvas.height = height;
    // A share of a pixel more or less, so that the browser shows the surface as it is drawn.
    efficiencyStyle(canvas, "width", `${width / dpr}px`);
    efficiencyStyle(canvas, "height", `${height / dpr}px`);
  }
  return { bg, ov, W, H, dpr };
}

/** An empty surface that counts in interface pixels. */
export function blank(canvas: HTMLCanvasElement, { W, H, dpr }: RollSurface): Canvas | undefined {
  const ctx = canvas.getContext("2d") ?? undefined;
  ctx?.setTransform(dpr, 0, 0, dpr, 0, 0);
  ctx?.clearRect(0, 0, W, H);
  return ctx;
}

/** Draws with the edges of all shapes on the pixels of the screen, where they are sharp. */
export interface Pen {
  /** Width of a fine line: about an interface pixel. */
  readonly hair: number;
  fill(colour: string, left: number, top: number, right: number, bottom: number): void;
  /** A colour of the theme, as the view's style names it. */
  theme(name: string): string;
}

export function penFor(ctx: Canvas): Pen {
  const ratio = ctx.getTransform().a;
  const sharp = (value: number) => Math.round(value * ratio) / ratio;
  return {
    hair: Math.max(1, Math.round(ratio)) / ratio,
    fill(colour, left, top, right, bottom) {
      ctx.fillStyle = colour;
      ctx.fillRect(sharp(left), sharp(top), sharp(right) - sharp(left), sharp(bottom) - sharp(top));
    },
    theme: colours(ctx.canvas),
  };
}

function colours(canvas: HTMLCanvasElement): (name: string) => string {
  const style = canvas.ownerDocument.defaultView?.getComputedStyle(canvas);
  return (name) => style?.getPropertyValue(`--roll-${name}`).trim() ?? "";
}

/** Another value when the theme has changed. */
export function themeOf(canvas: HTMLCanvasElement): string {
  return ["ground", "measure", "text"].map(colours(canvas)).join();
}

/** Nothing is drawn over the keys until the context is restored. */
export function clipToGrid(ctx: Canvas, W: number, H: number): void {
  ctx.beginPath();
  ctx.rect(PR_KEYBOARD_WIDTH, 0, W - PR_KEYBOARD_WIDTH, H);
  ctx.clip();
}
