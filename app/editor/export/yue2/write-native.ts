/** Writes what stands on the grid as text of the dialect. */
import { chromatic, chunks, type Meter, ROLES, type Role, VOICE_HEADERS } from "./dialect";
import type { GridBar, GridChord, GridNote } from "./grid";

const BARS_PER_GROUP = 4;
const BARS_PER_TURN = 32;
/** A whole bar without notes and chords. */
const REST = "Z";

export interface GridMusic {
  readonly bars: readonly GridBar[];
  readonly notes: Readonly<Record<Role, readonly GridNote[]>>;
  /** Of the vocal melody. */
  readonly chords: readonly GridChord[];
  /**
   * Grid units in a whole note. As it also becomes the `L:` field, a length of one unit needs no
   * number.
   */
  readonly denominator: number;
  readonly bpm: number;
}

/** `rest` gives the page its turn. */
export async function writeNative(
  { bars, notes, chords, denominator, bpm }: GridMusic,
  rest: (done: number, total: number) => Promise<void>,
): Promise<string> {
  // Each writer remembers how far it has read, so a role keeps one writer for the whole tune.
  // Chords go to the vocal melody alone.
  const writers = { Vocal: barWriter(notes.Vocal, chords), Ins: barWriter(notes.Ins, []) };
  const written: Record<Role, string[]> = { Vocal: [], Ins: [] };
  for (const [index, bar] of bars.entries()) {
    for (const role of ROLES) written[role].push(writers[role](bar));
    // Waits before the first pause-free stretch too: at indices 0, 32, 64 and so on.
    if (index % BARS_PER_TURN === 0) await rest(index, bars.length);
  }

  const meterOf = (index: number) => meterText(bars[index]?.meter);
  const head = [
    "X:1",
    "T:",
    `M:${meterOf(0)}`,
    `L:1/${denominator}`,
    `Q:1/4=${bpm}`,
    ...VOICE_HEADERS,
    "K:C",
  ];
  const lines: string[] = [];
  for (let start = 0; start < bars.length; ) {
    const meter = meterOf(start);
    let end = start + 1;
    // A group ends after four bars or where the meter changes. Five bars of 4/4 and then one of
    // 3/4 make groups of 4, 1 and 1.
    while (end < bars.length && end < start + BARS_PER_GROUP && meterOf(end) === meter) end += 1;
    // The head already has the first meter. A later change is repeated under both voices, as each
    // is written as its own line.
    const change = start > 0 && meterOf(start - 1) !== meter ? [`M:${meter}`] : [];
    for (const role of ROLES) {
      lines.push(`V: ${role}`, ...change, joinBars(written[role].slice(start, end)));
    }
    start = end;
  }
  return `${[...head, ...lines].join("\n")}\n`;
}

const meterText = (meter: Meter | undefined) => `${meter?.num}/${meter?.den}`;

/** Rests of whole bars that follow each other are written as one. */
function joinBars(bars: readonly string[]): string {
  const music = bars.map((bar) => `${bar}|`).join("");
  // "Z|" has two characters, so half the length is the number of bars: "Z|Z|Z|" becomes "Z3|". The
  // lookbehind lets a run begin only at a bar's start.
  return music.replace(/(?<=^|\|)(?:Z\|){2,}/g, (rests) => `${REST}${rests.length / 2}|`);
}

/** Bars must come in order: notes and chords are walked once. */
function barWriter(notes: readonly GridNote[], chords: readonly GridChord[]): (bar: GridBar) => string {
  let nextNote = 0;
  let nextChord = 0;
  return ({ a: start, b: end }) => {
    // Passes only notes that ended by the start of this bar. One that reaches in from the bar
    // before stays, and is written on behind its tie.
    while ((notes[nextNote]?.b ?? Number.POSITIVE_INFINITY) <= start) nextNote += 1;
    const inside: GridNote[] = [];
    for (let note = notes[nextNote]; note && note.a < end; note = notes[nextNote + inside.length])
      inside.push(note);

    // Each bar begins with the chord that is in force.
    const symbols: GridChord[] = [];
    // A chord from before the bar, or at its start, replaces those gathered so far and is moved to
    // the start; later ones are added.
    for (let chord = chords[nextChord]; chord && chord.tick < end; chord = chords[nextChord]) {
      if (chord.tick <= start) symbols.length = 0;
      symbols.push({ ...chord, tick: Math.max(chord.tick, start) });
      nextChord += 1;
    }
    // Steps back to the last chord read, so that the next bar finds it again and can begin with
    // it.
    if (symbols.length > 0) nextChord -= 1;
    if (inside.length === 0 && symbols.length === 0) return REST;

    // Between two neighbouring cuts nothing changes. In a bar from 0 to 16 with a note from 4 to
    // 12 and a chord at 8, the cuts are 0, 4, 8, 12 and 16, and the note is tied across 8.
    const cuts = new Set([start, end]);
    for (const { a, b } of inside) cuts.add(Math.max(a, start)).add(Math.min(b, end));
    for (const { tick } of symbols) cuts.add(tick);
    const points = [...cuts].sort((one, other) => one - other);
    return points
      .slice(0, -1)
      .map((from, index) => {
        const to = points[index + 1] ?? end;
        const names = symbols.filter(({ tick }) => tick === from).map(({ name }) => `"${name}"`);
        const note = inside.find(({ a, b }) => a <= from && b > from);
        return names.join("") + pieces(note, from, to);
      })
      .join("");
  };
}

/** A note or a rest in lengths that the dialect has. */
function pieces(note: GridNote | undefined, from: number, to: number): string {
  const lengths = chunks(to - from);
  return lengths
    .map((length, index) => {
      // Tied when more of this stretch follows, or when the note sounds on past it, even over the
      // bar line. Rests are never tied.
      const isTied = note && (index < lengths.length - 1 || note.b > to);
      return `${note ? chromatic(note.midi) : "z"}${length === 1 ? "" : length}${isTied ? "-" : ""}`;
    })
    .join("");
}
