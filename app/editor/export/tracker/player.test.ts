/*
 * Converts a short tune, has another program render the module to a WAV file, and looks in that
 * sound for the moments at which notes begin. These have to match the written times, apart from a
 * fixed delay for each kind of conversion. Without such a program the tests are skipped.
 */
import { spawnSync } from "node:child_process";
import { mkdtempSync, readFileSync, rmSync, writeFileSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { expect, test } from "vitest";
import { PLAIN, SMALL_SOUND, tune } from "../../../../test/small-sound";
import { findModulePlayer } from "../../../../tools/places.mjs";
import { modNative } from "./mod-native";
import { modTechniques } from "./techniques";
import { xmNative } from "./xm-native";

const RATE = 44_100;
/** Notes as long as the rests between them. At this tempo they begin with rows of 60 ms, too. */
const MUSIC = tune("CzczGzc'z");
const OPTIONS = { ...PLAIN, tempo: 125 };
/**
 * Seconds from one onset to the next: a note and a rest of 0.48 each.
 */
const DISTANCE = 0.96;

/** What another program makes of a module, as one channel. */
function played(bytes: Uint8Array): Float32Array {
  const folder = mkdtempSync(join(tmpdir(), "velmora-module-"));
  try {
    const file = join(folder, "module");
    writeFileSync(file, bytes);
    const words = ["--force", "--render", "--quiet", "--samplerate", String(RATE), file];
    // A run that fails doesn't throw here; it shows when the WAV file is read.
    spawnSync(findModulePlayer() ?? "", words, { stdio: "ignore" });
    const wav = readFileSync(`${file}.wav`);
    // The samples follow the four letters and a size of four bytes.
    const start = wav.indexOf("data") + 8;
    // A frame is 8 bytes, one 32-bit float for each of two channels, which are added up.
    return Float32Array.from(
      { length: Math.floor((wav.length - start) / 8) },
      (_, frame) => wav.readFloatLE(start + 8 * frame) + wav.readFloatLE(start + 8 * frame + 4),
    );
  } finally {
    rmSync(folder, { recursive: true });
  }
}

/** Seconds at which sound begins after a silence. */
function onsets(frames: Float32Array): number[] {
  const found: number[] = [];
  // Begins as a full second of silence, so that sound in the very first frame counts as an onset.
  let silent = RATE;
  for (const [frame, value] of frames.entries()) {
    if (Math.abs(value) < 0.005) {
      silent += 1;
      continue;
    }
    // A wave passes through zero all the time; only more than 0.2 seconds of quiet, 8820 frames,
    // separates two notes.
    if (silent > RATE / 5) found.push(frame / RATE);
    silent = 0;
  }
  return found;
}

// The number is the delay in seconds; for the ProTracker module it equals the pre-roll that
// compileTimeline reports.
test.skipIf(!findModulePlayer()).each([
  ["a ProTracker module", 0.02, () => modNative(MUSIC, OPTIONS, SMALL_SOUND)],
  ["an XM module", 0, () => xmNative(MUSIC, OPTIONS, SMALL_SOUND)],
  ["an arrangement", 0.07, () => modTechniques(MUSIC, OPTIONS, SMALL_SOUND)],
])("another player finds each note of %s where it belongs", async (_, late, convert) => {
  const found = onsets(played((await convert()).bytes));
  expect(found.length).toBe(4);
  for (const [note, time] of found.entries())
    expect(Math.abs(time - DISTANCE * note - late)).toBeLessThan(0.001);
});
