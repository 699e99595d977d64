import type { GuideTranslation } from "../types";

export const da: GuideTranslation = {
  hero: ["Fra den første node", "til det færdige stykke.", "Windows 64-bit · Installationsprogram ↓"],
  lesson: {
    language: "Sprog i kapitlet om lektioner",
    title: "HTML-lektion: lær med noderne",
    startup: "Åbn med de rigtige indstillinger",
    captions: {
      focus: "Noder · to linjer ad gangen",
      recorder: "Barokblokfløjte · C · Klaver",
      tab: "Tabulatur · Guitar",
      drums: "Slagtøj",
      console: "Startkonsol",
      status: "Afspilningens status",
    },
  },
  texts: {},
};
