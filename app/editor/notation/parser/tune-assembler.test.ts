/*
 * Reads short tunes through `parseMusic` and checks where voices, overlays, texts and line breaks
 * end up in the finished tune. The expected `listing` has one array for each music line, and in it
 * one for each voice, overlays included. Its entries are strings: the written text, then the
 * length or type, then the pitch counted in steps from C = 0, so c is 7 and a is 12. Entries
 * without written text, such as "1/4 invisible", were filled in to keep voices level. The tests
 * share no state.
 */
import { expect, test } from "vitest";
import { isMusicLine, isNote, type Voice } from "../elements";
import { sequence } from "../sequence/sequence";
import { parseMusic } from "./music-fixtures";

const lines = (music: string, header?: string) => parseMusic(music, header).listing;

test("voices written one after another, in turns or in one line stand side by side", () => {
  const sideBySide = [
    [["a = 1/8 a12"], ["b = 1/8 b13"]],
    [["c = 1/8 c7"], ["d = 1/8 d8"]],
  ];
  // The n-th line of a voice goes to the n-th music line, whatever stands between in the text.
  // Staves follow the order in which the voices first appear, so d before c in the last spelling
  // changes nothing.
  expect(lines("V:1\na\nc\nV:2\nb\nd")).toEqual(sideBySide);
  expect(lines("V:1\na\nV:2\nb\nV:1\nc\nV:2\nd")).toEqual(sideBySide);
  expect(lines("[V:1]a[V:2]b\n[V:2]d[V:1]c")).toEqual(sideBySide);
});

test("a voice that has ended keeps its place in front of those that go on", () => {
  const { tune, listing } = parseMusic("V:1\na\nV:2\nb\nc\nV:3\nd", "X:1\n%%score {1 (2 3)}\nK:C\n");
  // Voice 1 leaves an empty array in the second line, because without it c would move up to voice
  // 1's staff. Voice 3 has ended too, but being lowest on the last staff it is dropped.
  expect(listing).toEqual([
    [["a = 1/8 a12"], ["b = 1/8 b13"], ["d = 1/8 d8"]],
    [[], ["c = 1/8 c7"]],
  ]);
  const [first] = tune.lines.filter(isMusicLine);
  expect(first?.staff.map((staff) => [staff.voices.length, staff.brace])).toEqual([
    [1, "start"],
    [2, "end"],
  ]);
});

test("a plan shows the voices that it names, and only staves with music", () => {
  // Voice 4 has no music and gets no staff. Voice 3 has music but no place in the plan, which
  // costs it its staff and earns the warning.
  const { listing, warnings } = parseMusic("V:2\na\nV:1\nb\nV:3\nc", "X:1\n%%score 1 4 2\nK:C\n");
  expect(listing).toEqual([[["b = 1/8 b13"], ["a = 1/8 a12"]]]);
  expect(warnings).toEqual(["Voice 3 isn't in the score: %%score doesn't name it"]);
});

test("a plan finds voices by names that a word processor has changed", () => {
  const { listing } = parseMusic("V:l’alto\na\nV:“Oboe”\nb", "X:1\n%%score “Oboe” l’alto\nK:C\n");
  expect(listing).toEqual([[["b = 1/8 b13"], ["a = 1/8 a12"]]]);
});

test("names and short names stand at the start of the staves, each with its own voice", () => {
  const { tune } = parseMusic(
    "V:1\na\nb\nV:2\nc\nd",
    'X:1\n%%score (1 2)\nV:1\nV:2 name="Alto" snm="A."\nK:C\n',
  );
  const staves = tune.lines.filter(isMusicLine).map((line) => line.staff[0]);
  // The empty string holds the place of the nameless voice 1; without it "Alto" would stand beside
  // the wrong voice.
  expect(staves.map((staff) => staff?.title)).toEqual([
    ["", "Alto"],
    ["", "A."],
  ]);
  expect(sequence(tune).map(([first]) => first)).toMatchObject([
    { el_type: "instrument" },
    { el_type: "name", trackName: "Alto" },
  ]);
});

test("lines of so many bars take over what holds there, also behind a text", () => {
  const { tune } = parseMusic(
    "a|[K:clef=alto]b|\nT:Trio\nK:clef=bass\nM:3/4\nc|d|",
    'X:1\nT:Minuet\n%%barsperstaff 1\nV:1 name="Viola" snm="Va."\nM:4/4\nK:C\n',
  );
  const staves = tune.lines.map((line) => (isMusicLine(line) ? line.staff[0] : undefined));
  // The alto clef is written behind the bar line, so the staff of b still begins in treble. Bass
  // and 3/4 come between lines and therefore open the staff of c; d repeats the clef but not the
  // meter.
  expect(
    staves.map((staff) => staff && [staff.title?.[0], staff.clef.type, staff.meter?.value?.[0]?.num]),
  ).toEqual([
    ["Viola", "treble", "4"],
    ["Va.", "treble", undefined],
    undefined,
    ["Va.", "bass", "3"],
    ["Va.", "bass", undefined],
  ]);
});

