/** The tools that clients see, and who answers each. */
import {
  anything,
  boolean,
  choice,
  integer,
  listOf,
  number,
  object,
  problemIn,
  type Schema,
  shape,
  text,
  type ValueOf,
} from "../../editor/remote/schema";
import { artifactTool, getArtifact } from "./artifacts";
import { launch } from "./bridge-server";
import { err } from "./failure";
import { counts, listInstances, type PageArguments, remote } from "./instances";

/**
 * `as const` keeps each name as a literal type. The list is spread into the `choice` of
 * `abc_read`, so a name added here is accepted there at once and reaches the page, which then has
 * to answer it.
 */
export const PAGE_RESOURCES = [
  "state",
  "source",
  "model",
  "annotations",
  "mix",
  "score",
  "diagnostics",
  "history",
  "layout",
  "events",
  "project",
  "bank",
  "startup",
] as const;

/**
 * The common form of all tools. Each tool has its own argument type, so `run` takes `unknown`
 * here; otherwise tools with different schemas couldn't stand in one list.
 */
interface Tool {
  readonly name: string;
  readonly description: string;
  readonly inputSchema: Schema;
  /**
   * Becomes `readOnlyHint` and `idempotentHint` in `TOOLS`, and its opposite becomes
   * `destructiveHint`.
   */
  readonly readOnly: boolean;
  /**
   * May give back a plain value or a promise, as the result type is `unknown`; the caller has to
   * await it.
   */
  run(args: unknown, signal: AbortSignal): unknown;
}

/** `run` gets arguments that have passed the check. */
const tool = <S extends Schema>(
  name: string,
  description: string,
  inputSchema: S,
  run: (args: ValueOf<S>, signal: AbortSignal) => unknown,
  readOnly = false,
): Tool => ({
  name,
  description,
  inputSchema,
  readOnly,
  // The cast checks nothing at run time. It holds because `prepareCall` tests the arguments
  // against this same `inputSchema` first, so `run` must not be reached by another way.
  run: (args, signal) => run(args as ValueOf<S>, signal),
});

/** A tool that the page answers. */
const pageTool = (name: string, description: string, inputSchema: Schema, readOnly = false): Tool => ({
  name,
  description,
  inputSchema,
  readOnly,
  // The tool's own name goes along with the arguments, so renaming a page tool also changes what
  // the page is asked for.
  run(args, signal) {
    const command = args as PageArguments;
    // The artifact is looked up before anything is sent, and the result isn't used. If the lookup
    // throws, `remote` is never reached and the page doesn't see the command.
    if (typeof command.artifactId === "string") getArtifact(command.artifactId);
    return remote(name, command, signal);
  },
});

/**
 * Only says which fields may be given and their kinds. Which of them must be given is listed for
 * each tool in the second argument of `shape`: `abc_read` asks for `instanceId` but leaves
 * `documentId` optional.
 */
const target = { instanceId: text, documentId: text };
/**
 * Fields shared by the tools that can change a document. `confirmations` and `promptResponses` are
 * in no list of required names, so a client may leave them out.
 */
const mutation = {
  ...target,
  expectedRevision: integer,
  requestId: text,
  confirmations: listOf(text),
  promptResponses: object,
};
/**
 * The names that edit, control, import and export require on top of their own. `abc_ui` and
 * `abc_lesson` accept the same fields but require only `instanceId` and `operation`, so a call
 * that just lists or reads needs no revision.
 */
const change = ["instanceId", "documentId", "expectedRevision", "requestId"] as const;

/**
 * Entries made with `tool` are answered in this process, those made with `pageTool` are passed on
 * to an instance. Clients get them in this order. Names must differ, because `prepareCall` takes
 * the first match. An entry that doesn't end in `true` is announced as destructive.
 */
