/** Speaks with a browser through two pipes that no other program can reach. */
import type { Readable, Writable } from "node:stream";
import type { ProtocolMapping } from "devtools-protocol/types/protocol-mapping";

import { WindowClosed } from "../platform";

type Commands = ProtocolMapping.Commands;
type Events = ProtocolMapping.Events;

/** One conversation: with the browser itself, or with one of its pages. */
export interface Session {
  send<Name extends keyof Commands>(
    method: Name,
    params?: Commands[Name]["paramsType"][0],
  ): Promise<Commands[Name]["returnType"]>;
  on<Name extends keyof Events>(event: Name, listener: (params: Events[Name][0]) => void): void;
}

export interface Connection {
  readonly browser: Session;
  /** The page that is attached under this identifier. */
  page(sessionId: string): Session;
  /** Forgets a page that has gone; what it was asked fails. */
  forget(sessionId: string): void;
}

interface Message {
  id?: number;
  method?: keyof Events;
  params?: unknown;
  sessionId?: string;
  result?: unknown;
  error?: { message: string };
}

/**
 * A command that has been sent and not yet answered. Its session is kept so that forgetting one
 * page fails that page's commands and leaves the others waiting.
 */
interface Waiting {
  sessionId: string | undefined;
  resolve(result: unknown): void;
  reject(error: Error): void;
}

export function createConnection(toBrowser: Writable, fromBrowser: Readable): Connection {
  const waiting = new Map<number, Waiting>();
  // Listeners by session, then by event name. The browser's own session has no identifier, so its
  // listeners stand under the key undefined.
  const listeners = new Map<string | undefined, Map<string, ((params: never) => void)[]>>();
  // Counted over all sessions together, because take() matches an answer to its command by the id
  // alone.
  let calls = 0;
  let isOpen = true;

  const session = (sessionId?: string): Session => ({
    send: (method, params) =>
      new Promise((resolve, reject) => {
        // Once the reading pipe has closed no answer can come, so a promise made now would never
        // settle.
        if (!isOpen) return reject(new WindowClosed("The browser has ended"));
        calls += 1;
        waiting.set(calls, { sessionId, resolve, reject });
        // JSON leaves out undefined fields, so a command to the browser itself carries no
        // sessionId. It also escapes control characters, so the zero byte can't occur inside a
        // message.
        toBrowser.write(`${JSON.stringify({ id: calls, method, params, sessionId })}\0`);
      }),
    on(event, listener) {
      const own = listeners.get(sessionId) ?? new Map<string, ((params: never) => void)[]>();
      listeners.set(sessionId, own);
      // The array is replaced, not extended: a listener added while an event is being delivered
      // doesn't get that same event.
      own.set(event, [...(own.get(event) ?? []), listener]);
    },
  });

  function take({ id, method, params, sessionId, result, error }: Message): void {
    if (id === undefined) {
      for (const listener of listeners.get(sessionId)?.get(method ?? "") ?? []) listener(params as never);
      return;
    }
    // An answer may come after forget() has already failed its command; then nothing is found here
    // and the answer is dropped.
    const call = waiting.get(id);
    waiting.delete(id);
    if (error) call?.reject(new Error(error.message));
    else call?.resolve(result);
  }

  /** Without a session: everything that still waits. */
  function fail(sessionId?: string): void {
    for (const [id, call] of waiting) {
      if (sessionId !== undefined && call.sessionId !== sessionId) continue;
      waiting.delete(id);
      call.reject(new WindowClosed("The window has closed"));
    }
  }

  eachMessage(fromBrowser, (text) => take(JSON.parse(text)));
  fromBrowser.on("close", () => {
    isOpen = false;
    fail();
  });
  // Node throws an error event that has no listener, which would end the program. Waiting commands
  // are failed by the close event above.
  toBrowser.on("error", () => {});
  fromBrowser.on("error", () => {});

  return {
    browser: session(),
    page: session,
    forget(sessionId) {
      listeners.delete(sessionId);
      fail(sessionId);
    },
  };
}

/** Messages end with a zero byte. */
function eachMessage(stream: Readable, take: (text: string) => void): void {
  // The parts of a message whose end hasn't come yet; they outlive a single chunk. If `{"id":1`
  // comes first and `}`, a zero byte, `{"id":2}` and a zero byte come next, the first chunk is
  // only stored. The second completes message 1 at index 1, then gives message 2 from index 2 to
  // 10, and nothing is left over.
  let pieces: Buffer[] = [];
  stream.on("data", (chunk: Buffer) => {
    let start = 0;
    for (let end = chunk.indexOf(0); end >= 0; end = chunk.indexOf(0, start)) {
      pieces.push(chunk.subarray(start, end));
      // Decoded only once joined, since a chunk may end in the middle of a character of several
      // bytes.
      take(Buffer.concat(pieces).toString("utf8"));
      pieces = [];
      start = end + 1;
    }
    if (start < chunk.length) pieces.push(chunk.subarray(start));
  });
}
