/** Calls to the companion and their answers, for the program itself and for the clients at its pipe. */
import { isRecord } from "../../editor/model/checks";

const TIME_LIMIT = 125_000;

type Members = Readonly<Record<string, unknown>>;
type Settle = (answer: Members) => void;

export interface Relay {
  /** Gives the result of one request. Aborting `signal` withdraws it: the companion stops, and nobody waits. */
  rpc(method: string, params?: unknown, signal?: AbortSignal): Promise<unknown>;
  /** Calls a tool and gives its structured answer; fails with a `ToolError`. */
  tool(name: string, args?: object): Promise<Members>;
  /** Sends a message that has no answer. */
  notify(message: object): void;
  /** Takes an answer of the companion. One that nobody waits for is dropped. */
  settle(answer: unknown): void;
  waiting(): number;
}

/** A tool refused or failed. */
export class ToolError extends Error {
  constructor(
    message: string,
    /** What the tool says about it. */
    readonly detail: Members,
  ) {
    super(message);
  }
}

/** `post` brings a message to the companion. */
export function createRelay(post: (message: object) => void): Relay {
  const waiting = new Map<unknown, Settle>();
  let calls = 0;

  const rpc: Relay["rpc"] = (method, params = {}, signal) =>
    new Promise((resolve, reject) => {
      calls += 1;
      const id = calls;
      const finish = () => {
        clearTimeout(limit);
        signal?.removeEventListener("abort", withdraw);
        waiting.delete(id);
      };
      const withdraw = () => {
        finish();
        post({ jsonrpc: "2.0", method: "notifications/cancelled", params: { requestId: id } });
        reject(new Error("Cancelled"));
      };
      const limit = setTimeout(() => {
        finish();
        reject(new Error("MCP timeout"));
      }, TIME_LIMIT);
      signal?.addEventListener("abort", withdraw);
      waiting.set(id, ({ error, result }) => {
        finish();
        if (isRecord(error)) reject(new Error(String(error.message)));
        else resolve(result);
      });
      post({ jsonrpc: "2.0", id, method, params });
    });

  return {
    rpc,
    async tool(name, args = {}) {
      const result = await rpc("tools/call", { name, arguments: args });
      const { isError, content, structuredContent } = isRecord(result) ? result : {};
      const answer = isRecord(structuredContent) ? structuredContent : {};
      if (!isError) return answer;
      const first: unknown = Array.isArray(content) ? content[0] : undefined;
      throw new ToolError(String(isRecord(first) ? first.text : "The tool failed"), answer);
    },
    notify: post,
    settle(answer) {
      if (isRecord(answer)) waiting.get(answer.id)?.(answer);
    },
    waiting: () => waiting.size,
  };
}
