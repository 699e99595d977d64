import { createServer, type ServerResponse } from "node:http";
import { afterAll, beforeAll, expect, test, vi } from "vitest";
import { listenLocally } from "../../../test/page-server";
import { newStartupJob } from "./job";
import { readURL } from "./read-url";

const MIB = 1024 * 1024;

const ANSWERS: Record<string, (response: ServerResponse) => unknown> = {
  "/Mein%20Lied.abc": (response) => response.end("X:1"),
  "/moved": (response) => response.writeHead(302, { Location: "/Mein%20Lied.abc" }).end(),
  "/too-long": (response) => response.writeHead(200, { "Content-Length": 33 * MIB }).flushHeaders(),
  "/endless"(response) {
    for (let sent = 0; sent < 33; sent += 1) response.write(Buffer.alloc(MIB));
  },
  "/broken": (response) => response.write("X:1", () => response.destroy()),
  "/slow": () => {},
};

const server = createServer(({ url = "" }, response) => {
  const answer = ANSWERS[url];
  if (answer) answer(response);
  else response.writeHead(404).end();
});

beforeAll(async () => {
  vi.stubGlobal("location", new URL(await listenLocally(server)));
});
afterAll(() => {
  server.closeAllConnections();
  server.close();
});

test.each([
  ["Mein%20Lied.abc", "Mein Lied.abc"],
  ["/moved", "moved"],
])("%s is fetched", async (address, name) => {
  const file = await readURL(address, newStartupJob());
  expect([file?.name, await file?.text()]).toEqual([name, "X:1"]);
});

test.each([
  ["gone.abc", "HTTP 404"],
  ["too-long", "Startup file exceeds 32 MiB."],
  ["broken", "terminated"],
  ["endless", "Startup file exceeds 32 MiB."],
  ["ftp://example.org/a.abc", "Only HTTP(S) file URLs are supported."],
  ["http://me:secret@127.0.0.1/a.abc", "Credentials are not accepted in startup URLs."],
])("%s is refused", async (address, reason) => {
  await expect(readURL(address, newStartupJob())).rejects.toThrow(reason);
});

test.each(["C:\\Musik\\a.abc", "\\\\server\\a.abc", "file:///home/a.abc", "http://["])(
  "%s has to be chosen by the user",
  async (path) => {
    expect(await readURL(path, newStartupJob())).toBeUndefined();
  },
);

test("a fetch ends with its start, and after twenty seconds", async () => {
  vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout"] });
  const job = newStartupJob();
  const stopped = expect(readURL("slow", job)).rejects.toThrow("Stopped");
  job.abort.abort(new Error("Stopped"));
  const late = expect(readURL("slow", newStartupJob())).rejects.toMatchObject({ name: "AbortError" });
  vi.advanceTimersByTime(20_000);
  vi.useRealTimers();
  await stopped;
  await late;
});
