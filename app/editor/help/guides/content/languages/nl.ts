/*
 * Holds the Dutch wording of the Velmora guides as one constant object that is only data: nothing
 * is computed, and no order of calls matters. Fixed places such as the headline and the lesson
 * captions have named slots, and all other wording is paired with its English sentence, which
 * serves as the key. Translators change the values and leave the keys alone, since the English
 * text is the only link between a passage and its Dutch version. The type-only import lets the
 * compiler check the structure and leaves no import behind at run time.
 */
import type { CompleteTranslation } from "../types";

/**
 * Short entries depend on their neighbours: “Selecteert haar” and “Verwijdert haar” refer to
 * “noot”, and “Wat ze doet” to “Optie”, so replacing such a noun may mean changing the pronouns
 * too. Entries equal to their key, such as `Piano` and `Audio`, are deliberate values in the
 * table. The lesson-language label occurs twice with the same wording, in `lesson.language` and
 * under “Lesson chapter language”, so a rewording has to touch both. Counts are plain prose, for
 * example “zeventien paletten” and “twintig talen”; nothing here updates them when the editor
 * gains a palette or a language.
 */
export const nl: CompleteTranslation = {
  hero: ["Van de eerste noot", "tot het voltooide stuk.", "Windows 64-bits · Installatieprogramma ↓"],
  lesson: {
    language: "Taal van het hoofdstuk over lessen",
    title: "HTML-les: leren met de partituur",
    startup: "Openen met de juiste opties",
    captions: {
      focus: "Partituur · twee regels tegelijk",
      recorder: "Barokblokfluit · C · Piano",
      tab: "Tabulatuur · Gitaar",
      drums: "Slagwerk",
      console: "Startconsole",
      status: "Stand van het afspelen",
    },
  },
  texts: {
    Language: "Taal",
    "Current palette:": "Huidig palet:",
    controls: "bedieningselementen",
    matching: "voor",
    "Try a shorter term.": "Probeer een korter woord.",
    "Velmora user guide": "Velmora-gebruikersgids",
    Velmora: "Velmora",
    "Open the editor": "De editor openen",
    Appearance: "Uiterlijk",
    Workspace: "Werkruimte",
    "Writing ABC": "ABC schrijven",
    Annotations: "Aantekeningen",
    "Importing files and recordings": "Bestanden en opnamen importeren",
    Exporting: "Exporteren",
    "Tracker modules": "Trackermodules",
    "Library and recovery": "Bibliotheek en herstel",
    "Find a control": "Een bedieningselement vinden",
    "Remote control": "Bediening op afstand",
    "Desktop edition": "Desktopuitgave",
    "Velmora turns ABC text into a score, plays it, and lets you edit it wherever you like to work. Everything runs on your own computer.":
      "Velmora maakt van ABC-tekst een partituur, speelt die af en laat je haar bewerken waar jij het liefst werkt. Alles draait op je eigen computer.",
    "The editor: ABC text on the left, the score on the right, the transport above":
      "De editor: links de ABC-tekst, rechts de partituur, bovenaan de afspeelknoppen",
    "Choose one of seventeen palettes. The buttons below show them on this page; in the editor they stand behind the logo, under “Interface style”.":
      "Kies een van de zeventien paletten. De knoppen hieronder tonen ze op deze pagina; in de editor staan ze achter het logo, onder ‘Interfacestijl’.",
    "The same menu sets the size of the interface. The language menu at the top right offers twenty languages and changes the whole editor at once.":
      "Hetzelfde menu regelt de grootte van de interface. Het taalmenu rechtsboven biedt twintig talen en zet de hele editor in één keer om.",
    "The editor in a dark palette": "De editor in een donker palet",
    "The classic layout has two panes: the ABC text, and beside it the score, the piano roll or the tracker. The studio layout shows all four at once. Choose the layout in the menu behind the logo.":
      "De klassieke indeling heeft twee panelen: de ABC-tekst en daarnaast de partituur, de pianorol of de tracker. De studio-indeling toont ze alle vier tegelijk. Je kiest de indeling in het menu achter het logo.",
    "The studio layout: text, score, piano roll and tracker together":
      "De studio-indeling: tekst, partituur, pianorol en tracker samen",
    "Drag the boundary between two panes to change their sizes.":
      "Sleep de grens tussen twee panelen om hun grootte te veranderen.",
    "The window button of a pane opens it in a window of its own, on a second screen if you have one.":
      "De vensterknop van een paneel opent het in een eigen venster, op een tweede scherm als je dat hebt.",
    "The menu behind the logo also has full screen, compact windows and the default layout.":
      "In het menu achter het logo staan ook volledig scherm, compacte vensters en de standaardindeling.",
    "When the editor is slow": "Als de editor traag is",
    "Economy mode saves work while music plays. To find out what takes the time, record a performance profile: work as usual for a while, stop the recording, and read its advice.":
      "De spaarstand beperkt het rekenwerk terwijl er muziek speelt. Wil je weten wat de tijd kost, neem dan een prestatieprofiel op: werk een tijdje zoals altijd, stop de opname en lees het advies.",
    "Type or paste ABC into the text pane. The score follows as you write, and a click on a note finds its place in the text.":
      "Typ of plak ABC in het tekstpaneel. De partituur volgt terwijl je schrijft, en een klik op een noot vindt haar plaats in de tekst.",
    "“Templates” starts a tune for a scale, a song, a reel, a duo or a trio.":
      "‘Sjablonen’ begint een stuk: een toonladder, een lied, een reel, een duo of een trio.",
    "“Palette” writes notes, accidentals, lengths and bar lines for you.":
      "‘Palet’ schrijft noten, voortekens, notenwaarden en maatstrepen voor je.",
    "“Lyrics” keeps the verses line by line below the melody.":
      "‘Liedtekst’ houdt de coupletten regel voor regel onder de melodie.",
    "“Transpose” moves the whole tune by semitones.":
      "‘Transponeren’ verschuift het hele stuk in halve tonen.",
    "“Harmonize” proposes chord symbols above the melody.":
      "‘Akkoorden’ stelt akkoordsymbolen voor boven de melodie.",
    "“Validate” checks the text without rewriting it.":
      "‘Check’ controleert de tekst zonder hem te herschrijven.",
    "A file may hold many tunes. The list above the text chooses the one that you see and hear.":
      "Een bestand kan veel stukken bevatten. In de lijst boven de tekst kies je welk stuk je ziet en hoort.",
    "In the score": "In de partituur",
    "Select a note, then raise or lower it with the sharp and flat buttons or with Alt and the arrow keys. “Options” sets the size of the score, the swing and the chord grid.":
      "Kies een noot en verhoog of verlaag haar met de knoppen voor kruis en mol, of met Alt en de pijltoetsen. ‘Opties’ regelt de notengrootte, de swing en het akkoordenschema.",
    "Set “Notation” to tablature and choose a guitar or a bass. The editor suggests a string and a fret for each note, also in a tuning of your own.":
      "Zet ‘Notatie’ op tabulatuur en kies een gitaar of een basgitaar. De editor stelt voor elke noot een snaar en een fret voor, ook in een eigen stemming.",
    "Tablature of the followed voice": "Tabulatuur van de gevolgde stem",
    "“Annotate” opens a palette of fingerings, dynamics, articulations, breaths, ornaments, tempo marks, arrows and free texts. Choose a sign, then click where it belongs.":
      "‘Aantekenen’ opent een palet met vingerzettingen, dynamiek, articulaties, ademtekens, versieringen, tempoaanduidingen, pijlen en vrije teksten. Kies een teken en klik waar het hoort.",
    "The palette of annotations beside the score": "Het palet met aantekeningen naast de partituur",
    "An annotation holds on to its note and moves with it. Drag it to another place. Right-click it to change its text, duplicate it or delete it.":
      "Een aantekening blijft bij haar noot en schuift mee. Sleep haar naar een andere plaats. Klik er met rechts op om de tekst te veranderen, haar te dupliceren of te verwijderen.",
    "“Auto-annotate” proposes section letters, phrases, dynamics, the climax, breaths and fingerings. “Clear automatic” removes these and keeps your own.":
      "‘Auto-aantekenen’ stelt letters voor de delen, frasen, dynamiek, het hoogtepunt, ademtekens en vingerzettingen voor. ‘Auto wissen’ haalt die weg en laat je eigen aantekeningen staan.",
    "Each bar is a note: its place is the time, its height the pitch. What you change here is written back into the ABC text.":
      "Elke balk is een noot: de plaats geeft het moment, de hoogte de toon. Wat je hier verandert, komt terug in de ABC-tekst.",
    "The piano roll": "De pianorol",
    "Click a note": "Klik op een noot",
    "Selects it; with Shift, adds it to the selection.":
      "Selecteert haar; met Shift komt ze bij de selectie.",
    "Drag a note": "Sleep een noot",
    "Moves it in time and pitch.": "Verplaatst haar in tijd en toonhoogte.",
    "Drag its right edge": "Sleep haar rechterrand",
    "Changes its length.": "Verandert haar lengte.",
    "Double-click an empty place": "Dubbelklik op een lege plek",
    "Adds a note.": "Voegt een noot toe.",
    "Right-click a note": "Klik met rechts op een noot",
    "Deletes it.": "Verwijdert haar.",
    "Shift and drag": "Shift en slepen",
    "Selects everything in a rectangle.": "Selecteert alles binnen een rechthoek.",
    "Ctrl and wheel": "Ctrl en muiswiel",
    "Zooms.": "Zoomt in en uit.",
    "Each column is a voice, each row a step in time. Choose the step from a quarter to a thirty-second.":
      "Elke kolom is een stem, elke rij een stap in de tijd. Kies een stap van een kwart tot een tweeëndertigste.",
    "The tracker": "De tracker",
    "Set “Keyboard input” to “Write notes” to enter music with the computer keyboard. The layout follows QWERTY, AZERTY or QWERTZ; octave, velocity and advance stand beside it.":
      "Zet ‘Toetsenbordinvoer’ op ‘Noten schrijven’ om muziek in te voeren met het toetsenbord van de computer. De indeling volgt QWERTY, AZERTY of QWERTZ; octaaf, aanslag en stap staan ernaast.",
    "Selected notes can be cut, copied, pasted into another voice, and transposed by semitones or octaves. Click a velocity, or turn the wheel over it, to make a note louder or softer.":
      "Geselecteerde noten kun je knippen, kopiëren, in een andere stem plakken en in halve tonen of octaven transponeren. Klik op een aanslag, of draai er het muiswiel, om een noot harder of zachter te maken.",
    "The large key plays from the beginning, the one beside it from the cursor. The display shows the time, the measure and the tempo, which its two buttons change.":
      "De grote toets speelt vanaf het begin, die ernaast vanaf de cursor. Het display toont de tijd, de maat en het tempo, dat je met de twee knoppen verandert.",
    "“Voices” opens the mixer: volume, mute and solo for each voice.":
      "‘Stemmen’ opent de mixer: volume, dempen en solo voor elke stem.",
    "An imported MIDI file can be heard as it was, or as the ABC text has it: choose MIDI or ABC as the source.":
      "Een geïmporteerd MIDI-bestand klinkt zoals het was, of zoals het in de ABC-tekst staat: kies MIDI of ABC als bron.",
    "The metronome clicks along, or alone when nothing plays.":
      "De metronoom tikt mee, of alleen als er niets speelt.",
    "The lock beside a pane’s voice keeps the music in view while it plays.":
      "Het slotje naast de stem van een paneel houdt de muziek in beeld terwijl ze speelt.",
    "The mixer": "De mixer",
    "Repeat a passage": "Een passage herhalen",
    "Set A where the passage begins and B where it ends; B itself is not played. Alt and click sets A in any view, Alt, Shift and click sets B. The loop can be exported alone.":
      "Zet A waar de passage begint en B waar ze eindigt; B zelf wordt niet gespeeld. Alt en klik zet A in elke weergave, Alt, Shift en klik zet B. De lus kan apart worden geëxporteerd.",
    "The “Import” menu opens ABC, MIDI and MusicXML files. A dialog shows the voices that were found before anything is replaced. The original file stays with the project and can be exported unchanged.":
      "Het menu ‘Importeren’ opent ABC-, MIDI- en MusicXML-bestanden. Een venster toont welke stemmen zijn gevonden, voordat er iets wordt vervangen. Het oorspronkelijke bestand blijft bij het project en kan ongewijzigd worden geëxporteerd.",
    "“Import audio” turns a recording into a draft: the editor listens for a melody and writes it as ABC. Check the draft, then apply it or leave it. One clear instrument gives the best result.":
      "‘Audio importeren’ maakt van een opname een schets: de editor zoekt een melodie en schrijft die als ABC. Controleer de schets en neem haar over of laat haar liggen. Eén duidelijk instrument geeft het beste resultaat.",
    "Voices without any music can be removed after an import. The editor checks first that nothing is lost.":
      "Stemmen zonder muziek kunnen na het importeren weg. De editor controleert eerst of er niets verloren gaat.",
    "The built-in sound bank has the 128 General MIDI instruments and drums. It needs no connection.":
      "De ingebouwde klankbank heeft de 128 instrumenten van General MIDI en het slagwerk. Ze heeft geen verbinding nodig.",
    "“Sound settings”, behind the logo, sets level, reverb and chorus. It also loads a SoundFont 2 bank of your own, which plays until you close the editor.":
      "‘Geluidsinstellingen’, achter het logo, regelt volume, galm en chorus. Je laadt er ook een eigen SoundFont 2-klankbank, die speelt tot je de editor sluit.",
    "Every export shows its progress and what could not be carried over. Read the report, then save the file when the countdown has ended.":
      "Elke export toont de voortgang en wat niet kon worden overgenomen. Lees het verslag en sla het bestand op als het aftellen voorbij is.",
    "Everything: text, annotations, sound settings and the imported file.":
      "Alles: tekst, aantekeningen, geluidsinstellingen en het geïmporteerde bestand.",
    "The text as it stands, for any other ABC program.":
      "De tekst zoals hij is, voor elk ander ABC-programma.",
    "Pages to print.": "Pagina’s om af te drukken.",
    "A drawing that stays sharp at every size.": "Een tekening die op elke grootte scherp blijft.",
    "The notes, for a sequencer or another notation program.":
      "De noten, voor een sequencer of een ander notatieprogramma.",
    "What you hear, with the sound bank and its effects.": "Wat je hoort, met de klankbank en haar effecten.",
    "One file in which a student can practise the piece.":
      "Eén bestand waarin een leerling het stuk kan oefenen.",
    "MOD and XM files hold the notes together with the samples that play them. MOD has four channels, XM up to thirty-two.":
      "MOD- en XM-bestanden bevatten de noten samen met de samples die ze spelen. MOD heeft vier kanalen, XM tot tweeëndertig.",
    "The choices for an XM module": "De keuzes voor een XM-module",
    "The automatic mode keeps editable patterns where it can, and renders the rest as sound. When a module has fewer channels than the music has notes, mixed samples, fast arpeggios and free channels keep more of it. The report names what is lost; you accept it before the file is written.":
      "De automatische modus behoudt waar het kan bewerkbare patronen en zet de rest om in geluid. Heeft een module minder kanalen dan de muziek noten heeft, dan bewaren gemengde samples, snelle arpeggio’s en vrije kanalen er meer van. Het verslag noemt wat verloren gaat; jij stemt ermee in voordat het bestand wordt geschreven.",
    "“Save” keeps the project in the library of this browser or application. Search it by title, and open, rename, duplicate or delete projects there.":
      "‘Opslaan’ bewaart het project in de bibliotheek van deze browser of toepassing. Daar zoek je projecten op titel en kun je ze openen, hernoemen, dupliceren of verwijderen.",
    "The library": "De bibliotheek",
    "Undo and redo go back and forth by up to five steps, whichever view the change was made in. If the editor closes unexpectedly, it offers the last state at the next start.":
      "Ongedaan maken en opnieuw gaan tot vijf stappen terug en vooruit, in welke weergave je de wijziging ook deed. Sluit de editor onverwacht, dan biedt hij bij de volgende start de laatste stand aan.",
    "The library belongs to one computer. Export a project now and then, and keep that file somewhere safe.":
      "De bibliotheek hoort bij één computer. Exporteer af en toe een project en bewaar dat bestand op een veilige plek.",
    "Save the project": "Het project opslaan",
    "Close a dialog": "Een venster sluiten",
    "Cut, copy and paste notes in the tracker": "Noten in de tracker knippen, kopiëren en plakken",
    "Transpose the tracker’s selection by a semitone":
      "De selectie van de tracker een halve toon transponeren",
    "Transpose it by an octave": "Haar een octaaf transponeren",
    "Select all notes of the tracker": "Alle noten van de tracker selecteren",
    "Duplicate the selected notes": "De geselecteerde noten dupliceren",
    "Type a part of its name, as it stands in the editor.":
      "Typ een deel van de naam, zoals die in de editor staat.",
    "Programs that speak the Model Context Protocol can read the open music, change it in steps that you can undo, play it, and import and export files. They reach only this computer, and only after you have connected them.":
      "Programma’s die het Model Context Protocol spreken, kunnen de geopende muziek lezen, haar veranderen in stappen die je ongedaan kunt maken, haar afspelen, en bestanden importeren en exporteren. Ze bereiken alleen deze computer, en pas nadat je ze hebt verbonden.",
    "Read the MCP guide": "De MCP-gids lezen",
    "Look it up in the technical reference": "Opzoeken in de technische referentie",
    "The music signs are under the SIL Open Font License 1.1. The licence of the sound bank stands in the editor’s help, with those of the libraries that the editor carries.":
      "De muziektekens vallen onder de SIL Open Font License 1.1. De licentie van de klankbank staat in de hulp van de editor, bij die van de bibliotheken die de editor bevat.",
    "Close ×": "Sluiten ×",
    Chapters: "Hoofdstukken",
    "Enlarged application screenshot": "Vergrote schermafbeelding van de toepassing",
    "Try velocity, annotation, loop, export…": "Probeer aanslag, aantekenen, lus, exporteren…",
    "Velmora desktop guide": "Velmora-desktopgids",
    "Back to the user guide": "Terug naar de gebruikersgids",
    "Desktop guide": "Desktopgids",
    "What the Windows edition adds to the editor.": "Wat de Windows-uitgave aan de editor toevoegt.",
    "Velmora instrument guide": "Velmora-instrumentengids",
    Piano: "Piano",
    "Guitar and bass": "Gitaar en basgitaar",
    "Recorder and whistles": "Blokfluit en tinwhistles",
    Tuner: "Stemapparaat",
    "MIDI instruments": "MIDI-instrumenten",
    "Transposition and tunings": "Transpositie en stemmingen",
    "Instrument guide": "Instrumentengids",
    "A lesson shows where each note lies on your instrument, and listens while you practise.":
      "Een les laat zien waar elke noot op je instrument ligt, en luistert terwijl je oefent.",
    "The keyboard strip lights up the notes of the chosen voices. In an exercise it shows the next keys to play.":
      "Het klavier laat de noten van de gekozen stemmen oplichten. In een oefening toont het de volgende toetsen die je moet spelen.",
    "The diagram suggests a string and a fret for each note. Guitars have six to nine strings or twelve, basses four to seven.":
      "Het schema stelt voor elke noot een snaar en een fret voor. Gitaren hebben zes tot negen snaren of twaalf, basgitaren vier tot zeven.",
    "Filled holes are closed. A note that the instrument cannot play is named, never guessed.":
      "Gevulde gaten zijn dicht. Een noot die het instrument niet kan spelen, wordt gemeld, nooit geraden.",
    "Play one string and let it ring. The tuner shows how far it is off, and whether to raise or lower it. It needs the microphone, which it releases when you close it.":
      "Speel één snaar en laat hem klinken. Het stemapparaat toont hoe ver hij ernaast zit en of hij hoger of lager moet. Het heeft de microfoon nodig en geeft die vrij als je het sluit.",
    "Connect the instrument, press “Connect MIDI” in the lesson, and choose its port. A right chord takes you on; a wrong note leaves you where you are.":
      "Sluit het instrument aan, druk in de les op ‘MIDI verbinden’ en kies de poort. Met een goed akkoord ga je verder; bij een foute noot blijf je waar je bent.",
    "Display transposition moves the diagrams only, for transposing instruments or a capo. A custom tuning lists the MIDI pitches of the open strings from low to high.":
      "De transpositie van de weergave verschuift alleen de schema’s, voor transponerende instrumenten of een capo. Een eigen stemming is een lijst van de MIDI-toonhoogten van de open snaren, van laag naar hoog.",
    "Velmora MCP guide": "MCP-gids voor Velmora",
    "Lesson chapter language": "Taal van het hoofdstuk over lessen",
    "Connect a program": "Een programma verbinden",
    "The first five calls": "De eerste vijf aanroepen",
    "Read and edit": "Lezen en bewerken",
    "Questions and confirmations": "Vragen en bevestigingen",
    Files: "Bestanden",
    "HTML Lesson": "HTML-les",
    YuE2: "YuE2",
    "Technical reference": "Technische referentie",
    "Let a program read, change, play and export the music that is open in your editor.":
      "Laat een programma de muziek die in je editor openstaat lezen, veranderen, afspelen en exporteren.",
    "In your client, add a server that runs this command over standard input and output.":
      "Voeg in je client een server toe die deze opdracht uitvoert via standaardinvoer en -uitvoer.",
    "The desktop edition writes this entry for you.": "De desktopuitgave schrijft deze vermelding voor je.",
    "Opens the editor in the browser.": "Opent de editor in de browser.",
    "Names the open editors and lessons, with the revision of each document.":
      "Noemt de geopende editors en lessen, met de revisie van elk document.",
    "Tells which operations there are and what they take.":
      "Zegt welke bewerkingen er zijn en wat ze verwachten.",
    "Reads the text, the notes, the mix, the score and more.":
      "Leest de tekst, de noten, de mix, de partituur en meer.",
    "Changes the music.": "Verandert de muziek.",
    "This call raises the chosen notes by an octave. If somebody has changed the document meanwhile, it is refused: read again, then repeat it with the new revision.":
      "Deze aanroep verhoogt de gekozen noten met een octaaf. Heeft iemand het document intussen veranderd, dan wordt hij geweigerd: lees opnieuw en herhaal hem met de nieuwe revisie.",
    "Starts an export.": "Start een export.",
    "Tells how far it is, and collects the file.": "Zegt hoe ver die is, en haalt het bestand op.",
    "Hands files over in both directions.": "Geeft bestanden door in beide richtingen.",
    "Opens a file that was handed over.": "Opent een doorgegeven bestand.",
    "Open only lessons you trust: an opened HTML file runs at the editor’s address and can read the library.":
      "Open alleen lessen die je vertrouwt: een geopend HTML-bestand draait op het adres van de editor en kan de bibliotheek lezen.",
    "Velmora technical reference": "Technische referentie van Velmora",
    "Lesson parameters": "Parameters van de les",
    Operations: "Bewerkingen",
    "File formats": "Bestandsformaten",
    "Names and values, for links, launchers and programs.":
      "Namen en waarden, voor links, startprogramma’s en andere programma’s.",
    "They stand behind the editor’s address, joined by “&”, or in its startup console.":
      "Ze staan achter het adres van de editor, verbonden met ‘&’, of in de startconsole.",
    Option: "Optie",
    Values: "Waarden",
    "What it does": "Wat ze doet",
    "Play ABC ornaments.": "ABC-versieringen spelen.",
    "They stand behind the address of an exported lesson.":
      "Ze staan achter het adres van een geëxporteerde les.",
    Parameter: "Parameter",
    "At first": "Standaard",
    "Programs call these in the open editor. The capabilities that it reports describe their parameters.":
      "Programma’s roepen deze aan in de geopende editor. De mogelijkheden die hij meldt, beschrijven hun parameters.",
    "What the editor reads and writes.": "Wat de editor leest en schrijft.",
    Format: "Formaat",
    Audio: "Audio",
  },
};
