/**
 * From timed notes to ABC voices by rules of thumb: lengths are rounded to a unit, notes that nearly begin together
 * become chords, and triplets are guessed. Times are seconds, tempos quarter notes per minute. For scripts from outside:
 * the editor's own imports keep every length.
 */
import { velocityToDynamic } from "../../model/vocabulary";
import { pitchToABC } from "../../model/writer/values";
import {
  closeVoice,
  decomposeDuration,
  lengthSuffix,
  makeNoteTokens,
  makeRestTokens,
  parseTokenDur,
  parseTripletToken,
} from "./durations";

/** Only `velocityDynamics` has an effect. */
export const midiABCOptions = {
  lValue: "auto",
  detectTriplets: true,
  detectRepeats: true,
  velocityDynamics: true,
  correctOverlaps: true,
};

export interface TimedNote {
  time: number;
  duration: number;
  midi: number;
  /** 0 to 1. */
  velocity?: number;
}

/** Notes that begin together, or the three of a triplet one after the other. */
export interface TimedEvent {
  time: number;
  duration: number;
  pitches: number[];
  /** One for each pitch. */
  velocities: number[];
  isTriplet?: true;
}

const USUAL_VELOCITY = 0.8;
const velocityOf = ({ velocity }: TimedNote) => velocity || USUAL_VELOCITY;

const eventOf = (notes: readonly TimedNote[], time: number, duration: number): TimedEvent => ({
  time,
  duration,
  pitches: notes.map(({ midi }) => Math.round(midi)),
  velocities: notes.map(velocityOf),
});

const single = (note: TimedNote) => eventOf([note], note.time, note.duration);
const sum = (values: readonly number[]) => values.reduce((total, value) => total + value, 0);
const byTime = (one: TimedNote, other: TimedNote) => one.time - other.time;

// ---------------------------------------------------------------- unit note length

/** `L_val` is the denominator of the unit, 8 for L:1/8. */
const unitLength = (tempo: number, L_val: number) => ((60 / tempo) * 4) / L_val;

/** How far the notes lie from whole units, on average. */
export function scoreL(notes: readonly TimedNote[], tempo: number, L_val: number): number {
  if (notes.length === 0) return Number.POSITIVE_INFINITY;
  const unit = unitLength(tempo, L_val);
  const distance = (seconds: number) => Math.abs(seconds / unit - Math.round(seconds / unit));
  return sum(notes.map(({ time, duration }) => distance(time) + distance(duration))) / notes.length;
}

/** A finer unit must fit clearly better to win. */
export function chooseAutoL(notes: readonly TimedNote[], tempo: number): number {
  let best = { L_val: 16, score: Number.POSITIVE_INFINITY };
  for (const L_val of [4, 8, 16, 32]) {
    const score = scoreL(notes, tempo, L_val) + 0.002 * Math.log2(L_val);
    if (score < best.score) best = { L_val, score };
  }
  return best.L_val;
}

// ---------------------------------------------------------------- chords

/** Notes whose lengths differ too much for one chord stay apart. */
export function groupIntoEvents(notes: readonly TimedNote[], tolerance: number): TimedEvent[] {
  const groups: TimedNote[][] = [];
  for (const note of notes.toSorted(byTime)) {
    const group = groups.at(-1);
    if (group?.[0] && note.time - group[0].time <= tolerance) group.push(note);
    else groups.push([note]);
  }
  return groups.flatMap((group) => {
    const durations = group.map(({ duration }) => duration);
    const shortest = Math.min(...durations);
    const isChord = group.length === 1 || Math.max(...durations) - shortest < 0.2 * shortest;
    if (!isChord) return group.map(single);
    return eventOf(group, group[0]?.time ?? 0, sum(durations) / group.length);
  });
}

/** Joins all notes that begin within 20 ms, and leaves their pitches as they are. */
export function groupNotesToEvents(notes: readonly TimedNote[], ..._unused: unknown[]): TimedEvent[] {
  const events: TimedEvent[] = [];
  for (const note of notes.toSorted((one, other) => byTime(one, other) || one.midi - other.midi)) {
    const { time, duration, midi } = note;
    const event = events.at(-1);
    if (event && time - event.time < 0.02) {
      event.pitches.push(midi);
      event.velocities.push(velocityOf(note));
      event.duration = Math.max(event.duration, duration);
    } else events.push({ time, duration, pitches: [midi], velocities: [velocityOf(note)] });
  }
  return events;
}

// ---------------------------------------------------------------- voices and hands

const endOf = (event: TimedEvent | undefined) => (event ? event.time + event.duration : 0);
const SHORTEST = 0.02;

