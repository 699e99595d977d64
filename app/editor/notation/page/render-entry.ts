/** Draws a text or a parsed tune into a page. The engraver is handed in. */
import type { TuneEngraver } from "../drawn-tune";
import type { EngraveOptions } from "../engrave/types";
import { calcLineWraps, type MeasuredSection, type WrapOptions } from "../line-wrap/calc-line-wraps";
import { parseTune } from "../parse";
import type { ParseOptions } from "../parser/text-parser";
import { chosenTunes, splitTuneBook } from "../tune-book";
import type { ParsedTune } from "../tune-record";
import { pageElement } from "./page-element";

/** What the entry asks of the score controller of one element. */
interface ScoreDrawer extends TuneEngraver {
  engraveABC(tune: ParsedTune, tuneNumber: number, lineOffset: number): void;
  getMeasureWidths(tune: ParsedTune): MeasuredSection[];
}

export interface Engraving {
  ScoreController: new (element: HTMLElement, options: EngraveOptions) => ScoreDrawer;
  /** The tablature descriptors of a tune, one for each staff. */
  preparePlugins(tune: ParsedTune, tuneNumber: number, options: RenderOptions): unknown[] | null;
}

/** One flat record for parser, line wrapping and engraver. */
export interface RenderOptions extends ParseOptions, EngraveOptions {
  /** Draw only this tune of the book, counted from 0. */
  startingTune?: number;
  /** Share the measures among lines by their width; needs `staffwidth`. */
  wrap?: WrapOptions;
  /** One entry for each staff. */
  tablature?: unknown[] & { warning_id?: unknown };
  warnings_id?: string | HTMLElement;
  viewportHorizontal?: boolean;
  scrollHorizontal?: boolean;
  viewportVertical?: boolean;
  /** Called before each tune is drawn. */
  afterParsing?(tune: ParsedTune, tuneNumber: number, abc: string): void;
}

/** The `highlight` of a listener hears of clicks. */
type EngraverParams = RenderOptions & { listener?: { highlight?: EngraveOptions["clickListener"] } };

type Target = string | HTMLElement;
/** "*" stands for no place on the page. */
export type RenderTarget = Target | readonly Target[];

type OnePlace<Result> = (
  element: HTMLElement | "*",
  tune: ParsedTune,
  tuneNumber: number,
  abc: string,
) => Result;

/** A place for each of `count` tunes. Several tunes in one element stand below each other. */
function findPlaces(target: RenderTarget, count: number): (HTMLElement | "*")[] {
  if (count === 0) return [];
  if (target === "*") return Array(count).fill("*");
  if (typeof target !== "string" && "length" in target) return target.slice(0, count).map(pageElement);
  const element = pageElement(target);
  if (count === 1) return [element];
  const places = Array.from({ length: count }, () => document.createElement("div"));
  element.replaceChildren(...places);
  return places;
}

function withHiddenElement<Result>(work: (element: HTMLElement) => Result): Result {
  const element = document.createElement("div");
  element.style.visibility = "hidden";
  document.body.append(element);
  try {
    return work(element);
  } finally {
    element.remove();
  }
}

/** Elements that are as wide as the window lets them be. */
const viewports = new Set<HTMLElement>();

function fitViewports(): void {
  for (const viewport of viewports) {
    if (viewport.isConnected) viewport.style.width = `${window.innerWidth - 2 * viewport.offsetLeft}px`;
    else viewports.delete(viewport);
  }
}

function followWindow(viewport: HTMLElement): void {
  if (viewports.size === 0) {
    window.addEventListener("resize", fitViewports);
    window.addEventListener("orientationchange", fitViewports);
  }
  viewports.add(viewport);
}

/** Empties the element; a scrolling or clipped one gets an inner block to draw into. */
function openCanvas(element: HTMLElement, options: RenderOptions): HTMLElement {
  element.replaceChildren();
  if (!options.viewportHorizontal && !options.viewportVertical) return element;
  const inner = document.createElement("div");
  inner.classList.add("ravix-inner");
  element.append(inner);
  if (options.viewportHorizontal) {
    element.style.overflowX = options.scrollHorizontal ? "auto" : "hidden";
    element.style.overflowY = "hidden";
    followWindow(element);
  } else {
    inner.classList.add("scroll-amount");
    element.style.overflowX = "hidden";
    element.style.overflowY = "auto";
  }
  return inner;
}

