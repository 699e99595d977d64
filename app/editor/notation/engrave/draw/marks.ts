/** Draws what lies beside the notes: beams, braces, hairpins, dynamics, endings, curves and tuplets. */
import { BOTTOM_LINE, STEP, TOP_LINE } from "../constants";
import type { BeamElem } from "../elements/beam";
import { lowestHead, type RelativeElement, type ScoreElement } from "../elements/element";
import type {
  BraceMark,
  CrescendoElem,
  DynamicDecoration,
  EndingElem,
  GlissandoElem,
  TrillElem,
  TripletElem,
} from "../elements/marks";
import { END_OFFSET, START_OFFSET, type TieElem } from "../elements/tie";
import { GlyphTable } from "../glyphs/table";
import type { PaperRenderer } from "../renderer";
import type { SelectableList } from "../select/selectables";
import { formatPath, round2 } from "../svg/path";
import { paintGlyph, paintPath } from "./primitives";
import { paintText } from "./texts";

/** Marks without a place of their own in the source. */
const NO_RANGE = { startChar: -1, endChar: -1 };

// ---------------------------------------------------------------- beams

export function paintBeam(renderer: PaperRenderer, beam: BeamElem): SVGGraphicsElement[] {
  if (beam.beams.length === 0) return [];
  let path = "";
  for (const { startX, startY, endX, endY, dy, split } of beam.beams) {
    const slope = (endY - startY) / (endX - startX);
    const edges = split ?? [startX, endX];
    for (let i = 0; i + 1 < edges.length; i += 2) {
      const [from = startX, to = endX] = edges.slice(i, i + 2);
      const heightAt = (x: number) => round2(renderer.calcY(startY + (x - startX) * slope));
      const [xa, xb, ya, yb] = [round2(from), round2(to), heightAt(from), heightAt(to)];
      path += `M${xa} ${ya} L${xb} ${yb}L${xb} ${round2(yb + dy)} L${xa} ${round2(ya + dy)}z`;
    }
  }
  const duration = `ravix-d${beam.duration}`.replaceAll(".", "-");
  const klass = renderer.controller.classes.generate(`beam-elem ${duration}`);
  return [paintPath(renderer, { path, stroke: "none", fill: renderer.foregroundColor, klass })];
}

// ---------------------------------------------------------------- braces and brackets

export function paintBrace(
  renderer: PaperRenderer,
  mark: BraceMark,
  selectables: SelectableList,
): SVGGraphicsElement[] {
  const { paper, controller, foregroundColor } = renderer;
  const startStaff = mark.startVoice.staff;
  const endStaff = mark.endVoice?.staff ?? mark.lastContinuedVoice?.staff ?? startStaff;
  const top = (startStaff?.absoluteY ?? 0) - TOP_LINE * STEP;
  const bottom = (endStaff?.absoluteY ?? 0) - BOTTOM_LINE * STEP;
  mark.endY = bottom;

  if (mark.header) {
    const klass = "staff-extra voice-name";
    paper.openGroup({ klass: controller.classes.generate(klass), "data-name": mark.type });
    const lift = controller.getTextSize.baselineToCenter(mark.header, "voicefont", klass, 0, 1);
    paintText(renderer, {
      x: renderer.padding.left,
      y: (top + bottom) / 2 - lift,
      text: mark.header,
      type: "voicefont",
      klass,
      anchor: "start",
      centerVertically: true,
    });
  }
  let node: SVGGraphicsElement = paintPath(renderer, {
    path: mark.type === "brace" ? bracePath(mark.x, top, bottom) : bracketPath(mark.x, top, bottom),
    stroke: foregroundColor,
    fill: foregroundColor,
    klass: controller.classes.generate(mark.type),
    "data-name": mark.type,
  });
  if (mark.header) node = paper.closeGroup() ?? node;
  selectables.wrapSvgEl({ el_type: mark.type, ...NO_RANGE }, node);
  return [node];
}

function bracePath(x: number, top: number, bottom: number): string {
  const height = bottom - top;
  const outline = (dx: number[], dy: number[]) =>
    formatPath(
      "M %f %f C %f %f %f %f %f %f C %f %f %f %f %f %f z",
      ...dx.flatMap((offset, i) => [round2(x + offset), round2(top + (dy[i] ?? 0) * height)]),
    );
  return (
    outline([7.5, -8, 21, 0, 18.5, -10.5, 7.5], [0, 1 / 5.5, 1 / 3.14, 1 / 2, 1 / 2.93, 1 / 4.88, 0]) +
    outline([0, 17.5, -7.5, 6.6, -5, 20, 0], [1 / 2, 1 / 1.46, 1 / 1.22, 1, 1 / 1.19, 1 / 1.42, 1 / 2])
  );
}

