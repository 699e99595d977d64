/** Animation frames that survive a hidden main window and closing view windows. */
import { viewWindows } from "../state/view-windows";

/** The main window, or a visible view window while the main one is hidden: hidden windows get no frames. */
export function appFrameWindow(): Window {
  if (!document.hidden) return window;
  for (const entry of viewWindows.entries.values()) {
    if (!entry.returning && !entry.window.closed && entry.document?.hidden === false) return entry.window;
  }
  return window;
}

/** Calls back at the next frame with the main page's time, whichever window served it. Returns a token. */
export function appRequestFrame(callback: FrameRequestCallback): number {
  viewWindows.frameSerial += 1;
  request(viewWindows.frameSerial, callback);
  return viewWindows.frameSerial;
}

export function appCancelFrame(token: number | undefined): void {
  if (token === undefined) return;
  cancelNative(token);
  viewWindows.frames.delete(token);
}

/** Moves waiting frames to the window that can serve them now. */
export function migrateViewFrames(): void {
  const target = appFrameWindow();
  for (const [token, { owner, callback }] of [...viewWindows.frames]) {
    if (owner === target && !owner.closed) continue;
    cancelNative(token);
    request(token, callback);
  }
}

function request(token: number, callback: FrameRequestCallback): void {
  const owner = appFrameWindow();
  const native = owner.requestAnimationFrame(() => {
    const current = viewWindows.frames.get(token);
    if (current?.owner !== owner || current.native !== native) return;
    viewWindows.frames.delete(token);
    callback(performance.now());
  });
  viewWindows.frames.set(token, { callback, owner, native });
}

function cancelNative(token: number): void {
  const frame = viewWindows.frames.get(token);
  try {
    frame?.owner.cancelAnimationFrame(frame.native);
  } catch {
    // A window that has closed keeps no frames.
  }
}
