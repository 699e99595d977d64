/*
 * Runs the built desktop program as a child process and judges it from outside, by its exit, its
 * error output and the files in its data folder. Programs, page and guides are built once into a
 * temporary folder that the runs share, while each run gets a data folder of its own beneath it.
 * The last test starts no program: it hands `capture` a window that fails twice.
 */
import { execFile } from "node:child_process";
import { mkdirSync, mkdtempSync, readFileSync, rmSync } from "node:fs";
import { createServer } from "node:http";
import type { AddressInfo } from "node:net";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { afterAll, beforeAll, expect, onTestFinished, test } from "vitest";
import { freePort } from "../../test/companion";
import { buildPage, buildPrograms } from "../../tools/build.mjs";
import { buildGuides } from "../../tools/guides.mjs";
import { capture } from "./integration";

const folder = mkdtempSync(join(tmpdir(), "velmora-verification-"));
const outDir = join(folder, "programs");

beforeAll(async () => {
  mkdirSync(outDir);
  await Promise.all([buildPage({ outDir }), buildPrograms({ outDir }), buildGuides({ outDir })]);
});
afterAll(() => rmSync(folder, { recursive: true, maxRetries: 10 }));

/** Gives what the run said when it failed; nothing when all was well. */
function verify(dataFolder: string, port: number): Promise<string> {
  // Without these two variables the program inherits no X11 or Wayland display, so the run can't
  // lean on the one of the session.
  const { DISPLAY: _, WAYLAND_DISPLAY: __, ...env } = process.env;
  // A run that hangs is killed after 150 s, before the first test's own limit of 180 s, so its
  // output still reaches that test. It then has no exit code, and the text begins with "null".
  const options = {
    env: { ...env, ABC_DESKTOP_TEST_DATA: dataFolder, ABC_DESKTOP_PORT: String(port) },
    timeout: 150_000,
  };
  return new Promise((resolve) => {
    execFile(process.execPath, [join(outDir, "main.mjs"), "--desktop-test"], options, (error, _, errors) =>
      resolve(error ? `${error.code}: ${errors}` : ""),
    );
  });
}

test("the desktop program passes its own verification", { timeout: 180_000 }, async () => {
  const dataFolder = join(folder, "data");
  expect(await verify(dataFolder, await freePort())).toBe("");
  const report = JSON.parse(readFileSync(join(dataFolder, "Report", "integration.json"), "utf8"));
  expect(report).toMatchObject({ ok: true, checks: { length: 6 } });
  expect(readFileSync(join(dataFolder, "windows.log"), "utf8")).toContain('{"url":"about:blank"}\n');
});

test("a run that can't start fails, and notes why", async () => {
  const server = createServer().listen(0, "127.0.0.1");
  onTestFinished(() => void server.close());
  await new Promise((resolve) => server.once("listening", resolve));
  const { port } = server.address() as AddressInfo;
  const dataFolder = join(folder, "failed");
  expect(await verify(dataFolder, port)).toMatch(/^1: Port \d+ is in use/);
  expect(readFileSync(join(dataFolder, "main-error.txt"), "utf8")).toContain(`Port ${port} is in use`);
});

test("a picture that fails twice is taken again, and both failures are noted", async () => {
  // Only the third try succeeds, after waits of 400, 800 and 1200 ms, 2.4 s in all.
  let tries = 0;
  const window = {
    async capture() {
      tries += 1;
      if (tries < 3) throw new Error(`Try ${tries}`);
      return Buffer.from("picture");
    },
  };
  await capture(window, folder, "view.png");
  expect(readFileSync(join(folder, "view.png"), "utf8")).toBe("picture");
  const noted = JSON.parse(readFileSync(join(folder, "capture-retries.jsonl"), "utf8"));
  expect(noted).toEqual({ file: join(folder, "view.png"), retries: ["Error: Try 1", "Error: Try 2"] });
});
