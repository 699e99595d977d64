/**
 * Copies of unsaved work, beside the library. There is room for several: what this page writes never takes the place
 * of another open page's copy, or of a former page's that the user hasn't been asked about.
 */
import { confirmDiscard, dbGet } from "../../editing";
import { isRecord } from "../../model/checks";
import { askUser, errorMessage, log, readSetting, type SourceChange, tr } from "../../platform";
import { documentState } from "../../state/document";
import { Velmora } from "../../state/velmora";
import { knownProject } from "../project/document";
import { loadDocument } from "../project/load";
import { validateProject } from "../project/validate";
import { holdPlace, isHeldElsewhere } from "./held-places";
import { bringBackSettings, writeLastingSetting } from "./lasting-settings";

/** The project that opens at the next start. */
export const LAST_PROJECT = "abc-last-tune-id";

/** As many tabs can have unsaved work at once. The copy of one more takes the place of the oldest. */
const PLACES = [
  "velmora-recovery-v2",
  "velmora-recovery-v2-next",
  "velmora-recovery-v2-third",
  "velmora-recovery-v2-fourth",
] as const;
type Place = (typeof PLACES)[number];

/** Characters; the browser keeps a little more than that for the whole page. */
const LONGEST = 4_000_000;

const UNAVAILABLE = "Automatic recovery unavailable in this browser context. Save or Export project.";

interface Copy {
  readonly place: Place;
  readonly savedAt: number;
  readonly project: unknown;
}

/** Milliseconds from the last key or other edit to the copy, and at most from the first edit that isn't in it. */
const WAIT = { typing: 500, edit: 700, atMost: 2000 };
/** Of a long copy, this many characters take a millisecond of waiting, so that typing stays smooth. */
const CHARACTERS_A_MILLISECOND = 500;
/** How long the start may wait for what a killed browser has lost. What comes later is offered the next time. */
const LONGEST_START_DELAY_MS = 500;

/** What may give way: the copies that this page wrote, and those that the user doesn't want. */
const settled = new Map<Place, string | undefined>();
let hasStarted = false;
/** Until the former copies have been read, places look empty that aren't. */
let former: Promise<void> = Promise.resolve();
let isRead = false;
/** A copy fell due while the page was starting and found no empty place. */
let isDue = false;
/** The document in which something was changed. One that was only opened needs no copy. */
let edited: unknown;
let pause: ReturnType<typeof setTimeout> | undefined;
let deadline: ReturnType<typeof setTimeout> | undefined;
/** Characters of the last copy. */
let copyLength = 0;

/** Once, as early as the page can. */
export async function openRecovery(): Promise<void> {
  former = bringBackSettings([...PLACES, LAST_PROJECT]);
  await former;
  isRead = true;
  if (isDue) saveRecovery();
}

export function followText({ writer }: SourceChange): void {
  if (writer === "user") copyAfter(WAIT.typing);
}

export function followEdit(): void {
  copyAfter(WAIT.edit);
}

/** Who goes on and on editing gets a copy all the same. */
function copyAfter(wait: number): void {
  edited = documentState.openDocument;
  clearTimeout(pause);
  pause = setTimeout(saveRecovery, wait);
  deadline ??= setTimeout(saveRecovery, Math.max(WAIT.atMost, copyLength / CHARACTERS_A_MILLISECOND));
}

/** Writes the copy of the open document while it has unsaved changes. Never fails. */
export function saveRecovery(): void {
  clearTimeout(pause);
  clearTimeout(deadline);
  deadline = undefined;
  const { editor, openDocument } = documentState;
  if (!editor || !Velmora.dirty || edited !== openDocument) return;
  const place = isRead ? placeForCopy() : undefined;
  isDue = place === undefined;
  if (!place) return;
  try {
    const text = recoveryText();
    if (text === undefined) {
      warnOnce("Recovery snapshot exceeds local quota budget. Save or Export project.");
    } else if (write(place, text)) {
      settled.set(place, text);
      holdPlace(place);
      copyLength = text.length;
    } else {
      warnOnce(UNAVAILABLE);
    }
  } catch {
    warnOnce(UNAVAILABLE);
  }
}

/** Another page may have taken the place meanwhile. */
function isSettled(place: Place): boolean {
  return settled.has(place) && settled.get(place) === readSetting(place);
}

