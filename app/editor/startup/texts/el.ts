/*
 * Supplies the Greek wording for the startup console: one object for labels and messages, another
 * for the short explanations of the startup options. Both are constant lookups without functions
 * or placeholders, so a string picked by key is finished text and needs no formatting step. The
 * first object is keyed by the English sentences themselves, the second by option names, and both
 * key sets match those in en.ts. The import brings in types alone and is erased on compilation, so
 * loading this module does not load ./index at run time.
 */
import type { StartupDescriptions, StartupTexts } from "./index";

/**
 * Keys repeat the English texts character for character, final full stops included: "Document
 * loaded." and "Document loaded" would be two different keys. Rewording a sentence in en.ts
 * therefore means changing the key here as well, while a better Greek wording touches the
 * right-hand side alone. The raised dot in the message about a changed document is the Greek
 * semicolon; a Latin ; would read as a question mark. #help=1 and url --options stay as in English
 * because they quote input to be typed, not prose.
 */
export const texts: StartupTexts = {
  "Startup console": "Κονσόλα εκκίνησης",
  "Local file": "Τοπικό αρχείο",
  Cancel: "Άκυρο",
  Continue: "Συνέχεια",
  Close: "Κλείσιμο",
  Command: "Εντολή",
  Run: "Εκτέλεση",
  Help: "Βοήθεια",
  Themes: "Θέματα",
  Languages: "Γλώσσες",
  Status: "Κατάσταση",
  "Cancel startup": "Ακύρωση εκκίνησης",
  "Startup options": "Επιλογές εκκίνησης",
  "Choose file": "Επιλογή αρχείου",
  Start: "Έναρξη",
  "Unknown option": "Άγνωστη επιλογή",
  "Startup error": "Σφάλμα εκκίνησης",
  "Document loaded.": "Το έγγραφο φορτώθηκε.",
  "Playback started.": "Η αναπαραγωγή ξεκίνησε.",
  "Startup cancelled.": "Η εκκίνηση ακυρώθηκε.",
  "Document changed; startup cancelled.": "Το έγγραφο άλλαξε· η εκκίνηση ακυρώθηκε.",
  "Show startup arguments and examples": "Εμφάνιση ορισμάτων εκκίνησης και παραδειγμάτων",
  "Use the logo menu or #help=1 to list all startup arguments.":
    "Το μενού του λογότυπου ή το #help=1 εμφανίζει όλα τα ορίσματα εκκίνησης.",
  "This is an application console, not a Windows PowerShell process.":
    "Αυτή είναι κονσόλα της εφαρμογής, όχι διεργασία Windows PowerShell.",
  "Local paths are not read silently. Use the supplied launcher or choose the file explicitly.":
    "Οι τοπικές διαδρομές δεν διαβάζονται σιωπηλά. Χρησιμοποιήστε τον εκκινητή που παρέχεται ή επιλέξτε οι ίδιοι το αρχείο.",
  "Autoplay and full screen may require a click. Browser F11 full screen is not controlled by the page.":
    "Η αυτόματη αναπαραγωγή και η πλήρης οθόνη ίσως απαιτούν κλικ. Η σελίδα δεν ελέγχει την πλήρη οθόνη F11 του προγράμματος περιήγησης.",
  "Choose the requested local file, or use the supplied launcher.":
    "Επιλέξτε το ζητούμενο τοπικό αρχείο ή χρησιμοποιήστε τον εκκινητή που παρέχεται.",
  "The browser requires a click to enable audio or full screen.":
    "Το πρόγραμμα περιήγησης απαιτεί κλικ για τον ήχο ή την πλήρη οθόνη.",
  "Exit full screen before accessing a local file.": "Κλείστε την πλήρη οθόνη πριν ανοίξετε τοπικό αρχείο.",
  "Full screen closed. Continue to choose the local file.":
    "Η πλήρης οθόνη έκλεισε. Συνεχίστε για να επιλέξετε το τοπικό αρχείο.",
  "Options apply to this session; they do not overwrite saved interface preferences.":
    "Οι επιλογές ισχύουν για αυτή τη συνεδρία· δεν αντικαθιστούν τις αποθηκευμένες προτιμήσεις.",
  "Priority: URL fragment > URL query > launcher options > saved preferences.":
    "Προτεραιότητα: τμήμα URL > ερώτημα URL > επιλογές εκκινητή > αποθηκευμένες προτιμήσεις.",
  "Use url --options to display a reusable startup URL. No shell code is executed.":
    "Το url --options εμφανίζει μια διεύθυνση εκκίνησης για επανάληψη. Δεν εκτελείται κώδικας φλοιού.",
  "Full screen was refused by the browser.": "Το πρόγραμμα περιήγησης αρνήθηκε την πλήρη οθόνη.",
  "MusicXML conversion has documented limitations.": "Η μετατροπή MusicXML έχει τεκμηριωμένους περιορισμούς.",
};

