/** How long musicians wait for a tracker module, and for how long the page stands still meanwhile. */
import { readFileSync } from "node:fs";
import { XM_COMPOSITES } from "../app/editor/export/tracker/composite-formats";
import { build } from "../app/editor/export/tracker/composites";
import { modNative } from "../app/editor/export/tracker/mod-native";
import { encodeMix } from "../app/editor/export/tracker/mod-rendered";
import { plan } from "../app/editor/export/tracker/technique-planner";
import type { MusicOptions, SoundEngine, TechniqueEvent } from "../app/editor/export/tracker/types";
import { FLAT_ENVELOPE } from "../app/editor/export/tracker/xm-format";
import { xmNative } from "../app/editor/export/tracker/xm-native";
import { encode, RATE } from "../app/editor/export/tracker/xm-rendered";
import { buildABCModel } from "../app/editor/model/from-abc/build-abc-model";
import { SF2Bank } from "../app/editor/sound/bank/index";
import { findSoundBank } from "../tools/places.mjs";

const file = readFileSync(findSoundBank() ?? "");
/**
 * A Buffer may be a view into a larger block of memory. Copying it into a new Uint8Array gives a
 * buffer that holds exactly the file.
 */
const bank = SF2Bank.parse(new Uint8Array(file).buffer);
/**
 * A sound engine that offers the bank and leaves the model as it is. Its render rejects, so work
 * that asks for rendered sound fails instead of being timed.
 */
const sound: SoundEngine = {
  settings: { volume: 0.85, reverb: 0, chorus: 0 },
  ready: async () => bank,
  soundModel: (model) => model,
  tailFor: () => 0,
  render: () => Promise.reject(new Error("Not part of this")),
};
const options: MusicOptions = { tempo: 120, mix: {}, includeDrums: true, swing: 50 };

/** Milliseconds that some work takes, and the longest time for which nothing else could run. */
async function watch(work: () => Promise<unknown>) {
  let blocked = 0;
  let last = performance.now();
  let isOver = false;
  // Looks again at each turn of the event loop. The time between two looks is how long other work
  // had to wait, and the longest such gap is kept.
  const look = () => {
    blocked = Math.max(blocked, performance.now() - last);
    last = performance.now();
    if (!isOver) setImmediate(look);
  };
  setImmediate(look);
  const start = performance.now();
  await work();
  const time = performance.now() - start;
  isOver = true;
  // This last look counts the stretch since the one before. Work that never yields is seen here
  // alone: 300 ms in one piece give "300 (300)". As isOver is set already, no further look is
  // planned.
  look();
  return `${Math.round(time)} (${Math.round(blocked)})`;
}

/** Voices of equal notes that fill so many seconds. */
function tuneOf(notes: number, voices: number, seconds: number) {
  const each = Math.ceil(notes / voices);
  // At 120 quarters a minute, a second holds 64 units of 1/128. For 100 notes in 2 voices over 60
  // s, each voice has 50 notes of 3840 / 50, rounded to 77 units. A length below 1 is raised to 1,
  // so very many notes last longer than asked.
  const length = Math.max(1, Math.round((64 * seconds) / each));
  // Steps of 5 through 8 letters meet each letter once before repeating, C A E c G D B F, so no
  // two neighbours share a pitch.
  const music = Array.from({ length: each }, (_, note) => `${"CDEFGABc"[(note * 5) % 8]}${length}`).join("");
  const parts = Array.from({ length: voices }, (_, voice) => `V:${voice + 1}\n${music}\n`);
  return buildABCModel(`X:1\nL:1/128\nQ:1/4=120\nK:C\n${parts.join("")}`);
}

/** Three notes at a time, again and again. */
const eventsOf = (count: number): TechniqueEvent[] =>
  Array.from({ length: count }, (_, id) => {
    // Three ids share an onset, 4 apart in pitch. Id 4 has onset 1, so it starts at 6, ends at 30
    // and has pitch 20 + 7 + 4 = 31. As a chord lasts 24 and the next comes after 6, up to twelve
    // notes overlap.
    const onset = Math.floor(id / 3);
    const pitch = 20 + ((onset * 7) % 30) + (id % 3) * 4;
    const instrument = 1 + (id % 3);
    return {
      id,
      start: 6 * onset,
      end: 6 * onset + 24,
      pitch,
      midi: pitch,
      volume: 40,
      instrument,
      track: id % 3,
    };
  });
const instruments = [220, 330, 440].map((pitch) => ({
  name: `${pitch} Hz`,
  pcm: Float32Array.from(
    { length: 40_000 },
    (_, frame) => Math.sin((2 * Math.PI * pitch * frame) / 33_452) / 4,
  ),
  relative: 0,
  fine: 0,
  loopStart: 0,
  loopLength: 0,
  envelope: FLAT_ENVELOPE,
}));

const pieces: object[] = [];
for (const notes of [100, 1000, 10_000]) {
  const duo = tuneOf(notes, 2, 60);
  const long = tuneOf(notes, 2, 600);
  const events = eventsOf(notes);
  const work = {
    // More don't fit into the format.
    ...(notes <= 1000 && { "MOD patterns": () => modNative(duo, options, sound) }),
    "XM simplified": () => xmNative(long, { ...options, simplified: true }, sound),
    "XM patterns": () => xmNative(long, options, sound),
    planner: () => plan(events),
    composites: () => build(events, instruments, XM_COMPOSITES),
  };
  const times: Record<string, string | number> = { notes };
  // One after the other, since work running at the same time would show up in the gaps that watch
  // measures.
  for (const [name, run] of Object.entries(work)) times[name] = await watch(run);
  pieces.push(times);
}
console.log("Milliseconds, and the longest time for which the page would stand still");
console.table(pieces);

/**
 * Two channels of sine waves with slightly different periods, so that left and right are not the
 * same data.
 */
const noise = (seconds: number, rate: number) =>
  [0, 1].map((side) =>
    Float32Array.from({ length: seconds * rate }, (_, frame) => Math.sin(frame / (20 + side)) / 2),
  );
const [short, long] = [noise(236.9, 44_100), noise(600, RATE)];
console.table({
  "MOD mix of 237 s": await watch(() => encodeMix(short, 44_100, "")),
  "XM mix of 600 s": await watch(() => encode(long, RATE, "")),
});
