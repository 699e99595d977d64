import type { StartupTexts } from "./index";

export const texts: StartupTexts = {
  "Local file": "Lokaal bestand",
  Cancel: "Annuleren",
  Continue: "Doorgaan",
  "Exit full screen before accessing a local file.":
    "Sluit het volledige scherm voordat je een lokaal bestand opent.",
  "Full screen closed. Continue to choose the local file.":
    "Volledig scherm gesloten. Ga door om het lokale bestand te kiezen.",
};