/**
 * Keyed by option name, so a reworded English description leaves these keys valid, but the Greek
 * text must then be brought into line by hand, since no type compares meanings. Option names and
 * values quoted inside the prose, such as template, auto, midi and true, stay in Latin letters.
 * The step figures read as divisions of a whole note: 4 gives quarters, 16 gives four rows to a
 * quarter, and 12 gives three rows to a quarter, hence the triplet grid.
 */
export const descriptions: StartupDescriptions = {
  help: "Εμφανίζει αυτή την κονσόλα και όλες τις επιλογές· δεν φορτώνει ούτε παίζει αρχείο.",
  console: "Εμφανίζει την κονσόλα εκκίνησης αφού εφαρμοστούν οι άλλες επιλογές.",
  lang: "Γλώσσα περιβάλλοντος (δεκτοί και τοπικοί κωδικοί όπως fr-FR).",
  layout: "Κλασικός χώρος εργασίας με δύο πλαίσια ή Studio με τέσσερα.",
  view: "Ενεργή μουσική προβολή· στο Studio, η προβολή με την εστίαση.",
  theme: "Αναγνωριστικό θέματος περιβάλλοντος. Η εντολή themes τα εμφανίζει όλα.",
  zoom: "Μέγεθος περιβάλλοντος σε ποσοστό. Χωρίς αποθηκευμένη επιλογή: 90· η επαναφορά μένει 100.",
  file: "URL ή διαδρομή αρχείου ABC, MIDI, MusicXML ή έργου· οι τοπικές διαδρομές θέλουν ρητή επιλογή ή τον εκκινητή.",
  type: "Μορφή του προφορτωμένου εγγράφου· το auto αναγνωρίζει την κατάληξη ή την υπογραφή.",
  "abc-text": "Κείμενο ABC στη διεύθυνση, με κωδικοποίηση URL. Αποκλείει τα file, abc, template και library.",
  abc: "Υπάρχουσα παράμετρος κοινής χρήσης ABC με συμπίεση LZ (όχι απλό κείμενο ABC).",
  template: "Φορτώνει ένα ενσωματωμένο πρότυπο αντί για το τελευταίο έγγραφο.",
  library: "Ανοίγει έργο της βιβλιοθήκης με τον αριθμό του, στην ίδια διεύθυνση του προγράμματος περιήγησης.",
  restore: "Επαναφέρει την τελευταία συνεδρία μόνο αν δεν δοθεί έγγραφο (προεπιλογή: true).",
  source: "Πηγή δεδομένων αναπαραγωγής, όχι τράπεζα ήχων· το midi απαιτεί έγγραφο με MIDI εργασίας.",
  autoplay: "Ζητά αναπαραγωγή μετά τη φόρτωση· ζητά κλικ αν ο ήχος εμποδίζεται.",
  start: "Αρχική θέση σε δευτερόλεπτα της πηγής· η αναπαραγωγή αρχίζει από εκεί.",
  tempo: "Τέμπο αναπαραγωγής σε BPM· δεν ξαναγράφει τα πεδία Q:.",
  volume: "Γενική στάθμη ήχου σε ποσοστό· ισχύει για την κοινή μηχανή ήχου GM.",
  tune: "Αριθμός σκοπού σε συλλογή ABC, από το 1.",
  follow: "Ενεργοποιεί ή απενεργοποιεί την κλειδωμένη παρακολούθηση σε όλες τις μουσικές προβολές.",
  voice: "Ακριβές αναγνωριστικό V: της φωνής ABC που ακολουθούν παρτιτούρα και πηγή.",
  keyboard: "Εισαγωγή στο tracker με το πληκτρολόγιο του υπολογιστή· δεν ζητά πρόσβαση σε συσκευές MIDI.",
  step: "Ανάλυση γραμμών του tracker: 4=τέταρτο, 16=δέκατο έκτο, 12=πλέγμα τριήχων.",
  stepplay: "Ακρόαση του tracker ανά γραμμή· όχι συνεχής αναπαραγωγή.",
  metronome: "Ενεργοποιεί ή απενεργοποιεί τον μετρονόμο αναπαραγωγής.",
  fullscreen: "Ζητά πλήρη οθόνη της εφαρμογής, μετά από κλικ αν χρειάζεται άδεια.",
};
