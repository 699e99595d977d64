/** What the controls of the instrument's tablature say, and the reset of the workspace. */
import { InstrumentI18n, InstrumentLaunchHelp } from "../../platform/localization/instrument-texts";
import { inEveryLanguage } from "../../platform/localization/languages";
import { defineMessages } from "../../platform/localization/messages";

export const TUNING = InstrumentI18n.en.tuning;
export const RESET = InstrumentLaunchHelp.en[0];

defineMessages(
  inEveryLanguage((code) => {
    const { instrument, guitar, bass, tuning } = InstrumentI18n[code];
    const [reset] = InstrumentLaunchHelp[code];
    return { Instrument: instrument, Guitar: guitar, Bass: bass, [TUNING]: tuning, [RESET]: reset };
  }),
);

defineMessages({
  fr: {
    Notation: "Notation",
    Automatic: "Automatique",
    Score: "Partition",
    Tablature: "Tablature",
    Percussion: "Percussions",
  },
  it: {
    Notation: "Notazione",
    Automatic: "Automatica",
    Score: "Spartito",
    Tablature: "Intavolatura",
    Percussion: "Percussioni",
  },
  de: {
    Notation: "Notation",
    Automatic: "Automatisch",
    Score: "Noten",
    Tablature: "Tabulatur",
    Percussion: "Schlagzeug",
  },
  es: {
    Notation: "Notación",
    Automatic: "Automática",
    Score: "Partitura",
    Tablature: "Tablatura",
    Percussion: "Percusión",
  },
  pt: {
    Notation: "Notação",
    Automatic: "Automática",
    Score: "Partitura",
    Tablature: "Tablatura",
    Percussion: "Percussão",
  },
  nl: {
    Notation: "Notatie",
    Automatic: "Automatisch",
    Score: "Partituur",
    Tablature: "Tabulatuur",
    Percussion: "Slagwerk",
  },
  da: {
    Notation: "Notation",
    Automatic: "Automatisk",
    Score: "Partitur",
    Tablature: "Tabulatur",
    Percussion: "Slagtøj",
  },
  fi: {
    Notation: "Notaatio",
    Automatic: "Automaattinen",
    Score: "Nuotit",
    Tablature: "Tabulatuuri",
    Percussion: "Lyömäsoittimet",
  },
  sv: {
    Notation: "Notation",
    Automatic: "Automatisk",
    Score: "Partitur",
    Tablature: "Tabulatur",
    Percussion: "Slagverk",
  },
  no: {
    Notation: "Notasjon",
    Automatic: "Automatisk",
    Score: "Partitur",
    Tablature: "Tabulatur",
    Percussion: "Slagverk",
  },
  is: {
    Notation: "Nótnaskrift",
    Automatic: "Sjálfvirk",
    Score: "Nótur",
    Tablature: "Gripatafla",
    Percussion: "Slagverk",
  },
  el: {
    Notation: "Σημειογραφία",
    Automatic: "Αυτόματα",
    Score: "Παρτιτούρα",
    Tablature: "Ταμπλατούρα",
    Percussion: "Κρουστά",
  },
  tr: {
    Notation: "Notasyon",
    Automatic: "Otomatik",
    Score: "Partisyon",
    Tablature: "Tablatur",
    Percussion: "Perküsyon",
  },
  ru: {
    Notation: "Запись",
    Automatic: "Автоматически",
    Score: "Ноты",
    Tablature: "Табулатура",
    Percussion: "Ударные",
  },
  zh: {
    Notation: "记谱方式",
    Automatic: "自动",
    Score: "乐谱",
    Tablature: "指法谱",
    Percussion: "打击乐",
  },
  ja: {
    Notation: "記譜法",
    Automatic: "自動",
    Score: "楽譜",
    Tablature: "タブ譜",
    Percussion: "打楽器",
  },
  ko: {
    Notation: "표기",
    Automatic: "자동",
    Score: "악보",
    Tablature: "타브 악보",
    Percussion: "타악기",
  },
  ar: {
    Notation: "التدوين",
    Automatic: "تلقائي",
    Score: "نوتة",
    Tablature: "تابلاتورا",
    Percussion: "إيقاع",
  },
  he: {
    Notation: "תיווי",
    Automatic: "אוטומטי",
    Score: "פרטיטורה",
    Tablature: "טבלטורה",
    Percussion: "כלי הקשה",
  },
});
