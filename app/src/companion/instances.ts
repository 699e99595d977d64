/** The pages that are under remote control, and the commands that wait for them. */
import { randomUUID } from "node:crypto";
import { err } from "./failure";

const MOST_INSTANCES = 32;
const MOST_WAITING = 50;
const SILENCE = 15_000;
const PATIENCE = 120_000;
const LIFETIME = 3_600_000;

/** What a page is asked to do: a tool and its arguments. */
export interface PageCommand {
  readonly id: string;
  readonly name: string;
  readonly args: object;
}

interface Instance {
  readonly id: string;
  /** "editor" or "lesson". */
  readonly kind: unknown;
  /** As the page reported it last. */
  state: unknown;
  /** Time of its last request, in milliseconds. */
  seen: number;
  queue: PageCommand[];
}

interface Pending {
  readonly instanceId: string;
  complete(result: unknown): void;
  fail(error: Error): void;
}

const instances = new Map<string, Instance>();
const pending = new Map<string, Pending>();

const disconnected = () => err(-32000, "Instance disconnected; launch the editor and list instances");

const isConnected = ({ seen }: Instance) => Date.now() - seen < SILENCE;

/** Gives the new instance's identifier. */
export function register(kind: unknown, state: unknown): string {
  if (instances.size >= MOST_INSTANCES) throw err(429, "Too many instances");
  const id = randomUUID();
  instances.set(id, { id, kind, state, seen: Date.now(), queue: [] });
  return id;
}

/** A page has made itself heard. */
export function hear(id: unknown, state: unknown): void {
  const instance = typeof id === "string" ? instances.get(id) : undefined;
  if (!instance) throw err(404, "Unknown instance");
  instance.seen = Date.now();
  if (state !== undefined) instance.state = state;
}

/** The next command for this page, if one waits. */
export const poll = (id: string): PageCommand[] => instances.get(id)?.queue.splice(0, 1) ?? [];

/** Only the page that got the command can complete it. */
export function complete(id: string, commandId: unknown, result: unknown): void {
  const waiting = typeof commandId === "string" ? pending.get(commandId) : undefined;
  if (waiting?.instanceId === id) waiting.complete(result);
}

/** Nobody will answer what still waits for this page. */
export function disconnect(id: string): void {
  instances.delete(id);
  for (const { instanceId, fail } of [...pending.values()]) if (instanceId === id) fail(disconnected());
}

export interface PageArguments {
  readonly instanceId: string;
  readonly [name: string]: unknown;
}

/** Sends a command to the page that the arguments name, and waits for its answer. */
export async function remote(name: string, args: PageArguments, signal: AbortSignal): Promise<unknown> {
  const instance = instances.get(args.instanceId);
  if (!instance || !isConnected(instance)) throw disconnected();
  if (instance.queue.length > MOST_WAITING) throw err(-32000, "Instance command queue full");
  const command = { id: randomUUID(), name, args };
  instance.queue.push(command);
  return new Promise((resolve, reject) => {
    const withdraw = () => {
      clearTimeout(timer);
      signal.removeEventListener("abort", cancel);
      pending.delete(command.id);
      instance.queue = instance.queue.filter((other) => other !== command);
    };
    const fail = (error: Error) => {
      withdraw();
      reject(error);
    };
    const cancel = () => fail(new Error("Cancelled"));
    const timer = setTimeout(
      () => fail(err(-32000, "Command timeout; read state before retrying with the same requestId")),
      PATIENCE,
    );
    signal.addEventListener("abort", cancel);
    pending.set(command.id, {
      instanceId: instance.id,
      complete(result) {
        withdraw();
        resolve(result);
      },
      fail,
    });
  });
}

export function failPendingCommands(): void {
  for (const { fail } of [...pending.values()]) fail(err(-32000, "Server shutting down"));
}

export function forgetSilentInstances(): void {
  for (const { id, seen } of instances.values()) {
    if (Date.now() - seen > LIFETIME) instances.delete(id);
  }
}

export const counts = () => ({ instances: instances.size, pendingCommands: pending.size });

export const listInstances = () => ({
  instances: [...instances.values()].map((instance) => ({
    ...(instance.state as object | undefined),
    instanceId: instance.id,
    kind: instance.kind,
    connected: isConnected(instance),
  })),
});
