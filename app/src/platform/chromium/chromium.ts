/** The desktop platform over an installed browser of the Chromium family. */
import { readFileSync } from "node:fs";
import { join } from "node:path";
import type { Bounds, Size } from "../../shell/data-folder";
import {
  type DesktopPlatform,
  type Menu,
  type MenuEntry,
  type Role,
  WindowClosed,
  type WindowRules,
} from "../platform";
import { startBrowser } from "./browser";
import type { Report, ShownEntry } from "./page/messages";
import { ROLES } from "./roles";
import { type PageScripts, popup, prepareWindow, refuseWindow, type ShellWindow } from "./window";

const LEAST = { width: 680, height: 480 };
/** For a page that doesn't answer any more. */
const QUIT_LIMIT = 5000;

export interface ChromiumOptions {
  /** Where the built programs lie. */
  programs: string;
  dataFolder: string;
  size: Size;
  /** A verification run does without a screen, and saves without a dialog, where there is none. */
  isTest: boolean;
  rules: WindowRules;
}

interface Opening {
  isRefused: boolean;
  /** No page will load there. */
  isEmpty: boolean;
}

/** Undefined when this computer can't show a window. */
export async function createChromiumPlatform(options: ChromiumOptions): Promise<DesktopPlatform | undefined> {
  const { programs, rules } = options;
  const chromium = startBrowser(options);
  if (!chromium) return undefined;
  const { browser } = chromium;
  const scripts: PageScripts = {
    shell: readFileSync(join(programs, "shell-page.js"), "utf8"),
    permission: readFileSync(join(programs, "permission-page.js"), "utf8"),
  };
  const windows = new Map<string, ShellWindow>();
  /** What each page is about to open; the windows follow in this order. */
  const opening = new Map<string, Opening[]>();
  let main: ShellWindow | undefined;
  let bounds: Bounds | undefined;
  let menus: readonly Menu[] = [];
  let isLeaving = false;

  const mainWindow = () => {
    if (!main) throw new WindowClosed("The main window has closed");
    return main;
  };
  async function evaluate(expression: string): Promise<unknown> {
    const { session } = mainWindow();
    const options = { expression, awaitPromise: true, returnByValue: true };
    const { result, exceptionDetails } = await session.send("Runtime.evaluate", options);
    if (exceptionDetails) throw new Error(exceptionDetails.exception?.description ?? exceptionDetails.text);
    return result.value;
  }
  const boundsOf = ({ targetId }: ShellWindow) => browser.send("Browser.getWindowForTarget", { targetId });

  async function resize(window: ShellWindow, size: Size): Promise<void> {
    const { windowId } = await boundsOf(window);
    const width = Math.max(size.width, LEAST.width);
    const height = Math.max(size.height, LEAST.height);
    await browser.send("Browser.setWindowBounds", { windowId, bounds: { width, height } });
  }

  async function noteSize(): Promise<void> {
    const {
      left: x = 0,
      top: y = 0,
      width = 0,
      height = 0,
      windowState,
    } = (await boundsOf(mainWindow())).bounds;
    if (windowState !== "normal") return;
    bounds = { x, y, width, height };
    if (width < LEAST.width || height < LEAST.height) await resize(mainWindow(), bounds);
  }

  async function leaveFullScreen(): Promise<void> {
    for (const window of windows.values()) {
      const { windowId, bounds: now } = await boundsOf(window);
      if (now.windowState !== "fullscreen") continue;
      await browser.send("Browser.setWindowBounds", { windowId, bounds: { windowState: "normal" } });
    }
  }

  async function toggleFullScreen(): Promise<void> {
    const { windowId, bounds: now } = await boundsOf(mainWindow());
    const windowState = now.windowState === "fullscreen" ? "normal" : "fullscreen";
    await browser.send("Browser.setWindowBounds", { windowId, bounds: { windowState } });
  }

  async function perform(role: Role): Promise<void> {
    if (role === "quit") return quit(true);
    if (role === "toggleFullScreen") return toggleFullScreen();
    const { key = "", command } = ROLES[role];
    const { session } = mainWindow();
    const code = KEY_CODES[key] ?? key.toUpperCase().charCodeAt(0);
    // With a native code, keys that the page doesn't use reach the browser, which zooms.
    const nativeVirtualKeyCode = command ? undefined : code;
    const stroke = { key, windowsVirtualKeyCode: code, nativeVirtualKeyCode, modifiers: CONTROL };
    const commands = command ? [command] : [];
    await session.send("Input.dispatchKeyEvent", { type: "rawKeyDown", ...stroke, commands });
    await session.send("Input.dispatchKeyEvent", { type: "keyUp", ...stroke });
  }

  async function answerPermission(
    { id, request }: Extract<Report, { type: "permission" }>,
    from: ShellWindow,
  ) {
    const isAllowed = await rules.allows(request);
    if (isAllowed) await setPermissions(new URL(request.address).origin, DEVICES[request.device], "granted");
    await from.inShell(`velmoraShell.answerPermission(${id}, ${isAllowed})`);
  }

  async function setPermissions(
    origin: string,
    permissions: readonly { name: string; sysex?: boolean }[],
    setting: "granted" | "denied",
  ): Promise<void> {
    await Promise.all(
      permissions.map((permission) => browser.send("Browser.setPermission", { permission, setting, origin })),
    );
  }

  async function take(report: Report, from: ShellWindow): Promise<void> {
    if (report.type === "permission") return answerPermission(report, from);
    if (from !== main) return;
    if (report.type === "resized") return noteSize();
    if (report.type === "export opened") return leaveFullScreen();
    const entry = menus[report.menu]?.entries[report.entry];
    if (entry?.type === "action") entry.run();
    else if (entry?.type === "role") await perform(entry.role);
  }

  async function showMenu(window: ShellWindow): Promise<void> {
    const shown = menus.map(({ label, entries }) => ({ label, entries: entries.map(shownEntry) }));
    await window.inShell(`velmoraShell.setMenu(${JSON.stringify(shown)})`);
  }

  /** A page that objects to being left has saved a recovery copy before. */
  async function leave(window: ShellWindow): Promise<void> {
    const answer = (accept: boolean) => window.session.send("Page.handleJavaScriptDialog", { accept });
    if (window !== main || isLeaving) return void (await answer(true));
    if (bounds) rules.closing(bounds);
    await answer(false);
    if (!(await rules.mayClose())) return;
    isLeaving = true;
    await window.session.send("Page.close");
  }

  async function ask(text: string, buttons: readonly [string, ...string[]]): Promise<string> {
    const call = `velmoraShell.ask(${JSON.stringify(text)}, ${JSON.stringify(buttons)})`;
    try {
      return String(await mainWindow().inShell(call));
    } catch (error) {
      // Another page has taken the place of the one that asked.
      if (error instanceof Error && /context/.test(error.message)) return ask(text, buttons);
      // A window that closes has given no other answer.
      return buttons[0];
    }
  }

  async function quit(canObject: boolean): Promise<void> {
    isLeaving = !canObject;
    if (!canObject) setTimeout(() => chromium?.kill(), QUIT_LIMIT).unref();
    await main?.session.send("Page.close");
  }

  const firstWindow = new Promise<void>((resolve) => {
    browser.on("Target.attachedToTarget", ({ sessionId, targetInfo, waitingForDebugger }) => {
      const { targetId, openerId = "", canAccessOpener } = targetInfo;
      const session = chromium.page(sessionId);
      const { isRefused, isEmpty } = opening.get(openerId)?.shift() ?? { isRefused: false, isEmpty: false };
      if (isRefused) {
        refuseWindow(browser, session, targetId, canAccessOpener).catch(ignoreClosed);
        return;
      }
      session.on("Page.windowOpen", ({ url }) => {
        const isRefused = !rules.mayOpen(url);
        const isEmpty = url === "" || url === "about:blank";
        opening.set(targetId, [...(opening.get(targetId) ?? []), { isRefused, isEmpty }]);
        if (isRefused) rules.refused(url);
      });
      session.on("Page.javascriptDialogOpening", ({ type, hasBrowserHandler }) => {
        if (type === "beforeunload") leave(window).catch(ignoreClosed);
        else if (!hasBrowserHandler) void session.send("Page.handleJavaScriptDialog", { accept: false });
      });
      let window: ShellWindow;
      prepareWindow({
        targetId,
        session,
        scripts,
        rules,
        isThere: isEmpty || !waitingForDebugger,
        onReport: (report, from) => void take(report, from).catch(ignoreClosed),
        onStart: (started) => {
          if (started === main && menus.length > 0) showMenu(started).catch(ignoreClosed);
        },
      }).then((prepared) => {
        window = prepared;
        windows.set(sessionId, window);
        main ??= window;
        resolve();
      }, ignoreClosed);
    });
  });
  browser.on("Target.detachedFromTarget", ({ sessionId }) => {
    const window = windows.get(sessionId);
    windows.delete(sessionId);
    chromium.forget(sessionId);
    if (!window || window !== main) return;
    if (bounds) rules.closing(bounds);
    main = undefined;
    browser.send("Browser.close").catch(ignoreClosed);
  });
  browser.on("Browser.downloadProgress", ({ state }) => {
    if (state !== "inProgress") rules.downloadEnded(state === "completed" ? "saved" : "cancelled");
  });

  const isStanding = await Promise.race([
    Promise.all([
      browser.send("Target.setAutoAttach", {
        autoAttach: true,
        waitForDebuggerOnStart: true,
        flatten: true,
        filter: [{ type: "page" }],
      }),
      browser.send("Browser.setDownloadBehavior", {
        behavior: chromium.hasScreen ? "default" : "allow",
        downloadPath: join(options.dataFolder, "Exports"),
        eventsEnabled: true,
      }),
      firstWindow,
    ]).then(
      () => true,
      () => false,
    ),
    chromium.ended.then(() => false),
  ]);
  if (!isStanding) {
    chromium.kill();
    return undefined;
  }
  // The browser's own switch for this would hold for every window.
  await resize(mainWindow(), options.size);

  return {
    ended: chromium.ended,
    library: { folder: chromium.profile, isNew: chromium.isNewProfile },
    async showMain(address, info) {
      const { session } = mainWindow();
      const { origin } = new URL(address);
      await setPermissions(origin, Object.values(DEVICES).flat(), "denied");
      await setPermissions(origin, REFUSED, "denied");
      await setPermissions(origin, [{ name: "clipboard-write" }], "granted");
      const source = `(${installDesktopObject})(${JSON.stringify(info)})`;
      await session.send("Page.addScriptToEvaluateOnNewDocument", { source });
      const { errorText } = await session.send("Page.navigate", { url: address });
      if (errorText) throw new Error(`The editor can't be shown: ${errorText}`);
      await evaluate(LOADED);
      await noteSize();
    },
    async focusMain() {
      await mainWindow().session.send("Page.bringToFront");
    },
    evaluate,
    async openWindow(address, size) {
      await mainWindow().inShell(popup(address, size));
    },
    async setMenu(wanted) {
      menus = wanted;
      await showMenu(mainWindow());
    },
    ask,
    async chooseFile(extensions) {
      const window = mainWindow();
      const objectId = await window.handleOf(`velmoraShell.chooseFile(${JSON.stringify(extensions)})`);
      return objectId && (await window.session.send("DOM.getFileInfo", { objectId })).path;
    },
    quit,
  };
}

