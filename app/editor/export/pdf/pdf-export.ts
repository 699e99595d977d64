/** The score on A4 pages: the music as outlines, its texts as pictures. */
import { shownTitle } from "../../editing";
import { safeFilename } from "../../model/text";
import { type ExportJob, logDetails, services } from "../../platform";
import { Velmora } from "../../state/velmora";
import { downloadBlob, exportJob } from "../maintenance";
import type { ExportScene } from "../score/scene";
import { type Extent, measureMarks, measureSystems, measureTexts } from "../score/systems";
import { createPageScene } from "./page-scene";
import { MARGIN, pdfPageCuts, pdfScale, wholeBlocks } from "./pages";
import { collectShapes, type Paint, type Shape } from "./shapes";
import { collectTexts, createTextPainter, type TextTile } from "./text-tiles";
import { openPdf, type PdfDocument } from "./writer";

/** Where the number of a page ends, in millimetres. */
const PAGE_NUMBER = { x: 198, y: 290, grey: 90, size: 8 };

/** Without a job it starts one. */
export async function exportPDF(job?: ExportJob): Promise<Blob | false> {
  // The function hands itself on as the work to be done; a call that brings a job goes past this
  // line, so the export isn't started twice.
  if (!job) return services.files.run(() => exportJob("score.pdf", exportPDF));
  job.report("scoreBuild");
  await job.yield();
  const scene = createPageScene();
  try {
    const pdf = await openPdf();
    const title = shownTitle();
    pdf.setProperties({ title: title || "Score", creator: `Velmora ${Velmora.version}` });
    const pageCount = await writePages(pdf, scene, job);
    job.report("pdfFinish");
    await job.yield();
    const file = pdf.output("blob");
    // The download isn't waited for: the caller gets the same file at once, and the scene can be
    // disposed of meanwhile.
    void downloadBlob(file, safeFilename(title, ".pdf"), job);
    const kind = "vector notation; Unicode text rasterized without font downloads.";
    logDetails(`PDF exported: ${pageCount} page(s), ${kind}`, "ok");
    return file;
  } finally {
    scene.dispose();
  }
}

/** Answers how many there are. */
async function writePages(pdf: PdfDocument, scene: ExportScene, job: ExportJob): Promise<number> {
  const { svg, width } = scene;
  const systems = measureSystems(svg);
  const { scale, capacity } = pdfScale(width, systems);
  // The margin below the last line is no reason for another page.
  const ink = svg.getBBox();
  const end = Math.min(scene.height, ink.y + ink.height + 1);
  const cuts = pdfPageCuts(end, capacity, wholeBlocks(systems, measureTexts(svg), measureMarks(svg)));
  // Neighbouring cuts become pages, so there is one page fewer than cuts: 0, 1365, 3000 gives 0 to
  // 1365 and 1365 to 3000.
  const pages = cuts.slice(1).map((bottom, index): Extent => ({ top: cuts[index] ?? 0, bottom }));
  job.report("pdfPages", 0, pages.length);
  await job.yield();

  // Shapes and texts are read from the drawing once, before the first page. The readers then only
  // move forward, so the loop below must ask for the pages in order.
  const shapesOf = pageReader(await collectShapes(svg, job.check));
  const textsOf = pageReader(await collectTexts(svg, job.check));
  const painter = createTextPainter(svg, width, job);
  for (const [index, page] of pages.entries()) {
    job.check();
    // A new document already has its first page.
    if (index > 0) pdf.addPage();
    drawShapes(pdf, shapesOf(page), { page, width, scale });
    // Texts come after the shapes and so lie on top of them. The tiles are transparent, which
    // keeps the notes beneath visible.
    for await (const tile of painter.paint(textsOf(page), page)) addTile(pdf, tile, { page, scale });
    const { x, y, grey, size } = PAGE_NUMBER;
    pdf.setTextColor(grey).setFont("Helvetica", "normal").setFontSize(size);
    pdf.text(`${index + 1} / ${pages.length}`, x, y, { align: "right" });
    job.report("pdfPages", index + 1, pages.length);
    await job.yield();
  }
  painter.dispose();
  return pages.length;
}

