/*
 * Engraves short pieces of abc music and compares a condensed picture of the result with the
 * expected one: marks as strings, signs as names, stems as directions, heads and accidentals as
 * column numbers. Most tests go through `engrave`, which gives the systems, the first voice and
 * the parsed tune. Two build their lines with a `NotationBuilder` of their own, to control what
 * the builder has seen or where a line is cut. Tests of line breaks expect one list for each
 * system, so a mark that goes on shows up as a piece in each of them.
 */
import { expect, test } from "vitest";
import { isMusicLine, isNote } from "../../elements";
import { connectLines } from "../../line-wrap/connect-lines";
import type { SystemElement, VoiceColumn } from "../elements/system";
import { NotationBuilder } from "./builder";
import { engrave, measurerOf, notesOf, piecesOf } from "./fixtures";

/** The marks of a voice in short: kind, and the pitches or bars that it holds on to. */
function marksOf(voice: VoiceColumn | undefined): string[] {
  // A missing or numeric anchor becomes "…", which means that the mark is open on that side. An
  // anchor without a name, or one named "bar", becomes "x". A tie from c into the next line reads
  // "Tie c …".
  const end = (anchor: object | number | undefined) =>
    typeof anchor !== "object" ? "…" : "name" in anchor && anchor.name !== "bar" ? String(anchor.name) : "x";
  return (voice?.otherchildren ?? []).flatMap((mark) =>
    mark !== "bar" && "anchor1" in mark
      ? [`${mark.type.replace(/Elem$/, "")} ${end(mark.anchor1)} ${end(mark.anchor2)}`]
      : [],
  );
}

const firstVoices = (systems: SystemElement[]) => systems.map(({ voices }) => marksOf(voices[0]));

// Each row has the music and the marks of the first voice, line by line. In the two rows with
// played rhythm, 397/50 and 3/50 add up to 8, so the short note lasts only 0.06 of a unit beside
// the line break. Its tie is expected on neither line.
test.each([
  ["a tie", "c4 c4-|\nc8|", [["Tie c …"], ["Tie … c"]]],
  ["a tie to another pitch", "c4 c4-|\nd8|", [["Tie c …"], []]],
  ["a tie of one chord member", "[CE]4-|\nE8|", [["Tie C …", "Tie E …"], ["Tie … E"]]],
  ["a slur", "(c8|\nd8|\ne8)|", [["Tie c …"], ["Tie … …"], ["Tie … e"]]],
  ["a slur that never ends", "(c8|\nd8|\ne8|", [["Tie c …"], [], []]],
  ["a hairpin", "!<(!c8|\nd4 !<)!e4|", [["Crescendo x …"], ["Crescendo … x"]]],
  ["a hairpin that never ends", "!<(!c8|\nd8|", [["Crescendo x …"], []]],
  ["a trill", "!trill(!c8|\nd4 !trill)!e4|", [["Trill scripts.trill …"], ["Trill … x"]]],
  ["a glissando", "!~(!c8|\n!~)!d8|", [["Glissando x …"], ["Glissando … x"]]],
  ["a note that begins a moment early", "V:1 rhythm=played\nc397/50d3/50-|\nd8|", [[], []]],
  ["a note that ends a moment late", "V:1 rhythm=played\nc8-|\nc3/50d397/50|", [[], []]],
  ["an ending", "c8|1c8|\nc8:|2c8|]", [["Ending x …"], ["Ending … x", "Ending x x"]]],
])("%s over a line break", (_, music, marks) => {
  expect(firstVoices(engrave(music).systems)).toEqual(marks);
});

test.each([
  ["a tie", "c8-|\nc8|", ["Tie … c"]],
  ["a tie that another note doesn't answer", "c8-|\nd8|", []],
  ["a slur", "(c8|\nd4 e4)|", ["Tie … e"]],
])("%s that comes from a page of its own", (_, music, marks) => {
  const { tune } = engrave(music);
  const line = tune.lines.filter(isMusicLine)[1];
  // This builder never sees the first line. What it draws at the left edge can only come from what
  // the staff record says about its start.
  const page = new NotationBuilder(measurerOf(tune), 0, {}).createABCLine(line?.staff ?? []);
  expect(marksOf(page.voices[0])).toEqual(marks);
});

