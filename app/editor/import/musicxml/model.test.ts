// @vitest-environment happy-dom
import { expect, test } from "vitest";
import { parseMusicXML } from "./document";
import { musicXMLToModel } from "./model";
import { attributes, backup, note, notes, partwise, timewise } from "./score-fixtures";

/**
 * The title is the same for all documents, so two models differ only by what was read from the
 * XML.
 */
const modelOf = (text: string) => musicXMLToModel(parseMusicXML(text), "Song");

// The same measures are written part by part and measure by measure. Comparing whole models covers
// notes, tracks and diagnostics at once.
test("both forms of a document give the same score", () => {
  const parts = [
    [
      `~${attributes("<key><fifths>-3</fifths><mode>minor</mode></key>")}${notes("G4")}`,
      notes("C5 D5 Eb5 C5"),
    ],
    [`~${notes("C3")}`, `${notes("C3 G3 C3")}${note("C4*2")}`],
  ];
  const model = modelOf(partwise(...parts));
  expect(modelOf(timewise(...parts))).toEqual(model);
  // The pickup lasts as long as its one note. In the second measure the second part has three
  // quarters and a half note, so it lasts 5 beats, from 1 to 6, although the meter asks for 4.
  expect(model.notationMeasures).toEqual([
    { beat: 0, endBeat: 1 },
    { beat: 1, endBeat: 6 },
  ]);
  // The key belongs to the part that writes it: the second part has none and falls back to C.
  expect(model.tracks.map(({ name, key }) => [name, key])).toEqual([
    ["Part 1", "Cmin"],
    ["Part 2", "C"],
  ]);
});

// Each case pairs a piece of the expected message with the document that causes it. The last one
// is a single note of a billion beats, which must be refused by its length before anything is laid
// out for it.
test.each<[string, string]>([
  ["MusicXML contains no parts", "<score-partwise/>"],
  ["Expected score-partwise or score-timewise", "<opus/>"],
  ["XML entity declarations are not allowed", '<!DOCTYPE a [<!ENTITY b "c">]><score-partwise/>'],
  ["XML entity declarations are not allowed", "<!DOCTYPE a [ %b; ]><score-partwise/>"],
  ["MusicXML octave: expected 0–9", partwise([note("C4").replace(">4<", ">12<")])],
  ["MusicXML backup moves before measure start", partwise([note("C4") + backup(2)])],
  ["MusicXML chord member without preceding note", partwise([notes("C4"), note("E4", "<chord/>")])],
  ["Zero-length measure", partwise(["~"])],
  ["MusicXML contains no notes", partwise([notes("z*4")])],
  ["Too many measures", partwise([notes("C4*1000000000")])],
])("refused: %s", (message, text) => {
  // Parsing happens inside the callback too, so refusals of the parser and of the conversion are
  // both caught.
  expect(() => modelOf(text)).toThrow(message);
});

test.each<[string, string, string, number[]]>([
  ["the part's name", "Triangle", "E4", [81]],
  ["place and head", "Drumset", "F4 C5 G5:x G5 G5:circle-x C8", [36, 38, 42, 42, 46, 38]],
  ["the names of its instruments", "Percussion", "E4#a E4#b E4#c", [36, 49, 35]],
])("drums without a key are known by %s", (_, name, drums, keys) => {
  // The ids a, b and c follow the order of the names, and the drums below refer to them after a
  // "#".
  const instruments = ["Gran Cassa", "metal.cymbal.crash", "Kit"].map(
    (called, index) =>
      `<score-instrument id="${"abc"[index]}"><instrument-name>${called}</instrument-name></score-instrument>`,
  );
  const struck = drums.split(" ").map((drum) => {
    // "G5:circle-x" splits into step G, octave 5 and head circle-x; "E4#a" into step E, octave 4
    // and instrument a.
    const [, step, octave, head, id] = /^(.)(.)(?::(.+))?(?:#(.))?$/.exec(drum) ?? [];
    return `<note><unpitched><display-step>${step}</display-step><display-octave>${octave}</display-octave></unpitched><instrument id="${id}"/><notehead>${head}</notehead></note>`;
  });
  // Instruments are declared only where the drums name them, so the other cases have to do with
  // the part's name, or with place and head.
  const score = partwise([struck.join("")]).replace(
    "Part 1</part-name>",
    `${name}</part-name>${drums.includes("#") ? instruments.join("") : ""}`,
  );
  const { notes, tracks } = modelOf(score);
  expect([notes.map(({ midi }) => midi), tracks[0]?.isDrums]).toEqual([keys, true]);
});

test.each<[string, string, string[]]>([
  ["signs", "<direction><direction-type><segno/></direction-type></direction>", ["segno"]],
  ["words", '<direction><sound dalsegno="1"/></direction><sound tocoda="1"/>', ["segno", "coda"]],
  ["both", '<barline><coda/></barline><sound coda="1"/><sound dacapo="yes"/>', ["coda", "da capo"]],
  ["neither", '<sound tempo="90"/>', []],
])("jumps are told once, as %s", (_, written, jumps) => {
  const told = modelOf(partwise([written + notes("C4")])).diagnostics.map(({ message }) => message);
  // The whole list is compared, so a jump written both as a sign and as a sound attribute fails
  // the test if it is told twice.
  expect(told).toEqual(jumps.map((jump) => expect.stringContaining(`MusicXML ${jump} is preserved`)));
});
