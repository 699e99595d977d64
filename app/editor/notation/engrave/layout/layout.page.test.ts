/*
 * Draws tunes in a real browser page and measures the result there, since boxes and curve lengths
 * exist only once the SVG is laid out. Two tests draw one tune each through a shared helper and
 * compare places in it. The last one renders a whole table of tunes within a single page call and
 * gathers every collision as a line of text, so that one run reports them together. Only plain
 * data passes between the test and the page.
 */
import { expect, test } from "vitest";
import { openReadyEditor } from "../../../../../test/page";
import type { RAVIX as Package } from "../../page/ravix";

/**
 * Only a type for the compiler: the callbacks given to `evaluate` run in the browser, where the
 * global of this name has to exist already.
 */
declare const RAVIX: typeof Package;

/**
 * Units of the drawing. With the left padding of 15 that `draw` sets, a full staff ends at 615.
 */
const WIDTH = 600;

/** Draws the text alone on the page. */
async function draw(abc: string) {
  const page = await openReadyEditor();
  // The callback can't see variables of this module, so the text and the width go in as arguments.
  await page.evaluate(
    ([text, staffwidth]) => {
      document.body.innerHTML = '<div id="score"></div>';
      RAVIX.renderAbc("score", text, { add_classes: true, staffwidth, paddingleft: 15 });
    },
    [abc, WIDTH] as const,
  );
  return page;
}

test("voices move together, and all lines but a short last one fill the staff", async () => {
  // Voices 1 and 2 share a staff and voice 3 has its own. Accidentals, a triplet, a grace note and
  // a chord ask for different room in front of the notes and between them. The second line holds
  // one long note per voice, too little to be stretched.
  const page = await draw(`X:1
M:4/4
L:1/8
%%score (1 2) 3
V:1
V:2
V:3 clef=bass
K:D
[V:1] ^c2 d2 ef g2 | a4 z4 |
[V:2] A4 =c2 _B2 | c2 f2 F4 |
[V:3] (3D,E,F, {G,}A,2 D,4 | [D,A,]2 D,6 |
[V:1] d8 |
[V:2] A8 |
[V:3] D,8 |
`);
  const { starts, ends } = await page.evaluate(() => {
    // In document order, one for each staff: 0 and 1 belong to the first line of music, 2 and 3 to
    // the second.
    const topLines = [...document.querySelectorAll<SVGGraphicsElement>(".ravix-top-line")];
    /** Places of the first note of a measure in each voice of the first line. */
    const startsOf = (measure: number) =>
      [0, 1, 2].map((voice) => {
        // A head that isn't found answers with the number of its voice. Three missing heads give
        // 0, 1 and 2, so they can't pass for aligned ones.
        const note = document.querySelector(`.ravix-l0.ravix-v${voice}.ravix-m${measure}.ravix-n0`);
        return Math.round(note?.querySelector(".ravix-notehead")?.getBoundingClientRect().left ?? voice);
      });
    return {
      starts: [startsOf(0), startsOf(1)],
      // In units of the drawing, whatever the zoom of the page.
      ends: topLines.map((line) => line.getBBox()).map(({ x, width }) => Math.round(x + width)),
    };
  });
  // A set of one member means that all three voices start the measure at the same rounded pixel.
  for (const places of starts) expect(new Set(places).size).toBe(1);
  // Two staves on each line.
  expect(Math.abs((ends[0] ?? 0) - WIDTH - 15)).toBeLessThan(3);
  expect(ends[1]).toBe(ends[0]);
  // Without a `stretchlast` setting, a last line that fills less than 0.66 of the width keeps its
  // natural spacing. Stretched, it would end near 615 instead of before 300.
  expect(ends[2]).toBeLessThan(WIDTH / 2);
});

test("each empty line of a text takes the room of a line, and the next staff stands below all of them", async () => {
  const page = await draw("X:1\nK:C\nC|\n%%begintext\n%%One\n%%Two\n%%\n%%\n%%Three\n%%endtext\nC|\n");
  const [one = 0, two = 0, three = 0, staff = 0] = await page.evaluate(() => {
    const words = ["One", "Two", "Three"];
    const lines = [...document.querySelectorAll("tspan")].filter(({ textContent }) =>
      words.includes(textContent),
    );
    const places = lines.map((line) => line.getBoundingClientRect().bottom);
    return [...places, [...document.querySelectorAll(".ravix-top-line")].at(-1)?.getBoundingClientRect().top];
  });
  // Two empty lines lie between "Two" and "Three", which makes three steps of one line height.
  // With 20 pixels from "One" to "Two", "Three" must stand 60 below "Two".
  expect(three - two).toBeCloseTo(3 * (two - one));
  expect(staff).toBeGreaterThan(three);
});

