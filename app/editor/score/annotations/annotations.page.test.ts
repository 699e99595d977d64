/*
 * Drives the whole editor in a browser and checks that marks stay with their notes while text,
 * layout and tune change. A test loads a book through openTune, makes its marks with the toolbar
 * or loads them with a project, and then types, edits or resizes. Whether a mark is in place is
 * mostly judged by geometry: the helpers compare the boxes of marks and note heads and give back
 * the letters found there. The steps of a test build on each other, so their order matters.
 */
import type { Page } from "playwright-core";
import { expect, test } from "vitest";
import { exportLesson, openLesson } from "../../../../test/lesson";
import { openEditor } from "../../../../test/page";
import { SCORE_LAYOUT_DEFAULTS } from "../../state/render-options";

const header = "L:1/4\nK:C\n";

/**
 * Loads only after the editor has told that it is ready, and returns only once an engraving is
 * there, so callers can measure at once.
 */
async function openTune(abc: string, tuneIndex = 0, tablature = false): Promise<Page> {
  const page = await openEditor({ expectedErrors: /without the sound bank/ });
  await page.getByText("Ready —").waitFor();
  await page.evaluate(
    (project) => {
      window.modules.platform.services.library.loadDocument(project);
    },
    { abc, tuneIndex, renderOptions: { ...SCORE_LAYOUT_DEFAULTS, tablature } },
  );
  await page.locator("#score-surface svg").waitFor();
  return page;
}

const heads = (page: Page) => page.locator("[data-score-pitch]");
/**
 * The handles of a chosen mark have the class anno-handle, which this doesn't match, so they
 * aren't counted.
 */
const marks = (page: Page) => page.locator(".anno");
const source = (page: Page) => page.evaluate(() => window.modules.editing.documentText());

/**
 * Numbers count from 0 in the order of the document. The point is in pixels of the window, as the
 * mouse takes them.
 */
async function centreOfHead(page: Page, number: number) {
  const box = await heads(page).nth(number).boundingBox();
  if (!box) throw new Error("The head isn't drawn");
  return { x: box.x + box.width / 2, y: box.y + box.height / 2 };
}

/**
 * Presses the point, whatever lies on top there. A click on the locator would wait until the head
 * itself could receive it.
 */
async function pressOnHead(page: Page, number: number) {
  const { x, y } = await centreOfHead(page, number);
  await page.mouse.click(x, y);
}

/** The pitch of the head under the mark. */
const markedPitch = (page: Page, selector = ".anno") =>
  page.evaluate((selector) => {
    // Without an element x is NaN. Every distance is then NaN, too, and no head is found, so a
    // missing mark gives undefined rather than a wrong pitch.
    const middle = (element: Element | null) => {
      const { x, y, width, height } = element?.getBoundingClientRect() ?? new DOMRect(Number.NaN);
      return { x: x + width / 2, y: y + height / 2 };
    };
    const mark = middle(document.querySelector(selector));
    const head = [...document.querySelectorAll("[data-score-pitch]")].find((head) => {
      const { x, y } = middle(head);
      // Three pixels leave room for rounding, but not for a neighbouring head.
      return Math.hypot(x - mark.x, y - mark.y) < 3;
    });
    return head?.getAttribute("aria-label")?.split(": ")[1];
  }, selector);

