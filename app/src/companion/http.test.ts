/*
 * Starts the page server on a temporary folder with one small page, sends it raw requests through
 * `ask`, and compares status and body. The server object exists as soon as the module loads, but
 * `beforeAll` writes the page and fills in `address`, so `ask` works only once that hook is done.
 */
import { mkdtempSync, rmSync, writeFileSync } from "node:fs";
import { request } from "node:http";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { afterAll, beforeAll, expect, test } from "vitest";
import { createPageServer, listenLocally } from "./http";

const outside = mkdtempSync(join(tmpdir(), "velmora-"));
const server = createPageServer(join(outside, "."));
let address = "";

beforeAll(async () => {
  writeFileSync(join(outside, "editor.html"), "<p>Hello</p>");
  // Port 0 lets the system pick a free port, so parallel runs don't collide.
  address = await listenLocally(server, 0);
});
afterAll(() => {
  server.close();
  rmSync(outside, { recursive: true });
});

/** Sends the path as it is: `fetch` would tidy it first. */
function ask(path: string, options: { method?: string; host?: string } = {}): Promise<[number, string]> {
  const { port } = new URL(address);
  const headers = options.host ? { Host: options.host } : {};
  return new Promise((resolve, reject) => {
    request({ port, path, method: options.method ?? "GET", headers, host: "127.0.0.1" }, (response) => {
      let body = "";
      response.on("data", (piece) => {
        body += piece;
      });
      response.on("end", () => resolve([response.statusCode ?? 0, body]));
    })
      .on("error", reject)
      .end();
  });
}

test.each([
  ["the start page", "/", {}, 200],
  ["a page with a query", "/editor.html?tune=2", {}, 200],
  ["nothing above its folder", "/../package.json", {}, 404],
  ["nothing behind an encoded way up", "/%2e%2e/%2e%2e/etc/hostname", {}, 404],
  ["nothing behind a malformed path", "/%", {}, 404],
  ["no other method", "/", { method: "POST" }, 405],
  ["no foreign host", "/", { host: "example.org" }, 403],
] as const)("the server gives %s", async (_, path, options, status) => {
  const [answer, body] = await ask(path, options);
  expect(answer).toBe(status);
  // The body is checked too, so a refusal that still carried the page would fail.
  expect(body.includes("Hello")).toBe(status === 200);
});
