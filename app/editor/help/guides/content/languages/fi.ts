import type { GuideTranslation } from "../types";

export const fi: GuideTranslation = {
  hero: ["Ensimmäisestä nuotista", "valmiiseen kappaleeseen.", "Windows 64-bittinen · Asennusohjelma ↓"],
  lesson: {
    language: "Harjoituksia käsittelevän luvun kieli",
    title: "HTML-oppitunti: opi nuottien avulla",
    startup: "Avaa sopivilla asetuksilla",
    captions: {
      focus: "Nuotit · kaksi riviä kerrallaan",
      recorder: "Barokkinokkahuilu · C · Piano",
      tab: "Tabulatuuri · Kitara",
      drums: "Lyömäsoittimet",
      console: "Käynnistyskonsoli",
      status: "Toiston tila",
    },
  },
  texts: {},
};
