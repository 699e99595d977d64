/** When each drawn element of a tune sounds, and where the cursor stands then. Repeats are played out. */

import type { DrawnElement, DrawnRecord, DrawnSystem, TimedEvent, TimingRecord } from "./drawn-tune";
import { SAME_POSITION } from "./element-times";
import type { VoiceElement } from "./elements";
import { STEP } from "./engrave/constants";
import { log } from "./log";
import type { PlayedSign } from "./played-order";
import { type PlayedVoice, playedTogether, type TimedSpan } from "./played-together";
import { tempoIn } from "./tempo";
import type { ParsedTune } from "./tune-record";
import { partStarts } from "./whole-voices";

/** Events by millisecond. */
type EventMap = Map<number, TimedEvent>;

/**
 * What one element hands on to the next of the same voice; `setupEvents` passes it back into
 * `addElementToEvents`.
 */
interface Added {
  /** Time of the event whose tie is still open. */
  isTiedState: number | undefined;
  /** Seconds. */
  duration: number;
  /** The next element starts a measure. */
  nextIsBar: boolean;
}

/** Without a tempo the tune's own counts; a given one bends the tempo marks inside the tune, too. */
export function setTiming(this: ParsedTune, bpm?: number, measuresOfDelay = 0): TimingRecord[] {
  // Emptied first, so that an undrawn tune does not keep the timings of an earlier call.
  this.noteTimings = [];
  if (!this.engraver?.staffgroups) {
    log("setTiming cannot be called before the tune is drawn.");
    return this.noteTimings;
  }
  const written = this.getBpm();
  const tempo = bpm || written;
  // Given 240 where 120 is written, the ratio is 2 and a later mark of 60 is played at 120.
  // Without a tempo in the header the marks stay as written.
  const ratio = this.metaText.tempo ? tempo / written : 1;
  const beatsPerSecond = tempo / 60;
  const beat = this.getBeatLength();
  let delay = (this.getBeatsPerMeasure() * measuresOfDelay) / beatsPerSecond;
  // The pickup belongs to the last of the measures counted in.
  if (delay > 0) delay -= this.getPickupLength() / beat / beatsPerSecond;

  this.noteTimings = this.setupEvents(delay, beat * beatsPerSecond, tempo, ratio);
  // The last entry is the "end" one, whose time includes the delay.
  this.totalTime = (this.noteTimings.at(-1)?.milliseconds ?? 0) / 1000;
  this.totalBeats = this.totalTime * beatsPerSecond;
  return this.noteTimings;
}

/** The drawn elements of each voice in written order, tablature left out. */
export function makeVoicesArray(this: ParsedTune): DrawnRecord[][] {
  const voices: DrawnRecord[][] = [];
  // Measures are counted for each voice and go on from system to system.
  const measures: number[] = [];
  const tempos: Record<number, number> = {};
  const beat = this.getBeatLength();
  for (const system of this.engraver?.staffgroups ?? []) {
    const place = placeOf(system);
    if (!place) continue;
    for (const [number, voice] of system.voices.entries()) {
      if (voice.staff?.isTabStaff) continue;
      let measureNumber = measures[number] ?? 0;
      // A bar in front of a system's first note or rest closes no measure, so `|:C|` raises the
      // number once, not twice.
      let started = false;
      voices[number] ??= [];
      for (const elem of voice.children) {
        const { abcelem } = elem;
        if (elem.type === "tempo" && abcelem.el_type === "tempo") {
          const bpm = tempoIn(beat, abcelem, beat);
          if (bpm !== undefined) tempos[measureNumber] = bpm;
        }
        // Pushed before the number is raised, so that a bar belongs to the measure that it closes.
        voices[number].push({ ...place, measureNumber, elem });
        if (elem.type === "note" || elem.type === "rest") started = true;
        else if (elem.type === "bar" && started) measureNumber++;
      }
      measures[number] = measureNumber;
    }
  }
  // `setupEvents` reads these marks right after this call, so the voices must be collected before
  // the tempos are worked out.
  this.tempoLocations = tempos;
  // Skipped tablature leaves holes in the list. Closing them means that an index in the result
  // need not be the voice's number in its system.
  return voices.filter((voice) => voice !== undefined);
}

