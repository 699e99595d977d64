/**
 * Settings that outlive the browser itself. Local storage leads, but it reaches the disk up to a minute late: so each
 * write is repeated in a small database, from which the next start brings back what was lost.
 */
import { readSetting, writeSetting } from "../../platform";

const NAME = "velmora-recovery";
const STORE = "settings";
const LONGEST_READING_MS = 5000;

/** Without a text, the setting was forgotten then. A deletion would let an old value of local storage return. */
interface RepeatedSetting {
  readonly savedAt: number;
  readonly text: string | undefined;
}

let opening: Promise<IDBDatabase> | undefined;

/** What this page has written is newer than all that the database knew before. */
const written = new Set<string>();

/** As `writeSetting`. Where the database can't be had, local storage serves alone. */
export function writeLastingSetting(key: string, text: string | undefined): boolean {
  const isStored = writeSetting(key, text);
  if (!isStored) return false;
  written.add(key);
  repeat(key, { savedAt: Date.now(), text }).catch(() => {});
  return true;
}

async function repeat(key: string, setting: RepeatedSetting): Promise<void> {
  const database = await openDatabase();
  database.transaction(STORE, "readwrite", { durability: "strict" }).objectStore(STORE).put(setting, key);
}

/**
 * Once, before anybody reads these settings. `timeOf` tells when a text was written; 0 when the text doesn't say. Ends
 * after five seconds at most, and never fails.
 */
export async function bringBackSettings(
  keys: readonly string[],
  timeOf: (text: string) => number,
): Promise<void> {
  const tooLate = new Promise<undefined>((resolve) => setTimeout(resolve, LONGEST_READING_MS));
  const repeated = await Promise.race([readRepeated(keys).catch(() => undefined), tooLate]);
  const lost = keys.flatMap((key, place) => {
    const setting = repeated?.[place];
    const present = readSetting(key);
    const isLost = setting && setting.text !== present && setting.savedAt > timeOf(present ?? "");
    return isLost && !written.has(key) ? { key, ...setting } : [];
  });
  // Two long texts may not fit beside an old one.
  for (const { key } of lost) writeSetting(key, undefined);
  for (const { key, text } of lost) if (text !== undefined) writeSetting(key, text);
}

async function readRepeated(keys: readonly string[]): Promise<(RepeatedSetting | undefined)[]> {
  const store = (await openDatabase()).transaction(STORE).objectStore(STORE);
  return Promise.all(keys.map((key) => resultOf<RepeatedSetting | undefined>(store.get(key))));
}

function openDatabase(): Promise<IDBDatabase> {
  // After a failure the next write tries again.
  opening ??= open().catch((error) => {
    opening = undefined;
    throw error;
  });
  return opening;
}

async function open(): Promise<IDBDatabase> {
  const request = indexedDB.open(NAME, 1);
  request.onupgradeneeded = () => request.result.createObjectStore(STORE);
  const database = await resultOf(request);
  // The browser may close it, as when its data are cleared. The next write opens it again.
  database.onclose = () => {
    opening = undefined;
  };
  return database;
}

const resultOf = <Result>(request: IDBRequest<Result>) =>
  new Promise<Result>((resolve, reject) => {
    request.onsuccess = () => resolve(request.result);
    request.onerror = () => reject(request.error);
  });
