/** Walks the music lines of a tune once, and hands notes, bars and fields on in their order. */
import type { NoteElement, PitchRecord, SlurStart, SourceRange } from "../elements";
import { type MusicSpan, type MusicSpanReader, type PlainSpan, readMusic } from "../music-text";
import { type AbcScanner, continuationMark } from "../scanner";
import type { ParsedTune } from "../tune-record";
import { readBar } from "./bars";
import type { FieldReader, MusicReader } from "./collaborators";
import { signDefinition } from "./decorations";
import { macroFinder } from "./macros";
import { addDecoration, quotedText } from "./marks";
import { type GroupContext, readChord, readGraceNotes } from "./note-groups";
import { headRange, readPitch, readRest, writtenFactor } from "./notes";
import { endHeader, noAccidentals, type ParserState, type VoiceRecord } from "./parser-state";
import { Passage } from "./passage";
import { passSlurs } from "./ties";
import type { TuneAssembler } from "./tune-assembler";
import type { Warn } from "./warnings";

/** Fields that no beam crosses. */
const endsBeam: ReadonlySet<string> = new Set(["K", "M", "P", "V"]);

const beginsNote: ReadonlySet<MusicSpan["kind"]> = new Set(["note", "chordStart", "rest"]);

const unclosed = new Map([
  ['"', "The quote isn't closed"],
  ["{", "The grace notes aren't closed"],
  ["[", "The bracket isn't closed"],
  ["!", "The decoration isn't closed"],
  ["+", "The decoration isn't closed"],
]);

export class MusicParser implements MusicReader {
  lineContinuation = false;
  readonly #passage: Passage;
  readonly #macroAt: ReturnType<typeof macroFinder>;
  #voice: VoiceRecord | undefined;
  #line = "";
  #lineIndex = 0;
  /** The macro call whose replacement is being read. */
  #call: { index: number; range: SourceRange } | undefined;
  #slurs = 0;

  constructor(
    private readonly scanner: AbcScanner,
    private readonly report: Warn,
    private readonly state: ParserState,
    tune: ParsedTune,
    private readonly assembler: TuneAssembler,
    private readonly fields: FieldReader,
  ) {
    this.#passage = new Passage(state, tune, assembler);
    this.#macroAt = macroFinder(state.macros);
  }

  parseMusic(line: string): void {
    const { state } = this;
    endHeader(state);
    if (state.start_new_line) {
      this.#endPassage();
      this.assembler.startMusicLine();
    }
    // A field between continued lines has its own range.
    if (this.scanner.lineIndex > this.#lineIndex + 1) this.#passage.interrupt();
    this.lineContinuation = false;
    this.#line = line;
    this.#lineIndex = this.scanner.lineIndex;
    this.#followVoice();
    this.#read(line);
    if (!this.lineContinuation) this.startNewLine();
  }

  startNewLine(): void {
    this.#endPassage();
    this.lineContinuation = false;
    this.state.start_new_line = true;
  }

  #endPassage(): void {
    for (const problem of this.#passage.end()) this.#warn(problem, this.#line.length);
  }

  #followVoice(): void {
    if (this.#voice !== this.state.currentVoice) this.#endPassage();
    this.#voice = this.state.currentVoice;
  }

  #warn(problem: string | undefined, index: number): void {
    if (problem) this.report(problem, this.#line, this.#call?.index ?? index);
  }

  #rangeOf({ start, end }: { start: number; end: number }): SourceRange {
    const { iChar } = this.state;
    return this.#call?.range ?? { startChar: iChar + start, endChar: iChar + end };
  }

  // ---------------------------------------------------------------- the walk

