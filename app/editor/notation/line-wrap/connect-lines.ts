/**
 * Tells each line of music what it takes over from the lines before, and what the next one begins with. So it looks
 * the same whether it is drawn with the whole tune, on a page or by itself.
 */
import {
  type BarElement,
  type GraceRecord,
  gracesAt,
  isMusicLine,
  isNote,
  type KeyRecord,
  type NoteElement,
  type OpenMark,
  openingLength,
  type ParsedLine,
  type PitchRecord,
  STAFF_FONTS,
  type StaffFonts,
  type StaffRecord,
  type Voice,
  type VoiceElement,
  type VoiceSettings,
  type VoiceStart,
  withoutHint,
} from "../elements";
import { meterLength } from "../meter";
import { isUnseen } from "../played-lengths";
import { addUnseen, NONE_UNSEEN, withMarksInFront } from "../unseen-notes";
import { decorationsOf } from "../volumes";

/** What an element sets for those behind it in its voice. */
export function settingOf(element: VoiceElement): Partial<VoiceSettings> | undefined {
  // Elements that set nothing give undefined, which Object.assign in the reader passes over.
  switch (element.el_type) {
    case "style":
      return { style: element.head };
    case "stem":
      return { stems: element.direction };
    case "scale":
      return { scale: element.size };
    case "color":
      return { color: element.color };
    case "meter":
    case "timeSignature":
      return { measureLength: meterLength(element) };
    default:
      return undefined;
  }
}

/**
 * The state of a voice with nothing in front of it. The tuplet factor 1 means outside a tuplet.
 */
export function emptyStart(measureLength = 1): VoiceStart {
  return { measureLength, scale: 1, marks: [], words: [], tupletFactor: 1, measure: [], unseen: NONE_UNSEEN };
}

/**
 * The given lines stay as they are. Lines that were cut out of connected ones keep what their first and last line know
 * of the music around them.
 */
export function connectLines(lines: readonly ParsedLine[]): ParsedLine[] {
  // Keyed by the staff's place and the voice's number within it, as "0 1", so a voice is followed
  // from line to line by position.
  const readers = new Map<string, VoiceReader>();
  const fonts: StaffFonts = {};
  let measureLength: number | undefined;
  const connect = (staff: StaffRecord, place: number): StaffRecord => {
    // A staff that names no font takes the one last set, also by a staff above it in the same
    // line.
    for (const name of STAFF_FONTS) fonts[name] = staff[name] ?? fonts[name];
    if (staff.meter) measureLength = meterLength(staff.meter);
    const start = staff.voices.map((voice, number) => {
      const id = `${place} ${number}`;
      // A start from an earlier connection counts only where a voice first appears; from then on
      // the reader's own state replaces it. That is how cut-out lines keep their past.
      const reader = readers.get(id) ?? new VoiceReader(staff.start?.[number] ?? emptyStart(measureLength));
      readers.set(id, reader);
      return reader.readLine(staff, voice);
    });
    return { ...staff, ...fonts, start };
  };
  const connected = lines.map((line) =>
    isMusicLine(line) ? { ...line, staff: line.staff.map(connect) } : line,
  );

  const music = connected.filter(isMusicLine);
  // The slice shifts the index by one, so music[index] is the line before. The staffs written to
  // are the copies made above, not the given ones.
  for (const [index, { staff }] of music.slice(1).entries())
    for (const [place, before] of music[index]?.staff.entries() ?? [])
      before.next = staff[place] && withoutMusic(staff[place]);
  // The last line still has its "next" from an earlier connection, if there was one. Marks that
  // were open there are ended here, so the lines they cross get them although their end was cut
  // off.
  for (const [place, { next }] of music.at(-1)?.staff.entries() ?? [])
    for (const [number, { marks }] of next?.start?.entries() ?? [])
      for (const mark of marks) readers.get(`${place} ${number}`)?.end(mark);
  return connected;
}

/**
 * Leaves out "next", so lines don't nest in one another. The start is shared, not copied, so marks
 * added to it later show up here too.
 */
function withoutMusic({ clef, key, meter, start, voices }: StaffRecord): StaffRecord {
  return { clef, key, meter, start, voices: voices.map((voice) => voice.slice(0, openingLength(voice))) };
}

