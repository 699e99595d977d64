/** What the export of lessons says. */

import { addStageTexts } from "../../export";
import { defineMessages, type LanguageCode } from "../../platform";

addStageTexts({
  en: {
    lessonScore: "Preparing the lesson score",
    lessonAudio: "Embedding shared instrument samples",
    lessonFile: "Building the standalone HTML lesson",
  },
  fr: {
    lessonScore: "Préparation de la partition de la leçon",
    lessonAudio: "Intégration des échantillons instrumentaux partagés",
    lessonFile: "Assemblage de la leçon HTML autonome",
  },
});

export const MENU_LABELS: Readonly<Record<LanguageCode, string>> = {
  en: "Export HTML Lesson",
  fr: "Exporter Leçon HTML",
  it: "Esporta lezione HTML",
  de: "HTML-Lektion exportieren",
  es: "Exportar lección HTML",
  pt: "Exportar lição HTML",
  nl: "HTML-les exporteren",
  da: "Eksportér HTML-lektion",
  fi: "Vie HTML-oppitunti",
  sv: "Exportera HTML-lektion",
  nb: "Eksporter HTML-leksjon",
  is: "Flytja út HTML-kennslustund",
  el: "Εξαγωγή μαθήματος HTML",
  tr: "HTML dersi dışa aktar",
  ru: "Экспорт урока HTML",
  zh: "导出 HTML 课程",
  ja: "HTML レッスンを書き出す",
  ko: "HTML 레슨 내보내기",
  ar: "تصدير درس HTML",
  he: "ייצוא שיעור HTML",
};

const NO_NOTES = "The selected ABC tune contains no notes.";
const NOT_LOCATED =
  "Some notes cannot be located on the score. Please simplify unsupported notation before exporting a lesson.";
const TOO_LARGE = "The selected instrument samples exceed 128 MiB. Choose a smaller sound bank.";

