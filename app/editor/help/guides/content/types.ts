/** What the guides say beside the prose of their pages, and how a language hands in its translations. */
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
