/** What clients do while another page, another tune or a MIDI file is shown, and after an undo. */
import { expect, test } from "vitest";
import { type Answer, remoteEditors } from "../../../../test/remote-editor";
import { writeBank } from "../../../../test/tiny-bank";
import { MidiFile } from "../../import/midi/midi-file";
import { writeMidi } from "../../import/midi/write";
import { audioBufferToWav } from "../../sound/wav";

/**
 * One call at module level serves the whole file. The tests use call for artifacts, which name no
 * document, while read, change and ask come from the editor that each test opens for itself.
 */
const { call, openRemoteEditor } = remoteEditors();

/**
 * One measure of four quarter notes, since L:1/4 makes each letter a quarter.
 */
const REEL = "X:1\nT:Reel\nL:1/4\nK:C\nCDEF|";
/**
 * Four measures in a line, a hundred times over, make 400 measures, so the score runs over more
 * than one page and the first D is the second note.
 */
const LONG = `X:1\nT:Long\nL:1/4\nK:C\n${"CDEF|GABc|cBAG|FEDC|\n".repeat(100)}`;

// The rows of the table run in order in one editor, so what is set up before them, and what each
// one leaves behind, holds for those after it.
test("a command says what it has done, or why it has done nothing", async () => {
  const { page, change } = await openRemoteEditor();
  // No keyboard is plugged in.
  await page.evaluate(() => {
    // Empty maps in place of the browser's MIDI access let midi.connect succeed with a null port,
    // whatever is plugged into the machine that runs the test.
    const access = Object.assign(new EventTarget(), { inputs: new Map(), outputs: new Map() });
    Object.assign(navigator, { requestMIDIAccess: () => Promise.resolve(access) });
  });
  // The measure has its chord symbol already, which leaves harmony.apply nothing to add.
  await change("source.replace", { text: REEL.replace("CDEF", '"C"CDEF') });
  // The loop has to be on before the table starts: its first row seeks to 1.5 s and is told that
  // music plays from the loop's start instead.
  await change("loop.set", { startBeat: 0, endBeat: 2 });
  // A command that had nothing to do answers with a status and a reason, not with an error.
  const idle = (message: string) => ({ status: "not_applied", result: false, message });
  // Only part of the message is compared, for these messages list choices of which the test needs
  // just one or two.
  const says = (message: RegExp) => ({ message: expect.stringMatching(message) });
  const commands: [operation: string, params: Answer, answer: Answer][] = [
    [
      "transport.seek",
      { seconds: 1.5 },
      idle("While the loop is on, music plays from 0.00 s; loop.enabled ends that"),
    ],
    ["harmony.apply", {}, idle("Each measure with a melody has its chord symbol")],
    [
      "source.field",
      { tag: "T", value: "Reel" },
      idle("The text says this already, so there is no new step to undo"),
    ],
    ["xml.confirmImport", {}, idle("No such file waits; bring one with abc_import")],
    ["lyrics.save", {}, { status: "completed" }],
    ["midi.connect", {}, { status: "completed", result: { enabled: true, port: null, status: "No input" } }],
    ["annotations.upsert", { annotations: [{ type: "sticker" }] }, says(/there are fingering, .*ornament/)],
    ["startup.run", { options: { tune: 99 } }, idle("Startup error: Requested tune does not exist: 99")],
    ["annotations.delete", { ids: [7] }, idle("There is no such annotation")],
    ["annotations.center", { id: 7 }, { error: "not_found" }],
    ["library.delete", { id: 7 }, { error: "not_found" }],
    ["score.options", { options: { staffWidth: 600 } }, says(/^Unknown: staffWidth\. .*staffwidth/)],
    ["score.notation", { tuning: "40,45" }, says(/40,45,50,55,59,64$/)],
    ["source.patch", { patches: [{ start: 3, end: 99, text: "" }] }, says(/^A patch needs/)],
    ["tracker.set", { row: 17 }, { message: "Beyond end of piece: its last row is 16" }],
    ["project.open", { project: { abc: REEL, tuneIndex: 1 } }, { message: "Tune does not exist" }],
  ];
  // One after another, never at once, because each command works on the state that the one before
  // has left.
  for (const [operation, params, answer] of commands) {
    expect(await change(operation, params)).toMatchObject(answer);
  }
  // The refusal has to list the templates there are, so that a client can pick one from the answer
  // itself.
  const { message } = await change("project.new", { template: "polonaise" });
  expect(message).toMatch(/^Unknown template; there are .*reel/);
});

