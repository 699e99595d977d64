/** Brings the workspace back to how it is at first, with a button for it in the interface settings. */
import { contribute, el, services } from "../../platform";
import {
  dockAllViews,
  resetPaneSizes,
  resetStatusPanelSize,
  setInterfaceZoom,
  setWorkspaceLayout,
} from "../../shell";
import { setViewMode } from "../view-mode";
import { ABCTablature } from "./pane";
import { RESET } from "./texts";

const DEFAULT_ZOOM = 90;

/** The instrument of the tablature and its strings stay as they are. */
export function ABCWorkspaceReset() {
  services.transport.stopAudio();
  dockAllViews({ refresh: false });
  setWorkspaceLayout("classic");
  resetPaneSizes();
  resetStatusPanelSize();
  const zoom = setInterfaceZoom(DEFAULT_ZOOM, { stop: false });
  setViewMode("score");
  ABCTablature.set({ mode: "auto" });
  return { layout: "classic", zoom, view: "score" } as const;
}

/** Once, with the page in place. */
export function installWorkspaceReset(): void {
  const id = "workspace-default-reset";
  contribute({
    place: "interface-zoom-popup",
    id,
    build() {
      const button = el("button", { type: "button", id }, RESET);
      button.addEventListener("click", ABCWorkspaceReset);
      return button;
    },
  });
}
