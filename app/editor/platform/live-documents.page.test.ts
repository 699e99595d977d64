/*
 * Runs the shared document, frame and geometry helpers inside an open editor page, where real
 * windows, events and layout exist. The first test lets an iframe play the part of a view's own
 * window and follows it from registration to removal, collecting what happened as strings that are
 * compared at the end. The second lays out a box of known size and measures it under two interface
 * zooms.
 */
import { expect, test } from "vitest";
import { openEditor } from "../../../test/page";

test("a view in a window of its own stays part of the page until its window goes", async () => {
  const page = await openEditor();
  const seen = await page.evaluate(async () => {
    const { platform } = window.modules;
    const seen: string[] = [];
    // Bound before the second document exists, so a key heard from there shows that registration
    // also binds earlier listeners.
    platform.appListen("keyup", (event) => seen.push(`key ${event.key}`));

    const frame = document.createElement("iframe");
    document.body.append(frame);
    const inner = frame.contentDocument;
    const view = frame.contentWindow;
    if (!inner || !view) throw new Error("No second window");
    inner.body.innerHTML = `<div id="own"></div>`;
    const entry = platform.newViewWindow("tracker", view);
    // Input is matched to a view by comparing documents, and a view without a document is passed
    // over when a window for frames is sought.
    entry.document = inner;
    platform.viewWindows.entries.set("tracker", entry);
    platform.registerViewDocument(inner);

    // The listener sits on the document and doesn't capture, so an event sent to the body reaches
    // it only by bubbling.
    const press = () => inner.body.dispatchEvent(new KeyboardEvent("keyup", { key: "z", bubbles: true }));
    press();
    // `pointerdown` is one of the routed types: the router, bound on registration, makes this
    // document the one in use.
    inner.body.dispatchEvent(new Event("pointerdown", { bubbles: true }));
    seen.push(
      `in use: ${platform.viewWindows.focusDocument === inner}, visible: ${platform.isViewVisible("tracker")}`,
    );
    seen.push(`found: ${platform.appElement("own")?.id}`);

    // The frame was asked of a window that closes before it comes.
    Object.defineProperty(document, "hidden", { configurable: true, value: true });
    // With the main page reported as hidden, the request has to go to the visible view. The
    // property set on `document` itself covers the inherited one, and `configurable` lets it be
    // set again below.
    const served = new Promise<void>((resolve) => platform.appRequestFrame(() => resolve()));
    // A map keeps the order of insertion, so the last entry is the frame just asked for.
    seen.push(`frame from the view: ${[...platform.viewWindows.frames.values()].at(-1)?.owner === view}`);
    // The main page must count as visible again before the view is unregistered, since
    // unregistering moves waiting frames to the window that can serve them at that moment.
    Object.defineProperty(document, "hidden", { configurable: true, value: false });
    platform.viewWindows.entries.delete("tracker");
    platform.unregisterViewDocument(inner);
    frame.remove();
    // Resolves only if the frame moved to the main window; a frame left with the removed iframe
    // would keep the test waiting until it times out.
    await served;
    // The document still exists and takes events, but its shared listeners are unbound, so this
    // press must add no second `key z`.
    press();
    seen.push(`found: ${platform.appElement("own")?.id}`);
    return seen;
  });
  expect(seen).toEqual([
    "key z",
    "in use: true, visible: true",
    "found: own",
    "frame from the view: true",
    "found: undefined",
  ]);
});

test("under every interface zoom the page counts in its own pixels", async () => {
  const page = await openEditor();
  await page.evaluate(() =>
    document.body.insertAdjacentHTML(
      "beforeend",
      `<div id="box" style="position:fixed;left:60px;top:0;width:200px;height:40px">
         <svg width="200" height="40"><rect id="shape" width="10" height="10"/></svg></div>`,
    ),
  );
  for (const percent of [50, 120]) {
    const sizes = await page.evaluate((percent) => {
      const { interfaceZoomState, uiClientX, uiRect, uiScreenMatrix } = window.modules.platform;
      // The style makes the browser zoom, while the helpers read only the stored percentage. Both
      // have to change together or the division would use the wrong scale.
      document.body.style.zoom = String(percent / 100);
      interfaceZoomState.percent = percent;
      const box = document.getElementById("box");
      const shape = document.querySelector<SVGRectElement>("#shape");
      if (!box || !shape) throw new Error("Nothing to measure");
      const { left, width } = uiRect(box);
      const matrix = uiScreenMatrix(shape);
      // At 50 percent the browser puts the right edge at 130, and 130 / 0.5 = 260. At 120 percent
      // it is 312, and 312 / 1.2 = 260.
      const pointer = uiClientX({ clientX: box.getBoundingClientRect().right });
      // `clientWidth` goes in undivided, because the browser reports it without the zoom. Rounding
      // absorbs fractions from the division, and a missing matrix shows up as -1.
      return [left, width, box.clientWidth, matrix?.a, matrix?.e, pointer].map((size) =>
        Math.round(size ?? -1),
      );
    }, percent);
    // The percentage stands on both sides so that a failure tells which zoom it belongs to.
    expect([percent, sizes]).toEqual([percent, [60, 200, 200, 1, 60, 260]]);
  }
});