defineMessages({
  fr: {
    [NO_NOTES]: "Le morceau ABC sélectionné ne contient aucune note.",
    [NOT_LOCATED]:
      "Certaines notes ne peuvent pas être localisées sur la partition. Simplifiez la notation non prise en charge avant l’export.",
    [TOO_LARGE]:
      "Les échantillons des instruments sélectionnés dépassent 128 Mio. Choisissez une banque sonore plus petite.",
  },
  it: {
    [NO_NOTES]: "Il brano ABC scelto non contiene note.",
    [NOT_LOCATED]:
      "Alcune note non si trovano sullo spartito. Semplifica la notazione non supportata prima di esportare una lezione.",
    [TOO_LARGE]: "I campioni degli strumenti scelti superano 128 MiB. Scegli una banca di suoni più piccola.",
  },
  de: {
    [NO_NOTES]: "Das gewählte ABC-Stück enthält keine Noten.",
    [NOT_LOCATED]:
      "Einige Noten sind im Notenbild nicht zu finden. Vereinfache die nicht unterstützte Notation, bevor du eine Lektion exportierst.",
    [TOO_LARGE]:
      "Die Samples der gewählten Instrumente überschreiten 128 MiB. Wähle eine kleinere Klangbank.",
  },
  es: {
    [NO_NOTES]: "La pieza ABC elegida no contiene notas.",
    [NOT_LOCATED]:
      "Algunas notas no se encuentran en la partitura. Simplifica la notación no compatible antes de exportar una lección.",
    [TOO_LARGE]:
      "Las muestras de los instrumentos elegidos superan los 128 MiB. Elige un banco de sonidos más pequeño.",
  },
  pt: {
    [NO_NOTES]: "A peça ABC escolhida não contém notas.",
    [NOT_LOCATED]:
      "Algumas notas não se encontram na partitura. Simplifique a notação não suportada antes de exportar uma lição.",
    [TOO_LARGE]:
      "As amostras dos instrumentos escolhidos excedem 128 MiB. Escolha um banco de sons mais pequeno.",
  },
  nl: {
    [NO_NOTES]: "Het gekozen ABC-stuk bevat geen noten.",
    [NOT_LOCATED]:
      "Sommige noten zijn niet op de partituur te vinden. Vereenvoudig de niet-ondersteunde notatie voordat je een les exporteert.",
    [TOO_LARGE]:
      "De samples van de gekozen instrumenten zijn groter dan 128 MiB. Kies een kleinere klankbank.",
  },
  da: {
    [NO_NOTES]: "Det valgte ABC-stykke indeholder ingen noder.",
    [NOT_LOCATED]:
      "Nogle noder kan ikke findes i partituret. Gør den ikke understøttede notation enklere, før du eksporterer en lektion.",
    [TOO_LARGE]: "De valgte instrumenters samples overstiger 128 MiB. Vælg en mindre lydbank.",
  },
  fi: {
    [NO_NOTES]: "Valitussa ABC-kappaleessa ei ole nuotteja.",
    [NOT_LOCATED]:
      "Joitakin nuotteja ei löydy nuottikuvasta. Yksinkertaista merkintöjä, joita ei tueta, ennen kuin viet oppitunnin.",
    [TOO_LARGE]: "Valittujen soitinten näytteet ylittävät 128 MiB. Valitse pienempi äänipankki.",
  },
  sv: {
    [NO_NOTES]: "Det valda ABC-stycket innehåller inga noter.",
    [NOT_LOCATED]:
      "Några noter går inte att hitta i partituret. Förenkla den notskrift som inte stöds innan du exporterar en lektion.",
    [TOO_LARGE]: "De valda instrumentens samplingar överskrider 128 MiB. Välj en mindre ljudbank.",
  },
  nb: {
    [NO_NOTES]: "Det valgte ABC-stykket inneholder ingen noter.",
    [NOT_LOCATED]:
      "Noen noter finnes ikke igjen i partituret. Forenkle notasjonen som ikke støttes, før du eksporterer en leksjon.",
    [TOO_LARGE]: "Samplene til de valgte instrumentene overstiger 128 MiB. Velg en mindre lydbank.",
  },
  is: {
    [NO_NOTES]: "Valda ABC-lagið inniheldur engar nótur.",
    [NOT_LOCATED]:
      "Sumar nótur finnast ekki á nótnablaðinu. Einfaldaðu nótnaskrift sem er ekki studd áður en þú flytur út kennslustund.",
    [TOO_LARGE]: "Hljóðsýni valdra hljóðfæra fara yfir 128 MiB. Veldu minni hljóðbanka.",
  },
  el: {
    [NO_NOTES]: "Το επιλεγμένο κομμάτι ABC δεν περιέχει νότες.",
    [NOT_LOCATED]:
      "Ορισμένες νότες δεν βρίσκονται στην παρτιτούρα. Απλοποιήστε τη σημειογραφία που δεν υποστηρίζεται πριν εξαγάγετε μάθημα.",
    [TOO_LARGE]: "Τα δείγματα των επιλεγμένων οργάνων ξεπερνούν τα 128 MiB. Επιλέξτε μικρότερη τράπεζα ήχων.",
  },
  tr: {
    [NO_NOTES]: "Seçilen ABC parçasında nota yok.",
    [NOT_LOCATED]:
      "Bazı notalar partisyonda bulunamıyor. Ders dışa aktarmadan önce desteklenmeyen yazımı sadeleştirin.",
    [TOO_LARGE]: "Seçilen çalgıların örnekleri 128 MiB sınırını aşıyor. Daha küçük bir ses bankası seçin.",
  },
  ru: {
    [NO_NOTES]: "В выбранной пьесе ABC нет нот.",
    [NOT_LOCATED]:
      "Некоторые ноты не найдены в партитуре. Упростите неподдерживаемую запись, прежде чем экспортировать урок.",
    [TOO_LARGE]: "Сэмплы выбранных инструментов превышают 128 МиБ. Выберите банк звуков поменьше.",
  },
  zh: {
    [NO_NOTES]: "所选 ABC 乐曲不含任何音符。",
    [NOT_LOCATED]: "有些音符无法在乐谱上定位。请先简化不受支持的记谱，再导出课程。",
    [TOO_LARGE]: "所选乐器的采样超过 128 MiB。请选择较小的音色库。",
  },
  ja: {
    [NO_NOTES]: "選択した ABC の曲には音符がありません。",
    [NOT_LOCATED]:
      "楽譜上で見つからない音符があります。対応していない記譜を簡単にしてから、レッスンを書き出してください。",
    [TOO_LARGE]: "選択した楽器のサンプルが 128 MiB を超えています。小さい音源バンクを選んでください。",
  },
  ko: {
    [NO_NOTES]: "선택한 ABC 곡에 음표가 없습니다.",
    [NOT_LOCATED]:
      "악보에서 찾을 수 없는 음표가 있습니다. 지원되지 않는 기보를 단순하게 고친 뒤 레슨을 내보내세요.",
    [TOO_LARGE]: "선택한 악기의 샘플이 128 MiB를 넘습니다. 더 작은 사운드 뱅크를 고르세요.",
  },
  ar: {
    [NO_NOTES]: "لا تحتوي مقطوعة ABC المختارة على أي نوتات.",
    [NOT_LOCATED]: "تعذّر تحديد موضع بعض النوتات في المدونة. بسّط التدوين غير المدعوم قبل تصدير الدرس.",
    [TOO_LARGE]: "تتجاوز عيّنات الآلات المختارة 128 ميبيبايت. اختر بنك أصوات أصغر.",
  },
  he: {
    [NO_NOTES]: "יצירת ה־ABC שנבחרה אינה מכילה תווים.",
    [NOT_LOCATED]: "חלק מהתווים אינם נמצאים בתווייה. יש לפשט את הכתיבה שאינה נתמכת לפני ייצוא שיעור.",
    [TOO_LARGE]: "דגימות הכלים שנבחרו חורגות מ־128 MiB. יש לבחור בנק צלילים קטן יותר.",
  },
});
