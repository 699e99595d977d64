/** Colours ABC text in the code pane: each line is cut into tokens by itself. */

export interface AbcToken {
  /** Where the token ends in the line. */
  to: number;
  /** Its colour class, or "" for text that stays plain. */
  type: string;
}

/** Tried in this order at every place of a line. A field begins a line or stands in brackets. */
const RULES: readonly (readonly [pattern: RegExp, type: string])[] = [
  [/\s+/y, ""],
  [/%%MIDI.*/y, "abc-midi"],
  [/%.*/y, "abc-comment"],
  [/(?<=^|\[)K:/y, "abc-key"],
  [/(?<=^|\[)V:/y, "abc-voice"],
  [/(?<=^|\[)[wW]:.*/y, "abc-lyrics"],
  [/(?<=^|\[)[A-Za-z]:/y, "abc-header"],
  [/"[^"]*"/y, "abc-chord"],
  [/\[\|:|:\|\||\|\]|\[:\||\|:|\[\||\|\||\|/y, "abc-bar"],
  [/[_^=]?[A-Ga-g][,']?(?:\d+\/?\d*|\/\d*)?/y, "abc-note"],
];

export function abcTokenAt(line: string, from: number): AbcToken {
  for (const [pattern, type] of RULES) {
    pattern.lastIndex = from;
    if (pattern.test(line)) return { to: pattern.lastIndex, type };
  }
  return { to: from + 1, type: "" };
}
