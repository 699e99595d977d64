/** Which document is open, and how often it has changed, for clients that must not edit what they haven't seen. */

import { voiceStates } from "../../editing";
import { followProjectSettings } from "../../score";
import { ABCLoop, ABCOrnaments } from "../../sound";
import { annotations } from "../../state/annotations";
import { scoreLayoutState } from "../../state/score-layout";
import { transport } from "../../state/transport";
import { Velmora } from "../../state/velmora";
import type { DocumentVersion } from "../host";

let version: DocumentVersion = { documentId: "", revision: 0 };
/** Revisions that former documents had. */
let formerRevisions = 0;
let session: number | undefined;
let signature = "";

/** Runs several times a second. The text counts by its revision: it may be long. */
export function sync(): DocumentVersion {
  if (session !== Velmora.session) {
    session = Velmora.session;
    signature = "";
    formerRevisions += version.revision;
    version = { documentId: crypto.randomUUID(), revision: 0 };
  }
  const now = JSON.stringify([
    Velmora.revision,
    Velmora.tuneIndex,
    annotations.annos,
    voiceStates(),
    scoreLayoutState.renderOptions,
    transport.playbackSource,
    // A voice without notes isn't written down yet.
    transport.midiSource?.tracks.length,
    ABCLoop.snapshot(),
    followProjectSettings(),
    ABCOrnaments.enabled,
  ]);
  if (now !== signature) {
    signature = now;
    version = { ...version, revision: version.revision + 1 };
  }
  return version;
}

/** Rises like the revision, but never begins anew: also an undo opens another document for clients. */
export const musicNumber = (): number => formerRevisions + sync().revision;
