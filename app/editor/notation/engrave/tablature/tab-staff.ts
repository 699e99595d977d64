/** Adds a tablature staff to an engraved line and mirrors the notes and bars of a music voice on it. */
import {
  type BarElement,
  gracesAt,
  type MusicLine,
  type NoteElement,
  type StaffRecord,
  type TabNumber,
  type Voice,
} from "../../elements";
import { BOTTOM_LINE, noHeights, STEP } from "../constants";
import { type ElementKind, RelativeElement, ScoreElement, type SourceElement } from "../elements/element";
import { SystemElement, systemHeight, VoiceColumn } from "../elements/system";
import type { PaperRenderer } from "../renderer";
import type { DrawnStaff } from "../types";
import type { StringNumber, StringNumbers } from "./string-layout";
import type { StringTab } from "./string-tab";
import { readNumbers } from "./tab-numbers";

/** Steps from the lines of the music to those of the tablature, and from whatever the music has below its lines. */
const STAFF_DISTANCE = 10;
const CLEARANCE = 3;
/** Steps that a number stands above the place of its string. */
const NUMBER_LIFT = 0.3;

/**
 * Needs a line whose music is already laid out, because positions, start and width are copied from
 * it rather than computed. A line without a laid-out system is left as it is, and a music staff
 * without lines only sets an error on the plugin.
 */
export function addTabStaves(
  plugin: StringTab,
  renderer: PaperRenderer,
  line: MusicLine,
  staffIndex: number,
): void {
  const system = line.staffGroup;
  if (!(system instanceof SystemElement)) return;
  if (line.staff[0]?.clef.stafflines === 0) {
    plugin.setError("No tablatures when stafflines=0");
    return;
  }
  const entry: StaffRecord = {
    clef: { type: "TAB", verticalPos: 0 },
    key: { root: "none", acc: "", mode: "", accidentals: [] },
    voices: [],
  };
  line.staff.push(entry);
  // `staffIndex` counts music staves only. Tablature staves inserted by earlier calls shift the
  // places in `system.staffs`, so they are filtered out first.
  const musicStaff = system.staffs.filter((staff) => !staff.isTabStaff)[staffIndex];
  if (!musicStaff) return;

  // Taken before the new staff goes in, so that the last line can add just the growth and keep
  // whatever else `system.height` holds.
  const heightBefore = systemHeight(system);
  const place = system.staffs.indexOf(musicStaff) + 1;
  const staff = makeStaff(plugin, musicStaff, place);
  staff.hasStaff = musicStaff;
  musicStaff.hasTab = [staff];
  musicStaff.top += 1;
  system.staffs.splice(place, 0, staff);

  const voices = musicStaff.voices.map((index) => system.voices[index]?.children ?? []);
  // The staff's further voices have no clef of their own.
  const clef = voices[0]?.find((element) => element.isClef);
  // Each voice gets the staff's clef at its head if it lacks one: [clef, a] and [b] become [clef,
  // a] and [clef, b].
  const mirrored = voices.map((music) => (clef && !music.includes(clef) ? [clef, ...music] : music));
  // Numbers for all voices are read together before any voice is drawn. The map is keyed by the
  // music's own elements, which is how the builder finds them. New records go to the end of
  // `line.staff`, so `staffIndex` still finds the music's key there.
  const numbers = readNumbers(plugin, mirrored, line.staff[staffIndex]?.key ?? entry.key);
  for (const music of mirrored) {
    const voice = new VoiceColumn(0, 0);
    system.addVoice(voice, staff);
    voice.startx = system.startx;
    voice.w = system.w;
    // The same array is handed to the record and to the builder, which fills it while it draws.
    const records: Voice = [];
    entry.voices.push(records);
    new TabElementBuilder(plugin, voice, records, numbers).build(music);
  }
  const [first] = system.voices.slice(-mirrored.length);
  // The label height is in pixels and the staff bottom in steps, hence the division. At least one
  // step is kept: a label of height 0 takes `bottom` from -1 to -2.
  if (first) staff.bottom -= Math.max(tabLabel(plugin, renderer, first) / STEP, 1);
  system.height += systemHeight(system) - heightBefore;
}

