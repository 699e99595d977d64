/** How long musicians wait for the score: after an edit, at a page turn, before playback and while it follows. */
import { withBuiltEditor } from "./built-editor";

await withBuiltEditor({ bank: false }, async (open) => {
  const { page } = await open();

  const measure = (notes: number) =>
    page.evaluate((notes) => {
      const { editing, platform, score } = window.modules;
      const lines = "CDEF GABc|cBAG FEDC|CDEF GABc|cBAG FEDC|\n".repeat(Math.ceil(notes / 32));
      const best = (work: (round: number) => void, rounds = 5) => {
        const times = Array.from({ length: rounds }, (_, round) => {
          const start = performance.now();
          work(round);
          // Whoever asks for a size waits for the layout.
          document.body.getBoundingClientRect();
          return performance.now() - start;
        });
        return Number(Math.min(...times).toFixed(2));
      };
      // The title differs in each round, so no two loads in a row bring the same text.
      const load = (round: number) => {
        const abc = `X:1\nT:Round ${round}\nL:1/8\nK:C\n${lines}`;
        platform.services.library.loadDocument({ abc });
      };
      // Loaded once outside the clock. The timed rounds go on with titles 1 to 5.
      load(0);
      const edit = best((round) => load(round + 1));
      const pages = document.querySelectorAll(".score-page-controls").length;
      // The pages asked for are 1, 0, 1, 0, 1, so each round turns to another page than the one
      // before. A score without page controls has nothing to turn and shows 0.
      const turn = pages ? best((round) => score.setScorePage((round + 1) % 2)) : 0;
      const music = editing.selectedModel();
      const prepare = best(() => {
        score.selectFollowVoice(
          document.querySelector<HTMLSelectElement>("#follow-score-voice")?.value ?? "",
        );
        score.prepareFollowForPlayback(music);
      });
      // The position moves on by a quarter in each round, from 1 to 5.75, as it would while music
      // plays.
      const paint = best((round) => score.paintFollowAt(1 + round / 4), 20);
      return { notes, "edit ms": edit, "page turn ms": turn, "playback map ms": prepare, "paint ms": paint };
    }, notes);
  // Run once without being shown, so that compiling doesn't burden the first row.
  await measure(800);
  console.table([await measure(100), await measure(800), await measure(1000), await measure(10_000)]);

  const debuggee = await page.context().newCDPSession(page);
  // Garbage is collected before counting, so that nodes which nothing refers to any more are left
  // out.
  const nodesAfter = async (engravings: number) => {
    await page.evaluate((count) => {
      for (let round = 0; round < count; round++) window.modules.score.renderScore();
    }, engravings);
    await debuggee.send("HeapProfiler.collectGarbage");
    return (await debuggee.send("Memory.getDOMCounters")).nodes;
  };
  // The first five engravings set the level to compare with. A difference near zero after fifty
  // more means that old scores are let go.
  const nodes = await nodesAfter(5);
  console.log(`Nodes kept after 50 more engravings: ${(await nodesAfter(50)) - nodes}`);
});