test("a mark stays with its note through typing, edits, hiding and turning pages", async () => {
  // 57 lines of 16 notes give 912 times C, enough for a third page. The only F of the book is its
  // last note, so finding F under the mark leaves no doubt about the note.
  const lines = "CCCC|CCCC|CCCC|CCCC|\n".repeat(57);
  // An index beyond the book means its last tune.
  const page = await openTune(`X:1\n${header}GABc|\n\nX:2\n${header}${lines}CCCF|`, 5);
  const showPage = async (number: number) => {
    const field = page.locator(".score-page-controls input");
    await field.fill(String(number));
    await field.press("Enter");
  };
  /** Typing shows the first page again, where the mark doesn't stand. */
  const typeAtEndOf = async (line: number, text: string) => {
    // Lines count from 0: 3 is the music of the first tune, 8 the first line of music in the
    // second, after a blank line and three header lines.
    await page.locator(".cm-line").nth(line).click();
    await page.keyboard.press("End");
    await page.keyboard.insertText(text);
    // The first page must be back before marks are counted, or the count could still be that of
    // the old drawing.
    await page.locator(".page-position", { hasText: "Page 1/" }).waitFor();
    expect(await marks(page).count()).toBe(0);
    await showPage(3);
  };

  await showPage(3);
  const annotate = page.getByRole("button", { name: "Annotate", exact: true });
  await annotate.click();
  await page.locator("#annotation-toolbar").getByRole("button", { name: "2", exact: true }).click();
  // The last head of the third page is the F.
  await pressOnHead(page, (await heads(page).count()) - 1);
  // A second press ends annotating, so that later clicks on heads choose notes instead of making
  // marks.
  await annotate.click();
  expect(await markedPitch(page)).toBe("F");

  // This is typed into the other tune, so only the offset of the marked note changes, by four
  // characters.
  await typeAtEndOf(3, "EFG|");
  expect(await markedPitch(page)).toBe("F");
  // Here the text grows in the marked tune itself, in front of the note, which moves by three
  // characters and two beats.
  await typeAtEndOf(8, "DD|");
  expect(await markedPitch(page)).toBe("F");

  await heads(page).first().click();
  await page.keyboard.press("Alt+ArrowUp");
  expect(await markedPitch(page)).toBe("F");

  // The score is out of view from here on. The anchor has to come through both the typing and the
  // transposing before the mark is looked at again.
  await page.getByRole("button", { name: "Piano roll" }).click();
  await page.locator(".cm-content").first().focus();
  await page.keyboard.press("Control+End");
  // From the end of the text two steps to the left pass the bar line and the F, so the chord
  // symbol and the accidental land in front of the marked note. It then begins five characters
  // earlier than its letter.
  await page.keyboard.press("ArrowLeft");
  await page.keyboard.press("ArrowLeft");
  await page.keyboard.insertText('"Am"^');
  await page.evaluate(() => {
    window.modules.editing.openTranspose();
    const semitones = document.querySelector<HTMLInputElement>("#tr-range");
    if (semitones) semitones.value = "2";
    window.modules.editing.applyTranspose();
  });
  // Two semitones up, CCC becomes DDD, "Am" becomes "Bm" and ^F becomes ^G.
  expect((await source(page)).endsWith('DDD"Bm"^G|')).toBe(true);
  await page.getByRole("button", { name: "Score", exact: true }).click();
  await showPage(3);
  await expect.poll(() => markedPitch(page)).toBe("^G");

  // Without its note it stays on its page, and is told of only when somebody goes on elsewhere.
  const losses = page.locator("#console > div", { hasText: "lost its musical anchor" });
  const drawn = await heads(page).count();
  await page.locator(".cm-content").first().focus();
  // The caret goes in front of the last bar line, and Backspace takes the G away, while its chord
  // symbol and accidental remain.
  for (const key of ["Control+End", "ArrowLeft", "Backspace"]) await page.keyboard.press(key);
  // One head fewer shows that the score has been drawn without the note. Only then do the counts
  // of marks and messages mean anything.
  await expect.poll(() => heads(page).count()).toBe(drawn - 1);
  expect([await marks(page).count(), await losses.count()]).toEqual([1, 0]);
  await page.keyboard.press("Home");
  await page.keyboard.type("C");
  await expect.poll(() => losses.count()).toBe(1);
});

