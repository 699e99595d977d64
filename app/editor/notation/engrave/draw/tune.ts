/** Draws a laid-out tune: its texts, its systems, and in each system staff by staff and voice by voice. */
import { isMusicLine } from "../../elements";
import type { ParsedTune } from "../../tune-record";
import { BOTTOM_LINE, LINE_HALF_THICKNESS, STEP, TOP_LINE } from "../constants";
import { SystemElement, type VoiceColumn } from "../elements/system";
import type { PaperRenderer } from "../renderer";
import { type Selectable, SelectableList, type SelectTypes } from "../select/selectables";
import type { ClassNamer } from "../svg/classes";
import { TextBlock } from "../text/rows";
import type { DrawnStaff, StaffPos } from "../types";
import { paintBrace } from "./braces";
import { paintTieOrSlur } from "./curves";
import { paintDottedLine, paintStaffDebug } from "./debug";
import { paintScoreElement } from "./elements";
import {
  paintBeam,
  paintDynamics,
  paintEnding,
  paintGlissando,
  paintHairpin,
  paintTrill,
  paintTriplet,
} from "./marks";
import { sizePaper } from "./paper";
import { paintStaff, paintStem } from "./primitives";
import { paintInlineText, paintText } from "./texts";
import { paintWordLinks } from "./word-links";

const STAFF_LINES = 5;
/** Pixels between the marks of two systems. */
const SYSTEM_GAP = 12;
/** Pixels between the last staff and the texts below. */
const FOOTER_GAP = 24;

/**
 * `scale` and `responsive` are handed on to `sizePaper`; `selectTypes` and `tuneNumber` go to the
 * list of selectables.
 */
export interface PaintOptions {
  /** Width of the widest line in pixels. */
  maxWidth: number;
  scale: number;
  responsive?: "resize";
  selectTypes: SelectTypes;
  tuneNumber: number;
  /**
   * Added to a line's index in the tune to give `SystemElement.line`: with an offset of 3, the
   * music line at index 2 gets 5.
   */
  lineOffset: number;
}

/**
 * `staffgroups` holds just the painted systems, so its indexes part from those of `tune.lines`
 * once a text stands before a system. The system's `line` keeps the link: for a text and then a
 * music line, with offset 0, `staffgroups[0].line` is 1.
 */
export interface PaintedTune {
  staffgroups: SystemElement[];
  selectables: Selectable[];
}

/**
 * Uses the renderer's y as a cursor that goes down the page through top text, lines and bottom
 * text, so the order of the calls is the layout. One list of selectables is passed through them
 * all, and the paper is sized after the last part has moved the cursor.
 */
export function paintTune(
  renderer: PaperRenderer,
  classes: ClassNamer,
  tune: ParsedTune,
  options: PaintOptions,
): PaintedTune {
  const selectables = new SelectableList(options.selectTypes, options.tuneNumber);
  const staffgroups: SystemElement[] = [];
  // The group is opened even when classes are switched off, just without a class. If `paint`
  // throws, the group stays open.
  const inGroup = (klass: string, paint: () => void) => {
    renderer.paper.openGroup({ klass: classes.shouldAddClasses ? klass : undefined });
    paint();
    renderer.paper.closeGroup();
  };

  inGroup("ravix-meta-top", () => {
    renderer.moveY(renderer.padding.top);
    if (tune.topText instanceof TextBlock) paintInlineText(renderer, tune.topText, selectables);
  });
  renderer.moveY(renderer.spacing.music);

  let previous: SystemElement | TextBlock | undefined;
  tune.lines.forEach((line, index) => {
    // Counts before the kind of line is known, so texts and music lines without a system take a
    // number too, and the `ravix-l` classes keep in step with the tune's lines.
    classes.incrLine();
    if (isMusicLine(line)) {
      const system = line.staffGroup;
      if (!(system instanceof SystemElement)) return;
      inGroup(`ravix-staff-wrapper ravix-l${classes.lineNumber}`, () => {
        if (line.vskip) renderer.moveY(line.vskip);
        // Must run before `previous` is replaced, as it measures the gap between the two. A
        // `vskip` comes on top of that gap.
        separate(renderer, previous, system);
        previous = system;
        paintStaffGroup(renderer, system, selectables);
        // `paintStaffGroup` leaves the cursor at the top of the system; without this step the next
        // line would be painted over it.
        renderer.moveY(STEP, system.height);
        system.line = options.lineOffset + index;
        staffgroups.push(system);
      });
    } else if (line.nonMusic instanceof TextBlock) {
      const block = line.nonMusic;
      inGroup("ravix-non-music", () => {
        separate(renderer, previous, block);
        previous = block;
        paintInlineText(renderer, block, selectables);
      });
    }
  });
  classes.reset();

  const footer = tune.bottomText;
  if (footer instanceof TextBlock && footer.rows.length > 0) {
    inGroup("ravix-meta-bottom", () => {
      renderer.moveY(FOOTER_GAP);
      paintInlineText(renderer, footer, selectables);
    });
  }
  sizePaper(renderer, options.maxWidth, options.scale, options.responsive);
  return { staffgroups, selectables: selectables.getElements() };
}

