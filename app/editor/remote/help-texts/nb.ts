import type { HelpTexts } from "./index";

export const texts: HelpTexts = [
  "MCP — fjernstyring",
  "Koble til",
  "Koble fra",
  "Start det medfølgende lokale startprogrammet, eller sett opp companion.mjs som MCP-server over stdio i klienten din og kall abc_launch. Node.js 22 eller nyere trengs. Hold nettlesersiden åpen: tilkoblingsknappen viser om styringen er aktiv.",
  "Klienten leser først instanser, muligheter og dokumentets revisjon. Den kan undersøke notasjon, noter, stemmer, merknader, lyd, visninger og innstillinger. Endringer krever gjeldende revisjon og en unik forespørsels-id. Bruk forhåndsvisning der den finnes; Angre gjenoppretter den forrige musikken.",
  "Bruk listen over kontroller til fine innstillinger og konverteringsvinduer. En utløst kontroll beviser ikke at det lyktes: les tilstand og diagnose etterpå. Trengs en bekreftelse eller en tekst, får klienten det nøyaktige spørsmålet. Tillatelser i nettleseren gir du fortsatt selv.",
  "Eksport bruker det vanlige fremdriftsvinduet med reklamebanner. Start en eksport, følg jobben, les konverteringsrapporten og hent filen etter nedtellingen. Godkjenn uttrykkelig XM/MOD-konvertering med tap. Etter avbrudd kommer ingen fil.",
  "Programmet lytter bare på denne datamaskinen og bruker en midlertidig tilgangsnøkkel. Det gir ikke fri tilgang til disk eller system. Lyd, MIDI, mikrofon, nye vinduer og fullskjerm følger nettleserens regler. Koble fra stopper nye kommandoer; en eksport som pågår, kan avbrytes i vinduet sitt.",
  "HTML-leksjon — selvstendig øvespiller",
  "Eksporter én HTML-fil med partitur, lyder, krediteringer og lærerens merknader. Moduser: avspilling, trinn for trinn med mellomromstasten, øving på datatastaturet eller med Web MIDI. Velg nøyaktig den stemmen du følger. I akkorder teller hver tone i riktig oktav; en feil tone holder plassen og gir et rødt feilmerke. Velg tastaturets oktav med −/+.",
  "Leksjonen har alle 20 språk, 17 temaer, grafiske effekter, zoom, A/B-sløyfer og oppstartsvalg. Legg til ?help=1 for hele konsollhjelpen. For styring over MCP åpnes den eksporterte leksjonen med abc_launch og dens artifactId. Svar fra MCP registreres for seg og teller aldri som elevens spill.",
  "Lokalt startprogram kreves. Åpne siden med det medfølgende startprogrammet eller med abc_launch.",
];
