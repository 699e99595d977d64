/*
 * Drives a built companion from both sides: as an MCP client that calls tools, and as a page that
 * sends HTTP requests to its bridge. Most tests share one companion, started before the first and
 * closed after the last, so what one test registers or stores is still there for those after it.
 * Where a test needs other client options or another environment, it starts a further companion
 * from the same built folder and closes that client itself.
 */
import { execFileSync } from "node:child_process";
import { existsSync, mkdirSync, readFileSync, symlinkSync, writeFileSync } from "node:fs";
import { request } from "node:http";
import { join } from "node:path";
import { afterAll, beforeAll, expect, test } from "vitest";
import { buildCompanion, type Companion, startCompanion } from "../../test/companion";

let built: Awaited<ReturnType<typeof buildCompanion>>;
let companion: Companion;

// The page has to lie in the folder under this name: its "Hello" is what the table of server
// answers looks for at "/".
beforeAll(async () => {
  built = await buildCompanion();
  writeFileSync(join(built.folder, "editor.html"), "<p>Hello</p>");
  companion = await startCompanion(built.folder);
});
// The client goes first, so the folder isn't removed while this companion is still being talked
// to.
afterAll(async () => {
  await companion.client.close();
  built.remove();
});

/**
 * Puts `isError` beside the fields of the structured content, so a test can compare a whole reply
 * as one object. A tool that fails still resolves, with `isError: true`; a call that the protocol
 * itself refuses rejects instead.
 */
const call = async (name: string, args = {}): Promise<Record<string, unknown>> => {
  const { isError, structuredContent } = await companion.client.callTool({ name, arguments: args });
  return { isError, ...(structuredContent as object) };
};

/**
 * Takes the token from the fragment of the launch address, and asks for a launch on each call. An
 * address without that fragment gives "", which would show up later as a refused request.
 */
const token = async () =>
  String((await call("abc_launch", { open: false })).url).split("#mcpToken=")[1] ?? "";

interface Sent {
  method?: string;
  headers?: Record<string, string>;
  body?: string | object;
}

/** Sends the path as it is: `fetch` would tidy it first, and choose the host itself. */
function ask(path: string, { method = "GET", headers = {}, body = "" }: Sent = {}) {
  // A refusing status such as 403 resolves like any other, so that tests can compare it; `reject`
  // gets only errors of the request itself.
  return new Promise<{ status: number; text: string }>((resolve, reject) => {
    const { hostname, port } = new URL(companion.origin);
    request({ hostname, port, path, method, headers }, async (response) => {
      let text = "";
      for await (const piece of response) text += piece;
      resolve({ status: response.statusCode ?? 0, text });
    })
      .on("error", reject)
      .end(typeof body === "string" ? body : JSON.stringify(body));
  });
}

/** A request of a page that has the token. */
const post = async (path: string, body: string | object) => {
  // The bridge wants both: the token, and an origin that it doesn't take for a foreign one.
  const headers = { Authorization: `Bearer ${await token()}`, Origin: companion.origin };
  const { status, text } = await ask(`/bridge/${path}`, { method: "POST", headers, body });
  // The body must be JSON, or this throws. Its fields stand beside the status, as in `{ status:
  // 404, error: "Unknown instance" }`.
  return { status, ...JSON.parse(text) };
};

