/** Opens new PDF documents. What writes them is loaded when the first one is asked for. */
import type { jsPDF } from "jspdf";
import { el } from "../../platform";

export type PdfDocument = jsPDF;

declare global {
  /** Comes with `pdf.js`. */
  var PdfDocument: typeof jsPDF | undefined;
}

let loading: Promise<void> | undefined;

/** An A4 page, upright; lengths are in millimetres from its upper left corner. */
export async function openPdf(): Promise<PdfDocument> {
  loading ??= loadWriter();
  await loading;
  if (!globalThis.PdfDocument) throw new Error("The PDF writer could not be loaded.");
  return new globalThis.PdfDocument({
    orientation: "portrait",
    unit: "mm",
    format: "a4",
    compress: true,
    floatPrecision: 3,
  });
}

/** A script element also works when the page was opened as a file. Another export tries again. */
function loadWriter(): Promise<void> {
  return new Promise((resolve) => {
    const script = el("script", { src: "pdf.js" });
    script.addEventListener("load", () => resolve());
    script.addEventListener("error", () => {
      script.remove();
      loading = undefined;
      resolve();
    });
    document.head.append(script);
  });
}
