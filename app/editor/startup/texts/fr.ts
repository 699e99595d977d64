import type { StartupTexts } from "./index";

export const texts: StartupTexts = {
  "Local file": "Fichier local",
  Cancel: "Annuler",
  Continue: "Continuer",
  "Exit full screen before accessing a local file.":
    "Quittez le plein écran avant d’accéder à un fichier local.",
  "Full screen closed. Continue to choose the local file.":
    "Plein écran fermé. Continuez pour choisir le fichier local.",
};
