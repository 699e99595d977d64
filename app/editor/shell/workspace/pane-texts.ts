/** What the handles between the panes and their reset say. */
import { defineMessages } from "../../platform";

export const PANE_HINT =
  "Drag to resize. Double-click to reset. Arrow keys move; Shift moves faster; Escape cancels.";
export const PANE_RESET = "Reset panel sizes";

defineMessages<typeof PANE_HINT | typeof PANE_RESET>({
  fr: {
    [PANE_RESET]: "Réinitialiser la taille des panneaux",
    [PANE_HINT]:
      "Faites glisser pour redimensionner. Double-cliquez pour réinitialiser. Les flèches déplacent ; Maj accélère ; Échap annule.",
  },
  it: {
    [PANE_RESET]: "Ripristina dimensioni dei pannelli",
    [PANE_HINT]:
      "Trascina per ridimensionare. Doppio clic per ripristinare. Le frecce spostano; Maiusc accelera; Esc annulla.",
  },
  de: {
    [PANE_RESET]: "Bereichsgrößen zurücksetzen",
    [PANE_HINT]:
      "Ziehen ändert die Größe, ein Doppelklick setzt sie zurück. Pfeiltasten verschieben, mit Umschalt schneller; Esc bricht ab.",
  },
  es: {
    [PANE_RESET]: "Restablecer tamaño de los paneles",
    [PANE_HINT]:
      "Arrastra para cambiar el tamaño. Doble clic para restablecer. Las flechas mueven; Mayús acelera; Esc cancela.",
  },
  pt: {
    [PANE_RESET]: "Repor tamanho dos painéis",
    [PANE_HINT]:
      "Arraste para redimensionar. Clique duas vezes para repor. As setas movem; Shift acelera; Esc cancela.",
  },
  nl: {
    [PANE_RESET]: "Paneelgrootte herstellen",
    [PANE_HINT]:
      "Sleep om de grootte te wijzigen. Dubbelklik om te herstellen. Pijltoetsen verplaatsen; Shift gaat sneller; Esc annuleert.",
  },
  da: {
    [PANE_RESET]: "Nulstil panelstørrelser",
    [PANE_HINT]:
      "Træk for at ændre størrelsen. Dobbeltklik for at nulstille. Piletaster flytter; Skift går hurtigere; Esc annullerer.",
  },
  fi: {
    [PANE_RESET]: "Palauta paneelien koot",
    [PANE_HINT]:
      "Muuta kokoa vetämällä. Palauta kaksoisnapsautuksella. Nuolinäppäimet siirtävät, Vaihto nopeuttaa, Esc peruuttaa.",
  },
  sv: {
    [PANE_RESET]: "Återställ panelstorlekar",
    [PANE_HINT]:
      "Dra för att ändra storlek. Dubbelklicka för att återställa. Piltangenter flyttar; Skift går snabbare; Esc avbryter.",
  },
  no: {
    [PANE_RESET]: "Tilbakestill panelstørrelser",
    [PANE_HINT]:
      "Dra for å endre størrelsen. Dobbeltklikk for å tilbakestille. Piltaster flytter; Shift går raskere; Esc avbryter.",
  },
  is: {
    [PANE_RESET]: "Endurstilla stærð reita",
    [PANE_HINT]:
      "Dragðu til að breyta stærð. Tvísmelltu til að endurstilla. Örvalyklar færa; Shift færir hraðar; Esc hættir við.",
  },
  el: {
    [PANE_RESET]: "Επαναφορά μεγέθους πλαισίων",
    [PANE_HINT]:
      "Σύρετε για αλλαγή μεγέθους. Διπλό κλικ για επαναφορά. Τα βέλη μετακινούν· το Shift επιταχύνει· το Esc ακυρώνει.",
  },
  tr: {
    [PANE_RESET]: "Panel boyutlarını sıfırla",
    [PANE_HINT]:
      "Boyutlandırmak için sürükleyin. Sıfırlamak için çift tıklayın. Ok tuşları taşır; Shift hızlandırır; Esc iptal eder.",
  },
  ru: {
    [PANE_RESET]: "Сбросить размеры панелей",
    [PANE_HINT]:
      "Перетащите, чтобы изменить размер. Двойной щелчок сбрасывает. Стрелки двигают, Shift ускоряет, Esc отменяет.",
  },
  zh: {
    [PANE_RESET]: "重置面板大小",
    [PANE_HINT]: "拖动调整大小，双击重置。方向键移动，按住 Shift 移动更快，Esc 取消。",
  },
  ja: {
    [PANE_RESET]: "パネルのサイズをリセット",
    [PANE_HINT]:
      "ドラッグでサイズ変更、ダブルクリックでリセット。矢印キーで移動、Shiftで速く、Escで取り消し。",
  },
  ko: {
    [PANE_RESET]: "패널 크기 초기화",
    [PANE_HINT]:
      "드래그하여 크기를 바꾸고, 두 번 클릭하여 초기화합니다. 화살표 키로 이동, Shift로 더 빠르게, Esc로 취소합니다.",
  },
  ar: {
    [PANE_RESET]: "إعادة ضبط أحجام اللوحات",
    [PANE_HINT]: "اسحب لتغيير الحجم. انقر مرتين لإعادة الضبط. مفاتيح الأسهم تحرّك، وShift يسرّع، وEsc يلغي.",
  },
  he: {
    [PANE_RESET]: "איפוס גודל הלוחות",
    [PANE_HINT]: "גררו לשינוי הגודל. לחיצה כפולה מאפסת. מקשי החצים מזיזים; Shift מאיץ; Esc מבטל.",
  },
});