// Follows one circle on the A of the jig while tunes are put in front, cut, pasted, retyped and
// rewritten by a program. The number in the selector is the place in the book, not that of the X:
// line: behind two tunes the jig reads "3 — Jig", though its text still says X:2.
test("marks and the shown tune keep to their tune, wherever that stands in the book", async () => {
  const jig = `X:2\nT:Jig\n${header}GABc|`;
  const page = await openTune(`X:1\nT:Reel\n${header}CDEF|\n\n${jig}`, 1);
  const annotate = page.getByRole("button", { name: "Annotate", exact: true });
  await annotate.click();
  await page.locator("#annotation-toolbar").getByRole("button", { name: "Circle", exact: true }).click();
  await pressOnHead(page, 1);
  await annotate.click();
  /** The tune, and the note that is marked there. */
  const shown = async () => {
    const tune = await page.locator("#tune-selector option:checked").textContent();
    // Gives false when no mark is shown, so that a tune without marks differs from a mark that has
    // missed its note, which gives undefined.
    return [tune, (await marks(page).count()) > 0 && (await markedPitch(page))];
  };
  const press = async (...keys: string[]) => {
    for (const key of keys) await page.keyboard.press(key);
  };
  await expect.poll(shown).toEqual(["2 — Jig", "A"]);

  await page.locator(".cm-content").focus();
  await press("Control+Home");
  // Typed key by key, the new tune passes through unfinished states, such as a lone "X:", and the
  // mark has to survive each of them.
  await page.keyboard.type(`X:3\nT:Air\n${header}c4|\n\n`, { delay: 5 });
  await expect.poll(shown).toEqual(["3 — Jig", "A"]);
  await press("Control+z");
  await expect.poll(shown).toEqual(["2 — Jig", "A"]);

  // The jig has five lines. From the end of the last one, four steps up and Shift+Home select
  // exactly these, and the cut takes the mark out of sight with its tune.
  await press("Control+End", ...Array(4).fill("Shift+ArrowUp"), "Shift+Home", "Control+x");
  await expect.poll(shown).toEqual(["1 — Reel", false]);
  // The two line breaks after the pasted text make the blank line that parts the jig from the
  // reel. The reel stays the shown tune and so becomes the second.
  await press("Control+Home", "Control+v", "Enter", "Enter");
  await expect.poll(shown).toEqual(["2 — Reel", false]);
  await page.locator("#tune-selector").selectOption("0");
  await expect.poll(shown).toEqual(["1 — Jig", "A"]);

  await page.locator(".cm-content").focus();
  const book = await source(page);
  await press("Control+a", "Delete");
  await expect.poll(() => marks(page).count()).toBe(0);
  // The reel comes back altered, so the book as a whole differs from the one deleted. The jig must
  // still be known again, with its mark, and be the shown tune.
  await page.keyboard.insertText(book.replace("CDEF", "CDE2"));
  await expect.poll(shown).toEqual(["1 — Jig", "A"]);
  /** What a program writes, with new numbers. */
  const write = (book: string) =>
    page.evaluate((text) => window.modules.editing.commitSourceTransaction(text, "Edit"), book);
  const air = `T:Air\n${header}c4|`;
  await write(`X:1\n${air}\n\n${jig}`);
  await expect.poll(shown).toEqual(["2 — Jig", "A"]);
  // Now the jig is gone, and the choice falls back to the one tune left. The saved index has to
  // follow, as 1 would point beyond the book.
  await write(`X:1\n${air}`);
  await expect.poll(shown).toEqual(["1 — Air", false]);
  expect(await page.evaluate(() => window.modules.library.projectSnapshot().tuneIndex)).toBe(0);
});

