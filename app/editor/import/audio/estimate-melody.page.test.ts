/*
 * Has the editor's own synthesiser play one tune on eight instruments, then runs `estimateMelody`
 * on the samples outside the page. Each recording is heard twice, with and without silence in
 * front, and must give the written notes at their sixteenths.
 */
import { expect, test } from "vitest";
import { openEditor } from "../../../../test/page";
import { estimateMelody } from "./estimate-melody";

const RATE = 8000;
const TEMPO = 140;
const SIXTEENTH = 60 / TEMPO / 4;
/** Repeated and held notes, short ones, a dotted rhythm and a rest. */
const MUSIC = "C2 C2 G2 G2|A>G F/E/D/C/ E4|z2 G2 G4|]";
/**
 * Counted in sixteenths from the start of the tune: the dotted A at 16 lasts three, so G follows
 * at 19, and the rest at 32 puts the next G at 36.
 */
const PLACES = [0, 4, 8, 12, 16, 19, 20, 21, 22, 23, 24, 36, 40];
const PITCHES = [60, 60, 67, 67, 69, 67, 65, 64, 62, 60, 64, 67, 67];

test("a melody is heard note for note, whoever plays it, and wherever the recording begins", async () => {
  const page = await openEditor({ sound: true });
  await page.locator("#r7-loop-play").waitFor();
  const play = (program: number, octave: number) =>
    page.evaluate(
      async ({ abc, rate }) => {
        const { editing, library, sound } = window.modules;
        library.loadDocument({ abc });
        const played = await sound.renderModelAudio(editing.getABCModel(), { sampleRate: rate });
        return [...played.getChannelData(0)];
      },
      {
        abc: `X:1\nL:1/8\nQ:1/4=${TEMPO}\nK:C octave=${octave}\n%%MIDI program ${program}\n${MUSIC}`,
        rate: RATE,
      },
    );
  // MIDI program and octave shift; cello and guitar are expected 12 semitones lower than written.
  const players = {
    piano: [0, 0],
    guitar: [25, -1],
    banjo: [105, 0],
    harp: [46, 0],
    violin: [40, 0],
    cello: [42, -1],
    flute: [73, 0],
    recorder: [74, 1],
  };
  for (const [player, [program = 0, octave = 0]] of Object.entries(players)) {
    const played = await play(program, octave);
    for (const silence of [0, 2.8]) {
      // 2.8 sixteenths are 0.3 s or 2400 samples, off the grid on purpose: the notes must land 3
      // places later.
      const lead = new Array(Math.round(silence * SIXTEENTH * RATE)).fill(0);
      const pcm = Float32Array.from([...lead, ...played]);
      const { notes } = estimateMelody(pcm, RATE, { bpm: TEMPO, gate: 0.008 });
      const heard = notes.map(({ midi, time }) => [midi, Math.round(time / SIXTEENTH)]);
      expect([player, ...heard]).toEqual([
        player,
        ...PITCHES.map((midi, note) => [midi + 12 * octave, Math.round(silence) + (PLACES[note] ?? 0)]),
      ]);
    }
  }
});
