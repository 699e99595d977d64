/*
 * Checks what `%%` lines and `I:` fields leave in a parsed tune: formatting values, warnings, text
 * lines, page texts and elements among the notes. The tests go through `parseOnly`, so the whole
 * parser runs and not the directive reader alone. `withHeader` places a directive before `K:`,
 * where it holds for the tune or for the voice named last, and `withBody` places it among the
 * music, where it holds from that point on. Accepted values are often checked twice, once for the
 * result and once for an empty list of warnings.
 */
import { describe, expect, test } from "vitest";
import { isMusicLine } from "../elements";
import { parseOnly } from "../parse";
import type { ParsedTune } from "../tune-record";

const parse = (abc: string): ParsedTune => {
  const [tune] = parseOnly(abc);
  if (!tune) throw new Error("no tune");
  return tune;
};
const withHeader = (header: string, body = "CDEF|") => parse(`X:1\n${header}\nK:C\n${body}\n`);
const withBody = (body: string) => withHeader("L:1/8", body);
const problems = (tune: ParsedTune) => tune.warnings ?? [];
/**
 * The index counts voices across all staves of a line: with two staves of one voice each, voice 1
 * is the one on the second staff. A line without that voice adds nothing.
 */
const elements = (tune: ParsedTune, voice = 0) =>
  tune.lines.filter(isMusicLine).flatMap((line) => line.staff.flatMap((staff) => staff.voices)[voice] ?? []);

describe("settings", () => {
  // Lengths end up in points, 72 to the inch, so 10in is 720 and 1.5cm is about 42.52. The A4 case
  // gives two directives, and landscape swaps the sides, which makes 842.4 the width.
  test.each([
    ["scale 0.8", { scale: 0.8 }],
    ["staffwidth 10in", { staffwidth: 720 }],
    ["leftmargin 1.5cm % narrow", { leftmargin: expect.closeTo(42.52) }],
    ["stretchlast", { stretchlast: true }],
    ["stretchlast .7", { stretchlast: 0.7 }],
    ["graceslurs 0", { graceSlurs: false }],
    ["accentAbove", { accentAbove: true }],
    ["papersize A4\n%%landscape", { pagewidth: 842.4, pageheight: 597.6 }],
    ["percmap ^F 38 x", { percmap: { "^F": { sound: 38, noteHead: "x" } } }],
    ["MIDI program 10 25", { midi: { program: [10, 25] } }],
    ["MIDI drum d2zdd 36 38", { midi: { drum: ["d2zdd", 36, 38] } }],
    ["MIDI bassprog 32 octave=-1", { midi: { bassprog: [32, -1] } }],
    ["vocalfont * 20", { vocalfont: { size: 20, weight: "bold" } }],
  ])("%%%%%s", (directive, formatting) => {
    const tune = withHeader(`%%${directive}`);
    // A partial match is needed because the formatting also holds the default fonts.
    expect(tune.formatting).toMatchObject(formatting);
    expect(problems(tune)).toEqual([]);
  });

  // `begintext` belongs here because no `%%endtext` follows it in the tune.
  test.each([
    "scale 0",
    "staffwidth wide",
    "graceslurs perhaps",
    "vocal sideways",
    "propagate-accidentals far",
    "score (1",
    "MIDI",
    "begintext",
  ])("%%%%%s is a warning", (directive) => {
    expect(problems(withHeader(`%%${directive}`))).toHaveLength(1);
  });

  test("an unknown directive is named, a comment of percent signs is not", () => {
    const [warning, ...others] = problems(withHeader("%%propagate-signs pitch\n%%%%\n%% ----"));
    expect(warning).toContain("Unknown directive: propagate-signs pitch");
    expect(others).toEqual([]);
  });

  test("options of the caller are directives in force before the first line", () => {
    // The number goes through the same reading as `%%scale 0.5`, while the font object is merged
    // into the default font, which is why the face is still serif.
    const [tune] = parseOnly("X:1\nK:C\nC|\n", { format: { scale: 0.5, titlefont: { size: 30 } } });
    expect(tune?.formatting).toMatchObject({ scale: 0.5, titlefont: { size: 30, face: "serif" } });
  });
});

