/*
 * Exports ABC music as a lesson, opens it in a browser and checks what a student would see and do
 * there. Most tests share one exported text, which is made once and kept as a promise; those that
 * need other music export their own. Each test opens its own page, acts on it and reads its texts
 * and boxes back. Where sound or drawing goes on after an action, the test polls for the result.
 * Code given to evaluate runs in the browser, so it gets its values as arguments and not from the
 * scope around it.
 */
import { chromium, type Page } from "playwright-core";
import { expect, onTestFinished, test } from "vitest";
import { exportLesson, openLesson, textIn } from "../../../test/lesson";
import { findBrowser } from "../../../tools/places.mjs";

/**
 * The title holds what could break a page that is put together from text: a script's end tag in
 * capitals, the start of an HTML comment, and $&, which String.replace reads as the match when it
 * stands in a replacement. The first bar lasts 0.5 s and is repeated, then the tempo doubles: the
 * first voice's notes start at 0, 0.25, 0.5, 0.75, 1, 1.25 and 1.375 s. The start, seek and loop
 * values in the tests rest on these times.
 */
const ABC = `X:1
T:A </SCRIPT> <!-- and $& title
M:2/4
L:1/4
Q:1/4=240
%%score 1 2
V:1 name="Right"
V:2 clef=bass name="Left"
K:C
V:1
|: c d :| [Q:1/4=480] Te2 | [CEG] a |]
w: one </script> two
V:2
|: C,2 :| G,2 | C,2 |]
`;

let exported: Promise<string> | undefined;

/**
 * Keeps the promise and not the text, so a call made while the export still runs gets the same
 * one. A failed export is kept too, and fails each test that awaits it.
 */
const lesson = () => {
  exported ??= exportLesson(ABC, markFirstD);
  return exported;
};

/** Above the note and far below it, on a score that is shown larger than it was engraved. */
const markFirstD = (page: Page) =>
  page.evaluate((start) => {
    const { changeRenderOptions, replaceAnnotations } = window.modules.score;
    changeRenderOptions({ scale: 1.5 });
    const look = { type: "fingering", text: "4", color: "#2244aa", size: 14, auto: false } as const;
    const mark = (id: number, dy: number) =>
      ({ ...look, id, x: 0, y: 0, tuneIndex: 0, anchor: { start, dx: 0, dy } }) as const;
    // The order counts: markOffset measures the first text that is drawn, which has to be the mark
    // above the note.
    replaceAnnotations([mark(1, -60), mark(2, 240)]);
  }, ABC.indexOf("d :|"));

/** Pixels from that note, or from another one, to the first mark. */
const markOffset = (page: Page, note = "[aria-label=D5]") =>
  page.evaluate((note) => {
    // An element that is not found counts as an empty box at 0, 0, so nothing throws inside the
    // page.
    const middle = (selector: string) => {
      const box = document.querySelector(`#score ${selector}`)?.getBoundingClientRect() ?? new DOMRect();
      return { x: box.x + box.width / 2, y: box.y + box.height / 2 };
    };
    const [mark, head] = [middle("[data-velmora=annotations] text"), middle(note)];
    return { x: mark.x - head.x, y: mark.y - head.y };
  }, note);

/** What is written where the followed voice's cursor stands. */
const markedMusic = (page: Page) =>
  page.evaluate((abc) => {
    // The key holds where the note starts and ends in the ABC text, joined by a colon. Without a
    // cursor the empty key gives 0 and no end, so the whole text comes back, which equals none of
    // the expected notes.
    const key = document.querySelector<SVGElement>(".lesson-cursor")?.dataset.noteKey ?? "";
    const [start, end] = key.split(":").map(Number);
    return abc.slice(start, end).trim();
  }, ABC);

