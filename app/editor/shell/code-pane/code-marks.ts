/** Marks on stretches of the code pane's text. They move with the text that they stand on. */
import { Prec, StateEffect, StateField } from "@codemirror/state";
import { Decoration, type DecorationSet, EditorView } from "@codemirror/view";
import type { TextMark } from "../../state/code-editor";

/**
 * The id travels in the decoration's `spec`. Offsets could not find a mark again once text before
 * it has changed.
 */
interface MarkRange {
  id: number;
  from: number;
  to: number;
  className: string;
}

const changeMarks = StateEffect.define<{ add: readonly MarkRange[]; clear: ReadonlySet<number> }>();

export const markField = StateField.define<DecorationSet>({
  create: () => Decoration.none,
  update(marks, transaction) {
    // Old marks are carried over to the new text first, since the ranges in the effects below
    // belong to that text.
    let next = marks.map(transaction.changes);
    for (const effect of transaction.effects) {
      if (!effect.is(changeMarks)) continue;
      const { add, clear } = effect.value;
      if (clear.size > 0) next = next.update({ filter: (_from, _to, mark) => !clear.has(mark.spec.id) });
      const ranges = add.map(({ id, from, to, className }) =>
        Decoration.mark({ class: className, id }).range(from, to),
      );
      // Marks arrive in the order of the calls, not of their places, and the set must be sorted.
      next = next.update({ add: ranges, sort: true });
    }
    return next;
  },
  // The innermost element wins over the colours of the syntax.
  provide: (field) => Prec.highest(EditorView.decorations.from(field)),
});

/** Collects marks into one update: 200 single ones would take a tenth of a second. */
export function markBatch(view: EditorView) {
  let nextId = 1;
  let depth = 0;
  let added = new Map<number, MarkRange>();
  let cleared = new Set<number>();

  function flush() {
    if (added.size === 0 && cleared.size === 0) return;
    const value = { add: [...added.values()], clear: cleared };
    // Both collections are renewed before the dispatch, so that a mark made while it runs joins
    // the next batch.
    added = new Map();
    cleared = new Set();
    view.dispatch({ effects: changeMarks.of(value) });
  }

  function settle() {
    if (depth === 0) flush();
  }

  return {
    flush,
    add(from: number, to: number, className: string): TextMark {
      // An empty mark is not allowed in the editor. The caller still gets an object that can be
      // cleared.
      if (from >= to) return { clear() {} };
      const id = nextId++;
      added.set(id, { id, from, to, className });
      settle();
      return {
        clear() {
          // A mark that still waits is just dropped from the batch; one already sent needs a
          // clearing in the next update.
          if (!added.delete(id)) cleared.add(id);
          settle();
        },
      };
    },
    together(run: () => void) {
      // Calls can be nested: only the end of the outermost brings the depth to 0 and sends the
      // batch.
      depth += 1;
      try {
        run();
      } finally {
        // Done also when `run` throws, since a depth left above 0 would hold back later marks.
        depth -= 1;
        settle();
      }
    },
  };
}