function makeStaff(
  { nbLines, linePitch }: StringTab,
  above: DrawnStaff | undefined,
  place: number,
): DrawnStaff {
  // How many steps the music staff reaches below its bottom line. With 4 steps the space above the
  // tablature is 10 - 4 = 6; with 9 it would be 1, so the clearance of 3 applies. With no staff
  // above, the full 10 are used.
  const marksBelow = BOTTOM_LINE - (above?.bottom ?? BOTTOM_LINE);
  return {
    top: linePitch * nbLines + Math.max(STAFF_DISTANCE - marksBelow, CLEARANCE),
    bottom: -1,
    specialY: { ...noHeights(), chordLines: { above: 1, below: 1 } },
    voices: [],
    lines: nbLines,
    linePitch,
    isTabStaff: true,
    parentIndex: place - 1,
    dy: 0.15,
  };
}

/** Gives the voice its label and returns the label's height in pixels. */
export function tabLabel(plugin: StringTab, renderer: PaperRenderer, voice: VoiceColumn): number {
  const name = plugin.semantics.tabInfos(plugin);
  // `suppress` is asked only when there is a name. In both cases the voice gets no label, and the
  // height of 0 tells the caller to reserve just its minimum.
  if (!name || plugin.semantics.suppress(plugin)) return 0;
  const { width, height } = renderer.controller.getTextSize.calc(name, "tablabelfont");
  voice.tabNameInfos = { name, textSize: { width, height } };
  return height;
}

/** Mirrors one music voice, whose places are final, on a tablature voice. */
export class TabElementBuilder {
  /** The last note on the tablature; grace notes of a rest join it. */
  private lastNote?: ScoreElement;

  constructor(
    private readonly plugin: StringTab,
    private readonly voice: VoiceColumn,
    /** The voice as readers of the parsed tune find it. */
    private readonly records: Voice,
    private readonly numbers: ReadonlyMap<ScoreElement, StringNumbers>,
  ) {}

  /**
   * Elements must come in the order of the music, because grace notes without a number below them
   * go to the note that was last added. Kinds other than clef, bar and note are passed over.
   */
  build(music: readonly ScoreElement[]): void {
    for (const element of music) {
      const source = element.abcelem;
      if (source.el_type === "clef") this.addClef(element);
      else if (source.el_type === "bar") this.addBar(element, source, element === music.at(-1));
      else if (source.el_type === "note" && source.rest) this.addRest(element, source);
      else if (source.el_type === "note") this.addNote(element, source);
    }
  }

  private addClef(clef: ScoreElement): void {
    const { hideTabSymbol, isTabBig, tabSymbolOffset } = this.plugin;
    // Voices of one tablature staff share the sign, and later clefs change nothing on it.
    if (hideTabSymbol || this.voice.duplicate || this.voice.children.length > 0) return;
    const icon = isTabBig ? "tab.big" : "tab.tiny";
    const Ypos = isTabBig ? 10 : 7.5;
    const sign = new ScoreElement({ el_type: "tab", icon, Ypos }, 0, 0, "symbol", clef.tuneNumber);
    // The offset moves the drawn sign only; `Ypos` in the element's own record stays at 10 or 7.5.
    sign.addRight(new RelativeElement(icon, 0, 0, Ypos + tabSymbolOffset));
    sign.setX(clef.x);
    this.voice.addChild(sign);
  }

  private addBar(bar: ScoreElement, source: BarElement, lastBar: boolean): void {
    // The copy does not take over the bar number. `abselem` is dropped because it belongs to the
    // music; the record pushed at the end points to the copy instead.
    const { barNumber: _, abselem: __, ...record } = source;
    const copy = copyElement(bar, { ...record, lastBar }, "bar");
    let isFirstDot = true;
    for (const piece of bar.children) {
      // What is written over the bar line stands over the music already.
      if (piece.type === "TempoElement" || (piece.type !== "bar" && piece.name !== "dots.dot")) continue;
      const { c, dx, w, pitch, pitch2, linewidth, type, klass, name } = piece;
      const options = { type, pitch2, linewidth, klass, name };
      const pieceCopy = new RelativeElement(c, dx, w, pitch, options);
      // Sets the piece's place for the tablature. The returned flag goes into the next call, so
      // the pieces have to pass through in their order.
      isFirstDot = this.plugin.tablature.setRelative(piece, pieceCopy, isFirstDot);
      copy.addFixed(pieceCopy);
    }
    copy.setX(bar.x);
    this.voice.addChild(copy);
    this.records.push({ ...record, abselem: copy });
  }

