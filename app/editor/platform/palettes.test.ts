/*
 * Checks the finished list of palettes: the complete set of properties for one of them, and name,
 * typeface, corners and shadow for four others. Palettes are found by id, so their place in the
 * list matters just for the number in the name.
 */
import { expect, test } from "vitest";
import { palettes } from "./palettes";

const paletteOf = (id: string) => palettes.find((palette) => palette.id === id);

test("a palette colours the whole page, and the page's own look sets nothing", () => {
  expect(paletteOf("vintage")?.css).toEqual({});
  // Joined to lines, the entries are compared in order too, so moving a property in the source
  // also changes this result.
  expect(Object.entries(paletteOf("graphite")?.css ?? {}).map((entry) => entry.join(": "))).toEqual([
    "--m16-case: #24282d",
    "--m16-surface: #2e3339",
    "--m16-ink: #f5f5f2",
    "--m16-key: #414951",
    "--m16-key-ink: #ffffff",
    "--m16-accent: #f5c75d",
    "--m16-accent-ink: #191c20",
    "--m16-screen: #11161c",
    "--m16-screen-ink: #e8eef4",
    "--m16-syntax: #91d8fb",
    "--m16-muted: #a8b6c3",
    "--m16-field: #2e3339",
    "--m16-field-ink: #f5f5f2",
    "--m16-danger: #913324",
    "--m16-edge: #a8b6c3",
    "--m16-grid: #a8b6c3",
    "--m16-selection: #414951",
    "--m16-font: Georgia, serif",
    '--m16-mono: Consolas, "Liberation Mono", monospace',
    "--m16-radius: 7px",
    "--m16-shadow: 0 1px 3px #00000040",
    "--case-hi: #2e3339",
    "--case-md: #24282d",
    "--case-lo: #414951",
    "--case-edge: #a8b6c3",
    "--ink: #f5f5f2",
    "--key-hi: #414951",
    "--key-md: #414951",
    "--key-lo: #414951",
    "--key-side: #a8b6c3",
    "--kd-text: #ffffff",
    "--scr-bg: #11161c",
    "--phos: #e8eef4",
    "--phos-dim: #a8b6c3",
    "--phos-glow: transparent",
  ]);
});

test.each([
  ["ivory", "01 · Ivory Console", '"Trebuchet MS", sans-serif', "3px", /^inset/],
  ["wine", "07 · Burgundy", '"Trebuchet MS", sans-serif', "7px", /^inset/],
  ["sand", "16 · Desert Radio", "Verdana, sans-serif", "14px", /^inset/],
  ["copper", "06 · Copper Tape", '"Courier New", monospace', "0px", /^0 1px 3px/],
])("%s has its typeface, corners and shadows", (id, name, font, radius, shadow) => {
  const palette = paletteOf(id);
  // The number comes from the row's place in the table: "wine" is the seventh, hence "07". A row
  // put in before it would change the name.
  expect(palette?.name).toBe(name);
  expect(palette?.css["--m16-font"]).toBe(font);
  expect(palette?.css["--m16-radius"]).toBe(radius);
  // The beginning is enough to tell the shadows apart: "inset" fits the raised one, "0 1px 3px"
  // the soft one.
  expect(palette?.css["--m16-shadow"]).toMatch(shadow);
});
