/** The desktop platform over an installed browser of the Chromium family. */
import { readFileSync } from "node:fs";
import { rename } from "node:fs/promises";
import { dirname, join } from "node:path";
import { setTimeout as sleep } from "node:timers/promises";
import type { Protocol } from "devtools-protocol";
import type { Bounds, Size } from "../../shell/data-folder";
import {
  type Ask,
  type ConsoleMessage,
  type DesktopPlatform,
  type Menu,
  type OpenWindow,
  type Role,
  WindowClosed,
  type WindowRules,
} from "../platform";
import { leaveFullScreen, maximize, normalBounds, resize, toggleFullScreen } from "./bounds";
import { startBrowser } from "./browser";
import { desktopObjectScript } from "./desktop-object";
import { pressKeys, shownMenus } from "./menu";
import type { Report } from "./page/messages";
import { grant, refuseDevices } from "./permissions";
import { type PageScripts, popup, prepareWindow, refuseWindow, type ShellWindow } from "./window";

/** For a program that is no browser, or shows no window. */
const START_LIMIT = 30_000;
/** For a page that doesn't answer any more. */
const QUIT_LIMIT = 5000;
/** For a page that was to save something and doesn't. */
const DOWNLOAD_LIMIT = 30_000;

export interface ChromiumOptions {
  /** Where the built programs lie. */
  programs: string;
  dataFolder: string;
  /**
   * Applied once the first window stands, and raised to the least size that `resize` allows.
   */
  size: Size;
  /** A verification run does without a screen, and saves without a dialog, where there is none. */
  isTest: boolean;
  rules: WindowRules;
}

