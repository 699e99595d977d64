/** What the export of lessons says. */
import { addStageTexts } from "../../export";
import { defineMessages } from "../../platform";

// Keyed by the stage names that a job reports, such as "lessonScore" in build.
addStageTexts({
  lessonScore: "Preparing the lesson score",
  lessonAudio: "Embedding shared instrument samples",
  lessonFile: "Building the standalone HTML lesson",
});

// The first two repeat the Refusal texts of lesson-export.ts and record.ts word for word; change
// them together.
defineMessages([
  "The selected ABC tune contains no notes.",
  "Some notes cannot be located on the score. Please simplify unsupported notation before exporting a lesson.",
  "The selected instrument samples exceed 128 MiB. Choose a smaller sound bank.",
]);
