/** Marks and texts over the score: what a stored record looks like, whether it was loaded or made here. */
import { Refusal } from "../../languages/refusal";
import { checkedNumber, isRecord } from "../../model/checks";
import { clamp } from "../../model/units";
import type { Annotation, AnnotationType } from "../../state/annotations";

const ANNOTATION_TYPES: readonly AnnotationType[] = [
  "fingering",
  "breath",
  "bowing",
  "text",
  "highlight",
  "circle",
  "arrow",
  "section",
  "dynamic",
  "articulation",
  "ornament",
  "tempomark",
];

export const MOST_ANNOTATIONS = 10_000;

const LONGEST_TEXT = 4000;
const USUAL_COLOR = "#333333";
const COLOR = /^#[0-9a-f]{6}$/i;
/** Pixels. */
const USUAL_SIZE = 14;
const SMALLEST_SIZE = 4;
const LARGEST_SIZE = 200;

/** The marks of a saved project. One that breaks a rule makes the whole list fail, with a sentence for the user. */
export function validateAnnotations(input?: unknown): Annotation[] {
  if (input === undefined) return [];
  if (!Array.isArray(input) || input.length > MOST_ANNOTATIONS) throw new Refusal("Invalid annotations");
  const list = input.map(checkedAnnotation);
  if (new Set(list.map(({ id }) => id)).size < list.length) {
    throw new Error("Duplicate annotation identifier");
  }
  return list;
}

function checkedAnnotation(input: unknown, index: number): Annotation {
  const type = isRecord(input) ? ANNOTATION_TYPES.find((known) => known === input.type) : undefined;
  if (!isRecord(input) || !type) {
    throw new Error(`Unknown annotation type; there are ${ANNOTATION_TYPES.join(", ")}`);
  }
  const { id, color } = input;
  if (color && !isColor(color)) throw new Error("Invalid annotation color");
  return {
    id: isIdentifier(id) ? id : index + 1,
    type,
    text: shortText(input.text),
    x: checkedNumber(input.x, 0, 100, "Annotation x"),
    y: checkedNumber(input.y, 0, 100, "Annotation y"),
    size: checkedNumber(input.size || USUAL_SIZE, SMALLEST_SIZE, LARGEST_SIZE, "Font size"),
    color: isColor(color) ? color : USUAL_COLOR,
    ...extent("width", input.width, (value) => checkedNumber(value, 0, 100, "Annotation width")),
    ...extent("height", input.height, (value) => checkedNumber(value, 0, 100, "Annotation height")),
    auto: Boolean(input.auto),
    ...checkedAnchor(input.anchor),
    tuneIndex: isInteger(input.tuneIndex) ? input.tuneIndex : 0,
  };
}

function checkedAnchor(anchor: unknown): Pick<Annotation, "anchor"> {
  if (!isRecord(anchor)) return {};
  const { start, dx, dy } = anchor;
  return isInteger(start) && isNumber(dx) && isNumber(dy) ? { anchor: { start, dx, dy } } : {};
}

/** A mark as the page makes it, before it has its place among the stored ones. */
export type AnnotationDraft = Omit<Annotation, "tuneIndex">;

/** Holds a mark of the page within the bounds of a stored one: what is in the list can be saved and opened again. */
export function storableAnnotation(draft: AnnotationDraft, tuneIndex: number): Annotation {
  return {
    ...draft,
    text: shortText(draft.text),
    x: percent(draft.x),
    y: percent(draft.y),
    size: Number.isFinite(draft.size) ? clamp(draft.size, SMALLEST_SIZE, LARGEST_SIZE) : USUAL_SIZE,
    color: isColor(draft.color) ? draft.color : USUAL_COLOR,
    ...extent("width", draft.width, percent),
    ...extent("height", draft.height, percent),
    tuneIndex,
  };
}

function extent<Key extends "width" | "height", Value>(
  key: Key,
  value: Value | null | undefined,
  held: (value: Value) => number,
): { [Name in Key]?: number } {
  const result: { [Name in Key]?: number } = {};
  if (value !== undefined && value !== null) result[key] = held(value);
  return result;
}

const shortText = (text: unknown) => String(text ?? "").slice(0, LONGEST_TEXT);

const percent = (value: number) => (Number.isFinite(value) ? clamp(value, 0, 100) : 0);

const isNumber = (value: unknown): value is number => Number.isFinite(value);
const isInteger = (value: unknown): value is number => Number.isInteger(value);
const isIdentifier = (value: unknown): value is number => Number.isSafeInteger(value) && Number(value) > 0;
const isColor = (value: unknown): value is string => typeof value === "string" && COLOR.test(value);
