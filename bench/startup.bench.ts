/** Does a tune in the editor's address take longer to show than the same tune opened from a file? */
import type { Page } from "playwright-core";
import { withBuiltEditor } from "./built-editor";

const ROUNDS = 4;

const textOf = (notes: number) => {
  const line = "CDEF GABc|cBAG FEDC|CDEF GABc|cBAG FEDC|\n";
  return `X:1\nT:Long\nL:1/8\nK:C\n${line.repeat(Math.ceil(notes / 32))}`;
};

/** Milliseconds from asking for the page until the tune is drawn. */
async function drawnAfter(page: Page): Promise<number> {
  const drawn = await page.waitForFunction(
    () => document.querySelector("#score-surface svg")?.textContent.includes("Long") && performance.now(),
  );
  return Number(await drawn.jsonValue());
}

/** Chooses the file as soon as the editor is ready. */
async function openFile(page: Page, abc: string): Promise<void> {
  const file = { name: "long.abc", mimeType: "text/plain", buffer: Buffer.from(abc) };
  await page.locator("#f-abc").setInputFiles(file);
}

await withBuiltEditor({ bank: true }, async (open) => {
  const rows: Record<string, string | number>[] = [];
  for (const notes of [1000, 10_000]) {
    const abc = textOf(notes);
    const times = { address: Number.POSITIVE_INFINITY, file: Number.POSITIVE_INFINITY };
    for (let round = 0; round < ROUNDS; round += 1) {
      const { page } = await open(`#abc-text=${encodeURIComponent(abc)}`);
      times.address = Math.min(times.address, await drawnAfter(page));
      await page.context().close();
      const { page: other } = await open();
      await openFile(other, abc);
      times.file = Math.min(times.file, await drawnAfter(other));
      await other.context().close();
    }
    const { address, file } = times;
    const ratio = (address / file).toFixed(2);
    rows.push({ notes, "address, ms": Math.round(address), "file, ms": Math.round(file), ratio });
  }
  console.table(rows);
});
