/** Engraves a parsed tune into an element of a page. The order of the stages is known here alone. */
import { isMusicLine } from "../elements";
import { connectLines } from "../line-wrap/connect-lines";
import { shareBars } from "../line-wrap/share-bars";
import { splitRests } from "../line-wrap/split-rests";
import type { ParsedTune } from "../tune-record";
import { NotationBuilder } from "./assemble/builder";
import { SPACE } from "./constants";
import { splitSvgPerLine } from "./draw/split-lines";
import { paintTune } from "./draw/tune";
import type { ScoreElement } from "./elements/element";
import { SystemElement } from "./elements/system";
import { layOutSystem } from "./layout/horizontal";
import { partLongLines } from "./layout/long-lines";
import { type DrawingContext, PaperRenderer } from "./renderer";
import { analyzePlace, classesOf } from "./select/class-analysis";
import { clearSelection, type SelectionHost, selectableIndexOf, wireSelection } from "./select/pointer";
import { elementsInRange, indexByRange, type RangeIndex } from "./select/range-highlight";
import type { Selectable } from "./select/selectables";
import { ClassNamer } from "./svg/classes";
import { FontResolver, TextMeasurer } from "./svg/text";
import { tablatureRegistry } from "./tablature/registry";
import { InlineTextBlock, SeparatorBlock, SubtitleBlock } from "./text/between";
import { FooterTextBlock } from "./text/footer";
import { HeaderTextBlock } from "./text/header";
import { TextBlock } from "./text/rows";
import type { TextPage } from "./text/text-page";
import type { ClickListener, EngraveOptions, TimeBasedLayout } from "./types";

/**
 * These widths are pixels on the finished page. `setupTune` divides them by the scale: a printed
 * staff is 680 / 0.75, about 907 units wide in the drawing.
 */
const SCREEN_STAFF_WIDTH = 740;
const PRINT_STAFF_WIDTH = 680;
const PRINT_SCALE = 0.75;
/** Pixels of a point, for staff widths that a tune gives. */
const POINT = 1.33;

/**
 * `total` is the sum of `measureWidths`. `addMeasures` raises both together, across the lines of
 * the section.
 */
export interface MeasureSection {
  /** x where the music of the section's last line starts. */
  left: number;
  /**
   * Distances from bar line to bar line. The first of each line is measured from where its music
   * starts.
   */
  measureWidths: number[];
  total: number;
}

/**
 * Holds the options for its whole life and the state of the tune at hand beside them. A tune
 * passes through `setupTune`, `constructTuneElements`, `layOutSystem` and `paintTune` in that
 * order: each stage reads what the one before left on the tune, the renderer or this object.
 * Selection then works on the systems and selectables that the painting returned.
 */
export class ScoreController implements DrawingContext, SelectionHost {
  readonly oneSvgPerLine: boolean;
  readonly selectionColor?: string;
  readonly dragColor?: string;
  readonly dragging: boolean;
  readonly selectTypes?: boolean | string[];
  readonly responsive?: "resize";
  readonly timeBasedLayout?: TimeBasedLayout;
  readonly expandToWidest: boolean;
  readonly partLongLines: boolean;
  readonly scale?: number;
  readonly staffwidthScreen: number;
  readonly staffwidthPrint: number;
  readonly jazzchords: boolean;
  readonly germanAlphabet: boolean;
  readonly lineThickness?: number;
  /** Once a tune asks for it, the later tunes of the same call follow. */
  accentAbove: boolean;

  /**
   * Comes to 30 pixels for a spacing unit and is handed to the layout of each tune.
   */
  readonly space = 3 * SPACE;
  readonly classes: ClassNamer;
  readonly listeners: ClickListener[] = [];
  readonly renderer: PaperRenderer;

  /** Of the tune at hand: the staff width in units of the unscaled drawing, and its fonts. */
  width = 0;
  getFontAndAttr: FontResolver;
  getTextSize: TextMeasurer;
  engraver?: NotationBuilder;

