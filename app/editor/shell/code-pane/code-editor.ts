/** The code pane. Nobody else sees the component behind it; a place given as a number is an offset into the text. */
import { defaultKeymap, history, historyKeymap } from "@codemirror/commands";
import {
  Annotation,
  Compartment,
  EditorSelection,
  EditorState,
  Prec,
  StateEffect,
  Text,
} from "@codemirror/state";
import {
  drawSelection,
  EditorView,
  highlightActiveLine,
  highlightActiveLineGutter,
  keymap,
  lineNumbers,
} from "@codemirror/view";
import type { ChangeListener, CodeEditor, Position, TextChange, Writer } from "../../state/code-editor";
import { abcColours } from "./code-colours";
import { markBatch, markField } from "./code-marks";

/** Absent where the user types. */
const writtenBy = Annotation.define<Writer>();

/** Puts a code pane in front of `textArea`, which stays hidden and unused. */
export function createCodeEditor(
  textArea: HTMLTextAreaElement,
  reportError: (error: unknown) => void,
): CodeEditor {
  // Holds the undo history apart from the other extensions, so that it can be exchanged while the
  // pane lives.
  const undo = new Compartment();
  const changes = changeQueue(reportError);
  const view = new EditorView({
    state: EditorState.create({
      doc: textArea.value,
      extensions: [
        lineNumbers(),
        highlightActiveLine(),
        highlightActiveLineGutter(),
        drawSelection(),
        undo.of(history()),
        EditorState.allowMultipleSelections.of(true),
        EditorView.editorAttributes.of({ class: "CodeMirror" }),
        EditorView.contentAttributes.of({ "aria-label": textArea.getAttribute("aria-label") ?? "" }),
        keymap.of([...defaultKeymap, ...historyKeymap]),
        abcColours,
        markField,
      ],
    }),
    // Each change of the pane's state passes through here, typed or written. Listeners are told
    // after the update, so they read the new text from the pane.
    dispatchTransactions(transactions, view) {
      const before = view.state.doc;
      view.update(transactions);
      const [first, ...rest] = transactions.filter((transaction) => transaction.docChanged);
      if (!first) return;
      // Each transaction counts its offsets in the text that the one before left. Composed, they
      // form one change from `before` to the present text, and the offsets below all belong to
      // `before`.
      const combined = rest.reduce((all, { changes }) => all.compose(changes), first.changes);
      const list: TextChange[] = [];
      combined.iterChanges((from, to, _fromB, _toB, text) => {
        // The last change in the text comes first. Whoever applies the list in order to the old
        // text then needs no shifting: a change at 5 is done before one at 2.
        list.unshift({ from, to, removed: before.sliceString(from, to), text: text.toString() });
      });
      changes.tell(list, first.annotation(writtenBy));
    },
  });
  textArea.hidden = true;
  textArea.before(view.dom);

  const marks = markBatch(view);
  const scroller = view.scrollDOM;
  // Documents are immutable, so the same `doc` object means the same text, and the string need not
  // be built again for each call.
  let value: { doc: Text; text: string } | undefined;

  const getValue = () => {
    const { doc } = view.state;
    if (value?.doc !== doc) value = { doc, text: doc.toString() };
    return value.text;
  };
  // Keeps an offset within 0 and the length of the text, since the editor throws on positions
  // outside.
  const place = (offset: number) => Math.max(0, Math.min(offset, view.state.doc.length));
  const position = (offset: number): Position => {
    const line = view.state.doc.lineAt(place(offset));
    return { line: line.number - 1, ch: place(offset) - line.from };
  };
  const offset = ({ line, ch }: Position) => {
    const { doc } = view.state;
    if (line < 0) return 0;
    if (line >= doc.lines) return doc.length;
    const found = doc.line(line + 1);
    return found.from + Math.max(0, Math.min(ch, found.length));
  };

  return {
    element: view.dom,
    getValue,
    setValue(text, writer) {
      // The document yields "\n" between its lines, so other line ends would count as differences.
      const wanted = text.replace(/\r\n?/g, "\n");
      const stretch = differingStretch(getValue(), wanted);
      // Equal text dispatches nothing, so listeners are told directly, with no changes.
      if (!stretch) return changes.tell([], writer);
      // Waiting marks hold offsets into the present text. They must be in the document before it
      // changes, so that they move with it.
      marks.flush();
      const insert = Text.of(stretch.text.split("\n"));
      view.dispatch({
        changes: { from: stretch.from, to: stretch.to, insert },
        ...(writer && { annotations: writtenBy.of(writer) }),
      });
    },
    // Puts the text at the head of the main selection; selected text is not replaced.
    insert(text) {
      marks.flush();
      const { head } = view.state.selection.main;
      const insert = Text.of(text.split(/\r\n?|\n/));
      // A line break counts as one character in `insert.length`: after "a\r\nb" the cursor stands
      // 3 further on.
      const selection = EditorSelection.cursor(head + insert.length);
      view.dispatch({ changes: { from: head, insert }, selection, scrollIntoView: true, userEvent: "input" });
    },
    lineCount: () => view.state.doc.lines,
    drawnLineCount: () => view.contentDOM.querySelectorAll(".cm-line").length,
    position,
    offset,
    selections() {
      const { main, ranges } = view.state.selection;
      // The main selection comes first, and `select` makes the first one main, so a saved list can
      // be handed back.
      return [main, ...ranges.filter((range) => range !== main)].map((range) => ({
        anchor: position(range.anchor),
        head: position(range.head),
      }));
    },
    select(selections) {
      // The editor does not accept a selection without ranges.
      if (selections.length === 0) return;
      const ranges = selections.map(({ anchor, head }) =>
        EditorSelection.range(offset(anchor), offset(head)),
      );
      view.dispatch({ selection: EditorSelection.create(ranges, 0), scrollIntoView: true });
    },
    selectAll() {
      view.dispatch({ selection: { anchor: 0, head: view.state.doc.length } });
    },
    mark: (from, to, className) => marks.add(place(from), place(to), className),
    operation: marks.together,
    scrollInfo: () => ({
      left: scroller.scrollLeft,
      top: scroller.scrollTop,
      width: scroller.scrollWidth,
      height: scroller.scrollHeight,
      clientWidth: scroller.clientWidth,
      clientHeight: scroller.clientHeight,
    }),
    scrollTo(left, top) {
      measureNow(view);
      scroller.scrollTo(left, top);
    },
    scrollIntoView(offset, margin = 0) {
      const options = { x: "nearest", y: "nearest", xMargin: margin, yMargin: margin } as const;
      view.dispatch({ effects: EditorView.scrollIntoView(place(offset), options) });
      // The effect scrolls only when the editor measures. Forcing that here lets `scrollInfo` read
      // the new position at once.
      measureNow(view);
    },
    // The editor gives coordinates only for drawn text; elsewhere an estimate stands in.
    coordinates: (offset) => view.coordsAtPos(place(offset)) ?? undrawnCoordinates(view, place(offset)),
    lineHeight: () => view.defaultLineHeight / view.scaleY,
    gutterWidth: () => view.dom.querySelector<HTMLElement>(".cm-gutters")?.offsetWidth ?? 0,
    setUndoDepth(depth) {
      view.dispatch({ effects: undo.reconfigure(history({ minDepth: depth })) });
    },
    clearUndo() {
      const kept = undo.get(view.state) ?? history();
      // Taking the extension out discards its stored steps, and putting it back starts an empty
      // history with the same depth. Both dispatches are needed, since in a single one the
      // extension would never be absent.
      view.dispatch({ effects: undo.reconfigure([]) });
      view.dispatch({ effects: undo.reconfigure(kept) });
    },
    addKeys(keys) {
      // Only the last character is lowered: "Ctrl-Z" becomes "Ctrl-z", while "Enter" stays as it
      // is.
      const bindings = Object.entries(keys).map(([name, run]) => ({
        key: name.replace(/.$/, (letter) => letter.toLowerCase()),
        preventDefault: true,
        // Returning true marks the key as handled, so no later binding runs for it.
        run: () => {
          run();
          return true;
        },
      }));
      // Added to the configuration, so keys from earlier calls stay. The highest precedence puts
      // them before the default keys.
      view.dispatch({ effects: StateEffect.appendConfig.of(Prec.highest(keymap.of(bindings))) });
    },
    isComposing: () => view.composing,
    focus: () => view.focus(),
    refresh: () => view.requestMeasure(),
    onChange: changes.listen,
    onScroll: (listener) => scroller.addEventListener("scroll", listener),
  };
}

