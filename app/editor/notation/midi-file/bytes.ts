/**
 * Writes a Standard MIDI File as an address that holds the whole file: the names of its parts as letters, every other
 * byte as "%" and two digits.
 */
import type { KeyRecord } from "../elements";
import type { MeterNumbers } from "../meter";

export const ADDRESS_START = "data:audio/midi,";
const TICKS_PER_QUARTER = 480;
export const TICKS_PER_WHOLE_NOTE = 4 * TICKS_PER_QUARTER;

/** The longest pause between two events. */
const LONGEST_DELTA = 2 ** 28 - 1;
const SLOWEST_QUARTER = 2 ** 24 - 1;
const BEND_CENTER = 8192;
/** Of the wheel, for a semitone. */
const BEND_RANGE = 4096;

/** Clocks between two clicks of a metronome, by meter. Others are left out of the file. */
const CLICKS: ReadonlyMap<string, number> = new Map([
  ...["2/4", "3/4", "4/4", "5/4"].map((meter) => [meter, 24] as const),
  ["6/4", 72],
  ...["2/2", "3/2", "4/2"].map((meter) => [meter, 48] as const),
  ...["3/8", "6/8", "9/8", "12/8"].map((meter) => [meter, 36] as const),
]);

const within = (value: number, lowest: number, highest: number) =>
  // What is no number counts as the lowest.
  Math.min(highest, Math.max(lowest, Math.trunc(value) || 0));

/** A data byte: programs, controllers, notes and velocities have seven bits. */
const sevenBits = (value: number) => within(value, 0, 127);

const byteTexts = Array.from({ length: 256 }, (_, byte) => `%${byte.toString(16).padStart(2, "0")}`);
const textOf = (bytes: readonly number[]) => bytes.map((byte) => byteTexts[byte]).join("");

/** A number in `count` bytes, the highest first. */
const numberText = (value: number, count: number) =>
  textOf(Array.from({ length: count }, (_, index) => Math.floor(value / 256 ** (count - 1 - index)) % 256));

/** Seven bits to a byte; all but the last are marked. */
function variableLength(value: number): string {
  const bytes = [value % 128];
  for (let rest = Math.floor(value / 128); rest > 0; rest = Math.floor(rest / 128)) {
    bytes.unshift(128 + (rest % 128));
  }
  return textOf(bytes);
}

/** A byte for each character where all fit, else UTF-8. */
function characterBytes(text: string): number[] {
  const codes = Array.from(text, (character) => character.codePointAt(0) ?? 0);
  if (codes.every((code) => code < 256)) return codes;
  const written = encodeURIComponent(text.replace(/\p{Surrogate}/gu, ""));
  return readBytes(written);
}

/** The bytes of a text in which some stand as "%" and two digits. */
export function readBytes(text: string): number[] {
  return Array.from(text.match(/%..|./gs) ?? [], (written) =>
    written.length > 1 ? Number.parseInt(written.slice(1), 16) : written.charCodeAt(0),
  );
}

const META = 0xff;
const [TEXT, TRACK_NAME, END_OF_TRACK, SET_TEMPO, TIME_SIGNATURE, KEY_SIGNATURE] = [
  0x01, 0x03, 0x2f, 0x51, 0x58, 0x59,
];

function metaEvent(type: number, bytes: readonly number[]): string {
  return textOf([META, type]) + variableLength(bytes.length) + textOf(bytes);
}

/** One that takes HTML, as every element of a page does. */
interface LinkParent {
  insertAdjacentHTML(position: "afterbegin", html: string): void;
}

class MidiWriter {
  /** The finished tracks. */
  readonly trackstrings: string[] = [];
  trackcount = 0;
  /** The events of the current track. Its name and program go in front of them. */
  track: string[] = [];
  trackName = "";
  trackInstrument = "";
  /** Ticks before the next event. */
  silencelength = 0;
  /** Notes that a pitch bend stands in front of. */
  readonly noteWarped = new Set<number>();
  /** Goes on into the next track. */
  instrument: number | undefined;
  channel = 0;

  /** Tempo in quarter notes a minute. Opens the file; later calls change nothing. */
  setGlobalInfo(tempo: number, title?: string, key?: Partial<KeyRecord>, meter?: MeterNumbers): void {
    if (this.trackcount > 0) return;
    this.startTrack();
    this.#add(tempoEvent(tempo));
    if (key?.accidentals) this.#add(keyEvent(key));
    const clicks = meter && CLICKS.get(`${meter.num}/${meter.den}`);
    if (clicks) this.#add(metaEvent(TIME_SIGNATURE, [meter.num, Math.log2(meter.den), clicks, 8]));
    if (title) this.#add(metaEvent(TEXT, characterBytes(title)));
    this.endTrack();
  }