test("marks stay while a tune is begun in front of theirs, and when the whole book is corrected at once", async () => {
  // Title and source are the same in all five tunes, so only the notes tell them apart.
  const airs = ["GABc", "dcBA", "GGBB", "edcB", "AAGG"];
  const book = airs.map((notes, tune) => `X:${tune + 1}\nT:Air\nS:Trad\n${header}${notes}|\n`).join("\n");
  const page = await openTune(book);
  /** Each tune has a mark at its first note, and one without a note. */
  const annos = airs.flatMap((notes, tuneIndex) => {
    const look = { type: "text", x: 20, y: 20, color: "#000000", size: 14, auto: false } as const;
    // The text of a mark names the notes of its tune, by which marksInPlace can tell later where
    // it belongs.
    const mark = { ...look, text: notes, tuneIndex };
    const anchor = { start: book.indexOf(notes), dx: 0, dy: -20 };
    return [
      { ...mark, id: 2 * tuneIndex + 1, anchor },
      { ...mark, id: 2 * tuneIndex + 2 },
    ];
  });
  await page.evaluate((project) => window.modules.platform.services.library.loadDocument(project), {
    abc: book,
    annos,
  });
  const marksInPlace = () =>
    page.evaluate(() => {
      const { abc, annos = [] } = window.modules.library.projectSnapshot();
      // Cuts in front of each X: line, so the pieces have the same indices as the tunes.
      const tunes = abc.split(/^(?=X:)/m);
      const isInPlace = ({ text, tuneIndex, anchor }: (typeof annos)[number]) =>
        tunes[tuneIndex]?.includes(text) && (!anchor || abc.startsWith(text, anchor.start));
      return annos.filter(isInPlace).length;
    });

  await page.locator(".cm-content").focus();
  await page.keyboard.press("Control+Home");
  // Each tune takes six lines and a blank one, so 14 steps down lead from the top to the X: line
  // of the third.
  const lines = book.slice(0, book.indexOf("X:3")).split("\n").length - 1;
  for (let line = 0; line < lines; line += 1) await page.keyboard.press("ArrowDown");
  await page.keyboard.type("X:9\n");
  // Four strokes remove the four typed characters, "X:9" and the line break, and the book is as
  // before.
  for (let key = 0; key < 4; key += 1) await page.keyboard.press("Backspace");
  expect([await source(page), await marksInPlace()]).toEqual([book, annos.length]);

  await page.keyboard.press("Control+a");
  // Each "Traditional" is seven letters longer, so the first notes move by 7 and those of the
  // fifth tune by 35. The notes of the first four lie between the first and the last difference,
  // where a single shift for the whole text wouldn't do.
  await page.keyboard.insertText(book.replaceAll("Trad", "Traditional"));
  expect(await marksInPlace()).toBe(annos.length);
  await page.evaluate((text) => window.modules.editing.commitSourceTransaction(text, "Edit"), book);
  expect(await marksInPlace()).toBe(annos.length);
});

/** The letters of the notes under each highlight. */
const covered = (page: Page, highlight = ".anno.highlight", head = "[data-score-pitch]") =>
  page.evaluate(
    ([highlight, head]) => {
      const heads = Array.from(document.querySelectorAll(head), (head) => {
        const { x, y, width, height } = head.getBoundingClientRect();
        // Takes a letter from A to G at the end of the label, with or without one digit after it.
        // Capitals make c and C the same, so octaves don't count.
        const [, letter = ""] = /([A-G])\d?$/i.exec(head.getAttribute("aria-label") ?? "") ?? [];
        return { x: x + width / 2, y: y + height / 2, letter: letter.toUpperCase() };
      });
      return Array.from(document.querySelectorAll(highlight), (highlight) => {
        const { left, right, top, bottom } = highlight.getBoundingClientRect();
        // A head counts by its centre: one that is merely touched by the edge of the highlight
        // isn't covered.
        const inside = heads.filter(({ x, y }) => x > left && x < right && y > top && y < bottom);
        return inside.map(({ letter }) => letter).join("");
      });
    },
    [highlight, head] as const,
  );