function placeOf({ staffs, line = 0 }: DrawnSystem) {
  const [first] = staffs;
  const last = staffs.at(-1);
  if (!first || !last) return undefined;
  const top = (first.absoluteY ?? 0) - first.top * STEP;
  return { top, height: (last.absoluteY ?? 0) - last.bottom * STEP - top, line };
}

/** `ratio` bends the tempo marks inside the tune; `_speed` follows from the tempo. */
export function setupEvents(
  this: ParsedTune,
  startingDelay: number,
  _speed: number,
  bpm: number,
  ratio = 1,
): TimingRecord[] {
  // Shared by all voices: what begins at the same rounded millisecond falls into one event.
  const events: EventMap = new Map();
  const voices = this.makeVoicesArray();
  const beat = this.getBeatLength();
  const starts = partStarts(this);
  let lastBpm = bpm;
  let end = 0;
  const played = voices.map((voice) => playedVoice(voice, starts));
  const orders = playedTogether(played);
  for (const [number, voice] of voices.entries()) {
    const tempos = temposByMeasure(voice, this.tempoLocations ?? {}, bpm, ratio);
    let time = startingDelay;
    // The first note of a voice starts a measure though no bar stands in front of it.
    let state: Pick<Added, "isTiedState" | "nextIsBar"> = { isTiedState: undefined, nextIsBar: true };
    const { times = [] } = played[number] ?? {};
    const spans = orders[number] ?? [];
    for (const [index, span] of spans.entries()) {
      let last: TimedEvent | undefined;
      if (index > 0) state.nextIsBar = true;
      for (const [offset, record] of voice.slice(span.start, span.end).entries()) {
        lastBpm = tempos[record.measureNumber] ?? bpm;
        // Only the key is rounded. `time` stays exact, so that rounding errors do not add up over
        // a long tune.
        const milliseconds = Math.round(time * 1000);
        const added = addElementToEvents(
          events,
          record.elem,
          milliseconds,
          record.top,
          record.height,
          record.line,
          record.measureNumber,
          (beat * lastBpm) / 60,
          state.isTiedState,
          state.nextIsBar,
        );
        state = added;
        const place = span.start + offset;
        // `times` covers the whole voice, while `offset` counts from the start of the span, hence
        // `place`. An element that reaches past a jump adds only its share.
        time += added.duration * shareIn(span, times[place], times[place + 1]);
        // A held note may have no event at this moment; then the earlier one stays the one to be
        // stretched to the bar.
        if (added.duration > 0) last = events.get(milliseconds) ?? last;
      }
      if (index === spans.length - 1) continue;
      // The voice may have ended before the others jump, or rest while they do.
      const spanEnd = times[span.end] ?? 0;
      const silence = span.to - Math.max(span.from, spanEnd);
      // From whole notes to seconds: a quarter of silence at 120 quarter beats a minute is 0.25 *
      // 60 / (0.25 * 120) = 0.5. Without it this voice would fall ahead of the others after the
      // jump.
      if (silence > 0) time += (silence * 60) / (beat * lastBpm);
      // Where playing jumps away, the cursor runs up to the bar line.
      const jump = voice[span.end - 1];
      // A voice whose rest lasts beyond the jump is left out, as its last bar is not the one that
      // the playing jumps from.
      if (last && jump && spanEnd <= span.to + SAME_POSITION) last.endX = jump.elem.x;
    }
    end = Math.max(end, Math.round(time * 1000));
  }
  // The map holds the events in the order of the voices, not of time. The "end" entry is added
  // afterwards, so that no cursor is measured against it.
  const sorted = [...events.values()].sort((one, other) => one.milliseconds - other.milliseconds);
  endCursors(sorted, this.engraver?.staffgroups ?? []);
  const timings: TimingRecord[] = [...sorted, { type: "end", milliseconds: end }];
  this.addUsefulCallbackInfo(timings, lastBpm);
  return timings;
}

