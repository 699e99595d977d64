/** What each edit pays for its undo, and how long an undo takes beside drawing the same music. */
import { withBuiltEditor } from "./built-editor";

await withBuiltEditor({ bank: false }, async (open) => {
  const { page } = await open();

  const measure = (notes: number, megabytes: number) =>
    page.evaluate(
      async ({ notes, megabytes }) => {
        const { editing, library, platform } = window.modules;
        const best = async (work: () => void, prepare = () => {}) => {
          let least = Number.POSITIVE_INFINITY;
          for (let round = 0; round < 30; round += 1) {
            prepare();
            // What is typed reaches the text in a task of its own.
            await new Promise((resolve) => setTimeout(resolve));
            const start = performance.now();
            work();
            // Whoever asks for a size waits for the layout.
            document.body.getBoundingClientRect();
            least = Math.min(least, performance.now() - start);
          }
          return Number(least.toFixed(2));
        };
        const music = "CDEF GABc|cBAG FEDC|CDEF GABc|cBAG FEDC|\n".repeat(Math.ceil(notes / 32));
        const data = "A".repeat(Math.ceil((megabytes * 4) / 3) * 1024 * 1024);
        const originalAsset = megabytes > 0 ? { name: "tune.mid", type: "audio/midi", data } : null;
        library.loadDocument({ abc: `X:1\nL:1/8\nK:C\n${music}`, originalAsset });

        const type = () => {
          document.querySelector<HTMLElement>(".cm-content")?.focus();
          document.execCommand("insertText", false, "%");
        };
        const snapshot = await best(() => library.projectSnapshot());
        const unchanged = await best(() => library.recordProjectHistory());
        const edit = await best(() => library.recordProjectHistory(), type);
        let delta: -1 | 1 = 1;
        const undo = await best(() => {
          delta = delta === 1 ? -1 : 1;
          if (!library.navigateProjectHistory(delta)) throw new Error("Nothing to undo");
        });
        const draw = await best(platform.showView, editing.invalidateMusic);
        return {
          notes,
          "original MB": megabytes,
          "snapshot ms": snapshot,
          "unchanged ms": unchanged,
          "edit ms": edit,
          "undo ms": undo,
          "undo / drawing": Number((undo / draw).toFixed(2)),
        };
      },
      { notes, megabytes },
    );
  await measure(1000, 0);
  const rows = [];
  for (const notes of [100, 1000, 10_000]) rows.push(await measure(notes, 0), await measure(notes, 20));
  console.table(rows);
});