/**
 * One entry for each window that a page announces, made at `Page.windowOpen` and used up when the
 * new target attaches.
 */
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
  // Keyed by session, since detaching names only that. A window enters when it is prepared, so
  // refused ones never appear here.
  const windows = new Map<string, ShellWindow>();
  /** What each page is about to open; the windows follow in this order. */
  const opening = new Map<string, Opening[]>();
  // The first window to be prepared, and undefined again once it has closed. Nothing takes its
  // place.
  let main: ShellWindow | undefined;
  // The last known place of the main window in its normal state; maximized or full screen leaves
  // it unchanged.
  let bounds: Bounds | undefined;
  // The entries with their functions stay here. Pages get a shown form and report a click as two
  // indexes into this list.
  let menus: readonly Menu[] = [];
  /** Origins whose pages have no device until the user agrees. */
  const guarded = new Set<string>();
  /** All windows close, whatever their pages say. */
  let isQuitting = false;
  /** Windows of which the user is being asked whether they may close, or has said so. */
  const closing = new Map<ShellWindow, "asked" | "agreed">();
  // Does nothing until `saveAs` puts its own resolver here. A later download then calls a resolver
  // that has already settled, which has no effect.
  let downloadEnded = (_: { guid: string; state: string }) => {};

  // Throws `WindowClosed`, which `ignoreClosed` passes over, so work that was under way when the
  // window closed ends quietly.
  const mainWindow = () => {
    if (!main) throw new WindowClosed("The main window has closed");
    return main;
  };
  // Waits for a promise that the expression gives, and returns the value as a copy, so it must be
  // serializable. An exception in the page becomes a rejection here.
  async function evaluate(expression: string, { session } = mainWindow()): Promise<unknown> {
    const options = { expression, awaitPromise: true, returnByValue: true };
    const { result, exceptionDetails } = await session.send("Runtime.evaluate", options);
    if (exceptionDetails) throw new Error(exceptionDetails.exception?.description ?? exceptionDetails.text);
    return result.value;
  }

  const asOpenWindow = (window: ShellWindow): OpenWindow => ({
    id: window.targetId,
    evaluate: (expression) => evaluate(expression, window),
    async capture() {
      await window.session.send("Page.bringToFront");
      const { data } = await window.session.send("Page.captureScreenshot", { format: "png" });
      return Buffer.from(data, "base64");
    },
    async close() {
      await browser.send("Target.closeTarget", { targetId: window.targetId });
    },
  });

  // The behavior for ordinary downloads. Without a screen nobody could answer a dialog, so files
  // go straight into Exports. The events must stay enabled, or no download would be reported as
  // ended.
  const askWhereToSave = () =>
    browser.send("Browser.setDownloadBehavior", {
      behavior: chromium.hasScreen ? "default" : "allow",
      downloadPath: join(options.dataFolder, "Exports"),
      eventsEnabled: true,
    });

  /** Before a page of the address loads. What the user has agreed to since the first one holds on. */
  async function guardDevices(address: string): Promise<void> {
    const { origin } = new URL(address);
    if (guarded.has(origin)) return;
    // Noted before the refusal is sent, so that a later call for this origin can't refuse again
    // and take back what the user has granted.
    guarded.add(origin);
    await refuseDevices(browser, origin);
  }

  async function saveAs(path: string, download: () => Promise<unknown>): Promise<string> {
    // The download goes into the target's own folder, so the rename only changes the name: for
    // `/music/a.mid`, the file `/music/<guid>` becomes `/music/a.mid`.
    const downloadPath = dirname(path);
    // Saved under its identifier first.
    await browser.send("Browser.setDownloadBehavior", {
      behavior: "allowAndName",
      downloadPath,
      eventsEnabled: true,
    });
    try {
      // The resolver is in place before the download begins; a small file could otherwise end
      // unnoticed.
      const ended = new Promise<{ guid: string; state: string }>((resolve) => {
        downloadEnded = resolve;
      });
      await download();
      const nothing = { guid: "", state: "not started" };
      // The limit begins when `download()` has settled. If it runs out, the result is "not
      // started" and nothing is renamed.
      const { guid, state } = await Promise.race([ended, sleep(DOWNLOAD_LIMIT, nothing, { ref: false })]);
      if (state === "completed") await rename(join(downloadPath, guid), path);
      return state;
    } finally {
      // Also after a failure: otherwise the user's next download would be stored under an
      // identifier, without a dialog.
      await askWhereToSave();
    }
  }

  async function noteSize(): Promise<void> {
    // While the window fills the screen there are no normal bounds, and the earlier ones are kept.
    bounds = (await normalBounds(browser, mainWindow().targetId)) ?? bounds;
  }

  async function perform(role: Role): Promise<void> {
    if (role === "quit") await quit(true);
    else if (role === "toggleFullScreen") await toggleFullScreen(browser, mainWindow().targetId);
    else await pressKeys(mainWindow().session, role);
  }

  async function answerPermission(
    { id, request }: Extract<Report, { type: "permission" }>,
    from: ShellWindow,
  ) {
    const isAllowed = await rules.allows(request);
    // The grant comes before the answer, so that the browser already permits the device when the
    // page goes on.
    if (isAllowed) await grant(browser, request);
    await from.inShell(`velmoraShell.answerPermission(${id}, ${isAllowed})`);
  }

  async function take(report: Report, from: ShellWindow): Promise<void> {
    if (report.type === "permission") return answerPermission(report, from);
    // Every window may ask for a device, but sizes, the export dialog and menu clicks count only
    // from the main one.
    if (from !== main) return;
    if (report.type === "resized") return noteSize();
    if (report.type === "export opened") {
      // No view may hide the export dialog.
      for (const { targetId } of windows.values()) await leaveFullScreen(browser, targetId);
      return;
    }
    // The indexes refer to the menus of this moment. One that points at nothing is passed over.
    const entry = menus[report.menu]?.entries[report.entry];
    if (entry?.type === "action") entry.run();
    else if (entry?.type === "role") await perform(entry.role);
  }

  async function showMenu(window: ShellWindow): Promise<void> {
    await window.inShell(`velmoraShell.setMenu(${JSON.stringify(shownMenus(menus))})`);
  }

  /** A page that objects to being left has saved a recovery copy before. */
  async function leave(window: ShellWindow): Promise<void> {
    const answer = (accept: boolean) => window.session.send("Page.handleJavaScriptDialog", { accept });
    // A close that is already decided needs no question. This includes the second dialog, which
    // `Page.close` at the end of this method brings up.
    if (isQuitting || closing.get(window) === "agreed") return void (await answer(true));
    const isMain = window === main;
    if (isMain && bounds) rules.closing(bounds);
    // Refused at once, because a page stands still while its dialog is open and couldn't show the
    // question that follows. With consent, the order is: refuse, ask, mark as agreed, close again,
    // accept.
    await answer(false);
    // Another click on the window's × while the user is being asked.
    if (closing.has(window)) return;
    closing.set(window, "asked");
    const mayClose = await rules
      .mayClose({ isMain, ask: askOver(() => window) })
      .finally(() => closing.delete(window));
    if (!mayClose) return;
    closing.set(window, "agreed");
    await window.session.send("Page.close");
  }

  // Takes a function instead of a window, so that a repeated question goes to whichever window is
  // current. Callers must put the button that suits a closed window first, because its text is the
  // answer then.
  const askOver = (find: () => ShellWindow): Ask =>
    async function ask(text, buttons) {
      // JSON turns the text and the buttons into literals, so quotes in them can't break the
      // script.
      const call = `velmoraShell.ask(${JSON.stringify(text)}, ${JSON.stringify(buttons)})`;
      try {
        return String(await find().inShell(call));
      } catch (error) {
        // Another page has taken the place of the one that asked.
        if (error instanceof Error && /context/.test(error.message)) return ask(text, buttons);
        // A window that closes has given no other answer.
        return buttons[0];
      }
    };

  async function quit(canObject: boolean): Promise<void> {
    // Set before the page is told to close, because its dialog is judged by this flag.
    isQuitting = !canObject;
    if (!canObject) setTimeout(() => chromium?.kill(), QUIT_LIMIT).unref();
    // Closing the main window is enough: its detachment makes the browser close, and the other
    // windows with it.
    await main?.session.send("Page.close");
  }

  // Settles with the first window that is prepared; later calls of `resolve` do nothing.
  const firstWindow = new Promise<void>((resolve) => {
    browser.on("Target.attachedToTarget", ({ sessionId, targetInfo, waitingForDebugger }) => {
      const { targetId, openerId = "", canAccessOpener } = targetInfo;
      const session = chromium.page(sessionId);
      // Takes the oldest announcement of the opener. If a page opens a refused address and then an
      // allowed one, the first target to attach is refused and the second is prepared. A window
      // without an announcement, such as the first, counts as allowed.
      const { isRefused, isEmpty } = opening.get(openerId)?.shift() ?? { isRefused: false, isEmpty: false };
      if (isRefused) {
        refuseWindow(browser, session, targetId, canAccessOpener).catch(ignoreClosed);
        return;
      }
      // The opener's announcement has to be queued before the new target attaches, or that target
      // would pass as allowed.
      session.on("Page.windowOpen", ({ url }) => {
        const isRefused = !rules.mayOpen(url);
        const isEmpty = url === "" || url === "about:blank";
        opening.set(targetId, [...(opening.get(targetId) ?? []), { isRefused, isEmpty }]);
        if (isRefused) rules.refused(url);
      });
      session.on("Runtime.consoleAPICalled", (call) => {
        if (window === main) rules.wrote?.(consoleMessage(call));
      });
      session.on(
        "Runtime.exceptionThrown",
        ({ exceptionDetails: { text, exception, lineNumber, url = "" } }) => {
          if (window !== main) return;
          const description = exception?.description ?? text;
          rules.wrote?.({ level: "error", text: description, line: lineNumber, source: url });
        },
      );
      // An unanswered dialog would hold the page up. Those that the browser doesn't show itself
      // are therefore dismissed.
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
          // A new document has lost the menu, so it is set again, in the main window alone.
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
    // Only the end of the main window ends the program. The bounds are handed over first, while
    // they can still be kept.
    if (!window || window !== main) return;
    if (bounds) rules.closing(bounds);
    main = undefined;
    browser.send("Browser.close").catch(ignoreClosed);
  });
  browser.on("Browser.downloadProgress", ({ guid, state }) => {
    // Progress repeats during a download; only its end, whether completed or cancelled, is passed
    // on.
    if (state === "inProgress") return;
    rules.downloadEnded(state === "completed" ? "saved" : "cancelled");
    downloadEnded({ guid, state });
  });

  // The handlers above must be in place before this, since auto-attach also reports the page that
  // is already open. A rejected command, an ended browser and the time limit all give false.
  const isStanding = await Promise.race([
    Promise.all([
      browser.send("Target.setAutoAttach", {
        autoAttach: true,
        waitForDebuggerOnStart: true,
        flatten: true,
        filter: [{ type: "page" }],
      }),
      askWhereToSave(),
      firstWindow,
    ]).then(
      () => true,
      () => false,
    ),
    chromium.ended.then(() => false),
    sleep(START_LIMIT, false, { ref: false }),
  ]);
  if (!isStanding) {
    chromium.giveUp();
    return undefined;
  }
  // Only now, when a window has really been shown, is the browser noted for the next start.
  chromium.remember();
  // The browser's own switch for this would hold for every window.
  const { width, height } = options.size;
  // Runs in the page, which knows its screen: for 900 × 700 it reads `900 > screen.availWidth ||
  // 700 > screen.availHeight`.
  const isTooLarge = `${width} > screen.availWidth || ${height} > screen.availHeight`;
  if (chromium.hasScreen && (await evaluate(isTooLarge))) await maximize(browser, mainWindow().targetId);
  else await resize(browser, mainWindow().targetId, options.size);

  return {
    ended: chromium.ended,
    library: { folder: chromium.profile, isNew: chromium.isNewProfile },
    async showMain(address, info) {
      const { session } = mainWindow();
      // Refusing devices and adding the script both come before navigating, because the page's own
      // code may ask for either as soon as it runs.
      await guardDevices(address);
      await session.send("Page.addScriptToEvaluateOnNewDocument", { source: desktopObjectScript(info) });
      const { errorText } = await session.send("Page.navigate", { url: address });
      // Navigation that fails doesn't reject; it only says so in this field.
      if (errorText) throw new Error(`The editor can't be shown: ${errorText}`);
      await evaluate(LOADED);
      // Not the size that the browser began with, before its window filled the screen.
      bounds = await normalBounds(browser, mainWindow().targetId);
    },
    async focusMain() {
      await mainWindow().session.send("Page.bringToFront");
    },
    evaluate: (expression) => evaluate(expression),
    async openWindow(address, size) {
      await guardDevices(address);
      await mainWindow().inShell(popup(address, size));
    },
    async setMenu(wanted) {
      // Kept before it is shown, so a page that starts meanwhile gets the new menu.
      menus = wanted;
      await showMenu(mainWindow());
    },
    ask: askOver(mainWindow),
    async chooseFile(extensions) {
      const window = mainWindow();
      // The chosen file stays in the page as an object, and the browser tells its path on disk.
      // Without a choice there is no handle, and that empty result is returned.
      const objectId = await window.handleOf(`velmoraShell.chooseFile(${JSON.stringify(extensions)})`);
      return objectId && (await window.session.send("DOM.getFileInfo", { objectId })).path;
    },
    windows: () => [...windows.values()].map(asOpenWindow),
    saveAs,
    quit,
  };
}

function consoleMessage({ type, args, stackTrace }: Protocol.Runtime.ConsoleAPICalledEvent): ConsoleMessage {
  const { lineNumber = 0, url = "" } = stackTrace?.callFrames[0] ?? {};
  // Strings carry only a value; numbers and objects have a description too. So
  // `console.warn("bar", 3)` becomes `bar 3`.
  const text = args.map(({ value, description }) => description ?? String(value)).join(" ");
  return { level: type, text, line: lineNumber, source: url };
}

/**
 * True at once, or a promise that `evaluate` waits for. Without the first test, a page that has
 * already loaded would be waited for without end, as `load` doesn't fire again.
 */
const LOADED =
  'document.readyState === "complete" || new Promise((done) => addEventListener("load", () => done()))';

/** What was under way when a window closed has no one to tell. */
function ignoreClosed(error: Error): void {
  // The protocol reports a vanished page or window in several wordings, so the text is matched
  // too. Other errors are printed, not thrown, since the event handlers that end here have no
  // caller to catch them.
  const isClosed = error instanceof WindowClosed || /closed|destroyed|not found|context/i.test(error.message);
  if (!isClosed) console.error(error.message);
}
