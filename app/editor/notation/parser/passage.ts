/** The notes of a voice one after another: what ties them together in time, and what stands in front of each. */
import type { BarElement, NoteElement, PitchRecord, SourceRange } from "../elements";
import type { TupletSpan } from "../music-text";
import { holdPlayedNotes } from "../played-lengths";
import type { ParsedTune } from "../tune-record";
import { beamNotes } from "./beams";
import { isEmpty, type Marks, noMarks } from "./marks";
import { noAccidentals, type ParserState } from "./parser-state";
import { endSlur, passSlurs, passTies, startSlurs, startTies } from "./ties";
import type { TuneAssembler } from "./tune-assembler";
import { continueTuplet, cutTuplet, type OpenTuplet, startTuplet } from "./tuplets";

type PitchedNote = NoteElement & { pitches: PitchRecord[] };
const isPitched = (note: NoteElement): note is PitchedNote => (note.pitches?.length ?? 0) > 0;

/** Rests that a broken rhythm and a tuplet pass over. */
const isUntimed = (note: NoteElement) => note.rest?.type === "spacer";
const isMeasureRest = (note: NoteElement) => note.rest?.text !== undefined;

/** Its operations answer with what is wrong, if anything is. */
export class Passage {
  #marks: Marks | undefined;
  /** The notes since the last bar line, in the groups that white space and fields leave together. */
  #groups: NoteElement[][] = [[]];
  #tuplet: OpenTuplet | undefined;
  /** The first note of an unfinished broken rhythm, and its length as written. */
  #broken: { note: NoteElement; duration: number } | undefined;
  /** The note that marks behind it belong to. */
  #latest: NoteElement | undefined;
  #latestPitched: PitchedNote | undefined;
  /** Nothing but white space and marks of its own stands behind the latest note. */
  #isBehindNote = false;
  /** Where a tempo mark ends that touches the latest note, and the notes that touch such a mark from behind. */
  #cutEnd: number | undefined;
  readonly #cut = new Set<NoteElement>();

  constructor(
    private readonly state: ParserState,
    private readonly tune: ParsedTune,
    private readonly assembler: TuneAssembler,
  ) {}

  /** A mark for the next note or bar begins here. */
  mark({ startChar }: SourceRange): Marks {
    this.#marks ??= noMarks();
    this.#marks.startChar ??= startChar;
    this.#isBehindNote = false;
    return this.#marks;
  }

  /** Something with a range of its own stands here. */
  interrupt(): void {
    delete this.#marks?.startChar;
    this.#isBehindNote = false;
  }

  // ---------------------------------------------------------------- notes and bars

  addNote(note: NoteElement, range: SourceRange): string | undefined {
    const { state, assembler } = this;
    note.startChar = range.startChar;
    note.endChar = range.endChar;
    if (state.octave) note.octave = state.octave;
    if (state.accidentalReach !== "pitch") note.accidentalReach = state.accidentalReach;
    const tuplet = this.#takeMarks(note);
    if (range.startChar === this.#cutEnd) this.#cut.add(note);
    state.addFormattingOptions(note, this.tune.formatting, "note");
    assembler.addNote(note);
    this.#groups.at(-1)?.push(note);
    this.#latest = note;
    this.#isBehindNote = true;
    if (isPitched(note)) this.#latestPitched = note;
    if (isUntimed(note)) return undefined;
    passTies(state, assembler.part, note.pitches ?? []);
    this.#finishBrokenRhythm(note);
    return this.#count(note, tuplet);
  }

  /** What the note can't take waits for the next one: slurs need a pitch, tuplets something that takes time. */
  #takeMarks(note: NoteElement): TupletSpan | undefined {
    const marks = this.#marks;
    if (!marks) return undefined;
    this.#marks = undefined;
    const { startChar, slurs, slursOpened, tuplet, graceNotes, gracesBeforeBar } = marks;
    const { decorations, texts, beambr } = marks;
    if (startChar !== undefined) note.startChar = startChar;
    if (graceNotes.length > 0) note.gracenotes = graceNotes;
    if (gracesBeforeBar) note.gracesBeforeBar = gracesBeforeBar;
    if (decorations.length > 0) note.decoration = decorations;
    if (texts.length > 0) note.chord = texts;
    if (beambr) note.beambr = beambr;
    const [pitch] = note.pitches ?? [];
    startSlurs(this.state, pitch, slurs, slursOpened);
    if (!pitch && slurs.length > 0) this.#marks = { ...noMarks(), slurs, slursOpened: slurs.length };
    if (!tuplet || !isUntimed(note)) return tuplet;
    this.#marks = { ...(this.#marks ?? noMarks()), tuplet };
    return undefined;
  }

  #count(note: NoteElement, begun: TupletSpan | undefined): string | undefined {
    let problem: string | undefined;
    if (begun) {
      problem = this.#endTuplet();
      this.#tuplet = startTuplet(this.state, begun, note);
    }
    if (this.#tuplet) this.#tuplet = continueTuplet(this.#tuplet, note);
    return problem;
  }

