/** Texts: their fonts, their nodes, and their sizes. */
import { type ElementFonts, type FontRecord, STAFF_FONTS } from "../../elements";
import type { FontName, Formatting } from "../../tune-record";
import type { FontAttributes, Measurer, ResolvedFont, TextAttributes, TextSize } from "../types";
import type { ClassNamer } from "./classes";
import type { Attributes, SvgSurface } from "./surface";

export const SVG_NS = "http://www.w3.org/2000/svg";

/** Parts the root, quality and bass of a jazz chord. */
const CHORD_SEPARATOR = "\u0003";
const SMALL = "font-size:0.7em";

/** One `tspan` for each line of the content. */
export function buildText(
  document: Document,
  content: string | number,
  attributes: Attributes,
): SVGTextElement {
  const node = document.createElementNS(SVG_NS, "text");
  node.setAttribute("stroke", "none");
  for (const name in attributes) {
    const value = attributes[name];
    if (value !== undefined && value !== null) node.setAttribute(name, String(value));
  }
  const x = String(attributes.x ?? 0);
  String(content)
    // A line without letters would take no room.
    .replace(/^ *\n/gm, "\u00a0\n")
    .split("\n")
    .forEach((line, index) => {
      const span = appendSpan(node, { x, dy: index > 0 ? "1.2em" : undefined });
      if (!line.includes(CHORD_SEPARATOR)) {
        span.textContent = line;
        return;
      }
      const [root = "", raised = "", lowered = ""] = line.split(CHORD_SEPARATOR);
      span.textContent = root;
      if (raised) appendSpan(span, { dy: "-0.3em", style: SMALL }).textContent = raised;
      if (lowered) appendSpan(span, { dy: raised ? "0.4em" : "0.1em", style: SMALL }).textContent = lowered;
    });
  return node;
}

function appendSpan(parent: Element, attributes: Record<string, string | undefined>): SVGTSpanElement {
  const span = parent.ownerDocument.createElementNS(SVG_NS, "tspan");
  for (const [name, value] of Object.entries(attributes)) {
    if (value !== undefined) span.setAttribute(name, value);
  }
  parent.append(span);
  return span;
}

/** The attributes that decide the size of a text. */
export type TextFont = Omit<TextAttributes, "class">;

const SIZE_LIMIT = 20_000;
const knownSizes = new Map<string, TextSize>();

const measuringSvgs = new WeakMap<Document, SVGSVGElement>();

export function measureText(document: Document, content: string | number, font: TextFont): TextSize {
  const text = String(content);
  if (text.trim() === "") return { width: 0, height: 0 };
  const key = `${font["font-size"]} ${font["font-weight"]} ${font["font-style"]} ${font["font-family"]}|${text}`;
  let size = knownSizes.get(key);
  if (!size) {
    size = boxOf(document, text, font) ?? { width: font["font-size"] / 2, height: font["font-size"] + 2 };
    if (knownSizes.size >= SIZE_LIMIT) knownSizes.clear();
    knownSizes.set(key, size);
  }
  return size;
}

/** The drawn size of a text; nothing where the page can't lay out texts. */
function boxOf(document: Document, text: string, font: TextFont): TextSize | undefined {
  const svg = measuringSvg(document);
  const node = buildText(document, text, {
    "font-size": font["font-size"],
    "font-style": font["font-style"],
    "font-family": font["font-family"],
    "font-weight": font["font-weight"],
  });
  svg.replaceChildren(node);
  try {
    const { width, height } = node.getBBox();
    if (!height) return undefined;
    const lineWidths = Array.from(node.children, (line) => (line as SVGTSpanElement).getComputedTextLength());
    return { width, height, lineWidths };
  } catch {
    return undefined;
  } finally {
    node.remove();
  }
}

/**
 * Outside the body, whose zoom would change the sizes, and small: in a large drawing each measuring would
 * lay out all of it.
 */