test("fields between lines change the next staff, fields inside a line stand where they are written", () => {
  const { tune, listing } = parseMusic(
    "a[M:3/4][K:G]b\nK:D\nM:2/4\nQ:1/4=90\nP:B\n%%MIDI program 3\nc\n[K:C]d",
  );
  // `K:D` closes the line before it as an announcement, while `M:2/4` appears only in the next
  // staff's meter. Part comes first, then tempo, then the rest, though `Q:` was written before
  // `P:`. `[K:C]` opens a text line, so it counts as standing between lines.
  expect(listing.flat()).toEqual([
    ["a = 1/8 a12", "[M:3/4] = meter", "[K:G] = key", "b = 1/8 b13", "K:D = key"],
    ["P:B = part", "Q:1/4=90 = tempo", "%%MIDI program 3 = midi", "c = 1/8 c7", "[K:C] = key"],
    ["d = 1/8 d8"],
  ]);
  const staves = tune.lines.filter(isMusicLine).map((line) => line.staff[0]);
  expect(staves.map((staff) => [staff?.key.root, staff?.meter?.value?.[0]?.num])).toEqual([
    ["C", "4"],
    ["D", "2"],
    ["C", undefined],
  ]);
  // Going from D to C cancels two sharps, hence two naturals.
  const announced = tune.lines.filter(isMusicLine)[1]?.staff[0]?.voices[0]?.at(-1);
  expect(announced).toMatchObject({ accidentals: [{ acc: "natural" }, { acc: "natural" }] });
});

test("each voice has its own key, unit length and clef; the header's hold for all", () => {
  const { notes } = parseMusic(
    "V:1\na\nL:1/16\nb\nV:2\nC\nV:1\nc",
    "X:1\nL:1/4\nV:1\nV:2 clef=bass octave=-1\nK:D\n",
  );
  // Voice 2's C drops an octave to -7, and the bass clef puts it 12 places higher, at 5. `L:1/16`
  // holds only for voice 1 and is still in force when the text returns to it.
  expect(notes.map((note) => [note.duration, note.pitches?.[0]?.pitch, note.minpitch])).toEqual([
    [1 / 4, 12, 12],
    [1 / 4, -7, 5],
    [1 / 16, 13, 13],
    [1 / 16, 7, 7],
  ]);
});

test("an overlay is a voice of its own staff for the whole tune, silent where nothing is written", () => {
  const { listing, tune } = parseMusic("ab&c4|[K:G]d|1e2&f:|2g\na|b&&c|d|");
  // Both parts fill up each measure: ab lasts 1/4 against c4's 1/2, so the voice gets a 1/4 rest.
  // In the second line `&&` goes back two measures from b, so c sits under a and d under b.
  expect(listing).toEqual([
    [
      [
        "a = 1/8 a12",
        "b = 1/8 b13",
        "1/4 invisible",
        "| = bar_thin",
        "[K:G] = key",
        "d = 1/8 d8",
        "|1 = bar_thin",
        "e2 = 1/4 e9",
        ":|2 = bar_right_repeat",
        "g = 1/8 g11",
      ],
      [
        "c4 = 1/2 c7",
        "bar_thin",
        "key",
        "1/8 invisible",
        "bar_thin",
        "f = 1/8 f10",
        "1/8 invisible",
        "bar_right_repeat",
        "1/8 invisible",
      ],
    ],
    [
      ["a = 1/8 a12", "| = bar_thin", "b = 1/8 b13", "| = bar_thin"],
      ["c = 1/8 c7", "| = bar_thin", "d = 1/8 d8", "bar_thin"],
    ],
  ]);
  const staff = tune.lines.filter(isMusicLine)[0]?.staff;
  expect(staff).toHaveLength(1);
  // The overlay's bar lines must repeat the endings too, or its repeats would differ from those of
  // the voice.
  expect(staff?.[0]?.voices[1]?.filter((element) => element.el_type === "bar")).toMatchObject([
    { type: "bar_thin" },
    { startEnding: "1" },
    { startEnding: "2", endEnding: true },
  ]);
});

