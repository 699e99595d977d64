import type { GuideTranslation } from "../types";

export const sv: GuideTranslation = {
  hero: ["Från första noten", "till det färdiga stycket.", "Windows 64-bitars · Installationsprogram ↓"],
  lesson: {
    language: "Språk i kapitlet om lektioner",
    title: "HTML-lektion: lär dig med noterna",
    startup: "Öppna med rätt alternativ",
    captions: {
      focus: "Noter · två rader i taget",
      recorder: "Barockblockflöjt · C · Piano",
      tab: "Tabulatur · Gitarr",
      drums: "Slagverk",
      console: "Startkonsol",
      status: "Uppspelningens status",
    },
  },
  texts: {},
};
