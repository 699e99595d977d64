/*
 * Draws tunes in a real browser page and checks the drawing after decorateScoreScene has finished
 * it: its size, its scale and its chord grid. The first test uses a host element of its own and
 * passes the options in; the second goes through the app's dialog and pager, to see that a later
 * page knows what came before it.
 */
import type { Page } from "playwright-core";
import { expect, test } from "vitest";
import { openReadyEditor } from "../../../test/page";
import type { RAVIX as Package } from "../notation/page/ravix";
import type { RenderOptions } from "../state/render-options";

declare const RAVIX: typeof Package;

/** Draws a tune outside the score pane, as for an export, and tells what the finished drawing shows. */
const draw = (page: Page, music: string, options: Partial<RenderOptions>) =>
  page.evaluate(
    ([music, options]) => {
      const host = document.createElement("div");
      document.body.replaceChildren(host);
      const abc = `X:1\nM:4/4\nL:1/4\nK:C\n${music}`;
      const [tune] = RAVIX.renderAbc(host, abc, { staffwidth: 500, add_classes: true });
      const svg = host.querySelector("svg");
      if (!tune || !svg) throw new Error("Nothing was drawn");
      window.modules.score.decorateScoreScene(tune, svg, options);
      // Measured after the decoration, so that ink beyond the width or height of the SVG shows up
      // as cut off.
      const ink = svg.getBBox();
      const [width = 0, height = 0] = ["width", "height"].map((name) => Number(svg.getAttribute(name)));
      return {
        grid: [...svg.querySelectorAll("[data-velmora=chord-grid] text")].map((text) => text.textContent),
        mode: svg.dataset.chordGrid,
        isWhole: ink.x + ink.width <= width && ink.y + ink.height <= height,
        hasNotes: (svg.querySelector(".ravix-note")?.getBoundingClientRect().width ?? 0) > 0,
        width,
        height,
      };
    },
    [music, options] as const,
  );

test("a finished drawing is whole, has its scale, and tells the chords of each measure", async () => {
  const page = await openReadyEditor();
  const music = '"G"cd"D7"e>f|cdef|1"C"c4:|2"A<b>&b"c4|]';
  const plain = await draw(page, music, {});
  expect(plain).toMatchObject({ grid: [], isWhole: true, hasNotes: true });
  // 96 notes without a bar line are more than a staff width of 500 is meant for; the drawing has
  // to grow with them.
  expect((await draw(page, "CDEFGABc".repeat(12), {})).isWhole).toBe(true);

  const doubled = await draw(page, music, { scale: 2 });
  expect([doubled.width, doubled.height]).toEqual([2 * plain.width, 2 * plain.height]);

  const beside = await draw(page, music, { chordGrid: "withMusic" });
  // A cell has the measure's number, with its ending in brackets, or a beat and its chord. Measure
  // 2 has no chord of its own and shows the D7 that still holds. The last name has to stay text
  // and not become markup.
  const cells = ["1", "1: G", "3: D7", "2", "1: D7", "3 [1]", "1: C", ":|", "4 [2]", "1: A<b>&b"];
  expect(beside).toMatchObject({ grid: cells, mode: "withMusic", isWhole: true, hasNotes: true });
  const alone = await draw(page, music, { chordGrid: "noMusic" });
  expect(alone).toMatchObject({ grid: cells, mode: "noMusic", hasNotes: false });
  // The grid is as high alone as it is above the music, so the heights differ by just the plain
  // drawing.
  expect(alone.height).toBeCloseTo(beside.height - plain.height, 5);

  // Without chords there is no grid to take the place of the music, so the music stays even with
  // "noMusic".
  const without = await draw(page, "cdef|", { chordGrid: "noMusic" });
  expect(without).toMatchObject({ grid: [], mode: "unavailable", hasNotes: true });
  const long = await draw(page, `"${"N".repeat(60)}"c4|`, { chordGrid: "withMusic", fontScale: 2 });
  expect(long.grid.length).toBeGreaterThan(2);
  // The first "1" is the measure, the second the beat; the pieces of the parted name have to join
  // without loss.
  expect(long.grid.join("")).toBe(`11: ${"N".repeat(60)}`);
});

test("measures and harmony go on from page to page", async () => {
  const page = await openReadyEditor();
  // 120 lines cost 16 each, 1920 in all, and 56 of them fill a page. With two measures a line the
  // second page begins at measure 113, where the Am of the first measure still holds.
  const abc = `X:1\nL:1/4\nK:C\n"Am"CDEF|GABc|\n${"CDEF|GABc|\n".repeat(119)}`;
  await page.evaluate((abc) => window.modules.platform.services.library.loadDocument({ abc }), abc);
  await page.getByRole("button", { name: "Options", exact: true }).click();
  const dialog = page.getByRole("dialog", { name: "Rendering options" });
  await dialog.getByLabel("Chord grid").selectOption("noMusic");
  await dialog.getByRole("button", { name: "Apply" }).click();
  const grid = page.locator("#paper [data-velmora=chord-grid] text");
  expect(await grid.first().textContent()).toBe("1");
  await page.getByRole("button", { name: "Next page" }).click();
  expect((await grid.allTextContents()).slice(0, 2)).toEqual(["113", "1: Am"]);
});
