/** Files read and waiting for the user's word to import them. */
import type { MidiFile } from "./transport";

export interface ImportState {
  pendingMidi: MidiFile | undefined;
  /** The parsed score document. */
  pendingXML: unknown;
}

export const imports: ImportState = { pendingMidi: undefined, pendingXML: undefined };
