/*
 * Drives the Chromium platform with a real browser and two small local servers, and checks what it
 * shows, refuses, asks and closes. All tests share one platform and its main window, so page state
 * and permissions carry over from one test to the next. The rules given to the platform record its
 * calls in arrays, which the tests poll because browser events arrive later than the call that
 * causes them. Three of the arrays are emptied before each test; `written`, `isAllowed` and
 * `closings` keep their values.
 */
import { mkdtempSync, rmSync } from "node:fs";
import { createServer, type Server } from "node:http";
import type { AddressInfo } from "node:net";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { afterAll, beforeAll, beforeEach, expect, test, vi } from "vitest";
import { buildPrograms } from "../../../../tools/build.mjs";
import type { DesktopPlatform, PermissionRequest, WindowRules } from "../platform";
import { createChromiumPlatform } from "./chromium";

const folder = mkdtempSync(join(tmpdir(), "velmora-platform-"));
/**
 * Both answer any path with the same page. The second exists for its port, which makes it an
 * origin of its own.
 */
const [server, lessons] = [1, 2].map(() =>
  createServer((_, response) => {
    response.setHeader("Content-Type", "text/html");
    response.end("<title>Page</title><p>Hello</p>");
  }),
) as [Server, Server];
let platform: DesktopPlatform;
/** The same server under another name is another place to a browser. */
let own: string;
let lesson: string;
let foreign: string;

const refused: string[] = [];
const asked: PermissionRequest[] = [];
const written: string[] = [];
let isAllowed = false;
let closings = 0;
const answers: ((mayClose: boolean) => void)[] = [];

/**
 * `own` ends in a slash, so every path below it passes, such as `view`; of the other server only
 * the root address does.
 */
const mayShow = (address: string) => address.startsWith(own) || address === lesson;
const rules: WindowRules = {
  mayShow,
  mayOpen: (address) => address === "about:blank" || mayShow(address),
  refused: (address) => refused.push(address),
  async allows(request) {
    asked.push(request);
    return isAllowed;
  },
  // The promise stays open until a test calls the stored function, so a test can look at the state
  // while the user is still being asked.
  mayClose: () => new Promise((answer) => answers.push(answer)),
  closing: () => {
    closings += 1;
  },
  downloadEnded: () => {},
  wrote: ({ level, text }) => written.push(`${level}: ${text}`),
};

const listen = (server: Server) =>
  new Promise<number>((resolve) => {
    // Port 0 lets the system pick a free one, which is why the addresses are known only after
    // listening.
    server.listen(0, "127.0.0.1", () => resolve((server.address() as AddressInfo).port));
  });

beforeAll(async () => {
  // On Linux the platform then finds no screen and runs headless, which it does only because
  // `isTest` is set below.
  vi.stubEnv("DISPLAY", undefined);
  vi.stubEnv("WAYLAND_DISPLAY", undefined);
  await buildPrograms({ outDir: folder });
  const [port, lessonPort] = await Promise.all([server, lessons].map(listen));
  own = `http://127.0.0.1:${port}/`;
  lesson = `http://127.0.0.1:${lessonPort}/`;
  foreign = `http://localhost:${port}/`;
  const options = { programs: folder, dataFolder: folder, isTest: true, rules };
  const started = await createChromiumPlatform({ ...options, size: { width: 900, height: 700 } });
  if (!started) throw new Error("No browser");
  platform = started;
  await platform.showMain(own, { version: "1" });
});
beforeEach(() => {
  refused.length = 0;
  asked.length = 0;
  answers.length = 0;
});
afterAll(async () => {
  // The last test leaves a page that objects to closing; `false` overrides that.
  await platform.quit(false);
  await platform.ended;
  server.close();
  lessons.close();
  // The browser's files can stay busy for a moment after it has ended, so removal is tried again.
  rmSync(folder, { recursive: true, maxRetries: 10 });
});

test("the main page finds the program, and no other object passes for it", async () => {
  expect(await platform.evaluate("VEZErivoro.info()")).toEqual({ version: "1" });
  await expect(platform.evaluate("VEZErivoro.info.call({})")).rejects.toThrow("Invalid sender");
  // Neither name exists for the page's scripts: two times "undefined", joined.
  expect(await platform.evaluate("typeof process + typeof velmoraReport")).toBe("undefinedundefined");
});