test("a tie leads into each ending", () => {
  // The c in front of the first ending is tied to both endings. The second one gets a piece that
  // is open on the left, and the tie from d stays open on the right.
  const { voice } = engrave("c8-|1c4 d4-:|2c8|]");
  const ties = marksOf(voice).filter((mark) => mark.startsWith("Tie"));
  expect(ties).toEqual(["Tie c c", "Tie d …", "Tie … c"]);
});

test("a tuplet cut by a line break keeps its factor, and its bracket on the first line", () => {
  const { tune } = engrave("(3c2d2e2 f2|");
  const staff = tune.lines.filter(isMusicLine)[0]?.staff[0];
  if (!staff) throw new Error("The tune has no staff");
  // The first cut holds c and d, the second e and f, so the tuplet's last note begins the second
  // line.
  const lines = [0, 2].map((start) => ({
    staff: [{ ...staff, voices: staff.voices.map((voice) => voice.slice(start, start + 2)) }],
  }));
  const builder = new NotationBuilder(measurerOf(tune), 0, {});
  const systems = connectLines(lines)
    .filter(isMusicLine)
    .map((line) => builder.createABCLine(line.staff));
  expect(firstVoices(systems)).toEqual([["Triplet c d"], []]);
  // Times 24, a plain quarter is 6 and one in a triplet is 4. The e has to come out as 4 on the
  // second line, and the f behind it as 6 again.
  const durations = systems.map(({ voices }) => notesOf(voices[0]).map(({ duration }) => duration * 24));
  expect(durations).toEqual([
    [4, 4],
    [4, 6],
  ]);
});

test("a short open tie ends at the next note", () => {
  const { voice } = engrave("c2-d2 e2-z2|");
  const curves = voice.otherchildren.filter((mark) => mark !== "bar" && mark.type === "TieElem");
  // Neither tie finds its pitch again. The limit is the d for the first and the rest for the
  // second, since `notesOf` counts rests too.
  expect(curves).toMatchObject([{ endLimitX: notesOf(voice)[1] }, { endLimitX: notesOf(voice)[3] }]);
});

test("two voices on a staff keep their stems apart in the measures that both have", () => {
  const { systems } = engrave("c4 E4|c4 c4 & E4 E4|c4 E4|\nc4 E4|\n");
  const stems = systems.map(({ voices }) =>
    voices.map((voice) =>
      notesOf(voice)
        .map(({ heads }) => heads[0]?.stemDir ?? "-")
        .join(" "),
    ),
  );
  // Alone, c points down and E up. In the second measure both notes of the upper voice point up
  // and those of the lower one down. A "-" is an element without a stem, here one for each stretch
  // in which the second voice is silent.
  expect(stems).toEqual([
    ["down up up up down up", "- down down -"],
    ["down up", "-"],
  ]);
});

test("a bar line keeps no room beside it for the label of an ending", () => {
  const bars = engrave("c8|1c8:|\\\n[2c8|]").voice.children.filter(({ type }) => type === "bar");
  // The third is "[2", which only carries a label. Its 0 keeps it from pushing the notes away from
  // the bar line in front of it.
  expect(bars.map(({ minspacing }) => minspacing)).toEqual([10, 10, 0, 10]);
});

test("pipe music has its stems down, and no slurs from its grace notes", () => {
  const { voice } = engrave("K:HP\n{g}A2 {gd}A2 e4|");
  expect(notesOf(voice).map(({ heads }) => heads[0]?.stemDir)).toEqual(["down", "down", "down"]);
  expect(marksOf(voice)).toEqual([]);
});

test("a new key is shown where its signs are new", () => {
  const { voice } = engrave("K:D\nd8|[K:Bm]d8|[K:G]d8|[K:Em]d8|");
  const signs = voice.children.map(({ type }) => (type.endsWith("key-signature") ? "#" : type.charAt(0)));
  // The "s" is the clef, whose type begins with "staff-extra". D and B minor share two sharps, G
  // and E minor one, so a "#" stands only at D and at G.
  expect(signs.join("")).toBe("s#nbnb#nbnb");
});

