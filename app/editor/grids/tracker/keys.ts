/** Which key presses are commands, and not text or the business of a dialog. */
import { isPageCovered } from "../../platform";

const TEXT_FIELDS = 'input, textarea, select, [contenteditable="true"]';
const CONTROLS = `button, .floating-help-body, ${TEXT_FIELDS}`;

export function isCommandKey(event: KeyboardEvent): boolean {
  const writesText = event.isComposing || event.getModifierState("AltGraph");
  return !event.defaultPrevented && !writesText && !isPageCovered();
}

export function isInTextField(element: Element | null | undefined): boolean {
  return element?.closest(TEXT_FIELDS) != null;
}

/** What is typed there is undone there. */
export function hasOwnUndo(element: Element | null | undefined): boolean {
  const field = element?.closest(TEXT_FIELDS);
  return field != null && !field.matches("select, [type=range], [type=checkbox]");
}

/** Also in a button, which has keys of its own. */
export function isInControl(element: Element | null | undefined): boolean {
  return element?.closest(CONTROLS) != null;
}

/** Where the user may want to mark all text: a field, the log or a dialog. */
export function isInText(element: Element | undefined): boolean {
  // A click into the log gives it no focus.
  const caret = element?.matches("body") && element.ownerDocument.getSelection()?.anchorNode?.parentElement;
  return (caret || element)?.closest(`${TEXT_FIELDS}, [role="log"], [role="dialog"]`) != null;
}
