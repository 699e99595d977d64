/** Reads `%%` lines and `I:` fields: page, fonts, texts, staff plan and playback. */
import type { FontRecord, Placement, Positioning, SourceRange, VoiceElement } from "../elements";
import { type AbcScanner, continuationMark, stripComment, tokenize } from "../scanner";
import { getMeasurement } from "../tokens";
import type { AccidentalReach } from "../transpose/spelling";
import type { Formatting, MetaText, ParsedTune } from "../tune-record";
import type { DirectiveReader, TuneBuilder } from "./collaborators";
import { defaultFonts, isFontName, isRunningFont, RUNNING_FONTS, readFont } from "./fonts";
import { addDrumNote, midiCommand } from "./midi-directives";
import type { ParserState } from "./parser-state";
import { readStaffLayout } from "./staff-layout";
import { plainText, readText } from "./text-fields";
import type { Warn } from "./warnings";

/** The answer is a warning. */
type Handler = (text: string, range: SourceRange, name: string) => string | undefined;

/**
 * The keys are in lower case because `addDirective` lowers a name before it looks for the handler;
 * the values are the spellings used in the formatting. So `accentAbove` is found as `accentabove`
 * and stored as `accentAbove`.
 */
const FLAGS = new Map<string, keyof Formatting>([
  ["flatbeams", "flatbeams"],
  ["graceslurs", "graceSlurs"],
  ["bagpipes", "bagpipes"],
  ["jazzchords", "jazzchords"],
  ["accentabove", "accentAbove"],
  ["titleleft", "titleleft"],
]);
/**
 * These names serve both as directives and as keys of the formatting, so an entry must be spelled
 * the same in both.
 */
const LENGTHS = [
  "staffwidth",
  "pagewidth",
  "pageheight",
  "topmargin",
  "botmargin",
  "leftmargin",
  "rightmargin",
] as const;
const POSITIONS = new Map<string, keyof Positioning>([
  ["vocal", "vocalPosition"],
  ["gchord", "chordPosition"],
  ["dynamic", "dynamicPosition"],
  ["ornament", "ornamentPosition"],
  ["volume", "volumePosition"],
]);
const PLACEMENTS: ReadonlySet<string> = new Set<Placement>(["auto", "above", "below", "hidden"]);
const isPlacement = (value: string): value is Placement => PLACEMENTS.has(value);
const META_TEXTS = ["abc-copyright", "abc-creator", "abc-edited-by"] as const satisfies (keyof MetaText)[];
const REACHES: readonly AccidentalReach[] = ["not", "octave", "pitch"];
const PAPER_SIZES = new Set(["letter", "legal", "a4"]);

/**
 * Nothing behind the name counts as yes, which lets a bare `%%landscape` switch the setting on.
 * Text that is neither yes nor no gives undefined, which callers must tell apart from false.
 */
function readFlag(text: string): boolean | undefined {
  if (/^(|1|true|yes|on)$/i.test(text)) return true;
  return /^(0|false|no|off)$/i.test(text) ? false : undefined;
}

/**
 * `getMeasurement` takes the tokens it reads off the list, so tokens left over mean that something
 * stands behind the length, and the whole text is refused.
 */
function readLength(text: string): number | undefined {
  const tokens = tokenize(text, 0, text.length);
  const { used, value } = getMeasurement(tokens);
  return used > 0 && tokens.length === 0 ? value : undefined;
}

/**
 * Signs and fractions are refused, and nine digits at most keep the number far inside the range of
 * exact integers.
 */
const readWholeNumber = (text: string) => (/^\d{1,9}$/.test(text) ? Number(text) : undefined);

const NO_FLAG = "Expected 0 or 1";
const NO_LENGTH = "Expected a length such as 1.5cm";
const NO_NUMBER = "Expected a whole number";

