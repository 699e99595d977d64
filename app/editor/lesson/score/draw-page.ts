/** Draws one page of the score and notes where its music stands. */
import type { DrawnElement } from "../../notation/drawn-tune";
import { isMusicLine, isNote, type MusicLine, type NoteElement } from "../../notation/elements";
import { RAVIX } from "../../notation/page/ravix";
import type { ParsedTune, TunePage } from "../../notation/tune-record";
import { LessonScoreSupport } from "../page/globals";
import { bindAuditionTarget } from "../player/audition-targets";
import { part } from "../player/page";
import { lesson } from "../player/state";
import type { ScoreKey } from "../types";
import { drawTeacherAnnotations } from "./marks";
import { type DrawnPage, type LessonPage, type NotePlace, score } from "./score-state";

const LAYOUT = {
  staffwidth: 740,
  partLongLines: true,
  scale: 1,
  add_classes: true,
  paddingtop: 8,
  paddingbottom: 8,
  paddingleft: 12,
  paddingright: 12,
};
/** Laid out, so that it can be measured, but not seen. */
const HIDDEN = "position: absolute; inset-block-start: 0; left: 0; visibility: hidden; pointer-events: none";
const STAFF_MARGIN = 8;

/** A text with a thousand bars in one line would hold up the page for minutes. */
export function isTooDense({ line }: LessonPage): boolean {
  // The costs of all staffs are added up and held against the limit for a single one.
  // `renderScorePage` doesn't ask this itself, so its callers have to do so first.
  const { scoreStaffCost, SCORE_SINGLE_STAFF_LIMIT } = LessonScoreSupport;
  return line.staff.reduce((sum, staff) => sum + scoreStaffCost(staff), 0) > SCORE_SINGLE_STAFF_LIMIT;
}

/** Throws when the page can't be drawn. */
export function renderScorePage(number: number): DrawnPage {
  // A page is drawn once and then reused until it is taken out of `score.drawn`.
  const known = score.drawn.get(number);
  if (known) return known;
  const page = score.pages[number];
  if (!page || !score.tune) throw new Error("Score page unavailable");
  const started = performance.now();
  const host = document.createElement("section");
  host.className = "score-line";
  host.dataset.scorePage = String(number);
  // The host has to be in the document while it is measured, as detached elements have empty
  // rectangles.
  host.style.cssText = HIDDEN;
  part("score").append(host);
  try {
    // The order matters. `measure` fills `score.places`, from which the teacher's marks take their
    // position, and only when those marks are drawn can `withRoomForMarks` see how far they reach.
    // Marks placed by percentage refer to the height before that room is added.
    const drawn = draw(page, score.tune, host);
    measure(drawn);
    drawTeacherAnnotations(drawn.page, drawn.tune, page.keys);
    const complete = withRoomForMarks(drawn.page);
    // Stored only when every step has succeeded, so a page that threw is tried again at the next
    // call.
    score.drawn.set(number, complete);
    return complete;
  } finally {
    // Runs after success too: the finished host is handed back detached and without its hiding
    // style. Until the caller mounts it, `shownPage` doesn't count it as shown.
    host.remove();
    host.removeAttribute("style");
    score.renders += 1;
    score.renderMs += performance.now() - started;
  }
}

interface Drawing {
  /**
   * `tune` is what the renderer gave back for this one line. `measure` needs it for its
   * `engraver`, which leads from the notes to their drawn elements.
   */
  readonly page: DrawnPage;
  readonly tune: ParsedTune;
}

function draw({ number, line }: LessonPage, tune: ParsedTune, host: HTMLElement): Drawing {
  const { measureWordSize } = LessonScoreSupport;
  const [isFirst, isLast] = [number === 0, number === score.pages.length - 1];
  // Measured over all pages but only once, so every line gets the same size of words;
  // `buildScorePages` resets it when other voices are cut. The measuring engraves into this same
  // host, so it has to come before the page itself is drawn.
  score.wordSize ??= measureWordSize(
    score.pages.map((page) => page.line),
    (line) => engrave(host, tune, [line], { isFirst: false, isLast: false }),
  );
  const drawn = engrave(host, tune, [line], { isFirst, isLast, wordSize: score.wordSize });
  const svg = host.querySelector("svg");
  if (!drawn || !svg) throw new Error("Score page unavailable");
  const [width, height] = [Number(svg.getAttribute("width")), Number(svg.getAttribute("height"))];
  svg.dataset.scorePage = String(number);
  return { page: { number, host, svg, top: 0, width, height }, tune: drawn };
}

function engrave(
  host: HTMLElement,
  tune: ParsedTune,
  lines: readonly MusicLine[],
  page: TunePage,
): ParsedTune | undefined {
  // The fields below are replaced on the copy, not changed in place, so the tune that all pages
  // share keeps its own header and formatting.
  const copy = LessonScoreSupport.copyScorePage(tune, { lines });
  // Of the header's texts only the tempo belongs to the music.
  const { tempo } = copy.metaText;
  copy.metaText = tempo ? { tempo } : {};
  copy.metaTextInfo = {};
  // The text's own staff width is taken out and its scale set to 1, which leaves the width to
  // `LAYOUT`.
  const { staffwidth: _staffwidth, ...formatting } = copy.formatting;
  copy.formatting = { ...formatting, scale: 1 };
  copy.page = page;
  return RAVIX.renderParsedForVelmora(host, copy, { ...LAYOUT }, lesson.data.abc)[0];
}

