/*
 * Plays a tiny bank of sine waves in a real browser page and checks pitch, loudness, timing and
 * voice handling on the sound that comes out. The bank is built here, carried to the page as text
 * and loaded there before a test makes a synthesizer. Most checks render one second offline and
 * measure slices of it; voice stealing, room reuse and a recording's natural end run on a live
 * context, since they depend on its clock or on limits that offline rendering skips. The last test
 * measures the built-in bank instead.
 */
import type { Page } from "playwright-core";
import { expect, test } from "vitest";
import { openEditor } from "../../../../test/page";
import { writeBank, type ZonePlan } from "../../../../test/tiny-bank";

const RATE = 44_100;
/** A period of 441 Hz, then a tenth of a second an octave higher, then half a second of 441 Hz. */
const POINTS = Array.from({ length: 100 + 4410 + 22_050 }, (_, point) => {
  // At 44,100 points a second, a period of 100 points is 441 Hz and one of 50 is 882 Hz, so the
  // pitch tells which part of a recording is playing.
  const period = point >= 100 && point < 4510 ? 50 : 100;
  return Math.round(8000 * Math.sin((2 * Math.PI * point) / period));
});
/**
 * The first loops its opening period and has the higher octave behind the loop, heard once the
 * loop is left. The third holds one period at 1500 points a second, hence 15 Hz; key 120 lies five
 * octaves above key 60, which gives 15 × 32 = 480 Hz.
 */
const SAMPLES = [
  { start: 0, end: 4510, loop: [0, 100] },
  { start: 4510, end: POINTS.length },
  { start: 0, end: 100, rate: 1500 },
] as const;

/**
 * Keys are SoundFont generator numbers: 53 picks an entry of `SAMPLES`, and 54 tells how it loops,
 * 1 throughout and 3 until the release.
 */
const LOOPED = { 53: 0, 54: 1 };
/**
 * The place in the list is the program number that the tests ask for, so new zones belong at the
 * end. `38: 0` is a release of 2^0 = 1 second, long enough to hear what follows the loop or to cut
 * a fade midway. Program 3 fixes its key at 60 and its velocity at 127.
 */
const PROGRAMS: readonly ZonePlan[] = [
  { g: LOOPED },
  { g: { 53: 0, 54: 3, 38: 0 } },
  { g: { 53: 2, 54: 1 } },
  { g: { ...LOOPED, 46: 60, 47: 127 } },
  { g: { ...LOOPED, 38: 0 } },
  { g: { 53: 1 } },
];
/** All keys are open hi-hats but the highest, a closed one. It cuts the others, and is silent itself here. */
const CLOSED = 81;
/**
 * A key range packs its highest key in the upper byte and its lowest in the lower one: 256 × 80
 * spans keys 0 to 80, and 257 × 81 is key 81 alone. Both zones share exclusive class 1, without
 * which neither would cut the other.
 */
const KIT: readonly ZonePlan[] = [
  { g: { 43: 256 * (CLOSED - 1), 57: 1, 53: 1, 56: 0 } },
  { g: { 43: 257 * CLOSED, 57: 1, 53: 1, 47: 0 } },
];

function soundBank(): string {
  // Nothing goes to the room, so that silence is silence.
  const dry = ({ g }: ZonePlan): ZonePlan => ({ g: { 16: 0, ...g } });
  // Melodic instruments come first, so that a program's number is also its instrument's index; the
  // kit follows at `PROGRAMS.length`. Programs beyond the list fall back to instrument 0.
  const bytes = writeBank({
    points: POINTS,
    samples: SAMPLES,
    instruments: [...PROGRAMS.map((zone) => [dry(zone)]), KIT.map(dry)],
    presets: [
      ...Array.from({ length: 128 }, (_, program) => ({
        bank: 0,
        program,
        zones: [{ g: { 41: program < PROGRAMS.length ? program : 0 } }],
      })),
      { bank: 128, program: 0, zones: [{ g: { 41: PROGRAMS.length } }] },
    ],
  });
  return Buffer.from(bytes).toString("base64");
}

/**
 * What a note leaves out is filled in by `render`. `letGo` is taken off before the event reaches
 * the synthesizer.
 */
interface Note {
  t0?: number;
  dur?: number;
  midi?: number;
  vel?: number;
  program?: number;
  track?: number;
  isDrums?: boolean;
  /** Audio-clock time at which the note is let go. */
  letGo?: number;
}

