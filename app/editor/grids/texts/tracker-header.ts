/** What the tracker's header says beside names. */
import { defineMessages } from "../../platform/localization/messages";

defineMessages({
  fr: {
    Pos: "Pos.",
    "Indicative note activity, not a calibrated audio meter":
      "Activité des notes à titre indicatif, pas une mesure du son",
  },
  it: {
    Pos: "Pos.",
    "Indicative note activity, not a calibrated audio meter":
      "Attività indicativa delle note, non un misuratore audio calibrato",
  },
  de: {
    Pos: "Pos.",
    "Indicative note activity, not a calibrated audio meter":
      "Ungefähre Aktivität der Noten, kein geeichter Pegel",
  },
  es: {
    Pos: "Pos.",
    "Indicative note activity, not a calibrated audio meter":
      "Actividad orientativa de las notas, no un medidor de audio calibrado",
  },
  pt: {
    Pos: "Pos.",
    "Indicative note activity, not a calibrated audio meter":
      "Atividade indicativa das notas, não um medidor de áudio calibrado",
  },
  nl: {
    Pos: "Pos.",
    "Indicative note activity, not a calibrated audio meter":
      "Indicatie van de notenactiviteit, geen geijkte geluidsmeter",
  },
  da: {
    Pos: "Pos.",
    "Indicative note activity, not a calibrated audio meter":
      "Vejledende nodeaktivitet, ikke en kalibreret lydmåler",
  },
  fi: {
    Pos: "Paikka",
    "Indicative note activity, not a calibrated audio meter":
      "Suuntaa antava nuottien aktiivisuus, ei kalibroitu äänimittari",
  },
  sv: {
    Pos: "Pos.",
    "Indicative note activity, not a calibrated audio meter":
      "Ungefärlig notaktivitet, ingen kalibrerad ljudmätare",
  },
  nb: {
    Pos: "Pos.",
    "Indicative note activity, not a calibrated audio meter":
      "Veiledende noteaktivitet, ikke en kalibrert lydmåler",
  },
  is: {
    Pos: "Staða",
    "Indicative note activity, not a calibrated audio meter":
      "Virkni nótna til viðmiðunar, ekki kvarðaður hljóðmælir",
  },
  el: {
    Pos: "Θέση",
    "Indicative note activity, not a calibrated audio meter":
      "Ενδεικτική δραστηριότητα νοτών, όχι βαθμονομημένος μετρητής ήχου",
  },
  tr: {
    Pos: "Konum",
    "Indicative note activity, not a calibrated audio meter":
      "Yaklaşık nota etkinliği, ayarlı bir ses ölçeri değil",
  },
  ru: {
    Pos: "Поз.",
    "Indicative note activity, not a calibrated audio meter":
      "Примерная активность нот, а не калиброванный измеритель звука",
  },
  zh: {
    Pos: "位置",
    "Indicative note activity, not a calibrated audio meter": "音符活动的大致指示，并非校准的音频电平表",
  },
  ja: {
    Pos: "位置",
    "Indicative note activity, not a calibrated audio meter":
      "音符の動きの目安です。校正された音量計ではありません",
  },
  ko: {
    Pos: "위치",
    "Indicative note activity, not a calibrated audio meter":
      "음표 활동을 대략 보여 줍니다. 보정된 음량계가 아닙니다",
  },
  ar: {
    Pos: "موضع",
    "Indicative note activity, not a calibrated audio meter": "نشاط تقريبي للنغمات، وليس مقياس صوت معايَرًا",
  },
  he: {
    Pos: "מיקום",
    "Indicative note activity, not a calibrated audio meter": "פעילות תווים משוערת, לא מד שמע מכויל",
  },
});