test("an exported lesson plays, pauses, steps, loops and ends without the editor", async () => {
  const page = await openLesson(await lesson());
  await expect.poll(() => textIn(page, "status")).toBe("Ready");
  expect(await textIn(page, "title")).toBe("A </SCRIPT> <!-- and $& title");
  // Two bars of half a second, one of them twice, then two at double speed.
  expect(await textIn(page, "clock")).toBe("00:00:00.0 / 00:00:01.5");

  // A careless import brings the whole editor along.
  const ownScripts = await page.evaluate(() =>
    [...document.scripts]
      .slice(-4)
      .map(({ text }) => text)
      .join(""),
  );
  // The lower bound keeps empty or wrongly picked scripts from passing the upper one.
  expect(ownScripts.length).toBeGreaterThan(100_000);
  expect(ownScripts.length).toBeLessThan(600_000);

  const offset = await markOffset(page);
  expect(Math.abs(offset.x)).toBeLessThan(2);
  // The mark was set 60 pixels above the note at scale 1.5, so here it stands 60 / 1.5 = 40 above
  // it.
  expect(Math.abs(offset.y + 40)).toBeLessThan(3);
  // A part without a box gives NaN, and a comparison with NaN fails, so a mark that was not drawn
  // cannot pass.
  const bottomOf = async (part: string) => {
    const box = await page.locator(`#score ${part}`).boundingBox();
    return box ? box.y + box.height : Number.NaN;
  };
  // The last mark hangs 240 / 1.5 = 160 pixels below its note; the drawing has to reach down to
  // it, give or take a pixel.
  expect(await bottomOf("[data-velmora=annotations] text >> nth=-1")).toBeLessThan(
    (await bottomOf("svg")) + 1,
  );

  await page.locator("#play").click();
  await expect.poll(() => textIn(page, "status")).toBe("Finished");
  expect(await textIn(page, "clock")).toBe("00:00:01.5 / 00:00:01.5");

  await page.locator("#stop").click();
  await page.locator("#mode").selectOption("step");
  // The repeat is played out, so c and d come twice; a chord is one step, and the second voice
  // adds none. Each key waits until the cursor has arrived, so no press comes too early.
  for (const written of ["c", "d", "c", "d", "Te2", "[CEG]", "a"]) {
    // The score stays on what sounds, then moves on.
    await expect.poll(() => markedMusic(page)).toBe(written);
    await page.keyboard.press("Space");
  }
  await expect.poll(() => textIn(page, "status")).toBe("Finished");

  await page.locator("#mode").selectOption("play");
  await page.locator("#help").click();
  await page.locator("#command").fill("set --score-zoom 150 --loop --loop-start 0.5 --loop-end 1");
  await page.keyboard.press("Enter");
  expect(await textIn(page, "score-zoom-value")).toBe("150%");
  await page.keyboard.press("Escape");
  await page.locator("#play").click();
  // Twice the length of the loop, so playback has to have gone back to A to be still running.
  await page.waitForTimeout(1000);
  expect(await textIn(page, "status")).toBe("Playback");
  await page.locator("#pause").click();
  const [position = ""] = ((await textIn(page, "clock")) ?? "").split(" / ");
  // The clock's fields have fixed widths, so comparing the strings compares the times. A missing
  // clock gives an empty string, which fails.
  expect(position >= "00:00:00.5" && position <= "00:00:01.0").toBe(true);

  // Hidden before its sounds are ready, it stays silent.
  await page.evaluate(() => {
    // Click and hiding stand in one evaluate, so nothing that the click has left waiting can run
    // between them.
    document.querySelector<HTMLButtonElement>("#play")?.click();
    Object.defineProperty(document, "hidden", { value: true });
    document.dispatchEvent(new Event("visibilitychange"));
  });
  await page.waitForTimeout(500);
  expect(await textIn(page, "status")).toBe("Pause");
});

