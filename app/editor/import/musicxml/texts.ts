/** What the import of MusicXML says in other languages. The many ways in which a file can be broken read as one. */
import { defineMessages } from "../../platform";

/** English messages by what they come to for the user. */
const MEANINGS = {
  damaged: [
    "Invalid MusicXML",
    "MusicXML divisions must be integer",
    "Invalid MusicXML meter",
    "Key signature outside supported ±7 fifths",
    "MusicXML backup moves before measure start",
    "MusicXML chord member without preceding note",
    "Unknown MusicXML pitch step",
    "Zero-length measure",
    "MXL: ZIP end record not found",
    "MXL central directory is invalid or too large",
    "Malformed ZIP directory",
    "ZIP directory entry out of bounds",
    "Duplicate ZIP entry",
    "Invalid ZIP local header",
    "ZIP compressed data out of bounds",
    "MXL checksum/size verification failed",
    "Invalid container.xml",
  ],
  noScore: [
    "Expected score-partwise or score-timewise",
    "MusicXML contains no parts",
    "No MusicXML rootfile",
  ],
  tooLarge: [
    "MusicXML file exceeds 32 MiB",
    "MusicXML exceeds size limit",
    "MXL compressed file exceeds 32 MiB",
    "MXL decompression size limit exceeded",
    "MXL actual decompressed size exceeds its declared limit",
  ],
  tooMuch: ["Too many parts", "Too many MusicXML notes"],
  unsafe: [
    "XML entity declarations are not allowed",
    "Invalid container entity declaration",
    "Unsafe ZIP entry path",
  ],
  unpackable: [
    "Multi-volume ZIP is not supported",
    "MXL: encrypted or unsupported ZIP entry",
    "This browser lacks native ZIP decompression; import the uncompressed .musicxml file",
  ],
  drums: ["Unpitched note needs midi-unpitched instrument mapping"],
  limits: [
    "The conversion has {0} documented limitation(s), shown in the import dialog. Continue and retain the original file in the project?",
  ],
} as const;

/**
 * Names a group of messages by its key in `MEANINGS`, such as `damaged` or `noScore`, eight in
 * all. As the type is derived, a key that is added or renamed there changes it at once, and the
 * nineteen `row` calls below don't compile until each has a text under the new key. The key itself
 * isn't passed on to `defineMessages`: it only ties a translated text to the English messages that
 * share it. So it can be renamed here and in the calls without any change to what a user reads.
 */
type Meaning = keyof typeof MEANINGS;
/**
 * The union of the English strings of all groups: `[Meaning]` gives the union of the lists,
 * `[number]` that of their items. This needs the `as const` above; without it the items would
 * widen to `string`, and so would this type. The strings serve as keys, so they have to match the
 * thrown ones letter by letter. For instance, `fifthsToKey(8)` reads index 15 of a list that ends
 * at 14, finds nothing and throws "Key signature outside supported ±7 fifths", which stands under
 * `damaged`. Such a message has to be reworded in both places together.
 */
type Message = (typeof MEANINGS)[Meaning][number];

/**
 * Turns the eight texts of one language into a table with an entry for each of the 35 English
 * messages, by copying each text to all messages of its group. The 17 messages under `damaged`
 * thus get the same sentence, while `drums` and `limits` have one message each. The parameter is a
 * `Record` over `Meaning`, so a language can't leave out a group: the compiler refuses the call. A
 * new English message in an existing group needs no new translation, but the text of that group
 * must be true of it in every language.
 */
function row(texts: Readonly<Record<Meaning, string>>): Record<Message, string> {
  // Works in two levels: the outer step takes a pair such as `drums` and its text, the inner one
  // makes a pair of English message and text for each message in the group. `flatMap` removes one
  // level of nesting, so what comes out is a flat list of pairs, as `Object.fromEntries` needs it;
  // with a plain `map` there would be eight lists of pairs instead. The cast is needed because
  // `Object.entries` types its keys as `string`, though the parameter's type names just the keys
  // of `MEANINGS`.
  const entries = Object.entries(texts).flatMap(([meaning, text]) =>
    MEANINGS[meaning as Meaning].map((message) => [message, text]),
  );
  // A later pair replaces an earlier one with the same key. No message stands in two groups now,
  // so the order of the groups in a call doesn't matter; if one did, the text of whichever group
  // comes last in the call would win, without an error. That the table is complete follows from
  // the parameter type and the loop above, not from a check of this result: the pairs are inferred
  // as plain arrays of strings, for which `Object.fromEntries` is declared to return `any`.
  return Object.fromEntries(entries);
}

