/** Where the export as an XM module starts: its menu entry and its dialog. */
import { contribute } from "../../platform";
import { exportEntry } from "./export-entry";
import { type FormatDialog, formatDialog } from "./format-dialog";
import { xmText } from "./texts/xm";
import { exportXM, XM_MODES, type XmMode, xmExport } from "./xm-export";

/**
 * Undefined until installXmExport has run; until then openXmExport does nothing.
 */
let dialog: FormatDialog<XmMode> | undefined;

/**
 * Reads the mode at the moment of opening, so the dialog starts from the last choice rather than
 * from the one at installation.
 */
export const openXmExport = (): void => dialog?.open(xmExport.mode);

export function installXmExport(): void {
  dialog = formatDialog<XmMode>({
    ids: {
      dialog: "m-r104-xm",
      title: "r104-xm-title",
      mode: "r104-xm-mode",
      help: "r104-xm-help",
      cancel: "r104-xm-cancel",
      create: "r104-xm-create",
    },
    techniques: { prefix: "r105-xm", hasChannels: true },
    modes: XM_MODES,
    text: xmText,
    // The mode is kept before the export starts, so it is remembered even if the export then
    // fails.
    create(mode, techniques) {
      xmExport.mode = mode;
      void exportXM(mode, techniques);
    },
  });
  contribute({
    place: "dd-export",
    id: "xm",
    build: () => exportEntry(() => xmText("menu"), { id: "export-xm" }, openXmExport),
  });
}
