import type { GuideTranslation } from "../types";

export const nb: GuideTranslation = {
  hero: ["Fra den første noten", "til det ferdige stykket.", "Windows 64-biters · Installasjonsprogram ↓"],
  lesson: {
    language: "Språk i kapitlet om leksjoner",
    title: "HTML-leksjon: lær med notene",
    startup: "Åpne med de riktige valgene",
    captions: {
      focus: "Noter · to linjer om gangen",
      recorder: "Barokkblokkfløyte · C · Piano",
      tab: "Tabulatur · Gitar",
      drums: "Slagverk",
      console: "Oppstartskonsoll",
      status: "Avspillingens status",
    },
  },
  texts: {},
};
