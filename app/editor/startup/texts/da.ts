/*
 * Gives the startup texts in Danish: messages and button labels in one table, explanations of the
 * options in the other. Nothing is computed here; the lookup functions of startup pick an entry by
 * its English text or by its option name. A key that differs from the English by a single
 * character is therefore not found. The types from the index describe which keys belong in each
 * table.
 */
import type { StartupDescriptions, StartupTexts } from "./index";

/**
 * Some entries are put together with more text when shown. "Startup error" and "Unknown option"
 * are followed by a colon and details, as in "Startup error: Unknown option: --bogus", so their
 * translations carry no punctuation at the end. "Document loaded." can have the file's name after
 * it and keeps its full stop. `Status` and `Start` are the same word in Danish and are still
 * listed. The supplied launcher is called "starter" throughout, here and in the descriptions, so
 * that a reader recognises it as one thing.
 */
export const texts: StartupTexts = {
  "Startup console": "Startkonsol",
  "Local file": "Lokal fil",
  Cancel: "Annuller",
  Continue: "Fortsæt",
  Close: "Luk",
  Command: "Kommando",
  Run: "Udfør",
  Help: "Hjælp",
  Themes: "Temaer",
  Languages: "Sprog",
  Status: "Status",
  "Cancel startup": "Annuller start",
  "Startup options": "Startindstillinger",
  "Choose file": "Vælg fil",
  Start: "Start",
  "Unknown option": "Ukendt indstilling",
  "Startup error": "Startfejl",
  "Document loaded.": "Dokumentet er indlæst.",
  "Playback started.": "Afspilning startet.",
  "Startup cancelled.": "Start annulleret.",
  "Document changed; startup cancelled.": "Dokumentet er ændret; start annulleret.",
  "Show startup arguments and examples": "Vis startargumenter med eksempler",
  "Use the logo menu or #help=1 to list all startup arguments.":
    "Logomenuen eller #help=1 viser alle startargumenter.",
  "This is an application console, not a Windows PowerShell process.":
    "Dette er en konsol i programmet, ikke en Windows PowerShell-proces.",
  "Local paths are not read silently. Use the supplied launcher or choose the file explicitly.":
    "Lokale stier læses ikke i det skjulte. Brug den medfølgende starter, eller vælg selv filen.",
  "Autoplay and full screen may require a click. Browser F11 full screen is not controlled by the page.":
    "Automatisk afspilning og fuld skærm kan kræve et klik. Siden styrer ikke browserens fulde skærm med F11.",
  "Choose the requested local file, or use the supplied launcher.":
    "Vælg den ønskede lokale fil, eller brug den medfølgende starter.",
  "The browser requires a click to enable audio or full screen.":
    "Browseren kræver et klik for at slå lyd eller fuld skærm til.",
  "Exit full screen before accessing a local file.": "Afslut fuld skærm, før du åbner en lokal fil.",
  "Full screen closed. Continue to choose the local file.":
    "Fuld skærm er lukket. Fortsæt for at vælge den lokale fil.",
  "Options apply to this session; they do not overwrite saved interface preferences.":
    "Indstillingerne gælder denne session; de erstatter ikke gemte præferencer.",
  "Priority: URL fragment > URL query > launcher options > saved preferences.":
    "Forrang: URL-fragment > URL-forespørgsel > starterens indstillinger > gemte præferencer.",
  "Use url --options to display a reusable startup URL. No shell code is executed.":
    "Brug url --options for at se en startadresse, der kan genbruges. Der køres ingen shell-kode.",
  "Full screen was refused by the browser.": "Browseren afviste fuld skærm.",
  "MusicXML conversion has documented limitations.": "MusicXML-konverteringen har beskrevne begrænsninger.",
};

/**
 * Each text reads as a sentence about the option beside which it is listed, so the verbs have no
 * subject ("Viser", "Åbner"). The figures for `step` count rows in a whole note: 4 gives quarters,
 * 16 sixteenths, and 12 gives 12 / 4 = 3 rows for each quarter, which is the triplet grid. Four
 * options of the complete list have no entry here, because ABCStartupDescriptions takes their
 * texts from InstrumentLaunchHelp.
 */
export const descriptions: StartupDescriptions = {
  help: "Viser denne konsol og hele listen over indstillinger; indlæser eller spiller ingen fil.",
  console: "Viser startkonsollen, når de andre indstillinger er anvendt.",
  lang: "Grænsefladens sprog (regionale koder som fr-FR accepteres).",
  layout: "Klassisk arbejdsområde med to paneler eller Studio med fire.",
  view: "Aktiv musikvisning; i Studio den musikvisning, der har fokus.",
  theme: "Navn på grænsefladens tema. Kommandoen themes viser dem alle.",
  zoom: "Grænsefladens størrelse i procent. Uden gemt valg: 90; nulstilling er fortsat 100.",
  file: "URL eller sti til en ABC-, MIDI-, MusicXML- eller projektfil; lokale stier kræver eget valg eller starteren.",
  type: "Formatet på det forudindlæste dokument; auto genkender filtype eller signatur.",
  "abc-text": "ABC-tekst i adressen, URL-kodet. Udelukker file, abc, template og library.",
  abc: "Eksisterende LZ-komprimeret ABC-delingsparameter (ikke almindelig ABC-tekst).",
  template: "Indlæser en medfølgende skabelon i stedet for det sidste dokument.",
  library: "Åbner et projekt i biblioteket ved dets nummer, på samme browseradresse.",
  restore: "Gendanner kun den sidste session, når intet dokument er angivet (standard: true).",
  source: "Datakilde for afspilning, ikke lydbanken; midi kræver et dokument med arbejds-MIDI.",
  autoplay: "Beder om afspilning efter indlæsning; beder om et klik, hvis browseren blokerer lyden.",
  start: "Startposition i kildens sekunder; afspilningen begynder der.",
  tempo: "Afspilningstempo i BPM; omskriver ikke Q:-felter.",
  volume: "Samlet lydstyrke i procent; gælder den fælles GM-lydmotor.",
  tune: "Melodiens nummer i en ABC-samling, fra 1.",
  follow: "Slår fast følgning til eller fra i alle musikvisninger.",
  voice: "Nøjagtigt V:-navn på den ABC-stemme, som partitur og kilde følger.",
  keyboard: "Indtastning i trackeren med computertastaturet; beder ikke om adgang til MIDI-udstyr.",
  step: "Trackerens rækkeopdeling: 4=fjerdedel, 16=sekstendedel, 12=triolgitter.",
  stepplay: "Lyt til trackeren række for række; ikke fortløbende afspilning.",
  metronome: "Slår afspilningens metronom til eller fra.",
  fullscreen: "Beder om fuld skærm for programmet, efter et klik hvis der kræves tilladelse.",
};
