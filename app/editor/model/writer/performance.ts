/** Gives played music the notation that a copyist would: voices, bars, letters, and ties that show the beats. */

import { Refusal } from "../../languages/refusal";
import { barLinesOf, MOST_MEASURES } from "../from-abc/measures";
import { barLength, meterAt, metersOf, withoutPickup } from "../meters";
import type { MeterEntry, NotatedModel, NotatedNote, NotatedTrack } from "../model-types";
import { firstIndex } from "../planner/timeline";
import { type Beats, SAME_BEAT } from "../units";
import { beatLength, type Span } from "./beat-pieces";
import { meantSpans } from "./breaths";
import { checkCells, keyOf, type WriterOptions } from "./header";
import { type Lane, type LaneChord, lanesOf } from "./lanes";
import { spelled } from "./letters";
import { meantBeat, playingOf } from "./moments";
import { type Layout, restsOf, writeChords } from "./written-chords";

/**
 * Spells the notes, deals them to voices, fixes the span of each chord, and only then lays out the
 * bars, which must reach the last span. In the result every voice is a track of its own.
 */
export function notatePerformance(model: NotatedModel, options: WriterOptions): NotatedModel {
  // A key from the options replaces only the opening one; later changes in the model still apply.
  const keys = [
    { beat: 0, key: keyOf(model, options) },
    ...(model.keyMap ?? []).filter(({ beat }) => beat > 0),
  ];
  // What was written has the lengths that it needs.
  const playing = model.source === "abc" ? undefined : playingOf(model.notes);
  // Voices need the letters, since two notes on one step can't share a chord.
  const played = { ...model, playing, notes: spelled(model, keys) };
  const staves = lanesOf(played, options.trackConfigs);
  const end = endOfMusic(played);
  // Keyed by the chord array itself, so later lookups need the same array. Each voice has its own,
  // even an empty one, which makes the size the number of voices.
  const spans = new Map(
    staves.flatMap(({ track, lanes }) => {
      // Takes all voices of the staff together, as a hit in one ends a hit in another.
      const endOfHit =
        track.isDrums && playing && playing !== "free" ? hitsIn(lanes, metersOf(played), playing) : undefined;
      return lanes.map(({ chords }): [readonly LaneChord[], readonly Span[]] => [
        chords,
        playing ? meantSpans(chords, end, playing, endOfHit) : chords.map(([note]) => note),
      ]);
    }),
  );
  const layout = layoutOf(played, Math.max(0, ...[...spans.values()].map((all) => all.at(-1)?.endBeat ?? 0)));
  const { bars, meters } = layout;
  checkCells(bars.length, spans.size);
  const notes: NotatedNote[] = [];
  const tracks: NotatedTrack[] = [];
  for (const [staff, { name, track, part, clef, lanes }] of staves.entries()) {
    const written = lanes.map(({ chords }) => writeChords(chords, spans.get(chords) ?? [], layout));
    const rests = restsOf(written, layout);
    for (const [voice, { chords }] of lanes.entries()) {
      const index = tracks.length;
      // Notes refer to the new `index`; `origin` keeps the track that they came from.
      tracks.push({
        ...track,
        index,
        origin: track.index,
        name,
        clef,
        part,
        staff,
        sharesStems: voice > 0 && playing !== undefined,
        key: keys[0]?.key ?? "C",
        notationChanges: keys.slice(1).map((entry) => ({ ...entry, type: "key" })),
        rests: rests[voice] ?? [],
      });
      for (const note of chords.flat()) notes.push({ ...note, track: index });
    }
  }
  // Neighbouring bar lines make a measure: 0, 4, 8 give 0 to 4 and 4 to 8.
  return {
    ...played,
    meterMap: [...meters],
    notationMeasures: bars.slice(1).map((endBeat, index) => ({ beat: bars[index] ?? 0, endBeat })),
    tracks,
    notes,
  };
}

/** What follows sooner is struck along with it. */
const SHORTEST_HIT: Beats = 1 / 10;

/** A hit lasts until the next one of the staff, but not longer than its beat. */
function hitsIn(
  lanes: readonly Lane[],
  meters: readonly MeterEntry[],
  playing: NotatedModel["playing"],
): (beat: Beats) => Beats {
  const hits = lanes.flatMap(({ chords }) => chords.map(([{ beat }]) => meantBeat(beat, playing)));
  const beats = Float64Array.from(hits).sort();
  return (beat) => {
    // The search needs sorted beats. With hits at 0, 0.05 and 0.5, the one at 0 skips 0.05 and
    // ends at 0.5.
    const next = beats[firstIndex(beats.length, (index) => (beats[index] ?? 0) > beat + SHORTEST_HIT)];
    const meter = meterAt(meters, beat);
    const length = beatLength(meter);
    // Without the tolerance, a hit a rounding error before a beat would end on that beat, with
    // almost no length.
    const inMeter = (beat - meter.beat) / length + SAME_BEAT;
    return Math.min(next ?? Number.POSITIVE_INFINITY, meter.beat + (Math.floor(inMeter) + 1) * length);
  };
}

// ---------------------------------------------------------------- bars

/** Of the last bar in which something sounds. */
function endOfMusic(model: NotatedModel): Beats {
  // The last bar counts in full: in 4/4, music heard until 9.5 ends at 12.
  const heard = model.notes.reduce((end, { endBeat }) => Math.max(end, meantBeat(endBeat, model.playing)), 0);
  const lastBar = barLinesOf(heard, metersOf(model)).at(-2) ?? 0;
  return lastBar + barLength(meterAt(metersOf(model), lastBar));
}

/** `written` is the end of the last note on paper. */
function layoutOf(model: NotatedModel, written: Beats): Layout {
  const meters = metersOf(model);
  // An empty model without a duration still gets four beats.
  const total = Math.max(written, model.durationBeats ?? 0) || 4;
  const bars = barLinesOf(total, meters);
  // There is one more line than measures. Lines that stop before the total would leave music
  // without a bar.
  if (bars.length > MOST_MEASURES + 1 || (bars.at(-1) ?? 0) < total - SAME_BEAT) {
    throw new Refusal("Too many measures");
  }
  // Many programs end a file a little behind its last note.
  const lastStart = bars.at(-2) ?? 0;
  // In 4/4, notes until 8 and a duration of 8.5 leave half a beat of silence, so the bar at 8
  // goes. With a duration of 12 it is whole and stays, as do the bars of a model without notes.
  const isSilent = written > 0 && lastStart >= written - SAME_BEAT;
  const isWhole = total - lastStart >= barLength(meterAt(meters, lastStart)) - SAME_BEAT;
  if (model.playing && isSilent && !isWhole) bars.pop();
  return { bars, meters: withoutPickup(meters) };
}
