/** Draws the current tune until a score view takes its place. */
import { documentText, syncTempoFromABC } from "../model";
import { Velmora } from "../model/page/state/velmora";
import { RAVIX } from "../notation/ravix";
import { appElement } from "./documents";
import { events } from "./events";
import { defineView } from "./views";
import { isViewVisible } from "./workspace/visibility";

export function installScorePreview(): void {
  defineView("score", {
    draw() {
      const paper = appElement("paper");
      if (!paper) return;
      // The staff is 60 pixels narrower than the paper: a width of 900 gives 840. It is measured
      // anew at each draw, so a resized paper counts from the next one.
      const options = { startingTune: Velmora.tuneIndex, staffwidth: paper.clientWidth - 60 };
      RAVIX.renderAbc(paper, documentText(), options);
      syncTempoFromABC();
    },
  });
  events.workspaceChanged.on({
    name: "scoreSurface",
    run() {
      const paper = appElement("paper");
      // Only the visibility changes here; what was drawn stays in the element.
      if (paper) paper.hidden = !isViewVisible("score");
    },
  });
}