  /**
   * Also filled for a page that is laid out but not painted. The index behind `rangeHighlight` is
   * built from it.
   */
  staffgroups: SystemElement[] = [];
  selectables: Selectable[] = [];
  svgs: SVGSVGElement[] = [];

  selected: Selectable["absEl"][] = [];
  dragTarget?: Selectable;
  /**
   * -1 stands for no element, as do the coordinates of -1 in `dragMouseStart`.
   */
  dragIndex = -1;
  dragMouseStart = { x: -1, y: -1 };
  /** Whole steps, positive downwards. */
  dragYStep = 0;
  dragMechanism?: "mouse" | "keyboard";
  /** Built when the first range is to be shown. */
  private ranges?: RangeIndex;

  constructor(
    readonly target: HTMLElement,
    options: EngraveOptions = {},
  ) {
    this.oneSvgPerLine = Boolean(options.oneSvgPerLine);
    this.selectionColor = options.selectionColor;
    this.dragColor = options.dragColor ?? options.selectionColor;
    this.dragging = Boolean(options.dragging);
    this.selectTypes = options.selectTypes;
    this.responsive = options.responsive;
    this.timeBasedLayout = options.timeBasedLayout;
    this.expandToWidest = Boolean(options.expandToWidest);
    this.partLongLines = Boolean(options.partLongLines);
    const scale = Number(options.scale);
    // A missing or unreadable scale becomes NaN, which fails the comparison just as 0.1 and
    // smaller numbers do. Undefined then leaves the choice to `setupTune`.
    this.scale = scale > 0.1 ? scale : undefined;
    // A width of 0 counts as not given, for the screen as for print.
    this.staffwidthScreen = options.staffwidth || SCREEN_STAFF_WIDTH;
    this.staffwidthPrint = options.staffwidth || PRINT_STAFF_WIDTH;
    this.jazzchords = Boolean(options.jazzchords);
    this.accentAbove = Boolean(options.accentAbove);
    this.germanAlphabet = Boolean(options.germanAlphabet);
    this.lineThickness = options.lineThickness;
    this.classes = new ClassNamer(Boolean(options.add_classes));
    if (options.clickListener) this.addSelectListener(options.clickListener);

    // The renderer takes this object as its context, so the options and `classes` are set first.
    this.renderer = new PaperRenderer(target, this);
    this.renderer.setPaddingOverride(options);
    this.renderer.showDebug = options.showDebug;
    this.renderer.foregroundColor = options.foregroundColor ?? "currentColor";
    this.renderer.ariaLabel = options.ariaLabel;
    this.renderer.minPadding = options.minPadding ?? 0;
    // Fonts without any formatting, which stand in until `setupTune` makes new ones for the tune.
    this.getFontAndAttr = new FontResolver({}, this.classes);
    this.getTextSize = new TextMeasurer(this.getFontAndAttr, this.renderer.paper);
    this.reset();
  }

  reset(): void {
    this.selected = [];
    this.staffgroups = [];
    this.ranges = undefined;
    this.engraver = undefined;
    this.renderer.reset();
    this.dragTarget = undefined;
    this.dragIndex = -1;
    this.dragMouseStart = { x: -1, y: -1 };
    this.dragYStep = 0;
    // Set again after the renderer's own reset, so that the option holds for each call.
    if (this.lineThickness) this.renderer.setLineThickness(this.lineThickness);
  }

  /**
   * Resets once for the whole call. Each tune gets the same number and line offset, and
   * `staffgroups` is replaced with each of them.
   */
  engraveABC(tunes: ParsedTune | ParsedTune[], tuneNumber = 0, lineOffset = 0): void {
    this.reset();
    for (const tune of Array.isArray(tunes) ? tunes : [tunes]) {
      this.engraveTune(tune, tuneNumber, lineOffset);
    }
  }

