/*
 * Holds what start-up says in Italian: short labels and status messages in one table, explanations
 * of the options in the other. index.ts picks both up under the code it, and a page marked it-CH
 * gets them as well, since the region is dropped before the lookup. The two tables travel
 * differently from there. The messages are shared as this very object, whereas the descriptions
 * are copied into a new one to which other subsystems can add.
 */
import type { StartupDescriptions, StartupTexts } from "./index";

/**
 * ABCStartupMessages.it is this same object and not a copy, so a change made to it at run time
 * would show in the next lookup; the Readonly type forbids that in typed code. On a page with lang
 * it-IT, ABCStartupText("Run") cuts the code down to it, finds Run as an own key and returns
 * Esegui. A text that has no key here comes back unchanged, and so appears in English. In the
 * priority message the order around the > signs carries the meaning, with the strongest source
 * first.
 */
export const texts: StartupTexts = {
  "Startup console": "Console di avvio",
  "Local file": "File locale",
  Cancel: "Annulla",
  Continue: "Continua",
  Close: "Chiudi",
  Command: "Comando",
  Run: "Esegui",
  Help: "Aiuto",
  Themes: "Temi",
  Languages: "Lingue",
  Status: "Stato",
  "Cancel startup": "Annulla l’avvio",
  "Startup options": "Opzioni di avvio",
  "Choose file": "Scegli un file",
  Start: "Avvia",
  "Unknown option": "Opzione sconosciuta",
  "Startup error": "Errore di avvio",
  "Document loaded.": "Documento caricato.",
  "Playback started.": "Riproduzione avviata.",
  "Startup cancelled.": "Avvio annullato.",
  "Document changed; startup cancelled.": "Documento modificato; avvio annullato.",
  "Show startup arguments and examples": "Mostra gli argomenti di avvio con esempi",
  "Use the logo menu or #help=1 to list all startup arguments.":
    "Il menu del logo o #help=1 elenca tutti gli argomenti di avvio.",
  "This is an application console, not a Windows PowerShell process.":
    "Questa è una console dell’applicazione, non un processo Windows PowerShell.",
  "Local paths are not read silently. Use the supplied launcher or choose the file explicitly.":
    "I percorsi locali non vengono letti di nascosto. Usa il programma di avvio fornito o scegli tu il file.",
  "Autoplay and full screen may require a click. Browser F11 full screen is not controlled by the page.":
    "La riproduzione automatica e lo schermo intero possono richiedere un clic. La pagina non controlla lo schermo intero F11 del browser.",
  "Choose the requested local file, or use the supplied launcher.":
    "Scegli il file locale richiesto o usa il programma di avvio fornito.",
  "The browser requires a click to enable audio or full screen.":
    "Il browser richiede un clic per attivare l’audio o lo schermo intero.",
  "Exit full screen before accessing a local file.":
    "Esci dallo schermo intero prima di accedere a un file locale.",
  "Full screen closed. Continue to choose the local file.":
    "Schermo intero chiuso. Continua per scegliere il file locale.",
  "Options apply to this session; they do not overwrite saved interface preferences.":
    "Le opzioni valgono per questa sessione; non sostituiscono le preferenze salvate.",
  "Priority: URL fragment > URL query > launcher options > saved preferences.":
    "Priorità: frammento dell’URL > query dell’URL > opzioni del programma di avvio > preferenze salvate.",
  "Use url --options to display a reusable startup URL. No shell code is executed.":
    "Usa url --options per mostrare un indirizzo di avvio riutilizzabile. Nessun codice di shell viene eseguito.",
  "Full screen was refused by the browser.": "Il browser ha rifiutato lo schermo intero.",
  "MusicXML conversion has documented limitations.": "La conversione MusicXML ha limiti documentati.",
};

/**
 * These entries are spread into ABCStartupDescriptions.it when index.ts loads, so options added
 * there don't appear in this object, and a later change to this object wouldn't reach the lookup.
 * An added option that has no Italian sentence gets the caller's English text from describeOption,
 * because the French one is kept for fr. Nothing compares the figures between languages, so they
 * have to be kept equal by hand: zoom names 90 without a saved choice and 100 after a reset, and
 * tune counts from 1.
 */
export const descriptions: StartupDescriptions = {
  help: "Mostra questa console e l’elenco completo delle opzioni; non carica e non riproduce alcun file.",
  console: "Mostra la console di avvio dopo aver applicato le altre opzioni.",
  lang: "Lingua dell’interfaccia (sono accettati codici regionali come fr-FR).",
  layout: "Area di lavoro classica a due pannelli o Studio a quattro pannelli.",
  view: "Vista musicale attiva; in Studio, la vista musicale a fuoco.",
  theme: "Identificatore del tema dell’interfaccia. Il comando themes li elenca tutti.",
  zoom: "Dimensione dell’interfaccia in percentuale. Senza scelta salvata: 90; il ripristino resta 100.",
  file: "URL o percorso di un file ABC, MIDI, MusicXML o progetto; i percorsi locali richiedono una scelta esplicita o il programma di avvio.",
  type: "Formato del documento precaricato; auto riconosce l’estensione o la firma.",
  "abc-text": "Testo ABC nell’indirizzo, codificato per l’URL. Esclude file, abc, template e library.",
  abc: "Parametro di condivisione ABC esistente, compresso con LZ (non testo ABC semplice).",
  template: "Carica un modello incluso invece di ripristinare l’ultimo documento.",
  library: "Apre un progetto della libreria tramite il suo numero, sulla stessa origine del browser.",
  restore: "Ripristina l’ultima sessione solo se non è indicato alcun documento (predefinito: true).",
  source:
    "Fonte dei dati di riproduzione, non la banca di suoni; midi richiede un documento con MIDI di lavoro.",
  autoplay: "Chiede la riproduzione dopo il caricamento; chiede un clic se il browser blocca il suono.",
  start: "Cursore iniziale in secondi della sorgente; la riproduzione parte da qui.",
  tempo: "Tempo di riproduzione in BPM; non riscrive i campi Q:.",
  volume: "Livello audio generale in percentuale; vale per il motore GM comune.",
  tune: "Numero del brano in una raccolta ABC, a partire da 1.",
  follow: "Attiva o disattiva l’inseguimento bloccato in tutte le viste musicali.",
  voice: "Identificatore V: esatto della voce ABC da seguire nello spartito e nella sorgente.",
  keyboard:
    "Modalità di immissione del tracker con la tastiera del computer; non chiede accesso all’hardware MIDI.",
  step: "Risoluzione delle righe del tracker: 4=semiminima, 16=semicroma, 12=griglia di terzine.",
  stepplay: "Ascolto del tracker riga per riga; non riproduzione continua.",
  metronome: "Attiva o disattiva il metronomo di riproduzione.",
  fullscreen: "Chiede lo schermo intero dell’applicazione, dopo un clic se serve il permesso.",
};