  #read(text: string): void {
    const spans = readMusic(text);
    for (;;) {
      const { index } = spans;
      const call = this.#call ? undefined : this.#macroAt(text, index);
      if (call?.text !== undefined) {
        this.#call = { index, range: this.#rangeOf({ start: index, end: call.end }) };
        this.#read(call.text);
        this.#call = undefined;
        spans.index = call.end;
        continue;
      }
      if (call) this.#warn("The macro's text is too long", index);
      const span = spans.next();
      if (!span) return;
      this.#warn(this.#readSpan(text, span, spans), span.start);
    }
  }

  /** Answers with what is wrong at the span. */
  #readSpan(text: string, span: MusicSpan, spans: MusicSpanReader): string | undefined {
    const passage = this.#passage;
    const range = this.#rangeOf(span);
    if (beginsNote.has(span.kind)) passSlurs(this.state);
    switch (span.kind) {
      case "space":
        passage.endBeam();
        if (span.end === text.length) {
          this.lineContinuation = text.slice(span.start).includes(continuationMark);
        }
        return undefined;
      case "field":
        this.#readField(text, span);
        return undefined;
      case "bar":
        return passage.addBar(readBar(this.state, span), range);
      case "overlay":
        this.#endPassage();
        this.state.barAccidentals = noAccidentals();
        return this.assembler.startOverlay(span.end - span.start);
      case "tuplet":
        passage.mark(range).tuplet = span;
        return undefined;
      case "slurStart":
        passage.mark(range).slurs.push(this.#slurStart(text, span));
        return undefined;
      case "graceStart":
        readGraceNotes(this.#groupContext(text, spans), span, passage.mark(range).graceNotes);
        return undefined;
      case "other":
        if (text.charAt(span.start) !== "$") return this.#readMark(text, span);
        passage.endBeam();
        this.assembler.addElement({ el_type: "break", ...range });
        passage.interrupt();
        return undefined;
      case "quote":
      case "decoration":
        return this.#readMark(text, span);
      case "chordStart":
        return this.#readChord(text, span, spans);
      case "note": {
        const pitches = [readPitch(this.state, text, span)];
        return this.#addPitches(pitches, writtenFactor(text, span.pitchEnd, span.end), range);
      }
      case "rest":
        return passage.addNote({ el_type: "note", ...readRest(this.state, text, span) }, range);
      case "tie":
        return passage.addTie(range, text.charAt(span.start) === "." ? "dotted" : undefined);
      case "slurEnd":
        return passage.endSlur(range);
      case "broken":
        return passage.breakRhythm(text.slice(span.start, span.end), range);
      case "graceEnd":
      case "chordEnd":
        return "There is nothing to close";
      case "unclosed":
        return unclosed.get(text.charAt(span.start));
      case "comment":
        return undefined;
    }
  }

  #addPitches(pitches: PitchRecord[], factor: number, range: SourceRange): string | undefined {
    const duration = this.state.default_length * factor;
    const { averagepitch, minpitch, maxpitch } = headRange(pitches);
    const note: NoteElement = { el_type: "note", duration, pitches, averagepitch, minpitch, maxpitch };
    return this.#passage.addNote(note, range);
  }

  #groupContext(text: string, spans: MusicSpanReader): GroupContext {
    return {
      state: this.state,
      text,
      spans,
      warn: (message, index) => this.#warn(message, index),
      slurStart: (span) => this.#slurStart(text, span),
    };
  }

  #readChord(text: string, { start, end }: PlainSpan, spans: MusicSpanReader): string | undefined {
    // The range begins at the bracket, also where marks stand inside it.
    this.#passage.mark(this.#rangeOf({ start, end }));
    const chord = readChord(this.#groupContext(text, spans), (span) => {
      this.#warn(this.#readMark(text, span), span.start);
    });
    if (chord.pitches.length === 0) return "There is no note in the chord";
    return this.#addPitches(chord.pitches, chord.factor, this.#rangeOf({ start, end: chord.end }));
  }

  #slurStart(text: string, { start }: PlainSpan): SlurStart {
    this.#slurs += 1;
    return { label: this.#slurs, ...(text.charAt(start) === "." && { style: "dotted" }) };
  }

  // ---------------------------------------------------------------- marks and fields

  /** A text, a decoration, or a sign that stands for one of them. */
  #readMark(text: string, span: MusicSpan): string | undefined {
    const written = text.slice(span.start, span.end);
    const meant = span.kind === "other" ? signDefinition(this.state, written) : written;
    // Backquotes only make long beams easier to read.
    if (meant === "" || written === "`") return undefined;
    if (meant === undefined) return `Unknown sign: ${written}`;
    const marks = this.#passage.mark(this.#rangeOf(span));
    const content = meant.slice(1, -1);
    if (!meant.startsWith('"')) return addDecoration(marks, content);
    if (content) marks.texts.push(quotedText(this.state, content));
    return undefined;
  }

  #readField(text: string, { start, end }: PlainSpan): void {
    const name = text.charAt(start + 1);
    if (name === "Q") this.#passage.addTempo(this.#rangeOf({ start, end }));
    else if (endsBeam.has(name)) this.#passage.endBeam();
    this.assembler.callRange = this.#call?.range;
    this.fields.parseInlineField(text, start, end);
    this.assembler.callRange = undefined;
    this.#passage.interrupt();
    this.#followVoice();
  }
}
