/** Why a tune can't be transposed. */
import { defineMessages } from "../platform";

/**
 * Serves as the key of each translation, so it must match the sentence that transpose-command.ts
 * throws, character for character. A change to one needs the same change in the other.
 */
const PIPES = "Pipe tunes have only one key. They can't be transposed.";

// Runs when the module is loaded, so importing it is enough to register the sentences. English has
// no entry, since the key is the English sentence itself. The brackets around PIPES make its value
// the key, not its name. Arabic and Hebrew run from right to left, so an editor may show their
// quotes and braces in another order than they are stored.
defineMessages({
  fr: { [PIPES]: "Les airs de cornemuse n’ont qu’une tonalité. Ils ne se transposent pas." },
  it: { [PIPES]: "I brani per cornamusa hanno una sola tonalità. Non si possono trasportare." },
  de: { [PIPES]: "Dudelsackstücke haben nur eine Tonart. Sie lassen sich nicht transponieren." },
  es: { [PIPES]: "Las piezas de gaita tienen una sola tonalidad. No se pueden transportar." },
  pt: { [PIPES]: "As peças para gaita de foles têm uma só tonalidade. Não podem ser transpostas." },
  nl: { [PIPES]: "Doedelzakstukken hebben maar één toonsoort. Ze zijn niet te transponeren." },
  da: { [PIPES]: "Sækkepibestykker har kun én toneart. De kan ikke transponeres." },
  fi: { [PIPES]: "Säkkipillikappaleilla on vain yksi sävellaji. Niitä ei voi transponoida." },
  sv: { [PIPES]: "Säckpipslåtar har bara en tonart. De går inte att transponera." },
  nb: { [PIPES]: "Sekkepipelåter har bare én toneart. De kan ikke transponeres." },
  is: { [PIPES]: "Sekkjapípulög hafa aðeins eina tóntegund. Ekki er hægt að tónflytja þau." },
  el: { [PIPES]: "Τα κομμάτια για γκάιντα έχουν μία μόνο τονικότητα. Δεν επιδέχονται μεταφορά." },
  tr: { [PIPES]: "Gayda ezgilerinin tek bir tonu vardır. Transpoze edilemezler." },
  ru: { [PIPES]: "У пьес для волынки только одна тональность. Их нельзя транспонировать." },
  zh: { [PIPES]: "风笛曲只有一个调，无法移调。" },
  ja: { [PIPES]: "バグパイプの曲は調が一つだけなので、移調できません。" },
  ko: { [PIPES]: "백파이프 곡은 조가 하나뿐이라 조옮김할 수 없습니다." },
  ar: { [PIPES]: "لمقطوعات مزمار القربة مقام واحد فقط، ولا يمكن تصويرها." },
  he: { [PIPES]: "ליצירות לחמת חלילים יש סולם אחד בלבד. אי אפשר לעשות להן טרנספוזיציה." },
});