const LOADED =
  'document.readyState === "complete" || new Promise((done) => addEventListener("load", () => done()))';

const DEVICES = {
  microphone: [{ name: "microphone" }],
  // Browsers ask for both kinds, whatever the page wants.
  midi: [
    { name: "midi", sysex: false },
    { name: "midi", sysex: true },
  ],
};
const REFUSED = [{ name: "camera" }, { name: "geolocation" }, { name: "notifications" }];

/** Among the modifier keys. */
const CONTROL = 2;
const KEY_CODES: Readonly<Record<string, number>> = { "+": 187, "-": 189 };

/** What was under way when a window closed has no one to tell. */
function ignoreClosed(error: Error): void {
  if (!/has ended|has closed|closed|destroyed|not attached/i.test(error.message))
    console.error(error.message);
}

function shownEntry(entry: MenuEntry): ShownEntry | null {
  if (entry.type === "separator") return null;
  if (entry.type === "action") return { label: entry.label, keys: entry.keys, takesKeys: true };
  const { label, keys } = ROLES[entry.role];
  return { label, keys, takesKeys: false };
}

/** Runs in the main window's page, before its own scripts. */
function installDesktopObject(info: object): void {
  if (window !== window.top) return;
  const desktop = Object.freeze({
    async info(this: unknown) {
      if (this !== desktop) throw new Error("Invalid sender");
      return { ...info };
    },
  });
  Object.defineProperty(window, "VEZErivoro", { value: desktop, enumerable: true });
}
