/** The cleanup of voices without music as the user meets it: the command on the open document, and what the log says. */
import {
  commitSourceTransaction,
  documentText,
  movedMarks,
  musicalError,
  shownTitle,
  type TransactionMetadata,
} from "../../editing";
import { storedBase64 } from "../../library";
import { safeFilename } from "../../model/text";
import { errorMessage, log, logDetails } from "../../platform";
import { annotations } from "../../state/annotations";
import type { ImportedFile } from "../../state/document";
import type { CleanupInfo } from "../../state/imports";
import { Velmora } from "../../state/velmora";
import { type CleanedABC, cleanupImportedABC } from "./clean-abc";
import { sameImportedPerformance } from "./empty-voices";

/** Two lines at most: the details stay in the project. */
export function reportImportCleanup(info: CleanupInfo | undefined): void {
  if (!info) return;
  // A track that held notes was left out by the user.
  const count = info.removed.filter((voice) => !("empty" in voice) || voice.empty).length;
  if (count > 0) logDetails(`Empty voices removed: ${count}`, "ok");
  if (info.retained?.length) {
    log("Some empty voices retain required musical state; source preserved.", "warn");
  }
}

/** In the shown tune, as one step that can be undone. True when a voice has gone. */
export function cleanCurrentEmptyVoices(): boolean {
  try {
    const source = documentText();
    const info = cleanupImportedABC(source, Velmora.tuneIndex);
    if (info.changed) {
      const original = Velmora.originalAsset ?? textFile(source);
      const metadata = cleanupProjectMetadata(info, original);
      commitSourceTransaction(info.abc, "Remove empty voices", sameImportedPerformance, metadata);
    } else log("No removable empty voices", "info");
    reportImportCleanup(info);
    return info.changed;
  } catch (error) {
    return musicalError(errorMessage(error));
  }
}

/** What the document was before, as if it had been imported. */
const textFile = (abc: string): ImportedFile => ({
  name: safeFilename(shownTitle(), ".abc"),
  type: "text/vnd.abc",
  data: storedBase64(new TextEncoder().encode(abc)),
});

/** Marks stay with their notes. */
export function cleanupProjectMetadata(
  { removed, retained, patches }: CleanedABC,
  originalAsset: ImportedFile,
): TransactionMetadata {
  return {
    originalAsset,
    cleanupInfo: { removed, retained },
    annos: movedMarks(annotations.annos, patches),
    tempoOverride: Velmora.tempoOverride,
  };
}
