/** Opens the editor in a real browser for one test. */
import { type Browser, chromium, type Download, type Page } from "playwright-core";
import { expect, inject, onTestFinished } from "vitest";

export interface OpenOptions {
  width?: number;
  height?: number;
  /** Runs in the page before its own scripts. */
  before?: () => void;
  /** What the page may write to the console as an error without failing the test. */
  expectedErrors?: RegExp;
  /** With the sound bank. */
  sound?: boolean;
  /** Behind the editor's address, from "?" on. */
  query?: string;
  /** In place of the editor's own. */
  address?: string;
}

let browser: Promise<Browser> | undefined;

/** The one browser of all tests that need no switches of their own. */
export function sharedBrowser(): Promise<Browser> {
  browser ??= chromium.connect(inject("browser"));
  return browser;
}

/** A fresh editor with nothing stored. Any console error of the page fails the test. */
export async function openEditor(options: OpenOptions = {}): Promise<Page> {
  const context = await (await sharedBrowser()).newContext({
    viewport: { width: options.width ?? 1440, height: options.height ?? 1000 },
  });
  // The test's own limit ends what hangs.
  context.setDefaultTimeout(0);
  const page = await context.newPage();
  const errors: string[] = [];
  const note = (text: string) => {
    if (!options.expectedErrors?.test(text)) errors.push(text);
  };
  page.on("pageerror", (error) => note(String(error)));
  page.on("console", (message) => {
    // Browsers ask for an icon by themselves.
    const isAboutIcon = message.location().url.endsWith("/favicon.ico");
    if (message.type() === "error" && !isAboutIcon) note(message.text());
  });
  onTestFinished(async () => {
    await context.close();
    expect(errors).toEqual([]);
  });
  if (options.before) await page.addInitScript(options.before);
  const path = options.sound ? "sound/editor.html" : "";
  await page.goto(options.address ?? inject("editor") + path + (options.query ?? ""));
  return page;
}

/** For tests that replace what stands on the page: its start is over, and writes no more. */
export async function openReadyEditor(options?: OpenOptions): Promise<Page> {
  const page = await openEditor(options);
  await page.locator("#console").getByText("Ready").last().waitFor();
  return page;
}

/** Starts an export and saves its file, accepting what it lacks. The five seconds of the dialog pass at once. */
export async function saveExport(page: Page, start: () => Promise<unknown>): Promise<Download> {
  await page.clock.install();
  await start();
  await page.locator("#m15-export[aria-busy=false]").waitFor();
  const review = page.locator("#m15-export-review");
  if (await review.isVisible()) await review.check();
  await page.clock.fastForward(5000);
  const [file] = await Promise.all([
    page.waitForEvent("download"),
    page.locator("#m15-export-download").click(),
  ]);
  return file;
}
