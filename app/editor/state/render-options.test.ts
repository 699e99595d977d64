/*
 * Runs checkedRenderOptions over two tables: inputs it accepts, compared with the whole record it
 * returns, and inputs it refuses, compared with the message it throws.
 */
import { expect, test } from "vitest";
import { checkedRenderOptions, SCORE_LAYOUT_DEFAULTS } from "./render-options";

test.each([
  [{ scale: "2" }, { scale: 2 }],
  [{ responsive: false }, { responsive: false }],
  [{ responsive: true }, { responsive: "resize" }],
  [{ staffwidth: "" }, { staffwidth: null }],
  [{ staffwidth: "650" }, { staffwidth: 650 }],
  [
    { chordGrid: "noMusic", later: 1 },
    { chordGrid: "noMusic", later: 1 },
  ],
])("%j is taken over as %j, with defaults for the rest", (input, taken) => {
  // Since `taken` overrides the full defaults, a wrong default fails here as well, and so does the
  // loss of an unknown field such as `later`.
  expect(checkedRenderOptions(input)).toEqual({ ...SCORE_LAYOUT_DEFAULTS, ...taken });
});

// "toString" stands for names that every object inherits: only an own key of the tunings counts as
// an instrument.
test.each([
  [null, "Invalid render options"],
  [[], "Invalid render options"],
  [{ scale: 0.05 }, "Score scale: expected 0.1–5"],
  [{ fontScale: "big" }, "Font scale: expected 0.5–3"],
  [{ swing: 81 }, "Swing: expected 50–80"],
  [{ staffwidth: 150 }, "Staff width: expected 200–2000"],
  [{ staffwidth: 650.5 }, "Staff width must be an integer"],
  [{ tabInstrument: "lute" }, "Unknown tablature instrument"],
  [{ tabInstrument: "toString" }, "Unknown tablature instrument"],
  [{ chordGrid: "always" }, "Unknown chord grid mode"],
])("%j is refused: %s", (input, message) => {
  expect(() => checkedRenderOptions(input)).toThrow(message);
});
