/*
 * Tests loading, buffering and playback against a fake audio context whose clock the tests move by
 * hand, so seconds pass at once and positions come out exact. Each test begins with a new context,
 * an empty sample cache and a stubbed `fetch` that records its addresses. Closing the gate holds
 * the answers back, which lets a test put clicks, other tunes or a closing player into the middle
 * of a load. The results are read from the returned statuses, the recorded requests and the
 * sources that still sound.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { FakeAudioContext } from "../../../../../test/fake-audio";
import { tuneFrom } from "../../tracks/fixtures";
import { registerAudioContext } from "./audio-context";
import { CreateSynth } from "./buffer-synth";
import { playEvent } from "./play-event";
import { sampleCache } from "./sample-cache";
import { SynthController } from "./synth-controller";

/** Sources don't sound, but remember when and where they were started. */
let context: FakeAudioContext;
/** The paths of the samples that were asked for. */
let requests: string[];
/** Answers wait for this. */
let gate: Promise<void> | undefined;

beforeEach(() => {
  context = new FakeAudioContext();
  // A thousand frames a second keep buffers small and make frame numbers read as milliseconds.
  context.sampleRate = 1000;
  registerAudioContext(context.live);
  // The cache belongs to the module and would carry samples, and failed loads too, from one test
  // into the next.
  sampleCache.clear();
  requests = [];
  gate = undefined;
  vi.stubGlobal("fetch", async (address: string) => {
    // Recorded before the gate, so a request counts as soon as it is made, even if its answer is
    // held up.
    requests.push(address);
    await gate;
    return address.includes("missing")
      ? new Response("", { status: 404 })
      : new Response(new Uint8Array(4000).fill(1));
  });
  for (const kind of ["log", "error"] as const) vi.spyOn(console, kind).mockImplementation(() => {});
});
afterEach(() => {
  vi.unstubAllGlobals();
  vi.restoreAllMocks();
});

const tune = (music = "CDEF|") => tuneFrom(`K:C\n${music}`);
/**
 * Sources that sound now: started and not stopped since.
 */
const started = () =>
  context.nodes.filter((node) => node.started !== undefined && node.stopped === undefined);

test("every sample is asked for once, whoever needs it", async () => {
  const [first, second] = [new CreateSynth(), new CreateSynth()];
  const reports = await Promise.all([
    first.init({ visualObj: tune("CDC,,,,|") }),
    second.init({ visualObj: tune("DE|") }),
  ]);
  // D4 counts as cached for the second synth although the first is still loading it, because the
  // cache holds promises. A pitch without a sample, here 12, is reported and does not keep the
  // others from loading.
  expect(reports).toEqual([
    {
      loaded: ["acoustic_grand_piano:C4", "acoustic_grand_piano:D4"],
      cached: [],
      error: ["acoustic_grand_piano: no sample for 12"],
    },
    { loaded: ["acoustic_grand_piano:E4"], cached: ["acoustic_grand_piano:D4"], error: [] },
  ]);
  const folder = "/midi-js-soundfonts/FluidR3_GM/acoustic_grand_piano-mp3";
  expect(requests).toEqual([`${folder}/C4.mp3`, `${folder}/D4.mp3`, `${folder}/E4.mp3`]);
});

test("a location without samples fails each time, and another one is asked anew", async () => {
  const load = (soundFontUrl: string) =>
    new CreateSynth().init({ visualObj: tune("C|"), options: { soundFontUrl } });
  for (const _ of [1, 2])
    await expect(load("/missing")).rejects.toThrow("No sample could be loaded from /missing/");
  expect(await load("/there")).toMatchObject({ loaded: ["acoustic_grand_piano:C4"] });
  // Three loads, two requests: the second try at "/missing" gets the remembered failure without
  // asking again, while "/there" is another folder with samples of its own.
  expect(requests).toHaveLength(2);
});

test("the buffer holds the music and its last fade, and is played from any place", async () => {
  const synth = new CreateSynth();
  await expect(synth.prime()).rejects.toThrow("MIDI is not supported in this browser.");
  await synth.init({ visualObj: tune() });
  // Four quarter notes last 2 seconds, and 0.2 are added for the fade.
  expect(await synth.prime()).toEqual({ status: "running", duration: 2.2 });
  expect(synth.getAudioBuffer()?.length).toBe(2200);
  expect(synth.getAudioBuffer()?.getChannelData(1)[400]).toBeGreaterThan(0);

  synth.start();
  // A second start while the music runs must not lay another source over the first.
  synth.start();
  expect(started()).toHaveLength(1);
  context.currentTime = 1.5;
  expect([synth.pause(), synth.pause()]).toEqual([1.5, 1.5]);
  // Without a unit the place is a part of the music without its fade: 0.5 of 2 seconds is 1. A
  // quarter of a second later the pause tells 1.25.
  synth.seek(0.5);
  synth.start();
  context.currentTime = 1.75;
  expect(synth.pause()).toBe(1.25);
  // Two beats of half a second each; a pause while nothing sounds tells the place that was sought.
  synth.seek(2, "beats");
  expect(synth.pause()).toBe(1);
});

