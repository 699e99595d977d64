/** Copies of unsaved work, beside the library: when they are written, and how they are offered at the next start. */
import { confirmDiscard } from "../../editing";
import {
  askUser,
  type EnglishText,
  errorMessage,
  log,
  logDetails,
  readSetting,
  type SourceChange,
  tr,
} from "../../platform";
import { documentState, type OpenDocument, type ProjectDocument } from "../../state/document";
import { Velmora } from "../../state/velmora";
import { knownProject } from "../project/document";
import { loadDocument } from "../project/load";
import { validateProject } from "../project/validate";
import { isHeldElsewhere } from "./held-places";
import { bringBackSettings } from "./lasting-settings";
import { dbGet } from "./records";
import {
  copyText,
  forgetSettledCopies,
  freePlace,
  isSettled,
  PLACES,
  type Place,
  type RecoveryCopy,
  settle,
  storedCopies,
  takeOver,
  timeOfCopy,
  writeCopy,
} from "./recovery-copies";

/** The project that opens at the next start. */
export const LAST_PROJECT = "abc-last-tune-id";

/** Characters; the browser keeps a little more than that for the whole page. */
const LONGEST = 4_000_000;

const WITHOUT_IMPORT: EnglishText =
  "The recovery copy has room for the music, but not for the imported file. Save or export the project to keep both.";
const TOO_LONG = "Recovery snapshot exceeds local quota budget. Save or Export project.";
const UNAVAILABLE = "Automatic recovery unavailable in this browser context. Save or Export project.";

/** Milliseconds from the last key or other edit to the copy, and at most from the first edit that isn't in it. */
const WAIT = { typing: 500, edit: 700, atMost: 2000 };
/** Of a long copy, this many characters take a millisecond of waiting, so that typing stays smooth. */
const CHARACTERS_A_MILLISECOND = 500;
/** How long the start may wait for what a killed browser has lost. What comes later is offered the next time. */
const LONGEST_START_DELAY_MS = 500;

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
/** Whose copy it is. */
let copied: unknown;

/** Once, as early as the page can. */
export async function openRecovery(): Promise<void> {
  former = bringBackSettings([...PLACES, LAST_PROJECT], timeOfCopy);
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

/** Writes the copy of the open document while it has unsaved changes; once they are undone, it goes. Never fails. */
export function saveRecovery(): void {
  clearTimeout(pause);
  clearTimeout(deadline);
  deadline = undefined;
  const { editor, openDocument } = documentState;
  if (!Velmora.dirty && copied === openDocument) forgetSettledCopies();
  if (!editor || !Velmora.dirty || edited !== openDocument) return;
  const place = isRead ? placeForCopy() : undefined;
  isDue = place === undefined;
  if (!place) return;
  try {
    const project = knownProject();
    const problem = store(project, place);
    if (!problem) return;
    // The music has to be safe, if need be without what it was imported from. The text has the notes of a working MIDI.
    const { originalMidi, originalAsset, ...music } = project;
    const { midi, ...text } = music;
    const isImported = originalMidi || originalAsset || midi;
    const isSafe = isImported && [music, text].some((rest) => !store(rest, place));
    warnOnce(isSafe ? WITHOUT_IMPORT : problem);
  } catch {
    warnOnce(UNAVAILABLE);
  }
}

/** None while the page is starting and former copies hold all places. */
const placeForCopy = () => freePlace() ?? (hasStarted ? storedCopies().at(-1)?.place : undefined);

/** Gives the reason why it can't. */
function store(project: ProjectDocument, place: Place): string | undefined {
  const { abc, originalMidi, originalAsset } = project;
  const files = (originalMidi?.length ?? 0) + (originalAsset?.data.length ?? 0);
  if (abc.length + files > LONGEST) return TOO_LONG;
  const text = copyText(project, documentState.currentTuneId ?? null);
  if (text.length > LONGEST) return TOO_LONG;
  if (!writeCopy(place, text)) return UNAVAILABLE;
  copyLength = text.length;
  copied = documentState.openDocument;
  return undefined;
}

function warnOnce(message: string): void {
  if (Velmora.recoveryWarning !== message) logDetails(message, "warn");
  Velmora.recoveryWarning = message;
}

/** Until now the copies of former pages had to stay whatever was typed. */
export function startUpEnded(): void {
  hasStarted = true;
  if (isDue) saveRecovery();
}

/**
 * Offers the copies of former pages, or this page's, too, else opens the project that was saved last. Never fails.
 * A page in the background starts without an answer, and asks when it is seen.
 */
export async function loadLastTune({ offersAll = false } = {}): Promise<void> {
  await Promise.race([former, new Promise((resolve) => setTimeout(resolve, LONGEST_START_DELAY_MS))]);
  const waits = document.hidden && !offersAll;
  const { openDocument } = documentState;
  if (waits) document.addEventListener("visibilitychange", () => void attempt(offerCopies), { once: true });
  await attempt(async () => {
    if (waits || !(await offerCopies(offersAll))) await openLastProject(openDocument);
  });
}

async function attempt(restore: () => Promise<unknown>): Promise<void> {
  try {
    await restore();
  } catch (error) {
    logDetails(`Last project not restored: ${errorMessage(error)}`, "warn");
  }
}

/** True when the user has taken one. */
async function offerCopies(offersAll = false): Promise<boolean> {
  for (const copy of storedCopies()) {
    if (!offersAll && isSettled(copy.place)) continue;
    if (await isHeldElsewhere(copy.place)) continue;
    if (await offer(copy)) return true;
  }
  return false;
}

/** False when the user doesn't want it. A question that nobody has answered stays open. */
async function offer(copy: RecoveryCopy): Promise<boolean> {
  const { place, savedAt, project } = copy;
  const time = new Date(savedAt).toLocaleString();
  const answer = await askUser.answer(tr("Restore the unsaved recovery snapshot from {0}?", time));
  // Of several tabs that a browser opens again at once, each takes another copy.
  if (answer && (await isHeldElsewhere(place))) {
    log("Another tab has already restored this recovery snapshot.", "warn");
    return false;
  }
  if (answer) {
    const valid = validateProject(project, { text: "stored" });
    if (!(await confirmDiscard())) return true;
    loadDocument(valid, undefined, { clean: false, skipValidation: true });
  }
  if (answer !== undefined) settle(copy);
  if (answer) takeOver(copy);
  return answer === true;
}

/** A remote client may have opened something else while a question stood on the page. */
async function openLastProject(inPlaceOf: OpenDocument): Promise<void> {
  const id = Number(readSetting(LAST_PROJECT));
  if (!id || !documentState.libDB) return;
  const record = await dbGet(id);
  if (!record || documentState.openDocument !== inPlaceOf) return;
  if (await confirmDiscard()) loadDocument(record, id, { text: "stored" });
}