function mergeOptions(
  params: RenderOptions = {},
  { listener, ...engraverParams }: EngraverParams = {},
  renderParams: RenderOptions = {},
): RenderOptions {
  const options = { ...params };
  if (options.warnings_id && options.tablature) {
    options.tablature = Object.assign([...options.tablature], { warning_id: options.warnings_id });
  }
  const clicks = listener?.highlight && { clickListener: listener.highlight };
  return { ...options, ...engraverParams, ...clicks, ...renderParams };
}

export function createRenderEntry(engraving: Engraving) {
  const { ScoreController, preparePlugins } = engraving;

  function prepare(tune: ParsedTune, tuneNumber: number, abc: string, options: RenderOptions): void {
    if (options.tablature) tune.tablatures = preparePlugins(tune, tuneNumber, options) ?? undefined;
    options.afterParsing?.(tune, tuneNumber, abc);
  }

  function draw(element: HTMLElement, tune: ParsedTune, tuneNumber: number, options: RenderOptions): void {
    const canvas = openCanvas(element, options);
    const controller = new ScoreController(canvas, options);
    controller.engraveABC(tune, tuneNumber, 0);
    tune.engraver = controller;
    if (canvas !== element) element.style.width = `${canvas.clientWidth}px`;
    // Only what is wider than the viewport can move sideways in it.
    if (options.viewportHorizontal) canvas.style.width = "max-content";
  }

  /** Parses the tunes to draw and hands each to `work` with its place; answers with the results. */
  function renderEngine<Result>(
    work: OnePlace<Result>,
    target: RenderTarget,
    abc: string,
    params: RenderOptions = {},
  ): Result[] {
    const book = splitTuneBook(abc);
    const chosen = chosenTunes(book, params.startingTune);
    return findPlaces(target, chosen.length).map((place, tuneNumber) =>
      work(place, parseTune(book, chosen[tuneNumber] ?? 0, params), tuneNumber, abc),
    );
  }

  /** The tune with its measures shared among lines, and the options to draw it with. */
  function wrapTune(
    element: HTMLElement,
    tune: ParsedTune,
    tuneIndex: number,
    abc: string,
    options: RenderOptions,
  ): { tune: ParsedTune; options: RenderOptions } {
    const sections = new ScoreController(element, options).getMeasureWidths(tune);
    const { reParse, revisedParams, explanation } = calcLineWraps(tune, sections, options);
    const wrapped = reParse ? parseTune(splitTuneBook(abc), tuneIndex, revisedParams) : tune;
    wrapped.explanation = explanation;
    return { tune: wrapped, options: revisedParams };
  }

  function renderAbc(
    target: RenderTarget,
    abc: string,
    params?: RenderOptions,
    engraverParams?: EngraverParams,
    renderParams?: RenderOptions,
  ): ParsedTune[] {
    const options = mergeOptions(params, engraverParams, renderParams);
    const drawTune: OnePlace<ParsedTune> = (element, parsed, tuneNumber) => {
      if (element !== "*" && options.wrap && options.staffwidth) {
        const tuneIndex = tuneNumber + (options.startingTune ?? 0);
        const wrapped = wrapTune(element, parsed, tuneIndex, abc, options);
        prepare(wrapped.tune, tuneNumber, abc, wrapped.options);
        draw(element, wrapped.tune, tuneNumber, wrapped.options);
        return wrapped.tune;
      }
      prepare(parsed, tuneNumber, abc, options);
      if (element === "*") withHiddenElement((hidden) => draw(hidden, parsed, tuneNumber, options));
      else draw(element, parsed, tuneNumber, options);
      return parsed;
    };
    return renderEngine(drawTune, target, abc, options);
  }

  /** Draws a tune that is parsed already, such as one page of a long score. */
  function renderParsedForVelmora(
    element: HTMLElement,
    tune: ParsedTune,
    options: RenderOptions,
    source: string,
  ): ParsedTune[] {
    element.replaceChildren();
    prepare(tune, 0, source, options);
    const controller = new ScoreController(element, options);
    controller.engraveABC(tune, 0, 0);
    tune.engraver = controller;
    return [tune];
  }

  function tuneMetrics(abc: string, params?: RenderOptions): { sections: MeasuredSection[] }[] {
    const measure: OnePlace<{ sections: MeasuredSection[] }> = (_, tune) =>
      withHiddenElement((hidden) => ({
        sections: new ScoreController(hidden, params ?? {}).getMeasureWidths(tune),
      }));
    return renderEngine(measure, "*", abc, params);
  }

  return { renderEngine, renderAbc, renderParsedForVelmora, tuneMetrics };
}