  engraveTune(tune: ParsedTune, tuneNumber: number, lineOffset: number): void {
    const { renderer } = this;
    // Has to come first: it makes the builder and sets `this.width`, both of which the next stages
    // use.
    const scale = this.setupTune(tune, tuneNumber);
    // The result is stored on the tune, so the caller's record changes. Sharing bars comes before
    // splitting rests, and lines that hold no music pass through as they are.
    tune.lines = shareBars(tune.lines).map((line) =>
      isMusicLine(line) ? splitRests(line, tune.barNumbers) : line,
    );
    this.constructTuneElements(tune);
    const maxWidth = layOutSystem(
      renderer,
      tune,
      this.width,
      this.space,
      this.expandToWidest,
      this.timeBasedLayout,
      this.partLongLines,
    );
    // A true result means that lines were parted, and everything starts over with the changed
    // tune. `setupTune` works out the width afresh, so the scale isn't applied to it twice. The
    // repetition ends when `partTune` returns false.
    if (this.partLongLines && this.partTune(tune)) {
      // Voices go on from line to line, so that all lines are built anew.
      this.engraveTune(tune, tuneNumber, lineOffset);
      return;
    }
    // Such a page is laid out but not drawn. Its systems can be read from `staffgroups`, and
    // nothing is attached or wired for selection.
    if (tune.page && !tune.page.wordSize) {
      this.staffgroups = systemsOf(tune);
      return;
    }
    // The page is as wide as its widest line, whether or not the others follow.
    if (maxWidth > this.width + 1) this.widenTexts(tune, maxWidth);
    tablatureRegistry.layoutTablatures(renderer, tune);

    const painted = paintTune(renderer, this.classes, tune, {
      maxWidth,
      scale,
      responsive: this.responsive,
      selectTypes: this.selectTypes,
      tuneNumber,
      lineOffset,
    });
    this.staffgroups = painted.staffgroups;
    this.selectables = painted.selectables;
    // The whole drawing enters the page at once, so that the page lays it out once.
    renderer.paper.attach();
    // A list in either case, so that `wireSelection` treats one drawing and many alike.
    this.svgs = this.oneSvgPerLine
      ? splitSvgPerLine(renderer, tune.metaText.title, this.responsive, scale)
      : [renderer.paper.svg];
    wireSelection(this, this.svgs);
  }

  /** Widths of the measures, from a layout that isn't drawn. One section for each run of music lines. */
  getMeasureWidths(tune: ParsedTune): MeasureSection[] {
    // The tune is built anew and gets new staff groups and texts on the way. Unlike in
    // `engraveTune`, bars aren't shared and rests aren't split first, and the layout is asked for
    // a width of 0.
    this.reset();
    this.setupTune(tune, 0);
    this.constructTuneElements(tune);
    layOutSystem(this.renderer, tune, 0, this.space, false, this.timeBasedLayout);

    const sections: MeasureSection[] = [];
    let section: MeasureSection | undefined;
    for (const line of tune.lines) {
      if (!isMusicLine(line)) {
        // A line of text or a separator ends the run, so the next music line opens a section of
        // its own.
        section = undefined;
        continue;
      }
      if (!section) {
        section = { left: 0, measureWidths: [], total: 0 };
        sections.push(section);
      }
      if (line.staffGroup instanceof SystemElement) {
        // The first voice stands for the system, and one without voices adds nothing.
        addMeasures(section, line.staffGroup.voices[0]?.children ?? []);
      }
    }
    return sections;
  }

