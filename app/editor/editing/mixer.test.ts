import { expect, test } from "vitest";
import { connectTestServices } from "../../../test/services";
import { transport } from "../state/transport";
import { setVoiceVol } from "./mixer";

connectTestServices();

test("levels stay between silence and full", () => {
  const levels = ["150", -5, "40"].map((value) => {
    setVoiceVol(2, value);
    return transport.voiceStates[2]?.vol;
  });
  expect(levels).toEqual([100, 0, 40]);
});
