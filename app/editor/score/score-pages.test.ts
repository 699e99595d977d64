/*
 * Checks how a tune's lines are shared out into pages by cost, how a page is copied into a tune of
 * its own, and which page is shown after an edit. The paging cases use staves built by hand so
 * that their costs are exact, while the others parse ABC text with buildABCModel. The last tests
 * work on shared state, scorePagingState and documentState, so each sets the page index itself
 * before it looks at the outcome.
 */
import { expect, test } from "vitest";
import { buildABCModel } from "../model/from-abc/build-abc-model";
import { isMusicLine, type MusicLine, type ParsedLine, type StaffRecord } from "../notation/elements";
import type { ParsedTune } from "../notation/tune-record";
import type { Writer } from "../state/code-editor";
import { documentState } from "../state/document";
import { buildScorePages, copyScorePage, measureWordSize, scoreStaffCost } from "./score-pages";
import { followChangedPlace, prepareScorePages, scorePagingState } from "./shown-pages";

/** A staff of single notes, which cost 2 each; an odd cost ends with a rest. */
function staffOf(cost: number): StaffRecord {
  // A note costs 1 for itself and 1 for its pitch, a rest 1 alone. So a cost of 5 gives two notes
  // and a rest.
  const note = { el_type: "note", duration: 1, pitches: [{ pitch: 0, name: "C", verticalPos: 0 }] } as const;
  const rest = { el_type: "note", duration: 1, rest: { type: "rest" } } as const;
  const music = [...Array(Math.floor(cost / 2)).fill(note), ...Array(cost % 2).fill(rest)];
  const clef = { type: "treble", verticalPos: 0 };
  return { clef, key: { root: "C", acc: "", mode: "", accidentals: [] }, voices: [music] };
}

/**
 * Each argument is one staff of the same line, not a line of its own.
 */
const lineOf = (...costs: number[]): MusicLine => ({ staff: costs.map(staffOf) });
const title: ParsedLine = { subtitle: { text: "Trio", startChar: 0, endChar: 0 } };

// An empty list of pages means one whole drawing: 900 + 900 is exactly 1800 and not above it. In
// the second case the total is 1900; 400 + 500 fill a page of 900 with their title, and the next
// title waits for the 500 behind it. In the third, two staves of 400 make 800, and a third would
// make 1200, so the group closes before it.
test.each<[string, ParsedLine[], { cost: number; lines: number; staffIndices?: number[] }[]]>([
  ["up to a cost of 1800 the score is one drawing", [lineOf(900), lineOf(900)], []],
  [
    "above it, whole lines fill the pages, and a heading goes with its music",
    [title, lineOf(400), lineOf(500), title, lineOf(500), lineOf(500)],
    [
      { cost: 900, lines: 3 },
      { cost: 500, lines: 2 },
      { cost: 500, lines: 1 },
    ],
  ],
  [
    "a line that is too heavy is shared out by its staves",
    [lineOf(100), lineOf(400, 400, 400, 400, 400)],
    [
      { cost: 100, lines: 1 },
      { cost: 800, lines: 1, staffIndices: [0, 1] },
      { cost: 800, lines: 1, staffIndices: [2, 3] },
      { cost: 400, lines: 1, staffIndices: [4] },
    ],
  ],
  ["a heavy staff has a page of its own", [lineOf(5001)], [{ cost: 5001, lines: 1, staffIndices: [0] }]],
])("%s", (_, lines, pages) => {
  const built = buildScorePages(lines);
  expect(built.map((page) => ({ ...page, lines: page.lines.length }))).toEqual(pages);
  const staves = built.flatMap((page) => page.lines.filter(isMusicLine).flatMap((line) => line.staff));
  // No staff may be lost, doubled or moved. Only a partial match is asked for, since a split line
  // adds title, brace and bracket to its staves.
  if (pages.length > 0) expect(staves).toMatchObject(lines.filter(isMusicLine).flatMap((line) => line.staff));
});

test("a bracket that goes on over several pages holds the staves of each, but not a single one", () => {
  // Five staves of 400 come to 2000 and part into groups of two, two and one. The middle group has
  // only "continue" marks, so its ends have to be made from the places on the page.
  const marks = ["start", "continue", "continue", "continue", "end"] as const;
  const staff = marks.map((bracket) => ({ ...staffOf(400), bracket }));
  const pages = buildScorePages([{ staff }]).map(({ lines }) => lines.filter(isMusicLine)[0]?.staff);
  expect(pages.map((staves) => staves?.map(({ bracket }) => bracket))).toEqual([
    ["start", "end"],
    ["start", "end"],
    [undefined],
  ]);
});

test("chords and grace notes make a staff costlier, bar lines and signs don't", () => {
  const [line] = buildABCModel('X:1\nK:C\n{ab}c [CEG] z | "Am"d |\n').ast?.lines.filter(isMusicLine) ?? [];
  // The grace notes and c cost 4, the chord 1 + 3, the rest 1 and the last note 2; the chord name
  // adds nothing.
  expect(line?.staff.map(scoreStaffCost)).toEqual([4 + 4 + 1 + 2]);
});

