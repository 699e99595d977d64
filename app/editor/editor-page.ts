/** The script of the editor page. */
import { startEditorPage } from "./shell/start";

startEditorPage();
