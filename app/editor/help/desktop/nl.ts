/*
 * Contains the Dutch passages of the desktop help, one for each topic under a common title. It is
 * data only: no function, no state and no import that survives compilation. The text speaks to the
 * reader as “je” and treats “uitgave” and “toepassing” as feminine (“haar”), so replacing either
 * noun means checking the pronouns that refer back to it.
 */
import type { DesktopTexts } from "./index";

/**
 * Two places for data must not be confused in install: Portable keeps it in Velmora-Data beside
 * the program, while the installed edition keeps it in the Windows user profile. This is why the
 * portable program needs a folder that can be written to, and why removing the installed edition
 * leaves its data behind. An edit that merges the two sentences would make one of these statements
 * wrong.
 */
export const texts: DesktopTexts = {
  title: "Desktopuitgave voor Windows",
  install:
    "Deze uitgave is voor 64-bits Windows. Setup installeert haar voor de huidige gebruiker; Portable werkt zonder installatie. Bewaar het draagbare programma in een map waarin je mag schrijven: de map Velmora-Data ernaast bevat voorkeuren, exports en MCP-instellingen, dus verplaats ze samen. De geïnstalleerde uitgave bewaart haar gegevens in je Windows-gebruikersprofiel; verwijderen wist die gegevens niet.",
  files:
    "File → Open importeert ondersteunde muziek-, geluids- en klankbankbestanden met de gebruikelijke controles van de editor. Exporteren gaat zoals altijd; in het opslagvenster van Windows kies je de bestemming. Help → Application data opent de map met instellingen. Bewaar een reservekopie van het project voordat je afsluit. Een geëxporteerde HTML-les blijft een zelfstandig bestand voor de browser.",
  mcp: "MCP start en stopt met de toepassing en heeft geen aparte installatie nodig; houd de desktopeditor open. Help → Create MCP client configuration schrijft een vermelding in mcp-config.json: importeer die in je MCP-client. De stdio-proxy uit die vermelding verbindt de client met deze geopende editor en start nooit een tweede. Het hulpprogramma voor de browser en dat voor de desktop blijven gescheiden.",
  permissions:
    "Geef alleen toegang tot MIDI of de microfoon als je die nodig hebt. Bewerken en afspelen werken lokaal met wat is ingebouwd; externe links en optionele transcriptiediensten vragen een verbinding. Losse vensters delen de toestand van het hoofdvenster. De toepassing onthoudt de grootte van haar venster. F11 zet het volledige scherm aan of uit; het exportvenster verlaat het vanzelf.",
  limits:
    "De desktopmenu’s zijn alleen in het Engels; de editor en dit gedeelte zijn er in alle twintig talen. Er zijn geen automatische updates, en de programmabestanden hebben geen digitale handtekening. MIDI-apparatuur, microfooningang en geluidsvertraging hangen af van je apparaten: probeer ze op de computer waarop je gaat werken.",
};
