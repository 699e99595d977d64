/** The small schema language in which tools and operations describe their arguments, and its check. */
import { isRecord } from "../model/checks";
import { fault } from "./fault";

type Kind = "object" | "array" | "string" | "integer" | "number" | "boolean";

/** Sent to clients as it stands. One without `type` and `enum` takes anything. */
export interface Schema {
  readonly type?: Kind;
  readonly enum?: readonly unknown[];
  readonly properties?: Readonly<Record<string, Schema>>;
  readonly required?: readonly string[];
  readonly additionalProperties?: false;
  readonly items?: Schema;
  readonly maxItems?: number;
  readonly minimum?: number;
  readonly maximum?: number;
}

/** What a value is once it has passed the check against the schema `S`. */
export type ValueOf<S> = S extends { enum: readonly (infer Choice)[] }
  ? Choice
  : S extends { type: infer K }
    ? K extends "string"
      ? string
      : K extends "integer" | "number"
        ? number
        : K extends "boolean"
          ? boolean
          : K extends "array"
            ? S extends { items: infer Item }
              ? ValueOf<Item>[]
              : unknown[]
            : S extends { properties: infer P; required: readonly (infer Needed)[] }
              ? ObjectOf<P, Needed>
              : Record<string, unknown>
    : unknown;

/**
 * Splits the members by whether their name is in `Needed`, since a mapped type can't make only
 * some of its members optional.
 */
type ObjectOf<P, Needed> = { [Name in keyof P as Name extends Needed ? Name : never]: ValueOf<P[Name]> } & {
  [Name in keyof P as Name extends Needed ? never : Name]?: ValueOf<P[Name]>;
};

export const text = { type: "string" } as const;
export const number = { type: "number" } as const;
export const integer = { type: "integer" } as const;
export const boolean = { type: "boolean" } as const;
export const object = { type: "object" } as const;
export const anything = {} as const;

/**
 * The const type parameter keeps the literals, so choice("a", "b") gives the type "a" | "b" and
 * not string.
 */
export const choice = <const Choice>(...values: readonly Choice[]) => ({ enum: values }) as const;

export const bounded = <K extends "number" | "integer">(type: K, minimum: number, maximum: number) =>
  ({ type, minimum, maximum }) as const;

/**
 * Leaves maxItems out when it isn't given, so the schema sent to clients has no empty member. The
 * check then falls back on its own limit.
 */
export const listOf = <const Item extends Schema>(items: Item, maxItems?: number) =>
  ({ type: "array", items, ...(maxItems === undefined ? {} : { maxItems }) }) as const;

/** An object with these members and no others. */
export const shape = <
  const P extends Readonly<Record<string, Schema>>,
  const Needed extends readonly (keyof P & string)[] = readonly [],
>(
  properties: P,
  required?: Needed,
) =>
  ({
    type: "object",
    properties,
    required: (required ?? []) as Needed,
    additionalProperties: false,
  }) as const;

/** Refuses a value that doesn't fit; `path` names it in the message. */
export function validate(schema: Schema, value: unknown, path = "params"): void {
  // For example, shape({ n: bounded("integer", 0, 9) }) with { n: 12 } goes through
  // problemInObject to the member n. 12 passes as an integer but lies above 9, so the fault reads
  // "params.n: out of range".
  const problem = problemIn(schema, value, path, "invalid choice");
  if (problem) throw fault("invalid_argument", problem);
}

/** What is wrong with the value, or nothing. `wrongChoice` is said of a value that isn't in an `enum`. */
export function problemIn(
  schema: Schema,
  value: unknown,
  path: string,
  wrongChoice: string,
): string | undefined {
  // includes() compares objects by identity, so choices should be plain values. A value that
  // passes goes on to the checks below, should the schema also have a type.
  if (schema.enum && !schema.enum.includes(value)) return `${path}: ${wrongChoice}`;
  if (schema.type === "object") return problemInObject(schema, value, path, wrongChoice);
  if (schema.type === "array") return problemInList(schema, value, path, wrongChoice);
  if (schema.type && !FITS[schema.type](value)) return `${path}: ${WANTED[schema.type]} required`;
  // Limits concern numbers alone. Both ends are allowed: with 0 to 9, 0 and 9 pass.
  if (typeof value !== "number") return undefined;
  const { minimum = -Infinity, maximum = Infinity } = schema;
  return value < minimum || value > maximum ? `${path}: out of range` : undefined;
}

/**
 * Neither number check converts its value, so "80", NaN and Infinity are refused. Integers must
 * also lie within the range that a double holds exactly.
 */
const FITS = {
  integer: Number.isSafeInteger,
  number: Number.isFinite,
  string: (value: unknown) => typeof value === "string",
  boolean: (value: unknown) => typeof value === "boolean",
};

const WANTED = { integer: "integer", number: "finite number", string: "string", boolean: "boolean" };

function problemInObject(schema: Schema, value: unknown, path: string, wrongChoice: string) {
  if (!isRecord(value)) return `${path}: object required`;
  // Asks whether the member exists, not what it holds: null counts as present here and is judged
  // by the member's own schema.
  const missing = schema.required?.find((name) => !Object.hasOwn(value, name));
  if (missing !== undefined) return `${path}.${missing} required`;
  const { properties = {} } = schema;
  for (const [name, member] of Object.entries(value)) {
    // Looks at own properties only, or a member called "toString" would find the inherited
    // function and pass as known.
    const known = Object.hasOwn(properties, name) ? properties[name] : undefined;
    if (!known && schema.additionalProperties === false) return `${path}.${name} unknown`;
    // The first problem ends the search, so a client learns of one fault at a time. Unknown
    // members pass unchecked unless the schema forbids them.
    const problem = known && problemIn(known, member, `${path}.${name}`, wrongChoice);
    if (problem) return problem;
  }
  return undefined;
}

function problemInList(schema: Schema, value: unknown, path: string, wrongChoice: string) {
  // A list without a limit of its own may have up to 10,000 items. The length is tested first, so
  // an overlong list is refused before its items are walked through.
  if (!Array.isArray(value) || value.length > (schema.maxItems ?? 10_000)) return `${path}: invalid array`;
  if (!schema.items) return undefined;
  for (const [index, item] of value.entries()) {
    // The index goes into the path, so a fault in the third item is reported under params[2].
    const problem = problemIn(schema.items, item, `${path}[${index}]`, wrongChoice);
    if (problem) return problem;
  }
  return undefined;
}