test("a highlight keeps its notes, and each step its place, through undo at another width", async () => {
  const line = "CDEF|GABc|CDEF|GABc|CDEF|GABc|\n";
  const page = await openTune(`X:1\n${header}${line.repeat(3)}`);
  await page.getByRole("button", { name: "Annotate", exact: true }).click();
  await page.locator("#annotation-toolbar").getByRole("button", { name: "Highlight", exact: true }).click();
  await pressOnHead(page, 1);
  // What one press covers is taken as the measure; the test asks only that it remains the same.
  const made = await covered(page);
  const widthOfScore = async () => (await page.locator("#score-surface").boundingBox())?.width ?? 0;
  const undone = () => page.evaluate(() => window.modules.library.historyState());

  await page.locator(".cm-content").focus();
  await page.keyboard.press("Control+End");
  // A line has 24 notes, so the 72 at the start become 96 and then 120.
  for (const drawn of [96, 120]) {
    await page.keyboard.insertText(line);
    await expect.poll(() => heads(page).count()).toBe(drawn);
    // Waits until the typed line is a step of the history. Otherwise both lines could end up in
    // one step, and two undos would go too far.
    await expect.poll(undone).toMatchObject({ pendingText: false });
    expect(await covered(page)).toEqual(made);
  }
  await page.keyboard.press("Control+z");
  await page.keyboard.press("Control+z");
  expect(await covered(page)).toEqual(made);
  const wide = await widthOfScore();
  await page.setViewportSize({ width: 1000, height: 1000 });
  await expect.poll(widthOfScore).toBeLessThan(wide);
  // Of three steps, the highlight and two lines, two are undone. The narrower window has neither
  // added a step nor dropped those to be redone.
  expect(await undone()).toMatchObject({ undo: 1, redo: 2 });
  await page.keyboard.press("Control+y");
  await page.keyboard.press("Control+y");
  expect(await heads(page).count()).toBe(120);
  // The redone steps were made at the greater width, yet the highlight must cover the same notes
  // in the narrower drawing.
  expect(await covered(page)).toEqual(made);
});

/** The same in the drawing that all files of the score are made from. */
const coveredInExport = (page: Page) =>
  page.evaluate(() => {
    const { editing, exporting, platform, score } = window.modules;
    const scene = exporting.createExportScene();
    const frame = platform.uiRect(scene.svg);
    const notes = score.visualNoteAnchors([scene.tune], scene.svg);
    const rects = [...scene.svg.querySelectorAll("[data-velmora=annotations] rect")].map(platform.uiRect);
    // The scene can go now, as all that follows works on numbers already measured.
    scene.dispose();
    return rects.map(({ left, right, top, bottom }) => {
      const isInside = (x: number, y: number) => x > left && x < right && y > top && y < bottom;
      // Notes are measured from the corner of the drawing and the rectangles from the window, so
      // the corner is added first.
      const inside = notes.filter(({ x, y }) => isInside(x + frame.left, y + frame.top));
      return inside.map(({ start }) => editing.documentText().charAt(start).toUpperCase()).join("");
    });
  });

