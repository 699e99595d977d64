/** What the shell offers to code that is loaded before it. */
import type { Services } from "../platform";
import { runAnalysis } from "./panel-contents";
import { localizeTrackerNoteTooltips, localizeTrackerSummary } from "./tracker-texts";

export const shellServices: Services["shell"] = {
  runAnalysis,
  localizeTrackerSummary,
  localizeTrackerNoteTooltips,
};
