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
    const staff = staves.filter((_, index) => staffIndices.includes(index));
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

/** Lines of music that are enough to tell the size of the words. */
const FULLEST_LINES = 3;

/**
 * How large the words are in a tune that is drawn piece by piece: its fullest lines decide for all. `draw` engraves
 * them together.
 */
export function measureWordSize(
  lines: readonly ParsedLine[],
  draw: (fullest: readonly MusicLine[]) => ParsedTune | undefined,
): number {
  const fullest = lines
    .flatMap((line) => (isMusicLine(line) ? { line, length: lengthOfWords(line) } : []))
    .filter(({ line, length }) => length > 0 && sum(line.staff.map(scoreStaffCost)) <= SCORE_PAGE_BUDGET)
    .sort((one, other) => other.length - one.length)
    .slice(0, FULLEST_LINES)
    .map(({ line }) => line);
  const drawn = fullest.length > 0 ? draw(fullest) : undefined;
  return drawn?.engraver?.staffgroups?.[0]?.wordSize ?? 1;
}

/** In characters; a note without a syllable takes the room of one. */
function lengthOfWords({ staff }: MusicLine): number {
  const lengths = staff.flatMap(({ voices }) =>
    voices.map((voice) => {
      const notes = voice.filter(isNote);
      if (!notes.some(({ lyric }) => lyric)) return 0;
      return sum(
        notes.map(({ lyric = [] }) => 1 + Math.max(1, ...lyric.map(({ syllable }) => syllable.length))),
      );
    }),
  );
  return Math.max(0, ...lengths);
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
