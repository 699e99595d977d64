/** Cuts the score into lines with the voices that the student wants to see. */
import { isMusicLine, isNote, type MusicLine, type StaffRecord, type Voice } from "../../notation/elements";
import { connectLines } from "../../notation/line-wrap/connect-lines";
import { shareBars } from "../../notation/line-wrap/share-bars";
import type { ParsedTune } from "../../notation/tune-record";
import type { ScoreKey } from "../types";
import type { LessonPage } from "./score-state";

/** `isShown` tells by the key of a note or rest whether its voice is wanted. */
export function cutPages({ lines }: ParsedTune, isShown: (key: ScoreKey) => boolean): LessonPage[] {
  const pages: LessonPage[] = [];
  for (const line of connectLines(shareBars(lines))) {
    if (!isMusicLine(line)) continue;
    const staff = line.staff.flatMap((record) => staffWith(record, isShown) ?? []);
    // A line without a wanted voice gets no page. Numbers come from `pages.length`, so they have
    // no gaps and a page's number is also its place in the list, by which `score.pages[number]` is
    // read.
    if (staff.length === 0) continue;
    const keys = staff.flatMap(({ voices }) => voices.flatMap(keysOf));
    pages.push({ number: pages.length, line: { ...line, staff } satisfies MusicLine, keys });
  }
  return pages;
}

function staffWith(
  { brace: _brace, bracket: _bracket, ...staff }: StaffRecord,
  isShown: (key: ScoreKey) => boolean,
): StaffRecord | undefined {
  // One wanted note or rest keeps the whole voice; a voice with no keys at all is dropped. Three
  // voices with only the middle one unwanted give [true, false, true].
  const kept = staff.voices.map((voice) => keysOf(voice).some(isShown));
  if (!kept.includes(true)) return undefined;
  return withVoices(staff, kept);
}

/**
 * Titles and starts belong to voices by place, so one mask cuts them all: [true, false, true]
 * turns the titles A, B, C into A, C. The `next` records go through the same mask, however long
 * their chain is.
 */
function withVoices({ next, ...staff }: StaffRecord, kept: readonly boolean[]): StaffRecord {
  const keep = <Item>(items: readonly Item[]) => items.filter((_, place) => kept[place]);
  const { title, abbrevTitle, start, voices } = staff;
  return {
    ...staff,
    voices: keep(voices),
    ...(title && { title: keep(title) }),
    ...(abbrevTitle && { abbrevTitle: keep(abbrevTitle) }),
    ...(start && { start: keep(start) }),
    ...(next && { next: withVoices(next, kept) }),
  };
}

const keysOf = (voice: Voice): ScoreKey[] =>
  voice.flatMap((element) =>
    isNote(element) && element.startChar !== undefined ? `${element.startChar}:${element.endChar}` : [],
  );
