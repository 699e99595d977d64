/*
 * Drives the counters through three lines of music and checks which class words come out for
 * different kinds, then does the same with no line begun and with classes turned off.
 */
import { expect, test } from "vitest";
import { ClassNamer } from "./classes";

/** Stands at the third note of the third measure, on the third line of a tune with 4 + 3 measures before it. */
function thirdLine(): ClassNamer {
  const classes = new ClassNamer(true);
  for (const measures of [4, 3, 2]) {
    classes.incrLine();
    classes.incrVoice();
    classes.startMeasure();
    for (let i = 0; i < measures; i++) classes.incrMeasure();
    if (measures > 2) classes.newMeasure();
  }
  classes.incrNote();
  classes.incrNote();
  return classes;
}

test.each([
  ["note d0-25 p0", "ravix-note ravix-d0-25 ravix-p0 ravix-l2 ravix-m2 ravix-mm9 ravix-v0 ravix-n2"],
  ["annotation", "ravix-annotation ravix-l2 ravix-m2 ravix-mm9 ravix-v0 ravix-n2"],
  ["beam-elem ravix-d0-125", "ravix-beam-elem ravix-d0-125 ravix-l2 ravix-m2 ravix-mm9 ravix-v0"],
  ["ravix-tab-number", "ravix-tab-number"],
  ["text instrument-name", "ravix-text ravix-instrument-name"],
])("%s", (kind, words) => {
  expect(thirdLine().generate(kind)).toBe(words);
});

test("outside the lines a class carries no counters, and without the scheme it is empty", () => {
  expect(new ClassNamer(true).generate("ravix-title")).toBe("ravix-title");
  expect(new ClassNamer(false).generate("note")).toBe("");
});
