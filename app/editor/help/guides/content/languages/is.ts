/*
 * Holds the Icelandic wording of the guides as one constant object of plain strings, with no
 * functions and no state that changes. The language index lists it under the key "is", which is
 * how it joins the other translations. Headline parts and lesson captions are reached by position
 * or by a short field name, while the running text is keyed by the English wording itself. An
 * English text therefore serves both as the source to translate from and as the identifier to look
 * up, and the two sides must be kept in step when the English changes.
 */
import type { CompleteTranslation } from "../types";

/**
 * In "hero" the order counts: the first two strings form one sentence across the break, and the
 * third is separate. Keys in "texts" must match the English character for character, including
 * curly quotes, the apostrophe in “pane’s”, "×" and "…"; only the value may be reworded. For
 * example, the key starting “Templates” keeps its English quotes, while its value starts with
 * „Sniðmát“ in Icelandic ones. A key can occur once, so one English text has one Icelandic
 * rendering wherever it is used. Names such as Velmora and YuE2 map to themselves, which keeps
 * them present as entries.
 */
export const is: CompleteTranslation = {
  hero: ["Frá fyrstu nótunni", "að fullbúnu verki.", "Windows 64-bita · Uppsetningarforrit ↓"],
  lesson: {
    language: "Tungumál kaflans um kennslustundir",
    title: "HTML-kennslustund: lærðu með nótunum",
    startup: "Opnaðu með réttum valkostum",
    captions: {
      focus: "Nótur · tvær línur í einu",
      recorder: "Barokkblokkflauta · C · Píanó",
      tab: "Gripatafla · Gítar",
      drums: "Slagverk",
      console: "Ræsistjórnborð",
      status: "Staða spilunar",
    },
  },
  texts: {
    Language: "Tungumál",
    "Current palette:": "Valin litapalletta:",
    controls: "stýringar",
    matching: "fyrir",
    "Try a shorter term.": "Prófaðu styttra orð.",
    "Velmora user guide": "Notendahandbók Velmora",
    Velmora: "Velmora",
    "Open the editor": "Opna ritilinn",
    Appearance: "Útlit",
    Workspace: "Vinnusvæði",
    "Writing ABC": "Að skrifa ABC",
    Annotations: "Merkingar",
    "Importing files and recordings": "Að flytja inn skrár og upptökur",
    Exporting: "Að flytja út",
    "Tracker modules": "Tracker-einingar",
    "Library and recovery": "Safn og endurheimt",
    "Find a control": "Finna stýringu",
    "Remote control": "Fjarstýring",
    "Desktop edition": "Skjáborðsútgáfa",
    "Velmora turns ABC text into a score, plays it, and lets you edit it wherever you like to work. Everything runs on your own computer.":
      "Velmora breytir ABC-texta í nótur, spilar þær og leyfir þér að breyta þeim þar sem þér líkar best að vinna. Allt keyrir á þinni eigin tölvu.",
    "The editor: ABC text on the left, the score on the right, the transport above":
      "Ritillinn: ABC-textinn til vinstri, nóturnar til hægri, stjórntæki spilunar efst",
    "Choose one of seventeen palettes. The buttons below show them on this page; in the editor they stand behind the logo, under “Interface style”.":
      "Veldu eina af sautján litapallettum. Hnapparnir hér fyrir neðan sýna þær á þessari síðu; í ritlinum eru þær á bak við merkið, undir „Útlit viðmóts“.",
    "The same menu sets the size of the interface. The language menu at the top right offers twenty languages and changes the whole editor at once.":
      "Sama valmynd stillir stærð viðmótsins. Tungumálavalmyndin efst til hægri býður upp á tuttugu tungumál og breytir öllum ritlinum í einu.",
    "The editor in a dark palette": "Ritillinn í dökkri litapallettu",
    "The classic layout has two panes: the ABC text, and beside it the score, the piano roll or the tracker. The studio layout shows all four at once. Choose the layout in the menu behind the logo.":
      "Í hefðbundna skipulaginu eru tveir reitir: ABC-textinn og við hlið hans nóturnar, píanórúllan eða trackerinn. Stúdíóskipulagið sýnir allt þetta fernt í einu. Veldu skipulagið í valmyndinni á bak við merkið.",
    "The studio layout: text, score, piano roll and tracker together":
      "Stúdíóskipulagið: texti, nótur, píanórúlla og tracker saman",
    "Drag the boundary between two panes to change their sizes.":
      "Dragðu mörkin milli tveggja reita til að breyta stærð þeirra.",
    "The window button of a pane opens it in a window of its own, on a second screen if you have one.":
      "Gluggahnappur reits opnar hann í eigin glugga, á öðrum skjá ef þú hefur hann.",
    "The menu behind the logo also has full screen, compact windows and the default layout.":
      "Í valmyndinni á bak við merkið má líka nota allan skjáinn, velja smáa glugga og fá sjálfgefna uppröðun.",
    "When the editor is slow": "Þegar ritillinn er hægur",
    "Economy mode saves work while music plays. To find out what takes the time, record a performance profile: work as usual for a while, stop the recording, and read its advice.":
      "Sparnaðarhamur dregur úr vinnslu meðan tónlist er spiluð. Til að sjá hvað tekur tíma skaltu taka upp afkastamælingu: vinndu eins og venjulega um stund, stöðvaðu upptökuna og lestu ráðin.",
    "Type or paste ABC into the text pane. The score follows as you write, and a click on a note finds its place in the text.":
      "Skrifaðu eða límdu ABC í textareitinn. Nóturnar fylgja því sem þú skrifar og smellur á nótu finnur stað hennar í textanum.",
    "“Templates” starts a tune for a scale, a song, a reel, a duo or a trio.":
      "„Sniðmát“ byrjar lag: tónstiga, söng, reel, dúó eða tríó.",
    "“Palette” writes notes, accidentals, lengths and bar lines for you.":
      "„Takkar“ skrifar nótur, formerki, lengdir og taktstrik fyrir þig.",
    "“Lyrics” keeps the verses line by line below the melody.":
      "„Söngtexti“ heldur erindunum línu fyrir línu undir laglínunni.",
    "“Transpose” moves the whole tune by semitones.": "„Tónflytja“ færir allt lagið um hálftóna.",
    "“Harmonize” proposes chord symbols above the melody.":
      "„Hljómsetja“ stingur upp á hljómatáknum ofan við laglínuna.",
    "“Validate” checks the text without rewriting it.": "„Yfirfara“ skoðar textann án þess að breyta honum.",
    "A file may hold many tunes. The list above the text chooses the one that you see and hear.":
      "Í einni skrá geta verið mörg lög. Í listanum ofan við textann velurðu lagið sem þú sérð og heyrir.",
    "In the score": "Í nótunum",
    "Select a note, then raise or lower it with the sharp and flat buttons or with Alt and the arrow keys. “Options” sets the size of the score, the swing and the chord grid.":
      "Veldu nótu og hækkaðu hana eða lækkaðu með kross- og bé-hnöppunum eða með Alt og örvalyklunum. „Valkostir“ stillir stærð nótnanna, sving og hljómatöfluna.",
    "Set “Notation” to tablature and choose a guitar or a bass. The editor suggests a string and a fret for each note, also in a tuning of your own.":
      "Stilltu „Nótnaskrift“ á gripatöflu og veldu gítar eða bassa. Ritillinn stingur upp á streng og bandi fyrir hverja nótu, líka í þinni eigin stillingu.",
    "Tablature of the followed voice": "Gripatafla raddarinnar sem er fylgt",
    "“Annotate” opens a palette of fingerings, dynamics, articulations, breaths, ornaments, tempo marks, arrows and free texts. Choose a sign, then click where it belongs.":
      "„Merkja“ opnar spjald með fingrasetningu, styrkleika, áherslum, öndunarmerkjum, skrauti, hraðamerkingum, örvum og frjálsum texta. Veldu tákn og smelltu þar sem það á heima.",
    "The palette of annotations beside the score": "Merkingaspjaldið við hlið nótnanna",
    "An annotation holds on to its note and moves with it. Drag it to another place. Right-click it to change its text, duplicate it or delete it.":
      "Merking heldur sig við nótuna sína og færist með henni. Dragðu hana á annan stað. Hægrismelltu á hana til að breyta textanum, tvöfalda hana eða eyða henni.",
    "“Auto-annotate” proposes section letters, phrases, dynamics, the climax, breaths and fingerings. “Clear automatic” removes these and keeps your own.":
      "„Sjálfvirk merking“ stingur upp á bókstöfum kafla, hendingum, styrkleika, hápunktinum, öndun og fingrasetningu. „Eyða sjálfvirkum“ fjarlægir þær en heldur merkingum þínum.",
    "Each bar is a note: its place is the time, its height the pitch. What you change here is written back into the ABC text.":
      "Hver stöng er nóta: staðurinn er tíminn, hæðin er tónhæðin. Það sem þú breytir hér er skrifað aftur í ABC-textann.",
    "The piano roll": "Píanórúllan",
    "Click a note": "Smella á nótu",
    "Selects it; with Shift, adds it to the selection.": "Velur hana; með Shift bætist hún við valið.",
    "Drag a note": "Draga nótu",
    "Moves it in time and pitch.": "Færir hana í tíma og tónhæð.",
    "Drag its right edge": "Draga hægri brún hennar",
    "Changes its length.": "Breytir lengd hennar.",
    "Double-click an empty place": "Tvísmella á auðan stað",
    "Adds a note.": "Bætir við nótu.",
    "Right-click a note": "Hægrismella á nótu",
    "Deletes it.": "Eyðir henni.",
    "Shift and drag": "Shift og draga",
    "Selects everything in a rectangle.": "Velur allt innan rétthyrnings.",
    "Ctrl and wheel": "Ctrl og músarhjólið",
    "Zooms.": "Stækkar og minnkar.",
    "Each column is a voice, each row a step in time. Choose the step from a quarter to a thirty-second.":
      "Hver dálkur er rödd, hver lína skref í tíma. Veldu skrefið, frá 1/4 til 1/32.",
    "The tracker": "Trackerinn",
    "Set “Keyboard input” to “Write notes” to enter music with the computer keyboard. The layout follows QWERTY, AZERTY or QWERTZ; octave, velocity and advance stand beside it.":
      "Stilltu „Innsláttur af lyklaborði“ á „Skrifa nótur“ til að slá inn tónlist með lyklaborði tölvunnar. Uppsetningin fylgir QWERTY, AZERTY eða QWERTZ; áttund, ásláttur og skref eru við hliðina.",
    "Selected notes can be cut, copied, pasted into another voice, and transposed by semitones or octaves. Click a velocity, or turn the wheel over it, to make a note louder or softer.":
      "Valdar nótur má klippa, afrita, líma í aðra rödd og tónflytja um hálftóna eða áttundir. Smelltu á ásláttinn, eða snúðu hjólinu yfir honum, til að gera nótu sterkari eða veikari.",
    "The large key plays from the beginning, the one beside it from the cursor. The display shows the time, the measure and the tempo, which its two buttons change.":
      "Stóri takkinn spilar frá byrjun, sá við hliðina frá bendlinum. Skjárinn sýnir tímann, taktinn og hraðann, sem hnapparnir tveir breyta.",
    "“Voices” opens the mixer: volume, mute and solo for each voice.":
      "„Raddir“ opnar hljóðblöndunina: hljóðstyrk, þöggun og sóló fyrir hverja rödd.",
    "An imported MIDI file can be heard as it was, or as the ABC text has it: choose MIDI or ABC as the source.":
      "Innflutta MIDI-skrá má heyra eins og hún var eða eins og hún er í ABC-textanum: veldu MIDI eða ABC sem hljóðgjafa.",
    "The metronome clicks along, or alone when nothing plays.":
      "Taktmælirinn slær með, eða einn þegar ekkert er spilað.",
    "The lock beside a pane’s voice keeps the music in view while it plays.":
      "Lásinn við hlið raddarinnar í reitnum heldur tónlistinni í sýn meðan hún er spiluð.",
    "The mixer": "Hljóðblöndunin",
    "Repeat a passage": "Endurtaka kafla",
    "Set A where the passage begins and B where it ends; B itself is not played. Alt and click sets A in any view, Alt, Shift and click sets B. The loop can be exported alone.":
      "Settu A þar sem kaflinn byrjar og B þar sem hann endar; B sjálft er ekki spilað. Alt og smellur setur A í hvaða sýn sem er, Alt, Shift og smellur setur B. Lykkjuna má flytja út eina og sér.",
    "The “Import” menu opens ABC, MIDI and MusicXML files. A dialog shows the voices that were found before anything is replaced. The original file stays with the project and can be exported unchanged.":
      "Valmyndin „Flytja inn“ opnar ABC-, MIDI- og MusicXML-skrár. Gluggi sýnir raddirnar sem fundust áður en nokkru er skipt út. Upprunalega skráin fylgir verkefninu og má flytja út óbreytta.",
    "“Import audio” turns a recording into a draft: the editor listens for a melody and writes it as ABC. Check the draft, then apply it or leave it. One clear instrument gives the best result.":
      "„Flytja inn hljóð“ breytir upptöku í drög: ritillinn hlustar eftir laglínu og skrifar hana sem ABC. Skoðaðu drögin og notaðu þau eða slepptu þeim. Eitt skýrt hljóðfæri gefur bestu útkomuna.",
    "Voices without any music can be removed after an import. The editor checks first that nothing is lost.":
      "Raddir án nokkurrar tónlistar má fjarlægja eftir innflutning. Ritillinn gengur fyrst úr skugga um að ekkert glatist.",
    "The built-in sound bank has the 128 General MIDI instruments and drums. It needs no connection.":
      "Í innbyggða hljóðbankanum eru þau 128 hljóðfæri sem General MIDI skilgreinir, og slagverk. Hann þarf enga nettengingu.",
    "“Sound settings”, behind the logo, sets level, reverb and chorus. It also loads a SoundFont 2 bank of your own, which plays until you close the editor.":
      "„Hljóðstillingar“, á bak við merkið, stillir styrk, hljóm rýmis og chorus. Þar hleðurðu líka þínum eigin SoundFont 2 banka, sem hljómar þar til þú lokar ritlinum.",
    "Every export shows its progress and what could not be carried over. Read the report, then save the file when the countdown has ended.":
      "Hver útflutningur sýnir hvernig honum miðar og hvað komst ekki með. Lestu skýrsluna og vistaðu skrána þegar niðurtalningunni lýkur.",
    "Everything: text, annotations, sound settings and the imported file.":
      "Allt: texti, merkingar, hljóðstillingar og innflutta skráin.",
    "The text as it stands, for any other ABC program.":
      "Textinn eins og hann er, fyrir hvaða annað ABC-forrit sem er.",
    "Pages to print.": "Síður til að prenta.",
    "A drawing that stays sharp at every size.": "Teikning sem helst skörp í öllum stærðum.",
    "The notes, for a sequencer or another notation program.":
      "Nóturnar, fyrir raðara eða annað nótnaskriftarforrit.",
    "What you hear, with the sound bank and its effects.":
      "Það sem þú heyrir, með hljóðbankanum og effektum hans.",
    "One file in which a student can practise the piece.": "Ein skrá þar sem nemandi getur æft lagið.",
    "MOD and XM files hold the notes together with the samples that play them. MOD has four channels, XM up to thirty-two.":
      "MOD- og XM-skrár geyma nóturnar ásamt hljóðsýnunum sem spila þær. MOD hefur fjórar rásir, XM allt að þrjátíu og tvær.",
    "The choices for an XM module": "Valkostirnir fyrir XM-einingu",
    "The automatic mode keeps editable patterns where it can, and renders the rest as sound. When a module has fewer channels than the music has notes, mixed samples, fast arpeggios and free channels keep more of it. The report names what is lost; you accept it before the file is written.":
      "Sjálfvirki hamurinn heldur breytanlegum mynstrum þar sem hann getur og breytir afganginum í hljóð. Þegar eining hefur færri rásir en tónlistin hefur nótur halda blönduð hljóðsýni, hraðir brotnir hljómar og lausar rásir meiru af henni. Skýrslan nefnir það sem glatast; þú samþykkir það áður en skráin er skrifuð.",
    "“Save” keeps the project in the library of this browser or application. Search it by title, and open, rename, duplicate or delete projects there.":
      "„Vista“ geymir verkefnið í safni þessa vafra eða forrits. Þar geturðu leitað að verkefnum eftir titli, opnað þau, endurnefnt, tvöfaldað eða eytt þeim.",
    "The library": "Safnið",
    "Undo and redo go back and forth by up to five steps, whichever view the change was made in. If the editor closes unexpectedly, it offers the last state at the next start.":
      "Afturkalla og endurgera fara allt að fimm skref aftur og fram, sama í hvaða sýn breytingin var gerð. Ef ritillinn lokast óvænt býður hann upp á síðustu stöðu við næstu ræsingu.",
    "The library belongs to one computer. Export a project now and then, and keep that file somewhere safe.":
      "Safnið tilheyrir einni tölvu. Flyttu verkefni út öðru hverju og geymdu skrána á öruggum stað.",
    "Save the project": "Vista verkefnið",
    "Close a dialog": "Loka glugga",
    "Cut, copy and paste notes in the tracker": "Klippa, afrita og líma nótur í trackernum",
    "Transpose the tracker’s selection by a semitone": "Tónflytja valið í trackernum um hálftón",
    "Transpose it by an octave": "Tónflytja það um áttund",
    "Select all notes of the tracker": "Velja allar nótur í trackernum",
    "Duplicate the selected notes": "Tvöfalda valdar nótur",
    "Type a part of its name, as it stands in the editor.":
      "Skrifaðu hluta af heitinu, eins og það stendur í ritlinum.",
    "Programs that speak the Model Context Protocol can read the open music, change it in steps that you can undo, play it, and import and export files. They reach only this computer, and only after you have connected them.":
      "Forrit sem tala Model Context Protocol geta lesið opna tónlist, breytt henni í skrefum sem þú getur afturkallað, spilað hana og flutt skrár inn og út. Þau ná aðeins til þessarar tölvu, og aðeins eftir að þú hefur tengt þau.",
    "Read the MCP guide": "Lesa MCP-handbókina",
    "Look it up in the technical reference": "Fletta því upp í tæknihandbókinni",
    "The music signs are under the SIL Open Font License 1.1. The licence of the sound bank stands in the editor’s help, with those of the libraries that the editor carries.":
      "Tónlistartáknin eru undir leyfinu SIL Open Font License 1.1. Leyfi hljóðbankans er í hjálp ritilsins, ásamt leyfum forritasafnanna sem fylgja ritlinum.",
    "Close ×": "Loka ×",
    Chapters: "Kaflar",
    "Enlarged application screenshot": "Stækkuð skjámynd af forritinu",
    "Try velocity, annotation, loop, export…": "Prófaðu ásláttur, merkja, lykkja, flytja út…",
    "Velmora desktop guide": "Skjáborðshandbók Velmora",
    "Back to the user guide": "Til baka í notendahandbókina",
    "Desktop guide": "Skjáborðshandbók",
    "What the Windows edition adds to the editor.": "Það sem Windows-útgáfan bætir við ritilinn.",
    "Velmora instrument guide": "Hljóðfærahandbók Velmora",
    Piano: "Píanó",
    "Guitar and bass": "Gítar og bassi",
    "Recorder and whistles": "Blokkflauta og aðrar flautur",
    Tuner: "Stillir",
    "MIDI instruments": "MIDI-hljóðfæri",
    "Transposition and tunings": "Tónflutningur og stillingar",
    "Instrument guide": "Hljóðfærahandbók",
    "A lesson shows where each note lies on your instrument, and listens while you practise.":
      "Kennslustund sýnir hvar hver nóta er á hljóðfærinu þínu og hlustar meðan þú æfir þig.",
    "The keyboard strip lights up the notes of the chosen voices. In an exercise it shows the next keys to play.":
      "Hljómborðið lýsir upp nótur valinna radda. Í æfingu sýnir það hvaða nótur á að spila næst.",
    "The diagram suggests a string and a fret for each note. Guitars have six to nine strings or twelve, basses four to seven.":
      "Myndin stingur upp á streng og bandi fyrir hverja nótu. Gítarar hafa sex til níu strengi eða tólf, bassar fjóra til sjö.",
    "Filled holes are closed. A note that the instrument cannot play is named, never guessed.":
      "Fyllt göt eru lokuð. Sagt er frá nótu sem hljóðfærið getur ekki spilað, aldrei giskað.",
    "Play one string and let it ring. The tuner shows how far it is off, and whether to raise or lower it. It needs the microphone, which it releases when you close it.":
      "Sláðu einn streng og láttu hann óma. Stillirinn sýnir hve miklu munar og hvort þú átt að stilla hærra eða lægra. Hann þarf hljóðnemann og sleppir honum þegar þú lokar.",
    "Connect the instrument, press “Connect MIDI” in the lesson, and choose its port. A right chord takes you on; a wrong note leaves you where you are.":
      "Tengdu hljóðfærið, ýttu á „Tengja MIDI“ í kennslustundinni og veldu tengið. Réttur hljómur færir þig áfram; við ranga nótu ertu áfram á sama stað.",
    "Display transposition moves the diagrams only, for transposing instruments or a capo. A custom tuning lists the MIDI pitches of the open strings from low to high.":
      "Tónflutningur í birtingu færir aðeins myndirnar, fyrir tónflytjandi hljóðfæri eða capo. Eigin stilling telur upp MIDI-tónhæðir lausu strengjanna frá djúpri til hárrar.",
    "Velmora MCP guide": "MCP-handbók Velmora",
    "Lesson chapter language": "Tungumál kaflans um kennslustundir",
    "Connect a program": "Tengja forrit",
    "The first five calls": "Fyrstu fimm köllin",
    "Read and edit": "Lesa og breyta",
    "Questions and confirmations": "Spurningar og staðfestingar",
    Files: "Skrár",
    "HTML Lesson": "HTML-kennslustund",
    YuE2: "YuE2",
    "Technical reference": "Tæknihandbók",
    "Let a program read, change, play and export the music that is open in your editor.":
      "Leyfðu forriti að lesa, breyta, spila og flytja út tónlistina sem er opin í ritlinum þínum.",
    "In your client, add a server that runs this command over standard input and output.":
      "Bættu við þjóni í biðlaranum þínum sem keyrir þessa skipun um staðalinntak og staðalúttak.",
    "The desktop edition writes this entry for you.": "Skjáborðsútgáfan skrifar þessa færslu fyrir þig.",
    "Opens the editor in the browser.": "Opnar ritilinn í vafranum.",
    "Names the open editors and lessons, with the revision of each document.":
      "Nefnir opna ritla og kennslustundir, með útgáfunúmeri hvers skjals.",
    "Tells which operations there are and what they take.":
      "Segir hvaða aðgerðir eru til og hverju þær taka við.",
    "Reads the text, the notes, the mix, the score and more.":
      "Les textann, nóturnar, hljóðblöndunina, nótnamyndina og fleira.",
    "Changes the music.": "Breytir tónlistinni.",
    "This call raises the chosen notes by an octave. If somebody has changed the document meanwhile, it is refused: read again, then repeat it with the new revision.":
      "Þetta kall hækkar valdar nótur um áttund. Ef einhver hefur breytt skjalinu á meðan er því hafnað: lestu aftur og endurtaktu það með nýja útgáfunúmerinu.",
    "Starts an export.": "Byrjar útflutning.",
    "Tells how far it is, and collects the file.": "Segir hvernig honum miðar og sækir skrána.",
    "Hands files over in both directions.": "Afhendir skrár í báðar áttir.",
    "Opens a file that was handed over.": "Opnar skrá sem var afhent.",
    "Open only lessons you trust: an opened HTML file runs at the editor’s address and can read the library.":
      "Opnaðu aðeins kennslustundir sem þú treystir: HTML-skrá sem er opnuð keyrir á veffangi ritilsins og getur lesið safnið.",
    "Velmora technical reference": "Tæknihandbók Velmora",
    "Lesson parameters": "Færibreytur kennslustundar",
    Operations: "Aðgerðir",
    "File formats": "Skráarsnið",
    "Names and values, for links, launchers and programs.":
      "Heiti og gildi, fyrir tengla, ræsiforrit og önnur forrit.",
    "They stand behind the editor’s address, joined by “&”, or in its startup console.":
      "Þau standa aftan við veffang ritilsins, tengd saman með „&“, eða í ræsiskipunum hans.",
    Option: "Valkostur",
    Values: "Gildi",
    "What it does": "Hvað hann gerir",
    "Play ABC ornaments.": "Spila ABC-skraut.",
    "They stand behind the address of an exported lesson.":
      "Þær standa aftan við veffang útfluttrar kennslustundar.",
    Parameter: "Færibreyta",
    "At first": "Í upphafi",
    "Programs call these in the open editor. The capabilities that it reports describe their parameters.":
      "Forrit kalla á þessar aðgerðir í opnum ritlinum. Lýsing hans á eigin getu segir frá færibreytum þeirra.",
    "What the editor reads and writes.": "Það sem ritillinn les og skrifar.",
    Format: "Snið",
    Audio: "Hljóð",
  },
};
