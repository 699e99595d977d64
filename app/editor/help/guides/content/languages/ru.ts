/*
 * Holds the Russian wording of the guides as one constant object, with no logic and no state that
 * changes. The strings come in three groups: a three-part headline, the labels and captions of the
 * lesson chapter, and a large map in which the English sentence itself is the key and the Russian
 * sentence the value. The map runs in reading order, from the user guide through the desktop,
 * instrument and MCP guides to the technical reference. The import brings in a type only, so it is
 * erased on compilation, and the module loads nothing at run time.
 */
import type { CompleteTranslation } from "../types";

/**
 * Keys in `texts` are matched character by character, so the curly quotes, the ’ in “editor’s” and
 * the final full stop belong to the key; only the right-hand side may be reworded. Pronouns agree
 * with an unseen noun: “Deletes it.” is "Удаляет её." because нота is feminine, while “Tells how
 * far it is” uses "он" for экспорт. “Palette” as a button is «Знаки», but colour palettes are
 * "палитра". Velocity is "сила" in both the tracker text and the search hint. `hero` is
 * positional: the first two strings form one sentence, the third names the Windows installer.
 */
export const ru: CompleteTranslation = {
  hero: ["От первой ноты", "до готовой пьесы.", "Windows, 64 бита · Программа установки ↓"],
  lesson: {
    language: "Язык главы об уроках",
    title: "Урок HTML: учимся по нотам",
    startup: "Запуск с нужными параметрами",
    captions: {
      focus: "Ноты · по две строки",
      recorder: "Барочная блокфлейта · до · Фортепиано",
      tab: "Табулатура · Гитара",
      drums: "Ударные",
      console: "Консоль запуска",
      status: "Состояние воспроизведения",
    },
  },
  texts: {
    Language: "Язык",
    "Current palette:": "Текущая палитра:",
    controls: "элементов управления",
    matching: "по запросу",
    "Try a shorter term.": "Попробуйте слово покороче.",
    "Velmora user guide": "Руководство пользователя Velmora",
    Velmora: "Velmora",
    "Open the editor": "Открыть редактор",
    Appearance: "Внешний вид",
    Workspace: "Рабочее пространство",
    "Writing ABC": "Запись в ABC",
    Annotations: "Пометки",
    "Importing files and recordings": "Импорт файлов и записей",
    Exporting: "Экспорт",
    "Tracker modules": "Трекерные модули",
    "Library and recovery": "Библиотека и восстановление",
    "Find a control": "Найти элемент управления",
    "Remote control": "Удалённое управление",
    "Desktop edition": "Настольная версия",
    "Velmora turns ABC text into a score, plays it, and lets you edit it wherever you like to work. Everything runs on your own computer.":
      "Velmora превращает текст ABC в ноты, играет их и даёт править музыку там, где вам удобнее. Всё работает на вашем компьютере.",
    "The editor: ABC text on the left, the score on the right, the transport above":
      "Редактор: слева текст ABC, справа ноты, вверху управление воспроизведением",
    "Choose one of seventeen palettes. The buttons below show them on this page; in the editor they stand behind the logo, under “Interface style”.":
      "Выберите одну из семнадцати палитр. Кнопки ниже показывают их на этой странице; в редакторе они находятся за логотипом, в списке «Стиль интерфейса».",
    "The same menu sets the size of the interface. The language menu at the top right offers twenty languages and changes the whole editor at once.":
      "В том же меню задаётся размер интерфейса. Меню языков справа вверху предлагает двадцать языков и сразу переводит весь редактор.",
    "The editor in a dark palette": "Редактор в тёмной палитре",
    "The classic layout has two panes: the ABC text, and beside it the score, the piano roll or the tracker. The studio layout shows all four at once. Choose the layout in the menu behind the logo.":
      "В классическом расположении две панели: текст ABC, а рядом ноты, пиано-ролл или Tracker. Студийное показывает все четыре сразу. Расположение выбирается в меню за логотипом.",
    "The studio layout: text, score, piano roll and tracker together":
      "Студийное расположение: текст, ноты, пиано-ролл и Tracker вместе",
    "Drag the boundary between two panes to change their sizes.":
      "Чтобы изменить размеры панелей, перетащите границу между ними.",
    "The window button of a pane opens it in a window of its own, on a second screen if you have one.":
      "Кнопка окна на панели открывает её в отдельном окне, в том числе на втором экране, если он есть.",
    "The menu behind the logo also has full screen, compact windows and the default layout.":
      "В меню за логотипом есть также полный экран, компактные окна и расположение по умолчанию.",
    "When the editor is slow": "Если редактор работает медленно",
    "Economy mode saves work while music plays. To find out what takes the time, record a performance profile: work as usual for a while, stop the recording, and read its advice.":
      "Экономный режим сокращает работу, пока играет музыка. Чтобы узнать, на что уходит время, запишите профиль производительности: немного поработайте как обычно, остановите запись и прочтите советы.",
    "Type or paste ABC into the text pane. The score follows as you write, and a click on a note finds its place in the text.":
      "Введите или вставьте ABC на текстовую панель. Ноты обновляются, пока вы пишете, а щелчок по ноте находит её место в тексте.",
    "“Templates” starts a tune for a scale, a song, a reel, a duo or a trio.":
      "«Шаблоны» дают начало пьесе: гамме, песне, рилу, дуэту или трио.",
    "“Palette” writes notes, accidentals, lengths and bar lines for you.":
      "«Знаки» записывают за вас ноты, знаки альтерации, длительности и тактовые черты.",
    "“Lyrics” keeps the verses line by line below the melody.":
      "«Слова» держат куплеты строка за строкой под мелодией.",
    "“Transpose” moves the whole tune by semitones.": "«Транспозиция» сдвигает всю пьесу на полутоны.",
    "“Harmonize” proposes chord symbols above the melody.":
      "«Аккорды» предлагают обозначения аккордов над мелодией.",
    "“Validate” checks the text without rewriting it.": "«Проверка» проверяет текст, не переписывая его.",
    "A file may hold many tunes. The list above the text chooses the one that you see and hear.":
      "В одном файле может быть много пьес. Список над текстом выбирает ту, которую вы видите и слышите.",
    "In the score": "В нотах",
    "Select a note, then raise or lower it with the sharp and flat buttons or with Alt and the arrow keys. “Options” sets the size of the score, the swing and the chord grid.":
      "Выберите ноту и повысьте или понизьте её кнопками диеза и бемоля либо клавишей Alt со стрелками. «Параметры» задают размер нот, свинг и сетку аккордов.",
    "Set “Notation” to tablature and choose a guitar or a bass. The editor suggests a string and a fret for each note, also in a tuning of your own.":
      "Выберите в поле «Запись» табулатуру, затем гитару или бас-гитару. Редактор предложит струну и лад для каждой ноты, в том числе для вашего собственного строя.",
    "Tablature of the followed voice": "Табулатура отслеживаемого голоса",
    "“Annotate” opens a palette of fingerings, dynamics, articulations, breaths, ornaments, tempo marks, arrows and free texts. Choose a sign, then click where it belongs.":
      "«Пометить» открывает палитру: аппликатура, динамика, артикуляция, дыхание, украшения, обозначения темпа, стрелки и свободный текст. Выберите знак и щёлкните там, где он нужен.",
    "The palette of annotations beside the score": "Палитра пометок рядом с нотами",
    "An annotation holds on to its note and moves with it. Drag it to another place. Right-click it to change its text, duplicate it or delete it.":
      "Пометка держится за свою ноту и движется вместе с ней. Её можно перетащить на другое место. Щёлкните её правой кнопкой, чтобы изменить текст, дублировать или удалить её.",
    "“Auto-annotate” proposes section letters, phrases, dynamics, the climax, breaths and fingerings. “Clear automatic” removes these and keeps your own.":
      "«Автопометки» предлагают буквы разделов, фразы, динамику, кульминацию, дыхание и аппликатуру. «Убрать авто» удаляет их и оставляет ваши.",
    "Each bar is a note: its place is the time, its height the pitch. What you change here is written back into the ABC text.":
      "Каждая полоска — это нота: её место показывает время, а высота — высоту звука. Всё, что вы здесь меняете, записывается обратно в текст ABC.",
    "The piano roll": "Пиано-ролл",
    "Click a note": "Щёлкнуть ноту",
    "Selects it; with Shift, adds it to the selection.": "Выбирает её; с Shift добавляет к выбранным.",
    "Drag a note": "Перетащить ноту",
    "Moves it in time and pitch.": "Сдвигает её во времени и по высоте.",
    "Drag its right edge": "Потянуть за правый край",
    "Changes its length.": "Меняет её длительность.",
    "Double-click an empty place": "Дважды щёлкнуть пустое место",
    "Adds a note.": "Добавляет ноту.",
    "Right-click a note": "Щёлкнуть ноту правой кнопкой",
    "Deletes it.": "Удаляет её.",
    "Shift and drag": "Тянуть с Shift",
    "Selects everything in a rectangle.": "Выбирает всё в прямоугольнике.",
    "Ctrl and wheel": "Ctrl и колесо",
    "Zooms.": "Меняет масштаб.",
    "Each column is a voice, each row a step in time. Choose the step from a quarter to a thirty-second.":
      "Каждый столбец — это голос, каждая строка — шаг во времени. Выберите шаг от четверти до тридцатьвторой.",
    "The tracker": "Tracker",
    "Set “Keyboard input” to “Write notes” to enter music with the computer keyboard. The layout follows QWERTY, AZERTY or QWERTZ; octave, velocity and advance stand beside it.":
      "Поставьте «Ввод с клавиатуры» на «Запись нот», чтобы вводить музыку с клавиатуры компьютера. Раскладка бывает QWERTY, AZERTY или QWERTZ; рядом задаются октава, сила и сдвиг.",
    "Selected notes can be cut, copied, pasted into another voice, and transposed by semitones or octaves. Click a velocity, or turn the wheel over it, to make a note louder or softer.":
      "Выбранные ноты можно вырезать, копировать, вставлять в другой голос и транспонировать на полутоны или октавы. Щёлкните значение силы или покрутите над ним колесо, чтобы нота звучала громче или тише.",
    "The large key plays from the beginning, the one beside it from the cursor. The display shows the time, the measure and the tempo, which its two buttons change.":
      "Большая клавиша играет с начала, соседняя — от курсора. Дисплей показывает время, такт и темп; темп меняют две его кнопки.",
    "“Voices” opens the mixer: volume, mute and solo for each voice.":
      "«Голоса» открывают микшер: громкость, отключение и соло для каждого голоса.",
    "An imported MIDI file can be heard as it was, or as the ABC text has it: choose MIDI or ABC as the source.":
      "Импортированный файл MIDI можно слушать таким, каким он был, или так, как он записан в тексте ABC: выберите источником MIDI или ABC.",
    "The metronome clicks along, or alone when nothing plays.":
      "Метроном щёлкает вместе с музыкой или один, когда ничего не играет.",
    "The lock beside a pane’s voice keeps the music in view while it plays.":
      "Замок рядом с голосом панели держит музыку на виду, пока она играет.",
    "The mixer": "Микшер",
    "Repeat a passage": "Повторить отрывок",
    "Set A where the passage begins and B where it ends; B itself is not played. Alt and click sets A in any view, Alt, Shift and click sets B. The loop can be exported alone.":
      "Поставьте A там, где отрывок начинается, и B там, где он кончается; сама точка B не играется. Alt и щелчок ставят A в любом виде, Alt, Shift и щелчок ставят B. Цикл можно экспортировать отдельно.",
    "The “Import” menu opens ABC, MIDI and MusicXML files. A dialog shows the voices that were found before anything is replaced. The original file stays with the project and can be exported unchanged.":
      "Меню «Импорт» открывает файлы ABC, MIDI и MusicXML. Прежде чем что-либо заменить, окно показывает найденные голоса. Исходный файл остаётся в проекте, и его можно экспортировать без изменений.",
    "“Import audio” turns a recording into a draft: the editor listens for a melody and writes it as ABC. Check the draft, then apply it or leave it. One clear instrument gives the best result.":
      "«Импорт аудио» превращает запись в набросок: редактор ищет на слух мелодию и записывает её в ABC. Проверьте набросок, затем примите его или оставьте. Лучше всего получается с одним ясно звучащим инструментом.",
    "Voices without any music can be removed after an import. The editor checks first that nothing is lost.":
      "После импорта можно удалить голоса без музыки. Сначала редактор проверяет, что ничего не пропадёт.",
    "The built-in sound bank has the 128 General MIDI instruments and drums. It needs no connection.":
      "Во встроенном банке звуков есть 128 инструментов General MIDI и ударные. Связь ему не нужна.",
    "“Sound settings”, behind the logo, sets level, reverb and chorus. It also loads a SoundFont 2 bank of your own, which plays until you close the editor.":
      "«Настройки звука» за логотипом задают уровень, реверберацию и хорус. Там же загружается ваш собственный банк SoundFont 2; он играет, пока вы не закроете редактор.",
    "Every export shows its progress and what could not be carried over. Read the report, then save the file when the countdown has ended.":
      "Каждый экспорт показывает, как он идёт и что не удалось перенести. Прочтите отчёт и сохраните файл, когда закончится обратный отсчёт.",
    "Everything: text, annotations, sound settings and the imported file.":
      "Всё: текст, пометки, настройки звука и импортированный файл.",
    "The text as it stands, for any other ABC program.": "Текст как он есть, для любой другой программы ABC.",
    "Pages to print.": "Страницы для печати.",
    "A drawing that stays sharp at every size.": "Рисунок, чёткий при любом размере.",
    "The notes, for a sequencer or another notation program.":
      "Ноты для секвенсора или другой нотной программы.",
    "What you hear, with the sound bank and its effects.":
      "То, что вы слышите, с банком звуков и его эффектами.",
    "One file in which a student can practise the piece.": "Один файл, по которому ученик разучивает пьесу.",
    "MOD and XM files hold the notes together with the samples that play them. MOD has four channels, XM up to thirty-two.":
      "Файлы MOD и XM хранят ноты вместе с сэмплами, которые их играют. В MOD четыре канала, в XM — до тридцати двух.",
    "The choices for an XM module": "Параметры модуля XM",
    "The automatic mode keeps editable patterns where it can, and renders the rest as sound. When a module has fewer channels than the music has notes, mixed samples, fast arpeggios and free channels keep more of it. The report names what is lost; you accept it before the file is written.":
      "Автоматический режим сохраняет редактируемые паттерны, где это возможно, а остальное превращает в звук. Если в модуле меньше каналов, чем в музыке нот, сохранить больше помогают смешанные сэмплы, быстрые арпеджио и свободные каналы. Отчёт называет всё, что теряется; вы соглашаетесь с этим до записи файла.",
    "“Save” keeps the project in the library of this browser or application. Search it by title, and open, rename, duplicate or delete projects there.":
      "«Сохранить» кладёт проект в библиотеку этого браузера или приложения. Там проекты можно искать по названию, открывать, переименовывать, дублировать и удалять.",
    "The library": "Библиотека",
    "Undo and redo go back and forth by up to five steps, whichever view the change was made in. If the editor closes unexpectedly, it offers the last state at the next start.":
      "Отмена и возврат идут назад и вперёд не более чем на пять шагов, в каком бы виде ни было сделано изменение. Если редактор неожиданно закроется, при следующем запуске он предложит последнее состояние.",
    "The library belongs to one computer. Export a project now and then, and keep that file somewhere safe.":
      "Библиотека принадлежит одному компьютеру. Время от времени экспортируйте проект и храните этот файл в надёжном месте.",
    "Save the project": "Сохранить проект",
    "Close a dialog": "Закрыть окно",
    "Cut, copy and paste notes in the tracker": "Вырезать, копировать и вставить ноты в Tracker",
    "Transpose the tracker’s selection by a semitone": "Транспонировать выбранное в Tracker на полутон",
    "Transpose it by an octave": "Транспонировать на октаву",
    "Select all notes of the tracker": "Выбрать все ноты в Tracker",
    "Duplicate the selected notes": "Дублировать выбранные ноты",
    "Type a part of its name, as it stands in the editor.":
      "Введите часть названия, как оно написано в редакторе.",
    "Programs that speak the Model Context Protocol can read the open music, change it in steps that you can undo, play it, and import and export files. They reach only this computer, and only after you have connected them.":
      "Программы, которые понимают Model Context Protocol, могут читать открытую музыку, менять её шагами, которые вы можете отменить, играть её, а также импортировать и экспортировать файлы. Им доступен только этот компьютер, и только после того, как вы их подключили.",
    "Read the MCP guide": "Читать руководство по MCP",
    "Look it up in the technical reference": "Посмотреть в техническом справочнике",
    "The music signs are under the SIL Open Font License 1.1. The licence of the sound bank stands in the editor’s help, with those of the libraries that the editor carries.":
      "Нотные знаки распространяются по SIL Open Font License 1.1. Лицензия банка звуков приведена в справке редактора вместе с лицензиями библиотек, которые он содержит.",
    "Close ×": "Закрыть ×",
    Chapters: "Главы",
    "Enlarged application screenshot": "Увеличенный снимок экрана приложения",
    "Try velocity, annotation, loop, export…": "Попробуйте: сила, пометка, цикл, экспорт…",
    "Velmora desktop guide": "Руководство по настольной версии Velmora",
    "Back to the user guide": "Назад к руководству пользователя",
    "Desktop guide": "Руководство по настольной версии",
    "What the Windows edition adds to the editor.": "Что версия для Windows добавляет к редактору.",
    "Velmora instrument guide": "Руководство по инструментам Velmora",
    Piano: "Фортепиано",
    "Guitar and bass": "Гитара и бас-гитара",
    "Recorder and whistles": "Блокфлейта и вистлы",
    Tuner: "Тюнер",
    "MIDI instruments": "MIDI-инструменты",
    "Transposition and tunings": "Транспозиция и строи",
    "Instrument guide": "Руководство по инструментам",
    "A lesson shows where each note lies on your instrument, and listens while you practise.":
      "Урок показывает, где на вашем инструменте лежит каждая нота, и слушает, как вы занимаетесь.",
    "The keyboard strip lights up the notes of the chosen voices. In an exercise it shows the next keys to play.":
      "На полосе клавиатуры загораются ноты выбранных голосов. В упражнении она показывает, какие клавиши нажать дальше.",
    "The diagram suggests a string and a fret for each note. Guitars have six to nine strings or twelve, basses four to seven.":
      "Схема предлагает струну и лад для каждой ноты. У гитар от шести до девяти струн или двенадцать, у бас-гитар от четырёх до семи.",
    "Filled holes are closed. A note that the instrument cannot play is named, never guessed.":
      "Закрашенные отверстия закрыты. О ноте, которую инструмент сыграть не может, сообщается; она никогда не угадывается.",
    "Play one string and let it ring. The tuner shows how far it is off, and whether to raise or lower it. It needs the microphone, which it releases when you close it.":
      "Сыграйте одну струну и дайте ей звучать. Тюнер покажет, насколько она расстроена и нужно ли её повысить или понизить. Ему нужен микрофон; при закрытии он его освобождает.",
    "Connect the instrument, press “Connect MIDI” in the lesson, and choose its port. A right chord takes you on; a wrong note leaves you where you are.":
      "Подсоедините инструмент, нажмите в уроке «Подключить MIDI» и выберите порт. Верный аккорд ведёт дальше; неверная нота оставляет вас на месте.",
    "Display transposition moves the diagrams only, for transposing instruments or a capo. A custom tuning lists the MIDI pitches of the open strings from low to high.":
      "Транспозиция показа сдвигает только схемы: для транспонирующих инструментов или каподастра. Свой строй — это список высот MIDI открытых струн от низкой к высокой.",
    "Velmora MCP guide": "Руководство по MCP для Velmora",
    "Lesson chapter language": "Язык главы об уроках",
    "Connect a program": "Подключить программу",
    "The first five calls": "Первые пять вызовов",
    "Read and edit": "Читать и править",
    "Questions and confirmations": "Вопросы и подтверждения",
    Files: "Файлы",
    "HTML Lesson": "Урок HTML",
    YuE2: "YuE2",
    "Technical reference": "Технический справочник",
    "Let a program read, change, play and export the music that is open in your editor.":
      "Позвольте программе читать, менять, играть и экспортировать музыку, открытую в вашем редакторе.",
    "In your client, add a server that runs this command over standard input and output.":
      "Добавьте в своём клиенте сервер, который запускает эту команду через стандартный ввод и вывод.",
    "The desktop edition writes this entry for you.": "Настольная версия создаёт эту запись за вас.",
    "Opens the editor in the browser.": "Открывает редактор в браузере.",
    "Names the open editors and lessons, with the revision of each document.":
      "Называет открытые редакторы и уроки и ревизию каждого документа.",
    "Tells which operations there are and what they take.":
      "Сообщает, какие есть операции и что им передавать.",
    "Reads the text, the notes, the mix, the score and more.":
      "Читает текст, ноты, микс, партитуру и многое другое.",
    "Changes the music.": "Меняет музыку.",
    "This call raises the chosen notes by an octave. If somebody has changed the document meanwhile, it is refused: read again, then repeat it with the new revision.":
      "Этот вызов поднимает выбранные ноты на октаву. Если документ тем временем кто-то изменил, вызов отклоняется: прочтите документ снова и повторите вызов с новой ревизией.",
    "Starts an export.": "Начинает экспорт.",
    "Tells how far it is, and collects the file.": "Сообщает, как он идёт, и забирает файл.",
    "Hands files over in both directions.": "Передаёт файлы в обе стороны.",
    "Opens a file that was handed over.": "Открывает переданный файл.",
    "Open only lessons you trust: an opened HTML file runs at the editor’s address and can read the library.":
      "Открывайте только те уроки, которым доверяете: открытый файл HTML работает по адресу редактора и может читать библиотеку.",
    "Velmora technical reference": "Технический справочник Velmora",
    "Lesson parameters": "Параметры урока",
    Operations: "Операции",
    "File formats": "Форматы файлов",
    "Names and values, for links, launchers and programs.":
      "Имена и значения для ссылок, программ запуска и других программ.",
    "They stand behind the editor’s address, joined by “&”, or in its startup console.":
      "Они стоят после адреса редактора, соединённые знаком «&», или вводятся в его консоли запуска.",
    Option: "Параметр",
    Values: "Значения",
    "What it does": "Что он делает",
    "Play ABC ornaments.": "Играть украшения ABC.",
    "They stand behind the address of an exported lesson.": "Они стоят после адреса экспортированного урока.",
    Parameter: "Параметр",
    "At first": "По умолчанию",
    "Programs call these in the open editor. The capabilities that it reports describe their parameters.":
      "Программы вызывают их в открытом редакторе. Их параметры описаны в возможностях, о которых он сообщает.",
    "What the editor reads and writes.": "Что редактор читает и записывает.",
    Format: "Формат",
    Audio: "Аудио",
  },
};
