/** Draws one engraved element: its group, and the glyphs, lines and texts in it. */
import { LINE_HALF_THICKNESS, STEP } from "../constants";
import type { RelativeElement, ScoreElement } from "../elements/element";
import type { TempoElement } from "../elements/marks";
import type { PaperRenderer } from "../renderer";
import { setElementClass } from "../select/element-class";
import type { SelectableList } from "../select/selectables";
import { round2 } from "../svg/path";
import type { StaffPos } from "../types";
import { paintGlyph, paintStaffLine, paintStem, svgGroupBuilder } from "./primitives";
import { paintText, type TextRequest } from "./texts";

/** A bar line reaches up to `barTop`, in pixels, or has its own height where that is 0. */
export function paintScoreElement(
  renderer: PaperRenderer,
  element: ScoreElement,
  barTop: number,
  selectables: SelectableList,
  staffPos: StaffPos,
): void {
  if (element.invisible) return;
  const { classes } = renderer.controller;
  const source = element.abcelem;
  // A tempo as first child changes how the whole element is treated: its group stays out of
  // elemset, can't be dragged, and the element takes its character range from the source.
  const holdsTempo = element.children[0]?.type === "TempoElement";
  const elemset: SVGGraphicsElement[] = [];
  // Assigned while still empty; the group is pushed into the same array further down.
  element.elemset = elemset;

  // The group has to be open before the children are painted, as endGroup closes it around what
  // was painted in between.
  svgGroupBuilder.beginGroup(renderer);
  for (const child of element.children) {
    if (child.type === "TempoElement") paintTempo(renderer, child);
    else paintPiece(renderer, child, barTop);
  }
  // Kept on the element because curveClasses later names the ends of ties and slurs after them.
  if (element.type === "note" || element.type === "rest") element.counters = classes.getCurrent();
  const group = svgGroupBuilder.endGroup(renderer, classWords(element), element.type);

  if (group) {
    const written = group.getAttribute("class") ?? "";
    // Hands these classes to the cloned element, which uses them if it is painted after this one.
    if (element.cloned) element.cloned.overrideClasses = written;
    if (element.overrideClasses) {
      // The first word stays the element's own and the rest is replaced: "a b c" with the override
      // "x y" becomes "a x y".
      const own = written.split(" ", 1)[0];
      group.setAttribute("class", own ? `${own} ${element.overrideClasses}` : element.overrideClasses);
    }
    if (holdsTempo) {
      element.startChar = source.startChar;
      element.endChar = source.endChar;
    } else elemset.push(group);
    const isDraggable = element.type === "note" || element.type === "tabNumber";
    selectables.add(element, group, isDraggable && !holdsTempo, staffPos);
  }
  // These two work on elemset, so they have to follow the push above. For an element that holds a
  // tempo the set is empty.
  if (element.klass) setElementClass(elemset, "mark", "", "#00ff00");
  if (element.hint) setElementClass(elemset, "ravix-hint", "");
  // Links the source back to its engraved element by changing the source object itself.
  Object.assign(source, { abselem: element });
  // Centres of the note heads in drawing coordinates. A head at pitch 4 lies 4 * STEP above the
  // staff's zero.
  if (element.heads.length > 0) {
    element.notePositions = element.heads.map((head) => ({
      x: head.x + head.w / 2,
      y: staffPos.zero - (head.pitch ?? 0) * STEP,
    }));
  }
}

/** Kind, written length and pitches: "note d0-25 p5 p7". */
function classWords(element: ScoreElement): string {
  if (element.type !== "note" && element.type !== "rest") return element.type;
  const duration = Math.round(1000 * element.durationClass) / 1000;
  // A dot in a class name would have to be escaped in CSS selectors, so it becomes a hyphen: 0.125
  // gives "d0-125", and a third, rounded to thousandths, "d0-333".
  let words = `${element.type} d${duration}`.replace(".", "-");
  const source = element.abcelem;
  if (source.el_type === "note") for (const { pitch } of source.pitches ?? []) words += ` p${pitch}`;
  return words;
}

/**
 * Note heads lose the class they were painted with and carry just "ravix-notehead".
 */
function paintPiece(renderer: PaperRenderer, child: RelativeElement, barTop: number): void {
  const node = paintRelativeElement(renderer, child, barTop);
  if (child.type === "symbol" && child.c?.includes("notehead")) node?.setAttribute("class", "ravix-notehead");
}

/** Debug texts stand over the staff. */
const DEBUG_PITCH = 15;

/**
 * Paints one child at the height of its pitch and keeps the node on it as graphelem, which is null
 * when nothing was painted. A missing pitch is logged, and the child is then painted at step 0
 * rather than dropped.
 */
export function paintRelativeElement(
  renderer: PaperRenderer,
  child: RelativeElement,
  barTop: number,
): SVGGraphicsElement | null {
  if (child.pitch === undefined) console.error(`${child.type} Relative Element y-coordinate not set.`);
  const node = paintByKind(renderer, child, renderer.calcY(child.pitch ?? 0), barTop);
  if (node && child.scalex !== 1) {
    const x = round2(child.x);
    const y = round2(renderer.calcY(child.pitch ?? 0));
    // Read from right to left, the transform moves the child's point to the origin, scales there
    // and moves it back. A child at 100, 50 thus stays in place while it changes size.
    const scale = `scale(${child.scalex} ${child.scaley})`;
    // No style: Safari moves its origin by the page's zoom, and other programs don't read it.
    node.setAttribute("transform", `translate(${x} ${y}) ${scale} translate(${-x} ${-y})`);
  }
  child.graphelem = node;
  return node;
}

