import type { GuideTranslation } from "../types";

export const fr: GuideTranslation = {
  hero: ["De la première note", "au morceau achevé.", "Windows 64 bits · Installateur ↓"],
  lesson: {
    language: "Langue du chapitre sur les leçons",
    title: "Leçon HTML : apprendre avec la partition",
    startup: "Ouvrir avec les bonnes options",
    captions: {
      focus: "Partition · deux lignes à la fois",
      recorder: "Flûte à bec baroque · do · Piano",
      tab: "Tablature · Guitare",
      drums: "Percussions",
      console: "Console de démarrage",
      status: "État de la lecture",
    },
  },
  texts: {},
};
