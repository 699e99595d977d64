/** The field in which somebody is typing. */
import { isFocusable } from "./dialogs";
import { appActiveElement } from "./live-documents";

/**
 * Takes over what stands in it: most fields are read when they are left. Whoever saves or replaces the document calls
 * this first. The keyboard stays where it is.
 */
export function finishField(): void {
  const field = appActiveElement();
  if (field?.localName !== "input" || !isFocusable(field)) return;
  field.blur();
  if (field.isConnected) field.focus({ preventScroll: true });
}
