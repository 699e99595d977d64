// @vitest-environment happy-dom
import { expect, test } from "vitest";
import { parseOnly } from "../../parse";
import type { ParsedTune } from "../../tune-record";
import { ScoreController } from "../controller";
import type { SystemElement } from "../elements/system";
import type { EngraveOptions } from "../types";

/**
 * Parses and engraves a tune into a `div` that is not attached to the document. Options passed in
 * replace the default altogether, so a test that reads classes must ask for `add_classes` again.
 */
function draw(abc: string, options: EngraveOptions = { add_classes: true }) {
  const paper = document.createElement("div");
  const [tune] = parseOnly(`X:1\nL:1/4\n${abc}`);
  const controller = new ScoreController(paper, options);
  controller.engraveABC(tune as ParsedTune);
  const all = (selector: string) => Array.from(paper.querySelectorAll(selector));
  return { paper, tune, controller, all };
}

/**
 * Reduces a node to one word: the last word of its `data-name`, or else its first class without
 * prefix and suffix. "staff-extra clef" becomes "clef", and "ravix-beam-elem ravix-d0-125" becomes
 * "beam". A node with neither gives an empty string.
 */
const nameOf = (node: Element) =>
  (node.getAttribute("data-name") ?? node.getAttribute("class")?.replace(/^ravix-|-elem| .*/g, "") ?? "")
    .split(" ")
    .at(-1);

// The names stand in drawing order: the staff first, then the elements of the voice, then the
// marks that span them, such as beams, slurs and endings.
test.each([
  ["a scale", "CDEF|GABc|]", "staff clef note note note note bar note note note note bar"],
  ["signatures", "M:C|\nK:Eb\nC4|]", "staff clef key-signature time-signature note bar"],
  ["a beam and what lies over it", "(C/D/)E-E|", "staff clef note note note note bar beam slur tie"],
  [
    "a tuplet and an ending",
    "|:(3CDE|1F4:|2G4|]",
    "staff clef bar note note note bar note bar note bar triplet ending ending",
  ],
  ["dynamics", "!p!C!<(!DE!<)!F|", "staff clef note note note note bar dynamics dynamics"],
  ["a part and a tempo", "P:A\n[Q:1/4=120]C|", "staff clef part tempo note bar"],
])("the drawing of %s", (_, music, names) => {
  // Adds a key line unless the case has its own. Only the first line of music is looked at, and
  // only its direct children.
  const [line] = draw(music.includes("K:") ? music : `K:C\n${music}`).all(".ravix-staff-wrapper");
  expect(Array.from(line?.children ?? [], nameOf).join(" ")).toBe(names);
});

test("a voice after another on its staff draws no lines of its own, and staves are joined at the left", () => {
  const { all } = draw("%%score {(1 2) 3}\nK:C\nV:1\nc|\nV:2\nE|\nV:3\nC|]");
  const [line] = all(".ravix-staff-wrapper");
  // One row for each voice. The second has no staff or clef, as it shares those of the first; the
  // last, nameless node is the line that joins the staves.
  expect(Array.from(line?.children ?? [], nameOf)).toEqual([
    ...["staff", "brace", "clef", "note", "bar"],
    ...["note", "bar"],
    ...["staff", "clef", "note", "bar"],
    "",
  ]);
});

test.each([
  ["go through the staves of a group", "{1 2}", "", true],
  ["stop at words", "{1 2}", "w:la\n", false],
  ["stay within staves that stand alone", "1 2", "", false],
])("bar lines %s", (_, score, words, joins) => {
  const { all } = draw(`%%score ${score}\nK:C\nV:1\nc4|c4|\n${words}V:2\nC4|C4|\n`);
  // The upper voice has two bars, so the third path is the first bar of the lower voice. That bar
  // is longer than the upper one when it reaches up to the staff above.
  const [upper = 0, , lower = 0] = all("[data-name=bar] path").map((line) => {
    // The path begins "M left start L left end", so the second and fourth numbers are its two
    // heights. Their order may be either, hence the absolute difference.
    const [, top = 0, , bottom = 0] = (line.getAttribute("d")?.match(/-?[\d.]+/g) ?? []).map(Number);
    return Math.abs(top - bottom);
  });
  expect(lower > upper).toBe(joins);
});

