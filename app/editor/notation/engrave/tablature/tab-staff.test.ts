// @vitest-environment happy-dom
import { expect, test } from "vitest";
import { isMusicLine } from "../../elements";
import { RAVIX } from "../../page/ravix";
import type { ParsedTune } from "../../tune-record";
import { SystemElement } from "../elements/system";
import type { StringTab } from "./string-tab";
import type { TabDescriptor, TabParams } from "./tab-types";

const GUITAR: TabParams = { instrument: "guitar" };

/**
 * Each entry of `tablature` belongs to the staff at the same place in the tune. `music` goes on
 * from the header, so it has to bring the `K:` line.
 */
function render(music: string, ...tablature: TabParams[]): ParsedTune {
  const [tune] = RAVIX.renderAbc(document.createElement("div"), `X:1\nL:1/4\n${music}`, { tablature });
  if (!tune) throw new Error("The text holds no tune");
  return tune;
}

function systemsOf(tune: ParsedTune): SystemElement[] {
  return tune.lines.flatMap((line) =>
    isMusicLine(line) && line.staffGroup instanceof SystemElement ? [line.staffGroup] : [],
  );
}

/** Numbers of each tablature voice, one word for each note. */
function fretsOf(system: SystemElement | undefined): string[] {
  // A rest or the end of a tie adds no word, and grace notes share the word of their note: "{d}e-
  // e z" reads "3+0".
  const voices = system?.voices.filter(({ staff }) => staff?.isTabStaff) ?? [];
  return voices.map(({ children }) =>
    children
      .filter(({ type }) => type === "tabNumber")
      .map((note) => note.children.map((piece) => ("c" in piece ? piece.c : "")).join("+"))
      .join(" "),
  );
}

const TWO_STAVES = "V:1\nV:2\nK:C\nV:1\nC D|\nV:2\nE F|";
/**
 * "F" and "D" meet on the D string with frets 3 and 0. The lower one moves to the next string and
 * becomes 5, while the "d" of both voices stays one note on fret 3.
 */
const SHARED_STAFF = "%%score (1 2) 3\nV:1\nV:2\nV:3\nK:C\nV:1\nF d e|\nV:2\nD d c|\nV:3\nE F G|";
/**
 * Both voices have to begin in G: "F" is 4 and then 3, "F," is 2 and then 1. A key carried over
 * from the end of the first voice would turn that 2 into 1.
 */
const NEW_KEY = "%%score (1 2)\nV:1\nV:2\nK:G\nV:1\nF|[K:C]F|\nV:2\nF,|[K:C]F,|";
const EIGHT_ABOVE = "K:C clef=treble+8\nC|[K:clef=treble]C|";
const BAND = "V:1\nV:2 clef=perc\nV:3\nK:C\nV:1\nC|\nV:2\nF|\nV:3\nD|";

// M is a music staff and T a tablature staff, in the order of the system. The last column has one
// text for each tablature voice.
test.each([
  ["one staff", "K:C\n[CEG] {d}e- e z|", [GUITAR], "MT", ["3+2+0 3+0"]],
  ["two staves", TWO_STAVES, [GUITAR, GUITAR], "MTMT", ["3 0", "2 3"]],
  ["the second staff alone", TWO_STAVES, [{ instrument: "" }, GUITAR], "MMT", ["2 3"]],
  ["two voices on one staff", "K:C\nc d & C D|", [GUITAR], "MT", ["1 3", "3 0"]],
  ["two voices with a change of key", NEW_KEY, [GUITAR], "MT", ["4 3", "2 1"]],
  ["an overlay behind a change of key", "K:G\nF|[K:C]F|F & F,|", [GUITAR], "MT", ["4 3 3", "1"]],
  // Voices that meet on a string part, and agree in unison.
  ["a shared staff", SHARED_STAFF, [GUITAR, GUITAR], "MTMT", ["3 3 0", "5 3 1", "2 3 0"]],
  ["a voice an octave higher", "K:C octave=1\nC ^F {D}E|", [GUITAR], "MT", ["1 2 3+0"]],
  ["a plain clef behind one with an octave", EIGHT_ABOVE, [GUITAR], "MT", ["1 3"]],
  ["a key of pipes", "K:HP\nF c =F|", [GUITAR], "MT", ["4 2 3"]],
  ["grace notes in front of a bar line", "K:C\nE{F}|{G}A|", [GUITAR], "MT", ["2+3 0+2"]],
  ["a band with drums", BAND, [GUITAR, GUITAR, GUITAR], "MTMMT", ["3", "0"]],
  ["percussion", "K:C clef=perc\nC D|", [GUITAR], "M", []],
])("tablature of %s", (_, music, tablature, staves, frets) => {
  const [system] = systemsOf(render(music, ...tablature));
  expect(system?.staffs.map(({ isTabStaff }) => (isTabStaff ? "T" : "M")).join("")).toBe(staves);
  expect(fretsOf(system)).toEqual(frets);
});