test("each line knows the others: what goes on from one to the next, and the size of the words", async () => {
  // The hairpin opens in the first line and closes in the second, so both have to draw a part of
  // it. The long words stand under the second line only, yet the first must take the same smaller
  // size.
  const lines = [
    "!<(!cdefga|Z|\nw:la la la la la la",
    `!<)!cdefga|Z|\nw:${"straightforwardness ".repeat(6)}`,
  ];
  const abc = `X:1\nM:3/4\nL:1/8\nQ:1/4=90\nV:1 style=x\nK:C\n${lines.join("\n")}`;
  const page = await openLesson(await exportLesson(abc));
  const drawn = await page.locator("#score svg").evaluateAll((lines) =>
    lines.map((line) => ({
      hairpins: line.querySelectorAll("[data-name=dynamics]").length,
      tempi: line.querySelectorAll("[data-name=tempo]").length,
      wordSize: Number(line.querySelector(".ravix-lyric")?.getAttribute("font-size")),
    })),
  );
  const [{ wordSize } = { wordSize: 0 }] = drawn;
  expect(wordSize).toBeLessThan(15);
  // The size is compared with that of the first line, so the lines have to agree; the tempo is
  // written only once, at the top.
  expect(drawn).toEqual([
    { hairpins: 1, tempi: 1, wordSize },
    { hairpins: 1, tempi: 0, wordSize },
  ]);
});

test("an exercise waits for every note of a chord, from keys and from a MIDI instrument", async () => {
  // 1.125 s lies within the trilled note, which lasts from 1 to 1.25 s, so the first thing asked
  // for is the chord after it.
  const page = await openLesson(await lesson(), {
    query: "?mode=keyboard&start=1.125#lang=fr",
    before: () => {
      // A made-up instrument with a single input. playMidi sends its messages through the same
      // port object that the page finds in the inputs.
      const port = Object.assign(new EventTarget(), { id: "1", name: "Piano", state: "connected" });
      const access = Object.assign(new EventTarget(), { inputs: new Map([["1", port]]) });
      Object.assign(navigator, { requestMIDIAccess: async () => access });
      Object.assign(window, {
        playMidi: (...data: number[]) =>
          port.dispatchEvent(Object.assign(new Event("midimessage"), { data })),
      });
    },
  });
  await expect.poll(() => textIn(page, "expected")).toBe("Attendu: C4 + E4 + G4");
  // These keys give E4, C4 and D4. The chord's notes count in any order, so only the D4 is an
  // error, and G4 is still missing.
  await page.keyboard.press("c");
  await page.keyboard.press("z");
  await page.keyboard.press("x");
  expect(await textIn(page, "errors")).toBe("Erreurs: 1");
  expect(await textIn(page, "status")).toBe("Fausse note · D4");
  const marks = page.locator("#score .lesson-error");
  expect(await marks.textContent()).toBe("×1");
  // A score that is drawn anew names what was wrong; what follows is counted above.
  await page.locator("#score-view").selectOption("full");
  await page.locator("#score").focus();
  await page.keyboard.press("x");
  expect(await marks.allTextContents()).toEqual(["× D4", "×2"]);
  const heights = await marks.evaluateAll((all) => all.map((mark) => mark.getBoundingClientRect().y));
  // Page coordinates grow downwards, so the newer count stands higher than the name.
  expect(heights[0]).toBeGreaterThan(heights[1] ?? 0);
  // Who has clicked goes on playing.
  await page.locator("#reset-errors").click();
  // This is the missing G4. The C4 and E4 from before the redrawing still count, so the chord is
  // complete.
  await page.keyboard.press("b");
  await expect.poll(() => textIn(page, "expected")).toBe("Attendu: A5");

  await page.locator("#mode").selectOption("midi");
  await page.locator("#connect").click();
  await expect.poll(() => textIn(page, "status")).toBe("Prêt · MIDI");
  // A note-on with velocity 0 is a release in MIDI, so it must not answer the A5, which is note
  // 81. The same message with velocity 90 does.
  await page.evaluate("playMidi(0x90, 81, 0)");
  expect(await textIn(page, "expected")).toBe("Attendu: A5");
  await page.evaluate("playMidi(0x90, 81, 90)");
  await expect.poll(() => textIn(page, "status")).toBe("Terminé");
});