/** What must be replaced to turn one text into the other, or nothing when they are equal. */
function differingStretch(
  before: string,
  after: string,
): { from: number; to: number; text: string } | undefined {
  if (before === after) return undefined;
  const shorter = Math.min(before.length, after.length);
  let from = 0;
  while (from < shorter && before.charCodeAt(from) === after.charCodeAt(from)) from += 1;
  let kept = 0;
  // The common end may not reach into the common start. From "aa" to "aaa" the start takes 2,
  // which leaves 0 here, and the result is an insertion of "a" at 2.
  const common = shorter - from;
  while (
    kept < common &&
    before.charCodeAt(before.length - 1 - kept) === after.charCodeAt(after.length - 1 - kept)
  ) {
    kept += 1;
  }
  // From "CDEF|" to "CDGF|", `from` is 2 and `kept` is 2, so 2 to 3 is replaced by "G".
  return { from, to: before.length - kept, text: after.slice(from, after.length - kept) };
}

/** Every listener hears the changes in the order in which they were made, also when one of them makes another. */
function changeQueue(reportError: (error: unknown) => void) {
  const listeners: ChangeListener[] = [];
  const waiting: Parameters<ChangeListener>[] = [];
  let telling = false;
  return {
    listen(listener: ChangeListener) {
      listeners.push(listener);
    },
    // A missing writer counts as the user.
    tell(list: readonly TextChange[], writer: Writer = "user") {
      waiting.push([list, writer]);
      // A listener has caused this change. It stays in the queue, and the loop of the outer call
      // delivers it once all listeners have heard the current one.
      if (telling) return;
      telling = true;
      for (let next = waiting.shift(); next; next = waiting.shift()) {
        for (const listener of listeners) {
          // An error is reported and the next listener still gets its turn.
          try {
            listener(...next);
          } catch (error) {
            reportError(error);
          }
        }
      }
      telling = false;
    },
  };
}

/** Settles pending measurements, which would otherwise move the scroll position in the next frame. */
function measureNow(view: EditorView): void {
  // Called for its effect alone; the coordinates are not used.
  view.coordsAtPos(view.viewport.from);
}

/** Where text outside the drawn lines would stand. */
function undrawnCoordinates(view: EditorView, offset: number): { left: number; top: number; bottom: number } {
  const block = view.lineBlockAt(offset);
  const top = view.documentTop + block.top;
  // Counts each character at the default width: 10 characters into the line at 8 pixels each is 80
  // pixels from the left edge.
  const left =
    view.contentDOM.getBoundingClientRect().left + (offset - block.from) * view.defaultCharacterWidth;
  return { left, top, bottom: top + view.defaultLineHeight };
}
