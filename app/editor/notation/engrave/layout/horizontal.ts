/** Spaces the systems of a tune: finds where the music starts and fills the staff width. */

import { isMusicLine } from "../../elements";
import type { Formatting, ParsedTune } from "../../tune-record";
import { SystemElement } from "../elements/system";
import type { PageMetrics, TimeBasedLayout } from "../types";
import { keepTextsOnPage } from "./chord-lanes";
import { staffLeftEdge } from "./left-edge";
import { placeTempoMarks } from "./tempo-rows";
import { systemWidth } from "./time-based";
import { closeStaves, layOutVoices, type SpacingPass } from "./time-steps";
import { setStaffHeights } from "./vertical";
import { layOutBeamsAndTriplets } from "./voice-marks";
import { hasWords, resizeWords } from "./word-size";

/** A last line that fills less of the width keeps its natural spacing. */
const LEAST_FILLED = 0.66;
const MOST_PASSES = 8;
/** Pixels by which the spacing of a line may miss the width; its last bar line makes up for them. */
const CLOSE_ENOUGH = 2;
/** Pixels that the narrowest time step may be stretched to. */
const WIDEST_STEP = 50;
/** Pixels per unit below which notes stand close together: words must leave them as much. */
export const CLOSE_SPACING = 15;
/** The same for notes that all but touch. */
const LEAST_SPACING = 12;
/** The words shrink by this factor as often as it takes, but stay large enough to be read from a stand. */
const SMALLER_WORDS = 0.9;
const WORD_STEPS = 3;

/**
 * Gives everything in the tune's systems its place. Answers the width that the widest system needs, and at least
 * `staffWidth`. A line that is too long widens those behind it, unless each `keepsWidth`.
 */
export function layOutSystem(
  page: PageMetrics,
  tune: Pick<ParsedTune, "lines" | "formatting" | "page">,
  staffWidth: number,
  spacing: number,
  expandToWidest = false,
  timeBasedLayout?: TimeBasedLayout,
  keepsWidth = false,
): number {
  const systems = systemsOf(tune);
  let width = staffWidth;
  const spaceAll = () => {
    for (const { system, isLast } of systems) {
      const needed = timeBasedLayout
        ? systemWidth(page, system, timeBasedLayout)
        : justifySystem(page, keepsWidth ? staffWidth : width, spacing, system, tune.formatting, isLast);
      // Lines may miss the width by a little, which must not add up over the page.
      if (needed >= width + CLOSE_ENOUGH) width = needed;
    }
  };
  const music = systems.map(({ system }) => system);
  const wordSize = tune.page?.wordSize;
  if (wordSize) resizeWords(music, wordSize);
  spaceAll();
  for (let step = 0; step < WORD_STEPS && staffWidth > 0 && !wordSize; step++) {
    if (!music.some((system) => system.isCrowded && hasWords(system))) break;
    resizeWords(music, SMALLER_WORDS);
    width = staffWidth;
    spaceAll();
  }
  // Once more is enough: the widest line can't get narrower, and the others now fill its width.
  if (expandToWidest && width > staffWidth) spaceAll();

  for (const { system } of systems) {
    system.setMarkRange();
    const end = page.padding.left + width;
    for (const voice of system.voices) {
      keepTextsOnPage(voice, end);
      layOutBeamsAndTriplets(voice);
      placeTempoMarks(voice, end);
    }
    system.gatherHeights();
    setStaffHeights(page, system);
    system.setHeight();
  }
  return width;
}

function systemsOf({ lines }: Pick<ParsedTune, "lines">): { system: SystemElement; isLast: boolean }[] {
  const music = lines.filter(isMusicLine);
  return music.flatMap((line) => {
    if (!(line.staffGroup instanceof SystemElement)) return [];
    // Behind the last line of a page others may follow.
    const isLast = line === music.at(-1) && !line.staff.some(({ next }) => next);
    return { system: line.staffGroup, isLast };
  });
}

