/** What a start asks the user for: a file that the page may not read by itself, or a click for sound and full screen. */
import { pickFile, takeFile } from "../library";
import { type ClickPrompt, openClickPrompt } from "./click-prompt";

const ACCEPTED = ".abc,.txt,.mid,.midi,.xml,.musicxml,.mxl,.json,.velmora";

const PROMPTS = {
  file: {
    message: "Choose the requested local file, or use the supplied launcher.",
    proceed: "Choose file",
  },
  gesture: { message: "The browser requires a click to enable audio or full screen.", proceed: "Start" },
} as const;

export type PromptKind = keyof typeof PROMPTS;

/** `name`: of the file, as it was asked for. */
export function openStartupPrompt(
  kind: PromptKind,
  name: string | undefined,
  answers: { confirmed(): void; cancelled(): void },
): ClickPrompt {
  return openClickPrompt({
    id: "startup-permission",
    titleId: "startup-permission-title",
    proceedId: "startup-proceed",
    cancelId: "startup-cancel",
    title: "Startup options",
    name,
    ...PROMPTS[kind],
    ...answers,
  });
}

/** Must be called within a click. Nothing happens when the user chooses none. */
export function chooseStartupFile(handle: (file: File) => void): void {
  pickFile(ACCEPTED, (choice) => {
    const file = takeFile(choice);
    if (file) handle(file);
  });
}
