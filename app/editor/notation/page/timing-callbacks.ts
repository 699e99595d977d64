/** Walks the timings of a drawn tune by the page's clock and tells of beats, notes and line ends as they go by. */
import type { TimedEvent, TimingRecord } from "../drawn-tune";
import type { ParsedTune } from "../tune-record";

/** The end of a system: where the cursor leaves it, and when. */
export interface LineEnd {
  measureNumber: number;
  /**
   * The time of the first event with a new `top`, less `lineEndAnticipation`: 1000 with 100 gives
   * 900. For an event at 0 it becomes negative.
   */
  milliseconds: number;
  top: number;
  bottom: number;
}

export interface CursorPosition {
  top?: number;
  height?: number;
  /** Absent before the first note. */
  left?: number;
}

export interface BeatDetails {
  timestamp: number;
  startTime: number;
  /** The event that sounds, and how far it has gone. */
  ev?: TimedEvent;
  /**
   * This and the following fields are set together with `ev`, when the cursor stands between a
   * told event and a next entry.
   */
  endMs?: number;
  offMs?: number;
  offPx?: number;
  gapMs?: number;
  gapPx?: number;
}

export interface LineEndInfo {
  line: number;
  endTimings: readonly LineEnd[];
  /**
   * Given when the line end comes by in a frame, absent when `setProgress` tells it.
   */
  currentTime?: number;
}

export interface TimingCallbackOptions {
  qpm?: number | string;
  extraMeasuresAtBeginning?: number | string;
  lineEndAnticipation?: number | string;
  beatSubdivisions?: number | string;
  beatCallback?(
    beat: number,
    totalBeats: number,
    totalTime: number,
    position: CursorPosition,
    details: BeatDetails,
  ): void;
  /** Called without an event at the end; the answer "continue", also a promised one, keeps the timer running. */
  eventCallback?(event?: TimedEvent): unknown;
  lineEndCallback?(lineEnd: LineEnd, event: TimingRecord | undefined, info: LineEndInfo): void;
}

export type ProgressUnits = "seconds" | "beats" | "percent";

/** One frame: what is due by the next one is told now. */
const LOOK_AHEAD = 16;
/** Keeps time where the page gives no animation frames, as in a hidden window. */
const JOGGER_INTERVAL = 60;

/**
 * Reads a leading whole number: "90.7" gives 90. Zero, an empty value and words all give the
 * fallback.
 */
const whole = (value: number | string | undefined, fallback: number) =>
  Number.parseInt(String(value ?? ""), 10) || fallback;
const within = (value: number, end: number) => Math.min(Math.max(value, 0), end);

/**
 * A frame or the jogger calls `doTiming`, which compares the clock with `startTime` and tells what
 * has become due. Three indexes mark the next event, line end and beat. A jump changes
 * `startTime`, and that is how a running step notices that a callback moved the place.
 */
export class TimingCallbacks {
  qpm: number;
  readonly extraMeasuresAtBeginning: number;
  readonly lineEndAnticipation: number;
  readonly beatSubdivisions: number;
  readonly beatCallback: TimingCallbackOptions["beatCallback"];
  readonly eventCallback: TimingCallbackOptions["eventCallback"];
  readonly lineEndCallback: TimingCallbackOptions["lineEndCallback"];

  noteTimings: TimingRecord[] = [];
  lineEndTimings: LineEnd[] = [];
  millisecondsPerBeat = 0;
  /** The end of the tune in milliseconds; absent without timings. */
  lastMoment: number | undefined;
  /**
   * Counted in subdivisions, as are `currentBeat` and `millisecondsPerBeat`: 2000 ms at 120 with
   * two subdivisions makes 8 steps of 250 ms.
   */
  totalBeats = 0;

  /** Where on the clock the tune began. */
  startTime: number | undefined;
  currentTime = 0;
  currentBeat = 0;
  /**
   * The next entry to tell; the one before it is the event that sounds.
   */
  currentEvent = 0;
  currentLine = 0;
  isRunning = false;
  isPaused = false;
  pausedPercent: number | undefined;
  lastTimestamp: number | undefined;
  joggerTimer: ReturnType<typeof setTimeout> | undefined;
  #frame: number | undefined;
  /**
   * Keeps the end from being told again by the frames that follow it; `reset` and `setProgress`
   * clear it.
   */
  #endTold = false;

