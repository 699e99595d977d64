/** The script of the music worker, which the page carries in three pieces. */
import { Refusal } from "../../languages/refusal";

const PIECES = ["ravix-library", "midi-library", "midi-import-worker-core"];

export function musicWorkerSource(): string {
  const texts = PIECES.map((id) => document.getElementById(id)?.textContent);
  if (typeof Worker === "undefined" || !texts.every(Boolean)) throw new Refusal("Import worker unavailable");
  return ["self.window = self;", ...texts].join("\n");
}
