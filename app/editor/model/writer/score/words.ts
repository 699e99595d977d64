/** The lyric line below a line of music. */

/** Where the words of a voice have got to. */
export class Words {
  #line = "";
  /** Inside of a word, behind one, or none of both: nobody sings. */
  #state: "word" | "end" | "none" = "none";

  /** One syllable as a lyric line holds it; empty for a note that has none of its own. */
  add(syllable: string, isHeld: boolean): void {
    if (syllable) {
      this.#line += this.#line && !this.#line.endsWith("-") ? ` ${syllable}` : syllable;
      this.#state = syllable.endsWith("-") ? "word" : "end";
    } else if (isHeld && this.#state !== "none") {
      this.#line += this.#state === "word" && this.#line ? "-" : "_";
    } else {
      this.#line += this.#line ? " *" : "*";
      this.#state = "none";
    }
  }

  /** Gives the line and begins the next. Each line of music needs one once there are words. */
  endLine(): string {
    const line = this.#line.replace(/(?: \*)+$/, "");
    this.#line = "";
    return line;
  }
}
