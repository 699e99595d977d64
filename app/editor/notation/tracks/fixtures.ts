/** Tracks as short texts, one for each event, so that tests read like music. */
import { parseOnly } from "../parse";
import type { ParsedTune } from "../tune-record";
import type { AudioOptions } from "./options";
import type { TrackEvent } from "./track";

/** In 4/4 at 120 quarter notes a minute, unless `abc` says otherwise. */
export function tuneFrom(abc: string): ParsedTune {
  const [tune] = parseOnly(`X:1\nM:4/4\nL:1/4\nQ:1/4=120\n${abc}\n`);
  if (!tune) throw new Error("No tune");
  return tune;
}

export const tracksOf = (abc: string, options?: AudioOptions): string[][] =>
  tuneFrom(abc)
    .setUpAudio(options)
    .tracks.map((track) => track.map(eventText));

/** The notes of the first voice. */
export const notesOf = (abc: string, options?: AudioOptions): string[] =>
  (tracksOf(abc, options)[0] ?? []).slice(1);

/** Start, pitch, duration and velocity: "0 66 0.25 v105". */
export function eventText(event: TrackEvent): string {
  if (event.cmd === "program") return `program ${event.instrument} on ${event.channel}`;
  if (event.cmd === "text") return `name ${event.text}`;
  const { start, pitch, duration, volume, cents, gap, instrument } = event;
  const marks = [cents && `${cents}c`, gap && `gap${gap}`, instrument && `p${instrument}`].filter(Boolean);
  return [start, pitch, duration, `v${volume}`, ...marks].join(" ");
}