  /** Prepares builder, fonts and page for a tune. The result is the scale that the tune is drawn at. */
  setupTune(tune: ParsedTune, tuneNumber: number): number {
    const { renderer, classes } = this;
    const { formatting } = tune;
    this.getFontAndAttr = new FontResolver(formatting, classes);
    this.getTextSize = new TextMeasurer(this.getFontAndAttr, renderer.paper);
    classes.reset();
    // Written back to the controller, so a tune that says nothing takes the value of the one
    // before it.
    this.accentAbove = formatting.accentAbove ?? this.accentAbove;
    renderer.newTune(tune);

    this.engraver = new NotationBuilder(this.getTextSize, tuneNumber, {
      bagpipes: formatting.bagpipes,
      flatbeams: formatting.flatbeams,
      graceSlurs: formatting.graceSlurs !== false,
      percmap: formatting.percmap,
      jazzchords: formatting.jazzchords ?? this.jazzchords,
      accentAbove: this.accentAbove,
      germanAlphabet: this.germanAlphabet,
    });
    // The spacing is read after `newTune`, which has been given this tune.
    this.engraver.setStemHeight(renderer.spacing.stemHeight);

    const { isPrint } = renderer;
    const staffWidth = isPrint ? this.staffwidthPrint : this.staffwidthScreen;
    // A width of 500 points gives 665 pixels. With 0 or nothing the controller's own width for
    // screen or print applies.
    this.width = formatting.staffwidth ? POINT * formatting.staffwidth : staffWidth;
    // The tune's scale goes before the controller's. A drawing that resizes with the page ignores
    // both and takes the default, 0.75 for print and 1 otherwise.
    const asked = this.responsive === "resize" ? undefined : formatting.scale || this.scale;
    const scale = asked ?? (isPrint ? PRINT_SCALE : 1);
    this.adjustNonScaledItems(scale);
    return scale;
  }

  adjustNonScaledItems(scale: number): void {
    // A smaller scale leaves more room in the drawing: 740 pixels at 0.5 are 1480 units. This must
    // run once for each width that is set, as a second call would divide again.
    this.width /= scale;
    this.renderer.adjustNonScaledItems(scale);
  }

  constructTuneElements(tune: ParsedTune): void {
    const { renderer, engraver } = this;
    const page = this.textPage(this.width);
    // A tune that isn't divided into pages is first and last at once, so it has both header and
    // footer.
    const { isFirst, isLast } = tune.page ?? { isFirst: true, isLast: true };
    tune.topText = isFirst ? headerOf(tune, page) : undefined;

    tune.lines = connectLines(tune.lines);
    let tempo = isFirst ? tune.metaText.tempo : undefined;
    // Tells whether a subtitle gets a block of its own. Later pages have no header to hold it, so
    // there it is true from the start.
    let belowHeader = !isFirst;
    for (const line of tune.lines) {
      if (isMusicLine(line)) {
        line.staffGroup = engraver?.createABCLine(line.staff, tempo);
        // The first music line takes the tempo of the header, and clearing it keeps the later
        // lines from repeating it.
        tempo = undefined;
        belowHeader = true;
      } else if ("subtitle" in line) {
        // Those in front of everything else stand in the header.
        const block = new SubtitleBlock(renderer.spacing.subtitle, tune.formatting, line.subtitle, page);
        line.nonMusic = belowHeader ? block : undefined;
      } else if ("text" in line) {
        line.nonMusic = new InlineTextBlock(line.text, line.vskip ?? 0, page);
        belowHeader = true;
      } else {
        const { spaceAbove, lineLength, spaceBelow } = line.separator;
        // A separator of length 0 or without one draws nothing, but still ends the header for the
        // subtitles that follow.
        line.nonMusic = lineLength ? new SeparatorBlock(spaceAbove, lineLength, spaceBelow) : undefined;
        belowHeader = true;
      }
    }
    tune.bottomText = isLast ? new FooterTextBlock(tune.metaText, page) : undefined;
  }

  /** The selectable element that a node of the page belongs to, and its place in the score. */
  findSelectableElement(node: unknown) {
    // An index outside the list finds no element, and the result is then undefined.
    const index = selectableIndexOf(this, node);
    const element = this.selectables[index];
    return element && { classes: classesOf(element), analysis: analyzePlace(element), index, element };
  }

  /** Selects the elements that are written between two places of the text. */
  rangeHighlight(start: number, end: number): void {
    // `reset` drops this index together with the systems it was built from. It must not outlive
    // them, or the elements of an earlier drawing would be highlighted.
    this.ranges ??= indexByRange(this.staffgroups);
    // Clears before `selected` is replaced, while the old selection can still be reached.
    clearSelection(this);
    this.selected = elementsInRange(this.ranges, start, end);
    for (const element of this.selected) element.highlight(undefined, this.selectionColor);
  }

