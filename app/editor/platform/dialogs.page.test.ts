/*
 * Drives a dialog in a browser page by real keys and mouse moves, so that focus, layout and click
 * targets are the browser's own. The tests begin with `openPage`, which leaves the dialog open and
 * the opener remembered, and then read the focused element's id and the dialog's `aria-hidden`.
 * The last test moves the dialog into a second document and back.
 */
import type { Page } from "playwright-core";
import { expect, test } from "vitest";
import { openEditor } from "../../../test/page";

/** A page with an opener and a dialog whose first controls can't take the focus. */
async function openPage(): Promise<Page> {
  const page = await openEditor();
  await page.evaluate(() => {
    document.body.insertAdjacentHTML(
      "beforeend",
      `<button id="opener">Open</button>
       <div id="m-test" class="modal" aria-hidden="true" tabindex="-1"><div class="modal-c">
         <button id="disabled" disabled>-</button><input id="hidden" hidden><input id="first">
         <div class="modal-f"><button id="last" class="btn-p" onclick="this.textContent='Confirmed'">OK</button></div>
       </div></div><i id="after"></i>`,
    );
    window.modules.platform.installDialogs();
    // The focus must be on the opener before the dialog opens, because `openModal` remembers the
    // element focused at that moment.
    document.getElementById("opener")?.focus();
    window.modules.platform.openModal("m-test");
  });
  return page;
}

const focused = (page: Page) => page.evaluate(() => document.activeElement?.id);
const isOpen = (page: Page) =>
  page.evaluate(() => document.getElementById("m-test")?.getAttribute("aria-hidden") === "false");

test("a dialog keeps the focus inside, confirms by Enter and gives the focus back", async () => {
  const page = await openPage();
  expect(await focused(page)).toBe("first");
  // "first" and "last" are the ends of the tab order: the disabled button isn't matched and the
  // hidden field has no box. Stepping beyond one end leads to the other.
  await page.keyboard.press("Shift+Tab");
  expect(await focused(page)).toBe("last");
  await page.keyboard.press("Tab");
  expect(await focused(page)).toBe("first");
  // Enter in the text field clicks the enabled `.btn-p` in the dialog's foot, whose handler
  // changes its text.
  await page.keyboard.press("Enter");
  await page.getByText("Confirmed").waitFor();
  // Opened again while it is open, it still knows who opened it first.
  await page.evaluate(() => window.modules.platform.openModal("m-test"));
  await page.keyboard.press("Escape");
  expect(await isOpen(page)).toBe(false);
  expect(await focused(page)).toBe("opener");
});

test("a click on the backdrop closes a dialog; text selected over its edge doesn't", async () => {
  const page = await openPage();
  const field = await page.locator("#first").boundingBox();
  if (!field) throw new Error("The dialog isn't shown");
  await page.mouse.move(field.x + 5, field.y + 5);
  await page.mouse.down();
  // Pressed in the field and released on the backdrop, the browser sends the click to their common
  // ancestor, the dialog itself. The target alone would look like a backdrop click; the remembered
  // press tells the difference.
  await page.mouse.move(3, 3);
  await page.mouse.up();
  expect(await isOpen(page)).toBe(true);
  await page.mouse.click(3, 3);
  expect(await isOpen(page)).toBe(false);
  expect(await focused(page)).toBe("opener");
});

test("a dialog opens in the view window in use and comes home", async () => {
  const page = await openPage();
  // `openPage` left the dialog open in the main document, so it is closed first and opened anew
  // with the second document in use.
  const places = await page.evaluate(() => {
    const { closeModal, openModal, registerViewDocument, viewWindows } = window.modules.platform;
    closeModal("m-test");
    const frame = document.createElement("iframe");
    document.body.append(frame);
    const inner = frame.contentDocument;
    if (!inner) throw new Error("No second document");
    registerViewDocument(inner);
    viewWindows.focusDocument = inner;
    openModal("m-test");
    const dialog = inner.getElementById("m-test");
    const there = dialog?.parentElement === inner.body;
    closeModal("m-test");
    return [there, document.getElementById("after")?.previousElementSibling === dialog];
  });
  // `#after` stood right behind the dialog, so finding the dialog before it again proves the old
  // place, not just the old document.
  expect(places).toEqual([true, true]);
});
