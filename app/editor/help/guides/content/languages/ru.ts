import type { GuideTranslation } from "../types";

export const ru: GuideTranslation = {
  hero: ["От первой ноты", "до готовой пьесы.", "Windows, 64 бита · Программа установки ↓"],
  lesson: {
    language: "Язык главы об уроках",
    title: "Урок HTML: учимся по нотам",
    startup: "Запуск с нужными параметрами",
    captions: {
      focus: "Ноты · по две строки",
      recorder: "Барочная блокфлейта · до · Фортепиано",
      tab: "Табулатура · Гитара",
      drums: "Ударные",
      console: "Консоль запуска",
      status: "Состояние воспроизведения",
    },
  },
  texts: {},
};
