/** The checks of what only the whole program can show: clients, sound, windows, saving and the guides. */
import { spawn } from "node:child_process";
import { once } from "node:events";
import { appendFileSync, readFileSync, statSync, writeFileSync } from "node:fs";
import { createServer } from "node:http";
import type { AddressInfo } from "node:net";
import { join } from "node:path";
import { createInterface } from "node:readline";
import { setTimeout as sleep } from "node:timers/promises";
import { isRecord } from "../editor/model/checks";
import type { OpenWindow } from "../src/platform/platform";
import type { Application } from "../src/shell/desktop";
import { eventually, expect } from "./expect";

export interface State extends Readonly<Record<string, unknown>> {
  /** In seconds of the written music. */
  cursor: number;
}

/**
 * The application together with the helpers that `verify` builds around one editor. Its `command`
 * reads the state anew before each operation, so the revision sent along is the latest one.
 */
export interface Verified extends Application {
  /** The folder of the report and the pictures. */
  out: string;
  read(): Promise<State>;
  /** Gives another of the page's resources. */
  inspect(resource: string): Promise<Readonly<Record<string, unknown>>>;
  /** Runs one operation of the page. */
  command(operation: string, params?: object, tool?: string): Promise<unknown>;
}

const VIEWS = ["score", "pianoroll", "tracker"];
const GUIDES = ["guide", "desktop-guide", "mcp-guide", "instrument-guide"];
const CLIENT_LIMIT = 30_000;

/** The synthesizer of the transport. */
const SYNTH = "[...ABCGM.instances].find((synth) => synth.playing)";

/** Each check gives what the report says about it besides its name. */
const CHECKS: readonly [name: string, check: (program: Verified) => Promise<object>][] = [
  [
    "The desktop executable, acting as runtime, and the proxy copy connect to the running desktop editor",
    client,
  ],
  ["Playback seeks and pause/resume retain their musical position", positions],
  ["A/B playback repeats inside an ornament without timeline drift", loop],
  ["Score, piano roll and tracker detach and dock with sandboxed linked windows", detachedWindows],
  ["Native save route writes the chosen local destination", nativeSave],
  ["Four offline guides display the complete desktop addition in all 20 languages", guides],
];

/**
 * The checks run one after another, since they share one editor and one transport, and each finds
 * them as the last one left them. The first failure throws past everything below, so
 * integration.json is written only when all has held, which is why `ok` is a constant.
 */
export async function integrationChecks(program: Verified): Promise<void> {
  const checks: string[] = [];
  const details = {};
  for (const [name, check] of CHECKS) {
    // Merges what the checks return into one object, so two checks must not use the same key: a
    // second `loop` would replace the first.
    Object.assign(details, await check(program));
    checks.push(name);
    console.log(`✓ ${name}`);
  }
  const offline = await blockedRequests(program);
  const report = { ok: true, checks, ...details, offline };
  writeFileSync(join(program.out, "integration.json"), JSON.stringify(report, null, 2));
}

/** Starts the proxy exactly as a client reads it from the configuration. */
async function client({ dataFolder }: Verified): Promise<object> {
  const { mcpServers } = JSON.parse(readFileSync(join(dataFolder, "mcp-config.json"), "utf8"));
  const { command, args, env } = mcpServers["velmora-desktop"];
  const proxy = spawn(command, args, { env: { ...process.env, ...env }, windowsHide: true });
  // Answered requests stay in the map. Its size therefore gives each request a new id, first 1 and
  // then 2; deleting entries would make ids repeat.
  const waiting = new Map<unknown, (answer: Record<string, unknown>) => void>();
  // A proxy that can't start or ends early never answers. This promise makes an open question fail
  // at once instead of after the time limit.
  const failed = new Promise<never>((_, reject) => {
    proxy.on("error", reject);
    proxy.on("exit", (code) => reject(new Error(`The proxy has ended (${code})`)));
  });
  // It also ends after the last answer.
  failed.catch(() => {});
  // Writing to a proxy that has ended raises an error on this stream, which would end the whole
  // run if nobody listened. `failed` reports the end already.
  proxy.stdin.on("error", () => {});
  createInterface({ input: proxy.stdout }).on("line", (line) => {
    if (line.trim() === "") return;
    const answer = JSON.parse(line);
    waiting.get(answer.id)?.(answer);
  });
  const ask = (method: string, params: object) => {
    const id = waiting.size + 1;
    const answer = new Promise<Record<string, unknown>>((resolve) => waiting.set(id, resolve));
    proxy.stdin.write(`${JSON.stringify({ jsonrpc: "2.0", id, method, params })}\n`);
    // The timer runs on when an answer has won the race. It doesn't keep the process alive, and
    // its late error counts as handled because the race has taken it up.
    const late = sleep(CLIENT_LIMIT, undefined, { ref: false }).then(() => {
      throw new Error("stdio adapter timeout");
    });
    return Promise.race([answer, failed, late]);
  };
  try {
    const { result: greeting } = await ask("initialize", {
      protocolVersion: "2025-11-25",
      capabilities: {},
      clientInfo: { name: "desktop-stdio-verification", version: "1" },
    });
    expect(isRecord(greeting) && greeting.serverInfo, "the companion introduces itself to a client");
    const { result } = await ask("tools/call", { name: "abc_instances", arguments: {} });
    const answer = isRecord(result) && isRecord(result.structuredContent) ? result.structuredContent : {};
    const instances = Array.isArray(answer.instances) ? answer.instances : [];
    expect(
      instances.some(({ kind }) => kind === "editor"),
      "a client finds the running editor",
    );
  } finally {
    proxy.stdin.end();
    proxy.kill();
  }
  return {};
}

