/*
 * Carries the Swedish side of the startup console: short labels, status messages and longer hints
 * in `texts`, and the help line for startup options in `descriptions`. The tables don't refer to
 * each other, but they share vocabulary, such as "startaren" for the launcher and "alternativ" for
 * the options, so a term changed in one should be changed in the other. The type annotations check
 * the shape of the tables during compilation; at run time they are ordinary objects.
 */
import type { StartupDescriptions, StartupTexts } from "./index";

/**
 * `Status` has the same spelling in Swedish, so that entry is translated although key and value
 * are equal. Two messages belong to one sequence: the user is first told to leave full screen
 * before a local file is opened, and once it is closed, to continue and choose the file; their
 * wording should stay in step. The hints about clicks reflect a browser rule: sound and full
 * screen are commonly refused until the user has acted on the page, so the texts ask for a click
 * rather than report an error.
 */
export const texts: StartupTexts = {
  "Startup console": "Startkonsol",
  "Local file": "Lokal fil",
  Cancel: "Avbryt",
  Continue: "Fortsätt",
  Close: "Stäng",
  Command: "Kommando",
  Run: "Kör",
  Help: "Hjälp",
  Themes: "Teman",
  Languages: "Språk",
  Status: "Status",
  "Cancel startup": "Avbryt start",
  "Startup options": "Startalternativ",
  "Choose file": "Välj fil",
  Start: "Starta",
  "Unknown option": "Okänt alternativ",
  "Startup error": "Startfel",
  "Document loaded.": "Dokumentet har lästs in.",
  "Playback started.": "Uppspelningen har startat.",
  "Startup cancelled.": "Starten avbröts.",
  "Document changed; startup cancelled.": "Dokumentet har ändrats; starten avbröts.",
  "Show startup arguments and examples": "Visa startargument med exempel",
  "Use the logo menu or #help=1 to list all startup arguments.":
    "Logotypmenyn eller #help=1 visar alla startargument.",
  "This is an application console, not a Windows PowerShell process.":
    "Detta är en konsol i programmet, inte en Windows PowerShell-process.",
  "Local paths are not read silently. Use the supplied launcher or choose the file explicitly.":
    "Lokala sökvägar läses inte i smyg. Använd den medföljande startaren eller välj filen själv.",
  "Autoplay and full screen may require a click. Browser F11 full screen is not controlled by the page.":
    "Automatisk uppspelning och helskärm kan kräva ett klick. Sidan styr inte webbläsarens helskärm med F11.",
  "Choose the requested local file, or use the supplied launcher.":
    "Välj den begärda lokala filen eller använd den medföljande startaren.",
  "The browser requires a click to enable audio or full screen.":
    "Webbläsaren kräver ett klick för att slå på ljud eller helskärm.",
  "Exit full screen before accessing a local file.": "Avsluta helskärm innan du öppnar en lokal fil.",
  "Full screen closed. Continue to choose the local file.":
    "Helskärm avslutad. Fortsätt för att välja den lokala filen.",
  "Options apply to this session; they do not overwrite saved interface preferences.":
    "Alternativen gäller den här sessionen; de ersätter inte sparade inställningar.",
  "Priority: URL fragment > URL query > launcher options > saved preferences.":
    "Företräde: URL-fragment > URL-fråga > startarens alternativ > sparade inställningar.",
  "Use url --options to display a reusable startup URL. No shell code is executed.":
    "Använd url --options för att se en startadress som kan återanvändas. Ingen skalkod körs.",
  "Full screen was refused by the browser.": "Webbläsaren nekade helskärm.",
  "MusicXML conversion has documented limitations.": "MusicXML-konverteringen har beskrivna begränsningar.",
};

/**
 * The playback entries draw distinctions that a shorter wording would lose. `source` selects the
 * data that is played, not the sounds, and its value midi needs a document that has a working
 * MIDI. `tempo` changes the playback only: with Q:1/4=120 in the text and tempo=90, it plays at 90
 * while the Q: field still reads 120. `start` is counted in seconds of the source. `autoplay` is a
 * request, which may end in asking for a click when the browser blocks sound.
 */
export const descriptions: StartupDescriptions = {
  help: "Visar konsolen och hela listan över alternativ; läser inte in eller spelar någon fil.",
  console: "Visar startkonsolen när övriga alternativ har tillämpats.",
  lang: "Gränssnittets språk (regionala koder som fr-FR godtas).",
  layout: "Klassisk arbetsyta med två paneler eller Studio med fyra.",
  view: "Aktiv musikvy; i Studio den musikvy som har fokus.",
  theme: "Namn på gränssnittets tema. Kommandot themes visar alla.",
  zoom: "Gränssnittets storlek i procent. Utan sparat val: 90; återställning är fortfarande 100.",
  file: "URL eller sökväg till en ABC-, MIDI-, MusicXML- eller projektfil; lokala sökvägar kräver eget val eller startaren.",
  type: "Det förinlästa dokumentets format; auto känner igen ändelse eller signatur.",
  "abc-text": "ABC-text i adressen, URL-kodad. Utesluter file, abc, template och library.",
  abc: "Befintlig LZ-komprimerad ABC-delningsparameter (inte vanlig ABC-text).",
  template: "Läser in en medföljande mall i stället för det senaste dokumentet.",
  library: "Öppnar ett projekt i biblioteket med dess nummer, på samma webbläsaradress.",
  restore: "Återställer senaste sessionen bara när inget dokument anges (standard: true).",
  source: "Uppspelningens datakälla, inte ljudbanken; midi kräver ett dokument med arbets-MIDI.",
  autoplay: "Begär uppspelning efter inläsning; ber om ett klick om webbläsaren blockerar ljudet.",
  start: "Startläge i källans sekunder; uppspelningen börjar där.",
  tempo: "Uppspelningstempo i BPM; skriver inte om Q:-fält.",
  volume: "Total ljudnivå i procent; gäller den gemensamma GM-ljudmotorn.",
  tune: "Låtens nummer i en ABC-samling, från 1.",
  follow: "Slår på eller av låst följning i alla musikvyer.",
  voice: "Exakt V:-namn på den ABC-stämma som partitur och källa följer.",
  keyboard: "Inmatning i trackern med datorns tangentbord; begär inte åtkomst till MIDI-utrustning.",
  step: "Trackerns radindelning: 4=fjärdedel, 16=sextondel, 12=triolrutnät.",
  stepplay: "Lyssna på trackern rad för rad; inte löpande uppspelning.",
  metronome: "Slår på eller av uppspelningens metronom.",
  fullscreen: "Begär helskärm för programmet, efter ett klick om tillstånd behövs.",
};
