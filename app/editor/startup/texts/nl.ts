/*
 * Defines the Dutch side of start-up's language tables, for messages and for option help. Nothing
 * runs here beyond building two object literals when index.ts loads the module, which it does for
 * all twenty languages whatever the page's own is. The choice comes later, on each lookup, from
 * the first part of the document's lang: nl-BE and nl-NL both become nl. A wrong translation
 * therefore does no harm to other languages, but a missing entry stops the type check for the
 * whole program.
 */
import type { StartupDescriptions, StartupTexts } from "./index";

/**
 * Terms have to agree between sentences, which no type can check. The launcher is called starter
 * in three messages, those on local paths, on choosing the requested file and on priority, and
 * once more under file in the descriptions; a new word for it has to go into all four places. Help
 * and Status read the same in Dutch as in English, so seeing them on the page doesn't show whether
 * the Dutch table or the fallback was used.
 */
export const texts: StartupTexts = {
  "Startup console": "Startconsole",
  "Local file": "Lokaal bestand",
  Cancel: "Annuleren",
  Continue: "Doorgaan",
  Close: "Sluiten",
  Command: "Opdracht",
  Run: "Uitvoeren",
  Help: "Help",
  Themes: "Thema’s",
  Languages: "Talen",
  Status: "Status",
  "Cancel startup": "Opstarten annuleren",
  "Startup options": "Startopties",
  "Choose file": "Bestand kiezen",
  Start: "Starten",
  "Unknown option": "Onbekende optie",
  "Startup error": "Opstartfout",
  "Document loaded.": "Document geladen.",
  "Playback started.": "Afspelen gestart.",
  "Startup cancelled.": "Opstarten geannuleerd.",
  "Document changed; startup cancelled.": "Document gewijzigd; opstarten geannuleerd.",
  "Show startup arguments and examples": "Startargumenten met voorbeelden tonen",
  "Use the logo menu or #help=1 to list all startup arguments.":
    "Het logomenu of #help=1 toont alle startargumenten.",
  "This is an application console, not a Windows PowerShell process.":
    "Dit is een console van de toepassing, geen Windows PowerShell-proces.",
  "Local paths are not read silently. Use the supplied launcher or choose the file explicitly.":
    "Lokale paden worden niet ongemerkt gelezen. Gebruik de meegeleverde starter of kies zelf het bestand.",
  "Autoplay and full screen may require a click. Browser F11 full screen is not controlled by the page.":
    "Automatisch afspelen en volledig scherm kunnen een klik vragen. De pagina bestuurt het volledige scherm van de browser (F11) niet.",
  "Choose the requested local file, or use the supplied launcher.":
    "Kies het gevraagde lokale bestand of gebruik de meegeleverde starter.",
  "The browser requires a click to enable audio or full screen.":
    "De browser vraagt een klik om geluid of volledig scherm in te schakelen.",
  "Exit full screen before accessing a local file.":
    "Sluit het volledige scherm voordat je een lokaal bestand opent.",
  "Full screen closed. Continue to choose the local file.":
    "Volledig scherm gesloten. Ga door om het lokale bestand te kiezen.",
  "Options apply to this session; they do not overwrite saved interface preferences.":
    "Opties gelden voor deze sessie; ze vervangen geen bewaarde voorkeuren.",
  "Priority: URL fragment > URL query > launcher options > saved preferences.":
    "Voorrang: URL-fragment > URL-query > opties van de starter > bewaarde voorkeuren.",
  "Use url --options to display a reusable startup URL. No shell code is executed.":
    "Gebruik url --options voor een herbruikbaar startadres. Er wordt geen shellcode uitgevoerd.",
  "Full screen was refused by the browser.": "De browser weigerde het volledige scherm.",
  "MusicXML conversion has documented limitations.": "De MusicXML-omzetting heeft beschreven beperkingen.",
};

/**
 * The sentences tell apart options that are easily confused, and a shorter wording must keep those
 * contrasts. abc takes the LZ-compressed sharing parameter, while abc-text takes readable ABC that
 * is URL-encoded. source chooses the data to play and not the sounds, and tempo changes playback
 * without rewriting the Q: fields. No type ties the stated defaults to behaviour, so a change to
 * one, such as true for restore, has to be carried into this table and into those of the other
 * languages by hand.
 */
export const descriptions: StartupDescriptions = {
  help: "Toont deze console en de volledige lijst met opties; laadt of speelt geen bestand.",
  console: "Toont de startconsole nadat de andere opties zijn toegepast.",
  lang: "Taal van de interface (regionale codes zoals fr-FR mogen ook).",
  layout: "Klassieke werkruimte met twee panelen of Studio met vier.",
  view: "Actieve muziekweergave; in Studio de muziekweergave met de focus.",
  theme: "Naam van het interfacethema. De opdracht themes toont ze allemaal.",
  zoom: "Grootte van de interface in procenten. Zonder bewaarde keuze: 90; herstellen blijft 100.",
  file: "URL of pad van een ABC-, MIDI-, MusicXML- of projectbestand; lokale paden vragen een eigen keuze of de starter.",
  type: "Formaat van het vooraf geladen document; auto herkent extensie of kenmerk.",
  "abc-text": "ABC-tekst in het adres, URL-gecodeerd. Sluit file, abc, template en library uit.",
  abc: "Bestaande LZ-gecomprimeerde ABC-deelparameter (geen gewone ABC-tekst).",
  template: "Laadt een meegeleverd sjabloon in plaats van het laatste document.",
  library: "Opent een project uit de bibliotheek via zijn nummer, op hetzelfde browseradres.",
  restore: "Herstelt de laatste sessie alleen als geen document is opgegeven (standaard: true).",
  source: "Gegevensbron van het afspelen, niet de klankbank; midi vraagt een document met werk-MIDI.",
  autoplay: "Vraagt om afspelen na het laden; vraagt een klik als de browser geluid tegenhoudt.",
  start: "Beginpositie in seconden van de bron; het afspelen begint daar.",
  tempo: "Afspeeltempo in BPM; herschrijft geen Q:-velden.",
  volume: "Totaalvolume in procenten; geldt voor de gezamenlijke GM-klankbron.",
  tune: "Nummer van de melodie in een ABC-bundel, vanaf 1.",
  follow: "Zet vast meelopen in alle muziekweergaven aan of uit.",
  voice: "Precieze V:-naam van de ABC-stem die partituur en bron volgen.",
  keyboard: "Invoer in de tracker met het computertoetsenbord; vraagt geen toegang tot MIDI-apparaten.",
  step: "Rijverdeling van de tracker: 4=kwart, 16=zestiende, 12=triolenraster.",
  stepplay: "Tracker rij voor rij beluisteren; geen doorlopend afspelen.",
  metronome: "Zet de metronoom bij het afspelen aan of uit.",
  fullscreen: "Vraagt volledig scherm van de toepassing, na een klik als toestemming nodig is.",
};
