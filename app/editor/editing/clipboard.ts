/** Copies the ABC text. */
import { el, log, logDetails } from "../platform";
import { documentState } from "../state/document";

/** The text is selected afterwards, so that the user can copy it by hand where the browser refuses. */
export async function selectAllAndCopy(): Promise<void> {
  const { editor } = documentState;
  if (!editor) return;
  const text = editor.getValue();
  const copied = (await writeToClipboard(text)) || copyByCommand(text);
  editor.selectAll();
  editor.focus();
  if (copied) logDetails("📋 ABC selected and copied to clipboard", "ok");
  else log("Copy failed. The ABC text is selected; press Ctrl+C to copy it.", "err");
}

/** There is no clipboard outside of secure pages, and the user may have forbidden it. */
async function writeToClipboard(text: string): Promise<boolean> {
  try {
    await navigator.clipboard.writeText(text);
    return true;
  } catch {
    return false;
  }
}

function copyByCommand(text: string): boolean {
  const area = el("textarea", { style: "position: fixed; left: -9999px" });
  area.value = text;
  document.body.append(area);
  area.select();
  try {
    return document.execCommand("copy");
  } catch {
    return false;
  } finally {
    area.remove();
  }
}