test.each([
  ["a client of today", {}, "2025-11-25"],
  ["a client of the newest protocol", { versionNegotiation: { mode: "auto" } }, "2026-07-28"],
] as const)("%s finds its way", async (_, options, version) => {
  // The protocol version is settled while connecting, so each row needs a connection of its own.
  const { client } = await startCompanion(built.folder, options);
  try {
    expect(client.getNegotiatedProtocolVersion()).toBe(version);
    const { tools } = await client.listTools();
    // An exact count: whoever adds or removes a tool has to change it here.
    expect(tools.map(({ name }) => name)).toHaveLength(13);
    expect(tools.find(({ name }) => name === "abc_capabilities")?.inputSchema).toEqual({
      type: "object",
      properties: { instanceId: { type: "string" }, documentId: { type: "string" } },
      required: ["instanceId"],
      additionalProperties: false,
    });
    expect((await client.listResources()).resources[0]?.uri).toBe("velmora://instances");
    expect((await client.listPrompts()).prompts[0]?.name).toBe("prepare_lesson");
    const { contents } = await client.readResource({ uri: "velmora://instances" });
    // Nothing has registered with this new companion, so the list is empty whatever the shared one
    // holds.
    expect(contents).toMatchObject([{ text: '{"instances":[]}' }]);
    await expect(client.callTool({ name: "abc_nothing" })).rejects.toThrow("Unknown tool");
  } finally {
    await client.close();
  }
});

// No instance "a" exists, yet each message is about the arguments: they are checked before the
// instance is looked up. `constructor` is a name that every plain object inherits, so a lookup
// that doesn't ask for own properties would take it for a known argument. 3.5 is finite but no
// integer, and in the last row the entry at index 1 is a number.
test.each([
  ["abc_read", {}, "arguments.instanceId required"],
  ["abc_read", { instanceId: "a", resource: "disk" }, "arguments.resource: invalid value"],
  ["abc_read", { instanceId: "a", resource: "model", start: "1" }, "arguments.start: finite number required"],
  ["abc_launch", { constructor: 1 }, "arguments.constructor unknown"],
  ["abc_ui", { instanceId: "a", operation: "set", expectedRevision: 3.5 }, "integer required"],
  ["abc_ui", { instanceId: "a", operation: "set", confirmations: ["a", 2] }, "confirmations[1]: string"],
])("%s refuses %j", async (name, args, message) => {
  await expect(call(name, args)).rejects.toThrow(message);
});

// 403 stands for a wrong host or origin, 401 for a missing token or a path that isn't served, 400
// for an artifact that isn't there. The request from a foreign origin has no token either and
// still gets 403, so the origin is checked first.
test.each<[what: string, path: string, sent: Sent, status: number, answer: string]>([
  ["the editor to everyone here", "/?tune=2", {}, 200, "Hello"],
  ["no page under another name", "/", { headers: { Host: "localhost" } }, 403, "Invalid host"],
  ["nothing above its folder", "/../package.json", {}, 401, "Unauthorized"],
  ["no lesson that isn't there", "/lesson/ab-12", {}, 400, "Unknown or expired artifact"],
  [
    "nothing to foreign pages",
    "/bridge/poll",
    { headers: { Origin: "http://a.org" } },
    403,
    "Invalid origin",
  ],
  ["nothing without the token", "/bridge/poll", { method: "POST" }, 401, "Unauthorized"],
])("the server gives %s", async (_, path, sent, status, answer) => {
  const reply = await ask(path, sent);
  expect(reply.status).toBe(status);
  expect(reply.text).toContain(answer);
});

