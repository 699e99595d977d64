/*
 * Exports scores through the editor's own menu in a real browser and examines the files that come
 * out. Pictures are compared as coarse grids of darkness, since the screen, the SVG and the PDF
 * differ in size and in how they smooth edges. PDFs are drawn in the test process, and their pages
 * are either compared with the SVG or searched for long lines. Each test opens its own page
 * through openTune, which has to finish before anything is exported.
 */
import { buffer } from "node:stream/consumers";
import { getDocument } from "pdfjs-dist/legacy/build/pdf.mjs";
import type { Download, Page } from "playwright-core";
import { expect, test } from "vitest";
import { openEditor, saveExport } from "../../../../test/page";
import type { Annotation } from "../../state/annotations";

/**
 * The title holds a slash, a colon, a control character and a question mark, each of which has to
 * become "_" in the file name.
 */
const TUNE = `X:1
T:A/B: song\u0001?
L:1/4
K:G
"Em"GA {c}Bc|d2 e2|"D7"dcBA|G4|
w:one two three four five six se-ven eight nine ten elev'n
"C"cdef|gfed|cBAG|"G"G4|]
w:and an-oth-er line to sing un-til the very end
`;

const LOOK = { color: "#c00000", auto: false, tuneIndex: 0 };
/**
 * Covers both ways to place a mark: the second hangs 50 units above the note e2, while the others
 * stand at percentages of the drawing. The ornament's character takes two UTF-16 units.
 */
const ANNOTATIONS: Annotation[] = [
  { ...LOOK, id: 1, type: "highlight", text: "", size: 14, x: 60, y: 25, width: 25, height: 12 },
  {
    ...LOOK,
    id: 2,
    type: "text",
    text: "sing!",
    size: 24,
    x: 0,
    y: 0,
    anchor: { start: TUNE.indexOf("e2"), dx: 0, dy: -50 },
  },
  { ...LOOK, id: 3, type: "ornament", text: "\u{1d110}", size: 60, x: 90, y: 50 },
];

async function openTune(abc: string, annos: Annotation[] = []): Promise<Page> {
  const page = await openEditor();
  // The tune is loaded after the editor has reported that it is ready.
  await page.getByText("Ready — validation without rewriting").waitFor();
  // The function runs in the page and sees nothing of this file, so the project is handed over as
  // an argument.
  await page.evaluate((project) => window.modules.platform.services.library.loadDocument(project), {
    abc,
    annos,
  });
  return page;
}

const exportScore = (page: Page, format: "PDF" | "SVG") =>
  saveExport(page, async () => {
    await page.getByRole("button", { name: "Export", exact: true }).click();
    await page.getByText(`Score as ${format}`).click();
  });

const bytesOf = async (file: Download) => buffer(await file.createReadStream());

/** How dark each part of a picture is, in a grid; `area` in shares of the picture. */
const shadesOf = (page: Page, address: string, area: readonly number[] = [0, 0, 1, 1]) =>
  page.evaluate(
    async ([address, [x = 0, y = 0, width = 1, height = 1]]) => {
      const picture = new Image();
      picture.src = address;
      await picture.decode();
      // 24 by 16 cells of 20 pixels make a canvas of 480 by 320. Each picture is stretched to it,
      // so cells match whatever the size of the original.
      const [columns, rows, detail] = [24, 16, 20];
      const canvas = new OffscreenCanvas(columns * detail, rows * detail);
      const context = canvas.getContext("2d");
      if (!context) throw new Error("No canvas");
      // Pixels that stay transparent would read as black, so the ground is painted white first.
      context.fillStyle = "white";
      context.fillRect(0, 0, canvas.width, canvas.height);
      const { naturalWidth: w, naturalHeight: h } = picture;
      context.drawImage(picture, x * w, y * h, width * w, height * h, 0, 0, canvas.width, canvas.height);
      return Array.from({ length: columns * rows }, (_, cell) => {
        const left = (cell % columns) * detail;
        const { data } = context.getImageData(left, Math.floor(cell / columns) * detail, detail, detail);
        // The mean includes the opacity, which is full here. A white cell therefore gives 0 and a
        // black one 1 - 1/4 = 0.75.
        return 1 - data.reduce((sum, value) => sum + value, 0) / data.length / 255;
      });
    },
    [address, area] as const,
  );

/** 0 for equal pictures; around 1 when their darkest parts have nothing in common. */
function difference(one: readonly number[], other: readonly number[]): number {
  const ink = (shades: readonly number[]) => shades.reduce((sum, shade) => sum + shade, 0);
  // The result is a share of the first picture's ink, so the order of the arguments matters. With
  // inks of 2 and 1 in the same cell it is 0.5 one way and 1 the other. A blank first picture
  // gives no finite number, which fails the limits in the tests.
  return ink(one.map((shade, cell) => Math.abs(shade - (other[cell] ?? 0)))) / ink(one);
}

