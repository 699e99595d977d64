/*
 * Holds the Greek wording for the guide pages as plain data, with nothing computed or changed at
 * load. The headline strings go by position and the lesson labels by short property names, whereas
 * the body text is a flat table whose property names are the English sentences. Looking up
 * el.texts["Adds a note."] therefore gives "Προσθέτει μια νότα." directly, with no separate
 * identifier in between. Because the type import is erased on compilation, only the constant
 * remains at run time.
 */
import type { CompleteTranslation } from "../types";

/**
 * The order in hero matters because its entries have no names: the first two strings run on as one
 * sentence, and the third is the Windows installer line. In texts, translate only the right-hand
 * side; altering a key, even its punctuation, makes a lookup by the old English text return
 * undefined. Values use the polite plural and set control names in «…», so a renamed control needs
 * its quoted name changed here too. The raised dot · serves as the Greek semicolon in sentences
 * but as a plain separator in captions. "Τη διαγράφει." is feminine to agree with "νότα", so it
 * does not suit every noun.
 */
export const el: CompleteTranslation = {
  hero: ["Από την πρώτη νότα", "ως το ολοκληρωμένο κομμάτι.", "Windows 64-bit · Πρόγραμμα εγκατάστασης ↓"],
  lesson: {
    language: "Γλώσσα του κεφαλαίου για τα μαθήματα",
    title: "Μάθημα HTML: μάθηση από την παρτιτούρα",
    startup: "Άνοιγμα με τις σωστές επιλογές",
    captions: {
      focus: "Παρτιτούρα · δύο γραμμές κάθε φορά",
      recorder: "Φλογέρα μπαρόκ · ντο · Πιάνο",
      tab: "Ταμπλατούρα · Κιθάρα",
      drums: "Κρουστά",
      console: "Κονσόλα εκκίνησης",
      status: "Κατάσταση αναπαραγωγής",
    },
  },
  texts: {
    Language: "Γλώσσα",
    "Current palette:": "Τρέχουσα παλέτα:",
    controls: "στοιχεία",
    matching: "για",
    "Try a shorter term.": "Δοκιμάστε μια πιο σύντομη λέξη.",
    "Velmora user guide": "Οδηγός χρήστη του Velmora",
    Velmora: "Velmora",
    "Open the editor": "Άνοιγμα του επεξεργαστή",
    Appearance: "Εμφάνιση",
    Workspace: "Χώρος εργασίας",
    "Writing ABC": "Γραφή σε ABC",
    Annotations: "Σημειώσεις",
    "Importing files and recordings": "Εισαγωγή αρχείων και ηχογραφήσεων",
    Exporting: "Εξαγωγή",
    "Tracker modules": "Αρχεία module",
    "Library and recovery": "Βιβλιοθήκη και ανάκτηση",
    "Find a control": "Εύρεση στοιχείου ελέγχου",
    "Remote control": "Απομακρυσμένος έλεγχος",
    "Desktop edition": "Έκδοση για υπολογιστή",
    "Velmora turns ABC text into a score, plays it, and lets you edit it wherever you like to work. Everything runs on your own computer.":
      "Το Velmora μετατρέπει το κείμενο ABC σε παρτιτούρα, την παίζει και σας αφήνει να την επεξεργαστείτε όπου σας βολεύει. Όλα γίνονται στον υπολογιστή σας.",
    "The editor: ABC text on the left, the score on the right, the transport above":
      "Ο επεξεργαστής: το κείμενο ABC αριστερά, η παρτιτούρα δεξιά, τα πλήκτρα αναπαραγωγής επάνω",
    "Choose one of seventeen palettes. The buttons below show them on this page; in the editor they stand behind the logo, under “Interface style”.":
      "Διαλέξτε μία από τις δεκαεπτά παλέτες. Τα κουμπιά παρακάτω τις δείχνουν σε αυτή τη σελίδα· στον επεξεργαστή βρίσκονται πίσω από το λογότυπο, στο «Στυλ περιβάλλοντος».",
    "The same menu sets the size of the interface. The language menu at the top right offers twenty languages and changes the whole editor at once.":
      "Το ίδιο μενού ορίζει το μέγεθος του περιβάλλοντος. Το μενού γλώσσας, επάνω δεξιά, προσφέρει είκοσι γλώσσες και αλλάζει αμέσως όλον τον επεξεργαστή.",
    "The editor in a dark palette": "Ο επεξεργαστής με σκούρα παλέτα",
    "The classic layout has two panes: the ABC text, and beside it the score, the piano roll or the tracker. The studio layout shows all four at once. Choose the layout in the menu behind the logo.":
      "Η κλασική διάταξη έχει δύο πλαίσια: το κείμενο ABC και δίπλα του την παρτιτούρα, το piano roll ή το tracker. Η διάταξη στούντιο τα δείχνει και τα τέσσερα μαζί. Επιλέξτε τη διάταξη στο μενού πίσω από το λογότυπο.",
    "The studio layout: text, score, piano roll and tracker together":
      "Η διάταξη στούντιο: κείμενο, παρτιτούρα, piano roll και tracker μαζί",
    "Drag the boundary between two panes to change their sizes.":
      "Σύρετε το όριο ανάμεσα σε δύο πλαίσια για να αλλάξετε το μέγεθός τους.",
    "The window button of a pane opens it in a window of its own, on a second screen if you have one.":
      "Το κουμπί παραθύρου ενός πλαισίου το ανοίγει σε δικό του παράθυρο, ακόμη και σε δεύτερη οθόνη, αν έχετε.",
    "The menu behind the logo also has full screen, compact windows and the default layout.":
      "Το μενού πίσω από το λογότυπο έχει επίσης την πλήρη οθόνη, τα συμπαγή παράθυρα και την προεπιλεγμένη διάταξη.",
    "When the editor is slow": "Όταν ο επεξεργαστής αργεί",
    "Economy mode saves work while music plays. To find out what takes the time, record a performance profile: work as usual for a while, stop the recording, and read its advice.":
      "Η λειτουργία οικονομίας μειώνει τη δουλειά όσο παίζει η μουσική. Για να βρείτε τι παίρνει χρόνο, καταγράψτε ένα προφίλ επιδόσεων: δουλέψτε για λίγο όπως συνήθως, σταματήστε την εγγραφή και διαβάστε τις συμβουλές.",
    "Type or paste ABC into the text pane. The score follows as you write, and a click on a note finds its place in the text.":
      "Γράψτε ή επικολλήστε ABC στο πλαίσιο κειμένου. Η παρτιτούρα ακολουθεί καθώς γράφετε, και ένα κλικ σε μια νότα βρίσκει τη θέση της στο κείμενο.",
    "“Templates” starts a tune for a scale, a song, a reel, a duo or a trio.":
      "Το «Πρότυπα» ξεκινά ένα κομμάτι: μια κλίμακα, ένα τραγούδι, ένα reel, ένα ντούο ή ένα τρίο.",
    "“Palette” writes notes, accidentals, lengths and bar lines for you.":
      "Το «Παλέτα» γράφει για εσάς νότες, αλλοιώσεις, διάρκειες και διαστολές.",
    "“Lyrics” keeps the verses line by line below the melody.":
      "Το «Στίχοι» κρατά τις στροφές γραμμή γραμμή κάτω από τη μελωδία.",
    "“Transpose” moves the whole tune by semitones.": "Το «Μεταφορά» μετακινεί όλο το κομμάτι κατά ημιτόνια.",
    "“Harmonize” proposes chord symbols above the melody.":
      "Το «Εναρμόνιση» προτείνει συγχορδίες πάνω από τη μελωδία.",
    "“Validate” checks the text without rewriting it.":
      "Το «Έλεγχος» ελέγχει το κείμενο χωρίς να το ξαναγράψει.",
    "A file may hold many tunes. The list above the text chooses the one that you see and hear.":
      "Ένα αρχείο μπορεί να έχει πολλά κομμάτια. Η λίστα πάνω από το κείμενο επιλέγει αυτό που βλέπετε και ακούτε.",
    "In the score": "Στην παρτιτούρα",
    "Select a note, then raise or lower it with the sharp and flat buttons or with Alt and the arrow keys. “Options” sets the size of the score, the swing and the chord grid.":
      "Επιλέξτε μια νότα και ανεβάστε ή κατεβάστε την με τα κουμπιά δίεσης και ύφεσης ή με το Alt και τα βέλη. Το «Επιλογές» ορίζει το μέγεθος της παρτιτούρας, το σουίνγκ και το πλέγμα συγχορδιών.",
    "Set “Notation” to tablature and choose a guitar or a bass. The editor suggests a string and a fret for each note, also in a tuning of your own.":
      "Βάλτε τη «Σημειογραφία» σε ταμπλατούρα και επιλέξτε κιθάρα ή μπάσο. Ο επεξεργαστής προτείνει χορδή και τάστο για κάθε νότα, ακόμη και σε δικό σας κούρδισμα.",
    "Tablature of the followed voice": "Ταμπλατούρα της φωνής που παρακολουθείται",
    "“Annotate” opens a palette of fingerings, dynamics, articulations, breaths, ornaments, tempo marks, arrows and free texts. Choose a sign, then click where it belongs.":
      "Το «Σημειώσεις» ανοίγει μια παλέτα με δαχτυλισμούς, δυναμικές, αρθρώσεις, αναπνοές, στολίδια, ενδείξεις τέμπο, βέλη και ελεύθερα κείμενα. Επιλέξτε ένα σημάδι και κάντε κλικ εκεί όπου ανήκει.",
    "The palette of annotations beside the score": "Η παλέτα σημειώσεων δίπλα στην παρτιτούρα",
    "An annotation holds on to its note and moves with it. Drag it to another place. Right-click it to change its text, duplicate it or delete it.":
      "Μια σημείωση μένει δεμένη με τη νότα της και μετακινείται μαζί της. Σύρετέ την σε άλλη θέση. Με δεξί κλικ αλλάζετε το κείμενό της, τη διπλασιάζετε ή τη διαγράφετε.",
    "“Auto-annotate” proposes section letters, phrases, dynamics, the climax, breaths and fingerings. “Clear automatic” removes these and keeps your own.":
      "Το «Αυτόματες σημειώσεις» προτείνει γράμματα ενοτήτων, φράσεις, δυναμικές, την κορύφωση, αναπνοές και δαχτυλισμούς. Το «Σβήσε auto» τις αφαιρεί και κρατά τις δικές σας.",
    "Each bar is a note: its place is the time, its height the pitch. What you change here is written back into the ABC text.":
      "Κάθε μπάρα είναι μια νότα: η θέση της είναι ο χρόνος, το ύψος της ο τόνος. Ό,τι αλλάζετε εδώ ξαναγράφεται στο κείμενο ABC.",
    "The piano roll": "Το piano roll",
    "Click a note": "Κλικ σε μια νότα",
    "Selects it; with Shift, adds it to the selection.":
      "Την επιλέγει· με το Shift την προσθέτει στην επιλογή.",
    "Drag a note": "Σύρσιμο μιας νότας",
    "Moves it in time and pitch.": "Τη μετακινεί στον χρόνο και στο τονικό ύψος.",
    "Drag its right edge": "Σύρσιμο της δεξιάς άκρης της",
    "Changes its length.": "Αλλάζει τη διάρκειά της.",
    "Double-click an empty place": "Διπλό κλικ σε κενή θέση",
    "Adds a note.": "Προσθέτει μια νότα.",
    "Right-click a note": "Δεξί κλικ σε μια νότα",
    "Deletes it.": "Τη διαγράφει.",
    "Shift and drag": "Shift και σύρσιμο",
    "Selects everything in a rectangle.": "Επιλέγει ό,τι βρίσκεται σε ένα ορθογώνιο.",
    "Ctrl and wheel": "Ctrl και ροδέλα",
    "Zooms.": "Μεγεθύνει ή σμικρύνει.",
    "Each column is a voice, each row a step in time. Choose the step from a quarter to a thirty-second.":
      "Κάθε στήλη είναι μια φωνή, κάθε γραμμή ένα βήμα στον χρόνο. Επιλέξτε το βήμα, από τέταρτο έως τριακοστό δεύτερο.",
    "The tracker": "Το tracker",
    "Set “Keyboard input” to “Write notes” to enter music with the computer keyboard. The layout follows QWERTY, AZERTY or QWERTZ; octave, velocity and advance stand beside it.":
      "Βάλτε το «Νότες από το πληκτρολόγιο» σε «Γραφή νοτών» για να γράψετε μουσική με το πληκτρολόγιο του υπολογιστή. Η διάταξη ακολουθεί το QWERTY, το AZERTY ή το QWERTZ· δίπλα είναι η οκτάβα, η κρούση και το βήμα.",
    "Selected notes can be cut, copied, pasted into another voice, and transposed by semitones or octaves. Click a velocity, or turn the wheel over it, to make a note louder or softer.":
      "Τις επιλεγμένες νότες μπορείτε να τις αποκόψετε, να τις αντιγράψετε, να τις επικολλήσετε σε άλλη φωνή και να τις μεταφέρετε κατά ημιτόνια ή οκτάβες. Κάντε κλικ σε μια κρούση, ή γυρίστε τη ροδέλα πάνω της, για να ακούγεται η νότα πιο δυνατά ή πιο σιγά.",
    "The large key plays from the beginning, the one beside it from the cursor. The display shows the time, the measure and the tempo, which its two buttons change.":
      "Το μεγάλο πλήκτρο παίζει από την αρχή, το διπλανό του από τον δρομέα. Η οθόνη δείχνει χρόνο, μέτρο και τέμπο, που αλλάζει με τα δύο κουμπιά της.",
    "“Voices” opens the mixer: volume, mute and solo for each voice.":
      "Το «Φωνές» ανοίγει τον μίκτη: ένταση, σίγαση και σόλο για κάθε φωνή.",
    "An imported MIDI file can be heard as it was, or as the ABC text has it: choose MIDI or ABC as the source.":
      "Ένα αρχείο MIDI που εισαγάγατε ακούγεται όπως ήταν ή όπως το γράφει το κείμενο ABC: επιλέξτε MIDI ή ABC ως πηγή.",
    "The metronome clicks along, or alone when nothing plays.":
      "Ο μετρονόμος χτυπά μαζί με τη μουσική, ή μόνος του όταν δεν παίζει τίποτα.",
    "The lock beside a pane’s voice keeps the music in view while it plays.":
      "Η κλειδαριά δίπλα στη φωνή ενός πλαισίου κρατά τη μουσική μπροστά σας όσο παίζει.",
    "The mixer": "Ο μίκτης",
    "Repeat a passage": "Επανάληψη ενός αποσπάσματος",
    "Set A where the passage begins and B where it ends; B itself is not played. Alt and click sets A in any view, Alt, Shift and click sets B. The loop can be exported alone.":
      "Ορίστε το A εκεί όπου αρχίζει το απόσπασμα και το B εκεί όπου τελειώνει· το ίδιο το B δεν παίζεται. Alt και κλικ ορίζει το A σε οποιαδήποτε προβολή· Alt, Shift και κλικ ορίζει το B. Ο βρόχος εξάγεται και μόνος του.",
    "The “Import” menu opens ABC, MIDI and MusicXML files. A dialog shows the voices that were found before anything is replaced. The original file stays with the project and can be exported unchanged.":
      "Το μενού «Εισαγωγή» ανοίγει αρχεία ABC, MIDI και MusicXML. Ένα παράθυρο δείχνει τις φωνές που βρέθηκαν πριν αντικατασταθεί οτιδήποτε. Το αρχικό αρχείο μένει στο έργο και εξάγεται αναλλοίωτο.",
    "“Import audio” turns a recording into a draft: the editor listens for a melody and writes it as ABC. Check the draft, then apply it or leave it. One clear instrument gives the best result.":
      "Το «Εισαγωγή ήχου» μετατρέπει μια ηχογράφηση σε προσχέδιο: ο επεξεργαστής ψάχνει μια μελωδία και τη γράφει σε ABC. Ελέγξτε το προσχέδιο και εφαρμόστε το ή αφήστε το. Ένα μόνο, καθαρό όργανο δίνει το καλύτερο αποτέλεσμα.",
    "Voices without any music can be removed after an import. The editor checks first that nothing is lost.":
      "Μετά από μια εισαγωγή μπορείτε να αφαιρέσετε τις φωνές χωρίς μουσική. Ο επεξεργαστής ελέγχει πρώτα ότι δεν χάνεται τίποτα.",
    "The built-in sound bank has the 128 General MIDI instruments and drums. It needs no connection.":
      "Η ενσωματωμένη τράπεζα ήχων έχει τα 128 όργανα του General MIDI και τα ντραμς. Δεν χρειάζεται σύνδεση.",
    "“Sound settings”, behind the logo, sets level, reverb and chorus. It also loads a SoundFont 2 bank of your own, which plays until you close the editor.":
      "Το «Ρυθμίσεις ήχου», πίσω από το λογότυπο, ρυθμίζει τη στάθμη, την αντήχηση και το chorus. Φορτώνει επίσης μια δική σας τράπεζα SoundFont 2, που παίζει μέχρι να κλείσετε τον επεξεργαστή.",
    "Every export shows its progress and what could not be carried over. Read the report, then save the file when the countdown has ended.":
      "Κάθε εξαγωγή δείχνει την πρόοδό της και ό,τι δεν ήταν δυνατό να διατηρηθεί. Διαβάστε την αναφορά και αποθηκεύστε το αρχείο όταν τελειώσει η αντίστροφη μέτρηση.",
    "Everything: text, annotations, sound settings and the imported file.":
      "Τα πάντα: κείμενο, σημειώσεις, ρυθμίσεις ήχου και το αρχείο που εισαγάγατε.",
    "The text as it stands, for any other ABC program.":
      "Το κείμενο όπως είναι, για οποιοδήποτε άλλο πρόγραμμα ABC.",
    "Pages to print.": "Σελίδες για εκτύπωση.",
    "A drawing that stays sharp at every size.": "Ένα σχέδιο που μένει καθαρό σε κάθε μέγεθος.",
    "The notes, for a sequencer or another notation program.":
      "Οι νότες, για ένα sequencer ή άλλο πρόγραμμα μουσικής σημειογραφίας.",
    "What you hear, with the sound bank and its effects.": "Ό,τι ακούτε, με την τράπεζα ήχων και τα εφέ της.",
    "One file in which a student can practise the piece.":
      "Ένα μόνο αρχείο, με το οποίο ένας μαθητής μπορεί να μελετήσει το κομμάτι.",
    "MOD and XM files hold the notes together with the samples that play them. MOD has four channels, XM up to thirty-two.":
      "Τα αρχεία MOD και XM έχουν τις νότες μαζί με τα δείγματα που τις παίζουν. Το MOD έχει τέσσερα κανάλια, το XM έως τριάντα δύο.",
    "The choices for an XM module": "Οι επιλογές για ένα αρχείο XM",
    "The automatic mode keeps editable patterns where it can, and renders the rest as sound. When a module has fewer channels than the music has notes, mixed samples, fast arpeggios and free channels keep more of it. The report names what is lost; you accept it before the file is written.":
      "Η αυτόματη λειτουργία κρατά επεξεργάσιμα μοτίβα όπου μπορεί και μετατρέπει τα υπόλοιπα σε ήχο. Όταν τα κανάλια είναι λιγότερα από τις νότες της μουσικής, τα μικτά δείγματα, τα γρήγορα αρπίσματα και τα ελεύθερα κανάλια διατηρούν περισσότερες. Η αναφορά λέει τι χάνεται· την αποδέχεστε πριν γραφτεί το αρχείο.",
    "“Save” keeps the project in the library of this browser or application. Search it by title, and open, rename, duplicate or delete projects there.":
      "Το «Αποθήκευση» κρατά το έργο στη βιβλιοθήκη αυτού του προγράμματος περιήγησης ή αυτής της εφαρμογής. Εκεί το αναζητάτε με τον τίτλο του, και ανοίγετε, μετονομάζετε, αντιγράφετε ή διαγράφετε έργα.",
    "The library": "Η βιβλιοθήκη",
    "Undo and redo go back and forth by up to five steps, whichever view the change was made in. If the editor closes unexpectedly, it offers the last state at the next start.":
      "Η αναίρεση και η επανάληψη πηγαίνουν πίσω και μπροστά έως πέντε βήματα, σε όποια προβολή κι αν έγινε η αλλαγή. Αν ο επεξεργαστής κλείσει απρόσμενα, προτείνει την τελευταία κατάσταση στην επόμενη εκκίνηση.",
    "The library belongs to one computer. Export a project now and then, and keep that file somewhere safe.":
      "Η βιβλιοθήκη ανήκει σε έναν μόνο υπολογιστή. Εξάγετε πότε πότε ένα έργο και φυλάξτε το αρχείο σε ασφαλές μέρος.",
    "Save the project": "Αποθήκευση του έργου",
    "Close a dialog": "Κλείσιμο ενός παραθύρου διαλόγου",
    "Cut, copy and paste notes in the tracker": "Αποκοπή, αντιγραφή και επικόλληση νοτών στο tracker",
    "Transpose the tracker’s selection by a semitone": "Μεταφορά της επιλογής του tracker κατά ένα ημιτόνιο",
    "Transpose it by an octave": "Μεταφορά της κατά μία οκτάβα",
    "Select all notes of the tracker": "Επιλογή όλων των νοτών του tracker",
    "Duplicate the selected notes": "Διπλασιασμός των επιλεγμένων νοτών",
    "Type a part of its name, as it stands in the editor.":
      "Γράψτε ένα μέρος του ονόματός του, όπως εμφανίζεται στον επεξεργαστή.",
    "Programs that speak the Model Context Protocol can read the open music, change it in steps that you can undo, play it, and import and export files. They reach only this computer, and only after you have connected them.":
      "Προγράμματα που μιλούν το Model Context Protocol μπορούν να διαβάσουν την ανοιχτή μουσική, να την αλλάξουν με βήματα που αναιρούνται, να την παίξουν, και να εισαγάγουν και να εξαγάγουν αρχεία. Φτάνουν μόνο σε αυτόν τον υπολογιστή, και μόνο αφού τα συνδέσετε.",
    "Read the MCP guide": "Διαβάστε τον οδηγό MCP",
    "Look it up in the technical reference": "Αναζητήστε το στην τεχνική αναφορά",
    "The music signs are under the SIL Open Font License 1.1. The licence of the sound bank stands in the editor’s help, with those of the libraries that the editor carries.":
      "Τα μουσικά σύμβολα διατίθενται με την SIL Open Font License 1.1. Η άδεια της τράπεζας ήχων βρίσκεται στη βοήθεια του επεξεργαστή, μαζί με τις άδειες των βιβλιοθηκών που περιέχει.",
    "Close ×": "Κλείσιμο ×",
    Chapters: "Κεφάλαια",
    "Enlarged application screenshot": "Μεγέθυνση στιγμιότυπου της εφαρμογής",
    "Try velocity, annotation, loop, export…": "Δοκιμάστε κρούση, σημειώσεις, βρόχος, εξαγωγή…",
    "Velmora desktop guide": "Οδηγός του Velmora για υπολογιστή",
    "Back to the user guide": "Πίσω στον οδηγό χρήστη",
    "Desktop guide": "Οδηγός για υπολογιστή",
    "What the Windows edition adds to the editor.": "Τι προσθέτει στον επεξεργαστή η έκδοση για Windows.",
    "Velmora instrument guide": "Οδηγός οργάνων του Velmora",
    Piano: "Πιάνο",
    "Guitar and bass": "Κιθάρα και μπάσο",
    "Recorder and whistles": "Φλογέρες",
    Tuner: "Κουρδιστήρι",
    "MIDI instruments": "Όργανα MIDI",
    "Transposition and tunings": "Μεταφορά και κουρδίσματα",
    "Instrument guide": "Οδηγός οργάνων",
    "A lesson shows where each note lies on your instrument, and listens while you practise.":
      "Ένα μάθημα δείχνει πού βρίσκεται κάθε νότα στο όργανό σας και σας ακούει όσο μελετάτε.",
    "The keyboard strip lights up the notes of the chosen voices. In an exercise it shows the next keys to play.":
      "Το κλαβιέ φωτίζει τις νότες των επιλεγμένων φωνών. Σε μια άσκηση δείχνει τα επόμενα πλήκτρα που θα παίξετε.",
    "The diagram suggests a string and a fret for each note. Guitars have six to nine strings or twelve, basses four to seven.":
      "Το σχέδιο προτείνει χορδή και τάστο για κάθε νότα. Οι κιθάρες έχουν έξι έως εννέα χορδές ή δώδεκα, τα μπάσα τέσσερις έως επτά.",
    "Filled holes are closed. A note that the instrument cannot play is named, never guessed.":
      "Οι γεμάτες τρύπες είναι κλειστές. Μια νότα που το όργανο δεν μπορεί να παίξει αναφέρεται, ποτέ δεν μαντεύεται.",
    "Play one string and let it ring. The tuner shows how far it is off, and whether to raise or lower it. It needs the microphone, which it releases when you close it.":
      "Παίξτε μία χορδή και αφήστε την να ηχεί. Το κουρδιστήρι δείχνει πόσο απέχει και αν πρέπει να ανέβει ή να κατέβει. Χρειάζεται το μικρόφωνο, που το αφήνει όταν το κλείσετε.",
    "Connect the instrument, press “Connect MIDI” in the lesson, and choose its port. A right chord takes you on; a wrong note leaves you where you are.":
      "Συνδέστε το όργανο, πατήστε «Σύνδεση MIDI» στο μάθημα και επιλέξτε τη θύρα του. Μια σωστή συγχορδία σάς πάει παρακάτω· μια λάθος νότα σάς αφήνει εκεί που είστε.",
    "Display transposition moves the diagrams only, for transposing instruments or a capo. A custom tuning lists the MIDI pitches of the open strings from low to high.":
      "Η μεταφορά της προβολής μετακινεί μόνο τα σχέδια, για όργανα μεταφοράς ή για καποτάστο. Ένα δικό σας κούρδισμα είναι μια λίστα με τα ύψη MIDI των ανοιχτών χορδών, από χαμηλό σε υψηλό.",
    "Velmora MCP guide": "Οδηγός MCP του Velmora",
    "Lesson chapter language": "Γλώσσα του κεφαλαίου για τα μαθήματα",
    "Connect a program": "Σύνδεση ενός προγράμματος",
    "The first five calls": "Οι πρώτες πέντε κλήσεις",
    "Read and edit": "Ανάγνωση και επεξεργασία",
    "Questions and confirmations": "Ερωτήσεις και επιβεβαιώσεις",
    Files: "Αρχεία",
    "HTML Lesson": "Μάθημα HTML",
    YuE2: "YuE2",
    "Technical reference": "Τεχνική αναφορά",
    "Let a program read, change, play and export the music that is open in your editor.":
      "Αφήστε ένα πρόγραμμα να διαβάζει, να αλλάζει, να παίζει και να εξάγει τη μουσική που είναι ανοιχτή στον επεξεργαστή σας.",
    "In your client, add a server that runs this command over standard input and output.":
      "Στον πελάτη σας, προσθέστε έναν διακομιστή που εκτελεί αυτή την εντολή μέσω της τυπικής εισόδου και εξόδου.",
    "The desktop edition writes this entry for you.":
      "Η έκδοση για υπολογιστή γράφει αυτή την καταχώριση για εσάς.",
    "Opens the editor in the browser.": "Ανοίγει τον επεξεργαστή στο πρόγραμμα περιήγησης.",
    "Names the open editors and lessons, with the revision of each document.":
      "Ονομάζει τους ανοιχτούς επεξεργαστές και τα ανοιχτά μαθήματα, με την αναθεώρηση κάθε εγγράφου.",
    "Tells which operations there are and what they take.":
      "Λέει ποιες λειτουργίες υπάρχουν και τι δέχονται.",
    "Reads the text, the notes, the mix, the score and more.":
      "Διαβάζει το κείμενο, τις νότες, τη μίξη, την παρτιτούρα και άλλα.",
    "Changes the music.": "Αλλάζει τη μουσική.",
    "This call raises the chosen notes by an octave. If somebody has changed the document meanwhile, it is refused: read again, then repeat it with the new revision.":
      "Αυτή η κλήση ανεβάζει τις επιλεγμένες νότες κατά μία οκτάβα. Αν στο μεταξύ κάποιος άλλαξε το έγγραφο, απορρίπτεται: διαβάστε ξανά και επαναλάβετέ την με τη νέα αναθεώρηση.",
    "Starts an export.": "Ξεκινά μια εξαγωγή.",
    "Tells how far it is, and collects the file.": "Λέει πού βρίσκεται και παραλαμβάνει το αρχείο.",
    "Hands files over in both directions.": "Παραδίδει αρχεία και προς τις δύο κατευθύνσεις.",
    "Opens a file that was handed over.": "Ανοίγει ένα αρχείο που παραδόθηκε.",
    "Open only lessons you trust: an opened HTML file runs at the editor’s address and can read the library.":
      "Να ανοίγετε μόνο μαθήματα που εμπιστεύεστε: ένα ανοιχτό αρχείο HTML εκτελείται στη διεύθυνση του επεξεργαστή και μπορεί να διαβάσει τη βιβλιοθήκη.",
    "Velmora technical reference": "Τεχνική αναφορά του Velmora",
    "Lesson parameters": "Παράμετροι των μαθημάτων",
    Operations: "Λειτουργίες",
    "File formats": "Μορφές αρχείων",
    "Names and values, for links, launchers and programs.":
      "Ονόματα και τιμές, για συνδέσμους, προγράμματα εκκίνησης και άλλα προγράμματα.",
    "They stand behind the editor’s address, joined by “&”, or in its startup console.":
      "Γράφονται μετά τη διεύθυνση του επεξεργαστή, ενωμένες με «&», ή στην κονσόλα εκκίνησής του.",
    Option: "Επιλογή",
    Values: "Τιμές",
    "What it does": "Τι κάνει",
    "Play ABC ornaments.": "Παίζει τα στολίδια του ABC.",
    "They stand behind the address of an exported lesson.":
      "Γράφονται μετά τη διεύθυνση ενός μαθήματος που έχει εξαχθεί.",
    Parameter: "Παράμετρος",
    "At first": "Αρχική τιμή",
    "Programs call these in the open editor. The capabilities that it reports describe their parameters.":
      "Τα προγράμματα τις καλούν στον ανοιχτό επεξεργαστή. Οι δυνατότητες που αναφέρει περιγράφουν τις παραμέτρους τους.",
    "What the editor reads and writes.": "Τι διαβάζει και τι γράφει ο επεξεργαστής.",
    Format: "Μορφή",
    Audio: "Ήχος",
  },
};
