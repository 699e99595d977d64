/** What the editing tools of the tracker say: on their buttons, and in the help. */
import { defineMessages } from "../../platform/localization/messages";

/** English; keys of the dictionaries. */
export const TRACKER_TOOL_MESSAGES = {
  lower: "Lower selection by one semitone",
  raise: "Raise selection by one semitone",
  lowerOctave: "Lower selection by one octave",
  raiseOctave: "Raise selection by one octave",
  cut: "Cut selection",
  copy: "Copy selection",
  paste: "Paste at cursor",
  voice: "Whole current voice",
  helpTitle: "Tracker editing and history",
  credits: "Credits and keyboard reference",
  focusHelp:
    "Focus the tracker grid. Shortcuts do not intercept text fields. Without a selection, edits target the current cell. Ctrl also accepts Cmd.",
  clipboardHelp:
    "The internal note clipboard preserves relative beats and velocities. Pasting adds notes using the destination voices and tempo; it never pushes surrounding music. Conflicting notes are refused. Edits stop playback.",
  historyHelp:
    "Five project edits can be undone and redone, including ABC, working MIDI and annotations. A new edit discards redo. Opening another project resets history. The clipboard is local to this session.",
  inspiration:
    "Keyboard inspiration only; no FastTracker II code or samples are included. Some shortcuts are adapted for browsers. Alt+F4 is deliberately not used.",
  undo: "Undo last change",
  redo: "Redo last undone change",
} as const;

const {
  lower,
  raise,
  lowerOctave,
  raiseOctave,
  cut,
  copy,
  paste,
  voice,
  helpTitle,
  credits,
  focusHelp,
  clipboardHelp,
  historyHelp,
  inspiration,
} = TRACKER_TOOL_MESSAGES;