// Notes under a chord symbol can't go up by 3 semitones through notes.transpose here. Its refusal
// quotes the controls that can do it, and the test presses just those.
test("a tune is transposed by other intervals in the way that the refusal names", async () => {
  const { read, change, ask } = await openRemoteEditor();
  await change("source.replace", { text: REEL.replace("CDEF", '"C"CDEF') });
  const { message } = await change("notes.transpose", { semitones: 3, scope: "all" });
  // The lazy group ends at the next quotation mark, so each quoted identifier is a match of its
  // own: the first is the control that takes the interval, the second the one that applies it.
  const [range, apply] = Array.from(String(message).matchAll(/"(.+?)"/g), ([, controlId]) => controlId);
  for (const press of [
    { operation: "set", controlId: range, value: 3 },
    { operation: "activate", controlId: apply },
  ]) {
    // Unlike change, ask is handed the revision by the test, so it is read again before each press
    // in case the press before has raised it.
    const { documentId, revision: expectedRevision } = await read("state");
    // The operation serves as the request's identifier too, which keeps the two presses apart as
    // "set" and "activate".
    await ask("abc_ui", { documentId, expectedRevision, requestId: press.operation, ...press });
  }
  // Three semitones up, C becomes Eb in the key and in the chord symbol. The notes are written
  // EFGA without accidentals, as the key of Eb already flattens E and A.
  expect((await read("source")).text).toContain('K:Eb\n"Eb"EFGA|');
});

test("at the end of the piece music begins again", async () => {
  const { page, read, change } = await openRemoteEditor();
  await change("source.replace", { text: LONG });
  // All presets share this one small list of zones, as the test needs a bank that loads and not
  // one that sounds well.
  const zones = [{ g: { 41: 0 } }];
  // Places 0 to 127 give the programs of bank 0, and place 128 gives program 0 of bank 128.
  const presets = Array.from({ length: 129 }, (_, program) =>
    program < 128 ? { bank: 0, program, zones } : { bank: 128, program: 0, zones },
  );
  const base64 = Buffer.from(writeBank({ presets })).toString("base64");
  const { artifactId } = await call("abc_artifact", { operation: "put", name: "bank.sf2", base64 });
  await change("bank.load", { artifactId });
  // Browsers hold back sound until the user has done something on the page, and this click counts
  // as that.
  await page.locator("#score-surface").click();
  const duration = Number((await read("model")).duration);
  // The seek goes to the very end, where nothing is left to play unless transport.play goes back
  // first.
  await change("transport.seek", { seconds: duration });
  expect(await change("transport.play")).toMatchObject({ status: "completed" });
  // Time runs on between the start and this reading, so the cursor can't be expected at exactly 0.
  // The first half is enough to tell a new start from a cursor that stayed at the end.
  expect(Number((await read("state")).cursor)).toBeLessThan(duration / 2);
});

test("another recording needs an analysis of its own", async () => {
  const { page, read, ask } = await openRemoteEditor();
  // 16,000 samples at 16,000 a second are one second of a sine at half of full level, about 424
  // Hz, since one wave takes 2π · 6 ≈ 37.7 samples.
  const samples = Float32Array.from({ length: 16_000 }, (_, at) => Math.sin(at / 6) / 2);
  // Node has no AudioBuffer, so a plain object with these members takes its place.
  const sound = { length: 16_000, numberOfChannels: 1, sampleRate: 16_000, getChannelData: () => samples };
  const base64 = Buffer.from(await audioBufferToWav(sound).arrayBuffer()).toString("base64");
  const { artifactId } = await call("abc_artifact", { operation: "put", name: "song.wav", base64 });
  // Both imports bring the same artifact, and only the request's identifier differs. A draft is
  // therefore dropped because a recording was opened again, not because its sound is another.
  const open = async (requestId: string) => {
    const { documentId, revision: expectedRevision } = await read("state");
    await ask("abc_import", { documentId, expectedRevision, requestId, artifactId, format: "audio" });
  };
  await open("first");
  await page.getByRole("button", { name: "Analyze" }).click();
  const apply = page.getByRole("button", { name: "Open this draft" });
  // The analysis goes on after the click has returned, so the button is asked again and again
  // until the draft is there.
  await expect.poll(() => apply.isEnabled()).toBe(true);
  await open("second");
  // Without polling: the button has to be off as soon as the second import has answered, or the
  // first draft could still be applied.
  expect(await apply.isEnabled()).toBe(false);
});

