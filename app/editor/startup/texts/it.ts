import type { StartupTexts } from "./index";

export const texts: StartupTexts = {
  "Local file": "File locale",
  Cancel: "Annulla",
  Continue: "Continua",
  "Exit full screen before accessing a local file.":
    "Esci dallo schermo intero prima di accedere a un file locale.",
  "Full screen closed. Continue to choose the local file.":
    "Schermo intero chiuso. Continua per scegliere il file locale.",
};