/** Gives what reaches into each page, asked for from the first page to the last. Items keep their order. */
function pageReader<Item extends Extent>(items: readonly Item[]): (page: Extent) => Item[] {
  // Sorting by top lets each page take up new items from where the last one stopped, instead of
  // searching all of them again. The original place is kept, because it decides what is painted
  // over what.
  const byTop = items.map((item, order) => ({ item, order })).sort((a, b) => a.item.top - b.item.top);
  let next = 0;
  let reached: typeof byTop = [];
  return ({ top, bottom }) => {
    // What ended above this page is dropped for good. An item from 1300 to 1400 stays for the page
    // that begins at 1365, and so is given to both pages.
    reached = reached.filter(({ item }) => item.bottom > top);
    for (let entry = byTop[next]; entry && entry.item.top < bottom; entry = byTop[next]) {
      // An item that ends above the page is passed over, but still counted as read.
      if (entry.item.bottom > top) reached.push(entry);
      next += 1;
    }
    return [...reached].sort((a, b) => a.order - b.order).map(({ item }) => item);
  };
}

interface Placing {
  readonly page: Extent;
  /** Millimetres of a unit of the drawing. */
  readonly scale: number;
}

function drawShapes(
  pdf: PdfDocument,
  shapes: readonly Shape[],
  { page, width, scale }: Placing & { width: number },
): void {
  pdf.saveGraphicsState();
  // The rectangle is a clipping path and isn't painted itself. A shape that reaches across a cut
  // is drawn on both pages, and each shows only its own part of it.
  pdf.rect(MARGIN, MARGIN, width * scale, (page.bottom - page.top) * scale, null);
  pdf.clip().discardPath();
  let current: Paint | undefined;
  for (const { path, paint } of shapes) {
    // Comparing by identity is enough, since shapes that look alike share one paint object. Going
    // back to the saved state before each change matters: usePaint sets dashes and opacity only
    // where they differ from the default, so they would otherwise carry over to the next paint.
    if (paint !== current) {
      if (current) pdf.restoreGraphicsState();
      pdf.saveGraphicsState();
      usePaint(pdf, paint, scale);
      current = paint;
    }
    // Coordinates alternate between x and y, and only y is counted from the top of the page. At a
    // scale of 0.2 on a page from 1365, the point 100, 1415 lands at 32, 22 millimetres.
    pdf.path(
      path.map(({ op, c }) => ({
        op,
        c: c.map((value, place) => MARGIN + (place % 2 === 0 ? value : value - page.top) * scale),
      })),
    );
    paintPath(pdf, paint);
  }
  if (current) pdf.restoreGraphicsState();
  pdf.restoreGraphicsState();
}

function usePaint(pdf: PdfDocument, paint: Paint, scale: number): void {
  const { fill, stroke, lineWidth, dashes, fillOpacity, strokeOpacity } = paint;
  if (fill) pdf.setFillColor(...fill);
  if (stroke) pdf.setDrawColor(...stroke).setLineWidth(lineWidth * scale);
  if (dashes.length > 0)
    pdf.setLineDashPattern(
      dashes.map((length) => length * scale),
      0,
    );
  if (fillOpacity !== 1 || strokeOpacity !== 1) {
    pdf.setGState(pdf.GState({ opacity: fillOpacity, "stroke-opacity": strokeOpacity }));
  }
}

function paintPath(pdf: PdfDocument, { fill, stroke, isEvenOdd }: Paint): void {
  // Shapes with neither fill nor stroke were left out when they were collected, so what remains
  // for the last branch has a stroke.
  if (fill && stroke) isEvenOdd ? pdf.fillStrokeEvenOdd() : pdf.fillStroke();
  else if (fill) isEvenOdd ? pdf.fillEvenOdd() : pdf.fill();
  else pdf.stroke();
}

function addTile(
  pdf: PdfDocument,
  { top, bottom, width, picture }: TextTile,
  { page, scale }: Placing,
): void {
  // A tile spans the drawing from its left edge, so only its height on the page has to be worked
  // out.
  const y = MARGIN + (top - page.top) * scale;
  pdf.addImage(picture, "PNG", MARGIN, y, width * scale, (bottom - top) * scale, undefined, "FAST");
}
