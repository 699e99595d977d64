/**
 * Runs the commands of remote clients, one at a time, against the document that the client has seen. Clients tell
 * refusals apart by their codes, so the order of the checks is part of what they rely on.
 */
import { VERSION } from "../../version";
import { errorMessage } from "../platform/errors";
import { answerWith } from "../platform/questions";
import { findControl, listControls, operateControl } from "./controls";
import { createEventLog } from "./events";
import { fault } from "./fault";
import {
  type BridgeHost,
  type DocumentVersion,
  NothingDone,
  type Operation,
  type ReadArguments,
  type RemoteContext,
  type ToolArguments,
} from "./host";
import { link } from "./link";
import { validate } from "./schema";

/** Answers kept for clients that send a command again. */
const KEPT_ANSWERS = 500;

/** These end what another command may be waiting for, so they never wait themselves. */
const CANCELLATIONS = ["midi.cancelImport", "audio.cancel", "startup.cancel"];

/** The answer to a command that may have changed the document. */
export interface CommandEnvelope {
  /** "not_applied": there was nothing to do, and `message` says why. */
  status: "completed" | "not_applied";
  /**
   * Absent when the command returned a plain `false`, which also counts as not applied.
   */
  message?: string;
  /**
   * The document that is open after the command, which may be another than the one the command
   * named.
   */
  documentId: string;
  revisionBefore: number;
  revisionAfter: number;
  result: unknown;
}

const unknownOperation = () => fault("unknown_operation", "Discover abc_capabilities first");

export type Bridge = ReturnType<typeof createBridge>;

