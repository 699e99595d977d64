/** Does the time of an engraving grow in step with its notes, and where does it go? */
import { build } from "esbuild";
import { chromium } from "playwright-core";
import { findBrowser } from "../tools/places.mjs";
import type { EngravingTimes } from "./engrave-page";

const ROUNDS = 3;

/**
 * Stays in memory, and goes into an empty page as a script.
 */
const bundle = await build({
  entryPoints: ["bench/engrave-page.ts"],
  bundle: true,
  write: false,
  format: "iife",
  target: "es2023",
});
const browser = await chromium.launch({ executablePath: findBrowser() });
try {
  const page = await browser.newPage();
  await page.addScriptTag({ content: bundle.outputFiles[0]?.text });
  const measure = (...tune: [notes: number, voices: number, lyrics: boolean]) =>
    page.evaluate(
      (parameters) =>
        (window as unknown as { engrave: (...tune: unknown[]) => EngravingTimes }).engrave(...parameters),
      tune,
    );
  // The first engravings compile the code.
  for (const voices of [1, 4]) await measure(1000, voices, true);

  const rows: Record<string, string | number>[] = [];
  for (const voices of [1, 4]) {
    for (const lyrics of [false, true]) {
      // Starts empty for each pairing of voices and lyrics, so the first row has nothing to
      // compare with. Later rows show growth: 50 µs a note after 25 gives × 2.00, and × 1.00 means
      // that the time grows in step with the notes.
      let before: number | undefined;
      for (const notes of [100, 1000, 10_000]) {
        const rounds: EngravingTimes[] = [];
        for (let round = 0; round < ROUNDS; round++) rounds.push(await measure(notes, voices, lyrics));
        const total = ({ parse, build, layout, draw }: EngravingTimes) => parse + build + layout + draw;
        // Takes one whole round, the one with the smallest sum, so the four times belong together.
        // The fastest round is the one that other work on the machine disturbed least.
        const best = rounds.reduce((a, b) => (total(a) < total(b) ? a : b));
        // Milliseconds times 1000 are microseconds: 25 ms for 1000 notes make 25 µs a note.
        const perNote = (1000 * total(best)) / notes;
        rows.push({
          notes,
          voices,
          lyrics: lyrics ? "yes" : "no",
          "parse ms": Math.round(best.parse),
          "build ms": Math.round(best.build),
          "layout ms": Math.round(best.layout),
          "draw ms": Math.round(best.draw),
          nodes: best.nodes,
          "µs a note": Math.round(perNote),
          "against the row above": before ? `× ${(perNote / before).toFixed(2)}` : "",
        });
        before = perNote;
      }
    }
  }
  console.table(rows);
} finally {
  await browser.close();
}
