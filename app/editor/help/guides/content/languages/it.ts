import type { GuideTranslation } from "../types";

export const it: GuideTranslation = {
  hero: ["Dalla prima nota", "al brano finito.", "Windows 64 bit · Programma di installazione ↓"],
  lesson: {
    language: "Lingua del capitolo sulle lezioni",
    title: "Lezione HTML: imparare dallo spartito",
    startup: "Aprire con le opzioni giuste",
    captions: {
      focus: "Spartito · due righe alla volta",
      recorder: "Flauto dolce barocco · do · Pianoforte",
      tab: "Intavolatura · Chitarra",
      drums: "Percussioni",
      console: "Console di avvio",
      status: "Stato della riproduzione",
    },
  },
  texts: {},
};
