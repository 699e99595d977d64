/** Draws everything that changes while the music plays, from what the player does now. */
import { required } from "../core/rows";
import { instrumentCursor } from "../instruments/cursors";
import { updateInstruments } from "../instruments/panel";
import { refreshScorePresentation } from "../score/view";
import { lessonTr, noteNames, part, timeText, write } from "./page";
import { currentRow, isExercise, lesson, player } from "./state";

export const expected = (): number[] => {
  const row = currentRow();
  return row ? required(row) : [];
};

/** `force`: the line of the position comes to the top, whatever the student looks at. */
export function update(force = false): void {
  const { options, position, errors } = player;
  write("clock", `${timeText(position)} / ${timeText(lesson.data.duration)}`);
  const seek = part("seek", "input");
  if (Number(seek.value) !== position) seek.value = String(position);
  write("errors", `${lessonTr("errors")}: ${errors.length}`);
  const wanted = isExercise() ? expected() : [];
  write("expected", wanted.length > 0 ? `${lessonTr("expected")}: ${noteNames(wanted, " + ")}` : "");
  write("loop-range", `A ${timeText(options["loop-start"])} — B ${timeText(options["loop-end"])}`);
  part("next", "button").disabled = options.mode !== "step" || !currentRow();
  part("play", "button").disabled = options.mode !== "play";
  refreshScorePresentation(position, force);
  instrumentCursor(position);
  updateInstruments();
}