test("an exercise always has something to answer, and the keys are its own", async () => {
  // 1.5 s is the end of the lesson, where no note is left, so the exercise has to begin again with
  // the first.
  const page = await openLesson(await lesson(), { query: "?start=1.5&octave=5" });
  const expected = () => textIn(page, "expected");
  await page.locator("#mode").selectOption("keyboard");
  expect(await expected()).toBe("Expected: C5");
  await page.locator("#set-a").click();
  await page.keyboard.press("z");
  await expect.poll(expected).toBe("Expected: D5");
  await page.locator("#set-b").click();
  // B was set while D5 was asked for, so the loop holds the C5 alone and the exercise goes back to
  // it.
  await page.locator("#loop").check();
  expect(await expected()).toBe("Expected: C5");

  // The letter would also choose German.
  await page.locator("#lang").focus();
  await page.locator("#lang").selectOption("fr");
  await page.keyboard.press("d");
  expect(await textIn(page, "errors")).toBe("Erreurs: 1");
  await page.locator("#instrument-advanced").click();
  const transposition = page.locator("#instrument-transpose");
  // 30 is not accepted and the field returns to 0. After Enter the field takes no more typing, so
  // the 3 below counts as a wrong answer and leaves the value alone.
  await transposition.fill("30");
  await transposition.press("Enter");
  expect(await transposition.inputValue()).toBe("0");
  await page.keyboard.press("3");
  expect(await transposition.inputValue()).toBe("0");
  expect(await textIn(page, "errors")).toBe("Erreurs: 2");

  // A closed list changes at each key, and is left with Enter.
  await page.keyboard.press("Tab");
  await page.locator("#octave").focus();
  // The arrows go from 5 over 6 to 7. After Enter the d is an answer again, a wrong one, and the
  // octave stays.
  for (const key of ["ArrowDown", "ArrowDown", "Enter", "d"]) await page.keyboard.press(key);
  expect(await page.locator("#octave").inputValue()).toBe("7");
  expect(await textIn(page, "errors")).toBe("Erreurs: 3");
});

test("A and B never cross, and always have music between them", async () => {
  const page = await openLesson(await lesson());
  async function set(point: "a" | "b", seconds: number) {
    await page.locator("#seek").fill(String(seconds));
    await page.locator(`#set-${point}`).click();
    return textIn(page, "loop-range");
  }
  expect(await set("a", 1)).toBe("A 00:00:01.0 — B 00:00:01.5");
  // 0.5 lies before A at 1, so A goes back to the beginning.
  expect(await set("b", 0.5)).toBe("A 00:00:00.0 — B 00:00:00.5");
  // Nothing sounds after the end at 1.5, so the range stays as it was.
  expect(await set("a", 1.5)).toBe("A 00:00:00.0 — B 00:00:00.5");
  // A would fall on B, so B moves to the end.
  expect(await set("a", 0.5)).toBe("A 00:00:00.5 — B 00:00:01.5");
});