/** Each event goes to the first free voice. Where none is, the one that ends first is cut short. */
export function assignEventsToVoices(events: readonly TimedEvent[], maxVoices: number): TimedEvent[][] {
  const voices: TimedEvent[][] = [];
  for (const event of events) {
    const free = voices.find((voice) => endOf(voice.at(-1)) <= event.time + 0.001);
    if (free) free.push(event);
    else if (voices.length < Math.max(1, maxVoices)) voices.push([event]);
    else {
      const earliest = voices.reduce((first, voice) =>
        endOf(voice.at(-1)) < endOf(first.at(-1)) ? voice : first,
      );
      const last = earliest.at(-1);
      if (last && endOf(last) > event.time) last.duration = Math.max(SHORTEST, event.time - last.time);
      earliest.push(event);
    }
  }
  return voices;
}

/** How many voices sound at once, at least one. */
export function detectPolyphonyCount(notes: readonly TimedNote[], maxVoices: number, tempo: number): number {
  const events = groupIntoEvents(notes, (0.05 * 60) / tempo);
  return Math.max(1, assignEventsToVoices(events, maxVoices).length);
}

const MIDDLE_C = 60;

/** The pitch where the right hand begins: a gap that leaves notes on both sides. */
export function detectSplitPoint(notes: readonly TimedNote[]): number {
  const counts = new Map<number, number>();
  for (const { midi } of notes) counts.set(Math.round(midi), (counts.get(Math.round(midi)) ?? 0) + 1);
  const countAt = (pitch: number) => counts.get(pitch) ?? 0;
  const countBelow = (pitch: number) =>
    sum([...counts].map(([counted, count]) => (counted >= 0 && counted < pitch ? count : 0)));
  const inRange = countBelow(128);
  let best = { pitch: MIDDLE_C, balance: 0 };
  for (let pitch = 45; pitch <= 75; pitch++) {
    const below = countBelow(pitch);
    const balance = Math.min(below, inRange - below);
    const isGap = countAt(pitch - 1) + countAt(pitch) + countAt(pitch + 1) <= 1;
    if (isGap && balance >= notes.length / 10 && balance > best.balance) best = { pitch, balance };
  }
  return best.pitch;
}

/** A chord belongs to the hand of its highest note. */
export function splitByHands(events: readonly TimedEvent[], split: number) {
  const isRight = ({ pitches }: TimedEvent) => pitches.some((pitch) => pitch >= split);
  return { right: events.filter(isRight), left: events.filter((event) => !isRight(event)) };
}

// ---------------------------------------------------------------- triplets

/** Three even onsets that fill half a beat or a whole one. Percussion gives no events at all. */
export function extractTripletEvents(
  notes: readonly TimedNote[],
  tempo: number,
  isDrums: boolean,
): TimedEvent[] {
  if (isDrums) return [];
  if (notes.length < 3) return notes.map(single);
  const beat = 60 / tempo;
  const sorted = notes.toSorted(byTime);
  const events: TimedEvent[] = [];
  for (let place = 0; place < sorted.length; ) {
    const three = sorted.slice(place, place + 3);
    const [first, second, third] = three;
    if (!first) break;
    const gaps = second && third ? [second.time - first.time, third.time - second.time] : [0, 0];
    const span = sum(gaps) + Math.min(...gaps);
    const isEven = gaps.every((gap) => gap > 0.02) && Math.abs((gaps[0] ?? 0) - (gaps[1] ?? 0)) < 0.04 * beat;
    const fits = Math.abs(span / beat - 0.5) <= 0.1 || Math.abs(span / beat - 1) <= 0.15;
    events.push(isEven && fits ? { ...eventOf(three, first.time, span), isTriplet: true } : single(first));
    place += isEven && fits ? 3 : 1;
  }
  return events;
}

// ---------------------------------------------------------------- tokens

const DRUMS = { lowest: 35, highest: 81 };
const MELODY = { lowest: 48, highest: 84 };

/** Brings a pitch into the range in which it is written. */
function foldedPitch(pitch: number, isDrums: boolean): number {
  if (isDrums) return Math.min(DRUMS.highest, Math.max(DRUMS.lowest, pitch));
  const { lowest, highest } = MELODY;
  if (pitch < lowest) return pitch + 12 * Math.ceil((lowest - pitch) / 12);
  return pitch > highest ? pitch - 12 * Math.ceil((pitch - highest) / 12) : pitch;
}

