/** Editors in a real browser that an MCP client drives. */
import { afterAll, beforeAll } from "vitest";
import { buildCompanion, type Companion, startCompanion } from "./companion";
import { openEditor } from "./page";

export type Answer = Record<string, unknown>;

/** With one companion for all tests of a file. */
export function remoteEditors() {
  let built: Awaited<ReturnType<typeof buildCompanion>>;
  let companion: Companion;

  beforeAll(async () => {
    built = await buildCompanion({ page: true });
    companion = await startCompanion(built.folder);
  });
  afterAll(async () => {
    await companion.client.close();
    built.remove();
  });

  async function call(name: string, args: Answer = {}): Promise<Answer> {
    const { structuredContent } = await companion.client.callTool({ name, arguments: args });
    return structuredContent as Answer;
  }

  /** An editor that has connected, and what its client can do there. */
  async function openRemoteEditor() {
    const { url } = await call("abc_launch", { open: false });
    const page = await openEditor({ address: String(url) });
    await page.getByText("Ready — validation without rewriting").waitFor();
    await page.getByRole("button", { name: "MCP ● Disconnect" }).waitFor();
    const { instances } = await call("abc_instances");
    const { instanceId } = (instances as Answer[]).findLast(({ connected }) => connected) ?? {};
    let requests = 0;
    const ask = (name: string, args: Answer = {}) => call(name, { instanceId, ...args });
    const read = (resource: string, args: Answer = {}) => ask("abc_read", { resource, ...args });
    /** With what a client has just read, unless told otherwise. */
    const change = async (operation: string, params: Answer = {}, more: Answer = {}) => {
      const { documentId, revision } = await read("state");
      const requestId = `request ${++requests}`;
      const known = { documentId, expectedRevision: revision, requestId };
      return ask("abc_edit", { ...known, operation, params, ...more });
    };
    return { page, ask, read, change };
  }

  return { call, openRemoteEditor };
}
