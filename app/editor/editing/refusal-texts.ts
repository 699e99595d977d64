/** Why an edit of the whole tune was refused, in all languages. */
import { defineMessages } from "../platform";

defineMessages({
  fr: {
    "musical postcondition failed. No source data was changed.":
      "La musique n'aurait pas sonné comme prévu. Le texte n'a pas été modifié.",
    "Pipe tunes have only one key. They can't be transposed.":
      "Les airs de cornemuse n'ont qu'une tonalité. Ils ne se transposent pas.",
  },
  it: {
    "musical postcondition failed. No source data was changed.":
      "La musica non avrebbe suonato come previsto. Il testo non è stato modificato.",
    "Pipe tunes have only one key. They can't be transposed.":
      "I brani per cornamusa hanno una sola tonalità. Non si possono trasporre.",
  },
  de: {
    "musical postcondition failed. No source data was changed.":
      "Die Musik hätte nicht wie gewünscht geklungen. Der Text blieb unverändert.",
    "Pipe tunes have only one key. They can't be transposed.":
      "Dudelsackstücke haben nur eine Tonart. Sie lassen sich nicht transponieren.",
  },
  es: {
    "musical postcondition failed. No source data was changed.":
      "La música no habría sonado como se pedía. El texto no ha cambiado.",
    "Pipe tunes have only one key. They can't be transposed.":
      "Las piezas para gaita tienen una sola tonalidad. No se pueden transportar.",
  },
  pt: {
    "musical postcondition failed. No source data was changed.":
      "A música não soaria como pedido. O texto não foi alterado.",
    "Pipe tunes have only one key. They can't be transposed.":
      "As peças para gaita têm uma só tonalidade. Não podem ser transpostas.",
  },
  nl: {
    "musical postcondition failed. No source data was changed.":
      "De muziek zou niet klinken zoals bedoeld. De tekst is niet gewijzigd.",
    "Pipe tunes have only one key. They can't be transposed.":
      "Doedelzakmelodieën hebben maar één toonsoort. Ze kunnen niet worden getransponeerd.",
  },
  da: {
    "musical postcondition failed. No source data was changed.":
      "Musikken ville ikke have lydt som ønsket. Teksten er ikke ændret.",
    "Pipe tunes have only one key. They can't be transposed.":
      "Sækkepibemelodier har kun én toneart. De kan ikke transponeres.",
  },
  fi: {
    "musical postcondition failed. No source data was changed.":
      "Musiikki ei olisi soinut halutulla tavalla. Tekstiä ei muutettu.",
    "Pipe tunes have only one key. They can't be transposed.":
      "Säkkipillisävelmillä on vain yksi sävellaji. Niitä ei voi transponoida.",
  },
  sv: {
    "musical postcondition failed. No source data was changed.":
      "Musiken skulle inte ha låtit som önskat. Texten har inte ändrats.",
    "Pipe tunes have only one key. They can't be transposed.":
      "Säckpipslåtar har bara en tonart. De kan inte transponeras.",
  },
  nb: {
    "musical postcondition failed. No source data was changed.":
      "Musikken ville ikke ha lydd som ønsket. Teksten er ikke endret.",
    "Pipe tunes have only one key. They can't be transposed.":
      "Sekkepipemelodier har bare én toneart. De kan ikke transponeres.",
  },
  is: {
    "musical postcondition failed. No source data was changed.":
      "Tónlistin hefði ekki hljómað eins og óskað var. Textanum var ekki breytt.",
    "Pipe tunes have only one key. They can't be transposed.":
      "Sekkjapípulög hafa aðeins eina tóntegund. Ekki er hægt að tónflytja þau.",
  },
  el: {
    "musical postcondition failed. No source data was changed.":
      "Η μουσική δεν θα ακουγόταν όπως ζητήθηκε. Το κείμενο δεν άλλαξε.",
    "Pipe tunes have only one key. They can't be transposed.":
      "Οι σκοποί για γκάιντα έχουν μόνο μία τονικότητα. Δεν μεταφέρονται.",
  },
  tr: {
    "musical postcondition failed. No source data was changed.":
      "Müzik istendiği gibi duyulmayacaktı. Metin değiştirilmedi.",
    "Pipe tunes have only one key. They can't be transposed.":
      "Gayda ezgilerinin tek bir tonu vardır. Başka tona aktarılamazlar.",
  },
  ru: {
    "musical postcondition failed. No source data was changed.":
      "Музыка звучала бы не так, как задумано. Текст не изменён.",
    "Pipe tunes have only one key. They can't be transposed.":
      "У мелодий для волынки только одна тональность. Их нельзя транспонировать.",
  },
  zh: {
    "musical postcondition failed. No source data was changed.": "音乐将无法按要求演奏。文本未更改。",
    "Pipe tunes have only one key. They can't be transposed.": "风笛曲只有一个调，无法移调。",
  },
  ja: {
    "musical postcondition failed. No source data was changed.":
      "音楽が意図したとおりに鳴らなくなるため、テキストは変更されていません。",
    "Pipe tunes have only one key. They can't be transposed.":
      "バグパイプの曲は調が一つだけなので、移調できません。",
  },
  ko: {
    "musical postcondition failed. No source data was changed.":
      "음악이 원하는 대로 연주되지 않으므로 텍스트를 바꾸지 않았습니다.",
    "Pipe tunes have only one key. They can't be transposed.":
      "백파이프 곡은 조가 하나뿐이어서 조옮김할 수 없습니다.",
  },
  ar: {
    "musical postcondition failed. No source data was changed.":
      "لم تكن الموسيقى لتُسمَع كما هو مطلوب. لم يتغيّر النص.",
    "Pipe tunes have only one key. They can't be transposed.":
      "لألحان مزمار القربة مقام واحد فقط. لا يمكن تصويرها.",
  },
  he: {
    "musical postcondition failed. No source data was changed.":
      "המוזיקה לא הייתה נשמעת כמבוקש. הטקסט לא השתנה.",
    "Pipe tunes have only one key. They can't be transposed.":
      "ללחנים לחמת חלילים יש סולם אחד בלבד. אי אפשר לבצע בהם טרנספוזיציה.",
  },
});
