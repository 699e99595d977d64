// @vitest-environment happy-dom
import { expect, test } from "vitest";
import { textPane } from "../../../test/text-pane";
import { documentState } from "../state/document";
import { transport } from "../state/transport";
import { Velmora } from "../state/velmora";
import { chooseTempo, followShownTune, followTempos } from "./tempo";

test("a tune keeps the tempo that was chosen for it while others are shown and come in front", () => {
  documentState.editor = textPane("X:1\nQ:1/4=80\nK:C\nC|\n\nX:2\nQ:1/4=100\nK:C\nD|");
  // Does what selecting a tune does: the number changes first, then the former tune's override is
  // stored and the new one's looked up.
  const show = (tuneIndex: number) => {
    const former = Velmora.tuneIndex;
    Velmora.tuneIndex = tuneIndex;
    followShownTune({ tuneIndex, former });
    return transport.currentTempo;
  };
  chooseTempo(60);
  expect([show(1), show(0), show(1)]).toEqual([100, 60, 100]);
  // Swaps tunes 0 and 1, so the 60 kept for tune 0 now belongs to tune 1, which is why showing
  // that gives 60 instead of 100.
  followTempos({ numberOf: (tune) => 1 - tune, changes: [] });
  Velmora.tuneIndex = 0;
  expect(show(1)).toBe(60);
});
