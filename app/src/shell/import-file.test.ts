/*
 * Runs `importFile` on real files in a temporary folder against a fake editor, then checks the
 * address rules and the microphone decision. `editorThat` builds the fake and hands back what it
 * records: imports, questions, and artifacts still stored. The import tests call `importFile`
 * first and read those records afterwards, so each test needs an editor of its own.
 */
import { mkdirSync, mkdtempSync, rmSync, writeFileSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { afterAll, expect, test } from "vitest";
import { importFile } from "./import-file";
import { decidePermission } from "./permissions";
import { ToolError } from "./relay";
import { secure } from "./windows";

/**
 * Made while the module loads, not in a hook, because the tables of `test.each` below already need
 * the paths.
 */
const folder = mkdtempSync(join(tmpdir(), "velmora-import-"));
/**
 * The capitals matter: `importFile` lowers ".ABC" to ".abc" before it looks up the format.
 */
const tune = join(folder, "reel.ABC");
writeFileSync(tune, "X:1\nK:C\nCDEF|");
const missing = join(folder, "missing.abc");
/**
 * A folder named like a tune passes the format check, and `stat` succeeds on it too, so only
 * `readFile` fails.
 */
const tunes = join(folder, "tunes.abc");
mkdirSync(tunes);
afterAll(() => rmSync(folder, { recursive: true }));

/** An editor whose page answers an import with `failure` until its questions are confirmed. */
function editorThat({
  isStarting = false,
  isConnected = true,
  failure = {} as Record<string, unknown>,
  answer = "Continue",
}) {
  // "put" adds and "delete" removes the same entry, so a size of 0 after an import means that
  // nothing was put or that it was cleaned up again.
  const stored = new Set<unknown>();
  const imports: object[] = [];
  const asked: string[] = [];
  const tool = async (name: string, args: object = {}) => {
    const { operation, confirmations } = args as { operation?: string; confirmations?: string[] };
    if (name === "abc_instances") return { instances: [{ instanceId: "own", connected: isConnected }] };
    if (name === "abc_read") return { documentId: "d", revision: 4 };
    if (operation === "put") stored.add("a");
    if (operation === "delete") stored.delete("a");
    if (name === "abc_import") {
      imports.push(args);
      // Confirmations let the second attempt through. The failure also goes in as the detail,
      // since `importFile` takes the questions and the plain message from there.
      if (failure.error && !confirmations) throw new ToolError(JSON.stringify(failure), failure);
    }
    return { artifactId: "a" };
  };
  const platform = {
    evaluate: async () => ({ isStarting, instanceId: "own" }),
    chooseFile: async () => undefined,
    async ask(text: string) {
      asked.push(text);
      return answer;
    },
  };
  return { editor: { tool, platform }, stored, imports, asked };
}

const questions = [
  { type: "confirm", text: "Discard changes?" },
  { type: "confirm", text: "Replace the bank?" },
];
/**
 * Both questions have the type "confirm"; one of another type would make `importFile` give up
 * instead of asking.
 */
const unanswered = { error: "needs_user_action", message: "Confirm first", data: { questions } };

test("a file is imported into the document that is open, once its questions are confirmed", async () => {
  const { editor, stored, imports, asked } = editorThat({ failure: unanswered });
  await importFile(tune, editor);
  const known = { instanceId: "own", documentId: "d", expectedRevision: 4, artifactId: "a", format: "abc" };
  // A partial match, as each request also carries a random `requestId`.
  expect(imports).toMatchObject([
    known,
    { ...known, confirmations: ["Discard changes?", "Replace the bank?"] },
  ]);
  expect(asked).toEqual(["Discard changes?", "Replace the bank?"]);
  expect(stored.size).toBe(0);
});

test("an import that the user cancels ends without a word", async () => {
  const { editor, stored, imports } = editorThat({ failure: unanswered, answer: "Cancel" });
  await importFile(tune, editor);
  // "Cancel" at the first question returns before the second attempt, yet the `finally` block
  // still deletes the artifact.
  expect(imports).toHaveLength(1);
  expect(stored.size).toBe(0);
});

// Rows follow the order of the checks in `importFile`. The extension is refused before the disk is
// touched, so "song.mxl" need not exist.
test.each([
  ["Unsupported file: .mxl", "song.mxl", {}],
  [`${missing} can't be opened: there is no such file.`, missing, {}],
  [`${tunes} can't be opened: it is a folder.`, tunes, {}],
  ["The editor is still starting. Try Open again.", tune, { isStarting: true }],
  [
    "The editor is disconnected. Click “MCP ○” in its corner, then open the file again.",
    tune,
    { isConnected: false },
  ],
  ["The file is damaged", tune, { failure: { error: "execution_failed", message: "The file is damaged" } }],
])("the user reads %j", async (message, path, state) => {
  const { editor, stored } = editorThat(state);
  // An `Error` compares the whole message, where a string would accept a part of it.
  await expect(importFile(path, editor)).rejects.toThrow(new Error(message));
  expect(stored.size).toBe(0);
});

const own = "http://127.0.0.1:18766";
const addresses = secure(() => [own]);

// The fourth address begins with the same characters as `own`, so comparing prefixes would wrongly
// accept it.
test.each([
  [`${own}/guide.html`, true, true],
  ["about:blank", false, true],
  ["", false, true],
  [`${own}.example.org/`, false, false],
  ["http://localhost:18766/", false, false],
  ["file:///etc/passwd", false, false],
])("of the address %j a window may show it: %s, open it: %s", (address, mayShow, mayOpen) => {
  expect([addresses.mayShow(address), addresses.mayOpen(address)]).toEqual([mayShow, mayOpen]);
});

test.each([
  ["a page of the editor", `${own}/`, false, true],
  ["one that wants the camera too", `${own}/`, true, false],
  ["a foreign page", "http://a.org/", false, false],
])("the user can allow the microphone to %s", async (_, address, withVideo, expected) => {
  const request = { device: "microphone", withVideo, address } as const;
  // The answer is "Allow" in every row, so a refusal can only come from the address or the camera.
  expect(await decidePermission(request, addresses, async () => "Allow")).toBe(expected);
});