export function createBridge(host: BridgeHost) {
  const events = createEventLog();
  /** By the identifier that the client gave the command. */
  const answers = new Map<string, { fingerprint: string; envelope: CommandEnvelope }>();
  // The version that the last `sync` saw. `safeState` falls back on it when the host can't be
  // asked.
  let known: DocumentVersion = { documentId: "", revision: 0 };

  // Takes the host's version and compares it with the last one seen. Another document empties
  // `answers`, so a `requestId` is remembered only as long as its document stays open; a new
  // revision is merely logged.
  function sync(): DocumentVersion {
    const now = host.sync();
    if (now.documentId !== known.documentId) answers.clear();
    const isChanged = now.documentId !== known.documentId || now.revision !== known.revision;
    known = now;
    if (isChanged) events.add(host.kind === "editor" ? "document_changed" : "lesson_changed", now.revision);
    return now;
  }

  /** What the page tells of itself. A client that asks for it may wait for the music to be read. */
  function state(isAsked = true): Record<string, unknown> {
    const version = sync();
    return { kind: host.kind, ...version, ...host.state(isAsked), connected: link.isConnected };
  }

  /** For what has to go out in any case. */
  function safeState(): Record<string, unknown> {
    try {
      return state(false);
    } catch (error) {
      return { ...known, error: errorMessage(error) };
    }
  }

  // Takes a command through the checks in a fixed order: repeated request, document, then reading
  // or cancelling, which end here, then revision, identifiers and the host's guard. Only what
  // passes them all is run, wrapped in an envelope and remembered.
  async function execute(tool: string, args: ToolArguments): Promise<unknown> {
    const { documentId, revision } = sync();
    const { requestId } = args;

    // Covers the tool and all arguments as they were sent, so the same arguments with their keys
    // in another order count as another command.
    const fingerprint = requestId ? JSON.stringify([tool, args]) : "";
    const earlier = requestId ? answers.get(requestId) : undefined;
    // Comes before the revision check because the first run has usually moved the revision: a
    // command sent for revision 7 that made it 8 would be refused as stale when repeated, instead
    // of getting its answer.
    if (earlier?.fingerprint === fingerprint) return earlier.envelope;
    if (earlier) throw fault("request_id_reused", "requestId belongs to another command");

    if (args.documentId && args.documentId !== documentId) {
      throw fault("wrong_document", "Document has changed; read state");
    }
    // Readings and cancellations need neither revision nor `requestId`, and their answers aren't
    // kept.
    if (isReading(tool, args)) return read(tool, args);
    if (isCancellation(tool, args)) return cancel(operationNamed(args.operation));

    // Must match exactly. A change sent without `expectedRevision` is refused here too, before
    // missing identifiers are noticed.
    if (args.expectedRevision !== revision) {
      throw fault("stale_revision", "Read current revision before changing state", {
        expected: revision,
        received: args.expectedRevision,
      });
    }
    if (!requestId || !args.documentId) {
      throw fault("invalid_argument", "documentId and requestId required for changes");
    }
    host.guard(tool, args);

    // When this throws, nothing is remembered: only commands that came through have a kept answer.
    const result = await runAnswered(tool, args);
    // Has to come before `remember`: if the command opened another document, this `sync` empties
    // `answers`, and would take the new envelope with it.
    const after = sync();
    const isIdle = result instanceof NothingDone;
    // `NothingDone` gives "not_applied" with its reason and the result `false`; a plain `false`
    // gives the same without a message; `undefined` gives "completed" with `null`, so that the
    // field isn't lost in JSON.
    const envelope: CommandEnvelope = {
      status: isIdle || result === false ? "not_applied" : "completed",
      ...(isIdle && { message: result.reason }),
      documentId: after.documentId,
      revisionBefore: revision,
      revisionAfter: after.revision,
      result: isIdle ? false : (result ?? null),
    };
    remember(requestId, { fingerprint, envelope });
    events.add("command", after.revision, { name: tool, operation: args.operation });
    return envelope;
  }

  function remember(requestId: string, answer: { fingerprint: string; envelope: CommandEnvelope }): void {
    answers.set(requestId, answer);
    // A `Map` lists its keys in the order of insertion, so the first is the oldest: the 501st
    // answer pushes out the first.
    const [oldest] = answers.keys();
    if (answers.size > KEPT_ANSWERS && oldest !== undefined) answers.delete(oldest);
  }

  function read(tool: string, args: ToolArguments & ReadArguments): unknown {
    switch (tool) {
      case "abc_capabilities":
        return capabilities();
      case "abc_read":
        return args.resource === "state" ? state() : host.read(args, contextOf(args));
      case "abc_ui":
        return { state: state(), controls: listControls(host.documents()) };
      default:
        // Reached by the other readings that `isReading` lets through, such as `abc_job` and the
        // "inspect" of `abc_lesson`.
        return ownTool(tool)(args, contextOf(args));
    }
  }

  // Each command gets a new `questions` list, which `runAnswered` fills while the command runs.
  const contextOf = ({ preview = false }: ToolArguments): RemoteContext => ({
    preview,
    questions: [],
    events,
    state,
  });

  const capabilities = () => ({
    version: VERSION.remote,
    kind: host.kind,
    state: state(),
    operations: [...host.operations.values()].map(({ name, schema, readOnly }) => ({
      operation: name,
      inputSchema: schema,
      readOnly,
    })),
    controls: listControls(host.documents()),
    noteIds: "Bound to revision; writtenEventId groups repeat occurrences",
    limits: {
      audioPermission: "browser gesture",
      midiPermission: "browser consent",
      fullscreen: "DOM only",
      transport: "stdio MCP via local companion",
    },
  });

  // Runs the operation without the client's parameters and without an answerer. The reply says
  // only that the cancellation was requested; the work concerned may still be winding up.
  async function cancel(operation: Operation): Promise<object> {
    await operation.run({}, contextOf({}));
    return { status: "cancel_requested", state: state() };
  }

  /** Runs the command with its own answers to whatever the page asks. */
  async function runAnswered(tool: string, args: ToolArguments): Promise<unknown> {
    const { confirmations = [], promptResponses = {} } = args;
    const context = contextOf(args);
    // Otherwise an error left by earlier work would be blamed on this command below.
    host.lastError.clear();
    const endAnswers = answerWith({
      async confirm(text) {
        // Only the exact text counts as a yes. Any other question is noted and left open, which
        // `askUser.confirm` turns into a no, so the page doesn't go ahead with it.
        if (confirmations.includes(text)) return true;
        context.questions.push({ type: "confirm", text });
        return undefined;
      },
      async prompt(text, initial) {
        // `hasOwn` keeps a question from matching an inherited property name. A response of 120
        // arrives as "120", as if it had been typed.
        if (Object.hasOwn(promptResponses, text)) return String(promptResponses[text]);
        context.questions.push({ type: "prompt", text, defaultValue: initial });
        return undefined;
      },
    });
    const { questions } = context;
    try {
      const result = await dispatch(tool, args, context);
      // An operation may record its failure without throwing, so a normal return isn't proof of
      // success.
      const error = host.lastError.read();
      if (error !== undefined) throw fault("application_error", error);
      if (questions.length === 0) return result;
    } catch (error) {
      // What fails after a question may have failed for want of an answer.
      if (questions.length === 0) throw error;
    } finally {
      // On every way out: the answerer added last is the one that gets asked, so one left behind
      // would also receive the questions of later work.
      endAnswers();
    }
    // Reached only with open questions, whether the command returned or failed; its result or
    // error is dropped in favour of the list of questions.
    throw fault(
      "needs_user_action",
      "Explicit answers are required; retry with a new requestId and exact confirmation text or prompt response",
      { questions },
    );
  }

  // `abc_edit` and `abc_control` share the host's table of operations; other tools have a function
  // of their own. Parameters are validated before the preview check, so invalid ones are reported
  // first.
  function dispatch(tool: string, args: ToolArguments, context: RemoteContext): unknown {
    if (tool === "abc_ui") return operateControl(findControl(host.documents(), args.controlId), args);
    if (tool !== "abc_edit" && tool !== "abc_control") return ownTool(tool)(args, context);
    const operation = operationNamed(args.operation);
    const { params = {} } = args;
    validate(operation.schema, params);
    if (context.preview && !operation.hasPreview) {
      throw fault("unsupported_preview", "This operation has no preview");
    }
    return operation.run(params, context);
  }

  function operationNamed(name = ""): Operation {
    const operation = host.operations.get(name);
    if (!operation) throw unknownOperation();
    return operation;
  }

  function ownTool(name: string) {
    const tool = host.tools.get(name);
    if (!tool) throw unknownOperation();
    return tool;
  }

  /** What a client gets for a command that failed. */
  function failure(error: unknown): object {
    // Only a text counts as a code. A `DOMException`, whose `code` is a number, goes out as
    // "execution_failed".
    const { code, data } = error as { code?: unknown; data?: unknown };
    return {
      error: typeof code === "string" ? code : "execution_failed",
      message: errorMessage(error),
      ...(data === undefined ? {} : { data }),
      state: safeState(),
    };
  }

  return { kind: host.kind, execute, state, safeState, failure };
}

/**
 * Whatever isn't listed here counts as a change, even an unknown tool, and has to name the current
 * revision before it is looked up.
 */
export function isReading(tool: string, { operation }: ToolArguments): boolean {
  if (tool === "abc_ui") return operation === "list";
  if (tool === "abc_lesson") return operation === "inspect";
  return tool === "abc_read" || tool === "abc_capabilities" || tool === "abc_job";
}

/**
 * Holds for `abc_control` only: the same operation sent through `abc_edit` goes through all the
 * checks for changes.
 */
export function isCancellation(tool: string, { operation = "" }: ToolArguments): boolean {
  return tool === "abc_control" && CANCELLATIONS.includes(operation);
}