test("silence gives no buffer, and too much music is refused before it takes memory", async () => {
  const synth = new CreateSynth();
  await synth.init({ sequence: { tracks: [], totalDuration: 0 } });
  expect(await synth.prime()).toEqual({ status: "empty", seconds: 0 });
  expect(() => synth.download()).toThrow("No rendered audio");
  // A measure of 1e9 milliseconds is a million seconds, which would need 1e9 frames for each
  // channel.
  await synth.init({ visualObj: tune(), millisecondsPerMeasure: 1e9 });
  await expect(synth.prime()).rejects.toThrow("Audio exceeds the audio-buffer safety limit");
});

test("a single chord sounds at once, its grace notes first", async () => {
  await playEvent(
    [60, 64].map((pitch) => ({ pitch, instrument: 0, duration: 0.25, volume: 90 })),
    [{ pitch: 62, volume: 60 }],
    2000,
  );
  // Each pitch has a track of its own, but all are mixed into one buffer and so sound from one
  // source.
  expect(started()).toHaveLength(1);
  // The grace note stands first on the first track, so its sample is asked for first. The slice
  // cuts the note's name from before ".mp3".
  expect(requests.map((request) => request.slice(-6, -4))).toEqual(["D4", "C4", "E4"]);
});

/** Holds up all samples until the test opens it. */
function closeGate(): () => void {
  // The promise runs its function at once, so `open` is the real resolver by the time it is
  // returned.
  let open = () => {};
  gate = new Promise((resolve) => {
    open = resolve;
  });
  return open;
}

const long = "CDEF|CDEF|";

test("a click during the load counts when it is done; another tune takes the place of the first", async () => {
  const player = new SynthController();
  expect(await player.play()).toEqual({ status: "loading" });
  const open = closeGate();
  const first = player.setTune(tune(), true);
  // An odd number of clicks: start, pause and start again leave the player playing.
  const clicks = [player.play(), player.play(), player.play()];
  const second = player.setTune(tune(long), false);
  open();
  expect([await first, await second]).toEqual([
    { status: "no-audio-context" },
    { status: "no-audio-context" },
  ]);
  expect(await Promise.all(clicks)).toEqual(Array(3).fill({ status: "ok" }));
  // 4.2 seconds are the two measures of the second tune with the fade; the first tune would give
  // 2.2.
  expect([player.isStarted, player.midiBuffer?.duration, started().length]).toEqual([true, 4.2, 1]);
});

test("a player that is closed while it loads stays silent", async () => {
  const player = new SynthController();
  const open = closeGate();
  const loaded = player.setTune(tune(), true);
  const played = player.play();
  player.destroy();
  open();
  expect([await loaded, await played]).toEqual([{ status: "no-audio-context" }, { status: "loading" }]);
  expect([player.isLoaded, player.isLoading, started().length]).toEqual([false, false, 0]);
  // Closing drops the click that was waiting, but not the tune: a new click loads and plays it.
  await player.play();
  expect(player.isStarted).toBe(true);
});

test("changes of the speed go on where the music was; one that fails goes back", async () => {
  const player = new SynthController();
  await player.setTune(tune(long), false);
  await player.play();
  // Half of four seconds. The part is what counts when the speed changes, not the seconds.
  player.setProgress(0.5, 4000);
  const changes = [player.setWarp("200"), player.setWarp("50")];
  expect((await Promise.all(changes)).map((result) => result?.status)).toEqual([
    "no-audio-context",
    "created",
  ]);
  context.currentTime = 1;
  // At 50 percent the music lasts 8 seconds, so its half is at 4, and the clock has moved on by 1.
  expect([player.isStarted, player.currentTempo, player.midiBuffer?.pause()]).toEqual([true, 60, 5]);

  // At 1 percent the four seconds become 400, and at this rate that is 8e9 frames, far too many.
  // The speed goes back to 50, but the player stays unloaded, so the next play has to load first.
  context.sampleRate = 20_000_000;
  await expect(player.setWarp(1)).rejects.toThrow("Audio exceeds the audio-buffer safety limit");
  expect([player.warp, player.currentTempo, player.isLoaded, player.isLoading]).toEqual([
    50,
    60,
    false,
    false,
  ]);
});

test("everyone who waits for a load hears of its failure, and the next click tries again", async () => {
  const player = new SynthController();
  const open = closeGate();
  // Both promises are gathered before the gate opens, so neither rejection finds itself without a
  // handler.
  const outcomes = Promise.allSettled([
    player.setTune(tune(), true, { soundFontUrl: "/missing" }),
    player.play(),
  ]);
  open();
  expect((await outcomes).map(({ status }) => status)).toEqual(["rejected", "rejected"]);
  player.options = {};
  expect(await player.play()).toEqual({ status: "ok" });
});
