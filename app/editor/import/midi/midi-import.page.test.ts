/*
 * Drives the import dialog in a real page with MIDI files made on the spot by `song`. The first
 * test follows one file from choice to export, and each step builds on the state that the last one
 * left. The second ends imports while they run and then offers files that must be refused. Both
 * wait for messages on the page before they go on, since the import works in the background.
 */
import { buffer } from "node:stream/consumers";
import type { Page } from "playwright-core";
import { expect, test } from "vitest";
import { openEditor, saveExport } from "../../../../test/page";
import { mouseOn } from "../../../../test/piano-roll-mouse";
import { MidiFile } from "./midi-file";
import { readMidi } from "./read";
import { writeMidi } from "./write";

/** A scale in quarter notes in each track. */
function song(notes: number, ...names: string[]): Buffer {
  // No tempo is set, so the music plays at 120. The place of a name is also the channel of its
  // track.
  const midi = new MidiFile();
  midi.header.name = "Song";
  for (const [channel, name] of names.entries()) {
    const track = midi.addTrack();
    Object.assign(track, { name, channel });
    for (let place = 0; place < notes; place++) {
      // Pitches climb by semitones from 60 to 71 and start over, so a song of any length stays
      // within one octave.
      track.addNote({ midi: 60 + (place % 12), velocity: 1, ticks: place * 480, durationTicks: 480 });
    }
  }
  return Buffer.from(writeMidi(midi));
}

async function choose(page: Page, name: string, bytes: Buffer): Promise<void> {
  await page.locator("#f-midi").setInputFiles({ name, mimeType: "audio/midi", buffer: bytes });
}

const confirm = (page: Page) => page.locator("#m-midi").getByRole("button", { name: "Import" }).click();

/** Pitches of the first voice as they are written. */
const written = (page: Page) =>
  page.evaluate(() => {
    // Runs inside the page, so only plain values can come back; the model itself stays there.
    const { notes, title } = window.modules.editing.getABCModel();
    return [title, ...notes.map(({ midi }) => midi)];
  });

test("a MIDI file is chosen, opened, played, edited and saved again", async () => {
  const page = await openEditor({ sound: true });
  await page.getByText("Ready —").waitFor();
  await choose(page, "song.mid", song(4, "Flute", "Cello"));
  await page.getByLabel("Include Cello").uncheck();
  await page.getByLabel("Title").first().fill("My song");
  await confirm(page);
  await page.getByText("MIDI imported; original retained separately.").waitFor();
  await page.locator("#m-midi").waitFor({ state: "hidden" });
  // The title typed in the dialog replaces "Song", and the pitches are those of the Flute, the one
  // track still ticked.
  expect(await written(page)).toEqual(["My song", 60, 61, 62, 63]);

  await page.getByRole("button", { name: "Play", exact: true }).click();
  // Four quarter notes at 120 last 4 × 0.5 = 2 seconds.
  await page.getByText("Playback: MIDI, 2.000 s").waitFor();
  await page.getByRole("button", { name: "Stop" }).first().click();

  await page.click("#view-pr-btn");
  const mouse = mouseOn(page);
  // The second note fills beats 1 to 2 at pitch 61; it alone is to become 67.
  await mouse.press(1.3, 61);
  await mouse.drag(1.3, 67);
  await mouse.release();
  await page.getByText("MIDI edited; ABC transcription refreshed.").waitFor();
  expect(await written(page)).toEqual(["My song", 60, 67, 62, 63]);
  await page.evaluate(() => window.modules.library.undoProject());
  expect(await written(page)).toEqual(["My song", 60, 61, 62, 63]);
  // Brings the 67 back, because the exported file is compared with the edited notes below.
  await page.evaluate(() => window.modules.library.redoProject());

  // Nobody answers the question whether the mark may go, which means no.
  await page.evaluate(() => {
    const place = { x: 1, y: 1, size: 14, color: "#333333", auto: false, tuneIndex: 0 };
    window.modules.score.replaceAnnotations([{ id: 1, type: "text", text: "dolce", ...place }]);
  });
  // Without a dialog listener Playwright dismisses the question. The choice of 40 must therefore
  // fall back to 0, which may take a moment, hence the poll.
  const instrument = page.locator("#pr-program-select");
  await instrument.selectOption("40");
  await expect.poll(() => instrument.inputValue()).toBe("0");

  // `void` lets `evaluate` return at once instead of waiting for the export and carrying its bytes
  // out of the page.
  const file = await saveExport(page, () => page.evaluate(() => void window.modules.importing.exportMID()));
  const { tracks } = readMidi(await buffer(await file.createReadStream()));
  // The Cello is missing from the saved file too: an unticked track is not in the working MIDI.
  expect([file.suggestedFilename(), tracks.map(({ name }) => name)]).toEqual(["My song.mid", ["Flute"]]);
  expect(tracks[0]?.notes.map(({ midi }) => midi)).toEqual([60, 67, 62, 63]);
});

test("an import ends without a trace by Escape, by Stop and by a change of the text, and refusals are told", async () => {
  const page = await openEditor({ expectedErrors: /Not a MIDI file|no notes|No selected tracks/ });
  // Says yes to each question, since a dismissed one would keep the import from starting.
  page.on("dialog", (question) => question.accept());
  await page.getByText("Ready —").waitFor();
  const text = () => page.evaluate(() => window.modules.editing.documentText());
  const before = await text();
  const cancelled = page.getByText("Import cancelled; current project unchanged.");
  // With 4000 notes the import takes long enough to be caught while it is under way.
  await choose(page, "long.mid", song(4000, "Flute"));
  await page.getByLabel("Include Flute").uncheck();
  await confirm(page);
  // A failed import leaves the dialog open with its file, so the track can be ticked again and the
  // import repeated.
  await page.getByRole("alert").getByText("No selected tracks").waitFor();
  await page.getByLabel("Include Flute").check();
  // Each end stands with the text expected after it. The second inserts "%" itself, and that edit
  // must stay, so the third starts from the changed text.
  const ends: [end: () => Promise<unknown>, after: string][] = [
    [() => page.evaluate(() => window.modules.sound.stopAudio()), before],
    [() => page.evaluate(() => window.modules.editing.insABC("%")), `%${before}`],
    [() => page.keyboard.press("Escape"), `%${before}`],
  ];
  for (const [index, [end, after]] of ends.entries()) {
    await confirm(page);
    // The progress box is hidden between imports, so a visible stage means that this job has
    // begun.
    await page.locator("#midi-import-stage").waitFor();
    await end();
    // Each ended import adds one more message to the log; the count tells the new one from those
    // before.
    await expect.poll(() => cancelled.count()).toBe(index + 1);
    expect(await text()).toBe(after);
  }
  // Escape, the last of the three, closes the dialog as well as ending the import.
  await page.locator("#m-midi").waitFor({ state: "hidden" });

  // In French the refusals below also show that these messages are translated.
  await page.locator("#ui-language").selectOption("fr");
  await choose(page, "song.mid", Buffer.from("X:1"));
  await page.getByText("Ce n’est pas un fichier MIDI.").waitFor();
  // Zero notes still give a well-formed file with one named track, so it gets past the format
  // check and is refused for its silence.
  await choose(page, "silent.mid", song(0, "Flute"));
  await page.getByText("Le fichier MIDI ne contient aucune note.").waitFor();
  expect(await page.locator("#m-midi").isVisible()).toBe(false);
});
