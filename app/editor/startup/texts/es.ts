import type { StartupTexts } from "./index";

export const texts: StartupTexts = {
  "Local file": "Archivo local",
  Cancel: "Cancelar",
  Continue: "Continuar",
  "Exit full screen before accessing a local file.":
    "Sal de la pantalla completa antes de acceder a un archivo local.",
  "Full screen closed. Continue to choose the local file.":
    "Pantalla completa cerrada. Continúa para elegir el archivo local.",
};
