/** Notes, chords and rests, each with everything that is written for it. */
import { gracesAt, type NoteElement, type RestRecord } from "../../elements";
import { noteShape } from "../../note-shape";
import { isUnseen, lookOf } from "../../played-lengths";
import { addUnseen, NONE_UNSEEN, withMarksInFront } from "../../unseen-notes";
import { MIDDLE_LINE, STEP } from "../constants";
import { RelativeElement, ScoreElement } from "../elements/element";
import { TripletElem } from "../elements/marks";
import { chartGlyph, glyphChart } from "../glyphs/chart";
import { type GlyphName, GlyphTable } from "../glyphs/table";
import { addNoteToAbcElement, type BuiltNote, type NoteValue } from "./chord-heads";
import { buildChordSymbols } from "./chords";
import { addSlursAndTies, dropUnansweredTies, passTies } from "./curves";
import { addGraceNotes } from "./grace";
import { ledgerLines } from "./ledger-lines";
import { buildNoteHead } from "./note-head";
import { hasJoined } from "./shared-stems";
import type { VoiceBuild } from "./voice-build";

/** Pixels kept free behind a note or spacer that lasts nothing and so gets no room by duration. */
const TIMELESS_ROOM = 20;

/** `isStemless` holds for the notes of a beam group, whose stems the layout adds. */
export function createNote(build: VoiceBuild, source: NoteElement, isStemless: boolean): ScoreElement {
  const { tune, voice, carry } = build;
  const { rest } = source;
  if (source.startTriplet) carry.tripletmultiplier = source.tripletMultiplier ?? 1;
  if (isUnseen(source)) return passUnseen(build, source);
  const value = noteValue(lookOf(source));
  const element = new ScoreElement(
    source,
    spacingDuration(build, source),
    value.isTimeless ? TIMELESS_ROOM : 1,
    rest ? "rest" : "note",
    tune.tuneNumber,
    { durationClassOveride: source.duration * carry.tripletmultiplier },
  );
  if (build.hint) element.setHint();
  build.notes.set(source, element);

  const { noteHead, heads, dir, headWidth, displaced, ...room } = rest
    ? addRest(build, element, source, rest, value)
    : addNoteToAbcElement(build, element, source, value, isStemless);

  const { unseen } = carry;
  const marked = withMarksInFront(unseen, source);
  addLyric(build, element, marked, (noteHead?.w ?? 0) / 2);
  const gracenotes = [...unseen.graces, ...gracesAt(source)];
  if (gracenotes.length > 0)
    room.roomTaken += addGraceNotes(build, element, { gracenotes, rest }, noteHead, room.roomTaken);
  if (!rest) addSlursAndTies(build, element, heads, false);
  else if (rest.type !== "spacer") dropUnansweredTies(build, element);
  carry.unseen = NONE_UNSEEN;

  if (marked.decoration) {
    const bottom = element.bottom ?? MIDDLE_LINE;
    carry.decorations.createDecoration(voice, marked.decoration, element, {
      pitch: element.top ?? MIDDLE_LINE,
      minPitch: isStemless && dir !== "up" ? Math.min(-3, bottom - 6) : bottom,
      width: noteHead?.w ?? 0,
      roomTaken: room.roomTaken,
      direction: dir,
      positioning: source.positioning,
      dynamics: build.dynamics,
      measurer: tune.getTextSize,
      accentAbove: tune.accentAbove,
    });
  }
  if (source.barNumber)
    element.addFixed(new RelativeElement(String(source.barNumber), -10, 0, 0, { type: "barNumber" }));
  if (!rest) {
    const { minpitch = MIDDLE_LINE, maxpitch = MIDDLE_LINE } = source;
    ledgerLines(element, minpitch, maxpitch, { headWidth, dx: -2, scale: 1 });
    const dx = dir === "down" ? -headWidth - 2 : headWidth - 2;
    if (displaced) ledgerLines(element, displaced.min, displaced.max, { headWidth, dx, scale: 1 });
  }
  buildChordSymbols(tune.getTextSize, element, marked, room, headWidth, tune);
  if (noteHead) followTriplet(build, source, noteHead);
  return element;
}

/** What is too short to be seen takes its time, and no room. */
function passUnseen(build: VoiceBuild, source: NoteElement): ScoreElement {
  const { tune, carry } = build;
  const { pitches = [], duration } = source;
  const element = new ScoreElement(source, 0, 0, source.rest ? "rest" : "note", tune.tuneNumber, {
    durationClassOveride: duration * carry.tripletmultiplier,
  });
  element.invisible = true;
  element.startTie = pitches.some(({ startTie }) => startTie);
  passTies(build, pitches);
  carry.unseen = addUnseen(carry.unseen, source);
  followTriplet(build, source);
  return element;
}

function noteValue(duration: number): NoteValue {
  return { ...noteShape(duration || 1 / 4), isTimeless: !duration };
}

/** Whole notes that the spacing counts. */
function spacingDuration({ carry, alone }: VoiceBuild, source: NoteElement): number {
  const { rest } = source;
  const measures = rest?.text ?? 1;
  // A single sign stands for all measures, but other voices need their time beside it.
  if (rest?.type === "multimeasure") return alone ? 1 : carry.measureLength * measures;
  if (rest?.type === "invisible-multimeasure") return carry.measureLength * measures;
  return lookOf(source) * carry.tripletmultiplier;
}

