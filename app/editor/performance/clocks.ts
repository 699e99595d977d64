/** The browser's clocks and its observers of the main window's timeline. */
import { appCancelFrame, appRequestFrame } from "../platform";
import type { Clocks } from "./recorder";

export const browserClocks: Clocks = {
  now: () => performance.now(),
  every(ms, run) {
    const timer = setInterval(run, ms);
    return () => clearInterval(timer);
  },
  nextFrame(run) {
    const token = appRequestFrame(run);
    return () => appCancelFrame(token);
  },
  observe(type, deliver) {
    if (!PerformanceObserver.supportedEntryTypes.includes(type)) return undefined;
    const observer = new PerformanceObserver((list) => deliver(list.getEntries()));
    observer.observe({ type });
    return () => {
      // A task that has just ended is still among them.
      deliver(observer.takeRecords());
      observer.disconnect();
    };
  },
};