/** Follows one voice over the lines. */
class VoiceReader {
  private readonly held: Omit<VoiceStart, "marks">;
  /** The marks that have begun, each with the lines that have begun since: they get it when it ends. */
  private readonly open = new Map<string, { mark: OpenMark; starts: VoiceStart[] }>();

  /**
   * The words are copied because they are changed in place. Marks from before begin with no lines;
   * the first readLine adds its own.
   */
  constructor({ marks, ...held }: VoiceStart) {
    this.held = { ...held, words: [...held.words] };
    for (const mark of marks) this.begin(mark);
  }

  readLine({ key, meter }: StaffRecord, voice: Voice): VoiceStart {
    const { held, open } = this;
    if (meter) held.measureLength = meterLength(meter);
    // A copy, since the held state goes on changing while the line is read. The marks are filled
    // in later, when their ends are found.
    const start = { ...held, words: [...held.words], marks: [] };
    // Must come before the reading: a mark that begins in this line belongs to the starts of later
    // lines only, and one that also ends here reaches none.
    for (const { starts } of open.values()) starts.push(start);
    const music = withoutHint(voice);
    for (const element of music) this.read(element);
    const isTied = [...open.values()].some(({ mark }) => mark.type === "tie");
    held.measure = openMeasure(music, key, held.measure, isTied);
    return start;
  }

  /** Gives the mark to all lines that it goes on over. */
  end(mark: OpenMark): void {
    const key = keyOf(mark);
    for (const { marks } of this.open.get(key)?.starts ?? []) marks.push(mark);
    this.open.delete(key);
  }

  /**
   * Takes the place of an open mark with the same key, which then reaches no line.
   */
  private begin(mark: OpenMark): void {
    this.open.set(keyOf(mark), { mark, starts: [] });
  }

  private endOpen(key: string): void {
    const span = this.open.get(key);
    if (span) this.end(span.mark);
  }

  private read(element: VoiceElement): void {
    Object.assign(this.held, settingOf(element));
    if (isNote(element)) this.readNote(element);
    else if (element.el_type === "bar") {
      // Ends before it begins, as one bar line can close the first ending and open the second.
      if (element.endEnding) this.endOpen("ending");
      if (element.startEnding) this.begin({ type: "ending" });
      this.readDecorations(element);
      this.readCurves(element.gracenotes ?? []);
    }
  }

  private readNote(note: NoteElement): void {
    const { held } = this;
    // Both checks stand before the return for unseen notes, so a tuplet can also begin or end on
    // one of those.
    if (note.startTriplet) held.tupletFactor = note.tripletMultiplier ?? 1;
    if (note.endTriplet) held.tupletFactor = 1;
    if (isUnseen(note)) {
      this.passUnseen(note);
      return;
    }
    this.readCurves(gracesAt(note));
    // Ties are settled after the grace notes, whose ties may reach this note, and before the
    // note's own curves, or its new ties would be dropped at once. A spacer leaves them open;
    // another rest without pitches drops them.
    if (note.rest?.type !== "spacer") this.passTies(note.pitches ?? []);
    this.readCurves(note.pitches ?? []);
    // Adds what was gathered from the unseen notes in front, which is then cleared so that it
    // counts once.
    const { lyric, ...marked } = withMarksInFront(held.unseen, note);
    held.unseen = NONE_UNSEEN;
    this.readDecorations(marked);
    if (note.positioning?.vocalPosition === "hidden") return;
    // Keeps the divider behind the last syllable of each verse; a note without a syllable leaves
    // the earlier one standing.
    for (const [verse, { syllable, divider }] of lyric?.entries() ?? [])
      if (syllable) held.words[verse] = divider;
  }

  /** What it holds goes on from the note in front to the one behind. */
  private passUnseen(note: NoteElement): void {
    this.held.unseen = addUnseen(this.held.unseen, note);
    // An open tie ends here marked as unseen, unless this pitch starts a tie again and so carries
    // it on.
    for (const { pitch, startTie } of note.pitches ?? [])
      if (!startTie && this.open.has(`tie ${pitch}`)) this.end({ type: "tie", pitch, isUnseen: true });
  }

