/** Why an edit in the tracker is refused. */
import { defineMessages } from "../../platform/localization/messages";

defineMessages({
  fr: {
    "No notes selected and the current cell is empty.":
      "Aucune note sélectionnée et la cellule courante est vide.",
    "Clipboard limit: 20,000 notes.": "Limite du presse-papiers : 20 000 notes.",
    "The internal note clipboard is empty.": "Le presse-papiers interne des notes est vide.",
    "Not enough destination voices. Add voices before pasting.":
      "Pas assez de voix à l’arrivée. Ajoutez des voix avant de coller.",
    "The transposed notes would exceed MIDI pitches 0–127. Nothing changed.":
      "Les notes transposées sortiraient des hauteurs MIDI 0–127. Rien n’a changé.",
    "Invalid note duration. Nothing pasted.": "Durée de note invalide. Rien n’a été collé.",
    "A note of the same pitch already overlaps this destination. Nothing pasted.":
      "Une note de même hauteur occupe déjà cette place. Rien n’a été collé.",
    "Keyboard note is outside the MIDI range": "La note du clavier sort de l’étendue MIDI",
    "Stop playback before keyboard entry": "Arrêtez la lecture avant la saisie au clavier",
    "Add a voice before entering notes": "Ajoutez une voix avant d’écrire des notes",
    "This cell contains a chord; edit it in ABC or select notes explicitly":
      "Cette cellule contient un accord ; modifiez-le en ABC ou sélectionnez ses notes",
    "ℹ A note already exists in this cell": "Une note existe déjà dans cette cellule",
  },
  it: {
    "No notes selected and the current cell is empty.":
      "Nessuna nota selezionata e la cella corrente è vuota.",
    "Clipboard limit: 20,000 notes.": "Limite degli appunti: 20.000 note.",
    "The internal note clipboard is empty.": "Gli appunti interni delle note sono vuoti.",
    "Not enough destination voices. Add voices before pasting.":
      "Non ci sono abbastanza voci di arrivo. Aggiungi voci prima di incollare.",
    "The transposed notes would exceed MIDI pitches 0–127. Nothing changed.":
      "Le note trasposte uscirebbero dalle altezze MIDI 0–127. Nulla è cambiato.",
    "Invalid note duration. Nothing pasted.": "Durata della nota non valida. Nulla è stato incollato.",
    "A note of the same pitch already overlaps this destination. Nothing pasted.":
      "Una nota della stessa altezza occupa già questo posto. Nulla è stato incollato.",
    "Keyboard note is outside the MIDI range": "La nota della tastiera è fuori dall’estensione MIDI",
    "Stop playback before keyboard entry": "Ferma la riproduzione prima di scrivere dalla tastiera",
    "Add a voice before entering notes": "Aggiungi una voce prima di inserire note",
    "This cell contains a chord; edit it in ABC or select notes explicitly":
      "Questa cella contiene un accordo; modificalo in ABC o seleziona le sue note",
    "ℹ A note already exists in this cell": "In questa cella c’è già una nota",
  },
  de: {
    "No notes selected and the current cell is empty.":
      "Keine Noten ausgewählt, und die aktuelle Zelle ist leer.",
    "Clipboard limit: 20,000 notes.": "Grenze der Zwischenablage: 20.000 Noten.",
    "The internal note clipboard is empty.": "Die interne Zwischenablage für Noten ist leer.",
    "Not enough destination voices. Add voices before pasting.":
      "Am Ziel fehlen Stimmen. Füge vor dem Einfügen Stimmen hinzu.",
    "The transposed notes would exceed MIDI pitches 0–127. Nothing changed.":
      "Die transponierten Noten lägen außerhalb der MIDI-Tonhöhen 0–127. Nichts wurde geändert.",
    "Invalid note duration. Nothing pasted.": "Ungültige Notenlänge. Nichts wurde eingefügt.",
    "A note of the same pitch already overlaps this destination. Nothing pasted.":
      "Eine Note gleicher Höhe liegt schon an dieser Stelle. Nichts wurde eingefügt.",
    "Keyboard note is outside the MIDI range": "Die Note der Tastatur liegt außerhalb des MIDI-Umfangs",
    "Stop playback before keyboard entry": "Stoppe die Wiedergabe, bevor du mit der Tastatur schreibst",
    "Add a voice before entering notes": "Füge eine Stimme hinzu, bevor du Noten schreibst",
    "This cell contains a chord; edit it in ABC or select notes explicitly":
      "Diese Zelle enthält einen Akkord; ändere ihn im ABC oder wähle seine Noten aus",
    "ℹ A note already exists in this cell": "In dieser Zelle steht die Note schon",
  },
  es: {
    "No notes selected and the current cell is empty.":
      "No hay notas seleccionadas y la celda actual está vacía.",
    "Clipboard limit: 20,000 notes.": "Límite del portapapeles: 20 000 notas.",
    "The internal note clipboard is empty.": "El portapapeles interno de notas está vacío.",
    "Not enough destination voices. Add voices before pasting.":
      "Faltan voces en el destino. Añade voces antes de pegar.",
    "The transposed notes would exceed MIDI pitches 0–127. Nothing changed.":
      "Las notas transportadas saldrían de las alturas MIDI 0–127. No ha cambiado nada.",
    "Invalid note duration. Nothing pasted.": "Duración de nota no válida. No se ha pegado nada.",
    "A note of the same pitch already overlaps this destination. Nothing pasted.":
      "Una nota de la misma altura ya ocupa este lugar. No se ha pegado nada.",
    "Keyboard note is outside the MIDI range": "La nota del teclado está fuera de la extensión MIDI",
    "Stop playback before keyboard entry": "Detén la reproducción antes de escribir con el teclado",
    "Add a voice before entering notes": "Añade una voz antes de escribir notas",
    "This cell contains a chord; edit it in ABC or select notes explicitly":
      "Esta celda contiene un acorde; edítalo en ABC o selecciona sus notas",
    "ℹ A note already exists in this cell": "Ya hay una nota en esta celda",
  },
  pt: {
    "No notes selected and the current cell is empty.":
      "Nenhuma nota selecionada e a célula atual está vazia.",
    "Clipboard limit: 20,000 notes.": "Limite da área de transferência: 20.000 notas.",
    "The internal note clipboard is empty.": "A área de transferência interna de notas está vazia.",
    "Not enough destination voices. Add voices before pasting.":
      "Faltam vozes no destino. Acrescente vozes antes de colar.",
    "The transposed notes would exceed MIDI pitches 0–127. Nothing changed.":
      "As notas transpostas sairiam das alturas MIDI 0–127. Nada mudou.",
    "Invalid note duration. Nothing pasted.": "Duração de nota inválida. Nada foi colado.",
    "A note of the same pitch already overlaps this destination. Nothing pasted.":
      "Uma nota da mesma altura já ocupa este lugar. Nada foi colado.",
    "Keyboard note is outside the MIDI range": "A nota do teclado está fora da extensão MIDI",
    "Stop playback before keyboard entry": "Pare a reprodução antes de escrever com o teclado",
    "Add a voice before entering notes": "Acrescente uma voz antes de escrever notas",
    "This cell contains a chord; edit it in ABC or select notes explicitly":
      "Esta célula contém um acorde; edite-o em ABC ou selecione suas notas",
    "ℹ A note already exists in this cell": "Já existe uma nota nesta célula",
  },
  nl: {
    "No notes selected and the current cell is empty.": "Geen noten geselecteerd en de huidige cel is leeg.",
    "Clipboard limit: 20,000 notes.": "Grens van het klembord: 20.000 noten.",
    "The internal note clipboard is empty.": "Het interne klembord voor noten is leeg.",
    "Not enough destination voices. Add voices before pasting.":
      "Te weinig stemmen op de bestemming. Voeg stemmen toe voor je plakt.",
    "The transposed notes would exceed MIDI pitches 0–127. Nothing changed.":
      "De getransponeerde noten vallen buiten de MIDI-toonhoogten 0–127. Er is niets veranderd.",
    "Invalid note duration. Nothing pasted.": "Ongeldige nootlengte. Er is niets geplakt.",
    "A note of the same pitch already overlaps this destination. Nothing pasted.":
      "Een noot van dezelfde hoogte ligt al op deze plaats. Er is niets geplakt.",
    "Keyboard note is outside the MIDI range": "De noot van het toetsenbord valt buiten het MIDI-bereik",
    "Stop playback before keyboard entry": "Stop de weergave voor je met het toetsenbord schrijft",
    "Add a voice before entering notes": "Voeg een stem toe voor je noten schrijft",
    "This cell contains a chord; edit it in ABC or select notes explicitly":
      "Deze cel bevat een akkoord; bewerk het in ABC of selecteer de noten",
    "ℹ A note already exists in this cell": "In deze cel staat al een noot",
  },
  da: {
    "No notes selected and the current cell is empty.": "Ingen noder er valgt, og den aktuelle celle er tom.",
    "Clipboard limit: 20,000 notes.": "Grænse for udklipsholderen: 20.000 noder.",
    "The internal note clipboard is empty.": "Den interne udklipsholder til noder er tom.",
    "Not enough destination voices. Add voices before pasting.":
      "Der er for få stemmer ved målet. Tilføj stemmer, før du sætter ind.",
    "The transposed notes would exceed MIDI pitches 0–127. Nothing changed.":
      "De transponerede noder ville falde uden for MIDI-tonehøjderne 0–127. Intet er ændret.",
    "Invalid note duration. Nothing pasted.": "Ugyldig nodelængde. Intet er sat ind.",
    "A note of the same pitch already overlaps this destination. Nothing pasted.":
      "En node med samme tonehøjde ligger allerede her. Intet er sat ind.",
    "Keyboard note is outside the MIDI range": "Tastaturets node ligger uden for MIDI-omfanget",
    "Stop playback before keyboard entry": "Stop afspilningen, før du skriver med tastaturet",
    "Add a voice before entering notes": "Tilføj en stemme, før du skriver noder",
    "This cell contains a chord; edit it in ABC or select notes explicitly":
      "Cellen indeholder en akkord; redigér den i ABC, eller vælg dens noder",
    "ℹ A note already exists in this cell": "Der er allerede en node i cellen",
  },
  fi: {
    "No notes selected and the current cell is empty.": "Nuotteja ei ole valittu, ja nykyinen solu on tyhjä.",
    "Clipboard limit: 20,000 notes.": "Leikepöydän raja: 20 000 nuottia.",
    "The internal note clipboard is empty.": "Nuottien sisäinen leikepöytä on tyhjä.",
    "Not enough destination voices. Add voices before pasting.":
      "Kohteessa on liian vähän stemmoja. Lisää stemmoja ennen liittämistä.",
    "The transposed notes would exceed MIDI pitches 0–127. Nothing changed.":
      "Siirretyt nuotit menisivät MIDI-korkeuksien 0–127 ulkopuolelle. Mikään ei muuttunut.",
    "Invalid note duration. Nothing pasted.": "Virheellinen nuotin kesto. Mitään ei liitetty.",
    "A note of the same pitch already overlaps this destination. Nothing pasted.":
      "Samankorkuinen nuotti on jo tässä kohdassa. Mitään ei liitetty.",
    "Keyboard note is outside the MIDI range": "Näppäimistön nuotti on MIDI-alueen ulkopuolella",
    "Stop playback before keyboard entry": "Pysäytä toisto ennen kuin kirjoitat näppäimistöllä",
    "Add a voice before entering notes": "Lisää stemma ennen nuottien kirjoittamista",
    "This cell contains a chord; edit it in ABC or select notes explicitly":
      "Solussa on sointu; muokkaa sitä ABC-tekstissä tai valitse sen nuotit",
    "ℹ A note already exists in this cell": "Solussa on jo nuotti",
  },
  sv: {
    "No notes selected and the current cell is empty.":
      "Inga noter är markerade och den aktuella cellen är tom.",
    "Clipboard limit: 20,000 notes.": "Gräns för urklippet: 20 000 noter.",
    "The internal note clipboard is empty.": "Det interna urklippet för noter är tomt.",
    "Not enough destination voices. Add voices before pasting.":
      "Det saknas stämmor vid målet. Lägg till stämmor innan du klistrar in.",
    "The transposed notes would exceed MIDI pitches 0–127. Nothing changed.":
      "De transponerade noterna skulle hamna utanför MIDI-tonhöjderna 0–127. Inget har ändrats.",
    "Invalid note duration. Nothing pasted.": "Ogiltig notlängd. Inget har klistrats in.",
    "A note of the same pitch already overlaps this destination. Nothing pasted.":
      "En not med samma tonhöjd ligger redan här. Inget har klistrats in.",
    "Keyboard note is outside the MIDI range": "Tangentbordets not ligger utanför MIDI-omfånget",
    "Stop playback before keyboard entry": "Stoppa uppspelningen innan du skriver med tangentbordet",
    "Add a voice before entering notes": "Lägg till en stämma innan du skriver noter",
    "This cell contains a chord; edit it in ABC or select notes explicitly":
      "Cellen innehåller ett ackord; redigera det i ABC eller markera dess noter",
    "ℹ A note already exists in this cell": "Det finns redan en not i cellen",
  },
  nb: {
    "No notes selected and the current cell is empty.":
      "Ingen noter er valgt, og den aktuelle cellen er tom.",
    "Clipboard limit: 20,000 notes.": "Grense for utklippstavlen: 20 000 noter.",
    "The internal note clipboard is empty.": "Den interne utklippstavlen for noter er tom.",
    "Not enough destination voices. Add voices before pasting.":
      "Det er for få stemmer ved målet. Legg til stemmer før du limer inn.",
    "The transposed notes would exceed MIDI pitches 0–127. Nothing changed.":
      "De transponerte notene ville havne utenfor MIDI-tonehøydene 0–127. Ingenting er endret.",
    "Invalid note duration. Nothing pasted.": "Ugyldig notelengde. Ingenting er limt inn.",
    "A note of the same pitch already overlaps this destination. Nothing pasted.":
      "En note med samme tonehøyde ligger allerede her. Ingenting er limt inn.",
    "Keyboard note is outside the MIDI range": "Tastaturets note ligger utenfor MIDI-omfanget",
    "Stop playback before keyboard entry": "Stopp avspillingen før du skriver med tastaturet",
    "Add a voice before entering notes": "Legg til en stemme før du skriver noter",
    "This cell contains a chord; edit it in ABC or select notes explicitly":
      "Cellen inneholder en akkord; rediger den i ABC, eller velg notene",
    "ℹ A note already exists in this cell": "Det er allerede en note i cellen",
  },
  is: {
    "No notes selected and the current cell is empty.":
      "Engar nótur eru valdar og núverandi reitur er tómur.",
    "Clipboard limit: 20,000 notes.": "Hámark klippiborðs: 20.000 nótur.",
    "The internal note clipboard is empty.": "Innra klippiborð nótna er tómt.",
    "Not enough destination voices. Add voices before pasting.":
      "Of fáar raddir á áfangastað. Bættu við röddum áður en þú límir.",
    "The transposed notes would exceed MIDI pitches 0–127. Nothing changed.":
      "Tónfluttar nótur færu út fyrir MIDI-tónhæðirnar 0–127. Ekkert breyttist.",
    "Invalid note duration. Nothing pasted.": "Ógild nótulengd. Ekkert var límt.",
    "A note of the same pitch already overlaps this destination. Nothing pasted.":
      "Nóta með sömu tónhæð er þegar hér. Ekkert var límt.",
    "Keyboard note is outside the MIDI range": "Nóta lyklaborðsins er utan MIDI-sviðsins",
    "Stop playback before keyboard entry": "Stöðvaðu spilun áður en þú skrifar með lyklaborðinu",
    "Add a voice before entering notes": "Bættu við rödd áður en þú skrifar nótur",
    "This cell contains a chord; edit it in ABC or select notes explicitly":
      "Reiturinn inniheldur hljóm; breyttu honum í ABC eða veldu nóturnar",
    "ℹ A note already exists in this cell": "Nóta er þegar í þessum reit",
  },
  el: {
    "No notes selected and the current cell is empty.":
      "Δεν έχουν επιλεγεί νότες και το τρέχον κελί είναι κενό.",
    "Clipboard limit: 20,000 notes.": "Όριο προχείρου: 20.000 νότες.",
    "The internal note clipboard is empty.": "Το εσωτερικό πρόχειρο νοτών είναι κενό.",
    "Not enough destination voices. Add voices before pasting.":
      "Δεν υπάρχουν αρκετές φωνές στον προορισμό. Προσθέστε φωνές πριν την επικόλληση.",
    "The transposed notes would exceed MIDI pitches 0–127. Nothing changed.":
      "Οι μεταφερμένες νότες θα έβγαιναν από τα τονικά ύψη MIDI 0–127. Τίποτα δεν άλλαξε.",
    "Invalid note duration. Nothing pasted.": "Μη έγκυρη διάρκεια νότας. Τίποτα δεν επικολλήθηκε.",
    "A note of the same pitch already overlaps this destination. Nothing pasted.":
      "Μια νότα ίδιου ύψους βρίσκεται ήδη εδώ. Τίποτα δεν επικολλήθηκε.",
    "Keyboard note is outside the MIDI range": "Η νότα του πληκτρολογίου είναι εκτός της έκτασης MIDI",
    "Stop playback before keyboard entry": "Σταματήστε την αναπαραγωγή πριν γράψετε με το πληκτρολόγιο",
    "Add a voice before entering notes": "Προσθέστε μια φωνή πριν γράψετε νότες",
    "This cell contains a chord; edit it in ABC or select notes explicitly":
      "Το κελί περιέχει συγχορδία· επεξεργαστείτε την στο ABC ή επιλέξτε τις νότες της",
    "ℹ A note already exists in this cell": "Υπάρχει ήδη νότα σε αυτό το κελί",
  },
  tr: {
    "No notes selected and the current cell is empty.": "Seçili nota yok ve geçerli hücre boş.",
    "Clipboard limit: 20,000 notes.": "Pano sınırı: 20.000 nota.",
    "The internal note clipboard is empty.": "İç nota panosu boş.",
    "Not enough destination voices. Add voices before pasting.":
      "Hedefte yeterli parti yok. Yapıştırmadan önce parti ekleyin.",
    "The transposed notes would exceed MIDI pitches 0–127. Nothing changed.":
      "Aktarılan notalar 0–127 MIDI perdelerini aşardı. Hiçbir şey değişmedi.",
    "Invalid note duration. Nothing pasted.": "Geçersiz nota süresi. Hiçbir şey yapıştırılmadı.",
    "A note of the same pitch already overlaps this destination. Nothing pasted.":
      "Aynı perdeden bir nota zaten burada. Hiçbir şey yapıştırılmadı.",
    "Keyboard note is outside the MIDI range": "Klavyedeki nota MIDI sınırlarının dışında",
    "Stop playback before keyboard entry": "Klavyeyle yazmadan önce çalmayı durdurun",
    "Add a voice before entering notes": "Nota yazmadan önce bir parti ekleyin",
    "This cell contains a chord; edit it in ABC or select notes explicitly":
      "Bu hücrede bir akor var; ABC’de düzenleyin ya da notalarını seçin",
    "ℹ A note already exists in this cell": "Bu hücrede zaten bir nota var",
  },
  ru: {
    "No notes selected and the current cell is empty.": "Ноты не выбраны, и текущая ячейка пуста.",
    "Clipboard limit: 20,000 notes.": "Предел буфера: 20 000 нот.",
    "The internal note clipboard is empty.": "Внутренний буфер нот пуст.",
    "Not enough destination voices. Add voices before pasting.":
      "В месте назначения не хватает голосов. Добавьте голоса перед вставкой.",
    "The transposed notes would exceed MIDI pitches 0–127. Nothing changed.":
      "Транспонированные ноты вышли бы за высоты MIDI 0–127. Ничего не изменено.",
    "Invalid note duration. Nothing pasted.": "Недопустимая длительность ноты. Ничего не вставлено.",
    "A note of the same pitch already overlaps this destination. Nothing pasted.":
      "Нота той же высоты уже занимает это место. Ничего не вставлено.",
    "Keyboard note is outside the MIDI range": "Нота клавиатуры вне диапазона MIDI",
    "Stop playback before keyboard entry": "Остановите воспроизведение перед вводом с клавиатуры",
    "Add a voice before entering notes": "Добавьте голос, прежде чем вводить ноты",
    "This cell contains a chord; edit it in ABC or select notes explicitly":
      "В ячейке аккорд; измените его в ABC или выделите его ноты",
    "ℹ A note already exists in this cell": "В этой ячейке уже есть нота",
  },
  zh: {
    "No notes selected and the current cell is empty.": "没有选中音符，且当前单元格为空。",
    "Clipboard limit: 20,000 notes.": "剪贴板上限：20,000 个音符。",
    "The internal note clipboard is empty.": "内部音符剪贴板为空。",
    "Not enough destination voices. Add voices before pasting.": "目标声部不足。请先添加声部再粘贴。",
    "The transposed notes would exceed MIDI pitches 0–127. Nothing changed.":
      "移调后的音符会超出 MIDI 音高 0–127。未作更改。",
    "Invalid note duration. Nothing pasted.": "音符时值无效。未粘贴任何内容。",
    "A note of the same pitch already overlaps this destination. Nothing pasted.":
      "此处已有相同音高的音符。未粘贴任何内容。",
    "Keyboard note is outside the MIDI range": "键盘音符超出 MIDI 范围",
    "Stop playback before keyboard entry": "请先停止播放再用键盘输入",
    "Add a voice before entering notes": "请先添加声部再输入音符",
    "This cell contains a chord; edit it in ABC or select notes explicitly":
      "此单元格包含和弦；请在 ABC 中编辑或选中其音符",
    "ℹ A note already exists in this cell": "此单元格中已有音符",
  },
  ja: {
    "No notes selected and the current cell is empty.": "音符が選択されておらず、現在のセルは空です。",
    "Clipboard limit: 20,000 notes.": "クリップボードの上限：20,000 音符。",
    "The internal note clipboard is empty.": "内部の音符クリップボードは空です。",
    "Not enough destination voices. Add voices before pasting.":
      "貼り付け先の声部が足りません。先に声部を追加してください。",
    "The transposed notes would exceed MIDI pitches 0–127. Nothing changed.":
      "移調した音符が MIDI の高さ 0–127 を超えます。何も変わっていません。",
    "Invalid note duration. Nothing pasted.": "音符の長さが無効です。何も貼り付けていません。",
    "A note of the same pitch already overlaps this destination. Nothing pasted.":
      "同じ高さの音符がすでにここにあります。何も貼り付けていません。",
    "Keyboard note is outside the MIDI range": "キーボードの音が MIDI の範囲を超えています",
    "Stop playback before keyboard entry": "キーボードで入力する前に再生を止めてください",
    "Add a voice before entering notes": "音符を入力する前に声部を追加してください",
    "This cell contains a chord; edit it in ABC or select notes explicitly":
      "このセルには和音があります。ABC で編集するか、音符を選択してください",
    "ℹ A note already exists in this cell": "このセルにはすでに音符があります",
  },
  ko: {
    "No notes selected and the current cell is empty.": "선택한 음표가 없고 현재 칸이 비어 있습니다.",
    "Clipboard limit: 20,000 notes.": "클립보드 한도: 음표 20,000개.",
    "The internal note clipboard is empty.": "내부 음표 클립보드가 비어 있습니다.",
    "Not enough destination voices. Add voices before pasting.":
      "대상 성부가 부족합니다. 붙여넣기 전에 성부를 추가하세요.",
    "The transposed notes would exceed MIDI pitches 0–127. Nothing changed.":
      "옮긴 음표가 MIDI 음높이 0–127을 벗어납니다. 바뀐 것은 없습니다.",
    "Invalid note duration. Nothing pasted.": "음표 길이가 올바르지 않습니다. 붙여넣지 않았습니다.",
    "A note of the same pitch already overlaps this destination. Nothing pasted.":
      "같은 음높이의 음표가 이미 여기에 있습니다. 붙여넣지 않았습니다.",
    "Keyboard note is outside the MIDI range": "키보드 음이 MIDI 범위를 벗어납니다",
    "Stop playback before keyboard entry": "키보드로 입력하기 전에 재생을 멈추세요",
    "Add a voice before entering notes": "음표를 입력하기 전에 성부를 추가하세요",
    "This cell contains a chord; edit it in ABC or select notes explicitly":
      "이 칸에는 화음이 있습니다. ABC에서 편집하거나 음표를 선택하세요",
    "ℹ A note already exists in this cell": "이 칸에는 이미 음표가 있습니다",
  },
  ar: {
    "No notes selected and the current cell is empty.": "لم تُحدد نغمات، والخلية الحالية فارغة.",
    "Clipboard limit: 20,000 notes.": "حد الحافظة: 20,000 نغمة.",
    "The internal note clipboard is empty.": "الحافظة الداخلية للنغمات فارغة.",
    "Not enough destination voices. Add voices before pasting.":
      "الأصوات في الوجهة غير كافية. أضف أصواتًا قبل اللصق.",
    "The transposed notes would exceed MIDI pitches 0–127. Nothing changed.":
      "ستتجاوز النغمات المنقولة طبقات MIDI من 0 إلى 127. لم يتغير شيء.",
    "Invalid note duration. Nothing pasted.": "مدة النغمة غير صالحة. لم يُلصق شيء.",
    "A note of the same pitch already overlaps this destination. Nothing pasted.":
      "توجد هنا نغمة من الطبقة نفسها. لم يُلصق شيء.",
    "Keyboard note is outside the MIDI range": "نغمة لوحة المفاتيح خارج مدى MIDI",
    "Stop playback before keyboard entry": "أوقف التشغيل قبل الإدخال من لوحة المفاتيح",
    "Add a voice before entering notes": "أضف صوتًا قبل إدخال النغمات",
    "This cell contains a chord; edit it in ABC or select notes explicitly":
      "تحتوي هذه الخلية على تآلف؛ حرره في ABC أو حدد نغماته",
    "ℹ A note already exists in this cell": "توجد نغمة في هذه الخلية",
  },
  he: {
    "No notes selected and the current cell is empty.": "לא נבחרו תווים והתא הנוכחי ריק.",
    "Clipboard limit: 20,000 notes.": "מגבלת הלוח: 20,000 תווים.",
    "The internal note clipboard is empty.": "לוח התווים הפנימי ריק.",
    "Not enough destination voices. Add voices before pasting.":
      "אין די קולות ביעד. הוסיפו קולות לפני ההדבקה.",
    "The transposed notes would exceed MIDI pitches 0–127. Nothing changed.":
      "התווים המועברים יחרגו מגובהי MIDI‏ 0–127. דבר לא השתנה.",
    "Invalid note duration. Nothing pasted.": "משך התו אינו תקין. דבר לא הודבק.",
    "A note of the same pitch already overlaps this destination. Nothing pasted.":
      "תו באותו גובה כבר נמצא כאן. דבר לא הודבק.",
    "Keyboard note is outside the MIDI range": "התו מן המקלדת מחוץ לטווח של MIDI",
    "Stop playback before keyboard entry": "עצרו את הנגינה לפני הזנה מן המקלדת",
    "Add a voice before entering notes": "הוסיפו קול לפני הזנת תווים",
    "This cell contains a chord; edit it in ABC or select notes explicitly":
      "בתא הזה יש אקורד; ערכו אותו ב‑ABC או בחרו את תוויו",
    "ℹ A note already exists in this cell": "כבר יש תו בתא הזה",
  },
});