/**
 * The load is awaited, because `sampleNote` throws on a synthesizer that has no bank.
 */
async function openWithSines(): Promise<Page> {
  const page = await openEditor();
  await page.evaluate(async (bank) => {
    const bytes = Uint8Array.from(atob(bank), (letter) => letter.charCodeAt(0));
    await window.modules.sound.ABCGM.loadSF2(new File([bytes], "sines.sf2"));
  }, soundBank());
  return page;
}

/** Frequency and peak in each tenth of a second. */
function render(page: Page, ...notes: Note[]) {
  // The callback runs in the browser and can't see this module's constants, so the rate travels as
  // an argument.
  return page.evaluate(
    async ([notes, rate]) => {
      const context = new OfflineAudioContext(1, rate, rate);
      const synth = new window.modules.sound.SampledGMSynth(context, { offline: true, mix: {} });
      for (const { letGo, ...note } of notes) {
        const event = { t0: 0, dur: 0.5, midi: 60, vel: 1, program: 0, track: 0, isDrums: false, ...note };
        const { sources } = synth.sampleNote(event);
        // Called before rendering starts, while the clock stands at 0: the release is scheduled
        // ahead, not made at once.
        if (letGo !== undefined) for (const source of sources) source.gmRelease(false, letGo);
      }
      const wave = (await context.startRendering()).getChannelData(0);
      return Array.from({ length: 8 }, (_, tenth) => {
        // The compressor delays everything by some milliseconds.
        const part = wave.slice((tenth + 0.2) * 4410, (tenth + 0.9) * 4410);
        const peak = Math.max(...part.map(Math.abs));
        // Counts upward zero crossings, one per period. A slice lasts 0.07 s, so 441 Hz gives 30
        // or 31 of them, read as 429 or 443 Hz.
        const rises = part.filter((value, place) => value >= 0 && (part[place - 1] ?? 0) < 0).length;
        return { peak, hertz: peak < 1e-4 ? 0 : Math.round(rises / 0.07) };
      });
    },
    [notes, RATE] as const,
  );
}

/**
 * A precision of -1.6 allows 10^1.6 / 2, about 20 Hz. One crossing more or less shifts the reading
 * by 14 Hz and passes; two shift it by 29 Hz and fail.
 */
const near = (hertz: number) => expect.closeTo(hertz, -1.6);

test("notes have the pitch of their key, end with their time, and are as loud as they are struck", async () => {
  const page = await openWithSines();
  const [first, ...rest] = await render(page, { midi: 60, dur: 0.3 });
  expect([first?.hertz, ...rest.map(({ hertz }) => hertz)]).toEqual([441, 441, 441, 0, 0, 0, 0, 0].map(near));
  const soft = await render(page, { vel: 0.5 });
  // Amplitude goes with the square of the velocity: 0.5 × 0.5 = 0.25.
  expect((soft[0]?.peak ?? 0) / (first?.peak ?? 0)).toBeCloseTo(0.25, 2);

  const hertz = async (note: Note) => (await render(page, note))[2]?.hertz;
  expect(await hertz({ midi: 72 })).toEqual(near(882));
  expect(await hertz({ midi: 72, program: 3 })).toEqual(near(441));
  // A recording at a rate that browsers have no buffers for: 15 Hz, eight octaves higher here.
  expect(await hertz({ midi: 120, program: 2 })).toEqual(near(480));
});

test("the first note is as loud as the next one", async () => {
  const page = await openWithSines();
  const [first = 0, next = 1] = await page.evaluate(async () => {
    const context = new OfflineAudioContext(1, 2 * 44_100, 44_100);
    const synth = new window.modules.sound.SampledGMSynth(context, { offline: true, mix: {} });
    const strokes = [0, 1.6];
    for (const t0 of strokes)
      synth.sampleNote({ t0, dur: 0.02, midi: 60, vel: 1, program: 0, track: 0, isDrums: false });
    const wave = (await context.startRendering()).getChannelData(0);
    return strokes.map((t0) => Math.max(...wave.slice(t0 * 44_100, (t0 + 0.1) * 44_100).map(Math.abs)));
  });
  expect(first / next).toBeCloseTo(1, 1);
});

test("a sample that loops while its note is held plays on when it is let go", async () => {
  const page = await openWithSines();
  const pitches = async (note: Note) => (await render(page, note)).map(({ hertz }) => hertz);
  const expected = [441, 441, 441, 882, 0, 0, 0, 0].map(near);
  expect(await pitches({ program: 1, dur: 0.3 })).toEqual(expected);
  // The note was planned to leave its loop at 0.7 s. Letting go at 0.3 s must replace that planned
  // tail, with the same result as a note of that length.
  expect(await pitches({ program: 1, dur: 0.7, letGo: 0.3 })).toEqual(expected);
});

