/*
 * Carries the Norwegian Bokmål strings for start-up, its console and its options. Pages tagged nb
 * or nb-NO use them. Pages tagged no or nn don't: index.ts compares the first part of the tag with
 * its own codes and knows no aliases, so those pages get the English messages and the caller's
 * English descriptions. Both constants are plain data, typed against the English tables, so the
 * set of entries is decided there and the wording here.
 */
import type { StartupDescriptions, StartupTexts } from "./index";

/**
 * Some values equal their keys, as with Status and Start. They still have to be listed:
 * StartupTexts requires each key, so leaving one out fails the type check even though the lookup
 * would return the same word. Three keys are also written out in the defineTexts call in index.ts:
 * Startup error, Startup cancelled. and the request to exit full screen before accessing a local
 * file. Rewording one of these in the English table means changing it there, in each language and
 * wherever the text is asked for, since whole strings are compared.
 */
export const texts: StartupTexts = {
  "Startup console": "Startkonsoll",
  "Local file": "Lokal fil",
  Cancel: "Avbryt",
  Continue: "Fortsett",
  Close: "Lukk",
  Command: "Kommando",
  Run: "Kjør",
  Help: "Hjelp",
  Themes: "Temaer",
  Languages: "Språk",
  Status: "Status",
  "Cancel startup": "Avbryt start",
  "Startup options": "Startvalg",
  "Choose file": "Velg fil",
  Start: "Start",
  "Unknown option": "Ukjent valg",
  "Startup error": "Startfeil",
  "Document loaded.": "Dokumentet er lastet.",
  "Playback started.": "Avspillingen er startet.",
  "Startup cancelled.": "Starten ble avbrutt.",
  "Document changed; startup cancelled.": "Dokumentet er endret; starten ble avbrutt.",
  "Show startup arguments and examples": "Vis startargumenter med eksempler",
  "Use the logo menu or #help=1 to list all startup arguments.":
    "Logomenyen eller #help=1 viser alle startargumenter.",
  "This is an application console, not a Windows PowerShell process.":
    "Dette er en konsoll i programmet, ikke en Windows PowerShell-prosess.",
  "Local paths are not read silently. Use the supplied launcher or choose the file explicitly.":
    "Lokale stier leses ikke i det skjulte. Bruk den medfølgende starteren, eller velg filen selv.",
  "Autoplay and full screen may require a click. Browser F11 full screen is not controlled by the page.":
    "Automatisk avspilling og fullskjerm kan kreve et klikk. Siden styrer ikke nettleserens fullskjerm med F11.",
  "Choose the requested local file, or use the supplied launcher.":
    "Velg den ønskede lokale filen, eller bruk den medfølgende starteren.",
  "The browser requires a click to enable audio or full screen.":
    "Nettleseren krever et klikk for å slå på lyd eller fullskjerm.",
  "Exit full screen before accessing a local file.": "Avslutt fullskjerm før du åpner en lokal fil.",
  "Full screen closed. Continue to choose the local file.":
    "Fullskjerm er avsluttet. Fortsett for å velge den lokale filen.",
  "Options apply to this session; they do not overwrite saved interface preferences.":
    "Valgene gjelder denne økten; de erstatter ikke lagrede innstillinger.",
  "Priority: URL fragment > URL query > launcher options > saved preferences.":
    "Prioritet: URL-fragment > URL-spørring > starterens valg > lagrede innstillinger.",
  "Use url --options to display a reusable startup URL. No shell code is executed.":
    "Bruk url --options for å se en startadresse som kan brukes igjen. Ingen skallkode kjøres.",
  "Full screen was refused by the browser.": "Nettleseren avviste fullskjerm.",
  "MusicXML conversion has documented limitations.": "MusicXML-konverteringen har beskrevne begrensninger.",
};

/**
 * describeOption finds a sentence by the option's name. For metronome on an nb-NO page it cuts the
 * language to nb, finds the own key and returns the Norwegian line, ignoring the English and
 * French texts it was given. The quotes around abc-text are needed because of the hyphen; the
 * other names are valid identifiers. V: and Q: are field names of ABC notation and stay as they
 * are, as does fr-FR, which is a sample of what lang accepts.
 */
export const descriptions: StartupDescriptions = {
  help: "Viser denne konsollen og hele listen over valg; laster eller spiller ingen fil.",
  console: "Viser startkonsollen når de andre valgene er tatt i bruk.",
  lang: "Språket i grensesnittet (regionale koder som fr-FR godtas).",
  layout: "Klassisk arbeidsområde med to paneler eller Studio med fire.",
  view: "Aktiv musikkvisning; i Studio den musikkvisningen som har fokus.",
  theme: "Navn på temaet i grensesnittet. Kommandoen themes viser alle.",
  zoom: "Størrelsen på grensesnittet i prosent. Uten lagret valg: 90; tilbakestilling er fortsatt 100.",
  file: "URL eller sti til en ABC-, MIDI-, MusicXML- eller prosjektfil; lokale stier krever eget valg eller starteren.",
  type: "Formatet på det forhåndslastede dokumentet; auto kjenner igjen filtype eller signatur.",
  "abc-text": "ABC-tekst i adressen, URL-kodet. Utelukker file, abc, template og library.",
  abc: "Eksisterende LZ-komprimert ABC-delingsparameter (ikke vanlig ABC-tekst).",
  template: "Laster en medfølgende mal i stedet for det siste dokumentet.",
  library: "Åpner et prosjekt i biblioteket med nummeret, på samme nettleseradresse.",
  restore: "Gjenoppretter siste økt bare når ikke noe dokument er oppgitt (standard: true).",
  source: "Datakilde for avspillingen, ikke lydbanken; midi krever et dokument med arbeids-MIDI.",
  autoplay: "Ber om avspilling etter lasting; ber om et klikk hvis nettleseren blokkerer lyden.",
  start: "Startposisjon i kildens sekunder; avspillingen begynner der.",
  tempo: "Avspillingstempo i BPM; skriver ikke om Q:-felt.",
  volume: "Samlet lydnivå i prosent; gjelder den felles GM-lydmotoren.",
  tune: "Nummeret på melodien i en ABC-samling, fra 1.",
  follow: "Slår låst følging på eller av i alle musikkvisninger.",
  voice: "Nøyaktig V:-navn på ABC-stemmen som partitur og kilde følger.",
  keyboard: "Innskriving i trackeren med datamaskinens tastatur; ber ikke om tilgang til MIDI-utstyr.",
  step: "Radinndelingen i trackeren: 4=firedel, 16=sekstendel, 12=triolrutenett.",
  stepplay: "Lytt til trackeren rad for rad; ikke løpende avspilling.",
  metronome: "Slår avspillingens metronom på eller av.",
  fullscreen: "Ber om fullskjerm for programmet, etter et klikk hvis det kreves tillatelse.",
};