/** One voice with rests between its events, and a dynamic mark wherever the loudness changes its name. */
export function tokensFromVoiceStream(
  events: readonly TimedEvent[],
  tempo: number,
  L_val: number,
  isDrums: boolean,
): string[] {
  const tokens: string[] = [];
  const unit = unitLength(tempo, L_val);
  let position = 0;
  let dynamic = "";
  for (const { time, duration, pitches, velocities, isTriplet } of events) {
    const start = Math.round(time / unit);
    const length = Math.max(1, Math.round(duration / unit));
    if (start > position) tokens.push(...makeRestTokens(start - position));
    position = start + length;
    if (midiABCOptions.velocityDynamics && velocities.length > 0) {
      const name = velocityToDynamic(sum(velocities) / velocities.length);
      if (name !== dynamic) tokens.push(`!${name}!`);
      dynamic = name;
    }
    const notes = pitches.map((pitch) => pitchToABC(foldedPitch(pitch, isDrums)));
    if (isTriplet && notes.length === 3) {
      const each = lengthSuffix(Math.max(1, Math.round(length / 2)));
      tokens.push(`(3${notes.map((note) => note + each).join("")}`);
    } else if (notes.length > 1) {
      const chord = notes.sort((one, other) => one.localeCompare(other)).join("");
      tokens.push(`[${chord}]${lengthSuffix(length)}`);
    } else tokens.push(...notes.flatMap((note) => makeNoteTokens(note, length)));
  }
  return tokens;
}
// ---------------------------------------------------------------- measures

const DECORATION = /^(?:!.*!|".*"|\{.*\}|\+.*\+)$/;
/** A note or rest that takes no time, such as "C0". */
const TIMELESS = /^[\^_=]?[A-Ga-gXZxz][,']*0+-?$/;

/** Cuts a voice into measures. No tie leads over a bar line. */
export function buildVoiceBody(tokens: readonly string[], mUnits: number): string[] {
  const measure = mUnits >= 1 ? Math.floor(mUnits) : Number.POSITIVE_INFINITY;
  const body: string[] = [];
  let filled = 0;
  const endMeasure = () => {
    untie(body);
    body.push("|");
    filled = 0;
  };
  const write = (music: string, units: number, isTied: boolean) => {
    const parts = decomposeDuration(units);
    for (const [index, part] of parts.entries()) {
      const tie = music !== "z" && (isTied || index < parts.length - 1) ? "-" : "";
      body.push(music + lengthSuffix(part) + tie);
    }
    filled += units;
  };
  for (const token of tokens.filter((written) => !TIMELESS.test(written))) {
    const played = parseTripletToken(token)?.totalPlayed;
    if (filled >= measure || (played && filled + played > measure)) endMeasure();
    if (played !== undefined || DECORATION.test(token)) {
      body.push(token);
      filled += played ?? 0;
      continue;
    }
    const music = token.replace(/-$/, "");
    const units = Math.max(1, parseTokenDur(music));
    const name = pitchOf(music);
    let rest = units;
    for (let room = measure - filled; rest > room; room = measure) {
      write(name, room, false);
      endMeasure();
      rest -= room;
    }
    write(name, rest, token.endsWith("-"));
  }
  if (body.at(-1) !== "|") untie(body);
  closeVoice(body);
  return body;
}

/** Takes the tie from the last token. */
function untie(tokens: string[]): void {
  tokens.push(...tokens.splice(-1).map((last) => last.replace(/-$/, "")));
}

/** A note or rest without its length; any other token as it is. */
function pitchOf(token: string): string {
  if (/^[zZxX]/.test(token)) return "z";
  return parseTokenDur(token) > 0 ? token.replace(/\d+$/, "") : token;
}

/** Folds runs of at least two measures that come again at once into repeats. */
export function compressRepeats(measures: readonly string[]): string[] {
  const folded: string[] = [];
  for (let place = 0; place < measures.length; ) {
    const length = repeatedLength(measures, place);
    const block = measures.slice(place, place + length);
    let copies = 1;
    while (length > 1 && isSame(measures, place, place + copies * length, length)) copies++;
    if (copies > 1) {
      folded.push("|:", ...block, ":|");
      for (let copy = 2; copy < copies; copy++) folded.push(...block);
    } else folded.push(...block);
    place += copies * length;
  }
  return folded;
}

/** Of the longest run that begins here and is followed by itself; 1 when there is none. */
function repeatedLength(measures: readonly string[], place: number): number {
  for (let length = Math.floor((measures.length - place) / 2); length > 1; length--) {
    if (isSame(measures, place, place + length, length)) return length;
  }
  return 1;
}

function isSame(measures: readonly string[], one: number, other: number, length: number): boolean {
  if (other + length > measures.length) return false;
  for (let index = 0; index < length; index++) {
    if (measures[one + index] !== measures[other + index]) return false;
  }
  return true;
}
