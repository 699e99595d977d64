/** One window: its page, under the program's rules, and the program's own script in it. */
import type { Size } from "../../shell/data-folder";
import type { WindowRules } from "../platform";
import type { Session } from "./connection";
import type { Report } from "./page/messages";

/** The world of the program's script; scripts of the page can't see into it. */
const WORLD = "velmora-shell";

export interface PageScripts {
  shell: string;
  permission: string;
}

export interface ShellWindow {
  readonly targetId: string;
  readonly session: Session;
  /** The value of an expression in the program's script there, as if the user had just clicked. */
  inShell(expression: string): Promise<unknown>;
  /** The same for values that can't be copied: gives a handle. */
  handleOf(expression: string): Promise<string | undefined>;
}

export interface WindowOptions {
  targetId: string;
  session: Session;
  scripts: PageScripts;
  rules: WindowRules;
  /** It opens without an address, or has loaded already. */
  isThere: boolean;
  onReport(report: Report, window: ShellWindow): void;
  /** The program's script has started there. */
  onStart(window: ShellWindow): void;
}

/** Call it before the window's page runs. */
export async function prepareWindow(options: WindowOptions): Promise<ShellWindow> {
  const { targetId, session, scripts, rules, isThere } = options;
  let context = nextContext();

  async function evaluate(expression: string, returnByValue: boolean) {
    const { result, exceptionDetails } = await session.send("Runtime.evaluate", {
      expression,
      contextId: await context.id,
      awaitPromise: true,
      userGesture: true,
      returnByValue,
    });
    if (exceptionDetails) throw new Error(exceptionDetails.exception?.description ?? exceptionDetails.text);
    return result;
  }
  const window: ShellWindow = {
    targetId,
    session,
    inShell: async (expression) => (await evaluate(expression, true)).value,
    handleOf: async (expression) => (await evaluate(expression, false)).objectId,
  };

  session.on("Runtime.executionContextCreated", ({ context: { id, name, auxData } }) => {
    if (name !== WORLD || auxData?.frameId !== targetId) return;
    context.start(id);
    // A page from another address replaces the old one without a word.
    context = { id: Promise.resolve(id), start: () => {} };
    options.onStart(window);
  });
  session.on("Runtime.executionContextsCleared", () => {
    context = nextContext();
  });
  session.on("Runtime.bindingCalled", ({ payload }) => options.onReport(JSON.parse(payload), window));
  let isEmpty = !isThere;
  async function decide(requestId: string, address: string, isMainPage: boolean): Promise<void> {
    if (!isMainPage && rules.mayLoad?.(address) === false) {
      await session.send("Fetch.failRequest", { requestId, errorReason: "BlockedByClient" });
      return;
    }
    if (!isMainPage || rules.mayShow(address)) {
      isEmpty = false;
      await session.send("Fetch.continueRequest", { requestId });
      return;
    }
    rules.refused(address);
    await session.send("Fetch.failRequest", { requestId, errorReason: "Aborted" });
    // The user asked for the link in a new window.
    if (isEmpty) await session.send("Page.close");
  }
  session.on("Fetch.requestPaused", ({ requestId, request, frameId, resourceType }) => {
    const isMainPage = resourceType === "Document" && frameId === targetId;
    // The window may close meanwhile.
    decide(requestId, request.url, isMainPage).catch(() => {});
  });

  const addScript = (source: string, worldName?: string) =>
    session.send("Page.addScriptToEvaluateOnNewDocument", { source, worldName, runImmediately: isThere });
  await Promise.all([
    session.send("Page.enable"),
    session.send("Runtime.enable"),
    session.send("Runtime.addBinding", { name: "velmoraReport", executionContextName: WORLD }),
    session.send("Fetch.enable", { patterns: [rules.mayLoad ? {} : { resourceType: "Document" }] }),
    addScript(scripts.shell, WORLD),
    addScript(scripts.permission),
    session.send("Runtime.runIfWaitingForDebugger"),
  ]);
  return window;
}

function nextContext() {
  let start: (id: number) => void = () => {};
  const id = new Promise<number>((resolve) => {
    start = resolve;
  });
  return { id, start };
}

/** Ends a window that a page has opened for an address it may not have. */
export async function refuseWindow(browser: Session, session: Session, targetId: string, hasOpener: boolean) {
  if (hasOpener) {
    // Its opener stands still until it runs, so its page runs, with nothing in it.
    const request = new Promise<string>((resolve) => {
      session.on("Fetch.requestPaused", ({ requestId }) => resolve(requestId));
    });
    await Promise.all([
      session.send("Fetch.enable", { patterns: [{ resourceType: "Document" }] }),
      session.send("Runtime.runIfWaitingForDebugger"),
    ]);
    await session.send("Fetch.failRequest", { requestId: await request, errorReason: "Aborted" });
  }
  await browser.send("Target.closeTarget", { targetId });
}

/** Opens a window that has nothing to do with the page it is opened from. */
export const popup = (address: string, { width, height }: Size): string =>
  `void open(${JSON.stringify(address)}, "", "noopener,width=${width},height=${height}")`;