  #endTuplet(): string | undefined {
    if (!this.#tuplet) return undefined;
    const { size, count } = this.#tuplet;
    cutTuplet(this.#tuplet);
    this.#tuplet = undefined;
    return `The tuplet has ${count} of its ${size} notes`;
  }

  addBar(bar: BarElement, range: SourceRange): string | undefined {
    bar.startChar = range.startChar;
    bar.endChar = range.endChar;
    const marks = this.#marks;
    if (marks && marks.decorations.length + marks.texts.length > 0) {
      const { startChar, decorations, texts } = marks;
      if (startChar !== undefined) bar.startChar = startChar;
      if (decorations.length > 0) bar.decoration = decorations;
      if (texts.length > 0) bar.chord = texts;
      this.#marks = { ...marks, decorations: [], texts: [] };
    }
    if (this.#marks && this.#groups.some((group) => group.length > 0)) {
      const { graceNotes, gracesBeforeBar } = this.#marks;
      if (graceNotes.length > 0) bar.gracenotes = graceNotes.slice(gracesBeforeBar);
      this.#marks.gracesBeforeBar = graceNotes.length;
    }
    const problem = this.#dropBrokenRhythm();
    this.#endBar();
    this.state.addFormattingOptions(bar, this.tune.formatting, "bar");
    this.assembler.addBar(bar);
    this.state.barAccidentals = noAccidentals();
    this.#forgetNote();
    return problem;
  }

  /** Marks no longer reach back to it. */
  #forgetNote(): void {
    this.interrupt();
    this.#latest = undefined;
  }

  /** Inside of a note that somebody has played nobody sees it. Else no beam crosses it. */
  addTempo({ startChar, endChar }: SourceRange): void {
    if (this.state.playing && startChar === this.#latest?.endChar) this.#cutEnd = endChar;
    else this.endBeam();
  }

  /** White space, or anything else that no beam crosses. */
  endBeam(): void {
    this.#groups.push([]);
  }

  /** Only now the notes have their lengths: a broken rhythm changes the one in front of it. */
  #endBar(): void {
    const { playing } = this.state;
    if (playing) holdPlayedNotes(this.#groups.flat(), playing, this.#cut);
    for (const group of this.#groups) beamNotes(group);
    this.#groups = [[]];
    this.#cut.clear();
  }

  // ---------------------------------------------------------------- marks behind a note

  #reach({ endChar }: SourceRange): void {
    if (this.#isBehindNote && this.#latest) this.#latest.endChar = endChar;
  }

  addTie(range: SourceRange, style: string | undefined): string | undefined {
    const note = this.#latest;
    if (!note || !isPitched(note)) return "There is no note to tie";
    startTies(this.state, this.assembler.part, note.pitches, style ? { style } : {});
    this.#reach(range);
    return undefined;
  }

  endSlur(range: SourceRange): string | undefined {
    const pitch = this.#latestPitched?.pitches[0];
    if (!pitch || !endSlur(this.state, pitch)) return "There is no slur to end";
    this.#reach(range);
    return undefined;
  }

  /** "a>b": each further mark halves the short note again. */
  breakRhythm(marks: string, range: SourceRange): string | undefined {
    const note = this.#latest;
    if (!note || isUntimed(note) || isMeasureRest(note) || this.#broken) {
      return "A broken rhythm needs a note in front of it";
    }
    const short = 2 ** -marks.length;
    const [first, second] = marks.startsWith(">") ? [2 - short, short] : [short, 2 - short];
    this.#broken = { note, duration: note.duration };
    note.duration *= first;
    this.state.next_note_duration = second;
    this.#reach(range);
    return undefined;
  }

  #finishBrokenRhythm(note: NoteElement): void {
    if (!this.#broken || isMeasureRest(note)) return;
    note.duration *= this.state.next_note_duration;
    this.state.next_note_duration = 0;
    this.#broken = undefined;
  }

  #dropBrokenRhythm(): string | undefined {
    if (!this.#broken) return undefined;
    this.#broken.note.duration = this.#broken.duration;
    this.state.next_note_duration = 0;
    this.#broken = undefined;
    return "A broken rhythm needs a note behind it";
  }

  // ---------------------------------------------------------------- ends

  /** Ends the line, or the voice's part in it; answers with all that was left open. */
  end(): string[] {
    const nothingFollows =
      !this.#marks || isEmpty(this.#marks) ? undefined : "Nothing follows that could take these marks";
    const problems = [this.#dropBrokenRhythm(), this.#endTuplet(), nothingFollows];
    this.#endBar();
    this.#marks = undefined;
    this.#forgetNote();
    passSlurs(this.state);
    return problems.filter((problem) => problem !== undefined);
  }
}