  constructor(tune: ParsedTune, options: TimingCallbackOptions = {}) {
    // A missing or zero tempo is replaced by the tune's own.
    this.qpm = whole(options.qpm, 0) || tune.getBpm();
    this.extraMeasuresAtBeginning = whole(options.extraMeasuresAtBeginning, 0);
    this.lineEndAnticipation = whole(options.lineEndAnticipation, 0);
    this.beatSubdivisions = whole(options.beatSubdivisions, 1);
    this.beatCallback = options.beatCallback;
    this.eventCallback = options.eventCallback;
    this.lineEndCallback = options.lineEndCallback;
    // Comes last because it reads the tempo, the subdivisions and `lineEndCallback` set above.
    this.replaceTarget(tune);
  }

  /**
   * Leaves the timer stopped at the beginning of the new tune, so `start` has to be called again.
   */
  replaceTarget(tune: ParsedTune): void {
    this.#cancelTimers();
    this.noteTimings = tune.setTiming(this.qpm, this.extraMeasuresAtBeginning);
    this.lineEndTimings = this.lineEndCallback ? this.#findLineEnds() : [];
    this.isRunning = false;
    this.isPaused = false;
    this.reset();
    // Takes the last entry as the end, which relies on the timings being in order of time.
    this.lastMoment = this.noteTimings.at(-1)?.milliseconds;
    this.millisecondsPerBeat = 1000 / (this.qpm / 60) / this.beatSubdivisions;
    this.totalBeats = Math.round((this.lastMoment ?? 0) / this.millisecondsPerBeat);
  }

