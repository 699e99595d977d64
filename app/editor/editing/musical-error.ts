/** The one way in which a failed musical operation is reported. */
import { errorMessage, logDetails } from "../platform";
import { Velmora } from "../state/velmora";

/** Always false, so that a command can end with it. Whoever calls this has left the music as it was. */
export function musicalError(error: unknown): false {
  const message = errorMessage(error);
  Velmora.lastError = message;
  logDetails(message, "err");
  return false;
}
