/** The editor page as users get it, with the subsystems' exports in reach of page tests. */
import * as model from "../app/editor/model/index";
import { recordCalls } from "../app/editor/performance/measured";
import * as score from "../app/editor/score/index";
import * as shell from "../app/editor/shell/index";
import { startEditorPage } from "../app/editor/shell/start";
import * as sound from "../app/editor/sound/index";

const modules = { model, recordCalls, score, shell, sound };
type Modules = typeof modules;

declare global {
  interface Window {
    modules: Modules;
  }
}

window.modules = modules;
startEditorPage();
