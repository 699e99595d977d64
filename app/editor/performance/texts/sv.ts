/**
 * Maps the panel's English keys to Swedish captions, notes and tuning advice. The words for
 * recording and playback differ by a prefix: "inspelning" is the measurement run, "uppspelning" is
 * music being played, and `shortTip` relies on both. `start` and `recording` differ by one letter
 * as well, since "Spela in" is the command and "Spelar in" the running state. The object is const,
 * but its properties stay writable and importers share the one instance, so code that assigned to
 * an entry would change it for the other readers too. Treat it as read-only data and build a copy
 * if a caption has to be varied.
 */
export const texts = {
  title: "Prestandaprofil",
  close: "Stäng",
  duration: "Längsta inspelningstid",
  start: "Spela in",
  stop: "Stoppa inspelningen",
  reset: "Rensa",
  export: "Exportera JSON",
  ready: "Klar",
  recording: "Spelar in",
  stopped: "Inspelningen stoppad",
  elapsed: "Förfluten tid",
  work: "Uppmätt arbete i skript och sida",
  longTasks: "Långa uppgifter: antal · längsta",
  forcedLayout: "Framtvingad layout i långa bildrutor",
  lag: "Största timerfördröjning",
  frames: "Tid mellan bildrutor, P95-gräns",
  audioLate: "Kasserade sena noter",
  function: "Funktion",
  calls: "Anrop",
  self: "Egen ms",
  total: "Totalt ms",
  maximum: "Max ms",
  noData: "Inga uppmätta anrop ännu.",
  insights: "Viktigast att förbättra",
  latency: "Förfluten tid för åtgärder, inte CPU-tid",
  importLatency: "MIDI-import",
  playLatency: "Förberedelse av uppspelning",
  unavailable: "Inte tillgängligt",
  guide:
    "Öppna panelen från logotypen eller mätaren vid loggen. Spela in, stäng panelen, använd programmet som vanligt, öppna den igen och stoppa. Inspelningen slutar efter den valda tiden (högst fem minuter).",
  scope:
    "Detta är förflutna tider för synkront arbete i skript och sida, inte en procentandel av systemets CPU. Väntan på ljud, filer eller workers räknas inte in i summan.",
  selfNote:
    "Egen tid utelämnar andra uppmätta funktioner; totaltiden tar med dem. Anropade funktioner som inte mäts blir kvar i egen tid. P95 är övre gränsen i ett histogram. Mätningen kostar själv lite tid.",
  apiNote:
    "Långa uppgifter och långa bildrutor observeras bara i huvudfönstret, och inte i alla webbläsare. Anrop till programmet från fristående vyer mäts. Tid i bakgrunden räknas inte in i fördröjningar av timer och bildrutor.",
  privacy:
    "Rapporten innehåller tider, antal och visningsinställningar, inte musik, filnamn eller sökvägar. Ingenting laddas upp. Exporten ber om den vanliga bekräftelsen.",
  cpuNote:
    "Använd webbläsarens prestandaverktyg för själva ljudet, grafik, workers och ett anropsträd ur stickprov. Panelen kan inte läsa operativsystemets CPU-belastning.",
  shortTip: "Spela in en typisk import, ett byte av vy eller en uppspelning innan du tolkar resultaten.",
  modelTip:
    "Att läsa texten och bygga modellen tar mycket tid: behåll cacheminnena och flytta mer ren analys till importens Worker.",
  scoreTip:
    "Notgraveringen tar mycket tid: behåll visningen i sidor och gravera inte om vid varje storleksändring eller bildruta.",
  pianoTip: "Att rita pianorullen tar mycket tid: spara bakgrunden och rita bara synliga noter.",
  trackerTip:
    "Att rita trackern tar mycket tid: återanvänd rader och kolumner och uppdatera bara ändrade celler.",
  followTip:
    "Markeringen vid följning tar mycket tid: återanvänd indexen för text och partitur och samla rullningen.",
  localeTip:
    "Översättning och logg tar mycket tid: samla meddelandena och undanta musikens DOM från översättningen.",
  audioTip:
    "Planeringen av ljudet tar mycket tid: förbered samplingar i förväg och begränsa arbetet i varje steg; ändra inte ljudkvaliteten under test.",
  layoutTip:
    "Framtvingad layout observerades: läs alla mått innan något skrivs i DOM och granska webbläsarens prestandainspelning.",
  lateTip:
    "Timerfördröjningar eller kasserade noter observerades: kontrollera planeringens marginal och samtidig ritning. Det bevisar inte i sig ett hörbart avbrott.",
  longTip:
    "Långa uppgifter observerades i huvudfönstret: dela de största synkrona åtgärderna och bekräfta deras källa i en prestandainspelning från webbläsaren.",
  quietTip: "Ingen tydlig flaskhals hittades i den här inspelningen; det bevisar inte att allt går fort.",
  compareTip:
    "Jämför samma stycke med samma källa, vy, zoom och längd medan panelen är stängd. Ändra en inställning i taget och upprepa mätningarna.",
};
