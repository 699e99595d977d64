import type { Page } from "playwright-core";
import { expect, test } from "vitest";
import { openEditor } from "../../../test/page";
import { type Answer, remoteEditors } from "../../../test/remote-editor";

const { call, openRemoteEditor } = remoteEditors();

const textOf = (page: Page) => page.evaluate(() => document.querySelector(".cm-content")?.textContent);

test("a client reads the music, raises a note, and takes that back", async () => {
  const { page, ask, read, change } = await openRemoteEditor();
  const { operations } = await ask("abc_capabilities");
  // An exact count, so adding or removing an operation means changing this number too.
  expect(operations).toHaveLength(114);
  await change("source.replace", { text: "X:1\nT:Reel\nL:1/4\nK:C\nCDEF|" });
  const { notes, title } = await read("model");
  expect(title).toBe("Reel");
  const [, second] = notes as Answer[];
  // With L:1/4 each letter lasts one beat and beats count from 0, so the second note, D, stands at
  // beat 1. Its MIDI number is 62, two above middle C at 60.
  expect(second).toMatchObject({ midi: 62, track: 0, beat: 1 });
  const edit = { changes: [{ action: "update", noteId: second?.noteId, semitones: 1 }] };
  // The preview reports on all four notes of the tune. The same edit is then sent in earnest and
  // still finds its noteId.
  expect(await change("notes.edit", edit, { preview: true })).toMatchObject({
    result: { valid: true, notes: 4 },
  });
  expect(await change("notes.edit", edit)).toMatchObject({ status: "completed" });
  // One semitone up turns D into ^D, and the other letters stay as they were typed.
  expect(await textOf(page)).toContain("C^DEF|");
  expect(await change("history.undo")).toMatchObject({ status: "completed", result: true });
  expect(await textOf(page)).toContain("CDEF|");
  // Without a velocity it gets as loud as the note that it joins.
  const { time, duration } = second ?? {};
  // MIDI 69 is the A above middle C. Placed at the time and with the duration of D, it isn't
  // written as a separate note but joins it as the chord [DA].
  await change("notes.edit", { changes: [{ action: "add", midi: 69, track: 0, time, duration }] });
  expect(await textOf(page)).toContain("[DA]");
});

test("a command must know the document, and is done once", async () => {
  const { ask, read, change } = await openRemoteEditor();
  const { documentId, revision: expectedRevision } = await read("state");
  const known = { documentId, expectedRevision };
  const operation = "source.field";
  const params = { tag: "T", value: "Jig" };
  // Kept as one object, because the cases below vary a single part of it at a time and leave the
  // rest valid.
  const command = { ...known, requestId: "one", operation, params };

  const done = await ask("abc_edit", command);
  expect(done).toMatchObject({ status: "completed", revisionBefore: 1, revisionAfter: 2 });
  // A repeat under the same requestId gets the stored answer. The command still names revision 1
  // though the document is now at 2, so the repeat must be recognised before the revision is
  // compared.
  expect(await ask("abc_edit", command)).toEqual(done);
  // All the requests go out while this list is built, before the first answer is awaited. That
  // works because each is to be refused and so none moves the revision under another. The stale
  // case expects revision 1 with a fresh identifier; the reused case keeps "one" but changes the
  // title.
  const cases: [code: string, answer: Promise<Answer>][] = [
    ["request_id_reused", ask("abc_edit", { ...command, params: { ...params, value: "Air" } })],
    ["wrong_document", ask("abc_edit", { ...command, requestId: "two", documentId: "another" })],
    ["stale_revision", ask("abc_edit", { ...command, requestId: "two" })],
    [
      "invalid_argument",
      ask("abc_ui", { operation: "set", controlId: "id:follow-abc-lock", expectedRevision: 2 }),
    ],
    ["unknown_operation", change("source.burn")],
    ["invalid_argument", change(operation, { ...params, tune: 1 })],
    ["unsupported_preview", change(operation, params, { preview: true })],
    ["note_not_found", change("notes.edit", { changes: [{ action: "delete", noteId: "note:1:0" }] })],
    ["invalid_argument", change("tracker.set", { row: 0, track: 7 })],
    ["invalid_argument", change("library.rename", { id: 1, title: " " })],
    ["wrong_instance", ask("abc_lesson", { operation: "inspect" })],
  ];
  for (const [code, answer] of cases) expect(await answer).toMatchObject({ error: code });
});

