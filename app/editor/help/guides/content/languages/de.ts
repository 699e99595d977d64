/*
 * Supplies the German wording for the guide pages as one constant object with no logic of its own.
 * Three headline strings and a small group of lesson labels are reached by fixed property names,
 * while the large table under texts is reached by the English wording itself. A reader of that
 * table passes the English sentence as the property name and gets the German one back, so
 * de.texts["Deletes it."] yields "Löscht sie." The import is type-only and vanishes at run time,
 * which leaves the module with no dependency to load.
 */
import type { CompleteTranslation } from "../types";

/**
 * The annotation makes the compiler check this literal against CompleteTranslation, so its shape
 * must change together with that type. Keys under texts must match the English character for
 * character, including curly quotes, the ’ apostrophe and the … sign; a straight quote would
 * create a different property. Counts such as “seventeen” stand in both key and value, so a new
 * count means editing both. Values address the reader as "du" and put control names in „…“, which
 * readers will look for in the editor. Some depend on context: "Löscht sie." says "sie" because
 * "Note" is feminine, so reuse for another noun could break the grammar.
 */
export const de: CompleteTranslation = {
  hero: ["Von der ersten Note", "bis zum fertigen Stück.", "Windows 64 Bit · Installationsprogramm ↓"],
  lesson: {
    language: "Sprache des Kapitels über Lektionen",
    title: "HTML-Lektion: mit den Noten lernen",
    startup: "Mit den passenden Optionen öffnen",
    captions: {
      focus: "Noten · je zwei Zeilen",
      recorder: "Barockblockflöte · C · Klavier",
      tab: "Tabulatur · Gitarre",
      drums: "Schlagzeug",
      console: "Startkonsole",
      status: "Stand der Wiedergabe",
    },
  },
  texts: {
    Language: "Sprache",
    "Current palette:": "Aktuelle Palette:",
    controls: "Bedienelemente",
    matching: "für",
    "Try a shorter term.": "Versuche ein kürzeres Wort.",
    "Velmora user guide": "Velmora-Benutzerhandbuch",
    Velmora: "Velmora",
    "Open the editor": "Editor öffnen",
    Appearance: "Aussehen",
    Workspace: "Arbeitsfläche",
    "Writing ABC": "ABC schreiben",
    Annotations: "Eintragungen",
    "Importing files and recordings": "Dateien und Aufnahmen importieren",
    Exporting: "Exportieren",
    "Tracker modules": "Tracker-Module",
    "Library and recovery": "Bibliothek und Wiederherstellung",
    "Find a control": "Ein Bedienelement finden",
    "Remote control": "Fernsteuerung",
    "Desktop edition": "Desktop-Ausgabe",
    "Velmora turns ABC text into a score, plays it, and lets you edit it wherever you like to work. Everything runs on your own computer.":
      "Velmora macht aus ABC-Text Noten, spielt sie und lässt dich sie dort bearbeiten, wo du gern arbeitest. Alles läuft auf deinem eigenen Computer.",
    "The editor: ABC text on the left, the score on the right, the transport above":
      "Der Editor: links der ABC-Text, rechts die Noten, darüber die Wiedergabe",
    "Choose one of seventeen palettes. The buttons below show them on this page; in the editor they stand behind the logo, under “Interface style”.":
      "Wähle eine von siebzehn Paletten. Die Tasten hier unten zeigen sie auf dieser Seite; im Editor stehen sie hinter dem Logo, unter „Oberflächenstil“.",
    "The same menu sets the size of the interface. The language menu at the top right offers twenty languages and changes the whole editor at once.":
      "Dasselbe Menü stellt die Größe der Oberfläche ein. Das Sprachmenü oben rechts bietet zwanzig Sprachen und stellt den ganzen Editor auf einmal um.",
    "The editor in a dark palette": "Der Editor in einer dunklen Palette",
    "The classic layout has two panes: the ABC text, and beside it the score, the piano roll or the tracker. The studio layout shows all four at once. Choose the layout in the menu behind the logo.":
      "Die klassische Anordnung hat zwei Bereiche: den ABC-Text und daneben Noten, Pianorolle oder Tracker. Die Studio-Anordnung zeigt alle vier zugleich. Wähle die Anordnung im Menü hinter dem Logo.",
    "The studio layout: text, score, piano roll and tracker together":
      "Die Studio-Anordnung: Text, Noten, Pianorolle und Tracker zusammen",
    "Drag the boundary between two panes to change their sizes.":
      "Ziehe die Grenze zwischen zwei Bereichen, um ihre Größe zu ändern.",
    "The window button of a pane opens it in a window of its own, on a second screen if you have one.":
      "Die Fenstertaste eines Bereichs öffnet ihn in einem eigenen Fenster, auch auf einem zweiten Bildschirm.",
    "The menu behind the logo also has full screen, compact windows and the default layout.":
      "Im Menü hinter dem Logo stehen auch Vollbild, kompakte Fenster und die Standardanordnung.",
    "When the editor is slow": "Wenn der Editor langsam ist",
    "Economy mode saves work while music plays. To find out what takes the time, record a performance profile: work as usual for a while, stop the recording, and read its advice.":
      "Der Sparmodus spart Arbeit, während Musik spielt. Um herauszufinden, was Zeit kostet, nimm ein Leistungsprofil auf: Arbeite eine Weile wie gewohnt, beende die Aufnahme und lies ihren Rat.",
    "Type or paste ABC into the text pane. The score follows as you write, and a click on a note finds its place in the text.":
      "Tippe ABC in den Textbereich oder füge es ein. Die Noten folgen beim Schreiben, und ein Klick auf eine Note findet ihre Stelle im Text.",
    "“Templates” starts a tune for a scale, a song, a reel, a duo or a trio.":
      "„Vorlagen“ beginnt ein Stück: Tonleiter, Lied, Reel, Duo oder Trio.",
    "“Palette” writes notes, accidentals, lengths and bar lines for you.":
      "„Palette“ schreibt Noten, Vorzeichen, Längen und Taktstriche für dich.",
    "“Lyrics” keeps the verses line by line below the melody.":
      "„Liedtext“ hält die Strophen Zeile für Zeile unter der Melodie.",
    "“Transpose” moves the whole tune by semitones.":
      "„Transponieren“ verschiebt das ganze Stück um Halbtöne.",
    "“Harmonize” proposes chord symbols above the melody.":
      "„Akkorde“ schlägt Akkordsymbole über der Melodie vor.",
    "“Validate” checks the text without rewriting it.":
      "„Prüfen“ sieht den Text durch, ohne ihn umzuschreiben.",
    "A file may hold many tunes. The list above the text chooses the one that you see and hear.":
      "Eine Datei kann viele Stücke enthalten. Die Liste über dem Text wählt das, was du siehst und hörst.",
    "In the score": "In den Noten",
    "Select a note, then raise or lower it with the sharp and flat buttons or with Alt and the arrow keys. “Options” sets the size of the score, the swing and the chord grid.":
      "Wähle eine Note und setze sie mit den Tasten Kreuz und Be oder mit Alt und den Pfeiltasten höher oder tiefer. „Optionen“ stellt Notengröße, Swing und Akkordtabelle ein.",
    "Set “Notation” to tablature and choose a guitar or a bass. The editor suggests a string and a fret for each note, also in a tuning of your own.":
      "Stelle „Notation“ auf Tabulatur und wähle eine Gitarre oder einen Bass. Der Editor schlägt für jede Note Saite und Bund vor, auch in einer eigenen Stimmung.",
    "Tablature of the followed voice": "Tabulatur der verfolgten Stimme",
    "“Annotate” opens a palette of fingerings, dynamics, articulations, breaths, ornaments, tempo marks, arrows and free texts. Choose a sign, then click where it belongs.":
      "„Eintragen“ öffnet eine Palette mit Fingersätzen, Dynamik, Artikulation, Atemzeichen, Verzierungen, Tempoangaben, Pfeilen und freien Texten. Wähle ein Zeichen und klicke dorthin, wo es stehen soll.",
    "The palette of annotations beside the score": "Die Palette der Eintragungen neben den Noten",
    "An annotation holds on to its note and moves with it. Drag it to another place. Right-click it to change its text, duplicate it or delete it.":
      "Eine Eintragung hält sich an ihrer Note fest und wandert mit ihr. Ziehe sie an eine andere Stelle. Mit einem Rechtsklick änderst du ihren Text, verdoppelst oder löschst du sie.",
    "“Auto-annotate” proposes section letters, phrases, dynamics, the climax, breaths and fingerings. “Clear automatic” removes these and keeps your own.":
      "„Auto-Eintragungen“ schlägt Abschnittsbuchstaben, Phrasen, Dynamik, Höhepunkt, Atemzeichen und Fingersätze vor. „Auto löschen“ entfernt diese und behält deine eigenen.",
    "Each bar is a note: its place is the time, its height the pitch. What you change here is written back into the ABC text.":
      "Jeder Balken ist eine Note: Seine Stelle ist die Zeit, seine Höhe der Ton. Was du hier änderst, wird in den ABC-Text zurückgeschrieben.",
    "The piano roll": "Die Pianorolle",
    "Click a note": "Eine Note anklicken",
    "Selects it; with Shift, adds it to the selection.":
      "Wählt sie aus; mit der Umschalttaste kommt sie zur Auswahl hinzu.",
    "Drag a note": "Eine Note ziehen",
    "Moves it in time and pitch.": "Verschiebt sie in Zeit und Tonhöhe.",
    "Drag its right edge": "Ihren rechten Rand ziehen",
    "Changes its length.": "Ändert ihre Länge.",
    "Double-click an empty place": "Eine leere Stelle doppelklicken",
    "Adds a note.": "Fügt eine Note hinzu.",
    "Right-click a note": "Eine Note rechtsklicken",
    "Deletes it.": "Löscht sie.",
    "Shift and drag": "Umschalttaste und ziehen",
    "Selects everything in a rectangle.": "Wählt alles in einem Rechteck aus.",
    "Ctrl and wheel": "Strg und Mausrad",
    "Zooms.": "Ändert die Vergrößerung.",
    "Each column is a voice, each row a step in time. Choose the step from a quarter to a thirty-second.":
      "Jede Spalte ist eine Stimme, jede Zeile ein Schritt in der Zeit. Wähle den Schritt vom Viertel bis zum Zweiunddreißigstel.",
    "The tracker": "Der Tracker",
    "Set “Keyboard input” to “Write notes” to enter music with the computer keyboard. The layout follows QWERTY, AZERTY or QWERTZ; octave, velocity and advance stand beside it.":
      "Stelle „Tastatureingabe“ auf „Noten schreiben“, um Musik mit der Computertastatur einzugeben. Die Belegung folgt QWERTY, AZERTY oder QWERTZ; Oktave, Anschlag und Schritt stehen daneben.",
    "Selected notes can be cut, copied, pasted into another voice, and transposed by semitones or octaves. Click a velocity, or turn the wheel over it, to make a note louder or softer.":
      "Ausgewählte Noten lassen sich ausschneiden, kopieren, in eine andere Stimme einfügen und um Halbtöne oder Oktaven transponieren. Klicke einen Anschlag an oder drehe darüber das Mausrad, damit eine Note lauter oder leiser wird.",
    "The large key plays from the beginning, the one beside it from the cursor. The display shows the time, the measure and the tempo, which its two buttons change.":
      "Die große Taste spielt vom Anfang, die daneben ab dem Cursor. Die Anzeige nennt Zeit, Takt und Tempo, das ihre beiden Tasten ändern.",
    "“Voices” opens the mixer: volume, mute and solo for each voice.":
      "„Stimmen“ öffnet den Mischer: Lautstärke, Stumm und Solo für jede Stimme.",
    "An imported MIDI file can be heard as it was, or as the ABC text has it: choose MIDI or ABC as the source.":
      "Eine importierte MIDI-Datei klingt so, wie sie war, oder so, wie der ABC-Text sie schreibt: Wähle MIDI oder ABC als Quelle.",
    "The metronome clicks along, or alone when nothing plays.":
      "Das Metronom schlägt mit, oder allein, wenn nichts spielt.",
    "The lock beside a pane’s voice keeps the music in view while it plays.":
      "Das Schloss neben der Stimme eines Bereichs hält die Musik beim Spielen im Blick.",
    "The mixer": "Der Mischer",
    "Repeat a passage": "Eine Stelle wiederholen",
    "Set A where the passage begins and B where it ends; B itself is not played. Alt and click sets A in any view, Alt, Shift and click sets B. The loop can be exported alone.":
      "Setze A, wo die Stelle beginnt, und B, wo sie endet; B selbst wird nicht gespielt. Alt und Klick setzt in jeder Ansicht A, Alt, Umschalttaste und Klick setzt B. Die Schleife lässt sich allein exportieren.",
    "The “Import” menu opens ABC, MIDI and MusicXML files. A dialog shows the voices that were found before anything is replaced. The original file stays with the project and can be exported unchanged.":
      "Das Menü „Importieren“ öffnet ABC-, MIDI- und MusicXML-Dateien. Ein Fenster zeigt die gefundenen Stimmen, bevor etwas ersetzt wird. Die ursprüngliche Datei bleibt beim Projekt und kann unverändert exportiert werden.",
    "“Import audio” turns a recording into a draft: the editor listens for a melody and writes it as ABC. Check the draft, then apply it or leave it. One clear instrument gives the best result.":
      "„Aufnahme importieren“ macht aus einer Aufnahme einen Entwurf: Der Editor sucht eine Melodie und schreibt sie als ABC. Prüfe den Entwurf und übernimm ihn oder lass ihn. Ein einzelnes, klares Instrument gelingt am besten.",
    "Voices without any music can be removed after an import. The editor checks first that nothing is lost.":
      "Stimmen ohne Musik können nach einem Import entfernt werden. Der Editor prüft vorher, dass nichts verloren geht.",
    "The built-in sound bank has the 128 General MIDI instruments and drums. It needs no connection.":
      "Die eingebaute Klangbank hat die 128 Instrumente von General MIDI und Schlagzeug. Sie braucht keine Verbindung.",
    "“Sound settings”, behind the logo, sets level, reverb and chorus. It also loads a SoundFont 2 bank of your own, which plays until you close the editor.":
      "„Klangeinstellungen“, hinter dem Logo, regelt Pegel, Hall und Chorus. Dort lädst du auch eine eigene SoundFont-2-Bank, die spielt, bis du den Editor schließt.",
    "Every export shows its progress and what could not be carried over. Read the report, then save the file when the countdown has ended.":
      "Jeder Export zeigt seinen Fortschritt und was er nicht übernehmen konnte. Lies den Bericht und speichere die Datei, wenn die Zeit abgelaufen ist.",
    "Everything: text, annotations, sound settings and the imported file.":
      "Alles: Text, Eintragungen, Klangeinstellungen und die importierte Datei.",
    "The text as it stands, for any other ABC program.":
      "Der Text, wie er dasteht, für jedes andere ABC-Programm.",
    "Pages to print.": "Seiten zum Drucken.",
    "A drawing that stays sharp at every size.": "Eine Zeichnung, die in jeder Größe scharf bleibt.",
    "The notes, for a sequencer or another notation program.":
      "Die Noten, für einen Sequencer oder ein anderes Notenprogramm.",
    "What you hear, with the sound bank and its effects.": "Was du hörst, mit Klangbank und Effekten.",
    "One file in which a student can practise the piece.":
      "Eine einzige Datei, mit der ein Schüler das Stück üben kann.",
    "MOD and XM files hold the notes together with the samples that play them. MOD has four channels, XM up to thirty-two.":
      "MOD- und XM-Dateien enthalten die Noten zusammen mit den Samples, die sie spielen. MOD hat vier Kanäle, XM bis zu zweiunddreißig.",
    "The choices for an XM module": "Die Auswahl für ein XM-Modul",
    "The automatic mode keeps editable patterns where it can, and renders the rest as sound. When a module has fewer channels than the music has notes, mixed samples, fast arpeggios and free channels keep more of it. The report names what is lost; you accept it before the file is written.":
      "Der automatische Modus behält bearbeitbare Patterns, wo es geht, und rechnet den Rest in Klang um. Hat ein Modul weniger Kanäle als die Musik Noten, so bewahren gemischte Samples, schnelle Arpeggien und freie Kanäle mehr davon. Der Bericht nennt, was verloren geht; du stimmst zu, bevor die Datei geschrieben wird.",
    "“Save” keeps the project in the library of this browser or application. Search it by title, and open, rename, duplicate or delete projects there.":
      "„Speichern“ legt das Projekt in der Bibliothek dieses Browsers oder Programms ab. Dort suchst du Projekte nach ihrem Titel, öffnest sie, benennst sie um, verdoppelst oder löschst sie.",
    "The library": "Die Bibliothek",
    "Undo and redo go back and forth by up to five steps, whichever view the change was made in. If the editor closes unexpectedly, it offers the last state at the next start.":
      "Rückgängig und Wiederholen gehen bis zu fünf Schritte zurück und vor, gleich in welcher Ansicht du etwas geändert hast. Schließt sich der Editor unerwartet, so bietet er beim nächsten Start den letzten Stand an.",
    "The library belongs to one computer. Export a project now and then, and keep that file somewhere safe.":
      "Die Bibliothek gehört zu einem Computer. Exportiere ab und zu ein Projekt und bewahre die Datei sicher auf.",
    "Save the project": "Das Projekt speichern",
    "Close a dialog": "Ein Fenster schließen",
    "Cut, copy and paste notes in the tracker": "Noten im Tracker ausschneiden, kopieren und einfügen",
    "Transpose the tracker’s selection by a semitone":
      "Die Auswahl im Tracker um einen Halbton transponieren",
    "Transpose it by an octave": "Sie um eine Oktave transponieren",
    "Select all notes of the tracker": "Alle Noten im Tracker auswählen",
    "Duplicate the selected notes": "Die ausgewählten Noten verdoppeln",
    "Type a part of its name, as it stands in the editor.":
      "Tippe einen Teil seines Namens, wie er im Editor steht.",
    "Programs that speak the Model Context Protocol can read the open music, change it in steps that you can undo, play it, and import and export files. They reach only this computer, and only after you have connected them.":
      "Programme, die das Model Context Protocol sprechen, können die offene Musik lesen, sie in Schritten ändern, die du zurücknehmen kannst, sie spielen und Dateien importieren und exportieren. Sie erreichen nur diesen Computer und erst, wenn du sie verbunden hast.",
    "Read the MCP guide": "Das MCP-Handbuch lesen",
    "Look it up in the technical reference": "In der technischen Referenz nachschlagen",
    "The music signs are under the SIL Open Font License 1.1. The licence of the sound bank stands in the editor’s help, with those of the libraries that the editor carries.":
      "Die Musikzeichen stehen unter der SIL Open Font License 1.1. Die Lizenz der Klangbank steht in der Hilfe des Editors, mit denen der Bibliotheken, die er mitbringt.",
    "Close ×": "Schließen ×",
    Chapters: "Kapitel",
    "Enlarged application screenshot": "Vergrößertes Bild der Anwendung",
    "Try velocity, annotation, loop, export…": "Versuche Anschlag, Eintragung, Schleife, Export …",
    "Velmora desktop guide": "Velmora-Handbuch zur Desktop-Ausgabe",
    "Back to the user guide": "Zurück zum Benutzerhandbuch",
    "Desktop guide": "Handbuch zur Desktop-Ausgabe",
    "What the Windows edition adds to the editor.": "Was die Windows-Ausgabe dem Editor hinzufügt.",
    "Velmora instrument guide": "Velmora-Instrumentenhandbuch",
    Piano: "Klavier",
    "Guitar and bass": "Gitarre und Bass",
    "Recorder and whistles": "Blockflöte, Blech- und Einhandflöten",
    Tuner: "Stimmgerät",
    "MIDI instruments": "MIDI-Instrumente",
    "Transposition and tunings": "Transposition und Stimmungen",
    "Instrument guide": "Instrumentenhandbuch",
    "A lesson shows where each note lies on your instrument, and listens while you practise.":
      "Eine Lektion zeigt, wo jede Note auf deinem Instrument liegt, und hört dir beim Üben zu.",
    "The keyboard strip lights up the notes of the chosen voices. In an exercise it shows the next keys to play.":
      "Die Klaviatur lässt die Noten der gewählten Stimmen aufleuchten. In einer Übung zeigt sie die nächsten Tasten.",
    "The diagram suggests a string and a fret for each note. Guitars have six to nine strings or twelve, basses four to seven.":
      "Das Schaubild schlägt für jede Note Saite und Bund vor. Gitarren haben sechs bis neun oder zwölf Saiten, Bässe vier bis sieben.",
    "Filled holes are closed. A note that the instrument cannot play is named, never guessed.":
      "Gefüllte Löcher sind geschlossen. Eine Note, die das Instrument nicht spielen kann, wird genannt, nie geraten.",
    "Play one string and let it ring. The tuner shows how far it is off, and whether to raise or lower it. It needs the microphone, which it releases when you close it.":
      "Spiele eine Saite und lass sie klingen. Das Stimmgerät zeigt, wie weit sie danebenliegt und ob sie höher oder tiefer muss. Es braucht das Mikrofon und gibt es frei, wenn du es schließt.",
    "Connect the instrument, press “Connect MIDI” in the lesson, and choose its port. A right chord takes you on; a wrong note leaves you where you are.":
      "Schließe das Instrument an, drücke in der Lektion „MIDI verbinden“ und wähle seinen Anschluss. Ein richtiger Akkord bringt dich weiter; bei einer falschen Note bleibst du, wo du bist.",
    "Display transposition moves the diagrams only, for transposing instruments or a capo. A custom tuning lists the MIDI pitches of the open strings from low to high.":
      "Die Transposition der Anzeige verschiebt nur die Schaubilder, für transponierende Instrumente oder einen Kapodaster. Eine eigene Stimmung nennt die MIDI-Töne der leeren Saiten von tief nach hoch.",
    "Velmora MCP guide": "Velmora-MCP-Handbuch",
    "Lesson chapter language": "Sprache des Kapitels über Lektionen",
    "Connect a program": "Ein Programm verbinden",
    "The first five calls": "Die ersten fünf Aufrufe",
    "Read and edit": "Lesen und bearbeiten",
    "Questions and confirmations": "Fragen und Bestätigungen",
    Files: "Dateien",
    "HTML Lesson": "HTML-Lektion",
    YuE2: "YuE2",
    "Technical reference": "Technische Referenz",
    "Let a program read, change, play and export the music that is open in your editor.":
      "Lass ein Programm die Musik lesen, ändern, spielen und exportieren, die in deinem Editor offen ist.",
    "In your client, add a server that runs this command over standard input and output.":
      "Trage in deinem Client einen Server ein, der diesen Befehl über Standardeingabe und Standardausgabe ausführt.",
    "The desktop edition writes this entry for you.": "Die Desktop-Ausgabe schreibt diesen Eintrag für dich.",
    "Opens the editor in the browser.": "Öffnet den Editor im Browser.",
    "Names the open editors and lessons, with the revision of each document.":
      "Nennt die offenen Editoren und Lektionen, mit dem Stand jedes Dokuments.",
    "Tells which operations there are and what they take.":
      "Sagt, welche Operationen es gibt und was sie brauchen.",
    "Reads the text, the notes, the mix, the score and more.":
      "Liest Text, Noten, Mischung, Notenbild und mehr.",
    "Changes the music.": "Ändert die Musik.",
    "This call raises the chosen notes by an octave. If somebody has changed the document meanwhile, it is refused: read again, then repeat it with the new revision.":
      "Dieser Aufruf setzt die gewählten Noten eine Oktave höher. Hat inzwischen jemand das Dokument geändert, so wird er abgelehnt: Lies neu und wiederhole ihn mit dem neuen Stand.",
    "Starts an export.": "Beginnt einen Export.",
    "Tells how far it is, and collects the file.": "Sagt, wie weit er ist, und holt die Datei ab.",
    "Hands files over in both directions.": "Übergibt Dateien in beide Richtungen.",
    "Opens a file that was handed over.": "Öffnet eine übergebene Datei.",
    "Open only lessons you trust: an opened HTML file runs at the editor’s address and can read the library.":
      "Öffne nur Lektionen, denen du vertraust: Eine geöffnete HTML-Datei läuft unter der Adresse des Editors und kann die Bibliothek lesen.",
    "Velmora technical reference": "Technische Referenz zu Velmora",
    "Lesson parameters": "Parameter der Lektionen",
    Operations: "Operationen",
    "File formats": "Dateiformate",
    "Names and values, for links, launchers and programs.":
      "Namen und Werte, für Links, Startprogramme und andere Programme.",
    "They stand behind the editor’s address, joined by “&”, or in its startup console.":
      "Sie stehen hinter der Adresse des Editors, mit „&“ verbunden, oder in seiner Startkonsole.",
    Option: "Option",
    Values: "Werte",
    "What it does": "Was sie bewirkt",
    "Play ABC ornaments.": "ABC-Verzierungen spielen.",
    "They stand behind the address of an exported lesson.":
      "Sie stehen hinter der Adresse einer exportierten Lektion.",
    Parameter: "Parameter",
    "At first": "Vorgabe",
    "Programs call these in the open editor. The capabilities that it reports describe their parameters.":
      "Programme rufen sie im offenen Editor auf. Die Fähigkeiten, die er meldet, beschreiben ihre Parameter.",
    "What the editor reads and writes.": "Was der Editor liest und schreibt.",
    Format: "Format",
    Audio: "Audio",
  },
};
