/** The controls of the page as clients see them, and setting one as a user would. */
import { fault } from "./fault";
import type { ToolArguments } from "./host";
import { number, validate } from "./schema";
import { fetchArtifact } from "./transfer";

/**
 * What a client may see is whatever matches here and lies outside the parts named in `OUTSIDE`. An
 * element with `data-hook` counts whatever its tag, so its description can lack a value and a
 * type.
 */
const CONTROLS = 'button, input, select, textarea, [data-hook], [role="menuitem"]';
/** The bridge's own button, the music text and drawings. */
const OUTSIDE = '[id^="abc-mcp-"], .cm-editor, svg';
/**
 * Cuts only a label taken from the element's text; an `aria-label` or a title goes out in full.
 */
const LONGEST_LABEL = 160;

/** One identifier for the whole life of an element. */
const identifiers = new WeakMap<Element, string>();
/**
 * Counts on across all documents, so two elements without id and hook never share a number, even
 * in different windows.
 */
let serial = 0;

/**
 * The first answer is kept: an element listed as `control:3` stays that even if it gains an id
 * later. Ids and hooks aren't checked for duplicates, so two elements with the hook `play` are
 * both `hook:play`.
 */
function identifierOf(element: HTMLElement): string {
  let known = identifiers.get(element);
  if (known === undefined) {
    const { id } = element;
    const { hook } = element.dataset;
    known = id ? `id:${id}` : hook ? `hook:${hook}` : `control:${++serial}`;
    identifiers.set(element, known);
  }
  return known;
}

/**
 * Keeps the order of the documents, and within each the order of its elements. `findControl`
 * relies on this order when it takes the last match.
 */
const controlsOf = (documents: Iterable<Document>): HTMLElement[] =>
  [...documents].flatMap((document) =>
    [...document.querySelectorAll<HTMLElement>(CONTROLS)].filter((element) => !element.closest(OUTSIDE)),
  );

export const listControls = (documents: Iterable<Document>): object[] => controlsOf(documents).map(describe);

/**
 * An empty `aria-label` or title falls through to the next source of a label. An element that
 * isn't laid out, as under `display: none`, has no client rectangles and so counts as not visible.
 */
function describe(element: HTMLElement): object {
  const control = {
    controlId: identifierOf(element),
    label:
      element.getAttribute("aria-label") ||
      element.title ||
      element.textContent?.trim().slice(0, LONGEST_LABEL) ||
      "",
    tag: element.tagName.toUpperCase(),
    type: "type" in element ? element.type : undefined,
    disabled: isDisabled(element),
    visible: element.getClientRects().length > 0,
  };
  if (isInput(element)) {
    const { type, checked, value, min, max, step } = element;
    // What stands in a password field is no client's business.
    const shown = type === "password" ? {} : { value: type === "checkbox" ? checked : value };
    return { ...control, ...shown, min, max, step };
  }
  if (isSelect(element)) {
    // The values listed here are the ones that `setControl` compares with, so a client can send
    // one back unchanged.
    const options = [...element.options].map(({ value, text, disabled }) => ({
      value,
      label: text,
      disabled,
    }));
    return { ...control, value: element.value, options };
  }
  return "value" in element ? { ...control, value: element.value } : control;
}

/** Elements of other windows are no instances of this one's classes. */
const isInput = (element: Element): element is HTMLInputElement => element.localName === "input";
const isSelect = (element: Element): element is HTMLSelectElement => element.localName === "select";
const isTextArea = (element: Element): element is HTMLTextAreaElement => element.localName === "textarea";
const isDisabled = (element: Element) => "disabled" in element && element.disabled === true;

/** Of several with one identifier the last one counts. */
export function findControl(documents: Iterable<Document>, id: string | undefined): HTMLElement {
  // Searches the page afresh on each call, so an element that has since left its document is
  // unknown, although its identifier may still be remembered.
  const found = controlsOf(documents).findLast((element) => identifierOf(element) === id);
  if (!found) throw fault("unknown_control", "Unknown control; refresh abc_ui list");
  if (isDisabled(found)) throw fault("disabled_control", "Control is disabled");
  return found;
}

/** The tool `abc_ui`. That the control took it says nothing about what came of it. */
export async function operateControl(control: HTMLElement, args: ToolArguments): Promise<object> {
  if (args.operation === "set") setControl(control, args.value);
  else if (args.operation === "activate") control.click();
  else if (isInput(control) && control.type === "file") {
    // Whatever is neither "set" nor "activate" ends up here or in the refusal below. The file is
    // fetched in full before the input is touched, so a failed fetch leaves the earlier choice.
    chooseFile(control, await fetchArtifact(args.artifactId ?? ""));
  } else throw fault("invalid_argument", "Not a file input");
  return { dispatched: true };
}

/**
 * A `FileList` can't be constructed by script, so a `DataTransfer` supplies one. It replaces what
 * was chosen before.
 */
export function chooseFile(input: HTMLInputElement, file: File): void {
  const choice = new DataTransfer();
  choice.items.add(file);
  input.files = choice.files;
  announceValue(input);
}

/**
 * The order of the branches matters: file inputs, checkboxes and radio buttons are inputs too, and
 * must be caught before the general branch writes text to them. A branch that throws skips the
 * events at the end.
 */
export function setControl(control: HTMLElement, value: unknown): void {
  if (isSelect(control)) {
    // Compared as text, so the number 4 finds the option "4". A select given an unknown value
    // would end up with nothing chosen, hence the check beforehand.
    const option = [...control.options].find((option) => option.value === String(value));
    if (!option || option.disabled) throw fault("invalid_argument", "Invalid select option");
    control.value = option.value;
  } else if (isInput(control) && control.type === "file") {
    throw fault("invalid_argument", "Use file operation and artifactId");
  } else if (isInput(control) && (control.type === "checkbox" || control.type === "radio")) {
    if (typeof value !== "boolean") throw fault("invalid_argument", "Boolean required");
    control.checked = value;
  } else if (isInput(control) || isTextArea(control)) {
    writeValue(control, value);
  } else {
    throw fault("invalid_argument", "Not a value control");
  }
  announceValue(control);
}

function writeValue(control: HTMLInputElement | HTMLTextAreaElement, value: unknown): void {
  if (isInput(control) && (control.type === "number" || control.type === "range")) {
    validate(number, value);
    // An empty bound means none, and must be asked for first because `Number("")` is 0. With `min`
    // empty and `max` "10", -5 passes and 12 is refused.
    const isWithin =
      (control.min === "" || Number(value) >= Number(control.min)) &&
      (control.max === "" || Number(value) <= Number(control.max));
    if (!isWithin) throw fault("invalid_argument", "Value out of bounds");
  }
  control.value = String(value);
  // The browser judges only what the control already holds, so rules such as `step` can be checked
  // only after writing.
  if (!control.validity.valid) throw fault("invalid_argument", "Invalid control value");
}

/** As a browser does for its user. */
function announceValue(control: HTMLElement): void {
  // The control may belong to another window, so the event is made with that window's class.
  // Bubbling lets listeners on ancestors hear it too.
  const { Event: WindowEvent } = control.ownerDocument.defaultView ?? window;
  for (const type of ["input", "change"]) control.dispatchEvent(new WindowEvent(type, { bubbles: true }));
}
