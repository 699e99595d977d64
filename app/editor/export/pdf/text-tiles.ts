/**
 * The texts of the score as pictures, since a PDF would need a font for every script. Each page gets transparent strips,
 * whose edges never meet a text.
 */
import { type ExportJob, el, Refusal } from "../../platform";
import { startSlices, yieldPlaybackTask } from "../../platform/work-slices";
import { serializeSVG } from "../score/svg-text";
import { type Extent, extentOf } from "../score/systems";

/** Pixels for each unit of the drawing, and across it. */
const FINEST = 3;
const MOST_ACROSS = 2048;
const MOST_PIXELS = 2_000_000;
/** Units that letters may reach beyond their box. */
const OVERHANG = 3;
const LONGEST_LOADING_MS = 15_000;

export interface Text extends Extent {
  /** With the groups around it. */
  readonly markup: string;
}

/** A strip of the page. */
export interface TextTile extends Extent {
  readonly width: number;
  /** A data address. */
  readonly picture: string;
}

/** From top to bottom. */
export async function collectTexts(svg: SVGSVGElement, check: () => void): Promise<Text[]> {
  const texts: Text[] = [];
  const slices = startSlices();
  for (const element of svg.querySelectorAll("text")) {
    const extent = extentOf(element);
    if (extent && extent.top < extent.bottom) {
      const markup = markupOf(element, svg);
      texts.push({ markup, top: extent.top - OVERHANG, bottom: extent.bottom + OVERHANG });
    }
    if (slices.isOver()) {
      await slices.rest();
      check();
    }
  }
  return texts.sort((one, other) => one.top - other.top);
}

function markupOf(text: Element, svg: SVGSVGElement): string {
  let copy = text.cloneNode(true) as Element;
  for (
    let parent = text.parentElement;
    parent && parent !== (svg as Element);
    parent = parent.parentElement
  ) {
    const wrapper = parent.cloneNode() as Element;
    wrapper.append(copy);
    copy = wrapper;
  }
  return serializeSVG(copy);
}

/** Draws the texts of one page after the other. */
export function createTextPainter(svg: SVGSVGElement, width: number, job: ExportJob) {
  const pixels = Math.min(FINEST, MOST_ACROSS / width);
  const across = Math.ceil(width * pixels);
  const surface = el("canvas");
  const context = surface.getContext("2d", { willReadFrequently: true });
  const root = svg.cloneNode() as SVGSVGElement;
  root.style.background = "transparent";

  return {
    /** `texts` are those that reach between `top` and `bottom`, from top to bottom. */
    async *paint(texts: readonly Text[], { top, bottom }: Extent): AsyncGenerator<TextTile> {
      if (texts.length === 0 || !context) return;
      const height = Math.ceil((bottom - top) * pixels);
      root.setAttribute("viewBox", `0 ${top} ${across / pixels} ${height / pixels}`);
      root.setAttribute("width", String(across));
      root.setAttribute("height", String(height));
      const content = texts.map(({ markup }) => markup).join("");
      const picture = await svgToImage(serializeSVG(root).replace(/\/>$/, () => `>${content}</svg>`));
      job.check();

      const toPixels = (text: Extent): Extent => ({
        top: Math.max(0, Math.floor((text.top - top) * pixels)),
        bottom: Math.min(height, Math.ceil((text.bottom - top) * pixels)),
      });
      for (const strip of strips(texts.map(toPixels), Math.floor(MOST_PIXELS / across))) {
        surface.width = across;
        surface.height = strip.bottom - strip.top;
        context.drawImage(picture, 0, -strip.top);
        yield {
          top: top + strip.top / pixels,
          bottom: top + strip.bottom / pixels,
          width: across / pixels,
          picture: surface.toDataURL("image/png"),
        };
        await yieldPlaybackTask();
        job.check();
      }
    },
    dispose() {
      surface.width = 1;
      surface.height = 1;
    },
  };
}

/** Texts whose heights overlap share a strip: no edge runs through a text, unless the strip would be too high. */
function strips(texts: readonly Extent[], highest: number): Extent[] {
  const shared: { top: number; bottom: number }[] = [];
  for (const { top, bottom } of texts) {
    const last = shared.at(-1);
    if (last && top <= last.bottom) last.bottom = Math.max(last.bottom, bottom);
    else if (top < bottom) shared.push({ top, bottom });
  }
  return shared.flatMap(({ top, bottom }) =>
    Array.from({ length: Math.ceil((bottom - top) / highest) }, (_, index) => ({
      top: top + index * highest,
      bottom: Math.min(bottom, top + (index + 1) * highest),
    })),
  );
}

/** `markup` is a whole drawing with its size. */
export async function svgToImage(markup: string): Promise<HTMLImageElement> {
  const image = new Image();
  const address = URL.createObjectURL(new Blob([markup], { type: "image/svg+xml" }));
  let timer: ReturnType<typeof setTimeout> | undefined;
  try {
    await new Promise((resolve, reject) => {
      image.onload = resolve;
      image.onerror = () => reject(new Refusal("Cannot rasterize SVG text"));
      timer = setTimeout(() => {
        image.src = "";
        reject(new Refusal("SVG text rasterization timed out"));
      }, LONGEST_LOADING_MS);
      image.src = address;
    });
    return image;
  } finally {
    clearTimeout(timer);
    URL.revokeObjectURL(address);
  }
}
