import type { StartupTexts } from "./index";

export const texts: StartupTexts = {
  "Local file": "Lokal fil",
  Cancel: "Avbryt",
  Continue: "Fortsätt",
  "Exit full screen before accessing a local file.": "Avsluta helskärm innan du öppnar en lokal fil.",
  "Full screen closed. Continue to choose the local file.":
    "Helskärm avslutad. Fortsätt för att välja den lokala filen.",
};
