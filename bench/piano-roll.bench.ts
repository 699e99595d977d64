/** How long the piano roll takes to be drawn whole, to be drawn in a drag, and for one frame while the music plays. */
import { withBuiltEditor } from "./built-editor";

await withBuiltEditor({ bank: true }, async (open) => {
  const { page } = await open();
  await page.click("#view-pr-btn");

  /** With as many bars in sight. */
  const measure = (notes: number) =>
    page.evaluate(async (notes) => {
      const { editing, grids, pianoRoll, platform, recordCalls, sound } = window.modules;
      const pause = (time: number) => new Promise((resolve) => setTimeout(resolve, time));
      // A bar holds four chords of six notes. The count is rounded up to whole bars, so 100 notes
      // become 5 bars with 120.
      const music = `${"[CEGceg]".repeat(4)}|`.repeat(Math.ceil(notes / 24));
      platform.services.library.loadDocument({ abc: `X:1\nL:1/64\nQ:1/4=60\nK:C\n${music}\n` });
      await pause(100);
      const width = document.querySelector("#piano-roll-wrap")?.clientWidth ?? 0;
      // Fits the whole duration into the width that is left after 55 pixels, so that a longer
      // piece puts more notes into the same picture.
      pianoRoll.prZoom.x = (width - 55) / (pianoRoll.prData?.duration ?? 1);
      pianoRoll.prAutoScroll = false;

      const times: number[] = [];
      // Entering the one function of interest gives its starting time, and leaving it adds the
      // time passed. Other functions give undefined, which leave passes over.
      recordCalls({
        enter: ({ name }) => (name === "paintPianoRollFrame" ? performance.now() : undefined),
        leave: (start) => typeof start === "number" && times.push(performance.now() - start),
      });
      const least = async (work: () => unknown) => {
        // Emptied in place, because the hook above keeps adding to this same array.
        times.length = 0;
        await work();
        return Number(Math.min(...times).toFixed(2));
      };
      const drawOften = async () => {
        for (let round = 0; round < 10; round++) {
          grids.renderPianoRoll();
          await pause(50);
        }
      };
      const whole = await least(drawOften);
      // Setting the mode by hand stands in for a drag, without a pointer. It has to be undone
      // before playback is measured.
      pianoRoll.prEditState.mode = "move";
      const drag = await least(drawOften);
      pianoRoll.prEditState.mode = undefined;
      await sound.play();
      // Playback draws by itself, so this waits until at least twenty frames are recorded.
      const frame = await least(async () => {
        while (times.length < 20) await pause(100);
      });
      sound.stopAudio();
      recordCalls();
      const bars = editing.selectedModel().notes.length;
      return { bars, "whole ms": whole, "in a drag ms": drag, "playing ms": frame };
    }, notes);
  console.table([await measure(100), await measure(2000), await measure(10_000)]);
});