  #findLineEnds(): LineEnd[] {
    const ends: LineEnd[] = [];
    let lastTop: number | undefined;
    for (const event of this.noteTimings) {
      // A change of `top` marks a new system, so the first event of each gives one entry.
      if (event.type === "end" || event.top === lastTop) continue;
      const { measureNumber, top, height } = event;
      const milliseconds = event.milliseconds - this.lineEndAnticipation;
      ends.push({ measureNumber, milliseconds, top, bottom: top + height });
      lastTop = top;
    }
    return ends;
  }

  /** Without a position it goes on where it was paused. */
  start(position?: number, units?: ProgressUnits): void {
    if (this.lastMoment === undefined) return;
    // Read before it is cleared below, as it is the place to go on from.
    const paused = this.pausedPercent;
    // Must be set before `setProgress`, which on a stopped timer would record a paused place and
    // arm no jogger.
    this.isRunning = true;
    this.isPaused = false;
    this.pausedPercent = undefined;
    // Zero is falsy and has its own branch: `reset` leaves `startTime` open, and the first frame
    // sets it, so nothing is told at once as it is after a jump.
    if (position) this.setProgress(position, units);
    else if (position === 0) this.reset();
    else if (paused !== undefined) this.setProgress(paused);
    this.#requestFrame();
    this.#armJogger();
  }

  pause(): void {
    if (this.lastMoment === undefined || !this.isRunning) return;
    // Taken from the clock and not from `currentTime`, which runs ahead by `LOOK_AHEAD`.
    const elapsed = this.startTime === undefined ? 0 : performance.now() - this.startTime;
    this.pausedPercent = this.lastMoment > 0 ? within(elapsed / this.lastMoment, 1) : 0;
    this.isPaused = true;
    this.isRunning = false;
    this.#cancelTimers();
  }

  reset(): void {
    this.currentBeat = 0;
    this.currentEvent = 0;
    this.currentLine = 0;
    this.currentTime = 0;
    this.startTime = undefined;
    this.pausedPercent = undefined;
    this.lastTimestamp = undefined;
    this.#endTold = false;
  }

  stop(): void {
    // `pause` has to come first, because it records a paused place that `reset` then clears; the
    // next `start` begins at the front.
    this.pause();
    this.reset();
  }

  /** Without units the position is a fraction of the tune. */
  setProgress(position: number, units: ProgressUnits = "percent"): void {
    if (this.lastMoment === undefined) return;
    if (units === "seconds") this.currentTime = within(position * 1000, this.lastMoment);
    else if (units === "beats") {
      // `millisecondsPerBeat` is the length of a subdivision, so it is multiplied back: 3 beats at
      // 120 are 1500 ms with any subdivision.
      const milliseconds = position * this.millisecondsPerBeat * this.beatSubdivisions;
      this.currentTime = within(milliseconds, this.lastMoment);
    } else this.currentTime = within(position, 1) * this.lastMoment;

    // A copy, because the callbacks below may move `currentTime`.
    const reached = this.currentTime;
    if (!this.isRunning) this.pausedPercent = this.lastMoment > 0 ? reached / this.lastMoment : 0;
    const now = performance.now();
    // Sets the start back so that the clock minus `startTime` equals the place reached.
    this.startTime = now - reached;
    this.#endTold = false;
    this.currentEvent = indexFrom(this.noteTimings, (event) => event.milliseconds >= reached);
    this.currentLine = indexFrom(
      this.lineEndTimings,
      (end) => end.milliseconds + this.lineEndAnticipation >= reached,
    );
    const beat = Math.floor(reached / this.millisecondsPerBeat);
    // 1000 ms at 500 a beat gives beat 2; `#tellBeat` tells it and moves on to 3. A jump within
    // the same beat tells none.
    if (beat !== this.currentBeat) {
      this.currentBeat = beat;
      this.#tellBeat(now);
    }
    const event = this.noteTimings[this.currentEvent];
    if (event?.type === "event") this.eventCallback?.(event);
    const lineEnd = this.lineEndTimings[this.currentLine];
    if (lineEnd) {
      this.lineEndCallback?.(lineEnd, event, { line: this.currentLine, endTimings: this.lineEndTimings });
    }
    if (this.isRunning) this.#armJogger();
  }

  currentMillisecond(): number {
    return this.currentTime;
  }

  /** One frame, at a time of the page's clock. */
  doTiming(timestamp: number): void {
    // A frame and the jogger may bring the same time; the second one has nothing to add.
    if (timestamp === this.lastTimestamp) return;
    this.lastTimestamp = timestamp;
    // The first step after a reset makes its own time the beginning of the tune.
    this.startTime ??= timestamp;
    if (!this.isRunning || this.isPaused || this.lastMoment === undefined) return;

    this.currentTime = timestamp - this.startTime + LOOK_AHEAD;
    // Events go first, since the line end and the cursor both look at the entry before
    // `currentEvent`.
    this.#tellEvents(timestamp);
    this.#tellLineEnd();
    // A callback may have paused or stopped the timer.
    if (!this.isRunning) return;
    if (this.currentTime < this.lastMoment) {
      // Requested before the beat is told, so that a `pause` inside the callback can cancel the
      // frame.
      this.#requestFrame();
      // At most one beat is told per step; beats missed during a delay follow one by one.
      if (this.currentBeat * this.millisecondsPerBeat < this.currentTime) this.#tellBeat(timestamp);
      return;
    }
    // Beats still owed at the end are told one per step, up to and including `totalBeats`. With
    // four beats that is number 4, at the closing moment.
    if (this.beatCallback && this.currentBeat <= this.totalBeats) {
      this.#tellBeat(timestamp);
      this.#requestFrame();
    }
    if (!this.#endTold) void this.#tellEnd();
  }

  #tellEvents(timestamp: number): void {
    // Tells everything that is due, so several events may follow at once after a delay. One
    // exactly at `currentTime` waits for the next step.
    for (;;) {
      const event = this.noteTimings[this.currentEvent];
      if (!event || event.milliseconds >= this.currentTime) return;
      // Moved on before the callback, so that an index set by `setProgress` inside it is not
      // counted up afterwards.
      this.currentEvent += 1;
      if (event.type !== "event") continue;
      const began = this.startTime;
      this.eventCallback?.(event);
      // The callback may have moved to another place.
      if (this.startTime !== began) this.currentTime = timestamp - (this.startTime ?? timestamp);
    }
  }

  #tellLineEnd(): void {
    const lineEnd = this.lineEndTimings[this.currentLine];
    const next = this.noteTimings[this.currentEvent];
    if (!lineEnd || !next || lineEnd.milliseconds >= this.currentTime) return;
    // Normally the event just told, as the loop before has passed all that were due. It is
    // undefined when none has been told yet.
    const event = next.milliseconds === this.currentTime ? next : this.noteTimings[this.currentEvent - 1];
    const { currentTime, lineEndTimings } = this;
    this.lineEndCallback?.(lineEnd, event, {
      line: this.currentLine,
      endTimings: lineEndTimings,
      currentTime,
    });
    this.currentLine += 1;
  }

  async #tellEnd(): Promise<void> {
    // Set before the wait, since frames go on while a promised answer is open.
    this.#endTold = true;
    let answer: unknown;
    try {
      answer = await this.eventCallback?.();
    } finally {
      // No callback, another answer or a failure stops the timer; only "continue" leaves it
      // running.
      if (answer !== "continue") this.stop();
    }
  }

  #tellBeat(timestamp: number): void {
    const { position, details } = this.#cursorAt(timestamp);
    const began = this.startTime;
    // The callback hears beats with fractions: step 3 at two subdivisions is beat 1.5.
    const beat = this.currentBeat / this.beatSubdivisions;
    const beats = this.totalBeats / this.beatSubdivisions;
    this.beatCallback?.(beat, beats, this.lastMoment ?? 0, position, details);
    // After a jump `currentBeat` already fits the new place, so only the time is worked out again.
    if (this.startTime === began) this.currentBeat += 1;
    else this.currentTime = timestamp - (this.startTime ?? timestamp);
  }

  /** Between two events the cursor moves evenly. */
  #cursorAt(timestamp: number): { position: CursorPosition; details: BeatDetails } {
    const startTime = this.startTime ?? timestamp;
    const details = { timestamp, startTime };
    // Events without a `left` give the cursor no place and are passed over; the end counts as a
    // limit to move towards.
    const isShown = (event: TimingRecord) => event.type === "end" || event.left !== undefined;
    const next = this.noteTimings.slice(this.currentEvent).find(isShown);
    const ev = this.noteTimings.slice(0, this.currentEvent).findLast(isShown);
    if (!next) return { position: {}, details };
    // Before the first placed event only the height of the coming line is known, so `left` is
    // absent.
    if (ev?.type !== "event" || ev.left === undefined) {
      return { position: next.type === "event" ? { top: next.top, height: next.height } : {}, details };
    }
    // An event is told up to 16 ms early, when its own time is still ahead; the difference then
    // counts as 0.
    const offMs = Math.max(0, timestamp - startTime - ev.milliseconds);
    const gapMs = next.milliseconds - ev.milliseconds;
    const gapPx = (ev.endX ?? ev.left) - ev.left;
    // Halfway through 500 ms with 100 to go gives 250 * 100 / 500 = 50. Entries at the same time
    // would divide by zero and give no offset.
    const offPx = gapMs > 0 ? (offMs * gapPx) / gapMs : 0;
    return {
      position: { top: ev.top, height: ev.height, left: ev.left + offPx },
      details: { ...details, ev, endMs: next.milliseconds, offMs, offPx, gapMs, gapPx },
    };
  }

  #requestFrame(): void {
    // Workers and plain runtimes have no frames; the jogger keeps time there.
    if (this.#frame !== undefined || typeof requestAnimationFrame !== "function") return;
    this.#frame = requestAnimationFrame((timestamp) => {
      // Cleared first, or the request made inside `doTiming` would find a frame still pending and
      // do nothing.
      this.#frame = undefined;
      this.doTiming(timestamp);
    });
  }

  #armJogger(): void {
    if (this.joggerTimer !== undefined) return;
    this.joggerTimer = setTimeout(() => {
      this.joggerTimer = undefined;
      if (!this.isRunning) return;
      // Armed again before the step, so that a `pause` from a callback cancels the new timer too.
      this.#armJogger();
      this.doTiming(performance.now());
    }, JOGGER_INTERVAL);
  }

  #cancelTimers(): void {
    if (this.joggerTimer !== undefined) clearTimeout(this.joggerTimer);
    if (this.#frame !== undefined) cancelAnimationFrame(this.#frame);
    this.joggerTimer = undefined;
    this.#frame = undefined;
  }
}

/** Behind the list when no entry fits. */
function indexFrom<Entry>(list: readonly Entry[], fits: (entry: Entry) => boolean): number {
  const index = list.findIndex(fits);
  // The list's length reads as "nothing left", whereas -1 would make `slice` in `#cursorAt` start
  // at the last entry.
  return index < 0 ? list.length : index;
}