test("a recording sounds to its end, also an octave lower on speakers of half its rate", async () => {
  const page = await openWithSines();
  const seconds = await page.evaluate(async () => {
    // The recording lasts half a second at its own pitch, and key 48 plays it at half speed, so a
    // full second has to pass. The note is held for 2 s, so that its release can't be what ends
    // it.
    const context = new AudioContext({ sampleRate: 22_050 });
    const synth = new window.modules.sound.SampledGMSynth(context, { mix: {} });
    const note = { t0: 0, dur: 2, midi: 48, vel: 1, program: 5, track: 0, isDrums: false };
    const [source] = synth.sampleNote(note).sources;
    await new Promise((done) => source?.addEventListener("ended", done));
    return context.currentTime;
  });
  expect(seconds).toBeGreaterThan(1);
});

test("the 385th voice takes the place of the oldest", async () => {
  const page = await openWithSines();
  const counts = await page.evaluate(() => {
    // Needs a live context, as the limit on voices isn't applied offline.
    const synth = new window.modules.sound.SampledGMSynth(new AudioContext(), { mix: {} });
    const play = (midi: number) =>
      synth.sampleNote({ t0: 0, dur: 60, midi, vel: 0.1, program: 0, track: 0, isDrums: false }).sources;
    // Program 0 has one region, so a note is one voice, and 60 s keeps them sounding throughout
    // the test.
    const voices = Array.from({ length: 384 }, (_, number) => play(40 + (number % 40))).flat();
    const count = () => [
      synth.counts.steals,
      voices.flatMap((voice, index) => (voice.gmStolen ? index : [])),
    ];
    return [count(), play(60).length, count()];
  });
  expect(counts).toEqual([[0, []], 1, [1, [0]]]);
});

test("a closed hi-hat cuts the open one of another voice", async () => {
  const page = await openWithSines();
  const open = { isDrums: true, midi: 46, dur: 0.01, track: 1 };
  const peaks = async (...notes: Note[]) => (await render(page, ...notes)).map(({ peak }) => peak > 1e-4);
  expect(await peaks(open)).toEqual([true, true, true, true, true, false, false, false]);
  // The two strokes are on different tracks, yet drums share one group. The cut at 0.2 s fades in
  // 8 ms, over before the third slice begins at 0.22 s.
  expect(await peaks(open, { isDrums: true, midi: CLOSED, t0: 0.2, track: 2 })).toEqual([
    true,
    true,
    false,
    false,
    false,
    false,
    false,
    false,
  ]);
});

test("a fading note that is cut fades on from where it is", async () => {
  const page = await openWithSines();
  const peaks = await page.evaluate(async () => {
    const context = new OfflineAudioContext(1, 44_100, 44_100);
    const synth = new window.modules.sound.SampledGMSynth(context, { offline: true, mix: {} });
    const event = { t0: 0, dur: 0.1, midi: 60, vel: 1, program: 4, track: 0, isDrums: false };
    // By 0.7 s the note has been fading for 0.6 s of its 1 s release, so the cut meets an envelope
    // already on its way down.
    for (const source of synth.sampleNote(event).sources) source.gmRelease(true, 0.7);
    const wave = (await context.startRendering()).getChannelData(0);
    const peak = (from: number, to: number) =>
      Math.max(...wave.slice(from * 44_100, to * 44_100).map(Math.abs));
    return [peak(0.02, 0.1), peak(0.68, 0.7), peak(0.7, 0.72), peak(0.73, 0.8)];
  });
  const [held = 0, before = 0, cut = 0, after = 0] = peaks;
  // By 100 dB in a second, as the bank has it.
  expect(20 * Math.log10(before / held)).toBeCloseTo(-57, -1);
  // A cut that restarted from the held level would be louder here than just before it.
  expect(cut).toBeLessThanOrEqual(before);
  expect(after).toBeLessThan(1e-6);
});

