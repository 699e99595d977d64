/** Choosing a file, and reading the one that was chosen. */
import { isRecord } from "../../model/checks";
import { el, services } from "../../platform";

interface FileInput {
  readonly files: ArrayLike<File> | null;
  value: string;
}

/** What a file input tells, or a remote client in its place. */
export interface FileChoice {
  readonly target: unknown;
}

/** Opens the browser's dialog for one file. */
export function pickFile(accept: string, handle: (choice: FileChoice) => void): void {
  const input = el("input", { type: "file", accept });
  input.addEventListener("change", () => handle({ target: input }));
  void services.files.run(() => input.click(), { picker: true });
}

/** The same file can be chosen again afterwards. */
export function takeFile({ target }: FileChoice): File | undefined {
  if (!isFileInput(target)) return undefined;
  const file = target.files?.[0];
  target.value = "";
  return file;
}

const isFileInput = (target: unknown): target is FileInput => isRecord(target) && "files" in target;
