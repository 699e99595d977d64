/*
 * Checks in a real page what depends on measured layout: marks that cross a line break, repeated
 * drawing, and the cutting of a score into one SVG for each line. `draw` opens the editor page,
 * replaces its body with an empty target and renders the tune there. The tests then read boxes and
 * attributes inside the page and send back plain data, which is compared outside it.
 */
import { expect, test } from "vitest";
import { openReadyEditor } from "../../../../../test/page";
import type { RAVIX as Package } from "../../page/ravix";
import type { EngraveOptions } from "../types";

declare const RAVIX: typeof Package;

/**
 * The rendering runs inside the page, so tune and options are handed over as arguments; code there
 * can't see the variables of this function.
 */
async function draw(abc: string, options: EngraveOptions = {}) {
  const page = await openReadyEditor();
  await page.evaluate(
    ([text, engraving]) => {
      document.body.innerHTML = '<div id="score"></div>';
      RAVIX.renderAbc("score", text, { add_classes: true, ...engraving });
    },
    [abc, options] as const,
  );
  return page;
}

/**
 * Slur and hairpin both open in the first line and close in the second, and the tie leads from the
 * second into the third.
 */
const SONG = `X:1
T:Song
L:1/4
M:4/4
K:F
(C D !<(!E F|
w:Ah__ oh
G A !<)!B) c-|
c4|]
W:The end`;

test("a tie, a slur and a hairpin go on over a line break", async () => {
  const page = await draw(SONG);
  const pieces = await page.evaluate(() =>
    Array.from(document.querySelectorAll(".ravix-staff-wrapper"), (line) => {
      const staff = line.querySelector(".ravix-top-line")?.getBoundingClientRect();
      const clef = line.querySelector('[data-name="staff-extra clef"]')?.getBoundingClientRect();
      const marks = line.querySelectorAll(
        '[data-name="tie"], [data-name="slur"], path[data-name="dynamics"]',
      );
      return Array.from(marks, (mark) => {
        const { left, right } = mark.getBoundingClientRect();
        // Boxes have no exact edge to compare with, so a mark counts as coming from the edge when
        // it starts less than 25 pixels behind the clef, and as reaching the edge within 15 pixels
        // of the staff's end.
        const from = left < (clef?.right ?? 0) + 25 ? "edge" : "note";
        const to = right > (staff?.right ?? 0) - 15 ? "edge" : "note";
        return `${mark.getAttribute("data-name")} from ${from} to ${to}`;
      }).sort();
    }),
  );
  expect(pieces).toEqual([
    ["dynamics from note to edge", "slur from note to edge"],
    ["dynamics from edge to note", "slur from edge to note", "tie from note to edge"],
    ["tie from edge to note"],
  ]);
});

test("the same tune gives the same drawing again, and measuring leaves one helper in the page", async () => {
  const page = await draw(SONG);
  const again = await page.evaluate((abc) => {
    const score = document.getElementById("score");
    const first = score?.innerHTML;
    RAVIX.renderAbc("score", abc, { add_classes: true });
    return { isSame: score?.innerHTML === first, helpers: document.querySelectorAll("html > svg").length };
  }, SONG);
  expect(again).toEqual({ isSame: true, helpers: 1 });
});

test.each<[string, EngraveOptions]>([
  ["at half its size", { scale: 0.5 }],
  ["following the page's width", { responsive: "resize" }],
])("a score %s is cut into one drawing for each line", async (_, options) => {
  // Three lines of music make five sections, so the texts around them get sections as well.
  const page = await draw(SONG, { ...options, oneSvgPerLine: true });
  const sections = await page.evaluate(() =>
    Array.from(document.querySelectorAll("#score svg"), (svg) => {
      const frame = svg.getBoundingClientRect();
      const drawn = svg.querySelector(":scope > g")?.getBoundingClientRect();
      return {
        label: svg.getAttribute("aria-label"),
        isWhole: drawn !== undefined && drawn.top > frame.top - 1 && drawn.bottom < frame.bottom + 1,
      };
    }),
  );
  expect(sections).toEqual(
    [1, 2, 3, 4, 5].map((number) => ({ label: `Sheet Music for "Song" section ${number}`, isWhole: true })),
  );
});
