/** What the guides say beside the prose of their pages, and how a language hands in its translations. */
import type { GuideText } from "./texts";

export interface LessonChapterTexts {
  /** Names the picker of the chapter's language. */
  readonly language: string;
  /** Headings of the chapters about lessons and about their options. */
  readonly title: string;
  readonly startup: string;
  /** Below the pictures of lessons. */
  readonly captions: Readonly<Record<LessonPicture, string>>;
}

export type LessonPicture = "focus" | "recorder" | "tab" | "drums" | "console" | "status";

/** Texts that the MCP guide finds by key: "0" names the page. */
export type KeyedTexts = { readonly meta?: Readonly<Record<string, string>> } & {
  readonly [key: `${number}`]: string;
};

/** One language. The page shows a text that is missing in English. */
export interface GuideTranslation {
  /** Both lines of the user guide's heading, and the label of the links to the installer. */
  readonly hero: readonly [first: string, second: string, installer: string];
  readonly lesson: LessonChapterTexts;
  readonly texts: Readonly<Partial<Record<GuideText, string>>>;
}

/** For a language that is finished: `satisfies CompleteTranslation` lets the compiler name what is missing. */
export interface CompleteTranslation extends GuideTranslation {
  readonly texts: Readonly<Record<GuideText, string>>;
}
