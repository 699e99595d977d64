/**
 * The letters of written notes. A letter is what stays of its note while accidentals, chord symbols and other signs in
 * front of it come and go.
 */
import type { SourceRange } from "../../notation/elements";
import { readMusic } from "../../notation/music-text";
import { isFieldLine, plainMusic } from "../../notation/text-preparation";

/** The letters of the note or rest that begins at `start`; a chord has several. */
export function lettersOfNote(abc: string, start: number): number[] {
  const [letters = []] = notesOfLine(abc.slice(start, lineEnd(abc, start)));
  return letters.map((letter) => start + letter);
}

/** The first letter of each note and rest between two places. */
export function lettersBetween(abc: string, from: number, to: number): number[] {
  if (from >= to) return [];
  let start = abc.lastIndexOf("\n", from - 1) + 1;
  const letters: number[] = [];
  for (const line of abc.slice(start, lineEnd(abc, to)).split("\n")) {
    if (!isFieldLine(line)) for (const [letter = 0] of notesOfLine(line)) letters.push(start + letter);
    start += line.length + 1;
  }
  return letters.filter((letter) => letter >= from && letter < to);
}

/** The letter of a note beside a place of a tune: in its line, or in the next one above that has any. */
export function letterBeside(abc: string, place: number): number | undefined {
  let end = lineEnd(abc, place);
  while (end >= 0) {
    const start = abc.lastIndexOf("\n", end - 1) + 1;
    if (abc.startsWith("X:", start)) return undefined;
    const letters = lettersBetween(abc, start, end);
    const beside = letters.findLast((letter) => letter < place) ?? letters[0];
    if (beside !== undefined) return beside;
    end = start - 1;
  }
  return undefined;
}

/** For anchors inside a note, because something was typed in front of it, the place where the note begins. */
export function startsOfNotes(
  abc: string,
  anchors: ReadonlySet<number>,
  notes: Iterable<Partial<SourceRange>>,
): Map<number, number> {
  const starts = new Map<number, number>();
  for (const { startChar, endChar } of notes) {
    if (startChar === undefined || endChar === undefined) continue;
    for (let place = startChar + 1; place < endChar; place += 1) {
      if (anchors.has(place) && isInNote(abc, place, startChar)) starts.set(place, startChar);
    }
  }
  return starts;
}

/** A text that isn't closed yet may hold whole notes. */
function isInNote(abc: string, place: number, start: number): boolean {
  const [letter = -1] = lettersOfNote(abc, place);
  return lettersOfNote(abc, start).includes(letter);
}

function lineEnd(abc: string, place: number): number {
  const end = abc.indexOf("\n", place);
  return end < 0 ? abc.length : end;
}

/** The letters of one note after the other, in a line of music or the rest of one. */
function* notesOfLine(line: string): Generator<number[], undefined> {
  const spans = readMusic(plainMusic(line));
  let chord: number[] = [];
  for (let span = spans.next(); span; span = spans.next()) {
    // Behind a sign that is half typed nobody knows yet what is a note.
    if (span.kind === "unclosed" && line.charAt(span.start) !== "[") return;
    if (span.kind === "chordStart") chord = [];
    if (span.kind === "chordEnd") yield chord;
    if (!("letter" in span) || span.grace) continue;
    const letter = line.indexOf(span.letter, span.start);
    if (span.chord) chord.push(letter);
    else yield [letter];
  }
}