function measuringSvg(document: Document): SVGSVGElement {
  let svg = measuringSvgs.get(document);
  if (!svg?.isConnected) {
    svg = document.createElementNS(SVG_NS, "svg");
    svg.setAttribute("aria-hidden", "true");
    // The language of the page would choose the typeface, and sizes are kept when it changes.
    svg.setAttribute("lang", "");
    svg.setAttribute(
      "style",
      "display: block !important; height: 1px; width: 1px; position: absolute; top: 0; visibility: hidden;",
    );
    document.documentElement.append(svg);
    measuringSvgs.set(document, svg);
  }
  return svg;
}

/** Shows in the drawing that the tune lacks a font. */
const MISSING_FONT = {
  face: "Arial",
  size: 16,
  decoration: "underline",
  style: "normal",
  weight: "normal",
  box: false,
};

/** Many computers have no "Times" or "Helvetica". Without a hint some browsers draw both alike. */
function withFallback(family: string): string {
  if (/\b(?:serif|monospace)$/i.test(family)) return family;
  if (/courier|mono/i.test(family)) return `${family}, monospace`;
  return `${family}, ${/helvetica|arial|sans/i.test(family) ? "sans-serif" : "serif"}`;
}

/** The fonts of one tune as SVG attributes. */
export class FontResolver {
  private readonly formatting: Formatting;

  constructor(
    formatting: Formatting,
    private readonly classes: ClassNamer,
  ) {
    // Staves change fonts while the tune is built; the tune itself keeps its own.
    this.formatting = { ...formatting };
  }

  calc(font: FontName | FontRecord, kind: string): FontAttributes {
    const resolved = this.resolve(font);
    return { font: resolved, attr: this.attributes(resolved, this.classes.generate(kind)) };
  }

  /** Pixels in place of points. */
  resolve(name: FontName | FontRecord): ResolvedFont {
    const record = typeof name === "string" ? this.formatting[name] : name;
    const font = record ? { ...record, size: Math.round((record.size * 4) / 3) } : MISSING_FONT;
    return { ...font, padding: font.size * (this.formatting.fontboxpadding ?? 0.1) };
  }

  attributes(font: ResolvedFont, klass: string): TextAttributes {
    return {
      "font-size": font.size,
      "font-style": font.style,
      "font-family": withFallback(this.getFamily(font.face)),
      "font-weight": font.weight,
      "text-decoration": font.decoration,
      class: klass,
    };
  }

  updateFonts(fonts: ElementFonts): void {
    for (const name of STAFF_FONTS) {
      const font = fonts[name];
      if (font) this.formatting[name] = font;
    }
  }

  /** The face without the quotes around it. */
  getFamily(face: string): string {
    return /^"(.*)"$/s.exec(face)?.[1] ?? face;
  }
}

/** Measures texts in the fonts of one tune. */
export class TextMeasurer implements Measurer {
  constructor(
    private readonly fonts: FontResolver,
    private readonly paper: SvgSurface,
  ) {}

  attr(font: FontName | FontRecord, kind: string): FontAttributes {
    return this.fonts.calc(font, kind);
  }

  calc(text: string | number, font: FontName | FontRecord): TextSize {
    const resolved = this.fonts.resolve(font);
    const size = this.paper.getTextSize(text, this.fonts.attributes(resolved, ""));
    // The pieces of a rich text, which name their font by a record, are drawn without frames.
    if (!resolved.box || typeof font !== "string") return size;
    const frame = 4 * resolved.padding;
    return { ...size, width: size.width + frame, height: size.height + frame };
  }

  baselineToCenter(text: string, font: FontName, line: number, lineCount: number): number {
    return 0.5 * this.calc(text, font).height + (lineCount - line - 2) * this.fonts.resolve(font).size;
  }

  updateFonts(fonts: ElementFonts): void {
    this.fonts.updateFonts(fonts);
  }
}
