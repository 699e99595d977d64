/*
 * Provides the Finnish side of the startup console as two exported constants, one for interface
 * texts and one for option help. The names texts and descriptions are the same in the other
 * language modules, which lets the languages stand in for one another without special handling of
 * Finnish. Values are complete sentences or labels and are not assembled from pieces; this matters
 * in Finnish, where a word inserted into a sentence would usually need a case ending. The
 * type-only import leaves no trace at run time.
 */
import type { StartupDescriptions, StartupTexts } from "./index";

/**
 * Property names without spaces or punctuation, such as Cancel, are written bare and the rest are
 * quoted; the two styles make the same kind of string key, so the difference has no effect on
 * lookup. Buttons use the imperative (Peruuta, Jatka, Sulje). Where a typed command appears, a
 * Finnish noun goes before it, as in "Komento url --options näyttää", so that the noun takes any
 * inflection and the command itself stays exactly as it is typed. Keep that pattern when
 * rewording, or an ending may look like part of the command.
 */
export const texts: StartupTexts = {
  "Startup console": "Käynnistyskonsoli",
  "Local file": "Paikallinen tiedosto",
  Cancel: "Peruuta",
  Continue: "Jatka",
  Close: "Sulje",
  Command: "Komento",
  Run: "Suorita",
  Help: "Ohje",
  Themes: "Teemat",
  Languages: "Kielet",
  Status: "Tila",
  "Cancel startup": "Peruuta käynnistys",
  "Startup options": "Käynnistysasetukset",
  "Choose file": "Valitse tiedosto",
  Start: "Käynnistä",
  "Unknown option": "Tuntematon asetus",
  "Startup error": "Käynnistysvirhe",
  "Document loaded.": "Asiakirja ladattu.",
  "Playback started.": "Toisto aloitettu.",
  "Startup cancelled.": "Käynnistys peruutettu.",
  "Document changed; startup cancelled.": "Asiakirja muuttui; käynnistys peruutettu.",
  "Show startup arguments and examples": "Näytä käynnistysargumentit ja esimerkkejä",
  "Use the logo menu or #help=1 to list all startup arguments.":
    "Logovalikko tai #help=1 luettelee kaikki käynnistysargumentit.",
  "This is an application console, not a Windows PowerShell process.":
    "Tämä on sovelluksen konsoli, ei Windows PowerShell -prosessi.",
  "Local paths are not read silently. Use the supplied launcher or choose the file explicitly.":
    "Paikallisia polkuja ei lueta salaa. Käytä mukana tulevaa käynnistintä tai valitse tiedosto itse.",
  "Autoplay and full screen may require a click. Browser F11 full screen is not controlled by the page.":
    "Automaattinen toisto ja koko näyttö voivat vaatia napsautuksen. Sivu ei ohjaa selaimen F11-kokonäyttöä.",
  "Choose the requested local file, or use the supplied launcher.":
    "Valitse pyydetty paikallinen tiedosto tai käytä mukana tulevaa käynnistintä.",
  "The browser requires a click to enable audio or full screen.":
    "Selain vaatii napsautuksen äänen tai koko näytön käyttöön.",
  "Exit full screen before accessing a local file.":
    "Poistu koko näytön tilasta ennen paikallisen tiedoston käyttöä.",
  "Full screen closed. Continue to choose the local file.":
    "Koko näytön tila on suljettu. Jatka ja valitse paikallinen tiedosto.",
  "Options apply to this session; they do not overwrite saved interface preferences.":
    "Asetukset koskevat tätä istuntoa; ne eivät korvaa tallennettuja valintoja.",
  "Priority: URL fragment > URL query > launcher options > saved preferences.":
    "Järjestys: URL-osoitteen loppuosa > URL-kysely > käynnistimen asetukset > tallennetut valinnat.",
  "Use url --options to display a reusable startup URL. No shell code is executed.":
    "Komento url --options näyttää uudelleen käytettävän käynnistysosoitteen. Komentotulkin koodia ei suoriteta.",
  "Full screen was refused by the browser.": "Selain esti koko näytön.",
  "MusicXML conversion has documented limitations.": "MusicXML-muunnoksella on dokumentoituja rajoituksia.",
};

