/** The teacher's marks as a lesson takes them along: each with the note beside which it is drawn. */
import { deepCopy } from "../../model/encoding";
import { drawnScore, measureAnchors, shownMarks } from "../../score";
import { annotations } from "../../state/annotations";
import { Velmora } from "../../state/velmora";
import type { LessonAnnotation, NoteAnchor } from "../types";

/** Those of the current tune. The editor's own marks stay as they are. */
export function lessonAnnotations(): LessonAnnotation[] {
  const marks = annotations.annos.filter(({ tuneIndex }) => (tuneIndex ?? 0) === Velmora.tuneIndex);
  if (marks.length === 0) return [];
  const notes = measureAnchors();
  const isShown = shownMarks();
  // The editor may show its score larger or smaller than it was engraved.
  const drawing = drawnScore();
  const scale = drawing?.tunes[0]?.velmoraDisplayScale ?? 1;
  const atOwnSize = ({ start, dx, dy }: NoteAnchor): NoteAnchor => ({
    start,
    dx: dx / scale,
    dy: dy / scale,
  });
  return marks.map((mark) => {
    const copy: LessonAnnotation = deepCopy(mark);
    if (copy.anchor) return { ...copy, anchor: atOwnSize(copy.anchor) };
    const { anchor } = isShown(mark) ? notes.toNearest(mark) : {};
    return anchor ? { ...copy, lessonAnchor: atOwnSize(anchor) } : copy;
  });
}
