// @vitest-environment happy-dom
import { expect, test } from "vitest";
import { ClassNamer } from "./classes";
import { SvgSurface } from "./surface";
import { FontResolver, TextMeasurer } from "./text";

function surface(): SvgSurface {
  return new SvgSurface(document.createElement("div"));
}

test("a jazz chord has its quality raised and its bass lowered", () => {
  const paper = surface();
  // The outer `tspan` holds a whole line with its root, so the nested selector picks only the
  // raised and lowered parts.
  const spans = (text: string) =>
    Array.from(paper.text(text, { x: 4 }).querySelectorAll("tspan tspan"), (span) => [
      span.textContent,
      span.getAttribute("dy"),
    ]);
  // The bass drops 0.4em from the raised quality, which leaves it 0.1em below the root, the same
  // place as in the chord without a quality below.
  expect(spans("A\u0003m7\u0003/G")).toEqual([
    ["m7", "-0.3em"],
    ["/G", "0.4em"],
  ]);
  expect(spans("A\u0003\u0003/G")).toEqual([["/G", "0.1em"]]);
});

test("groups nest, and one that received nothing leaves no trace", () => {
  const paper = surface();
  paper.openGroup({ klass: "outer" });
  paper.path({ path: "M0 0z" });
  paper.openGroup({ klass: "empty" });
  expect(paper.closeGroup()).toBeNull();
  // Inside an open group this goes to the group's end; after the group is closed, the same method
  // puts its path in front of everything in the markup.
  paper.pathToBack({ path: "M1 1z", klass: undefined });
  paper.closeGroup();
  paper.pathToBack({ path: "M2 2z" });
  expect(paper.svg.innerHTML).toBe(
    '<path d="M2 2z"></path><g class="outer"><path d="M0 0z"></path><path d="M1 1z"></path></g>',
  );
});

test("fonts turn from points to pixels, and frames add to a text's size", () => {
  const font = { face: '"Times New Roman"', size: 12, weight: "bold", style: "normal", decoration: "none" };
  const fonts = new FontResolver(
    { gchordfont: font, partsfont: { ...font, box: true } },
    new ClassNamer(false),
  );
  const measurer = new TextMeasurer(fonts, surface());
  // 12 points times 4/3 make 16 pixels. The face loses its quotes and gains a generic family.
  expect(fonts.calc("gchordfont", "chord").attr).toMatchObject({
    "font-size": 16,
    "font-family": "Times New Roman, serif",
  });
  // Without a page that lays out texts, every text counts as half as wide as its font is high.
  expect(measurer.calc("Am7", "gchordfont")).toEqual({ width: 8, height: 18 });
  // A tenth of the 16 pixels, the share used when the formatting sets no `fontboxpadding`. A frame
  // adds four paddings to both width and height.
  const padding = 1.6;
  expect(measurer.calc("A", "partsfont")).toEqual({ width: 8 + 4 * padding, height: 18 + 4 * padding });
  // Blank text measures 0, so only the frame is left.
  expect(measurer.calc("  ", "partsfont").width).toBe(4 * padding);
  // The formatting has no `textfont`, so the underlined `MISSING_FONT` is used.
  expect(fonts.calc("textfont", "").attr["text-decoration"]).toBe("underline");
});