// Compares the same highlights on the screen, in the export drawing, in a narrower editor and in a
// lesson.
test("a highlight covers the notes that it was drawn over, on each page, at each width and in each file", async () => {
  const line = "CDEF GABc|d2c2 BAGF|E4 D2F2|A4 c4|\n";
  // A line has 19 notes. The eleventh holds nothing but G, which makes it recognisable under a
  // mark that has no note.
  const abc = `X:1\nL:1/8\nK:C\n${line.repeat(10)}GGGG GGGG|G8|G8|\n${line.repeat(90)}`;
  const page = await openTune(abc);
  const showPage = (editor: Page, number: number) =>
    editor.evaluate((page) => window.modules.score.setScorePage(page), number);
  // Pages count from 0 here, so the fifth is 4, while the page display reads "/5".
  const last = 4;
  await page.locator(".page-position", { hasText: `/${last + 1}` }).waitFor();
  const tool = (name: string) =>
    page.locator("#annotation-toolbar").getByRole("button", { name, exact: true }).click();
  await page.getByRole("button", { name: "Annotate", exact: true }).click();
  // Page, first head and last head. On the last page 21 to 37 are notes 2 to 18 of the second
  // line, since the first takes 0 to 18.
  for (const [number, from, to] of [
    [0, 2, 9],
    [2, 11, 17],
    [last, 21, 37],
  ] as const) {
    await showPage(page, number);
    await tool("Highlight");
    const [start, end] = [await centreOfHead(page, from), await centreOfHead(page, to)];
    // The highlight starts to the left of the first head and above the higher of the two; its
    // lower right handle is then pulled beyond the last head and below the lower one.
    await page.mouse.click(start.x - 7, Math.min(start.y, end.y) - 30);
    const corner = await page.locator(".anno-handle.se").boundingBox();
    if (!corner) throw new Error("The highlight has no handles");
    await page.mouse.move(corner.x + 3, corner.y + 3);
    await page.mouse.down();
    await page.mouse.move(end.x + 10, Math.max(start.y, end.y) + 20);
    await page.mouse.up();
  }
  // Heads 2 to 9 are E F G A B c and then d c of the next measure, hence the first text.
  const drawn = ["EFGABCDC", "AGFEDFA", "EFGABCDCBAGFEDFAC"];
  const coveredOnPages = async (editor: Page) => {
    const notes: string[] = [];
    for (const number of [0, 2, last]) {
      await showPage(editor, number);
      notes.push(...(await covered(editor)));
    }
    return notes;
  };
  expect(await coveredOnPages(page)).toEqual(drawn);
  expect(await coveredInExport(page)).toEqual(drawn);

  const project = await page.evaluate(() => window.modules.library.projectSnapshot());
  // No note holds this one: it stands over the eleventh line of the first page.
  const look = {
    type: "highlight",
    text: "",
    color: "#3498db",
    size: 14,
    auto: false,
    tuneIndex: 0,
  } as const;
  // It has no anchor, only its place in percent, and covers the width from 20 to 30 and the height
  // from 43 to 48.
  const free = { ...look, id: 9, x: 20, y: 43, width: 10, height: 5 };
  const other = await openEditor({ width: 1000, expectedErrors: /without the sound bank/ });
  await other.getByText("Ready —").waitFor();
  // The score is hidden before the project is loaded, so the export has to place the marks without
  // a visible drawing to measure.
  await other.getByRole("button", { name: "Piano roll" }).click();
  await other.evaluate(
    (project) => {
      window.modules.platform.services.library.loadDocument(project);
    },
    { ...project, annos: [free, ...(project.annos ?? [])] },
  );
  expect(await other.locator("#score-surface").isVisible()).toBe(false);
  const inExport = await coveredInExport(other);
  // How many G lie under the free mark may depend on the width, so only the letter is fixed. The
  // other three must be as drawn.
  expect(inExport).toEqual([expect.stringMatching(/^G+$/), ...drawn]);
  await other.getByRole("button", { name: "Score", exact: true }).click();
  await marks(other).first().waitFor();
  expect(await coveredOnPages(other)).toEqual(inExport);

  const html = await exportLesson(abc, (editor) =>
    editor.evaluate(({ annos = [] }) => window.modules.score.replaceAnnotations(annos), project),
  );
  const lesson = await openLesson(html);
  await lesson.locator("#score rect").first().waitFor();
  // Of the three highlights only the one from the first page is expected here.
  expect(await covered(lesson, "[data-velmora=annotations] rect", "#score [aria-label]")).toEqual([
    "EFGABCDC",
  ]);
});