export class DirectiveParser implements DirectiveReader {
  readonly #handlers = new Map<string, Handler>();
  /** The key in `formatting` of the font for free texts; each text keeps the font that it was written under. */
  #textFont = "textfont";
  /**
   * Tells whether a text has been written under the current key; only then does the next
   * `%%textfont` need a new one.
   */
  #textFontUsed = false;
  /** No `%%endtext` follows any more. */
  #lastBlockRead = false;

  constructor(
    private readonly scanner: AbcScanner,
    private readonly warn: Warn,
    private readonly state: ParserState,
    private readonly tune: ParsedTune,
    private readonly builder: TuneBuilder,
  ) {
    const fonts = defaultFonts();
    Object.assign(tune.formatting, fonts);
    // The state and the formatting share the same font objects at first. When `globalFormatting`
    // merges an option into such a font, the running font therefore changes with it.
    for (const name of RUNNING_FONTS) state[name] = fonts[name];
    this.#addSettings();
    this.#addPlayback();
    this.#addTexts();
  }

  /**
   * Callers get a warning to report, or undefined when the directive was carried out or is a mere
   * comment. A given range marks the directive as inline, which matters for MIDI commands; without
   * one the current line is the place.
   */
  addDirective(written: string, range?: SourceRange): string | undefined {
    // Lines such as "%%%%" and "%% ----" are comments.
    const [, name, text = ""] = /^([A-Za-z][\w-]*)(.*)$/s.exec(written) ?? [];
    if (!name) return undefined;
    const place = range ?? this.#currentLine();
    const value = stripComment(text.replaceAll(continuationMark, " "));
    // `MIDI` is matched in capitals only and before the name is lowered; the other names may be
    // written in either case.
    if (name === "MIDI") return this.#addMidi(value, place, range !== undefined);
    const key = name.toLowerCase();
    // Fonts have no entry in the handler map, so they must be caught before the lookup, or they
    // would be reported as unknown.
    if (isFontName(key) || /^setfont-[1-9]$/.test(key)) return this.#setFont(key, value);
    const handler = this.#handlers.get(key);
    return handler ? handler(value, place, key) : `Unknown directive: ${written.trim()}`;
  }

  /**
   * An object given for a font is merged into it, so properties it leaves out keep their values.
   * Anything else is turned into directive text: `{ scale: 0.5 }` is read as `scale 0.5`, and a
   * list is joined with spaces. It is then checked like a written line.
   */
  globalFormatting(format: Record<string, unknown>): void {
    for (const [name, value] of Object.entries(format)) {
      const font = isFontName(name) ? this.tune.formatting[name] : undefined;
      if (font && typeof value === "object") Object.assign(font, value);
      else {
        const text = Array.isArray(value) ? value.join(" ") : String(value);
        const problem = this.addDirective(`${name} ${text}`);
        if (problem) this.warn(problem, undefined, 0);
      }
    }
  }

