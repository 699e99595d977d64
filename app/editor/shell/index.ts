/** The page around the views: code pane, workspace, windows, themes and keyboard. */
export { installButtonStates } from "./button-states";
export { createCodeEditor } from "./code-pane/code-editor";
export {
  cancelPendingRedraw,
  handleSourceChange,
  settleSource,
} from "./code-pane/source-change";
export { setMaintenanceGlyph } from "./command-labels/maintenance-glyph";
export { installStaticHandlers } from "./controls";
export * from "./floating-help";
export { installHelpNavigation } from "./help-navigation";
export { installPresentation, RUDIzivuvev } from "./install-presentation";
export { installPanels, runAnalysis } from "./panel-contents";
export { shellServices } from "./services";
export * from "./tracker-texts";
export * from "./windows/full-screen";
export * from "./windows/view-windows";
export { viewToolButton } from "./windows/window-document";
export { sizeViewWindow } from "./windows/window-size";
export { installWindowTools, updateViewWindows } from "./windows/window-tools";
export { layoutInterface, refreshInterfaceCapacity, requestPaneChromeRefresh } from "./workspace/fit";
export { activateStudioView, setWorkspaceLayout } from "./workspace/layouts";
export { finishPaneDrag, requestPaneLayout } from "./workspace/pane-layout";
export { resetPaneSizes } from "./workspace/pane-splitters";
export { paneSplitState, scheduleWorkspaceRefresh, statusPanelState } from "./workspace/refresh";
export { installStatusPanel, resetStatusPanelSize, setStatusPanelHeight } from "./workspace/status-panel";
export { installWorkbench } from "./workspace/workbench";
export { setInterfaceZoom } from "./workspace/zoom";
export { toggleInterfaceZoom } from "./workspace/zoom-popup";
