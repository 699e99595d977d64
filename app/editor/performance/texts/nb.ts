/**
 * Gives the performance panel its Norwegian Bokmål captions, explanations and advice as one
 * constant object. "Bilder" stands for rendered frames throughout, in `forcedLayout`, `frames` and
 * `apiNote`, so a change of term has to be made in all of them together. The wording also limits
 * what a figure may be taken to prove: `frames` calls P95 a limit because `selfNote` explains it
 * as the upper edge of a histogram. If the 95th percentile falls in a bucket from 16 to 20 ms, the
 * figure is 20, even if the true value is 17. `lateTip` and `quietTip` keep similar caution and
 * should not be shortened into firm verdicts.
 */
export const texts = {
  title: "Ytelsesprofil",
  close: "Lukk",
  duration: "Lengste opptakstid",
  start: "Ta opp",
  stop: "Stopp opptaket",
  reset: "Tøm",
  export: "Eksporter JSON",
  ready: "Klar",
  recording: "Tar opp",
  stopped: "Opptaket er stoppet",
  elapsed: "Medgått tid",
  work: "Målt arbeid i skript og side",
  longTasks: "Lange oppgaver: antall · lengste",
  forcedLayout: "Tvungen utforming i lange bilder",
  lag: "Største forsinkelse i tidtakeren",
  frames: "Tid mellom bilder, P95-grense",
  audioLate: "Forkastede forsinkede noter",
  function: "Funksjon",
  calls: "Kall",
  self: "Egen ms",
  total: "Totalt ms",
  maximum: "Maks ms",
  noData: "Ingen målte kall ennå.",
  insights: "Viktigst å forbedre",
  latency: "Medgått tid for handlinger, ikke CPU-tid",
  importLatency: "MIDI-import",
  playLatency: "Forberedelse av avspilling",
  unavailable: "Ikke tilgjengelig",
  guide:
    "Åpne panelet fra logoen eller måleren ved loggen. Ta opp, lukk panelet, bruk programmet som vanlig, åpne det igjen og stopp. Opptaket slutter etter den valgte tiden (høyst fem minutter).",
  scope:
    "Dette er medgåtte tider for synkront arbeid i skript og side, ikke en prosentandel av systemets CPU. Venting på lyd, filer eller workers regnes ikke med i summen.",
  selfNote:
    "Egen tid utelater andre målte funksjoner; totaltiden tar dem med. Kalte funksjoner som ikke måles, blir i egen tid. P95 er øvre grense i et histogram. Målingen koster selv litt tid.",
  apiNote:
    "Lange oppgaver og lange bilder observeres bare i hovedvinduet, og ikke i alle nettlesere. Kall til programmet fra løse visninger måles. Tid i bakgrunnen regnes ikke med i forsinkelser av tidtaker og bilder.",
  privacy:
    "Rapporten inneholder tider, antall og visningsinnstillinger, ikke musikk, filnavn eller filstier. Ingenting lastes opp. Eksporten ber om den vanlige bekreftelsen.",
  cpuNote:
    "Bruk nettleserens ytelsesverktøy for selve lyden, grafikk, workers og et kalltre fra stikkprøver. Panelet kan ikke lese operativsystemets CPU-belastning.",
  shortTip: "Ta opp en typisk import, et bytte av visning eller en avspilling før du tolker resultatene.",
  modelTip:
    "Å lese teksten og bygge modellen tar mye tid: behold mellomlagrene og flytt mer ren analyse til importens Worker.",
  scoreTip:
    "Notestikket tar mye tid: behold visningen i sider og stikk ikke notene på nytt ved hver størrelsesendring eller hvert bilde.",
  pianoTip: "Å tegne pianorullen tar mye tid: ta vare på bakgrunnen og tegn bare synlige noter.",
  trackerTip: "Å tegne trackeren tar mye tid: gjenbruk rader og kolonner og oppdater bare endrede celler.",
  followTip:
    "Uthevingen ved følging tar mye tid: gjenbruk indeksene for tekst og partitur og samle rullingen.",
  localeTip:
    "Oversettelse og logg tar mye tid: samle meldingene og hold musikkens DOM utenfor oversettelsen.",
  audioTip:
    "Planleggingen av lyden tar mye tid: gjør samplene klare på forhånd og begrens arbeidet i hvert steg; la lydkvaliteten være uendret under testing.",
  layoutTip:
    "Tvungen utforming ble observert: les alle mål før noe skrives i DOM, og se på nettleserens ytelsesopptak.",
  lateTip:
    "Forsinkelser i tidtakeren eller forkastede noter ble observert: undersøk slingringsmonnet i planleggingen og samtidig tegning. Dette beviser ikke i seg selv et hørbart utfall.",
  longTip:
    "Lange oppgaver ble observert i hovedvinduet: del de største synkrone handlingene og bekreft kilden i et ytelsesopptak fra nettleseren.",
  quietTip:
    "Det ble ikke funnet noen tydelig flaskehals i dette opptaket; det beviser ikke at alt går raskt.",
  compareTip:
    "Sammenlign det samme stykket med samme kilde, visning, zoom og varighet mens panelet er lukket. Endre én innstilling om gangen og gjenta målingene.",
};