test.each([
  ["has the bar lines of a voice that plays", "C4|D4|E4|", "rest bar 2 rest bar 3 rest bar"],
  ["is one sign where all voices rest", "Z3|", "rest bar"],
])("a rest of several measures %s", (_, other, names) => {
  // Numbering each bar makes the count of measures visible: the names below show "2" and "3" where
  // a new measure begins.
  const { all } = draw(`M:4/4\n%%barnumbers 1\nK:C\nV:1\nZ3|\nV:2\n${other}\n`);
  // Only the first voice, the one with the long rest, is compared.
  const drawn = all(".ravix-v0:is([data-name=rest], [data-name=bar], [data-name=bar-number])");
  expect(
    drawn.map((node) => (nameOf(node) === "bar-number" ? node.textContent : nameOf(node))).join(" "),
  ).toBe(names);
});

/** Where strokes join the words of a line, counted in notes: 0.5 is half-way from the first to the second. */
function wordLinks(system: SystemElement | undefined, strokes: string): string[] {
  const notes = (system?.voices[0]?.children ?? []).filter(({ type }) => type === "note");
  const centers = notes.map(({ x, w }) => x + w / 2);
  const place = (x: number) => {
    // Finds the first note centre at or behind x and measures between it and the one before. With
    // centres 100, 150 and 200, x 175 gives 1.5. An x behind the last centre isn't found; the
    // minimum of 1 then extends the first gap, which is how 3.1 can come out for four notes.
    const next = Math.max(
      1,
      centers.findIndex((center) => center >= x),
    );
    const [left = 0, right = 1] = centers.slice(next - 1);
    return next - 1 + (x - left) / (right - left);
  };
  return Array.from(strokes.matchAll(/M([\d.]+) [\d.]+H([\d.]+)/g), ([, from, to]) => {
    const [start, end] = [Number(from), Number(to)];
    // Strokes shorter than 10 count as hyphens and are told by their middle; longer ones are
    // lines, told by the notes nearest to their ends.
    if (end - start < 10) return place((start + end) / 2).toFixed(1);
    return `${Math.round(place(start))} to ${Math.round(place(end))}`;
  });
}

// Each string of words goes under its own line of four notes, and each inner list holds the
// strokes expected in that line.
test.each([
  ["a hyphen between syllables", ["a- b- c"], [["0.5", "1.5"]]],
  ["several hyphens in a wide gap", ["a- - - b", "c"], [["0.5", "1.5", "2.5"], []]],
  ["a hyphen at the end of the line", ["* * * a-", "b"], [["3.1"], []]],
  ["a line to the last note that holds a syllable", ["a_ b__"], [["0 to 1", "2 to 3"]]],
  ["a line on both sides of the line's end", ["* * a_", "_ b"], [["2 to 3"], ["0 to 0"]]],
  ["nothing between words", ["a b c d"], [[]]],
])("words are joined by %s", (_, words, links) => {
  const music = words.map((line) => `CDEF|\nw:${line}\n`).join("");
  // The fixed staff width settles the gaps between notes, on which the number of hyphens depends.
  const { controller, all } = draw(`K:C\n${music}`, { staffwidth: 450, add_classes: true });
  const found = all(".ravix-staff-wrapper").map((line, index) =>
    wordLinks(controller.staffgroups[index], line.querySelector("path.ravix-lyric")?.getAttribute("d") ?? ""),
  );
  expect(found).toEqual(links);
});

test.each([
  ["in front of the music", "%%text Words\nK:C\nC|"],
  ["behind a system", "K:C\nC|\n%%text Words\nC|"],
])("a text %s keeps its distance from the staff below", (_, music) => {
  const { all } = draw(music);
  const [text] = all("text").filter(({ textContent }) => textContent === "Words");
  // The top line's path starts with "M left top", so the captured number is its upper edge. Taking
  // the last top line picks the staff below the text in both cases.
  const staff = /^M \S+ (\S+)/.exec(all(".ravix-top-line").at(-1)?.getAttribute("d") ?? "")?.[1];
  expect(Number(staff) - Number(text?.getAttribute("y"))).toBeGreaterThan(25);
});

