/*
 * Turns short ABC texts into event streams and compares them with expectations written as compact
 * text. `streams` puts the shared header in front, parses, sequences and joins the described
 * events of a voice into one string, so a result is a list with one string per voice. The table
 * holds the cases that need no options. The two tests behind it look at ties, which the compact
 * text doesn't show, and at a drum intro, which needs options.
 */
import { expect, test } from "vitest";
import { parseOnly } from "../parse";
import { sequence } from "./sequence";
import type { SequenceOptions, StreamEvent } from "./stream";

/**
 * With `L:1/4` a bare letter lasts 0.25 whole notes, so `C4` shows as `C1`. The `Q:` field is
 * where `qpm120` in the expected texts comes from.
 */
const HEADER = "X:1\nM:4/4\nL:1/4\nQ:1/4=120\n";

function described(event: StreamEvent): string {
  switch (event.el_type) {
    case "note":
      // The names of a chord run together without a space. A note event without pitches shows as
      // `z`, so a rest that only fills up a voice looks like a written one.
      return `${event.pitches?.map((pitch) => pitch.name).join("") ?? "z"}${event.duration}`;
    case "bar":
      return "|";
    case "key":
      return `key(${event.accidentals.map(({ acc, note }) => note + (acc === "sharp" ? "#" : "b")).join("")})`;
    case "meter":
      return `${event.num}/${event.den}`;
    case "tempo":
      return `qpm${event.qpm}`;
    case "beat":
      // The first of the four volumes stands for the whole entry.
      return `vol${event.beats[0]}`;
    case "instrument":
      return `prog${event.program}`;
    case "transpose":
      return `trans${event.transpose}`;
    case "channel":
      return `ch${event.channel}`;
    default:
      // Types without a case of their own print their name, which is how `drum` gets into the last
      // test.
      return event.el_type;
  }
}

function streams(abc: string, options: SequenceOptions = {}): string[] {
  const [tune] = parseOnly(HEADER + abc);
  if (!tune) throw new Error("No tune");
  return sequence(tune, options).map((stream) => stream.map(described).join(" "));
}

