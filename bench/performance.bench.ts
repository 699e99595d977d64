/** What the recorder costs the page that it measures: nothing while it rests, little while it runs. */
import { withBuiltEditor } from "./built-editor";

/** Four voices of eighths, 10,000 notes. */
const music = "CDEF GABc|cBAG FEDC|\n".repeat(156);
/**
 * Each voice has 156 lines of 16 notes, 2496 in all, which makes 9984 for the four.
 */
const abc = `X:1\nM:4/4\nL:1/8\nK:C\n${[1, 2, 3, 4].map((voice) => `V:${voice}\n${music}`).join("")}`;

await withBuiltEditor({ bank: false }, async (open) => {
  const { page } = await open();
  const costs = await page.evaluate(async (abc) => {
    const { measured, performance: recorder, platform } = window.modules;
    const { ABCPerformance } = recorder;
    const CALLS = 200_000;
    // The sum gives the plain function a lasting effect, so that the engine has less reason to
    // drop the calls as useless.
    const tally = { sum: 0 };
    const plain = (value: number) => {
      tally.sum += value % 7;
    };
    const watched = measured("model", "benchmark", plain);
    /** Nanoseconds a call, from the best of some rounds. */
    const callTime = (work: (value: number) => void) => {
      const rounds = Array.from({ length: 9 }, () => {
        const start = performance.now();
        for (let call = 0; call < CALLS; call++) work(call);
        return performance.now() - start;
      });
      // The best round in milliseconds becomes nanoseconds for one call: 2 ms for 200,000 calls
      // are 10 ns.
      return Math.round((1e6 * Math.min(...rounds)) / CALLS);
    };
    const workTime = (work: () => void) => {
      const start = performance.now();
      work();
      return Number((performance.now() - start).toFixed(1));
    };

    // These have to be measured before the recorder starts, or the wrapped function would not be
    // at rest.
    const calls = {
      "plain call ns": callTime(plain),
      "at rest ns": callTime(watched),
      "reading the clock ns": callTime(() => performance.now()),
    };
    ABCPerformance.start(300);
    const recorded = { ...calls, "recorded ns": callTime(watched) };
    ABCPerformance.stop();

    platform.services.library.loadDocument({ abc });
    // The pause keeps drawing that follows the loading out of the time for the start.
    await new Promise((done) => setTimeout(done, 1000));
    const start = workTime(() => ABCPerformance.start(300));
    await new Promise((done) => setTimeout(done, 3000));
    // The report is opened and taken while the recorder still runs, after three seconds of
    // recording. Both functions are handed over without their object, so neither may depend on
    // this.
    const open = workTime(ABCPerformance.open);
    const report = workTime(ABCPerformance.snapshot);
    const stop = workTime(() => ABCPerformance.stop());
    return {
      calls: recorded,
      work: { "start ms": start, "open ms": open, "report ms": report, "stop ms": stop },
    };
  }, abc);
  console.table([costs.calls]);
  console.table([costs.work]);
});
