/** Reads information fields: in the header, between music lines, and in brackets inside them. */
import type { ClefRecord, RichText, SourceRange, SubtitleLine, VoiceElement } from "../elements";
import type { KeySign } from "../keys/key-accidental-table";
import { defaultUnitLength, meterLength } from "../meter";
import { continuationMark, getMeat, theReverser, tokenize } from "../scanner";
import { translateString } from "../text-escapes";
import { isFieldLine } from "../text-preparation";
import { sameSignature, signatureOf } from "../transpose/spelling";
import type { ParsedTune } from "../tune-record";
import { type ClefChange, changedClef, placeSigns } from "./clef";
import type { DirectiveReader, FieldOutcome, FieldReader, TuneBuilder } from "./collaborators";
import { defineSign } from "./decorations";
import { keyChange, keyRecord, readKey } from "./key-field";
import { readMeter, readUnitLength } from "./meter-field";
import { endHeader, enterVoice, type ParserState, type VoiceSettings } from "./parser-state";
import { readTempo } from "./tempo-field";
import { addFieldText, fieldTextKey, joinTexts, numberedFont, readText } from "./text-fields";
import { type ParameterReading, readVoice, type WrittenParameters } from "./voice-field";
import type { Warn } from "./warnings";

/** A field's value within its line, and the range of the whole field in the caller's text. */
interface Field {
  /**
   * The whole line and not only the value, so that columns in warnings count from its beginning.
   */
  line: string;
  start: number;
  /**
   * Exclusive, like the end of a slice; a remark behind the value is already left out.
   */
  end: number;
  range: SourceRange;
  /**
   * Tells a directive in brackets, which gets its range passed on, from one on a line of its own.
   */
  inline: boolean;
}

/** Fields that say nothing about the music or its texts: file, group, remark and old layout. */
const IGNORED_FIELDS = "FGErR";
/**
 * X and T are among the letters left out, so neither a new tune nor a title can begin inside a
 * music line.
 */
const INLINE_FIELDS = "IKLMmNPQRrUV";

/**
 * Sends each field to the reader of its letter and writes the result to the shared parser state,
 * to the tune's texts or to the builder. Many fields have two meanings, chosen by is_in_header: in
 * the header they set what the music starts with, in the body they also add an element where they
 * stand.
 */
export class HeaderParser implements FieldReader {
  /** The letter of the field that a "+:" line goes on with, when it is a text. */
  #openText: string | undefined;
  /**
   * The very object given to the builder, whose text a "+:" line replaces in place. It is
   * undefined while the main title is the open one.
   */
  #subtitle: SubtitleLine["subtitle"] | undefined;
  /** Texts of the whole book. A tune's own ones take their place. */
  #bookTexts = new Set<string>();

  constructor(
    private readonly warn: Warn,
    private readonly state: ParserState,
    private readonly tune: ParsedTune,
    private readonly builder: TuneBuilder,
    private readonly directives: DirectiveReader,
  ) {}

  /**
   * Answers what kind of line it was. Words, symbols and music are only recognised here and left
   * to the caller; they don't close an open text, so addHistory can still take a line that was
   * answered as regular.
   */
  parseHeader(line: string): FieldOutcome {
    if (line.startsWith("w:")) return { words: true };
    if (line.startsWith("s:")) return { symbols: true };
    const goesOn = line.startsWith("+:");
    if (!goesOn && !isFieldLine(line)) return { regular: true };
    const colon = line.indexOf(":");
    const value = getMeat(line, colon + 1, line.length);
    const { iChar } = this.state;
    // iChar is where the line begins in the caller's text. White space at the end doesn't count:
    // "T:Kesh, The" covers exactly its 11 characters.
    const range = { startChar: iChar, endChar: iChar + line.trimEnd().length };
    const field = { line, ...value, range, inline: false };
    if (goesOn) return this.#continueText(field);
    const letter = line.slice(0, colon);
    // Closed before the field is read, so that only a field holding a text opens it again. With M:
    // between C: and "+:" the continuation is a warning instead of landing in the composer.
    this.#openText = undefined;
    return letter === "T" ? this.#addTitle(field) : this.#readField(letter, field);
  }