// A row holds the title, the ABC text behind `HEADER`, and one expected string for each voice.
test.each([
  [
    "a key change inside a repeat is taken back for the second pass",
    "K:D\n|:F[K:C]F:|G|",
    ["prog0 qpm120 key(f#c#) 4/4 F0.25 key() F0.25 | key(f#c#) F0.25 key() F0.25 | G0.25 |"],
  ],
  [
    "a tempo mark reaches all voices, and both passes of a repeat",
    "K:C\nV:1\n|:C4|[Q:1/4=60]D4:|\nV:2\n|:E4|F4:|",
    [
      "prog0 qpm120 key() 4/4 C1 | qpm60 D1 | qpm120 C1 | qpm60 D1 |",
      "prog0 qpm120 key() 4/4 E1 | qpm60 F1 | qpm120 E1 | qpm60 F1 |",
    ],
  ],
  [
    "a tempo mark without a number changes nothing",
    'K:C\nC[Q:"rit."]D|',
    ["prog0 qpm120 key() 4/4 C0.25 D0.25 |"],
  ],
  [
    "the last note of a tuplet makes up for the rounding",
    "K:C\n(3C/2D/2E/2 (3A/2>B/2C/2 (3:2:1C|",
    ["prog0 qpm120 key() 4/4 C0.083333 D0.083333 E0.083334 A0.125 B0.041667 C0.083333 C0.166667 |"],
  ],
  [
    "a hairpin leads to the next mark, goes on over the line end, and stays in its voice",
    "%%score {1 2}\nK:C\nV:1\n!mf!!<(!CD|\nV:2\nCD|\nV:1\nE!<)!F!ff!G|\nV:2\nEFG|",
    [
      "prog0 qpm120 key() 4/4 vol90 C0.25 vol100 D0.25 | vol110 E0.25 vol120 F0.25 vol120 G0.25 |",
      "prog0 qpm120 key() 4/4 C0.25 D0.25 | E0.25 F0.25 G0.25 |",
    ],
  ],
  [
    "a hairpin doesn't mind a shorter note and a rest",
    "K:C\n!mf!!<(!CD/z/E!<)!F!ff!G|",
    [
      "prog0 qpm120 key() 4/4 vol90 C0.25 vol100 D0.125 vol105 z0.125 vol110 E0.25 vol120 F0.25 vol120 G0.25 |",
    ],
  ],
  [
    "a swell closes and opens on one note",
    "K:C\n!p!!<(!CD!<)!!>(!E!>)!!pp!F|",
    ["prog0 qpm120 key() 4/4 vol60 C0.25 vol85 D0.25 vol110 E0.25 vol45 vol45 F0.25 |"],
  ],
  [
    "an overlay is as loud as its voice, or as its own marks say",
    "K:C\n!p!C2D2|!f!E4&C2!pp!D2|",
    [
      "prog0 qpm120 key() 4/4 vol60 C0.5 D0.5 | vol105 E1 |",
      "prog0 qpm120 key() 4/4 vol60 z1 | vol105 C0.5 vol45 D0.5 |",
    ],
  ],
  [
    "a clef's octave holds until the next clef",
    "K:C clef=treble-8\nC|[K:clef=treble]C|",
    ["prog0 qpm120 key() 4/4 trans-12 C0.25 | trans0 C0.25 |"],
  ],
  [
    "a percussion staff takes the drum kit and no key",
    "K:D\nV:1 clef=perc\nC|",
    ["prog128 qpm120 4/4 C0.25 |"],
  ],
  [
    "drums keep their sound under every key, whoever chose them",
    "K:D\nV:1 clef=perc\n%%MIDI program 0\n%%MIDI channel 10\nF|\nK:G\nF|",
    ["prog128 qpm120 4/4 prog0 prog128 F0.25 | F0.25 |"],
  ],
  [
    "the drum channel takes an ordinary staff's key away",
    "K:D\nF|[I:MIDI channel 10]F|\nK:G\nF|",
    ["prog0 qpm120 key(f#c#) 4/4 F0.25 | prog128 key() F0.25 | F0.25 |"],
  ],
  [
    "a percussion clef inside a line holds until the next clef",
    "K:D\nC|[K:clef=perc]C|[K:clef=treble]C|",
    ["prog0 qpm120 key(f#c#) 4/4 C0.25 | prog128 key() C0.25 | prog0 key(f#c#) C0.25 |"],
  ],
  [
    "a new clef leaves the key and the bar's accidentals as they are",
    "K:D\n=C\nK:clef=alto\nC|",
    ["prog0 qpm120 key(f#c#) 4/4 =C0.25 C0.25 |"],
  ],
  [
    "header directives choose channel, program and transposition",
    "%%MIDI program 3 41\n%%MIDI transpose 2\nK:C\nC|",
    ["prog41 ch3 trans2 qpm120 key() 4/4 C0.25 |"],
  ],
])("%s", (_, abc, expected) => {
  expect(streams(abc)).toEqual(expected);
});

test("a tie into a repeated section holds on the first pass only, one into an ending on each", () => {
  const [tune] = parseOnly(`${HEADER}K:C\nC-|:C D-|1D E:|2D C|`);
  const notes = tune ? sequence(tune, {}).flat() : [];
  // Pitch names in playing order; a `-` in front marks a note that ends a tie.
  const written = notes.flatMap((event) =>
    event.el_type === "note" ? event.pitches?.map(({ name, endTie }) => (endTie ? "-" : "") + name) : [],
  );
  // The first pass comes from the tied C before the repeat, so it opens with `-C`; the second
  // comes from E, so its C has lost the tie. Both endings are reached from the tied D of the
  // section and keep `-D`.
  expect(written.join(" ")).toBe("C -C D -D E C D -D C");
});

test("drums come in front of the music, the pickup in their last bar", () => {
  // Two bars of 4/4 are filled: a rest of 1, then a rest of 0.75 that the pickup of 0.25
  // completes.
  expect(streams("K:C\nC|D4|", { drum: "dd 35 38", drumIntro: 2, drumOff: true })).toEqual([
    "prog0 qpm120 key() 4/4 drum z1 | z0.75 drum C0.25 | D1 |",
  ]);
});
