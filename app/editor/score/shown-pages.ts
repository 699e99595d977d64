/** The pages of the tune that is shown, and which of them is in view. */
import { measured } from "../measured";
import type { MusicModel } from "../model/model-types";
import { lastAtOrBefore } from "../model/tune-source";
import { isMusicLine, isNote } from "../notation/elements";
import type { SourceChange, TunesNumbered } from "../platform";
import { documentState, type OpenDocument } from "../state/document";
import { buildScorePages, type ScorePage } from "./score-pages";
import { narrowed } from "./text-changes";

export interface TunePages {
  /** Empty while the score isn't paged. */
  pages: readonly ScorePage[];
  /** "start:end" of each written note or rest → its page. */
  byRange: ReadonlyMap<string, number>;
  /** The same by its first character alone. */
  byStart: ReadonlyMap<number, number>;
}

interface ScorePaging extends TunePages {
  /** Redrawing the same model keeps the page. */
  model: MusicModel | undefined;
  index: number;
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

/** A part of the text, both ends included. */
interface Stretch {
  readonly start: number;
  readonly end: number;
}

/** What was changed last, in the order of the text, until pages open there. */
let changed: { readonly stretches: readonly Stretch[]; readonly isTyped: boolean } | undefined;

export function followChangedPlace({ changes, writer }: SourceChange): void {
  if (changes.length === 0) return;
  let shift = 0;
  const inOrder = changes.map(narrowed).toReversed();
  const stretches = inOrder.flatMap(({ from, removed, text }) => {
    const start = from + shift;
    shift += text.length - removed.length;
    return changedLines(start, removed, text);
  });
  changed = { stretches, isTyped: writer === "user" };
}

/** An edit of several voices comes as one change, with all the lines between. */
function changedLines(start: number, removed: string, text: string): Stretch[] {
  const [before, lines] = [removed.split("\n"), text.split("\n")];
  if (before.length !== lines.length) return [{ start, end: start + text.length }];
  let end = start - 1;
  return lines.flatMap((line, index) => {
    const lineStart = end + 1;
    end = lineStart + line.length;
    return line === before[index] ? [] : { start: lineStart, end };
  });
}

/** Whose pages were made last. */
let opened: { document: OpenDocument; tuneIndex: number | undefined } | undefined;

export function followOpenedTune({ numberOf }: TunesNumbered): void {
  const { tuneIndex } = opened ?? {};
  if (opened && tuneIndex !== undefined) opened = { ...opened, tuneIndex: numberOf(tuneIndex) };
}

/** Another tune opens with its first page. */
export const prepareScorePages = measured("score", "prepareScorePages", (model: MusicModel): ScorePaging => {
  const { openDocument: document } = documentState;
  const isSameDocument = opened?.document === document;
  if (scorePagingState.model === model && isSameDocument) return scorePagingState;
  const { index: shown } = scorePagingState;
  dropScorePages();
  const { notes, ...paging } = pagesOf(model);
  const isSameTune = isSameDocument && opened?.tuneIndex === model.index;
  opened = { document, tuneIndex: model.index };
  const edited = isSameTune ? editedNote(notes, shown) : undefined;
  const index = edited?.page ?? (isSameTune ? Math.min(shown, Math.max(0, paging.pages.length - 1)) : 0);
  changed = undefined;
  return Object.assign(scorePagingState, {
    ...paging,
    model,
    index,
    edited: edited?.start,
  });
});

/** Whatever is shown of the tune. */
export function pagesOf({ ast }: MusicModel): TunePages & { notes: readonly PlacedNote[] } {
  const pages = buildScorePages(ast?.lines ?? []);
  const notes = pages.flatMap(notesOf).sort((one, other) => one.start - other.start);
  return {
    pages,
    notes,
    byRange: new Map(notes.map(({ start, end, page }) => [`${start}:${end}`, page])),
    byStart: new Map(notes.map(({ start, page }) => [start, page])),
  };
}

interface PlacedNote extends Stretch {
  readonly page: number;
}

function notesOf({ lines }: ScorePage, page: number): PlacedNote[] {
  const elements = lines
    .filter(isMusicLine)
    .flatMap(({ staff }) => staff.flatMap(({ voices }) => voices.flat()));
  return elements.flatMap((element) => {
    if (!isNote(element) || element.startChar === undefined) return [];
    return { start: element.startChar, end: element.endChar ?? element.startChar, page };
  });
}

/** Of the notes that the last change touches one on the shown page, which so stays in view, else the first. */
function editedNote(notes: readonly PlacedNote[], shown: number): PlacedNote | undefined {
  const { stretches = [], isTyped } = changed ?? {};
  let touched = notes.filter(({ start, end }) => (lastAtOrBefore(stretches, end)?.end ?? -1) >= start);
  // What is typed between two notes belongs to either. The page itself also writes into the header.
  if (touched.length === 0 && isTyped) touched = notesAround(notes, stretches[0]?.start ?? 0);
  return touched.find(({ page }) => page === shown) ?? touched[0];
}

function notesAround(notes: readonly PlacedNote[], place: number): PlacedNote[] {
  const behind = notes.findIndex(({ start }) => start > place);
  return behind < 0 ? notes.slice(-1) : notes.slice(Math.max(0, behind - 1), behind + 1);
}