test("a page gets its commands one by one, and only its own answers count", async () => {
  // The kind inside `state` must not replace the one given at registration: the list below still
  // says "editor".
  const { instanceId } = await post("register", { kind: "editor", state: { title: "Reel", kind: "?" } });
  const { instanceId: other } = await post("register", { kind: "lesson" });
  // `toMatchObject` compares the length of arrays, too, so no earlier test may leave an instance
  // registered in the shared companion.
  expect(await call("abc_instances")).toMatchObject({
    instances: [{ title: "Reel", kind: "editor", connected: true, instanceId }, { instanceId: other }],
  });

  // These calls aren't awaited, since they settle only when the page answers. Their order here is
  // the order in which the page gets the commands.
  const answers = ["state", "source"].map((resource) => call("abc_read", { instanceId, resource }));
  const stopped = new AbortController();
  const withdrawn = companion.client.callTool(
    { name: "abc_read", arguments: { instanceId, resource: "bank" } },
    { signal: stopped.signal },
  );
  // All three commands must be waiting before one is withdrawn; otherwise the abort might come
  // before there is anything to take back.
  await expect.poll(() => call("abc_server_metrics")).toMatchObject({ pendingCommands: 3 });
  stopped.abort();
  await expect(withdrawn).rejects.toThrow();

  const take = async () => (await post("poll", { instanceId })).commands;
  const [first] = await take();
  const [second] = await take();
  expect([first, second]).toMatchObject([
    { name: "abc_read", args: { instanceId, resource: "state" } },
    { name: "abc_read", args: { instanceId, resource: "source" } },
  ]);
  // The withdrawn read of "bank" never reaches the page.
  expect(await take()).toEqual([]);

  const reply = (from: string, commandId: string, result: object) =>
    post("result", { instanceId: from, commandId, result });
  // The other page's answer is accepted politely but settles nothing: if it counted, the first
  // result below would hold `wrong: true`.
  expect(await reply(other, first.id, { wrong: true })).toEqual({ status: 200, ok: true });
  // The second command is answered before the first, which shows that answers are matched by
  // `commandId` and not by order.
  await reply(instanceId, second.id, { error: "unknown_resource", message: "Unknown resource" });
  await reply(instanceId, first.id, { title: "Reel" });
  expect(await Promise.all(answers)).toEqual([
    { isError: false, title: "Reel" },
    { isError: true, error: "unknown_resource", message: "Unknown resource" },
  ]);

  const disconnected = {
    isError: true,
    error: -32000,
    message: "Instance disconnected; launch the editor and list instances",
  };
  // The command must be pending when the page disconnects. That way the test covers a call that is
  // already waiting, and further down one that comes too late.
  const waiting = call("abc_read", { instanceId, resource: "state" });
  await expect.poll(() => call("abc_server_metrics")).toMatchObject({ pendingCommands: 1 });
  await post("disconnect", { instanceId });
  expect(await waiting).toMatchObject(disconnected);
  expect(await post("poll", { instanceId })).toEqual({ status: 404, error: "Unknown instance" });
  expect(await call("abc_read", { instanceId, resource: "state" })).toMatchObject(disconnected);
});

test("files pass through memory, and reach the disk only in the output folder", async () => {
  const text = "X:1\nK:C\nCDEF|\n";
  const stored = await call("abc_artifact", {
    operation: "put",
    name: "folder/reel.abc",
    base64: Buffer.from(text).toString("base64"),
  });
  // Only the last part of the name is kept. The text is plain ASCII, so its length in characters,
  // 14, is also its size in bytes.
  expect(stored).toMatchObject({ name: "reel.abc", mimeType: "application/octet-stream", size: text.length });
  const { artifactId } = stored;
  const headers = { Authorization: `Bearer ${await token()}` };
  expect((await ask(`/bridge/artifact/${artifactId}`, { headers })).text).toBe(text);
  // Of 14 bytes, 4 are left from offset 10, so the chunk is shorter than the 100 asked for and
  // `nextOffset` is 14, the end.
  const chunk = await call("abc_artifact", { operation: "read", artifactId, offset: 10, length: 100 });
  expect(chunk).toMatchObject({
    base64: Buffer.from(text.slice(10)).toString("base64"),
    nextOffset: text.length,
  });

  const { outputFolder } = companion;
  const save = (outputPath: string, overwrite = false) =>
    call("abc_artifact", { operation: "save", artifactId, outputPath, overwrite });
  const file = join(outputFolder, "reel.abc");
  expect(await save(file)).toMatchObject({ isError: false, savedTo: file });
  writeFileSync(file, "changed by hand");
  // Without `overwrite` an existing file stays as it is, even one that the companion wrote itself
  // before.
  expect(await save(file)).toMatchObject({ isError: true, error: "EEXIST" });
  expect(readFileSync(file, "utf8")).toBe("changed by hand");
  await save(file, true);
  expect(readFileSync(file, "utf8")).toBe(text);

  const outside = join(built.folder, "outside");
  mkdirSync(outside);
  // One link leads to a folder outside, the other to a file that doesn't exist yet. Both paths
  // look as if they lay inside the output folder, so comparing the text of paths wouldn't be
  // enough.
  symlinkSync(outside, join(outputFolder, "way-out"));
  symlinkSync(join(outside, "target"), join(outputFolder, "link"));
  const refused = `Output must be inside ${outputFolder}`;
  expect((await save(join(outputFolder, "way-out", "a"))).message).toBe(refused);
  expect((await save(join(outputFolder, "..", "a"))).message).toBe(refused);
  // `overwrite` is on, so the refusal can only come from the link and not from a file in the way.
  expect((await save(join(outputFolder, "link"), true)).message).toBe(
    "Symbolic-link targets are not allowed",
  );
  // Writing through the link would have created this file.
  expect(existsSync(join(outside, "target"))).toBe(false);
});

