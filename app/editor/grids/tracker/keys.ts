/** Where keys have another meaning than in the grid. */
const TEXT_FIELDS = 'input, textarea, select, [contenteditable="true"]';
const CONTROLS = `button, .floating-help-body, ${TEXT_FIELDS}`;

export function isInTextField(element: Element | null | undefined): boolean {
  return element?.closest(TEXT_FIELDS) != null;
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