// Follows one mark through hungOnNotes: a place on the drawn page gets an anchor, and a place on a
// page, tune or view that isn't drawn is refused.
test("a mark hangs on the nearest note of the shown page, and one that isn't drawn stays in its place", async () => {
  const { page, read, change } = await openRemoteEditor();
  // LONG ends with a line break, so the one before X:2 makes the empty line that parts two tunes.
  // Index 1 then exists and index 2 doesn't, which the refusals below need.
  await change("source.replace", { text: `${LONG}\nX:2\nT:Air\nL:1/4\nK:C\nGABc|` });
  await page.getByRole("button", { name: "Next page" }).click();
  // It has neither an identifier nor an anchor, so it is a new mark whose x and y are a place on
  // the shown page.
  const mark = { type: "text", text: "here", x: 50, y: 30 };
  const mine = page.locator(".anno");
  await change("annotations.upsert", { annotations: [mark] });
  await mine.waitFor();
  // Only x is given; text, type and y stay as they were. The anchor is the former one while the
  // place has changed, so the mark is hung anew.
  await change("annotations.upsert", { annotations: [{ id: 1, x: 20 }] });
  // An empty object matches an anchor with whatever fields, so this asks only that there is one.
  expect(await read("annotations")).toMatchObject({ items: [{ x: 20, y: 30, anchor: {} }] });
  await page.getByRole("button", { name: "Previous page" }).click();
  // The mark must be gone from the drawing first, as the next refusals depend on its page not
  // being shown.
  await mine.waitFor({ state: "detached" });

  // Kept for the comparison after the refusals: a refused command may not have changed any mark,
  // nor added one.
  const before = await read("annotations");
  const refusals: [operation: string, params: Answer, message: RegExp][] = [
    ["annotations.center", { id: 1 }, /^Show the mark's page first/],
    ["annotations.duplicate", { id: 1, dx: 5 }, /^Show the mark's page first/],
    ["annotations.upsert", { annotations: [{ ...mark, tuneIndex: 1 }] }, /^Show the mark's tune first/],
    ["annotations.upsert", { annotations: [{ ...mark, tuneIndex: 2 }] }, /^Tune does not exist/],
  ];
  for (const [operation, params, message] of refusals) {
    expect((await change(operation, params)).message).toMatch(message);
  }
  // The piano roll draws no score, so there is no note to hang on although the music has notes.
  await change("workspace.view", { view: "pianoroll" });
  expect((await change("annotations.upsert", { annotations: [mark] })).message).toMatch(
    /^Show the score first/,
  );
  expect(await read("annotations")).toEqual(before);

  // With an anchor of its own it needs no drawing.
  await change("annotations.upsert", {
    annotations: [{ id: 1, anchor: { start: LONG.indexOf("D"), dx: 0, dy: -30 } }],
  });
  // The first D stands on the first page, which was shown last, so the mark appears without
  // turning pages.
  await change("workspace.view", { view: "score" });
  await mine.waitFor();
});

// Each edit moves the notes within the text. The anchors have to move along, and have to come back
// when the edit is undone.
test("a mark keeps its note in whatever text a program writes", async () => {
  const { read, change } = await openRemoteEditor();
  const book = "X:1\nT:Reel\nL:1/4\nK:C\nCDEF|GABc|\n\nX:2\nT:Air\nL:1/4\nK:C\ngabc'|\n";
  await change("source.replace", { text: book });
  // One mark for each tune: B in the tune with index 0 and b in the one with index 1. An anchor's
  // start counts from the beginning of the whole book, not of its tune.
  const marks = ["B", "b"].map((letter, tuneIndex) => {
    const anchor = { start: book.lastIndexOf(letter), dx: 0, dy: -30 };
    return { type: "fingering", text: "1", x: 50, y: 30, tuneIndex, anchor };
  });
  await change("annotations.upsert", { annotations: marks });
  // Start and end are equal, so a patch inserts its text and replaces nothing. EE before CDEF
  // moves B by two characters, and the d behind the first tune's last c moves b by one more.
  const patch = (at: string, text: string) => ({ start: book.indexOf(at), end: book.indexOf(at), text });
  // The tunes change places, so a mark has to follow its tune to another index as well as to
  // another offset.
  const reversed = book.trim().split("\n\n").reverse().join("\n\n");
  // In the third edit C2 is two characters shorter than CDEF and g2^ab two longer than gab, so B
  // moves back by two while b ends at its old offset.
  const edits: [operation: string, params: Answer][] = [
    ["source.patch", { patches: [patch("CDEF", "EE"), patch("|\n", "d")] }],
    ["source.field", { tag: "L", value: "1/8" }],
    ["source.replace", { text: book.replace("CDEF", "C2").replace("gab", "g2^ab") }],
    ["source.replace", { text: reversed }],
  ];
  // Compares the letters under the anchors instead of offsets, so one expectation fits all the
  // edits.
  const marked = async () => {
    const { text } = await read("source");
    const { items } = await read("annotations");
    return (items as typeof marks).map(({ anchor }) => String(text).charAt(anchor.start));
  };
  for (const [operation, params] of edits) {
    await change(operation, params);
    expect(await marked(), operation).toEqual(["B", "b"]);
    // Each edit is made from the original book, so it has to be undone before the next one: the
    // patches hold offsets that are right for that text only.
    await change("history.undo");
    expect(await marked()).toEqual(["B", "b"]);
  }
});

// A note's name holds the number of the music as well as the note's place, so an undo that brings
// back the same notes still gives them new names.
test("the name of a note never means another one, and no cursor stands in for a selection", async () => {
  const { read, change } = await openRemoteEditor();
  const firstNote = async () => ((await read("model")).notes as Answer[])[0]?.noteId;
  // The first name comes from the music that the editor opens with, before any text is put in.
  const names = new Set([await firstNote()]);
  await change("source.replace", { text: REEL });
  const name = await firstNote();
  expect(await change("notes.select", { noteIds: [name] })).toMatchObject({ result: { selected: 1 } });
  // Deleting the selected note leaves nothing selected. The three commands below must then fail
  // and not fall back on the note at the cursor.
  await change("notes.edit", { changes: [{ action: "delete", noteId: name }] });
  for (const [operation, params] of [
    ["notes.cut", {}],
    ["notes.copy", {}],
    ["notes.transpose", { semitones: 1 }],
  ] as const) {
    expect(await change(operation, params)).toMatchObject({ error: "application_error" });
  }
  for (const step of ["undo", "undo", "redo", "redo"]) {
    // The name is noted before each step, so the music after the last redo isn't among them, and
    // every name in the set is out of date by the end.
    names.add(await firstNote());
    await change(`history.${step}`);
  }
  // The opening music and the four states before the steps make five. Two equal names would make
  // the set smaller.
  expect(names.size).toBe(5);
  const changes = [...names].map((noteId) => ({ action: "delete", noteId }));
  // One change at a time, since a single refusal for the whole list would not show that each name
  // is unknown.
  for (const entry of changes) {
    expect(await change("notes.edit", { changes: [entry] })).toMatchObject({ error: "note_not_found" });
  }
});

test.each([
  ["its fields", "X:1\nM:3/4\nL:1/4\nK:D\n"],
  ["rests", "X:1\nM:3/4\nL:1/4\nK:D\nz3|\n"],
  ["fields, in a book", "X:1\nM:3/4\nL:1/4\nK:D\n\nX:2\nK:C\nC|\n"],
])("the first note comes into a tune that has nothing but %s", async (_, text) => {
  const { read, change } = await openRemoteEditor();
  await change("source.replace", { text });
  // Half a second comes out as one quarter, the unit of L:1/4, and 0.8 · 127 = 101.6 is rounded to
  // the 102 of the volume.
  const note = { action: "add", track: 0, midi: 66, time: 0, duration: 0.5, velocity: 0.8 };
  expect(await change("notes.edit", { changes: [note] })).not.toHaveProperty("error");
  // Only the text before the first empty line is compared, which leaves out the second tune of the
  // book.
  const [first = ""] = String((await read("source")).text).split("\n\n");
  // MIDI 66 is F sharp, which K:D writes as a plain F. The rest z2 fills the other two beats of
  // the 3/4 measure, also where a z3 stood before.
  expect(first.trim()).toBe("X:1\nM:3/4\nL:1/4\nK:D\n[I:MIDI vol 102]F z2 |");
});

test("an edit of a MIDI file asks its question with the answer, and the selection waits for it", async () => {
  const { read, change, ask } = await openRemoteEditor();
  const midi = new MidiFile();
  midi.addTrack().addNote({ midi: 60, velocity: 1, ticks: 0, durationTicks: 480 });
  const base64 = Buffer.from(writeMidi(midi)).toString("base64");
  const { artifactId } = await call("abc_artifact", { operation: "put", name: "song.mid", base64 });
  const { documentId, revision: expectedRevision } = await read("state");
  await ask("abc_import", { documentId, expectedRevision, requestId: "import", artifactId, format: "midi" });
  // The file only waits after abc_import; its notes are the music once the import is confirmed.
  await change("midi.confirmImport");
  await change("annotations.upsert", { annotations: [{ type: "text", text: "here", x: 50, y: 30 }] });
  for (const operation of ["notes.edit", "notes.transpose"]) {
    // Read again in each round, because the undo at the end of the round before gives the notes
    // new names.
    const { source, notes } = await read("model");
    expect(source).toBe("midi");
    const [{ noteId } = {}] = notes as Answer[];
    // notes.edit names its note, while notes.transpose takes the selected ones.
    const [edit, step] = [{ changes: [{ action: "update", noteId, semitones: 1 }] }, { semitones: 1 }];
    const params = operation === "notes.edit" ? edit : step;
    // Selected once, before the refused attempt. The confirmed transposition has to find that
    // selection still there.
    await change("notes.select", { noteIds: [noteId] });
    const { error, data } = await change(operation, params);
    expect(error).toBe("needs_user_action");
    const { questions } = data as { questions: { text: string }[] };
    const confirmations = questions.map(({ text }) => text);
    // The texts of the questions go back word for word as confirmations, with the operation and
    // its parameters unchanged.
    expect(await change(operation, params, { confirmations })).toMatchObject({ status: "completed" });
    // Brings back the MIDI music, which the next round expects as its source.
    await change("history.undo");
  }
  const { revisionBefore, revisionAfter } = await change("voice.add");
  // Adding a voice is one step: the revision goes up by exactly one.
  expect(revisionAfter).toBe(Number(revisionBefore) + 1);
});

test("the open project is renamed where its user stands, and the title can be undone", async () => {
  const { page, read, change } = await openRemoteEditor();
  await change("source.replace", { text: LONG });
  const { result: id } = await change("library.save");
  await page.getByRole("button", { name: "Next page" }).click();
  const { documentId } = await read("state");
  // A bare percent sign starts a comment in ABC, so this title tests that its second half isn't
  // lost on the way through the text.
  await change("library.rename", { id, title: "50% off" });
  // The same document identifier shows that the project was changed in place and not opened again,
  // which is also why the page below is still 2.
  expect(await read("state")).toMatchObject({ documentId, title: "50% off" });
  expect(await page.getByRole("spinbutton", { name: "Page" }).inputValue()).toBe("2");
  expect(await change("history.undo")).toMatchObject({ status: "completed" });
  expect(await read("state")).toMatchObject({ title: "Long" });
});
