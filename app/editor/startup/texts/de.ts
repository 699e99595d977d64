import type { StartupTexts } from "./index";

export const texts: StartupTexts = {
  "Local file": "Lokale Datei",
  Cancel: "Abbrechen",
  Continue: "Weiter",
  "Exit full screen before accessing a local file.":
    "Beenden Sie das Vollbild, bevor Sie auf eine lokale Datei zugreifen.",
  "Full screen closed. Continue to choose the local file.":
    "Vollbild beendet. Weiter zur Auswahl der lokalen Datei.",
};
