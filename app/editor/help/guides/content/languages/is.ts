import type { GuideTranslation } from "../types";

export const is: GuideTranslation = {
  hero: ["Frá fyrstu nótunni", "að fullbúnu verki.", "Windows 64-bita · Uppsetningarforrit ↓"],
  lesson: {
    language: "Tungumál kaflans um kennslustundir",
    title: "HTML-kennslustund: lærðu með nótunum",
    startup: "Opnaðu með réttum valkostum",
    captions: {
      focus: "Nótur · tvær línur í einu",
      recorder: "Barokkblokkflauta · C · Píanó",
      tab: "Gripatafla · Gítar",
      drums: "Slagverk",
      console: "Ræsistjórnborð",
      status: "Staða spilunar",
    },
  },
  texts: {},
};