  /** A tie reaches for the next note only. */
  private passTies(pitches: readonly PitchRecord[]): void {
    for (const [key, { mark }] of this.open) {
      if (mark.type !== "tie") continue;
      // A tie whose pitch isn't met by this note is deleted without being given to any line.
      if (pitches.some(({ endTie, pitch }) => endTie && pitch === mark.pitch)) this.end(mark);
      else this.open.delete(key);
    }
  }

  private readCurves(pitches: readonly (PitchRecord | GraceRecord)[]): void {
    // All slurs of the chord end before any begins, so a label can end on one pitch and start anew
    // on another.
    for (const { endSlur = [] } of pitches) for (const label of endSlur) this.endOpen(`slur ${label}`);
    for (const { pitch, startTie, startSlur = [] } of pitches) {
      if (startTie) this.begin({ type: "tie", pitch, style: startTie.style });
      for (const { label, style } of startSlur) this.begin({ type: "slur", label, style });
    }
  }

  private readDecorations(element: NoteElement | BarElement): void {
    const { dynamicPosition, ornamentPosition } = element.positioning ?? {};
    for (const name of decorationsOf(element)) {
      switch (name) {
        case "crescendo(":
        case "diminuendo(":
          // Runs even when the new hairpin is hidden: the old one ends here in either case, and a
          // hidden one is never opened.
          this.endOpen("hairpin");
          if (dynamicPosition !== "hidden")
            this.begin({ type: "hairpin", dir: name === "crescendo(" ? "<" : ">", place: dynamicPosition });
          break;
        case "crescendo)":
        case "diminuendo)":
          this.endOpen("hairpin");
          break;
        case "trill(":
          if (ornamentPosition !== "hidden") this.begin({ type: "trill", place: ornamentPosition });
          break;
        case "trill)":
          this.endOpen("trill");
          break;
        case "glissando(":
        case "~(": {
          const from = lowestStep(element);
          // The end isn't known yet, so "to" repeats the beginning until the closing decoration
          // supplies its own step.
          if (from !== undefined) this.begin({ type: "glissando", from, to: from });
          break;
        }
        case "glissando)":
        case "~)": {
          const mark = this.open.get("glissando")?.mark;
          const to = lowestStep(element);
          if (mark?.type === "glissando" && to !== undefined) this.end({ ...mark, to });
        }
      }
    }
  }
}

const isBar = ({ el_type }: VoiceElement) => el_type === "bar";

/** The measure at the end of a line, unless a bar line ends it together with all ties. */
function openMeasure(voice: Voice, key: KeyRecord, before: Voice, isTied: boolean): Voice {
  const lastNote = voice.findLastIndex(isNote);
  // A tie across the bar line keeps the measure, because the next line still depends on the tied
  // note.
  if (!isTied && voice.findLastIndex(isBar) > lastNote) return [];
  // Looks only in front of the last note. With bars at 3 and 7 and the last note at 6, the measure
  // begins at 4, even when a tie leads past bar 7.
  const start = voice.slice(0, Math.max(0, lastNote)).findLastIndex(isBar) + 1;
  // No bar line stands in front of the last note, so the measure began in an earlier line. This
  // line's key goes between the two parts, where its signature applies.
  if (start === 0) return [...before, { ...key, el_type: "key" }, ...voice];
  // The last key change before the measure, or else the key of the staff, so the notes can be read
  // without the rest of the line.
  const sign = voice
    .slice(0, start)
    .findLast(({ el_type }) => el_type === "key" || el_type === "keySignature");
  return [sign ?? { ...key, el_type: "key" }, ...voice.slice(start)];
}

/** No two open marks of a voice have the same. */
function keyOf(mark: OpenMark): string {
  // Slurs are told apart by label and ties by pitch. Of the other types only one can be open at a
  // time.
  if (mark.type === "slur") return `slur ${mark.label}`;
  return mark.type === "tie" ? `tie ${mark.pitch}` : mark.type;
}

/**
 * Bar lines and notes without pitches have no step, so a glissando neither begins nor ends on
 * them.
 */
function lowestStep(element: NoteElement | BarElement): number | undefined {
  const steps = isNote(element) ? element.pitches?.map(({ verticalPos }) => verticalPos) : undefined;
  return steps && Math.min(...steps);
}