  /** A rest shows nothing, but its grace notes are played. */
  private addRest(rest: ScoreElement, source: NoteElement): void {
    if (!source.gracenotes) return;
    // Before the first number of the voice there is no `lastNote`, and the grace notes are then
    // left out.
    this.addGraces(rest, source, this.numbers.get(rest)?.graces ?? [], this.lastNote);
  }

  private addNote(note: ScoreElement, source: NoteElement): void {
    const { startChar, endChar, duration, pitches = [] } = source;
    const { notes, graces } = this.numbers.get(note) ?? {};
    // A note without numbers adds no element and leaves `lastNote` alone, so its grace notes join
    // the number before it.
    if (!notes?.length) {
      this.addGraces(note, source, graces ?? [], this.lastNote);
      return;
    }
    const copy = copyElement(note, { el_type: "tabNumber", startChar, endChar }, "tabNumber");
    // Numbers are centred, so the copy moves from the note's left edge to the middle of its first
    // head.
    copy.x = centerOf(note.heads[0]);
    // Notes that end a tie get no number, so their heads are taken out before numbers and heads
    // are paired by rank. With heads C, E, G and a tie ending on E, the second number takes the
    // offset of G. `index` must be that of the unfiltered heads, as `pitches` has the tied ones
    // too.
    const struck = note.heads.filter((_, index) => !pitches[index]?.endTie);
    const numbers: TabNumber[] = [];
    for (const [rank, number] of notes.entries()) {
      // Runs once, in the last round. The grace notes thereby enter `records` ahead of the note
      // itself, which is pushed after the loop.
      if (rank === notes.length - 1) this.addGraces(note, source, graces ?? [], copy);
      numbers.push(addNumber(copy, number, copy.x + (struck[rank]?.dx ?? 0), this.plugin));
    }
    this.records.push({ el_type: "note", startChar, endChar, duration, notes: numbers, abselem: copy });
    this.voice.addChild(copy);
    this.lastNote = copy;
  }

  private addGraces(
    element: ScoreElement,
    source: NoteElement,
    numbers: readonly StringNumber[],
    copy: ScoreElement | undefined,
  ): void {
    if (!copy) return;
    const { startChar, endChar } = source;
    // The heads of the grace notes are found among the extra pieces by their glyph name; the n-th
    // number belongs to the n-th of them.
    const heads = element.extra.filter((piece) => piece.c?.includes("noteheads"));
    for (const [rank, number] of numbers.entries()) {
      const notes = [addNumber(copy, number, centerOf(heads[rank]), this.plugin, true)];
      const duration = gracesAt(source)[rank]?.duration ?? 0;
      this.records.push({ el_type: "note", startChar, endChar, duration, notes, grace: true });
    }
  }
}

function addNumber(
  copy: ScoreElement,
  { num, str, note }: StringNumber,
  x: number,
  { semantics }: StringTab,
  isGrace = false,
): TabNumber {
  // A "?" stands alone, while a number is followed by the note's quarter mark, if it has one.
  const text = num === "?" ? num : `${num}${note.quarter ?? ""}`;
  const pitch = semantics.stringToPitch(str) + NUMBER_LIFT;
  const piece = new RelativeElement(text, x - copy.x, 0, pitch, { type: "tabNumber" });
  // Note copies never go through `setX`, so the absolute place is set by hand beside the relative
  // one.
  piece.x = x;
  piece.isGrace = isGrace;
  copy.addFixed(piece);
  return { num: text, str, pitch: note.emit() };
}

/** A copy without pieces that leads back to the same place in the text and takes over the drawn classes. */
function copyElement(element: ScoreElement, source: SourceElement, type: ElementKind): ScoreElement {
  const { duration, minspacing, tuneNumber, durationClass } = element;
  const copy = new ScoreElement(source, duration, minspacing, type, tuneNumber, {
    durationClassOveride: durationClass,
  });
  copy.x = element.x;
  copy.w = element.w;
  copy.extraw = element.extraw;
  copy.hint = element.hint;
  // The height starts afresh, so that the copy does not take over the reach of the music's stems
  // and marks.
  copy.top = 0;
  copy.bottom = -1;
  // Leads from the music's element to its copy; a later copy of the same element replaces the
  // link.
  element.cloned = copy;
  return copy;
}

function centerOf(head: RelativeElement | undefined): number {
  // A missing head gives -1 instead of an error, and the number is then placed there.
  return head ? head.x + head.w / 2 : -1;
}
