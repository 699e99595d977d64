/** What the bridge needs to know of the page it stands in: the editor, or an exported lesson. */
import type { EventLog } from "./events";
import type { Schema, ValueOf } from "./schema";

/** Arguments of a tool. The companion has checked them against the tool's schema. */
export interface ToolArguments {
  readonly documentId?: string;
  readonly expectedRevision?: number;
  readonly requestId?: string;
  readonly operation?: string;
  readonly params?: object;
  readonly preview?: boolean;
  readonly confirmations?: readonly string[];
  readonly promptResponses?: Readonly<Record<string, unknown>>;
  readonly controlId?: string;
  readonly value?: unknown;
  readonly artifactId?: string;
  readonly format?: string;
  readonly mode?: string;
  readonly loop?: boolean;
  readonly options?: Readonly<Record<string, unknown>>;
  readonly jobId?: string;
  readonly approveLosses?: boolean;
}

export interface ReadArguments {
  readonly resource?: string;
  readonly offset?: number;
  readonly limit?: number;
  readonly track?: number;
  readonly start?: number;
  readonly end?: number;
  readonly since?: number;
}

/** A question that the command didn't answer. */
export type Question =
  { type: "confirm"; text: string } | { type: "prompt"; text: string; defaultValue?: string };

/** What goes with a command. */
export interface RemoteContext {
  /** Say what would happen, and change nothing. */
  readonly preview: boolean;
  readonly questions: Question[];
  readonly events: EventLog;
  /** What the page tells of itself now. */
  state(): Record<string, unknown>;
}

/** Something that clients can have done, by its name. */
export interface Operation {
  readonly name: string;
  readonly schema: Schema;
  readonly readOnly: boolean;
  readonly hasPreview: boolean;
  /** The parameters have passed the check against the schema. */
  run(params: unknown, context: RemoteContext): unknown;
}

/** What an operation gives when it has changed nothing, though nobody refused. */
export class NothingDone {
  /** `reason` says why, and what the client can do about it. */
  constructor(readonly reason: string) {}
}

export const nothingDone = (reason: string): NothingDone => new NothingDone(reason);

/** Keeps the parameters' type beside their schema. */
export const operation = <const S extends Schema>(
  name: string,
  schema: S,
  run: (params: ValueOf<S>, context: RemoteContext) => unknown,
  { readOnly = false, hasPreview = false } = {},
): Operation => ({
  name,
  schema,
  readOnly,
  hasPreview,
  run: (params, context) => run(params as ValueOf<S>, context),
});

export type RemoteTool = (args: ToolArguments, context: RemoteContext) => unknown;

export interface DocumentVersion {
  readonly documentId: string;
  /** Rises with every change that a client could notice. */
  readonly revision: number;
}

export interface BridgeHost {
  readonly kind: "editor" | "lesson";
  /** Looks whether the document has changed. */
  sync(): DocumentVersion;
  /** `isAsked`: a client waits for it, so it may take time. */
  state(isAsked: boolean): Record<string, unknown>;
  read(args: ReadArguments, context: RemoteContext): unknown;
  /** Where controls are looked for. */
  documents(): Iterable<Document>;
  readonly operations: ReadonlyMap<string, Operation>;
  /** Refuses a change that can't be made now. */
  guard(tool: string, args: ToolArguments): void;
  /** Tools that the page answers in a way of its own. */
  readonly tools: ReadonlyMap<string, RemoteTool>;
  readonly lastError: { clear(): void; read(): string | undefined };
}
