/** Moves a cursor box over a drawn score while its time goes by, and hides the measures that were played. */
import type { TimedEvent } from "../drawn-tune";
import type { ParsedTune } from "../tune-record";
import { TimingCallbacks } from "./timing-callbacks";

export interface AnimationOptions {
  showCursor?: boolean;
  bpm?: number;
  /** Hide each measure when it starts. */
  hideCurrentMeasure?: boolean;
  /** Hide each measure when the next one starts. */
  hideFinishedMeasures?: boolean;
}

let timer: TimingCallbacks | undefined;

function cursorOn(paper: HTMLElement): HTMLElement {
  const existing = paper.querySelector<HTMLElement>(".ravix-cursor");
  if (existing) return existing;
  const cursor = document.createElement("div");
  cursor.className = "ravix-cursor cursor";
  cursor.style.position = "absolute";
  paper.append(cursor);
  paper.style.position = "relative";
  return cursor;
}

function hideMeasure(paper: Element, { line, measureNumber }: TimedEvent): void {
  // Events count the measures of the tune, as "mm" does; "m" begins anew on each line.
  const drawn = paper.querySelectorAll<SVGElement>(`.ravix-l${line}.ravix-mm${measureNumber}`);
  for (const element of drawn) {
    if (!element.classList.contains("ravix-bar")) element.style.display = "none";
  }
}

function moveCursor(cursor: HTMLElement, { left, top, width, height }: TimedEvent): void {
  const place = { left, top, width, height };
  for (const [side, pixels] of Object.entries(place)) {
    if (pixels !== undefined) cursor.style.setProperty(side, `${pixels}px`);
  }
}

/** One animation runs at a time: a new one ends the old. */
export function startAnimation(paper: HTMLElement, tune: ParsedTune, options: AnimationOptions): void {
  stopAnimation();
  const cursor = options.showCursor ? cursorOn(paper) : undefined;
  let started: TimedEvent | undefined;
  const eventCallback = (event?: TimedEvent): void => {
    if (!event) {
      stopAnimation();
      return;
    }
    if (event.measureStart) {
      if (options.hideCurrentMeasure) hideMeasure(paper, event);
      else if (options.hideFinishedMeasures) {
        if (started) hideMeasure(paper, started);
        started = event;
      }
    }
    if (cursor) moveCursor(cursor, event);
  };
  timer = new TimingCallbacks(tune, { ...(options.bpm && { qpm: options.bpm }), eventCallback });
  timer.start();
}

export function pauseAnimation(pause: boolean): void {
  if (pause) timer?.pause();
  else timer?.start();
}

export function stopAnimation(): void {
  timer?.stop();
  timer = undefined;
}