function addRest(
  build: VoiceBuild,
  element: ScoreElement,
  source: NoteElement,
  rest: RestRecord,
  { exponent, dots }: NoteValue,
): BuiltNote {
  const { carry } = build;
  const fillsMeasure = Math.abs(lookOf(source) - carry.measureLength) < 1e-6;
  if (rest.type === "rest" && fillsMeasure) rest.type = "whole";
  const pitch = placeRest(build, source);

  const isOneMeasure = rest.type === "multimeasure" && (rest.text ?? 1) === 1;
  if (rest.type === "multimeasure" && !isOneMeasure) return addMeasuresRest(element, rest.text ?? 1);
  let glyph: GlyphName | "" = "";
  if (rest.type === "whole" || isOneMeasure) glyph = glyphChart.rest[0] ?? "";
  else if (rest.type === "rest")
    glyph = chartGlyph(source.style === "rhythm" ? "rhythm" : "rest", exponent) ?? "";

  const { notehead, accidentalshiftx, dotshiftx } = buildNoteHead(
    element,
    glyph,
    { verticalPos: pitch },
    { dot: rest.type === "rest" ? dots : 0, scale: carry.scale },
  );
  if (notehead) element.addHead(notehead);
  return {
    noteHead: notehead,
    heads: [],
    headWidth: notehead?.w ?? 0,
    roomTaken: accidentalshiftx,
    roomTakenRight: dotshiftx,
  };
}

/** Gives a rest its height on the staff. Rests of two voices make way for each other. */
export function placeRest(
  { voice, stemdir, stafflines, sharedStems }: VoiceBuild,
  source: NoteElement,
): number {
  let pitch = 7;
  if (stafflines === 1) pitch = source.duration < 1 && source.rest?.type !== "whole" ? 7 : 5;
  else if (voice.voicetotal > 1 && stemdir && sharedStems.get(source)?.owner !== source) {
    // A whole rest hangs from a line: the outermost one of the upper voice.
    const upper = source.rest?.type === "whole" ? 9 : 11;
    pitch = stemdir === "down" ? 3 : upper;
  }
  source.averagepitch = pitch;
  source.minpitch = pitch;
  source.maxpitch = pitch;
  return pitch;
}

/** One sign for several measures, and their number over the staff. */
function addMeasuresRest(element: ScoreElement, measures: number): BuiltNote {
  const glyph = glyphChart.rest.multi;
  const width = GlyphTable.getSymbolWidth(glyph);
  const noteHead = new RelativeElement(glyph, width, 2 * width, 7);
  element.addHead(noteHead);
  element.addExtra(new RelativeElement(String(measures), width, width, 16, { type: "multimeasure-text" }));
  return { noteHead, heads: [], headWidth: width, roomTaken: 0, roomTakenRight: 0 };
}

/** In front of the first syllable, such as "2. ". */
const VERSE_NUMBER = /^\d+\.?\s+/;

/** One line of text for each verse, so that all notes keep their verses at one height. `center` is the head's. */
function addLyric(
  { tune }: VoiceBuild,
  element: ScoreElement,
  { lyric, positioning }: NoteElement,
  center: number,
): void {
  const position = positioning?.vocalPosition;
  if (!lyric || position === "hidden") return;
  if (lyric.every(({ syllable }) => syllable.trim() === "")) return;
  let text = "";
  // The hyphen between two syllables needs room, too.
  let joined = "";
  for (const { syllable, divider } of lyric) {
    // An empty line would not be measured.
    const line = syllable || "\u00a0";
    text += `${line}\n`;
    joined += divider === " " ? `${line}\n` : `${line}${divider}\n`;
  }
  const { width, height, lineWidths } = tune.getTextSize.calc(joined, "vocalfont");
  // Numbers hang to the left, so that the syllables stand under their note.
  const sung = lyric.filter(({ syllable }) => syllable);
  const numbers = sung.map(({ syllable }) => VERSE_NUMBER.exec(syllable)?.[0] ?? "");
  const hanging = numbers.every(Boolean) ? tune.getTextSize.calc(numbers.join("\n"), "vocalfont").width : 0;
  element.addCentered(
    new RelativeElement(text, center - hanging / 2, width, undefined, {
      type: "lyric",
      position: position === "above" ? "above" : "below",
      height: height / STEP,
      lineWidths,
      dim: tune.getTextSize.attr("vocalfont", "lyric"),
    }),
  );
}

/** The first and the last note of a tuplet may be too short to be seen: the bracket joins those between. */
function followTriplet(build: VoiceBuild, source: NoteElement, ownHead?: RelativeElement): void {
  const { tune, carry, triplet } = build;
  // One bracket tells it for all that share a stem.
  const head = hasJoined(build.sharedStems, source) ? undefined : ownHead;
  build.openTriplet = source.startTriplet ?? build.openTriplet;
  if (build.openTriplet && head) {
    const dim = tune.getTextSize.attr("tripletfont", "");
    build.triplet = new TripletElem(build.openTriplet, head, { flatBeams: tune.flatBeams, dim });
    build.openTriplet = undefined;
  } else if (head && source.rest?.type !== "spacer") triplet?.middleNote(head);
  if (!source.endTriplet) return;
  closeTriplet(build);
  carry.tripletmultiplier = 1;
}

/** A tuplet that goes on behind the line break has its bracket on the notes of this line. */
export function closeTriplet(build: VoiceBuild): void {
  const { triplet, voice } = build;
  build.openTriplet = undefined;
  if (!triplet) return;
  triplet.setCloseAnchor(triplet.middleElems.pop() ?? triplet.anchor1);
  voice.addOther(triplet);
  build.triplet = undefined;
}