  #currentLine(): SourceRange {
    // `lineIndex` points at the line to be read next, so the line in hand is the one before it.
    const line = this.scanner.lines[this.scanner.lineIndex - 1] ?? "";
    const start = this.state.iChar;
    return { startChar: start, endChar: start + line.trimEnd().length };
  }

  // ---------------------------------------------------------------- page and score

  #addSettings(): void {
    const { state, tune } = this;
    const { formatting } = tune;
    const add = (name: string, handler: Handler) => this.#handlers.set(name, handler);
    // `whole` and `flag` share one pattern: text that can't be read returns the warning before the
    // setter runs, so the earlier setting stays in force.
    const whole = (name: string, set: (value: number) => void) =>
      add(name, (text) => {
        const value = readWholeNumber(text);
        if (value === undefined) return NO_NUMBER;
        set(value);
        return undefined;
      });
    const flag = (name: string, set: (value: boolean) => void) =>
      add(name, (text) => {
        const value = readFlag(text);
        if (value === undefined) return NO_FLAG;
        set(value);
        return undefined;
      });

    for (const [name, key] of FLAGS) {
      flag(name, (value) => {
        formatting[key] = value;
      });
    }
    for (const name of LENGTHS) {
      add(name, (text) => {
        const value = readLength(text);
        if (value === undefined || value < 0) return NO_LENGTH;
        formatting[name] = value;
        return undefined;
      });
    }
    add("scale", (text) => {
      const scale = Number(text);
      // The condition is put as a negation so that NaN fails it too: `scale wide` is refused here
      // just like `scale 0`, while a plain `scale <= 0` would let it through.
      if (!(scale > 0 && scale <= 100)) return "Expected a scale above 0";
      formatting.scale = scale;
      return undefined;
    });
    add("stretchlast", (text) => {
      // `1` and `0` are read as flags and give true and false, while `.7` is no flag and becomes
      // the number 0.7. `??` is needed here because `||` would send a false on to `Number`.
      const share = text === "" ? true : (readFlag(text) ?? Number(text));
      if (typeof share === "number" && !(share >= 0 && share <= 1)) return "Expected a share from 0 to 1";
      formatting.stretchlast = share;
      return undefined;
    });
    // Only notes the size: neither width nor height is set here, so the orientation may still be
    // given on a later line.
    add("papersize", (text) => {
      if (!PAPER_SIZES.has(text.toLowerCase())) return "Expected letter, legal or A4";
      state.papersize = text;
      return undefined;
    });
    flag("landscape", (value) => {
      state.landscape = value;
    });
    add("propagate-accidentals", (text) => {
      const reach = REACHES.find((known) => known === text);
      if (!reach) return "Expected not, octave or pitch";
      state.accidentalReach = reach;
      return undefined;
    });
    flag("staffnonote", (value) => {
      state.staffnonote = value;
    });
    // Two names for one setting; whichever comes last in the tune wins.
    for (const name of ["barnumbers", "measurenb"]) {
      whole(name, (value) => {
        state.barNumbers = value;
      });
    }
    whole("barsperstaff", (value) => {
      state.barsperstaff = value;
    });
    whole("setbarnb", (value) => {
      state.currBarNumber = value;
    });
    add("style", (text, range) => {
      // The equals sign is optional, so `style=x` and `style x` both give the head `x`.
      const head = text.replace(/^=\s*/, "");
      if (!head) return "Expected a note head such as x";
      return this.#addToVoice({ el_type: "style", head, ...range });
    });
    add("linebreak", (text) => {
      if (!/^(<EOL>|<none>|[$!]|\s)+$/i.test(text)) return "Expected <EOL>, $ or both";
      // Without a sign nothing else would end a line.
      state.endsLines = !/[$!]/.test(text) || /<EOL>/i.test(text);
      return undefined;
    });
    for (const name of ["score", "staves"]) add(name, (text) => this.#planStaves(text));
    for (const [name, key] of POSITIONS) {
      add(name, (text) => {
        if (!isPlacement(text)) return "Expected auto, above, below or hidden";
        state[key] = text;
        return undefined;
      });
    }
  }

  /** A later plan adds the voices that it names first. */
  #planStaves(text: string): string | undefined {
    const { staves, warn } = readStaffLayout(text);
    // Taken before the new staves are added, so a voice keeps the staff that it got first. After
    // `1 2`, the plan `(2 3)` adds one staff with voice 3 alone.
    const planned = new Set(this.state.staves.flatMap(({ voices }) => voices));
    const isNew = (voice: string) => !planned.has(voice);
    this.state.staves = [
      ...this.state.staves,
      ...staves
        .map((staff) => ({ ...staff, voices: staff.voices.filter(isNew) }))
        .filter(({ voices }) => voices.length > 0),
    ];
    this.state.score_is_present = this.state.staves.length > 0;
    // The staves that could be read are kept even when there is a warning.
    return warn;
  }

  #setFont(name: string, text: string): string | undefined {
    const { state, tune } = this;
    // A running font is built on the one now in force in the state, so `* 20` inside the music
    // keeps the face set last. A `setfont-` number used for the first time has no font yet and
    // starts from the default text font.
    const running = isRunningFont(name) ? state[name] : undefined;
    const current =
      running ?? (isFontName(name) ? tune.formatting[name] : undefined) ?? defaultFonts().textfont;
    const { font, warn } = readFont(tokenize(text, 0, text.length, true), current);
    // Nothing has been stored at this point, so text that can't be read leaves the fonts as they
    // were.
    if (!font) return warn;
    if (isRunningFont(name)) state[name] = font;
    if (name === "textfont") this.#setTextFont(font);
    // Inside the music a running font changes for the notes that follow, not for the tune.
    else if (!isRunningFont(name) || state.is_in_header) tune.formatting[name] = font;
    return undefined;
  }

  #setTextFont(font: FontRecord): void {
    // Texts point at their font by key, so overwriting a key in use would change texts already
    // written. After `* 30` and a text, `* 8` therefore gets a key of its own, made unique by the
    // line number. With no text in between, the current key is simply overwritten.
    if (this.#textFontUsed) this.#textFont = `textfont-${this.scanner.lineIndex}`;
    this.#textFontUsed = false;
    this.tune.formatting[this.#textFont] = font;
  }

  // ---------------------------------------------------------------- playback

  #addPlayback(): void {
    this.#handlers.set("percmap", (text) => {
      const [, note = "", sound, noteHead] =
        /^([_^=]*[A-Ga-g][,']*)\s+(\d{1,3})(?:\s+(\S+))?$/.exec(text) ?? [];
      // The pattern lets three digits through, so numbers from 128 to 999 have to be stopped here.
      if (sound === undefined || Number(sound) > 127) return "Expected a note, a MIDI pitch and a note head";
      // Without a note head the spread adds nothing, and the entry has no `noteHead` key at all.
      const entry = { sound: Number(sound), ...(noteHead && { noteHead }) };
      this.tune.formatting.percmap = { ...this.tune.formatting.percmap, [note]: entry };
      return undefined;
    });
  }

  /**
   * A command is either a setting of the whole tune or an element of a voice. It counts for the
   * tune only in the header, before a voice is named, and when it isn't inline.
   */
  #addMidi(text: string, range: SourceRange, inline: boolean): string | undefined {
    const command = midiCommand(text);
    if (!command) return "Expected a MIDI command";
    const { state, tune } = this;
    const { cmd, params } = command;
    const voice = state.currentVoice;
    const forTune = state.is_in_header && !voice && !inline;
    if (cmd === "drummap") {
      // In the header the map goes to the voice named last, if there is one, so that other voices
      // don't use it. Otherwise it goes to the state.
      const inHeader = state.is_in_header && voice ? voice.settings : state;
      const drummap = addDrumNote(inHeader.drummap, params);
      if (!drummap) return "Expected a note and a MIDI pitch";
      inHeader.drummap = drummap;
    }
    if (forTune) {
      // Drum maps add up, as each names a single note, so the parameters are appended to the
      // earlier ones. For the other commands the last one replaces what was there.
      const earlier = cmd === "drummap" ? (tune.formatting.midi?.[cmd] ?? []) : [];
      tune.formatting.midi = { ...tune.formatting.midi, [cmd]: [...earlier, ...params] };
      return undefined;
    }
    return this.#addToVoice({ el_type: "midi", cmd, params, ...range });
  }

  /** In the header the element waits for the music of the voice named last. */
  #addToVoice(element: VoiceElement): string | undefined {
    const { is_in_header, currentVoice } = this.state;
    if (!is_in_header) this.builder.addElement(element);
    else if (currentVoice) currentVoice.waiting.push(element);
    else return "There is no voice yet that this could belong to";
    return undefined;
  }

  // ---------------------------------------------------------------- texts

  #addTexts(): void {
    const { builder, tune } = this;
    const add = (name: string, handler: Handler) => this.#handlers.set(name, handler);

    add("text", (text, range) => this.#addText(text, range));
    add("center", (text) => {
      builder.addTextLine({ text: [{ text: plainText(text), center: true }] });
      return undefined;
    });
    add("begintext", (_, range) => this.#addTextBlock(range));
    // `#addTextBlock` reads past the line that ends its block, so this handler is reached only by
    // an `%%endtext` that no block has claimed.
    add("endtext", () => "%%endtext without %%begintext");
    add("vskip", (text) => {
      const space = readLength(text);
      if (space === undefined) return NO_LENGTH;
      builder.addSpace(space);
      return undefined;
    });
    add("sep", (text) => {
      const tokens = tokenize(text, 0, text.length);
      // The lengths are space above, space below and line length, and what isn't written keeps its
      // default. `1cm` replaces the first only and leaves 14 below and 85 for the line.
      const lengths = [14, 14, 85];
      for (let index = 0; tokens.length > 0; index += 1) {
        const { used, value } = getMeasurement(tokens);
        // `used === 0` also keeps the loop from running forever on a token that is no length; the
        // second test refuses a fourth length.
        if (used === 0 || index === lengths.length) return NO_LENGTH;
        lengths[index] = value;
      }
      const [spaceAbove = 0, spaceBelow = 0, lineLength = 0] = lengths;
      builder.addTextLine({ separator: { spaceAbove, lineLength, spaceBelow } });
      return undefined;
    });
    // The pages of the score are cut by its view.
    add("newpage", () => undefined);

    for (const name of ["header", "footer"] as const) {
      add(name, (text, range) => {
        // The outer quotes go first, then the text is cut at tabs, real ones or those written as
        // `\t`. A single part is put in the middle: `Alone` gives an empty left and right. Parts
        // beyond the third are dropped.
        const parts = text
          .replace(/^"(.*)"$/s, "$1")
          .split(/\t|\\t/)
          .map(plainText);
        const [left = "", center = "", right = ""] = parts.length === 1 ? ["", ...parts] : parts;
        tune.metaText[name] = { left, center, right };
        tune.metaTextInfo[name] = range;
        return undefined;
      });
    }
    for (const name of META_TEXTS) {
      add(name, (text, range) => {
        tune.metaText[name] = plainText(text);
        tune.metaTextInfo[name] = range;
        return undefined;
      });
    }
  }

  #addText(written: string, range: SourceRange): undefined {
    const { formatting } = this.tune;
    // A font switch counts only if its `setfont-` directive came earlier; undefined tells
    // `readText` that there is no such font.
    const fontOf = (digit: string) => (`setfont-${digit}` in formatting ? `setfont-${digit}` : undefined);
    const text = readText(written, fontOf);
    const pieces = typeof text === "string" ? [{ text }] : text;
    // A string without a font is read as being under `textfont`, so it may stay one only while
    // that is the current key. An empty text needs no font.
    const plain = typeof text === "string" && (this.#textFont === "textfont" || text === "");
    this.#textFontUsed = true;
    // The current text font comes before the spread, so a piece that names its own font keeps it.
    this.builder.addTextLine({
      text: { text: plain ? text : pieces.map((piece) => ({ font: this.#textFont, ...piece })), ...range },
    });
  }

  /** The lines up to `%%endtext` are one text; without that line they are read as usual. */
  #addTextBlock(range: SourceRange): string | undefined {
    const { scanner } = this;
    // The search uses its own index and leaves the scanner where it is, so if the end is missing
    // no line has been consumed. The fallback string stops the loop behind the last line.
    let end = scanner.lineIndex;
    // What is missing is looked for once only: a text may open thousands of blocks that nothing ends.
    while (!this.#lastBlockRead && !/^%%endtext/i.test(scanner.lines[end] ?? "%%endtext")) end += 1;
    this.#lastBlockRead ||= end >= scanner.lines.length;
    if (this.#lastBlockRead) return "%%endtext is missing";
    const lines: string[] = [];
    while (scanner.lineIndex < end) lines.push((scanner.nextLine() ?? "").replace(/^%%/, ""));
    // Skips the `%%endtext` line itself, which the loop above stops short of; the range then ends
    // with that line.
    scanner.nextLine();
    this.#addText(lines.join("\n"), { startChar: range.startChar, endChar: this.#currentLine().endChar });
    return undefined;
  }
}