test("what the main page writes into its console is told, and what it fails with", async () => {
  // The error is thrown from a timer, after the evaluation has returned, so it reaches the rules
  // as an uncaught exception instead of rejecting `evaluate`.
  await platform.evaluate('console.warn("bar", 3), void setTimeout(() => { throw new Error("No tune") })');
  await expect
    .poll(() => written)
    .toEqual(["warning: bar 3", expect.stringMatching(/^error: Error: No tune/)]);
});

test.each([
  ["a link in the window", (address: string) => `void (location.href = "${address}")`],
  ["a new window", (address: string) => `void open("${address}")`],
  ["a new window without an opener", (address: string) => `void open("${address}", "", "noopener")`],
])("%s to a foreign address goes elsewhere, and the page stays", async (_, go) => {
  await platform.evaluate(go(foreign));
  await expect.poll(() => refused).toEqual([foreign]);
  expect(await platform.evaluate("location.href")).toBe(own);
});

async function openWindow(address: string) {
  await platform.openWindow(address, { width: 800, height: 600 });
  // Windows are listed in the order they were added, so the newest is last. It may not be attached
  // yet when `openWindow` returns, hence the poll.
  const last = () => platform.windows().at(-1);
  await expect.poll(() => last()?.evaluate("location.href")).toBe(address);
  return last();
}

const useMicrophone = (page: string, constraints: string) =>
  platform.evaluate(
    `${page}.navigator.mediaDevices.getUserMedia(${constraints}).then(() => "opened", ({ name }) => name)`,
  );
const MICROPHONE = 'navigator.permissions.query({ name: "microphone" }).then(({ state }) => state)';
const microphone = () => platform.evaluate(MICROPHONE);

test("a page gets the microphone when the user agrees, and is asked once for each try", async () => {
  expect(await useMicrophone("window", "{ audio: true, video: true }")).toBe("NotAllowedError");
  expect(asked).toEqual([{ device: "microphone", withVideo: true, address: own }]);
  expect(await microphone()).toBe("denied");
  isAllowed = true;
  // This computer may have none.
  expect(await useMicrophone("window", "{ audio: true }")).toMatch(/opened|NotFoundError/);
  expect(await microphone()).toBe("granted");

  await platform.evaluate(
    `new Promise((done) => (window.view = open("${own}view", "", "width=400")).onload = () => done())`,
  );
  expect(await useMicrophone("view", "{ audio: true }")).toMatch(/opened|NotFoundError/);
  // The first two entries are the main page's tries, one refused and one allowed.
  expect(asked.slice(2)).toEqual([{ device: "microphone", withVideo: false, address: `${own}view` }]);

  const window = await openWindow(lesson);
  // The user's consent holds for one origin: the lesson is still denied while the main page keeps
  // its grant.
  expect(await window?.evaluate(MICROPHONE)).toBe("denied");
  expect(await microphone()).toBe("granted");
});

test("every window whose page objects asks before it closes, and the others stay", async () => {
  isAllowed = true;
  const others = platform.windows().length;
  const window = await openWindow(own);
  // An answer of the user counts as a touch.
  await window?.evaluate("navigator.mediaDevices.getUserMedia({ audio: true }).catch(() => {})");
  await window?.evaluate('void addEventListener("beforeunload", (event) => event.preventDefault())');
  await window?.evaluate("void close()");
  await expect.poll(() => answers).toHaveLength(1);
  // The window must still be there while the question is open.
  expect(platform.windows()).toHaveLength(others + 1);
  answers[0]?.(true);
  await expect.poll(() => platform.windows()).toHaveLength(others);
});

test("a window that is closed twice asks once, and again at the next time", async () => {
  await platform.evaluate('void addEventListener("beforeunload", (event) => event.preventDefault())');
  // Pages that nobody has touched may not object.
  await platform.setMenu([]);
  const close = async () => {
    const before = closings;
    await platform.quit(true);
    await expect.poll(() => closings).toBe(before + 1);
    // The page answers again only once its dialog is gone, so this shows that it has stayed.
    await platform.evaluate("0");
  };
  await close();
  await close();
  // Two closings but one question, because the first is still unanswered. After the answer
  // `false`, the third closing asks anew.
  expect(answers).toHaveLength(1);
  answers[0]?.(false);
  await close();
  expect(answers).toHaveLength(2);
});
