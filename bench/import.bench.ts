/** What MIDI files, MusicXML scores and the cleanup of imported texts cost, and how long an import holds the page up. */
import { estimateMelody } from "../app/editor/import/audio/estimate-melody";
import { cleanupImportedABC } from "../app/editor/import/cleanup/clean-abc";
import { MidiFile } from "../app/editor/import/midi/midi-file";
import { encodeModelMidi } from "../app/editor/import/midi/model-midi";
import { readMidi } from "../app/editor/import/midi/read";
import { transcribeMidi } from "../app/editor/import/midi/transcribe";
import { writeMidi } from "../app/editor/import/midi/write";
import { midiNotesToModel } from "../app/editor/model/midi-model";
import { withBuiltEditor } from "./built-editor";
import { measure } from "./measure";

/** Eighth notes, one after the other. */
function fileOf(notes: number): Uint8Array {
  const midi = new MidiFile();
  const track = midi.addTrack();
  for (let place = 0; place < notes; place++) {
    // Pitches run from 60 to 79 and start over, and a note ends on the tick where the next begins:
    // note 2 lasts from 80 to 120.
    track.addNote({ midi: 60 + (place % 20), velocity: 1, ticks: place * 40, durationTicks: 40 });
  }
  return writeMidi(midi);
}

/**
 * The bytes and the model are made once, before any clock starts, so that writing is timed without
 * reading and reading without building the file.
 */
function measureFile(notes: number) {
  const bytes = fileOf(notes);
  const model = midiNotesToModel(readMidi(bytes));
  const request = { bytes, configs: [], title: "" };
  return {
    notes,
    "read ms": measure(() => readMidi(bytes)),
    "written ms": measure(() => encodeModelMidi(model)),
    // The longest file has more notes than a text can hold.
    "transcribed ms": notes > 20_000 ? undefined : measure(() => transcribeMidi(request)),
  };
}
// The result is dropped: this run lets the engine compile the code, which would otherwise weigh on
// the first row of the table.
measureFile(1000);
console.table([1000, 10_000, 250_000].map(measureFile));

/**
 * The blank line at the end closes the tune, so that repeating the text gives a book of separate
 * tunes.
 */
const TUNE = "X:1\nL:1/8\nK:G\nV:1\nGABc dedB|c2ec B2dB|\nV:2\nz8|z8|\n\n";
const cleaned = (tunes: number) => ({
  tunes,
  "cleaned ms": measure(() => cleanupImportedABC(TUNE.repeat(tunes))),
});
console.table([500, 1000].map(cleaned));

/** Eighth notes with words, eight in a bar. */
function scoreOf(notes: number): string {
  const note = (place: number) =>
    `<note><pitch><step>${"CDEFGAB"[place % 7]}</step><octave>5</octave></pitch><duration>1</duration><voice>1</voice><type>eighth</type><notations><articulations><staccato/></articulations></notations><lyric><text>la</text></lyric></note>`;
  // Adding the bar to the place starts each measure one step higher than the last. The number of
  // notes should be a multiple of 8, since a part of a measure is dropped.
  const measures = Array.from(
    { length: notes / 8 },
    (_, bar) => `<measure>${Array.from({ length: 8 }, (_, place) => note(bar + place)).join("")}</measure>`,
  );
  // With a string as its pattern, replace changes the first match alone, so the divisions are
  // declared once, at the head of the first measure. With 2 divisions to a quarter, a duration of
  // 1 is an eighth.
  const divided = measures
    .join("")
    .replace("<note>", "<attributes><divisions>2</divisions></attributes><note>");
  return `<score-partwise><part id="P1">${divided}</part></score-partwise>`;
}

/** Half a second for each note. */
function measureRecording(seconds: number) {
  const rate = 8000;
  const pcm = Float32Array.from({ length: seconds * rate }, (_, at) => {
    // The pitch climbs a semitone every half second and falls back after twelve. Sample 12,000
    // lies at 1.5 s, which gives step 3 and 220 * 2^(3/12), about 262 Hz.
    const frequency = 220 * 2 ** ((Math.floor((2 * at) / rate) % 12) / 12);
    return 0.3 * Math.sin((2 * Math.PI * frequency * at) / rate);
  });
  return { seconds, "heard ms": measure(() => estimateMelody(pcm, rate, { bpm: 120, gate: 0.008 })) };
}
console.table([45, 90, 180].map(measureRecording));

