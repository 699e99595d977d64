/*
 * Runs the editor in a browser page and checks what shows only there: themes that reach a second
 * window, labels that follow events, and a MIDI keyboard that plays and falls silent. Each test
 * opens a page of its own through openReadyEditor, which hands it over once the ready message is
 * there. Stored settings and the fake keyboard go in as `before`, since the tests count on the
 * editor finding them when it starts.
 */
import type { Page } from "playwright-core";
import { expect, test } from "vitest";
import { type OpenOptions, openEditor } from "../../../test/page";

async function openReadyEditor(options?: OpenOptions): Promise<Page> {
  const page = await openEditor(options);
  await page.getByText("Ready — validation without rewriting; network-free audio.").waitFor();
  return page;
}

test("a style is kept, reaches an open view window, and leaves without a trace", async () => {
  const page = await openReadyEditor({
    before: () => {
      localStorage.setItem("velmora-compact-windows-v1", "false");
      localStorage.setItem("velmora-m16-theme", "plum");
    },
  });
  // Iterating an inline style yields the names of its properties, so this counts the custom
  // properties set on the body itself, not those of a style sheet. Plum and ivory set 35 and
  // vintage none, so a change to vintage has to take the old ones away.
  const look = (window: Page) =>
    window.evaluate(() => {
      const { dataset, style } = document.body;
      const properties = [...style].filter((name) => /^--(m16|case|ink|key|kd|scr|phos)/.test(name));
      return [dataset.m16Theme, getComputedStyle(document.body).backgroundColor, properties.length];
    });
  expect(await look(page)).toEqual(["plum", "rgb(44, 36, 67)", 35]);

  // The wait for the popup begins before the click; begun afterwards, it could miss a window that
  // had already opened.
  const [view] = await Promise.all([page.waitForEvent("popup"), page.click("#detach-score")]);
  await view.locator("#paper").waitFor();
  expect(await look(view)).toEqual(["plum", "rgb(44, 36, 67)", 35]);

  await page.click("#app-brand");
  await page.selectOption("#m16-theme", "ivory");
  // Nothing waits here, so the new theme must have reached the open window by the time the choice
  // is made.
  expect(await look(view)).toEqual(["ivory", "rgb(236, 229, 212)", 35]);
  await page.selectOption("#m16-theme", "vintage");
  for (const window of [page, view]) expect(await look(window)).toEqual(["vintage", "rgb(199, 176, 140)", 0]);
  expect(await page.evaluate(() => localStorage.getItem("velmora-m16-theme"))).toBe("vintage");
});

test("moved commands work where they stand, and their tooltips follow selection, edits and language", async () => {
  const page = await openReadyEditor({ expectedErrors: /built without the sound bank/ });
  const title = (id: string) => page.locator(`#${id}`).getAttribute("title");
  expect(await page.locator(".m16-source-header .m16-tune-tools > *").count()).toBe(3);
  expect(await title("save-status")).toMatch(/^Source unchanged/);

  await page.click("[data-hook=hook-66]");
  expect(await page.locator("#dd-export > *").first().getAttribute("id")).toBe("project-export-btn");
  await page.click("#project-export-btn");
  expect(await page.locator("#dd-export").isVisible()).toBe(false);
  await page.keyboard.press("Escape");
  await page.click(".bottom-sidebar > #validation-btn");
  await page.locator("#diagnostics-panel").waitFor();
  expect(await title("validation-btn")).toMatch(/^Diagnostics \(\d+\)$/);

  const hint = "Lower selected note by one semitone. Alt+arrows or Alt+wheel; Shift: octave.";
  expect(await title("score-pitch-down")).toBe(hint);
  await page.locator("[data-score-pitch]").first().click();
  expect(await title("score-pitch-down")).toBe(`${hint} — c`);
  // One semitone below c is B, the name with which the German tooltip ends further down.
  await page.click("#score-pitch-down");
  // The mark tells that the edit has arrived; read sooner, the tooltip could still be that of the
  // unchanged source.
  await page.locator("#save-status", { hasText: "●" }).waitFor();
  expect(await title("save-status")).toMatch(/^Unsaved changes/);

  const compact = page.locator(".m15-float-setting");
  expect(await compact.getAttribute("title")).toMatch(/^Use a compact window/);

  await page.selectOption("#ui-language", "de");
  expect(await title("project-import-btn")).toBe("Projekt öffnen");
  expect(await title("score-pitch-down")).toMatch(/^Gewählte Note tiefer\. .* — B$/);
  expect(await page.textContent("#m16-midi-connect")).toBe("MIDI IN · Verbinden");
  expect(await compact.getAttribute("title")).toMatch(/^Nutzt ein kompaktes Fenster/);
  const name = "Kompakte schwebende Fenster";
  expect(await page.getByRole("checkbox", { name, includeHidden: true }).count()).toBe(1);
});

/** A platform with one keyboard; the event "midi" plays on it. */
function plugInKeyboard() {
  // A real EventTarget makes the port the target of its messages, which receiveMidi compares with
  // the open port. Without the state "connected" the port would be left out of the inputs.
  const port = Object.assign(new EventTarget(), {
    id: "keys",
    name: "Stage keys",
    state: "connected",
    open: async () => {},
    close: async () => {},
  });
  const access = Object.assign(new EventTarget(), { inputs: new Map([[port.id, port]]) });
  // An own property hides the browser's method, so that no permission is asked for and no device
  // is needed.
  Object.defineProperty(navigator, "requestMIDIAccess", { value: async () => access });
  window.addEventListener("midi", (event) => {
    const data = event instanceof CustomEvent ? Uint8Array.from(event.detail) : undefined;
    port.dispatchEvent(Object.assign(new Event("midimessage"), { data }));
  });
}

test("a MIDI keyboard plays the tracker's voice until the user turns elsewhere", async () => {
  const page = await openReadyEditor({ sound: true, before: plugInKeyboard });
  const send = (...detail: number[]) =>
    page.evaluate((detail) => void dispatchEvent(new CustomEvent("midi", { detail })), detail);
  const midi = () => page.evaluate(() => window.modules.shell.RUDIzivuvev.inspect().midi);
  // A struck key counts only while the tracker is in use, so its view is opened first.
  await page.click("#view-tk-btn");
  await page.click("#m16-midi-connect");
  await page.locator("#m16-midi-status", { hasText: "Connected" }).waitFor();
  expect(await page.locator("#m16-midi-port option:checked").textContent()).toBe("Stage keys");

  await send(0x90, 64, 100);
  // The note starts only when the audio is ready, hence the polling.
  await expect.poll(async () => (await midi()).activeNodes).toBeGreaterThan(0);
  expect(await midi()).toMatchObject({ held: 1, last: { pitch: 64, velocity: 100, program: 73 } });
  // This button lies outside the tracker, and pressing the pointer there silences the keyboard.
  await page.click("#pal-btn");
  expect(await midi()).toMatchObject({ held: 0, activeNodes: 0 });

  await page.selectOption("#m16-midi-mode", "write");
  await page.click("#play-btn");
  // Playback makes the transport busy, so strike stops before it writes: the status changes,
  // nothing is held and lastEntry stays null.
  await send(0x90, 64, 100);
  await page.locator("#m16-midi-status", { hasText: "Stop playback before entry" }).waitFor();
  expect(await midi()).toMatchObject({ held: 0, lastEntry: null });
});
