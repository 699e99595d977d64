/*
 * Supplies the Swedish wording of the guides as a single constant, made up of plain strings with
 * nothing computed. A short headline and the lesson chapter's labels have named slots of their
 * own, while the remaining sentences sit in a flat map from English text to Swedish text. Because
 * the map is flat, one English string has exactly one Swedish rendering wherever it is used, so a
 * short entry such as “Files” or “Format” must suit every such place. The type annotation lets the
 * compiler check the object's shape, but not whether a translation is right.
 */
import type { CompleteTranslation } from "../types";

/**
 * Rewording an English key, even by one quote mark, creates a different key, so edit only the
 * values. Swedish quotes use ” on both sides, as in ”Mallar”, unlike the “ ” pair inside the keys.
 * Figures must agree with the key: seventeen palettes is "sjutton", five undo steps "fem". A
 * written note is "not", but a sounding one can be "ton", as in "en felaktig ton". “Option” and
 * “Parameter” head separate tables and stay distinct as "Alternativ" and "Parameter". Entries such
 * as `matching`, here "för", are lower-case fragments, not sentences, so they take no capital or
 * full stop.
 */
export const sv: CompleteTranslation = {
  hero: ["Från första noten", "till det färdiga stycket.", "Windows 64-bitars · Installationsprogram ↓"],
  lesson: {
    language: "Språk i kapitlet om lektioner",
    title: "HTML-lektion: lär dig med noterna",
    startup: "Öppna med rätt alternativ",
    captions: {
      focus: "Noter · två rader i taget",
      recorder: "Barockblockflöjt · C · Piano",
      tab: "Tabulatur · Gitarr",
      drums: "Slagverk",
      console: "Startkonsol",
      status: "Uppspelningens status",
    },
  },
  texts: {
    Language: "Språk",
    "Current palette:": "Vald palett:",
    controls: "kontroller",
    matching: "för",
    "Try a shorter term.": "Prova ett kortare ord.",
    "Velmora user guide": "Användarguide för Velmora",
    Velmora: "Velmora",
    "Open the editor": "Öppna editorn",
    Appearance: "Utseende",
    Workspace: "Arbetsyta",
    "Writing ABC": "Skriva ABC",
    Annotations: "Anteckningar",
    "Importing files and recordings": "Importera filer och inspelningar",
    Exporting: "Exportera",
    "Tracker modules": "Trackermoduler",
    "Library and recovery": "Bibliotek och återställning",
    "Find a control": "Hitta en kontroll",
    "Remote control": "Fjärrstyrning",
    "Desktop edition": "Skrivbordsutgåva",
    "Velmora turns ABC text into a score, plays it, and lets you edit it wherever you like to work. Everything runs on your own computer.":
      "Velmora gör ABC-text till ett partitur, spelar upp det och låter dig redigera där du helst arbetar. Allt körs på din egen dator.",
    "The editor: ABC text on the left, the score on the right, the transport above":
      "Editorn: ABC-texten till vänster, partituret till höger, uppspelningen överst",
    "Choose one of seventeen palettes. The buttons below show them on this page; in the editor they stand behind the logo, under “Interface style”.":
      "Välj en av sjutton paletter. Knapparna nedan visar dem på den här sidan; i editorn finns de bakom logotypen, under ”Gränssnittsstil”.",
    "The same menu sets the size of the interface. The language menu at the top right offers twenty languages and changes the whole editor at once.":
      "Samma meny ställer in gränssnittets storlek. Språkmenyn uppe till höger har tjugo språk och byter språk i hela editorn på en gång.",
    "The editor in a dark palette": "Editorn i en mörk palett",
    "The classic layout has two panes: the ABC text, and beside it the score, the piano roll or the tracker. The studio layout shows all four at once. Choose the layout in the menu behind the logo.":
      "Den klassiska layouten har två paneler: ABC-texten och bredvid den partituret, pianorullen eller trackern. Studiolayouten visar alla fyra samtidigt. Välj layout i menyn bakom logotypen.",
    "The studio layout: text, score, piano roll and tracker together":
      "Studiolayouten: text, partitur, pianorulle och tracker tillsammans",
    "Drag the boundary between two panes to change their sizes.":
      "Dra i gränsen mellan två paneler för att ändra deras storlek.",
    "The window button of a pane opens it in a window of its own, on a second screen if you have one.":
      "Panelens fönsterknapp öppnar den i ett eget fönster, på en andra skärm om du har en.",
    "The menu behind the logo also has full screen, compact windows and the default layout.":
      "Menyn bakom logotypen har också helskärm, kompakta fönster och standardlayouten.",
    "When the editor is slow": "När editorn är långsam",
    "Economy mode saves work while music plays. To find out what takes the time, record a performance profile: work as usual for a while, stop the recording, and read its advice.":
      "Sparläget minskar arbetet medan musiken spelas. Spela in en prestandaprofil för att se vad som tar tid: arbeta som vanligt en stund, stoppa inspelningen och läs råden.",
    "Type or paste ABC into the text pane. The score follows as you write, and a click on a note finds its place in the text.":
      "Skriv eller klistra in ABC i textpanelen. Partituret följer med medan du skriver, och ett klick på en not hittar dess plats i texten.",
    "“Templates” starts a tune for a scale, a song, a reel, a duo or a trio.":
      "”Mallar” börjar ett stycke: en skala, en sång, en reel, en duo eller en trio.",
    "“Palette” writes notes, accidentals, lengths and bar lines for you.":
      "”Palett” skriver noter, förtecken, notvärden och taktstreck åt dig.",
    "“Lyrics” keeps the verses line by line below the melody.":
      "”Sångtext” håller verserna rad för rad under melodin.",
    "“Transpose” moves the whole tune by semitones.": "”Transponera” flyttar hela stycket i halvtoner.",
    "“Harmonize” proposes chord symbols above the melody.":
      "”Harmonisera” föreslår ackordbeteckningar ovanför melodin.",
    "“Validate” checks the text without rewriting it.":
      "”Granska” kontrollerar texten utan att skriva om den.",
    "A file may hold many tunes. The list above the text chooses the one that you see and hear.":
      "En fil kan innehålla många stycken. I listan ovanför texten väljer du det som du ser och hör.",
    "In the score": "I partituret",
    "Select a note, then raise or lower it with the sharp and flat buttons or with Alt and the arrow keys. “Options” sets the size of the score, the swing and the chord grid.":
      "Markera en not och höj eller sänk den med knapparna för kors och b-förtecken eller med Alt och piltangenterna. ”Alternativ” ställer in partiturets storlek, swing och ackordschemat.",
    "Set “Notation” to tablature and choose a guitar or a bass. The editor suggests a string and a fret for each note, also in a tuning of your own.":
      "Ställ ”Notation” på tabulatur och välj en gitarr eller en bas. Editorn föreslår sträng och band för varje not, även i en egen stämning.",
    "Tablature of the followed voice": "Tabulatur för den följda stämman",
    "“Annotate” opens a palette of fingerings, dynamics, articulations, breaths, ornaments, tempo marks, arrows and free texts. Choose a sign, then click where it belongs.":
      "”Anteckna” öppnar en palett med fingersättning, dynamik, artikulation, andningstecken, ornament, tempobeteckningar, pilar och fri text. Välj ett tecken och klicka där det hör hemma.",
    "The palette of annotations beside the score": "Paletten med anteckningar bredvid partituret",
    "An annotation holds on to its note and moves with it. Drag it to another place. Right-click it to change its text, duplicate it or delete it.":
      "En anteckning sitter fast vid sin not och flyttas med den. Dra den till en annan plats. Högerklicka för att ändra texten, duplicera den eller ta bort den.",
    "“Auto-annotate” proposes section letters, phrases, dynamics, the climax, breaths and fingerings. “Clear automatic” removes these and keeps your own.":
      "”Autoanteckna” föreslår bokstäver för avsnitt, fraser, dynamik, höjdpunkten, andningar och fingersättning. ”Rensa automatiska” tar bort dem och behåller dina egna.",
    "Each bar is a note: its place is the time, its height the pitch. What you change here is written back into the ABC text.":
      "Varje stapel är en not: läget är tiden, höjden är tonhöjden. Det du ändrar här skrivs tillbaka till ABC-texten.",
    "The piano roll": "Pianorullen",
    "Click a note": "Klicka på en not",
    "Selects it; with Shift, adds it to the selection.":
      "Markerar den; med Shift läggs den till i markeringen.",
    "Drag a note": "Dra en not",
    "Moves it in time and pitch.": "Flyttar den i tid och tonhöjd.",
    "Drag its right edge": "Dra dess högra kant",
    "Changes its length.": "Ändrar dess längd.",
    "Double-click an empty place": "Dubbelklicka på en tom plats",
    "Adds a note.": "Lägger till en not.",
    "Right-click a note": "Högerklicka på en not",
    "Deletes it.": "Tar bort den.",
    "Shift and drag": "Shift och dra",
    "Selects everything in a rectangle.": "Markerar allt i en rektangel.",
    "Ctrl and wheel": "Ctrl och mushjulet",
    "Zooms.": "Zoomar.",
    "Each column is a voice, each row a step in time. Choose the step from a quarter to a thirty-second.":
      "Varje kolumn är en stämma, varje rad ett steg i tiden. Välj steg från fjärdedel till trettiotvåondel.",
    "The tracker": "Trackern",
    "Set “Keyboard input” to “Write notes” to enter music with the computer keyboard. The layout follows QWERTY, AZERTY or QWERTZ; octave, velocity and advance stand beside it.":
      "Ställ ”Inmatning med tangentbord” på ”Skriv noter” för att mata in musik med datorns tangentbord. Layouten följer QWERTY, AZERTY eller QWERTZ; oktav, anslag och steg finns bredvid.",
    "Selected notes can be cut, copied, pasted into another voice, and transposed by semitones or octaves. Click a velocity, or turn the wheel over it, to make a note louder or softer.":
      "Markerade noter kan klippas ut, kopieras, klistras in i en annan stämma och transponeras i halvtoner eller oktaver. Klicka på ett anslag, eller rulla med hjulet över det, för att göra noten starkare eller svagare.",
    "The large key plays from the beginning, the one beside it from the cursor. The display shows the time, the measure and the tempo, which its two buttons change.":
      "Den stora knappen spelar från början, den bredvid från markören. Displayen visar tiden, takten och tempot, som ändras med de två tempoknapparna.",
    "“Voices” opens the mixer: volume, mute and solo for each voice.":
      "”Stämmor” öppnar mixern: volym, tyst och solo för varje stämma.",
    "An imported MIDI file can be heard as it was, or as the ABC text has it: choose MIDI or ABC as the source.":
      "En importerad MIDI-fil kan höras som den var eller så som ABC-texten har den: välj MIDI eller ABC som källa.",
    "The metronome clicks along, or alone when nothing plays.":
      "Metronomen slår med, eller ensam när inget spelas.",
    "The lock beside a pane’s voice keeps the music in view while it plays.":
      "Låset bredvid panelens stämma håller musiken i bild under uppspelningen.",
    "The mixer": "Mixern",
    "Repeat a passage": "Upprepa ett avsnitt",
    "Set A where the passage begins and B where it ends; B itself is not played. Alt and click sets A in any view, Alt, Shift and click sets B. The loop can be exported alone.":
      "Sätt A där avsnittet börjar och B där det slutar; själva B spelas inte. Alt och klick sätter A i alla vyer, Alt, Shift och klick sätter B. Slingan kan exporteras för sig.",
    "The “Import” menu opens ABC, MIDI and MusicXML files. A dialog shows the voices that were found before anything is replaced. The original file stays with the project and can be exported unchanged.":
      "Menyn ”Importera” öppnar ABC-, MIDI- och MusicXML-filer. En dialogruta visar stämmorna som hittades innan något ersätts. Originalfilen följer med projektet och kan exporteras oförändrad.",
    "“Import audio” turns a recording into a draft: the editor listens for a melody and writes it as ABC. Check the draft, then apply it or leave it. One clear instrument gives the best result.":
      "”Importera ljud” gör en inspelning till ett utkast: editorn lyssnar efter en melodi och skriver den som ABC. Kontrollera utkastet och använd det eller låt bli. Ett enda tydligt instrument ger bäst resultat.",
    "Voices without any music can be removed after an import. The editor checks first that nothing is lost.":
      "Stämmor helt utan musik kan tas bort efter en import. Editorn kontrollerar först att inget går förlorat.",
    "The built-in sound bank has the 128 General MIDI instruments and drums. It needs no connection.":
      "Den inbyggda ljudbanken har de 128 instrumenten i General MIDI och slagverk. Den behöver ingen anslutning.",
    "“Sound settings”, behind the logo, sets level, reverb and chorus. It also loads a SoundFont 2 bank of your own, which plays until you close the editor.":
      "”Ljudinställningar”, bakom logotypen, ställer in nivå, rumsklang och chorus. Där laddar du också en egen SoundFont 2-bank, som används tills du stänger editorn.",
    "Every export shows its progress and what could not be carried over. Read the report, then save the file when the countdown has ended.":
      "Varje export visar hur långt den har kommit och vad som inte kunde tas med. Läs rapporten och spara filen när nedräkningen är klar.",
    "Everything: text, annotations, sound settings and the imported file.":
      "Allt: text, anteckningar, ljudinställningar och den importerade filen.",
    "The text as it stands, for any other ABC program.": "Texten som den är, för alla andra ABC-program.",
    "Pages to print.": "Sidor att skriva ut.",
    "A drawing that stays sharp at every size.": "En bild som är skarp i alla storlekar.",
    "The notes, for a sequencer or another notation program.":
      "Noterna, för en sequencer eller ett annat notskrivningsprogram.",
    "What you hear, with the sound bank and its effects.": "Det du hör, med ljudbanken och dess effekter.",
    "One file in which a student can practise the piece.": "En enda fil där en elev kan öva på stycket.",
    "MOD and XM files hold the notes together with the samples that play them. MOD has four channels, XM up to thirty-two.":
      "MOD- och XM-filer innehåller noterna tillsammans med samplingarna som spelar dem. MOD har fyra kanaler, XM upp till trettiotvå.",
    "The choices for an XM module": "Valen för en XM-modul",
    "The automatic mode keeps editable patterns where it can, and renders the rest as sound. When a module has fewer channels than the music has notes, mixed samples, fast arpeggios and free channels keep more of it. The report names what is lost; you accept it before the file is written.":
      "Det automatiska läget behåller redigerbara mönster där det går och renderar resten som ljud. När modulen har färre kanaler än musiken har toner bevarar blandade samplingar, snabba arpeggion och lediga kanaler mer av den. Rapporten anger vad som går förlorat; du godkänner det innan filen skrivs.",
    "“Save” keeps the project in the library of this browser or application. Search it by title, and open, rename, duplicate or delete projects there.":
      "”Spara” lägger projektet i biblioteket i den här webbläsaren eller appen. Där kan du söka på titel och öppna, byta namn på, duplicera eller ta bort projekt.",
    "The library": "Biblioteket",
    "Undo and redo go back and forth by up to five steps, whichever view the change was made in. If the editor closes unexpectedly, it offers the last state at the next start.":
      "Ångra och gör om går upp till fem steg bakåt och framåt, oavsett i vilken vy ändringen gjordes. Om editorn stängs oväntat erbjuder den det senaste läget vid nästa start.",
    "The library belongs to one computer. Export a project now and then, and keep that file somewhere safe.":
      "Biblioteket hör till en enda dator. Exportera projekten då och då och förvara filerna på ett säkert ställe.",
    "Save the project": "Spara projektet",
    "Close a dialog": "Stäng en dialogruta",
    "Cut, copy and paste notes in the tracker": "Klipp ut, kopiera och klistra in noter i trackern",
    "Transpose the tracker’s selection by a semitone": "Transponera markeringen i trackern en halvton",
    "Transpose it by an octave": "Transponera den en oktav",
    "Select all notes of the tracker": "Markera alla noter i trackern",
    "Duplicate the selected notes": "Duplicera de markerade noterna",
    "Type a part of its name, as it stands in the editor.":
      "Skriv en del av namnet, så som det står i editorn.",
    "Programs that speak the Model Context Protocol can read the open music, change it in steps that you can undo, play it, and import and export files. They reach only this computer, and only after you have connected them.":
      "Program som talar Model Context Protocol kan läsa den öppna musiken, ändra den i steg som du kan ångra, spela den samt importera och exportera filer. De når bara den här datorn, och först när du har anslutit dem.",
    "Read the MCP guide": "Läs MCP-guiden",
    "Look it up in the technical reference": "Slå upp det i den tekniska referensen",
    "The music signs are under the SIL Open Font License 1.1. The licence of the sound bank stands in the editor’s help, with those of the libraries that the editor carries.":
      "Musiktecknen har licensen SIL Open Font License 1.1. Ljudbankens licens finns i editorns hjälp, liksom licenserna för de bibliotek som ingår i editorn.",
    "Close ×": "Stäng ×",
    Chapters: "Kapitel",
    "Enlarged application screenshot": "Förstorad skärmbild av programmet",
    "Try velocity, annotation, loop, export…": "Prova anslag, anteckna, slinga, export…",
    "Velmora desktop guide": "Guide till Velmora för skrivbordet",
    "Back to the user guide": "Tillbaka till användarguiden",
    "Desktop guide": "Skrivbordsguide",
    "What the Windows edition adds to the editor.": "Vad Windows-utgåvan tillför editorn.",
    "Velmora instrument guide": "Instrumentguide för Velmora",
    Piano: "Piano",
    "Guitar and bass": "Gitarr och bas",
    "Recorder and whistles": "Blockflöjt och andra flöjter",
    Tuner: "Stämapparat",
    "MIDI instruments": "MIDI-instrument",
    "Transposition and tunings": "Transponering och stämningar",
    "Instrument guide": "Instrumentguide",
    "A lesson shows where each note lies on your instrument, and listens while you practise.":
      "En lektion visar var varje not ligger på ditt instrument och lyssnar medan du övar.",
    "The keyboard strip lights up the notes of the chosen voices. In an exercise it shows the next keys to play.":
      "Klaviaturen lyser upp de valda stämmornas toner. I en övning visar den vilka tangenter som kommer härnäst.",
    "The diagram suggests a string and a fret for each note. Guitars have six to nine strings or twelve, basses four to seven.":
      "Bilden föreslår sträng och band för varje not. Gitarrer har sex till nio strängar eller tolv, basar fyra till sju.",
    "Filled holes are closed. A note that the instrument cannot play is named, never guessed.":
      "Fyllda hål är stängda. En not som instrumentet inte kan spela anges, den gissas aldrig.",
    "Play one string and let it ring. The tuner shows how far it is off, and whether to raise or lower it. It needs the microphone, which it releases when you close it.":
      "Slå an en sträng och låt den klinga. Stämapparaten visar hur mycket den avviker och om du ska stämma högre eller lägre. Den behöver mikrofonen, som släpps när du stänger.",
    "Connect the instrument, press “Connect MIDI” in the lesson, and choose its port. A right chord takes you on; a wrong note leaves you where you are.":
      "Anslut instrumentet, tryck på ”Anslut MIDI” i lektionen och välj port. Ett rätt ackord tar dig vidare; en felaktig ton lämnar dig där du är.",
    "Display transposition moves the diagrams only, for transposing instruments or a capo. A custom tuning lists the MIDI pitches of the open strings from low to high.":
      "Transponering av visningen flyttar bara bilderna, för transponerande instrument eller capo. En egen stämning anger de lösa strängarnas MIDI-tonhöjder från låg till hög.",
    "Velmora MCP guide": "MCP-guide för Velmora",
    "Lesson chapter language": "Språk i kapitlet om lektioner",
    "Connect a program": "Anslut ett program",
    "The first five calls": "De fem första anropen",
    "Read and edit": "Läsa och redigera",
    "Questions and confirmations": "Frågor och bekräftelser",
    Files: "Filer",
    "HTML Lesson": "HTML-lektion",
    YuE2: "YuE2",
    "Technical reference": "Teknisk referens",
    "Let a program read, change, play and export the music that is open in your editor.":
      "Låt ett program läsa, ändra, spela och exportera musiken som är öppen i din editor.",
    "In your client, add a server that runs this command over standard input and output.":
      "Lägg till en server i din klient som kör det här kommandot via standard in och standard ut.",
    "The desktop edition writes this entry for you.": "Skrivbordsutgåvan skriver den här posten åt dig.",
    "Opens the editor in the browser.": "Öppnar editorn i webbläsaren.",
    "Names the open editors and lessons, with the revision of each document.":
      "Anger de öppna editorerna och lektionerna, med varje dokuments revision.",
    "Tells which operations there are and what they take.":
      "Berättar vilka operationer som finns och vad de tar emot.",
    "Reads the text, the notes, the mix, the score and more.":
      "Läser texten, noterna, mixen, partituret med mera.",
    "Changes the music.": "Ändrar musiken.",
    "This call raises the chosen notes by an octave. If somebody has changed the document meanwhile, it is refused: read again, then repeat it with the new revision.":
      "Det här anropet höjer de valda noterna en oktav. Om någon har ändrat dokumentet under tiden avvisas det: läs igen och upprepa det med den nya revisionen.",
    "Starts an export.": "Startar en export.",
    "Tells how far it is, and collects the file.": "Berättar hur långt den har kommit och hämtar filen.",
    "Hands files over in both directions.": "Lämnar över filer i båda riktningarna.",
    "Opens a file that was handed over.": "Öppnar en fil som har lämnats över.",
    "Open only lessons you trust: an opened HTML file runs at the editor’s address and can read the library.":
      "Öppna bara lektioner som du litar på: en öppnad HTML-fil körs på editorns adress och kan läsa biblioteket.",
    "Velmora technical reference": "Teknisk referens för Velmora",
    "Lesson parameters": "Lektionens parametrar",
    Operations: "Operationer",
    "File formats": "Filformat",
    "Names and values, for links, launchers and programs.":
      "Namn och värden, för länkar, startprogram och andra program.",
    "They stand behind the editor’s address, joined by “&”, or in its startup console.":
      "De står efter editorns adress, sammanfogade med ”&”, eller i dess startkonsol.",
    Option: "Alternativ",
    Values: "Värden",
    "What it does": "Vad det gör",
    "Play ABC ornaments.": "Spela ABC-ornament.",
    "They stand behind the address of an exported lesson.":
      "De står efter adressen till en exporterad lektion.",
    Parameter: "Parameter",
    "At first": "Från början",
    "Programs call these in the open editor. The capabilities that it reports describe their parameters.":
      "Program anropar dem i den öppna editorn. De funktioner som den rapporterar beskriver deras parametrar.",
    "What the editor reads and writes.": "Vad editorn läser och skriver.",
    Format: "Format",
    Audio: "Ljud",
  },
};
