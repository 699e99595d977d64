/** The tablature of one string instrument in one tune, and the shape of its staff. */
import type { MusicLine } from "../../elements";
import type { ParsedTune } from "../../tune-record";
import type { RelativeElement } from "../elements/element";
import type { PaperRenderer } from "../renderer";
import { type StringInstrument, StringLayout } from "./string-layout";
import { addTabStaves } from "./tab-staff";
import type { TabParams, TabPlugin, TabType } from "./tab-types";

/** Steps between two string lines. */
const LINE_PITCH = 3;

export class StringTab implements TabPlugin, StringInstrument {
  // All fields are set by `init`, which callers may extend.
  tune!: ParsedTune;
  tuneNumber = 0;
  params!: TabParams;
  inError = false;
  error?: string;
  readonly linePitch = LINE_PITCH;
  /** Strings of the drawn staff: those of the tab type, also under another tuning. */
  nbLines = 0;
  isTabBig = false;
  tabSymbolOffset = 0;
  soundsOctaveLower = false;
  capo?: number | string;
  hideTabSymbol = false;
  tablature!: TabStaffElement;
  tuning: readonly string[] = [];
  semantics!: StringLayout;

  init(tune: ParsedTune, tuneNumber: number, params: TabParams, tabType: TabType): void {
    this.tune = tune;
    this.tuneNumber = tuneNumber;
    this.params = params;
    this.nbLines = tabType.defaultTuning.length;
    this.isTabBig = tabType.isTabBig;
    this.tabSymbolOffset = tabType.tabSymbolOffset;
    this.soundsOctaveLower = tabType.soundsOctaveLower;
    this.capo = params.capo;
    this.hideTabSymbol = Boolean(params.hideTabSymbol);
    this.tablature = new TabStaffElement(this.nbLines, LINE_PITCH);
    this.tuning = params.tuning ?? tabType.defaultTuning;
    this.semantics = new StringLayout(this);
  }

  /** After a problem the instrument draws nothing more in this tune. */
  setError(message: string): void {
    if (!message) return;
    this.error = message;
    this.inError = true;
    addWarning(this.tune, message);
  }

  render(renderer: PaperRenderer, line: MusicLine, staffIndex: number): void {
    if (!this.inError && !this.tablature.bypass(line, staffIndex))
      addTabStaves(this, renderer, line, staffIndex);
  }
}

export function addWarning(tune: ParsedTune, message: string): void {
  tune.warnings = [...(tune.warnings ?? []), message];
}

export class TabStaffElement {
  readonly verticalSize: number;
  readonly bar: { pitch: number; pitch2: number; height: number };

  constructor(
    readonly numLines: number,
    readonly lineSpace: number,
  ) {
    this.verticalSize = numLines * lineSpace;
    this.bar = { pitch: 3, pitch2: this.verticalSize, height: 5 };
  }

  /** Percussion has no frets. */
  bypass({ staff }: MusicLine, staffIndex: number): boolean {
    return staff[staffIndex]?.clef.type === "perc";
  }

  /**
   * Fits the copy of a bar's piece to the tablature staff. Repeat dots come in pairs: `isFirstDot` tells which one is
   * next, and so does the answer.
   */
  setRelative(piece: RelativeElement, copy: RelativeElement, isFirstDot: boolean): boolean {
    if (piece.type === "bar") {
      copy.pitch = this.bar.pitch;
      copy.pitch2 = this.bar.pitch2;
    } else if (piece.type === "symbol" && piece.name === "dots.dot") {
      copy.pitch = this.bar.pitch2 / 2 + (isFirstDot ? 0 : this.lineSpace);
      return !isFirstDot;
    }
    return isFirstDot;
  }
}