/**
 * Keeps the staves of two systems at their least distance, and texts half as far from them. Where marks fill it, a
 * gap remains between them, so that each is read with its own system.
 */
function separate(
  renderer: PaperRenderer,
  previous: SystemElement | TextBlock | undefined,
  next: SystemElement | TextBlock,
): void {
  // The first item needs no gap here, and two texts in a row get none.
  if (!previous || (previous instanceof TextBlock && next instanceof TextBlock)) return;
  const { staffSeparation } = renderer.spacing;
  const below =
    previous instanceof TextBlock
      ? staffSeparation / 2
      : STEP * (BOTTOM_LINE - (previous.staffs.at(-1)?.bottom ?? BOTTOM_LINE));
  const above =
    next instanceof TextBlock ? staffSeparation / 2 : STEP * ((next.staffs[0]?.top ?? TOP_LINE) - TOP_LINE);
  // The marks already take up part of the separation. With a separation of 60, marks reaching 20
  // pixels below and 15 above leave a move of 25; with 30 and 25 only 5 would be left, so 12 is
  // used.
  renderer.moveY(Math.max(staffSeparation - below - above, SYSTEM_GAP));
}

/**
 * Goes over the system twice: first by staves, to fix the `absoluteY` of each, then by voices,
 * which may share a staff and jump to that stored height. The cursor ends where it began, so the
 * caller has to move past the system.
 */
