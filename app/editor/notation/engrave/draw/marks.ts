/** Draws what lies beside the notes: beams, hairpins, dynamics, endings, glissandi, trills and tuplets. */
import type { BeamElem } from "../elements/beam";
import { lowestHead, type ScoreElement } from "../elements/element";
import {
  type CrescendoElem,
  type DynamicDecoration,
  ENDING_INSET,
  type EndingElem,
  type GlissandoElem,
  type TrillElem,
  type TripletElem,
} from "../elements/marks";
import { type GlyphName, GlyphTable } from "../glyphs/table";
import type { PaperRenderer } from "../renderer";
import { NO_RANGE, type SelectableList } from "../select/selectables";
import { formatPath, round2 } from "../svg/path";
import { paintGlyph, paintPath } from "./primitives";
import { paintText } from "./texts";

/**
 * Joins the bars of one beam element into a single path, so the element ends up as one SVG node.
 * Heights are pitches until `calcY` turns them into drawing units, so the slope is pitch per unit
 * of x. With startX 10, startY 8, endX 30 and endY 10 the slope is 0.1, and a piece that begins at
 * x 20 starts at pitch 9. An element without bars yields an empty list.
 */
export function paintBeam(renderer: PaperRenderer, beam: BeamElem): SVGGraphicsElement[] {
  if (beam.beams.length === 0) return [];
  let path = "";
  for (const { startX, startY, endX, endY, dy, split } of beam.beams) {
    const slope = (endY - startY) / (endX - startX);
    // `split` is a flat list of x positions read in pairs, from and to; without it the bar is one
    // piece over its full width. Split pieces still take their heights from the slope of the whole
    // bar, so they stay in line with each other.
    const edges = split ?? [startX, endX];
    // Steps by pairs; a last edge without a partner draws nothing.
    for (let i = 0; i + 1 < edges.length; i += 2) {
      const [from = startX, to = endX] = edges.slice(i, i + 2);
      const heightAt = (x: number) => round2(renderer.calcY(startY + (x - startX) * slope));
      const [xa, xb, ya, yb] = [round2(from), round2(to), heightAt(from), heightAt(to)];
      path += `M${xa} ${ya} L${xb} ${yb}L${xb} ${round2(yb + dy)} L${xa} ${round2(ya + dy)}z`;
    }
  }
  // The dot would end a class name in a CSS selector, so a duration of 0.125 becomes
  // `ravix-d0-125`.
  const duration = `ravix-d${beam.duration}`.replace(".", "-");
  const hint = beam.hint ? " ravix-hint" : "";
  const klass = renderer.controller.classes.generate(`beam-elem ${duration}${hint}`);
  return [paintPath(renderer, { path, stroke: "none", fill: renderer.foregroundColor, klass })];
}

/**
 * Two strokes leave one point, the closed end, and spread to 8 units apart at the open end. A
 * missing pitch is logged and the hairpin is still drawn, at pitch 0.
 */
export function paintHairpin(
  renderer: PaperRenderer,
  mark: CrescendoElem,
  selectables: SelectableList,
): SVGGraphicsElement[] {
  if (mark.pitch === undefined) console.error("Crescendo Element y-coordinate not set.");
  const y = round2(renderer.calcY(mark.pitch ?? 0) + 4);
  const [x1, x2] = [round2(mark.startX), round2(mark.endX)];
  // The "<" sign is closed at its start; other values of `dir` close at the end. For "<" from 10
  // to 50 the strokes run from (10, y + 4) to (50, y) and from (10, y + 4) to (50, y + 8).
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

/**
 * `mark.dec` may be a single glyph or a word such as "sfz"; `paintGlyph` tells them apart. A
 * missing pitch is logged and replaced by 0.
 */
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
  // Without a node there is nothing to select, so the mark is not registered either.
  if (!node) return [];
  selectables.wrapSvgEl({ el_type: "dynamicDecoration", ...NO_RANGE, decoration: mark.dec }, node);
  return [node];
}

/**
 * How far the ends of an ending's bracket reach down from its line, in drawing units.
 */
const ENDING_HOOK = 20;

