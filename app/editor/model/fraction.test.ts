/*
 * Checks that fractions are reduced, recovered from floating-point numbers and added without
 * drift, and that broken input is refused with a message.
 */
import { expect, test } from "vitest";
import { Fraction } from "./fraction";

test.each([
  [new Fraction(6, -4), "-3/2"],
  [new Fraction(0, -5), "0"],
  [Fraction.fromNumber(0.3333333333), "1/3"],
  [Fraction.fromNumber(-2.5), "-5/2"],
  [Fraction.fromNumber(1 / 7 + 1e-12), "1/7"],
  [
    new Fraction(1, 3)
      .add(1 / 6)
      .mul(2)
      .sub(new Fraction(1, 4))
      .div(3),
    "1/4",
  ],
])("%s", (fraction, text) => {
  expect(String(fraction)).toBe(text);
});

test("sums of tuplets land exactly on the bar line", () => {
  let position = new Fraction(0);
  // The float 4 / 21 is only near the true value. fromNumber finds 4/21 again, so 21 of them make
  // 84/21, reduced to 4.
  for (let note = 0; note < 21; note++) position = position.add(Fraction.fromNumber(4 / 21));
  expect(position).toEqual(new Fraction(4));
});

// The overflow row multiplies to 2 ** 80, far beyond the safe integers.
test.each([
  ["a zero denominator", () => new Fraction(1, 0), "Invalid rational duration"],
  ["a broken numerator", () => new Fraction(0.5), "Invalid rational duration"],
  ["division by zero", () => new Fraction(1).div(0), "Invalid rational duration"],
  ["an overflow", () => new Fraction(2 ** 40).mul(2 ** 40), "Invalid rational duration"],
  ["no number", () => Fraction.of(Number.NaN), "Non-finite musical position"],
])("refuses %s", (_, make, message) => {
  expect(make).toThrow(message);
});
