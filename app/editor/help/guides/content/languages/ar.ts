/*
 * Carries the Arabic translation of the guides as one constant, checked against
 * CompleteTranslation. The short headings and picture captions are reached by fixed names, while
 * the long part, texts, uses the English wording itself as the key. An English sentence therefore
 * leads to its translation only while both spellings agree to the last character, including curly
 * quotes, dashes and the multiplication sign in “Close ×”. Changing the English text means
 * changing the key here, and then checking that the Arabic still says the same. Counts such as
 * seventeen palettes, twenty languages or five undo steps are written into the sentences.
 */
import type { CompleteTranslation } from "../types";

/**
 * The hero strings go by position: two heading lines, then the installer label, where an invisible
 * right-to-left mark before 64 makes the number read with the Arabic word after it instead of with
 * Windows. Words in « » are control names and must match the Arabic interface, or readers can't
 * find them. Short entries lean on their neighbours: “Deletes it.” is يحذفها, feminine because it
 * refers to نغمة, so another noun for a note would change its ending. Names that stay the same,
 * such as YuE2, still have entries. The lesson language label also occurs in texts; keep both
 * alike.
 */
export const ar: CompleteTranslation = {
  hero: ["من النغمة الأولى", "إلى المقطوعة المكتملة.", "Windows ‏64 بت · برنامج التثبيت ↓"],
  lesson: {
    language: "لغة فصل الدروس",
    title: "درس HTML: التعلّم من النوتة",
    startup: "الفتح بالخيارات المناسبة",
    captions: {
      focus: "النوتة · سطران في كل مرة",
      recorder: "ريكوردر باروكي · دو · بيانو",
      tab: "تابلاتورا · غيتار",
      drums: "الإيقاع",
      console: "وحدة تحكم البدء",
      status: "حالة التشغيل",
    },
  },
  texts: {
    Language: "اللغة",
    "Current palette:": "لوحة الألوان الحالية:",
    controls: "عنصر تحكم",
    matching: "تطابق",
    "Try a shorter term.": "جرّب كلمة أقصر.",
    "Velmora user guide": "دليل مستخدم Velmora",
    Velmora: "Velmora",
    "Open the editor": "فتح المحرر",
    Appearance: "المظهر",
    Workspace: "مساحة العمل",
    "Writing ABC": "الكتابة بصيغة ABC",
    Annotations: "الملاحظات",
    "Importing files and recordings": "استيراد الملفات والتسجيلات",
    Exporting: "التصدير",
    "Tracker modules": "وحدات Tracker",
    "Library and recovery": "المكتبة والاسترداد",
    "Find a control": "البحث عن عنصر تحكم",
    "Remote control": "التحكم عن بُعد",
    "Desktop edition": "إصدار سطح المكتب",
    "Velmora turns ABC text into a score, plays it, and lets you edit it wherever you like to work. Everything runs on your own computer.":
      "يحوّل Velmora نص ABC إلى نوتة ويعزفها، ويتيح لك تحريرها حيث يحلو لك العمل. كل شيء يجري على حاسوبك.",
    "The editor: ABC text on the left, the score on the right, the transport above":
      "المحرر: نص ABC على اليسار، والنوتة على اليمين، وأزرار التشغيل في الأعلى",
    "Choose one of seventeen palettes. The buttons below show them on this page; in the editor they stand behind the logo, under “Interface style”.":
      "اختر واحدة من سبع عشرة لوحة ألوان. تعرضها الأزرار أدناه على هذه الصفحة؛ وفي المحرر تجدها خلف الشعار، تحت «نمط الواجهة».",
    "The same menu sets the size of the interface. The language menu at the top right offers twenty languages and changes the whole editor at once.":
      "تضبط القائمة نفسها حجم الواجهة. أما قائمة اللغات في الأعلى فتقدّم عشرين لغة وتغيّر لغة المحرر كله دفعة واحدة.",
    "The editor in a dark palette": "المحرر بلوحة ألوان داكنة",
    "The classic layout has two panes: the ABC text, and beside it the score, the piano roll or the tracker. The studio layout shows all four at once. Choose the layout in the menu behind the logo.":
      "في التخطيط الكلاسيكي لوحتان: نص ABC وبجانبه النوتة أو لفافة البيانو أو Tracker. ويعرض تخطيط الاستوديو الأربعة معًا. اختر التخطيط من القائمة خلف الشعار.",
    "The studio layout: text, score, piano roll and tracker together":
      "تخطيط الاستوديو: النص والنوتة ولفافة البيانو و Tracker معًا",
    "Drag the boundary between two panes to change their sizes.":
      "اسحب الحد الفاصل بين لوحتين لتغيير حجمهما.",
    "The window button of a pane opens it in a window of its own, on a second screen if you have one.":
      "زر النافذة في كل لوحة يفتحها في نافذة مستقلة، وعلى شاشة ثانية إن وُجدت.",
    "The menu behind the logo also has full screen, compact windows and the default layout.":
      "في القائمة خلف الشعار أيضًا ملء الشاشة والنوافذ المدمجة والتخطيط الافتراضي.",
    "When the editor is slow": "إذا كان المحرر بطيئًا",
    "Economy mode saves work while music plays. To find out what takes the time, record a performance profile: work as usual for a while, stop the recording, and read its advice.":
      "يخفف وضع الاقتصاد العمل أثناء التشغيل. ولمعرفة ما يستغرق الوقت سجّل ملف أداء: اعمل قليلًا كالمعتاد، ثم أوقف التسجيل واقرأ نصائحه.",
    "Type or paste ABC into the text pane. The score follows as you write, and a click on a note finds its place in the text.":
      "اكتب نص ABC أو الصقه في لوحة النص. تتبعك النوتة وأنت تكتب، والنقر على نغمة يجد موضعها في النص.",
    "“Templates” starts a tune for a scale, a song, a reel, a duo or a trio.":
      "تبدأ «قوالب» مقطوعة جديدة: سلّمًا أو أغنية أو رقصة ريل أو ثنائيًا أو ثلاثيًا.",
    "“Palette” writes notes, accidentals, lengths and bar lines for you.":
      "تكتب «لوحة النغمات» عنك النغمات وعلامات التحويل والمدد وخطوط الموازير.",
    "“Lyrics” keeps the verses line by line below the melody.": "تحفظ «الكلمات» المقاطع سطرًا سطرًا تحت اللحن.",
    "“Transpose” moves the whole tune by semitones.": "ينقل «تصوير» المقطوعة كلها بأنصاف الأبعاد.",
    "“Harmonize” proposes chord symbols above the melody.": "تقترح «هرمنة» رموز التآلفات فوق اللحن.",
    "“Validate” checks the text without rewriting it.": "يراجع «فحص» النص دون إعادة كتابته.",
    "A file may hold many tunes. The list above the text chooses the one that you see and hear.":
      "قد يضم الملف مقطوعات كثيرة. تختار القائمة فوق النص المقطوعة التي تراها وتسمعها.",
    "In the score": "في النوتة",
    "Select a note, then raise or lower it with the sharp and flat buttons or with Alt and the arrow keys. “Options” sets the size of the score, the swing and the chord grid.":
      "اختر نغمة ثم ارفعها أو اخفضها بزري الدييز والبيمول، أو بمفتاح Alt مع الأسهم. تضبط «خيارات» حجم النوتة والسوينغ وجدول التآلفات.",
    "Set “Notation” to tablature and choose a guitar or a bass. The editor suggests a string and a fret for each note, also in a tuning of your own.":
      "اضبط «التدوين» على التابلاتورا واختر غيتارًا أو باصًا. يقترح المحرر وترًا ودستانًا لكل نغمة، حتى في ضبط خاص بك.",
    "Tablature of the followed voice": "تابلاتورا الصوت المتابَع",
    "“Annotate” opens a palette of fingerings, dynamics, articulations, breaths, ornaments, tempo marks, arrows and free texts. Choose a sign, then click where it belongs.":
      "تفتح «ملاحظات» لوحة فيها ترقيم الأصابع والتظليل وأساليب النطق والأنفاس والزخارف وعلامات السرعة والأسهم والنصوص الحرة. اختر علامة ثم انقر حيث تريدها.",
    "The palette of annotations beside the score": "لوحة الملاحظات بجانب النوتة",
    "An annotation holds on to its note and moves with it. Drag it to another place. Right-click it to change its text, duplicate it or delete it.":
      "تبقى الملاحظة مرتبطة بنغمتها وتنتقل معها. اسحبها إلى موضع آخر. انقرها بالزر الأيمن لتغيير نصها أو تكرارها أو حذفها.",
    "“Auto-annotate” proposes section letters, phrases, dynamics, the climax, breaths and fingerings. “Clear automatic” removes these and keeps your own.":
      "تقترح «ملاحظات تلقائية» حروف الأقسام والجمل والتظليل والذروة والأنفاس وترقيم الأصابع. وتزيلها «مسح التلقائية» وتُبقي ما وضعته أنت.",
    "Each bar is a note: its place is the time, its height the pitch. What you change here is written back into the ABC text.":
      "كل شريط نغمة: موضعه زمنها، وارتفاعه طبقتها. وما تغيّره هنا يُكتب في نص ABC.",
    "The piano roll": "لفافة البيانو",
    "Click a note": "نقر نغمة",
    "Selects it; with Shift, adds it to the selection.": "يحددها؛ ومع Shift يضيفها إلى التحديد.",
    "Drag a note": "سحب نغمة",
    "Moves it in time and pitch.": "ينقلها في الزمن وفي الطبقة.",
    "Drag its right edge": "سحب حافتها اليمنى",
    "Changes its length.": "يغيّر مدتها.",
    "Double-click an empty place": "نقر مكان فارغ مرتين",
    "Adds a note.": "يضيف نغمة.",
    "Right-click a note": "نقر نغمة بالزر الأيمن",
    "Deletes it.": "يحذفها.",
    "Shift and drag": "السحب مع Shift",
    "Selects everything in a rectangle.": "يحدد كل ما في المستطيل.",
    "Ctrl and wheel": "Ctrl والعجلة",
    "Zooms.": "يكبّر ويصغّر.",
    "Each column is a voice, each row a step in time. Choose the step from a quarter to a thirty-second.":
      "كل عمود صوت، وكل صف خطوة في الزمن. اختر الخطوة من السوداء إلى جزء من اثنين وثلاثين.",
    "The tracker": "Tracker",
    "Set “Keyboard input” to “Write notes” to enter music with the computer keyboard. The layout follows QWERTY, AZERTY or QWERTZ; octave, velocity and advance stand beside it.":
      "اضبط «الإدخال بلوحة المفاتيح» على «كتابة النغمات» لإدخال الموسيقى بلوحة مفاتيح الحاسوب. يتبع التخطيط QWERTY أو AZERTY أو QWERTZ؛ وبجانبه الأوكتاف والشدة والتقدم.",
    "Selected notes can be cut, copied, pasted into another voice, and transposed by semitones or octaves. Click a velocity, or turn the wheel over it, to make a note louder or softer.":
      "يمكن قص النغمات المحددة ونسخها ولصقها في صوت آخر وتصويرها بأنصاف الأبعاد أو بالأوكتافات. انقر قيمة الشدة أو أدر العجلة فوقها لتجعل النغمة أقوى أو أخفت.",
    "The large key plays from the beginning, the one beside it from the cursor. The display shows the time, the measure and the tempo, which its two buttons change.":
      "المفتاح الكبير يشغّل من البداية، والذي بجانبه من المؤشر. تعرض الشاشة الزمن والمازورة والسرعة، ويغيّر زرّاها السرعة.",
    "“Voices” opens the mixer: volume, mute and solo for each voice.":
      "تفتح «الأصوات» المازج: مستوى كل صوت وكتمه وعزفه منفردًا.",
    "An imported MIDI file can be heard as it was, or as the ABC text has it: choose MIDI or ABC as the source.":
      "يمكن سماع ملف MIDI المستورد كما كان، أو كما يكتبه نص ABC: اختر MIDI أو ABC مصدرًا.",
    "The metronome clicks along, or alone when nothing plays.":
      "يدق المترونوم مع الموسيقى، أو وحده حين لا يُعزف شيء.",
    "The lock beside a pane’s voice keeps the music in view while it plays.":
      "القفل بجانب صوت اللوحة يُبقي الموسيقى ظاهرة أثناء التشغيل.",
    "The mixer": "المازج",
    "Repeat a passage": "تكرار مقطع",
    "Set A where the passage begins and B where it ends; B itself is not played. Alt and click sets A in any view, Alt, Shift and click sets B. The loop can be exported alone.":
      "ضع A حيث يبدأ المقطع و B حيث ينتهي؛ ولا تُعزف النقطة B نفسها. يضع Alt مع النقر A في أي عرض، ويضع Alt و Shift مع النقر B. ويمكن تصدير المقطع المكرر وحده.",
    "The “Import” menu opens ABC, MIDI and MusicXML files. A dialog shows the voices that were found before anything is replaced. The original file stays with the project and can be exported unchanged.":
      "تفتح قائمة «استيراد» ملفات ABC و MIDI و MusicXML. وتعرض نافذة الأصوات التي عُثر عليها قبل استبدال أي شيء. يبقى الملف الأصلي مع المشروع ويمكن تصديره دون تغيير.",
    "“Import audio” turns a recording into a draft: the editor listens for a melody and writes it as ABC. Check the draft, then apply it or leave it. One clear instrument gives the best result.":
      "يحوّل «استيراد صوت» التسجيل إلى مسودة: يبحث المحرر عن لحن ويكتبه بصيغة ABC. راجع المسودة ثم اعتمدها أو اتركها. تأتي أفضل نتيجة من آلة واحدة واضحة.",
    "Voices without any music can be removed after an import. The editor checks first that nothing is lost.":
      "يمكن بعد الاستيراد إزالة الأصوات الخالية من الموسيقى. ويتأكد المحرر أولًا من أن شيئًا لن يضيع.",
    "The built-in sound bank has the 128 General MIDI instruments and drums. It needs no connection.":
      "في بنك الأصوات المدمج آلات General MIDI وعددها 128، مع الطبول. ولا يحتاج إلى اتصال.",
    "“Sound settings”, behind the logo, sets level, reverb and chorus. It also loads a SoundFont 2 bank of your own, which plays until you close the editor.":
      "تضبط «إعدادات الصوت» خلف الشعار المستوى وصدى الغرفة والكورس. ومنها تحمّل بنك SoundFont 2 خاصًا بك، ويُستخدم حتى تغلق المحرر.",
    "Every export shows its progress and what could not be carried over. Read the report, then save the file when the countdown has ended.":
      "يُظهر كل تصدير تقدّمه وما تعذّر نقله. اقرأ التقرير ثم احفظ الملف عند انتهاء العد التنازلي.",
    "Everything: text, annotations, sound settings and the imported file.":
      "كل شيء: النص والملاحظات وإعدادات الصوت والملف المستورد.",
    "The text as it stands, for any other ABC program.": "النص كما هو، لأي برنامج ABC آخر.",
    "Pages to print.": "صفحات للطباعة.",
    "A drawing that stays sharp at every size.": "رسم يبقى واضحًا بكل الأحجام.",
    "The notes, for a sequencer or another notation program.": "النغمات، لبرنامج تسلسل أو برنامج تدوين آخر.",
    "What you hear, with the sound bank and its effects.": "ما تسمعه، ببنك الأصوات ومؤثراته.",
    "One file in which a student can practise the piece.": "ملف واحد يتدرب فيه الطالب على المقطوعة.",
    "MOD and XM files hold the notes together with the samples that play them. MOD has four channels, XM up to thirty-two.":
      "تضم ملفات MOD و XM النغمات مع العينات التي تعزفها. في MOD أربع قنوات، وفي XM حتى اثنتين وثلاثين.",
    "The choices for an XM module": "خيارات وحدة XM",
    "The automatic mode keeps editable patterns where it can, and renders the rest as sound. When a module has fewer channels than the music has notes, mixed samples, fast arpeggios and free channels keep more of it. The report names what is lost; you accept it before the file is written.":
      "يحافظ الوضع التلقائي على أنماط قابلة للتحرير حيثما أمكن، ويحوّل الباقي إلى صوت. وإذا كانت قنوات الوحدة أقل من نغمات الموسيقى، فإن العينات الممزوجة والأربيجات السريعة والقنوات الحرة تحفظ منها قدرًا أكبر. يسمّي التقرير ما يضيع؛ وتوافق عليه قبل كتابة الملف.",
    "“Save” keeps the project in the library of this browser or application. Search it by title, and open, rename, duplicate or delete projects there.":
      "يحفظ زر «حفظ» المشروع في مكتبة هذا المتصفح أو التطبيق. ابحث فيها عن المشاريع بالعنوان، وافتحها أو أعد تسميتها أو كررها أو احذفها.",
    "The library": "المكتبة",
    "Undo and redo go back and forth by up to five steps, whichever view the change was made in. If the editor closes unexpectedly, it offers the last state at the next start.":
      "يعود التراجع والإعادة إلى الوراء وإلى الأمام خمس خطوات على الأكثر، أيًا كان العرض الذي جرى فيه التغيير. وإذا أُغلق المحرر فجأة عرض عليك آخر حالة عند البدء التالي.",
    "The library belongs to one computer. Export a project now and then, and keep that file somewhere safe.":
      "المكتبة تخص حاسوبًا واحدًا. صدّر مشروعًا من حين إلى آخر واحفظ ذلك الملف في مكان آمن.",
    "Save the project": "حفظ المشروع",
    "Close a dialog": "إغلاق نافذة حوار",
    "Cut, copy and paste notes in the tracker": "قص النغمات ونسخها ولصقها في Tracker",
    "Transpose the tracker’s selection by a semitone": "تصوير تحديد Tracker بنصف بُعد",
    "Transpose it by an octave": "تصويره بأوكتاف",
    "Select all notes of the tracker": "تحديد كل نغمات Tracker",
    "Duplicate the selected notes": "تكرار النغمات المحددة",
    "Type a part of its name, as it stands in the editor.": "اكتب جزءًا من اسمه كما يظهر في المحرر.",
    "Programs that speak the Model Context Protocol can read the open music, change it in steps that you can undo, play it, and import and export files. They reach only this computer, and only after you have connected them.":
      "تستطيع البرامج التي تفهم Model Context Protocol أن تقرأ الموسيقى المفتوحة، وتغيّرها بخطوات يمكنك التراجع عنها، وتشغّلها، وتستورد الملفات وتصدّرها. وهي لا تصل إلا إلى هذا الحاسوب، وبعد أن توصلها أنت فقط.",
    "Read the MCP guide": "قراءة دليل MCP",
    "Look it up in the technical reference": "البحث في المرجع التقني",
    "The music signs are under the SIL Open Font License 1.1. The licence of the sound bank stands in the editor’s help, with those of the libraries that the editor carries.":
      "العلامات الموسيقية مرخّصة بموجب SIL Open Font License 1.1. وتجد رخصة بنك الأصوات في مساعدة المحرر، مع رخص المكتبات البرمجية التي يحملها.",
    "Close ×": "إغلاق ×",
    Chapters: "الفصول",
    "Enlarged application screenshot": "لقطة مكبّرة لشاشة التطبيق",
    "Try velocity, annotation, loop, export…": "جرّب: الشدة، ملاحظة، تكرار، تصدير…",
    "Velmora desktop guide": "دليل Velmora لإصدار سطح المكتب",
    "Back to the user guide": "العودة إلى دليل المستخدم",
    "Desktop guide": "دليل إصدار سطح المكتب",
    "What the Windows edition adds to the editor.": "ما يضيفه إصدار Windows إلى المحرر.",
    "Velmora instrument guide": "دليل الآلات في Velmora",
    Piano: "البيانو",
    "Guitar and bass": "الغيتار والباص",
    "Recorder and whistles": "الريكوردر والصفارات",
    Tuner: "ضابط الأوتار",
    "MIDI instruments": "آلات MIDI",
    "Transposition and tunings": "التصوير وضبط الأوتار",
    "Instrument guide": "دليل الآلات",
    "A lesson shows where each note lies on your instrument, and listens while you practise.":
      "يُظهر الدرس موضع كل نغمة على آلتك، ويستمع إليك وأنت تتدرب.",
    "The keyboard strip lights up the notes of the chosen voices. In an exercise it shows the next keys to play.":
      "يضيء شريط المفاتيح نغمات الأصوات المختارة. وفي التمرين يُظهر المفاتيح التالية التي ستعزفها.",
    "The diagram suggests a string and a fret for each note. Guitars have six to nine strings or twelve, basses four to seven.":
      "يقترح الرسم وترًا ودستانًا لكل نغمة. للغيتارات من ستة إلى تسعة أوتار أو اثنا عشر، وللباصات من أربعة إلى سبعة.",
    "Filled holes are closed. A note that the instrument cannot play is named, never guessed.":
      "الثقوب الممتلئة مغلقة. والنغمة التي لا تستطيع الآلة عزفها يُبلَّغ عنها ولا تُخمَّن أبدًا.",
    "Play one string and let it ring. The tuner shows how far it is off, and whether to raise or lower it. It needs the microphone, which it releases when you close it.":
      "اعزف وترًا واحدًا ودعه يرن. يُظهر ضابط الأوتار مقدار انحرافه، وهل يجب رفعه أم خفضه. ويحتاج إلى الميكروفون، ويتركه حين تغلقه.",
    "Connect the instrument, press “Connect MIDI” in the lesson, and choose its port. A right chord takes you on; a wrong note leaves you where you are.":
      "صِل الآلة، واضغط «توصيل MIDI» في الدرس، واختر منفذها. التآلف الصحيح يتقدم بك؛ والنغمة الخاطئة تتركك حيث أنت.",
    "Display transposition moves the diagrams only, for transposing instruments or a capo. A custom tuning lists the MIDI pitches of the open strings from low to high.":
      "تصوير العرض ينقل الرسوم فقط، لآلات التصوير أو للكابو. والضبط الخاص قائمة بنغمات MIDI للأوتار المفتوحة من المنخفض إلى المرتفع.",
    "Velmora MCP guide": "دليل MCP في Velmora",
    "Lesson chapter language": "لغة فصل الدروس",
    "Connect a program": "توصيل برنامج",
    "The first five calls": "النداءات الخمسة الأولى",
    "Read and edit": "القراءة والتحرير",
    "Questions and confirmations": "الأسئلة والتأكيدات",
    Files: "الملفات",
    "HTML Lesson": "درس HTML",
    YuE2: "YuE2",
    "Technical reference": "المرجع التقني",
    "Let a program read, change, play and export the music that is open in your editor.":
      "دع برنامجًا يقرأ الموسيقى المفتوحة في محررك ويغيّرها ويشغّلها ويصدّرها.",
    "In your client, add a server that runs this command over standard input and output.":
      "أضف في برنامج العميل لديك خادمًا يشغّل هذا الأمر عبر الإدخال والإخراج القياسيين.",
    "The desktop edition writes this entry for you.": "يكتب إصدار سطح المكتب هذا المدخل عنك.",
    "Opens the editor in the browser.": "يفتح المحرر في المتصفح.",
    "Names the open editors and lessons, with the revision of each document.":
      "يسمّي المحررات والدروس المفتوحة، مع رقم مراجعة كل مستند.",
    "Tells which operations there are and what they take.": "يبيّن العمليات المتاحة وما تتطلبه.",
    "Reads the text, the notes, the mix, the score and more.": "يقرأ النص والنغمات والمزج والنوتة وغيرها.",
    "Changes the music.": "يغيّر الموسيقى.",
    "This call raises the chosen notes by an octave. If somebody has changed the document meanwhile, it is refused: read again, then repeat it with the new revision.":
      "يرفع هذا النداء النغمات المختارة أوكتافًا. وإذا غيّر أحد المستند في هذه الأثناء رُفض النداء: اقرأ من جديد، ثم كرره برقم المراجعة الجديد.",
    "Starts an export.": "يبدأ تصديرًا.",
    "Tells how far it is, and collects the file.": "يبيّن إلى أين وصل، ويستلم الملف.",
    "Hands files over in both directions.": "ينقل الملفات في الاتجاهين.",
    "Opens a file that was handed over.": "يفتح ملفًا جرى تسليمه.",
    "Open only lessons you trust: an opened HTML file runs at the editor’s address and can read the library.":
      "لا تفتح إلا الدروس التي تثق بها: ملف HTML المفتوح يعمل على عنوان المحرر ويستطيع قراءة المكتبة.",
    "Velmora technical reference": "مرجع Velmora التقني",
    "Lesson parameters": "معاملات الدرس",
    Operations: "العمليات",
    "File formats": "صيغ الملفات",
    "Names and values, for links, launchers and programs.":
      "أسماء وقيم للروابط وبرامج الإطلاق والبرامج الأخرى.",
    "They stand behind the editor’s address, joined by “&”, or in its startup console.":
      "توضع بعد عنوان المحرر، ويصل بينها «&»، أو في وحدة تحكم البدء فيه.",
    Option: "الخيار",
    Values: "القيم",
    "What it does": "ما يفعله",
    "Play ABC ornaments.": "تشغيل زخارف ABC.",
    "They stand behind the address of an exported lesson.": "توضع بعد عنوان الدرس المصدَّر.",
    Parameter: "المعامل",
    "At first": "افتراضيًا",
    "Programs call these in the open editor. The capabilities that it reports describe their parameters.":
      "تستدعيها البرامج في المحرر المفتوح. وتصف القدرات التي يعلنها معاملاتها.",
    "What the editor reads and writes.": "ما يقرؤه المحرر وما يكتبه.",
    Format: "الصيغة",
    Audio: "الصوت",
  },
};
