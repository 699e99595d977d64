/** Files that wait for the user's word to import them, and what imports leave out. */
import type { XmlDocument } from "../model/xml";

/** A voice of an ABC text; tunes count from 0. */
export interface RemovedVoice {
  tune: number;
  voice: string;
}

/** A track of a MIDI file; one with notes was left out by the user. */
export interface RemovedTrack {
  index: number;
  name: string;
  empty: boolean;
}

export interface RetainedVoices {
  tune: number;
  voices?: string[];
  reason: string;
}

/** What an import has left out because it holds no music, and what of it had to stay. */
export interface CleanupInfo {
  readonly removed: readonly (RemovedVoice | RemovedTrack)[];
  readonly retained?: readonly RetainedVoices[];
}

/** A MIDI file as it was chosen. */
export interface PendingMidi {
  readonly name: string;
  readonly bytes: Uint8Array<ArrayBuffer>;
}

export interface ImportState {
  pendingMidi: PendingMidi | undefined;
  /** The parsed score document. */
  pendingXML: XmlDocument | undefined;
}

export const imports: ImportState = { pendingMidi: undefined, pendingXML: undefined };
