/** A sound engine with a small bank and no page, for tests. */

import type { MusicOptions, SoundEngine } from "../app/editor/export/tracker/types";
import { buildABCModel } from "../app/editor/model/from-abc/build-abc-model";
import { holdPedal } from "../app/editor/model/midi-controllers";
import type { MusicModel } from "../app/editor/model/model-types";
import { SF2Bank } from "../app/editor/sound/bank/index";
import { writeBank } from "./tiny-bank";

const RATE = 44_100;
/** Frames of each sample, and of one wave: the pitch is a little above A4. */
const LENGTH = 8000;
const WAVE = 100;
const DRUM = 4000;

/** Times of the bank in timecents: 0.1 s. */
const RELEASE = -3986;

const bank = SF2Bank.parse(
  writeBank({
    points: Array.from({ length: LENGTH + DRUM }, (_, point) =>
      Math.round(16_000 * Math.sin((2 * Math.PI * point) / (point < LENGTH ? WAVE : 20))),
    ),
    samples: [
      { start: 0, end: LENGTH, loop: [4000, LENGTH], rate: RATE, key: 69 },
      { start: LENGTH, end: LENGTH + DRUM, rate: RATE, key: 60 },
    ],
    instruments: [
      [{ g: { 38: RELEASE, 54: 1, 53: 0 } }],
      // Two hi-hats of one class.
      [{ g: { 56: 0, 57: 1, 53: 1 } }],
      // Two layers, the second softer.
      [{ g: { 54: 1, 53: 0 } }, { g: { 48: 100, 54: 1, 53: 0 } }],
    ],
    presets: [
      { bank: 0, program: 0, zones: [{ g: { 41: 0 } }] },
      { bank: 0, program: 1, zones: [{ g: { 41: 2 } }] },
      { bank: 128, program: 0, zones: [{ g: { 41: 1 } }] },
    ],
  }),
  "Small",
);

export const SMALL_SOUND: SoundEngine = {
  settings: { volume: 0.85, reverb: 0, chorus: 0 },
  ready: async () => bank,
  soundModel: holdPedal,
  tailFor: () => 0.25,
  render: () => Promise.reject(new Error("There is no audio here")),
};

export const PLAIN: MusicOptions = { tempo: 120, mix: {}, includeDrums: true, swing: 50 };

/** Quarter notes of half a second. */
export const tune = (music: string): MusicModel =>
  buildABCModel(`X:1\nT:Test\nL:1/4\nQ:1/4=120\nK:C\n${music}\n`);