/**
 * Literal names are kept free of endings here too: in abc-text, asetusten and kanssa carry the
 * grammar around file, abc, template and library. Notation that must form a compound is joined
 * with a hyphen, as in Q:-kenttiä and V:-tunnus, leaving the ABC field letter and its colon
 * intact. Units are part of the meaning and differ between neighbours: start is in seconds of the
 * source, tempo in BPM, volume in percent. tune counts from 1, so 3 means the third tune of the
 * collection, not the fourth.
 */
export const descriptions: StartupDescriptions = {
  help: "Näyttää tämän konsolin ja kaikki asetukset; ei lataa eikä soita tiedostoa.",
  console: "Näyttää käynnistyskonsolin, kun muut asetukset on otettu käyttöön.",
  lang: "Käyttöliittymän kieli (aluekoodit kuten fr-FR kelpaavat).",
  layout: "Perinteinen kahden paneelin työtila tai neljän paneelin Studio.",
  view: "Aktiivinen musiikkinäkymä; Studiossa se musiikkinäkymä, jossa kohdistus on.",
  theme: "Käyttöliittymän teeman tunnus. Komento themes luettelee kaikki.",
  zoom: "Käyttöliittymän koko prosentteina. Ilman tallennettua valintaa: 90; palautus on yhä 100.",
  file: "ABC-, MIDI-, MusicXML- tai projektitiedoston URL tai polku; paikallinen polku vaatii oman valinnan tai käynnistimen.",
  type: "Esiladatun asiakirjan muoto; auto tunnistaa päätteen tai tunnisteen.",
  "abc-text":
    "ABC-teksti osoitteessa, URL-koodattuna. Ei yhdessä asetusten file, abc, template ja library kanssa.",
  abc: "Olemassa oleva LZ-pakattu ABC-jakoparametri (ei tavallista ABC-tekstiä).",
  template: "Lataa mukana tulevan mallin viimeisimmän asiakirjan sijaan.",
  library: "Avaa kirjaston projektin numerolla samassa selainosoitteessa.",
  restore: "Palauttaa viime istunnon vain, jos asiakirjaa ei ole annettu (oletus: true).",
  source: "Toiston tietolähde, ei äänipankki; midi vaatii asiakirjan, jossa on työ-MIDI.",
  autoplay: "Pyytää toistoa latauksen jälkeen; pyytää napsautusta, jos selain estää äänen.",
  start: "Aloituskohta lähteen sekunteina; toisto alkaa siitä.",
  tempo: "Toiston tempo (BPM); ei kirjoita Q:-kenttiä uudelleen.",
  volume: "Kokonaisvoimakkuus prosentteina; koskee yhteistä GM-äänimoottoria.",
  tune: "Sävelmän numero ABC-kokoelmassa, alkaen 1:stä.",
  follow: "Ottaa lukitun seurannan käyttöön tai pois kaikissa musiikkinäkymissä.",
  voice: "Nuottien ja lähteen seuraaman ABC-äänen tarkka V:-tunnus.",
  keyboard: "Trackerin syöttötila tietokoneen näppäimistöllä; ei pyydä MIDI-laitteiden käyttöä.",
  step: "Trackerin rivijako: 4=neljäsosa, 16=kuudestoistaosa, 12=trioliruudukko.",
  stepplay: "Trackerin kuuntelu rivi kerrallaan; ei jatkuvaa toistoa.",
  metronome: "Kytkee toiston metronomin päälle tai pois.",
  fullscreen: "Pyytää sovelluksen koko näyttöä, napsautuksen jälkeen jos lupa tarvitaan.",
};
