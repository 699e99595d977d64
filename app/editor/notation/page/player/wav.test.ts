/*
 * Checks the size, header fields and sample order of `encodeWav` for two channels of three frames,
 * including values out of range.
 */
import { expect, test } from "vitest";
import { FakeAudioContext } from "../../../../../test/fake-audio";
import { encodeWav } from "./wav";

test("frames stand behind the header, their channels side by side", () => {
  const sound = new FakeAudioContext().live.createBuffer(2, 3, 44_100);
  sound.copyToChannel(new Float32Array([1.7, -0.5, -0.6]), 0);
  sound.copyToChannel(new Float32Array([-3, 0, Number.NaN]), 1);
  const file = encodeWav(sound);
  const view = new DataView(file);
  expect([file.byteLength, view.getUint32(28, true), view.getUint32(40, true)]).toEqual([56, 176_400, 12]);
  // -0.6 * 32,768 is -19,660.8, cut to -19,660; NaN is stored as 0.
  expect([...new Int16Array(file, 44)]).toEqual([32_767, -32_768, -16_383, 0, -19_660, 0]);
});
