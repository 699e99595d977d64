/** A script of its own, since it is a quarter of the editor's size: the page loads it with the first PDF. */
import { jsPDF } from "jspdf";

Object.assign(globalThis, { PdfDocument: jsPDF });
