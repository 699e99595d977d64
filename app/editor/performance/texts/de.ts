/**
 * Gives the performance profile its German wording, as plain strings without placeholders, under
 * the keys of the English table in texts.ts. Guidance such as guide, shortTip and compareTip
 * addresses the reader with "du" forms, while the tips for costly work name the cost first and
 * then advise in the infinitive, after a colon. Terms have to stay the same across entries:
 * "Tafel" is the panel, "Zeitgeber" the timer and "Bild" an animation frame. Eigenzeit and
 * Gesamtzeit in selfNote explain the headings "Eigen ms" and "Gesamt ms". The "fünf Minuten" in
 * guide repeat the limit of 300 seconds in report.ts.
 */
export const texts = {
  title: "Leistungsprofil",
  close: "Schließen",
  duration: "Längste Aufnahmezeit",
  start: "Aufnehmen",
  stop: "Aufnahme beenden",
  reset: "Löschen",
  export: "JSON exportieren",
  ready: "Bereit",
  recording: "Aufnahme läuft",
  stopped: "Aufnahme beendet",
  elapsed: "Vergangene Zeit",
  work: "Gemessene Arbeit von Skripten und Seite",
  longTasks: "Lange Aufgaben: Anzahl · längste",
  forcedLayout: "Erzwungenes Layout in langen Bildern",
  lag: "Größte Verspätung des Zeitgebers",
  frames: "Bildabstand, P95-Grenze",
  audioLate: "Verworfene verspätete Noten",
  function: "Funktion",
  calls: "Aufrufe",
  self: "Eigen ms",
  total: "Gesamt ms",
  maximum: "Max ms",
  noData: "Noch keine gemessenen Aufrufe.",
  insights: "Was sich zu verbessern lohnt",
  latency: "Vergangene Zeit von Vorgängen, keine CPU-Zeit",
  importLatency: "MIDI-Import",
  playLatency: "Vorbereitung der Wiedergabe",
  unavailable: "Nicht verfügbar",
  guide:
    "Öffne diese Tafel über das Logo oder die Anzeige neben dem Protokoll. Nimm auf, schließe sie, arbeite wie gewohnt, öffne sie wieder und beende die Aufnahme. Sie endet von selbst nach der gewählten Zeit (höchstens fünf Minuten).",
  scope:
    "Das sind vergangene Zeiten synchroner Arbeit von Skripten und Seite, kein Prozentwert der CPU des Systems. Das Warten auf Ton, Dateien oder Worker zählt nicht zur Summe.",
  selfNote:
    "Die Eigenzeit lässt andere gemessene Funktionen aus, die Gesamtzeit enthält sie. Aufgerufene Funktionen, die nicht gemessen werden, bleiben in der Eigenzeit. P95 ist die obere Grenze einer Häufigkeitsklasse. Das Messen selbst kostet etwas Zeit.",
  apiNote:
    "Lange Aufgaben und lange Bilder werden nur im Hauptfenster beobachtet, und nicht in jedem Browser. Aufrufe der Anwendung aus abgelösten Ansichten werden gemessen. Zeiten im Hintergrund zählen bei Verspätungen von Zeitgeber und Bildern nicht mit.",
  privacy:
    "Der Bericht enthält Zeiten, Anzahlen und Einstellungen der Anzeige, keine Musik, keine Dateinamen und keine Dateipfade. Nichts wird hochgeladen. Der Export fragt wie jeder andere nach.",
  cpuNote:
    "Für Tonausgabe, Grafik, Worker und einen Aufrufbaum aus Stichproben nimm die Leistungswerkzeuge des Browsers. Diese Tafel kann die CPU-Last des Betriebssystems nicht lesen.",
  shortTip:
    "Nimm einen typischen Import, Ansichtswechsel oder eine Wiedergabe auf, bevor du die Ergebnisse deutest.",
  modelTip:
    "Lesen des Textes und Aufbau des Modells kosten viel Zeit: Zwischenspeicher erhalten und weitere reine Analyse in den Worker des Imports verlegen.",
  scoreTip:
    "Der Notenstich kostet viel Zeit: die Anzeige in Seiten beibehalten und nicht bei jeder Größenänderung oder jedem Bild neu stechen.",
  pianoTip:
    "Das Zeichnen der Pianorolle kostet viel Zeit: den Hintergrund zwischenspeichern und nur sichtbare Noten zeichnen.",
  trackerTip:
    "Das Zeichnen des Trackers kostet viel Zeit: Zeilen und Spalten wiederverwenden und nur geänderte Zellen erneuern.",
  followTip:
    "Das Mitlaufen der Markierung kostet viel Zeit: die Verzeichnisse von Text und Partitur wiederverwenden und das Scrollen zusammenfassen.",
  localeTip:
    "Übersetzung und Protokoll kosten viel Zeit: Meldungen zusammenfassen und das DOM der Musik von der Übersetzung ausnehmen.",
  audioTip:
    "Die Planung des Tons kostet viel Zeit: Klangproben vorher bereitstellen und die Arbeit je Durchgang begrenzen; die Klangqualität beim Prüfen nicht ändern.",
  layoutTip:
    "Erzwungenes Layout wurde beobachtet: Maße gesammelt lesen, bevor das DOM beschrieben wird, und die Aufzeichnung des Browsers ansehen.",
  lateTip:
    "Verspätungen des Zeitgebers oder verworfene Noten wurden beobachtet: den Vorlauf der Planung und gleichzeitiges Zeichnen prüfen. Das allein beweist keinen hörbaren Aussetzer.",
  longTip:
    "Lange Aufgaben im Hauptfenster wurden beobachtet: die größten synchronen Vorgänge teilen und ihre Herkunft in einer Aufzeichnung des Browsers bestätigen.",
  quietTip:
    "In dieser Aufnahme fand sich kein deutlicher Engpass; das beweist nicht, dass jeder Vorgang schnell ist.",
  compareTip:
    "Vergleiche dasselbe Stück mit gleicher Quelle, Ansicht, Vergrößerung und Dauer, während diese Tafel geschlossen ist. Ändere eine Einstellung nach der anderen und wiederhole die Messungen.",
};