test("the client answers the questions of the page, and its user isn't asked", async () => {
  const { read, change } = await openRemoteEditor();
  // Three ways to replace the whole document: from a template, empty, and from a given project.
  const replacements: [operation: string, params: Answer][] = [
    ["project.new", { template: "reel" }],
    ["project.new", {}],
    ["project.open", { project: { abc: "X:1\nK:C\nc|" } }],
  ];
  for (const [operation, params] of replacements) {
    // The edit gives the document unsaved work, which is what makes the page ask before replacing
    // it.
    await change("source.replace", { text: "X:1\nT:Unsaved\nK:C\nCDEF|" });
    const { documentId } = await read("state");
    const refused = await change(operation, params);
    expect(refused.error).toBe("needs_user_action");
    const { questions } = refused.data as { questions: { text: string }[] };
    // The refusal must leave the old document in place, with the same identifier and title.
    expect(await read("state")).toMatchObject({ documentId, title: "Unsaved" });
    // Consent is given by sending back the exact text of each question, so a client can only agree
    // to what it has been told.
    const confirmations = questions.map(({ text }) => text);
    expect(await change(operation, params, { confirmations })).toMatchObject({ status: "completed" });
    // A replaced document gets a new identifier, so commands meant for the old one no longer
    // match.
    expect((await read("state")).documentId).not.toBe(documentId);
  }
});

test("the played note stays marked when a client changes how the page follows", async () => {
  // At 30 quarter notes a minute a quarter lasts 2 seconds, and a whole note 8. The first note is
  // therefore still sounding when the command arrives, and the mark can't have come back merely
  // because the next note began.
  const slow = encodeURIComponent("X:1\nL:1/1\nQ:1/4=30\nK:C\nCDEF|");
  const page = await openEditor({ sound: true, query: `?abc-text=${slow}` });
  await page.getByText("CDEF|").waitFor();
  await page.getByRole("button", { name: "Play", exact: true }).click();
  const mark = page.locator(".cm-playback-current");
  await mark.waitFor();
  // Uses the object that the page publishes, without the companion in between. Its inspect() gives
  // the identifier and revision that execute() needs.
  const answer = await page.evaluate(() => {
    const { inspect, execute } = Reflect.get(window, "ABCMCP");
    const { documentId, revision: expectedRevision } = inspect();
    const known = { documentId, expectedRevision, requestId: "one" };
    return execute("abc_edit", { ...known, operation: "score.follow", params: { locked: false } });
  });
  expect(answer).toMatchObject({ status: "completed" });
  await mark.waitFor();
});

test("controls are set as a user would set them, and passwords stay with the user", async () => {
  const { page, ask, read } = await openRemoteEditor();
  await page.evaluate(() => {
    // The field is put in from outside and has a value, so that a leak would show up in the list.
    document.body.insertAdjacentHTML("beforeend", `<input id="secret" type="password" value="abc">`);
  });
  const { controls } = await ask("abc_ui", { operation: "list" });
  expect((controls as Answer[]).find(({ controlId }) => controlId === "id:secret")).not.toHaveProperty(
    "value",
  );
  // Reads the revision anew each time, as an earlier setting may have raised it. JSON.stringify
  // keeps the request identifiers apart: the number 80 ends in 80, the text "80" in the same
  // digits with quotes. Without that, the second would count as a reuse of the first.
  const set = async (controlId: string, value: unknown) => {
    const { documentId, revision: expectedRevision } = await read("state");
    const known = { documentId, expectedRevision, requestId: controlId + JSON.stringify(value) };
    return ask("abc_ui", { ...known, operation: "set", controlId, value });
  };
  // "dispatched" says only that the control was operated, so the field's own value is polled
  // afterwards.
  expect(await set("id:interface-zoom", 80)).toMatchObject({ result: { dispatched: true } });
  await expect.poll(() => page.locator("#interface-zoom").inputValue()).toBe("80");
  expect(await set("id:interface-zoom", 500)).toMatchObject({ message: "Value out of bounds" });
  // Text isn't turned into a number, even where it would read as a valid one.
  expect(await set("id:interface-zoom", "80")).toMatchObject({ message: "params: finite number required" });
  expect(await set("id:nowhere", 1)).toMatchObject({ error: "unknown_control" });
});

