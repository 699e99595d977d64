/** The code pane as everyone else knows it. A place given as a number is an offset into the text. */

export interface TextMark {
  clear(): void;
}

/** Counted from 0. */
export interface Position {
  line: number;
  ch: number;
}

export interface Selection {
  anchor: Position;
  head: Position;
}

/** Places in the text before the change. In a list the last change comes first. */
export interface TextChange {
  from: number;
  to: number;
  removed: string;
  text: string;
}

/** Who changes the text: the user in the pane, a program in the same way, a musical edit, or the loading of another state. */
export type Writer = "user" | "program" | "edit" | "load";

export type ChangeListener = (changes: readonly TextChange[], writer: Writer) => void;

export interface CodeEditor {
  readonly element: HTMLElement;
  /** Lines are joined by line feeds. */
  getValue(): string;
  /** One undoable change of the stretch that differs; cursor, marks and scroll elsewhere stay. */
  setValue(text: string, writer?: Writer): void;
  /** At the cursor, which then stands behind it; replaces nothing. */
  insert(text: string): void;
  lineCount(): number;
  /** Of the lines that are on the page: those in sight and some around them. */
  drawnLineCount(): number;
  position(offset: number): Position;
  offset(position: Position): number;
  /** The cursor is the first one's head. */
  selections(): Selection[];
  select(selections: readonly Selection[]): void;
  selectAll(): void;
  mark(from: number, to: number, className: string): TextMark;
  /** Marks made inside are drawn at once. */
  operation(run: () => void): void;
  /** Logical pixels, without the interface zoom; so are the line height and the gutter's width. */
  scrollInfo(): {
    left: number;
    top: number;
    width: number;
    height: number;
    clientWidth: number;
    clientHeight: number;
  };
  scrollTo(left: number, top: number): void;
  scrollIntoView(offset: number, margin?: number): void;
  /** Window pixels, interface zoom included. */
  coordinates(offset: number): { left: number; top: number; bottom: number };
  lineHeight(): number;
  gutterWidth(): number;
  /** Keeps at least so many steps. */
  setUndoDepth(depth: number): void;
  clearUndo(): void;
  /** Names such as "Ctrl-Z" or "Cmd-Shift-Z". */
  addKeys(keys: Record<string, () => void>): void;
  /** A word of Japanese or Chinese, say, stands there half written. */
  isComposing(): boolean;
  focus(): void;
  /** Measures again, after the pane changed its size out of sight. */
  refresh(): void;
  /** Called synchronously; also, with an empty list, when `setValue` brings an equal text. */
  onChange(listener: ChangeListener): void;
  onScroll(listener: () => void): void;
}