test("marks are made, moved, resized, edited, copied and erased", async () => {
  const page = await openTune(`X:1\n${header}GABc|cBAG|`);
  // The first dialog, for a new text, is dismissed, and the second, for editing a mark, gets the
  // answer. Each must be answered, or the page would stand still.
  const answers: (string | undefined)[] = [undefined, "<i>dolce</i>"];
  page.on("dialog", (dialog) => {
    const answer = answers.shift();
    void (answer === undefined ? dialog.dismiss() : dialog.accept(answer));
  });
  const tool = (name: string) =>
    page.locator("#annotation-toolbar").getByRole("button", { name, exact: true }).click();
  const box = async () => (await marks(page).last().boundingBox()) ?? { x: 0, y: 0, width: 0, height: 0 };
  const drag = async (from: { x: number; y: number }, x: number, y: number) => {
    await page.mouse.move(from.x, from.y);
    await page.mouse.down();
    // Several steps give the page moves in between, as a hand would.
    await page.mouse.move(from.x + x, from.y + y, { steps: 3 });
    await page.mouse.up();
  };

  await page.getByRole("button", { name: "Annotate", exact: true }).click();
  await tool("Text");
  await pressOnHead(page, 1);
  expect(await marks(page).count()).toBe(0);

  await tool("Circle");
  await pressOnHead(page, 1);
  expect(await markedPitch(page)).toBe("A");
  await tool("Selection");
  // Both places are measured before the mark moves; the distance between them carries the circle
  // from A to B.
  const [second, third] = [await centreOfHead(page, 1), await centreOfHead(page, 2)];
  await drag(second, third.x - second.x, third.y - second.y);
  await expect.poll(() => markedPitch(page)).toBe("B");

  // Ten pixels to each side, under an interface zoom of nine tenths: six sizes more, of 1.6 pixels each.
  const { width } = await box();
  const corner = await page.locator(".anno-handle.se").boundingBox();
  if (!corner) throw new Error("The mark has no handles");
  await drag({ x: corner.x + 3, y: corner.y + 3 }, 9, 9);
  // The box is measured on the screen, with the zoom in it, so the six sizes make 8.64 pixels.
  await expect.poll(async () => (await box()).width - width).toBeCloseTo(6 * 1.6 * 0.9, 1);

  await tool("Duplicate");
  expect(await marks(page).count()).toBe(2);
  const tops = () =>
    marks(page).evaluateAll((all) => all.map((mark) => Number.parseFloat((mark as HTMLElement).style.top)));
  const before = await tops();
  await page.getByRole("button", { name: "Options", exact: true }).click();
  const dialog = page.getByRole("dialog", { name: "Rendering options" });
  await dialog.getByRole("slider", { name: "Score scale" }).fill("2");
  await dialog.getByRole("button", { name: "Apply" }).click();
  // The score is drawn larger, but the marks must keep their relative height.
  for (const [index, top] of (await tops()).entries()) expect(top).toBeCloseTo(before[index] ?? 0, 1);

  // At the edge it stays whole.
  const { x, y, width: wide, height } = await box();
  const edge = (await page.locator("#score-surface").boundingBox())?.x ?? 0;
  // Would put the centre of the mark three pixels inside the left edge, with nearly half of it
  // outside. It must stop with its own edge there.
  await drag({ x: x + wide / 2, y: y + height / 2 }, edge + 3 - x - wide / 2, 0);
  await expect.poll(async () => (await box()).x - edge).toBeCloseTo(0, 0);

  await marks(page).last().click({ button: "right" });
  await page.locator("#ctx-anno button").first().click();
  // The tags are still part of the text, so the answer is shown as it was typed and not read as
  // markup.
  await expect.poll(() => marks(page).last().textContent()).toBe("<i>dolce</i>");

  await tool("Erase");
  await marks(page).last().click();
  expect(await marks(page).count()).toBe(1);

  // With all views open, only what has changed is drawn anew.
  await page.evaluate(() => window.modules.shell.setWorkspaceLayout("studio"));
  await page.getByRole("button", { name: "Undo last change" }).first().click();
  await expect.poll(() => marks(page).count()).toBe(2);
});

/** Runs the automatic annotation and waits until it tells of so many marks. */
async function annotate(page: Page, added: number): Promise<void> {
  await page.getByRole("button", { name: "Auto-annotate" }).click();
  await page.locator("#m-auto").getByRole("button", { name: "Annotate" }).click();
  const message = `${added} auto annotation(s) added`;
  // The message needs only to exist, since the console may be out of view.
  await page.locator("#console > div", { hasText: message }).waitFor({ state: "attached" });
}

test("automatic marks take the place of earlier ones, but not of the user's or of those in other tunes", async () => {
  // The upbeat and the repeat make no measures of their own.
  const reel = `X:1\n${header}z|:${'"Am"CDEF|GABc|"G"dBAG|FEDC|\n'.repeat(4)}:|`;
  const page = await openTune(`${reel}\n\nX:2\n${header}CDEF|GABc|dBAG|FEDC|`);
  await annotate(page, 6);
  expect(await markedPitch(page, ".circle")).toBe("d");
  await page.locator("#annotation-toolbar").getByRole("button", { name: "Circle", exact: true }).click();
  await pressOnHead(page, 8);
  await annotate(page, 5);
  // Five new ones and the user's circle. Had the first six stayed, there would be twelve.
  expect(await marks(page).count()).toBe(6);

  await page.locator("#tune-selector").selectOption("1");
  await annotate(page, 4);
  await page.locator("#tune-selector").selectOption("0");
  // The four marks made in the second tune have neither replaced nor joined those of the first.
  expect(await marks(page).count()).toBe(6);
});

