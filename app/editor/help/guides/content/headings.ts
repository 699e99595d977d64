/** What the guides say beside the prose of their pages. */
import { inEveryLanguage } from "../../../languages/languages";
import { inAllLanguages } from "../../../languages/translate";

/** Both lines of the user guide's heading, and the label of the links to the installer. */
export const hero = inAllLanguages([
  "From the first note",
  "to the finished piece.",
  "Windows 64-bit · Installer ↓",
]);

const headings = inAllLanguages({
  /** Names the picker of the chapter's language. */
  language: "Lesson chapter language",
  /** Headings of the chapters about lessons and about their options. */
  title: "HTML Lesson: learn from the score",
  startup: "Launch with the right options",
});

/** Below the pictures of lessons. */
const captions = inAllLanguages({
  focus: "Score · two lines at a time",
  recorder: "Recorder · Baroque C · Piano",
  tab: "Tablature · Guitar",
  drums: "Percussion",
  console: "Startup console",
  status: "Playback status",
});

export const lessonChapters = inEveryLanguage((code) => ({ ...headings[code], captions: captions[code] }));
