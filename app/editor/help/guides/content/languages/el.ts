import type { GuideTranslation } from "../types";

export const el: GuideTranslation = {
  hero: ["Από την πρώτη νότα", "ως το ολοκληρωμένο κομμάτι.", "Windows 64-bit · Πρόγραμμα εγκατάστασης ↓"],
  lesson: {
    language: "Γλώσσα του κεφαλαίου για τα μαθήματα",
    title: "Μάθημα HTML: μάθηση από την παρτιτούρα",
    startup: "Άνοιγμα με τις σωστές επιλογές",
    captions: {
      focus: "Παρτιτούρα · δύο γραμμές κάθε φορά",
      recorder: "Φλογέρα μπαρόκ · ντο · Πιάνο",
      tab: "Ταμπλατούρα · Κιθάρα",
      drums: "Κρουστά",
      console: "Κονσόλα εκκίνησης",
      status: "Κατάσταση αναπαραγωγής",
    },
  },
  texts: {},
};
