/** The neck of a guitar or bass, with the places where the notes are played. */
import type { Course, Position } from "../../score/tablature/instruments";
import { InstrumentI18n, LessonInstruments, LessonScoreSupport } from "../page/globals";
import { noteName, noteNames, textsOf } from "../player/page";
import type { Diagram } from "./diagram";

/**
 * The last fret line lies at 60 + 19 * 24 = 516, still on the board, which ends at 544.
 */
const FRETS = 24;
const INLAYS: readonly number[] = [3, 5, 7, 9, 12, 15, 17, 19, 21, 24];
const DOUBLE_INLAYS: readonly number[] = [12, 24];

/** Units of the picture. */
const SIZE = { width: 230, height: 640 };
const BOARD = { left: 39, right: 191, top: 50, bottom: 544 };
const MIDDLE = 115;
const NUT = 60;
const FRET = 19;
const OPEN = 51;
/** The room for one letter of a string's name. */
const LETTER = 11.5;
const PAIR_GAP = 4;

const fretLine = (fret: number) => NUT + FRET * fret;
/**
 * Where a finger goes: between the line of this fret and the one before it. Fret 1 gives 69.5.
 * Fret 0 would land above the nut, so show places open strings by OPEN.
 */
const fretMiddle = (fret: number) => NUT + FRET * (fret - 0.5);

export function drawStrings(
  instrument: string,
  tuning: readonly number[] | undefined,
  label: string,
): Diagram {
  const { addSvg, makeSvg } = LessonScoreSupport;
  // An instrument without strings gives an empty list, and so a neck without strings.
  const courses = LessonInstruments.strings(instrument, tuning) ?? [];
  // The outer strings stay at 49 and 181 whatever their number: six are 26.4 apart, four are 44.
  // The lower bound of 1 avoids a division by zero for a single string.
  const distance = 132 / Math.max(1, courses.length - 1);
  const xOf = (course: number) => 49 + course * distance;
  // Six strings have 26.4 units each: a name of two characters needs 23 and fits, one of three
  // needs 34.5 and doesn't. One name that is too long staggers the whole row.
  const isTight = courses.some(({ pitch }) => noteName(pitch).length * LETTER > distance);
  const picture = makeSvg(document, "svg", {
    viewBox: `0 0 ${SIZE.width} ${SIZE.height}`,
    role: "img",
    "aria-label": label,
  });
  drawNeck(picture);
  const strings = courses.map((course, place) => {
    const string = drawCourse(picture, course, place, xOf(place));
    // Names that would touch take turns.
    const y = isTight && place % 2 === 1 ? 18 : 32;
    addSvg(string, "text", { x: xOf(place), y, "text-anchor": "middle" }, noteName(course.pitch));
    return string;
  });
  addSvg(picture, "rect", { class: "bridge", x: 43, y: 572, width: 144, height: 6, rx: 2 });
  // One mark for each course, as a course takes one note at a time. They are drawn after the
  // strings to lie on top, and are moved and shown later instead of being made anew.
  const fingers = courses.map((_, course) => {
    const finger = addSvg(picture, "g", { class: "finger-position", visibility: "hidden" });
    addSvg(finger, "circle", { r: 8, fill: "#dc243d" });
    const number = addSvg(finger, "text", { y: 4, "text-anchor": "middle", fill: "white" });
    return { finger, number, x: xOf(course) };
  });

  // The last placement, handed to the next fingering. It belongs to this one picture, so a rebuilt
  // diagram starts without it.
  let previous: readonly Position[] = [];
  return {
    picture,
    show({ pitches, transposition, areHeard }) {
      // From the pitch that sounds back to the one that is fingered: with a transposition of 2, a
      // sounding 62 is fingered as 60.
      const fingered = pitches.map((pitch) => pitch - transposition);
      const { positions, unassigned } = LessonInstruments.fingering(instrument, fingered, previous, tuning);
      previous = positions;
      for (const [course, string] of strings.entries()) {
        const position = positions.find((taken) => taken.string === course);
        string.classList.toggle("sounding", position !== undefined);
        // Notes still to be played mark their string as sounding but don't make it vibrate.
        string.classList.toggle("vibrating", position !== undefined && areHeard);
        const { finger, number, x } = fingers[course] ?? {};
        finger?.setAttribute("visibility", position ? "visible" : "hidden");
        // A string without a note is done once its mark is hidden; the mark keeps its old place
        // and number unseen.
        if (!position || !finger || !number) continue;
        const y = position.fret === 0 ? OPEN : fretMiddle(position.fret);
        finger.setAttribute("transform", `translate(${x} ${y})`);
        number.textContent = String(position.fret);
      }
      const texts = textsOf(InstrumentI18n);
      // Courses count from 0 in the data and from 1 for the reader: course 0 at fret 3 reads
      // [1:3].
      const places = positions.map(({ pitch, string, fret }) => `${noteName(pitch)} [${string + 1}:${fret}]`);
      // Spreading false adds nothing, so a key is absent when there is nothing to say, and
      // updateInstruments can fall back to its own words.
      return {
        ...(places.length > 0 && { notes: [texts.positions, ...places].join(" · ") }),
        ...(unassigned.length > 0 && { warning: `${texts.unplayable}: ${noteNames(unassigned, ", ")}` }),
      };
    },
  };
}

function drawNeck(picture: SVGSVGElement): void {
  const { addSvg } = LessonScoreSupport;
  addSvg(picture, "path", { class: "wood", d: "M62 50 52 6H178L168 50Z" });
  addSvg(picture, "path", { class: "wood", d: "M20 640C-6 560 24 522 115 522S236 560 210 640Z" });
  const { left, right, top, bottom } = BOARD;
  addSvg(picture, "rect", { class: "board", x: left, y: top, width: right - left, height: bottom - top });
  // Starts at 0 for the nut, which gets a line but no number.
  for (let fret = 0; fret <= FRETS; fret++) {
    const y = fretLine(fret);
    addSvg(picture, "line", { class: fret === 0 ? "nut" : "fret", x1: left, x2: right, y1: y, y2: y });
    if (fret > 0)
      addSvg(picture, "text", { class: "fret-number", x: 24, y: fretMiddle(fret) + 4 }, String(fret));
  }
  for (const fret of INLAYS) {
    // Double marks lie 24 units to either side of the middle.
    const places = DOUBLE_INLAYS.includes(fret) ? [91, 139] : [MIDDLE];
    for (const cx of places) {
      addSvg(picture, "circle", { class: "fret-inlay", "data-fret": fret, cx, cy: fretMiddle(fret), r: 4 });
    }
  }
}

function drawCourse(picture: SVGSVGElement, { partners }: Course, course: number, x: number): SVGGElement {
  const { addSvg } = LessonScoreSupport;
  const string = addSvg(picture, "g", { class: "instrument-string", "data-string": course });
  // Strings get thinner with their index: 2.4 for course 0, 1.45 for course 5. From course 9 on
  // the lower bound of 0.8 holds, so a line never vanishes.
  const width = Math.max(0.8, 2.4 - 0.19 * course);
  // A course with partners is drawn as two lines, 2 units to either side of its place. Both are in
  // one group, so they light up together.
  const places = partners.length > 0 ? [x - PAIR_GAP / 2, x + PAIR_GAP / 2] : [x];
  for (const at of places) addSvg(string, "line", { x1: at, x2: at, y1: 38, y2: 576, "stroke-width": width });
  return string;
}