// Runs when the module is loaded. The module exports nothing, so it has to be imported for this
// effect alone. The outer keys are language codes, and English has no row, since its texts are the
// keys inside of the rows. A text under `limits` must keep `{0}`, the place of the number,
// wherever the grammar of the language puts it. One text serves all numbers, so it has to read
// well for one limitation and for several: hence "limite(s)" in French, and in Russian a number in
// brackets behind the noun.
defineMessages({
  fr: row({
    damaged: "Le fichier MusicXML est endommagé.",
    noScore: "Ce fichier ne contient pas de partition MusicXML.",
    tooLarge: "Le fichier MusicXML est trop volumineux : 32 Mo au plus.",
    tooMuch: "La partition contient trop de parties ou de notes.",
    unsafe: "Le fichier contient des éléments qui pourraient être dangereux ; il n’a pas été ouvert.",
    unpackable:
      "Ce fichier compressé ne peut pas être décompressé ici. Importez la partition en .musicxml non compressé.",
    drums: "Une note de percussion n’indique pas quel instrument sonne.",
    limits:
      "La conversion a {0} limite(s), indiquée(s) dans la fenêtre d’importation. Continuer et garder le fichier d’origine dans le projet ?",
  }),
  it: row({
    damaged: "Il file MusicXML è danneggiato.",
    noScore: "Questo file non contiene una partitura MusicXML.",
    tooLarge: "Il file MusicXML è troppo grande: al massimo 32 MB.",
    tooMuch: "La partitura contiene troppe parti o troppe note.",
    unsafe: "Il file contiene elementi che potrebbero essere pericolosi; non è stato aperto.",
    unpackable:
      "Questo file compresso non può essere decompresso qui. Importa la partitura come .musicxml non compresso.",
    drums: "Una nota di percussione non indica quale strumento suona.",
    limits:
      "La conversione ha {0} limitazione/i, elencate nella finestra di importazione. Continuare e conservare il file originale nel progetto?",
  }),
  de: row({
    damaged: "Die MusicXML-Datei ist beschädigt.",
    noScore: "Diese Datei enthält keine MusicXML-Partitur.",
    tooLarge: "Die MusicXML-Datei ist zu groß: höchstens 32 MB.",
    tooMuch: "Die Partitur hat zu viele Stimmen oder Noten.",
    unsafe: "Die Datei enthält Teile, die gefährlich sein könnten; sie wurde nicht geöffnet.",
    unpackable:
      "Diese komprimierte Datei lässt sich hier nicht entpacken. Importieren Sie die Partitur als unkomprimierte .musicxml-Datei.",
    drums: "Eine Schlagzeugnote sagt nicht, welches Instrument klingt.",
    limits:
      "Die Umwandlung hat {0} bekannte Einschränkung(en), die im Importfenster stehen. Fortfahren und die Originaldatei im Projekt behalten?",
  }),
  es: row({
    damaged: "El archivo MusicXML está dañado.",
    noScore: "Este archivo no contiene una partitura MusicXML.",
    tooLarge: "El archivo MusicXML es demasiado grande: 32 MB como máximo.",
    tooMuch: "La partitura tiene demasiadas partes o notas.",
    unsafe: "El archivo contiene elementos que podrían ser peligrosos; no se ha abierto.",
    unpackable:
      "Este archivo comprimido no se puede descomprimir aquí. Importe la partitura como .musicxml sin comprimir.",
    drums: "Una nota de percusión no indica qué instrumento suena.",
    limits:
      "La conversión tiene {0} limitación(es), indicadas en la ventana de importación. ¿Continuar y conservar el archivo original en el proyecto?",
  }),
  pt: row({
    damaged: "O ficheiro MusicXML está danificado.",
    noScore: "Este ficheiro não contém uma partitura MusicXML.",
    tooLarge: "O ficheiro MusicXML é demasiado grande: no máximo 32 MB.",
    tooMuch: "A partitura tem demasiadas partes ou notas.",
    unsafe: "O ficheiro contém elementos que podem ser perigosos; não foi aberto.",
    unpackable:
      "Este ficheiro comprimido não pode ser descomprimido aqui. Importe a partitura como .musicxml não comprimido.",
    drums: "Uma nota de percussão não indica que instrumento soa.",
    limits:
      "A conversão tem {0} limitação(ões), indicadas na janela de importação. Continuar e guardar o ficheiro original no projeto?",
  }),
  nl: row({
    damaged: "Het MusicXML-bestand is beschadigd.",
    noScore: "Dit bestand bevat geen MusicXML-partituur.",
    tooLarge: "Het MusicXML-bestand is te groot: hoogstens 32 MB.",
    tooMuch: "De partituur heeft te veel partijen of noten.",
    unsafe: "Het bestand bevat onderdelen die gevaarlijk kunnen zijn; het is niet geopend.",
    unpackable:
      "Dit gecomprimeerde bestand kan hier niet worden uitgepakt. Importeer de partituur als ongecomprimeerd .musicxml-bestand.",
    drums: "Een slagwerknoot zegt niet welk instrument klinkt.",
    limits:
      "De omzetting heeft {0} bekende beperking(en), die in het importvenster staan. Doorgaan en het originele bestand in het project bewaren?",
  }),
  da: row({
    damaged: "MusicXML-filen er beskadiget.",
    noScore: "Denne fil indeholder ikke et MusicXML-partitur.",
    tooLarge: "MusicXML-filen er for stor: højst 32 MB.",
    tooMuch: "Partituret har for mange stemmer eller noder.",
    unsafe: "Filen indeholder dele, der kan være farlige; den blev ikke åbnet.",
    unpackable:
      "Denne komprimerede fil kan ikke pakkes ud her. Importér partituret som en ukomprimeret .musicxml-fil.",
    drums: "En slagtøjsnode siger ikke, hvilket instrument der klinger.",
    limits:
      "Konverteringen har {0} kendt(e) begrænsning(er), som vises i importvinduet. Vil du fortsætte og beholde den originale fil i projektet?",
  }),
  fi: row({
    damaged: "MusicXML-tiedosto on vahingoittunut.",
    noScore: "Tässä tiedostossa ei ole MusicXML-partituuria.",
    tooLarge: "MusicXML-tiedosto on liian suuri: enintään 32 Mt.",
    tooMuch: "Partituurissa on liikaa stemmoja tai nuotteja.",
    unsafe: "Tiedostossa on osia, jotka voivat olla vaarallisia; sitä ei avattu.",
    unpackable:
      "Tätä pakattua tiedostoa ei voi purkaa tässä. Tuo partituuri pakkaamattomana .musicxml-tiedostona.",
    drums: "Lyömäsoitinnuotti ei kerro, mikä soitin soi.",
    limits:
      "Muunnoksessa on {0} tunnettu(a) rajoitus(ta), jotka näkyvät tuonti-ikkunassa. Jatketaanko ja säilytetäänkö alkuperäinen tiedosto projektissa?",
  }),
  sv: row({
    damaged: "MusicXML-filen är skadad.",
    noScore: "Den här filen innehåller inget MusicXML-partitur.",
    tooLarge: "MusicXML-filen är för stor: högst 32 MB.",
    tooMuch: "Partituret har för många stämmor eller noter.",
    unsafe: "Filen innehåller delar som kan vara farliga; den öppnades inte.",
    unpackable:
      "Den här komprimerade filen kan inte packas upp här. Importera partituret som en okomprimerad .musicxml-fil.",
    drums: "En slagverksnot säger inte vilket instrument som klingar.",
    limits:
      "Konverteringen har {0} känd(a) begränsning(ar), som visas i importfönstret. Vill du fortsätta och behålla originalfilen i projektet?",
  }),
  nb: row({
    damaged: "MusicXML-filen er skadet.",
    noScore: "Denne filen inneholder ikke noe MusicXML-partitur.",
    tooLarge: "MusicXML-filen er for stor: høyst 32 MB.",
    tooMuch: "Partituret har for mange stemmer eller noter.",
    unsafe: "Filen inneholder deler som kan være farlige; den ble ikke åpnet.",
    unpackable:
      "Denne komprimerte filen kan ikke pakkes ut her. Importer partituret som en ukomprimert .musicxml-fil.",
    drums: "En slagverknote sier ikke hvilket instrument som klinger.",
    limits:
      "Konverteringen har {0} kjent(e) begrensning(er), som vises i importvinduet. Vil du fortsette og beholde originalfilen i prosjektet?",
  }),
  is: row({
    damaged: "MusicXML-skráin er skemmd.",
    noScore: "Engin MusicXML-raddskrá er í þessari skrá.",
    tooLarge: "MusicXML-skráin er of stór: 32 MB í mesta lagi.",
    tooMuch: "Of margar raddir eða nótur eru í raddskránni.",
    unsafe: "Í skránni eru hlutar sem gætu verið hættulegir; hún var ekki opnuð.",
    unpackable:
      "Ekki er hægt að afþjappa þessa skrá hér. Flyttu raddskrána inn sem óþjappaða .musicxml-skrá.",
    drums: "Slagverksnóta segir ekki hvaða hljóðfæri hljómar.",
    limits:
      "Umbreytingin hefur {0} þekkta(r) takmörkun/takmarkanir sem sjást í innflutningsglugganum. Viltu halda áfram og geyma upprunalegu skrána í verkefninu?",
  }),
  el: row({
    damaged: "Το αρχείο MusicXML είναι κατεστραμμένο.",
    noScore: "Αυτό το αρχείο δεν περιέχει παρτιτούρα MusicXML.",
    tooLarge: "Το αρχείο MusicXML είναι πολύ μεγάλο: το πολύ 32 MB.",
    tooMuch: "Η παρτιτούρα έχει πάρα πολλά μέρη ή νότες.",
    unsafe: "Το αρχείο περιέχει στοιχεία που μπορεί να είναι επικίνδυνα· δεν άνοιξε.",
    unpackable:
      "Αυτό το συμπιεσμένο αρχείο δεν αποσυμπιέζεται εδώ. Εισαγάγετε την παρτιτούρα ως ασυμπίεστο αρχείο .musicxml.",
    drums: "Μια νότα κρουστών δεν λέει ποιο όργανο ηχεί.",
    limits:
      "Η μετατροπή έχει {0} γνωστό/ούς περιορισμό/ούς, που φαίνονται στο παράθυρο εισαγωγής. Να συνεχιστεί και να μείνει το αρχικό αρχείο στο έργο;",
  }),
  tr: row({
    damaged: "MusicXML dosyası bozuk.",
    noScore: "Bu dosyada MusicXML partisyonu yok.",
    tooLarge: "MusicXML dosyası çok büyük: en fazla 32 MB.",
    tooMuch: "Partisyonda çok fazla parti veya nota var.",
    unsafe: "Dosyada tehlikeli olabilecek öğeler var; dosya açılmadı.",
    unpackable:
      "Bu sıkıştırılmış dosya burada açılamıyor. Partisyonu sıkıştırılmamış .musicxml dosyası olarak içe aktarın.",
    drums: "Bir vurmalı çalgı notası hangi çalgının çaldığını belirtmiyor.",
    limits:
      "Dönüştürmenin içe aktarma penceresinde gösterilen {0} bilinen sınırlaması var. Devam edilsin ve özgün dosya projede saklansın mı?",
  }),
  ru: row({
    damaged: "Файл MusicXML повреждён.",
    noScore: "В этом файле нет партитуры MusicXML.",
    tooLarge: "Файл MusicXML слишком велик: не более 32 МБ.",
    tooMuch: "В партитуре слишком много партий или нот.",
    unsafe: "Файл содержит элементы, которые могут быть опасны; он не открыт.",
    unpackable:
      "Этот сжатый файл нельзя распаковать здесь. Импортируйте партитуру как несжатый файл .musicxml.",
    drums: "У ноты ударных не указано, какой инструмент звучит.",
    limits:
      "У преобразования есть известные ограничения ({0}), они показаны в окне импорта. Продолжить и сохранить исходный файл в проекте?",
  }),
  zh: row({
    damaged: "MusicXML 文件已损坏。",
    noScore: "此文件中没有 MusicXML 乐谱。",
    tooLarge: "MusicXML 文件过大：最多 32 MB。",
    tooMuch: "乐谱的声部或音符过多。",
    unsafe: "文件含有可能不安全的内容，未打开。",
    unpackable: "无法在此解压该文件。请将乐谱作为未压缩的 .musicxml 文件导入。",
    drums: "有一个打击乐音符未说明是哪种乐器。",
    limits: "转换有 {0} 项已知限制，已在导入窗口中列出。是否继续，并在项目中保留原文件？",
  }),
  ja: row({
    damaged: "MusicXML ファイルが壊れています。",
    noScore: "このファイルに MusicXML の楽譜はありません。",
    tooLarge: "MusicXML ファイルが大きすぎます。上限は 32 MB です。",
    tooMuch: "楽譜のパートまたは音符が多すぎます。",
    unsafe: "安全でない可能性のある内容が含まれているため、ファイルを開きませんでした。",
    unpackable:
      "この圧縮ファイルはここでは展開できません。圧縮していない .musicxml ファイルを読み込んでください。",
    drums: "打楽器の音符に、どの楽器が鳴るかの指定がありません。",
    limits:
      "変換には既知の制限が {0} 件あり、読み込みのダイアログに表示されています。続けて、元のファイルをプロジェクトに残しますか？",
  }),
  ko: row({
    damaged: "MusicXML 파일이 손상되었습니다.",
    noScore: "이 파일에는 MusicXML 악보가 없습니다.",
    tooLarge: "MusicXML 파일이 너무 큽니다. 최대 32MB입니다.",
    tooMuch: "악보에 파트나 음표가 너무 많습니다.",
    unsafe: "안전하지 않을 수 있는 내용이 들어 있어 파일을 열지 않았습니다.",
    unpackable: "이 압축 파일은 여기서 풀 수 없습니다. 압축하지 않은 .musicxml 파일로 가져오세요.",
    drums: "타악기 음표에 어떤 악기가 울리는지 지정되어 있지 않습니다.",
    limits:
      "변환에 알려진 제한이 {0}개 있으며 가져오기 창에 표시됩니다. 계속하고 원본 파일을 프로젝트에 보관할까요?",
  }),
  ar: row({
    damaged: "ملف MusicXML تالف.",
    noScore: "لا يحتوي هذا الملف على نوتة MusicXML.",
    tooLarge: "ملف MusicXML كبير جدًا: الحد الأقصى 32 ميغابايت.",
    tooMuch: "في النوتة أجزاء أو نغمات أكثر من اللازم.",
    unsafe: "يحتوي الملف على عناصر قد تكون خطرة، فلم يُفتح.",
    unpackable: "لا يمكن فك ضغط هذا الملف هنا. استورد النوتة كملف .musicxml غير مضغوط.",
    drums: "لا تحدد إحدى نغمات الإيقاع أي آلة تعزف.",
    limits:
      "للتحويل {0} من القيود المعروفة، وهي مبيّنة في نافذة الاستيراد. هل تريد المتابعة والاحتفاظ بالملف الأصلي في المشروع؟",
  }),
  he: row({
    damaged: "קובץ ה־MusicXML פגום.",
    noScore: "אין בקובץ הזה פרטיטורת MusicXML.",
    tooLarge: "קובץ ה־MusicXML גדול מדי: 32 מ״ב לכל היותר.",
    tooMuch: "בפרטיטורה יש יותר מדי תפקידים או תווים.",
    unsafe: "הקובץ מכיל רכיבים שעלולים להיות מסוכנים; הוא לא נפתח.",
    unpackable: "אי אפשר לחלץ כאן את הקובץ הדחוס. יש לייבא את הפרטיטורה כקובץ .musicxml לא דחוס.",
    drums: "תו של כלי הקשה אינו מציין איזה כלי נשמע.",
    limits: "להמרה יש {0} מגבלות ידועות, המוצגות בחלון הייבוא. להמשיך ולשמור את הקובץ המקורי בפרויקט?",
  }),
});
