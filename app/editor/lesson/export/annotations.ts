/** The teacher's marks as a lesson takes them along: each with the note beside which it is drawn. */
import { getABCModel } from "../../editing";
import { deepCopy } from "../../model/encoding";
import { anchorFreeMarks, displayScale } from "../../score";
import { annotations } from "../../state/annotations";
import { checkedRenderOptions } from "../../state/render-options";
import { scoreLayoutState } from "../../state/score-layout";
import { Velmora } from "../../state/velmora";
import type { LessonAnnotation, NoteAnchor } from "../types";

/** Those of the current tune. The editor's own marks stay as they are. */
export function lessonAnnotations(): LessonAnnotation[] {
  const marks = annotations.annos.filter(({ tuneIndex }) => (tuneIndex ?? 0) === Velmora.tuneIndex);
  const freeAnchors = anchorFreeMarks(marks);
  // The editor may show its score larger or smaller than it was engraved.
  const { ast } = getABCModel();
  const scale = ast ? displayScale(ast, checkedRenderOptions(scoreLayoutState.renderOptions)) : 1;
  const atOwnSize = ({ start, dx, dy }: NoteAnchor): NoteAnchor => ({
    start,
    dx: dx / scale,
    dy: dy / scale,
  });
  return marks.map((mark) => {
    const copy: LessonAnnotation = deepCopy(mark);
    if (copy.anchor) return { ...copy, anchor: atOwnSize(copy.anchor) };
    const anchor = freeAnchors.get(mark);
    return anchor ? { ...copy, lessonAnchor: atOwnSize(anchor) } : copy;
  });
}
