/** The exports that a client can start. Each opens the same dialog as for the user. */
import { ABCMOD, ABCXM, ABCYuE2, ABCYuE2Core, exportPDF, exportSVG } from "../../export";
import { exportMID, exportOriginalMidi } from "../../import";
import { exportABC, exportLibrary, exportProject } from "../../library";
import { exportDiagnostics, services } from "../../platform";
import { ABCLoop, exportWAV } from "../../sound";
import { fault } from "../fault";
import type { ToolArguments } from "../host";
import { boolean, choice, shape, validate } from "../schema";

/**
 * Gets the client's whole arguments; each entry picks what it needs and sets its own defaults.
 */
type Export = (args: ToolArguments) => Promise<unknown>;

/**
 * In "yue2" `loop` comes after the spread options, so it overrides a `loop` among them.
 */
const EXPORTS = new Map<string, Export>([
  ["abc", () => exportABC()],
  ["midi", () => exportMID()],
  ["wav", () => exportWAV()],
  ["svg", () => exportSVG()],
  ["pdf", () => exportPDF()],
  ["project", () => exportProject()],
  ["library", () => exportLibrary()],
  ["original", () => exportOriginalMidi()],
  ["diagnostics", () => exportDiagnostics()],
  ["performance", exportRecording],
  ["lesson", async () => services.lesson.start()],
  ["xm", ({ mode = "auto", options = {} }) => ABCXM.start(mode, options)],
  ["mod", ({ mode = "auto", options = {} }) => ABCMOD.start(mode, false, options)],
  ["yue2", ({ options = {}, loop = false }) => ABCYuE2.start({ ...options, loop })],
]);

/**
 * Throwing turns a missing recording into a failed job: `finish` catches the error and puts its
 * message there.
 */
async function exportRecording(): Promise<void> {
  if (services.performance.exportReport()) return;
  throw new Error("Nothing is recorded yet; performance.start does that");
}

/** Of the A/B passage alone. */
const PASSAGE_EXPORTS = new Map<string, Export>([
  ["abc", () => ABCLoop.export("abc")],
  ["midi", () => ABCLoop.export("midi")],
  ["wav", () => ABCLoop.export("wav")],
  ["mod", () => ABCMOD.start("rendered", true)],
  ["yue2", ({ options = {} }) => ABCYuE2.start({ ...options, loop: true })],
]);

/**
 * The `options` of every format but "yue2" are checked against this, even where the export ignores
 * them.
 */
const techniques = shape({
  channels: choice(4, 8, 16, 32),
  composites: boolean,
  arpeggio: boolean,
  continuations: boolean,
  delay: boolean,
});

/** Refuses what can't be; what it gives back runs the export. */
export function prepareExport(args: ToolArguments): () => Promise<unknown> {
  const { format = "", mode, loop = false, options } = args;
  // `loop` picks the table, so "svg" is known without it and refused with it. A missing format
  // becomes "" and finds no entry in either.
  const run = (loop ? PASSAGE_EXPORTS : EXPORTS).get(format);
  if (!run) throw fault("invalid_argument", loop ? "This format has no loop export" : "Unknown format");
  if (mode === "reduced" && format !== "mod") throw fault("invalid_argument", "Reduced mode is MOD-only");
  if (options && format === "yue2") ABCYuE2Core.options(options);
  else if (options) validate(techniques, options);
  // Nothing has started yet. `startExport` calls `prepareExport` before it makes a job, so refused
  // arguments leave no job behind.
  return () => run(args);
}

/** What the last conversion had to leave out. */
export function conversionReport(format: string): unknown {
  // Formats without a report give undefined, which `jobTool` sends as null.
  if (format === "mod") return ABCMOD.lastReport;
  if (format === "xm") return ABCXM.lastReport;
  return format === "yue2" ? ABCYuE2.lastReport : undefined;
}
