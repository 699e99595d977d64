/** Keeps the accidentals apart that several voices of a staff write at the same time. */
import type { RelativeElement, ScoreElement } from "../elements/element";
import type { VoiceColumn } from "../elements/system";

/** Steps that two accidentals need when they stand over one another. */
const CLEARANCE = 6;

/** Times that are equal in music may differ in their last digits. */
const TICKS = 1e6;

/** The first element of each time keeps the room on the left for all, since it alone knows the signs in front. */
export function shareAccidentalRoom(voices: readonly VoiceColumn[]): void {
  if (voices.length < 2) return;
  const firstAt = new Map<number, ScoreElement>();
  for (const { children } of voices) {
    let time = 0;
    for (const element of children) {
      const tick = Math.round(time * TICKS);
      time += element.duration;
      if (!element.duration) continue;
      const first = firstAt.get(tick);
      if (first) {
        separate(element, first);
        first.extraw = Math.min(first.extraw, element.extraw);
      } else firstAt.set(tick, element);
    }
  }
}

function separate(element: ScoreElement, first: ScoreElement): void {
  const taken = accidentalsOf(first);
  const own = accidentalsOf(element);
  if (!own.some((sign) => taken.some((other) => overlap(sign, other)))) return;
  const room = Math.max(...taken.map(({ dx }) => -dx));
  for (const sign of own) {
    sign.dx -= room;
    element.extraw = Math.min(element.extraw, sign.dx);
  }
}

function accidentalsOf({ extra }: ScoreElement): RelativeElement[] {
  return extra.filter(({ c, scalex }) => c?.startsWith("accidentals.") && scalex === 1);
}

/** In unison the voices share the sign as they share the head. */
function overlap(a: RelativeElement, b: RelativeElement): boolean {
  const distance = Math.abs((a.pitch ?? 0) - (b.pitch ?? 0));
  return distance < CLEARANCE && !(distance === 0 && a.c === b.c);
}
