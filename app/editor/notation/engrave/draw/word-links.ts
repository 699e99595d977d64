/** Draws what joins the words of a verse: hyphens between syllables, and lines under the notes that hold one. */
import type { LyricEntry } from "../../elements";
import type { RelativeElement, ScoreElement } from "../elements/element";
import type { VoiceColumn } from "../elements/system";
import type { PaperRenderer } from "../renderer";
import { round2 } from "../svg/path";
import { paintPath } from "./primitives";

/** Pixels beside a syllable, and from hyphen to hyphen in a wide gap. */
const GAP = 2;
const HYPHEN_DISTANCE = 80;
/** Parts of the font size; heights count from the baseline. */
const HYPHEN = { length: 0.32, thickness: 0.09, height: 0.3 };
const LINE_THICKNESS = 0.06;
/** As the lines of a text are drawn. */
const LINE_HEIGHT = 1.2;

/** The last syllable of a verse, as long as the next one is to be joined to it. */
interface OpenSyllable {
  divider: LyricEntry["divider"];
  /** Pixels. Absent while the syllable comes from the line before and no note of this line has held it. */
  end?: number;
  /** Where the last note ends that holds it. */
  heldTo?: number;
}

export function paintWordLinks(renderer: PaperRenderer, voice: VoiceColumn): void {
  const words = voice.children.map(wordsOf).find(Boolean);
  if (!words?.dim) return;
  const { dim } = words;
  const { size } = dim.font;
  const open: (OpenSyllable | undefined)[] = voice.openWords.map((divider) => ({ divider }));
  let path = "";

  /** Without the divider, which was measured with the syllable. */
  const lineWidth = ({ w, lineWidths }: RelativeElement, verse: number, divider: LyricEntry["divider"]) => {
    const width = lineWidths?.[verse];
    if (width === undefined || divider === " ") return width ?? w;
    return width - renderer.paper.getTextSize(divider, dim.attr).width;
  };

  /** `next` is where the next syllable begins; the last one of a line has none. */
  const close = (verse: number, next?: number) => {
    const { divider, end, heldTo } = open[verse] ?? {};
    open[verse] = undefined;
    if (end === undefined) return;
    const baseline = renderer.calcY(words.pitch ?? 0) + size * (1 + LINE_HEIGHT * verse);
    if (divider === "_") {
      const right = Math.min(heldTo ?? end, (next ?? Infinity) - GAP);
      if (right > end + 2 * GAP) path += bar(end + GAP, right, baseline, size * LINE_THICKNESS);
    } else if (divider === "-") {
      const length = size * HYPHEN.length;
      for (const x of hyphens(end, next ?? Math.max(heldTo ?? 0, end + length + 2 * GAP)))
        path += bar(x - length / 2, x + length / 2, baseline - size * HYPHEN.height, size * HYPHEN.thickness);
    }
  };

  for (const note of voice.children) {
    if (note.abcelem.el_type !== "note") continue;
    for (const [verse, { syllable, divider }] of (note.abcelem.lyric ?? []).entries()) {
      const before = open[verse];
      if (!syllable) {
        if (before) hold(before, note);
        continue;
      }
      if (!before && divider === " ") continue;
      const text = wordsOf(note);
      const center = text?.x ?? note.x;
      const half = (text ? lineWidth(text, verse, divider) : 0) / 2;
      close(verse, center - half);
      if (divider !== " ") open[verse] = { divider, end: center + half };
    }
  }
  for (const verse of open.keys()) close(verse);
  if (!path) return;
  const klass = renderer.controller.classes.generate("lyric");
  paintPath(renderer, { path, stroke: "none", fill: renderer.foregroundColor, klass });
}

function wordsOf({ children }: ScoreElement): RelativeElement | undefined {
  return children.find((piece): piece is RelativeElement => piece.type === "lyric");
}

function hold(syllable: OpenSyllable, { x, w }: ScoreElement): void {
  syllable.end ??= x - GAP;
  syllable.heldTo = x + w;
}

/** The middle of each hyphen in a gap. */
function hyphens(from: number, to: number): number[] {
  const count = Math.max(1, Math.floor((to - from) / HYPHEN_DISTANCE));
  return Array.from({ length: count }, (_, index) => from + ((to - from) * (index + 0.5)) / count);
}

function bar(left: number, right: number, top: number, thickness: number): string {
  const [from, to, y, height] = [left, right, top, thickness].map(round2);
  return `M${from} ${y}H${to}v${height}H${from}z`;
}
