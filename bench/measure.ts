import { Bench } from "tinybench";

/** Milliseconds that the work takes when nothing disturbs it. */
export function measure(work: () => void): number {
  const bench = new Bench({ time: 100, warmupTime: 50, warmupIterations: 2, iterations: 5, throws: true });
  const [task] = bench.add("work", work).runSync();
  if (!task || !("latency" in task.result)) throw new Error("The benchmark gave no result");
  return Math.round(task.result.latency.min * 100) / 100;
}
