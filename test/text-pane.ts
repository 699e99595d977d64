/** A code pane without a page: text, selections and scroll position, and whoever listens to the text. */
import type { ChangeListener, CodeEditor, Position, Selection } from "../app/editor/state/code-editor";

/**
 * The text, selections and scroll position live in this closure, and positions are worked out from
 * the text as it stands at each call.
 */
export function textPane(text: string): CodeEditor {
  let selections: Selection[] = [];
  let scroll = { left: 0, top: 0 };
  const listeners: ChangeListener[] = [];
  const position = (offset: number): Position => {
    const lines = text.slice(0, offset).split("\n");
    return { line: lines.length - 1, ch: lines.at(-1)?.length ?? 0 };
  };
  const offset = ({ line, ch }: Position) =>
    text.split("\n").slice(0, line).join("\n").length + (line > 0 ? 1 : 0) + ch;
  const nothing = () => {};

  const pane: CodeEditor = {
    element: document.createElement("div"),
    getValue: () => text,
    setValue(next, writer = "user") {
      // Built before the text is replaced, because it reports the whole old text as removed, even
      // if both are equal.
      const change = { from: 0, to: text.length, removed: text, text: next };
      text = next;
      for (const listener of listeners) listener([change], writer);
    },
    insert(added) {
      // Inserts at the head of the first selection, or at the start without one. Selected text
      // stays, so nothing is reported as removed.
      const from = offset(selections[0]?.head ?? { line: 0, ch: 0 });
      text = text.slice(0, from) + added + text.slice(from);
      // Must follow the new text, which `position` reads.
      pane.select([{ anchor: position(from + added.length), head: position(from + added.length) }]);
      for (const listener of listeners) listener([{ from, to: from, removed: "", text: added }], "user");
    },
    lineCount: () => text.split("\n").length,
    drawnLineCount: () => 0,
    position,
    offset,
    selections: () => selections,
    select(next) {
      selections = [...next];
    },
    selectAll: nothing,
    mark: () => ({ clear: nothing }),
    operation: (run) => run(),
    scrollInfo: () => ({ ...scroll, width: 0, height: 0, clientWidth: 0, clientHeight: 0 }),
    scrollTo(left, top) {
      scroll = { left, top };
    },
    scrollIntoView: nothing,
    coordinates: () => ({ left: 0, top: 0, bottom: 0 }),
    lineHeight: () => 16,
    gutterWidth: () => 0,
    setUndoDepth: nothing,
    clearUndo: nothing,
    addKeys: nothing,
    isComposing: () => false,
    focus: nothing,
    refresh: nothing,
    onChange: (listener) => listeners.push(listener),
    onScroll: nothing,
  };
  return pane;
}
