/** What each edit pays for its undo, and how long an undo takes beside drawing the same music. */
import { withBuiltEditor } from "./built-editor";

await withBuiltEditor({ bank: false }, async (open) => {
  const { page } = await open();

  const measure = (notes: number, megabytes: number) =>
    page.evaluate(
      async ({ notes, megabytes }) => {
        const { editing, library, platform } = window.modules;
        const time = (work: () => void) => {
          const start = performance.now();
          work();
          // Whoever asks for a size waits for the layout.
          document.body.getBoundingClientRect();
          return performance.now() - start;
        };
        /** Milliseconds of each, taken in turns: the machine is as busy for the one as for the other. */
        const best = async (works: (() => void)[], prepare = () => {}) => {
          const least = works.map(() => Number.POSITIVE_INFINITY);
          for (let round = 0; round < 30; round += 1) {
            for (const [place, work] of works.entries()) {
              prepare();
              // What is typed reaches the text in a task of its own.
              await new Promise((resolve) => setTimeout(resolve));
              least[place] = Math.min(least[place] ?? 0, time(work));
            }
          }
          return least.map((milliseconds) => Number(milliseconds.toFixed(2)));
        };
        const music = "CDEF GABc|cBAG FEDC|CDEF GABc|cBAG FEDC|\n".repeat(Math.ceil(notes / 32));
        const data = "A".repeat(Math.ceil((megabytes * 4) / 3) * 1024 * 1024);
        const imported = {
          originalMidi: data,
          originalAsset: { name: "tune.mid", type: "audio/midi", data },
        };
        library.loadDocument({ abc: `X:1\nL:1/8\nK:C\n${music}`, ...(megabytes > 0 ? imported : {}) });

        const type = () => {
          document.querySelector<HTMLElement>(".cm-content")?.focus();
          document.execCommand("insertText", false, "%");
        };
        const [snapshot, unchanged] = await best([library.projectSnapshot, library.recordProjectHistory]);
        const [edit] = await best([library.recordProjectHistory], type);
        let isUndone = false;
        const step = () => {
          isUndone = !isUndone;
          if (!(isUndone ? library.undoProject() : library.redoProject())) throw new Error("Nothing to undo");
        };
        const draw = () => {
          editing.invalidateMusic();
          platform.showView();
        };
        const [undo = 0, drawing = 0] = await best([step, draw]);
        return {
          notes,
          "original MB": megabytes,
          "snapshot ms": snapshot,
          "unchanged ms": unchanged,
          "edit ms": edit,
          "undo ms": undo,
          "undo / drawing": Number((undo / drawing).toFixed(2)),
        };
      },
      { notes, megabytes },
    );
  await measure(1000, 0);
  const rows = [];
  for (const notes of [100, 1000, 10_000]) rows.push(await measure(notes, 0), await measure(notes, 20));
  console.table(rows);
});
