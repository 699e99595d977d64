/*
 * Supplies the Dutch wording of the remote-control help as a plain ordered list, with no logic of
 * its own. A heading and the words for connecting and disconnecting come first, then five
 * paragraphs on starting, reading, controls, exports and limits. The lesson's heading and its two
 * paragraphs follow, and the notice about the local launcher closes the list. Readers get it
 * through the rows of the help-texts index, by language code.
 */
import type { HelpTexts } from "./index";

/**
 * The strings have no keys, so only their position tells which is which. Inserting, dropping or
 * swapping one here would put the wrong text in the later places, even if every sentence stayed
 * correct. Names such as abc_launch, companion.mjs, artifactId and ?help=1 are meant to be typed
 * as they stand and must not be translated.
 */
export const texts: HelpTexts = [
  "MCP — bediening op afstand",
  "Verbinden",
  "Verbreken",
  "Start het meegeleverde lokale startprogramma, of stel companion.mjs in je client in als MCP-server via stdio en roep abc_launch aan. Node.js 22 of nieuwer is nodig. Houd de browserpagina open: de verbindingsknop toont of de bediening actief is.",
  "De client leest eerst de vensters, de mogelijkheden en de revisie van het document. Hij kan notatie, noten, stemmen, aantekeningen, geluid, weergaven en instellingen bekijken. Wijzigingen vragen de huidige revisie en een unieke aanvraagcode. Bekijk een voorbeeld waar dat kan; Ongedaan maken herstelt de vorige muziek.",
  "Gebruik de lijst met bedieningselementen voor fijne instellingen en conversievensters. Een bediend element bewijst nog geen succes: lees daarna de toestand en de diagnose. Is een bevestiging of tekst nodig, dan krijgt de client de precieze vraag. Toestemmingen in de browser geef je nog steeds zelf.",
  "Exports gebruiken het bekende voortgangsvenster met reclamebanner. Start een export, volg de taak, lees het conversierapport en haal het bestand op na het aftellen. Keur een XM/MOD-conversie met verlies uitdrukkelijk goed. Na annuleren komt er geen bestand meer.",
  "Het programma luistert alleen op deze computer en gebruikt een tijdelijke toegangscode. Het geeft geen vrije toegang tot schijf of systeem. Voor geluid, MIDI, microfoon, nieuwe vensters en volledig scherm gelden de regels van de browser. Verbreken stopt nieuwe opdrachten; een lopende export annuleer je in het eigen venster.",
  "HTML-les — zelfstandige oefenspeler",
  "Exporteer één HTML-bestand met partituur, klanken, vermeldingen en aantekeningen van de docent. Standen: afspelen, stap voor stap met de spatiebalk, oefenen met het toetsenbord van de computer of met Web MIDI. Kies precies de stem die je volgt. Bij akkoorden telt elke toon in het juiste octaaf; een foute noot houdt de plaats vast en geeft een rode foutmarkering. Met −/+ kies je het octaaf van het toetsenbord.",
  "De les biedt alle 20 talen, 17 thema’s, grafische effecten, zoom, A/B-lussen en startopties. Voeg ?help=1 toe voor de volledige hulp in de console. Open de geëxporteerde les voor bediening via MCP met abc_launch en haar artifactId. Antwoorden via MCP worden apart bijgehouden en tellen nooit als spel van de leerling.",
  "Lokaal startprogramma nodig. Open deze pagina met het meegeleverde startprogramma of met abc_launch.",
];
