/*
 * Runs the record operations against an IndexedDB held in memory, which the first import puts in
 * place. One connection is opened before the tests and shared by them, so a record that one test
 * leaves behind is still there in the next.
 */
import "fake-indexeddb/auto";
import { beforeAll, expect, test } from "vitest";
import { connectTestServices } from "../../../../test/services";
import { documentState } from "../../state/document";
import { libCtxDuplicate } from "../panel/library-menu";
import { buildLibraryDB } from "./database";
import { dbAdd, dbAll, dbDel, dbGet, dbPut, dbUpdate, queueSave } from "./records";

connectTestServices();
beforeAll(buildLibraryDB);

test("records are kept as they were handed over, and changed as they are stored", async () => {
  const record = { abc: "X:1", title: "Reel" };
  const id = Number(await dbAdd(record));
  // `dbAdd` has taken its deep copy by now, so the stored title stays "Reel".
  record.title = "changed later";
  // Another tab saves new music between the reading and the writing of a new title.
  const stale = await dbGet(id);
  await dbPut({ abc: "X:2", title: "Reel", id });
  // `dbUpdate` reads again inside its own transaction, so it finds "X:2" and not the stale "X:1".
  const renamed = await dbUpdate(id, (stored) => ({ ...stored, title: "Jig" }));
  expect(stale?.title).toBe("Reel");
  expect(renamed).toEqual({ abc: "X:2", title: "Jig", id });
  expect(await dbAll()).toEqual([renamed]);

  await dbDel(id);
  expect(await dbGet(id)).toBeUndefined();
  expect(await dbUpdate(id, (stored) => stored)).toBeUndefined();
});

test("a copy from the library's menu is a record of its own", async () => {
  const id = Number(await dbAdd({ abc: "X:1", title: "Reel", storageRevision: 4, createdAt: 1 }));
  documentState.ctxLibTargetId = id;
  await libCtxDuplicate();
  // `getAll` sorts by key and generated keys grow, so the newest record comes last.
  const copy = (await dbAll()).at(-1);
  expect(copy).toMatchObject({ abc: "X:1\nT:Reel (copy)", title: "Reel (copy)", storageRevision: 4 });
  expect(copy?.id).not.toBe(id);
  expect(copy?.createdAt).toBe(copy?.updatedAt);
  expect(documentState.ctxLibTargetId).toBeUndefined();
});

// `checkedId` throws inside an async function, so the caller sees a rejected promise.
test.each([0, -3, 1.5, Number.NaN])("%d names no record", async (id) => {
  await expect(dbGet(id)).rejects.toThrow("Invalid library id");
});

test("saves run one after another, also behind a failed one", async () => {
  const order: string[] = [];
  // The wait gives the second save time to overtake, if the queue let it.
  const slow = queueSave(async () => {
    await new Promise((resolve) => setTimeout(resolve, 5));
    order.push("first");
    throw new Error("full");
  });
  const next = queueSave(async () => order.push("second"));
  await expect(slow).rejects.toThrow("full");
  await next;
  expect(order).toEqual(["first", "second"]);
});
