/** The switch of the economy mode and its help. */
import type { TextTable } from "../../languages/translate";

/**
 * Holds the wording of the economy switch, its title, its hint and a longer detail, typed
 * literally while checked against the shape of a text table.
 */
export const EFFICIENCY_MESSAGES = {
  title: "Economy mode",
  hint: "Disable decorative flicker, sweeping reflections and breathing LEDs. Sound quality and playback follow stay unchanged.",
  detail:
    "Tracker rows are reused. Geometry is read before drawing changes. Log batches wait while playback starts. This display preference is saved separately from the music.",
} as const satisfies TextTable;
