/** Reads a text of the dialect, and refuses it at the first rule that it breaks. */
import {
  barLength,
  CHORD,
  DURATIONS,
  type FailureCode,
  type FailureData,
  fail,
  isPower,
  type Meter,
  NATURAL,
  ROLES,
  type Role,
  readMeter,
  signatureOf,
  VOICE_HEADERS,
} from "./dialect";

/** In quarter notes from the start. */
export interface PlannedNote {
  readonly beat: number;
  readonly endBeat: number;
  readonly midi: number;
}

export interface PlannedChord {
  readonly beat: number;
  readonly name: string;
}

/**
 * `sounding` is the MIDI pitch with its accidental, `written` the one without. The next note is
 * matched by the written pitch and then takes over the sounding one.
 */
interface Tie {
  readonly sounding: number;
  readonly written: number;
}

/**
 * State of one voice, carried from group to group. `readLines` sets its meter and key, and
 * `readBar` adds the music and moves `time` on by a bar.
 */
export interface NativeVoice {
  /** End of the last bar. */
  time: number;
  meter: Meter;
  key: string;
  /** Tied notes are one. */
  notes: PlannedNote[];
  chords: PlannedChord[];
  /**
   * Each bar keeps its meter, so comparing the bars of two voices compares their meters too.
   */
  bars: (Meter & { readonly beat: number; readonly endBeat: number })[];
  keys: { readonly beat: number; readonly key: string }[];
  /** The last note, when it is tied to the next. */
  pending: Tie | undefined;
}

export interface NativeText {
  /** Quarter notes per minute. */
  tempo: number;
  denominator: number;
  durationBeats: number;
  groups: number;
  voices: Record<Role, NativeVoice>;
}

/** Characters. */
export const LONGEST_TEXT = 4_000_000;
/**
 * Eight lines of header, then a name and a line of music for each of the two voices.
 */
const FEWEST_LINES = 12;
/**
 * In one group, after rests of several bars are written out.
 */
const MOST_BARS = 4;
/** Characters of an unreadable place that are told. */
const SHOWN = 30;

const ACCIDENTALS: ReadonlyMap<string, number> = new Map([
  ["=", 0],
  ["_", -1],
  ["__", -2],
  ["^", 1],
  ["^^", 2],
]);

/** A chord symbol, a key, or a note or rest with accidental, letter, octave marks, length and tie. */
const TOKEN = /"([^"\r\n]*)"|\[K:([^\]\r\n]*)\]|(\^\^|__|[\^_=])?([A-Ga-gz])([',]*)(\d*)(-?)/y;

export function parseNative(text: unknown): NativeText {
  if (typeof text !== "string" || text.length > LONGEST_TEXT) return fail("size");
  const lines = text.split(/\r?\n/);
  // One line break at the end is allowed. A second leaves an empty line, which is then refused as
  // a group without a voice.
  if (lines.at(-1) === "") lines.pop();
  const { meter, key, denominator, tempo } = readHeader(lines);
  // A function, so that the voices don't share their lists.
  const newVoice = (): NativeVoice => ({
    time: 0,
    meter,
    key,
    notes: [],
    chords: [],
    bars: [],
    keys: [{ beat: 0, key }],
    pending: undefined,
  });
  const voices = { Vocal: newVoice(), Ins: newVoice() };
  const { Vocal, Ins } = voices;

  let groups = 0;
  for (let next = 8; next < lines.length; ) {
    // Comments may stand only in front of a group, so one after the last group fails.
    while (lines[next]?.startsWith("% ")) next += 1;
    if (next >= lines.length) fail("section");
    groups += 1;
    for (const role of ROLES) {
      const place = { group: groups, voice: role };
      // Four lines are the most a voice can take: its name, a meter, a key and the music.
      // `bars.lines` tells how many it did take.
      const bars = readLines(lines.slice(next, next + 4), voices[role], place);
      for (const bar of bars.texts) {
        readBar(bar, voices[role], denominator, { ...place, bar: voices[role].bars.length + 1 });
      }
      next += bars.lines;
    }
    // Checked after each group, so a missing bar in one can't be made up for in the next.
    if (Vocal.bars.length !== Ins.bars.length) fail("voiceGrid");
  }
  // A tie may lead from one group into the next, but not past the end.
  if (Vocal.pending || Ins.pending) fail("tie");
  // The voices must have the same bars, meters and key changes at the same beats. Chords belong to
  // the vocal voice alone.
  const gridOf = ({ bars, keys }: NativeVoice) => JSON.stringify([bars, keys]);
  if (Ins.chords.length > 0 || gridOf(Vocal) !== gridOf(Ins)) fail("voiceGrid");
  return { tempo, denominator, durationBeats: Vocal.time, groups, voices };
}

function readHeader(lines: readonly string[]) {
  const [index, title, meter = "", unit = "", tempo = "", vocal, ins, key = ""] = lines;
  const denominator = Number(/^L:1\/([1-9]\d*)$/.exec(unit)?.[1]);
  // A line that doesn't match gives `NaN`, which `isSafeInteger` refuses.
  const bpm = Number(/^Q:1\/4=([1-9]\d*)$/.exec(tempo)?.[1]);
  const isSound =
    lines.length >= FEWEST_LINES &&
    index === "X:1" &&
    title === "T:" &&
    meter.startsWith("M:") &&
    isPower(denominator) &&
    Number.isSafeInteger(bpm) &&
    vocal === VOICE_HEADERS[0] &&
    ins === VOICE_HEADERS[1] &&
    key.startsWith("K:");
  if (!isSound) return fail("header");
  // Called only because it fails for a key that it doesn't know.
  signatureOf(key.slice(2));
  return { meter: readMeter(meter.slice(2)), key: key.slice(2), denominator, tempo: bpm };
}