function bracketPath(x: number, top: number, bottom: number): string {
  const left = x + STEP;
  const width = 0.75 * STEP;
  const overhang = 0.75 * STEP;
  const length = bottom - top + 2 * overhang;
  const reach = 2 * STEP;
  const bar = formatPath(
    "M %f %f l %f %f l %f %f l %f %f z",
    left,
    top - overhang,
    0,
    length,
    width,
    0,
    0,
    -length,
  );
  /** The curved end, upwards with 1 and downwards with -1. */
  const hook = (y: number, up: 1 | -1) =>
    formatPath(
      "M %f %f q %f %f %f %f q %f %f %f %f z",
      left + width,
      y,
      0.6 * reach,
      up * 0.2 * STEP,
      reach,
      -up * STEP,
      -0.1 * reach,
      up * 0.3 * STEP,
      -reach,
      up * 2 * STEP,
    );
  return bar + hook(top - overhang, 1) + hook(bottom + overhang, -1);
}

// ---------------------------------------------------------------- dynamics

export function paintHairpin(
  renderer: PaperRenderer,
  mark: CrescendoElem,
  leftX: number,
  rightX: number,
  selectables: SelectableList,
): SVGGraphicsElement[] {
  if (mark.pitch === undefined) console.error("Crescendo Element y-coordinate not set.");
  const y = round2(renderer.calcY(mark.pitch ?? 0) + 4);
  const x1 = round2(mark.startX ?? leftX);
  const x2 = round2(mark.endX ?? rightX);
  const [open, closed] = mark.dir === "<" ? [x2, x1] : [x1, x2];
  const strokes = [closed, y + 4, open, y, closed, y + 4, open, y + 8].map(round2);
  const node = paintPath(renderer, {
    path: formatPath("M %f %f L %f %f M %f %f L %f %f", ...strokes),
    highlight: "stroke",
    stroke: renderer.foregroundColor,
    klass: renderer.controller.classes.generate("dynamics decoration"),
    "data-name": "dynamics",
  });
  selectables.wrapSvgEl({ el_type: "dynamicDecoration", ...NO_RANGE }, node);
  return [node];
}

export function paintDynamics(
  renderer: PaperRenderer,
  mark: DynamicDecoration,
  selectables: SelectableList,
): SVGGraphicsElement[] {
  if (mark.pitch === undefined) console.error("Dynamic Element y-coordinate not set.");
  const node = paintGlyph(renderer, mark.anchor.x, mark.pitch ?? 0, mark.dec, {
    klass: renderer.controller.classes.generate("decoration dynamics"),
    fill: renderer.foregroundColor,
    stroke: "none",
    name: "dynamics",
  });
  if (!node) return [];
  selectables.wrapSvgEl({ el_type: "dynamicDecoration", ...NO_RANGE, decoration: mark.dec }, node);
  return [node];
}

// ---------------------------------------------------------------- endings

const ENDING_HOOK = 20;

export function paintEnding(
  renderer: PaperRenderer,
  mark: EndingElem,
  leftX: number,
  rightX: number,
  selectables: SelectableList,
): SVGGraphicsElement[] {
  if (mark.pitch === undefined) console.error("Ending Element y-coordinate not set.");
  const { paper, foregroundColor } = renderer;
  const pitch = mark.pitch ?? 0;
  const y = round2(renderer.calcY(pitch));
  const left = mark.anchor1 ? round2(mark.anchor1.x + mark.anchor1.w) : leftX;
  const right = mark.anchor2 ? round2(mark.anchor2.x) : rightX;
  const line = (x1: number, y1: number, x2: number, y2: number) =>
    formatPath("M %f %f L %f %f ", x1, y1, x2, y2);

  let path = "";
  if (mark.anchor1) path += line(left, y, left, round2(y + ENDING_HOOK));
  if (mark.anchor2) path += line(right, y, right, round2(y + ENDING_HOOK));
  path += line(left, y, right, y);

  paper.openGroup({ klass: renderer.controller.classes.generate("ending"), "data-name": "ending" });
  paintPath(renderer, { path, stroke: foregroundColor, fill: foregroundColor, "data-name": "line" });
  if (mark.anchor1) {
    paintText(renderer, {
      x: round2(left + 5),
      y: round2(renderer.calcY(pitch - 0.5)),
      text: mark.text,
      type: "repeatfont",
      klass: "ending",
      noClass: true,
      anchor: "start",
      name: mark.text,
    });
  }
  const group = paper.closeGroup();
  if (!group) return [];
  selectables.wrapSvgEl({ el_type: "ending", ...NO_RANGE }, group);
  return [group];
}