export function paintStaffGroup(
  renderer: PaperRenderer,
  system: SystemElement,
  selectables: SelectableList,
): void {
  const { classes } = renderer.controller;
  const top = renderer.y;
  for (const staff of system.staffs) {
    // From the staff's upper edge down to its step 0, which becomes `absoluteY`, and then on to
    // its lower edge. A staff with top 15 and bottom -3 moves the cursor 15 steps and then 3 more.
    renderer.moveY(STEP, staff.top);
    staff.absoluteY = renderer.y;
    if (renderer.showDebug) paintStaffDebug(renderer, system, staff);
    renderer.moveY(STEP, -staff.bottom);
    if (renderer.showDebug?.includes("grid")) paintDottedLine(renderer, renderer.y, "#0000aa");
  }

  // Steps between staff lines. It outlives each turn of the loop, so a staff without a `linePitch`
  // takes over that of the last staff painted before it.
  let linePitch = 2;
  let firstTopLine: number | undefined;
  /** Where the bar lines of the staff below end, so that they join the staves. */
  let barTop = 0;
  system.voices.forEach((voice, index) => {
    const { staff } = voice;
    if (!staff) return;
    renderer.absolutemoveY(staff.absoluteY ?? top);
    classes.incrVoice();
    let bottomLine = renderer.calcY(linePitch);
    // Staff lines, braces and the joining of bar lines are left to voices not marked as
    // duplicates; a duplicate adds only its own content at the same height.
    if (!voice.duplicate) {
      firstTopLine ??= renderer.calcY(TOP_LINE);
      bottomLine = renderer.calcY(linePitch);
      voice.barto = joinsStaffAbove(system, staff);
      if (staff.lines !== 0) {
        linePitch = staff.linePitch ?? linePitch;
        classes.newMeasure();
        [staff.topLine, staff.bottomLine] = paintStaff(
          renderer,
          system.startx,
          system.w,
          staff.lines ?? STAFF_LINES,
          linePitch,
          LINE_HALF_THICKNESS,
        );
        bottomLine = staff.bottomLine;
        if (staff.hasTab) barTop = staff.topLine;
        // The bar lines of a tablature reach up to the top line of the staff it belongs to, so
        // that they run through both, unless words under that staff are in the way. This overrules
        // `joinsStaffAbove`. The last bar line can go further, up to the first staff of the
        // system.
        if (staff.hasStaff) {
          barTop = staff.hasStaff.topLine ?? barTop;
          voice.barto = !staff.hasStaff.specialY.lyricHeightBelow;
          voice.topLine = firstTopLine;
        }
      }
      for (const mark of [...system.brace, ...system.bracket]) {
        if (!mark.isStartVoice(index)) continue;
        mark.startY = (staff.absoluteY ?? 0) - TOP_LINE * STEP;
        mark.elemset = paintBrace(renderer, mark, selectables);
      }
    }

    const staffPos = { top, zero: renderer.y, height: system.height * STEP };
    paintVoice(renderer, voice, barTop, selectables, staffPos);
    paintTabLabel(renderer, voice, bottomLine);
    classes.newMeasure();
    // A duplicate leaves the value alone, so the staff below still joins the line found when this
    // staff was painted.
    if (!voice.duplicate) barTop = bottomLine;
  });
  classes.newMeasure();
  // Has to follow the voices, since painting them stores the `topLine` and `bottomLine` that it
  // joins.
  paintSystemLine(renderer, system);
  renderer.absolutemoveY(top);
}

/** Bar lines go through the staves of a group, but not through words. */
function joinsStaffAbove({ staffs }: SystemElement, staff: DrawnStaff): boolean {
  // For the topmost staff the index is -1, which finds nothing, so it joins no other.
  const above = staffs[staffs.indexOf(staff) - 1];
  if (!above || !staff.isHeldAbove) return false;
  return !above.specialY.lyricHeightBelow && !staff.specialY.lyricHeightAbove;
}

/** The name of the instrument under a tablature staff. */
function paintTabLabel(renderer: PaperRenderer, voice: VoiceColumn, bottomLine: number): void {
  if (!voice.tabNameInfos) return;
  const { name, textSize } = voice.tabNameInfos;
  const block = new TextBlock();
  block.rows.push(
    { absmove: bottomLine + 2 },
    {
      left: voice.startx + 8,
      text: name,
      font: "tablabelfont",
      klass: "text instrument-name",
      anchor: "start",
      startChar: -1,
      endChar: -1,
    },
    { move: textSize.height },
  );
  paintInlineText(renderer, block);
}

/** Joins the staves at their left end. */
function paintSystemLine(renderer: PaperRenderer, { staffs, startx }: SystemElement): void {
  const [first, last] = [staffs[0], staffs.at(-1)];
  if (!first || !last || first === last) return;
  // A staff painted without lines has no stored edge, so it is worked out from step 0. Steps count
  // upwards and pixels downwards, hence the minus.
  const edge = (staff: DrawnStaff, line: number | undefined, pitch: number) =>
    line ?? (staff.absoluteY ?? 0) - pitch * STEP;
  paintStem(
    renderer,
    startx,
    0.6,
    edge(first, first.topLine, TOP_LINE),
    edge(last, last.bottomLine, BOTTOM_LINE),
  );
}

