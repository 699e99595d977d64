/*
 * Holds the English wording for the guide's hero and lesson captions, with an empty texts map
 * because the page text is already English.
 */
import type { GuideTranslation } from "../types";

/**
 * Keys under captions match those in es, so rename them together.
 */
export const en: GuideTranslation = {
  hero: ["From the first note", "to the finished piece.", "Windows 64-bit · Installer ↓"],
  lesson: {
    language: "Lesson chapter language",
    title: "HTML Lesson: learn from the score",
    startup: "Launch with the right options",
    captions: {
      focus: "Score · two lines at a time",
      recorder: "Recorder · Baroque C · Piano",
      tab: "Tablature · Guitar",
      drums: "Percussion",
      console: "Startup console",
      status: "Playback status",
    },
  },
  // The pages themselves are in English.
  texts: {},
};
