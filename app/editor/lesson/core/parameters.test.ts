/*
 * Checks how address parameters and console lines are read, and the message for each kind of
 * mistake. A row expects either the values or, as a string, part of the error's message.
 */
import { expect, test } from "vitest";
import { command, parse, specs } from "./parameters";

// Numbers may be written as `1e2` or with blanks around them. Choices must match in case, apart
// from the language, which also loses its region.
test.each([
  ["lang=FR-ca", { lang: "fr" }],
  ["loop&start=1e2", { loop: true, start: 100 }],
  ["loop=ON&follow=no", { loop: true, follow: false }],
  ["voice=Left hand&octave= 5 ", { voice: "Left hand", octave: 5 }],
  ["loop=2", "Invalid boolean: loop"],
  ["mode=Step", "Invalid choice: mode"],
  ["lang=no", "Invalid choice: lang"],
  ["octave=4.5", "Invalid number: octave"],
  ["volume=101", "Invalid number: volume"],
  ["volume=", "Missing number: volume"],
  ["start=1&start=2", "Duplicate parameter: start"],
  ["constructor=1", "Unknown parameter: constructor"],
  [`voice=${"x".repeat(201)}`, "Parameter too long: voice"],
])("the address parameters %s", (query, expected) => {
  const read = () => parse(new URLSearchParams(query), { theme: "navy" });
  if (typeof expected === "string") expect(read).toThrow(expected);
  else expect(read()).toMatchObject({ theme: "navy", "score-zoom": 100, ...expected });
});

test("a lesson has its parameters, each with a default of its own", () => {
  expect(specs).toHaveLength(29);
  // Each default must also pass the checks that its own parameter makes.
  expect(parse(Object.fromEntries(specs.map((spec) => [spec.name, spec.default])))).toEqual(parse({}));
});

// `-2` has a single dash, so it is a value and not the next parameter. Values stay texts here,
// even for switches and numbers.
test.each([
  ["set --mode=step --lang fr --loop", { mode: "step", lang: "fr", loop: "true" }],
  [`SET --voice "Left hand" --midi-input 'a=b'`, { voice: "Left hand", "midi-input": "a=b" }],
  ["set --instrument-transpose -2", { "instrument-transpose": "-2" }],
  ["set mode step", "Expected --parameter"],
  ["set --loop --loop", "Duplicate parameter: loop"],
  ["play", "Use: help | options | clear | set --mode step"],
])("the console line %s", (line, expected) => {
  if (typeof expected === "string") expect(() => command(line)).toThrow(expected);
  else expect(command(line)).toEqual(expected);
});