test("the fullest line that stays whole decides how large the words are", () => {
  const wordsOf = (count: number) => `cdef gabc'|\nw:${"la ".repeat(count)}\n`;
  const { ast } = buildABCModel(`X:1\nK:C\n${[1, 2, 3, 4, 5, 6, 7, 8].map(wordsOf).join("")}`);
  const size = measureWordSize(ast?.lines ?? [], (line) => {
    const count = line.staff[0]?.voices[0]?.filter((element) => "lyric" in element).length ?? 0;
    const system = { staffs: [], voices: [], w: 0, wordSize: count === 5 ? 0.8 : 1 };
    return { ...ast, engraver: { staffgroups: Array(count > 5 ? 2 : 1).fill(system) } } as ParsedTune;
  });
  expect(size).toBe(0.8);
});

/**
 * A text line has 16 notes and costs 32, so 28 of them (896) fit on a page. The 80 lines cost 2560
 * and make pages of 28, 28 and 24.
 */
const longTune = `X:1\nT:Reel\nK:C\n${"cdef gabc'|cdef gabc'|\n".repeat(80)}`;

test("a page is a tune of its own, which may be drawn without touching the model", () => {
  const { ast } = buildABCModel(longTune);
  if (!ast) throw new Error("The tune has no notes");
  const [, second] = buildScorePages(ast.lines);
  if (!second) throw new Error("The tune has no pages");
  const page = copyScorePage(ast, second);
  expect(page.lines).toEqual(second.lines);
  // The query is a function, which structuredClone would refuse; it has to be carried over and
  // still answer on the copy.
  expect(page.getMeterFraction()).toEqual({ num: 4, den: 4 });
  page.formatting.scale = 3;
  page.lines.length = 0;
  expect(ast.formatting.scale).toBeUndefined();
  expect(second.lines.length).toBeGreaterThan(0);
});

test("a repeat between two pages opens on the second one", () => {
  // Every text line now ends with a double repeat, so wherever the page ends, one sign has to be
  // parted into two.
  const { ast } = buildABCModel(longTune.replaceAll("|\n", "::\n"));
  const [first, second] = buildScorePages(ast?.lines ?? []).map(({ lines }) =>
    lines.filter(isMusicLine).flatMap(({ staff }) => staff[0]?.voices[0] ?? []),
  );
  expect([first?.at(-1), second?.[0]]).toMatchObject([
    { type: "bar_right_repeat" },
    { type: "bar_left_repeat" },
  ]);
});

/** The place in the text where the second page of three begins. */
function secondPage(): number {
  const { pages, byStart } = prepareScorePages(buildABCModel(longTune));
  expect(pages.length).toBe(3);
  // Pages count from 0 here. The call also prepares the unedited tune, which the tests below need
  // before they change it.
  return [...byStart].find(([, page]) => page === 1)?.[0] ?? 0;
}

/**
 * What stands between the start of the first page's last note and the second page. Its replacement
 * "b-|\nb" is as long up to the line break, so the second page still begins at the same place.
 */
const LAST_NOTE = "c'|\n";

test.each<[string, (text: string, place: number) => string, number, Writer?]>([
  ["turns to a note that is typed elsewhere", (text) => `${text}c`, 3],
  ["turns to the first page when the title is typed", (text) => text.replace("Reel", "Jig"), 1],
  ["stays when the editor writes a tempo", (text) => text.replace("K:", "Q:1/4=90\nK:"), 2, "edit"],
  ["stays when all is transposed", (text) => text.replace(/[c-g]/g, "A"), 2, "edit"],
  [
    "stays when its first line gets a key",
    (text, place) => `${text.slice(0, place)}[K:D]${text.slice(place)}`,
    2,
  ],
  [
    "stays when its first note changes with one that is tied to it",
    (text, place) => `${text.slice(0, place - LAST_NOTE.length)}b-|\nb${text.slice(place + 1)}`,
    2,
    "edit",
  ],
])("the second page %s", (_, edit, page, writer = "user") => {
  const text = edit(longTune, secondPage());
  scorePagingState.index = 1;
  // The change replaces the whole text, so it doesn't tell by itself where the two texts differ.
  followChangedPlace({ changes: [{ from: 0, to: longTune.length, removed: longTune, text }], writer });
  expect(prepareScorePages(buildABCModel(text)).index + 1).toBe(page);
});

test("a very long text can give way to another one", () => {
  const [removed = "", text = ""] = ["a\n", "b\n"].map((line) => line.repeat(150_000));
  // Both texts have 300,000 characters and share nothing but their line breaks.
  const changes = [{ from: 0, to: removed.length, removed, text }];
  expect(() => followChangedPlace({ changes, writer: "user" })).not.toThrow();
});

test("another document opens with its first page, whether or not its text is the same", () => {
  secondPage();
  const same = buildABCModel(longTune);
  // The same text in a new model, the same model once more, and another text. Each round sets a
  // new openDocument object with equal contents, so it is the object that counts, and the index of
  // 1 shows that it is really set back.
  for (const model of [same, same, buildABCModel(`${longTune}c`)]) {
    scorePagingState.index = 1;
    documentState.openDocument = { libraryId: undefined, saved: undefined };
    expect(prepareScorePages(model).index).toBe(0);
  }
});
