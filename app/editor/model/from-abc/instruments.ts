/**
 * Voices without a name that share a staff or a brace with a named one in front of them belong to its instrument, and
 * overlays to their voice.
 */
import { isMusicLine, isTabStaff } from "../../notation/elements";
import type { ParsedTune } from "../../notation/tune-record";
import type { Track } from "../model-types";

/** The tracks, numbered behind the names of their instruments: the second voice of a trumpet is "Trumpet 2". */
export function withInstruments(tracks: readonly Track[], { lines }: Pick<ParsedTune, "lines">): Track[] {
  const staves = lines.find(isMusicLine)?.staff.filter((staff) => !isTabStaff(staff)) ?? [];
  const voices = staves.flatMap(({ voices, title = [], brace = "start" }) =>
    voices.map((_, place) => ({ isNamed: !!title[place], isFirst: place === 0 && brace === "start" })),
  );
  const taken = new Set(tracks.map(({ name }) => name));
  let leader: Track | undefined;
  let isInstrument = false;
  let number = 1;
  return tracks.map((track, index) => {
    const { isNamed = false, isFirst = true } = voices[index] ?? {};
    const isOverlay = track.voiceId === tracks[index - 1]?.voiceId;
    if (!leader || isNamed || isFirst || !(isInstrument || isOverlay)) {
      leader = track;
      isInstrument = isNamed;
      number = 1;
      return track;
    }
    number++;
    const name = `${leader.name} ${number}`;
    const isClear = !/\d$/.test(leader.name) && !taken.has(name);
    return { ...track, name: isClear ? name : `${leader.name} (${number})`, leader: leader.index };
  });
}