/** Each tune holds signs that may come into each other's way. */
const SHEET = {
  "texts and marks": `Q:"Lively" 1/4=132
M:3/4
K:G
P:A
|:"Gmaj7"!mf!!<(!G2 "Am7"B2 "D"!<)!!f!d2|"^dolce"!trill(!g4 !trill)!g'2|1 "C"(3cde "_sul G"!>!!fermata!e2 !p!d2:|2 (D4 b2)||
w: Strengths of the morn-ing hours
w: and through the night
"Gmaj7b5"B,2 "Am7b5"D2 "D7sus4"g2|"Gmaj7b5"B,2 "Am7b5"D2 "D7sus4"g2|"Gmaj7b5"B,2 "Am7b5"D2 "D7sus4"g2|]`,
  "ties of chords": `K:C
[CEG]4-[CEG]4|[ceg]4-[ceg]4|[CEGc]8-|[CEGc]6-[CEGc]2|[EFG]4-[EFG]4|[CDEF]2-[CDEF]2-[CDEF]-[CDEF]-[CDEF]2|^c4-^c4|`,
  "ties of two voices": "K:C\n[ceg]4-[ceg]4 & [CEG]4-[CEG]4|(c2 d2) e4 & (A2 B2) G4|",
  "slurs that meet": "K:C\n(c d (e) f g a) (b2|(c)) d e f (ga)(bc')|((CD) EF) .(zD) EF|",
  "slurs over high and low notes": "K:C\n(c2 c'2 d'2 e'2)|(G2 C2 D2 G2)|(A2 B,2 D2 A2)|",
  "slurs of two voices": "K:C\n(Acec' a'2 A2) & (A,2 F,2 D,2 A,2)|",
  "slurs over accents":
    "K:C\n(!>!a2 !>!a2) (!>!F2 !>!F2)|(!>!a2 !>!b2) (!>!F2 !>!G2)|(!>!A2 B2 !>!c2 !>!A2)|(!>!c2 d2 !>!e2 !>!f2) & (!>!E2 F2 !>!G2 !>!A2)|",
  "slurs over accidentals": "K:C\n(B2 ^c2) (E2 ^F2)|(A^Bcd) (e2 _d2)|([eg]2 [^d^f]2) (C2 ^c'2)|",
  tremolos:
    "K:C\n!//!d2 !///!G2 !//!c !/!A z !fermata!!//!f|!//!f!//!e!//!d!//!c !///!F/!///!G/!//!A!//!F2|!///!c8|",
  "numbers of tuplets":
    "K:C\n(3(c2d2e2) (3.c.d.e (3(efg) & E4 (3(EFG) (3.E.F.G|(c2 (3def g2 a2)|(3!fermata!c2(d2e2) (3(efg) (3(CDE)|",
  "line ends": `K:C
c2 d2 e4-|e2 (f2 g2 [ceg]2-|
w:Glo-ri-a_ in ex-cel-
[ceg]4 a4)|!<(!c2 d2 e2 f2|
w:sis De-o,_ et in ter-
K:Eb clef=bass
M:3/4
!<)!E,2 F,2 G,2|G,6|`,
  "an ending begun at a line end": "K:C\nc8:| [2,3\nd8||",
  "signs under endings":
    "K:C\nc8:|2 !fermata!e'4 b4|]\n[1 !trill(!a4 b4|!trill)!c'8:|2 !trill(!a4 b4|\n[3 !trill)!c'8|]",
  "slurs under long trills":
    "K:C\n!trill(!(c'4 b2 c'2|e4) !trill)!e4|c2 !trill(!f2 (f2 a2|\nc'2 f2) !trill)!f4|",
  "texts under endings": `K:C\n"C"c4 "G"G4|1 "^Solo""G"G2 "C"c2 d4:|2 "^dolce"G2 c2 d4|]`,
  "tempo marks": `Q:"Allegretto grazioso" 1/4=112
K:C
G2|[Q:"poco rit."]G2 A2 B2 c2|[Q:"a tempo"]d2 e2 [Q:"molto rallentando"]f2 [Q:1/4=60]g2|]`,
  "crossing voices": "K:C\nc2 e2 e4 & B2 g2 c4 & B4 d4|c3 c c2 c2 & B4 c4|^c2 e2 e4 & ^e2 d2 g4|",
};

