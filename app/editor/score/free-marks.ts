/** Marks without a note stand somewhere on the score's first page. Other drawings take them along beside a note. */
import { documentText, getABCModel } from "../editing";
import { el, uiRect } from "../platform";
import type { Annotation } from "../state/annotations";
import { scoreLayoutState } from "../state/score-layout";
import { measureAnchors, withRoomForMarks } from "./annotations/drawn-anchors";
import { buildRenderParams } from "./engraving";
import { chordsOfPage } from "./render-score";
import { engravePage } from "./score-pager";
import { decorateScoreScene } from "./score-scene";
import { pagesOf } from "./shown-pages";

const UNSEEN = "position: fixed; inset: 0 auto auto -100000px; visibility: hidden; direction: ltr;";

/** Gives each of them the note that it stands nearest to, whatever the page shows now. */
export function anchorFreeMarks(
  marks: readonly Annotation[],
): ReadonlyMap<Annotation, NonNullable<Annotation["anchor"]>> {
  const free = marks.filter(({ anchor }) => !anchor);
  if (free.length === 0) return new Map();
  const surface = el("div", { style: UNSEEN, lang: "" });
  document.body.append(surface);
  try {
    const model = getABCModel();
    const paging = pagesOf(model);
    const page = { ...paging, ast: model.ast, index: 0 };
    const tunes = engravePage(surface, documentText(), buildRenderParams(), page);
    const svg = surface.querySelector("svg");
    decorateScoreScene(tunes[0], svg, scoreLayoutState.renderOptions, chordsOfPage(model, paging, 0));
    const { width, height } = uiRect(svg ?? surface);
    const anchors = measureAnchors(withRoomForMarks({ tunes, surface, width, height }, marks));
    return new Map(
      free.flatMap((mark) => {
        const { anchor } = anchors.toNearest(mark);
        return anchor ? [[mark, anchor]] : [];
      }),
    );
  } finally {
    surface.remove();
  }
}
