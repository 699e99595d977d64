import type { GuideTranslation } from "../types";

export const nl: GuideTranslation = {
  hero: ["Van de eerste noot", "tot het voltooide stuk.", "Windows 64-bits · Installatieprogramma ↓"],
  lesson: {
    language: "Taal van het hoofdstuk over lessen",
    title: "HTML-les: leren met de partituur",
    startup: "Openen met de juiste opties",
    captions: {
      focus: "Partituur · twee regels tegelijk",
      recorder: "Barokblokfluit · C · Piano",
      tab: "Tabulatuur · Gitaar",
      drums: "Slagwerk",
      console: "Startconsole",
      status: "Stand van het afspelen",
    },
  },
  texts: {},
};
