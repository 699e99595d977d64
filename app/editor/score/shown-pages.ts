/** The pages of the tune that is shown, and which of them is in view. */
import { measured } from "../measured";
import type { MusicModel } from "../model/model-types";
import { isMusicLine, isNote, type MusicLine } from "../notation/elements";
import { buildScorePages, type ScorePage } from "./score-pages";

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
  /** Page turn that score follow has asked for. */
  timer: ReturnType<typeof setTimeout> | undefined;
}

const unpaged = (): ScorePaging => ({
  model: undefined,
  pages: [],
  index: 0,
  byRange: new Map(),
  byStart: new Map(),
  timer: undefined,
});

export const scorePagingState = unpaged();

/** There is no score whose pages could be turned. */
export function dropScorePages(): void {
  clearTimeout(scorePagingState.timer);
  Object.assign(scorePagingState, unpaged());
}

/** First character of a note whose page the next model shows. */
let noteInView: number | undefined;

export const prepareScorePages = measured("score", "prepareScorePages", (model: MusicModel): ScorePaging => {
  if (scorePagingState.model === model) return scorePagingState;
  dropScorePages();
  const pages = buildScorePages(model.ast?.lines ?? []);
  const { byRange, byStart } = indexPages(pages);
  const index = noteInView === undefined ? 0 : (byStart.get(noteInView) ?? 0);
  return Object.assign(scorePagingState, { model, pages, index, byRange, byStart });
});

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

/** Runs an edit after which the page of the note that begins at `start` in the new text stays in view. */
export function keepNoteInView<Result>(start: number, edit: () => Result): Result {
  noteInView = start;
  try {
    return edit();
  } finally {
    noteInView = undefined;
  }
}
