/** The title in a project's ABC text. */
import { cleanABCField } from "../../model/writer/values";

/** In the first title field, or above the text when it has none. */
export function retitledABC(abc: string, title: string): string {
  const field = `T:${cleanABCField(title)}`;
  return /^T:/m.test(abc) ? abc.replace(/^T:.*$/m, () => field) : `${field}\n${abc}`;
}
