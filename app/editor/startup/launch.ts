/** Reads what the page's address and a launcher ask for, and puts the parts of a start together. */
import { loadDocument } from "../library";
import { closeModal, contribute, el, errorMessage, events, type Services } from "../platform";
import { documentState } from "../state/document";
import { activate } from "./activate";
import { musicalOptions, presentation } from "./apply";
import { validateDocumentOptions } from "./check-options";
import { consoleLines, executeCommand, openConsole } from "./console";
import { createController, type Prepared } from "./controller";
import { hints, refreshText, shows } from "./labels";
import { documentKeys, languages, specs, themeIds } from "./options";
import { commandPairs, fromURL, normalize, type ReadOptions, tokenize } from "./parse";
import { embeddedFile, type LaunchPayload, readEmbedded } from "./payload";
import { prepareDocument } from "./sources";

/** Read once: the page asks for them long before they are applied. */
const { payload, initial } = readInitialOptions();

function readInitialOptions(): { payload: LaunchPayload; initial: ReadOptions } {
  try {
    const payload = readEmbedded();
    return { payload, initial: fromURL(location.href, themeIds, payload.options) };
  } catch (error) {
    return { payload: { options: {} }, initial: { options: new Map(), errors: [errorMessage(error)] } };
  }
}

const controller = createController({
  prepare: (options, file, isInitial, job) =>
    prepareDocument(options, job, (name) => file ?? (isInitial ? embeddedFile(payload, name) : undefined)),
  check: validateDocumentOptions,
  commit({ project, id, preparedABC, preparedMidi }: Prepared) {
    const isSaved = id !== undefined;
    loadDocument(project, id, { clean: isSaved, skipValidation: true, preparedABC, preparedMidi });
  },
  presentation,
  musical: musicalOptions,
  activate,
});

/** The options and how they are read; nothing here changes the page. */
export const ABCLaunchCore = Object.freeze({
  specs,
  languages,
  documentKeys,
  tokenize,
  commandPairs,
  normalize,
  fromURL,
});

export const ABCLaunch = Object.freeze({
  open: openConsole,
  run: controller.run,
  cancel: controller.cancel,
  execute: executeCommand,
  skipRestore,
  inspect: () => ({
    ...controller.inspect(),
    ready: isInstalled,
    options: Object.fromEntries(initial.options),
    lines: consoleLines().slice(-20),
  }),
});

/** The startup options name a document or want none. */
export function skipRestore(): boolean {
  const { options, errors } = initial;
  const names = documentKeys.some((name) => options.has(name));
  return errors.length > 0 || names || options.get("help") === true || options.get("restore") === false;
}

const { run, cancel, open, inspect } = ABCLaunch;
export const launchServices: Services["launch"] = { run, cancel, open, inspect, specs };

let isInstalled = false;

export function installStartup(): void {
  events.beforeStop.on({ name: "startup", run: controller.endWaiting });
  contributeEntries();
  refreshText();
  document.addEventListener("velmora-language-change", refreshText);
  // A link that is pasted into the tab of an open editor changes only the fragment, and the browser loads nothing.
  window.addEventListener("hashchange", () => {
    if (location.hash.includes("=")) location.reload();
  });
  isInstalled = true;
  showInitialLook();
}

const LOOK = ["lang", "zoom", "theme", "layout", "view"];

/** The rest waits for the library, which may take seconds; until then the page shouldn't show its old look. */
function showInitialLook(): void {
  const { options, errors } = initial;
  if (errors.length > 0 || options.get("help") === true) return;
  presentation(new Map([...options].filter(([name]) => LOOK.includes(name))));
}

/** The very last part of the page's start: a slow file holds up nothing else. */
export async function runInitialOptions(): Promise<void> {
  if (!documentState.editor) return;
  if (initial.options.size > 0 || initial.errors.length > 0)
    await controller.start(initial, { isInitial: true });
  else controller.rest();
}

function contributeEntries(): void {
  contribute({
    place: "interface-zoom-popup",
    id: "interface-launch-help",
    build() {
      const button = el("button", {
        type: "button",
        id: "interface-launch-help",
        translate: "no",
        ...shows("Startup options"),
        ...hints("Show startup arguments and examples"),
      });
      button.addEventListener("click", () => openConsole(true));
      return button;
    },
  });
  contribute({
    place: "help",
    id: "h-startup",
    build() {
      const button = el("button", { type: "button", ...shows("Startup console") });
      button.addEventListener("click", () => {
        closeModal("m-help");
        openConsole(true);
      });
      const actions = el("div", { class: "tools" });
      actions.append(button);
      const section = el("section", { id: "h-startup", translate: "no", "data-no-translate": "" });
      section.append(
        el("h3", shows("Startup options")),
        el("p", shows("Use the logo menu or #help=1 to list all startup arguments.")),
        actions,
      );
      return section;
    },
  });
}
