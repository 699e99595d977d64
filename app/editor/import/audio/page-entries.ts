/** Where the page offers the import of recordings, and whom it thanks for it. */
import { labelNode, text } from "../../export";
import { closeAllDropdowns, contribute, el } from "../../platform";
import { openAudio } from "./job";

/** Public page of the model behind the service; until there is one to name, its licence stands alone. */
const MODEL = "SheetSage2 · CC BY-NC 4.0";
const PAPER =
  "D. J. Hermes: “Measurement of pitch by subharmonic summation”, Journal of the Acoustical Society of America 83 (1988), 257–264";

export function contributeAudioEntries(): void {
  contribute({ place: "dd-import", id: "audio", build: menuEntry });
  contribute({ place: "help", id: "m15-audio-credits", build: credits });
}

function menuEntry(): HTMLElement {
  const entry = labelNode("button", "audio", {
    type: "button",
    id: "m15-import-audio",
    class: "dd-item",
    translate: "no",
    title: text("audio"),
    "data-m15-title": "audio",
  });
  entry.addEventListener("click", () => {
    closeAllDropdowns();
    openAudio();
  });
  return entry;
}

function credits(): HTMLElement {
  const section = el("section", { id: "m15-audio-credits" });
  section.append(
    el("h3", {}, "Audio import — M15"),
    el(
      "p",
      {},
      "Velmora hears single melodies with code of its own, after the SHS method of finding pitches.",
    ),
    el("p", { translate: "no" }, PAPER),
    el(
      "p",
      {},
      "SheetSage2 is used through its official interface, in a separate local service. Its model is not included.",
    ),
    el("p", { translate: "no" }, MODEL),
  );
  return section;
}
