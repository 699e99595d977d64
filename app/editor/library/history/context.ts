/** Where the user was at an edit: cursors, selections and scroll positions of all views. */
import { setPlaybackCursorSec } from "../../editing";
import { type GridContext, type Selection, services } from "../../platform";
import { documentState } from "../../state/document";
import { transport } from "../../state/transport";

export interface NavigationContext {
  /** Source seconds. */
  readonly cursor: number;
  readonly grids: GridContext | undefined;
  readonly editorSelections: readonly Selection[];
  readonly editorScroll: { readonly left: number; readonly top: number };
}

export function captureContext(): NavigationContext {
  const { editor } = documentState;
  const { left = 0, top = 0 } = editor?.scrollInfo() ?? {};
  return {
    cursor: transport.playbackCursorSec,
    grids: services.grids.captureGridContext(),
    editorSelections: editor?.selections() ?? [],
    editorScroll: { left, top },
  };
}

/** When the views stand. Nothing starts to sound. */
export function restoreContext(context: NavigationContext): void {
  restoreCodePane(context);
  restoreViews(context);
}

/** Asks for the size of the page: cheap as long as the score isn't drawn anew. */
export function restoreCodePane({ editorSelections, editorScroll }: NavigationContext): void {
  documentState.editor?.select(editorSelections);
  documentState.editor?.scrollTo(editorScroll.left, editorScroll.top);
}

export function restoreViews({ cursor, grids }: NavigationContext): void {
  setPlaybackCursorSec(cursor);
  services.grids.restoreGridContext(grids);
}
