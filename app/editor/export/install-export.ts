/** The export dialog in the page: its operations, its settings and the words of its messages. */
import {
  contribute,
  defineCommands,
  el,
  type LogKind,
  type Services,
  setLogFilter,
  writeSetting,
} from "../platform";
import { compactWindows } from "../shell";
import { labelNode, text, translate } from "./dialog-frame";
import { downloadBlob, exportJob, exportService } from "./maintenance";
import { exportPDF } from "./pdf/pdf-export";
import { installPrinting } from "./pdf/printing";
import { exportSVG } from "./score/svg-export";
import { installYue2 } from "./yue2/install-yue2";

export const exportServices: Services["exports"] = { exportJob, downloadBlob };

export function installExport(): void {
  defineCommands({ exportPDF: () => void exportPDF(), exportSVG: () => void exportSVG() });
  // From here on, messages pass through the filter below, which rewords early reports of success
  // while the dialog is open.
  setLogFilter(announceNothingEarly);
  // A page that is being left gives up its open export, just as cancelExport does.
  window.addEventListener("pagehide", () => exportService.finishGate(false));
  document.addEventListener("velmora-language-change", translate);
  contribute({ place: "interface-zoom-popup", id: "m15-compact", build: compactSetting });
  installPrinting();
  installYue2();
}

/** An exporter is done when its file waits in the dialog; nothing has been saved by then. */
function announceNothingEarly(message: string, kind: LogKind): { message: string; kind: LogKind } {
  const isDone = kind === "ok" || kind === "info";
  // Matches the English word, so a success message without "exported" passes unchanged, as do
  // errors. "PDF exported" of kind "ok" becomes the hint to confirm, but only while an export is
  // open.
  if (!isDone || !exportService.isOpen() || !/exported/i.test(message)) return { message, kind };
  return { message: "Export prepared; confirm below.", kind: "info" };
}

function compactSetting(): HTMLElement {
  const box = el("input", { type: "checkbox", id: "m15-compact" });
  box.checked = compactWindows.on;
  box.addEventListener("change", () => {
    // The live switch changes first, for the windows of this page; the setting is stored as the
    // text "true" or "false".
    compactWindows.on = box.checked;
    writeSetting("velmora-compact-windows-v1", String(box.checked));
  });
  // The title is set at once and also carries its key, from which translate writes it again after
  // a change of language.
  const label = el("label", {
    class: "m15-float-setting",
    translate: "no",
    title: text("compactHint"),
    "data-m15-title": "compactHint",
  });
  label.append(box, labelNode("span", "compact"));
  return label;
}