test("a lesson opens at an address of its own; a name that no header takes is refused", async () => {
  const put = (mimeType: string, base64 = "PHA+") =>
    call("abc_artifact", { operation: "put", base64, mimeType });
  const lesson = await put("text/html;charset=utf-8");
  const launched = await call("abc_launch", { open: false, artifactId: lesson.artifactId });
  const [address = ""] = String(launched.url).split("#");
  expect(await (await fetch(address)).text()).toBe("<p>");
  // Its origin is its own, so it reaches nothing that the editor keeps in the browser.
  const { origin, pathname } = new URL(address);
  expect(origin).not.toBe(companion.origin);
  expect((await fetch(`${origin}/`)).status).toBe(401);
  // `fetch` follows redirects, and `url` is where it ended: the editor's origin sends a lesson's
  // path on to the lesson's own address.
  expect((await fetch(companion.origin + pathname)).url).toBe(address);
  // `put` stores this type with its line break; it is refused when the artifact is to be launched
  // or served, where the type would become a header.
  const sheet = await put("text/css\nSet-Cookie: a=b");
  expect((await call("abc_launch", { open: false, artifactId: sheet.artifactId })).isError).toBe(true);
  const headers = { Authorization: `Bearer ${await token()}` };
  expect((await ask(`/bridge/artifact/${sheet.artifactId}`, { headers })).status).toBe(400);
  // Node's own decoder skips the space without a word, so this refusal needs a check of its own.
  expect(await put("", "PH A+")).toMatchObject({ isError: true, message: "Invalid base64" });
});

test.skipIf(process.platform !== "linux")("an opened editor keeps its token from other users", async () => {
  const words = join(built.folder, "words");
  // Stands in for the system's opener, found first through `PATH`, and writes down the address it
  // is given.
  writeFileSync(join(built.folder, "xdg-open"), `#!/bin/sh\necho "$@" > "${words}"\n`, { mode: 0o755 });
  const env = { PATH: `${built.folder}:${process.env.PATH}` };
  const { client } = await startCompanion(built.folder, {}, env);
  const { structuredContent } = await client.callTool({ name: "abc_launch" });
  const { url } = structuredContent as { url: string };
  const opened = () => existsSync(words) && readFileSync(words, "utf8");
  // The shell creates the file before `echo` fills it, so the line break at the end tells that the
  // address is complete.
  await expect.poll(opened).toMatch(/\n$/);
  const address = readFileSync(words, "utf8").trim();
  // Other users can read a program's arguments, so the token mustn't be among them.
  expect(address).not.toContain("mcpToken");
  // `redirect: "manual"` keeps the redirect itself, so its `Location` can be read. A missing
  // header is printed as "null".
  const script = `fetch("${address}", { redirect: "manual" }).then((answer) =>
    console.log(answer.headers.get("Location")))`;
  // Runs in a process of its own, because only that can be given another user; without `uid` it is
  // the user of this test.
  const follow = (uid?: number) =>
    execFileSync(process.execPath, ["-e", script], { uid, encoding: "utf8" }).trim();
  expect(follow()).toBe(url);
  // Only root can pass for somebody else.
  if (process.getuid?.() === 0) expect(follow(65_534)).toBe("null");
  await client.close();
});