// ---------------------------------------------------------------- glissandi

export function paintGlissando(
  renderer: PaperRenderer,
  mark: GlissandoElem,
  selectables: SelectableList,
): SVGGraphicsElement[] {
  const { anchor1, anchor2 } = mark;
  const head1 = anchor1 && lowestHead(anchor1);
  const head2 = anchor2 && lowestHead(anchor2);
  if (!head1 || !head2 || anchor1 === anchor2) {
    console.error("Glissando Element not set.");
    return [];
  }
  const y1 = renderer.calcY(head1.pitch ?? 0);
  const y2 = renderer.calcY(head2.pitch ?? 0);
  const x1 = anchor1.x + anchor1.w / 2;
  const x2 = anchor2.x + anchor2.w / 2;
  const gap1 = anchor1.w / 2 + 4;
  const gap2 = anchor2.w / 2 + 4;
  const slope = (y2 - y1) / (x2 - x1);
  // The waves are sheared along the slope, so the way from side to side is what they have to fill.
  const waves = Math.max(2, Math.floor((x2 - x1 - gap1 - gap2 - 10) / 6));

  // A closed band: out along the upper edge, back along the lower one.
  const steps: [dx: number, dy: number][] = [[3.5, -4.8]];
  for (let i = 0; i < waves; i++) steps.push([3, 4], [3, -4]);
  steps.push([1.5, -1], [0.3, -0.3], [-3.5, 3.8]);
  for (let i = 0; i < waves; i++) steps.push([-3, 4], [-3, -4]);
  steps.push([-1.5, 2]);

  let path = formatPath("M %f %f", x1 + gap1, round2(y1 + gap1 * slope));
  for (const [dx, dy] of steps) path += `l${dx} ${round2(dy + dx * slope)}`;
  const node = paintPath(renderer, {
    path: `${path}z`,
    highlight: "stroke",
    stroke: renderer.foregroundColor,
    klass: renderer.controller.classes.generate("decoration"),
    "data-name": "glissando",
  });
  selectables.wrapSvgEl({ el_type: "glissando", ...NO_RANGE }, node);
  return [node];
}

// ---------------------------------------------------------------- trills

const TRILL_WAVE = "scripts.roll";
/** Pixels from wave to wave; each begins in the end of the one before. */
const WAVE_LENGTH = 9;
/** Pixels between the sign of a trill and its line. */
const TRILL_GAP = 2;

export function paintTrill(
  renderer: PaperRenderer,
  { anchor1: sign, anchor2, pitch = 0 }: TrillElem,
  leftX: number,
  rightX: number,
  selectables: SelectableList,
): SVGGraphicsElement[] {
  const { paper } = renderer;
  const start = sign ? sign.x + GlyphTable.getSymbolWidth(sign.c ?? "") + TRILL_GAP : leftX;
  const end = anchor2 ? anchor2.x + anchor2.w : rightX;
  const klass = renderer.controller.classes.generate("decoration");
  paper.openGroup({ klass, fill: renderer.foregroundColor, stroke: "none", "data-name": "trill" });
  for (let x = start; x === start || x + WAVE_LENGTH <= end; x += WAVE_LENGTH)
    GlyphTable.printSymbol(x, renderer.calcY(pitch), TRILL_WAVE, paper, {});
  const group = paper.closeGroup();
  if (!group) return [];
  selectables.wrapSvgEl({ el_type: "trill", ...NO_RANGE }, group);
  return [group];
}

// ---------------------------------------------------------------- ties and slurs

export function paintTieOrSlur(
  renderer: PaperRenderer,
  curve: TieElem,
  leftX: number,
  rightX: number,
  selectables: SelectableList,
): SVGGraphicsElement[] {
  curve.layOut(leftX, rightX);
  const isTie = Boolean(curve.isTie);
  const node = paintPath(renderer, {
    ...curveShape(renderer, curve),
    klass: renderer.controller.classes.generate(curveClasses(curve, isTie)),
    "data-name": isTie ? "tie" : "slur",
  });
  const range = { ...NO_RANGE };
  if (!isTie) {
    // With the parentheses around the notes.
    range.startChar = (sourceOf(curve.anchor1)?.startChar ?? 0) - 1;
    range.endChar = (sourceOf(curve.anchor2)?.endChar ?? -2) + 1;
  }
  selectables.wrapSvgEl({ el_type: "slur", ...range }, node);
  return [node];
}

