// @vitest-environment happy-dom
import "fake-indexeddb/auto";
import { IDBFactory } from "fake-indexeddb";
import { beforeEach, expect, test, vi } from "vitest";

/**
 * The first two of the four places, in the order in which `freePlace` tries them.
 */
const COPIES = ["velmora-recovery-v2", "velmora-recovery-v2-next"];
const tune = (title: string) => `X:1\nT:${title}\nK:C\nC|`;

/** A page that starts anew over the same storage. */
async function startPage(answers: (boolean | undefined | (() => boolean))[] = []) {
  // Fresh modules stand for a fresh page: settled copies, open connections and the save queue
  // start empty, while local storage and the databases stay. The imports must come after this
  // line, or they would give the modules of the page before.
  vi.resetModules();
  const { connectTestServices } = await import("../../../../test/services");
  const { textPane } = await import("../../../../test/text-pane");
  const { answerWith } = await import("../../platform");
  const { handleSourceChange } = await import("../../shell");
  const { documentState } = await import("../../state/document");
  const library = await import("../index");
  const recovery = await import("./recovery");
  const { forgetSettledCopies } = await import("./recovery-copies");
  const questions: string[] = [];
  answerWith({
    async confirm(question) {
      questions.push(question);
      // The length is checked because `undefined` is an answer too, a question closed without a
      // choice. When the list is used up, the page hears "no".
      const answer = answers.length > 0 ? answers.shift() : false;
      return typeof answer === "function" ? answer() : answer;
    },
    prompt: async () => undefined,
  });
  const pane = textPane(tune("Template"));
  pane.onChange(handleSourceChange);
  documentState.editor = pane;
  connectTestServices({ library: library.libraryServices });
  library.installLibrary();
  await recovery.openRecovery();
  return {
    ...recovery,
    ...library,
    forgetSettledCopies,
    questions,
    title: () => /T:(.*)/.exec(pane.getValue())?.[1],
    type(title: string) {
      pane.setValue(tune(title));
      // Saves at once, without waiting for the pause in typing that `press` depends on.
      recovery.saveRecovery();
    },
    press: (key: string) => pane.insert(key),
  };
}

/**
 * Reads the title out of the raw JSON. There the line break is written with a backslash, which the
 * pattern doesn't match, so the title ends in front of it. An empty place gives `undefined`.
 */
const copies = () => COPIES.map((place) => /T:([\w ]*)/.exec(localStorage.getItem(place) ?? "")?.[1]);

beforeEach(() => {
  // A page that is gone writes nothing more.
  vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout"] });
  vi.clearAllTimers();
  localStorage.clear();
  // A new factory knows no databases, so neither library records nor repeated settings pass from
  // one test to the next.
  vi.stubGlobal("indexedDB", new IDBFactory());
});

test("unsaved work is offered at the next start, and declined work only then gives way", async () => {
  const first = await startPage();
  await first.loadLastTune();
  first.startUpEnded();
  first.type("Lost");

  const second = await startPage([false]);
  second.type("Typed early");
  // Nobody has been asked about "Lost" yet, so the early work must go to the second place.
  expect(copies()).toEqual(["Lost", "Typed early"]);
  await second.loadLastTune();
  second.startUpEnded();
  expect([second.questions.length, second.title()]).toEqual([1, "Typed early"]);
  second.type("Typed later");
  // Now both places are settled: the new copy takes the first, and `writeCopy` empties the other.
  expect(copies()).toEqual(["Typed later", undefined]);

  const third = await startPage([true]);
  await third.loadLastTune();
  expect([third.title(), third.questions.length]).toEqual(["Typed later", 1]);
});

test("with all places taken, early work waits for the answers, and unasked copies outlive it", async () => {
  const places = [...COPIES, "velmora-recovery-v2-third", "velmora-recovery-v2-fourth"];
  for (const [at, place] of places.entries()) {
    const project = { abc: tune(`Former ${at}`) };
    // The times run from 1 to 4, so "Former 3" is the newest and "Former 0" the oldest.
    localStorage.setItem(place, JSON.stringify({ savedAt: at + 1, project }));
  }
  const page = await startPage([false, true, true]);
  page.type("Typed early");
  // No place is empty or settled, so the early work has no copy yet.
  expect(copies()).toEqual(["Former 0", "Former 1"]);
  // The newest one is declined, the next one replaces what was typed, which the user agrees to.
  await page.loadLastTune();
  page.startUpEnded();
  expect([page.title(), copies()]).toEqual(["Former 2", ["Former 0", "Former 1"]]);

  // A start that asks nothing: only the oldest copy gives way.
  const skipping = await startPage();
  skipping.startUpEnded();
  skipping.type("New");
  // "Former 0" carries the time 1, the lowest, and is the one replaced.
  expect(copies()).toEqual(["New", "Former 1"]);
});

