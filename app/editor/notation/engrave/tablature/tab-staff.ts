/** Adds a tablature staff to an engraved line and mirrors the notes and bars of a music voice on it. */
import type { BarElement, MusicLine, NoteElement, StaffRecord, TabNumber, Voice } from "../../elements";
import { BOTTOM_LINE, noHeights, STEP } from "../constants";
import { type ElementKind, RelativeElement, ScoreElement, type SourceElement } from "../elements/element";
import { SystemElement, systemHeight, VoiceColumn } from "../elements/system";
import type { PaperRenderer } from "../renderer";
import type { DrawnStaff } from "../types";
import type { StringNumber } from "./string-layout";
import type { StringTab } from "./string-tab";

/** Steps from the lines of the music to those of the tablature, and from whatever the music has below its lines. */
const STAFF_DISTANCE = 10;
const CLEARANCE = 3;
/** Steps that a number stands above the place of its string. */
const NUMBER_LIFT = 0.3;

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
  const place = placeOfTabStaff(system.staffs, staffIndex);
  const musicStaff = system.staffs.slice(0, place).findLast((staff) => !staff.isTabStaff);
  if (place === undefined || !musicStaff) return;

  const heightBefore = systemHeight(system);
  const staff = makeStaff(plugin, system.staffs[place - 1], place);
  staff.hasStaff = musicStaff;
  musicStaff.hasTab = [...(musicStaff.hasTab ?? []), staff];
  system.staffs.splice(place, 0, staff);

  // A further tablature staff under the same music shows its next voice.
  const firstVoice = musicStaff.hasTab.length - 1;
  const isOnlyMusic = system.staffs.every((other) => other.isTabStaff || other === musicStaff);
  const mirrored = musicStaff.voices.slice(firstVoice, isOnlyMusic ? undefined : firstVoice + 1);
  // The staff's further voices have no clef of their own.
  const clef = system.voices[musicStaff.voices[0] ?? 0]?.children.find((element) => element.isClef);
  let labelHeight = 0;
  for (const index of mirrored) {
    const voice = new VoiceColumn(0, 0);
    system.addVoice(voice, staff);
    voice.startx = system.startx;
    voice.w = system.w;
    labelHeight += Math.max(tabLabel(plugin, renderer, voice) / STEP, 1);
    musicStaff.top += 1;
    const records: Voice = [];
    entry.voices.push(records);
    const music = system.voices[index]?.children ?? [];
    new TabElementBuilder(plugin, voice, records).build(
      clef && !music.includes(clef) ? [clef, ...music] : music,
    );
  }
  system.height += systemHeight(system) - heightBefore + labelHeight;
}

/**
 * Under the music staff at `staffIndex`, or the next one without tablature. While a staff in front has more voices than
 * tablature staves, the new one joins those.
 */
function placeOfTabStaff(staffs: readonly DrawnStaff[], staffIndex: number): number | undefined {
  let voices = 0;
  let tabStaves = 0;
  for (const [place, staff] of staffs.entries()) {
    const isLastOfRun = !staffs[place + 1]?.isTabStaff;
    if (staff.isTabStaff) {
      tabStaves++;
      if (isLastOfRun && tabStaves < voices) return place + 1;
    } else {
      voices = staff.voices.length;
      tabStaves = 0;
      if (place >= staffIndex && isLastOfRun) return place + 1;
    }
  }
  return undefined;
}