defineMessages({
  fr: {
    [lower]: "Abaisser la sélection d’un demi-ton",
    [raise]: "Élever la sélection d’un demi-ton",
    [lowerOctave]: "Abaisser la sélection d’une octave",
    [raiseOctave]: "Élever la sélection d’une octave",
    [cut]: "Couper la sélection",
    [copy]: "Copier la sélection",
    [paste]: "Coller au curseur",
    [voice]: "Toute la voix courante",
    [helpTitle]: "Édition et historique du tracker",
    [credits]: "Crédits et référence du clavier",
    [focusHelp]:
      "Placez le focus dans la grille du tracker. Les raccourcis n’agissent pas dans les champs de texte. Sans sélection, les modifications visent la cellule courante. Cmd vaut aussi pour Ctrl.",
    [clipboardHelp]:
      "Le presse-papiers interne des notes garde les temps relatifs et les vélocités. Coller ajoute des notes avec les voix et le tempo d’arrivée, sans jamais pousser la musique autour. Les notes en conflit sont refusées. Toute modification arrête la lecture.",
    [historyHelp]:
      "Cinq modifications du projet peuvent être annulées et rétablies : ABC, MIDI de travail et annotations compris. Une nouvelle modification efface ce qui pouvait être rétabli. Ouvrir un autre projet vide l’historique. Le presse-papiers ne vaut que pour cette session.",
    [inspiration]:
      "Le clavier seul s’en inspire ; aucun code ni échantillon de FastTracker II n’est inclus. Certains raccourcis sont adaptés aux navigateurs. Alt+F4 n’est volontairement pas utilisé.",
  },
  it: {
    [lower]: "Abbassa la selezione di un semitono",
    [raise]: "Alza la selezione di un semitono",
    [lowerOctave]: "Abbassa la selezione di un’ottava",
    [raiseOctave]: "Alza la selezione di un’ottava",
    [cut]: "Taglia la selezione",
    [copy]: "Copia la selezione",
    [paste]: "Incolla al cursore",
    [voice]: "Tutta la voce corrente",
    [helpTitle]: "Modifica e cronologia del tracker",
    [credits]: "Crediti e riferimento della tastiera",
    [focusHelp]:
      "Porta il focus nella griglia del tracker. Le scorciatoie non agiscono nei campi di testo. Senza selezione le modifiche riguardano la cella corrente. Al posto di Ctrl vale anche Cmd.",
    [clipboardHelp]:
      "Gli appunti interni delle note conservano i tempi relativi e le velocity. Incollando si aggiungono note con le voci e il tempo di arrivo, senza mai spostare la musica intorno. Le note in conflitto sono rifiutate. Le modifiche fermano la riproduzione.",
    [historyHelp]:
      "Si possono annullare e ripetere cinque modifiche del progetto, compresi ABC, MIDI di lavoro e annotazioni. Una nuova modifica scarta ciò che si poteva ripetere. Aprire un altro progetto azzera la cronologia. Gli appunti valgono solo per questa sessione.",
    [inspiration]:
      "Solo la tastiera ne trae ispirazione; non sono inclusi codice né campioni di FastTracker II. Alcune scorciatoie sono adattate ai browser. Alt+F4 non è usato di proposito.",
  },
  de: {
    [lower]: "Auswahl einen Halbton tiefer",
    [raise]: "Auswahl einen Halbton höher",
    [lowerOctave]: "Auswahl eine Oktave tiefer",
    [raiseOctave]: "Auswahl eine Oktave höher",
    [cut]: "Auswahl ausschneiden",
    [copy]: "Auswahl kopieren",
    [paste]: "Am Cursor einfügen",
    [voice]: "Ganze aktuelle Stimme",
    [helpTitle]: "Bearbeiten und Verlauf im Tracker",
    [credits]: "Danksagung und Tastenübersicht",
    [focusHelp]:
      "Klicke in das Raster des Trackers. In Textfeldern wirken die Tastenkürzel nicht. Ohne Auswahl gelten Änderungen der aktuellen Zelle. Statt Strg geht auch Cmd.",
    [clipboardHelp]:
      "Die interne Zwischenablage behält Abstände in Schlägen und Anschlagstärken. Beim Einfügen kommen Noten mit den Stimmen und dem Tempo am Ziel hinzu; die Musik ringsum verschiebt sich nie. Noten, die sich im Weg sind, werden abgelehnt. Änderungen stoppen die Wiedergabe.",
    [historyHelp]:
      "Fünf Änderungen am Projekt lassen sich zurücknehmen und wiederholen, auch an ABC, Arbeits-MIDI und Anmerkungen. Eine neue Änderung verwirft, was sich wiederholen ließ. Ein anderes Projekt beginnt mit leerem Verlauf. Die Zwischenablage gilt nur für diese Sitzung.",
    [inspiration]:
      "Nur die Tastatur ist davon angeregt; Code oder Klänge von FastTracker II sind nicht enthalten. Einige Tastenkürzel sind für Browser angepasst. Alt+F4 wird bewusst nicht verwendet.",
  },
  es: {
    [lower]: "Bajar la selección un semitono",
    [raise]: "Subir la selección un semitono",
    [lowerOctave]: "Bajar la selección una octava",
    [raiseOctave]: "Subir la selección una octava",
    [cut]: "Cortar la selección",
    [copy]: "Copiar la selección",
    [paste]: "Pegar en el cursor",
    [voice]: "Toda la voz actual",
    [helpTitle]: "Edición e historial del tracker",
    [credits]: "Créditos y referencia del teclado",
    [focusHelp]:
      "Pon el foco en la cuadrícula del tracker. Los atajos no actúan en los campos de texto. Sin selección, los cambios afectan a la celda actual. Cmd vale igual que Ctrl.",
    [clipboardHelp]:
      "El portapapeles interno de notas conserva los tiempos relativos y las velocidades. Al pegar se añaden notas con las voces y el tempo del destino, sin desplazar nunca la música de alrededor. Las notas en conflicto se rechazan. Los cambios detienen la reproducción.",
    [historyHelp]:
      "Se pueden deshacer y rehacer cinco cambios del proyecto, incluidos el ABC, el MIDI de trabajo y las anotaciones. Un cambio nuevo descarta lo que se podía rehacer. Abrir otro proyecto vacía el historial. El portapapeles solo vale para esta sesión.",
    [inspiration]:
      "Solo el teclado se inspira en él; no se incluye código ni muestras de FastTracker II. Algunos atajos están adaptados a los navegadores. Alt+F4 no se usa a propósito.",
  },
  pt: {
    [lower]: "Baixar a seleção um semitom",
    [raise]: "Subir a seleção um semitom",
    [lowerOctave]: "Baixar a seleção uma oitava",
    [raiseOctave]: "Subir a seleção uma oitava",
    [cut]: "Recortar a seleção",
    [copy]: "Copiar a seleção",
    [paste]: "Colar no cursor",
    [voice]: "Toda a voz atual",
    [helpTitle]: "Edição e histórico do tracker",
    [credits]: "Créditos e referência do teclado",
    [focusHelp]:
      "Coloque o foco na grade do tracker. Os atalhos não agem em campos de texto. Sem seleção, as edições valem para a célula atual. Cmd vale tanto quanto Ctrl.",
    [clipboardHelp]:
      "A área de transferência interna guarda os tempos relativos e as intensidades das notas. Colar acrescenta notas com as vozes e o andamento do destino, sem nunca empurrar a música em volta. Notas em conflito são recusadas. As edições param a reprodução.",
    [historyHelp]:
      "Cinco edições do projeto podem ser desfeitas e refeitas, incluindo ABC, MIDI de trabalho e anotações. Uma nova edição descarta o que podia ser refeito. Abrir outro projeto zera o histórico. A área de transferência vale só para esta sessão.",
    [inspiration]:
      "Só o teclado se inspira nele; nenhum código nem amostra do FastTracker II está incluído. Alguns atalhos foram adaptados aos navegadores. Alt+F4 não é usado de propósito.",
  },
  nl: {
    [lower]: "Selectie een halve toon lager",
    [raise]: "Selectie een halve toon hoger",
    [lowerOctave]: "Selectie een octaaf lager",
    [raiseOctave]: "Selectie een octaaf hoger",
    [cut]: "Selectie knippen",
    [copy]: "Selectie kopiëren",
    [paste]: "Plakken bij de cursor",
    [voice]: "Hele huidige stem",
    [helpTitle]: "Bewerken en geschiedenis van de tracker",
    [credits]: "Dankwoord en toetsenoverzicht",
    [focusHelp]:
      "Klik in het raster van de tracker. In tekstvelden werken de sneltoetsen niet. Zonder selectie gelden bewerkingen voor de huidige cel. Cmd werkt net als Ctrl.",
    [clipboardHelp]:
      "Het interne klembord bewaart de onderlinge tellen en aanslagsterktes van noten. Plakken voegt noten toe met de stemmen en het tempo van de bestemming en schuift de muziek eromheen nooit op. Botsende noten worden geweigerd. Bewerkingen stoppen de weergave.",
    [historyHelp]:
      "Vijf bewerkingen van het project kunnen ongedaan en opnieuw worden gemaakt, ook van ABC, werk-MIDI en aantekeningen. Een nieuwe bewerking wist wat opnieuw kon. Een ander project begint met een lege geschiedenis. Het klembord geldt alleen voor deze sessie.",
    [inspiration]:
      "Alleen het toetsenbord is erdoor geïnspireerd; er zit geen code of geluid van FastTracker II in. Sommige sneltoetsen zijn aangepast aan browsers. Alt+F4 wordt bewust niet gebruikt.",
  },
  da: {
    [lower]: "Sænk markeringen en halvtone",
    [raise]: "Hæv markeringen en halvtone",
    [lowerOctave]: "Sænk markeringen en oktav",
    [raiseOctave]: "Hæv markeringen en oktav",
    [cut]: "Klip markeringen",
    [copy]: "Kopiér markeringen",
    [paste]: "Sæt ind ved markøren",
    [voice]: "Hele den aktuelle stemme",
    [helpTitle]: "Redigering og historik i trackeren",
    [credits]: "Tak og tasteoversigt",
    [focusHelp]:
      "Klik i trackerens gitter. Genvejene virker ikke i tekstfelter. Uden markering gælder ændringer den aktuelle celle. Cmd kan bruges som Ctrl.",
    [clipboardHelp]:
      "Den interne udklipsholder bevarer nodernes indbyrdes slag og anslag. Når der sættes ind, kommer der noder til med målets stemmer og tempo; musikken omkring flyttes aldrig. Noder, der støder sammen, afvises. Ændringer stopper afspilningen.",
    [historyHelp]:
      "Fem ændringer i projektet kan fortrydes og gentages, også i ABC, arbejds-MIDI og noter. En ny ændring sletter det, der kunne gentages. Et andet projekt begynder med tom historik. Udklipsholderen gælder kun denne session.",
    [inspiration]:
      "Kun tastaturet er inspireret af det; der indgår hverken kode eller lyde fra FastTracker II. Nogle genveje er tilpasset browsere. Alt+F4 bruges bevidst ikke.",
  },
  fi: {
    [lower]: "Laske valintaa puolisävelaskel",
    [raise]: "Nosta valintaa puolisävelaskel",
    [lowerOctave]: "Laske valintaa oktaavi",
    [raiseOctave]: "Nosta valintaa oktaavi",
    [cut]: "Leikkaa valinta",
    [copy]: "Kopioi valinta",
    [paste]: "Liitä kohdistimen kohdalle",
    [voice]: "Koko nykyinen stemma",
    [helpTitle]: "Trackerin muokkaus ja historia",
    [credits]: "Kiitokset ja näppäinohje",
    [focusHelp]:
      "Napsauta trackerin ruudukkoa. Pikanäppäimet eivät toimi tekstikentissä. Ilman valintaa muutokset koskevat nykyistä solua. Cmd käy myös Ctrl-näppäimen tilalla.",
    [clipboardHelp]:
      "Sisäinen leikepöytä säilyttää nuottien keskinäiset iskut ja iskuvoimat. Liittäminen lisää nuotteja kohteen stemmoilla ja tempolla eikä koskaan siirrä ympäröivää musiikkia. Ristiriitaiset nuotit hylätään. Muutokset pysäyttävät toiston.",
    [historyHelp]:
      "Viisi projektin muutosta voi kumota ja tehdä uudelleen, myös ABC-tekstin, työ-MIDIn ja merkintöjen. Uusi muutos hylkää sen, mitä olisi voinut tehdä uudelleen. Toisen projektin avaaminen tyhjentää historian. Leikepöytä on vain tämän istunnon.",
    [inspiration]:
      "Vain näppäimistö on saanut siitä vaikutteita; FastTracker II:n koodia tai ääniä ei ole mukana. Jotkin pikanäppäimet on sovitettu selaimiin. Alt+F4 on tarkoituksella jätetty pois.",
  },
  sv: {
    [lower]: "Sänk markeringen en halvton",
    [raise]: "Höj markeringen en halvton",
    [lowerOctave]: "Sänk markeringen en oktav",
    [raiseOctave]: "Höj markeringen en oktav",
    [cut]: "Klipp ut markeringen",
    [copy]: "Kopiera markeringen",
    [paste]: "Klistra in vid markören",
    [voice]: "Hela den aktuella stämman",
    [helpTitle]: "Redigering och historik i trackern",
    [credits]: "Tack och tangentöversikt",
    [focusHelp]:
      "Klicka i trackerns rutnät. Kortkommandona verkar inte i textfält. Utan markering gäller ändringar den aktuella cellen. Cmd fungerar som Ctrl.",
    [clipboardHelp]:
      "Det interna urklippet behåller noternas inbördes slag och anslag. När du klistrar in läggs noter till med målets stämmor och tempo; musiken runt om flyttas aldrig. Noter som krockar avvisas. Ändringar stoppar uppspelningen.",
    [historyHelp]:
      "Fem ändringar i projektet kan ångras och göras om, även i ABC, arbets-MIDI och anteckningar. En ny ändring kastar det som kunde göras om. Ett annat projekt börjar med tom historik. Urklippet gäller bara den här sessionen.",
    [inspiration]:
      "Bara tangentbordet är inspirerat av det; varken kod eller ljud från FastTracker II ingår. Vissa kortkommandon är anpassade till webbläsare. Alt+F4 används medvetet inte.",
  },
  nb: {
    [lower]: "Senk utvalget en halvtone",
    [raise]: "Hev utvalget en halvtone",
    [lowerOctave]: "Senk utvalget en oktav",
    [raiseOctave]: "Hev utvalget en oktav",
    [cut]: "Klipp ut utvalget",
    [copy]: "Kopier utvalget",
    [paste]: "Lim inn ved markøren",
    [voice]: "Hele den aktuelle stemmen",
    [helpTitle]: "Redigering og historikk i trackeren",
    [credits]: "Takk og tastaturoversikt",
    [focusHelp]:
      "Klikk i rutenettet til trackeren. Snarveiene virker ikke i tekstfelt. Uten utvalg gjelder endringer den aktuelle cellen. Cmd kan brukes som Ctrl.",
    [clipboardHelp]:
      "Den interne utklippstavlen beholder notenes innbyrdes slag og anslag. Når du limer inn, kommer noter til med målets stemmer og tempo; musikken rundt flyttes aldri. Noter som kolliderer, avvises. Endringer stopper avspillingen.",
    [historyHelp]:
      "Fem endringer i prosjektet kan angres og gjøres om igjen, også i ABC, arbeids-MIDI og merknader. En ny endring forkaster det som kunne gjøres om igjen. Et annet prosjekt begynner med tom historikk. Utklippstavlen gjelder bare denne økten.",
    [inspiration]:
      "Bare tastaturet er inspirert av det; verken kode eller lyder fra FastTracker II følger med. Noen snarveier er tilpasset nettlesere. Alt+F4 brukes med vilje ikke.",
  },
  is: {
    [lower]: "Lækka valið um hálftón",
    [raise]: "Hækka valið um hálftón",
    [lowerOctave]: "Lækka valið um áttund",
    [raiseOctave]: "Hækka valið um áttund",
    [cut]: "Klippa valið",
    [copy]: "Afrita valið",
    [paste]: "Líma við bendilinn",
    [voice]: "Öll núverandi rödd",
    [helpTitle]: "Ritvinnsla og saga í tracker",
    [credits]: "Þakkir og yfirlit lykla",
    [focusHelp]:
      "Smelltu í grind tracker. Flýtilyklar virka ekki í textareitum. Án vals eiga breytingar við núverandi reit. Cmd má nota eins og Ctrl.",
    [clipboardHelp]:
      "Innra klippiborðið geymir innbyrðis slög og áslátt nótna. Þegar límt er bætast nótur við með röddum og hraða áfangastaðarins; tónlistin í kring færist aldrei. Nótum sem rekast á er hafnað. Breytingar stöðva spilun.",
    [historyHelp]:
      "Afturkalla má og endurtaka fimm breytingar á verkefninu, líka á ABC, vinnu-MIDI og athugasemdum. Ný breyting fleygir því sem mátti endurtaka. Annað verkefni byrjar með tóma sögu. Klippiborðið gildir aðeins í þessari lotu.",
    [inspiration]:
      "Aðeins lyklaborðið sækir innblástur þangað; hvorki kóði né hljóð úr FastTracker II fylgja. Sumir flýtilyklar eru lagaðir að vöfrum. Alt+F4 er viljandi ekki notað.",
  },
  el: {
    [lower]: "Χαμήλωμα επιλογής κατά ένα ημιτόνιο",
    [raise]: "Ανέβασμα επιλογής κατά ένα ημιτόνιο",
    [lowerOctave]: "Χαμήλωμα επιλογής κατά μία οκτάβα",
    [raiseOctave]: "Ανέβασμα επιλογής κατά μία οκτάβα",
    [cut]: "Αποκοπή επιλογής",
    [copy]: "Αντιγραφή επιλογής",
    [paste]: "Επικόλληση στον δρομέα",
    [voice]: "Ολόκληρη η τρέχουσα φωνή",
    [helpTitle]: "Επεξεργασία και ιστορικό του tracker",
    [credits]: "Ευχαριστίες και οδηγός πλήκτρων",
    [focusHelp]:
      "Κάντε κλικ στο πλέγμα του tracker. Οι συντομεύσεις δεν δρουν σε πεδία κειμένου. Χωρίς επιλογή, οι αλλαγές αφορούν το τρέχον κελί. Αντί για Ctrl ισχύει και το Cmd.",
    [clipboardHelp]:
      "Το εσωτερικό πρόχειρο κρατά τους σχετικούς χρόνους και τις κρούσεις των νοτών. Η επικόλληση προσθέτει νότες με τις φωνές και το τέμπο του προορισμού και ποτέ δεν σπρώχνει τη γύρω μουσική. Νότες που συγκρούονται απορρίπτονται. Οι αλλαγές σταματούν την αναπαραγωγή.",
    [historyHelp]:
      "Πέντε αλλαγές του έργου αναιρούνται και επαναλαμβάνονται, μαζί με το ABC, το MIDI εργασίας και τις σημειώσεις. Μια νέα αλλαγή σβήνει όσα μπορούσαν να επαναληφθούν. Ένα άλλο έργο αρχίζει με κενό ιστορικό. Το πρόχειρο ισχύει μόνο γι’ αυτή τη συνεδρία.",
    [inspiration]:
      "Μόνο το πληκτρολόγιο εμπνέεται από εκεί· δεν περιλαμβάνεται κώδικας ή ήχος του FastTracker II. Ορισμένες συντομεύσεις προσαρμόστηκαν στους φυλλομετρητές. Το Alt+F4 σκόπιμα δεν χρησιμοποιείται.",
  },
  tr: {
    [lower]: "Seçimi yarım ses indir",
    [raise]: "Seçimi yarım ses çıkar",
    [lowerOctave]: "Seçimi bir oktav indir",
    [raiseOctave]: "Seçimi bir oktav çıkar",
    [cut]: "Seçimi kes",
    [copy]: "Seçimi kopyala",
    [paste]: "İmlece yapıştır",
    [voice]: "Geçerli partinin tamamı",
    [helpTitle]: "Tracker’da düzenleme ve geçmiş",
    [credits]: "Teşekkürler ve tuş kılavuzu",
    [focusHelp]:
      "Tracker ızgarasına tıklayın. Kısayollar metin alanlarında çalışmaz. Seçim yoksa değişiklikler geçerli hücreye uygulanır. Ctrl yerine Cmd de olur.",
    [clipboardHelp]:
      "İç nota panosu göreli vuruşları ve şiddetleri korur. Yapıştırma, hedefin partileri ve temposuyla nota ekler; çevredeki müziği asla itmez. Çakışan notalar reddedilir. Değişiklikler çalmayı durdurur.",
    [historyHelp]:
      "ABC, çalışma MIDI’si ve notlar dahil beş proje değişikliği geri alınıp yinelenebilir. Yeni bir değişiklik yinelenebilecekleri siler. Başka bir proje boş geçmişle başlar. Pano yalnızca bu oturum içindir.",
    [inspiration]:
      "Yalnızca klavye düzeni esinlenmiştir; FastTracker II kodu ya da sesi içermez. Bazı kısayollar tarayıcılara uyarlanmıştır. Alt+F4 bilerek kullanılmaz.",
  },
  ru: {
    [lower]: "Опустить выделение на полутон",
    [raise]: "Поднять выделение на полутон",
    [lowerOctave]: "Опустить выделение на октаву",
    [raiseOctave]: "Поднять выделение на октаву",
    [cut]: "Вырезать выделение",
    [copy]: "Копировать выделение",
    [paste]: "Вставить у курсора",
    [voice]: "Весь текущий голос",
    [helpTitle]: "Правка и история в Tracker",
    [credits]: "Благодарности и справка по клавишам",
    [focusHelp]:
      "Щёлкните по сетке Tracker. В текстовых полях сочетания клавиш не действуют. Без выделения правки относятся к текущей ячейке. Вместо Ctrl подходит и Cmd.",
    [clipboardHelp]:
      "Внутренний буфер хранит взаимное расположение нот в долях и их силу. При вставке ноты добавляются с голосами и темпом места назначения и никогда не сдвигают музыку вокруг. Конфликтующие ноты отклоняются. Правки останавливают воспроизведение.",
    [historyHelp]:
      "Можно отменить и повторить пять правок проекта, в том числе ABC, рабочего MIDI и пометок. Новая правка стирает то, что можно было повторить. Другой проект начинается с пустой историей. Буфер действует только в этом сеансе.",
    [inspiration]:
      "Оттуда взята только идея клавиатуры; кода и звуков FastTracker II здесь нет. Некоторые сочетания приспособлены к браузерам. Alt+F4 намеренно не используется.",
  },
  zh: {
    [lower]: "将所选降低一个半音",
    [raise]: "将所选升高一个半音",
    [lowerOctave]: "将所选降低一个八度",
    [raiseOctave]: "将所选升高一个八度",
    [cut]: "剪切所选",
    [copy]: "复制所选",
    [paste]: "粘贴到光标处",
    [voice]: "整个当前声部",
    [helpTitle]: "Tracker 编辑与历史",
    [credits]: "鸣谢与键盘参考",
    [focusHelp]:
      "请先点击 Tracker 网格。快捷键不会干扰文本框。没有选择时，编辑作用于当前单元格。Ctrl 也可用 Cmd 代替。",
    [clipboardHelp]:
      "内部音符剪贴板保留相对拍位和力度。粘贴会按目标声部和速度添加音符，绝不推移周围的音乐。冲突的音符会被拒绝。编辑会停止播放。",
    [historyHelp]:
      "可以撤销和重做五次项目编辑，包括 ABC、工作 MIDI 和注释。新的编辑会丢弃可重做的内容。打开其他项目会清空历史。剪贴板仅限本次会话。",
    [inspiration]:
      "仅键盘布局受其启发；不包含 FastTracker II 的代码或采样。部分快捷键已为浏览器调整。特意不使用 Alt+F4。",
  },
  ja: {
    [lower]: "選択を半音下げる",
    [raise]: "選択を半音上げる",
    [lowerOctave]: "選択を1オクターブ下げる",
    [raiseOctave]: "選択を1オクターブ上げる",
    [cut]: "選択を切り取り",
    [copy]: "選択をコピー",
    [paste]: "カーソル位置に貼り付け",
    [voice]: "現在の声部全体",
    [helpTitle]: "Tracker の編集と履歴",
    [credits]: "謝辞とキー一覧",
    [focusHelp]:
      "Tracker のグリッドをクリックしてください。ショートカットは入力欄では働きません。選択がなければ、編集は現在のセルに及びます。Ctrl の代わりに Cmd も使えます。",
    [clipboardHelp]:
      "内部の音符クリップボードは、相対的な拍と強さを保ちます。貼り付けは、先の声部とテンポで音符を加え、周りの音楽を動かしません。ぶつかる音符は受け付けられません。編集すると再生は止まります。",
    [historyHelp]:
      "ABC、作業用 MIDI、注釈を含め、プロジェクトの編集を5回まで取り消し、やり直せます。新しい編集をすると、やり直しはできなくなります。別のプロジェクトを開くと履歴は空になります。クリップボードはこのセッションだけのものです。",
    [inspiration]:
      "参考にしたのはキー配置だけです。FastTracker II のコードや音は含まれていません。一部のショートカットはブラウザに合わせてあります。Alt+F4 はあえて使いません。",
  },
  ko: {
    [lower]: "선택을 반음 내리기",
    [raise]: "선택을 반음 올리기",
    [lowerOctave]: "선택을 한 옥타브 내리기",
    [raiseOctave]: "선택을 한 옥타브 올리기",
    [cut]: "선택 잘라내기",
    [copy]: "선택 복사",
    [paste]: "커서 위치에 붙여넣기",
    [voice]: "현재 성부 전체",
    [helpTitle]: "Tracker 편집과 기록",
    [credits]: "감사의 말과 키 안내",
    [focusHelp]:
      "Tracker 격자를 클릭하세요. 단축키는 입력란에서 작동하지 않습니다. 선택이 없으면 편집은 현재 칸에 적용됩니다. Ctrl 대신 Cmd도 쓸 수 있습니다.",
    [clipboardHelp]:
      "내부 음표 클립보드는 상대적인 박과 세기를 지킵니다. 붙여넣으면 대상 성부와 빠르기로 음표가 더해지며, 주변 음악을 밀어내지 않습니다. 충돌하는 음표는 거부됩니다. 편집하면 재생이 멈춥니다.",
    [historyHelp]:
      "ABC, 작업 MIDI, 주석을 포함한 프로젝트 편집을 다섯 번까지 취소하고 다시 할 수 있습니다. 새로 편집하면 다시 할 수 있던 것이 사라집니다. 다른 프로젝트를 열면 기록이 비워집니다. 클립보드는 이 세션에서만 유효합니다.",
    [inspiration]:
      "키 배치만 참고했습니다. FastTracker II의 코드나 소리는 들어 있지 않습니다. 일부 단축키는 브라우저에 맞게 바꾸었습니다. Alt+F4는 일부러 쓰지 않습니다.",
  },
  ar: {
    [lower]: "خفض التحديد نصف نغمة",
    [raise]: "رفع التحديد نصف نغمة",
    [lowerOctave]: "خفض التحديد أوكتافًا",
    [raiseOctave]: "رفع التحديد أوكتافًا",
    [cut]: "قص التحديد",
    [copy]: "نسخ التحديد",
    [paste]: "لصق عند المؤشر",
    [voice]: "الصوت الحالي كله",
    [helpTitle]: "التحرير والسجل في Tracker",
    [credits]: "الشكر ومرجع المفاتيح",
    [focusHelp]:
      "انقر شبكة Tracker. لا تعمل الاختصارات في حقول النص. من دون تحديد تسري التعديلات على الخلية الحالية. يمكن استعمال Cmd بدل Ctrl.",
    [clipboardHelp]:
      "تحفظ الحافظة الداخلية للنغمات النبضات النسبية والشدة. يضيف اللصق نغمات بأصوات الوجهة وسرعتها، ولا يزيح الموسيقى حولها أبدًا. تُرفض النغمات المتعارضة. توقف التعديلات التشغيل.",
    [historyHelp]:
      "يمكن التراجع عن خمسة تعديلات في المشروع وإعادتها، ومنها ABC وملف MIDI العامل والتعليقات. يلغي التعديل الجديد ما كان يمكن إعادته. يبدأ المشروع الآخر بسجل فارغ. الحافظة لهذه الجلسة فقط.",
    [inspiration]:
      "الإلهام في لوحة المفاتيح فقط؛ لا يتضمن البرنامج شفرة FastTracker II ولا أصواته. عُدّلت بعض الاختصارات لتناسب المتصفحات. لا يُستعمل Alt+F4 عمدًا.",
  },
  he: {
    [lower]: "הנמכת הבחירה בחצי טון",
    [raise]: "הגבהת הבחירה בחצי טון",
    [lowerOctave]: "הנמכת הבחירה באוקטבה",
    [raiseOctave]: "הגבהת הבחירה באוקטבה",
    [cut]: "גזירת הבחירה",
    [copy]: "העתקת הבחירה",
    [paste]: "הדבקה במקום הסמן",
    [voice]: "כל הקול הנוכחי",
    [helpTitle]: "עריכה והיסטוריה ב‑Tracker",
    [credits]: "תודות ומדריך מקשים",
    [focusHelp]:
      "לחצו על הרשת של Tracker. קיצורי המקשים אינם פועלים בשדות טקסט. בלי בחירה, העריכה חלה על התא הנוכחי. במקום Ctrl אפשר גם Cmd.",
    [clipboardHelp]:
      "לוח התווים הפנימי שומר על הפעמות היחסיות ועל העוצמות. ההדבקה מוסיפה תווים בקולות ובמפעם של היעד, ולעולם אינה דוחקת את המוזיקה שסביב. תווים מתנגשים נדחים. עריכה עוצרת את הנגינה.",
    [historyHelp]:
      "אפשר לבטל ולחזור על חמש עריכות בפרויקט, כולל ABC, קובץ MIDI בעבודה והערות. עריכה חדשה מוחקת את מה שאפשר היה לחזור עליו. פרויקט אחר מתחיל בהיסטוריה ריקה. הלוח תקף רק להפעלה הזאת.",
    [inspiration]:
      "רק המקלדת שאבה משם השראה; אין כאן קוד או צלילים של FastTracker II. כמה קיצורים הותאמו לדפדפנים. במכוון אין שימוש ב‑Alt+F4.",
  },
});
