/** Settles what several voices of a staff write at the same time: notes, accidentals and rests make way, signs are shared. */
import { BOTTOM_LINE, TOP_LINE } from "../constants";
import {
  accidentalsOf,
  highestHead,
  lowestHead,
  RelativeElement,
  type ScoreElement,
} from "../elements/element";
import type { VoiceColumn } from "../elements/system";
import { GlyphTable } from "../glyphs/table";
import type { SharedStems } from "./shared-stems";
import { setSideBySide } from "./side-by-side";

/** Steps that two accidentals need when they stand over one another. */
const CLEARANCE = 6;
/** Steps from the middle of a note head to a rest. */
const REST_CLEARANCE = 1.5;

/** Times that are equal in music may differ in their last digits. */
const TICKS = 1e6;

/** The elements of several voices that begin together, the first voice's first. */
interface Moment {
  tick: number;
  parts: { voice: VoiceColumn; element: ScoreElement }[];
}

export function partVoices(voices: readonly VoiceColumn[], sharedStems: SharedStems): void {
  if (voices.length < 2) return;
  shareSigns(voices);
  const moments = momentsOf(voices);
  for (const [place, { parts }] of moments.entries()) {
    setSideBySide(
      parts.map(({ element }) => element).filter(({ type }) => type === "note"),
      sharedStems,
    );
    shareAccidentalRoom(parts);
    for (const { voice, element } of parts)
      if (element.type === "rest") clearRest(voice, element, notesBeside(element, moments, place));
  }
}

/** The notes of other voices that a rest may touch. A whole rest stands in the middle of its measure. */
function notesBeside(rest: ScoreElement, moments: readonly Moment[], place: number): ScoreElement[] {
  const isWhole = rest.abcelem.el_type === "note" && rest.abcelem.rest?.type === "whole";
  const end = (moments[place]?.tick ?? 0) + (isWhole ? Math.round(rest.duration * TICKS) : 1);
  const notes: ScoreElement[] = [];
  for (let later = place; (moments[later]?.tick ?? end) < end; later++)
    for (const { element } of moments[later]?.parts ?? []) if (element.type === "note") notes.push(element);
  return notes;
}

function* ticksOf({ children }: VoiceColumn): Iterable<[tick: number, element: ScoreElement]> {
  let time = 0;
  for (const element of children) {
    yield [Math.round(time * TICKS), element];
    time += element.duration;
  }
}

function momentsOf(voices: readonly VoiceColumn[]): Moment[] {
  const moments = new Map<number, Moment>();
  for (const voice of voices) {
    for (const [tick, element] of ticksOf(voice)) {
      if (!element.duration) continue;
      const moment = moments.get(tick) ?? { tick, parts: [] };
      moment.parts.push({ voice, element });
      moments.set(tick, moment);
    }
  }
  return [...moments.values()].sort((a, b) => a.tick - b.tick);
}

/** A new clef, key or meter that several voices write is drawn once, and keeps its room in all of them. */
function shareSigns(voices: readonly VoiceColumn[]): void {
  const shown = new Set<string>();
  for (const voice of voices) {
    for (const [tick, element] of ticksOf(voice)) {
      if (!element.type.startsWith("staff-extra")) continue;
      const sign = `${element.type} ${tick}`;
      element.invisible = shown.has(sign);
      shown.add(sign);
    }
  }
}

/** The first element keeps the room on the left for all, since it alone knows the signs in front. */
function shareAccidentalRoom([first, ...others]: Moment["parts"]): void {
  if (!first) return;
  for (const { element } of others) {
    separate(element, first.element);
    first.element.extraw = Math.min(first.element.extraw, element.extraw);
  }
}

function separate(element: ScoreElement, first: ScoreElement): void {
  const taken = accidentalsOf(first);
  // Those at a head that stands aside are out of the way.
  const own = accidentalsOf(element).filter(({ dx }) => dx < 0);
  if (!own.some((sign) => taken.some((other) => overlap(sign, other)))) return;
  const room = Math.max(...taken.map(({ dx }) => -dx));
  for (const sign of own) {
    sign.dx -= room;
    element.extraw = Math.min(element.extraw, sign.dx);
  }
}

/** In unison the voices share the sign as they share the head. */
function overlap(a: RelativeElement, b: RelativeElement): boolean {
  const distance = Math.abs((a.pitch ?? 0) - (b.pitch ?? 0));
  return distance < CLEARANCE && !(distance === 0 && a.c === b.c);
}

/** Moves a rest outward, from space to space, until the notes of the other voices leave it free. */
function clearRest(voice: VoiceColumn, rest: ScoreElement, notes: readonly ScoreElement[]): void {
  const [sign] = rest.heads;
  if (!sign?.c || sign.top === undefined || sign.bottom === undefined) return;
  const side = voice.voicenumber === 0 ? 1 : -1;
  const heads = notes.map((note) => (side > 0 ? highestHead(note) : lowestHead(note))?.pitch ?? 0);
  const drawn = GlyphTable.getYCorr(sign.c);
  const inner = (side > 0 ? sign.bottom : sign.top) + drawn;
  const overlap = Math.max(0, ...heads.map((pitch) => side * (pitch - inner) + REST_CLEARANCE));
  if (overlap === 0) return;
  rest.rise(side * 2 * Math.ceil(overlap / 2));
  addRestLine(rest, sign);
  voice.adjustRange(rest);
}

/** Off the staff, only a line of its own tells a whole rest, which hangs from it, from a half one, which lies on it. */
function addRestLine(rest: ScoreElement, { c, dx, w, pitch = 0 }: RelativeElement): void {
  if (c !== "rests.whole" && c !== "rests.half") return;
  const line = pitch + GlyphTable.getYCorr(c);
  if (line >= BOTTOM_LINE && line <= TOP_LINE) return;
  rest.addFixed(new RelativeElement(null, dx - 3, w + 6, line, { type: "ledger" }));
}
