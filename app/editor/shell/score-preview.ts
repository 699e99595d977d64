/** Draws the current tune until a score view takes its place. */
import { documentText, syncTempoFromABC } from "../model";
import { Velmora } from "../model/page/state/velmora";
import { RAVIX } from "../notation/ravix";
import { appElement } from "./documents";
import { defineView } from "./views";

export function installScorePreview(): void {
  defineView("score", {
    draw() {
      const paper = appElement("paper");
      if (!paper) return;
      const options = { startingTune: Velmora.tuneIndex, staffwidth: paper.clientWidth - 60 };
      RAVIX.renderAbc(paper, documentText(), options);
      syncTempoFromABC();
    },
  });
}
