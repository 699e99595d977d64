/** Draws the current tune until a score view takes its place. */
import { documentState } from "../model/page/state/document";
import { Velmora } from "../model/page/state/velmora";
import { RAVIX } from "../notation/ravix";
import { appElement } from "./documents";
import { defineView } from "./views";

export function installScorePreview(): void {
  defineView("score", {
    draw() {
      const paper = appElement("paper");
      const text = documentState.editor?.getValue() ?? "";
      if (paper) RAVIX.renderAbc(paper, text, { startingTune: Velmora.tuneIndex, responsive: "resize" });
    },
  });
}
