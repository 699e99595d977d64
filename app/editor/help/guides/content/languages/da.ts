/*
 * Supplies the Danish wording of the help guides as one constant object with no logic of its own.
 * The short `hero` and `lesson` parts are addressed by position or by a short identifier, while
 * the large `texts` part uses the English wording itself as the key and the Danish as the value.
 * The texts run through the user guide, then the desktop, instrument and MCP guides and the
 * technical reference, all in one flat map, so a phrase used in several places has a single Danish
 * rendering. The import is type-only and leaves nothing behind at run time; it serves to check the
 * object's shape.
 */
import type { CompleteTranslation } from "../types";

/**
 * Keys in `texts` are matched as exact strings, so curly quotes, the typographic apostrophe in
 * “pane’s” and the final full stop all count. Rewording an English sentence means changing its key
 * here too: if “seventeen palettes” became eighteen, both the key and “sytten” in the value would
 * have to change. Entries such as `Parameter` and `Format` stay listed although the Danish is
 * identical. Names in “ ” inside the values, such as “Skabeloner”, refer to controls readers look
 * for in the editor, so they need to agree with its Danish labels. The `hero` strings are
 * positional; keep their order.
 */
export const da: CompleteTranslation = {
  hero: ["Fra den første node", "til det færdige stykke.", "Windows 64-bit · Installationsprogram ↓"],
  lesson: {
    language: "Sprog i kapitlet om lektioner",
    title: "HTML-lektion: lær med noderne",
    startup: "Åbn med de rigtige indstillinger",
    captions: {
      focus: "Noder · to linjer ad gangen",
      recorder: "Barokblokfløjte · C · Klaver",
      tab: "Tabulatur · Guitar",
      drums: "Slagtøj",
      console: "Startkonsol",
      status: "Afspilningens status",
    },
  },
  texts: {
    Language: "Sprog",
    "Current palette:": "Nuværende palet:",
    controls: "betjeningselementer",
    matching: "for",
    "Try a shorter term.": "Prøv et kortere ord.",
    "Velmora user guide": "Brugervejledning til Velmora",
    Velmora: "Velmora",
    "Open the editor": "Åbn editoren",
    Appearance: "Udseende",
    Workspace: "Arbejdsområde",
    "Writing ABC": "Skriv ABC",
    Annotations: "Notater",
    "Importing files and recordings": "Importér filer og optagelser",
    Exporting: "Eksport",
    "Tracker modules": "Trackermoduler",
    "Library and recovery": "Bibliotek og gendannelse",
    "Find a control": "Find et betjeningselement",
    "Remote control": "Fjernbetjening",
    "Desktop edition": "Desktopudgave",
    "Velmora turns ABC text into a score, plays it, and lets you edit it wherever you like to work. Everything runs on your own computer.":
      "Velmora gør ABC-tekst til et partitur, spiller det og lader dig redigere det, hvor du helst arbejder. Alt kører på din egen computer.",
    "The editor: ABC text on the left, the score on the right, the transport above":
      "Editoren: ABC-teksten til venstre, partituret til højre, afspilningsknapperne øverst",
    "Choose one of seventeen palettes. The buttons below show them on this page; in the editor they stand behind the logo, under “Interface style”.":
      "Vælg en af sytten paletter. Knapperne herunder viser dem på denne side; i editoren findes de bag logoet under “Grænsefladestil”.",
    "The same menu sets the size of the interface. The language menu at the top right offers twenty languages and changes the whole editor at once.":
      "Samme menu bestemmer brugerfladens størrelse. Sprogmenuen øverst til højre har tyve sprog og skifter hele editoren på én gang.",
    "The editor in a dark palette": "Editoren i en mørk palet",
    "The classic layout has two panes: the ABC text, and beside it the score, the piano roll or the tracker. The studio layout shows all four at once. Choose the layout in the menu behind the logo.":
      "Det klassiske layout har to paneler: ABC-teksten og ved siden af den partituret, pianorullen eller trackeren. Studiolayoutet viser alle fire på én gang. Vælg layout i menuen bag logoet.",
    "The studio layout: text, score, piano roll and tracker together":
      "Studiolayoutet: tekst, partitur, pianorulle og tracker samlet",
    "Drag the boundary between two panes to change their sizes.":
      "Træk i grænsen mellem to paneler for at ændre deres størrelse.",
    "The window button of a pane opens it in a window of its own, on a second screen if you have one.":
      "Et panels vinduesknap åbner det i sit eget vindue, på en ekstra skærm, hvis du har en.",
    "The menu behind the logo also has full screen, compact windows and the default layout.":
      "I menuen bag logoet finder du også fuld skærm, kompakte vinduer og standardlayoutet.",
    "When the editor is slow": "Når editoren er langsom",
    "Economy mode saves work while music plays. To find out what takes the time, record a performance profile: work as usual for a while, stop the recording, and read its advice.":
      "Sparetilstanden sparer på arbejdet, mens musikken spiller. Vil du vide, hvad der tager tid, så optag en ydelsesprofil: arbejd lidt, som du plejer, stop optagelsen, og læs dens råd.",
    "Type or paste ABC into the text pane. The score follows as you write, and a click on a note finds its place in the text.":
      "Skriv eller indsæt ABC i tekstpanelet. Partituret følger med, mens du skriver, og et klik på en node finder dens sted i teksten.",
    "“Templates” starts a tune for a scale, a song, a reel, a duo or a trio.":
      "“Skabeloner” begynder et stykke: en skala, en sang, en reel, en duo eller en trio.",
    "“Palette” writes notes, accidentals, lengths and bar lines for you.":
      "“Palet” skriver noder, fortegn, længder og taktstreger for dig.",
    "“Lyrics” keeps the verses line by line below the melody.":
      "“Sangtekst” holder versene linje for linje under melodien.",
    "“Transpose” moves the whole tune by semitones.": "“Transponér” flytter hele stykket i halvtoner.",
    "“Harmonize” proposes chord symbols above the melody.": "“Harmonisér” foreslår becifring over melodien.",
    "“Validate” checks the text without rewriting it.": "“Tjek” kontrollerer teksten uden at skrive den om.",
    "A file may hold many tunes. The list above the text chooses the one that you see and hear.":
      "En fil kan rumme mange stykker. På listen over teksten vælger du det, du ser og hører.",
    "In the score": "I partituret",
    "Select a note, then raise or lower it with the sharp and flat buttons or with Alt and the arrow keys. “Options” sets the size of the score, the swing and the chord grid.":
      "Vælg en node, og hæv eller sænk den med knapperne for kryds og b eller med Alt og piletasterne. “Indstillinger” bestemmer nodestørrelsen, swingen og akkordskemaet.",
    "Set “Notation” to tablature and choose a guitar or a bass. The editor suggests a string and a fret for each note, also in a tuning of your own.":
      "Sæt “Notation” til tabulatur, og vælg en guitar eller en bas. Editoren foreslår en streng og et bånd til hver node, også i din egen stemning.",
    "Tablature of the followed voice": "Tabulatur af den fulgte stemme",
    "“Annotate” opens a palette of fingerings, dynamics, articulations, breaths, ornaments, tempo marks, arrows and free texts. Choose a sign, then click where it belongs.":
      "“Notér” åbner en palet med fingersætning, dynamik, artikulation, åndedræt, ornamenter, tempoangivelser, pile og frie tekster. Vælg et tegn, og klik der, hvor det hører til.",
    "The palette of annotations beside the score": "Paletten med notater ved siden af partituret",
    "An annotation holds on to its note and moves with it. Drag it to another place. Right-click it to change its text, duplicate it or delete it.":
      "Et notat holder fast i sin node og flytter med den. Træk det til et andet sted. Højreklik på det for at ændre teksten, duplikere det eller slette det.",
    "“Auto-annotate” proposes section letters, phrases, dynamics, the climax, breaths and fingerings. “Clear automatic” removes these and keeps your own.":
      "“Auto-notater” foreslår bogstaver til afsnit, fraser, dynamik, højdepunktet, åndedræt og fingersætning. “Ryd automatiske” fjerner dem og beholder dine egne.",
    "Each bar is a note: its place is the time, its height the pitch. What you change here is written back into the ABC text.":
      "Hver bjælke er en node: dens plads er tiden, dens højde er tonehøjden. Det, du ændrer her, skrives tilbage i ABC-teksten.",
    "The piano roll": "Pianorullen",
    "Click a note": "Klik på en node",
    "Selects it; with Shift, adds it to the selection.": "Vælger den; med Shift føjes den til markeringen.",
    "Drag a note": "Træk en node",
    "Moves it in time and pitch.": "Flytter den i tid og tonehøjde.",
    "Drag its right edge": "Træk i dens højre kant",
    "Changes its length.": "Ændrer dens længde.",
    "Double-click an empty place": "Dobbeltklik på et tomt sted",
    "Adds a note.": "Tilføjer en node.",
    "Right-click a note": "Højreklik på en node",
    "Deletes it.": "Sletter den.",
    "Shift and drag": "Shift og træk",
    "Selects everything in a rectangle.": "Markerer alt i et rektangel.",
    "Ctrl and wheel": "Ctrl og musehjul",
    "Zooms.": "Zoomer.",
    "Each column is a voice, each row a step in time. Choose the step from a quarter to a thirty-second.":
      "Hver kolonne er en stemme, hver række et trin i tiden. Vælg trin fra en fjerdedel til en toogtredivtedel.",
    "The tracker": "Trackeren",
    "Set “Keyboard input” to “Write notes” to enter music with the computer keyboard. The layout follows QWERTY, AZERTY or QWERTZ; octave, velocity and advance stand beside it.":
      "Sæt “Indtastning med tastatur” til “Skriv noder” for at skrive musik med computerens tastatur. Layoutet følger QWERTY, AZERTY eller QWERTZ; oktav, anslag og trin står ved siden af.",
    "Selected notes can be cut, copied, pasted into another voice, and transposed by semitones or octaves. Click a velocity, or turn the wheel over it, to make a note louder or softer.":
      "Markerede noder kan klippes, kopieres, sættes ind i en anden stemme og transponeres i halvtoner eller oktaver. Klik på et anslag, eller drej musehjulet over det, for at gøre en node kraftigere eller svagere.",
    "The large key plays from the beginning, the one beside it from the cursor. The display shows the time, the measure and the tempo, which its two buttons change.":
      "Den store knap spiller fra begyndelsen, den ved siden af fra markøren. Displayet viser tiden, takten og tempoet, som du ændrer med de to knapper.",
    "“Voices” opens the mixer: volume, mute and solo for each voice.":
      "“Stemmer” åbner mixeren: lydstyrke, mute og solo for hver stemme.",
    "An imported MIDI file can be heard as it was, or as the ABC text has it: choose MIDI or ABC as the source.":
      "En importeret MIDI-fil kan høres, som den var, eller som ABC-teksten har den: vælg MIDI eller ABC som kilde.",
    "The metronome clicks along, or alone when nothing plays.":
      "Metronomen slår med, eller alene, når intet spiller.",
    "The lock beside a pane’s voice keeps the music in view while it plays.":
      "Låsen ved siden af et panels stemme holder musikken synlig, mens den spiller.",
    "The mixer": "Mixeren",
    "Repeat a passage": "Gentag en passage",
    "Set A where the passage begins and B where it ends; B itself is not played. Alt and click sets A in any view, Alt, Shift and click sets B. The loop can be exported alone.":
      "Sæt A, hvor passagen begynder, og B, hvor den slutter; selve B spilles ikke. Alt og klik sætter A i alle visninger, Alt, Shift og klik sætter B. Loopet kan eksporteres alene.",
    "The “Import” menu opens ABC, MIDI and MusicXML files. A dialog shows the voices that were found before anything is replaced. The original file stays with the project and can be exported unchanged.":
      "Menuen “Importér” åbner ABC-, MIDI- og MusicXML-filer. En dialog viser de stemmer, der blev fundet, før noget erstattes. Den oprindelige fil bliver i projektet og kan eksporteres uændret.",
    "“Import audio” turns a recording into a draft: the editor listens for a melody and writes it as ABC. Check the draft, then apply it or leave it. One clear instrument gives the best result.":
      "“Importér lyd” gør en optagelse til en kladde: editoren lytter efter en melodi og skriver den som ABC. Se kladden igennem, og brug den, eller lad den ligge. Ét tydeligt instrument giver det bedste resultat.",
    "Voices without any music can be removed after an import. The editor checks first that nothing is lost.":
      "Stemmer uden musik kan fjernes efter en import. Editoren kontrollerer først, at intet går tabt.",
    "The built-in sound bank has the 128 General MIDI instruments and drums. It needs no connection.":
      "Den indbyggede lydbank har de 128 General MIDI-instrumenter og trommer. Den kræver ingen forbindelse.",
    "“Sound settings”, behind the logo, sets level, reverb and chorus. It also loads a SoundFont 2 bank of your own, which plays until you close the editor.":
      "“Lydindstillinger”, bag logoet, bestemmer niveau, rumklang og chorus. Her kan du også indlæse din egen SoundFont 2-lydbank, som spiller, til du lukker editoren.",
    "Every export shows its progress and what could not be carried over. Read the report, then save the file when the countdown has ended.":
      "Hver eksport viser, hvor langt den er, og hvad der ikke kunne komme med. Læs rapporten, og gem filen, når nedtællingen er slut.",
    "Everything: text, annotations, sound settings and the imported file.":
      "Alt: tekst, notater, lydindstillinger og den importerede fil.",
    "The text as it stands, for any other ABC program.":
      "Teksten, som den står, til ethvert andet ABC-program.",
    "Pages to print.": "Sider til udskrift.",
    "A drawing that stays sharp at every size.": "En tegning, der er skarp i alle størrelser.",
    "The notes, for a sequencer or another notation program.":
      "Noderne, til en sequencer eller et andet nodeprogram.",
    "What you hear, with the sound bank and its effects.": "Det, du hører, med lydbanken og dens effekter.",
    "One file in which a student can practise the piece.": "Én fil, hvor en elev kan øve stykket.",
    "MOD and XM files hold the notes together with the samples that play them. MOD has four channels, XM up to thirty-two.":
      "MOD- og XM-filer rummer noderne sammen med de samplinger, der spiller dem. MOD har fire kanaler, XM op til toogtredive.",
    "The choices for an XM module": "Valgene for et XM-modul",
    "The automatic mode keeps editable patterns where it can, and renders the rest as sound. When a module has fewer channels than the music has notes, mixed samples, fast arpeggios and free channels keep more of it. The report names what is lost; you accept it before the file is written.":
      "Den automatiske tilstand beholder redigerbare mønstre, hvor den kan, og laver resten til lyd. Når et modul har færre kanaler, end musikken har toner, bevarer blandede samplinger, hurtige arpeggioer og ledige kanaler mere af den. Rapporten nævner det, der går tabt; du godkender det, før filen skrives.",
    "“Save” keeps the project in the library of this browser or application. Search it by title, and open, rename, duplicate or delete projects there.":
      "“Gem” lægger projektet i biblioteket i denne browser eller dette program. Dér kan du søge efter titel og åbne, omdøbe, duplikere eller slette projekter.",
    "The library": "Biblioteket",
    "Undo and redo go back and forth by up to five steps, whichever view the change was made in. If the editor closes unexpectedly, it offers the last state at the next start.":
      "Fortryd og gentag går op til fem trin tilbage og frem, uanset i hvilken visning ændringen blev lavet. Hvis editoren lukker uventet, tilbyder den den seneste tilstand ved næste start.",
    "The library belongs to one computer. Export a project now and then, and keep that file somewhere safe.":
      "Biblioteket hører til én computer. Eksportér et projekt en gang imellem, og gem filen et sikkert sted.",
    "Save the project": "Gem projektet",
    "Close a dialog": "Luk en dialog",
    "Cut, copy and paste notes in the tracker": "Klip, kopiér og indsæt noder i trackeren",
    "Transpose the tracker’s selection by a semitone": "Transponér trackerens markering en halvtone",
    "Transpose it by an octave": "Transponér den en oktav",
    "Select all notes of the tracker": "Markér alle trackerens noder",
    "Duplicate the selected notes": "Duplikér de markerede noder",
    "Type a part of its name, as it stands in the editor.":
      "Skriv en del af navnet, som det står i editoren.",
    "Programs that speak the Model Context Protocol can read the open music, change it in steps that you can undo, play it, and import and export files. They reach only this computer, and only after you have connected them.":
      "Programmer, der taler Model Context Protocol, kan læse den åbne musik, ændre den i trin, som du kan fortryde, spille den og importere og eksportere filer. De når kun denne computer, og først når du har tilsluttet dem.",
    "Read the MCP guide": "Læs MCP-vejledningen",
    "Look it up in the technical reference": "Slå det op i den tekniske reference",
    "The music signs are under the SIL Open Font License 1.1. The licence of the sound bank stands in the editor’s help, with those of the libraries that the editor carries.":
      "Musiktegnene er under SIL Open Font License 1.1. Lydbankens licens står i editorens hjælp sammen med licenserne for de biblioteker, editoren indeholder.",
    "Close ×": "Luk ×",
    Chapters: "Kapitler",
    "Enlarged application screenshot": "Forstørret skærmbillede af programmet",
    "Try velocity, annotation, loop, export…": "Prøv anslag, notér, loop, eksportér…",
    "Velmora desktop guide": "Vejledning til Velmoras desktopudgave",
    "Back to the user guide": "Tilbage til brugervejledningen",
    "Desktop guide": "Desktopvejledning",
    "What the Windows edition adds to the editor.": "Det, som Windows-udgaven føjer til editoren.",
    "Velmora instrument guide": "Instrumentvejledning til Velmora",
    Piano: "Klaver",
    "Guitar and bass": "Guitar og bas",
    "Recorder and whistles": "Blokfløjte og blikfløjter",
    Tuner: "Stemmeapparat",
    "MIDI instruments": "MIDI-instrumenter",
    "Transposition and tunings": "Transponering og stemninger",
    "Instrument guide": "Instrumentvejledning",
    "A lesson shows where each note lies on your instrument, and listens while you practise.":
      "En lektion viser, hvor hver tone ligger på dit instrument, og lytter, mens du øver.",
    "The keyboard strip lights up the notes of the chosen voices. In an exercise it shows the next keys to play.":
      "Klaviaturet lyser op ved de valgte stemmers toner. I en øvelse viser det de næste tangenter, du skal spille.",
    "The diagram suggests a string and a fret for each note. Guitars have six to nine strings or twelve, basses four to seven.":
      "Tegningen foreslår en streng og et bånd til hver node. Guitarer har seks til ni strenge eller tolv, basser fire til syv.",
    "Filled holes are closed. A note that the instrument cannot play is named, never guessed.":
      "Udfyldte huller er lukkede. En tone, som instrumentet ikke kan spille, meldes; den gættes aldrig.",
    "Play one string and let it ring. The tuner shows how far it is off, and whether to raise or lower it. It needs the microphone, which it releases when you close it.":
      "Slå én streng an, og lad den klinge. Stemmeapparatet viser, hvor langt den er fra tonen, og om den skal op eller ned. Det bruger mikrofonen og slipper den, når du lukker det.",
    "Connect the instrument, press “Connect MIDI” in the lesson, and choose its port. A right chord takes you on; a wrong note leaves you where you are.":
      "Tilslut instrumentet, tryk på “Tilslut MIDI” i lektionen, og vælg porten. En rigtig akkord fører dig videre; ved en forkert tone bliver du, hvor du er.",
    "Display transposition moves the diagrams only, for transposing instruments or a capo. A custom tuning lists the MIDI pitches of the open strings from low to high.":
      "Transponering af visningen flytter kun tegningerne, til transponerende instrumenter eller en capo. En egen stemning er en liste over de løse strenges MIDI-tonehøjder fra dyb til høj.",
    "Velmora MCP guide": "MCP-vejledning til Velmora",
    "Lesson chapter language": "Sprog i kapitlet om lektioner",
    "Connect a program": "Tilslut et program",
    "The first five calls": "De første fem kald",
    "Read and edit": "Læs og redigér",
    "Questions and confirmations": "Spørgsmål og bekræftelser",
    Files: "Filer",
    "HTML Lesson": "HTML-lektion",
    YuE2: "YuE2",
    "Technical reference": "Teknisk reference",
    "Let a program read, change, play and export the music that is open in your editor.":
      "Lad et program læse, ændre, spille og eksportere den musik, der er åben i din editor.",
    "In your client, add a server that runs this command over standard input and output.":
      "Tilføj i din klient en server, der kører denne kommando via standardinput og standardoutput.",
    "The desktop edition writes this entry for you.": "Desktopudgaven skriver denne post for dig.",
    "Opens the editor in the browser.": "Åbner editoren i browseren.",
    "Names the open editors and lessons, with the revision of each document.":
      "Nævner de åbne editorer og lektioner med hvert dokuments revision.",
    "Tells which operations there are and what they take.":
      "Fortæller, hvilke handlinger der findes, og hvad de tager imod.",
    "Reads the text, the notes, the mix, the score and more.":
      "Læser teksten, noderne, mixet, partituret og mere.",
    "Changes the music.": "Ændrer musikken.",
    "This call raises the chosen notes by an octave. If somebody has changed the document meanwhile, it is refused: read again, then repeat it with the new revision.":
      "Dette kald hæver de valgte noder en oktav. Har nogen ændret dokumentet imens, bliver det afvist: læs igen, og gentag det med den nye revision.",
    "Starts an export.": "Starter en eksport.",
    "Tells how far it is, and collects the file.": "Fortæller, hvor langt den er, og henter filen.",
    "Hands files over in both directions.": "Sender filer i begge retninger.",
    "Opens a file that was handed over.": "Åbner en fil, der er sendt over.",
    "Open only lessons you trust: an opened HTML file runs at the editor’s address and can read the library.":
      "Åbn kun lektioner, du stoler på: en åbnet HTML-fil kører på editorens adresse og kan læse biblioteket.",
    "Velmora technical reference": "Teknisk reference til Velmora",
    "Lesson parameters": "Lektionens parametre",
    Operations: "Handlinger",
    "File formats": "Filformater",
    "Names and values, for links, launchers and programs.":
      "Navne og værdier til links, startprogrammer og andre programmer.",
    "They stand behind the editor’s address, joined by “&”, or in its startup console.":
      "De står efter editorens adresse, forbundet med “&”, eller i dens startkonsol.",
    Option: "Valgmulighed",
    Values: "Værdier",
    "What it does": "Hvad den gør",
    "Play ABC ornaments.": "Spil ABC-ornamenter.",
    "They stand behind the address of an exported lesson.":
      "De står efter adressen på en eksporteret lektion.",
    Parameter: "Parameter",
    "At first": "Standard",
    "Programs call these in the open editor. The capabilities that it reports describe their parameters.":
      "Programmer kalder disse i den åbne editor. De muligheder, den melder, beskriver deres parametre.",
    "What the editor reads and writes.": "Hvad editoren læser og skriver.",
    Format: "Format",
    Audio: "Lyd",
  },
};