test("texts and spaces stand between the lines around them", () => {
  const { tune } = parseMusic(
    "V:1\na\nV:2\nb\nT:Trio\n%%vskip 20\nV:1\nc\nV:2\nd\n%%text End\n",
    "X:1\nT:March\nK:C\n",
  );
  // A text is placed by the number of lines the current voice has so far: one for Trio, two for
  // End. The space goes to whatever line comes next.
  expect(tune.lines).toMatchObject([
    { staff: [{}, {}] },
    { subtitle: { text: "Trio" } },
    { staff: [{}, {}], vskip: 20 },
    { text: { text: "End" } },
  ]);
});

// The measures are a 1, b 2, the rest 3 and 4, d 5, e 6, then f 20 to b 23. A bar line carries the
// number of the measure behind it. With 2, number 4 is missing because it falls inside `Z2`; with
// 0, only line starts are numbered, except the first.
test.each([
  [0, [undefined, 3, 20], []],
  [2, [undefined, undefined, 20], [2, 6, 22]],
  [3, [undefined, 3, undefined], [6, 21]],
])("bar numbers every %d measures", (every, lineNumbers, barNumbers) => {
  const music = "a|b|\n[K:G]Z2|d|e|]\n%%setbarnb 20\nf|g|a|b|";
  const { tune, bars } = parseMusic(music, `X:1\n%%barnumbers ${every}\nK:C\n`);
  expect(tune.lines.filter(isMusicLine).map((line) => line.staff[0]?.barNumber)).toEqual(lineNumbers);
  expect(bars.flatMap((bar) => bar.barNumber ?? [])).toEqual(barNumbers);
});

test("lines can be set by a number of measures", () => {
  const music = "|:a|b|c|\nd:|e|\n%%text B\nf|g|";
  const { voices } = parseMusic(music, "X:1\n%%barsperstaff 2\nK:C\n");
  // The opening `|:` completes no measure, so the first line has five elements. The text cuts the
  // third line short after e and its bar line.
  expect(voices.map(([voice]) => voice?.length)).toEqual([5, 4, 2, 4]);
});

// In the second case the break waits for the bar line behind c. In the last, a `$` in voice 1 also
// splits voice 2, which has none.
test.each([
  ["ends a line inside one of the text", "", "a|$b|\nc|", ["a", "b", "c"]],
  ["waits for the bar line", "", "a|b$c|d|\ne|", ["abc", "d", "e"]],
  ["alone ends the lines when the tune says so", "I:linebreak $\n", "a|\nb|$\nc|\nd|", ["ab", "cd"]],
  ["counts for all voices", "%%score 1 2\n", "V:1\na|$b|\nV:2\nc|d|", ["ac", "bd"]],
])('a "$" %s', (_, header, music, expected) => {
  const { voices, warnings } = parseMusic(music, `X:1\n${header}K:C\n`);
  const names = (voice: Voice) =>
    voice.flatMap((element) => (isNote(element) ? element.pitches?.[0]?.name : []));
  expect(voices.map((line) => line.flatMap(names).join(""))).toEqual(expected);
  expect(warnings).toEqual([]);
});

test("staves that only rest to the end can be left out", () => {
  const music = "V:1\na\nb\nV:2\nc\nz";
  const staves = (header: string) => lines(music, header).map((line) => line.length);
  expect(staves("X:1\nK:C\n")).toEqual([2, 2]);
  // Voice 2 has its last pitch in line one, so its staff goes from line two.
  expect(staves("X:1\n%%staffnonote 0\nK:C\n")).toEqual([2, 1]);
});

// Places are counted in the clef of the staff's first voice. In the second case C would be at 12
// in its own bass clef but lands at 0. In the last, C, and c are each one step below the note of
// their middle line, so both give 5.
test.each([
  ["a voice without a clef", "V:1 clef=bass\nV:2\n", "C,|\nV:2\nC,|", [5, 5]],
  ["a voice with another clef", "V:1 clef=treble-8\nV:2 clef=bass\n", "c|\nV:2\nC|", [7, 0]],
  ["a clef that one voice changes", "V:1\nV:2\n", "C[K:clef=bass]C,|\nV:2\nCC,|", [0, 5, 0, 5]],
  ["notes written in another octave", "V:1 clef=bass\nV:2 clef=bass middle=d\n", "C,|\nV:2\nc|", [5, 5]],
])("the voices of a staff share its clef: %s", (_, fields, music, places) => {
  const { notes } = parseMusic(`V:1\n${music}`, `X:1\n%%score (1 2)\n${fields}K:C\n`);
  expect(notes.flatMap(({ pitches = [] }) => pitches.map(({ verticalPos }) => verticalPos))).toEqual(places);
});