test("a lesson says what keeps it from starting, and speaks all languages", async () => {
  const html = await lesson();
  // Puts a 1 in front of the character count, so 500 would become 1500. The text that is unpacked
  // no longer has that length, and the lesson is refused.
  const damaged = await openLesson(html.replace('"characters":', '"characters":1'), { query: "?lang=de" });
  expect(await textIn(damaged, "status")).toBe("Nicht verfügbar: Invalid lesson payload");
  expect(await damaged.locator("button:enabled").count()).toBe(0);

  // A bad option is only reported; unlike a damaged lesson it leaves the page working, as the
  // calls below need.
  const page = await openLesson(html, { query: "?volume=200" });
  expect(await textIn(page, "console-output")).toContain("Unavailable: Invalid number: volume");
  const empty = await page.evaluate(() => {
    const { apply } = (window as unknown as { ABCLessonPlayer: { apply(changes: object): void } })
      .ABCLessonPlayer;
    const languages = [...document.querySelectorAll<HTMLOptionElement>("#lang option")].map(
      ({ value }) => value,
    );
    // Gives the language and id of each label without text, so a failure names what is missing.
    return languages.flatMap((lang) => {
      apply({ lang });
      const labels = document.querySelectorAll(
        "[data-i18n], [data-instrument-label], [data-glyph], #notation option",
      );
      return [...labels].filter(({ textContent }) => !textContent).map(({ id }) => `${lang} ${id}`);
    });
  });
  expect(empty).toEqual([]);
  // The loop leaves the last language of the list in force, so that one has to be written from
  // right to left. What is typed as a command still runs from left to right.
  expect(await page.locator("html").getAttribute("dir")).toBe("rtl");
  const typed = page.locator("#instructions [dir=ltr]");
  expect(await typed.allTextContents()).toEqual(["?help=1", "set --mode step"]);
});

test("on a phone, music and notes come into sight when they are asked for", async () => {
  const page = await openLesson(await lesson());
  await page.setViewportSize({ width: 360, height: 640 });
  const cursor = page.locator(".lesson-cursor");
  // A cursor without a box gives 0, which fails the first check below.
  const bottomOfCursor = async () => {
    const { y = 0, height = 0 } = (await cursor.boundingBox()) ?? {};
    return y + height;
  };
  expect(await bottomOfCursor()).toBeGreaterThan(640);
  await page.locator("#play").click();
  expect(await bottomOfCursor()).toBeLessThan(640);

  await page.setViewportSize({ width: 390, height: 844 });
  const toggle = page.locator("#study-notes-toggle");
  await toggle.click();
  await toggle.click();
  // Without a box, y is 844 and the check fails.
  const { y = 844 } = (await page.locator("#score-controls").boundingBox()) ?? {};
  expect(y).toBeLessThan(844);
});

test("a line of music has room on a phone held sideways, and fits on a small laptop", async () => {
  const page = await openLesson(await lesson());
  const sizes = () =>
    Promise.all(["#score", ".score-line svg >> nth=0"].map((part) => page.locator(part).boundingBox()));
  await page.setViewportSize({ width: 844, height: 390 });
  const [low, lineInLow] = await sizes();
  // A line that is missing counts as endlessly high, and below as endlessly wide, so neither check
  // can pass without it.
  expect(low?.height).toBeGreaterThan(lineInLow?.height ?? Infinity);
  await page.setViewportSize({ width: 1280, height: 720 });
  const [narrow, lineInNarrow] = await sizes();
  expect(narrow?.width).toBeGreaterThanOrEqual(lineInNarrow?.width ?? Infinity);
});

test("on a phone held sideways, the page follows the music down to lower staves", async () => {
  const voices = [1, 2, 3].map((voice) => `V:${voice}\ncdef|gabc|]`).join("\n");
  const html = await exportLesson(`X:1\nM:4/4\nL:1/4\nQ:1/4=300\n%%score 1 2 3\nK:C\n${voices}`);
  const page = await openLesson(html, { query: "?voice=3&score-view=full" });
  const followed = page.locator("#voice option:checked");
  const names = [];
  for (const language of ["de", "en"]) {
    await page.locator("#lang").selectOption(language);
    // The voices have no names of their own, so the label has to change with the language.
    names.push(await followed.textContent());
  }
  expect(names).toEqual(["3 · Stimme 3", "3 · Voice 3"]);
  await page.setViewportSize({ width: 844, height: 390 });
  await page.locator("#play").click();
  await expect.poll(() => textIn(page, "status")).toBe("Finished");
  const { y = 390, height = 0 } = (await page.locator(".lesson-cursor").boundingBox()) ?? {};
  expect(y + height).toBeLessThan(391);
});

