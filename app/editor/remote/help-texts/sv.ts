/*
 * Gives the Swedish texts for the remote-control help, the lesson help and the launcher notice. It
 * is only data: the type import vanishes when the code is compiled, and the exported list is what
 * remains. The module asks nothing of the page and needs no set-up before it is read.
 */
import type { HelpTexts } from "./index";

/**
 * The figures in the prose, such as 20 languages, 17 themes and Node.js 22, are written out by
 * hand and computed from nothing. When one of them changes, this sentence and its counterparts in
 * the other languages have to be edited together. The sign in "−/+" is a true minus, not a hyphen,
 * as in the other translations.
 */
export const texts: HelpTexts = [
  "MCP — fjärrstyrning",
  "Anslut",
  "Koppla från",
  "Starta det medföljande lokala startprogrammet, eller ställ in companion.mjs som MCP-server över stdio i din klient och anropa abc_launch. Node.js 22 eller senare behövs. Håll webbsidan öppen: anslutningsknappen visar om styrningen är aktiv.",
  "Klienten läser först instanser, funktioner och dokumentets revision. Den kan granska notation, noter, stämmor, anteckningar, ljud, vyer och inställningar. Ändringar kräver aktuell revision och ett unikt begäran-id. Förhandsgranska där det går; Ångra återställer den tidigare musiken.",
  "Använd listan över reglage för fina inställningar och konverteringsfönster. Ett utlöst reglage bevisar inte att det lyckades: läs tillstånd och diagnos efteråt. Behövs en bekräftelse eller en text får klienten den exakta frågan. Webbläsarens tillstånd ger du fortfarande själv.",
  "Export använder det vanliga förloppsfönstret med reklambanner. Starta en export, följ dess jobb, läs konverteringsrapporten och hämta filen efter nedräkningen. Godkänn uttryckligen XM/MOD-konvertering med förlust. Efter ett avbrott kommer ingen fil.",
  "Programmet lyssnar bara på den här datorn och använder en tillfällig åtkomstnyckel. Det ger inte fri tillgång till disk eller system. Ljud, MIDI, mikrofon, nya fönster och helskärm följer webbläsarens regler. Koppla från stoppar nya kommandon; en pågående export kan avbrytas i sitt fönster.",
  "HTML-lektion — fristående övningsspelare",
  "Exportera en enda HTML-fil med partitur, ljud, medverkande och lärarens anteckningar. Lägen: uppspelning, steg för steg med blanksteg, övning på datorns tangentbord eller med Web MIDI. Välj exakt den stämma du följer. I ackord räknas varje ton i rätt oktav; en fel ton håller platsen och ger en röd felmarkering. Välj tangentbordets oktav med −/+.",
  "Lektionen har alla 20 språk, 17 teman, grafiska effekter, zoom, A/B-slingor och startval. Lägg till ?help=1 för hela konsolhjälpen. För styrning över MCP öppnas den exporterade lektionen med abc_launch och dess artifactId. Svar från MCP registreras för sig och räknas aldrig som elevens spel.",
  "Lokalt startprogram krävs. Öppna sidan med det medföljande startprogrammet eller med abc_launch.",
];
