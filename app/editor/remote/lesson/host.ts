/** An exported lesson as remote clients drive it. */
import { fault } from "../fault";
import type { BridgeHost, DocumentVersion, ReadArguments, RemoteContext, RemoteTool } from "../host";

/** What the lesson's player offers. */
export interface LessonPlayer {
  /** What it shows and does, and the options with which it does so. */
  inspect(): { readonly options: unknown; readonly [detail: string]: unknown };
  /** How the exercise stands. */
  mcpInspect(): unknown;
  mcpDocument(): { readonly abc: string; readonly annotations: unknown; readonly [part: string]: unknown };
  /** Refuses by an error. */
  mcpCommand(operation: string, params: object): unknown;
}

export function createLessonHost(player: LessonPlayer): BridgeHost {
  // Browsers make identifiers on secure pages alone, and only those can connect.
  const documentId = window.isSecureContext ? crypto.randomUUID() : "lesson";
  // Revision 0 is never handed out: the signature starts undefined, so the first sync finds a
  // difference and answers 1.
  let version: DocumentVersion = { documentId, revision: 0 };
  let signature: string | undefined;

  function sync(): DocumentVersion {
    // Only the options count as the document. A change of mode raises the revision, say from 1 to
    // 2, while playing on or making errors doesn't, so a client's expected revision survives
    // normal practice.
    const now = JSON.stringify(player.inspect().options);
    if (now !== signature) version = { ...version, revision: version.revision + 1 };
    signature = now;
    return version;
  }

  const inspect = ({ state }: RemoteContext) => ({ state: state(), progress: player.mcpInspect() });

  function read({ resource, since }: ReadArguments, context: RemoteContext): unknown {
    switch (resource) {
      case "events":
        return { events: context.events.since(since) };
      case "annotations":
        return player.mcpDocument().annotations;
      case "source":
        // The spread adds documentId and revision, so a client that reads the source can send its
        // next command straight away.
        return { text: player.mcpDocument().abc, ...sync() };
      case "model":
        return player.mcpDocument();
      default:
        return inspect(context);
    }
  }

  // Both file tools are still registered, so that a client gets this sentence as its answer.
  const noFiles = () => {
    throw new Error("This lesson page has no import or export");
  };
  const tools: [name: string, tool: RemoteTool][] = [
    [
      "abc_lesson",
      ({ operation = "", params = {} }, context) =>
        operation === "inspect" ? inspect(context) : player.mcpCommand(operation, params),
    ],
    ["abc_import", noFiles],
    ["abc_export", noFiles],
    [
      "abc_job",
      () => {
        throw fault("not_found", "Unknown job");
      },
    ],
  ];

  return {
    kind: "lesson",
    sync,
    // The player's details come last, so a title among them would replace the page's.
    state: () => ({ title: document.title, ...player.inspect() }),
    read,
    documents: () => [document],
    operations: new Map(),
    // A lesson refuses through the player's own errors in mcpCommand, so nothing is held back
    // beforehand.
    guard: () => {},
    tools: new Map(tools),
    lastError: { clear: () => {}, read: () => undefined },
  };
}