  setTempo(tempo: number): void {
    if (this.trackcount > 0) return;
    this.startTrack();
    this.#add(tempoEvent(tempo));
    this.endTrack();
  }

  startTrack(): void {
    this.track = [];
    this.trackName = "";
    this.trackInstrument = "";
    this.silencelength = 0;
    this.noteWarped.clear();
    this.trackcount++;
    if (this.instrument !== undefined) this.setInstrument(this.instrument);
  }

  endTrack(): void {
    const end = variableLength(0) + metaEvent(END_OF_TRACK, []);
    const body = [this.trackName, this.trackInstrument, ...this.track, end].join("");
    this.trackstrings.push(`MTrk${numberText(body.length / 3, 4)}${body}`);
  }

  setText(type: string, text: string): void {
    if (type === "name") this.trackName = variableLength(0) + metaEvent(TRACK_NAME, characterBytes(text));
  }

  setInstrument(program: number): void {
    this.instrument = program;
    this.trackInstrument = variableLength(0) + textOf([0xc0 + this.channel, sevenBits(program)]);
  }

  /** From now on; `pan` runs from -1 on the left to 1. */
  setChannel(channel: number, pan = 0): void {
    this.channel = within(channel, 0, 15);
    const controllers: [controller: number, value: number][] = [
      [121, 0], // back to the usual settings
      [64, 0], // sustain
      [91, 48], // reverb
      [10, Math.round(64 * (pan + 1))],
      [7, 100], // volume
    ];
    for (const [controller, value] of controllers) {
      this.track.push(variableLength(0) + textOf([0xb0 + this.channel, controller, sevenBits(value)]));
    }
  }

  startNote(pitch: number, velocity: number, cents = 0): void {
    if (!isNoteNumber(pitch)) return;
    if (cents) {
      this.#bend(BEND_CENTER + Math.round((BEND_RANGE * cents) / 100));
      this.noteWarped.add(pitch);
    }
    this.#add(textOf([0x90 + this.channel, pitch, within(velocity, velocity > 0 ? 1 : 0, 127)]));
  }

  endNote(pitch: number): void {
    if (!isNoteNumber(pitch)) return;
    if (this.noteWarped.delete(pitch)) this.#bend(BEND_CENTER);
    this.#add(textOf([0x80 + this.channel, pitch, 0]));
  }

  addRest(ticks: number): void {
    this.silencelength = Math.max(0, this.silencelength + ticks);
  }

  getData(): string {
    const header =
      numberText(6, 4) + [1, this.trackcount, TICKS_PER_QUARTER].map((n) => numberText(n, 2)).join("");
    return `${ADDRESS_START}MThd${header}${this.trackstrings.join("")}`;
  }

  /** Puts a link to the file into an element, and in front of it a player unless `noplayer` is set. */
  embed(parent: LinkParent, noplayer = false): void {
    const data = this.getData();
    const player =
      `<embed src="${data}" type="video/quicktime" controller="true" autoplay="false" loop="false" ` +
      'enablejavascript="true" style="display:block; height: 20px;">';
    parent.insertAdjacentHTML("afterbegin", `${noplayer ? "" : player}<a href="${data}">download midi</a>`);
  }

  #add(event: string): void {
    this.track.push(variableLength(within(Math.round(this.silencelength), 0, LONGEST_DELTA)) + event);
    this.silencelength = 0;
  }

  #bend(value: number): void {
    const bend = within(value, 0, 2 ** 14 - 1);
    this.#add(textOf([0xe0 + this.channel, bend % 128, Math.floor(bend / 128)]));
  }
}

const isNoteNumber = (pitch: number) => Number.isInteger(pitch) && pitch >= 0 && pitch <= 127;

function tempoEvent(quartersPerMinute: number): string {
  const microseconds = within(Math.round(60_000_000 / quartersPerMinute), 1, SLOWEST_QUARTER);
  return textOf([META, SET_TEMPO, 3]) + numberText(microseconds, 3);
}

function keyEvent({ accidentals = [], mode }: Partial<KeyRecord>): string {
  const count = (sign: string) => accidentals.filter(({ acc }) => acc === sign).length;
  const signs = count("flat") > 0 ? 256 - count("flat") : count("sharp");
  return metaEvent(KEY_SIGNATURE, [signs, mode === "m" ? 1 : 0]);
}

export function midiRenderer(): MidiWriter {
  return new MidiWriter();
}
