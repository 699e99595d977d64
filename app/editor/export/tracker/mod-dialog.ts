/** Where the export as a ProTracker module starts: its menu entries, its dialog, and its part of the help. */
import { contribute, el } from "../../platform";
import { ABCLoop, ABCR7 } from "../../sound";
import { exportEntry } from "./export-entry";
import { type FormatDialog, formatDialog } from "./format-dialog";
import { OWN_TEXTS, says, translateTrackerTexts } from "./live-text";
import { exportMOD, MOD_MODES, type ModMode, modExport, takesLoops } from "./mod-export";
import { modText } from "./texts/mod";

/**
 * Unset until the installation; opening before that stores the loop choice and shows nothing.
 */
let dialog: FormatDialog<ModMode> | undefined;

export function openModExport({ loop = false }: { loop?: boolean } = {}): void {
  modExport.loop = loop;
  // For a passage the mix is preselected, whatever mode was chosen last, and the filter lets
  // through just the modes that take loops.
  dialog?.open(loop ? "rendered" : modExport.mode, (mode) => !loop || takesLoops(mode));
}

/** Behind the A/B passage, whose menu entries its own joins. */
export function installModExport(): void {
  dialog = formatDialog<ModMode>({
    ids: {
      dialog: "m-r8-mod",
      title: "r8-mod-title",
      mode: "r8-mod-mode",
      help: "r104-mod-help",
      cancel: "r8-mod-cancel",
      create: "r8-mod-create",
    },
    techniques: { prefix: "r105-mod", hasChannels: false },
    modes: MOD_MODES,
    text: modText,
    content: [says("p", () => modText("spec"))],
    // The chosen mode is kept for the next opening. Whether a passage is meant comes from the
    // shared state, which the opening has set. The export runs on without being awaited here.
    create(mode, techniques) {
      modExport.mode = mode;
      void exportMOD(mode, modExport.loop, techniques);
    },
  });
  contribute({
    place: "dd-export",
    id: "mod",
    build: () =>
      exportEntry(
        () => modText("menu"),
        { id: "export-mod" },
        () => openModExport(),
      ),
  });
  contribute({
    place: "dd-export",
    id: "loop-mod",
    // Borrows the text of the MIDI entry in the current language and exchanges the format's name,
    // so no text of its own is needed.
    build: () =>
      exportEntry(
        () => ABCR7.text("exportLoopMidi").replaceAll("MIDI", "MOD"),
        { id: "export-loop-mod", "data-r7-loop-export": "mod" },
        () => openModExport({ loop: true }),
      ),
  });
  ABCLoop.refresh();
  contribute({ place: "help", id: "h-mod", build: helpSection });
  // The texts are found by their attribute when the language changes, so elements built later are
  // reached as well.
  document.addEventListener("velmora-language-change", translateTrackerTexts);
}

/**
 * The section keeps the page's translation away from its content; its heading and paragraphs
 * follow the language through their own writers.
 */
function helpSection(): HTMLElement {
  const section = el("section", { id: "h-mod", ...OWN_TEXTS });
  section.append(says("h3", () => modText("title")));
  for (const key of ["nativeHelp", "renderedHelp", "spec"] as const) {
    section.append(says("p", () => modText(key)));
  }
  return section;
}