/** The tempo in force in each measure, so that a repeat goes back to it. */
function temposByMeasure(
  voice: readonly DrawnRecord[],
  marks: Record<number, number>,
  bpm: number,
  ratio: number,
): number[] {
  // With 120 at the start and a mark of 60 in measure 1, three measures give 120, 60, 60. A repeat
  // to measure 0 then finds 120 again, which a running value would have lost.
  const tempos: number[] = [];
  const last = voice.at(-1)?.measureNumber ?? 0;
  for (let measure = 0; measure <= last; measure++) {
    const mark = marks[measure];
    tempos.push(mark === undefined ? (tempos.at(-1) ?? bpm) : mark * ratio);
  }
  return tempos;
}

function playedVoice(voice: readonly DrawnRecord[], partStarts: ReadonlySet<object>): PlayedVoice {
  // One entry more than there are elements: element `n` lasts from `times[n]` to `times[n + 1]`,
  // in whole notes. The quarters and bar of `C|D` give 0, 0.25, 0.25, 0.5.
  const times = [0];
  for (const { elem } of voice) times.push((times.at(-1) ?? 0) + lengthOf(elem));
  const isRest = (place: number) => {
    const element = voice[place]?.elem.abcelem;
    return element?.el_type === "note" && element.rest !== undefined;
  };
  return { signs: signsOf(voice, partStarts), times, isRest };
}

/** How much of an element a stretch plays: another voice may jump while this one rests. */
function shareIn({ from, to }: TimedSpan, start = 0, end = start): number {
  // A rest from 0.25 to 0.75 in a stretch that ends at 0.5 gives (0.5 - 0.25) / 0.5, one half. An
  // element without length gives 1, which avoids dividing by zero.
  return end > start ? (Math.min(end, to) - Math.max(start, from)) / (end - start) : 1;
}

function signsOf(voice: readonly DrawnRecord[], partStarts: ReadonlySet<object>): PlayedSign[] {
  const signs: PlayedSign[] = [];
  let afterNote = false;
  for (const [index, { elem }] of voice.entries()) {
    // A part begins at its element, but a bar's sign points behind the bar. `afterNote` tells
    // whether a note or rest has come since the last bar.
    if (partStarts.has(elem.abcelem)) signs.push({ type: "part", at: index, afterNote });
    if (elem.abcelem.el_type === "bar") {
      const { type, startEnding } = elem.abcelem;
      signs.push({ type, startEnding, at: index + 1, afterNote });
      afterNote = false;
    } else if (elem.type === "note" || elem.type === "rest") {
      afterNote = true;
    }
  }
  return signs;
}

/** Adds what a drawn element starts at `milliseconds`; a note tied to an earlier one joins that one's event. */
export function addElementToEvents(
  events: EventMap,
  element: DrawnElement,
  milliseconds: number,
  top: number,
  height: number,
  line: number,
  measureNumber: number,
  wholeNotesPerSecond: number,
  isTiedState: number | undefined,
  nextIsBar: boolean,
): Added {
  if (element.hint) return { isTiedState: undefined, duration: 0, nextIsBar: false };
  const source = element.abcelem;
  const length = lengthOf(element);
  // Things without length leave an open tie alone, so that it reaches over a bar line, and keep a
  // measure start waiting for the next note.
  if (!(length > 0)) return { isTiedState, duration: 0, nextIsBar: nextIsBar || element.type === "bar" };

  const drawn = (element.elemset ?? []).filter(Boolean);
  const tiedTo = isTiedState !== undefined && isHeld(source) ? events.get(isTiedState) : undefined;
  const place = { milliseconds, top, height, line, measureNumber };
  let tie: number | undefined;
  if (tiedTo) {
    tiedTo.elements.push(drawn);
    // The measure still needs its event, though nothing new sounds; it gets no `left`, and so no
    // cursor of its own.
    if (nextIsBar) eventAt(events, place).measureStart = true;
    // The time of the first note is handed on, so that a chain of ties gathers in one event.
    if (element.startTie) tie = isTiedState;
  } else {
    const event = eventAt(events, place);
    addSource(event, element, source);
    event.elements.push(drawn);
    if (nextIsBar) event.measureStart = true;
    if (element.startTie) tie = milliseconds;
  }
  // A quarter at 0.5 whole notes a second lasts 0.25 / 0.5 = 0.5 seconds.
  return { isTiedState: tie, duration: length / wholeNotesPerSecond, nextIsBar: false };
}

