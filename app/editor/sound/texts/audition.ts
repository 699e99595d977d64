/** The help about hearing notes while they are edited, and the hint of the status panel's edge. */
import { defineMessages } from "../../platform/localization/messages";

/** English; keys of the dictionaries. */
export const AUDITION_HELP = {
  title: "Note audition and panel sizing",
  click:
    "Click a piano-roll note to hear its own instrument and velocity. Shift-click adds and auditions a note.",
  drag: "Dragging notes auditions each new destination in the piano roll, tracker and score. Rapid movements are grouped; release auditions the accepted final position.",
  selection:
    "A rectangle selection is auditioned on release, up to 16 notes. Esc cancels a note drag without editing the source.",
  status:
    "The status panel stays open. Drag the boundary above it to change its height. Arrow keys resize; Shift moves faster; double-click or Enter restores the default height.",
} as const;

export const RESIZER_HINT = "Drag to resize the status panel; double-click to reset its height";

const { title, click, drag, selection, status } = AUDITION_HELP;

defineMessages<(typeof AUDITION_HELP)[keyof typeof AUDITION_HELP] | typeof RESIZER_HINT>({
  fr: {
    [title]: "Écoute des notes et taille des panneaux",
    [click]:
      "Cliquez une note du piano roll pour l’entendre avec son instrument et sa vélocité. Maj-clic ajoute une note et la fait entendre.",
    [drag]:
      "Quand vous faites glisser des notes, chaque nouvelle place s’entend, dans le piano roll, le tracker et la partition. Les mouvements rapides sont regroupés ; au relâchement, la position finale acceptée se fait entendre.",
    [selection]:
      "Une sélection au rectangle s’entend au relâchement, jusqu’à 16 notes. Échap annule le déplacement d’une note sans modifier la source.",
    [status]:
      "Le panneau d’état reste ouvert. Faites glisser le bord du haut pour changer sa hauteur. Les flèches la règlent, plus vite avec Maj ; un double-clic ou Entrée rétablit la hauteur par défaut.",
    [RESIZER_HINT]:
      "Faites glisser pour redimensionner le panneau d’état ; double-cliquez pour rétablir sa hauteur",
  },
  it: {
    [title]: "Ascolto delle note e dimensioni dei pannelli",
    [click]:
      "Fai clic su una nota del piano roll per sentirla con il suo strumento e la sua velocity. Maiusc-clic aggiunge una nota e la fa sentire.",
    [drag]:
      "Trascinando le note si sente ogni nuova posizione, nel piano roll, nel tracker e nello spartito. I movimenti rapidi sono raggruppati; al rilascio si sente la posizione finale accettata.",
    [selection]:
      "Una selezione a rettangolo si sente al rilascio, fino a 16 note. Esc annulla il trascinamento di una nota senza modificare la sorgente.",
    [status]:
      "Il pannello di stato resta aperto. Trascina il bordo superiore per cambiarne l’altezza. Le frecce la regolano, più in fretta con Maiusc; doppio clic o Invio ripristina l’altezza predefinita.",
    [RESIZER_HINT]:
      "Trascina per ridimensionare il pannello di stato; doppio clic per ripristinarne l’altezza",
  },
  de: {
    [title]: "Noten anhören und Bereiche anpassen",
    [click]:
      "Ein Klick auf eine Note der Pianorolle spielt sie mit ihrem Instrument und Anschlag. Umschalt-Klick nimmt eine Note hinzu und spielt sie.",
    [drag]:
      "Beim Ziehen von Noten erklingt jedes neue Ziel, in Pianorolle, Tracker und Noten. Schnelle Bewegungen werden zusammengefasst; beim Loslassen erklingt die übernommene Stelle.",
    [selection]:
      "Eine Auswahl mit dem Rahmen erklingt beim Loslassen, bis zu 16 Noten. Esc bricht das Ziehen einer Note ab, ohne die Quelle zu ändern.",
    [status]:
      "Der Statusbereich bleibt offen. Ziehen an seinem oberen Rand ändert die Höhe. Auch die Pfeiltasten ändern sie, mit Umschalt schneller; Doppelklick oder Eingabe stellt die übliche Höhe her.",
    [RESIZER_HINT]: "Ziehen ändert die Höhe des Statusbereichs; ein Doppelklick setzt sie zurück",
  },
  es: {
    [title]: "Escucha de notas y tamaño de los paneles",
    [click]:
      "Haz clic en una nota del piano roll para oírla con su instrumento y su velocidad. Mayús-clic añade una nota y la hace sonar.",
    [drag]:
      "Al arrastrar notas suena cada nuevo destino, en el piano roll, el tracker y la partitura. Los movimientos rápidos se agrupan; al soltar suena la posición final aceptada.",
    [selection]:
      "Una selección con rectángulo suena al soltar, hasta 16 notas. Esc cancela el arrastre de una nota sin modificar la fuente.",
    [status]:
      "El panel de estado permanece abierto. Arrastra su borde superior para cambiar la altura. Las flechas la ajustan, más deprisa con Mayús; doble clic o Intro restablece la altura habitual.",
    [RESIZER_HINT]:
      "Arrastra para cambiar el tamaño del panel de estado; doble clic para restablecer su altura",
  },
  pt: {
    [title]: "Audição de notas e tamanho dos painéis",
    [click]:
      "Clique numa nota do piano roll para a ouvir com o seu instrumento e a sua velocidade. Shift-clique acrescenta uma nota e toca-a.",
    [drag]:
      "Ao arrastar notas ouve-se cada novo destino, no piano roll, no tracker e na partitura. Os movimentos rápidos são agrupados; ao largar ouve-se a posição final aceite.",
    [selection]:
      "Uma seleção por retângulo ouve-se ao largar, até 16 notas. Esc cancela o arrasto de uma nota sem alterar a fonte.",
    [status]:
      "O painel de estado fica aberto. Arraste o limite superior para mudar a altura. As setas ajustam-na, mais depressa com Shift; duplo clique ou Enter repõe a altura habitual.",
    [RESIZER_HINT]: "Arraste para redimensionar o painel de estado; duplo clique para repor a altura",
  },
  nl: {
    [title]: "Noten beluisteren en paneelgrootte",
    [click]:
      "Klik op een noot in de pianorol om haar met haar eigen instrument en aanslag te horen. Shift-klik voegt een noot toe en laat haar horen.",
    [drag]:
      "Bij het slepen van noten klinkt elke nieuwe plaats, in pianorol, tracker en partituur. Snelle bewegingen worden samengevoegd; bij het loslaten klinkt de aanvaarde eindplaats.",
    [selection]:
      "Een selectie met een rechthoek klinkt bij het loslaten, tot 16 noten. Esc breekt het slepen van een noot af zonder de bron te wijzigen.",
    [status]:
      "Het statuspaneel blijft open. Versleep de rand erboven om de hoogte te wijzigen. Ook de pijltjestoetsen doen dat, sneller met Shift; dubbelklikken of Enter herstelt de gewone hoogte.",
    [RESIZER_HINT]: "Sleep om de hoogte van het statuspaneel te wijzigen; dubbelklik om haar te herstellen",
  },
  da: {
    [title]: "Lyt til noder og panelstørrelser",
    [click]:
      "Klik på en node i pianorullen for at høre den med dens eget instrument og anslag. Shift-klik tilføjer en node og spiller den.",
    [drag]:
      "Når noder trækkes, høres hvert nyt sted, i pianorulle, tracker og partitur. Hurtige bevægelser samles; når du slipper, høres den godkendte slutposition.",
    [selection]:
      "Noder valgt med et rektangel høres, når du slipper, op til 16. Esc afbryder træk af en node uden at ændre kilden.",
    [status]:
      "Statuspanelet forbliver åbent. Træk i kanten over det for at ændre højden. Piletasterne gør det også, hurtigere med Shift; dobbeltklik eller Enter gendanner standardhøjden.",
    [RESIZER_HINT]: "Træk for at ændre statuspanelets højde; dobbeltklik for at nulstille den",
  },
  fi: {
    [title]: "Nuottien kuuntelu ja paneelien koko",
    [click]:
      "Napsauta pianorullan nuottia kuullaksesi sen omalla soittimella ja iskuvoimalla. Vaihto-napsautus lisää nuotin ja soittaa sen.",
    [drag]:
      "Nuotteja vedettäessä jokainen uusi paikka kuuluu pianorullassa, trackerissa ja nuoteissa. Nopeat liikkeet yhdistetään; irrotettaessa kuuluu hyväksytty lopullinen paikka.",
    [selection]:
      "Suorakulmiolla tehty valinta kuuluu irrotettaessa, enintään 16 nuottia. Esc peruu nuotin vedon muuttamatta lähdettä.",
    [status]:
      "Tilapaneeli pysyy auki. Vedä sen yläreunaa muuttaaksesi korkeutta. Myös nuolinäppäimet muuttavat sitä, vaihtonäppäimen kanssa nopeammin; kaksoisnapsautus tai Enter palauttaa oletuskorkeuden.",
    [RESIZER_HINT]: "Vedä muuttaaksesi tilapaneelin korkeutta; kaksoisnapsauta palauttaaksesi sen",
  },
  sv: {
    [title]: "Lyssna på noter och panelstorlekar",
    [click]:
      "Klicka på en not i pianorullen för att höra den med sitt eget instrument och anslag. Skift-klick lägger till en not och spelar den.",
    [drag]:
      "När noter dras hörs varje ny plats, i pianorulle, tracker och partitur. Snabba rörelser slås ihop; när du släpper hörs den godtagna slutpositionen.",
    [selection]:
      "En markering med rektangel hörs när du släpper, upp till 16 noter. Esc avbryter dragningen av en not utan att ändra källan.",
    [status]:
      "Statuspanelen förblir öppen. Dra i kanten ovanför för att ändra höjden. Piltangenterna gör det också, snabbare med Skift; dubbelklick eller Retur återställer standardhöjden.",
    [RESIZER_HINT]: "Dra för att ändra statuspanelens höjd; dubbelklicka för att återställa den",
  },
  nb: {
    [title]: "Lytt til noter og panelstørrelser",
    [click]:
      "Klikk på en note i pianorullen for å høre den med sitt eget instrument og anslag. Skift-klikk legger til en note og spiller den.",
    [drag]:
      "Når noter dras, høres hvert nytt sted, i pianorull, tracker og partitur. Raske bevegelser slås sammen; når du slipper, høres den godtatte sluttposisjonen.",
    [selection]:
      "Et utvalg med rektangel høres når du slipper, opptil 16 noter. Esc avbryter draing av en note uten å endre kilden.",
    [status]:
      "Statuspanelet forblir åpent. Dra i kanten over det for å endre høyden. Piltastene gjør det også, raskere med Skift; dobbeltklikk eller Enter gjenoppretter standardhøyden.",
    [RESIZER_HINT]: "Dra for å endre høyden på statuspanelet; dobbeltklikk for å tilbakestille den",
  },
  is: {
    [title]: "Hlustun á nótur og stærð reita",
    [click]:
      "Smelltu á nótu í píanórúllunni til að heyra hana með sínu hljóðfæri og áslætti. Shift-smellur bætir nótu við og spilar hana.",
    [drag]:
      "Þegar nótur eru dregnar heyrist hver nýr staður, í píanórúllu, tracker og nótum. Hraðar hreyfingar eru sameinaðar; þegar sleppt er heyrist samþykkta lokastaðan.",
    [selection]:
      "Val með ferhyrningi heyrist þegar sleppt er, allt að 16 nótur. Esc hættir við drátt nótu án þess að breyta frumtextanum.",
    [status]:
      "Stöðureiturinn er áfram opinn. Dragðu brúnina fyrir ofan hann til að breyta hæðinni. Örvalyklar gera það líka, hraðar með Shift; tvísmellur eða Enter endurheimtir sjálfgefna hæð.",
    [RESIZER_HINT]: "Dragðu til að breyta hæð stöðureitsins; tvísmelltu til að endurstilla hana",
  },
  el: {
    [title]: "Ακρόαση νοτών και μέγεθος πλαισίων",
    [click]:
      "Κάντε κλικ σε νότα του piano roll για να την ακούσετε με το όργανο και την ένταση κρούσης της. Shift-κλικ προσθέτει μια νότα και την παίζει.",
    [drag]:
      "Όταν σύρετε νότες ακούγεται κάθε νέα θέση, στο piano roll, στο tracker και στην παρτιτούρα. Οι γρήγορες κινήσεις ομαδοποιούνται· με την απελευθέρωση ακούγεται η τελική θέση που έγινε δεκτή.",
    [selection]:
      "Μια επιλογή με ορθογώνιο ακούγεται με την απελευθέρωση, έως 16 νότες. Το Esc ακυρώνει το σύρσιμο μιας νότας χωρίς αλλαγή της πηγής.",
    [status]:
      "Το πλαίσιο κατάστασης μένει ανοιχτό. Σύρετε το όριο επάνω του για να αλλάξετε το ύψος. Το ρυθμίζουν και τα βέλη, πιο γρήγορα με Shift· διπλό κλικ ή Enter επαναφέρει το συνηθισμένο ύψος.",
    [RESIZER_HINT]: "Σύρετε για αλλαγή ύψους του πλαισίου κατάστασης· διπλό κλικ για επαναφορά",
  },
  tr: {
    [title]: "Nota dinleme ve panel boyutları",
    [click]:
      "Piyano rulosundaki bir notaya tıklayınca kendi çalgısı ve vuruş gücüyle duyulur. Shift-tıklama nota ekler ve çalar.",
    [drag]:
      "Notalar sürüklenirken her yeni yer duyulur; piyano rulosunda, tracker’da ve partisyonda. Hızlı hareketler birleştirilir; bırakınca kabul edilen son konum duyulur.",
    [selection]:
      "Dikdörtgenle seçim bırakınca duyulur, en çok 16 nota. Esc, kaynağı değiştirmeden nota sürüklemeyi iptal eder.",
    [status]:
      "Durum paneli açık kalır. Yüksekliğini değiştirmek için üstündeki kenarı sürükleyin. Ok tuşları da ayarlar, Shift ile daha hızlı; çift tıklama veya Enter olağan yüksekliği geri getirir.",
    [RESIZER_HINT]: "Durum panelini boyutlandırmak için sürükleyin; yüksekliği sıfırlamak için çift tıklayın",
  },
  ru: {
    [title]: "Прослушивание нот и размеры панелей",
    [click]:
      "Щёлкните ноту в пиано-ролле, чтобы услышать её со своим инструментом и силой удара. Щелчок с Shift добавляет ноту и воспроизводит её.",
    [drag]:
      "При перетаскивании нот звучит каждое новое место — в пиано-ролле, Tracker и нотах. Быстрые движения объединяются; при отпускании звучит принятое конечное положение.",
    [selection]:
      "Выделение рамкой звучит при отпускании, до 16 нот. Esc отменяет перетаскивание ноты, не меняя исходный текст.",
    [status]:
      "Панель состояния остаётся открытой. Перетащите её верхнюю границу, чтобы изменить высоту. Стрелки тоже меняют её, с Shift быстрее; двойной щелчок или Enter возвращает обычную высоту.",
    [RESIZER_HINT]: "Перетащите, чтобы изменить высоту панели состояния; двойной щелчок вернёт её",
  },
  zh: {
    [title]: "音符试听与面板大小",
    [click]: "点击钢琴卷帘中的音符，可听到其自身的乐器和力度。按住 Shift 点击可加选并试听音符。",
    [drag]:
      "拖动音符时，在钢琴卷帘、Tracker 和乐谱中都会试听每个新位置。快速移动会合并；松开时试听被接受的最终位置。",
    [selection]: "矩形选区在松开时试听，最多 16 个音符。Esc 取消拖动音符，不修改源文本。",
    [status]:
      "状态面板保持打开。拖动其上方边界可改变高度。方向键也可调整，按住 Shift 更快；双击或按 Enter 恢复默认高度。",
    [RESIZER_HINT]: "拖动可调整状态面板大小；双击恢复高度",
  },
  ja: {
    [title]: "音符の試聴とパネルの大きさ",
    [click]:
      "ピアノロールの音符をクリックすると、その楽器とベロシティで聞こえます。Shift を押しながらクリックすると、音符を追加して鳴らします。",
    [drag]:
      "音符をドラッグすると、ピアノロール、Tracker、楽譜で新しい位置ごとに音が鳴ります。速い動きはまとめられ、離すと確定した位置の音が鳴ります。",
    [selection]:
      "範囲選択は離したときに鳴ります（最大 16 音）。Esc は元のテキストを変えずに音符のドラッグを取り消します。",
    [status]:
      "状態パネルは開いたままです。上の境界をドラッグすると高さが変わります。矢印キーでも変えられ、Shift で速くなります。ダブルクリックか Enter で標準の高さに戻ります。",
    [RESIZER_HINT]: "ドラッグで状態パネルの大きさを変更、ダブルクリックで高さを戻します",
  },
  ko: {
    [title]: "음표 미리 듣기와 패널 크기",
    [click]:
      "피아노 롤의 음표를 클릭하면 그 악기와 세기로 들립니다. Shift-클릭은 음표를 추가하고 들려줍니다.",
    [drag]:
      "음표를 끌면 피아노 롤, Tracker, 악보에서 새 위치마다 소리가 납니다. 빠른 움직임은 묶이고, 놓으면 받아들여진 마지막 위치가 들립니다.",
    [selection]:
      "사각형 선택은 놓을 때 들리며 최대 16음입니다. Esc는 원본을 바꾸지 않고 음표 끌기를 취소합니다.",
    [status]:
      "상태 패널은 열려 있습니다. 위쪽 경계를 끌어 높이를 바꾸세요. 화살표 키로도 조절되며 Shift를 누르면 더 빠릅니다. 두 번 클릭하거나 Enter를 누르면 기본 높이로 돌아갑니다.",
    [RESIZER_HINT]: "끌어서 상태 패널 크기를 바꾸고, 두 번 클릭하면 높이가 초기화됩니다",
  },
  ar: {
    [title]: "سماع النغمات وأحجام اللوحات",
    [click]: "انقر نغمة في لفافة البيانو لتسمعها بآلتها وشدتها. النقر مع Shift يضيف نغمة ويُسمعها.",
    [drag]:
      "عند سحب النغمات يُسمع كل موضع جديد في لفافة البيانو وTracker والنوتة. تُجمع الحركات السريعة؛ وعند الإفلات يُسمع الموضع النهائي المقبول.",
    [selection]: "يُسمع التحديد بالمستطيل عند الإفلات، حتى 16 نغمة. يلغي Esc سحب النغمة دون تعديل المصدر.",
    [status]:
      "تبقى لوحة الحالة مفتوحة. اسحب الحد الذي يعلوها لتغيير ارتفاعها. مفاتيح الأسهم تغيّره أيضًا، وأسرع مع Shift؛ والنقر المزدوج أو Enter يعيد الارتفاع المعتاد.",
    [RESIZER_HINT]: "اسحب لتغيير حجم لوحة الحالة؛ انقر نقرًا مزدوجًا لإعادة ارتفاعها",
  },
  he: {
    [title]: "שמיעת תווים וגודל החלוניות",
    [click]: "לחיצה על תו במגילת הפסנתר משמיעה אותו בכלי ובעוצמה שלו. Shift-לחיצה מוסיפה תו ומשמיעה אותו.",
    [drag]:
      "בגרירת תווים נשמע כל יעד חדש, במגילת הפסנתר, ב־Tracker ובפרטיטורה. תנועות מהירות מקובצות; בשחרור נשמע המיקום הסופי שהתקבל.",
    [selection]: "בחירה במלבן נשמעת בשחרור, עד 16 תווים. Esc מבטל גרירת תו בלי לשנות את המקור.",
    [status]:
      "חלונית המצב נשארת פתוחה. גרירת הגבול שמעליה משנה את גובהה. גם מקשי החצים משנים אותו, ומהר יותר עם Shift; לחיצה כפולה או Enter מחזירה את הגובה הרגיל.",
    [RESIZER_HINT]: "גרירה משנה את גודל חלונית המצב; לחיצה כפולה מחזירה את הגובה",
  },
});
