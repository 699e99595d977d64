/** The companion's side of the Model Context Protocol: JSON-RPC messages in, answers out. */
import { isRecord } from "../../editor/model/checks";
import { VERSION } from "../../version";
import { getArtifact, listArtifacts } from "./artifacts";
import { err, Failure } from "./failure";
import { listInstances, remote } from "./instances";
import { PAGE_RESOURCES, prepareCall, TOOLS } from "./tools";

/** Versions that clients agree on once, at "initialize"; the newest first. */
const SESSION_VERSIONS = ["2025-11-25", "2025-06-18", "2025-03-26", "2024-11-05"];
/** The version that stands in each request instead. */
const REQUEST_VERSION = "2026-07-28";

const SERVER = { name: "velmora", version: VERSION.protocol };
const CAPABILITIES = { tools: {}, resources: {}, prompts: {} };
const UNCACHED = { ttlMs: 0, cacheScope: "private" };

const LARGEST_RESOURCE = 1024 ** 2;

type Params = Readonly<Record<string, unknown>>;
type Method = (params: Params, signal: AbortSignal) => unknown;

/**
 * These methods differ from the others in one way: for clients of the newest version, `answer`
 * adds the fields of `UNCACHED` to their results.
 */
const LISTS = new Map<string, Method>([
  [
    "tools/list",
    ({ cursor }) => {
      // All tools fit in one answer and no cursor is ever handed out, so one that a client sends
      // can't be valid.
      if (cursor) throw err(-32602, "Invalid cursor");
      return { tools: TOOLS };
    },
  ],
  [
    "resources/list",
    () => ({
      resources: [
        { uri: "velmora://instances", name: "Connected instances", mimeType: "application/json" },
        ...listArtifacts().map(({ uri, name, mimeType, size }) => ({ uri, name, mimeType, size })),
      ],
    }),
  ],
  [
    "resources/templates/list",
    () => ({
      resourceTemplates: [
        {
          uriTemplate: "velmora://instance/{instanceId}/{resource}",
          name: "Live editor state",
          mimeType: "application/json",
        },
      ],
    }),
  ],
  ["resources/read", async ({ uri }, signal) => ({ contents: [await readResource(String(uri), signal)] })],
  [
    "prompts/list",
    () => ({
      prompts: [
        {
          name: "prepare_lesson",
          description: "Prepare a reviewed annotated HTML lesson",
          arguments: [{ name: "objective", required: true }],
        },
      ],
    }),
  ],
]);

/**
 * "initialize" and "server/discover" are left out because `answer` decides on them itself,
 * depending on whether the request carries metadata.
 */
const METHODS = new Map<string, Method>([
  ...LISTS,
  ["ping", () => ({})],
  ["tools/call", callTool],
  ["prompts/get", getPrompt],
]);

/** Gives the function that takes each message of a client; answers go to `send`. */
export function createDispatcher(send: (message: object) => void): (message: unknown) => Promise<void> {
  // The controllers of unfinished requests by request id, through which a later cancel
  // notification finds the one it means. This map and `isInitialized` belong to one dispatcher, so
  // each client needs its own.
  const running = new Map<unknown, AbortController>();
  let isInitialized = false;

  /** Clients of the newest version describe themselves in every request. */
  async function answer(method: string, params: Params, signal: AbortSignal): Promise<unknown> {
    // Runs before a method is chosen, so bad metadata fails the request whatever it asks for.
    const isModern = checkMetadata(params);
    if (method === "initialize") {
      if (isModern) throw err(-32601, "Use server/discover");
      isInitialized = true;
      return initialize(params);
    }
    if (!isModern && method === "server/discover") throw err(-32602, "Per-request metadata required");
    if (!isModern && !isInitialized) throw err(-32000, "Initialize or send modern metadata first");
    const run = method === "server/discover" ? discover : METHODS.get(method);
    if (!run) throw err(-32601, "Method not found");
    const result = await run(params, signal);
    if (!isModern) return result;
    // The order of the spreads matters: a method's own result can override the caching fields, but
    // not `resultType` or `_meta`.
    return {
      ...(LISTS.has(method) ? UNCACHED : {}),
      ...(result as object),
      resultType: "complete",
      _meta: { "io.modelcontextprotocol/serverInfo": SERVER },
    };
  }

  return async (message) => {
    // Read before the message is checked, so that a malformed request still gets its own id back:
    // `{"id": 7}` is refused with id 7, and a message that is no object with null.
    const id = isRecord(message) && message.id !== undefined ? message.id : null;
    if (!isRecord(message) || message.jsonrpc !== "2.0" || typeof message.method !== "string") {
      return send(failed(id, err(-32600, "Invalid request")));
    }
    const params = isRecord(message.params) ? message.params : {};
    // A message without an id is a notification and gets no answer, not even an error. An explicit
    // null id still counts as a request.
    if (!Object.hasOwn(message, "id")) {
      // The id must match in type as well, so "7" doesn't cancel 7. For a request that has already
      // ended there is no entry, and nothing happens.
      if (message.method === "notifications/cancelled") running.get(params.requestId)?.abort();
      return;
    }
    const call = new AbortController();
    running.set(id, call);
    let reply: object;
    try {
      reply = { jsonrpc: "2.0", id, result: await answer(message.method, params, call.signal) };
    } catch (error) {
      reply = failed(id, error);
    }
    // A cancelled request stays unanswered, even if its work finished or failed after the cancel.
    if (!call.signal.aborted) send(reply);
    // When a client reuses an id while the first request still runs, the second replaces its
    // entry. This check keeps the first, on ending, from removing the controller of the second.
    if (running.get(id) === call) running.delete(id);
  };
}

