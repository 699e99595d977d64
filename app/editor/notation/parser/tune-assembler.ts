/** Puts elements into the lines of their voices, and at the end the voices into the lines of the tune. */
import { numberBars } from "../bar-numbers";
import {
  type BarElement,
  type FontRecord,
  isNote,
  type KeyRecord,
  type MeterRecord,
  type NoteElement,
  type ParsedLine,
  type SeparatorLine,
  type SourceRange,
  STAFF_FONTS,
  type StaffFonts,
  type SubtitleLine,
  type TextLine,
  type Voice,
  type VoiceElement,
} from "../elements";
import { wrapLines } from "../line-wrap/wrap-lines";
import type { ParsedTune } from "../tune-record";
import type { TuneBuilder } from "./collaborators";
import { breaksEvery, hasInnerBreaks, writtenBreaks } from "./line-ends";
import { enterVoice, type ParserState, type RunningFontName, type VoiceRecord } from "./parser-state";
import { tellTempos } from "./played-tempos";
import { layOutTune } from "./tune-layout";
import type { OverlayMeasure, VoiceLine, VoiceLines } from "./voice-lines";
import type { Warn } from "./warnings";

/** Each one runs through the whole tune. */
const mostOverlays = 8;

/** What a voice's staff has shown last, and the line of the text that its music stands in. */
interface BuiltVoice extends VoiceLines {
  musicLine: number;
  shownKey: KeyRecord;
  shownMeter: MeterRecord | undefined;
  shownFonts: StaffFonts;
}

const isSame = (a: object | undefined, b: object | undefined) =>
  a === b || JSON.stringify(a) === JSON.stringify(b);

/** Behind the last note a meter only announces what the next line begins with. */
const endsWithMeter = (voice: Voice) =>
  voice.findLastIndex(({ el_type }) => el_type === "meter") > voice.findLastIndex(isNote);

export class TuneAssembler implements TuneBuilder {
  #warn: Warn = () => {};
  #voices = new Map<VoiceRecord, BuiltVoice>();
  #texts = new Map<number, ParsedLine[]>();
  #spaces = new Map<number, number>();
  #barNumbers = new Map<number, number>();
  #space = 0;
  #fonts: StaffFonts = {};
  /** Counts the music lines of the text. */
  #musicLine = 0;
  #overlay: OverlayMeasure | undefined;
  /** The range that all elements get which a macro's call stands for. */
  callRange: SourceRange | undefined;

  constructor(
    private readonly tune: ParsedTune,
    private readonly state: ParserState,
  ) {}

  reset(warn: Warn): void {
    this.#warn = warn;
    this.#voices = new Map();
    this.#texts = new Map();
    this.#spaces = new Map();
    this.#barNumbers = new Map();
    this.#space = 0;
    this.#fonts = {};
    this.#musicLine = 0;
    this.#overlay = undefined;
    this.callRange = undefined;
  }

  setVisualTranspose(semitones: number): void {
    this.tune.visualTranspose = semitones;
  }

  setRunningFont(name: RunningFontName, font: FontRecord): void {
    this.#fonts = { ...this.#fonts, [name]: font };
  }

  getCurrentVoice(): Voice | undefined {
    return this.#currentVoice()?.latest.elements;
  }

  // ---------------------------------------------------------------- lines

  /** The next music starts a new line in its voice. */
  startMusicLine(): void {
    this.#musicLine += 1;
    this.#overlay = undefined;
    this.state.start_new_line = false;
  }

