/** Opens new PDF documents. What writes them is loaded when the first one is asked for. */
import type { jsPDF } from "jspdf";
import { loadPageScript, Refusal } from "../../platform";

export type PdfDocument = jsPDF;

declare global {
  /** Comes with `pdf.js`. */
  var PdfDocument: typeof jsPDF | undefined;
}

/** An A4 page, upright; lengths are in millimetres from its upper left corner. */
export async function openPdf(): Promise<PdfDocument> {
  await loadPageScript("pdf.js");
  if (!globalThis.PdfDocument) throw new Refusal("The PDF writer could not be loaded.");
  return new globalThis.PdfDocument({
    orientation: "portrait",
    unit: "mm",
    format: "a4",
    compress: true,
    floatPrecision: 3,
  });
}
