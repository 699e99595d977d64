/** How long listeners wait: for the sound bank, from the click to the first note, and for a file. */
import { buildABCModel } from "../app/editor/model/from-abc/build-abc-model";
import { playbackEvents } from "../app/editor/sound/engine/events";
import { withBuiltEditor } from "./built-editor";

/** Four voices of eighths. */
function tuneOf(notes: number): string {
  // One repetition has 16 notes in a voice, 64 in all four. 100 notes become 2 repetitions with
  // 128; 4800 become 75, which are 1200 eighths a voice at a quarter of a second each, so 300
  // seconds.
  const music = "CDEF GABc|cBAG FEDC|\n".repeat(Math.ceil(notes / 64));
  const voices = [1, 2, 3, 4].map((voice) => `V:${voice}\n%%MIDI program ${voice * 12}\n${music}`);
  return `X:1\nM:4/4\nL:1/8\nQ:1/4=120\nK:C\n${voices.join("")}`;
}

const eventTimes = [100, 1000, 10_000].map((notes) => {
  const model = buildABCModel(tuneOf(notes));
  const times = Array.from({ length: 5 }, () => {
    const start = performance.now();
    // The empty loop takes the events to the last one, so that the time covers them all even if
    // they are made only when asked for.
    for (const _ of playbackEvents(model, { swing: 66 }));
    return performance.now() - start;
  });
  return { notes, "events ms": Number(Math.min(...times).toFixed(2)) };
});
console.table(eventTimes);

declare global {
  interface Window {
    /** Milliseconds that some work takes, and the longest pause of the page meanwhile. */
    watchPage(work: () => Promise<unknown>): Promise<{ time: number; blocked: number }>;
  }
}

await withBuiltEditor({ bank: true }, async (open) => {
  const { page } = await open();
  await page.evaluate(() => {
    window.watchPage = async (work) => {
      const start = performance.now();
      let last = start;
      let blocked = 0;
      const look = () => {
        // A busy page can't run the timer. If it ran at 10 ms and next at 90 ms, the gap of 80 ms
        // counts as the pause. An idle page still shows the timer's own interval.
        blocked = Math.max(blocked, performance.now() - last);
        last = performance.now();
      };
      const watch = setInterval(look, 1);
      await work();
      const time = performance.now() - start;
      // Work that ends with a long pause leaves the timer no turn to see it. These 20 ms give it
      // one; they come after the time is taken and don't add to it.
      await new Promise((done) => setTimeout(done, 20));
      clearInterval(watch);
      return { time: Math.round(time), blocked: Math.round(blocked) };
    };
  });

  const bank = await page.evaluate(async () => {
    const { time, blocked } = await window.watchPage(() => window.modules.sound.ABCGM.ready());
    return { "bank ms": time, "page blocked ms": blocked };
  });
  console.table([bank]);

  const rows: object[] = [];
  for (const notes of [100, 1000, 10_000]) {
    const row = await page.evaluate(async (abc) => {
      const { platform, sound } = window.modules;
      platform.services.library.loadDocument({ abc });
      const starts: { time: number; blocked: number }[] = [];
      // The plays follow one another with no stop between them. Of their times the least counts,
      // while the pauses are listed one by one.
      for (let round = 0; round < 3; round++) starts.push(await window.watchPage(() => sound.play()));
      await new Promise((done) => setTimeout(done, 3000));
      sound.stopAudio();
      const { activeVoices, missing } = sound.ABCGM.inspect();
      return {
        "click to anchor ms": Math.min(...starts.map(({ time }) => time)),
        "page blocked ms": starts.map(({ blocked }) => blocked).join(", "),
        "voices after Stop": activeVoices,
        missing,
      };
    }, tuneOf(notes));
    rows.push({ notes, ...row });
  }
  console.table(rows);

  // Five minutes of four voices.
  const file = await page.evaluate(async (abc) => {
    const { editing, platform, sound } = window.modules;
    platform.services.library.loadDocument({ abc });
    const music = editing.getABCModel();
    // The watcher hands back only times, so the callback leaves the audio in this variable. One
    // frame is the shortest buffer that browsers allow.
    let rendered = new AudioBuffer({ length: 1, sampleRate: 44_100 });
    const rendering = await window.watchPage(async () => {
      rendered = await sound.renderModelAudio(music);
    });
    const writing = await window.watchPage(() => sound.audioBufferToWavAsync(rendered));
    // Audio of 300 seconds rendered in 6000 ms gives 50 times real time.
    return {
      "rendered s": Math.round(rendered.duration),
      "times real time": Number(((1000 * rendered.duration) / rendering.time).toFixed(1)),
      "frames encoded a ms": Math.round(rendered.length / writing.time),
      "page blocked ms": Math.max(rendering.blocked, writing.blocked),
    };
  }, tuneOf(4800));
  console.table([file]);
});