  /**
   * Takes a line of prose behind H: as a further line of the history. The answer is false when the
   * last field was another one, and then nothing is stored.
   */
  addHistory(line: string): boolean {
    if (this.#openText !== "H") return false;
    const { iChar } = this.state;
    const range = { startChar: iChar, endChar: iChar + line.length };
    const text = this.#readText({ line, start: 0, end: line.length, range, inline: false });
    return addFieldText(this.tune, "H", text, range, false);
  }

  /**
   * start is the place of the opening bracket and end the one behind the closing bracket. In "C
   * [M:2/4]D" they are 2 and 9: the letter is at 3, the value runs from 5 to 8, and the range
   * keeps both brackets.
   */
  parseInlineField(line: string, start: number, end: number): void {
    const letter = line.charAt(start + 1);
    if (!INLINE_FIELDS.includes(letter)) {
      this.warn(`The field ${letter}: can't stand inside a music line`, line, start);
      return;
    }
    const { iChar } = this.state;
    // Without the rest of the line, which may be very long.
    const value = getMeat(line.slice(0, end - 1), start + 3, end - 1);
    const range = { startChar: iChar + start, endChar: iChar + end };
    this.#readField(letter, { line, ...value, range, inline: true });
  }

  #readField(letter: string, field: Field): FieldOutcome {
    const read = this.#readers.get(letter);
    const key = fieldTextKey(letter);
    // delete answers true just once for a key, so the tune's first C: throws the book's composer
    // away and a second C: adds to the tune's own.
    if (key && this.#bookTexts.delete(key)) {
      this.tune.metaText[key] = undefined;
      this.tune.metaTextInfo[key] = undefined;
    }
    // The order matters: a letter with a reader never becomes a text, and R, which is also among
    // the ignored letters, is tried as a text first. A text that was taken gives undefined, which
    // means no problem.
    const problem = read
      ? read(field)
      : addFieldText(this.tune, letter, this.#readText(field), field.range, false)
        ? this.#keepOpen(letter)
        : IGNORED_FIELDS.includes(letter)
          ? undefined
          : `Unknown field: ${letter}:`;
    // A reader's problem points at the value, an unknown letter at the start of the line.
    if (problem) this.warn(problem, field.line, read ? field.start : 0);
    return {};
  }

  // ---------------------------------------------------------------- texts

  #readText({ line, start, end }: Field): RichText {
    return readText(line.slice(start, end), (digit) => numberedFont(this.tune.formatting, digit));
  }

