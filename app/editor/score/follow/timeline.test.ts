/*
 * Checks how written music becomes timed events. One tune with two voices is built into a model
 * once, and its first voice is shared by the tests that read events and place them in time. The
 * helpers for character ranges and note text are tested on bare strings.
 */
import { expect, test } from "vitest";
import { buildABCModel } from "../../model/from-abc/build-abc-model";
import { followRange, followVoicesOf, placeFollowEvents, writtenNote } from "./timeline";

const abc = `X:1
L:1/8
Q:1/4=120
K:C
V:Lead
C2 D E z4|
[Q:1/4=60]C4 C4|
V:Bass
z8|z8|
`;
const model = buildABCModel(abc);
const [lead] = followVoicesOf(model);

test("a voice is followed through everything it writes", () => {
  expect(followVoicesOf(model).map(({ key }) => key)).toEqual(['["Lead",0]', '["Bass",1]']);
  const written = lead?.events.map(({ text, rest }) => (rest ? `(${text})` : text));
  expect(written).toEqual(["C2", "D", "E", "(z4)", "C4", "C4"]);
});

// At 120 a quarter lasts 0.5 s, so measure 2 begins at 2 s; at 60 its second half note begins 2 s
// later. Swing 66 moves E to 0.5 + 0.66 × 0.5 = 0.83 s.
test.each([
  ["as written", 1, 50, [0, 0.5, 0.75, 1, 2, 4]],
  ["at half the speed", 2, 50, [0, 1, 1.5, 2, 4, 8]],
  ["with swing", 1, 66, [0, 0.5, 0.83, 1, 2, 4]],
])("its notes sound %s", (_, scale, swing, times) => {
  const map = placeFollowEvents(lead?.events ?? [], model.measures, { model, scale, swing });
  expect(map.map(({ timeSec }) => Math.round(timeSec * 1000) / 1000)).toEqual(times);
  expect(map.map(({ measureNum }) => measureNum)).toEqual([1, 1, 1, 1, 2, 2]);
});

test.each([
  [0, 4, { start: 1, end: 3 }],
  [3, 6, undefined],
  [5, 5, undefined],
  [4, 99, undefined],
  [undefined, 3, undefined],
])("characters %s to %s without their blanks", (start, end, range) => {
  expect(followRange(" C2 \n V:2", start, end)).toEqual(range);
});

test.each([
  ['"Eb"!mf!{f}G2', "G2"],
  ['"^dolce".(^c/>', "^c/"],
  ['~"G"[G,Bd]3/2-', "[G,Bd]3/2"],
  ["!fermata!z4", "z4"],
])("%s is sung as %s", (text, note) => {
  expect(writtenNote(text)).toBe(note);
});
