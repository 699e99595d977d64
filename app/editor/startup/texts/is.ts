import type { StartupTexts } from "./index";

export const texts: StartupTexts = {
  "Local file": "Staðbundin skrá",
  Cancel: "Hætta við",
  Continue: "Halda áfram",
  "Exit full screen before accessing a local file.":
    "Farðu úr öllum skjánum áður en þú opnar staðbundna skrá.",
  "Full screen closed. Continue to choose the local file.":
    "Allur skjárinn er ekki lengur í notkun. Haltu áfram til að velja staðbundnu skrána.",
};
