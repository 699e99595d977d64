/** Bar lines with their repeat dots, and the numbers and endings that begin at them. */
import type { BarElement, BarType } from "../../elements";
import { BOTTOM_LINE, STEP, TOP_LINE } from "../constants";
import { RelativeElement, ScoreElement } from "../elements/element";
import { ENDING_INSET, EndingElem } from "../elements/marks";
import type { Measurer } from "../types";
import { buildChordSymbols } from "./chords";
import type { VoiceBuild } from "./voice-build";

/**
 * The set is built once for each test, and the returned function only looks a type up in it.
 */
const isOneOf = (...types: BarType[]) => {
  const set = new Set<BarType>(types);
  return (type: BarType) => set.has(type);
};
const isRepeat = isOneOf("bar_right_repeat", "bar_dbl_repeat", "bar_left_repeat");
const endsRepeat = isOneOf("bar_right_repeat", "bar_dbl_repeat");
const beginsRepeat = isOneOf("bar_left_repeat", "bar_dbl_repeat");
const isThick = isOneOf(
  "bar_right_repeat",
  "bar_dbl_repeat",
  "bar_left_repeat",
  "bar_thin_thick",
  "bar_thick_thin",
);
const beginsWithoutThin = isOneOf("bar_left_repeat", "bar_thick_thin", "bar_invisible");
const endsWithThin = isOneOf("bar_left_repeat", "bar_thick_thin", "bar_thin_thin", "bar_dbl_repeat");

/**
 * Draws from left to right, with `x` moving on past each part. A double repeat gets dots at 0, a
 * thin line at 6, a thick one at 10, a thin one at 18 and dots at 21. A left repeat has no first
 * thin line: thick at 4, thin at 12, dots at 15.
 */
export function createBarLine(build: VoiceBuild, source: BarElement): ScoreElement {
  const { tune, voice, carry } = build;
  // Compared by identity, so just the one bar element that the builder picked is drawn as final.
  // Below, `type` counts and not `source.type`.
  const type = source === build.finalBar ? "bar_thin_thick" : source.type;
  const label = build.showEndings ? source.startEnding : undefined;
  // "[1" only names an ending, which begins at the bar line in front of it.
  const isLabel = type === "bar_invisible" && source.startEnding !== undefined;
  const element = new ScoreElement(source, 0, isLabel ? 0 : 10, "bar", tune.tuneNumber);
  if (source.barNumber) addMeasureNumber(tune.getTextSize, source.barNumber, element);

  // On one line, or none, the bar lines are as high as on five.
  const top = build.stafflines > 1 ? BOTTOM_LINE + 2 * (build.stafflines - 1) : TOP_LINE;
  let x = 0;
  let line: RelativeElement | undefined;
  // `line` holds the line drawn last, which the end of an ending is anchored to.
  const addLine = (width: number, linewidth: number, kind: "bar" | "none" = "bar") => {
    line = new RelativeElement(null, x, width, BOTTOM_LINE, { type: kind, pitch2: top, linewidth });
    element.addRight(line);
  };
  const addDots = () => {
    for (const pitch of [7, 5]) element.addRight(new RelativeElement("dots.dot", x, 1, pitch));
  };

  if (isRepeat(type)) {
    for (const slur of carry.slurs.values()) slur.setEndX(element);
    build.repeatBar = element;
  }
  if (endsRepeat(type)) {
    addDots();
    x += 6;
  }
  if (type === "bar_invisible") addLine(1, 0.6, "none");
  else if (!beginsWithoutThin(type)) addLine(1, 0.6);

  if (source.decoration)
    carry.decorations.createDecoration(voice, source.decoration, element, {
      pitch: 12,
      minPitch: BOTTOM_LINE,
      width: isThick(type) ? 3 : 1,
      roomTaken: 0,
      direction: "down",
      positioning: source.positioning,
      dynamics: build.dynamics,
      measurer: tune.getTextSize,
      accentAbove: tune.accentAbove,
    });
  if (isThick(type)) {
    x += 4;
    addLine(4, 4);
    x += 5;
  }
  // Closing comes before the new label is handled below. The other way round, a bar line that ends
  // one ending and begins the next would close the one it has just begun.
  if (carry.ending && source.endEnding) {
    carry.ending.anchor2 = line;
    carry.ending = undefined;
  }
  if (endsWithThin(type)) {
    x += 3;
    addLine(1, 0.6);
  }
  if (beginsRepeat(type)) {
    x += 3;
    addDots();
  }
  if (label) {
    const before = voice.children.at(-1);
    // The new element isn't in the voice yet, so its last child is what stands in front.
    const bar = isLabel && before?.type === "bar" ? before : element;
    // Dots have a glyph name and lines have null, so a left repeat anchors its ending at the thin
    // line and not at the dots behind it.
    const anchor = bar.right.findLast(({ c }) => c === null);
    carry.ending = new EndingElem(label, anchor, undefined);
    voice.addOther(carry.ending);
    bar.endingLabelWidth = tune.getTextSize.calc(label, "repeatfont").width + ENDING_INSET;
  }

  if (!isLabel) element.extraw -= 5;
  const room = { roomTaken: 0, roomTakenRight: 0 };
  const spelling = { jazzchords: false, germanAlphabet: tune.germanAlphabet };
  buildChordSymbols(tune.getTextSize, element, source, room, 0, spelling);
  return element;
}

export function addMeasureNumber(measurer: Measurer, number: number, element: ScoreElement): void {
  const { width, height } = measurer.calc(number, "measurefont");
  const source = element.abcelem;
  // A wide number would run into the top of a treble clef.
  const overTreble = width > 10 && "type" in source && source.type === "treble";
  // A number three steps high goes to pitch 14, or to 16.5 over a treble clef if it is wider than
  // 10.
  const pitch = (overTreble ? 13.5 : 11) + height / STEP;
  element.addFixed(
    new RelativeElement(String(number), element.isClef ? width / 2 : 0, width, pitch, {
      type: "barNumber",
      dim: measurer.attr("measurefont", "bar-number"),
    }),
  );
}
