/** Which bar lines and lines of music show the number of their measure. */
import { isMusicLine, isNote, measuresOf, type ParsedLine, withoutHint } from "./elements";

/**
 * Numbers the measures along the first voice: at the start of each later line with `every` 0, else at each measure
 * whose number it divides. A bar at a line's end leaves its number to the next line. `given` holds the numbers that
 * the text gives to the first bar of music lines.
 */
export function numberBars(
  tuneLines: readonly ParsedLine[],
  every: number,
  given: ReadonlyMap<number, number>,
): void {
  const isShown = (number: number) => every > 0 && number % every === 0;
  let number = 1;
  for (const [index, line] of tuneLines.filter(isMusicLine).entries()) {
    const [staff] = line.staff;
    number = given.get(index) ?? number;
    line.firstMeasure = number;
    if (staff && index > 0 && (every === 0 || isShown(number))) staff.barNumber = number;
    const voice = staff?.voices[0] ?? [];
    const lastNote = withoutHint(voice).findLastIndex(isNote);
    let measures = 0;
    for (const [place, element] of voice.entries()) {
      if (isNote(element) && element.duration > 0) measures = Math.max(measures, measuresOf(element));
      if (element.el_type !== "bar" || element.type === "bar_invisible" || measures === 0) continue;
      number += measures;
      measures = 0;
      if (place < lastNote && isShown(number)) element.barNumber = number;
    }
  }
}
