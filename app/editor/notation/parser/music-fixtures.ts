/** Short readings of parsed music for tests. */
import { isMusicLine, type Voice, type VoiceElement } from "../elements";
import { parseOnly } from "../parse";
import type { ParsedTune } from "../tune-record";

const lengths = [1, 2, 4, 8, 16, 32, 64];

function length(duration: number): string {
  const den = lengths.find((candidate) => Number.isInteger(duration * candidate));
  return den === undefined ? String(duration) : den === 1 ? String(duration) : `${duration * den}/${den}`;
}

/** "{g}A> = 3/16 A5": what is written for the element, then its length and pitches, or its kind. */
export function describeElement(abc: string, element: VoiceElement): string {
  const written =
    element.startChar === undefined ? "" : `${abc.slice(element.startChar, element.endChar)} = `;
  if (element.el_type === "bar") return written + element.type;
  if (element.el_type !== "note") return written + element.el_type;
  const sounds = element.pitches?.map((pitch) => pitch.name + pitch.pitch) ?? [element.rest?.type];
  return [written + length(element.duration), ...sounds].join(" ");
}

/** The voices of each music line, staff after staff. */
export function voicesOf(tune: ParsedTune | undefined): Voice[][] {
  return (tune?.lines ?? []).filter(isMusicLine).map((line) => line.staff.flatMap((staff) => staff.voices));
}

const usualHeader = "X:1\nM:4/4\nL:1/8\nK:C\n";

/** Parses lines of music in C and 4/4, in eighths. */
export function parseMusic(music: string, header = usualHeader) {
  const abc = header + music;
  const [tune] = parseOnly(abc);
  if (!tune) throw new Error("There is no tune");
  const voices = voicesOf(tune);
  const elements = voices.flat(2);
  return {
    tune,
    voices,
    elements,
    notes: elements.filter((element) => element.el_type === "note"),
    bars: elements.filter((element) => element.el_type === "bar"),
    listing: voices.map((line) => line.map((voice) => voice.map((element) => describeElement(abc, element)))),
    warnings: (tune.warnings ?? []).map((warning) => /^Music Line:\d+:\d+: (.*?): {2}/.exec(warning)?.[1]),
  };
}
