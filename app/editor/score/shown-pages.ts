/** The pages of the tune that is shown, and which of them is in view. */
import { measured } from "../measured";
import type { MusicModel } from "../model/model-types";
import { isMusicLine, isNote, type MusicLine } from "../notation/elements";
import type { SourceChange, TunesNumbered } from "../platform";
import { documentState, type OpenDocument } from "../state/document";
import { buildScorePages, type ScorePage } from "./score-pages";
import { narrowed } from "./text-changes";

interface ScorePaging {
  /** Redrawing the same model keeps the page. */
  model: MusicModel | undefined;
  /** Empty while the score isn't paged. */
  pages: readonly ScorePage[];
  index: number;
  /** "start:end" of each written note or rest → its page. */
  byRange: ReadonlyMap<string, number>;
  /** The same by its first character alone. */
  byStart: ReadonlyMap<number, number>;
  /** First character of the edited note that a page has opened for, until it is in view. */
  edited: number | undefined;
  /** Page turn that score follow has asked for. */
  timer: ReturnType<typeof setTimeout> | undefined;
}

const unpaged = (): ScorePaging => ({
  model: undefined,
  pages: [],
  index: 0,
  byRange: new Map(),
  byStart: new Map(),
  edited: undefined,
  timer: undefined,
});

export const scorePagingState = unpaged();

/** There is no score whose pages could be turned. */
export function dropScorePages(): void {
  clearTimeout(scorePagingState.timer);
  Object.assign(scorePagingState, unpaged());
}

/** First character that was changed last, until pages open there. */
let placeChanged: number | undefined;

export function followChangedPlace({ changes }: SourceChange): void {
  // The changes come from the end of the text to its start.
  placeChanged = changes.map(narrowed).at(-1)?.from ?? placeChanged;
}

/** Whose pages were made last. */
let opened: { document: OpenDocument; tuneIndex: number | undefined } | undefined;

export function followOpenedTune({ numberOf }: TunesNumbered): void {
  const { tuneIndex } = opened ?? {};
  if (opened && tuneIndex !== undefined) opened = { ...opened, tuneIndex: numberOf(tuneIndex) };
}

/** Another tune opens with its first page. */
export const prepareScorePages = measured("score", "prepareScorePages", (model: MusicModel): ScorePaging => {
  if (scorePagingState.model === model) return scorePagingState;
  const { index: indexBefore } = scorePagingState;
  dropScorePages();
  const pages = buildScorePages(model.ast?.lines ?? []);
  const { byRange, byStart } = indexPages(pages);
  const { openDocument: document } = documentState;
  const isSameTune = opened?.document === document && opened.tuneIndex === model.index;
  opened = { document, tuneIndex: model.index };
  const edited = isSameTune ? lastStart(byStart.keys(), placeChanged) : undefined;
  const indexKept = isSameTune && placeChanged === undefined ? indexBefore : 0;
  const index = byStart.get(edited ?? -1) ?? indexKept;
  placeChanged = undefined;
  return Object.assign(scorePagingState, { model, pages, index, byRange, byStart, edited });
});

/** The last note in front of a place in the text. */
function lastStart(starts: Iterable<number>, place = -1): number | undefined {
  let last: number | undefined;
  for (const start of starts) if (start <= place && start > (last ?? -1)) last = start;
  return last;
}

function indexPages(pages: readonly ScorePage[]) {
  const byRange = new Map<string, number>();
  const byStart = new Map<number, number>();
  for (const [index, { lines }] of pages.entries()) {
    for (const element of lines.filter(isMusicLine).flatMap(elementsOf)) {
      if (!isNote(element) || element.startChar === undefined) continue;
      byRange.set(`${element.startChar}:${element.endChar}`, index);
      byStart.set(element.startChar, index);
    }
  }
  return { byRange, byStart };
}

const elementsOf = (line: MusicLine) => line.staff.flatMap((staff) => staff.voices.flat());
