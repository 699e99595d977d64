/*
 * Offers the Swedish wording for the help on the Windows edition, grouped by topic in one exported
 * object. The type import serves the compiler alone, so the module can be loaded without anything
 * else. Names that the reader must recognise, such as Help → Application data, stand in English in
 * the middle of the Swedish sentences.
 */
import type { DesktopTexts } from "./index";

/**
 * The files passage asks for a backup of the project before closing, and then says that an
 * exported HTML lesson is a file of its own for the browser. The lesson is therefore not presented
 * as a replacement for that backup. The limits passage counts the languages in words, “alla tjugo
 * språken”, and that number has to be changed by hand when the set of languages changes.
 */
export const texts: DesktopTexts = {
  title: "Skrivbordsutgåva för Windows",
  install:
    "Den här utgåvan är för 64-bitars Windows. Setup installerar den för den aktuella användaren; Portable körs utan installation. Ha det portabla programmet i en mapp som går att skriva i: mappen Velmora-Data bredvid innehåller inställningar, exporter och MCP-uppgifter, så flytta de två tillsammans. Den installerade utgåvan har sina data i din Windows-användarprofil; de tas inte bort när den avinstalleras.",
  files:
    "File → Open importerar musik-, ljud- och ljudbanksfiler som stöds, med editorns vanliga kontroller. Export går till som vanligt; platsen väljer du i Windows spara-dialog. Help → Application data öppnar mappen med inställningar. Spara en säkerhetskopia av projektet innan du stänger. En exporterad HTML-lektion är fortfarande en egen fil för webbläsaren.",
  mcp: "MCP startar och stannar med programmet och kräver ingen egen installation; håll skrivbordseditorn öppen. Help → Create MCP client configuration skriver en post i mcp-config.json: importera den i din MCP-klient. Den stdio-proxy som posten nämner kopplar klienten till den här öppna editorn och startar aldrig en till. Webbläsarens hjälpprogram och skrivbordets hålls åtskilda.",
  permissions:
    "Ge tillgång till MIDI eller mikrofon bara när du behöver det. Redigering och uppspelning sker lokalt med det som är inbyggt; externa länkar och valfria transkriptionstjänster kräver anslutning. Fristående fönster delar huvudfönstrets tillstånd. Programmet minns sin fönsterstorlek. F11 slår på och av helskärm; exportfönstret lämnar helskärm av sig självt.",
  limits:
    "Skrivbordsmenyerna finns bara på engelska; editorn och det här avsnittet finns på alla tjugo språken. Det finns ingen automatisk uppdatering, och programfilerna har ingen digital signatur. MIDI-utrustning, mikrofoningång och ljudfördröjning beror på dina enheter: prova dem på datorn du ska använda.",
};
