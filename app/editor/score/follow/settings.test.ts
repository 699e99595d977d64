/*
 * Checks how saved follow settings are read: gaps are filled with defaults, while wrong shapes and
 * sizes throw a sentence for the user.
 */
import { expect, test } from "vitest";
import { checkedFollowSettings } from "./settings";

// Only a literal `false` switches something off, so `enabled: 0` still comes out as true.
test.each([
  [undefined, { locked: true, enabled: true, voices: {} }],
  ["", { locked: true, enabled: true, voices: {} }],
  [
    { locked: false, enabled: 0 },
    { locked: false, enabled: true, voices: {} },
  ],
  [{ voices: { 3: '["T1",0]' } }, { locked: true, enabled: true, voices: { 3: '["T1",0]' } }],
])("%j is taken over as %j", (input, settings) => {
  expect(checkedFollowSettings(input)).toEqual(settings);
});

/**
 * One more than the limit of 10,000. Each key and value is valid by itself, so only the count can
 * be refused.
 */
const many = Object.fromEntries(Array.from({ length: 10_001 }, (_, index) => [index, ""]));

// The key of 513 characters is likewise just one too long.
test.each([
  ["a list", [], "Invalid follow settings"],
  ["a text", "on", "Invalid follow settings"],
  ["too many voices", { voices: many }, "Too many follow preferences"],
  ["a tune that has no number", { voices: { first: "" } }, "Invalid follow voice"],
  ["a voice that is no text", { voices: { 0: 1 } }, "Invalid follow voice"],
  ["a long voice key", { voices: { 0: "x".repeat(513) } }, "Invalid follow voice"],
])("%s is refused", (_, input, message) => {
  expect(() => checkedFollowSettings(input)).toThrow(message);
});
