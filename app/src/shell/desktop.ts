/** The running program: one window with the editor, the companion beside it, and what the user and clients ask of them. */
import { basename, join } from "node:path";
import { VERSION } from "../../version";
import { writeMcpConfig } from "../mcp-config";
import { type DesktopPlatform, WindowClosed, type WindowRules } from "../platform/platform";
import type { Companion } from "./companion";
import { writeWindowBounds } from "./data-folder";
import { fileCommand, folderCommand, show } from "./file-manager";
import { chooseFile, fileToOpen, importAtStart, importFile } from "./import-file";
import { menuTemplate } from "./menu";
import { decidePermission } from "./permissions";
import { openPipe } from "./pipe";
import type { Start } from "./single-instance";
import { startTraces } from "./traces";
import { help, secure } from "./windows";

export interface DesktopOptions {
  start: Start;
  dataFolder: string;
  /** Where the built programs lie. */
  programs: string;
  isPortable: boolean;
  startCompanion(onOpen: (address: string) => void): Companion;
  /** Undefined when this computer can't show a window. */
  startPlatform(rules: WindowRules): Promise<DesktopPlatform | undefined>;
  /** A verification run: nobody is there to read a message, and no other computer is reached. */
  isTest: boolean;
  /** Tries out the started program, which ends afterwards. */
  verify?: ((application: Application) => Promise<void>) | undefined;
}

/** The running program, as what verifies it sees it. */
export interface Application {
  platform: DesktopPlatform;
  tool: Companion["tool"];
  dataFolder: string;
  programs: string;
  /** Of the companion. */
  origin: string;
}

/** "failed": the user has read why. "closed": the window was closed before the editor stood in it. */
export type StartOutcome = "started" | "failed" | "closed";

export interface Desktop {
  readonly library: DesktopPlatform["library"];
  readonly started: Promise<StartOutcome>;
  /** Settles when everything has ended. */
  readonly ended: Promise<void>;
  takeSecondStart(start: Start): void;
  /** Closes the window without a question. */
  quit(): Promise<void>;
}

/** Undefined when this computer can't show a window; nothing runs on then. */
export async function startDesktop(options: DesktopOptions): Promise<Desktop | undefined> {
  const { dataFolder, start } = options;
  let origins: readonly string[] = [];
  const addresses = secure(() => origins);
  const companion = options.startCompanion((address) => {
    if (addresses.mayShow(address)) void platform?.openWindow(address, { width: 1250, height: 900 });
  });

  const rules: WindowRules = {
    ...addresses,
    allows: (request) => decidePermission(request, addresses, ask),
    async mayClose({ isMain, ask }) {
      const question = `Unsaved changes. Close ${isMain ? "the application" : "this window"}?`;
      return (await ask(question, ["Keep editing", "Close"])) === "Close";
    },
    closing(bounds) {
      try {
        writeWindowBounds(dataFolder, bounds);
      } catch (error) {
        console.error(`The window's size can't be kept: ${error instanceof Error ? error.message : error}`);
      }
    },
    downloadEnded(outcome) {
      const event = `new CustomEvent("velmora-save-outcome", { detail: "${outcome}" })`;
      // Closing the window cancels what is still being saved.
      platform?.evaluate(`void document.dispatchEvent(${event})`).catch(() => {});
    },
  };
  const traces = options.isTest ? startTraces(dataFolder) : undefined;
  const platform = await options.startPlatform(traces?.rules(rules) ?? rules);
  if (!platform) {
    companion.stop();
    await companion.ended;
    return undefined;
  }

  function ask(text: string, buttons: readonly [string, ...string[]]): Promise<string> {
    return platform?.ask(text, buttons) ?? Promise.resolve(buttons[0]);
  }
  async function report(error: unknown): Promise<void> {
    // Nobody is there to read it.
    if (error instanceof WindowClosed && !traces) return;
    const message = error instanceof Error ? error.message : String(error);
    console.error(message);
    if (traces) traces.failed(error);
    else await ask(message, ["OK"]);
  }

  const editor = { platform, tool: companion.tool };
  let turn = Promise.resolve();
  /** Files open one after the other, each with its own questions. */
  function inTurn(open: () => Promise<void>): Promise<void> {
    turn = turn.then(open).catch(report);
    return turn;
  }
  const writeConfiguration = () =>
    writeMcpConfig(dataFolder, process.execPath, options.isPortable, options.programs);
  let pipe: { close(): void } | undefined;

  /** With the window the companion ends, too; one that has failed says why. */
  const closedOrFailed = async () => ((await companion.ended) === undefined ? "closed" : "failed");

  async function ready(): Promise<StartOutcome> {
    const served = await companion.ready;
    if (!served) return closedOrFailed();
    const origin = served.editor;
    origins = [origin, served.lessons];
    await companion.rpc("initialize", {
      protocolVersion: "2025-11-25",
      capabilities: {},
      clientInfo: { name: "VEZ Erivoro", version: VERSION.protocol },
    });
    const { url } = await companion.tool("abc_launch", { open: false });
    await platform?.showMain(editorAddress(String(url), start.args), {
      version: VERSION.display,
      data: dataFolder,
      portable: options.isPortable,
    });
    await platform?.setMenu(
      menuTemplate({
        openFile: () =>
          void chooseFile(editor).then((file) => inTurn(() => importFile(file, editor)), report),
        showExports: () => void show(folderCommand(join(dataFolder, "Exports"))).catch(report),
        showData: () => void show(folderCommand(dataFolder)).catch(report),
        help: (page) => void (platform && help(platform, origin, page)).catch(report),
        writeClientConfiguration() {
          void Promise.resolve()
            .then(() => show(fileCommand(writeConfiguration())))
            .catch(report);
        },
        about: () => void ask(`Velmora ${VERSION.display}\nNode ${process.versions.node}`, ["OK"]),
      }),
    );
    // The editor works on without clients.
    pipe = await openPipe(dataFolder, companion).catch(async (error) => void (await report(error)));
    void inTurn(() => importAtStart(fileToOpen(start), editor));
    writeConfiguration();
    if (options.verify && platform) {
      await options.verify({
        platform,
        tool: companion.tool,
        dataFolder,
        programs: options.programs,
        origin,
      });
      await platform.quit(false);
    }
    return "started";
  }

  const companionEnded = companion.ended.then(async (message) => {
    if (message === undefined) return;
    await report(message);
    await platform.quit(false);
  });
  // What stands keeps working.
  const started = ready().catch(async (error): Promise<StartOutcome> => {
    await report(error);
    // It may have closed already.
    if (traces) await platform.quit(false).catch(() => {});
    return error instanceof WindowClosed ? closedOrFailed() : "failed";
  });
  const ended = platform.ended.then(async () => {
    pipe?.close();
    companion.stop();
    await companionEnded;
  });

  const takeSecondStart = async (file: string | undefined) => {
    await platform.focusMain();
    const outcome = await started;
    if (outcome === "started") await inTurn(() => importAtStart(file, editor));
    else if (outcome === "failed" && file) {
      throw new Error(`Velmora couldn't start, so ${basename(file)} wasn't opened.`);
    }
  };

  return {
    library: platform.library,
    started,
    ended,
    quit: () => platform.quit(false),
    takeSecondStart: (second) => void takeSecondStart(fileToOpen(second)).catch(report),
  };
}

/** Options for the start may replace the query; the fragment holds the token. */
function editorAddress(address: string, args: readonly string[]): string {
  const prefix = "--editor-query=";
  const query = args.find((arg) => arg.startsWith(prefix));
  const url = new URL(address);
  if (query !== undefined) url.search = query.slice(prefix.length);
  return url.href;
}