const signsOf = (voice: VoiceColumn | undefined) =>
  voice?.children.map(({ type, children: [piece] }) => {
    // Judged by the first piece alone: a glyph scaled below 1 marks a clef change inside a line or
    // at its end.
    const isSmall = piece?.type === "symbol" && piece.scalex < 1;
    return (isSmall ? "small " : "") + type.replace("staff-extra ", "").replace("-signature", "");
  });

test.each([
  ["what the next line begins with", "c8|\nM:3/4\nK:D clef=bass\nD,6|"],
  ["what its own end says, and the next line again", "c8|[M:3/4][K:D clef=bass]\nD,6|"],
  ["the same where the lines are broken anew", "%%barsperstaff 1\nc8|[M:3/4][K:D clef=bass]D,6|"],
])("a line announces %s", (_, music) => {
  // All three ways of writing the change must give the same picture. The small clef goes in front
  // of the bar line, key and meter behind it, and the next line repeats them in full.
  expect(engrave(music).systems.map(({ voices }) => signsOf(voices[0]))).toEqual([
    ["clef", "note", "small clef", "bar", "key", "time"],
    ["clef", "key", "time", "note", "bar"],
  ]);
});

test("a line doesn't announce what another voice of its staff has brought", () => {
  const { systems } = engrave("%%score (1 2)\nV:1\nc8|[K:G clef=bass]C,8|\nC,8|\nV:2\nC8|[K:G]C,8|\nC,8|");
  // The second voice never has the bass clef itself, but its staff does. An announced clef would
  // stand between note and bar, and a key behind the bar, so either would change these last two.
  expect(systems[0]?.voices.map((voice) => signsOf(voice)?.slice(-2))).toEqual([
    ["note", "bar"],
    ["note", "bar"],
  ]);
});

test("a voice that ends before its line announces nothing", () => {
  const { systems } = engrave("%%score (1 2)\nV:1\nc4|\nc8|\nV:2\nC4[K:clef=bass]A,4|\nc8|");
  // The first voice stops after 4 of 8 units. The second reaches the end and announces the return
  // to the treble clef there.
  expect(systems[0]?.voices.map(signsOf)).toEqual([
    ["clef", "note", "bar"],
    ["note", "small clef", "note", "small clef", "bar"],
  ]);
});

test("signs inside a line stand in reading order, and a clef in front of the bar line", () => {
  const { voice } = engrave("c8|[M:3/4][K:D clef=bass]D,6|");
  expect(signsOf(voice)).toEqual(["clef", "note", "small clef", "bar", "key", "time", "note", "bar"]);
});

test("drums have no key signature", () => {
  const { systems } = engrave("K:D clef=perc\nc8|[K:A]c8|\nK:F\nc8|");
  expect(systems.map(({ voices }) => signsOf(voices[0]))).toEqual([
    ["clef", "note", "bar", "note", "bar"],
    ["clef", "note", "bar"],
  ]);
});

test("a final bar line closes the staves of all voices", () => {
  const { systems } = engrave("V:1\nc8|\nV:2\nc8|]");
  const lines = systems[0]?.voices.map(({ children }) =>
    piecesOf(children.at(-1)).map(({ linewidth }) => linewidth),
  );
  // A thin line and a thick one in both voices, although the first is written with a plain bar
  // line.
  expect(lines).toEqual([
    [0.6, 4],
    [0.6, 4],
  ]);
});

test("a new key that two voices of a staff share is drawn once", () => {
  const { systems } = engrave("c4&E4|[K:D]d4&F4|");
  const signs = systems[0]?.voices.map(({ children }) =>
    children.filter(({ type, invisible }) => type.endsWith("key-signature") && !invisible),
  );
  expect(signs?.map(({ length }) => length)).toEqual([1, 0]);
});

