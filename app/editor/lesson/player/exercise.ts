/** The student answers the rows of the practised voices, one chord after the other. */
import { errorMessage } from "../../platform/errors";
import { SAME_TIME } from "../core/rows";
import { clearErrorMarks, countErrorAt } from "../score/marks";
import { expected, update } from "./display";
import { renderErrors } from "./error-list";
import type { MusicRow } from "./music";
import { sound } from "./output";
import { noteName, status } from "./page";
import { instrumentPulse } from "./pulse";
import { currentRow, followedTrack, isExercise, lesson, player } from "./state";
import { advance, rowLength, silence } from "./transport";

/** One played pitch. The exercise waits as long as it takes. */
export function input(pitch: number): void {
  const row = currentRow();
  if (!isExercise() || !row || player.consoleOpen) return;
  const wanted = expected();
  if (!wanted.includes(pitch)) {
    annotate(pitch);
    return;
  }
  player.accepted.add(pitch);
  if (player.accepted.size === wanted.length) complete(row);
  else status("correct", `${player.accepted.size}/${wanted.length}`);
}

/** All voices sound what stands there. */
function complete(row: MusicRow): void {
  const length = rowLength(row);
  const all = lesson.written.rows.find(({ time }) => Math.abs(time - row.time) <= SAME_TIME) ?? row;
  const token = silence();
  sound(all.notes, { at: "now", cap: length, token }).catch((error: unknown) =>
    status("unavailable", errorMessage(error)),
  );
  instrumentPulse(all.notes, length);
  advance();
  if (currentRow()) status("correct");
}

/** Records a wrong note at the current row. */
function annotate(pitch: number): void {
  const row = currentRow();
  if (!row) return;
  const key = row.notes[0]?.key ?? "";
  const number = player.errors.length + 1;
  player.errors.push({
    number,
    time: row.time,
    track: followedTrack()?.index,
    pitch,
    expected: expected(),
    key,
  });
  countErrorAt(key);
  renderErrors();
  update();
  status("wrong", noteName(pitch));
}

export function resetErrors(): void {
  player.errors = [];
  clearErrorMarks();
  renderErrors();
  update();
}