/**
 * Draws the part of an ending that lies on one line of music. A missing anchor means that the
 * bracket goes on beyond that side: the line then runs to `leftX` or `rightX` and gets no hook
 * there. The text belongs to the start, so a continued piece has none.
 */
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
  // The bracket spans the space between its anchors, from the right edge of the first to the left
  // edge of the second.
  const left = mark.anchor1 ? round2(mark.anchor1.x + mark.anchor1.w) : leftX;
  const right = mark.anchor2 ? round2(mark.anchor2.x) : rightX;
  const line = (x1: number, y1: number, x2: number, y2: number) =>
    formatPath("M %f %f L %f %f ", x1, y1, x2, y2);

  let path = "";
  if (mark.anchor1) path += line(left, y, left, round2(y + ENDING_HOOK));
  if (mark.anchor2) path += line(right, y, right, round2(y + ENDING_HOOK));
  path += line(left, y, right, y);

  // Line and text must both be painted before `closeGroup`, because the group is what gets
  // registered as one selectable. It also carries the class, which is why the text is painted with
  // `noClass`.
  paper.openGroup({ klass: renderer.controller.classes.generate("ending"), "data-name": "ending" });
  paintPath(renderer, { path, stroke: foregroundColor, fill: foregroundColor, "data-name": "line" });
  if (mark.anchor1) {
    paintText(renderer, {
      x: round2(left + ENDING_INSET),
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

/**
 * Draws a wavy band from note to note. An anchor that is a number is the pitch of a note on
 * another line; that end of the band lies at `leftX` or `rightX`. Equal anchors, or an element
 * without a head, are logged and draw nothing.
 */
export function paintGlissando(
  renderer: PaperRenderer,
  { anchor1, anchor2 }: GlissandoElem,
  leftX: number,
  rightX: number,
  selectables: SelectableList,
): SVGGraphicsElement[] {
  const [step1, step2] = [anchor1, anchor2].map((anchor) =>
    typeof anchor === "number" ? anchor : lowestHead(anchor)?.pitch,
  );
  if (step1 === undefined || step2 === undefined || anchor1 === anchor2) {
    console.error("Glissando Element not set.");
    return [];
  }
  // At a line break it is half-way to the other note.
  const end = (anchor: ScoreElement | number, step: number, lineEnd: number) =>
    typeof anchor === "number"
      ? { x: lineEnd, gap: 0, y: renderer.calcY((step1 + step2) / 2) }
      : { x: anchor.x + anchor.w / 2, gap: anchor.w / 2 + 4, y: renderer.calcY(step) };
  const [from, to] = [end(anchor1, step1, leftX), end(anchor2, step2, rightX)];
  // Both ends have been through `calcY`, so this is drawing units down per unit across.
  const slope = (to.y - from.y) / (to.x - from.x);
  // The waves are sheared along the slope, so the way from side to side is what they have to fill.
  const room = Math.floor((to.x - from.x - from.gap - to.gap - 10) / 6);
  // A piece that touches the line's edge is dropped when two waves don't fit. Between two notes at
  // least two waves are drawn, however close they are, so the sign doesn't vanish.
  if (room < 2 && !(from.gap && to.gap)) return [];
  const waves = Math.max(2, room);

  // A closed band: out along the upper edge, back along the lower one.
  const steps: [dx: number, dy: number][] = [[3.5, -4.8]];
  // Both loops must use the same count. The way back undoes the way out, which brings the outline
  // next to its starting point before `z` closes it.
  for (let i = 0; i < waves; i++) steps.push([3, 4], [3, -4]);
  steps.push([1.5, -1], [0.3, -0.3], [-3.5, 3.8]);
  for (let i = 0; i < waves; i++) steps.push([-3, 4], [-3, -4]);
  steps.push([-1.5, 2]);

  let path = formatPath("M %f %f", from.x + from.gap, round2(from.y + from.gap * slope));
  // Shearing adds the slope to the vertical part of each step and leaves the horizontal part
  // alone. At a slope of 0.5 the steps [3, 4] and [3, -4] become 3, 5.5 and 3, -2.5: together 6
  // across and 3 down.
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

const TRILL_WAVE: GlyphName = "scripts.roll";
/** Pixels from wave to wave; each begins in the end of the one before. */
const WAVE_LENGTH = 9;

/**
 * Repeats one wave glyph inside a group. The glyphs get no attributes of their own, so colour and
 * class have to be set on the group.
 */
export function paintTrill(
  renderer: PaperRenderer,
  { startX, endX, pitch }: TrillElem,
  selectables: SelectableList,
): SVGGraphicsElement[] {
  const { paper } = renderer;
  const klass = renderer.controller.classes.generate("decoration");
  paper.openGroup({ klass, fill: renderer.foregroundColor, stroke: "none", "data-name": "trill" });
  // The first wave is drawn even if the trill is shorter than a wave; later ones must fit before
  // `endX`. From 10 to 30 there are waves at 10 and 19, since one at 28 would reach 37.
  for (let x = startX; x === startX || x + WAVE_LENGTH <= endX; x += WAVE_LENGTH)
    GlyphTable.printSymbol(x, renderer.calcY(pitch), TRILL_WAVE, paper, {});
  const group = paper.closeGroup();
  if (!group) return [];
  selectables.wrapSvgEl({ el_type: "trill", ...NO_RANGE }, group);
  return [group];
}

/**
 * Paints the number, and a bracket as well when no beam holds the notes together and the last note
 * is known. Both go into one group, so they are selected as one.
 */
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
    // y grows downwards, so the hooks of a bracket above the notes point down with 5, and those of
    // one below point up with -5.
    const hook = mark.isBelow ? -5 : 5;
    const middle = x1 + (x2 - x1) / 2;
    // Keeps both halves of a slanted bracket on one line, with a gap of 16 for the number. From
    // (0, 10) to (40, 18) the left half ends at (12, 12.4) and the right half starts at (28,
    // 15.6).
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
  // `dim` is the font the number was measured in, so drawing agrees with the layout. The last
  // argument keeps the frame of a boxed font in the triplet's own group.
  paintText(
    renderer,
    {
      x: mark.xTextPos ?? 0,
      y: renderer.calcY((mark.yTextPos ?? 0) - 1),
      text: mark.number,
      type: "tripletfont",
      dim: mark.dim,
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