/** Whole notes. */
function lengthOf({ hint, abcelem, durationClass, duration }: DrawnElement): number {
  const isSpacer = abcelem.el_type === "note" && abcelem.rest?.type === "spacer";
  return hint || isSpacer ? 0 : durationClass || duration;
}

/** Are all its notes tied to earlier ones? A new one among them begins to sound. */
function isHeld(source: DrawnElement["abcelem"]): boolean {
  // The length is tested because `every` is true for an empty list.
  if (source.el_type !== "note" || !source.pitches?.length) return false;
  return source.pitches.every(({ endTie }) => endTie);
}

type Place = Pick<TimedEvent, "milliseconds" | "top" | "height" | "line" | "measureNumber">;

function eventAt(events: EventMap, place: Place): TimedEvent {
  // The first voice to reach a moment decides the event's system and measure; later ones only add
  // to it.
  let event = events.get(place.milliseconds);
  if (!event) {
    event = {
      type: "event",
      ...place,
      width: 0,
      elements: [],
      startCharArray: [],
      endCharArray: [],
      midiPitches: [],
    };
    events.set(place.milliseconds, event);
  }
  return event;
}

function addSource(event: TimedEvent, element: DrawnElement, source: VoiceElement | object): void {
  // The width is that of the first element placed here, while `left` moves to the leftmost one.
  if (event.left === undefined) event.width = element.w;
  event.left = Math.min(event.left ?? element.x, element.x);
  if (!("el_type" in source) || source.el_type !== "note") return;
  const { startChar, endChar, midiPitches, midiGraceNotePitches } = source;
  if (startChar !== undefined && endChar !== undefined) {
    // The single range keeps the first note's characters; the arrays collect those of each note.
    event.startChar ??= startChar;
    event.endChar ??= endChar;
    event.startCharArray.push(startChar);
    event.endCharArray.push(endChar);
  }
  if (midiPitches) event.midiPitches.push(...midiPitches);
  if (midiGraceNotePitches) {
    event.midiGraceNotePitches = [...(event.midiGraceNotePitches ?? []), ...midiGraceNotePitches];
  }
}

/** The cursor of an event runs to the next one, or to the end of its system. */
function endCursors(events: readonly TimedEvent[], systems: readonly DrawnSystem[]): void {
  const widths = new Map(systems.map((system) => [system.line ?? 0, system.w]));
  let next: TimedEvent | undefined;
  // Walked backwards, so that the following event with a place is already known.
  for (const event of [...events].reverse()) {
    if (event.left === undefined) continue;
    const isSameSystem = next?.left !== undefined && next.top === event.top;
    const end = (isSameSystem ? next?.left : widths.get(event.line)) ?? event.left;
    // An end set at a jump stays unless the next event stands between: with `left` 30 and a bar at
    // 40, a next event at 35 shortens the cursor, but one at 10, after a repeat, does not.
    if (event.endX === undefined || (end > event.left && end < event.endX)) event.endX = end;
    next = event;
  }
}

export function addUsefulCallbackInfo(this: ParsedTune, timings: TimingRecord[], bpm: number): void {
  const millisecondsPerMeasure = this.millisecondsPerMeasure(bpm);
  // The "end" entry gets the value too, and all share one tempo, whatever marks stand inside the
  // tune.
  for (const timing of timings) timing.millisecondsPerMeasure = millisecondsPerMeasure;
}