test("files go in and out through the companion", async () => {
  const { page, ask, read, change } = await openRemoteEditor();
  const abc = "X:1\nT:Air\nL:1/4\nK:C\nCDEF|";
  const base64 = Buffer.from(abc).toString("base64");
  const { artifactId } = await call("abc_artifact", { operation: "put", name: "air.abc", base64 });
  let requests = 0;
  // The counter makes each requestId unique, so two exports with equal arguments are two jobs and
  // not a repeat of one.
  const start = async (tool: string, args: Answer) => {
    const { documentId, revision: expectedRevision } = await read("state");
    return ask(tool, { documentId, expectedRevision, requestId: `${tool} ${++requests}`, ...args });
  };
  await start("abc_import", { artifactId, format: "abc" });
  expect((await read("source")).text).toBe(abc);

  // Put in before the export starts, so that the countdown runs on the page's fake clock and can
  // be skipped below.
  await page.clock.install();
  // A refused export must leave no job behind, or the next one couldn't start.
  expect(await start("abc_export", { format: "svg", loop: true })).toMatchObject({
    error: "invalid_argument",
  });
  const { result } = await start("abc_export", { format: "abc" });
  const job = (operation: string) => ask("abc_job", { operation, jobId: (result as Answer).jobId });
  await expect.poll(() => job("get")).toMatchObject({ state: "running", progress: { ready: true } });
  // The file is ready by now, but it is held back until the countdown is over.
  expect(await job("collect")).toMatchObject({ message: "Promotion countdown is still running" });
  // While the export is open the document is locked against changes.
  expect(await change("history.undo")).toMatchObject({ error: "busy" });
  await page.clock.fastForward(5000);
  expect(await job("get")).toMatchObject({ state: "ready" });
  const { artifact } = await job("collect");
  // The name comes from the tune's title, T:Air. Comparing the size in bytes with abc.length holds
  // because the text is plain ASCII, one byte a character.
  expect(artifact).toMatchObject({ name: "Air.abc", size: abc.length });
  const { artifactId: exported } = artifact as Answer;
  expect(await call("abc_artifact", { operation: "read", artifactId: exported })).toMatchObject({ base64 });

  const { result: second } = await start("abc_export", { format: "abc" });
  // Waits until the export has finished its work, so that Escape closes a dialog whose file exists
  // but hasn't been collected.
  await page.locator("#m15-export[aria-busy=false]").waitFor();
  await page.keyboard.press("Escape");
  // The document is free again as soon as the user has closed the dialog.
  expect(await change("source.field", { tag: "T", value: "Jig" })).toMatchObject({ status: "completed" });
  const { jobId } = second as Answer;
  expect(await ask("abc_job", { operation: "get", jobId })).toMatchObject({ state: "cancelled" });
});

test("an exported lesson is driven at an address of its own", async () => {
  const editor = await openRemoteEditor();
  // The editor page carries both scripts as text in elements of its own, so the lesson is built
  // from what is really shipped.
  const [capture, bridge] = await editor.page.evaluate(() =>
    ["mcp-bootstrap-source", "mcp-browser-source"].map((id) => document.getElementById(id)?.textContent),
  );
  // The smallest player that the lesson host can work with. mcpCommand returns its arguments, so
  // the answer shows what reached it.
  const player = `window.ABCLessonPlayer = {
    inspect: () => ({ options: { mode: "play" }, playing: false }),
    mcpInspect: () => ({ errors: 2 }),
    mcpDocument: () => ({ abc: "X:1", annotations: [] }),
    mcpCommand: (operation, params) => ({ operation, params }),
  }`;
  // The player comes before the bridge, which looks for window.ABCLessonPlayer when the page has
  // loaded and does nothing without it.
  const scripts = [capture, player, bridge].map((script) => `<script>${script}</script>`);
  const lesson = await call("abc_artifact", {
    operation: "put",
    mimeType: "text/html;charset=utf-8",
    base64: Buffer.from(`<!doctype html><title>Lesson</title>${scripts.join("")}`).toString("base64"),
  });
  // With open: false the companion only gives the address, and the test opens it in its own
  // browser.
  const { url } = await call("abc_launch", { open: false, artifactId: lesson.artifactId });
  const page = await openEditor({ address: String(url) });
  // Nobody has clicked: the lesson connects by itself because the companion launched it.
  await page.getByRole("button", { name: "MCP ● Disconnect" }).waitFor();
  const { instances } = await call("abc_instances");
  // The editor is connected as well, so the lesson is taken as the last instance in the list.
  const { instanceId, kind, title } = (instances as Answer[]).at(-1) ?? {};
  expect({ kind, title }).toEqual({ kind: "lesson", title: "Lesson" });
  const inspected = await call("abc_lesson", { instanceId, operation: "inspect" });
  expect(inspected).toMatchObject({ state: { playing: false }, progress: { errors: 2 } });
  const { documentId, revision: expectedRevision } = inspected.state as Answer;
  const known = { instanceId, documentId, expectedRevision, requestId: "one" };
  expect(await call("abc_lesson", { ...known, operation: "mode", params: { mode: "step" } })).toMatchObject({
    status: "completed",
    result: { operation: "mode", params: { mode: "step" } },
  });
});

test("a page that goes away answers nothing any more", async () => {
  const { page, read } = await openRemoteEditor();
  await page.goto("about:blank");
  // Leaving the page must end in an error for the client and not in a wait without end.
  expect(await read("state")).toMatchObject({ error: -32000 });
});

test("the user ends the control with one click", async () => {
  const { page, read } = await openRemoteEditor();
  await page.getByRole("button", { name: "MCP ● Disconnect" }).click();
  // The changed label is awaited first, so the read can't slip through before the connection has
  // closed.
  await page.getByRole("button", { name: "MCP ○ Connect" }).waitFor();
  expect(await read("state")).toMatchObject({ error: -32000 });
});