test("signs keep clear of each other", async () => {
  const page = await openReadyEditor();
  // The checks run inside the page and answer with strings, because DOM nodes can't be handed back
  // to the test.
  const faults = await page.evaluate(
    ([tunes, staffwidth]) => {
      /** What lies on what in the drawing of a tune. */
      const faultsOf = (abc: string): string[] => {
        RAVIX.renderAbc("score", `X:1\nM:4/4\nL:1/8\n${abc}`, { add_classes: true, staffwidth });
        const all = (selector: string) => [...document.querySelectorAll<SVGGraphicsElement>(selector)];
        const boxes = all(
          '#score text, [data-name="dynamics"], [data-name="trill"], .ravix-notehead, [data-name^="scripts."], [data-name^="accidentals."]',
        ).map((node) => {
          const { left, right, top, bottom } = node.getBoundingClientRect();
          // The box of a text has room for accents and descenders, and a head is no rectangle.
          const slack =
            /^text$/.test(node.nodeName) || node.matches(".ravix-notehead") ? (bottom - top) / 5 : 0.5;
          const name = node.textContent || node.getAttribute("data-name");
          // Half a pixel off each side lets neighbours touch: signs from 10 to 20 and from 19 to
          // 30 shrink to 10.5–19.5 and 19.5–29.5, which no longer overlap. A text 20 pixels high
          // loses 4 at its top and 4 at its bottom.
          return { name, left: left + 0.5, right: right - 0.5, top: top + slack, bottom: bottom - slack };
        });
        // Each box is compared only with those behind it, so a pair is reported once and no box
        // meets itself.
        const faults = boxes.flatMap((a, index) =>
          boxes
            .slice(index + 1)
            .filter((b) => a.left < b.right && b.left < a.right && a.top < b.bottom && b.top < a.bottom)
            .map((b) => `${a.name} on ${b.name}`),
        );
        // The box of a curve would also cover the notes it arches over, so points along the path
        // are tested instead.
        for (const curve of all('path[data-name="tie"], path[data-name="slur"]')) {
          const path = curve as SVGPathElement;
          const length = path.getTotalLength();
          // Points on the path come in its own units. The matrix turns them into screen pixels, in
          // which the boxes are measured.
          const points = Array.from({ length: 100 }, (_, step) =>
            path.getPointAtLength((step * length) / 100).matrixTransform(path.getScreenCTM() ?? undefined),
          );
          const crossed = boxes.filter(({ left, right, top, bottom }) =>
            points.some(({ x, y }) => x > left && x < right && y > top && y < bottom),
          );
          for (const { name } of crossed) faults.push(`${path.getAttribute("data-name")} through ${name}`);
        }
        const frame = document.querySelector("#score svg")?.getBoundingClientRect();
        // Only the sides count here; the height of the drawing isn't checked.
        for (const node of all("#score svg g *")) {
          const { left, right } = node.getBoundingClientRect();
          if (!frame || left < frame.left || right > frame.right)
            faults.push(`${node.nodeName} outside the page`);
        }
        // The last line may be short.
        const lines = all(".ravix-staff-wrapper").slice(0, -1);
        const ends = lines.map(
          (line) => line.querySelector(".ravix-top-line")?.getBoundingClientRect().right ?? 0,
        );
        // A tune of one line leaves the list empty. The difference is then minus infinity, which
        // reports nothing.
        if (Math.max(...ends) - Math.min(...ends) > 1) faults.push(`lines end at ${ends.join(", ")}`);
        return faults;
      };
      document.body.innerHTML = '<div id="score"></div>';
      return Object.entries(tunes).flatMap(([name, abc]) =>
        faultsOf(abc).map((fault) => `${name}: ${fault}`),
      );
    },
    [SHEET, WIDTH] as const,
  );
  // Comparing with an empty list, rather than counting, makes a failure print each fault with the
  // name of its tune.
  expect(faults).toEqual([]);
});