  /**
   * Returns undefined so that it can stand as the "no problem" branch in #readField.
   */
  #keepOpen(letter: string): undefined {
    this.#openText = letter;
  }

  /** The first title names the tune; the others get lines of their own. */
  #addTitle(field: Field): FieldOutcome {
    const { state, tune } = this;
    const written = this.#readText(field);
    // An empty title leaves before anything is stored, so the next T: can still be the main title.
    if (written === "") return {};
    // Turns "Kesh, The" into "The Kesh". A text with font changes is a list of pieces and keeps
    // its written order.
    const text = typeof written === "string" ? theReverser(written) : written;
    this.#keepOpen("T");
    // Must be decided before hasMainTitle is set below, or the main title would count as a
    // subtitle too.
    this.#subtitle = state.hasMainTitle ? { text, ...field.range } : undefined;
    if (this.#subtitle) {
      this.builder.addTextLine({ subtitle: this.#subtitle });
      return { newline: true };
    }
    state.hasMainTitle = true;
    tune.metaText.title = text;
    tune.metaTextInfo.title = field.range;
    return {};
  }

  /**
   * Joins with a space, where a repeated field starts a new line: "C:B" and "+:and C" give "B and
   * C". The range of a title or subtitle stays that of its first line.
   */
  #continueText(field: Field): FieldOutcome {
    const { metaText } = this.tune;
    const text = this.#readText(field);
    if (this.#openText === undefined) this.warn("There is no text to go on with", field.line, 0);
    else if (this.#openText !== "T") addFieldText(this.tune, this.#openText, text, field.range, true);
    else if (this.#subtitle) this.#subtitle.text = joinTexts(this.#subtitle.text, text, " ");
    else metaText.title = joinTexts(metaText.title, text, " ");
    return {};
  }

  // ---------------------------------------------------------------- music

  /** By letter; an answer is a warning. */
  readonly #readers = new Map<string, (field: Field) => string | undefined>([
    ["I", (field) => this.directives.addDirective(fieldValue(field), field.inline ? field.range : undefined)],
    ["K", (field) => this.#setKey(field)],
    ["L", (field) => this.#setUnitLength(field)],
    ["M", (field) => this.#setMeter(field)],
    ["P", (field) => this.#addPart(field)],
    ["Q", (field) => this.#setTempo(field)],
    ["U", (field) => defineSign(this.state, fieldValue(field))],
    ["V", (field) => this.#setVoice(field)],
    ["X", () => this.#beginTune()],
    ["m", (field) => this.#defineMacro(field)],
  ]);

  /** What stands in front of the number belongs to the book, and has no place in the tune. */
  #beginTune(): undefined {
    const { metaText, metaTextInfo } = this.tune;
    // Whatever the tune record holds at X: was written for the book. The names are noted here and
    // the texts stay until a field of the tune replaces them.
    this.#bookTexts = new Set(Object.keys(metaText));
    for (const info of Object.values(metaTextInfo)) Object.assign(info, { startChar: -1, endChar: -1 });
  }

  #setUnitLength(field: Field): string | undefined {
    const length = readUnitLength(fieldValue(field));
    if (length === undefined) return "Expected a length such as 1/8";
    this.state.default_length = length;
    // From now on a meter no longer changes the unit length, whichever of the two fields comes
    // first.
    this.state.havent_set_length = false;
    return undefined;
  }

  #setMeter(field: Field): string | undefined {
    const { state } = this;
    const { meter, warn } = readMeter(fieldValue(field));
    // Leaves before the state is touched, so the earlier meter and unit length stay in force.
    if (warn !== undefined) return warn;
    state.meter = meter;
    // M:2/4 gives 1/16 and M:3/4 gives 1/8, as long as no L: has been read.
    if (state.havent_set_length) state.default_length = defaultUnitLength(meterLength(meter));
    if (!state.is_in_header && meter) this.builder.addElement({ el_type: "meter", ...meter, ...field.range });
    return undefined;
  }

  #setTempo({ line, start, end, range }: Field): string | undefined {
    // The line is cut at its end but not at its start, which keeps the columns of the tokens true.
    // The unit length is the one in force now; a later L: doesn't alter this tempo.
    const { tempo, warn } = readTempo(tokenize(line.slice(0, end), start, end), this.state.default_length);
    if (!tempo) return warn;
    const element = { el_type: "tempo", type: "tempo", ...tempo, ...range } as const;
    if (!this.state.is_in_header) this.builder.addElement(element);
    else {
      this.tune.metaText.tempo = element;
      this.tune.metaTextInfo.tempo = range;
    }
    return undefined;
  }

  /** In the header the order in which the parts are played, in the body the label of the part that begins. */
  #addPart(field: Field): undefined {
    if (this.state.is_in_header) {
      this.tune.metaText.partOrder = this.#readText(field);
      this.tune.metaTextInfo.partOrder = field.range;
    } else if (fieldValue(field)) {
      // An empty P: in the body adds no label and gives no warning.
      this.builder.addElement({ el_type: "part", title: translateString(fieldValue(field)), ...field.range });
    }
  }

  #defineMacro(field: Field): string | undefined {
    // "~G2 = {A}G{F}G" gives the name "~G2" and the replacement "{A}G{F}G". The first "=" divides
    // them, the replacement may be empty, and a later macro of the same name takes the place of
    // the earlier one.
    const [, name, replacement = ""] = /^([^=]+?)\s*=\s*(.*)$/s.exec(fieldValue(field)) ?? [];
    if (!name) return "Expected a macro such as ~G2 = {A}G{F}G";
    this.state.macros.set(name, replacement);
    return undefined;
  }

  // ---------------------------------------------------------------- keys, clefs and voices

  #warnAll(line: string, { warnings }: ParameterReading): void {
    for (const { message, column } of warnings) this.warn(message, line, column);
  }

  /**
   * Applies clef and octave first, then the key, and adds elements last, when the state is
   * complete. A field that names only a clef leaves the key in force but still moves its signs.
   */
  #setKey({ line, start, end, range }: Field): string | undefined {
    const { state, builder } = this;
    const reading = readKey(line, start, end);
    this.#warnAll(line, reading);
    const { key: written, parameters } = reading;
    const { clef, octave } = settingsOf(parameters);
    const oldClef = state.clef;
    // Has to come before keyRecord, which places the signs by this clef and doesn't transpose
    // under a percussion clef.
    if (clef) state.clef = changedClef(state.clef, clef);
    if (octave !== undefined) state.octave = octave;
    const old = state.key;
    // Read before keyRecord runs, because that function overwrites this field of the state when
    // the tune is shown transposed.
    const oldSigns = state.globalTransposeOrigKeySig;
    const key = written && keyRecord(state, written);
    if (key) state.key = key;
    // Accidentals of the bar are forgotten only when the signature really changes. In "K:B",
    // "=E[K:Gm]E" shown two semitones higher, the natural must not reach the second E, which is E
    // flat and appears as F. Written and shown signs are compared separately.
    if (!sameSigns(oldSigns, state.globalTransposeOrigKeySig)) state.barAccidentals.written.clear();
    if (!sameSigns(old.accidentals, state.key.accidentals)) state.barAccidentals.shown.clear();

    // Noted before the header ends, so that the key which ends it isn't announced as a change.
    const inBody = !state.is_in_header;
    // The first key ends the header, whatever it says.
    endHeader(state);
    if (parameters.name !== undefined || parameters.shortName !== undefined) {
      // A name in K: belongs to the current voice, or to voice "1" when there is none yet. The
      // clef type is left out because it was applied above.
      enterVoice(state, state.currentVoice?.id ?? "1", settingsOf({ ...parameters, clef: undefined }));
    }
    this.#placeKey();
    if (inBody && !sameClef(oldClef, state.clef))
      builder.addElement({ el_type: "clef", ...state.clef, ...range });
    if (inBody && key) {
      // Comes behind the clef and after #placeKey, so the new signs already have their places.
      // Going from D to F it shows naturals for f and c, then the flat B.
      builder.addElement({ el_type: "key", ...keyChange(old, state.key, state.clef), ...range });
    }
    for (const element of styleElements(parameters, range)) builder.addElement(element);
    // Reported last, since an unknown key still ends the header and its clef counts. For "Dbm" the
    // warning names "Db", the root without its mode.
    return written && !key ? `Unknown key: ${line.slice(written.rootStart, written.rootEnd)}` : undefined;
  }

  #setVoice({ line, start, end, range }: Field): string | undefined {
    const { state, builder } = this;
    const reading = readVoice(line, start, end);
    if (!reading) return "Expected the name of a voice";
    this.#warnAll(line, reading);
    const { id, parameters } = reading;
    // The current voice's settings are in the state itself, those of the others in their scope.
    // This must be looked up before enterVoice switches; a new voice has no old clef and so
    // announces none.
    const known = state.currentVoice?.id === id ? state : state.voices.get(id)?.scope;
    const oldClef = known?.clef;
    const voice = enterVoice(state, id, settingsOf(parameters));
    const elements = styleElements(parameters, range);
    if (state.is_in_header) {
      // There is no music yet to put them into, so they wait with their voice; "stem=down" in the
      // header comes out in front of its first note.
      voice.waiting.push(...elements);
      return undefined;
    }
    this.#placeKey();
    if (oldClef && !sameClef(oldClef, state.clef)) {
      builder.addElement({ el_type: "clef", ...state.clef, ...range });
    }
    for (const element of elements) builder.addElement(element);
    return undefined;
  }

  /** The signs of the key in force stand where the clef in force wants them. */
  #placeKey(): void {
    const { state } = this;
    // Makes a new record, so that the old key held in #setKey keeps its signs and places for the
    // comparison.
    state.key = { ...state.key, accidentals: placeSigns(state.key.accidentals, state.clef) };
  }
}

