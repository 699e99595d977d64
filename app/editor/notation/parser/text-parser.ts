/** One parse of one tune: prepares the text, hands each line to its reader, and finishes the tune. */
import type { Voice } from "../elements";
import { keySignature } from "../keys/shift-key-signature";
import { wrapLines } from "../line-wrap/wrap-lines";
import { createParsedTune } from "../parsed-tune";
import { AbcScanner, continuationMark } from "../scanner";
import { nameDrums } from "../sequence/named-drums";
import { isProse, lineCommentStart, prepareLines } from "../text-preparation";
import type { ParsedTune } from "../tune-record";
import type { DirectiveReader, FieldReader, MusicReader } from "./collaborators";
import { DirectiveParser } from "./directives";
import { HeaderParser } from "./header-parser";
import { addHintMeasures } from "./hint-measures";
import { addSymbols, addWords, type WordedVoices } from "./lyrics";
import { MusicParser } from "./music-parser";
import { createParserState } from "./parser-state";
import { TuneAssembler } from "./tune-assembler";
import { createWarn, type Warn, type WarningRecord } from "./warnings";

export interface ParseOptions {
  print?: boolean;
  /** Semitones that the shown notes are moved by. */
  visualTranspose?: number | string;
  /** For each run of music lines, the indexes of the bar lines that end a line. */
  lineBreaks?: number[][];
  /** Directives by name, in force before the first line. */
  format?: Record<string, unknown>;
  header_only?: boolean;
  stop_on_warning?: boolean;
  hint_measures?: boolean;
}

/** Where the parsed text stands in the caller's. */
export interface TextPlace {
  /** Of its first character. */
  offset: number;
  /** The caller's number of one of its lines, both from 1. */
  lineNumber(line: number): number;
}

/** Height and width in points. */
const paperSizes = new Map([
  ["legal", { height: 1008, width: 612 }],
  ["a4", { height: 842.4, width: 597.6 }],
]);
const letterPaper = { height: 792, width: 612 };

const firstFonts = ["annotationfont", "gchordfont", "tripletfont", "vocalfont"] as const;

/** The fields that stand under music. */
const textLines = {
  words: { field: "w:", add: addWords },
  symbols: { field: "s:", add: addSymbols },
} as const;
type TextLineKind = keyof typeof textLines;

/** The readers of the current parse. */
interface Readers {
  scanner: AbcScanner;
  warn: Warn;
  fields: FieldReader;
  music: MusicReader;
  directives: DirectiveReader;
  /** Number of the first `K:` line; without one, 0. */
  keyLine: number;
}

export class AbcTextParser {
  readonly #state = createParserState();
  readonly #tune = createParsedTune();
  readonly #assembler = new TuneAssembler(this.#tune, this.#state);
  /** Words or symbols that go on in the next line. */
  #pending: { kind: TextLineKind; text: string } | undefined;
  #worded: WordedVoices = new WeakMap();

