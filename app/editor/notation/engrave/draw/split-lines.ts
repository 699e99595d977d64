/** Cuts a finished drawing into one SVG for each line of the tune, for pages that break between them. */
import { plainText, type RichText } from "../../elements";
import type { PaperRenderer } from "../renderer";
import { makeSvgRoot } from "../svg/surface";

/**
 * Moves each top-level group of the drawing into an SVG of its own and removes the emptied
 * original. The groups are moved, not copied, so references to drawn nodes stay valid.
 */
export function splitSvgPerLine(
  renderer: PaperRenderer,
  title: RichText | undefined,
  responsive: "resize" | undefined,
  scale: number,
): SVGSVGElement[] {
  const { svg, target, document } = renderer.paper;
  const resizes = responsive === "resize";
  if (resizes) target.style.paddingBottom = "";
  const style = svg.querySelector(":scope > style");
  const pageWidth = resizes ? svg.viewBox.baseVal.width : svg.getAttribute("width");
  const name = plainText(title ?? "") || "Untitled";

  const groups = Array.from(svg.querySelectorAll<SVGGElement>(":scope > g"));
  // All boxes are read before anything moves.
  const bottoms = groups.map((group) => {
    const { y, height } = group.getBBox();
    return y + height;
  });

  // Each section starts where the one before ended, so space between lines goes to the lower one.
  // With bottoms at 100 and 180 the view boxes start at 0 and 100 and are 100 and 80 high.
  let top = 0;
  const sections = groups.map((group, index) => {
    const bottom = bottoms[index] ?? top;
    const height = bottom - top;
    const section = makeSvgRoot(document);
    // Height and label differ for each section and are set anew below; a copied view box is
    // overwritten.
    for (const { name: attribute, value } of svg.attributes) {
      if (!["height", "aria-label", "xmlns:xlink"].includes(attribute))
        section.setAttribute(attribute, value);
    }
    const label = `Sheet Music for "${name}" section ${index + 1}`;
    section.setAttribute("aria-label", label);
    if (resizes) section.style.position = "";
    else section.setAttribute("height", String(height));
    section.setAttribute("viewBox", `0 ${top} ${pageWidth} ${height + (renderer.firefox112 ? 1 : 0)}`);

    const heading = document.createElementNS(section.namespaceURI, "title");
    heading.textContent = label;
    if (style) section.append(style.cloneNode(true));
    section.append(heading, group);

    const wrapper = document.createElement("div");
    wrapper.style.overflow = "hidden";
    // The view box counts in unscaled units, the page in scaled ones: a section 80 high at scale
    // 0.5 takes 40px.
    if (!resizes) wrapper.style.height = `${height * scale}px`;
    wrapper.append(section);
    target.append(wrapper);
    top = bottom;
    return section;
  });
  svg.remove();
  return sections;
}
