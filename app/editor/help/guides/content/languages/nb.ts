/*
 * Holds the Norwegian Bokmål wording of the Velmora guides as one constant object, with no
 * functions and no state that changes. Headline and lesson wording sit in named slots, while the
 * rest is a flat table whose keys are the English sentences themselves. A reader of that table
 * therefore reaches a Norwegian sentence only through the exact English one. The import is
 * type-only and disappears when compiled, so the shared type checks the object's shape at build
 * time and adds nothing at run time.
 */
import type { CompleteTranslation } from "../types";

/**
 * Each key in `texts` must equal its English sentence character for character, including curly
 * quotes, the “×” and the final full stop; changing one mark makes a different key. Unquoted keys
 * such as `Language` are the same strings as quoted ones. `hero` goes by position: two halves of a
 * headline, then the installer label. Pronouns agree with a neighbouring entry: “Transponer det en
 * oktav” says “det” because “utvalget” in the entry before is neuter. Names inside «» are controls
 * the reader has to find, so they help only while they match the editor's Norwegian labels.
 */
export const nb: CompleteTranslation = {
  hero: ["Fra den første noten", "til det ferdige stykket.", "Windows 64-biters · Installasjonsprogram ↓"],
  lesson: {
    language: "Språk i kapitlet om leksjoner",
    title: "HTML-leksjon: lær med notene",
    startup: "Åpne med de riktige valgene",
    captions: {
      focus: "Noter · to linjer om gangen",
      recorder: "Barokkblokkfløyte · C · Piano",
      tab: "Tabulatur · Gitar",
      drums: "Slagverk",
      console: "Oppstartskonsoll",
      status: "Avspillingens status",
    },
  },
  texts: {
    Language: "Språk",
    "Current palette:": "Gjeldende palett:",
    controls: "kontroller",
    matching: "for",
    "Try a shorter term.": "Prøv et kortere ord.",
    "Velmora user guide": "Brukerveiledning for Velmora",
    Velmora: "Velmora",
    "Open the editor": "Åpne editoren",
    Appearance: "Utseende",
    Workspace: "Arbeidsområde",
    "Writing ABC": "Skrive ABC",
    Annotations: "Merknader",
    "Importing files and recordings": "Importere filer og opptak",
    Exporting: "Eksport",
    "Tracker modules": "Trackermoduler",
    "Library and recovery": "Bibliotek og gjenoppretting",
    "Find a control": "Finn en kontroll",
    "Remote control": "Fjernstyring",
    "Desktop edition": "Skrivebordsutgave",
    "Velmora turns ABC text into a score, plays it, and lets you edit it wherever you like to work. Everything runs on your own computer.":
      "Velmora gjør ABC-tekst om til et partitur, spiller det og lar deg redigere det der du helst arbeider. Alt kjører på din egen datamaskin.",
    "The editor: ABC text on the left, the score on the right, the transport above":
      "Editoren: ABC-teksten til venstre, partituret til høyre, avspillingsknappene øverst",
    "Choose one of seventeen palettes. The buttons below show them on this page; in the editor they stand behind the logo, under “Interface style”.":
      "Velg en av sytten paletter. Knappene under viser dem på denne siden; i editoren finner du dem bak logoen, under «Grensesnittstil».",
    "The same menu sets the size of the interface. The language menu at the top right offers twenty languages and changes the whole editor at once.":
      "Den samme menyen bestemmer størrelsen på grensesnittet. Språkmenyen øverst til høyre har tjue språk og bytter hele editoren på én gang.",
    "The editor in a dark palette": "Editoren i en mørk palett",
    "The classic layout has two panes: the ABC text, and beside it the score, the piano roll or the tracker. The studio layout shows all four at once. Choose the layout in the menu behind the logo.":
      "Det klassiske oppsettet har to paneler: ABC-teksten og ved siden av den partituret, pianorullen eller trackeren. Studiooppsettet viser alle fire samtidig. Velg oppsett i menyen bak logoen.",
    "The studio layout: text, score, piano roll and tracker together":
      "Studiooppsettet: tekst, partitur, pianorull og tracker sammen",
    "Drag the boundary between two panes to change their sizes.":
      "Dra i grensen mellom to paneler for å endre størrelsen på dem.",
    "The window button of a pane opens it in a window of its own, on a second screen if you have one.":
      "Vindusknappen til et panel åpner det i et eget vindu, på en ekstra skjerm hvis du har en.",
    "The menu behind the logo also has full screen, compact windows and the default layout.":
      "I menyen bak logoen finner du også fullskjerm, kompakte vinduer og standardoppsettet.",
    "When the editor is slow": "Når editoren er treg",
    "Economy mode saves work while music plays. To find out what takes the time, record a performance profile: work as usual for a while, stop the recording, and read its advice.":
      "Sparemodusen sparer på arbeidet mens musikken spiller. Vil du vite hva som tar tid, kan du ta opp en ytelsesprofil: arbeid som vanlig en stund, stopp opptaket og les rådene.",
    "Type or paste ABC into the text pane. The score follows as you write, and a click on a note finds its place in the text.":
      "Skriv eller lim inn ABC i tekstpanelet. Partituret følger med mens du skriver, og et klikk på en note finner stedet dens i teksten.",
    "“Templates” starts a tune for a scale, a song, a reel, a duo or a trio.":
      "«Maler» begynner et stykke: en skala, en sang, en reel, en duo eller en trio.",
    "“Palette” writes notes, accidentals, lengths and bar lines for you.":
      "«Palett» skriver noter, fortegn, lengder og taktstreker for deg.",
    "“Lyrics” keeps the verses line by line below the melody.":
      "«Sangtekst» holder versene linje for linje under melodien.",
    "“Transpose” moves the whole tune by semitones.": "«Transponer» flytter hele stykket i halvtoner.",
    "“Harmonize” proposes chord symbols above the melody.": "«Harmoniser» foreslår besifring over melodien.",
    "“Validate” checks the text without rewriting it.": "«Kontroller» sjekker teksten uten å skrive den om.",
    "A file may hold many tunes. The list above the text chooses the one that you see and hear.":
      "En fil kan inneholde mange stykker. I listen over teksten velger du det du ser og hører.",
    "In the score": "I partituret",
    "Select a note, then raise or lower it with the sharp and flat buttons or with Alt and the arrow keys. “Options” sets the size of the score, the swing and the chord grid.":
      "Velg en note og hev eller senk den med knappene for kryss og b, eller med Alt og piltastene. «Alternativer» bestemmer notestørrelsen, swingen og akkordskjemaet.",
    "Set “Notation” to tablature and choose a guitar or a bass. The editor suggests a string and a fret for each note, also in a tuning of your own.":
      "Sett «Notasjon» til tabulatur og velg en gitar eller en bass. Editoren foreslår en streng og et bånd for hver note, også i din egen stemming.",
    "Tablature of the followed voice": "Tabulatur for stemmen som følges",
    "“Annotate” opens a palette of fingerings, dynamics, articulations, breaths, ornaments, tempo marks, arrows and free texts. Choose a sign, then click where it belongs.":
      "«Skriv merknader» åpner en palett med fingersetting, dynamikk, artikulasjon, pust, ornamenter, tempoangivelser, piler og fri tekst. Velg et tegn og klikk der det hører hjemme.",
    "The palette of annotations beside the score": "Paletten med merknader ved siden av partituret",
    "An annotation holds on to its note and moves with it. Drag it to another place. Right-click it to change its text, duplicate it or delete it.":
      "En merknad holder fast i noten sin og flytter seg med den. Dra den til et annet sted. Høyreklikk på den for å endre teksten, duplisere den eller slette den.",
    "“Auto-annotate” proposes section letters, phrases, dynamics, the climax, breaths and fingerings. “Clear automatic” removes these and keeps your own.":
      "«Automerknader» foreslår bokstaver for deler, fraser, dynamikk, høydepunktet, pust og fingersetting. «Fjern automatiske» tar dem bort og beholder dine egne.",
    "Each bar is a note: its place is the time, its height the pitch. What you change here is written back into the ABC text.":
      "Hver stolpe er en note: plasseringen er tiden, høyden er tonehøyden. Det du endrer her, skrives tilbake i ABC-teksten.",
    "The piano roll": "Pianorullen",
    "Click a note": "Klikk på en note",
    "Selects it; with Shift, adds it to the selection.": "Velger den; med Shift legges den til i utvalget.",
    "Drag a note": "Dra en note",
    "Moves it in time and pitch.": "Flytter den i tid og tonehøyde.",
    "Drag its right edge": "Dra i høyre kant",
    "Changes its length.": "Endrer lengden.",
    "Double-click an empty place": "Dobbeltklikk på et tomt sted",
    "Adds a note.": "Legger til en note.",
    "Right-click a note": "Høyreklikk på en note",
    "Deletes it.": "Sletter den.",
    "Shift and drag": "Shift og dra",
    "Selects everything in a rectangle.": "Velger alt i et rektangel.",
    "Ctrl and wheel": "Ctrl og musehjul",
    "Zooms.": "Zoomer.",
    "Each column is a voice, each row a step in time. Choose the step from a quarter to a thirty-second.":
      "Hver kolonne er en stemme, hver rad et steg i tiden. Velg steg fra en firedel til en trettitodel.",
    "The tracker": "Trackeren",
    "Set “Keyboard input” to “Write notes” to enter music with the computer keyboard. The layout follows QWERTY, AZERTY or QWERTZ; octave, velocity and advance stand beside it.":
      "Sett «Inntasting med tastatur» til «Skriv noter» for å skrive musikk med tastaturet på datamaskinen. Oppsettet følger QWERTY, AZERTY eller QWERTZ; oktav, anslag og steg står ved siden av.",
    "Selected notes can be cut, copied, pasted into another voice, and transposed by semitones or octaves. Click a velocity, or turn the wheel over it, to make a note louder or softer.":
      "Valgte noter kan klippes ut, kopieres, limes inn i en annen stemme og transponeres i halvtoner eller oktaver. Klikk på et anslag, eller drei musehjulet over det, for å gjøre en note sterkere eller svakere.",
    "The large key plays from the beginning, the one beside it from the cursor. The display shows the time, the measure and the tempo, which its two buttons change.":
      "Den store knappen spiller fra begynnelsen, den ved siden av fra markøren. Displayet viser tiden, takten og tempoet, som du endrer med de to knappene.",
    "“Voices” opens the mixer: volume, mute and solo for each voice.":
      "«Stemmer» åpner mikseren: volum, demping og solo for hver stemme.",
    "An imported MIDI file can be heard as it was, or as the ABC text has it: choose MIDI or ABC as the source.":
      "En importert MIDI-fil kan høres slik den var, eller slik ABC-teksten har den: velg MIDI eller ABC som kilde.",
    "The metronome clicks along, or alone when nothing plays.":
      "Metronomen slår med, eller alene når ingenting spiller.",
    "The lock beside a pane’s voice keeps the music in view while it plays.":
      "Låsen ved siden av stemmen i et panel holder musikken synlig mens den spiller.",
    "The mixer": "Mikseren",
    "Repeat a passage": "Gjenta en passasje",
    "Set A where the passage begins and B where it ends; B itself is not played. Alt and click sets A in any view, Alt, Shift and click sets B. The loop can be exported alone.":
      "Sett A der passasjen begynner, og B der den slutter; selve B spilles ikke. Alt og klikk setter A i alle visninger, Alt, Shift og klikk setter B. Sløyfen kan eksporteres alene.",
    "The “Import” menu opens ABC, MIDI and MusicXML files. A dialog shows the voices that were found before anything is replaced. The original file stays with the project and can be exported unchanged.":
      "Menyen «Importer» åpner ABC-, MIDI- og MusicXML-filer. En dialog viser stemmene som ble funnet, før noe blir erstattet. Den opprinnelige filen blir i prosjektet og kan eksporteres uendret.",
    "“Import audio” turns a recording into a draft: the editor listens for a melody and writes it as ABC. Check the draft, then apply it or leave it. One clear instrument gives the best result.":
      "«Importer lyd» gjør et opptak om til et utkast: editoren lytter etter en melodi og skriver den som ABC. Se over utkastet, og bruk det eller la det ligge. Ett tydelig instrument gir best resultat.",
    "Voices without any music can be removed after an import. The editor checks first that nothing is lost.":
      "Stemmer uten musikk kan fjernes etter en import. Editoren kontrollerer først at ingenting går tapt.",
    "The built-in sound bank has the 128 General MIDI instruments and drums. It needs no connection.":
      "Den innebygde lydbanken har de 128 General MIDI-instrumentene og trommer. Den trenger ingen tilkobling.",
    "“Sound settings”, behind the logo, sets level, reverb and chorus. It also loads a SoundFont 2 bank of your own, which plays until you close the editor.":
      "«Lydinnstillinger», bak logoen, bestemmer nivå, romklang og chorus. Der kan du også laste inn din egen SoundFont 2-lydbank, som spiller til du lukker editoren.",
    "Every export shows its progress and what could not be carried over. Read the report, then save the file when the countdown has ended.":
      "Hver eksport viser hvor langt den er kommet, og hva som ikke kunne bli med. Les rapporten og lagre filen når nedtellingen er over.",
    "Everything: text, annotations, sound settings and the imported file.":
      "Alt: tekst, merknader, lydinnstillinger og den importerte filen.",
    "The text as it stands, for any other ABC program.":
      "Teksten slik den står, for alle andre ABC-programmer.",
    "Pages to print.": "Sider til utskrift.",
    "A drawing that stays sharp at every size.": "En tegning som er skarp i alle størrelser.",
    "The notes, for a sequencer or another notation program.":
      "Notene, for en sequencer eller et annet noteprogram.",
    "What you hear, with the sound bank and its effects.": "Det du hører, med lydbanken og effektene dens.",
    "One file in which a student can practise the piece.": "Én fil der en elev kan øve på stykket.",
    "MOD and XM files hold the notes together with the samples that play them. MOD has four channels, XM up to thirty-two.":
      "MOD- og XM-filer inneholder notene sammen med samplingene som spiller dem. MOD har fire kanaler, XM opptil trettito.",
    "The choices for an XM module": "Valgene for en XM-modul",
    "The automatic mode keeps editable patterns where it can, and renders the rest as sound. When a module has fewer channels than the music has notes, mixed samples, fast arpeggios and free channels keep more of it. The report names what is lost; you accept it before the file is written.":
      "Den automatiske modusen beholder redigerbare mønstre der den kan, og gjør resten om til lyd. Når en modul har færre kanaler enn musikken har toner, tar blandede samplinger, raske arpeggioer og ledige kanaler vare på mer av den. Rapporten nevner det som går tapt; du godtar det før filen skrives.",
    "“Save” keeps the project in the library of this browser or application. Search it by title, and open, rename, duplicate or delete projects there.":
      "«Lagre» legger prosjektet i biblioteket i denne nettleseren eller dette programmet. Der kan du søke etter tittel og åpne, gi nytt navn til, duplisere eller slette prosjekter.",
    "The library": "Biblioteket",
    "Undo and redo go back and forth by up to five steps, whichever view the change was made in. If the editor closes unexpectedly, it offers the last state at the next start.":
      "Angre og gjør om går opptil fem steg tilbake og fram, uansett hvilken visning endringen ble gjort i. Hvis editoren lukkes uventet, tilbyr den den siste tilstanden ved neste start.",
    "The library belongs to one computer. Export a project now and then, and keep that file somewhere safe.":
      "Biblioteket hører til én datamaskin. Eksporter et prosjekt av og til, og ta vare på filen på et trygt sted.",
    "Save the project": "Lagre prosjektet",
    "Close a dialog": "Lukk en dialog",
    "Cut, copy and paste notes in the tracker": "Klipp ut, kopier og lim inn noter i trackeren",
    "Transpose the tracker’s selection by a semitone": "Transponer utvalget i trackeren en halvtone",
    "Transpose it by an octave": "Transponer det en oktav",
    "Select all notes of the tracker": "Velg alle notene i trackeren",
    "Duplicate the selected notes": "Dupliser de valgte notene",
    "Type a part of its name, as it stands in the editor.":
      "Skriv en del av navnet, slik det står i editoren.",
    "Programs that speak the Model Context Protocol can read the open music, change it in steps that you can undo, play it, and import and export files. They reach only this computer, and only after you have connected them.":
      "Programmer som snakker Model Context Protocol, kan lese den åpne musikken, endre den i steg som du kan angre, spille den, og importere og eksportere filer. De når bare denne datamaskinen, og først når du har koblet dem til.",
    "Read the MCP guide": "Les MCP-veiledningen",
    "Look it up in the technical reference": "Slå det opp i den tekniske referansen",
    "The music signs are under the SIL Open Font License 1.1. The licence of the sound bank stands in the editor’s help, with those of the libraries that the editor carries.":
      "Musikktegnene er under SIL Open Font License 1.1. Lisensen for lydbanken står i hjelpen i editoren, sammen med lisensene for bibliotekene som editoren inneholder.",
    "Close ×": "Lukk ×",
    Chapters: "Kapitler",
    "Enlarged application screenshot": "Forstørret skjermbilde av programmet",
    "Try velocity, annotation, loop, export…": "Prøv anslag, merknader, sløyfe, eksporter…",
    "Velmora desktop guide": "Veiledning for skrivebordsutgaven av Velmora",
    "Back to the user guide": "Tilbake til brukerveiledningen",
    "Desktop guide": "Skrivebordsveiledning",
    "What the Windows edition adds to the editor.": "Det Windows-utgaven tilfører editoren.",
    "Velmora instrument guide": "Instrumentveiledning for Velmora",
    Piano: "Piano",
    "Guitar and bass": "Gitar og bass",
    "Recorder and whistles": "Blokkfløyte og blikkfløyter",
    Tuner: "Stemmeapparat",
    "MIDI instruments": "MIDI-instrumenter",
    "Transposition and tunings": "Transponering og stemminger",
    "Instrument guide": "Instrumentveiledning",
    "A lesson shows where each note lies on your instrument, and listens while you practise.":
      "En leksjon viser hvor hver tone ligger på instrumentet ditt, og lytter mens du øver.",
    "The keyboard strip lights up the notes of the chosen voices. In an exercise it shows the next keys to play.":
      "Klaviaturet lyser opp tonene i de valgte stemmene. I en øvelse viser det de neste tangentene du skal spille.",
    "The diagram suggests a string and a fret for each note. Guitars have six to nine strings or twelve, basses four to seven.":
      "Tegningen foreslår en streng og et bånd for hver note. Gitarer har seks til ni strenger eller tolv, basser fire til sju.",
    "Filled holes are closed. A note that the instrument cannot play is named, never guessed.":
      "Fylte hull er lukket. En tone som instrumentet ikke kan spille, blir meldt, aldri gjettet.",
    "Play one string and let it ring. The tuner shows how far it is off, and whether to raise or lower it. It needs the microphone, which it releases when you close it.":
      "Slå an én streng og la den klinge. Stemmeapparatet viser hvor mye den bommer, og om den skal opp eller ned. Det trenger mikrofonen og slipper den når du lukker det.",
    "Connect the instrument, press “Connect MIDI” in the lesson, and choose its port. A right chord takes you on; a wrong note leaves you where you are.":
      "Koble til instrumentet, trykk på «Koble til MIDI» i leksjonen og velg porten. En riktig akkord tar deg videre; ved en feil tone blir du der du er.",
    "Display transposition moves the diagrams only, for transposing instruments or a capo. A custom tuning lists the MIDI pitches of the open strings from low to high.":
      "Transponering av visningen flytter bare tegningene, for transponerende instrumenter eller en capo. En egen stemming er en liste med MIDI-tonehøydene til de åpne strengene, fra dyp til høy.",
    "Velmora MCP guide": "MCP-veiledning for Velmora",
    "Lesson chapter language": "Språk i kapittelet om leksjoner",
    "Connect a program": "Koble til et program",
    "The first five calls": "De fem første kallene",
    "Read and edit": "Lese og redigere",
    "Questions and confirmations": "Spørsmål og bekreftelser",
    Files: "Filer",
    "HTML Lesson": "HTML-leksjon",
    YuE2: "YuE2",
    "Technical reference": "Teknisk referanse",
    "Let a program read, change, play and export the music that is open in your editor.":
      "La et program lese, endre, spille og eksportere musikken som er åpen i editoren din.",
    "In your client, add a server that runs this command over standard input and output.":
      "Legg til en server i klienten din som kjører denne kommandoen over standard inndata og utdata.",
    "The desktop edition writes this entry for you.": "Skrivebordsutgaven skriver denne oppføringen for deg.",
    "Opens the editor in the browser.": "Åpner editoren i nettleseren.",
    "Names the open editors and lessons, with the revision of each document.":
      "Nevner de åpne editorene og leksjonene, med revisjonen av hvert dokument.",
    "Tells which operations there are and what they take.":
      "Forteller hvilke operasjoner som finnes, og hva de tar imot.",
    "Reads the text, the notes, the mix, the score and more.":
      "Leser teksten, notene, miksen, partituret og mer.",
    "Changes the music.": "Endrer musikken.",
    "This call raises the chosen notes by an octave. If somebody has changed the document meanwhile, it is refused: read again, then repeat it with the new revision.":
      "Dette kallet hever de valgte notene en oktav. Har noen endret dokumentet i mellomtiden, blir det avvist: les på nytt og gjenta det med den nye revisjonen.",
    "Starts an export.": "Starter en eksport.",
    "Tells how far it is, and collects the file.": "Forteller hvor langt den er kommet, og henter filen.",
    "Hands files over in both directions.": "Overfører filer i begge retninger.",
    "Opens a file that was handed over.": "Åpner en fil som er overført.",
    "Open only lessons you trust: an opened HTML file runs at the editor’s address and can read the library.":
      "Åpne bare leksjoner du stoler på: en åpnet HTML-fil kjører på adressen til editoren og kan lese biblioteket.",
    "Velmora technical reference": "Teknisk referanse for Velmora",
    "Lesson parameters": "Leksjonsparametere",
    Operations: "Operasjoner",
    "File formats": "Filformater",
    "Names and values, for links, launchers and programs.":
      "Navn og verdier for lenker, startprogrammer og andre programmer.",
    "They stand behind the editor’s address, joined by “&”, or in its startup console.":
      "De står etter adressen til editoren, bundet sammen med «&», eller i oppstartskonsollen.",
    Option: "Valg",
    Values: "Verdier",
    "What it does": "Hva det gjør",
    "Play ABC ornaments.": "Spill ABC-ornamenter.",
    "They stand behind the address of an exported lesson.":
      "De står etter adressen til en eksportert leksjon.",
    Parameter: "Parameter",
    "At first": "Standard",
    "Programs call these in the open editor. The capabilities that it reports describe their parameters.":
      "Programmer kaller disse i den åpne editoren. Mulighetene den melder, beskriver parameterne.",
    "What the editor reads and writes.": "Hva editoren leser og skriver.",
    Format: "Format",
    Audio: "Lyd",
  },
};