test("automatic marks belong to the notes, not to the numbers of their tablature", async () => {
  const page = await openTune(`X:1\n${header}CDEF|GABc|dBAG|FEDC|`, 0, true);
  await annotate(page, 4);
  expect(await markedPitch(page, ".circle")).toBe("d");
});

test("automatic marks cover no music, and belong to the notes that they were made for", async () => {
  const line = `"Am"CDEF|"G"GABc|"Dm"dBAG|"E"FEDC|\nw:${"la ".repeat(16)}\n`;
  const page = await openTune(`X:1\nQ:1/4=90\n${header}${line.repeat(4)}`);
  // Turns on every kind of mark, so that they compete for room with chord symbols, lyrics and
  // tempo.
  await page.locator("#m-auto input[type=checkbox]").evaluateAll((boxes) => {
    for (const box of boxes) (box as HTMLInputElement).checked = true;
  });
  await annotate(page, 18);
  const covered = await page.evaluate(() => {
    const drawn = [
      ...document.querySelectorAll("#score-surface :is(text, .ravix-notehead, .ravix-clef path)"),
    ];
    // A DOMRect keeps its numbers in getters, which spreading would miss; toJSON gives them as
    // plain fields. The name shows in a failure which text was covered.
    const boxesOf = (nodes: Iterable<Element>) =>
      Array.from(nodes, (node) => ({ name: node.textContent, ...node.getBoundingClientRect().toJSON() }));
    // Highlights and circles are left out because they are meant to lie over notes.
    const texts = boxesOf(document.querySelectorAll(".anno:not(.highlight, .circle)"));
    // The box of a text has some room around its letters.
    return boxesOf(drawn).flatMap((one) =>
      texts.filter(
        (mark) =>
          Math.min(one.right, mark.right) - Math.max(one.left, mark.left) > 3 &&
          Math.min(one.bottom, mark.bottom) - Math.max(one.top, mark.top) > 3,
      ),
    );
  });
  expect(covered).toEqual([]);

  /** The line and letter of each mark's note. */
  const owners = () =>
    page.evaluate(() => {
      const { abc, annos = [] } = window.modules.library.projectSnapshot();
      return annos.map(({ type, text, anchor }) => {
        // Four header lines stand in front, so the first line of music gives 5 - 5 = 0. Lyrics
        // take every other line, which leaves 0, 2, 4 and 6 for the music.
        const before = abc.slice(0, anchor?.start).split("\n").length - 5;
        // An anchor points at the start of the written note, which may be its chord symbol; that
        // is removed to reach the letter.
        const note = abc
          .slice(anchor?.start)
          .replace(/^"\w+"/, "")
          .charAt(0);
        return `${text || type} ${before} ${note}`;
      });
    });
  const made = ["A 0 C", "B 4 C", "highlight 0 C", "highlight 4 C", "p 0 C", "mf 4 C", "f 6 C"];
  const fingers = [0, 2, 4, 6].flatMap((line) => [`5 ${line} d`, `5 ${line} F`]);
  // Seven, three and eight fingerings make the 18 marks announced.
  const all = [...made, "circle 0 d", "↑ climax 0 d", "\u{1d122} 2 C", ...fingers];
  expect(await owners()).toEqual(all);

  const { width = 0 } = (await page.locator("#score-surface").boundingBox()) ?? {};
  await page.setViewportSize({ width: 1000, height: 1000 });
  await expect
    .poll(async () => (await page.locator("#score-surface").boundingBox())?.width)
    .toBeLessThan(width);
  // A new mark has all of them saved.
  await page.locator("#annotation-toolbar").getByRole("button", { name: "Circle", exact: true }).click();
  await pressOnHead(page, 1);
  // Saving at the new width must not hand any of the automatic marks to another note; only the
  // circle on D is added.
  expect(await owners()).toEqual([...all, "circle 0 D"]);
});
