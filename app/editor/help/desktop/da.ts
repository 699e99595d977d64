/*
 * Holds the Danish wording of the desktop help, as plain strings under the keys that DesktopTexts
 * asks for. Nothing is computed here; renderDesktopHelp shows the strings when Danish is the
 * language in use.
 */
import type { DesktopTexts } from "./index";

/**
 * Setup, Portable and the menu paths stay in English because the reader has to find them on the
 * screen under those names. File and folder names must match to the letter as well. The reader is
 * addressed as "du" throughout. "Alle tyve sprog" is the count of languages in words and has to be
 * changed by hand when a language is added.
 */
export const texts: DesktopTexts = {
  title: "Desktopudgave til Windows",
  install:
    "Denne udgave er til 64-bit Windows. Setup installerer den for den aktuelle bruger; Portable kører uden installation. Hav det bærbare program i en mappe, der kan skrives i: mappen Velmora-Data ved siden af rummer indstillinger, eksporter og MCP-opsætning, så flyt de to sammen. Den installerede udgave har sine data i din Windows-brugerprofil; de slettes ikke, når den afinstalleres.",
  files:
    "File → Open importerer understøttede musik-, lyd- og lydbankfiler med editorens sædvanlige kontrol. Eksport foregår som ellers; du vælger stedet i Windows’ gemmedialog. Help → Application data åbner mappen med indstillinger. Gem en sikkerhedskopi af projektet, før du lukker. En eksporteret HTML-lektion er stadig en selvstændig fil til browseren.",
  mcp: "MCP starter og stopper sammen med programmet og kræver ingen særskilt installation; hold desktopeditoren åben. Help → Create MCP client configuration skriver en post i mcp-config.json: importér den i din MCP-klient. Den stdio-proxy, som posten nævner, forbinder klienten med denne åbne editor og starter aldrig en til. Browserens hjælpeprogram og desktopudgavens holdes adskilt.",
  permissions:
    "Giv kun adgang til MIDI eller mikrofon, når du har brug for det. Redigering og afspilning sker lokalt med det indbyggede; eksterne links og valgfri transskriptionstjenester kræver forbindelse. Løse vinduer deler hovedvinduets tilstand. Programmet husker vinduets størrelse. F11 slår fuld skærm til og fra; eksportvinduet forlader selv fuld skærm.",
  limits:
    "Desktopudgavens menuer er kun på engelsk; editoren og dette afsnit findes på alle tyve sprog. Der er ingen automatisk opdatering, og programfilerne har ingen digital signatur. MIDI-udstyr, mikrofonindgang og lydforsinkelse afhænger af dine enheder: prøv dem på den computer, du vil bruge.",
};
