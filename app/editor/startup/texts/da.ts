import type { StartupTexts } from "./index";

export const texts: StartupTexts = {
  "Local file": "Lokal fil",
  Cancel: "Annuller",
  Continue: "Fortsæt",
  "Exit full screen before accessing a local file.": "Afslut fuld skærm, før du åbner en lokal fil.",
  "Full screen closed. Continue to choose the local file.":
    "Fuld skærm er lukket. Fortsæt for at vælge den lokale fil.",
};
