/** The script of the editor page. */
import { startEditorPage } from "./start";

startEditorPage();