export function failed(id: unknown, error: unknown): object {
  // A `Failure` keeps its own code; anything else thrown becomes -32603, the internal error of
  // JSON-RPC.
  const { code, data } = error instanceof Failure ? error : { code: -32603, data: undefined };
  return { jsonrpc: "2.0", id, error: { code, message: messageOf(error), ...(data ? { data } : {}) } };
}

const messageOf = (error: unknown) => (error instanceof Error ? error.message : String(error));

/** True for a request that carries its protocol version. */
function checkMetadata(params: Params): boolean {
  const meta = isRecord(params._meta) ? params._meta : {};
  const requested = meta["io.modelcontextprotocol/protocolVersion"];
  // A request without a version is no error: it counts as one from a client that uses
  // "initialize". A version that is given but differs from `REQUEST_VERSION` is refused, with the
  // supported one in the error's data.
  if (!requested) return false;
  if (requested !== REQUEST_VERSION) {
    throw err(-32022, "Unsupported protocol version", { supported: [REQUEST_VERSION], requested });
  }
  if (!meta["io.modelcontextprotocol/clientCapabilities"]) {
    throw err(-32602, "clientCapabilities metadata required");
  }
  return true;
}

/**
 * A known version is echoed, so "2024-11-05" gets "2024-11-05"; an unknown one gets the first of
 * the list, "2025-11-25". The choice isn't stored, and later answers don't depend on it.
 */
const initialize = ({ protocolVersion }: Params) => ({
  protocolVersion: SESSION_VERSIONS.find((version) => version === protocolVersion) ?? SESSION_VERSIONS[0],
  capabilities: CAPABILITIES,
  serverInfo: SERVER,
  instructions:
    "Launch the local editor, read capabilities and revision before edits. Use artifact handles for files.",
});

const discover = () => ({
  supportedVersions: [REQUEST_VERSION],
  capabilities: CAPABILITIES,
  instructions:
    "Launch editor, discover actions, read revision, then apply validated operations. Jobs use explicit start/get/collect/cancel tools.",
  ...UNCACHED,
});

/** Wrong arguments fail the request; whatever fails later is a result that the client's model can read. */
async function callTool(params: Params, signal: AbortSignal): Promise<object> {
  // Must stay outside the `try`: inside it, a throw would turn into a result instead of a JSON-RPC
  // error.
  const run = prepareCall(params.name, params.arguments ?? {});
  try {
    // The `await` is needed here, since a promise returned without it would reject past the
    // `catch`.
    return toolResult(await run(signal));
  } catch (error) {
    const message = messageOf(error);
    // This is the number of a `Failure` or a text such as Node's "ENOENT"; without either, the
    // result says "execution_failed".
    const code = error instanceof Error && "code" in error && error.code;
    return {
      content: [{ type: "text", text: message }],
      structuredContent: { error: code || "execution_failed", message },
      isError: true,
    };
  }
}

/**
 * Gives the value twice, as text and as structured content, which has to be an object; hence a
 * list is wrapped in `items`. A value with a filled `error` field is marked as an error although
 * nothing was thrown.
 */
function toolResult(value: unknown): object {
  return {
    content: [{ type: "text", text: JSON.stringify(value) }],
    structuredContent: Array.isArray(value) ? { items: value } : value,
    isError: isRecord(value) && Boolean(value.error),
  };
}

async function readResource(uri: string, signal: AbortSignal): Promise<object> {
  const json = (value: unknown) => ({ uri, mimeType: "application/json", text: JSON.stringify(value) });
  if (uri === "velmora://instances") return json(listInstances());
  const [, artifactId] = /^velmora:\/\/artifact\/(.*)$/.exec(uri) ?? [];
  if (artifactId !== undefined) {
    const { type, bytes } = getArtifact(artifactId);
    // The limit applies to the raw bytes: exactly 1,048,576 still pass and grow to 1,398,104
    // characters in base64.
    if (bytes.length > LARGEST_RESOURCE) {
      throw err(-32602, "Use abc_artifact read chunks for artifacts over 1 MiB");
    }
    return { uri, mimeType: type, blob: bytes.toString("base64") };
  }
  const [, instanceId, name] = /^velmora:\/\/instance\/([^/]+)\/(\w+)$/.exec(uri) ?? [];
  const resource = PAGE_RESOURCES.find((known) => known === name);
  // An address that matched no pattern leaves both parts undefined and ends here too, so only
  // names from `PAGE_RESOURCES` are sent to a page.
  if (!instanceId || !resource) throw err(-32602, "Unknown resource");
  // The page has to fetch this command by polling, so the read may take up to the two minutes that
  // `remote` waits, unless the client cancels it.
  return json(await remote("abc_read", { instanceId, resource }, signal));
}

function getPrompt({ name, arguments: args }: Params): object {
  if (name !== "prepare_lesson") throw err(-32602, "Unknown prompt");
  // Without an objective the prompt is still given, with nothing after "Prepare a lesson for:".
  const objective = (isRecord(args) && args.objective) || "";
  const text = `Prepare a lesson for: ${objective}. Read connected instances and capabilities, inspect ABC voices and annotations, propose musical changes, apply authorized transactions, then export HTML lesson. Report conversion limits and do not simulate human assessment results.`;
  return { messages: [{ role: "user", content: { type: "text", text } }] };
}