/** The lines of one voice in a group: its name, a new meter or key, and the music cut into bars. */
function readLines(lines: readonly string[], voice: NativeVoice, place: FailureData) {
  if (lines[0] !== `V: ${place.voice}`) fail("voice", place);
  let next = 1;
  const seen = new Set<string>();
  // Meter and key may come in either order, each once. They hold from `voice.time`, the start of
  // the group, and must be set before its bars are read.
  for (let field = lines[next]; field?.startsWith("M:") || field?.startsWith("K:"); field = lines[next]) {
    const letter = field.charAt(0);
    const value = field.slice(2);
    if (seen.has(letter)) fail("header", place);
    seen.add(letter);
    if (letter === "M") voice.meter = readMeter(value);
    else changeKey(voice, value, voice.time);
    next += 1;
  }
  const music = lines[next] ?? "";
  if (!music.endsWith("|")) fail("barline", place);
  // The final bar line is cut off first, or the split would end in an empty text. `Z3` becomes
  // three bars of `Z`; `Z1` and `Z5` stay as they are, and `readBar` refuses them as unknown
  // tokens.
  const texts = music
    .slice(0, -1)
    .split("|")
    .map((bar) => bar.trim())
    .flatMap((bar) => (/^Z[2-4]$/.test(bar) ? Array<string>(Number(bar.charAt(1))).fill("Z") : bar));
  if (texts.includes("")) fail("barline", place);
  if (texts.length > MOST_BARS) fail("groups", place);
  return { texts, lines: next + 1 };
}

function changeKey(voice: NativeVoice, key: string, beat: number): void {
  // Comes first, so that an unknown key fails before the voice is changed.
  signatureOf(key);
  voice.key = key;
  voice.keys.push({ beat, key });
}

function readBar(text: string, voice: NativeVoice, denominator: number, place: FailureData): void {
  const failHere = (code: FailureCode, data?: FailureData): never => fail(code, { ...place, ...data });
  const { time: start, meter } = voice;
  const length = barLength(meter);
  const beatsOf = (units: number) => (4 * units) / denominator;
  // Whole units from the start of the bar. Beats are worked out from them each time, so no
  // rounding adds up.
  let units = 0;
  let accidentals = new Map<string, number>();

  function readNote([, , , accidental, letter = "", marks = "", digits, tie]: readonly string[]): void {
    const duration = digits ? Number(digits) : 1;
    // A note may not cross the bar line: in sixteenths and 4/4, `c12c8` would end at beat 5 of 4.
    if (!DURATIONS.includes(duration) || beatsOf(units + duration) > length) {
      failHere("duration", { value: duration });
    }
    if (marks.includes("'") && marks.includes(",")) failHere("pitch");
    const beat = start + beatsOf(units);
    const endBeat = start + beatsOf(units + duration);
    // Before the branch for rests, since they take time as well.
    units += duration;
    if (letter === "z") {
      // A rest has no pitch to alter or to tie, and can't follow a tied note.
      if (accidental || marks || tie || voice.pending) failHere("tie");
      return;
    }
    const name = letter.toUpperCase();
    // Small letters lie an octave above capitals, and each mark moves one more: `c'` is 60 + 12 *
    // 2 = 84.
    const octaves = (letter === name ? 0 : 1) + (marks.startsWith(",") ? -marks.length : marks.length);
    const written = 60 + (NATURAL[name] ?? 0) + 12 * octaves;
    // Stored by letter without octave, so `^C` also raises a later `c` in the bar.
    if (accidental) accidentals.set(name, ACCIDENTALS.get(accidental) ?? 0);
    // An accidental of the bar goes before the key. `=` is stored as 0, which `??` keeps, so it
    // cancels a sharp or flat of the key.
    const altered = written + (accidentals.get(name) ?? signatureOf(voice.key).get(name) ?? 0);

    const { pending, notes } = voice;
    const last = notes.at(-1);
    // A bar line doesn't undo an accidental under a tie.
    const midi = pending && !accidental && pending.written === written ? pending.sounding : altered;
    // The end of a tie lengthens the last note instead of adding one. Its pitch was checked when
    // it was added.
    if (pending && last) {
      if (midi !== pending.sounding) failHere("tie");
      notes[notes.length - 1] = { ...last, endBeat };
    } else {
      if (midi < 0 || midi > 127) failHere("pitch");
      notes.push({ beat, endBeat, midi });
    }
    voice.pending = tie ? { sounding: midi, written } : undefined;
  }

  if (text === "Z") {
    if (voice.pending) failHere("tie");
  } else {
    for (let at = 0; at < text.length; ) {
      if (text[at] === " ") {
        at += 1;
        continue;
      }
      TOKEN.lastIndex = at;
      // Once the bar is full nothing more is read, so a chord or key behind the last note is
      // refused as well.
      const found = beatsOf(units) < length ? TOKEN.exec(text) : null;
      const token = found ?? failHere("token", { value: text.slice(at, at + SHOWN) });
      const [whole, chord, key] = token;
      if (chord !== undefined) {
        if (!CHORD.test(chord)) failHere("chord", { value: chord });
        voice.chords.push({ beat: start + beatsOf(units), name: chord });
      } else if (key !== undefined) {
        changeKey(voice, key, start + beatsOf(units));
        // A new key cancels the accidentals of the bar so far.
        accidentals = new Map();
      } else readNote(token);
      at += whole.length;
    }
    // Too much has been refused in `readNote`, so what fails here is a bar that is too short.
    if (beatsOf(units) !== length) failHere("barDuration", { expected: length, actual: beatsOf(units) });
  }
  voice.time = start + length;
  voice.bars.push({ beat: start, endBeat: voice.time, ...meter });
}
