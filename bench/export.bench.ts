/** How long a score takes to leave as a file, and how large that gets. */
import { withBuiltEditor } from "./built-editor";

await withBuiltEditor({ bank: false }, async (open) => {
  const { page } = await open();

  const measure = (notes: number) =>
    page.evaluate(async (notes) => {
      const { exporting, platform } = window.modules;
      const { ABCMaintenance, ABCYuE2, exportPDF, exportSVG } = exporting;
      // Four measures of eight eighths, so 32 notes with a syllable for each. Asking for 100 notes
      // gives four such lines, or 128 notes.
      const line = `"D"DEFG ABcd|"A7"dcBA GFED|DEFG ABcd|dcBA GFED|\nw:${" la".repeat(32)}\n`;
      const abc = `X:1\nL:1/8\nQ:1/4=100\nK:D\n${line.repeat(Math.ceil(notes / 32))}`;
      platform.services.library.loadDocument({ abc });
      const timed = async (write: () => Promise<{ size: number } | false>) => {
        const start = performance.now();
        const file = await write();
        const seconds = ((performance.now() - start) / 1000).toFixed(2);
        ABCMaintenance.cancelExport();
        if (!file) throw new Error("No file was written");
        return `${seconds} s, ${Math.round(file.size / 1024)} KB`;
      };
      // Gives its size in a report and not as a file, so it is wrapped for `timed`.
      const yue2 = async () => ({ size: (await ABCYuE2.preview({ harmony: "keep" })).report.bytes });
      // Each export is awaited before the next starts, so none slows another's time.
      return { notes, SVG: await timed(exportSVG), PDF: await timed(exportPDF), YuE2: await timed(yue2) };
    }, notes);
  // Its result is dropped: it takes the cost of the first use away from the rows below.
  await measure(100);
  console.table([await measure(100), await measure(1000), await measure(10_000)]);
});
