/** The editor page as users get it, with the subsystems' exports in reach of page tests. */
import * as editing from "../app/editor/editing/index";
import * as exporting from "../app/editor/export/index";
import * as grids from "../app/editor/grids/index";
import * as importing from "../app/editor/import/index";
import * as lesson from "../app/editor/lesson/index";
import * as library from "../app/editor/library/index";
import { measured, measuredScopes, recordCalls } from "../app/editor/measured";
import * as performance from "../app/editor/performance/index";
import * as platform from "../app/editor/platform/index";
import * as score from "../app/editor/score/index";
import * as shell from "../app/editor/shell/index";
import * as sound from "../app/editor/sound/index";
import { startEditorPage } from "../app/editor/start";
import * as startup from "../app/editor/startup/index";
import { pianoRoll } from "../app/editor/state/piano-roll";

/**
 * Page tests reach these by name, as in window.modules.sound, so renaming an entry here breaks
 * them.
 */
const modules = {
  editing,
  exporting,
  grids,
  importing,
  lesson,
  library,
  measured,
  measuredScopes,
  performance,
  pianoRoll,
  platform,
  recordCalls,
  score,
  shell,
  sound,
  startup,
};
/**
 * Derived from the object, so a new entry gets its type in the page tests without a second list.
 */
type Modules = typeof modules;

declare global {
  interface Window {
    modules: Modules;
  }
}

// Stands before the start, so that the modules can be reached while the editor is still starting,
// and even if its start throws.
window.modules = modules;
startEditorPage();
