// @vitest-environment happy-dom
import "fake-indexeddb/auto";
import { beforeEach, expect, test } from "vitest";
import { connectTestServices } from "../../../../test/services";
import { textPane } from "../../../../test/text-pane";
import { answerWith, appElement, consoleLogState } from "../../platform";
import { handleSourceChange } from "../../shell";
import { documentState } from "../../state/document";
import { Velmora } from "../../state/velmora";
import {
  installLibrary,
  libraryServices,
  loadDocument,
  recordProjectHistory,
  redoProject,
  saveTune,
  undoProject,
} from "../index";
import { confirmRename, deleteTuneFromLib, openTuneFromLib } from "../panel/library-panel";
import { dbAll, dbDel, dbGet, dbPut, storageRevisions } from "./records";

/**
 * The rename tests replace its title Reel, and typed letters land before DEFG.
 */
const TUNE = "X:1\nT:Reel\nL:1/4\nK:D\nDEFG|";
/**
 * saveTune puts "Save failed: " before the message of the error it caught, here that of
 * RemovedRecord.
 */
const REMOVED = "Save failed: This project was removed from the library. Export it or create a new record.";
const CHANGED =
  "Save failed: Another tab changed this project. Export this version before reopening; overwrite cancelled.";

document.body.innerHTML = `<input id="rename-input"><div id="m-rename"></div>`;
const pane = textPane(TUNE);
pane.onChange(handleSourceChange);
documentState.editor = pane;
connectTestServices({ library: libraryServices });
installLibrary();
// Every confirmation is answered yes, so a deletion goes ahead without a dialog.
answerWith({ confirm: async () => true, prompt: async () => undefined });

/**
 * Each call makes a history step of its own, so one undo takes back exactly one typed text.
 */
const type = (text: string) => {
  pane.insert(text);
  recordProjectHistory();
};
/**
 * Whether the open document has a record, then whether it has unsaved changes: [true, false] is a
 * document just saved.
 */
const state = () => [documentState.currentTuneId !== undefined, Velmora.dirty];

// Before the first save opens the database there is nothing to clear. The error goes too, or a
// message from an earlier test could pass for a new one.
beforeEach(async () => {
  for (const { id = 0 } of documentState.libDB ? await dbAll() : []) await dbDel(id);
  loadDocument({ abc: TUNE }, undefined, { clean: false });
  Velmora.lastError = undefined;
});

/** What another tab does to the record. */
async function changeElsewhere(id: number): Promise<void> {
  // Writing past the save queue leaves this page's storageRevisions as they were: the record goes
  // from 1 to 2 while the page still expects 1.
  const record = await dbGet(id);
  if (record) await dbPut({ ...record, abc: "X:9", storageRevision: (record.storageRevision ?? 0) + 1 });
}

async function rename(title: string): Promise<void> {
  documentState.ctxLibTargetId = documentState.currentTuneId;
  const input = appElement("rename-input", "input");
  if (input) input.value = title;
  await confirmRename();
}

/**
 * saveTune reports a failure only by returning undefined; throwing the message makes the test stop
 * with the real reason.
 */
async function saved(): Promise<number> {
  const id = await saveTune();
  if (id === undefined) throw new Error(Velmora.lastError);
  return id;
}

test("two quick saves of a new document make one record, and edits after them stay unsaved", async () => {
  // The snapshot is taken before saveTune first waits, so this save holds the text without A and
  // the next one has A but not B. The second waits in the queue, finds the libraryId the first has
  // set and raises revision 1 to 2 instead of adding a record.
  const first = saveTune();
  type("A");
  const second = saveTune();
  type("B");
  const id = await first;
  expect(await second).toBe(id);
  expect([await dbAll(), state()]).toMatchObject([[{ id, storageRevision: 2 }], [true, true]]);
  undoProject();
  expect(state()).toEqual([true, false]);
});

test("a document that is undone while it is being saved keeps its record", async () => {
  type("A");
  const saving = saveTune();
  // The snapshot already has the A. Once saved, the document without it counts as changed, and
  // redo makes the two equal again.
  undoProject();
  await saving;
  expect(state()).toEqual([true, true]);
  redoProject();
  expect(state()).toEqual([true, false]);
  await saved();
  expect(await dbAll()).toHaveLength(1);
});