export function paintVoice(
  renderer: PaperRenderer,
  voice: VoiceColumn,
  barTop: number,
  selectables: SelectableList,
  staffPos: StaffPos,
): void {
  const { classes } = renderer.controller;
  const pageColor = renderer.foregroundColor;
  // The renderer is shared, so the colour is put back at the end; otherwise the following voices
  // would take it over.
  if (voice.color) renderer.foregroundColor = voice.color;

  if (voice.header) {
    const node = paintText(
      renderer,
      {
        x: renderer.padding.left,
        y: renderer.calcY(voice.headerPosition ?? 0),
        text: voice.header,
        type: "voicefont",
        klass: "staff-extra voice-name",
        anchor: "start",
        centerVertically: true,
        name: "voice-name",
      },
      true,
    );
    const source = { el_type: "voiceName", startChar: -1, endChar: -1, text: voice.header };
    selectables.wrapSvgEl(source, node);
  }

  let top = barTop;
  let noteSeen = false;
  voice.children.forEach((child, index) => {
    const isRest = child.type === "rest";
    if (child.type === "note" || isRest) noteSeen = true;
    // Read before the measure is started, because a bar line that opens a measure must not also
    // count one below.
    const startsMeasure = !classes.isInMeasure();
    if (startsMeasure) classes.startMeasure();
    const source = child.abcelem;
    if (voice.staff?.isTabStaff) {
      child.invisible = false;
      if (source.el_type === "bar" && source.lastBar) top = voice.topLine ?? top;
    }
    const isLast = index === voice.children.length - 1;
    // The last element gets the joining height even where `barto` is false, so the staves are
    // joined at the end of the system although words keep the other bar lines apart.
    paintScoreElement(renderer, child, voice.barto || isLast ? top : 0, selectables, staffPos);
    const isSpacer = source.el_type === "note" && source.rest?.type === "spacer";
    // Counting follows the painting, so a note is drawn with the count before it and a bar line
    // with the measure it closes. Spacers take no number.
    if (child.type === "note" || (isRest && !isSpacer)) classes.incrNote();
    if (child.type === "bar" && !startsMeasure && noteSeen) classes.incrMeasure();
  });

  // Beams and marks are painted in passes of their own, so the measure count starts again for
  // each. The "bar" entries in their lists move it on.
  classes.startMeasure();
  for (const beam of voice.beams) {
    if (beam === "bar") classes.incrMeasure();
    else paintBeam(renderer, beam);
  }
  paintWordLinks(renderer, voice);
  classes.startMeasure();
  paintMarks(renderer, voice, selectables);
  renderer.foregroundColor = pageColor;
}

function paintMarks(renderer: PaperRenderer, voice: VoiceColumn, selectables: SelectableList): void {
  // These ends are given to glissandos, endings and ties; the other marks are painted without
  // them.
  const { markStart: left, markEnd: right } = voice;
  for (const mark of voice.otherchildren) {
    if (mark === "bar") {
      renderer.controller.classes.incrMeasure();
      continue;
    }
    switch (mark.type) {
      case "GlissandoElem":
        mark.elemset = paintGlissando(renderer, mark, left, right, selectables);
        break;
      case "CrescendoElem":
        mark.elemset = paintHairpin(renderer, mark, selectables);
        break;
      case "DynamicDecoration":
        mark.elemset = paintDynamics(renderer, mark, selectables);
        break;
      case "TrillElem":
        mark.elemset = paintTrill(renderer, mark, selectables);
        break;
      case "TripletElem":
        paintTriplet(renderer, mark, selectables);
        break;
      case "EndingElem":
        mark.elemset = paintEnding(renderer, mark, left, right, selectables);
        break;
      case "TieElem":
        mark.elemset = paintTieOrSlur(renderer, mark, left, right, selectables);
        break;
    }
  }
}
