// @vitest-environment happy-dom
import lzString from "lz-string";
import { expect, test } from "vitest";
import { note, partwise } from "../import/musicxml/score-fixtures";
import { answerWith } from "../platform";
import { validateDocumentOptions } from "./check-options";
import { newStartupJob } from "./job";
import type { OptionValue } from "./parse";
import { embeddedFile, readPayload } from "./payload";
import { prepareDocument } from "./sources";

const BOOK = "X:1\nL:1/4\nQ:1/4=60\nK:C\nCDEF|\n\nX:2\nL:1/4\nQ:1/4=60\nK:C\nV:high\nCD|\nV:low\nC,2|\n";

async function prepare(options: Record<string, OptionValue>, file?: File) {
  const prepared = await prepareDocument(new Map(Object.entries(options)), newStartupJob(), () => file);
  if (!prepared || prepared === "ask for file") throw new Error("No document");
  return prepared;
}

test("every source gives its text", async () => {
  const abc = lzString.compressToEncodedURIComponent(BOOK);
  expect((await prepare({ "abc-text": BOOK })).project.abc).toBe(BOOK);
  expect((await prepare({ abc })).project.abc).toBe(BOOK);
  expect((await prepare({ template: "scale" })).project.abc).toContain("K:");
  const tune = new File([BOOK], "book.abc");
  expect((await prepare({ file: "book.abc" }, tune)).project).toMatchObject({
    abc: BOOK,
    originalAsset: { name: "book.abc", type: "application/octet-stream", data: btoa(BOOK) },
  });
  const project = new File([JSON.stringify({ abc: BOOK, tuneIndex: 1 })], "book.velmora");
  expect((await prepare({ file: "book.velmora" }, project)).project).toMatchObject({
    abc: BOOK,
    tuneIndex: 1,
  });
});

test("what a MusicXML score would lose is asked about", async () => {
  const xml = partwise([note("C4", "<grace/>") + note("E4", "<grace/><chord/>") + note("C4")]);
  const score = new File([xml], "Song.musicxml");
  const questions: string[] = [];
  const restore = answerWith({
    confirm: async (text) => questions.push(text) > 1,
    prompt: async () => undefined,
  });
  await expect(prepare({ file: "Song.musicxml" }, score)).rejects.toMatchObject({ name: "AbortError" });
  expect(questions).toEqual([expect.stringMatching(/^MusicXML conversion has documented limitations\.\n./)]);
  const { project } = await prepare({ file: "Song.musicxml" }, score);
  expect(project).toMatchObject({ abc: expect.stringContaining("T:Song"), sourceFormat: "musicxml" });
  restore();
});

test.each([
  ["an empty file", { file: "a.abc" }, new File([], "a.abc"), "1 byte to 32 MiB"],
  ["a tune in another encoding", { file: "a.abc" }, new File([new Uint8Array([0xfc])], "a.abc"), "utf-8"],
  ["half a share link", { abc: "BoFg" }, undefined, "Invalid compressed ABC."],
  ["a library that isn't open", { library: 1 }, undefined, "Local library unavailable."],
])("%s is refused", async (_, options, file, reason) => {
  await expect(prepare(options, file)).rejects.toThrow(reason);
});

test.each([
  [{ tune: 2, voice: "low", start: 1.9 }, undefined],
  [{ tune: 3 }, "Requested tune does not exist: 3"],
  [{ voice: "low" }, "Unknown follow voice: low"],
  [{ start: 4 }, "Start position is beyond the document duration."],
  [{ source: "midi" }, "MIDI source requested, but this document has no working MIDI."],
  [{ "tab-instrument": "guitar6", "tab-tuning": "40,45,50,55,59" }, "Invalid tab-tuning"],
  [{ "tab-instrument": "bass4", "tab-tuning": "28,33,38,43" }, undefined],
])("the book of two tunes with %j", async (options, failure) => {
  const prepared = await prepare({ "abc-text": BOOK });
  const check = () =>
    validateDocumentOptions(new Map<string, OptionValue>(Object.entries(options)), prepared);
  if (failure) expect(check).toThrow(failure);
  else expect(check()?.project.tuneIndex).toBe("tune" in options ? 1 : 0);
});

test("a launcher gives options and a file", async () => {
  const payload = readPayload(
    JSON.stringify({
      schema: 1,
      options: { view: "tracker", zoom: 80 },
      arguments: "velmora --view score",
      file: { name: "a.abc", base64: btoa("X:1") },
    }),
  );
  expect(payload.options).toEqual({ view: "score", zoom: 80, file: "a.abc" });
  expect(await embeddedFile(payload, "a.abc")?.text()).toBe("X:1");
  expect(embeddedFile(payload, "b.abc")).toBeUndefined();
});

test.each([
  [{ schema: 2 }, "Invalid embedded launch payload."],
  [{ schema: 1, options: [] }, "Invalid embedded options."],
  [{ schema: 1, file: { name: "a.abc" } }, "Invalid embedded file."],
])("a launcher's %j is refused", (payload, reason) => {
  expect(() => readPayload(JSON.stringify(payload))).toThrow(reason);
});
