import type { StartupTexts } from "./index";

export const texts: StartupTexts = {
  "Local file": "Lokal fil",
  Cancel: "Avbryt",
  Continue: "Fortsett",
  "Exit full screen before accessing a local file.": "Avslutt fullskjerm før du åpner en lokal fil.",
  "Full screen closed. Continue to choose the local file.":
    "Fullskjerm er avsluttet. Fortsett for å velge den lokale filen.",
};
