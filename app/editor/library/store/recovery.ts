/**
 * Copies of unsaved work, beside the library. There is room for two: what this page writes never takes the place
 * of a former page's copy that the user hasn't been asked about.
 */
import { confirmDiscard, dbGet } from "../../editing";
import { isRecord } from "../../model/checks";
import { askUser, errorMessage, log, readSetting, tr, writeSetting } from "../../platform";
import { documentState } from "../../state/document";
import { Velmora } from "../../state/velmora";
import { knownProject } from "../project/document";
import { loadDocument } from "../project/load";
import { validateProject } from "../project/validate";

/** The project that opens at the next start. */
export const LAST_PROJECT = "abc-last-tune-id";

const PLACES = ["velmora-recovery-v2", "velmora-recovery-v2-next"] as const;
type Place = (typeof PLACES)[number];

/** Characters; the browser keeps a little more than that for the whole page. */
const LONGEST = 4_000_000;

const UNAVAILABLE = "Automatic recovery unavailable in this browser context. Save or Export project.";

interface Copy {
  readonly place: Place;
  readonly savedAt: number;
  readonly project: unknown;
}

/** Places whose copy may give way: this page wrote it, or the user doesn't want it. */
const settled = new Set<Place>();
let hasStarted = false;
/** A copy fell due while the page was starting and found no empty place. */
let isDue = false;
/** The document in which something was changed. One that was only opened needs no copy. */
let edited: unknown;

export function followEdits(): void {
  edited = documentState.openDocument;
}

/** Writes the copy of the open document while it has unsaved changes. Never fails. */
export function saveRecovery(): void {
  const { editor, openDocument } = documentState;
  if (!editor || !Velmora.dirty || edited !== openDocument) return;
  const place = placeForCopy();
  isDue = place === undefined;
  if (!place) return;
  try {
    const text = recoveryText();
    if (text === undefined) {
      warnOnce("Recovery snapshot exceeds local quota budget. Save or Export project.");
    } else if (write(place, text)) {
      settled.add(place);
    } else {
      warnOnce(UNAVAILABLE);
    }
  } catch {
    warnOnce(UNAVAILABLE);
  }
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

/** None while the page is starting and former copies hold both places. */
function placeForCopy(): Place | undefined {
  const free = PLACES.find((place) => settled.has(place) || readSetting(place) === undefined);
  if (free || !hasStarted) return free;
  return formerCopies().at(-1)?.place;
}

/** The other place's copy goes only when it has been settled, and before its time only to make room. */
function write(place: Place, text: string): boolean {
  const others = PLACES.filter((other) => other !== place && settled.has(other));
  const forget = () => {
    for (const other of others) writeSetting(other, undefined);
  };
  if (!writeSetting(place, text)) {
    forget();
    return writeSetting(place, text);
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
  for (const place of settled) writeSetting(place, undefined);
}

export function clearRecovery(): void {
  for (const place of PLACES) writeSetting(place, undefined);
}

/** Until now the copies of former pages had to stay whatever was typed. */
export function startUpEnded(): void {
  hasStarted = true;
  if (isDue) saveRecovery();
}

/** Offers the copies of former pages, else opens the project that was saved last. Never fails. */
export async function loadLastTune(): Promise<void> {
  try {
    for (const { place, savedAt, project } of formerCopies()) {
      const time = new Date(savedAt).toLocaleString();
      if (await askUser.confirm(tr("Restore the unsaved recovery snapshot from {0}?", time))) {
        const valid = validateProject(project, { text: "stored" });
        if (!(await confirmDiscard())) return;
        loadDocument(valid, undefined, { clean: false, skipValidation: true });
        settled.add(place);
        return;
      }
      settled.add(place);
    }
    await openLastProject();
  } catch (error) {
    log(`Last project not restored: ${errorMessage(error)}`, "warn");
  }
}

async function openLastProject(): Promise<void> {
  const id = Number(readSetting(LAST_PROJECT));
  if (!id || !documentState.libDB) return;
  const record = await dbGet(id);
  if (record && (await confirmDiscard())) loadDocument(record, id, { text: "stored" });
}

/** Those that nobody has settled, the newest first. */
function formerCopies(): Copy[] {
  return PLACES.filter((place) => !settled.has(place))
    .flatMap((place) => readCopy(place) ?? [])
    .sort((one, other) => other.savedAt - one.savedAt);
}

function readCopy(place: Place): Copy | undefined {
  const text = readSetting(place);
  if (text === undefined) return undefined;
  try {
    const copy: unknown = JSON.parse(text);
    if (!isRecord(copy) || !isRecord(copy.project)) return undefined;
    return { place, savedAt: Number(copy.savedAt) || 0, project: copy.project };
  } catch (error) {
    // What can't be read can't be offered at the next start either.
    writeSetting(place, undefined);
    throw error;
  }
}
