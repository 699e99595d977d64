/** The page shell: its core and what only later subsystems use. */
export { createCodeEditor } from "./code-editor";
export * from "./core";
export * from "./floating-help";
export { cancelPendingRedraw, cancelPendingSave, settleSource } from "./source-change";
export * from "./tracker-texts";
export * from "./windows/full-screen";
export * from "./windows/view-windows";
export { viewToolButton } from "./windows/window-document";
export { sizeViewWindow } from "./windows/window-size";
export { layoutInterface, refreshInterfaceCapacity, requestPaneChromeRefresh } from "./workspace/fit";
export { activateStudioView, setWorkspaceLayout } from "./workspace/layouts";
export { finishPaneDrag, requestPaneLayout } from "./workspace/pane-layout";
export { resetPaneSizes } from "./workspace/pane-splitters";
export { paneSplitState, scheduleWorkspaceRefresh, statusPanelState } from "./workspace/refresh";
export { resetStatusPanelSize, setStatusPanelHeight } from "./workspace/status-panel";
export { stopTrackerPlayhead } from "./workspace/workbench";
export { setInterfaceZoom } from "./workspace/zoom";
