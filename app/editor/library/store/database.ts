/** The connection to the browser's database in which the projects are kept. */
import { log, logDetails, Refusal } from "../../platform";
import { documentState, type ProjectDocument } from "../../state/document";
import { Velmora } from "../../state/velmora";
import { updateTuneInfo } from "../project/tune-info";

const NAME = "velmora-db";
const VERSION = 4;
const STORE = "tunes";
const LONGEST_OPENING_MS = 5000;

let opening: Promise<IDBDatabase> | undefined;

/** Everyone who needs the database meanwhile waits for the same opening. */
export async function buildLibraryDB(): Promise<IDBDatabase> {
  if (documentState.libDB) return documentState.libDB;
  opening ??= open().finally(() => {
    opening = undefined;
  });
  return opening;
}

function open(): Promise<IDBDatabase> {
  return new Promise((resolve, reject) => {
    const request = indexedDB.open(NAME, VERSION);
    let isLate = false;
    const timer = setTimeout(() => {
      isLate = true;
      reject(new Refusal("Library opening timed out; close other tabs and retry"));
    }, LONGEST_OPENING_MS);
    request.onupgradeneeded = () => {
      const { result: database } = request;
      if (database.objectStoreNames.contains(STORE)) return;
      database.createObjectStore(STORE, { keyPath: "id", autoIncrement: true });
    };
    request.onblocked = () => log("Library blocked by another tab. Close that tab to allow access.", "warn");
    request.onerror = () => {
      clearTimeout(timer);
      reject(request.error);
    };
    request.onsuccess = () => {
      clearTimeout(timer);
      if (isLate) request.result.close();
      else resolve(keep(request.result));
    };
  });
}

function keep(database: IDBDatabase): IDBDatabase {
  documentState.libDB = database;
  Velmora.dbAvailable = true;
  const loseDatabase = (message: string) => {
    documentState.libDB = undefined;
    Velmora.dbAvailable = false;
    updateTuneInfo();
    logDetails(message, "warn");
  };
  // Another tab has a newer version of the editor, and waits for this one to let go.
  database.onversionchange = () => {
    database.close();
    loseDatabase("Library connection closed after a version change. Export the open project.");
  };
  // Its data were cleared, or the disk is full. The next save opens it again.
  database.onclose = () =>
    loseDatabase("Library connection closed by the browser. Save or export the open project.");
  return database;
}

/**
 * Completes when the transaction has committed: a browser may refuse at the end what it has accepted first. A listener
 * must stand in `guard`: an error thrown there ends the transaction without a change, and is what the caller gets.
 */
export async function dbRequest<Result>(
  mode: "readonly" | "readwrite",
  start: (store: IDBObjectStore, guard: (listener: () => void) => () => void) => IDBRequest<Result>,
): Promise<Result> {
  const { libDB } = documentState;
  if (!libDB) throw new Refusal("Local library is unavailable; use Export project");
  // What counts as saved must outlive a power cut, since its recovery copy is forgotten then.
  const transaction = libDB.transaction(STORE, mode, { durability: "strict" });
  let failure: unknown;
  const give = (error: unknown) => {
    failure = error;
    transaction.abort();
  };
  const ended = new Promise<void>((resolve, reject) => {
    transaction.oncomplete = () => resolve();
    transaction.onabort = () => reject(failure ?? reasonOf(transaction.error));
  });
  const attempt = <Value>(run: () => Value): Value | undefined => {
    try {
      return run();
    } catch (error) {
      give(error);
      return undefined;
    }
  };
  const request = attempt(() => start(transaction.objectStore(STORE), (listener) => () => attempt(listener)));
  await ended;
  if (!request) throw new Refusal("Transaction aborted");
  return request.result;
}

/** The browser gives a full disk a name, but no words. */
function reasonOf(error: DOMException | null): Error {
  if (error?.name === "QuotaExceededError") {
    return new Refusal(
      "The browser has no storage left. Export this project, or delete others from the library.",
    );
  }
  return error ?? new Refusal("Transaction aborted");
}

/** One record after another, since each may carry large files. `visit` must not wait for anything. */
export async function eachRecord(visit: (record: ProjectDocument) => void): Promise<void> {
  await dbRequest("readonly", (store, guard) => {
    const reading = store.openCursor();
    const next = guard(() => {
      const cursor = reading.result;
      if (!cursor) return;
      visit(cursor.value);
      cursor.continue();
    });
    reading.addEventListener("success", next);
    return reading;
  });
}