test("a client's question stays open until it is answered, and declined work is offered to it again", async () => {
  const project = { abc: tune("Lost") };
  localStorage.setItem(COPIES[0] ?? "", JSON.stringify({ savedAt: 1, project }));
  // The start uses up `false`. In the loop, `undefined` leaves "Template" standing, and `true`
  // then brings "Lost", although it was declined before.
  const page = await startPage([false, undefined, true]);
  await page.loadLastTune();
  page.startUpEnded();
  for (const title of ["Template", "Lost"]) {
    await page.loadLastTune({ offersAll: true });
    expect(page.title()).toBe(title);
  }
});

test("a damaged copy is told once, and a document that was only opened leaves none", async () => {
  // This isn't JSON: `readCopy` empties the place before it throws, so the next reading finds
  // nothing there.
  localStorage.setItem(COPIES[0] ?? "", "{");
  const page = await startPage();
  await page.loadLastTune();
  page.startUpEnded();
  page.loadDocument({ abc: tune("Shared") }, undefined, { clean: false });
  page.saveRecovery();
  expect(copies()).toEqual([undefined, undefined]);
});

test("the project saved last opens by itself, and leaves no copy", async () => {
  const page = await startPage();
  await page.loadLastTune();
  page.startUpEnded();
  page.type("Saved");
  await page.saveTune();
  expect(copies()).toEqual([undefined, undefined]);
  const next = await startPage();
  // Imported after the second `startPage`, so that this is the module of the new page. Its
  // connection must be open before the saved project can be read.
  const { buildLibraryDB } = await import("./database");
  await buildLibraryDB();
  await next.loadLastTune();
  expect([next.title(), next.questions]).toEqual(["Saved", []]);
});

/** A page whose document, "Saved", has no unsaved changes. */
async function startSavedPage() {
  const page = await startPage();
  await (await import("./database")).buildLibraryDB();
  page.startUpEnded();
  page.type("Saved");
  await page.saveTune();
  return page;
}

test("an undo back to what was saved leaves no copy", async () => {
  const page = await startSavedPage();
  page.type("Undone");
  expect(copies()[0]).toBe("Undone");
  page.undoProject();
  // The text equals the saved one again, so there is nothing left to recover; the redo below makes
  // it differ and the copy returns.
  expect([page.title(), copies()[0]]).toEqual(["Saved", undefined]);
  page.redoProject();
  expect(copies()[0]).toBe("Undone");
});

test("whoever declines the copy keeps what a client has opened meanwhile", async () => {
  const first = await startSavedPage();
  first.type("Lost");
  // The answer is worked out while the question is open, so "Opened" is loaded before the page
  // learns what was chosen.
  const next = await startPage([() => !next.loadDocument({ abc: tune("Opened") })]);
  await (await import("./database")).buildLibraryDB();
  await next.loadLastTune();
  expect([next.questions.length, next.title()]).toEqual([1, "Opened"]);
});

test("whoever types without a pause has a copy after two seconds, whoever pauses after half a one", async () => {
  const page = await startPage();
  page.startUpEnded();
  // Nineteen keys at 100 ms each make 1900 ms without a pause of 500 ms. The twentieth completes
  // the two seconds.
  for (let key = 0; key < 19; key += 1) {
    page.press("%");
    vi.advanceTimersByTime(100);
  }
  expect(copies()).toEqual([undefined, undefined]);
  page.press("%");
  vi.advanceTimersByTime(100);
  expect(copies()[0]).toBe("Template");
  // Emptied so that the next copy can come only from the pause, which is tried at 499 and at 500
  // ms.
  localStorage.clear();
  page.press("%");
  vi.advanceTimersByTime(499);
  expect(copies()[0]).toBeUndefined();
  vi.advanceTimersByTime(1);
  expect(copies()[0]).toBe("Template");
});

const TOO_LONG = "A".repeat(4_000_000);