function paintByKind(
  renderer: PaperRenderer,
  child: RelativeElement,
  y: number,
  barTop: number,
): SVGGraphicsElement | null {
  const { x, pitch = 0, name } = child;
  const { lineThickness } = renderer;
  // The request is spread last, so a kind can replace the shared x, y, text or dimensions, as the
  // debug text does with its height.
  const text = (request: Omit<TextRequest, "x" | "y" | "text"> & Partial<TextRequest>, noGroup = false) =>
    paintText(renderer, { x, y, text: child.c ?? "", dim: child.dim, ...request }, noGroup);

  switch (child.type) {
    // Glyphs take the pitch itself, while the texts below take the y computed from it.
    case "symbol": {
      const klass = renderer.controller.classes.generate(child.klass ? `symbol ${child.klass}` : "symbol");
      return paintGlyph(renderer, x, pitch, child.c, { klass, name });
    }
    case "debug":
      return text({
        y: renderer.calcY(DEBUG_PITCH),
        type: "debugfont",
        klass: "debug-msg",
        anchor: "start",
      });
    case "tabNumber":
      return text({
        y: child.isGrace ? y + 2.5 : y,
        type: child.isGrace ? "tabgracefont" : "tabnumberfont",
        klass: child.isGrace ? "tab-grace" : "ravix-tab-number",
        anchor: "middle",
        cursor: "default",
        opaque: true,
      });
    case "barNumber":
      return text({ type: "measurefont", klass: "bar-number", anchor: "middle", name: "bar-number" }, true);
    case "lyric":
      return text({ type: "vocalfont", klass: "lyric", anchor: "middle", name: "lyric" });
    case "chord":
      return text({
        type: "gchordfont",
        klass: "chord",
        anchor: "middle",
        name: "chord",
        lane: child.getLane(),
      });
    case "decoration":
      return text({
        y: y + 6,
        type: "annotationfont",
        klass: "annotation",
        anchor: child.anchor,
        centerVertically: true,
      });
    case "text":
      return text({
        type: "annotationfont",
        klass: "annotation",
        anchor: "start",
        centerVertically: child.centerVertically,
        name: "annotation",
        lane: child.getLane(),
      });
    case "multimeasure-text":
      // Centred over the width of the child, hence half of it is added to x.
      return text({ x: x + child.w / 2, type: "tempofont", klass: "rest", anchor: "middle" });
    case "part":
      return text({ type: "partsfont", klass: "part", anchor: "start", name: child.c ?? "" }, true);
    // A barTop of 0 falls back to the bar's own second pitch, or to its first one, which leaves no
    // height.
    case "bar":
      return paintStem(
        renderer,
        x,
        (child.linewidth ?? 0) + lineThickness,
        y,
        barTop || renderer.calcY(child.pitch2 ?? pitch),
        undefined,
        "bar",
      );
    case "stem": {
      const width = child.linewidth ?? 0;
      // The sign of the width says to which side the stem grows, so the extra thickness must
      // follow it: with 0.2 extra, 0.6 becomes 0.8 and -0.6 becomes -0.8.
      return paintStem(
        renderer,
        x,
        width > 0 ? width + lineThickness : width - lineThickness,
        y,
        renderer.calcY(child.pitch2 ?? pitch),
        "ravix-stem",
        "stem",
      );
    }
    case "ledger": {
      // The extra thickness is added to the half, so it counts on both sides of the line.
      const half = LINE_HALF_THICKNESS + lineThickness;
      return paintStaffLine(renderer, x, x + child.w, pitch, "ravix-ledger", "ledger", half);
    }
    // Other kinds paint nothing, and the caller then skips the scaling.
    default:
      return null;
  }
}

/** Text, beat note, beats per minute and text, from left to right. */
export function paintTempo(renderer: PaperRenderer, mark: TempoElement): void {
  if (mark.pitch === undefined) console.error("Tempo Element y-coordinate not set.");
  // Writes the type into the tempo's own data, so the change outlasts the painting.
  mark.tempo.el_type = "tempo";
  const y = renderer.calcY(mark.pitch ?? 0) + 2;
  // The note has to be moved before its children are painted below, since they are painted at
  // their own x.
  mark.note?.setX(mark.x + mark.noteDx);
  for (const { name, text, dx } of mark.texts) {
    // The beat note belongs to the "beats" text and is painted just before it. A tempo without a
    // note has no children to paint here.
    const counted = name === "beats" ? (mark.note?.children ?? []) : [];
    // A barTop of 0 leaves a bar line its own height.
    for (const child of counted) if (child.type !== "TempoElement") paintRelativeElement(renderer, child, 0);
    paintText(
      renderer,
      {
        x: mark.x + dx,
        y,
        text,
        type: "tempofont",
        klass: "ravix-tempo",
        anchor: "start",
        noClass: true,
        name,
      },
      name !== "beats",
    );
  }
}