function makeStaff(
  { nbLines, linePitch }: StringTab,
  above: DrawnStaff | undefined,
  place: number,
): DrawnStaff {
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
  ) {}

  build(music: readonly ScoreElement[]): void {
    const { semantics } = this.plugin;
    for (const element of music) {
      const source = element.abcelem;
      if (source.el_type === "clef") this.addClef(element, source.type);
      else if (source.el_type === "keySignature") semantics.accidentals = source.accidentals;
      else if (source.el_type === "bar") {
        semantics.measureAccidentals = {};
        this.addBar(element, source, element === music.at(-1));
      } else if (source.el_type === "note" && source.rest) this.addRest(element, source);
      else if (source.el_type === "note") this.addNote(element, source);
    }
  }

  private addClef(clef: ScoreElement, type: string): void {
    const { semantics, hideTabSymbol, isTabBig, tabSymbolOffset } = this.plugin;
    if (type.includes("-8")) semantics.clefTranspose = -12;
    if (type.includes("+8")) semantics.clefTranspose = 12;
    // Voices of one tablature staff share the sign, and later clefs change nothing on it.
    if (hideTabSymbol || this.voice.duplicate || this.voice.children.length > 0) return;
    const icon = isTabBig ? "tab.big" : "tab.tiny";
    const Ypos = isTabBig ? 10 : 7.5;
    const sign = new ScoreElement({ el_type: "tab", icon, Ypos }, 0, 0, "symbol", clef.tuneNumber);
    sign.addRight(new RelativeElement(icon, 0, 0, Ypos + tabSymbolOffset));
    sign.setX(clef.x);
    this.voice.addChild(sign);
  }

  private addBar(bar: ScoreElement, source: BarElement, lastBar: boolean): void {
    const { barNumber: _, abselem: __, ...record } = source;
    const copy = copyElement(bar, { ...record, lastBar }, "bar");
    let isFirstDot = true;
    for (const piece of bar.children) {
      if (piece.type === "TempoElement" || piece.type === "barNumber") continue;
      const { c, dx, w, pitch, pitch2, linewidth, type, klass, name } = piece;
      const options = { type, pitch2, linewidth, klass, name };
      const pieceCopy = new RelativeElement(c, dx, w, pitch, options);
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
    const { graces } = this.plugin.semantics.notesToNumber(null, source.gracenotes);
    this.addGraces(rest, source, graces ?? [], this.lastNote);
  }

  private addNote(note: ScoreElement, source: NoteElement): void {
    const { startChar, endChar, duration, pitches = [], gracenotes = null } = source;
    const { notes, graces } = this.plugin.semantics.notesToNumber(pitches, gracenotes);
    if (!notes?.length) {
      this.addGraces(note, source, graces ?? [], this.lastNote);
      return;
    }
    const copy = copyElement(note, { el_type: "tabNumber", startChar, endChar }, "tabNumber");
    copy.x = centerOf(note.heads[0]);
    const struck = note.heads.filter((_, index) => !pitches[index]?.endTie);
    const numbers: TabNumber[] = [];
    for (const [rank, number] of notes.entries()) {
      if (rank === notes.length - 1) this.addGraces(note, source, graces ?? [], copy);
      numbers.push(addNumber(copy, number, copy.x + (struck[rank]?.dx ?? 0), this.plugin));
    }
    this.records.push({ el_type: "note", startChar, endChar, duration, notes: numbers, abselem: copy });
    this.voice.addChild(copy);
    this.lastNote = copy;
  }

  private addGraces(
    element: ScoreElement,
    { startChar, endChar, gracenotes = [] }: NoteElement,
    numbers: readonly StringNumber[],
    copy: ScoreElement | undefined,
  ): void {
    if (!copy) return;
    const heads = element.extra.filter((piece) => piece.c?.includes("noteheads"));
    for (const [rank, number] of numbers.entries()) {
      const notes = [addNumber(copy, number, centerOf(heads[rank]), this.plugin, true)];
      const duration = gracenotes[rank]?.duration ?? 0;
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
  const text = num === "?" ? num : `${num}${note.quarter ?? ""}`;
  const pitch = semantics.stringToPitch(str) + NUMBER_LIFT;
  const piece = new RelativeElement(text, x - copy.x, 0, pitch, { type: "tabNumber" });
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
  copy.top = 0;
  copy.bottom = -1;
  element.cloned = copy;
  return copy;
}

function centerOf(head: RelativeElement | undefined): number {
  return head ? head.x + head.w / 2 : -1;
}
