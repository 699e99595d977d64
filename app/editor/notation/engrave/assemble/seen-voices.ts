/** How many voices a staff shows at a time. One that is alone for a measure looks as on a staff of its own. */
import { timeElements } from "../../element-times";
import { isNote, type Voice, type VoiceElement } from "../../elements";
import { isSeen } from "../../played-lengths";
import { hasJoined, type SharedStems } from "./shared-stems";

/** Whole notes by which sums of lengths may miss each other. */
const SAME_TIME = 1e-6;

interface Stretch {
  start: number;
  end: number;
}

/** For each voice, the number of voices that are seen in each of its measures. */
export function countSeenVoices(voices: readonly Voice[], sharedStems: SharedStems): number[][] {
  if (voices.length === 1) return [[1]];
  // A voice of invisible rests leaves the staff to the others.
  const seen = voices.map((voice) =>
    stretchesOf(voice, (element) => isNote(element) && isSeen(element) && !hasJoined(sharedStems, element)),
  );
  return voices.map((voice) => {
    const next = seen.map(() => 0);
    return measuresOf(voice).map(({ start, end }) => {
      const isSeenNow = (stretches: readonly Stretch[], index: number) => {
        let place = next[index] ?? 0;
        while ((stretches[place]?.end ?? Infinity) < start + SAME_TIME) place++;
        next[index] = place;
        return (stretches[place]?.start ?? Infinity) < end - SAME_TIME;
      };
      return seen.filter(isSeenNow).length;
    });
  });
}

function stretchesOf(voice: Voice, isWanted: (element: VoiceElement) => boolean): Stretch[] {
  const { timed, length } = timeElements(voice);
  return timed.flatMap(({ element, time }, place) =>
    isWanted(element) ? [{ start: time, end: timed[place + 1]?.time ?? length }] : [],
  );
}

function measuresOf(voice: Voice): Stretch[] {
  let start = 0;
  const bars = stretchesOf(voice, ({ el_type }) => el_type === "bar");
  const measures = bars.map((bar) => {
    const measure = { start, end: bar.start };
    start = bar.start;
    return measure;
  });
  return [...measures, { start, end: Infinity }];
}