test("on a phone, the page follows the music down a tablature", async () => {
  // 64 eighths of 0.05 s make 3.2 s, so a start at 3 lies in the last bar, which begins at 2.8.
  const html = await exportLesson(`X:1\nM:4/4\nL:1/8\nQ:1/4=600\nK:C\n${"cdefgabc|".repeat(8)}`);
  const page = await openLesson(html, { query: "?notation=tab" });
  await page.setViewportSize({ width: 390, height: 500 });
  // Also when it goes on in the line where it stopped, after a look at the controls.
  for (const start of ["0", "3"]) {
    await page.locator("#seek").fill(start);
    await page.locator("#play").click();
    await expect.poll(() => textIn(page, "status")).toBe("Finished");
    const { y = 500, height = 0 } = (await page.locator(".tab-playhead").last().boundingBox()) ?? {};
    expect(y + height).toBeLessThan(501);
  }
});

test("a lesson that opens out of sight, as in a closed tab, is whole when it is shown", async () => {
  const page = await openLesson(await lesson(), {
    before: () => {
      // With the root not displayed, no element has a box, so whatever is measured while the page
      // loads comes out as zero.
      const hiding = new CSSStyleSheet();
      hiding.replaceSync("html { display: none }");
      document.adoptedStyleSheets = [hiding];
    },
  });
  await expect.poll(() => textIn(page, "status")).toBe("Ready");
  await page.evaluate(() => {
    document.adoptedStyleSheets = [];
  });
  await page.setViewportSize({ width: 1300, height: 900 });
  await expect.poll(async () => Math.abs((await markOffset(page)).x)).toBeLessThan(2);
  // A position worked out without a layout could be NaN or negative; neither begins with a digit.
  expect(await page.locator(".lesson-cursor").getAttribute("x1")).toMatch(/^\d/);
});

test("marks, long lines and those that are too dense to be drawn are shown as in the editor", async () => {
  const measure = "GABccBAGGABccBAG|";
  // The first line has 40 bars of 16 notes, 640 in all, and is still drawn; the second has 2400
  // and is replaced by a message.
  const abc = `X:1\nL:1/16\nK:C\n{gagfe}${measure.repeat(40)}\n${measure.repeat(150)}\n`;
  const markFirstNote = (editor: Page) =>
    editor.evaluate((start) => {
      const look = { type: "fingering", text: "1", color: "#2244aa", size: 14, auto: false } as const;
      const anchor = { start, dx: 0, dy: -60 };
      window.modules.score.replaceAnnotations([{ ...look, id: 1, x: 0, y: 0, tuneIndex: 0, anchor }]);
    }, abc.indexOf("{"));
  const page = await openLesson(await exportLesson(abc, markFirstNote));
  // Above the middle of the grace notes and their note.
  expect(Math.abs((await markOffset(page, ".ravix-note")).x)).toBeLessThan(2);
  // A locator that matches several elements throws here, so this also shows that just one line was
  // drawn.
  expect((await page.locator("#score svg").boundingBox())?.width).toBeLessThan(800);
  expect(await page.locator("p.score-line").textContent()).toMatch(/^This staff is too dense/);
});

test("a browser that wants a click first gets one, and then plays", async () => {
  const executablePath = findBrowser();
  // Without a path the spread adds nothing, and Playwright looks for its own browser.
  const browser = await chromium.launch({ ...(executablePath && { executablePath }) });
  onTestFinished(() => browser.close());
  const page = await openLesson(await lesson(), { browser, query: "?autoplay=1" });
  // The lesson lasts 1.5 s, so had it started by itself it would be over by now.
  await page.waitForTimeout(2500);
  expect(await textIn(page, "status")).toBe("Click to enable audio or MIDI");
  await page.locator("#play").click();
  await expect.poll(() => textIn(page, "status")).toBe("Finished");
});