async function drawPdf(bytes: Buffer, scale: number): Promise<HTMLCanvasElement[]> {
  const pdf = await getDocument({ data: new Uint8Array(bytes), verbosity: 0 }).promise;
  return Promise.all(
    Array.from({ length: pdf.numPages }, async (_, index) => {
      // PDF pages are counted from 1.
      const page = await pdf.getPage(index + 1);
      const viewport = page.getViewport({ scale });
      // The library's own factory makes the canvas, as there is no document in this process.
      const factory = pdf.canvasFactory as { create(w: number, h: number): { canvas: HTMLCanvasElement } };
      const { canvas } = factory.create(viewport.width, viewport.height);
      await page.render({ canvas, viewport }).promise;
      return canvas;
    }),
  );
}

/** Lines that reach over half of the page. */
function countLongLines(sheet: HTMLCanvasElement): number {
  const { width, height } = sheet;
  const data = sheet.getContext("2d")?.getImageData(0, 0, width, height).data ?? [];
  const isLine = (row: number) => {
    let dark = 0;
    // Four bytes belong to each pixel, and the first of them, red, is enough to tell dark lines
    // from white paper.
    for (let x = 0; x < width; x += 1) if ((data[4 * (row * width + x)] ?? 255) < 200) dark += 1;
    return dark > 0.5 * width;
  };
  const rows = Array.from({ length: height }, (_, row) => isLine(row));
  // A line that is several pixels thick fills neighbouring rows. It counts once, at the row whose
  // predecessor isn't dark; the first row has none and counts if it is dark.
  return rows.filter((isDark, row) => isDark && !rows[row - 1]).length;
}

test("SVG and PDF show what the score view shows", async () => {
  const page = await openTune(TUNE, ANNOTATIONS);
  const surface = page.locator("#score-surface");
  const screen = await surface.screenshot();
  const shown = await shadesOf(page, `data:image/png;base64,${screen.toString("base64")}`);

  const svg = await exportScore(page, "SVG");
  expect(svg.suggestedFilename()).toBe("A_B_ song__.svg");
  const drawing = (await bytesOf(svg)).toString();
  // Only browsers would find the place of a small note.
  expect(drawing).not.toContain("transform-origin");
  expect(drawing).not.toContain('font-family="serif"');
  // An SVG that isn't well-formed has no size and can't be decoded.
  const alone = await shadesOf(page, `data:image/svg+xml,${encodeURIComponent(drawing)}`);
  // The limit leaves room for smoothing and scaling, but not for marks or music that are missing
  // on a large part of the grid.
  expect(difference(shown, alone)).toBeLessThan(0.15);
  // Its lines end there, too, while the score is out of sight.
  await page.getByRole("button", { name: "Piano roll" }).click();
  // Compared character for character: the hidden score view must not change the line breaks or
  // anything else in the file.
  expect((await bytesOf(await exportScore(page, "SVG"))).toString()).toBe(drawing);
  await page.getByRole("button", { name: "Score", exact: true }).click();
  const [, metadata = ""] = /<metadata>(.*)<\/metadata>/s.exec(drawing) ?? [];
  // The ampersand is escaped in XML and has to be restored before the JSON is parsed.
  expect(JSON.parse(metadata.replaceAll("&amp;", "&"))).toMatchObject({ abc: TUNE, tuneIndex: 0 });

  const [width = 0, height = 0] = (/viewBox="0 0 ([\d.]+) ([\d.]+)"/.exec(drawing) ?? [])
    .slice(1)
    .map(Number);
  const sheets = await drawPdf(await bytesOf(await exportScore(page, "PDF")), 2);
  expect(sheets).toHaveLength(1);
  // Shares of an A4 page in millimetres: the drawing starts 12 from the left and the top and is
  // 210 - 2 * 12 = 186 wide. Its height keeps the proportions, so a drawing of 800 by 600 would
  // take 139.5 / 297, or about 0.47 of the page.
  const area = [12 / 210, 12 / 297, 186 / 210, (186 * height) / width / 297];
  expect(difference(alone, await shadesOf(page, sheets[0]?.toDataURL() ?? "", area))).toBeLessThan(0.12);
});

