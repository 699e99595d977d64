/*
 * Holds the German wording of the desktop help, one string for each key of DesktopTexts. The
 * section takes its heading from the title and a paragraph from each of the others, so every
 * string has to make sense by itself.
 */
import type { DesktopTexts } from "./index";

/**
 * The reader is addressed as "du", with imperatives such as "Lege" and "Speichere"; a new sentence
 * with "Sie" would break the tone. A full sentence after a colon begins with a capital, as in
 * "Probiere sie". Menu paths, mcp-config.json and the names Setup and Portable are left as they
 * are, since they name things that the reader looks for on the screen or on the disk. "Zwanzig"
 * has to follow the number of languages.
 */
export const texts: DesktopTexts = {
  title: "Desktop-Ausgabe für Windows",
  install:
    "Diese Ausgabe ist für Windows mit 64 Bit. Setup installiert sie für den angemeldeten Benutzer; Portable läuft ohne Installation. Lege die portable Programmdatei in einen beschreibbaren Ordner: Der Ordner Velmora-Data daneben enthält Einstellungen, Exporte und die MCP-Einrichtung, also verschiebe beide zusammen. Die installierte Ausgabe hält ihre Daten in deinem Windows-Benutzerprofil; beim Deinstallieren bleiben sie erhalten.",
  files:
    "File → Open importiert unterstützte Musik-, Ton- und Klangbankdateien mit den üblichen Prüfungen des Editors. Exporte laufen wie gewohnt; das Ziel wählst du im Speicherdialog von Windows. Help → Application data öffnet den Ordner mit den Einstellungen. Speichere vor dem Schließen eine Sicherung des Projekts. Eine exportierte HTML-Lektion bleibt eine eigenständige Datei für den Browser.",
  mcp: "MCP startet und endet mit der Anwendung und braucht keine eigene Installation; lass den Desktop-Editor geöffnet. Help → Create MCP client configuration schreibt einen Eintrag in mcp-config.json: Importiere ihn in deinen MCP-Client. Der stdio-Proxy aus diesem Eintrag verbindet den Client mit diesem laufenden Editor und startet nie einen zweiten. Das Begleitprogramm für den Browser und das für den Desktop bleiben getrennt.",
  permissions:
    "Erlaube den Zugriff auf MIDI oder Mikrofon nur, wenn du ihn brauchst. Bearbeiten und Wiedergabe laufen lokal mit dem, was eingebaut ist; Links nach außen und freiwillige Transkriptionsdienste brauchen eine Verbindung. Abgelöste Fenster teilen den Stand des Hauptfensters. Die Anwendung merkt sich ihre Fenstergröße. F11 schaltet das Vollbild um; das Exportfenster verlässt es von selbst.",
  limits:
    "Die Menüs der Desktop-Ausgabe gibt es nur auf Englisch; der Editor und dieser Abschnitt sprechen alle zwanzig Sprachen. Aktualisierungen kommen nicht von selbst, und die Programmdateien tragen keine digitale Signatur. MIDI-Geräte, Mikrofoneingang und Tonverzögerung hängen von deinen Geräten ab: Probiere sie auf dem vorgesehenen Computer aus.",
};
