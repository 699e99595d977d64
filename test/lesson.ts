/** Exports lessons through the editor's menu, and opens them where there is no network. */
import { text as textOf } from "node:stream/consumers";
import type { Browser, Page } from "playwright-core";
import { expect, onTestFinished } from "vitest";
import { openEditor, saveExport, sharedBrowser } from "./page";

/** The text of the file. `prepare` changes what the editor exports. */
export async function exportLesson(abc: string, prepare?: (page: Page) => Promise<unknown>): Promise<string> {
  const page = await openEditor({ sound: true });
  await page.locator("#export-lesson").waitFor({ state: "attached" });
  await page.evaluate((text) => window.modules.startup.ABCLaunch.run({ "abc-text": text }), abc);
  await prepare?.(page);
  const file = await saveExport(page, () => page.locator("#export-lesson").dispatchEvent("click"));
  expect(file.suggestedFilename()).toMatch(/-lesson\.html$/);
  return textOf(await file.createReadStream());
}

interface Opening {
  /** Behind the address, from "?" on. */
  query?: string;
  /** Runs in the page before its own scripts. */
  before?: () => void;
  browser?: Browser;
  /** Browsers give the microphone to encrypted pages alone. */
  isEncrypted?: boolean;
}

/** Any error of the page, and anything it asks the network for, fails the test. */
export async function openLesson(
  html: string,
  { query = "", before, browser, isEncrypted = false }: Opening = {},
): Promise<Page> {
  const address = `${isEncrypted ? "https" : "http"}://lesson.test/`;
  const context = await (browser ?? (await sharedBrowser())).newContext();
  context.setDefaultTimeout(0);
  const page = await context.newPage();
  const asked: string[] = [];
  const errors: string[] = [];
  page.on("pageerror", (error) => errors.push(String(error)));
  onTestFinished(async () => {
    await context.close();
    expect({ asked, errors }).toEqual({ asked: [], errors: [] });
  });
  await page.route("**/*", (route) => {
    const url = route.request().url();
    if (url.startsWith(address)) return route.fulfill({ contentType: "text/html", body: html });
    asked.push(url);
    return route.abort();
  });
  if (before) await page.addInitScript(before);
  await page.goto(address + query);
  return page;
}

export const textIn = (page: Page, id: string) => page.locator(`#${id}`).textContent();
