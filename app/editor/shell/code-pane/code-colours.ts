/** Colours the ABC text that is in view. */
import { type Line, RangeSetBuilder } from "@codemirror/state";
import {
  Decoration,
  type DecorationSet,
  type EditorView,
  ViewPlugin,
  type ViewUpdate,
} from "@codemirror/view";
import { abcTokenAt } from "./abc-mode";

/**
 * One decoration for each colour class, shared by all updates.
 */
const marks = new Map<string, Decoration>();

function markOf(type: string): Decoration {
  const known = marks.get(type) ?? Decoration.mark({ class: `cm-${type}` });
  marks.set(type, known);
  return known;
}

/**
 * Rebuilds the colours from nothing for the lines that the visible ranges touch, as whole lines.
 */
function colourVisibleLines({ state, visibleRanges }: EditorView): DecorationSet {
  const colours = new RangeSetBuilder<Decoration>();
  let coloured = 0;
  for (const { from, to } of visibleRanges) {
    for (let at = from; at <= to; ) {
      const line = state.doc.lineAt(at);
      at = line.to + 1;
      // Two visible ranges can lie in one long line. Colouring it twice would hand the builder
      // ranges out of order, which it refuses.
      if (line.number <= coloured) continue;
      coloured = line.number;
      colourLine(line, colours);
    }
  }
  return colours.finish();
}

/** Neighbours of one colour share a mark: with an element for each note the pane would answer keys slowly. */
function colourLine({ from, text }: Line, colours: RangeSetBuilder<Decoration>): void {
  let start = 0;
  let colour = "";
  for (let at = 0; at < text.length; ) {
    const { to, type } = abcTokenAt(text, at);
    // A mark is written when the colour changes, because its end is known only then. In
    // "[K:D]gf:|" the notes g and f become one mark from 5 to 7, added when the bar is met at 7.
    if (type !== colour) {
      if (colour) colours.add(from + start, from + at, markOf(colour));
      start = at;
      colour = type;
    }
    at = to;
  }
  // The last stretch has no change of colour after it.
  if (colour) colours.add(from + start, from + text.length, markOf(colour));
}

export const abcColours = ViewPlugin.fromClass(
  class {
    decorations: DecorationSet;
    constructor(view: EditorView) {
      this.decorations = colourVisibleLines(view);
    }
    update(update: ViewUpdate) {
      // A mere move of the cursor keeps the old set.
      if (update.docChanged || update.viewportChanged) this.decorations = colourVisibleLines(update.view);
    }
  },
  { decorations: (plugin) => plugin.decorations },
);
