/** Puts pieces of notation into the text. */
import { documentState } from "../state/document";

/** At the cursor, which then stands behind them. */
export function insABC(text: string): void {
  const { editor } = documentState;
  editor?.insert(text);
  editor?.focus();
}
