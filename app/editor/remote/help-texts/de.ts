import type { HelpTexts } from "./index";

export const texts: HelpTexts = [
  "MCP — Fernsteuerung",
  "Verbinden",
  "Trennen",
  "Starte das mitgelieferte lokale Startprogramm, oder richte companion.mjs in deinem Client als MCP-Server über stdio ein und rufe abc_launch auf. Nötig ist Node.js 22 oder neuer. Lass die Seite im Browser offen; der Verbindungsknopf zeigt, ob die Steuerung aktiv ist.",
  "Der Client liest zuerst Instanzen, Fähigkeiten und die Revision des Dokuments. Er kann Notation, Noten, Stimmen, Anmerkungen, Klang, Ansichten und Einstellungen lesen. Änderungen brauchen die aktuelle Revision und eine eindeutige Anfragekennung. Wo es eine Vorschau gibt, sieh sie dir vorher an; Rückgängig stellt den vorigen Stand der Musik her.",
  "Für feine Einstellungen und Umwandlungsdialoge gibt es das Verzeichnis der Bedienelemente. Ein ausgelöstes Bedienelement ist noch kein Erfolg: Lies danach Zustand und Diagnose. Ist eine Bestätigung oder ein Text nötig, bekommt der Client die genaue Frage. Berechtigungen im Browser erteilst weiterhin du.",
  "Exporte laufen im gewohnten Fortschrittsfenster mit Werbebanner. Starte den Export, frage seinen Auftrag ab, lies den Umwandlungsbericht und hole die Datei nach dem Countdown ab. Einer verlustbehafteten XM/MOD-Umwandlung musst du ausdrücklich zustimmen. Nach einem Abbruch kommt keine Datei mehr.",
  "Das Begleitprogramm ist nur auf diesem Computer erreichbar und nutzt einen Zugangsschlüssel auf Zeit. Es gibt keinen freien Zugriff auf Festplatte oder System. Für Klang, MIDI, Mikrofon, neue Fenster und Vollbild gelten die Regeln des Browsers. Trennen beendet neue Fernbefehle; einen laufenden Export kannst du in seinem Fenster abbrechen.",
  "HTML-Lektion — eigenständiger Übungsplayer",
  "Exportiere eine einzige HTML-Datei mit Partitur, Klängen, Nachweisen und Anmerkungen der Lehrkraft. Betriebsarten: Wiedergabe, schrittweise mit der Leertaste, Üben mit der Computertastatur oder über Web MIDI. Wähle genau die Stimme, der du folgst. Bei Akkorden zählt jeder Ton in der richtigen Oktave; ein falscher Ton hält die Stelle und setzt eine rote Fehlermarke. Mit −/+ wählst du die Oktave der Computertastatur.",
  "Die Lektion bietet alle 20 Sprachen, 17 Farbschemata, Grafikeffekte, Zoom, A/B-Schleifen und Startoptionen. Mit ?help=1 zeigt die Konsole die ganze Hilfe. Für die Steuerung über MCP öffne die exportierte Lektion mit abc_launch und ihrer artifactId. Antworten über MCP werden getrennt erfasst und zählen nie als Spiel des Schülers.",
  "Lokales Startprogramm nötig. Öffne diese Seite mit dem mitgelieferten Startprogramm oder mit abc_launch.",
];