  addSelectListener(listener: ClickListener): void {
    this.listeners.push(listener);
  }

  /** The drawn box of a selectable element in whole pixels, read once. */
  getDim(selectable: Selectable): NonNullable<Selectable["dim"]> {
    // The edges are rounded from their sums, not from rounded parts: x 10.4 with a width of 5.3
    // gives left 10 and right 16. The box is kept on the selectable, so a change of the drawing
    // afterwards doesn't show in it.
    if (!selectable.dim) {
      const { x, y, width, height } = selectable.svgEl.getBBox();
      selectable.dim = {
        left: Math.round(x),
        top: Math.round(y),
        right: Math.round(x + width),
        bottom: Math.round(y + height),
      };
    }
    return selectable.dim;
  }

  /**
   * Without a builder there is nothing to part. The lines that are built here get no tempo, unlike
   * the first music line in `constructTuneElements`.
   */
  private partTune(tune: ParsedTune): boolean {
    const { renderer, width, engraver } = this;
    return (
      engraver !== undefined &&
      partLongLines(renderer, tune, width, (line) => engraver.createABCLine(line.staff))
    );
  }

  /**
   * The width is a parameter because `widenTexts` needs a page as wide as the widest line, while
   * `constructTuneElements` passes the staff width.
   */
  private textPage(width: number): TextPage {
    const { padding, isPrint, spacing } = this.renderer;
    return {
      width,
      paddingLeft: padding.left,
      isPrint,
      spacing,
      measurer: this.getTextSize,
      addClasses: this.classes.shouldAddClasses,
    };
  }

  /** Centres the texts over the widest line. */
  private widenTexts(tune: ParsedTune, maxWidth: number): void {
    // The header is made again for the new width, whereas the blocks between the lines keep their
    // rows and have them moved.
    if (tune.topText) tune.topText = headerOf(tune, this.textPage(maxWidth));
    // Rows count from the edge of the page, so the padding is added: a width of 900 with 15 of
    // padding has its centre at 465.
    const center = maxWidth / 2 + this.renderer.padding.left;
    for (const line of tune.lines) {
      if (isMusicLine(line) || !(line.nonMusic instanceof TextBlock)) continue;
      // Subtitles are centred unless the tune sets titles on the left, and a text is when it is a
      // list. Other blocks keep their place.
      const isCentred =
        "subtitle" in line ? !tune.formatting.titleleft : "text" in line && Array.isArray(line.text);
      if (!isCentred) continue;
      for (const row of line.nonMusic.rows) if ("left" in row) row.left = center;
    }
  }
}

/**
 * Lines without music or without a built system give an empty list, which `flatMap` drops.
 */
const systemsOf = ({ lines }: ParsedTune): SystemElement[] =>
  lines.flatMap((line) =>
    isMusicLine(line) && line.staffGroup instanceof SystemElement ? line.staffGroup : [],
  );

function headerOf(tune: ParsedTune, page: TextPage): HeaderTextBlock {
  return new HeaderTextBlock(tune.metaText, tune.metaTextInfo, tune.formatting, tune.lines, page);
}

function addMeasures(section: MeasureSection, elements: readonly ScoreElement[]): void {
  // Clef and key signature in front aren't counted. A time signature is, so the first measure
  // begins at it where there is one.
  const first = elements.findIndex(
    ({ type }) => type !== "staff-extra clef" && type !== "staff-extra key-signature",
  );
  // A line with nothing but clef and key leaves the section as it was.
  if (first < 0) return;
  let start = elements[first]?.x ?? 0;
  section.left = start;
  for (const element of elements.slice(first)) {
    if (element.type !== "bar") continue;
    // With music from 60 and bar lines at 160 and 250 the widths are 100 and 90, and the total
    // grows by 190. A line that opens with a bar line gets a first width of 0, and what follows
    // the last bar line isn't counted.
    section.measureWidths.push(element.x - start);
    section.total += element.x - start;
    start = element.x;
  }
}
