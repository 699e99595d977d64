import type { GuideTranslation } from "../types";

export const tr: GuideTranslation = {
  hero: ["İlk notadan", "bitmiş esere.", "Windows 64 bit · Kurulum programı ↓"],
  lesson: {
    language: "Ders bölümünün dili",
    title: "HTML dersi: notayla öğrenin",
    startup: "Doğru seçeneklerle açın",
    captions: {
      focus: "Nota · aynı anda iki satır",
      recorder: "Barok blok flüt · do · Piyano",
      tab: "Tablatur · Gitar",
      drums: "Vurmalı çalgılar",
      console: "Başlangıç konsolu",
      status: "Çalma durumu",
    },
  },
  texts: {},
};
