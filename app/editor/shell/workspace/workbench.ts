/** Puts the workspace together, and keeps it in shape when the window, the language or a bar changes. */
import {
  appElement,
  appQuery,
  interfaceZoomState,
  refreshTranslatedLog,
  services,
  syncWorkspaceVisibility,
} from "../../platform";
import { scoreInputState } from "../../state/score-input";
import { layoutInterface, refreshInterfaceCapacity, requestPaneChromeRefresh } from "./fit";
import { installWorkspaceLayout } from "./layouts";
import { installPaneSplitters } from "./pane-splitters";
import { installZoomControls, setInterfaceZoom, storedInterfaceZoom } from "./zoom";
import { positionZoomPopup } from "./zoom-popup";

export function installWorkbench(): void {
  if (interfaceZoomState.installed) return;
  // Set before the parts are installed, so a second call returns at once. The status panel also
  // reads this flag before it has the capacity reckoned again.
  interfaceZoomState.installed = true;
  document.body.classList.add("studio-workbench");
  services.grids.installTrackerLayout();
  services.score.installScorePitchInput();
  installZoomControls();
  installWorkspaceLayout();
  installPaneSplitters();
  // Comes after the controls and splitters, so the zoom's first layout finds them in place. The
  // value was just read, so it isn't stored again, and no audio is stopped.
  setInterfaceZoom(storedInterfaceZoom(), { persist: false, stop: false });
  window.addEventListener("resize", () => layoutInterface());
  document.addEventListener("velmora-language-change", followLanguage);
  interfaceZoomState.observer = new ResizeObserver(requestPaneChromeRefresh);
  // Either bar may be missing from the page. The observer notices when a bar changes size without
  // a resize of the window.
  for (const bar of [appQuery("#tracker-wrap .tk-toolbar"), appElement("tk-footer")]) {
    if (bar) interfaceZoomState.observer.observe(bar);
  }
}

/** Some texts name what is on screen, and translated labels have other sizes. */
function followLanguage(): void {
  // Visibility and the tracker's bars are brought up to date before the capacity is reckoned and
  // the popup placed.
  syncWorkspaceVisibility();
  services.grids.syncTrackerChrome();
  refreshInterfaceCapacity();
  positionZoomPopup();
  refreshTranslatedLog();
  const { selected, records } = scoreInputState;
  // The selection is looked up again by its source id; if no record has it any more, nothing is
  // selected anew.
  const head = selected && records.find(({ note }) => note.sourceId === selected.sourceId);
  if (head) services.score.selectScorePitch(head);
}
