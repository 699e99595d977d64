/** Small MusicXML scores for tests, written the short way. Lengths count quarter notes unless a measure divides them. */

/** "F#4" for a quarter note, "Bb3*3" for a longer one, "z" for a rest. `inside` goes into the note as it stands. */
export function note(name: string, inside = ""): string {
  const [, step, sign = "", octave, length = 1] = /^([A-G])?([#b]*)(\d)?z?(?:\*(\d+))?$/.exec(name) ?? [];
  const alter = sign.length * (sign.startsWith("b") ? -1 : 1);
  const pitch = `<pitch><step>${step}</step><alter>${alter}</alter><octave>${octave}</octave></pitch>`;
  const duration = inside.includes("<grace") ? "" : `<duration>${length}</duration>`;
  return `<note>${step ? pitch : "<rest/>"}${duration}${inside}</note>`;
}

/** One after the other. */
export const notes = (names: string, inside = "") =>
  names
    .split(" ")
    .map((name) => note(name, inside))
    .join("");

export const attributes = (inside: string) => `<attributes>${inside}</attributes>`;
export const backup = (length: number) => `<backup><duration>${length}</duration></backup>`;

/** A part's content, measure by measure. One that begins with "~" lasts as long as its notes. */
export type Measures = readonly string[];

const measureTag = (content = "") => (content.startsWith("~") ? '<measure implicit="yes">' : "<measure>");
const partId = (part: number) => `id="P${part + 1}"`;

export function partwise(...parts: Measures[]): string {
  const written = parts.map((measures, part) => {
    const content = measures.map((text) => `${measureTag(text)}${text.replace("~", "")}</measure>`);
    return `<part ${partId(part)}>${content.join("")}</part>`;
  });
  return `<score-partwise>${partList(parts)}${written.join("")}</score-partwise>`;
}

/** The same score with the parts inside of the measures. */
export function timewise(...parts: Measures[]): string {
  const measures = (parts[0] ?? []).map((first, measure) => {
    const content = parts.map(
      (part, index) => `<part ${partId(index)}>${part[measure]?.replace("~", "")}</part>`,
    );
    return `${measureTag(first)}${content.join("")}</measure>`;
  });
  return `<score-timewise>${partList(parts)}${measures.join("")}</score-timewise>`;
}

function partList(parts: readonly Measures[]): string {
  const names = parts.map(
    (_, part) => `<score-part ${partId(part)}><part-name>Part ${part + 1}</part-name></score-part>`,
  );
  return `<part-list>${names.join("")}</part-list>`;
}
