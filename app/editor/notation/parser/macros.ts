/** Macros (`m:`): replacements for what is written in the music, also relative to the written note. */
import { stepName, stepOf } from "../keys/note-name-table";

/** Characters that one call may become, and all calls of a tune together. */
const mostPerCall = 4_000;
const mostPerTune = 100_000;
const longestTarget = 31;

export interface MacroCall {
  /** Behind what is written for the call. */
  end: number;
  /** Absent when it is too long to be read. */
  text?: string;
}

const writtenNote = /[A-Ga-g][,']*/;
/** Texts and decorations keep their letters. */
const relativeNotes = /"[^"]*"|![^!\s]+!|([h-z])/g;
/** What would make the last note of a call another one. */
const goesOn = /[\d/,']/;

/** In a relative macro "n" is the written note, "o" the next one above, "m" the next one below. */
function relativeText(replacement: string, note: string): string {
  const step = stepOf(note) - "n".charCodeAt(0);
  return replacement.replace(relativeNotes, (written, letter) =>
    letter ? stepName(step + letter.charCodeAt(0)) : written,
  );
}

/** Finds macro calls in music lines; one finder serves one tune. */
export function macroFinder(macros: ReadonlyMap<string, string>) {
  let known = 0;
  let longest = 0;
  let firstCharacters = new Set<string>();
  let written = 0;

  function lookAgain(): void {
    known = macros.size;
    const targets = [...macros.keys()];
    longest = Math.min(longestTarget, Math.max(...targets.map((target) => target.length)));
    // A call of a relative macro may begin with any note.
    firstCharacters = new Set(
      targets.flatMap((target) => (target.startsWith("n") ? [..."ABCDEFGabcdefg"] : [target.charAt(0)])),
    );
  }

  const isTooLong = ({ length }: string) => length > mostPerCall || written + length > mostPerTune;

  /** `note` is the written one of a relative macro, whose text is never shorter than its replacement. */
  function call(replacement: string, end: number, line: string, note?: string): MacroCall | undefined {
    if (goesOn.test(line.charAt(end))) return undefined;
    if (isTooLong(replacement)) return { end };
    const text = note === undefined ? replacement : relativeText(replacement, note);
    if (isTooLong(text)) return { end };
    written += text.length;
    return { end, text };
  }

  return (line: string, index: number): MacroCall | undefined => {
    if (macros.size === 0) return undefined;
    if (macros.size !== known) lookAgain();
    if (!firstCharacters.has(line.charAt(index))) return undefined;
    const here = line.slice(index, index + longest + 8);
    const found = writtenNote.exec(here);
    const note = found?.[0] ?? "";
    const relative = found && here.replace(note, "n");
    for (let length = Math.min(longest, here.length); length > 0; length -= 1) {
      const plain = macros.get(here.slice(0, length));
      if (plain !== undefined) return call(plain, index + length, line);
      if (!found || !relative || length <= found.index) continue;
      const moving = macros.get(relative.slice(0, length));
      if (moving !== undefined) return call(moving, index + length + note.length - 1, line, note);
    }
    return undefined;
  };
}