const fieldValue = ({ line, start, end }: Field) =>
  line.slice(start, end).replaceAll(continuationMark, " ").trim();

const sameSigns = (a: readonly KeySign[], b: readonly KeySign[]) =>
  sameSignature(signatureOf(a), signatureOf(b));

function sameClef(a: ClefRecord, b: ClefRecord): boolean {
  // A clef that differs only in other fields counts as the same and adds no element.
  const fields = ["type", "clefPos", "transpose", "stafflines"] as const;
  return fields.every((field) => a[field] === b[field]);
}

function settingsOf(written: WrittenParameters): VoiceSettings {
  const { name, shortName, octave, clef, middle, transpose, stafflines, style } = written;
  // A false condition spreads nothing, so a parameter that wasn't written has no property here and
  // can't overwrite an earlier setting with undefined.
  const changes: ClefChange = {
    ...(clef !== undefined && { type: clef }),
    ...(middle !== undefined && { middle }),
    ...(transpose !== undefined && { transpose }),
    ...(stafflines !== undefined && { stafflines }),
    ...(style === "drums" && { hasDrumPlaces: true }),
  };
  // "playing" is passed on whenever it is present, even when its value is undefined. "clef" is
  // missing when nothing about it was written, which #setKey relies on to leave the clef alone.
  return {
    ...(name !== undefined && { name }),
    ...(shortName !== undefined && { shortName }),
    ...(octave !== undefined && { octave }),
    ...("playing" in written && { playing: written.playing }),
    ...(Object.keys(changes).length > 0 && { clef: changes }),
  };
}

/** What changes for the notes that follow in the voice. */
function styleElements({ stem, style, scale }: WrittenParameters, range: SourceRange): VoiceElement[] {
  // The order is fixed, whatever order the parameters were written in, and the list is empty when
  // none of the three was named.
  const elements: VoiceElement[] = [];
  if (stem !== undefined) elements.push({ el_type: "stem", direction: stem, ...range });
  if (style !== undefined) elements.push({ el_type: "style", head: style, ...range });
  if (scale !== undefined) elements.push({ el_type: "scale", size: scale, ...range });
  return elements;
}