  #currentVoice(): BuiltVoice | undefined {
    const { currentVoice } = this.state;
    return currentVoice && this.#voices.get(currentVoice);
  }

  /** The line being filled, if the current voice has begun it. */
  #openLine(): VoiceLine | undefined {
    const voice = this.#currentVoice();
    return voice?.musicLine === this.#musicLine && !this.state.start_new_line ? voice.latest : undefined;
  }

  #beginLine(): VoiceLine {
    const { state } = this;
    const record = state.currentVoice ?? enterVoice(state, "1");
    // A voice that no field names takes its place among the others with its first music.
    state.voices.set(record.id, record);
    const voice = this.#voices.get(record);
    const line = this.#newLine(voice);
    const index = voice?.lines.length ?? 0;
    this.#voices.set(record, {
      lines: voice?.lines ?? [],
      latest: line,
      musicLine: this.#musicLine,
      shownKey: state.key,
      shownMeter: state.meter,
      shownFonts: { ...this.#fonts, ...voice?.shownFonts, ...line.fonts },
    });
    this.#voices.get(record)?.lines.push(line);

    if (this.#space > 0) this.#spaces.set(index, this.#space);
    this.#space = 0;
    if (state.currBarNumber > 0) this.#barNumbers.set(index, state.currBarNumber);
    state.currBarNumber = 0;
    const part = state.partForNextLine;
    line.elements = [...(part ? [part] : []), ...state.tempoForNextLine, ...record.waiting];
    state.partForNextLine = undefined;
    state.tempoForNextLine = [];
    record.waiting = [];
    return line;
  }

  #newLine(voice: BuiltVoice | undefined): VoiceLine {
    const { state } = this;
    const { key, clef, meter, playing } = state;
    const shownFonts = voice?.shownFonts ?? this.#fonts;
    const fonts: StaffFonts = {};
    for (const name of STAFF_FONTS) {
      const font = state[name];
      if (font && shownFonts[name] && state.differentFont(name, shownFonts)) fonts[name] = font;
    }
    const line: VoiceLine = { elements: [], bars: 0, key, clef, playing, fonts, overlays: [] };
    const isShown = isSame(meter, voice?.shownMeter) && !endsWithMeter(voice?.latest.elements ?? []);
    if (meter && !isShown) line.meter = meter;
    return line;
  }

  /** Where the next element goes. */
  #target(): Voice {
    const line = this.#openLine() ?? this.#beginLine();
    return this.#overlay?.elements ?? line.elements;
  }

  // ---------------------------------------------------------------- elements

  addNote(note: NoteElement): void {
    this.#target().push(note);
  }

  addBar(bar: BarElement): void {
    const line = this.#openLine() ?? this.#beginLine();
    if (this.#overlay && this.#overlay.measure < line.bars) {
      const { part, measure } = this.#overlay;
      this.#overlay.bar = bar;
      this.#startOverlayMeasure(line, part, measure + 1);
      return;
    }
    this.#overlay = undefined;
    line.elements.push(bar);
    line.bars += 1;
  }

  addElement(element: VoiceElement): void {
    if (this.callRange) Object.assign(element, this.callRange);
    const voice = this.#currentVoice();
    if (this.#openLine()) {
      this.#target().push(element);
      if (voice && element.el_type === "key") voice.shownKey = this.state.key;
      if (voice && element.el_type === "meter") voice.shownMeter = this.state.meter;
      return;
    }
    switch (element.el_type) {
      case "key":
        if (voice && !isSame(voice.shownKey, this.state.key)) voice.latest.elements.push(element);
        break;
      case "meter":
      case "clef":
        break;
      case "part":
        this.state.partForNextLine = element;
        break;
      case "tempo":
        this.state.tempoForNextLine.push(element);
        break;
      default:
        this.state.currentVoice?.waiting.push(element);
    }
  }

  // ---------------------------------------------------------------- overlays

  /** 0 for the voice itself, else the number of the overlay being filled. */
  get part(): number {
    return this.#overlay?.part ?? 0;
  }

  /** Goes back to the last bar line, or to an earlier one; answers with what is wrong. */
  startOverlay(measures: number): string | undefined {
    const line = this.#openLine() ?? this.#beginLine();
    const measure = line.bars + 1 - measures;
    if (measure < 0) return "There is no bar line to go back to";
    let part = 1;
    for (let index = line.overlays.length - 1; index >= 0; index -= 1) {
      const earlier = line.overlays[index];
      if (!earlier || earlier.measure < measure) break;
      part = Math.max(part, earlier.part + 1);
    }
    if (part > mostOverlays) return `A measure has at most ${mostOverlays} overlays`;
    this.#startOverlayMeasure(line, part, measure);
    return undefined;
  }

  #startOverlayMeasure(line: VoiceLine, part: number, measure: number): void {
    this.#overlay = { part, measure, elements: [] };
    line.overlays.push(this.#overlay);
  }

  // ---------------------------------------------------------------- texts and the end

  /** Texts stand behind as many music lines as the current voice has. */
  addTextLine(line: SubtitleLine | TextLine | SeparatorLine): void {
    const place = this.#currentVoice()?.lines.length ?? 0;
    if (this.#space > 0) line.vskip = this.#space;
    this.#space = 0;
    const texts = this.#texts.get(place) ?? [];
    texts.push(line);
    this.#texts.set(place, texts);
    this.state.start_new_line = true;
  }

  addSpace(points: number): void {
    this.#space += points;
  }

  cleanUp(barsperstaff: number | undefined, staffnonote: boolean | undefined, openSlurs: number[]): number[] {
    const { state, tune } = this;
    for (const { lines } of this.#voices.values()) {
      const played = lines.filter(({ playing }) => playing).map(({ elements }) => elements);
      if (played.length > 0) tellTempos(tune.metaText.tempo, played);
    }
    const body = {
      showsSilentStaves: staffnonote !== false,
      voices: this.#voices,
      texts: this.#texts,
      spaces: this.#spaces,
    };
    tune.lines = layOutTune(state, body, (message) => this.#warn(message, undefined, 0));
    const breaks = this.#findBreaks(barsperstaff);
    if (breaks) wrapLines(tune, breaks);
    // Numbers given to lines of the text have no place in lines that are set anew.
    if (breaks) this.#barNumbers = new Map([...this.#barNumbers].filter(([line]) => line === 0));
    if (state.barNumbers !== undefined) {
      tune.barNumbers = state.barNumbers;
      numberBars(tune.lines, tune.barNumbers, this.#barNumbers);
    }
    const others = [...this.#voices.keys()].filter((voice) => voice !== state.currentVoice);
    const left = others.flatMap(({ scope }) => (scope ? [scope.openSlurs, scope.newSlurs] : []));
    return [openSlurs, ...left].flat();
  }

  /** Where the lines end, if not where they do in the text. */
  #findBreaks(barsperstaff: number | undefined): number[][] | undefined {
    const { lines } = this.tune;
    const { endsLines } = this.state;
    if (barsperstaff) return breaksEvery(barsperstaff, lines);
    return !endsLines || hasInnerBreaks(lines) ? writtenBreaks(lines, endsLines) : undefined;
  }
}
