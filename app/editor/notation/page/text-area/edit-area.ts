/** Lets an `Editor` work with a plain text area. */
import { pageElement } from "../page-element";

/** Who hears of the text area's changes. */
export interface EditAreaListener {
  fireChanged(): void;
  fireSelectionChanged(): void;
}

/**
 * Keeps no copy of the current text: reads go to the element. Only `initialText` is stored, as the
 * mark to compare with.
 */
export class EditArea {
  readonly textarea: HTMLTextAreaElement;
  /** The text that counts as saved. */
  initialText: string;
  /**
   * Kept because assigning `value` from a script fires no DOM event, so `setString` has to call
   * the listener itself.
   */
  changelistener: EditAreaListener | undefined;
  /**
   * Set by the handlers of `addChangeListener` and read by that of `addSelectionListener`, so
   * drags are reported only when both were called.
   */
  #isDragging = false;

  constructor(textarea: string | HTMLElement) {
    const element = pageElement(textarea);
    if (!(element instanceof HTMLTextAreaElement)) throw new Error("The music needs a text area");
    this.textarea = element;
    this.initialText = element.value;
  }

  addSelectionListener(listener: Pick<EditAreaListener, "fireSelectionChanged">): void {
    this.textarea.addEventListener("mousemove", () => {
      if (this.#isDragging) listener.fireSelectionChanged();
    });
  }

  addChangeListener(listener: EditAreaListener): void {
    this.changelistener = listener;
    this.textarea.addEventListener("keyup", () => listener.fireChanged());
    this.textarea.addEventListener("change", () => listener.fireChanged());
    this.textarea.addEventListener("mousedown", () => {
      this.#isDragging = true;
      listener.fireSelectionChanged();
    });
    // Releasing the button may end a drag or follow a paste, so it counts as a possible change;
    // the listener compares the text.
    this.textarea.addEventListener("mouseup", () => {
      this.#isDragging = false;
      listener.fireChanged();
    });
  }

  getSelection(): { start: number; end: number } {
    return { start: this.textarea.selectionStart, end: this.textarea.selectionEnd };
  }

  setSelection(start: number, end: number): void {
    this.textarea.setSelectionRange(start, end);
    this.textarea.focus();
  }

  getString(): string {
    return this.textarea.value;
  }

  setString(text: string): void {
    this.textarea.value = text;
    // Read back from the element, which turns "\r\n" into "\n"; the raw argument could differ from
    // the value at once. It must be set before the listener runs, since that may compare the two.
    this.initialText = this.getString();
    this.changelistener?.fireChanged();
  }

  getElem(): HTMLTextAreaElement {
    return this.textarea;
  }
}