function sourceOf(head: RelativeElement | undefined): ScoreElement["abcelem"] | undefined {
  return head?.parent?.abcelem;
}

function curveClasses(curve: TieElem, isTie: boolean): string {
  const end = (name: "start" | "end", head: RelativeElement | undefined) => {
    const counters = head?.parent?.counters;
    return counters ? `ravix-${name}-m${counters.measure}-n${counters.note}` : `ravix-${name}-edge`;
  };
  const ends = curve.hint ? "ravix-hint" : `${end("start", curve.anchor1)} ${end("end", curve.anchor2)}`;
  return `${ends} slur ${isTie ? "tie" : "legato"}${curve.dotted ? " dotted" : ""}`;
}

function curveShape(renderer: PaperRenderer, curve: TieElem) {
  const lift = curve.getLift();
  const x1 = round2(curve.startX + START_OFFSET);
  const x2 = round2(curve.endX + END_OFFSET);
  const y1 = round2(renderer.calcY(curve.startY + lift));
  const y2 = round2(renderer.calcY(curve.endY + lift));
  const length = Math.hypot(x2 - x1, y2 - y1) || 1;
  const ux = (x2 - x1) / length;
  const uy = (y2 - y1) / length;
  const control = length / 3.5;
  const height = curve.getBow(length) * (curve.above ? -1 : 1);

  const c1x = round2(x1 + control * ux - height * uy);
  const c1y = round2(y1 + control * uy + height * ux);
  const c2x = round2(x2 - control * ux - height * uy);
  const c2y = round2(y2 - control * uy + height * ux);
  const out = formatPath("M %f %f C %f %f %f %f %f %f", x1, y1, c1x, c1y, c2x, c2y, x2, y2);
  if (curve.dotted) {
    return { path: out, stroke: renderer.foregroundColor, fill: "none", "stroke-dasharray": "5 5" };
  }
  const back = formatPath(
    " C %f %f %f %f %f %f z",
    round2(c2x - 2 * uy),
    round2(c2y + 2 * ux),
    round2(c1x - 2 * uy),
    round2(c1y + 2 * ux),
    x1,
    y1,
  );
  return { path: out + back, stroke: "none", fill: renderer.foregroundColor };
}

// ---------------------------------------------------------------- tuplets

export function paintTriplet(
  renderer: PaperRenderer,
  mark: TripletElem,
  selectables: SelectableList,
): SVGGraphicsElement | null {
  const { paper } = renderer;
  const klass = renderer.controller.classes.generate(`triplet ${mark.durationClass}`);
  paper.openGroup({ klass, "data-name": "triplet" });
  if (!mark.hasBeam && mark.anchor2) {
    const x1 = mark.anchor1.x;
    const x2 = mark.anchor2.x + mark.anchor2.w;
    const y1 = renderer.calcY(mark.startNote ?? 0);
    const y2 = renderer.calcY(mark.endNote ?? 0);
    const hook = mark.isBelow ? -5 : 5;
    const middle = x1 + (x2 - x1) / 2;
    const heightAt = (x: number) => y1 + ((x - x1) * (y2 - y1)) / (x2 - x1);
    const line = (...ends: number[]) => formatPath("M %f %f L %f %f", ...ends.map(round2));
    paintPath(renderer, {
      path:
        line(x1, y1, x1, y1 + hook) +
        line(x2, y2, x2, y2 + hook) +
        line(x1, y1, middle - 8, heightAt(middle - 8)) +
        line(middle + 8, heightAt(middle + 8), x2, y2),
      stroke: renderer.foregroundColor,
      "data-name": "triplet-bracket",
    });
  }
  paintText(
    renderer,
    {
      x: mark.xTextPos ?? 0,
      y: renderer.calcY((mark.yTextPos ?? 0) - 1),
      text: mark.number,
      type: "tripletfont",
      anchor: "middle",
      centerVertically: true,
      noClass: true,
      name: String(mark.number),
    },
    true,
  );
  const group = paper.closeGroup();
  if (group) selectables.wrapSvgEl({ el_type: "triplet", ...NO_RANGE }, group);
  return group;
}
