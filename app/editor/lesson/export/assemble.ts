/** Puts the file of a lesson together. */
import { safeJson } from "../payload";
import type { LessonEnvelope } from "../types";

export interface LessonParts {
  /** The player's page, with the marker where its scripts go. */
  template: string;
  /** Remote control: the first script looks for its token, the second connects. As they stand. */
  bootstrap: string;
  bridge: string;
  /** In the order in which they run. */
  scripts: readonly string[];
  lesson: LessonEnvelope;
}

const MARKER = "<!--LESSON_SCRIPTS-->";

const script = (text: string, attributes = "") => `<script${attributes}>${text}</script>`;

export function assembleLesson({ template, bootstrap, bridge, scripts, lesson }: LessonParts): string {
  if (!template.includes(MARKER)) throw new Error("This page was built without the lesson player.");
  const pieces = [
    script(bootstrap),
    script(safeJson(lesson), ' id="lesson-data" type="application/json"'),
    script(bridge),
    ...scripts.map((text) => script(text.replace(/<\/(?=script)/gi, "<\\/"))),
  ];
  // A text in place of the function would have its "$&" filled in.
  return template.replace(MARKER, () => pieces.join("\n"));
}