const tools: readonly Tool[] = [
  tool(
    "abc_server_metrics",
    "Read cumulative server CPU time in microseconds, uptime and memory usage. Subtract two samples to measure CPU cost; 100% represents one fully occupied core.",
    shape({}),
    () => ({
      cpuMicroseconds: process.cpuUsage(),
      uptimeSeconds: process.uptime(),
      memoryBytes: process.memoryUsage(),
      ...counts(),
    }),
    true,
  ),
  tool(
    "abc_instances",
    "List connected editor/lesson instances and their current document revisions.",
    shape({}),
    listInstances,
    true,
  ),
  tool(
    "abc_launch",
    "Open the local editor in the default browser or return its connection URL.",
    shape({ open: boolean, artifactId: text }),
    launch,
  ),
  pageTool(
    "abc_capabilities",
    "Read actions, exact parameter schemas, controls and limitations from an instance.",
    shape(target, ["instanceId"]),
    true,
  ),
  pageTool(
    "abc_read",
    "Read state, source, model, annotations, mix, score, diagnostics, history, layout or events. Musical IDs are revision-bound.",
    shape(
      {
        ...target,
        resource: choice(...PAGE_RESOURCES),
        offset: integer,
        limit: integer,
        track: integer,
        start: number,
        end: number,
        since: integer,
      },
      ["instanceId", "resource"],
    ),
    true,
  ),
  pageTool(
    "abc_edit",
    "Validated musical transactions. Read abc_capabilities for operation-specific fields. expectedRevision and unique requestId required.",
    shape({ ...mutation, operation: text, params: object, preview: boolean }, [
      ...change,
      "operation",
      "params",
    ]),
  ),
  pageTool(
    "abc_control",
    "Transport, loop, sound, workspace, tracker, MIDI, library and startup commands. Discover operations first.",
    shape({ ...mutation, operation: text, params: object }, [...change, "operation", "params"]),
  ),
  pageTool(
    "abc_ui",
    "List or operate application-owned controls including fine settings. Returns dispatched, not a promise of musical success; read state afterwards. File controls consume uploaded artifacts. Native confirmation may require a user action.",
    shape(
      {
        ...mutation,
        operation: choice("list", "set", "activate", "file"),
        controlId: text,
        value: anything,
        artifactId: text,
      },
      ["instanceId", "operation"],
    ),
  ),
  pageTool(
    "abc_import",
    "Import an uploaded artifact into the editor using existing validation and review. Does not silently confirm the MIDI conversion dialog.",
    shape(
      {
        ...mutation,
        artifactId: text,
        format: choice("abc", "midi", "musicxml", "project", "library", "audio", "sf2"),
      },
      [...change, "artifactId", "format"],
    ),
  ),
  pageTool(
    "abc_export",
    "Start a visible export with actual progress and promotion banner. Read abc_job until ready, then collect. Lossy conversions require review. YuE2 options choose Vocal/Ins source tracks, polyphony, rhythm, tempo and harmony.",
    shape(
      {
        ...mutation,
        format: choice(
          "abc",
          "midi",
          "wav",
          "svg",
          "pdf",
          "project",
          "library",
          "original",
          "diagnostics",
          "performance",
          "xm",
          "mod",
          "lesson",
          "yue2",
        ),
        mode: choice("auto", "native", "simplified", "reduced", "rendered", "techniques"),
        loop: boolean,
        options: object,
      },
      [...change, "format"],
    ),
  ),
  pageTool(
    "abc_job",
    "Inspect/cancel an export or collect its artifact after the timer and review. approveLosses is explicit acceptance of the displayed conversion report.",
    shape({ ...target, operation: choice("get", "cancel", "collect"), jobId: text, approveLosses: boolean }, [
      "instanceId",
      "operation",
      "jobId",
    ]),
  ),
  pageTool(
    "abc_lesson",
    "Read or control an independently connected HTML lesson. Synthetic responses are tracked separately from human exercise results.",
    shape({ ...mutation, operation: text, params: object }, ["instanceId", "operation"]),
  ),
  tool(
    "abc_artifact",
    "Upload base64 bytes, list artifacts, read bounded chunks, save to an explicitly supplied absolute path inside the configured export directory or remove an in-memory artifact. No arbitrary file reading.",
    shape(
      {
        operation: choice("put", "list", "read", "save", "delete"),
        artifactId: text,
        name: text,
        mimeType: text,
        base64: text,
        offset: integer,
        length: integer,
        outputPath: text,
        overwrite: boolean,
      },
      ["operation"],
    ),
    artifactTool,
  ),
];

/** As clients get the list. */
export const TOOLS = tools.map(({ name, description, inputSchema, readOnly }) => ({
  name,
  description,
  inputSchema,
  annotations: {
    readOnlyHint: readOnly,
    destructiveHint: !readOnly,
    idempotentHint: readOnly,
    openWorldHint: false,
  },
}));

/** Finds the tool and checks its arguments; what it gives back runs the call. */
export function prepareCall(name: unknown, args: unknown): (signal: AbortSignal) => unknown {
  // `name` may be of any type: a number or `undefined` equals no tool name and ends as an unknown
  // tool, so no separate type check is needed.
  const found = tools.find((entry) => entry.name === name);
  if (!found) throw err(-32602, "Unknown tool");
  // A text here means refusal, and nothing has run by then. For example, `abc_read` with an
  // `instanceId` but no `resource` stops at this point and is never sent to the page.
  const problem = problemIn(found.inputSchema, args, "arguments", "invalid value");
  if (problem) throw err(-32602, problem);
  // Nothing starts until the caller passes a signal. Errors in the name or arguments are therefore
  // thrown by `prepareCall` itself, while errors of the tool come from the function it returns.
  return (signal) => found.run(args, signal);
}
