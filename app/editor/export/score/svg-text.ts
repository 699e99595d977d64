/** The one way from an element to XML text, so that every file and picture made of a score can be opened. */

/** XML can't hold them, not even as entities; a title or a lyric can. */
// biome-ignore lint/suspicious/noControlCharactersInRegex: control characters are what must go.
const FORBIDDEN = /[\u0000-\u0008\u000b\u000c\u000e-\u001f\ufffe\uffff]/g;

export function serializeSVG(element: Element): string {
  return new XMLSerializer().serializeToString(element).replace(FORBIDDEN, "");
}

/**
 * For a file. What browsers mean by the general names of typefaces is named: other programs often take wider ones, in which
 * the words collide.
 */
export function serializeSVGFile(svg: SVGSVGElement): string {
  for (const text of svg.querySelectorAll("[font-family]")) {
    const faces = text.getAttribute("font-family") ?? "";
    const named = faces
      .replace(/(?<=^|, )serif$/, "Times New Roman, serif")
      .replace(/(?<=^|, )sans-serif$/, "Arial, sans-serif");
    text.setAttribute("font-family", named);
  }
  return serializeSVG(svg);
}