test.each([
  ["go up to the music", "", true],
  ["stop at the words between", "w:la la\n", false],
])("bar lines of a tablature %s", (_, words, joins) => {
  const target = document.createElement("div");
  RAVIX.renderAbc(target, `X:1\nL:1/4\nK:C\nC|D|\n${words}`, { tablature: [GUITAR] });
  // The second and the fourth number of a path are the y values of its first two points.
  const heights = Array.from(target.querySelectorAll("[data-name=bar] path"), (line) => {
    const [, top = 0, , bottom = 0] = (line.getAttribute("d")?.match(/-?[\d.]+/g) ?? []).map(Number);
    return Math.abs(top - bottom);
  });
  // The first two paths are the music's bar lines, the next two the tablature's. The last one
  // serves as the measure, so no fixed length is needed.
  const [, , inner = 0, last = 0] = heights;
  expect(inner === last).toBe(joins);
});

// Only the sign at the front may be there: the bass clef inside the line and the alto clef of the
// next line add no `symbol`.
test("a new clef gives the tablature no second sign", () => {
  const [system] = systemsOf(render("K:C\nC|[K:clef=bass]C|\nK:C clef=alto\nC|", GUITAR));
  const tablature = system?.voices.find(({ staff }) => staff?.isTabStaff);
  expect(tablature?.children.map(({ type }) => type)).toEqual([
    "symbol",
    "tabNumber",
    "bar",
    "tabNumber",
    "bar",
  ]);
});

test("what stands over a bar line isn't written over the numbers", () => {
  const target = document.createElement("div");
  RAVIX.renderAbc(target, "X:1\nL:1/4\nK:C\nC !fine!|]", { tablature: [GUITAR] });
  expect(target.textContent?.split("Fine")).toHaveLength(2);
});

test("a tune drawn again has the same tablature", () => {
  const tune = render("K:C\n^F F|F F|", GUITAR);
  const first = fretsOf(systemsOf(tune)[0]);
  // The tune still holds the tablature staff of the first drawing. `layoutTablatures` takes it out
  // before it adds a new one; otherwise a second TAB would stand among the clefs below.
  RAVIX.renderParsedForVelmora(document.createElement("div"), tune, {}, "");
  expect(fretsOf(systemsOf(tune)[0])).toEqual(first);
  expect(tune.lines.filter(isMusicLine)[0]?.staff.map(({ clef }) => clef.type)).toEqual(["treble", "TAB"]);
});

test("a number takes over the classes and the place in the text of its note", () => {
  const target = document.createElement("div");
  RAVIX.renderAbc(target, "X:1\nL:1/4\nK:C\nC|", { tablature: [GUITAR], add_classes: true });
  const [note, number] = ["note", "tabNumber"].map((name) => target.querySelector(`[data-name=${name}]`));
  expect([...(number?.classList ?? [])]).toEqual(expect.arrayContaining([...(note?.classList ?? [""])]));
});

// The first two entries stop `preparePlugins` before it makes a descriptor. The third gets one,
// but its tuning fails in `init`, and `inError` then keeps `render` from adding a staff.
test.each([
  [[{}], "tablature 'instrument' is missing"],
  [[{ instrument: "harp" }], "Undefined tablature plugin: harp"],
  [
    [{ instrument: "guitar", tuning: ["e", "B"] }],
    "Invalid string Instrument tuning : B string lower than e string",
  ],
])("a wrong entry is told: %j", (tablature, warning) => {
  const tune = render("K:C\nC|", ...tablature);
  expect(tune.warnings).toEqual([warning]);
  expect(fretsOf(systemsOf(tune)[0])).toEqual([]);
});

test("a caller may place the notes on the strings itself", () => {
  const [tune] = RAVIX.renderAbc(document.createElement("div"), "X:1\nL:1/4\nK:C\nC D|", {
    tablature: [GUITAR],
    afterParsing({ tablatures }) {
      for (const descriptor of tablatures as TabDescriptor[]) {
        // The descriptors have no instance yet at this point, so the layout builds one from the
        // new class.
        descriptor.classz = class extends descriptor.classz {
          override init(...setup: Parameters<StringTab["init"]>): void {
            // `semantics` exists only after the inherited `init`, so the replacement has to come
            // behind it. Both notes get 7, where the strings alone would give 3 and 0.
            super.init(...setup);
            const own = this.semantics.notesToNumber.bind(this.semantics);
            this.semantics.notesToNumber = (pitches, graces) => {
              const numbers = own(pitches, graces);
              return { ...numbers, notes: numbers.notes?.map((note) => ({ ...note, num: 7 })) ?? null };
            };
          }
        };
      }
    },
  });
  if (!tune) throw new Error("The text holds no tune");
  expect(fretsOf(systemsOf(tune)[0])).toEqual(["7 7"]);
});
