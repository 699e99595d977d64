/** Sizes of windows, and their full screen. */
import type { Bounds, Size } from "../../shell/data-folder";
import type { Session } from "./connection";

const LEAST = { width: 680, height: 480 };

const inspect = (browser: Session, targetId: string) =>
  browser.send("Browser.getWindowForTarget", { targetId });

/** Never makes a window smaller than the editor needs. */
export async function resize(browser: Session, targetId: string, size: Size): Promise<void> {
  const { windowId } = await inspect(browser, targetId);
  const width = Math.max(size.width, LEAST.width);
  const height = Math.max(size.height, LEAST.height);
  await browser.send("Browser.setWindowBounds", { windowId, bounds: { width, height } });
}

/** For a window that its screen has no room for. */
export async function maximize(browser: Session, targetId: string): Promise<void> {
  const { windowId } = await inspect(browser, targetId);
  await browser.send("Browser.setWindowBounds", { windowId, bounds: { windowState: "maximized" } });
}

/** Undefined while the window fills the screen: the bounds that it returns to are others. */
export async function normalBounds(browser: Session, targetId: string): Promise<Bounds | undefined> {
  const { bounds } = await inspect(browser, targetId);
  const { left: x = 0, top: y = 0, width = 0, height = 0 } = bounds;
  if (bounds.windowState !== "normal") return undefined;
  if (width < LEAST.width || height < LEAST.height) await resize(browser, targetId, { width, height });
  return { x, y, width, height };
}

export async function leaveFullScreen(browser: Session, targetId: string): Promise<void> {
  const { windowId, bounds } = await inspect(browser, targetId);
  if (bounds.windowState !== "fullscreen") return;
  await browser.send("Browser.setWindowBounds", { windowId, bounds: { windowState: "normal" } });
}

export async function toggleFullScreen(browser: Session, targetId: string): Promise<void> {
  const { windowId, bounds } = await inspect(browser, targetId);
  const windowState = bounds.windowState === "fullscreen" ? "normal" : "fullscreen";
  await browser.send("Browser.setWindowBounds", { windowId, bounds: { windowState } });
}
