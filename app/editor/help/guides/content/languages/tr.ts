/*
 * Supplies the Turkish wording of the user guide as one constant object, with no functions and no
 * state that changes at run time. Its strings come in three groups: a three-part headline, the
 * labels and captions of the HTML lesson section, and a large table that maps English phrases to
 * Turkish ones. The first two groups are reached by fixed names or position, the table by the
 * English phrase itself. The type import is erased at compile time, so it adds no run-time
 * dependency and serves only to check the object's shape.
 */
import type { CompleteTranslation } from "../types";

/**
 * The annotation makes the compiler check this literal against CompleteTranslation. In texts the
 * English phrase is the key, so texts["Deletes it."] gives "Onu siler."; a lookup must match it
 * character for character, including curly quotes, the ’ apostrophe, final periods and capitals.
 * Rewording an English phrase therefore means changing its key here too, while a Turkish value can
 * be reworded freely. A key may appear only once, since a repeated one is a compile error. Values
 * may equal their key, as with "YuE2", and may differ in punctuation: matching becomes "aranan:"
 * with its own colon. The hero strings are positional, so keep their order.
 */
export const tr: CompleteTranslation = {
  hero: ["İlk notadan", "bitmiş esere.", "Windows 64 bit · Kurulum programı ↓"],
  lesson: {
    language: "Ders bölümünün dili",
    title: "HTML dersi: notayla öğrenin",
    startup: "Doğru seçeneklerle açın",
    captions: {
      focus: "Nota · aynı anda iki satır",
      recorder: "Barok blok flüt · do · Piyano",
      tab: "Tablatur · Gitar",
      drums: "Vurmalı çalgılar",
      console: "Başlangıç konsolu",
      status: "Çalma durumu",
    },
  },
  texts: {
    Language: "Dil",
    "Current palette:": "Seçili palet:",
    controls: "denetim",
    matching: "aranan:",
    "Try a shorter term.": "Daha kısa bir sözcük deneyin.",
    "Velmora user guide": "Velmora kullanım kılavuzu",
    Velmora: "Velmora",
    "Open the editor": "Düzenleyiciyi aç",
    Appearance: "Görünüm",
    Workspace: "Çalışma alanı",
    "Writing ABC": "ABC yazmak",
    Annotations: "Açıklamalar",
    "Importing files and recordings": "Dosya ve kayıtları içe aktarmak",
    Exporting: "Dışa aktarmak",
    "Tracker modules": "Tracker modülleri",
    "Library and recovery": "Kitaplık ve kurtarma",
    "Find a control": "Denetim bulma",
    "Remote control": "Uzaktan kumanda",
    "Desktop edition": "Masaüstü sürümü",
    "Velmora turns ABC text into a score, plays it, and lets you edit it wherever you like to work. Everything runs on your own computer.":
      "Velmora ABC metnini partisyona dönüştürür, çalar ve onu en rahat çalıştığınız görünümde düzenlemenizi sağlar. Her şey kendi bilgisayarınızda çalışır.",
    "The editor: ABC text on the left, the score on the right, the transport above":
      "Düzenleyici: solda ABC metni, sağda partisyon, üstte çalma tuşları",
    "Choose one of seventeen palettes. The buttons below show them on this page; in the editor they stand behind the logo, under “Interface style”.":
      "On yedi paletten birini seçin. Aşağıdaki düğmeler onları bu sayfada gösterir; düzenleyicide logonun arkasında, “Arayüz stili” altındadırlar.",
    "The same menu sets the size of the interface. The language menu at the top right offers twenty languages and changes the whole editor at once.":
      "Arayüzün büyüklüğü de aynı menüden ayarlanır. Sağ üstteki dil menüsünde yirmi dil vardır; seçiminiz bütün düzenleyiciyi bir anda değiştirir.",
    "The editor in a dark palette": "Koyu bir palette düzenleyici",
    "The classic layout has two panes: the ABC text, and beside it the score, the piano roll or the tracker. The studio layout shows all four at once. Choose the layout in the menu behind the logo.":
      "Klasik yerleşimde iki panel vardır: ABC metni ve yanında partisyon, piyano rulosu ya da tracker. Stüdyo yerleşimi dördünü birden gösterir. Yerleşimi logonun arkasındaki menüden seçin.",
    "The studio layout: text, score, piano roll and tracker together":
      "Stüdyo yerleşimi: metin, partisyon, piyano rulosu ve tracker bir arada",
    "Drag the boundary between two panes to change their sizes.":
      "Boyutlarını değiştirmek için iki panelin arasındaki sınırı sürükleyin.",
    "The window button of a pane opens it in a window of its own, on a second screen if you have one.":
      "Panelin pencere düğmesi onu ayrı bir pencerede açar; varsa ikinci ekrana da taşıyabilirsiniz.",
    "The menu behind the logo also has full screen, compact windows and the default layout.":
      "Logonun arkasındaki menüde tam ekran, küçük pencereler ve varsayılan düzen de bulunur.",
    "When the editor is slow": "Düzenleyici yavaşladığında",
    "Economy mode saves work while music plays. To find out what takes the time, record a performance profile: work as usual for a while, stop the recording, and read its advice.":
      "Tasarruf modu müzik çalarken yapılan işi azaltır. Neyin zaman aldığını bulmak için bir performans profili kaydedin: bir süre her zamanki gibi çalışın, kaydı durdurun ve önerileri okuyun.",
    "Type or paste ABC into the text pane. The score follows as you write, and a click on a note finds its place in the text.":
      "Metin paneline ABC yazın ya da yapıştırın. Partisyon siz yazdıkça güncellenir; bir notaya tıklayınca metindeki yeri bulunur.",
    "“Templates” starts a tune for a scale, a song, a reel, a duo or a trio.":
      "“Şablonlar” yeni bir parça başlatır: gam, şarkı, reel, düet ya da trio.",
    "“Palette” writes notes, accidentals, lengths and bar lines for you.":
      "“Palet” notaları, değiştirme işaretlerini, süreleri ve ölçü çizgilerini sizin yerinize yazar.",
    "“Lyrics” keeps the verses line by line below the melody.":
      "“Sözler” kıtaları ezginin altında satır satır tutar.",
    "“Transpose” moves the whole tune by semitones.": "“Transpoze” bütün parçayı yarım seslerle kaydırır.",
    "“Harmonize” proposes chord symbols above the melody.":
      "“Armonize et” ezginin üstüne akor simgeleri önerir.",
    "“Validate” checks the text without rewriting it.": "“Denetle” metni değiştirmeden inceler.",
    "A file may hold many tunes. The list above the text chooses the one that you see and hear.":
      "Bir dosyada birçok parça olabilir. Gördüğünüz ve duyduğunuz parçayı metnin üstündeki listeden seçersiniz.",
    "In the score": "Partisyonda",
    "Select a note, then raise or lower it with the sharp and flat buttons or with Alt and the arrow keys. “Options” sets the size of the score, the swing and the chord grid.":
      "Bir nota seçin; diyez ve bemol düğmeleriyle ya da Alt ve ok tuşlarıyla yükseltin veya alçaltın. “Seçenekler” partisyonun büyüklüğünü, swing’i ve akor tablosunu ayarlar.",
    "Set “Notation” to tablature and choose a guitar or a bass. The editor suggests a string and a fret for each note, also in a tuning of your own.":
      "“Notasyon” için tablaturu, ardından bir gitar ya da bas gitar seçin. Düzenleyici her nota için bir tel ve perde önerir; kendi akordunuzda da.",
    "Tablature of the followed voice": "İzlenen partinin tablaturu",
    "“Annotate” opens a palette of fingerings, dynamics, articulations, breaths, ornaments, tempo marks, arrows and free texts. Choose a sign, then click where it belongs.":
      "“Açıklama ekle” parmak numaraları, nüanslar, artikülasyonlar, nefesler, süslemeler, tempo işaretleri, oklar ve serbest metinler içeren bir palet açar. Bir işaret seçin, sonra ait olduğu yere tıklayın.",
    "The palette of annotations beside the score": "Partisyonun yanında açıklama paleti",
    "An annotation holds on to its note and moves with it. Drag it to another place. Right-click it to change its text, duplicate it or delete it.":
      "Açıklama notasına bağlıdır ve onunla birlikte taşınır. Başka bir yere sürükleyebilirsiniz. Metnini değiştirmek, çoğaltmak ya da silmek için sağ tıklayın.",
    "“Auto-annotate” proposes section letters, phrases, dynamics, the climax, breaths and fingerings. “Clear automatic” removes these and keeps your own.":
      "“Otomatik açıklama” bölüm harfleri, cümleler, nüanslar, doruk noktası, nefesler ve parmak numaraları önerir. “Otomatikleri sil” bunları kaldırır, sizinkileri korur.",
    "Each bar is a note: its place is the time, its height the pitch. What you change here is written back into the ABC text.":
      "Her çubuk bir notadır: yeri zamanı, yüksekliği sesi gösterir. Burada yaptığınız değişiklik ABC metnine geri yazılır.",
    "The piano roll": "Piyano rulosu",
    "Click a note": "Bir notaya tıklamak",
    "Selects it; with Shift, adds it to the selection.": "Onu seçer; Shift ile seçime ekler.",
    "Drag a note": "Bir notayı sürüklemek",
    "Moves it in time and pitch.": "Onu zamanda ve ses yüksekliğinde taşır.",
    "Drag its right edge": "Sağ kenarını sürüklemek",
    "Changes its length.": "Süresini değiştirir.",
    "Double-click an empty place": "Boş bir yere çift tıklamak",
    "Adds a note.": "Nota ekler.",
    "Right-click a note": "Bir notaya sağ tıklamak",
    "Deletes it.": "Onu siler.",
    "Shift and drag": "Shift ile sürüklemek",
    "Selects everything in a rectangle.": "Dikdörtgenin içindeki her şeyi seçer.",
    "Ctrl and wheel": "Ctrl ve fare tekerleği",
    "Zooms.": "Yakınlaştırır ve uzaklaştırır.",
    "Each column is a voice, each row a step in time. Choose the step from a quarter to a thirty-second.":
      "Her sütun bir parti, her satır zamanda bir adımdır. Adımı dörtlükten otuz ikiliğe kadar seçebilirsiniz.",
    "The tracker": "Tracker",
    "Set “Keyboard input” to “Write notes” to enter music with the computer keyboard. The layout follows QWERTY, AZERTY or QWERTZ; octave, velocity and advance stand beside it.":
      "Bilgisayar klavyesiyle müzik girmek için “Klavyeyle nota girişi” seçeneğini “Nota yaz” yapın. Düzen QWERTY, AZERTY ya da QWERTZ olabilir; oktav, vuruş gücü ve ilerleme yanındadır.",
    "Selected notes can be cut, copied, pasted into another voice, and transposed by semitones or octaves. Click a velocity, or turn the wheel over it, to make a note louder or softer.":
      "Seçili notalar kesilebilir, kopyalanabilir, başka bir partiye yapıştırılabilir, yarım seslerle ya da oktavlarla transpoze edilebilir. Notayı güçlendirmek ya da hafifletmek için vuruş gücüne tıklayın veya üzerinde tekerleği çevirin.",
    "The large key plays from the beginning, the one beside it from the cursor. The display shows the time, the measure and the tempo, which its two buttons change.":
      "Büyük tuş baştan, yanındaki imleçten çalar. Ekranda süre, ölçü ve tempo görünür; tempoyu iki düğmesi değiştirir.",
    "“Voices” opens the mixer: volume, mute and solo for each voice.":
      "“Partiler” mikseri açar: her parti için ses düzeyi, susturma ve solo.",
    "An imported MIDI file can be heard as it was, or as the ABC text has it: choose MIDI or ABC as the source.":
      "İçe aktarılan bir MIDI dosyası özgün hâliyle ya da ABC metnindeki hâliyle dinlenebilir: kaynak olarak MIDI ya da ABC seçin.",
    "The metronome clicks along, or alone when nothing plays.":
      "Metronom müziğe eşlik eder; hiçbir şey çalmıyorsa tek başına vurur.",
    "The lock beside a pane’s voice keeps the music in view while it plays.":
      "Paneldeki partinin yanında bulunan kilit, çalma sırasında müziği görünür tutar.",
    "The mixer": "Mikser",
    "Repeat a passage": "Bir bölümü yinelemek",
    "Set A where the passage begins and B where it ends; B itself is not played. Alt and click sets A in any view, Alt, Shift and click sets B. The loop can be exported alone.":
      "A’yı bölümün başladığı, B’yi bittiği yere koyun; B’nin kendisi çalınmaz. Alt ile tıklamak her görünümde A’yı, Alt ve Shift ile tıklamak B’yi koyar. Döngü tek başına dışa aktarılabilir.",
    "The “Import” menu opens ABC, MIDI and MusicXML files. A dialog shows the voices that were found before anything is replaced. The original file stays with the project and can be exported unchanged.":
      "“İçe aktar” menüsü ABC, MIDI ve MusicXML dosyalarını açar. Hiçbir şey değiştirilmeden önce bir pencere bulunan partileri gösterir. Özgün dosya projeyle birlikte kalır ve değişmeden dışa aktarılabilir.",
    "“Import audio” turns a recording into a draft: the editor listens for a melody and writes it as ABC. Check the draft, then apply it or leave it. One clear instrument gives the best result.":
      "“Ses içe aktar” bir kaydı taslağa dönüştürür: düzenleyici bir ezgi arar ve onu ABC olarak yazar. Taslağı denetleyin, sonra uygulayın ya da bırakın. En iyi sonucu tek ve net bir çalgı verir.",
    "Voices without any music can be removed after an import. The editor checks first that nothing is lost.":
      "İçe aktarmadan sonra içinde hiç müzik olmayan partiler kaldırılabilir. Düzenleyici önce hiçbir şeyin kaybolmadığını denetler.",
    "The built-in sound bank has the 128 General MIDI instruments and drums. It needs no connection.":
      "Yerleşik ses bankasında General MIDI’nin 128 çalgısı ve davullar vardır. Bağlantı gerektirmez.",
    "“Sound settings”, behind the logo, sets level, reverb and chorus. It also loads a SoundFont 2 bank of your own, which plays until you close the editor.":
      "Logonun arkasındaki “Ses ayarları” düzeyi, yankıyı ve chorus’u ayarlar. Kendi SoundFont 2 bankanızı da buradan yüklersiniz; düzenleyiciyi kapatana kadar o çalar.",
    "Every export shows its progress and what could not be carried over. Read the report, then save the file when the countdown has ended.":
      "Her dışa aktarma ilerleyişini ve nelerin aktarılamadığını gösterir. Raporu okuyun, geri sayım bitince dosyayı kaydedin.",
    "Everything: text, annotations, sound settings and the imported file.":
      "Her şey: metin, açıklamalar, ses ayarları ve içe aktarılan dosya.",
    "The text as it stands, for any other ABC program.":
      "Metnin olduğu gibi hâli, başka herhangi bir ABC programı için.",
    "Pages to print.": "Yazdırılacak sayfalar.",
    "A drawing that stays sharp at every size.": "Her boyutta keskin kalan bir çizim.",
    "The notes, for a sequencer or another notation program.":
      "Notalar, bir sequencer ya da başka bir nota yazım programı için.",
    "What you hear, with the sound bank and its effects.": "Duyduğunuz şey, ses bankası ve efektleriyle.",
    "One file in which a student can practise the piece.":
      "Bir öğrencinin parçayı çalışabileceği tek bir dosya.",
    "MOD and XM files hold the notes together with the samples that play them. MOD has four channels, XM up to thirty-two.":
      "MOD ve XM dosyaları notaları, onları çalan örneklerle birlikte tutar. MOD dört kanallıdır, XM otuz iki kanala kadar çıkar.",
    "The choices for an XM module": "XM modülü için seçenekler",
    "The automatic mode keeps editable patterns where it can, and renders the rest as sound. When a module has fewer channels than the music has notes, mixed samples, fast arpeggios and free channels keep more of it. The report names what is lost; you accept it before the file is written.":
      "Otomatik mod, düzenlenebilir desenleri olabildiğince korur, gerisini sese dönüştürür. Modülün kanalları müziğin notalarına yetmediğinde karıştırılmış örnekler, hızlı arpejler ve boş kanallar müziğin daha fazlasını korur. Rapor nelerin kaybolduğunu söyler; dosya yazılmadan önce siz onaylarsınız.",
    "“Save” keeps the project in the library of this browser or application. Search it by title, and open, rename, duplicate or delete projects there.":
      "“Kaydet” projeyi bu tarayıcının ya da uygulamanın kitaplığında saklar. Orada projeleri başlığına göre arayabilir, açabilir, yeniden adlandırabilir, çoğaltabilir ya da silebilirsiniz.",
    "The library": "Kitaplık",
    "Undo and redo go back and forth by up to five steps, whichever view the change was made in. If the editor closes unexpectedly, it offers the last state at the next start.":
      "Geri al ve yinele, değişiklik hangi görünümde yapılmış olursa olsun, beş adıma kadar geri ve ileri gider. Düzenleyici beklenmedik biçimde kapanırsa sonraki açılışta son durumu önerir.",
    "The library belongs to one computer. Export a project now and then, and keep that file somewhere safe.":
      "Kitaplık tek bir bilgisayara aittir. Projenizi ara sıra dışa aktarın ve dosyayı güvenli bir yerde saklayın.",
    "Save the project": "Projeyi kaydetmek",
    "Close a dialog": "Pencereyi kapatmak",
    "Cut, copy and paste notes in the tracker": "Tracker’da notaları kesmek, kopyalamak ve yapıştırmak",
    "Transpose the tracker’s selection by a semitone": "Tracker’daki seçimi yarım ses transpoze etmek",
    "Transpose it by an octave": "Onu bir oktav transpoze etmek",
    "Select all notes of the tracker": "Tracker’ın bütün notalarını seçmek",
    "Duplicate the selected notes": "Seçili notaları çoğaltmak",
    "Type a part of its name, as it stands in the editor.":
      "Adının bir bölümünü düzenleyicide göründüğü gibi yazın.",
    "Programs that speak the Model Context Protocol can read the open music, change it in steps that you can undo, play it, and import and export files. They reach only this computer, and only after you have connected them.":
      "Model Context Protocol konuşan programlar açık olan müziği okuyabilir, geri alabileceğiniz adımlarla değiştirebilir, çalabilir, dosyaları içe ve dışa aktarabilir. Yalnızca bu bilgisayara, o da ancak siz bağladıktan sonra ulaşırlar.",
    "Read the MCP guide": "MCP kılavuzunu okuyun",
    "Look it up in the technical reference": "Teknik başvuruda arayın",
    "The music signs are under the SIL Open Font License 1.1. The licence of the sound bank stands in the editor’s help, with those of the libraries that the editor carries.":
      "Müzik işaretleri SIL Open Font License 1.1 lisansı altındadır. Ses bankasının lisansı, düzenleyicinin içerdiği kütüphanelerin lisanslarıyla birlikte düzenleyicinin yardımındadır.",
    "Close ×": "Kapat ×",
    Chapters: "Bölümler",
    "Enlarged application screenshot": "Uygulamanın büyütülmüş ekran görüntüsü",
    "Try velocity, annotation, loop, export…": "Deneyin: vuruş gücü, açıklama, döngü, dışa aktar…",
    "Velmora desktop guide": "Velmora masaüstü kılavuzu",
    "Back to the user guide": "Kullanım kılavuzuna dön",
    "Desktop guide": "Masaüstü kılavuzu",
    "What the Windows edition adds to the editor.": "Windows sürümünün düzenleyiciye kattıkları.",
    "Velmora instrument guide": "Velmora çalgı kılavuzu",
    Piano: "Piyano",
    "Guitar and bass": "Gitar ve bas gitar",
    "Recorder and whistles": "Blok flüt ve halk flütleri",
    Tuner: "Akort aleti",
    "MIDI instruments": "MIDI çalgıları",
    "Transposition and tunings": "Transpoze ve akortlar",
    "Instrument guide": "Çalgı kılavuzu",
    "A lesson shows where each note lies on your instrument, and listens while you practise.":
      "Ders, her notanın çalgınızdaki yerini gösterir ve siz çalışırken dinler.",
    "The keyboard strip lights up the notes of the chosen voices. In an exercise it shows the next keys to play.":
      "Klavye şeridi seçili partilerin notalarını ışıklandırır. Alıştırmada sırada hangi tuşların olduğunu gösterir.",
    "The diagram suggests a string and a fret for each note. Guitars have six to nine strings or twelve, basses four to seven.":
      "Çizim her nota için bir tel ve perde önerir. Gitarlar altı ile dokuz arası ya da on iki, bas gitarlar dört ile yedi arası tellidir.",
    "Filled holes are closed. A note that the instrument cannot play is named, never guessed.":
      "Dolu delikler kapalıdır. Çalgının çalamadığı nota bildirilir, asla tahmin edilmez.",
    "Play one string and let it ring. The tuner shows how far it is off, and whether to raise or lower it. It needs the microphone, which it releases when you close it.":
      "Tek bir tele vurup çınlamasını bekleyin. Akort aleti sesin ne kadar saptığını, yükseltmeniz mi alçaltmanız mı gerektiğini gösterir. Mikrofona ihtiyaç duyar; kapattığınızda onu bırakır.",
    "Connect the instrument, press “Connect MIDI” in the lesson, and choose its port. A right chord takes you on; a wrong note leaves you where you are.":
      "Çalgıyı bağlayın, derste “MIDI bağla” düğmesine basın ve bağlantı noktasını seçin. Doğru akor sizi ilerletir; yanlış notada olduğunuz yerde kalırsınız.",
    "Display transposition moves the diagrams only, for transposing instruments or a capo. A custom tuning lists the MIDI pitches of the open strings from low to high.":
      "Görünümün transpozesi yalnızca çizimleri kaydırır; transpoze çalgılar ya da kapo içindir. Özel akort, boş tellerin MIDI seslerini kalından inceye sıralar.",
    "Velmora MCP guide": "Velmora MCP kılavuzu",
    "Lesson chapter language": "Ders bölümünün dili",
    "Connect a program": "Program bağlama",
    "The first five calls": "İlk beş çağrı",
    "Read and edit": "Okuma ve düzenleme",
    "Questions and confirmations": "Sorular ve onaylar",
    Files: "Dosyalar",
    "HTML Lesson": "HTML dersi",
    YuE2: "YuE2",
    "Technical reference": "Teknik başvuru",
    "Let a program read, change, play and export the music that is open in your editor.":
      "Bir programın, düzenleyicinizde açık olan müziği okumasına, değiştirmesine, çalmasına ve dışa aktarmasına izin verin.",
    "In your client, add a server that runs this command over standard input and output.":
      "İstemcinize, bu komutu standart giriş ve çıkış üzerinden çalıştıran bir sunucu ekleyin.",
    "The desktop edition writes this entry for you.": "Masaüstü sürümü bu kaydı sizin yerinize yazar.",
    "Opens the editor in the browser.": "Düzenleyiciyi tarayıcıda açar.",
    "Names the open editors and lessons, with the revision of each document.":
      "Açık düzenleyicileri ve dersleri, her belgenin revizyonuyla birlikte sayar.",
    "Tells which operations there are and what they take.":
      "Hangi işlemlerin bulunduğunu ve neler aldıklarını söyler.",
    "Reads the text, the notes, the mix, the score and more.":
      "Metni, notaları, miksi, partisyonu ve daha fazlasını okur.",
    "Changes the music.": "Müziği değiştirir.",
    "This call raises the chosen notes by an octave. If somebody has changed the document meanwhile, it is refused: read again, then repeat it with the new revision.":
      "Bu çağrı seçilen notaları bir oktav yükseltir. Bu arada biri belgeyi değiştirdiyse çağrı reddedilir: yeniden okuyun, sonra yeni revizyonla yineleyin.",
    "Starts an export.": "Dışa aktarmayı başlatır.",
    "Tells how far it is, and collects the file.": "Ne kadar ilerlediğini söyler ve dosyayı alır.",
    "Hands files over in both directions.": "Dosyaları iki yönde de aktarır.",
    "Opens a file that was handed over.": "Aktarılan bir dosyayı açar.",
    "Open only lessons you trust: an opened HTML file runs at the editor’s address and can read the library.":
      "Yalnızca güvendiğiniz dersleri açın: açılan bir HTML dosyası düzenleyicinin adresinde çalışır ve kitaplığı okuyabilir.",
    "Velmora technical reference": "Velmora teknik başvurusu",
    "Lesson parameters": "Ders parametreleri",
    Operations: "İşlemler",
    "File formats": "Dosya biçimleri",
    "Names and values, for links, launchers and programs.":
      "Bağlantılar, başlatıcılar ve programlar için adlar ve değerler.",
    "They stand behind the editor’s address, joined by “&”, or in its startup console.":
      "Düzenleyicinin adresinden sonra, “&” ile birleştirilmiş olarak ya da başlangıç konsolunda yer alırlar.",
    Option: "Seçenek",
    Values: "Değerler",
    "What it does": "Ne yapar",
    "Play ABC ornaments.": "ABC süslemelerini çal.",
    "They stand behind the address of an exported lesson.":
      "Dışa aktarılan dersin adresinden sonra yer alırlar.",
    Parameter: "Parametre",
    "At first": "Başlangıçta",
    "Programs call these in the open editor. The capabilities that it reports describe their parameters.":
      "Programlar bunları açık düzenleyicide çağırır. Düzenleyicinin bildirdiği yetenekler parametrelerini açıklar.",
    "What the editor reads and writes.": "Düzenleyicinin okudukları ve yazdıkları.",
    Format: "Biçim",
    Audio: "Ses",
  },
};
