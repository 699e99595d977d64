/** The help about hearing notes while they are edited, and the hint of the status panel's edge. */
import type { TextTable } from "../../languages/translate";

/**
 * The English text itself is what `translated` is given, so rewording an entry changes what is
 * looked up in the dictionaries. `satisfies` checks the shape and keeps the literal types.
 */
export const AUDITION_HELP = {
  title: "Note audition and panel sizing",
  click:
    "Click a piano-roll note to hear its own instrument and velocity. Shift-click adds and auditions a note.",
  drag: "Dragging notes auditions each new destination in the piano roll, tracker and score. Rapid movements are grouped; release auditions the accepted final position.",
  selection:
    "A rectangle selection is auditioned on release, up to 16 notes. Esc cancels a note drag without editing the source.",
  status:
    "The status panel stays open. Drag the boundary above it to change its height. Arrow keys resize; Shift moves faster; double-click or Enter restores the default height.",
} as const satisfies TextTable;

/**
 * Stands outside the table, so the test that walks through `AUDITION_HELP` doesn't cover it.
 */
export const RESIZER_HINT = "Drag to resize the status panel; double-click to reset its height";
