/** What the performance profile says. */
import { inAllLanguages } from "../languages/translate";

/**
 * The English wording sets the keys that the code and the translations work with. Seven of the
 * tips are reached by category through TIPS in report.ts, and the other six are named directly in
 * advice, so a tip's text has to fit the condition that picks it: quietTip appears only when no
 * other finding was made, and shortTip stands alone. The five minutes in guide repeat
 * LONGEST_CAPTURE, which is 300 seconds, and nothing links the two; a new limit means changing
 * this sentence in each language as well.
 */
export const PERFORMANCE_MESSAGES = inAllLanguages({
  title: "Performance profile",
  close: "Close",
  duration: "Maximum recording time",
  start: "Record",
  stop: "Stop capture",
  reset: "Clear",
  export: "Export JSON",
  ready: "Ready",
  recording: "Recording",
  stopped: "Capture stopped",
  elapsed: "Elapsed time",
  work: "Measured script and page work",
  longTasks: "Long tasks: count · maximum",
  forcedLayout: "Forced layout in long frames",
  lag: "Maximum timer delay",
  frames: "Frame interval P95 bound",
  audioLate: "Late notes discarded",
  function: "Function",
  calls: "Calls",
  self: "Self ms",
  total: "Total ms",
  maximum: "Max ms",
  noData: "No measured calls yet.",
  insights: "Improvement priorities",
  latency: "Elapsed operations, not CPU time",
  importLatency: "MIDI import",
  playLatency: "Playback preparation",
  unavailable: "Unavailable",
  guide:
    "Open from the logo or the status gauge. Record, close this panel, use the application normally, then reopen it and stop. Recording stops after the chosen duration (at most five minutes).",
  scope:
    "These are elapsed times of synchronous script and page work, not a system CPU percentage. Waiting for audio, files or workers is not added to the total.",
  selfNote:
    "Self time excludes other measured scopes; total includes them. Unmeasured callees remain in self time. P95 is a histogram upper bound. Instrumentation adds overhead.",
  apiNote:
    "Long-task and long-frame APIs describe the main window only and may be unavailable. Shared application calls from detached views are measured. Background periods are excluded from timer/frame-delay samples.",
  privacy:
    "The report contains timings, counts and presentation settings, not music, filenames or file paths. Nothing is uploaded. Export uses the normal file confirmation.",
  cpuNote:
    "For native audio, graphics, workers and a sampled call tree, use the performance tools of the browser. This panel cannot read the CPU load of the operating system.",
  shortTip: "Record a representative import, view change or playback before interpreting the results.",
  modelTip:
    "Parsing/model building is a measured hotspot: preserve caches and move additional pure analysis into the import Worker.",
  scoreTip:
    "Score engraving is a measured hotspot: keep paged display and avoid engraving on every resize or animation frame.",
  pianoTip: "Piano-roll drawing is a measured hotspot: cache the background and draw only visible notes.",
  trackerTip:
    "Tracker rendering is a measured hotspot: reuse row/column nodes and update only changed cells.",
  followTip:
    "Follow highlighting is a measured hotspot: reuse source/score indexes and group scrolling updates.",
  localeTip:
    "Localization/log updates are a measured hotspot: batch messages and exclude musical DOM from translation.",
  audioTip:
    "Audio scheduling is a measured hotspot: prewarm sample buffers and bound per-tick work; keep sound quality unchanged while testing.",
  layoutTip:
    "Forced layout was observed: group geometry reads before DOM writes and inspect the browser trace.",
  lateTip:
    "Timer delays or discarded late notes were observed: check scheduling headroom and concurrent rendering. This does not itself prove an audible dropout.",
  longTip:
    "Long main-window tasks were observed: split the largest synchronous operations and confirm their source in a browser trace.",
  quietTip:
    "No strong bottleneck was identified in this capture; that is not proof that every operation is fast.",
  compareTip:
    "Compare the same song, source, view, zoom and duration with this panel closed. Change one setting at a time; repeat measurements.",
});

/**
 * The union of the English keys, so a key added to the table above can be used in TIPS or advice
 * at once, while a tip that names a key not found there fails the type check. Renaming a key
 * therefore shows up in report.ts when types are checked, but a changed meaning under the same key
 * does not. report.ts imports this as a type only, which is erased, so building a report does not
 * load the texts.
 */
export type PerformanceText = keyof typeof PERFORMANCE_MESSAGES.en;