describe("playback", () => {
  test("a setting behind a voice's name belongs to that voice", () => {
    // Program 42 stands behind `V:2` in the header, so it waits and comes out before the first
    // note of that voice, and the tune's own formatting gets no MIDI entry.
    const tune = withHeader(
      "V:1\nV:2\n%%MIDI program 42",
      "V:1\nC|\n%%MIDI vol 40\nD|\nV:2\nE|[I:MIDI program 43]F|",
    );
    const settings = (voice: number) =>
      elements(tune, voice).map((element) =>
        element.el_type === "midi" ? element.params[0] : element.el_type,
      );
    expect(tune.formatting.midi).toBeUndefined();
    expect(settings(0)).toEqual(["note", "bar", 40, "note", "bar"]);
    expect(settings(1)).toEqual([42, "note", "bar", 43, "note", "bar"]);
  });

  test("a drum map holds for the voice that it stands with", () => {
    // The map has an entry for `^c` only, so the plain `c` behind it gets no pitch, and neither
    // does the `^c` of the first voice.
    const tune = withHeader("V:1\nV:2 perc\n%%MIDI drummap ^c 38", "V:1\n^c|\nV:2\n^c c|");
    const sounding = (voice: number) =>
      elements(tune, voice).flatMap((element) =>
        element.el_type === "note" ? [element.pitches?.[0]?.midipitch] : [],
      );
    expect(sounding(0)).toEqual([undefined]);
    expect(sounding(1)).toEqual([38, undefined]);
  });
});

test("a note head style holds from where it is written, or from the start of its voice", () => {
  const tune = withHeader("V:1\nI:style harmonic", "C[I:style x]D|");
  const styles = elements(tune).map((element) =>
    element.el_type === "style" ? element.head : element.el_type,
  );
  expect(styles).toEqual(["harmonic", "note", "x", "note", "bar"]);
  expect(problems(tune)).toEqual([]);
});

describe("texts", () => {
  test("free texts, blocks, centred texts and separators stand between the music", () => {
    // The escaped percent sign survives while the comment behind it goes. Inside the block `%%one`
    // loses its percent signs and `K:two` stays text instead of changing the key.
    const tune = withBody(
      "C|\n%%text 50\\% off % not this\n%%center Fine\n%%sep 1cm\n%%begintext\n%%one\nK:two\n%%endtext\n%%vskip 20\nD|",
    );
    const [, text, center, separator, block, music] = tune.lines;
    expect(text).toMatchObject({ text: { text: "50% off" } });
    expect(center).toEqual({ text: [{ text: "Fine", center: true }] });
    expect(separator).toMatchObject({ separator: { spaceAbove: expect.closeTo(28.35) } });
    expect(block).toMatchObject({ text: { text: "one\nK:two" } });
    expect(music).toMatchObject({ vskip: 20 });
  });

  test("each text keeps the font that it was written under", () => {
    const tune = withHeader("%%textfont * 30\n%%text Big\n%%textfont * 8\n%%text small");
    // A text under the first font is a plain string and uses `textfont`; one written after a later
    // font change is a list of pieces that name their own key in the formatting.
    const fonts = tune.lines.flatMap((line) => {
      if (!("text" in line) || Array.isArray(line.text)) return [];
      const { text } = line.text;
      const font = typeof text === "string" ? "textfont" : text[0]?.font;
      return typeof font === "string" ? [tune.formatting[font]] : [];
    });
    expect(fonts).toMatchObject([{ size: 30 }, { size: 8 }]);
  });

  test("page texts have three places", () => {
    const { metaText } = withHeader(
      '%%header "Left\tMiddle\tRight"\n%%footer Alone\n%%abc-copyright Public domain',
    );
    expect(metaText).toMatchObject({
      header: { left: "Left", center: "Middle", right: "Right" },
      footer: { left: "", center: "Alone", right: "" },
      "abc-copyright": "Public domain",
    });
  });
});

test("fonts and placements change for the notes that follow", () => {
  const tune = withBody('"C"C|\n%%gchordfont * 20\n%%vocal above\n"D"D|');
  // The tune keeps its default size of 12 for chord symbols, since a font changed inside the music
  // is recorded on the staff of the line that follows.
  const [first, , second] = elements(tune);
  expect(first).not.toHaveProperty("fonts");
  expect(second).toMatchObject({ positioning: { vocalPosition: "above" } });
  expect(tune.formatting.gchordfont?.size).toBe(12);
  expect(tune.lines[1]).toMatchObject({ staff: [{ gchordfont: { size: 20 } }] });
});