test("class words tell length, pitches and place of a note", () => {
  const { all } = draw("%%text Words first\nK:C\n|:y C z [EG]/|x (3cde|");
  // The expected lengths are parts of a whole note: a quarter is 0.25, the halved chord 0.125, and
  // a triplet quarter 0.25 * 2 / 3, rounded to 0.167. Pitches count steps from C, so E is 2 and c
  // is 7. The triplet starts at n1 because the invisible rest before it took n0.
  expect(all("[data-name=note], [data-name=rest]").map((node) => node.getAttribute("class"))).toEqual(
    [
      // Text lines count as lines; invisible rests count as notes, spacers don't.
      ["note d0-25 p0", "m0 mm0 v0 n0"],
      ["rest d0-25", "m0 mm0 v0 n1"],
      ["note d0-125 p2 p4", "m0 mm0 v0 n2"],
      ["note d0-167 p7", "m1 mm1 v0 n1"],
      ["note d0-167 p8", "m1 mm1 v0 n2"],
      ["note d0-167 p9", "m1 mm1 v0 n3"],
    ].map(([kind, place]) => `${kind} l1 ${place}`.replace(/(^| )/g, "$1ravix-")),
  );
});

// The opening repeat sign comes before any note and must not count as the end of a measure, so the
// first beam is still in measure 0.
test("a beam carries the measure of its notes, also behind an opening repeat", () => {
  const { all } = draw("K:C\n|:C/D/|E/F/:|");
  expect(all(".ravix-beam-elem").map(({ classList }) => /ravix-m\d/.exec(classList.value)?.[0])).toEqual([
    "ravix-m0",
    "ravix-m1",
  ]);
});

test("without the class scheme only the fixed classes are written", () => {
  // The empty options switch the class scheme off, and the low A brings in a ledger line, so its
  // class is covered too.
  const { all } = draw("K:C\nA,|]", {});
  const classes = all("[class]").flatMap((node) => node.getAttribute("class")?.split(" ") ?? []);
  expect(new Set(classes.filter((name) => name !== ""))).toEqual(
    new Set(["ravix-top-line", "ravix-stem", "ravix-notehead", "ravix-ledger"]),
  );
});

test("every drawn element leads back to its place in the text, and a head to its spelling", () => {
  const { tune, controller, all } = draw("K:C\n^C [Ec'] ^/F|");
  const [system] = controller.staffgroups;
  const notes = system?.voices[0]?.children.filter(({ type }) => type === "note") ?? [];
  // Positions count from the start of the whole text, including what `draw` puts in front: 4
  // characters for X, 6 for L and 4 for K place the first note at 14.
  expect(notes.map(({ abcelem }) => abcelem.startChar)).toEqual([14, 17, 23]);
  // Compares by identity: the tune must return the very element that was engraved, not an equal
  // one.
  expect(notes.every(({ abcelem }) => tune?.getElementFromChar(abcelem.startChar ?? 0) === abcelem)).toBe(
    true,
  );
  expect(notes.every((note) => "abselem" in note.abcelem && note.abcelem.abselem === note)).toBe(true);
  // Heads must point to the drawn nodes themselves and come in the same order as in the drawing.
  expect(notes.flatMap(({ heads }) => heads.map((head) => head.graphelem))).toEqual(all(".ravix-notehead"));
  const names = all(".ravix-notehead").map((head) => head.getAttribute("data-name"));
  // The last note, with its quarter-tone sign, is expected under the name of its glyph and not
  // under a spelling.
  expect(names).toEqual(["^C", "E", "c'", "noteheads.quarter"]);
});

// Each pair holds the title and the label. A label of its own changes just the attribute, while an
// empty one leaves out both.
test.each<[string, EngraveOptions, (string | null)[]]>([
  ["its tune's title", {}, ['Sheet Music for "Air"', 'Sheet Music for "Air"']],
  ["a label of its own", { ariaLabel: "Score" }, ['Sheet Music for "Air"', "Score"]],
  ["nothing", { ariaLabel: "" }, [null, null]],
])("the drawing is labelled with %s", (_, options, labels) => {
  const [svg] = draw("T:Air\nK:C\nC|]", options).all("svg");
  expect([svg?.querySelector("title")?.textContent ?? null, svg?.getAttribute("aria-label")]).toEqual(labels);
});

test("a scaled drawing keeps its units and fills the width that was asked for", () => {
  const { paper, all } = draw("K:C\nCDEF|GABc|\nCDEF|]", { scale: 0.5, staffwidth: 400 });
  const [svg] = all("svg");
  // The SVG's width stays in unscaled units while its parent takes the scaled size, so at scale
  // 0.5 the style is exactly half the attribute.
  expect(paper.style.width).toBe(`${Number(svg?.getAttribute("width")) / 2}px`);
  // The requested 400 applies to the scaled staff; padding at the sides brings the whole to about
  // 430, or some 860 units inside the SVG.
  expect(Math.abs(Number.parseFloat(paper.style.width) - 430)).toBeLessThan(3);
});