test("what is stopped falls silent at once, and without a click", async () => {
  const page = await openWithSines();
  const [usual = 0, last = 1, after] = await page.evaluate(async () => {
    const context = new OfflineAudioContext(1, 44_100, 44_100);
    const synth = new window.modules.sound.SampledGMSynth(context, { offline: true, mix: {} });
    synth.sampleNote({ t0: 0, dur: 1, midi: 60, vel: 1, program: 0, track: 0, isDrums: false });
    // Where a rendering can pause and the wave is at its top.
    const stop = 20_224;
    // `suspend` rounds up to a block of 128 frames, and 20,224 is 158 × 128. The quarter frame
    // less keeps a rounding error from pushing the pause one block on.
    const paused = context.suspend((stop - 0.25) / 44_100).then(() => {
      synth.stop();
      return context.resume();
    });
    const [wave] = await Promise.all([context.startRendering(), paused]);
    // A click is a jump between neighbouring samples, so steps are compared rather than levels.
    const steps = wave.getChannelData(0).map((value, place, all) => Math.abs(value - (all[place - 1] ?? 0)));
    const greatest = (from: number, to: number) => Math.max(...steps.slice(from, to));
    return [greatest(10_000, stop), greatest(stop, stop + 1000), greatest(stop + 1000, 44_100)];
  });
  expect(last).toBeLessThanOrEqual(usual);
  expect(after).toBe(0);
});

test("a room serves the next synthesizer once nothing is left of what has sounded in it", async () => {
  const page = await openWithSines();
  const [isSame, loudest] = await page.evaluate(async () => {
    const { SampledGMSynth } = window.modules.sound;
    const context = new AudioContext();
    const until = async (time: number) => {
      while (context.currentTime < time) await new Promise((done) => setTimeout(done, 50));
    };
    /** The loudest moment of a room in the next tenth of a second. */
    const listen = async (room: AudioNode, offset: number) => {
      // With an offset of 0 the source adds nothing, and what the analyser hears is left over in
      // the room.
      const source = new ConstantSourceNode(context, { offset });
      const analyser = new AnalyserNode(context, { fftSize: 4096 });
      source.connect(room).connect(analyser);
      source.start();
      await until(context.currentTime + 0.1);
      source.disconnect();
      const wave = new Float32Array(4096);
      analyser.getFloatTimeDomainData(wave);
      return Math.max(...wave.map(Math.abs));
    };
    const synth = new SampledGMSynth(context, { mix: {} });
    const loud = await listen(synth.room, 1);
    synth.dispose();
    // The old room comes back after 50 ms and then twice its length of 1.65 s, about 3.4 s in all;
    // 30 s leaves ample margin without waiting forever.
    const patience = context.currentTime + 30;
    let { room } = new SampledGMSynth(context, { mix: {} });
    while (room !== synth.room && context.currentTime < patience) {
      await until(context.currentTime + 0.5);
      ({ room } = new SampledGMSynth(context, { mix: {} }));
    }
    return [room === synth.room, (await listen(room, 0)) / loud];
  });
  expect([isSame, loudest]).toEqual([true, 0]);
});

/** Decibels above the flute, at one written loudness. */
const BALANCE = {
  piano: [0, -6.5],
  "church organ": [19, -1.8],
  "nylon guitar": [24, -2.5],
  violin: [40, 2.2],
  strings: [48, -2.2],
  trumpet: [56, -2.6],
  clarinet: [71, 0],
} as const;

test("the instruments of the built-in bank are in balance", async () => {
  const page = await openEditor({ sound: true });
  const levels = await page.evaluate(
    async (programs) => {
      await window.modules.sound.ABCGM.ready();
      const levels: number[] = [];
      for (const program of programs) {
        const context = new OfflineAudioContext(1, 44_100, 44_100);
        const synth = new window.modules.sound.SampledGMSynth(context, { offline: true, mix: {} });
        synth.sampleNote({ t0: 0, dur: 1, midi: 60, vel: 0.8, program, track: 0, isDrums: false });
        const wave = (await context.startRendering()).getChannelData(0);
        // Energy over the whole second in decibels, so that subtracting two levels gives the ratio
        // of their energies.
        levels.push(10 * Math.log10(wave.reduce((sum, value) => sum + value * value, 0)));
      }
      return levels;
    },
    [73, ...Object.values(BALANCE).map(([program]) => program)],
  );
  const [flute = 0, ...others] = levels;
  // The levels come back in the order of `BALANCE`, behind the flute's, so the index joins each to
  // its name.
  for (const [index, [name, [, expected]]] of Object.entries(BALANCE).entries()) {
    expect(Math.abs((others[index] ?? 0) - flute - expected), name).toBeLessThan(1);
  }
});
