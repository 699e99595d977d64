/**
 * Where the copies of unsaved work stand. There is room for several: what this page writes never takes the place of
 * another open page's copy, or of a former page's that the user hasn't been asked about.
 */
import { isRecord } from "../../model/checks";
import { readSetting } from "../../platform";
import { holdPlace } from "./held-places";
import { writeLastingSetting } from "./lasting-settings";

/** As many tabs can have unsaved work at once. The copy of one more takes the place of the oldest. */
export const PLACES = [
  "velmora-recovery-v2",
  "velmora-recovery-v2-next",
  "velmora-recovery-v2-third",
  "velmora-recovery-v2-fourth",
] as const;
export type Place = (typeof PLACES)[number];

export interface RecoveryCopy {
  readonly place: Place;
  /** As it is stored. */
  readonly text: string;
  readonly savedAt: number;
  readonly project: unknown;
}

/** What may give way: the copies that this page wrote or took over, and those that the user doesn't want. */
const settled = new Map<Place, string>();

/** Another page may have taken the place meanwhile. */
export function isSettled(place: Place): boolean {
  return settled.has(place) && settled.get(place) === readSetting(place);
}

export function settle({ place, text }: Pick<RecoveryCopy, "place" | "text">): void {
  settled.set(place, text);
}

/** The newest first. */
export const storedCopies = (): RecoveryCopy[] =>
  PLACES.flatMap((place) => readCopy(place) ?? []).sort((one, other) => other.savedAt - one.savedAt);

/** As it is stored. The time stands first: it is found without reading the rest, which may be long. */
export const copyText = (project: unknown, libraryId: number | null): string =>
  JSON.stringify({ savedAt: Date.now(), libraryId, project });

/** Milliseconds; 0 for what is no copy. */
export const timeOfCopy = (text: string): number => Number(/^\{"savedAt":(\d+)/.exec(text)?.[1] ?? 0);

function readCopy(place: Place): RecoveryCopy | undefined {
  const text = readSetting(place);
  if (text === undefined) return undefined;
  try {
    const copy: unknown = JSON.parse(text);
    if (!isRecord(copy) || !isRecord(copy.project)) return undefined;
    return { place, text, savedAt: Number(copy.savedAt) || 0, project: copy.project };
  } catch (error) {
    // What can't be read can't be offered at the next start either.
    writeLastingSetting(place, undefined);
    throw error;
  }
}

export const freePlace = (): Place | undefined =>
  PLACES.find((place) => isSettled(place) || readSetting(place) === undefined);

/** False when the browser has no room for it. */
export function writeCopy(place: Place, text: string): boolean {
  const others = PLACES.filter((other) => other !== place && isSettled(other));
  const isWritten = writeLastingSetting(place, text);
  // They go only now, or to make room.
  for (const other of others) writeLastingSetting(other, undefined);
  if (!isWritten && !writeLastingSetting(place, text)) return false;
  settle({ place, text });
  holdPlace(place);
  return true;
}

/** For a settled copy that the user has opened. Written anew, it isn't what another tab was told to give up. */
export function takeOver({ place, project }: RecoveryCopy): void {
  if (!isSettled(place)) return;
  const text = copyText(project, null);
  if (writeLastingSetting(place, text)) settle({ place, text });
  holdPlace(place);
}

/** The work is safe in the library. */
export function forgetSettledCopies(): void {
  for (const place of PLACES) if (isSettled(place)) writeLastingSetting(place, undefined);
}

export function clearRecovery(): void {
  for (const place of PLACES) writeLastingSetting(place, undefined);
}
