/*
 * Checks where the desktop program keeps its files, how it reads the window's size back, and how a
 * second start finds the first. The tests share one temporary folder as data folder, so those that
 * take its lock must close it again before the next can hold it.
 */
import { spawnSync } from "node:child_process";
import { existsSync, mkdirSync, mkdtempSync, rmSync, writeFileSync } from "node:fs";
import { tmpdir } from "node:os";
import { dirname, join } from "node:path";
import { afterAll, expect, onTestFinished, test, vi } from "vitest";
import { chooseDataFolder, readWindowSize } from "./data-folder";
import { fileCommand } from "./file-manager";
import { socketAddress } from "./local-socket";
import { holdLock, type Start } from "./single-instance";

const folder = mkdtempSync(join(tmpdir(), "velmora-data-"));
afterAll(() => rmSync(folder, { recursive: true }));

// Both variables are set in both rows, so the argument alone decides: without it the test folder
// is ignored and the portable one is used.
test.each([
  [["--desktop-test"], { ABC_DESKTOP_TEST_DATA: "/test", PORTABLE_EXECUTABLE_DIR: "/stick" }, "/test"],
  [[], { ABC_DESKTOP_TEST_DATA: "/test", PORTABLE_EXECUTABLE_DIR: "/stick" }, join("/stick", "Velmora-Data")],
])("a start with %j keeps its files apart", (args, env, expected) => {
  expect(chooseDataFolder(args, env)).toBe(expected);
});

// 640 by 480 is the smallest size taken. A height of 479 drops the width as well, and `null` is
// valid JSON but no record.
test.each([
  ['{"x":5,"y":5,"width":640,"height":480}', { width: 640, height: 480 }],
  ['{"width":700,"height":479}', { width: 1440, height: 1000 }],
  ['{"width":"900","height":900}', { width: 1440, height: 1000 }],
  ["null", { width: 1440, height: 1000 }],
])("window.json with %s", (text, size) => {
  writeFileSync(join(folder, "window.json"), text);
  expect(readWindowSize(folder)).toEqual(size);
});

test.skipIf(process.platform === "win32")(
  "a file of somebody else in the temporary folder is only in the way of who needs that folder",
  () => {
    const shared = join(folder, "shared");
    // A plain file stands where the user's own folder would have to be.
    const inTheWay = join(shared, `velmora-${process.getuid?.()}`);
    mkdirSync(shared);
    writeFileSync(inTheWay, "");
    vi.stubEnv("TMPDIR", shared);
    vi.stubEnv("XDG_RUNTIME_DIR", undefined);
    // Undone even when an expectation fails, or later tests would look for their sockets in
    // `shared`.
    onTestFinished(() => void vi.unstubAllEnvs());
    // An existing data folder holds the socket itself; for a missing one the temporary folder is
    // needed, and there the file is in the way.
    expect(dirname(socketAddress(folder))).toBe(folder);
    expect(() => socketAddress(join(folder, "missing"))).toThrow(`${inTheWay} must belong to you`);
  },
);

test("a second start hands over its arguments", async () => {
  const started: Start[] = [];
  const start = { args: ["air.abc"], folder: "/tunes" };
  const lock = await holdLock(folder, { args: [], folder: "/" }, (second) => started.push(second));
  expect(lock).toBeDefined();
  // The start that comes second gets no lock; its arguments reach the callback of the first, a
  // little later, hence the poll.
  expect(await holdLock(folder, start, () => {})).toBeUndefined();
  await expect.poll(() => started).toEqual([start]);
  lock?.close();
});

test.skipIf(process.platform === "win32")(
  "a program that was killed doesn't keep the next from starting",
  async () => {
    const address = socketAddress(folder, "-lock");
    // Signal 9 leaves no time to tidy up, so the socket's file stays behind, as the next
    // expectation confirms.
    const listen =
      "require('net').createServer().listen(process.argv[1], () => process.kill(process.pid, 9))";
    spawnSync(process.execPath, ["-e", listen, address]);
    expect(existsSync(address)).toBe(true);
    const lock = await holdLock(folder, { args: [], folder: "/" }, () => {});
    expect(lock).toBeDefined();
    lock?.close();
  },
);

test.each([
  ["win32", ["explorer", "/select,", "/data/mcp-config.json"]],
  ["darwin", ["open", "/data"]],
  ["linux", ["xdg-open", "/data"]],
] as const)("on %s the file manager shows a file, or its folder", (system, command) => {
  // The system is passed in, so all three rows run on any computer.
  expect(fileCommand("/data/mcp-config.json", system)).toEqual(command);
});
