/** Files read and waiting for the user's word to import them. */
import type { WorkingMidi } from "./working-midi";

export interface ImportState {
  pendingMidi: WorkingMidi | undefined;
  /** The parsed score document. */
  pendingXML: unknown;
}

export const imports: ImportState = { pendingMidi: undefined, pendingXML: undefined };
