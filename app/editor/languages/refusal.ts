/** Tells the user why something can't be done. The log and the dialogs translate it. */
import type { EnglishText } from "./translations";

export class Refusal extends Error {
  /** `about` is what the text speaks of: "Unknown follow voice: Alto". */
  constructor(text: EnglishText, about?: string | number) {
    super(about === undefined ? text : `${text}: ${about}`);
  }
}
