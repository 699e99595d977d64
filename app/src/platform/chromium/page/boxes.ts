/** Questions over the page, and the system's dialog for choosing a file. */
import { attachOverlay, button, overlay } from "./overlay";

/** Gives the button that was pressed; Escape means the first. */
export function ask(text: string, buttons: readonly string[]): Promise<string> {
  return new Promise((resolve) => {
    // showModal throws for a dialog outside the document, so the overlay has to be attached first.
    attachOverlay();
    const box = document.createElement("dialog");
    const message = document.createElement("p");
    message.textContent = text;
    const footer = document.createElement("footer");
    footer.append(...buttons.map((label) => button(label, () => box.close(label))));
    box.append(message, footer);
    box.addEventListener("close", () => {
      box.remove();
      // A button closes the box with its label as the return value, while Escape sets none. With
      // "Cancel" and "Delete", Escape therefore gives "Cancel", so callers put the harmless choice
      // first.
      resolve(box.returnValue || (buttons[0] ?? ""));
    });
    overlay.append(box);
    box.showModal();
  });
}

export function chooseFile(extensions: readonly string[]): Promise<File | undefined> {
  return new Promise((resolve) => {
    attachOverlay();
    const input = document.createElement("input");
    input.type = "file";
    // The extensions come without dots: "mid" and "wav" become ".mid,.wav".
    input.accept = extensions.map((extension) => `.${extension}`).join();
    input.hidden = true;
    // Runs for a choice and for a cancelled dialog alike, so the promise settles either way; after
    // cancelling there is no file and it gives undefined.
    const end = () => {
      input.remove();
      resolve(input.files?.[0]);
    };
    input.addEventListener("change", end);
    input.addEventListener("cancel", end);
    overlay.append(input);
    input.click();
  });
}