/** All is read before anything is written: else the page would be laid out anew for each note. */
function measure({ page, tune }: Drawing): void {
  const { collectDrawnScoreNoteHeads, collectDrawnScoreStaffs, findDrawnScoreStaff, headGlyphs } =
    LessonScoreSupport;
  const { svg, number, width } = page;
  const frame = svg.getBoundingClientRect();
  // Turns pixels of the window into units of the picture. If a picture 800 units wide fills 400
  // pixels, the scale is 2, and a head 100 pixels from the left edge gets x = 200. The same factor
  // serves for heights.
  const scale = width / frame.width;
  const staffs = collectDrawnScoreStaffs(svg);
  const heads: [note: NoteElement, heads: SVGGraphicsElement[]][] = [];
  for (const { voices } of tune.engraver?.staffgroups ?? []) {
    for (const { children, staff } of voices) {
      const drawnStaff = staff && findDrawnScoreStaff(staff, staffs)?.getBoundingClientRect();
      for (const child of children) {
        const { abcelem } = child;
        const group = child.elemset?.find(isDrawnNote);
        if (!group || abcelem.el_type !== "note" || !isNote(abcelem)) continue;
        // Built in the same form as in `keysOf`, so that a key found through `pageAt` also finds
        // its place here.
        const key: ScoreKey = `${abcelem.startChar}:${abcelem.endChar}`;
        // The bars of a long rest have one key, and the first of them its place.
        if (score.places.get(key)?.page === number) continue;
        const box = boxOf(ownHeads(child, group));
        const marked = boxOf(headGlyphs(group));
        // Without a drawn staff the note's own heads give the upper and lower edge.
        const { top, bottom } = drawnStaff ?? box;
        score.places.set(key, {
          page: number,
          x: ((box.left + box.right) / 2 - frame.left) * scale,
          marks: {
            x: ((marked.left + marked.right) / 2 - frame.left) * scale,
            y: ((marked.top + marked.bottom) / 2 - frame.top) * scale,
          },
          top: (top - frame.top) * scale - STAFF_MARGIN,
          bottom: (bottom - frame.top) * scale + STAFF_MARGIN,
        } satisfies NotePlace);
        // Only collected here; the targets are bound in a second pass, after the last rectangle
        // has been read.
        heads.push([abcelem, collectDrawnScoreNoteHeads(group)]);
      }
    }
  }
  for (const [note, drawn] of heads) bindHeads(note, drawn);
}

/** They may stand far above and below their line. Only a highlight may reach into the next one. */
function withRoomForMarks(page: DrawnPage): DrawnPage {
  const { svg, width, height } = page;
  const frame = svg.getBoundingClientRect();
  const scale = width / frame.width;
  const marks = [...svg.querySelectorAll<SVGGraphicsElement>("[data-velmora=annotations] > :not(rect)")];
  // Without marks the box is infinite the wrong way round: its top is Infinity and its bottom
  // -Infinity, so `top` stays 0 and `bottom` stays `height`.
  const box = boxOf(marks);
  const top = Math.min(0, (box.top - frame.top) * scale);
  const bottom = Math.max(height, (box.bottom - frame.top) * scale);
  // A mark that reaches 30 units above a picture of height 120 gives top = -30 and a height of
  // 150. Places that were measured earlier stay valid, because the origin doesn't move; whoever
  // turns them into distances from the upper edge has to subtract `top`.
  svg.setAttribute("viewBox", `0 ${top} ${width} ${bottom - top}`);
  return { ...page, top, height: bottom - top };
}

const isDrawnNote = (node: unknown): node is SVGGraphicsElement =>
  node instanceof SVGGraphicsElement && node.matches(".ravix-note, .ravix-rest");

/** Those of its grace notes stand beside it. */
function ownHeads({ abcelem }: DrawnElement, group: SVGGraphicsElement): SVGGraphicsElement[] {
  const heads = abcelem.el_type === "note" && isNote(abcelem) ? (abcelem.abselem?.heads ?? []) : [];
  const drawn = heads.map(({ graphelem }) => graphelem).filter((node) => node instanceof SVGGraphicsElement);
  // The whole group stands in when no head is known, so `boxOf` never gets an empty list from
  // here.
  return drawn.length > 0 ? drawn : [group];
}

/**
 * The smallest rectangle around all nodes, in pixels of the window. An empty list gives infinite
 * edges, which a caller has to expect.
 */
function boxOf(nodes: readonly Element[]) {
  const boxes = nodes.map((node) => node.getBoundingClientRect());
  return {
    left: Math.min(...boxes.map(({ left }) => left)),
    right: Math.max(...boxes.map(({ right }) => right)),
    top: Math.min(...boxes.map(({ top }) => top)),
    bottom: Math.max(...boxes.map(({ bottom }) => bottom)),
  };
}

/** Heads and pitches both rise. Where their numbers differ, nobody can tell which is which. */
function bindHeads({ startChar, endChar }: NoteElement, heads: readonly SVGGraphicsElement[]): void {
  const notes = lesson.written.notesAt.get(`${startChar}:${endChar}`) ?? [];
  // Notes of equal pitch become one entry, and the last of them is kept. Pitches 60, 64 and 64
  // therefore fit two heads; with three heads the numbers differ and none is bound.
  const byPitch = new Map(notes.map((note) => [note.midi, note]));
  const rising = [...byPitch.values()].sort((one, other) => one.midi - other.midi);
  if (rising.length !== heads.length) return;
  for (const [place, head] of heads.entries()) {
    const note = rising[place];
    if (note) bindAuditionTarget(head, note);
  }
}

/** The tune of the lesson's text, ready to be cut into pages. */
export function parseLessonTune(): ParsedTune | undefined {
  const { abc, notation } = lesson.data;
  const tune = RAVIX.parseOnly(abc)[notation?.tuneIndex ?? 0];
  // A text without a line of music counts as having no tune, and `undefined` is returned.
  return tune?.lines.some(isMusicLine) ? LessonScoreSupport.normalizeWrittenChordTies(tune) : undefined;
}
