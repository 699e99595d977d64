/** Brings a file of the user into the editor, through the same tools that remote clients use. */
import { randomUUID } from "node:crypto";
import { readFile, stat } from "node:fs/promises";
import { basename, extname, resolve } from "node:path";
import { setTimeout as sleep } from "node:timers/promises";
import { isRecord } from "../../editor/model/checks";
import type { DesktopPlatform } from "../platform/platform";
import { reasonOf } from "../system-error";
import { type Relay, ToolError } from "./relay";
import type { Start } from "./single-instance";

const LARGEST_FILE = 192 * 1024 ** 2;

/** Milliseconds between two looks at a page that is still starting. */
const PAUSE = 200;
const MOST_LOOKS = 100;

const FORMATS = new Map([
  [".abc", "abc"],
  [".mid", "midi"],
  [".midi", "midi"],
  [".xml", "musicxml"],
  [".musicxml", "musicxml"],
  [".sf2", "sf2"],
  [".wav", "audio"],
  [".mp3", "audio"],
  [".json", "project"],
]);

export interface Editor {
  platform: Pick<DesktopPlatform, "ask" | "chooseFile" | "evaluate">;
  tool: Relay["tool"];
}

export function chooseFile({ platform }: Editor): Promise<string | undefined> {
  return platform.chooseFile([...FORMATS.keys()].map((extension) => extension.slice(1)));
}

/** The first file of music that a start names. */
export function fileToOpen({ args, folder }: Start): string | undefined {
  const file = args.find((arg) => /\.(abc|midi?|musicxml)$/i.test(arg));
  return file && resolve(folder, file);
}

/** Does nothing without a path. */
export async function importAtStart(path: string | undefined, editor: Editor): Promise<void> {
  if (!path) return;
  await waitForEditor(editor);
  await importFile(path, editor);
}

/**
 * For as long as the page starts, since it may be asking its user something first. Gives up a while later: the user may
 * have disconnected the page.
 */
export async function waitForEditor(editor: Editor): Promise<unknown> {
  for (let look = 0; look < MOST_LOOKS; ) {
    const found = await findEditor(editor);
    if (found !== "starting" && found !== "disconnected") return found.instanceId;
    if (found === "disconnected") look += 1;
    await sleep(PAUSE);
  }
  return undefined;
}

const PAGE = `({
  isStarting: (window.ABCLaunch?.inspect().phase ?? "idle") === "idle",
  instanceId: window.ABCMCP?.inspect().instanceId,
})`;

/** With the companion's name for the page. */
async function findEditor({ platform, tool }: Editor) {
  const page = await platform.evaluate(PAGE);
  if (!isRecord(page) || page.isStarting) return "starting";
  const { instanceId } = page;
  const { instances } = await tool("abc_instances");
  const isOwn = (instance: unknown) =>
    isRecord(instance) && instance.instanceId === instanceId && instance.connected === true;
  return Array.isArray(instances) && instances.some(isOwn) ? { instanceId } : "disconnected";
}

/** Does nothing without a path. */
export async function importFile(path: string | undefined, { platform, tool }: Editor): Promise<void> {
  if (!path) return;
  const extension = extname(path).toLowerCase();
  const format = FORMATS.get(extension);
  if (!format) throw new Error(`Unsupported file: ${extension}`);
  const unreadable = (error: unknown): never => {
    throw new Error(`${path} can't be opened: ${reasonOf(error)}.`);
  };
  if ((await stat(path).catch(unreadable)).size > LARGEST_FILE) throw new Error("File exceeds 192 MiB");
  const bytes = await readFile(path).catch(unreadable);

  const found = await findEditor({ platform, tool });
  if (found === "starting") throw new Error("The editor is still starting. Try Open again.");
  if (found === "disconnected") {
    throw new Error("The editor is disconnected. Click “MCP ○” in its corner, then open the file again.");
  }
  const { instanceId } = found;

  const { artifactId } = await tool("abc_artifact", {
    operation: "put",
    name: basename(path),
    base64: bytes.toString("base64"),
  });
  try {
    const { documentId, revision } = await tool("abc_read", { instanceId, resource: "state" });
    const request = { instanceId, documentId, expectedRevision: revision, artifactId, format };
    const run = (confirmations?: readonly string[]) =>
      tool("abc_import", { ...request, requestId: randomUUID(), ...(confirmations && { confirmations }) });
    try {
      await run();
    } catch (error) {
      const questions = questionsOf(error);
      if (!questions) throw error;
      for (const question of questions) {
        if ((await platform.ask(question, ["Cancel", "Continue"])) !== "Continue") return;
      }
      await run(questions);
    }
  } catch (error) {
    throw inPlainWords(error);
  } finally {
    // Files stay in the companion's memory for an hour otherwise.
    await tool("abc_artifact", { operation: "delete", artifactId }).catch(() => {});
  }
}

/** What the page wants confirmed before it goes on, when that is all it wants. */
function questionsOf(error: unknown): string[] | undefined {
  if (!(error instanceof ToolError) || error.detail.error !== "needs_user_action") return undefined;
  const { data } = error.detail;
  const questions: unknown = isRecord(data) ? data.questions : undefined;
  if (!Array.isArray(questions)) return undefined;
  const texts = questions.flatMap((question) =>
    isRecord(question) && question.type === "confirm" ? [String(question.text)] : [],
  );
  return texts.length === questions.length ? texts : undefined;
}

/** The page's record of a failure holds more than its message. */
function inPlainWords(error: unknown): unknown {
  const message = error instanceof ToolError ? error.detail.message : undefined;
  return typeof message === "string" ? new Error(message) : error;
}
