/*
 * Holds the Danish wording for remote control and the HTML lesson as one flat list, with no logic
 * of its own. Its strings stand in the same order as the English rows, because the help section
 * picks texts by position. The import is for the type alone and is erased when compiled, so
 * loading this table doesn't load the index.
 */
import type { HelpTexts } from "./index";

/**
 * Slot 2, "Afbryd", is quoted again in slot 7, where the text says what that button stops, so a
 * new label has to be changed in both. "Fortryd" in slot 4 likewise stands for a command by its
 * name. Slots 3 to 7 become one paragraph each, so a long text must stay a single string.
 */
export const texts: HelpTexts = [
  "MCP — fjernstyring",
  "Forbind",
  "Afbryd",
  "Start det medfølgende lokale startprogram, eller opsæt companion.mjs som MCP-server over stdio i din klient, og kald abc_launch. Node.js 22 eller nyere er nødvendig. Hold browsersiden åben: forbindelsesknappen viser, om styringen er aktiv.",
  "Klienten læser først instanser, muligheder og dokumentets revision. Den kan undersøge notation, noder, stemmer, anmærkninger, lyd, visninger og indstillinger. Ændringer kræver den aktuelle revision og et entydigt anmodnings-id. Brug forhåndsvisning, hvor den findes; Fortryd genskaber den forrige musik.",
  "Brug listen over betjeningselementer til fine indstillinger og konverteringsvinduer. Et udløst element beviser ikke, at det lykkedes: læs tilstand og diagnose bagefter. Kræves en bekræftelse eller en tekst, får klienten det præcise spørgsmål. Tilladelser i browseren giver du stadig selv.",
  "Eksport bruger det sædvanlige statusvindue med reklamebanner. Start en eksport, følg dens job, læs konverteringsrapporten, og hent filen efter nedtællingen. Godkend udtrykkeligt XM/MOD-konvertering med tab. Efter annullering kommer der ingen fil.",
  "Programmet lytter kun på denne computer og bruger en midlertidig adgangsnøgle. Det giver ikke fri adgang til disk eller system. Lyd, MIDI, mikrofon, nye vinduer og fuld skærm følger browserens regler. Afbryd stopper nye kommandoer; en eksport i gang kan annulleres i sit vindue.",
  "HTML-lektion — selvstændig øveafspiller",
  "Eksportér én HTML-fil med partitur, lyde, krediteringer og lærerens anmærkninger. Måder: afspilning, trin for trin med mellemrumstasten, øvelse på computerens tastatur eller med Web MIDI. Vælg præcis den stemme, du følger. I akkorder tæller hver tone i den rigtige oktav; en forkert tone bliver på stedet og giver et rødt fejlmærke. Vælg tastaturets oktav med −/+.",
  "Lektionen har alle 20 sprog, 17 temaer, grafiske effekter, zoom, A/B-løkker og startvalg. Tilføj ?help=1 for hele konsolhjælpen. Til styring over MCP åbnes den eksporterede lektion med abc_launch og dens artifactId. Svar fra MCP registreres for sig og tæller aldrig som elevens spil.",
  "Lokalt startprogram påkrævet. Åbn siden med det medfølgende startprogram eller med abc_launch.",
];
