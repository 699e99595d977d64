/*
 * Provides the Norwegian Bokmål version of the help on the Windows edition as static strings keyed
 * by topic. The keys are the same six as in the neighbouring languages; only the values differ.
 * There is no fallback in this module, so whatever stands in a string is the wording it hands on,
 * untranslated menu names included.
 */
import type { DesktopTexts } from "./index";

/**
 * The mcp passage depends on its order: first keep the editor open, then write the entry, then
 * import it into the client. The stdio proxy named in the entry only joins the client to an editor
 * that is already running and never starts another, so without the first advice the remaining
 * steps would seem enough by themselves. Keep that condition when shortening the text.
 */
export const texts: DesktopTexts = {
  title: "Skrivebordsutgave for Windows",
  install:
    "Denne utgaven er for 64-biters Windows. Setup installerer den for gjeldende bruker; Portable kjører uten installasjon. Ha det bærbare programmet i en mappe som det kan skrives i: mappen Velmora-Data ved siden av inneholder innstillinger, eksporter og MCP-oppsett, så flytt de to sammen. Den installerte utgaven har dataene sine i Windows-brukerprofilen din; de slettes ikke når den avinstalleres.",
  files:
    "File → Open importerer musikk-, lyd- og lydbankfiler som støttes, med editorens vanlige kontroller. Eksport går som ellers; du velger stedet i lagringsdialogen i Windows. Help → Application data åpner mappen med innstillinger. Lagre en sikkerhetskopi av prosjektet før du lukker. En eksportert HTML-leksjon er fortsatt en egen fil for nettleseren.",
  mcp: "MCP starter og stopper med programmet og trenger ingen egen installasjon; hold skrivebordseditoren åpen. Help → Create MCP client configuration skriver en oppføring i mcp-config.json: importer den i MCP-klienten din. Stdio-proxyen som oppføringen nevner, kobler klienten til denne åpne editoren og starter aldri en til. Hjelpeprogrammet for nettleseren og det for skrivebordet holdes atskilt.",
  permissions:
    "Gi bare tilgang til MIDI eller mikrofon når du trenger det. Redigering og avspilling skjer lokalt med det som er innebygd; eksterne lenker og valgfrie transkripsjonstjenester trenger tilkobling. Løse vinduer deler tilstanden til hovedvinduet. Programmet husker vindusstørrelsen. F11 slår fullskjerm på og av; eksportvinduet går ut av fullskjerm av seg selv.",
  limits:
    "Skrivebordsmenyene er bare på engelsk; editoren og denne delen finnes på alle tjue språk. Det er ingen automatisk oppdatering, og programfilene har ingen digital signatur. MIDI-utstyr, mikrofoninngang og lydforsinkelse avhenger av enhetene dine: prøv dem på datamaskinen du skal bruke.",
};