await withBuiltEditor({ bank: false }, async (open) => {
  const { page } = await open();
  /** The best of five, each with a document of its own. */
  const measureScore = (xml: string) =>
    page.evaluate((xml) => {
      const { importing } = window.modules;
      const times = Array.from({ length: 5 }, () => {
        // Parsing stays outside the clock. The time called read then ends the first measurement
        // and begins the second.
        const score = importing.parseMusicXML(xml);
        const start = performance.now();
        const { notes } = importing.musicXMLToModel(score, "");
        const read = performance.now();
        importing.musicXMLToABC(score, "");
        return { notes: notes.length, read: read - start, written: performance.now() - read };
      });
      return {
        notes: times[0]?.notes,
        "score read ms": Math.round(Math.min(...times.map(({ read }) => read))),
        "score written ms": Math.round(Math.min(...times.map(({ written }) => written))),
      };
    }, xml);
  console.table([await measureScore(scoreOf(1000)), await measureScore(scoreOf(10_000))]);

  const heap = async () => {
    // Garbage is collected first, so that the figure counts what is still held and not what merely
    // awaits collection.
    const client = await page.context().newCDPSession(page);
    await client.send("HeapProfiler.collectGarbage");
    return (await client.send("Runtime.getHeapUsage")).usedSize / 1e6;
  };
  // Playwright dismisses dialogs by itself when nobody listens. With a listener each one has to be
  // answered, or the page stays blocked.
  page.on("dialog", (question) => question.accept());

  /** One import, then the same note moved up and down. */
  const measureImport = (bytes: number[]) =>
    page.evaluate(async (bytes) => {
      const { editing, importing } = window.modules;
      // The bytes arrive as plain numbers and have to become a typed array again: File would turn
      // an array of numbers into text.
      const file = new File([Uint8Array.from(bytes)], "song.mid");
      await importing.importMIDI({ target: { files: [file], value: "" } });
      const tasks: PerformanceEntry[] = [];
      const observer = new PerformanceObserver((list) => tasks.push(...list.getEntries()));
      observer.observe({ entryTypes: ["longtask"] });
      let opened = 0;
      const dialog = document.querySelector("#m-midi");
      // The moment of opening is taken when the progress bar first shows 96, and ||= keeps that
      // first moment through later changes. If the bar never gets there, opened stays 0, no task
      // counts as earlier, and the result is 0.
      const stages = new MutationObserver(() => {
        if (dialog?.querySelector("progress")?.value === 96) opened ||= performance.now();
      });
      // Watching has to begin before the import is confirmed, or the early stages would be missed.
      if (dialog) stages.observe(dialog, { subtree: true, childList: true, attributes: true });
      await importing.confirmMIDI();
      // Long tasks are reported some time after they end, and disconnecting discards reports still
      // on their way, hence the pause.
      await new Promise((resolve) => setTimeout(resolve, 100));
      observer.disconnect();
      stages.disconnect();
      const before = tasks.filter(({ startTime }) => startTime < opened);

      const times: number[] = [];
      // The steps add up to zero, so the note ends at the pitch where it began. The data is built
      // anew in each round because the commit before it has changed the music.
      for (const step of [1, -1, 1, -1]) {
        const data = editing.buildPianoRollData();
        const note = data.notes[data.notes.length >> 1];
        if (note) note.midi += step;
        const start = performance.now();
        await importing.commitMidiEdit(data);
        times.push(performance.now() - start);
      }
      return {
        notes: editing.selectedModel().notes.length,
        "longest task before it opens ms": Math.round(Math.max(0, ...before.map(({ duration }) => duration))),
        "one note moved ms": Math.round(Math.min(...times)),
      };
    }, bytes);
  console.table([await measureImport([...fileOf(1000)]), await measureImport([...fileOf(10_000)])]);

  // Ten imports of the same file should level off in memory. Figures that keep climbing mean that
  // something of the earlier imports is still held.
  const after: number[] = [];
  for (let round = 0; round < 10; round++) {
    await measureImport([...fileOf(1000)]);
    after.push(Math.round(await heap()));
  }
  console.log(`Heap after each of ten imports: ${after.join(", ")} MB`);
});
