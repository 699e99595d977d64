/** Puts the A/B passage into the page: its buttons, menu entries, help, gestures and marks. */
import { knownModel } from "../../editing";
import { events } from "../../platform";
import { buildLoopButtons, buildLoopExports, buildLoopHelp } from "./controls";
import { installDocument } from "./gestures";
import { translateLoopLabels } from "./labels";
import { ABCLoop } from "./loop";

/** When the page is ready. */
export function installLoop(): void {
  buildLoopButtons(ABCLoop);
  buildLoopExports(ABCLoop);
  buildLoopHelp();
  translateLoopLabels();
  ABCLoop.refresh();
  events.viewDocumentAdded.on({
    name: "loopGestures",
    run: ({ document: added }) => installDocument(added),
  });
  events.viewShown.on({ name: "loop", run: ABCLoop.followMusic });
  events.tunesNumbered.on({ name: "loop", run: ABCLoop.followTune });
  events.scoreIndex.on({ name: "loop", run: () => ABCLoop.requestDraw(true) });
  events.tempo.on({
    name: "loop",
    // Told at every key press, when the text has no model yet; the redraw that follows makes one.
    run: () => knownModel() && ABCLoop.refresh(),
  });
  document.addEventListener("velmora-language-change", () => {
    translateLoopLabels();
    ABCLoop.refresh();
  });
  window.addEventListener("resize", () => ABCLoop.requestDraw(true));
}
