/*
 * Supplies the Italian wording of the Velmora guides as one constant object, with no functions and
 * no state. Its three branches differ in how a text is addressed: hero by position, lesson by
 * short fixed names, and texts by the complete English sentence that the Italian replaces. A
 * reader of texts therefore needs the English string itself as the key, and gets the Italian
 * string back. The type import is erased when compiled, so the module loads nothing at run time.
 * It serves only to let the compiler check the object's shape against CompleteTranslation.
 */
import type { CompleteTranslation } from "../types";

/**
 * Treat each texts key as an identifier: curly quotes, the ’ apostrophe, full stops and “×” count,
 * so rewording the English means changing the key here too, or a lookup by the new sentence finds
 * nothing. Names inside « », such as «Armonizza», send readers to a control and must match its
 * label. Some values lean on a neighbour: “La seleziona” and “La elimina” are feminine because
 * they follow “nota”. “comandi” and “per” are sentence fragments, hence lower case. The
 * lesson-language label occurs twice, in lesson.language and under “Lesson chapter language”;
 * change both together.
 */
export const it: CompleteTranslation = {
  hero: ["Dalla prima nota", "al brano finito.", "Windows 64 bit · Programma di installazione ↓"],
  lesson: {
    language: "Lingua del capitolo sulle lezioni",
    title: "Lezione HTML: imparare dallo spartito",
    startup: "Aprire con le opzioni giuste",
    captions: {
      focus: "Spartito · due righe alla volta",
      recorder: "Flauto dolce barocco · do · Pianoforte",
      tab: "Intavolatura · Chitarra",
      drums: "Percussioni",
      console: "Console di avvio",
      status: "Stato della riproduzione",
    },
  },
  texts: {
    Language: "Lingua",
    "Current palette:": "Tavolozza attuale:",
    controls: "comandi",
    matching: "per",
    "Try a shorter term.": "Prova con una parola più breve.",
    "Velmora user guide": "Guida utente di Velmora",
    Velmora: "Velmora",
    "Open the editor": "Apri l’editor",
    Appearance: "Aspetto",
    Workspace: "Area di lavoro",
    "Writing ABC": "Scrivere in ABC",
    Annotations: "Annotazioni",
    "Importing files and recordings": "Importare file e registrazioni",
    Exporting: "Esportare",
    "Tracker modules": "Moduli tracker",
    "Library and recovery": "Libreria e recupero",
    "Find a control": "Trovare un comando",
    "Remote control": "Controllo remoto",
    "Desktop edition": "Edizione desktop",
    "Velmora turns ABC text into a score, plays it, and lets you edit it wherever you like to work. Everything runs on your own computer.":
      "Velmora trasforma il testo ABC in uno spartito, lo suona e te lo lascia modificare dove preferisci lavorare. Tutto funziona sul tuo computer.",
    "The editor: ABC text on the left, the score on the right, the transport above":
      "L’editor: il testo ABC a sinistra, lo spartito a destra, i comandi di riproduzione in alto",
    "Choose one of seventeen palettes. The buttons below show them on this page; in the editor they stand behind the logo, under “Interface style”.":
      "Scegli una delle diciassette tavolozze. I pulsanti qui sotto le mostrano su questa pagina; nell’editor si trovano dietro il logo, sotto «Stile dell’interfaccia».",
    "The same menu sets the size of the interface. The language menu at the top right offers twenty languages and changes the whole editor at once.":
      "Lo stesso menu regola la dimensione dell’interfaccia. Il menu delle lingue, in alto a destra, ne offre venti e cambia subito tutto l’editor.",
    "The editor in a dark palette": "L’editor con una tavolozza scura",
    "The classic layout has two panes: the ABC text, and beside it the score, the piano roll or the tracker. The studio layout shows all four at once. Choose the layout in the menu behind the logo.":
      "La disposizione classica ha due riquadri: il testo ABC e, accanto, lo spartito, il piano roll o il tracker. La disposizione studio li mostra tutti e quattro insieme. Scegli la disposizione nel menu dietro il logo.",
    "The studio layout: text, score, piano roll and tracker together":
      "La disposizione studio: testo, spartito, piano roll e tracker insieme",
    "Drag the boundary between two panes to change their sizes.":
      "Trascina il confine tra due riquadri per cambiarne le dimensioni.",
    "The window button of a pane opens it in a window of its own, on a second screen if you have one.":
      "Il pulsante della finestra apre un riquadro in una finestra propria, anche su un secondo schermo, se ne hai uno.",
    "The menu behind the logo also has full screen, compact windows and the default layout.":
      "Il menu dietro il logo offre anche lo schermo intero, le finestre compatte e la disposizione predefinita.",
    "When the editor is slow": "Quando l’editor è lento",
    "Economy mode saves work while music plays. To find out what takes the time, record a performance profile: work as usual for a while, stop the recording, and read its advice.":
      "La modalità risparmio riduce il lavoro mentre la musica suona. Per scoprire che cosa richiede tempo, registra un profilo delle prestazioni: lavora come al solito per un po’, ferma la registrazione e leggi i consigli.",
    "Type or paste ABC into the text pane. The score follows as you write, and a click on a note finds its place in the text.":
      "Scrivi o incolla l’ABC nel riquadro del testo. Lo spartito segue mentre scrivi, e un clic su una nota trova il suo punto nel testo.",
    "“Templates” starts a tune for a scale, a song, a reel, a duo or a trio.":
      "«Modelli» inizia un brano: una scala, una canzone, un reel, un duo o un trio.",
    "“Palette” writes notes, accidentals, lengths and bar lines for you.":
      "«Tavolozza» scrive per te note, alterazioni, durate e stanghette.",
    "“Lyrics” keeps the verses line by line below the melody.":
      "«Parole» tiene le strofe riga per riga sotto la melodia.",
    "“Transpose” moves the whole tune by semitones.": "«Trasponi» sposta tutto il brano per semitoni.",
    "“Harmonize” proposes chord symbols above the melody.":
      "«Armonizza» propone gli accordi sopra la melodia.",
    "“Validate” checks the text without rewriting it.": "«Verifica» controlla il testo senza riscriverlo.",
    "A file may hold many tunes. The list above the text chooses the one that you see and hear.":
      "Un file può contenere molti brani. L’elenco sopra il testo sceglie quello che vedi e ascolti.",
    "In the score": "Nello spartito",
    "Select a note, then raise or lower it with the sharp and flat buttons or with Alt and the arrow keys. “Options” sets the size of the score, the swing and the chord grid.":
      "Scegli una nota, poi alzala o abbassala con i pulsanti diesis e bemolle oppure con Alt e le frecce. «Opzioni» regola la dimensione dello spartito, lo swing e la griglia degli accordi.",
    "Set “Notation” to tablature and choose a guitar or a bass. The editor suggests a string and a fret for each note, also in a tuning of your own.":
      "Imposta «Notazione» su intavolatura e scegli una chitarra o un basso. L’editor suggerisce corda e tasto per ogni nota, anche con una tua accordatura.",
    "Tablature of the followed voice": "Intavolatura della voce seguita",
    "“Annotate” opens a palette of fingerings, dynamics, articulations, breaths, ornaments, tempo marks, arrows and free texts. Choose a sign, then click where it belongs.":
      "«Annota» apre una tavolozza con diteggiature, dinamiche, articolazioni, respiri, abbellimenti, indicazioni di tempo, frecce e testi liberi. Scegli un segno, poi fai clic dove deve stare.",
    "The palette of annotations beside the score": "La tavolozza delle annotazioni accanto allo spartito",
    "An annotation holds on to its note and moves with it. Drag it to another place. Right-click it to change its text, duplicate it or delete it.":
      "Un’annotazione resta legata alla sua nota e si sposta con lei. Trascinala per metterla altrove. Con il clic destro ne cambi il testo, la duplichi o la elimini.",
    "“Auto-annotate” proposes section letters, phrases, dynamics, the climax, breaths and fingerings. “Clear automatic” removes these and keeps your own.":
      "«Annota auto» propone lettere di sezione, frasi, dinamiche, punto culminante, respiri e diteggiature. «Elimina auto» le toglie e conserva le tue.",
    "Each bar is a note: its place is the time, its height the pitch. What you change here is written back into the ABC text.":
      "Ogni barra è una nota: la posizione indica il momento, il livello l’altezza. Ciò che cambi qui viene riscritto nel testo ABC.",
    "The piano roll": "Il piano roll",
    "Click a note": "Clic su una nota",
    "Selects it; with Shift, adds it to the selection.":
      "La seleziona; con Maiusc la aggiunge alla selezione.",
    "Drag a note": "Trascinare una nota",
    "Moves it in time and pitch.": "La sposta nel tempo e in altezza.",
    "Drag its right edge": "Trascinarne il bordo destro",
    "Changes its length.": "Ne cambia la durata.",
    "Double-click an empty place": "Doppio clic su un punto vuoto",
    "Adds a note.": "Aggiunge una nota.",
    "Right-click a note": "Clic destro su una nota",
    "Deletes it.": "La elimina.",
    "Shift and drag": "Maiusc e trascinare",
    "Selects everything in a rectangle.": "Seleziona tutto ciò che sta in un rettangolo.",
    "Ctrl and wheel": "Ctrl e rotella",
    "Zooms.": "Ingrandisce o riduce.",
    "Each column is a voice, each row a step in time. Choose the step from a quarter to a thirty-second.":
      "Ogni colonna è una voce, ogni riga un passo nel tempo. Scegli il passo, dalla semiminima alla biscroma.",
    "The tracker": "Il tracker",
    "Set “Keyboard input” to “Write notes” to enter music with the computer keyboard. The layout follows QWERTY, AZERTY or QWERTZ; octave, velocity and advance stand beside it.":
      "Imposta «Inserimento da tastiera» su «Scrivi note» per inserire la musica con la tastiera del computer. La disposizione segue QWERTY, AZERTY o QWERTZ; accanto ci sono ottava, velocity e avanzamento.",
    "Selected notes can be cut, copied, pasted into another voice, and transposed by semitones or octaves. Click a velocity, or turn the wheel over it, to make a note louder or softer.":
      "Le note selezionate si possono tagliare, copiare, incollare in un’altra voce e trasporre per semitoni o per ottave. Fai clic su una velocity, o giraci sopra la rotella, per rendere una nota più forte o più piano.",
    "The large key plays from the beginning, the one beside it from the cursor. The display shows the time, the measure and the tempo, which its two buttons change.":
      "Il tasto grande suona dall’inizio, quello accanto dal cursore. Il display mostra posizione, battuta e tempo, che cambi con i suoi due pulsanti.",
    "“Voices” opens the mixer: volume, mute and solo for each voice.":
      "«Voci» apre il mixer: volume, silenzia e solo per ogni voce.",
    "An imported MIDI file can be heard as it was, or as the ABC text has it: choose MIDI or ABC as the source.":
      "Un file MIDI importato si può ascoltare com’era o come lo scrive il testo ABC: scegli MIDI o ABC come sorgente.",
    "The metronome clicks along, or alone when nothing plays.":
      "Il metronomo batte insieme alla musica, o da solo quando non suona nulla.",
    "The lock beside a pane’s voice keeps the music in view while it plays.":
      "Il lucchetto accanto alla voce di un riquadro tiene la musica in vista mentre suona.",
    "The mixer": "Il mixer",
    "Repeat a passage": "Ripetere un passaggio",
    "Set A where the passage begins and B where it ends; B itself is not played. Alt and click sets A in any view, Alt, Shift and click sets B. The loop can be exported alone.":
      "Imposta A dove comincia il passaggio e B dove finisce; B stesso non viene suonato. Alt e clic imposta A in qualsiasi vista, Alt, Maiusc e clic imposta B. Il loop si può esportare da solo.",
    "The “Import” menu opens ABC, MIDI and MusicXML files. A dialog shows the voices that were found before anything is replaced. The original file stays with the project and can be exported unchanged.":
      "Il menu «Importa» apre file ABC, MIDI e MusicXML. Una finestra mostra le voci trovate prima che qualcosa venga sostituito. Il file originale resta nel progetto e si può esportare inalterato.",
    "“Import audio” turns a recording into a draft: the editor listens for a melody and writes it as ABC. Check the draft, then apply it or leave it. One clear instrument gives the best result.":
      "«Importa audio» trasforma una registrazione in una bozza: l’editor cerca una melodia e la scrive in ABC. Controlla la bozza, poi applicala o lasciala stare. Un solo strumento ben chiaro dà il risultato migliore.",
    "Voices without any music can be removed after an import. The editor checks first that nothing is lost.":
      "Dopo un’importazione puoi togliere le voci senza musica. Prima l’editor controlla che non si perda nulla.",
    "The built-in sound bank has the 128 General MIDI instruments and drums. It needs no connection.":
      "Il banco di suoni integrato contiene i 128 strumenti General MIDI e la batteria. Non richiede alcuna connessione.",
    "“Sound settings”, behind the logo, sets level, reverb and chorus. It also loads a SoundFont 2 bank of your own, which plays until you close the editor.":
      "«Impostazioni audio», dietro il logo, regola livello, riverbero e chorus. Carica anche un tuo banco SoundFont 2, che suona finché non chiudi l’editor.",
    "Every export shows its progress and what could not be carried over. Read the report, then save the file when the countdown has ended.":
      "Ogni esportazione mostra l’avanzamento e ciò che non si è potuto conservare. Leggi il resoconto, poi salva il file quando il conto alla rovescia è finito.",
    "Everything: text, annotations, sound settings and the imported file.":
      "Tutto: testo, annotazioni, impostazioni audio e il file importato.",
    "The text as it stands, for any other ABC program.":
      "Il testo così com’è, per qualsiasi altro programma ABC.",
    "Pages to print.": "Pagine da stampare.",
    "A drawing that stays sharp at every size.": "Un disegno che resta nitido a ogni dimensione.",
    "The notes, for a sequencer or another notation program.":
      "Le note, per un sequencer o un altro programma di notazione.",
    "What you hear, with the sound bank and its effects.":
      "Ciò che senti, con il banco di suoni e i suoi effetti.",
    "One file in which a student can practise the piece.":
      "Un solo file con cui un allievo può studiare il brano.",
    "MOD and XM files hold the notes together with the samples that play them. MOD has four channels, XM up to thirty-two.":
      "I file MOD e XM contengono le note insieme ai campioni che le suonano. MOD ha quattro canali, XM fino a trentadue.",
    "The choices for an XM module": "Le scelte per un modulo XM",
    "The automatic mode keeps editable patterns where it can, and renders the rest as sound. When a module has fewer channels than the music has notes, mixed samples, fast arpeggios and free channels keep more of it. The report names what is lost; you accept it before the file is written.":
      "La modalità automatica conserva pattern modificabili dove può e trasforma il resto in suono. Quando un modulo ha meno canali di quante note ha la musica, campioni mixati, arpeggi veloci e canali liberi ne conservano di più. Il resoconto dice che cosa si perde; lo accetti prima che il file venga scritto.",
    "“Save” keeps the project in the library of this browser or application. Search it by title, and open, rename, duplicate or delete projects there.":
      "«Salva» conserva il progetto nella libreria di questo browser o di questa applicazione. Lì puoi cercarlo per titolo e aprire, rinominare, duplicare o eliminare i progetti.",
    "The library": "La libreria",
    "Undo and redo go back and forth by up to five steps, whichever view the change was made in. If the editor closes unexpectedly, it offers the last state at the next start.":
      "Annulla e Ripristina vanno indietro e avanti fino a cinque passi, in qualunque vista sia stata fatta la modifica. Se l’editor si chiude all’improvviso, all’avvio successivo propone l’ultimo stato.",
    "The library belongs to one computer. Export a project now and then, and keep that file somewhere safe.":
      "La libreria appartiene a un solo computer. Ogni tanto esporta un progetto e conserva il file in un posto sicuro.",
    "Save the project": "Salvare il progetto",
    "Close a dialog": "Chiudere una finestra di dialogo",
    "Cut, copy and paste notes in the tracker": "Tagliare, copiare e incollare note nel tracker",
    "Transpose the tracker’s selection by a semitone": "Trasporre la selezione del tracker di un semitono",
    "Transpose it by an octave": "Trasporla di un’ottava",
    "Select all notes of the tracker": "Selezionare tutte le note del tracker",
    "Duplicate the selected notes": "Duplicare le note selezionate",
    "Type a part of its name, as it stands in the editor.":
      "Scrivi una parte del nome, così come appare nell’editor.",
    "Programs that speak the Model Context Protocol can read the open music, change it in steps that you can undo, play it, and import and export files. They reach only this computer, and only after you have connected them.":
      "I programmi che parlano il Model Context Protocol possono leggere la musica aperta, modificarla con passi che puoi annullare, suonarla, importare ed esportare file. Raggiungono solo questo computer, e solo dopo che li hai collegati.",
    "Read the MCP guide": "Leggi la guida MCP",
    "Look it up in the technical reference": "Cerca nel riferimento tecnico",
    "The music signs are under the SIL Open Font License 1.1. The licence of the sound bank stands in the editor’s help, with those of the libraries that the editor carries.":
      "I segni musicali sono sotto la SIL Open Font License 1.1. La licenza del banco di suoni si trova nell’aiuto dell’editor, con quelle delle librerie che l’editor contiene.",
    "Close ×": "Chiudi ×",
    Chapters: "Capitoli",
    "Enlarged application screenshot": "Schermata ingrandita dell’applicazione",
    "Try velocity, annotation, loop, export…": "Prova velocity, annotazione, loop, esporta…",
    "Velmora desktop guide": "Guida di Velmora per desktop",
    "Back to the user guide": "Torna alla guida utente",
    "Desktop guide": "Guida all’edizione desktop",
    "What the Windows edition adds to the editor.": "Che cosa aggiunge all’editor l’edizione per Windows.",
    "Velmora instrument guide": "Guida agli strumenti di Velmora",
    Piano: "Pianoforte",
    "Guitar and bass": "Chitarra e basso",
    "Recorder and whistles": "Flauto dolce e altri flauti diritti",
    Tuner: "Accordatore",
    "MIDI instruments": "Strumenti MIDI",
    "Transposition and tunings": "Trasposizione e accordature",
    "Instrument guide": "Guida agli strumenti",
    "A lesson shows where each note lies on your instrument, and listens while you practise.":
      "Una lezione mostra dove si trova ogni nota sul tuo strumento e ti ascolta mentre studi.",
    "The keyboard strip lights up the notes of the chosen voices. In an exercise it shows the next keys to play.":
      "La tastiera illumina le note delle voci scelte. In un esercizio mostra i prossimi tasti da suonare.",
    "The diagram suggests a string and a fret for each note. Guitars have six to nine strings or twelve, basses four to seven.":
      "Lo schema suggerisce corda e tasto per ogni nota. Le chitarre hanno da sei a nove corde, oppure dodici; i bassi da quattro a sette.",
    "Filled holes are closed. A note that the instrument cannot play is named, never guessed.":
      "I fori pieni sono chiusi. Una nota che lo strumento non può suonare viene segnalata, mai indovinata.",
    "Play one string and let it ring. The tuner shows how far it is off, and whether to raise or lower it. It needs the microphone, which it releases when you close it.":
      "Suona una corda e lasciala vibrare. L’accordatore mostra di quanto è fuori e se alzarla o abbassarla. Gli serve il microfono, che rilascia quando lo chiudi.",
    "Connect the instrument, press “Connect MIDI” in the lesson, and choose its port. A right chord takes you on; a wrong note leaves you where you are.":
      "Collega lo strumento, premi «Collega MIDI» nella lezione e scegli la sua porta. Un accordo giusto ti fa andare avanti; una nota sbagliata ti lascia dove sei.",
    "Display transposition moves the diagrams only, for transposing instruments or a capo. A custom tuning lists the MIDI pitches of the open strings from low to high.":
      "La trasposizione visualizzata sposta solo gli schemi, per strumenti traspositori o per un capotasto. Un’accordatura personale elenca le note MIDI delle corde a vuoto, dal grave all’acuto.",
    "Velmora MCP guide": "Guida MCP di Velmora",
    "Lesson chapter language": "Lingua del capitolo sulle lezioni",
    "Connect a program": "Collegare un programma",
    "The first five calls": "Le prime cinque chiamate",
    "Read and edit": "Leggere e modificare",
    "Questions and confirmations": "Domande e conferme",
    Files: "File",
    "HTML Lesson": "Lezione HTML",
    YuE2: "YuE2",
    "Technical reference": "Riferimento tecnico",
    "Let a program read, change, play and export the music that is open in your editor.":
      "Lascia che un programma legga, modifichi, suoni ed esporti la musica aperta nel tuo editor.",
    "In your client, add a server that runs this command over standard input and output.":
      "Nel tuo client, aggiungi un server che esegue questo comando tramite ingresso e uscita standard.",
    "The desktop edition writes this entry for you.": "L’edizione desktop scrive questa voce per te.",
    "Opens the editor in the browser.": "Apre l’editor nel browser.",
    "Names the open editors and lessons, with the revision of each document.":
      "Nomina gli editor e le lezioni aperti, con la revisione di ogni documento.",
    "Tells which operations there are and what they take.":
      "Dice quali operazioni esistono e che cosa richiedono.",
    "Reads the text, the notes, the mix, the score and more.":
      "Legge il testo, le note, il mixer, lo spartito e altro.",
    "Changes the music.": "Modifica la musica.",
    "This call raises the chosen notes by an octave. If somebody has changed the document meanwhile, it is refused: read again, then repeat it with the new revision.":
      "Questa chiamata alza di un’ottava le note scelte. Se nel frattempo qualcuno ha cambiato il documento, viene rifiutata: leggi di nuovo, poi ripetila con la nuova revisione.",
    "Starts an export.": "Avvia un’esportazione.",
    "Tells how far it is, and collects the file.": "Dice a che punto è e ritira il file.",
    "Hands files over in both directions.": "Passa i file nelle due direzioni.",
    "Opens a file that was handed over.": "Apre un file che è stato passato.",
    "Open only lessons you trust: an opened HTML file runs at the editor’s address and can read the library.":
      "Apri solo lezioni di cui ti fidi: un file HTML aperto funziona all’indirizzo dell’editor e può leggere la libreria.",
    "Velmora technical reference": "Riferimento tecnico di Velmora",
    "Lesson parameters": "Parametri delle lezioni",
    Operations: "Operazioni",
    "File formats": "Formati dei file",
    "Names and values, for links, launchers and programs.":
      "Nomi e valori, per collegamenti, programmi di avvio e altri programmi.",
    "They stand behind the editor’s address, joined by “&”, or in its startup console.":
      "Si scrivono dopo l’indirizzo dell’editor, uniti da «&», oppure nella sua console di avvio.",
    Option: "Opzione",
    Values: "Valori",
    "What it does": "Che cosa fa",
    "Play ABC ornaments.": "Suona gli abbellimenti ABC.",
    "They stand behind the address of an exported lesson.":
      "Si scrivono dopo l’indirizzo di una lezione esportata.",
    Parameter: "Parametro",
    "At first": "Valore iniziale",
    "Programs call these in the open editor. The capabilities that it reports describe their parameters.":
      "I programmi le chiamano nell’editor aperto. Le capacità che l’editor comunica ne descrivono i parametri.",
    "What the editor reads and writes.": "Ciò che l’editor legge e scrive.",
    Format: "Formato",
    Audio: "Audio",
  },
};
