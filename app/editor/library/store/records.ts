/** Records of the local library. Every operation ends when its transaction has committed, never before. */

import { deepCopy } from "../../model/encoding";
import { Refusal } from "../../platform";
import type { ProjectDocument } from "../../state/document";
import { retitled } from "../project/retitle";
import { dbRequest } from "./database";
import { tellOtherTabs } from "./other-tabs";

/** Library identifier → the revision that this page last read or wrote, to notice writers in other tabs. */
export const storageRevisions = new Map<number, number>();

/** The last of the waiting saves. */
export let saveQueue: Promise<unknown> = Promise.resolve();

/** Runs a save when those asked for earlier have ended, in whatever way. */
export function queueSave<Result>(save: () => Promise<Result>): Promise<Result> {
  const result = saveQueue.then(save);
  saveQueue = result.catch(() => {});
  return result;
}

/** Nothing when there is no such record. */
export async function dbGet(id: number): Promise<ProjectDocument | undefined> {
  const key = checkedId(id);
  return dbRequest("readonly", (store): IDBRequest<ProjectDocument | undefined> => store.get(key));
}

export async function dbAll(): Promise<ProjectDocument[]> {
  return dbRequest("readonly", (store): IDBRequest<ProjectDocument[]> => store.getAll());
}

/** Gives the identifier of the new record. */
export async function dbAdd(record: ProjectDocument): Promise<IDBValidKey> {
  const copy = deepCopy(record);
  const id = await dbRequest("readwrite", (store) => store.add(copy));
  tellOtherTabs(Number(id));
  return id;
}

/** Replaces a record. Whoever has read it first needs `dbUpdate`: it may have been saved again meanwhile. */
export async function dbPut(record: ProjectDocument): Promise<IDBValidKey> {
  const copy = deepCopy(record);
  return dbRequest("readwrite", (store) => store.put(copy));
}

/**
 * Reads, changes and writes a record in one transaction. Gives it as written; nothing when there is none. When `change`
 * throws, the record stays as it was.
 */
export async function dbUpdate(
  id: number,
  change: (record: ProjectDocument) => ProjectDocument,
): Promise<ProjectDocument | undefined> {
  const key = checkedId(id);
  let written: ProjectDocument | undefined;
  await dbRequest("readwrite", (store, guard) => {
    const reading: IDBRequest<ProjectDocument | undefined> = store.get(key);
    const write = guard(() => {
      if (!reading.result) return;
      written = change(reading.result);
      store.put(written);
    });
    reading.addEventListener("success", write);
    return reading;
  });
  if (written) tellOtherTabs(key);
  return written;
}

/** Gives the identifier of the copy; nothing when there is no such record. */
export function duplicateRecord(id: number, title?: string): Promise<number | undefined> {
  return queueSave(async () => {
    const record = await dbGet(id);
    if (!record) return undefined;
    const { id: _, ...copy } = record;
    const now = Date.now();
    const name = title ?? `${record.title || "Untitled"} (copy)`;
    return Number(await dbAdd({ ...retitled(copy, name), createdAt: now, updatedAt: now }));
  });
}

export async function dbDel(id: number): Promise<void> {
  await dbRequest("readwrite", (store) => store.delete(id));
  tellOtherTabs(id);
}

function checkedId(id: unknown): number {
  if (typeof id !== "number" || !Number.isSafeInteger(id) || id <= 0) throw new Refusal("Invalid library id");
  return id;
}
