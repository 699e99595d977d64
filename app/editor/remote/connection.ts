/** The page's connection to the companion: it asks for commands, and posts what came of them. */
import { errorMessage } from "../platform/errors";
import { type Bridge, isCancellation, isReading } from "./bridge";
import { fault } from "./fault";
import type { ToolArguments } from "./host";
import { link } from "./link";
import { helpTexts } from "./page-texts";
import { companionToken } from "./token";
import { authorization } from "./transfer";

/** Milliseconds between an answer and the next question. */
const PAUSE = 200;

interface Command {
  readonly id: string;
  /** That of the tool. */
  readonly name: string;
  readonly args: ToolArguments;
}

/** `changed` hears whenever the connection begins or ends, and of what went wrong. */
export function createConnection(bridge: Bridge, changed: (problem?: string) => void) {
  let isBusy = false;
  let current: { isStopped: boolean; ended: Promise<void> } | undefined;

  async function request<Answer>(path: string, body: object, options?: RequestInit): Promise<Answer> {
    const response = await fetch(`/bridge/${path}`, {
      ...options,
      method: "POST",
      headers: { "Content-Type": "application/json", ...authorization() },
      body: JSON.stringify(body),
    });
    if (!response.ok) throw fault("bridge_error", await response.text());
    return response.json();
  }

  function end(problem?: string): void {
    if (current) current.isStopped = true;
    current = undefined;
    link.isConnected = false;
    changed(problem);
  }

  /** Goes on until the connection ends. Never fails: what goes wrong is told to `changed`. */
  async function connect(): Promise<void> {
    if (!companionToken()) {
      alert(helpTexts()[11]);
      return;
    }
    if (!current) {
      const session = { isStopped: false, ended: Promise.resolve() };
      current = session;
      session.ended = registerAndPoll(session);
    }
    await current.ended;
  }

  async function registerAndPoll(session: { isStopped: boolean }): Promise<void> {
    try {
      await poll(session);
      if (current === session) end();
    } catch (error) {
      if (current === session) end(errorMessage(error));
    }
  }

  async function poll(session: { isStopped: boolean }): Promise<void> {
    const { instanceId } = await request<{ instanceId: string }>("register", {
      kind: bridge.kind,
      state: bridge.safeState(),
    });
    if (session.isStopped) return;
    link.instanceId = instanceId;
    link.isConnected = true;
    changed();
    while (!session.isStopped) {
      const state = bridge.safeState();
      const { commands } = await request<{ commands: Command[] }>("poll", { instanceId, state });
      // The user may have ended the control meanwhile.
      if (session.isStopped) return;
      for (const command of commands) void answer(instanceId, command);
      await new Promise((resolve) => setTimeout(resolve, PAUSE));
    }
  }

  async function answer(instanceId: string, { id, name, args }: Command): Promise<void> {
    const result = await run(name, args).catch(bridge.failure);
    try {
      await request("result", { instanceId, commandId: id, result, state: bridge.safeState() });
    } catch (error) {
      changed(errorMessage(error));
    }
  }

  /** One command at a time may change the page; the others are refused rather than queued. */
  async function run(name: string, args: ToolArguments): Promise<unknown> {
    if (isReading(name, args) || isCancellation(name, args)) return bridge.execute(name, args);
    if (isBusy) throw fault("busy", "Another command is running");
    isBusy = true;
    try {
      return await bridge.execute(name, args);
    } finally {
      isBusy = false;
    }
  }

  /** The companion notices by itself, after a while. */
  const disconnect = (): void => end();

  /** Lets the companion know at once, also while the page goes away. */
  async function leave(): Promise<void> {
    end();
    const { instanceId } = link;
    await request("disconnect", { instanceId }, { keepalive: true }).catch(() => {});
  }

  window.addEventListener("pagehide", () => {
    if (current) void leave();
  });

  return { connect, disconnect, leave };
}

export type Connection = ReturnType<typeof createConnection>;
