/** How long listeners wait: for the sound bank, from the click to the first note, and for a file. */
import { buildABCModel } from "../app/editor/model/from-abc/build-abc-model";
import { playbackEvents } from "../app/editor/sound/engine/events";
import { withBuiltEditor } from "./built-editor";

/** Four voices of eighths. */
function tuneOf(notes: number): string {
  const music = "CDEF GABc|cBAG FEDC|\n".repeat(Math.ceil(notes / 64));
  const voices = [1, 2, 3, 4].map((voice) => `V:${voice}\n%%MIDI program ${voice * 12}\n${music}`);
  return `X:1\nM:4/4\nL:1/8\nQ:1/4=120\nK:C\n${voices.join("")}`;
}

const eventTimes = [100, 1000, 10_000].map((notes) => {
  const model = buildABCModel(tuneOf(notes));
  const times = Array.from({ length: 5 }, () => {
    const start = performance.now();
    for (const _ of playbackEvents(model, { swing: 66 }));
    return performance.now() - start;
  });
  return { notes, "events ms": Number(Math.min(...times).toFixed(2)) };
});
console.table(eventTimes);

await withBuiltEditor({ bank: true }, async (open) => {
  const { page } = await open();

  const bank = await page.evaluate(async () => {
    let last = performance.now();
    let blocked = 0;
    const watch = setInterval(() => {
      blocked = Math.max(blocked, performance.now() - last);
      last = performance.now();
    }, 1);
    const start = performance.now();
    await window.modules.sound.ABCGM.ready();
    const time = performance.now() - start;
    await new Promise((done) => setTimeout(done, 20));
    clearInterval(watch);
    return { "bank ms": Math.round(time), "page blocked ms": Math.round(blocked) };
  });
  console.table([bank]);

  const rows: object[] = [];
  for (const notes of [100, 1000, 10_000]) {
    const row = await page.evaluate(async (abc) => {
      const { platform, sound } = window.modules;
      platform.services.library.loadDocument({ abc });
      const starts: number[] = [];
      for (let round = 0; round < 3; round++) {
        const click = performance.now();
        await sound.play();
        starts.push(performance.now() - click);
      }
      await new Promise((done) => setTimeout(done, 3000));
      sound.stopAudio();
      const { activeVoices, missing } = sound.ABCGM.inspect();
      return {
        "click to anchor ms": Math.round(Math.min(...starts)),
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
    const frames: number[] = [performance.now()];
    const watch = setInterval(() => frames.push(performance.now()), 1);
    const start = performance.now();
    const rendered = await sound.renderModelAudio(music);
    const between = performance.now();
    await sound.audioBufferToWavAsync(rendered);
    const end = performance.now();
    clearInterval(watch);
    const pauses = frames.map((time, at) => time - (frames[at - 1] ?? time));
    return {
      "rendered s": Math.round(rendered.duration),
      "times real time": Number(((1000 * rendered.duration) / (between - start)).toFixed(1)),
      "frames encoded a ms": Math.round(rendered.length / (end - between)),
      "page blocked ms": Math.round(Math.max(...pauses)),
    };
  }, tuneOf(4800));
  console.table([file]);
});
