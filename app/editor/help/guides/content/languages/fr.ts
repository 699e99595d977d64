/*
 * Holds the French wording of the user, desktop, instrument, MCP and technical guides as one
 * constant object, with no logic of its own. Short slots with a fixed role, such as the hero lines
 * and lesson captions, sit under named properties, while the running text sits in a table whose
 * keys are the English sentences themselves. A lookup therefore starts from the exact English
 * string and ends at its French value, so the key is an identifier as much as a text. The import
 * is type-only and vanishes when compiled, which leaves the shape to be checked at build time and
 * plain data at run time.
 */
import type { CompleteTranslation } from "../types";

/**
 * Keys under `texts` must match the English character for character, curly quotes, dashes and
 * final punctuation included: “Chapters” and “Chapters.” would be two different entries. Rewording
 * an English sentence means changing its key here too. One key has one value wherever it is used,
 * so pronouns are tied to their noun: “Deletes it.” gives “La supprime.” because “note” is
 * feminine, and “Elles se placent” speaks of options where “Ils se placent” speaks of parameters.
 * The chapter-language label occurs twice, in `lesson.language` and under “Lesson chapter
 * language”; change both together. Names in « » should keep the wording of the controls readers
 * look for.
 */
export const fr: CompleteTranslation = {
  hero: ["De la première note", "au morceau achevé.", "Windows 64 bits · Installateur ↓"],
  lesson: {
    language: "Langue du chapitre sur les leçons",
    title: "Leçon HTML : apprendre avec la partition",
    startup: "Ouvrir avec les bonnes options",
    captions: {
      focus: "Partition · deux lignes à la fois",
      recorder: "Flûte à bec baroque · do · Piano",
      tab: "Tablature · Guitare",
      drums: "Percussions",
      console: "Console de démarrage",
      status: "État de la lecture",
    },
  },
  texts: {
    Language: "Langue",
    "Current palette:": "Palette actuelle :",
    controls: "commandes",
    matching: "pour",
    "Try a shorter term.": "Essayez un mot plus court.",
    "Velmora user guide": "Guide de l’utilisateur de Velmora",
    Velmora: "Velmora",
    "Open the editor": "Ouvrir l’éditeur",
    Appearance: "Apparence",
    Workspace: "Espace de travail",
    "Writing ABC": "Écrire en ABC",
    Annotations: "Annotations",
    "Importing files and recordings": "Importer des fichiers et des enregistrements",
    Exporting: "Exporter",
    "Tracker modules": "Modules tracker",
    "Library and recovery": "Bibliothèque et récupération",
    "Find a control": "Trouver une commande",
    "Remote control": "Commande à distance",
    "Desktop edition": "Édition de bureau",
    "Velmora turns ABC text into a score, plays it, and lets you edit it wherever you like to work. Everything runs on your own computer.":
      "Velmora transforme un texte ABC en partition, la joue, et vous laisse la modifier là où vous aimez travailler. Tout fonctionne sur votre ordinateur.",
    "The editor: ABC text on the left, the score on the right, the transport above":
      "L’éditeur : le texte ABC à gauche, la partition à droite, les commandes de lecture en haut",
    "Choose one of seventeen palettes. The buttons below show them on this page; in the editor they stand behind the logo, under “Interface style”.":
      "Choisissez une des dix-sept palettes. Les boutons ci-dessous les montrent sur cette page ; dans l’éditeur, elles sont derrière le logo, sous « Style de l’interface ».",
    "The same menu sets the size of the interface. The language menu at the top right offers twenty languages and changes the whole editor at once.":
      "Le même menu règle la taille de l’interface. Le menu des langues, en haut à droite, en propose vingt et change aussitôt tout l’éditeur.",
    "The editor in a dark palette": "L’éditeur dans une palette sombre",
    "The classic layout has two panes: the ABC text, and beside it the score, the piano roll or the tracker. The studio layout shows all four at once. Choose the layout in the menu behind the logo.":
      "La disposition classique a deux panneaux : le texte ABC et, à côté, la partition, le piano roll ou le tracker. La disposition studio montre les quatre à la fois. Choisissez-la dans le menu derrière le logo.",
    "The studio layout: text, score, piano roll and tracker together":
      "La disposition studio : texte, partition, piano roll et tracker réunis",
    "Drag the boundary between two panes to change their sizes.":
      "Tirez la limite entre deux panneaux pour changer leur taille.",
    "The window button of a pane opens it in a window of its own, on a second screen if you have one.":
      "Le bouton de fenêtre d’un panneau l’ouvre dans sa propre fenêtre, sur un second écran si vous en avez un.",
    "The menu behind the logo also has full screen, compact windows and the default layout.":
      "Le menu derrière le logo offre aussi le plein écran, les fenêtres compactes et la disposition par défaut.",
    "When the editor is slow": "Quand l’éditeur est lent",
    "Economy mode saves work while music plays. To find out what takes the time, record a performance profile: work as usual for a while, stop the recording, and read its advice.":
      "Le mode économie réduit le travail pendant la lecture. Pour savoir ce qui prend du temps, enregistrez un profil de performance : travaillez un moment comme d’habitude, arrêtez l’enregistrement et lisez ses conseils.",
    "Type or paste ABC into the text pane. The score follows as you write, and a click on a note finds its place in the text.":
      "Tapez ou collez de l’ABC dans le panneau de texte. La partition suit ce que vous écrivez, et un clic sur une note trouve sa place dans le texte.",
    "“Templates” starts a tune for a scale, a song, a reel, a duo or a trio.":
      "« Modèles » commence un morceau : gamme, chanson, reel, duo ou trio.",
    "“Palette” writes notes, accidentals, lengths and bar lines for you.":
      "« Palette » écrit pour vous notes, altérations, durées et barres de mesure.",
    "“Lyrics” keeps the verses line by line below the melody.":
      "« Paroles » garde les couplets ligne par ligne sous la mélodie.",
    "“Transpose” moves the whole tune by semitones.": "« Transposer » déplace tout le morceau par demi-tons.",
    "“Harmonize” proposes chord symbols above the melody.":
      "« Harmoniser » propose des accords au-dessus de la mélodie.",
    "“Validate” checks the text without rewriting it.": "« Vérifier » contrôle le texte sans le récrire.",
    "A file may hold many tunes. The list above the text chooses the one that you see and hear.":
      "Un fichier peut contenir beaucoup de morceaux. La liste au-dessus du texte choisit celui que vous voyez et entendez.",
    "In the score": "Dans la partition",
    "Select a note, then raise or lower it with the sharp and flat buttons or with Alt and the arrow keys. “Options” sets the size of the score, the swing and the chord grid.":
      "Choisissez une note, puis montez-la ou baissez-la avec les boutons dièse et bémol, ou avec Alt et les flèches. « Options » règle la taille de la partition, le swing et la grille d’accords.",
    "Set “Notation” to tablature and choose a guitar or a bass. The editor suggests a string and a fret for each note, also in a tuning of your own.":
      "Réglez « Notation » sur la tablature et choisissez une guitare ou une basse. L’éditeur propose une corde et une case pour chaque note, même dans un accordage à vous.",
    "Tablature of the followed voice": "Tablature de la voix suivie",
    "“Annotate” opens a palette of fingerings, dynamics, articulations, breaths, ornaments, tempo marks, arrows and free texts. Choose a sign, then click where it belongs.":
      "« Annoter » ouvre une palette de doigtés, nuances, articulations, respirations, ornements, indications de tempo, flèches et textes libres. Choisissez un signe, puis cliquez à l’endroit voulu.",
    "The palette of annotations beside the score": "La palette d’annotations à côté de la partition",
    "An annotation holds on to its note and moves with it. Drag it to another place. Right-click it to change its text, duplicate it or delete it.":
      "Une annotation reste attachée à sa note et la suit. Tirez-la ailleurs. Un clic droit permet de changer son texte, de la dupliquer ou de la supprimer.",
    "“Auto-annotate” proposes section letters, phrases, dynamics, the climax, breaths and fingerings. “Clear automatic” removes these and keeps your own.":
      "« Annotation auto » propose lettres de section, phrases, nuances, point culminant, respirations et doigtés. « Effacer auto » les retire et garde les vôtres.",
    "Each bar is a note: its place is the time, its height the pitch. What you change here is written back into the ABC text.":
      "Chaque barre est une note : sa position donne le moment, sa hauteur le son. Ce que vous changez ici est récrit dans le texte ABC.",
    "The piano roll": "Le piano roll",
    "Click a note": "Cliquer une note",
    "Selects it; with Shift, adds it to the selection.":
      "La sélectionne ; avec Maj, l’ajoute à la sélection.",
    "Drag a note": "Tirer une note",
    "Moves it in time and pitch.": "La déplace dans le temps et en hauteur.",
    "Drag its right edge": "Tirer son bord droit",
    "Changes its length.": "Change sa durée.",
    "Double-click an empty place": "Double-cliquer une place vide",
    "Adds a note.": "Ajoute une note.",
    "Right-click a note": "Clic droit sur une note",
    "Deletes it.": "La supprime.",
    "Shift and drag": "Maj et tirer",
    "Selects everything in a rectangle.": "Sélectionne tout dans un rectangle.",
    "Ctrl and wheel": "Ctrl et molette",
    "Zooms.": "Zoome.",
    "Each column is a voice, each row a step in time. Choose the step from a quarter to a thirty-second.":
      "Chaque colonne est une voix, chaque ligne un pas dans le temps. Choisissez le pas, de la noire à la triple croche.",
    "The tracker": "Le tracker",
    "Set “Keyboard input” to “Write notes” to enter music with the computer keyboard. The layout follows QWERTY, AZERTY or QWERTZ; octave, velocity and advance stand beside it.":
      "Réglez « Saisie au clavier » sur « Écrire les notes » pour entrer la musique au clavier de l’ordinateur. La disposition suit QWERTY, AZERTY ou QWERTZ ; octave, vélocité et avance sont à côté.",
    "Selected notes can be cut, copied, pasted into another voice, and transposed by semitones or octaves. Click a velocity, or turn the wheel over it, to make a note louder or softer.":
      "Les notes choisies se coupent, se copient, se collent dans une autre voix et se transposent par demi-tons ou octaves. Cliquez une vélocité, ou tournez la molette dessus, pour jouer une note plus fort ou plus doucement.",
    "The large key plays from the beginning, the one beside it from the cursor. The display shows the time, the measure and the tempo, which its two buttons change.":
      "La grande touche joue depuis le début, sa voisine depuis le curseur. L’afficheur montre le temps, la mesure et le tempo, que ses deux boutons changent.",
    "“Voices” opens the mixer: volume, mute and solo for each voice.":
      "« Voix » ouvre la table de mixage : volume, sourdine et solo de chaque voix.",
    "An imported MIDI file can be heard as it was, or as the ABC text has it: choose MIDI or ABC as the source.":
      "Un fichier MIDI importé s’entend tel qu’il était, ou tel que le texte ABC l’écrit : choisissez MIDI ou ABC comme source.",
    "The metronome clicks along, or alone when nothing plays.":
      "Le métronome accompagne la lecture, ou bat seul quand rien ne joue.",
    "The lock beside a pane’s voice keeps the music in view while it plays.":
      "Le cadenas à côté de la voix d’un panneau garde la musique visible pendant la lecture.",
    "The mixer": "La table de mixage",
    "Repeat a passage": "Répéter un passage",
    "Set A where the passage begins and B where it ends; B itself is not played. Alt and click sets A in any view, Alt, Shift and click sets B. The loop can be exported alone.":
      "Placez A où le passage commence et B où il finit ; B lui-même n’est pas joué. Alt et clic place A dans toute vue, Alt, Maj et clic place B. La boucle peut être exportée seule.",
    "The “Import” menu opens ABC, MIDI and MusicXML files. A dialog shows the voices that were found before anything is replaced. The original file stays with the project and can be exported unchanged.":
      "Le menu « Importer » ouvre les fichiers ABC, MIDI et MusicXML. Une fenêtre montre les voix trouvées avant que rien ne soit remplacé. Le fichier d’origine reste avec le projet et peut être exporté tel quel.",
    "“Import audio” turns a recording into a draft: the editor listens for a melody and writes it as ABC. Check the draft, then apply it or leave it. One clear instrument gives the best result.":
      "« Importer un enregistrement » en fait un brouillon : l’éditeur cherche une mélodie et l’écrit en ABC. Vérifiez le brouillon, puis appliquez-le ou laissez-le. Un seul instrument bien clair donne le meilleur résultat.",
    "Voices without any music can be removed after an import. The editor checks first that nothing is lost.":
      "Les voix sans musique peuvent être retirées après une importation. L’éditeur vérifie d’abord que rien n’est perdu.",
    "The built-in sound bank has the 128 General MIDI instruments and drums. It needs no connection.":
      "La banque de sons intégrée contient les 128 instruments General MIDI et la batterie. Elle n’a besoin d’aucune connexion.",
    "“Sound settings”, behind the logo, sets level, reverb and chorus. It also loads a SoundFont 2 bank of your own, which plays until you close the editor.":
      "« Réglages du son », derrière le logo, règle le niveau, la réverbération et le chorus. On y charge aussi sa propre banque SoundFont 2, qui joue jusqu’à la fermeture de l’éditeur.",
    "Every export shows its progress and what could not be carried over. Read the report, then save the file when the countdown has ended.":
      "Chaque exportation montre sa progression et ce qui n’a pas pu être repris. Lisez le rapport, puis enregistrez le fichier à la fin du compte à rebours.",
    "Everything: text, annotations, sound settings and the imported file.":
      "Tout : texte, annotations, réglages du son et fichier importé.",
    "The text as it stands, for any other ABC program.":
      "Le texte tel qu’il est, pour tout autre programme ABC.",
    "Pages to print.": "Des pages à imprimer.",
    "A drawing that stays sharp at every size.": "Un dessin qui reste net à toutes les tailles.",
    "The notes, for a sequencer or another notation program.":
      "Les notes, pour un séquenceur ou un autre programme de notation.",
    "What you hear, with the sound bank and its effects.":
      "Ce que vous entendez, avec la banque de sons et ses effets.",
    "One file in which a student can practise the piece.":
      "Un seul fichier dans lequel un élève peut travailler le morceau.",
    "MOD and XM files hold the notes together with the samples that play them. MOD has four channels, XM up to thirty-two.":
      "Les fichiers MOD et XM réunissent les notes et les échantillons qui les jouent. MOD a quatre canaux, XM jusqu’à trente-deux.",
    "The choices for an XM module": "Les choix pour un module XM",
    "The automatic mode keeps editable patterns where it can, and renders the rest as sound. When a module has fewer channels than the music has notes, mixed samples, fast arpeggios and free channels keep more of it. The report names what is lost; you accept it before the file is written.":
      "Le mode automatique garde des motifs modifiables là où il le peut, et rend le reste en son. Quand un module a moins de canaux que la musique n’a de notes, des échantillons mêlés, des arpèges rapides et les canaux libres en gardent davantage. Le rapport nomme ce qui se perd ; vous l’acceptez avant que le fichier ne soit écrit.",
    "“Save” keeps the project in the library of this browser or application. Search it by title, and open, rename, duplicate or delete projects there.":
      "« Enregistrer » garde le projet dans la bibliothèque de ce navigateur ou de cette application. Cherchez-y un projet par son titre ; ouvrez, renommez, dupliquez ou supprimez-le.",
    "The library": "La bibliothèque",
    "Undo and redo go back and forth by up to five steps, whichever view the change was made in. If the editor closes unexpectedly, it offers the last state at the next start.":
      "Annuler et rétablir reculent et avancent de cinq étapes au plus, quelle que soit la vue du changement. Si l’éditeur se ferme de façon imprévue, il propose le dernier état au démarrage suivant.",
    "The library belongs to one computer. Export a project now and then, and keep that file somewhere safe.":
      "La bibliothèque appartient à un seul ordinateur. Exportez un projet de temps en temps et gardez ce fichier en lieu sûr.",
    "Save the project": "Enregistrer le projet",
    "Close a dialog": "Fermer une fenêtre",
    "Cut, copy and paste notes in the tracker": "Couper, copier et coller des notes dans le tracker",
    "Transpose the tracker’s selection by a semitone": "Transposer la sélection du tracker d’un demi-ton",
    "Transpose it by an octave": "La transposer d’une octave",
    "Select all notes of the tracker": "Sélectionner toutes les notes du tracker",
    "Duplicate the selected notes": "Dupliquer les notes choisies",
    "Type a part of its name, as it stands in the editor.":
      "Tapez une partie de son nom, tel qu’il est dans l’éditeur.",
    "Programs that speak the Model Context Protocol can read the open music, change it in steps that you can undo, play it, and import and export files. They reach only this computer, and only after you have connected them.":
      "Les programmes qui parlent le Model Context Protocol peuvent lire la musique ouverte, la changer par étapes que vous pouvez annuler, la jouer, importer et exporter des fichiers. Ils n’atteignent que cet ordinateur, et seulement après que vous les avez connectés.",
    "Read the MCP guide": "Lire le guide MCP",
    "Look it up in the technical reference": "Chercher dans la référence technique",
    "The music signs are under the SIL Open Font License 1.1. The licence of the sound bank stands in the editor’s help, with those of the libraries that the editor carries.":
      "Les signes musicaux sont sous la SIL Open Font License 1.1. La licence de la banque de sons est dans l’aide de l’éditeur, avec celles des bibliothèques qu’il contient.",
    "Close ×": "Fermer ×",
    Chapters: "Chapitres",
    "Enlarged application screenshot": "Capture d’écran agrandie de l’application",
    "Try velocity, annotation, loop, export…": "Essayez vélocité, annotation, boucle, exporter…",
    "Velmora desktop guide": "Guide de l’édition de bureau de Velmora",
    "Back to the user guide": "Retour au guide de l’utilisateur",
    "Desktop guide": "Guide de l’édition de bureau",
    "What the Windows edition adds to the editor.": "Ce que l’édition Windows ajoute à l’éditeur.",
    "Velmora instrument guide": "Guide des instruments de Velmora",
    Piano: "Piano",
    "Guitar and bass": "Guitare et basse",
    "Recorder and whistles": "Flûte à bec et flûtes droites",
    Tuner: "Accordeur",
    "MIDI instruments": "Instruments MIDI",
    "Transposition and tunings": "Transposition et accordages",
    "Instrument guide": "Guide des instruments",
    "A lesson shows where each note lies on your instrument, and listens while you practise.":
      "Une leçon montre où chaque note se trouve sur votre instrument, et vous écoute travailler.",
    "The keyboard strip lights up the notes of the chosen voices. In an exercise it shows the next keys to play.":
      "Le clavier éclaire les notes des voix choisies. Dans un exercice, il montre les prochaines touches à jouer.",
    "The diagram suggests a string and a fret for each note. Guitars have six to nine strings or twelve, basses four to seven.":
      "Le schéma propose une corde et une case pour chaque note. Les guitares ont de six à neuf cordes, ou douze ; les basses de quatre à sept.",
    "Filled holes are closed. A note that the instrument cannot play is named, never guessed.":
      "Les trous pleins sont fermés. Une note que l’instrument ne peut pas jouer est signalée, jamais devinée.",
    "Play one string and let it ring. The tuner shows how far it is off, and whether to raise or lower it. It needs the microphone, which it releases when you close it.":
      "Jouez une corde et laissez-la sonner. L’accordeur montre l’écart et dit s’il faut monter ou baisser. Il a besoin du microphone, qu’il libère quand vous le fermez.",
    "Connect the instrument, press “Connect MIDI” in the lesson, and choose its port. A right chord takes you on; a wrong note leaves you where you are.":
      "Branchez l’instrument, appuyez sur « Connecter le MIDI » dans la leçon et choisissez son port. Un accord juste vous fait avancer ; une fausse note vous laisse où vous êtes.",
    "Display transposition moves the diagrams only, for transposing instruments or a capo. A custom tuning lists the MIDI pitches of the open strings from low to high.":
      "La transposition de l’affichage ne déplace que les schémas, pour les instruments transpositeurs ou un capodastre. Un accordage personnel est la liste des notes MIDI des cordes à vide, du grave à l’aigu.",
    "Velmora MCP guide": "Guide MCP de Velmora",
    "Lesson chapter language": "Langue du chapitre sur les leçons",
    "Connect a program": "Connecter un programme",
    "The first five calls": "Les cinq premiers appels",
    "Read and edit": "Lire et modifier",
    "Questions and confirmations": "Questions et confirmations",
    Files: "Fichiers",
    "HTML Lesson": "Leçon HTML",
    YuE2: "YuE2",
    "Technical reference": "Référence technique",
    "Let a program read, change, play and export the music that is open in your editor.":
      "Laissez un programme lire, changer, jouer et exporter la musique ouverte dans votre éditeur.",
    "In your client, add a server that runs this command over standard input and output.":
      "Dans votre client, ajoutez un serveur qui lance cette commande par l’entrée et la sortie standard.",
    "The desktop edition writes this entry for you.": "L’édition de bureau écrit cette entrée pour vous.",
    "Opens the editor in the browser.": "Ouvre l’éditeur dans le navigateur.",
    "Names the open editors and lessons, with the revision of each document.":
      "Nomme les éditeurs et les leçons ouverts, avec la révision de chaque document.",
    "Tells which operations there are and what they take.":
      "Dit quelles opérations existent et ce qu’elles attendent.",
    "Reads the text, the notes, the mix, the score and more.":
      "Lit le texte, les notes, le mixage, la partition et davantage.",
    "Changes the music.": "Change la musique.",
    "This call raises the chosen notes by an octave. If somebody has changed the document meanwhile, it is refused: read again, then repeat it with the new revision.":
      "Cet appel monte les notes choisies d’une octave. Si quelqu’un a changé le document entre-temps, il est refusé : relisez, puis répétez-le avec la nouvelle révision.",
    "Starts an export.": "Commence une exportation.",
    "Tells how far it is, and collects the file.": "Dit où elle en est, et récupère le fichier.",
    "Hands files over in both directions.": "Transmet des fichiers dans les deux sens.",
    "Opens a file that was handed over.": "Ouvre un fichier transmis.",
    "Open only lessons you trust: an opened HTML file runs at the editor’s address and can read the library.":
      "N’ouvrez que des leçons de confiance : un fichier HTML ouvert s’exécute à l’adresse de l’éditeur et peut lire la bibliothèque.",
    "Velmora technical reference": "Référence technique de Velmora",
    "Lesson parameters": "Paramètres des leçons",
    Operations: "Opérations",
    "File formats": "Formats de fichier",
    "Names and values, for links, launchers and programs.":
      "Noms et valeurs, pour les liens, les lanceurs et les programmes.",
    "They stand behind the editor’s address, joined by “&”, or in its startup console.":
      "Elles se placent derrière l’adresse de l’éditeur, jointes par « & », ou dans sa console de démarrage.",
    Option: "Option",
    Values: "Valeurs",
    "What it does": "Ce qu’elle fait",
    "Play ABC ornaments.": "Jouer les ornements ABC.",
    "They stand behind the address of an exported lesson.":
      "Ils se placent derrière l’adresse d’une leçon exportée.",
    Parameter: "Paramètre",
    "At first": "Au départ",
    "Programs call these in the open editor. The capabilities that it reports describe their parameters.":
      "Les programmes les appellent dans l’éditeur ouvert. Les capacités qu’il annonce décrivent leurs paramètres.",
    "What the editor reads and writes.": "Ce que l’éditeur lit et écrit.",
    Format: "Format",
    Audio: "Audio",
  },
};
