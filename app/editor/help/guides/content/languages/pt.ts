import type { GuideTranslation } from "../types";

export const pt: GuideTranslation = {
  hero: ["Da primeira nota", "à peça acabada.", "Windows de 64 bits · Instalador ↓"],
  lesson: {
    language: "Idioma do capítulo sobre as lições",
    title: "Lição HTML: aprender com a partitura",
    startup: "Abrir com as opções certas",
    captions: {
      focus: "Partitura · duas linhas de cada vez",
      recorder: "Flauta de bisel barroca · dó · Piano",
      tab: "Tablatura · Guitarra",
      drums: "Percussão",
      console: "Consola de arranque",
      status: "Estado da reprodução",
    },
  },
  texts: {},
};
