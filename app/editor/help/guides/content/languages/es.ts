/*
 * Supplies the Spanish wording of the help guides as one constant object, with no logic of its
 * own. The hero and lesson parts have the same shape as their English counterparts, while texts is
 * a dictionary whose keys are the English sentences themselves and whose values are the Spanish
 * replacements. The English wording therefore serves as the identifier: rewording a sentence at
 * its source means changing the key here too. The entries run from the main guide through the
 * desktop, instrument and MCP guides to the technical reference, and a phrase shared by several
 * pages needs just one entry.
 */
import type { CompleteTranslation } from "../types";

/**
 * Keys in texts must match the English exactly, including case, curly quotes, the ’ apostrophe and
 * signs such as ×: “Language” and “language” would be two different keys. Values can be edited
 * freely, but a key may appear once, since TypeScript rejects duplicates in an object literal.
 * Names that stay the same, such as Piano or Audio, still have entries mapping them to themselves.
 * “Lesson chapter language” is translated both in lesson.language and in texts, so change both
 * together. The hero strings are positional: the third is the Windows installer line, as in
 * English. Control names quoted in «» recur across sentences and should stay consistent.
 */
export const es: CompleteTranslation = {
  hero: ["De la primera nota", "a la pieza terminada.", "Windows de 64 bits · Instalador ↓"],
  lesson: {
    language: "Idioma del capítulo sobre las lecciones",
    title: "Lección HTML: aprender con la partitura",
    startup: "Abrir con las opciones adecuadas",
    captions: {
      focus: "Partitura · dos líneas a la vez",
      recorder: "Flauta dulce barroca · do · Piano",
      tab: "Tablatura · Guitarra",
      drums: "Percusión",
      console: "Consola de inicio",
      status: "Estado de la reproducción",
    },
  },
  texts: {
    Language: "Idioma",
    "Current palette:": "Paleta actual:",
    controls: "controles",
    matching: "para",
    "Try a shorter term.": "Prueba con una palabra más corta.",
    "Velmora user guide": "Guía del usuario de Velmora",
    Velmora: "Velmora",
    "Open the editor": "Abrir el editor",
    Appearance: "Apariencia",
    Workspace: "Espacio de trabajo",
    "Writing ABC": "Escribir en ABC",
    Annotations: "Anotaciones",
    "Importing files and recordings": "Importar archivos y grabaciones",
    Exporting: "Exportar",
    "Tracker modules": "Módulos de tracker",
    "Library and recovery": "Biblioteca y recuperación",
    "Find a control": "Encontrar un control",
    "Remote control": "Control remoto",
    "Desktop edition": "Edición de escritorio",
    "Velmora turns ABC text into a score, plays it, and lets you edit it wherever you like to work. Everything runs on your own computer.":
      "Velmora convierte el texto ABC en una partitura, la toca y te deja editarla donde más te guste trabajar. Todo funciona en tu propio ordenador.",
    "The editor: ABC text on the left, the score on the right, the transport above":
      "El editor: el texto ABC a la izquierda, la partitura a la derecha, los controles de reproducción arriba",
    "Choose one of seventeen palettes. The buttons below show them on this page; in the editor they stand behind the logo, under “Interface style”.":
      "Elige una de las diecisiete paletas. Los botones de abajo las muestran en esta página; en el editor están detrás del logotipo, en «Estilo de la interfaz».",
    "The same menu sets the size of the interface. The language menu at the top right offers twenty languages and changes the whole editor at once.":
      "El mismo menú ajusta el tamaño de la interfaz. El menú de idiomas, arriba a la derecha, ofrece veinte y cambia todo el editor al instante.",
    "The editor in a dark palette": "El editor con una paleta oscura",
    "The classic layout has two panes: the ABC text, and beside it the score, the piano roll or the tracker. The studio layout shows all four at once. Choose the layout in the menu behind the logo.":
      "La distribución clásica tiene dos paneles: el texto ABC y, a su lado, la partitura, el piano roll o el tracker. La distribución estudio muestra los cuatro a la vez. Elige la distribución en el menú que hay detrás del logotipo.",
    "The studio layout: text, score, piano roll and tracker together":
      "La distribución estudio: texto, partitura, piano roll y tracker juntos",
    "Drag the boundary between two panes to change their sizes.":
      "Arrastra el límite entre dos paneles para cambiar su tamaño.",
    "The window button of a pane opens it in a window of its own, on a second screen if you have one.":
      "El botón de ventana de un panel lo abre en una ventana propia, también en una segunda pantalla, si la tienes.",
    "The menu behind the logo also has full screen, compact windows and the default layout.":
      "El menú de detrás del logotipo ofrece además la pantalla completa, las ventanas compactas y la disposición predeterminada.",
    "When the editor is slow": "Cuando el editor va lento",
    "Economy mode saves work while music plays. To find out what takes the time, record a performance profile: work as usual for a while, stop the recording, and read its advice.":
      "El modo de ahorro reduce el trabajo mientras suena la música. Para saber qué consume el tiempo, graba un perfil de rendimiento: trabaja un rato como siempre, detén la grabación y lee sus consejos.",
    "Type or paste ABC into the text pane. The score follows as you write, and a click on a note finds its place in the text.":
      "Escribe o pega ABC en el panel de texto. La partitura te sigue mientras escribes, y un clic en una nota encuentra su lugar en el texto.",
    "“Templates” starts a tune for a scale, a song, a reel, a duo or a trio.":
      "«Plantillas» empieza una pieza: una escala, una canción, un reel, un dúo o un trío.",
    "“Palette” writes notes, accidentals, lengths and bar lines for you.":
      "«Paleta» escribe por ti notas, alteraciones, duraciones y barras de compás.",
    "“Lyrics” keeps the verses line by line below the melody.":
      "«Letra» mantiene las estrofas línea por línea debajo de la melodía.",
    "“Transpose” moves the whole tune by semitones.": "«Transportar» mueve toda la pieza por semitonos.",
    "“Harmonize” proposes chord symbols above the melody.":
      "«Armonizar» propone acordes encima de la melodía.",
    "“Validate” checks the text without rewriting it.": "«Validar» comprueba el texto sin reescribirlo.",
    "A file may hold many tunes. The list above the text chooses the one that you see and hear.":
      "Un archivo puede contener muchas piezas. La lista de encima del texto elige la que ves y oyes.",
    "In the score": "En la partitura",
    "Select a note, then raise or lower it with the sharp and flat buttons or with Alt and the arrow keys. “Options” sets the size of the score, the swing and the chord grid.":
      "Selecciona una nota y súbela o bájala con los botones de sostenido y bemol, o con Alt y las flechas. «Opciones» ajusta el tamaño de la partitura, el swing y la cuadrícula de acordes.",
    "Set “Notation” to tablature and choose a guitar or a bass. The editor suggests a string and a fret for each note, also in a tuning of your own.":
      "Pon «Notación» en tablatura y elige una guitarra o un bajo. El editor sugiere cuerda y traste para cada nota, también en una afinación propia.",
    "Tablature of the followed voice": "Tablatura de la voz seguida",
    "“Annotate” opens a palette of fingerings, dynamics, articulations, breaths, ornaments, tempo marks, arrows and free texts. Choose a sign, then click where it belongs.":
      "«Anotar» abre una paleta de digitaciones, dinámicas, articulaciones, respiraciones, adornos, indicaciones de tempo, flechas y textos libres. Elige un signo y haz clic donde deba ir.",
    "The palette of annotations beside the score": "La paleta de anotaciones junto a la partitura",
    "An annotation holds on to its note and moves with it. Drag it to another place. Right-click it to change its text, duplicate it or delete it.":
      "Una anotación queda unida a su nota y se mueve con ella. Arrástrala a otro lugar. Con el clic derecho puedes cambiar su texto, duplicarla o eliminarla.",
    "“Auto-annotate” proposes section letters, phrases, dynamics, the climax, breaths and fingerings. “Clear automatic” removes these and keeps your own.":
      "«Anotar auto» propone letras de sección, frases, dinámicas, el clímax, respiraciones y digitaciones. «Borrar auto» las quita y conserva las tuyas.",
    "Each bar is a note: its place is the time, its height the pitch. What you change here is written back into the ABC text.":
      "Cada barra es una nota: su lugar indica el momento; su nivel, la altura. Lo que cambias aquí se vuelve a escribir en el texto ABC.",
    "The piano roll": "El piano roll",
    "Click a note": "Clic en una nota",
    "Selects it; with Shift, adds it to the selection.": "La selecciona; con Mayús, la añade a la selección.",
    "Drag a note": "Arrastrar una nota",
    "Moves it in time and pitch.": "La mueve en el tiempo y en altura.",
    "Drag its right edge": "Arrastrar su borde derecho",
    "Changes its length.": "Cambia su duración.",
    "Double-click an empty place": "Doble clic en un lugar vacío",
    "Adds a note.": "Añade una nota.",
    "Right-click a note": "Clic derecho en una nota",
    "Deletes it.": "La elimina.",
    "Shift and drag": "Mayús y arrastrar",
    "Selects everything in a rectangle.": "Selecciona todo lo que hay en un rectángulo.",
    "Ctrl and wheel": "Ctrl y rueda",
    "Zooms.": "Acerca o aleja la vista.",
    "Each column is a voice, each row a step in time. Choose the step from a quarter to a thirty-second.":
      "Cada columna es una voz; cada fila, un paso en el tiempo. Elige el paso, de la negra a la fusa.",
    "The tracker": "El tracker",
    "Set “Keyboard input” to “Write notes” to enter music with the computer keyboard. The layout follows QWERTY, AZERTY or QWERTZ; octave, velocity and advance stand beside it.":
      "Pon «Entrada por teclado» en «Escribir notas» para introducir música con el teclado del ordenador. La distribución sigue QWERTY, AZERTY o QWERTZ; al lado están la octava, la velocidad y el avance.",
    "Selected notes can be cut, copied, pasted into another voice, and transposed by semitones or octaves. Click a velocity, or turn the wheel over it, to make a note louder or softer.":
      "Las notas seleccionadas se pueden cortar, copiar, pegar en otra voz y transportar por semitonos u octavas. Haz clic en una velocidad, o gira la rueda sobre ella, para que la nota suene más fuerte o más suave.",
    "The large key plays from the beginning, the one beside it from the cursor. The display shows the time, the measure and the tempo, which its two buttons change.":
      "La tecla grande toca desde el principio; la de al lado, desde el cursor. La pantalla muestra el tiempo, el compás y el tempo, que se cambia con sus dos botones.",
    "“Voices” opens the mixer: volume, mute and solo for each voice.":
      "«Voces» abre el mezclador: volumen, silencio y solo para cada voz.",
    "An imported MIDI file can be heard as it was, or as the ABC text has it: choose MIDI or ABC as the source.":
      "Un archivo MIDI importado se puede oír tal como era o tal como lo escribe el texto ABC: elige MIDI o ABC como fuente.",
    "The metronome clicks along, or alone when nothing plays.":
      "El metrónomo marca el pulso con la música, o por su cuenta cuando no suena nada.",
    "The lock beside a pane’s voice keeps the music in view while it plays.":
      "El candado junto a la voz de un panel mantiene la música a la vista mientras suena.",
    "The mixer": "El mezclador",
    "Repeat a passage": "Repetir un pasaje",
    "Set A where the passage begins and B where it ends; B itself is not played. Alt and click sets A in any view, Alt, Shift and click sets B. The loop can be exported alone.":
      "Fija A donde empieza el pasaje y B donde termina; el propio B no se toca. Alt y clic fija A en cualquier vista; Alt, Mayús y clic fija B. El bucle se puede exportar por separado.",
    "The “Import” menu opens ABC, MIDI and MusicXML files. A dialog shows the voices that were found before anything is replaced. The original file stays with the project and can be exported unchanged.":
      "El menú «Importar» abre archivos ABC, MIDI y MusicXML. Un cuadro muestra las voces encontradas antes de sustituir nada. El archivo original se queda en el proyecto y se puede exportar sin cambios.",
    "“Import audio” turns a recording into a draft: the editor listens for a melody and writes it as ABC. Check the draft, then apply it or leave it. One clear instrument gives the best result.":
      "«Importar audio» convierte una grabación en un borrador: el editor busca una melodía y la escribe en ABC. Revisa el borrador y aplícalo o déjalo. Un solo instrumento que se oiga claro da el mejor resultado.",
    "Voices without any music can be removed after an import. The editor checks first that nothing is lost.":
      "Después de importar puedes quitar las voces sin música. El editor comprueba antes que no se pierda nada.",
    "The built-in sound bank has the 128 General MIDI instruments and drums. It needs no connection.":
      "El banco de sonidos integrado tiene los 128 instrumentos General MIDI y la batería. No necesita conexión.",
    "“Sound settings”, behind the logo, sets level, reverb and chorus. It also loads a SoundFont 2 bank of your own, which plays until you close the editor.":
      "«Ajustes de sonido», detrás del logotipo, regula el nivel, la reverberación y el chorus. También carga un banco SoundFont 2 tuyo, que suena hasta que cierras el editor.",
    "Every export shows its progress and what could not be carried over. Read the report, then save the file when the countdown has ended.":
      "Cada exportación muestra su progreso y lo que no se pudo conservar. Lee el informe y guarda el archivo cuando termine la cuenta atrás.",
    "Everything: text, annotations, sound settings and the imported file.":
      "Todo: texto, anotaciones, ajustes de sonido y el archivo importado.",
    "The text as it stands, for any other ABC program.":
      "El texto tal como está, para cualquier otro programa de ABC.",
    "Pages to print.": "Páginas para imprimir.",
    "A drawing that stays sharp at every size.": "Un dibujo que se ve nítido a cualquier tamaño.",
    "The notes, for a sequencer or another notation program.":
      "Las notas, para un secuenciador u otro programa de notación.",
    "What you hear, with the sound bank and its effects.":
      "Lo que oyes, con el banco de sonidos y sus efectos.",
    "One file in which a student can practise the piece.":
      "Un solo archivo con el que un alumno puede practicar la pieza.",
    "MOD and XM files hold the notes together with the samples that play them. MOD has four channels, XM up to thirty-two.":
      "Los archivos MOD y XM guardan las notas junto con las muestras que las tocan. MOD tiene cuatro canales; XM, hasta treinta y dos.",
    "The choices for an XM module": "Las opciones de un módulo XM",
    "The automatic mode keeps editable patterns where it can, and renders the rest as sound. When a module has fewer channels than the music has notes, mixed samples, fast arpeggios and free channels keep more of it. The report names what is lost; you accept it before the file is written.":
      "El modo automático conserva patrones editables donde puede y convierte el resto en sonido. Cuando un módulo tiene menos canales que notas la música, las muestras mezcladas, los arpegios rápidos y los canales libres conservan más. El informe dice qué se pierde; tú lo aceptas antes de que se escriba el archivo.",
    "“Save” keeps the project in the library of this browser or application. Search it by title, and open, rename, duplicate or delete projects there.":
      "«Guardar» conserva el proyecto en la biblioteca de este navegador o de esta aplicación. Allí puedes buscarlo por el título y abrir, renombrar, duplicar o eliminar proyectos.",
    "The library": "La biblioteca",
    "Undo and redo go back and forth by up to five steps, whichever view the change was made in. If the editor closes unexpectedly, it offers the last state at the next start.":
      "Deshacer y Rehacer van hacia atrás y hacia delante hasta cinco pasos, sea cual sea la vista en la que se hizo el cambio. Si el editor se cierra de improviso, ofrece el último estado en el siguiente arranque.",
    "The library belongs to one computer. Export a project now and then, and keep that file somewhere safe.":
      "La biblioteca pertenece a un solo ordenador. Exporta un proyecto de vez en cuando y guarda ese archivo en un lugar seguro.",
    "Save the project": "Guardar el proyecto",
    "Close a dialog": "Cerrar un cuadro de diálogo",
    "Cut, copy and paste notes in the tracker": "Cortar, copiar y pegar notas en el tracker",
    "Transpose the tracker’s selection by a semitone": "Transportar un semitono la selección del tracker",
    "Transpose it by an octave": "Transportarla una octava",
    "Select all notes of the tracker": "Seleccionar todas las notas del tracker",
    "Duplicate the selected notes": "Duplicar las notas seleccionadas",
    "Type a part of its name, as it stands in the editor.":
      "Escribe una parte de su nombre, tal como aparece en el editor.",
    "Programs that speak the Model Context Protocol can read the open music, change it in steps that you can undo, play it, and import and export files. They reach only this computer, and only after you have connected them.":
      "Los programas que hablan el Model Context Protocol pueden leer la música abierta, cambiarla en pasos que puedes deshacer, tocarla e importar y exportar archivos. Solo llegan a este ordenador, y solo después de que los hayas conectado.",
    "Read the MCP guide": "Leer la guía de MCP",
    "Look it up in the technical reference": "Consultar la referencia técnica",
    "The music signs are under the SIL Open Font License 1.1. The licence of the sound bank stands in the editor’s help, with those of the libraries that the editor carries.":
      "Los signos musicales están bajo la SIL Open Font License 1.1. La licencia del banco de sonidos está en la ayuda del editor, con las de las bibliotecas que el editor incluye.",
    "Close ×": "Cerrar ×",
    Chapters: "Capítulos",
    "Enlarged application screenshot": "Captura ampliada de la aplicación",
    "Try velocity, annotation, loop, export…": "Prueba con velocidad, anotación, bucle, exportar…",
    "Velmora desktop guide": "Guía de escritorio de Velmora",
    "Back to the user guide": "Volver a la guía del usuario",
    "Desktop guide": "Guía de escritorio",
    "What the Windows edition adds to the editor.": "Lo que la edición para Windows añade al editor.",
    "Velmora instrument guide": "Guía de instrumentos de Velmora",
    Piano: "Piano",
    "Guitar and bass": "Guitarra y bajo",
    "Recorder and whistles": "Flauta dulce y otras flautas de pico",
    Tuner: "Afinador",
    "MIDI instruments": "Instrumentos MIDI",
    "Transposition and tunings": "Transporte y afinaciones",
    "Instrument guide": "Guía de instrumentos",
    "A lesson shows where each note lies on your instrument, and listens while you practise.":
      "Una lección muestra dónde está cada nota en tu instrumento y te escucha mientras practicas.",
    "The keyboard strip lights up the notes of the chosen voices. In an exercise it shows the next keys to play.":
      "El teclado ilumina las notas de las voces elegidas. En un ejercicio muestra las siguientes teclas que hay que tocar.",
    "The diagram suggests a string and a fret for each note. Guitars have six to nine strings or twelve, basses four to seven.":
      "El esquema sugiere cuerda y traste para cada nota. Las guitarras tienen de seis a nueve cuerdas, o doce; los bajos, de cuatro a siete.",
    "Filled holes are closed. A note that the instrument cannot play is named, never guessed.":
      "Los agujeros llenos están cerrados. Una nota que el instrumento no puede tocar se avisa, nunca se adivina.",
    "Play one string and let it ring. The tuner shows how far it is off, and whether to raise or lower it. It needs the microphone, which it releases when you close it.":
      "Toca una cuerda y déjala sonar. El afinador muestra cuánto se desvía y si hay que subirla o bajarla. Necesita el micrófono, que libera cuando lo cierras.",
    "Connect the instrument, press “Connect MIDI” in the lesson, and choose its port. A right chord takes you on; a wrong note leaves you where you are.":
      "Conecta el instrumento, pulsa «Conectar MIDI» en la lección y elige su puerto. Un acorde correcto te hace avanzar; una nota equivocada te deja donde estás.",
    "Display transposition moves the diagrams only, for transposing instruments or a capo. A custom tuning lists the MIDI pitches of the open strings from low to high.":
      "El transporte de la vista solo mueve los esquemas, para instrumentos transpositores o una cejilla. Una afinación propia es la lista de notas MIDI de las cuerdas al aire, de grave a agudo.",
    "Velmora MCP guide": "Guía de MCP de Velmora",
    "Lesson chapter language": "Idioma del capítulo sobre las lecciones",
    "Connect a program": "Conectar un programa",
    "The first five calls": "Las cinco primeras llamadas",
    "Read and edit": "Leer y editar",
    "Questions and confirmations": "Preguntas y confirmaciones",
    Files: "Archivos",
    "HTML Lesson": "Lección HTML",
    YuE2: "YuE2",
    "Technical reference": "Referencia técnica",
    "Let a program read, change, play and export the music that is open in your editor.":
      "Deja que un programa lea, cambie, toque y exporte la música abierta en tu editor.",
    "In your client, add a server that runs this command over standard input and output.":
      "En tu cliente, añade un servidor que ejecute esta orden por la entrada y la salida estándar.",
    "The desktop edition writes this entry for you.": "La edición de escritorio escribe esta entrada por ti.",
    "Opens the editor in the browser.": "Abre el editor en el navegador.",
    "Names the open editors and lessons, with the revision of each document.":
      "Nombra los editores y las lecciones abiertos, con la revisión de cada documento.",
    "Tells which operations there are and what they take.": "Dice qué operaciones hay y qué necesitan.",
    "Reads the text, the notes, the mix, the score and more.":
      "Lee el texto, las notas, la mezcla, la partitura y más.",
    "Changes the music.": "Cambia la música.",
    "This call raises the chosen notes by an octave. If somebody has changed the document meanwhile, it is refused: read again, then repeat it with the new revision.":
      "Esta llamada sube una octava las notas elegidas. Si entretanto alguien ha cambiado el documento, se rechaza: vuelve a leer y repítela con la nueva revisión.",
    "Starts an export.": "Inicia una exportación.",
    "Tells how far it is, and collects the file.": "Dice por dónde va y recoge el archivo.",
    "Hands files over in both directions.": "Entrega archivos en ambos sentidos.",
    "Opens a file that was handed over.": "Abre un archivo que se ha entregado.",
    "Open only lessons you trust: an opened HTML file runs at the editor’s address and can read the library.":
      "Abre solo lecciones en las que confíes: un archivo HTML abierto se ejecuta en la dirección del editor y puede leer la biblioteca.",
    "Velmora technical reference": "Referencia técnica de Velmora",
    "Lesson parameters": "Parámetros de las lecciones",
    Operations: "Operaciones",
    "File formats": "Formatos de archivo",
    "Names and values, for links, launchers and programs.":
      "Nombres y valores, para enlaces, lanzadores y programas.",
    "They stand behind the editor’s address, joined by “&”, or in its startup console.":
      "Se escriben detrás de la dirección del editor, unidos por «&», o en su consola de inicio.",
    Option: "Opción",
    Values: "Valores",
    "What it does": "Qué hace",
    "Play ABC ornaments.": "Toca los adornos del ABC.",
    "They stand behind the address of an exported lesson.":
      "Se escriben detrás de la dirección de una lección exportada.",
    Parameter: "Parámetro",
    "At first": "Valor inicial",
    "Programs call these in the open editor. The capabilities that it reports describe their parameters.":
      "Los programas las llaman en el editor abierto. Las capacidades que este comunica describen sus parámetros.",
    "What the editor reads and writes.": "Lo que el editor lee y escribe.",
    Format: "Formato",
    Audio: "Audio",
  },
};
