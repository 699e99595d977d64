import type { StartupTexts } from "./index";

export const texts: StartupTexts = {
  "Local file": "Ficheiro local",
  Cancel: "Cancelar",
  Continue: "Continuar",
  "Exit full screen before accessing a local file.":
    "Saia do ecrã inteiro antes de aceder a um ficheiro local.",
  "Full screen closed. Continue to choose the local file.":
    "Ecrã inteiro fechado. Continue para escolher o ficheiro local.",
};