test("a mark that reaches beyond the music is whole, on the page and in the file, which gets no wider", async () => {
  const mark = { ...LOOK, type: "text", text: "poco a poco", size: 30, x: 0, y: 0 } as const;
  const [first, last] = [TUNE.indexOf("GA"), TUNE.lastIndexOf("G4")];
  // Takes the whole units only, so fractions of a unit don't count as a change of width.
  const widthOf = (drawing: string) => /viewBox="0 0 (\d+)/.exec(drawing)?.[1];
  const bare = (await bytesOf(await exportScore(await openTune(TUNE), "SVG"))).toString();
  // The marks reach out below the last note, above and to the left of the first, and to the right
  // of the last.
  const page = await openTune(TUNE, [
    { ...mark, id: 1, anchor: { start: last, dx: 0, dy: 200 } },
    { ...mark, id: 2, anchor: { start: first, dx: -20, dy: -200 } },
    { ...mark, id: 3, anchor: { start: last, dx: 40, dy: 0 } },
  ]);
  // The observer below measures what is visible in the window, so the mark has to be scrolled
  // there first.
  await page.locator(".anno").first().scrollIntoViewIfNeeded();
  const seen = await page.evaluate(() => {
    const mark = document.querySelector(".anno");
    return new Promise<number>((resolve) => {
      // An observer reports once soon after it starts, and a ratio of 1 means that nothing of the
      // mark is cut off. Without a mark the promise stays open and the test runs into its time
      // limit.
      const observer = new IntersectionObserver(([entry]) => resolve(entry?.intersectionRatio ?? 0));
      if (mark) observer.observe(mark);
    });
  });
  expect(seen).toBe(1);

  const drawing = (await bytesOf(await exportScore(page, "SVG"))).toString();
  const whole = await page.evaluate((drawing) => {
    const host = document.createElement("div");
    host.innerHTML = drawing;
    document.body.append(host);
    const frame = host.querySelector("svg")?.getBoundingClientRect() ?? new DOMRect();
    const marks = [...host.querySelectorAll("[data-velmora=annotations] text")];
    return marks.map((mark) => {
      // The four differences are how far the mark sticks out on each side; negative ones lie
      // inside the frame.
      const { left, right, top, bottom } = mark.getBoundingClientRect();
      // On another scale letters are a little wider.
      return Math.max(frame.left - left, right - frame.right, frame.top - top, bottom - frame.bottom) < 1;
    });
  }, drawing);
  expect(whole).toEqual([true, true, true]);
  expect(widthOf(drawing)).toBe(widthOf(bare));
});

test("a long score has whole systems with their framed titles on each page, and grows with its music", async () => {
  // Long enough for the frame around it to reach over half of the page, as countLongLines
  // requires.
  const title = `T:${"la ".repeat(30)}\n`;
  const line = "DEFG ABcd|dcBA GFED|DEFG ABcd|dcBA GFED|\nw:la la la la la la la la la la la la la la la\n";
  const scoreOf = (systems: number) =>
    `X:1\nT:Song\n%%subtitlefont Times 16 box\nL:1/8\nK:D\n${(title + line).repeat(systems)}`;
  const page = await openTune(scoreOf(40));
  const long = await bytesOf(await exportScore(page, "PDF"));
  // With the upper and lower edge of the frame.
  const staves = (await drawPdf(long, 3)).map((sheet) => countLongLines(sheet) / 7);
  // Five staff lines and two frame edges make 7 long lines for each system. A page with 63 holds 9
  // whole systems, while a title parted from its staff would leave a fraction.
  expect(staves.every(Number.isInteger)).toBe(true);
  // No system is lost or drawn twice at a page break.
  expect(staves.reduce((sum, count) => sum + count, 0)).toBe(40);

  const abc = scoreOf(20);
  await page.evaluate((abc) => window.modules.platform.services.library.loadDocument({ abc }), abc);
  const short = await bytesOf(await exportScore(page, "PDF"));
  // Twice the music should take about twice the bytes. A ratio near 1 would mean that a fixed part
  // outweighs the music.
  expect(long.length / short.length).toBeGreaterThan(1.5);
  expect(long.length / short.length).toBeLessThan(2.5);
});

test("an export that fails says why, and leaves nothing behind", async () => {
  // A tune without notes draws neither paths nor texts, which createExportScene refuses.
  const page = await openTune("X:1\nK:C\n");
  const elements = () => page.evaluate(() => document.body.childElementCount);
  const before = await elements();
  await page.getByRole("button", { name: "Export", exact: true }).click();
  await page.getByText("Score as PDF").click();
  const status = page.getByRole("dialog", { name: "Your export" }).getByRole("status");
  // The message is polled for, as the export fails some time after the click.
  await expect.poll(() => status.textContent()).toBe("Operation failed. No active score to export");
  expect(await elements()).toBe(before);
});