/** Spaces one system again and again until it fills the width. Answers the width that it takes, names included. */
export function justifySystem(
  page: PageMetrics,
  staffWidth: number,
  initialSpacing: number,
  system: SystemElement,
  formatting: Pick<Formatting, "stretchlast">,
  isLast: boolean,
): number {
  const leftEdge = staffLeftEdge(page, system);
  let spacing = initialSpacing;
  const fill = () => {
    spacing = initialSpacing;
    let before: { spacing: number; width: number } | undefined;
    for (let count = 1; ; count++) {
      const { spacingUnits, minSpace } = layOutVoices(spacing, page.minPadding, system, leftEdge);
      const width = system.w;
      // From 0 downwards every element already stands at its least distance.
      if (spacing <= 0 || count === MOST_PASSES) return;
      // Words don't grow with the spacing: two passes tell how much of the line does.
      const units = before ? (width - before.width) / (spacing - before.spacing) : spacingUnits;
      before = { spacing, width };
      const limit = isLast ? stretchLimit(formatting) : undefined;
      const pass = { spacingUnits: units, minSpace };
      const next = nextSpacing(page, staffWidth, spacing, width, pass, limit);
      if (next === undefined || next === spacing) return;
      spacing = next;
    }
  };
  // Without a width to fill, the caller asks for the room that the music would like.
  const isTooFull = () => staffWidth > 0 && system.w - page.padding.left > staffWidth + CLOSE_ENOUGH;

  for (const voice of system.voices) voice.stacksChords = false;
  fill();
  if (isTooFull() && stackChords(system)) fill();
  system.isCrowded = isTooFull() || spacing < CLOSE_SPACING;
  system.isOverfull = isTooFull() || (spacing < LEAST_SPACING && !hasWords(system));
  // Words set the width of the line then, and its notes spread over it.
  if (isTooFull() && hasWords(system)) layOutVoices(CLOSE_SPACING, page.minPadding, system, leftEdge);
  const target = page.padding.left + staffWidth;
  if (Math.abs(system.w - target) < CLOSE_ENOUGH) closeStaves(system, target);
  centerWholeRests(system);
  return system.w - page.padding.left;
}

/** Lets chord symbols overlap, so that the lanes part them. Answers whether there are any. */
function stackChords({ voices }: SystemElement): boolean {
  for (const voice of voices)
    voice.stacksChords = voice.children.some(
      ({ specialY }) => specialY.chordHeightAbove || specialY.chordHeightBelow,
    );
  return voices.some((voice) => voice.stacksChords);
}

/** How much of the last line may be empty when it is still justified; "natural" without a setting. */
function stretchLimit({ stretchlast }: Pick<Formatting, "stretchlast">): number | "natural" {
  return stretchlast === undefined ? "natural" : Number(stretchlast);
}

function nextSpacing(
  page: PageMetrics,
  staffWidth: number,
  spacing: number,
  width: number,
  { spacingUnits, minSpace }: SpacingPass,
  lastLineLimit: number | "natural" | undefined,
): number | undefined {
  const target = staffWidth + page.padding.left;
  if (lastLineLimit === "natural" && width / target < LEAST_FILLED) return undefined;
  if (typeof lastLineLimit === "number") {
    const empty = 1 - (width + page.padding.left + page.padding.right) / target;
    if (!(empty < lastLineLimit)) return undefined;
  }
  if (Math.abs(target - width) < CLOSE_ENOUGH || spacingUnits === 0) return undefined;
  const fixedWidth = width - spacingUnits * spacing;
  const next = (target - fixedWidth) / spacingUnits;
  return next * minSpace > WIDEST_STEP ? WIDEST_STEP / minSpace : next;
}

function centerWholeRests(system: SystemElement): void {
  for (const { children } of system.voices) {
    // Marks above the staff, which one voice has for all of them, take no part.
    const onStaff = children.filter(({ type }) => type !== "tempo" && type !== "part");
    for (const [index, child] of onStaff.entries()) {
      const previous = onStaff[index - 1];
      const next = onStaff[index + 1];
      if (!previous || !next || child.abcelem.el_type !== "note") continue;
      const rest = child.abcelem.rest?.type;
      if (rest === "whole" || rest === "multimeasure") child.center(previous, next);
    }
  }
}