/**
 * Plays from each place for 200 ms, pauses, notes the cursor, plays on without `from`, and
 * compares the cursor with where the synthesizer then starts.
 */
async function positions({ platform, read, command }: Verified): Promise<object> {
  const positions = [];
  for (const from of [0, 0.2, 2.2]) {
    await command("transport.play", { from });
    await sleep(200);
    await command("transport.pause");
    const { cursor: at } = await read();
    await command("transport.play");
    // Dividing by `scale` turns the synthesizer's offset into seconds of the written music, in
    // which the cursor counts. With a scale of 2, an offset of 4 stands for 2 s.
    const resumed = Number(
      await platform.evaluate(`(({ startOffset, scale }) => startOffset / scale)(${SYNTH})`),
    );
    expect(Math.abs(resumed - at) < 0.001, `playback paused at ${at} s resumes there, not at ${resumed} s`);
    await command("transport.pause");
    positions.push({ from, at, resumed });
  }
  return { positions };
}

async function loop({ platform, read, command }: Verified): Promise<object> {
  await command("loop.set", { startBeat: 0.25, endBeat: 1.25, enabled: true, count: 0 });
  await command("loop.play");
  // The passage is one beat long, which takes 0.5 s at the tune's 120 beats a minute. In 1.7 s it
  // comes round about three times, so asking for two leaves room for a slow start.
  await sleep(1700);
  const { cursor: position } = await read();
  const cycles = Number(await platform.evaluate(`${SYNTH}.stats.loopCyclesCompleted`));
  const range = (await platform.evaluate("ABCLoop.bounds()")) as { start: number; end: number };
  expect(cycles >= 2, `the passage has come at least twice, not ${cycles} times`);
  expect(position >= range.start && position <= range.end, `${position} s lies within the passage`);
  await command("transport.pause");
  await command("loop.clear");
  return { loop: { cycles, position, range } };
}

async function detachedWindows(program: Verified): Promise<object> {
  const { platform, out, command } = program;
  for (const view of VIEWS) {
    // Has to be noted before detaching, because `newWindow` knows the new window only by its id
    // not being in this list.
    const before = platform.windows();
    try {
      await command("workspace.detach", { view });
    } catch (error) {
      const found = await pageDiagnostics(program);
      writeFileSync(join(out, "detach-error.json"), JSON.stringify(found, null, 2));
      throw error;
    }
    const window = await newWindow(program, before);
    await sleep(200);
    // The text is "undefinedundefined" only where neither name exists; with Node in reach it would
    // be "objectfunction".
    const isSandboxed = await window.evaluate("typeof process + typeof require === 'undefinedundefined'");
    expect(isSandboxed, `the window of the ${view} has no access to the system`);
    await capture(window, out, `detached-${view}.png`);
    await command("workspace.dock", { view });
    await eventually(`the window of the ${view} closes`, async () =>
      platform.windows().every(({ id }) => id !== window.id),
    );
  }
  return {};
}

/** What may have kept a view from detaching. */
async function pageDiagnostics({ platform, read, inspect }: Verified): Promise<object> {
  const [{ busy, jobId }, { lastError }, { windows }] = await Promise.all([
    read(),
    inspect("diagnostics"),
    inspect("layout"),
  ]);
  return {
    status: await platform.evaluate('document.getElementById("status-content")?.textContent'),
    lastError: lastError ?? null,
    isImporting: await platform.evaluate(
      'document.getElementById("midi-import-progress")?.checkVisibility() ?? false',
    ),
    export: { busy, jobId },
    views: windows,
  };
}

function newWindow({ platform }: Verified, before: readonly OpenWindow[]): Promise<OpenWindow> {
  const known = new Set(before.map(({ id }) => id));
  // `find` gives undefined while no window is new, which `eventually` takes as no answer yet. The
  // window may also be open already when this is called.
  return eventually("a new window opens", async () => platform.windows().find(({ id }) => !known.has(id)));
}

/**
 * Takes a picture in up to four tries, after waits of 400, 800, 1200 and 1600 ms, so a window that
 * is slow to paint gets more time with each. The file of retries gets a line only when a later try
 * succeeds; a fourth failure is thrown instead.
 */
