import { safeFilename } from "../model/text";

/** Gives the file to the browser, which saves it or asks where to. */
export function saveFile(file: Blob, name: string): boolean {
  const link = document.createElement("a");
  link.href = URL.createObjectURL(file);
  link.download = safeFilename(name);
  link.click();
  // The browser reads the file after the click has returned.
  setTimeout(() => URL.revokeObjectURL(link.href), 10_000);
  return true;
}
