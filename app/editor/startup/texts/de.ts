/*
 * Supplies the German side of the startup texts, split into interface messages and option
 * descriptions. Both are constant tables that are only read. A message is found by its full
 * English wording, a description by the name of the option, and the page's language decides that
 * the German entry is used. When an entry can't be found, the message appears in English and the
 * description falls back to the option's own English text, so a gap shows up as mixed languages
 * and not as an error.
 */
import type { StartupDescriptions, StartupTexts } from "./index";

/**
 * Whole sentences address the user formally with "Sie", while labels such as "Abbrechen" and
 * "Ausführen" are infinitives; new entries should keep to both. The notice on MusicXML is used
 * twice by convertMusicXML: as a line of the console and as the first line of the question whether
 * to go on, with the single limits below it. It therefore has to make sense as a heading. `Start`
 * labels the button that gives the browser its click, hence the verb "Starten" and not the noun
 * that "Startoptionen" contains.
 */
export const texts: StartupTexts = {
  "Startup console": "Startkonsole",
  "Local file": "Lokale Datei",
  Cancel: "Abbrechen",
  Continue: "Weiter",
  Close: "Schließen",
  Command: "Befehl",
  Run: "Ausführen",
  Help: "Hilfe",
  Themes: "Farbschemata",
  Languages: "Sprachen",
  Status: "Status",
  "Cancel startup": "Start abbrechen",
  "Startup options": "Startoptionen",
  "Choose file": "Datei wählen",
  Start: "Starten",
  "Unknown option": "Unbekannte Option",
  "Startup error": "Startfehler",
  "Document loaded.": "Dokument geladen.",
  "Playback started.": "Wiedergabe gestartet.",
  "Startup cancelled.": "Start abgebrochen.",
  "Document changed; startup cancelled.": "Dokument geändert; Start abgebrochen.",
  "Show startup arguments and examples": "Startargumente mit Beispielen anzeigen",
  "Use the logo menu or #help=1 to list all startup arguments.":
    "Das Logomenü oder #help=1 listet alle Startargumente auf.",
  "This is an application console, not a Windows PowerShell process.":
    "Dies ist eine Konsole der Anwendung, kein Windows PowerShell-Prozess.",
  "Local paths are not read silently. Use the supplied launcher or choose the file explicitly.":
    "Lokale Pfade werden nicht stillschweigend gelesen. Verwenden Sie den mitgelieferten Starter oder wählen Sie die Datei selbst.",
  "Autoplay and full screen may require a click. Browser F11 full screen is not controlled by the page.":
    "Automatische Wiedergabe und Vollbild können einen Klick verlangen. Das Vollbild des Browsers mit F11 steuert die Seite nicht.",
  "Choose the requested local file, or use the supplied launcher.":
    "Wählen Sie die gewünschte lokale Datei oder verwenden Sie den mitgelieferten Starter.",
  "The browser requires a click to enable audio or full screen.":
    "Der Browser verlangt einen Klick, um Ton oder Vollbild einzuschalten.",
  "Exit full screen before accessing a local file.":
    "Beenden Sie das Vollbild, bevor Sie auf eine lokale Datei zugreifen.",
  "Full screen closed. Continue to choose the local file.":
    "Vollbild beendet. Weiter zur Auswahl der lokalen Datei.",
  "Options apply to this session; they do not overwrite saved interface preferences.":
    "Optionen gelten für diese Sitzung; gespeicherte Einstellungen überschreiben sie nicht.",
  "Priority: URL fragment > URL query > launcher options > saved preferences.":
    "Vorrang: URL-Fragment > URL-Abfrage > Optionen des Starters > gespeicherte Einstellungen.",
  "Use url --options to display a reusable startup URL. No shell code is executed.":
    "url --options zeigt eine wiederverwendbare Startadresse an. Es wird kein Shell-Code ausgeführt.",
  "Full screen was refused by the browser.": "Der Browser hat das Vollbild abgelehnt.",
  "MusicXML conversion has documented limitations.": "Die MusicXML-Umwandlung hat dokumentierte Grenzen.",
};

/**
 * `start` and `tempo` work on different clocks, which their texts hint at: `start` counts seconds
 * of the source, so with a tune written at 100 and `tempo` at 66, a start of 1.8 appears as about
 * 2.7 seconds of playing time. `tempo` leaves the Q: fields as written. For `zoom` the two numbers
 * differ on purpose: 90 applies while no choice is saved, 100 is what a reset gives. `abc` and
 * `abc-text` must stay distinguishable, since the first takes compressed text and the second plain
 * ABC.
 */
export const descriptions: StartupDescriptions = {
  help: "Zeigt diese Konsole und die vollständige Optionsliste; lädt und spielt keine Datei.",
  console: "Zeigt die Startkonsole, nachdem die übrigen Optionen angewandt sind.",
  lang: "Sprache der Oberfläche (regionale Kürzel wie fr-FR gehen auch).",
  layout: "Klassischer Arbeitsbereich mit zwei oder Studio mit vier Bereichen.",
  view: "Aktive Musikansicht; im Studio die Musikansicht mit dem Fokus.",
  theme: "Kennung des Farbschemas. Der Befehl themes listet alle auf.",
  zoom: "Größe der Oberfläche in Prozent. Ohne gespeicherte Wahl: 90; Zurücksetzen bleibt 100.",
  file: "URL oder Pfad einer ABC-, MIDI-, MusicXML- oder Projektdatei; lokale Pfade brauchen eine ausdrückliche Wahl oder den Starter.",
  type: "Format des vorgeladenen Dokuments; auto erkennt Endung oder Signatur.",
  "abc-text": "ABC-Text in der Adresse, URL-kodiert. Schließt file, abc, template und library aus.",
  abc: "Vorhandener LZ-komprimierter ABC-Teilparameter (kein einfacher ABC-Text).",
  template: "Lädt eine mitgelieferte Vorlage statt des letzten Dokuments.",
  library: "Öffnet ein Projekt der Bibliothek über seine Nummer, unter derselben Adresse im Browser.",
  restore: "Stellt die letzte Sitzung nur wieder her, wenn kein Dokument angegeben ist (Vorgabe: true).",
  source: "Datenquelle der Wiedergabe, nicht die Klangbank; midi verlangt ein Dokument mit Arbeits-MIDI.",
  autoplay: "Verlangt nach dem Laden die Wiedergabe; bittet um einen Klick, wenn der Browser den Ton sperrt.",
  start: "Anfangsstelle in Sekunden der Quelle; die Wiedergabe beginnt dort.",
  tempo: "Wiedergabetempo in BPM; schreibt keine Q:-Felder um.",
  volume: "Gesamtlautstärke in Prozent; gilt für die gemeinsame GM-Klangerzeugung.",
  tune: "Nummer des Stücks in einem ABC-Heft, ab 1.",
  follow: "Schaltet das feste Mitlaufen in allen Musikansichten ein oder aus.",
  voice: "Genaue V:-Kennung der ABC-Stimme, der Noten und Quelle folgen.",
  keyboard: "Eingabe im Tracker mit der Computertastatur; fragt nicht nach MIDI-Geräten.",
  step: "Zeilenraster des Trackers: 4=Viertel, 16=Sechzehntel, 12=Triolenraster.",
  stepplay: "Tracker zeilenweise anhören; keine durchgehende Wiedergabe.",
  metronome: "Schaltet das Metronom der Wiedergabe ein oder aus.",
  fullscreen: "Verlangt das Vollbild der Anwendung, nach einem Klick, wenn eine Erlaubnis nötig ist.",
};