  parse(abc: string, params: ParseOptions = {}, place?: TextPlace): void {
    const state = this.#state;
    this.#resetTune(params);
    state.reset();
    state.iChar = place?.offset ?? 0;
    const readers = this.#createReaders(abc, place);
    const transpose = Number.parseInt(String(params.visualTranspose ?? 0), 10) || 0;
    if (transpose !== 0) {
      state.globalTranspose = transpose;
      this.#assembler.setVisualTranspose(transpose);
      // Notes move under every key, also where the text gives none.
      keySignature(state, "none", "none", "");
    }
    if (params.lineBreaks) state.lineBreaks = params.lineBreaks;
    if (params.format) readers.directives.globalFormatting(params.format);

    if (this.#readLines(readers, params)) {
      readers.music.startNewLine();
      this.#endPending(readers);
    }
    state.openSlurs = this.#assembler.cleanUp(state.barsperstaff, state.staffnonote, state.openSlurs);
    nameDrums(this.#tune);
    this.#setPageSize();
    wrapLines(this.#tune, state.lineBreaks, state.barNumbers);
    if (params.hint_measures) addHintMeasures(this.#tune.lines);
  }

  /** A record of its own for the last parse; its operations travel with it. */
  getTune(): ParsedTune {
    return { ...this.#tune };
  }

  getWarnings(): string[] | undefined {
    return this.#state.warnings;
  }

  getWarningObjects(): WarningRecord[] | undefined {
    return this.#state.warningObjects;
  }

  /** The record stays, since the assembler holds it; what it holds is new, since earlier tunes keep theirs. */
  #resetTune(params: ParseOptions): void {
    for (const name of Object.keys(this.#tune)) Reflect.deleteProperty(this.#tune, name);
    Object.assign(this.#tune, createParsedTune());
    if (params.print) this.#tune.media = "print";
    this.#pending = undefined;
    this.#worded = new WeakMap();
  }

  #createReaders(abc: string, place?: TextPlace): Readers {
    const state = this.#state;
    const scanner = new AbcScanner(prepareLines(abc), state);
    const warn = createWarn(state, () => place?.lineNumber(scanner.lineIndex) ?? scanner.lineIndex);
    this.#assembler.reset(warn);
    const directives = new DirectiveParser(scanner, warn, state, this.#tune, this.#assembler);
    const fields = new HeaderParser(warn, state, this.#tune, this.#assembler, directives);
    const music = new MusicParser(scanner, warn, state, this.#tune, this.#assembler, fields);
    const keyLine = scanner.lines.findIndex((line) => line.startsWith("K:")) + 1;
    return { scanner, warn, fields, music, directives, keyLine };
  }

  /** False when an option stopped the reading before the last line. */
  #readLines(readers: Readers, { header_only, stop_on_warning }: ParseOptions): boolean {
    const state = this.#state;
    for (;;) {
      if (header_only && !state.is_in_header) return false;
      if (stop_on_warning && state.warnings) return false;
      const line = readers.scanner.nextLine();
      if (line === undefined) return true;
      const inHeader = state.is_in_header;
      this.#readLine(readers, line);
      if (inHeader && !state.is_in_header) this.#startWithFonts();
    }
  }

  #startWithFonts(): void {
    for (const name of firstFonts) {
      const font = this.#state[name];
      if (font) this.#assembler.setRunningFont(name, font);
    }
  }

  #readLine(readers: Readers, line: string): void {
    if (line.startsWith("%%")) {
      this.#endPending(readers);
      const problem = readers.directives.addDirective(line.slice(2));
      if (problem) readers.warn(problem, line, 2);
      return;
    }
    const comment = lineCommentStart(line);
    const text = (comment < 0 ? line : line.slice(0, comment)).trimEnd();
    if (!text) return;
    if (this.#pending) {
      const { kind } = this.#pending;
      if (text.startsWith(textLines[kind].field) || text.startsWith("+:")) {
        this.#addTextLine(readers, kind, text.slice(2));
        return;
      }
      this.#endPending(readers);
    }
    if (/^[A-Za-z+]:/.test(text)) this.#readField(readers, text);
    else if (!this.#isHistory(readers, text)) readers.music.parseMusic(text);
  }

  /** No music stands in front of a key. */
  #isHistory({ scanner, fields, keyLine }: Readers, text: string): boolean {
    return (
      this.#state.is_in_header && scanner.lineIndex < keyLine && isProse(text) && fields.addHistory(text)
    );
  }

  #readField(readers: Readers, text: string): void {
    const found = readers.fields.parseHeader(text);
    if (found.regular) readers.music.parseMusic(text);
    if (found.newline) readers.music.startNewLine();
    if (found.words) this.#addTextLine(readers, "words", text.slice(2));
    if (found.symbols) this.#addTextLine(readers, "symbols", text.slice(2));
  }

  #addTextLine(readers: Readers, kind: TextLineKind, text: string): void {
    const whole = (this.#pending?.text ?? "") + text;
    this.#pending = undefined;
    if (text.includes(continuationMark)) {
      this.#pending = { kind, text: whole };
    } else if (readers.scanner.peekLine()?.startsWith("+:")) {
      this.#pending = { kind, text: whole + continuationMark };
    } else {
      this.#placeText(readers.warn, kind, whole);
    }
  }

  #endPending({ warn }: Readers): void {
    if (!this.#pending) return;
    const { kind, text } = this.#pending;
    this.#pending = undefined;
    this.#placeText(warn, kind, text);
  }

  #placeText(warn: Warn, kind: TextLineKind, text: string): void {
    const voice: Voice | undefined = this.#assembler.getCurrentVoice();
    if (voice) textLines[kind].add(voice, text, this.#worded);
    else warn(`Can't add ${kind} before the first line of music`, undefined, 0);
  }

  #setPageSize(): void {
    const { formatting } = this.#tune;
    const paper = paperSizes.get(this.#state.papersize?.toLowerCase() ?? "") ?? letterPaper;
    const { landscape } = this.#state;
    formatting.pagewidth ??= landscape ? paper.height : paper.width;
    formatting.pageheight ??= landscape ? paper.width : paper.height;
  }
}