/** Nothing when the copy would be too long. */
function recoveryText(): string | undefined {
  const project = knownProject();
  const { abc, originalMidi, originalAsset } = project;
  const files = (originalMidi?.length ?? 0) + (originalAsset?.data.length ?? 0);
  if (abc.length + files > LONGEST) return undefined;
  const libraryId = documentState.currentTuneId ?? null;
  const text = JSON.stringify({ savedAt: Date.now(), libraryId, project });
  return text.length > LONGEST ? undefined : text;
}

/** None while the page is starting and former copies hold all places. */
function placeForCopy(): Place | undefined {
  const free = PLACES.find((place) => isSettled(place) || readSetting(place) === undefined);
  if (free || !hasStarted) return free;
  return storedCopies().at(-1)?.place;
}

/** The copies in other places go only when they have been settled, and before their time only to make room. */
function write(place: Place, text: string): boolean {
  const others = PLACES.filter((other) => other !== place && isSettled(other));
  const forget = () => {
    for (const other of others) writeLastingSetting(other, undefined);
  };
  if (!writeLastingSetting(place, text)) {
    forget();
    return writeLastingSetting(place, text);
  }
  forget();
  return true;
}

function warnOnce(message: string): void {
  if (!Velmora.recoveryWarning) log(message, "warn");
  Velmora.recoveryWarning = true;
}

/** The work is safe in the library. */
export function forgetSettledCopies(): void {
  for (const place of PLACES) if (isSettled(place)) writeLastingSetting(place, undefined);
}

export function clearRecovery(): void {
  for (const place of PLACES) writeLastingSetting(place, undefined);
}

/** Until now the copies of former pages had to stay whatever was typed. */
export function startUpEnded(): void {
  hasStarted = true;
  if (isDue) saveRecovery();
}

/**
 * Offers the copies of former pages, or this page's, too, else opens the project that was saved last. Never fails.
 */
export async function loadLastTune({ offersAll = false } = {}): Promise<void> {
  await Promise.race([former, new Promise((resolve) => setTimeout(resolve, LONGEST_START_DELAY_MS))]);
  try {
    for (const copy of storedCopies()) {
      if (!offersAll && isSettled(copy.place)) continue;
      if (await isHeldElsewhere(copy.place)) continue;
      if (await offer(copy)) return;
    }
    await openLastProject();
  } catch (error) {
    log(`Last project not restored: ${errorMessage(error)}`, "warn");
  }
}

/** False when the user doesn't want it. A question that nobody has answered stays open. */
async function offer({ place, savedAt, project }: Copy): Promise<boolean> {
  const stored = readSetting(place);
  const time = new Date(savedAt).toLocaleString();
  const answer = await askUser.answer(tr("Restore the unsaved recovery snapshot from {0}?", time));
  // Of several tabs that a browser opens again at once, each takes another copy.
  if (answer && (await isHeldElsewhere(place))) return false;
  if (answer) {
    const valid = validateProject(project, { text: "stored" });
    if (!(await confirmDiscard())) return true;
    loadDocument(valid, undefined, { clean: false, skipValidation: true });
  }
  if (answer !== undefined) settled.set(place, stored);
  if (answer) holdPlace(place);
  return answer === true;
}

async function openLastProject(): Promise<void> {
  const id = Number(readSetting(LAST_PROJECT));
  if (!id || !documentState.libDB) return;
  const record = await dbGet(id);
  if (record && (await confirmDiscard())) loadDocument(record, id, { text: "stored" });
}

/** The newest first. */
const storedCopies = (): Copy[] =>
  PLACES.flatMap((place) => readCopy(place) ?? []).sort((one, other) => other.savedAt - one.savedAt);

function readCopy(place: Place): Copy | undefined {
  const text = readSetting(place);
  if (text === undefined) return undefined;
  try {
    const copy: unknown = JSON.parse(text);
    if (!isRecord(copy) || !isRecord(copy.project)) return undefined;
    return { place, savedAt: Number(copy.savedAt) || 0, project: copy.project };
  } catch (error) {
    // What can't be read can't be offered at the next start either.
    writeLastingSetting(place, undefined);
    throw error;
  }
}
