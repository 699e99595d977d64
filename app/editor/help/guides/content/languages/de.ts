import type { GuideTranslation } from "../types";

export const de: GuideTranslation = {
  hero: ["Von der ersten Note", "bis zum fertigen Stück.", "Windows 64 Bit · Installationsprogramm ↓"],
  lesson: {
    language: "Sprache des Kapitels über Lektionen",
    title: "HTML-Lektion: mit den Noten lernen",
    startup: "Mit den passenden Optionen öffnen",
    captions: {
      focus: "Noten · je zwei Zeilen",
      recorder: "Barockblockflöte · C · Klavier",
      tab: "Tabulatur · Gitarre",
      drums: "Schlagzeug",
      console: "Startkonsole",
      status: "Stand der Wiedergabe",
    },
  },
  texts: {},
};
