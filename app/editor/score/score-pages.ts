/** Parts a long tune into pages, so that engraving never keeps the musician waiting. */
import { isMusicLine, isNote, type MusicLine, type ParsedLine, type StaffRecord } from "../notation/elements";
import { connectLines } from "../notation/line-wrap/connect-lines";
import { shareBars } from "../notation/line-wrap/share-bars";
import type { ParsedTune } from "../notation/tune-record";

/** Up to this cost a tune is engraved whole. */
const SCORE_PAGING_THRESHOLD = 1800;
/** The most that whole lines may cost together; a costlier line is split between its staves. */
const SCORE_PAGE_BUDGET = 900;
/** A page above this isn't engraved at all. */
export const SCORE_SINGLE_STAFF_LIMIT = 4500;

export interface ScorePage {
  /** In source order; a line of a split page holds only that page's staves. */
  readonly lines: readonly ParsedLine[];
  readonly cost: number;
  /** Places of the staves in the full line; only for a page cut out of one line. */
  readonly staffIndices?: readonly number[];
}

/** Of one staff: each note, chord or rest, and its pitches and grace notes. */
export function scoreStaffCost(staff: StaffRecord): number {
  let cost = 0;
  for (const voice of staff.voices) {
    for (const element of voice) {
      if (isNote(element)) cost += 1 + (element.pitches?.length ?? 0) + (element.gracenotes?.length ?? 0);
    }
  }
  return cost;
}

interface GrowingPage extends ScorePage {
  lines: ParsedLine[];
  cost: number;
}

/** No pages for a tune that can be engraved whole. */
export function buildScorePages(lines: readonly ParsedLine[]): ScorePage[] {
  const costs = lines.map((line) => (isMusicLine(line) ? sum(line.staff.map(scoreStaffCost)) : 0));
  if (sum(costs) <= SCORE_PAGING_THRESHOLD) return [];

  const names = lines.find(isMusicLine)?.staff.map(({ title }) => title) ?? [];
  const pages: GrowingPage[] = [];
  /** Headings go with the music behind them. */
  let texts: ParsedLine[] = [];
  for (const [index, line] of connectLines(shareBars(lines)).entries()) {
    if (!isMusicLine(line)) {
      texts.push(line);
      continue;
    }
    const cost = costs[index] ?? 0;
    const open = pages.at(-1);
    if (cost > SCORE_PAGE_BUDGET) pages.push(...splitLine(line, texts, names));
    else if (open && !open.staffIndices && open.cost + cost <= SCORE_PAGE_BUDGET) {
      open.lines.push(...texts, line);
      open.cost += cost;
    } else pages.push({ lines: [...texts, line], cost });
    texts = [];
  }
  pages.at(-1)?.lines.push(...texts);
  return pages;
}

/** One page for each group of neighbouring staves, with their names. The texts stand over the first. */
function splitLine(
  line: MusicLine,
  texts: readonly ParsedLine[],
  names: readonly StaffRecord["title"][],
): GrowingPage[] {
  const staves = line.staff.map((staff, index) => ({ ...staff, title: staff.title ?? names[index] }));
  const pages: GrowingPage[] = [];
  let staffIndices: number[] = [];
  let cost = 0;
  const closeGroup = () => {
    const staff = staves.filter((_, index) => staffIndices.includes(index)).map(withGroupMarks);
    pages.push({ lines: [...(pages.length === 0 ? texts : []), { ...line, staff }], cost, staffIndices });
    staffIndices = [];
    cost = 0;
  };
  for (const [index, staff] of staves.entries()) {
    const staffCost = scoreStaffCost(staff);
    if (cost > 0 && cost + staffCost > SCORE_PAGE_BUDGET) closeGroup();
    staffIndices.push(index);
    cost += staffCost;
  }
  closeGroup();
  return pages;
}

/** A brace or bracket holds the staves of its group that are on the page, if there are several. */
function withGroupMarks(staff: StaffRecord, index: number, { length }: readonly StaffRecord[]): StaffRecord {
  const markOf = (mark: StaffRecord["brace"]) => {
    const isFirst = mark === "start" || index === 0;
    const isLast = mark === "end" || index === length - 1;
    if (!mark || (isFirst && isLast)) return undefined;
    return isFirst ? "start" : isLast ? "end" : "continue";
  };
  return { ...staff, brace: markOf(staff.brace), bracket: markOf(staff.bracket) };
}

/** Lines of music that are enough to tell the size of the words. */
const FULLEST_LINES = 3;

/**
 * How large the words are in a tune that is drawn piece by piece. Lines that are too long for the page are parted, and
 * most of their pieces have room: the fullest of the others decide for all. `layOut` takes one line by itself.
 */
export function measureWordSize(
  lines: readonly ParsedLine[],
  layOut: (line: MusicLine) => ParsedTune | undefined,
): number {
  const sung = lines
    .flatMap((line) => (isMusicLine(line) ? { line, room: roomOfWords(line) } : []))
    .filter(({ line, room }) => room > 0 && sum(line.staff.map(scoreStaffCost)) <= SCORE_PAGE_BUDGET)
    .sort((one, other) => other.room - one.room);
  const sizes: number[] = [];
  const measure = ({ line }: { line: MusicLine }) => {
    const systems = layOut(line)?.engraver?.staffgroups ?? [];
    sizes.push(systems[0]?.wordSize ?? 1);
    return { isParted: systems.length > 1 };
  };
  let [first, end] = [0, sung.length];
  while (first < end) {
    // In most tunes all lines fit.
    const middle = first === 0 ? 0 : (first + end) >> 1;
    const candidate = sung[middle];
    if (candidate && measure(candidate).isParted) first = middle + 1;
    else end = middle;
  }
  // The search has ended with the first one that fits.
  for (const candidate of sung.slice(first + 1, first + FULLEST_LINES)) measure(candidate);
  return Math.min(1, ...sizes);
}

/** Pixels that a letter takes on average, the gap between two syllables, and an eighth note on a full line. */
const [LETTER, GAP, EIGHTH] = [8, 5, 15];

/** About how many pixels the voice with the most words needs; 0 without words. */
function roomOfWords({ staff }: MusicLine): number {
  const rooms = staff.flatMap(({ voices }) =>
    voices.map((voice) => {
      const notes = voice.filter(isNote);
      if (!notes.some(({ lyric }) => lyric)) return 0;
      return sum(
        notes.map(({ duration, lyric = [] }) => {
          const letters = Math.max(0, ...lyric.map(({ syllable }) => syllable.length));
          return Math.max(EIGHTH * Math.sqrt(8 * duration), GAP + LETTER * letters);
        }),
      );
    }),
  );
  return Math.max(0, ...rooms);
}

const sum = (values: readonly number[]) => values.reduce((total, value) => total + value, 0);

/** A tune of its own with the page's lines. Engraving it leaves the model's tune as it is. */
export function copyScorePage(tune: ParsedTune, page: Pick<ScorePage, "lines">): ParsedTune {
  const { engraver: _engraver, noteTimings: _timings, ...kept } = tune;
  // The tune's queries are functions, which can't be cloned; they work on whatever tune holds them.
  const data = Object.entries({ ...kept, lines: page.lines }).filter(
    ([, value]) => typeof value !== "function",
  );
  return { ...kept, ...structuredClone(Object.fromEntries(data)) };
}
