/**
 * The gate in front of file dialogs and downloads: no document of the page may be in full screen then, since
 * the browser would show the dialog behind it or not at all.
 */
import {
  appListen,
  errorMessage,
  eventElement,
  type FileActionOptions,
  log,
  logDetails,
  type Services,
  viewWindows,
} from "../platform";
import { updateFullscreenButton } from "../shell";
import { openClickPrompt } from "./click-prompt";

const LONGEST_EXIT_MS = 2500;

type Action<Result> = () => Result | Promise<Result>;

const fileActionsState = {
  /** Set while full screen is being left for an action. */
  pending: undefined as object | undefined,
  exits: 0,
  resumed: 0,
  refused: 0,
};

/** Inputs whose next click the gate makes itself. */
const letThrough = new WeakSet<HTMLInputElement>();

export const ABCFileActions = Object.freeze({
  run,
  exitAll,
  isFullscreen,
  inspect() {
    const { pending, ...counts } = fileActionsState;
    return { ...counts, pending: pending !== undefined };
  },
});

export const fileActionServices: Services["files"] = {
  run: async (action, options) => run(action, options),
  exitAll,
};

export function installFileActions(): void {
  appListen("click", guardFileInput, true);
}

/** Without full screen the action runs at once, inside the user's own click, and its result comes back as it is. */
function run<Result>(
  action: Action<Result>,
  { picker = false, owner = window }: FileActionOptions = {},
): Result | Promise<Result | false> {
  return isFullscreen() ? runAfterExit(action, picker, owner) : action();
}

async function runAfterExit<Result>(
  action: Action<Result>,
  picker: boolean,
  owner: Window,
): Promise<Result | false> {
  if (fileActionsState.pending) return false;
  const transition = {};
  fileActionsState.pending = transition;
  try {
    if (!(await exitAll())) return false;
  } finally {
    if (fileActionsState.pending === transition) fileActionsState.pending = undefined;
  }
  // Leaving took time, and a file dialog needs a click that still counts.
  const isActive = owner.navigator.userActivation?.isActive ?? true;
  return picker && !isActive ? askForClick(action) : action();
}

function fullscreenDocuments(): Document[] {
  return [...viewWindows.documents].filter((document) => document.fullscreenElement);
}

function isFullscreen(): boolean {
  return fullscreenDocuments().length > 0;
}

/** False, with a line in the log, when a document stays in full screen. */
async function exitAll(): Promise<boolean> {
  try {
    for (const document of fullscreenDocuments()) {
      await exit(document);
      fileActionsState.exits += 1;
    }
    updateFullscreenButton();
    return true;
  } catch {
    fileActionsState.refused += 1;
    log("Exit full screen before accessing a local file.", "warn");
    return false;
  }
}

async function exit(document: Document): Promise<void> {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const timeout = new Promise<never>((_, reject) => {
    timer = setTimeout(() => reject(new Error("Fullscreen exit timeout")), LONGEST_EXIT_MS);
  });
  try {
    await Promise.race([document.exitFullscreen(), timeout]);
  } finally {
    clearTimeout(timer);
  }
  if (document.fullscreenElement) throw new Error("Fullscreen remains active");
}

/** The action runs inside the user's next click. False when the user declines, or when it fails. */
function askForClick<Result>(action: Action<Result>): Promise<Result | false> {
  return new Promise((resolve) => {
    const prompt = openClickPrompt({
      id: "local-file-prompt",
      titleId: "local-file-title",
      proceedId: "local-file-continue",
      title: "Local file",
      message: "Full screen closed. Continue to choose the local file.",
      proceed: "Continue",
      cancelled: () => resolve(false),
      async confirmed() {
        if (isFullscreen()) {
          if (await exitAll()) prompt.proceed.focus();
          return;
        }
        fileActionsState.resumed += 1;
        try {
          const result = action();
          prompt.close();
          resolve(await result);
        } catch (error) {
          prompt.close();
          logDetails(errorMessage(error), "warn");
          resolve(false);
        }
      },
    });
  });
}

/** In full screen the file dialog of an input, however it was asked for, waits behind the gate. */
function guardFileInput(event: Event): void {
  const input = fileInputOf(event);
  if (!input || letThrough.has(input) || !isFullscreen()) return;
  event.preventDefault();
  event.stopImmediatePropagation();
  const open = () => {
    letThrough.add(input);
    input.click();
    letThrough.delete(input);
  };
  void run(open, { picker: true, owner: input.ownerDocument.defaultView ?? window });
}

/** What was clicked, or what the clicked label belongs to. */
function fileInputOf(event: Event): HTMLInputElement | undefined {
  const clicked = eventElement(event);
  const control = clicked?.closest("label")?.control ?? clicked;
  return control?.closest<HTMLInputElement>('input[type="file"]') ?? undefined;
}
