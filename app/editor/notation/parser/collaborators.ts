/** What the parts of one parse ask of each other. */
import type {
  FontRecord,
  SeparatorLine,
  SourceRange,
  SubtitleLine,
  TextLine,
  Voice,
  VoiceElement,
} from "../elements";
import type { RunningFontName } from "./parser-state";
import type { Warn } from "./warnings";

/** How the text parser goes on with a line that looks like a field. */
export interface FieldOutcome {
  /** It holds music after all. */
  regular?: boolean;
  /** The next music starts a new line. */
  newline?: boolean;
  words?: boolean;
  symbols?: boolean;
}

/**
 * Reads information fields. It writes key, meter, unit length and clef into the state, changes the voice with
 * `enterVoice`, ends the header with `endHeader` behind the first `K:`, and hands the elements of fields in the
 * body to the builder.
 */
export interface FieldReader {
  parseHeader(line: string): FieldOutcome;
  /** A line of prose behind an `H:` field goes on with its history; false for any other line. */
  addHistory(line: string): boolean;
  /** A field inside a music line, such as "[K:G]"; `start` and `end` enclose its brackets. */
  parseInlineField(line: string, start: number, end: number): void;
}

export interface MusicReader {
  /** The music line goes on in the next line of music. */
  readonly lineContinuation: boolean;
  parseMusic(line: string): void;
  /** Closes a continued line, and reports what it left open; the next music starts a new one. */
  startNewLine(): void;
}

export interface DirectiveReader {
  /**
   * A `%%` line without its percent signs, or the text of an `I:` field. The answer is a warning. `range` is that of
   * an inline field; without it the directive fills the current line.
   */
  addDirective(text: string, range?: SourceRange): string | undefined;
  globalFormatting(format: Record<string, unknown>): void;
}

/** Puts elements into voices, and voices into the tune's lines. */
export interface TuneBuilder {
  /** Starts a new tune in the same records. */
  reset(warn: Warn): void;
  /** The elements of the current voice's last music line; none before its first music. */
  getCurrentVoice(): Voice | undefined;
  setVisualTranspose(semitones: number): void;
  /** A font that needs no mention on the staves, because the whole tune starts with it. */
  setRunningFont(name: RunningFontName, font: FontRecord): void;
  /**
   * What a field or directive changes in the current voice. Key, meter and clef are in the state already. In the
   * middle of a line the element stands where it is written. Between lines the next staff shows key, meter and clef,
   * a new key is announced at the end of the line before, and everything else stands in front of the next line.
   */
  addElement(element: VoiceElement): void;
  /** A subtitle, text or separator gets a line of its own, and the next music starts a new line. */
  addTextLine(line: SubtitleLine | TextLine | SeparatorLine): void;
  /** Extra points above the next line, of music or text. */
  addSpace(points: number): void;
  /**
   * Lays the voices side by side into the tune's lines, which are empty before; so it is needed after an early stop
   * too. Answers with the slurs left open.
   */
  cleanUp(barsperstaff: number | undefined, staffnonote: boolean | undefined, openSlurs: number[]): number[];
}
