/** Shares the room above and below a staff out among the dynamics of its voices. */
import { timeElements } from "../../element-times";
import type { StaffRecord, Voice, VoiceStart } from "../../elements";
import { parseConstants } from "../../lexicon";
import { decorationsOf } from "../../volumes";

export type DynamicsPlace = "above" | "below" | "hidden";

/**
 * For each voice the side of its dynamics, where the tune asks for none. What several voices write alike is shown
 * once; else the upper voice has its dynamics above the staff and the others have theirs below.
 */
export function placeDynamics(
  { voices, start }: Pick<StaffRecord, "voices" | "start">,
  usual: DynamicsPlace,
): DynamicsPlace[] {
  const written = voices.map((voice, index) => dynamicsOf(voice, start?.[index]));
  const parts = new Set(written.filter(Boolean));
  return written.map((dynamics, index) => {
    if (dynamics && written.indexOf(dynamics) < index) return "hidden";
    if (parts.size < 2) return usual;
    return index === 0 ? "above" : "below";
  });
}

/** The dynamics of a voice with their times, as one text. */
function dynamicsOf(voice: Voice, start: VoiceStart | undefined): string {
  const before = start?.marks.flatMap((mark) => (mark.type === "hairpin" ? mark.dir : [])) ?? [];
  const written = timeElements(voice).timed.flatMap(({ element, time }) =>
    decorationsOf(element)
      .filter(isDynamics)
      .map((mark) => `${time.toFixed(4)} ${mark}`),
  );
  return [...before, ...written].join();
}

function isDynamics(decoration: string): boolean {
  return parseConstants.volumeDecorations.has(decoration) || /^(crescendo|diminuendo)[()]$/.test(decoration);
}
