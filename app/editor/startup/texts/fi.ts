import type { StartupTexts } from "./index";

export const texts: StartupTexts = {
  "Local file": "Paikallinen tiedosto",
  Cancel: "Peruuta",
  Continue: "Jatka",
  "Exit full screen before accessing a local file.":
    "Poistu koko näytön tilasta ennen paikallisen tiedoston käyttöä.",
  "Full screen closed. Continue to choose the local file.":
    "Koko näytön tila on suljettu. Jatka ja valitse paikallinen tiedosto.",
};
