import type { GuideTranslation } from "../types";

export const es: GuideTranslation = {
  hero: ["De la primera nota", "a la pieza terminada.", "Windows de 64 bits · Instalador ↓"],
  lesson: {
    language: "Idioma del capítulo sobre las lecciones",
    title: "Lección HTML: aprender con la partitura",
    startup: "Abrir con las opciones adecuadas",
    captions: {
      focus: "Partitura · dos líneas a la vez",
      recorder: "Flauta dulce barroca · do · Piano",
      tab: "Tablatura · Guitarra",
      drums: "Percusión",
      console: "Consola de inicio",
      status: "Estado de la reproducción",
    },
  },
  texts: {},
};
