/*
 * Drives the editor in real browsers to see that unsaved work outlives its page. The first test
 * starts a browser process on a temporary profile, kills it and starts another on the same
 * profile. The second uses tabs of one context in the shared browser, which have their local
 * storage in common. Both read the stored copies directly to learn when a write has happened, and
 * then answer the questions of a newly opened page.
 */
import { type ChildProcess, spawn } from "node:child_process";
import { once } from "node:events";
import { mkdtempSync, rmSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { chromium, type Page } from "playwright-core";
import { expect, inject, onTestFinished, test } from "vitest";
import { sharedBrowser } from "../../../../test/page";
import { findBrowser } from "../../../../tools/places.mjs";

/** A browser of its own, since this one is killed. */
async function openBrowser(profile: string): Promise<{ page: Page; kill: () => Promise<unknown> }> {
  // Chromium refuses to run as root with its sandbox on. Windows has no `getuid`, hence the
  // optional call.
  const isRoot = process.getuid?.() === 0;
  // Port 0 lets the system pick a free one; the browser names it on stderr, where
  // `debuggingAddress` reads it.
  const words = [
    "--headless",
    "--remote-debugging-port=0",
    `--user-data-dir=${profile}`,
    ...(isRoot ? ["--no-sandbox"] : []),
  ];
  // `detached` makes the browser the leader of a process group, which `kill` needs.
  const browser = spawn(findBrowser() ?? "", words, { detached: true, stdio: ["ignore", "ignore", "pipe"] });
  const kill = async () => {
    // The test and the clean-up both call this. For a browser that has ended, no further "exit"
    // would come and the wait would hang.
    if (browser.exitCode !== null || browser.signalCode !== null) return;
    // A negative number addresses the whole group, so the browser's helper processes end too.
    process.kill(-Number(browser.pid), "SIGKILL");
    await once(browser, "exit");
  };
  onTestFinished(async () => void (await kill()));
  const connection = await chromium.connectOverCDP(await debuggingAddress(browser));
  const page = await connection.contexts()[0]?.newPage();
  if (!page) throw new Error("The browser has no window");
  return { page, kill };
}

async function debuggingAddress({ stderr }: ChildProcess): Promise<string> {
  let told = "";
  for await (const piece of stderr ?? []) {
    told += piece;
    // Output arrives in arbitrary pieces. The line break in the pattern keeps an address that is
    // cut in two from being taken for a whole one.
    const [, address] = /listening on (ws\S+)\n/.exec(told) ?? [];
    if (address) return address;
  }
  throw new Error(`The browser doesn't start: ${told}`);
}

const isReady = (page: Page) => page.locator("#console").getByText("Ready").last().waitFor();

/**
 * Names match by part, so the time that ends the question may be anything.
 */
const offerOf = (page: Page) =>
  page.getByRole("dialog", { name: "Restore the unsaved recovery snapshot from " });

test("what was typed is still there after the whole browser was killed", async () => {
  const profile = mkdtempSync(join(tmpdir(), "velmora-profile-"));
  onTestFinished(() => rmSync(profile, { recursive: true, force: true }));

  const { page, kill } = await openBrowser(profile);
  await page.goto(inject("editor"));
  await isReady(page);
  await page.locator(".cm-content").click();
  await page.keyboard.type("% typed before the end");
  const copy = () => page.evaluate(() => localStorage.getItem("velmora-recovery-v2") ?? "");
  await expect.poll(copy).toContain("before the end");
  // The last moment may be lost.
  await page.waitForTimeout(1000);
  await kill();

  const { page: next } = await openBrowser(profile);
  await next.goto(inject("editor"));
  await offerOf(next).waitFor();
  // What somebody is typing when the question comes doesn't answer it.
  await next.keyboard.type(" \n");
  await offerOf(next).getByRole("button", { name: "Yes" }).click();
  await isReady(next);
  expect(await next.locator(".cm-content").innerText()).toContain("% typed before the end");
});

test("each open tab keeps a copy that no other tab asks about before its page is gone", async () => {
  const context = await (await sharedBrowser()).newContext();
  onTestFinished(() => context.close());
  const openTab = async () => {
    const page = await context.newPage();
    await page.goto(inject("editor"));
    return page;
  };
  const tabs: Page[] = [];
  for (const text of ["% first", "% second", "% third"]) {
    const page = await openTab();
    // A question would hold up the start.
    await isReady(page);
    await page.locator(".cm-content").click();
    await page.keyboard.type(text);
    // All values are searched, since the tabs write to different places.
    const copies = () => page.evaluate(() => Object.values({ ...localStorage }).join("\n"));
    await expect.poll(copies).toContain(text);
    tabs.push(page);
  }
  for (const page of tabs) await page.close();
  const next = await openTab();
  // The newest is offered first: "% third" is declined, "% second" is left unanswered with Escape,
  // and "% first" is taken.
  await offerOf(next).getByRole("button", { name: "No" }).click();
  await offerOf(next).waitFor();
  await next.keyboard.press("Escape");
  await offerOf(next).getByRole("button", { name: "Yes" }).click();
  await isReady(next);
  expect(await next.locator(".cm-content").innerText()).toContain("% first");
});