test("the save of a document that was left goes to its record, not to the open one", async () => {
  const saving = saveTune();
  // saveTune kept the former document object, so the new id is set there, and showSaved is skipped
  // because another document is open.
  loadDocument({ abc: "X:2\nK:C\nc|" });
  const id = await saving;
  expect([documentState.currentTuneId, (await dbGet(id ?? 0))?.abc]).toEqual([undefined, TUNE]);
});

test("a record that another tab removed is told once, and the next save makes a new one", async () => {
  const id = await saved();
  // Only the record goes; the document keeps its libraryId until the update finds nothing and
  // leaveLibrary clears it.
  await dbDel(id);
  expect([await saveTune(), Velmora.lastError, state()]).toEqual([undefined, REMOVED, [false, true]]);
  await saved();
  expect(await dbAll()).toHaveLength(1);
});

test("a record that another tab changed is never replaced, also after it was renamed here", async () => {
  const id = await saved();
  type("A");
  await changeElsewhere(id);
  expect([await saveTune(), Velmora.lastError]).toEqual([undefined, CHANGED]);
  // The rename finds revision 2 where the page knows 1, so it writes 3 but leaves the page at 1.
  // The next save is therefore still refused.
  await rename("Jig");
  expect(await dbGet(id)).toMatchObject({ title: "Jig", abc: "X:9\nT:Jig", storageRevision: 3 });
  Velmora.lastError = undefined;
  expect([await saveTune(), Velmora.lastError]).toEqual([undefined, CHANGED]);
});

test("the open document takes its new title as an edit, with its unsaved changes", async () => {
  const id = await saved();
  const { session } = Velmora;
  await rename("50% off");
  // A percent sign starts a comment in ABC, so the title is written with a backslash.
  expect([pane.getValue(), state()]).toEqual([TUNE.replace("Reel", "50\\% off"), [true, false]]);
  undoProject();
  expect([pane.getValue(), state()]).toEqual([TUNE, [true, true]]);
  redoProject();
  expect(state()).toEqual([true, false]);
  expect(Velmora.session).toBe(session + 2);

  type("A");
  // In a replacement string $& stands for the matched text, so this title shows that it is
  // inserted literally.
  await rename("$&");
  expect([pane.getValue(), state()]).toEqual(["X:1\nT:$&\nL:1/4\nK:D\nADEFG|", [true, true]]);
  undoProject();
  undoProject();
  // Neither the record nor any step has the former title with that text.
  expect(state()).toEqual([true, true]);
  redoProject();
  redoProject();
  // Both renames moved the known revision along, 1 to 2 to 3, so this save matches and keeps the
  // id.
  expect(await saved()).toBe(id);
  expect(await dbGet(id)).toMatchObject({ title: "$&", abc: pane.getValue() });
});

test("a deleted document stays open as unsaved work, however often it is undone", async () => {
  const id = await saved();
  type("A");
  // Leaves a step to redo, so that the history is walked both ways after the deletion.
  undoProject();
  await deleteTuneFromLib(id);
  expect([await dbAll(), state(), storageRevisions.has(id)]).toEqual([[], [false, true], false]);
  redoProject();
  undoProject();
  expect(Velmora.dirty).toBe(true);
});

test("what can't be opened isn't saved, and what was saved opens again", async () => {
  const odd = `${TUNE}\0%%beginps`;
  loadDocument({ abc: odd }, undefined, { text: "stored" });
  const id = await saved();
  loadDocument({ abc: TUNE });
  await openTuneFromLib(id);
  expect(pane.getValue()).toBe(odd);

  const { total } = consoleLogState;
  // Just over four million characters. The size check comes before the save is queued, so the
  // record keeps its former text.
  pane.setValue(`C|\n${"%\n".repeat(2_000_000)}`);
  expect(await saveTune()).toBeUndefined();
  expect([consoleLogState.total > total, (await dbGet(id))?.abc]).toEqual([true, odd]);
});
