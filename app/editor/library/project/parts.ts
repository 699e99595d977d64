/**
 * What a saved project consists of. Whoever owns a piece of the document defines its part here; saving, checking,
 * loading, undo and the question whether something has changed all go through this one list.
 */
import type { ProjectDocument } from "../../state/document";

/** In the order in which they are written and loaded. */
const FIELDS = [
  "abc",
  "title",
  "key",
  "annos",
  "midi",
  "playbackSource",
  "tuneIndex",
  "sourceFormat",
  "follow",
  "cleanupInfo",
  "abcDetached",
  "originalMidi",
  "originalAsset",
  "voiceStates",
  "renderOptions",
  "tempoOverride",
  "updatedAt",
  "audioAnalysis",
  "playbackLoop",
] as const satisfies readonly (keyof ProjectDocument)[];

export type PartField = (typeof FIELDS)[number];

export interface DocumentPart<Field extends PartField = PartField> {
  readonly field: Field;
  /** "music": a change is an edit. "setting": an edit when the project was marked dirty for it. "view": never one. */
  readonly kind: "music" | "setting" | "view";
  /** The stored value now; nothing leaves the field out. It may be shared with the page: nobody changes it. */
  write(): ProjectDocument[Field] | undefined;
  /** What of it counts when two states are compared; absent: all. */
  identity?(stored: ProjectDocument[Field]): unknown;
  /**
   * Normalises what comes from outside, or throws a sentence for the user. Reads and changes nothing of the page.
   * Absent: the field is taken as it is.
   */
  check?(stored: unknown, project: Readonly<Record<string, unknown>>): ProjectDocument[Field] | undefined;
  /** Puts it in the place of the present value; nothing stands for the default. Absent: the page needs nothing of it. */
  apply?(stored: ProjectDocument[Field]): void;
  /** `apply` has to know the new music: it comes when all other parts stand. */
  readonly needsMusic?: boolean;
}

let parts: readonly DocumentPart[] = FIELDS.map(keptPart);

export function defineDocumentPart<Field extends PartField>(part: DocumentPart<Field>): void {
  parts = parts.map((other) => (other.field === part.field ? part : other));
}

/** In the order of the fields. */
export function documentParts(): readonly DocumentPart[] {
  return parts;
}

/** While a field has no owner, its value goes back into the file as it came. */
function keptPart<Field extends PartField>(field: Field): DocumentPart<Field> {
  let kept: ProjectDocument[Field] | undefined;
  return {
    field,
    kind: "music",
    write: () => kept,
    apply(stored) {
      kept = stored;
    },
  };
}
