/** Turns the static page into the working editor. */
import { createCodeEditor } from "./code-editor";

export function startEditorPage(): void {
  const textArea = document.getElementById("editor-raw");
  if (!(textArea instanceof HTMLTextAreaElement))
    throw new Error("The page has no text area for the ABC text");
  createCodeEditor(textArea, console.error);
}
