/**
 * Gives the performance profile its Danish wording, under the same keys as the English table in
 * texts.ts. The object has no type annotation, so a forgotten key is not reported in this file
 * itself. Several entries lean on each other: selfNote explains "Egen tid" and "tiden i alt",
 * which are the column headings self and total, and guide tells the reader to "Optag", the label
 * of start. "Billeder" stands for animation frames in forcedLayout, frames, apiNote and scoreTip,
 * so a new word has to go into all of them. The "fem minutter" in guide follow LONGEST_CAPTURE in
 * report.ts.
 */
export const texts = {
  title: "Ydelsesprofil",
  close: "Luk",
  duration: "Længste optagetid",
  start: "Optag",
  stop: "Stop optagelsen",
  reset: "Ryd",
  export: "Eksportér JSON",
  ready: "Klar",
  recording: "Optager",
  stopped: "Optagelse stoppet",
  elapsed: "Forløbet tid",
  work: "Målt arbejde i scripts og side",
  longTasks: "Lange opgaver: antal · længste",
  forcedLayout: "Tvungen opsætning i lange billeder",
  lag: "Største timerforsinkelse",
  frames: "Tid mellem billeder, P95-grænse",
  audioLate: "Kasserede forsinkede noder",
  function: "Funktion",
  calls: "Kald",
  self: "Egen ms",
  total: "I alt ms",
  maximum: "Maks ms",
  noData: "Ingen målte kald endnu.",
  insights: "Det vigtigste at forbedre",
  latency: "Forløbet tid for handlinger, ikke CPU-tid",
  importLatency: "MIDI-import",
  playLatency: "Forberedelse af afspilning",
  unavailable: "Ikke tilgængelig",
  guide:
    "Åbn panelet fra logoet eller måleren ved loggen. Optag, luk panelet, brug programmet som normalt, åbn det igen, og stop. Optagelsen stopper selv efter den valgte tid (højst fem minutter).",
  scope:
    "Det er forløbne tider for synkront arbejde i scripts og side, ikke en procentdel af systemets CPU. Ventetid på lyd, filer eller workers lægges ikke til.",
  selfNote:
    "Egen tid udelader andre målte funktioner; tiden i alt tager dem med. Kaldte funktioner, der ikke måles, bliver i egen tid. P95 er den øvre grænse i et histogram. Målingen koster selv lidt tid.",
  apiNote:
    "Lange opgaver og lange billeder ses kun i hovedvinduet og ikke i alle browsere. Kald til programmet fra løse visninger måles. Perioder i baggrunden tæller ikke med i forsinkelser af timer og billeder.",
  privacy:
    "Rapporten indeholder tider, antal og visningsindstillinger, ikke musik, filnavne eller filstier. Intet bliver uploadet. Eksporten beder om den sædvanlige bekræftelse.",
  cpuNote:
    "Brug browserens ydelsesværktøjer til selve lyden, grafik, workers og et kaldtræ ud fra stikprøver. Panelet kan ikke læse operativsystemets CPU-belastning.",
  shortTip: "Optag en typisk import, et skift af visning eller en afspilning, før du tolker resultaterne.",
  modelTip:
    "Læsning af teksten og opbygning af modellen tager meget tid: behold mellemlagrene, og flyt mere ren analyse til importens Worker.",
  scoreTip:
    "Nodestikket tager meget tid: behold visningen i sider, og stik ikke noderne igen ved hver størrelsesændring eller hvert billede.",
  pianoTip: "Tegning af pianorullen tager meget tid: gem baggrunden, og tegn kun synlige noder.",
  trackerTip:
    "Tegning af trackeren tager meget tid: genbrug rækker og kolonner, og opdatér kun ændrede celler.",
  followTip:
    "Fremhævningen, når der følges med, tager meget tid: genbrug indekserne for tekst og partitur, og saml rulningen.",
  localeTip:
    "Oversættelse og log tager meget tid: saml beskederne, og hold musikkens DOM uden for oversættelsen.",
  audioTip:
    "Planlægning af lyden tager meget tid: gør samples klar på forhånd, og begræns arbejdet i hvert trin; lad lydkvaliteten være uændret under test.",
  layoutTip:
    "Der er set tvungen opsætning: læs alle mål, før der skrives i DOM, og se på browserens ydelsesoptagelse.",
  lateTip:
    "Der er set timerforsinkelser eller kasserede noder: undersøg planlægningens spillerum og samtidig tegning. Det beviser ikke i sig selv et hørbart udfald.",
  longTip:
    "Der er set lange opgaver i hovedvinduet: del de største synkrone handlinger, og bekræft deres kilde i en ydelsesoptagelse fra browseren.",
  quietTip:
    "Der blev ikke fundet en tydelig flaskehals i denne optagelse; det beviser ikke, at alt er hurtigt.",
  compareTip:
    "Sammenlign det samme stykke med samme kilde, visning, zoom og varighed, mens panelet er lukket. Skift én indstilling ad gangen, og gentag målingerne.",
};
