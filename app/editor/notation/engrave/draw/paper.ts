/** Gives the finished drawing its size, its scale and its accessible label. */
import { plainText } from "../../elements";
import type { PaperRenderer } from "../renderer";

const PRINT_PAGE_HEIGHT = 1056;

/** Texts can't be selected while a note is dragged over them. */
const DRAGGING_STYLES =
  ".ravix-dragging-in-progress text, .ravix-dragging-in-progress tspan {" +
  "-webkit-touch-callout: none; -webkit-user-select: none; -khtml-user-select: none; " +
  "-moz-user-select: none; -ms-user-select: none; user-select: none;}";

export function sizePaper(
  renderer: PaperRenderer,
  maxWidth: number,
  scale: number,
  responsive: "resize" | undefined,
): void {
  const { paper, padding, isPrint, ariaLabel } = renderer;
  const width = (maxWidth + padding.left + padding.right) * scale;
  const needed = (renderer.y + padding.bottom) * scale;
  const height = isPrint ? Math.max(needed, PRINT_PAGE_HEIGHT) : needed;

  if (ariaLabel !== "") {
    const tuneTitle = plainText(renderer.abctune?.metaText.title ?? "");
    const title = tuneTitle ? `Sheet Music for "${tuneTitle}"` : "Sheet Music";
    paper.setTitle(title);
    paper.setAttribute("aria-label", ariaLabel ?? title);
  }
  paper.insertStyles(DRAGGING_STYLES);

  const styles: Record<string, string> = { overflow: "hidden" };
  if (responsive === "resize") paper.setResponsiveWidth(width, height);
  else {
    // The SVG keeps the units of the drawing; scaled as a whole it takes the page's size.
    styles.width = scale === 1 ? "" : `${width}px`;
    styles.height = `${height}px`;
    paper.setSize(width / scale, height / scale);
  }
  paper.setScale(scale);
  paper.setParentStyles(styles);
}