export async function capture(window: Pick<OpenWindow, "capture">, out: string, name: string): Promise<void> {
  const file = join(out, name);
  const retries: string[] = [];
  for (let attempt = 1; ; attempt += 1) {
    await sleep(attempt * 400);
    try {
      const picture = await window.capture();
      // Throws inside the `try`, so an empty picture is tried again like a failed one.
      expect(picture.length > 0, `the picture ${name} isn't empty`);
      writeFileSync(file, picture);
      break;
    } catch (error) {
      if (attempt === 4) throw error;
      retries.push(String(error));
    }
  }
  if (retries.length === 0) return;
  appendFileSync(join(out, "capture-retries.jsonl"), `${JSON.stringify({ file, retries })}\n`);
}

async function nativeSave({ platform, out, origin }: Verified): Promise<object> {
  const file = join(out, "native-download.html");
  // The empty `download` attribute makes the click start a download, where it would otherwise
  // leave the current page for the guide.
  const link = `Object.assign(document.createElement("a"), { href: "${origin}/guide.html", download: "" })`;
  const state = await platform.saveAs(file, () => platform.evaluate(`${link}.click()`));
  expect(state === "completed", `the download is completed, not ${state}`);
  expect(statSync(file).size > 1000, "the saved file is whole");
  return {};
}

async function guides(program: Verified): Promise<object> {
  const { platform, programs, out, origin } = program;
  const codes = Object.keys(JSON.parse(readFileSync(join(programs, "desktop-locales.json"), "utf8")));
  expect(codes.length === 20, `the desktop guide has 20 languages, not ${codes.length}`);
  const before = platform.windows();
  await platform.openWindow(`${origin}/${GUIDES[0]}.html`, { width: 1280, height: 900 });
  const window = await newWindow(program, before);
  try {
    for (const guide of GUIDES) {
      // Marks the page being left. The next document gets a fresh `window` without the mark, so
      // `isThere` can't be met by the old page. This matters for the first guide, which is open
      // already under the very address asked for.
      await window.evaluate(`void (window.isLeft = true, location.href = "${origin}/${guide}.html")`);
      const isThere = `!window.isLeft && location.pathname === "/${guide}.html" && document.readyState === "complete"`;
      // Between two pages there is none to ask.
      await eventually(`${guide} loads`, () => window.evaluate(isThere).catch(() => false));
      for (const code of codes) {
        // The function travels as its source text, so it can use nothing of this module, only its
        // parameter and the page.
        const paragraphs = await window.evaluate(`(${paragraphsIn})(${JSON.stringify(code)})`);
        expect(
          paragraphs === 5,
          `${guide} shows 5 paragraphs about the desktop in "${code}", not ${paragraphs}`,
        );
      }
      if (guide !== "desktop-guide") continue;
      await window.evaluate(`(${paragraphsIn})("fr")`);
      await capture(window, out, "desktop-help-fr.png");
    }
  } finally {
    await window.close();
  }
  return {};
}

/** Runs in the guide: chooses the language, and counts what is then shown about the desktop. */
function paragraphsIn(code: string): number | undefined {
  const picker = document.getElementById("manual-language") as HTMLSelectElement;
  picker.value = code;
  // Setting `value` from a script fires no event, so a listener in the guide would not notice the
  // choice without this one.
  picker.dispatchEvent(new Event("change", { bubbles: true }));
  const article = document.querySelector<HTMLElement>(`[data-desktop-lang="${code}"]`);
  // A missing article and a hidden one both give undefined, which fails the comparison with 5.
  return article?.checkVisibility() ? article.querySelectorAll("p").length : undefined;
}

/** A server that isn't the companion stands for every other: nothing that a page asks of it may arrive. */
async function blockedRequests({ platform }: Verified): Promise<string> {
  // Counts on the server's side, so a request that arrives shows even when the page reports it as
  // refused.
  let arrived = 0;
  const server = createServer((_, response) => {
    arrived += 1;
    response.end();
  }).listen(0, "127.0.0.1");
  await once(server, "listening");
  const { port } = server.address() as AddressInfo;
  try {
    const answers = await platform.evaluate(`(${requestFromPage})("http://127.0.0.1:${port}/")`);
    expect(answers === "refused refused", `page and worker reach no other server, but: ${answers}`);
    expect(arrived === 0, `no request leaves the program, not ${arrived}`);
  } finally {
    server.close();
  }
  return "All external HTTP/HTTPS requests blocked throughout this run; local companion allowed.";
}

/** Runs in the page. */
async function requestFromPage(address: string): Promise<string> {
  // With `no-cors`, an answer counts even without CORS headers. "refused" therefore means that the
  // request itself failed, not that the page may not read the answer.
  const ask = `fetch("${address}", { mode: "no-cors" }).then(() => "answered", () => "refused")`;
  const script = new Blob([`${ask}.then(postMessage)`], { type: "text/javascript" });
  const worker = new Worker(URL.createObjectURL(script));
  const fromWorker = await new Promise((resolve) => {
    worker.onmessage = ({ data }) => resolve(data);
  });
  worker.terminate();
  const fromPage = await fetch(address, { mode: "no-cors" }).then(
    () => "answered",
    () => "refused",
  );
  return `${fromPage} ${fromWorker}`;
}
