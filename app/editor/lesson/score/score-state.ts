/** What of the score is cut, drawn and measured. */
import type { MusicLine } from "../../notation/elements";
import type { ParsedTune } from "../../notation/tune-record";
import type { ScoreKey } from "../types";

/** One line of music with the voices that are shown. */
export interface LessonPage {
  readonly number: number;
  readonly line: MusicLine;
  /** Of its notes and rests, in order. */
  readonly keys: readonly ScoreKey[];
}

/** Units of the picture. */
export interface DrawnPage {
  readonly number: number;
  readonly host: HTMLElement;
  readonly svg: SVGSVGElement;
  /** 0, or above it when marks stand there. */
  readonly top: number;
  readonly width: number;
  readonly height: number;
}

/** Where a note or rest stands on its page: the middle of its heads, and its staff with some room around it. */
export interface NotePlace {
  readonly page: number;
  readonly x: number;
  /** From where its marks keep their distance. */
  readonly marks: { readonly x: number; readonly y: number };
  readonly top: number;
  readonly bottom: number;
}

export const score = {
  tune: undefined as ParsedTune | undefined,
  pages: [] as readonly LessonPage[],
  pageAt: new Map<ScoreKey, number>(),
  /** The drawn pages around the current one, by number, and the places of their notes. */
  drawn: new Map<number, DrawnPage>(),
  places: new Map<ScoreKey, NotePlace>(),
  /** The upper one of those shown; -1 for none. */
  current: -1,
  /** That of the words on all pages, once one is drawn. */
  wordSize: undefined as number | undefined,
  /** The voices and the view that the pages were cut for. */
  selection: undefined as string | undefined,
  /** A line for each voice, and what they stood for when they were last placed. */
  cursors: new Map<number, SVGLineElement>(),
  cursorSignature: undefined as string | undefined,
  /** The staff on which the followed voice was last brought into the window. */
  followedStaff: undefined as string | undefined,
  /** Pages drawn so far, and the milliseconds that they took. */
  renders: 0,
  renderMs: 0,
};

/** The page's drawing, while it is shown. */
export function shownPage(number: number): DrawnPage | undefined {
  const page = score.drawn.get(number);
  return page?.host.isConnected ? page : undefined;
}