// In the first case the recording is dropped and the small `midi` comes back as `{}`. In the
// second the long part is `midi` itself, so the restored project has none.
test.each([
  ["recording", { originalAsset: { name: "Long.wav", type: "audio/wav", data: TOO_LONG }, midi: {} }, {}],
  ["working MIDI", { originalMidi: "TVRoZA==", midi: { tracks: TOO_LONG } }, undefined],
])(
  "music whose %s leaves no room for a copy has one without it, and that is told once",
  async (_, imported, midi) => {
    const page = await startPage();
    page.startUpEnded();
    const { setLogFilter } = await import("../../platform");
    let times = 0;
    // The filter serves as a counter and passes the message on unchanged.
    setLogFilter((message, kind) => {
      if (message.includes("not for the imported file")) times += 1;
      return { message, kind };
    });
    page.loadDocument({ abc: tune("Imported"), ...imported }, undefined, {
      clean: false,
      skipValidation: true,
    });
    page.type("Sung");
    // A second copy without the file must not repeat the message.
    page.type("Sung again");
    expect(times).toBe(1);
    const next = await startPage([true]);
    await next.loadLastTune();
    const { knownProject } = await import("../project/document");
    expect([next.title(), knownProject().midi]).toEqual(["Sung again", midi]);
  },
);

test("two tabs keep a copy each, also when one of them has saved", async () => {
  // The second start resets the modules, but the first page keeps those it was built from. So two
  // pages with separate state share one storage.
  const [one, other] = [await startPage(), await startPage()];
  for (const page of [one, other]) page.startUpEnded();
  one.type("One");
  other.type("Other");
  // Empties the place of "One" alone: the text of "Other" isn't among those this page has settled.
  one.forgetSettledCopies();
  other.type("Other later");
  one.type("One later");
  // Sorted, since it doesn't matter which tab ends up in which place.
  expect(copies().sort()).toEqual(["One later", "Other later"]);
});

test("a page in the background starts without an answer, and asks when it is seen", async () => {
  const first = await startPage();
  first.startUpEnded();
  first.type("Lost");

  const hidden = vi.spyOn(document, "hidden", "get").mockReturnValue(true);
  const second = await startPage([true]);
  await second.loadLastTune();
  second.startUpEnded();
  // The answer `true` is still unused, as no question was put while the page was hidden.
  expect([second.title(), second.questions]).toEqual(["Template", []]);
  hidden.mockRestore();
  // Restoring the getter raises no event, so it is sent by hand.
  document.dispatchEvent(new Event("visibilitychange"));
  await expect.poll(second.title).toBe("Lost");
});

test("what one tab declines and another one takes is the other one's", async () => {
  const first = await startPage();
  first.startUpEnded();
  first.type("Lost");
  // Both pages start before either is asked, so both can be offered "Lost".
  const [declining, taking] = [await startPage([false]), await startPage([true])];
  for (const page of [declining, taking]) {
    await page.loadLastTune();
    page.startUpEnded();
  }
  declining.type("New");
  // `takeOver` wrote "Lost" anew with a later time. Its text no longer equals the one that was
  // declined, so the place isn't settled for the declining page.
  expect(copies()).toEqual(["Lost", "New"]);
});

/** What local storage has written within the last minute is gone with a killed browser. */
function loseLocalStorage(before: Readonly<Record<string, string>>): void {
  localStorage.clear();
  for (const [key, value] of Object.entries(before)) localStorage.setItem(key, value);
}

test("a killed browser loses neither the copy nor that it was settled, nor the project saved last", async () => {
  const first = await startPage();
  first.startUpEnded();
  first.type("Lost");
  // The spread makes a snapshot, which later writes don't touch.
  const withCopy = { ...localStorage };
  // With local storage empty, the copy can come back only from the database that repeats the
  // settings.
  loseLocalStorage({});

  const second = await startPage([true]);
  await second.loadLastTune();
  second.startUpEnded();
  expect([second.title(), second.questions.length]).toEqual(["Lost", 1]);
  const { buildLibraryDB } = await import("./database");
  await buildLibraryDB();
  await second.saveTune();
  // The old copy is back in local storage. The database holds a later entry without a text, so the
  // next start removes the copy instead of offering it.
  loseLocalStorage(withCopy);

  const third = await startPage();
  await (await import("./database")).buildLibraryDB();
  await third.loadLastTune();
  expect([third.title(), third.questions]).toEqual(["Lost", []]);
});