test("grace notes stay on their side of the bar line, and sound at their note", () => {
  const { voice, tune } = engrave("d8{cd}|{e}c8{g}|:{f}c8|");
  const heads = voice.children.slice(1).map(({ type, extra }) => {
    const graces = extra.flatMap(({ c, name }) => (c?.startsWith("noteheads") ? name : []));
    return [type, ...graces].join(" ");
  });
  // Grace notes in front of a bar line hang on a rest of their own, so that they are drawn before
  // it.
  expect(heads).toEqual(["note", "rest c d", "bar", "note e", "rest g", "bar", "note f", "bar"]);
  const notes = tune.lines.filter(isMusicLine).flatMap(({ staff }) => staff[0]?.voices[0] ?? []);
  const sounding = notes
    .filter(isNote)
    .map(({ gracenotes = [] }) => gracenotes.map(({ name }) => name).join(""));
  // In the parsed music the same grace notes belong to the next note: c and d from before the bar
  // line join the e behind it.
  expect(sounding).toEqual(["", "cde", "gf"]);
});

test("a beam gives all its notes one direction, and the voice its own back", () => {
  const { voice } = engrave("Cc'2 z2|CBcd C2 c2|");
  // Inside the beam, c and d point up with the low C. The c2 after it points down again, so the
  // beam's direction has not stuck to the voice.
  expect(notesOf(voice).map(({ heads }) => heads[0]?.stemDir)).toEqual([
    "up",
    "down",
    undefined,
    "up",
    "up",
    "up",
    "up",
    "up",
    "down",
  ]);
});

test("notes shown ahead of their line leave no trace on it", () => {
  const { systems } = engrave("c4 c4-|\nc4- (c4|\nd8)|]", { hint_measures: true });
  const hints = notesOf(systems[0]?.voices[0]).map(({ hint }) => Boolean(hint));
  expect(hints).toEqual([false, false, true, true]);
  // The hinted notes do take part in ties and slurs on the first line. The second line still
  // begins with its own tie from the left, which it would lack if the hints had used it up.
  expect(firstVoices(systems)).toEqual([
    ["Tie c c", "Tie c c", "Tie c …"],
    ["Tie … c", "Tie c c", "Tie c d"],
    ["Tie … d"],
  ]);
});

test.each([
  ["a third has one column", "c2 & A2|", [0, 0]],
  ["a second has two", "c2 & B2|", [0, 1]],
  ["a unison shares its head", "c2 & c2|", [0, 0]],
  ["a unison with another head does not", "c2 & c4|", [0, 1]],
  ["of a unison the dotted one comes last", "c3 & c2|", [1, 0]],
  ["a lower voice over the upper one stands apart", "c2 & e2|", [0, 1]],
  ["a third voice makes way for both", "c2 & e2 & d2|", [0, 1, 2]],
  ["a third voice stays where it has room", "c2 & c4 & C2|", [0, 1, 0]],
  ["a whole note has no stem to share", "e4 & c2 & C8|", [0, 0, 0]],
  ["a whole note stays though the second voice steps aside", "e4 & e2 & C8|", [0, 1, 0]],
])("notes of several voices: %s", (_, music, columns) => {
  const heads = engrave(music).systems[0]?.voices.map((voice) => notesOf(voice)[0]?.heads[0]);
  // A head's shift divided by 12 and rounded gives its column: 0 stays in place, 1 is one head
  // further right.
  expect(heads?.map((head) => Math.round((head?.dx ?? 0) / 12))).toEqual(columns);
});

test.each([
  ["side by side", "^e2 & ^c2|", [-1, -2]],
  ["in one column, far apart", "^e2 & ^C2|", [-1, -1]],
  ["as one in unison", "^e2 & ^e2|", [-1, -1]],
  ["at their own heads where they differ", "^e2 & =e2|", [-1, 1]],
])("accidentals of two voices stand %s", (_, music, columns) => {
  const signs = engrave(music).systems[0]?.voices.map((voice) => notesOf(voice)[0]?.extra[0]) ?? [];
  // Here 10 is the width of a column, and negative numbers lie to the left. "-1, -2" puts the
  // second voice's accidental outside the first one's.
  expect(signs.map((sign) => Math.round((sign?.dx ?? 0) / 10))).toEqual(columns);
});
