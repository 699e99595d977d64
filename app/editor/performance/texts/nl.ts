/**
 * Carries the Dutch text of the performance panel, with labels first, then method notes, then one
 * tip per kind of finding. Several sentences state behaviour that is implemented elsewhere:
 * `guide` promises that recording ends by itself after at most five minutes, and `privacy`
 * promises that no music, file names or paths enter the report. Such sentences must change
 * together with that behaviour, or the panel misinforms its user. "Beelden" means frames, whereas
 * the singular "beeld" in `cpuNote` means graphics. In `layoutTip`, "maten" are geometric
 * measurements and not bars of music, which the word can also mean in a score editor.
 */
export const texts = {
  title: "Prestatieprofiel",
  close: "Sluiten",
  duration: "Langste opnametijd",
  start: "Opnemen",
  stop: "Opname stoppen",
  reset: "Wissen",
  export: "JSON exporteren",
  ready: "Gereed",
  recording: "Neemt op",
  stopped: "Opname gestopt",
  elapsed: "Verstreken tijd",
  work: "Gemeten werk van scripts en pagina",
  longTasks: "Lange taken: aantal · langste",
  forcedLayout: "Geforceerde opmaak in lange beelden",
  lag: "Grootste vertraging van de timer",
  frames: "Tijd tussen beelden, P95-grens",
  audioLate: "Weggelaten late noten",
  function: "Functie",
  calls: "Aanroepen",
  self: "Eigen ms",
  total: "Totaal ms",
  maximum: "Max ms",
  noData: "Nog geen gemeten aanroepen.",
  insights: "Wat het eerst beter kan",
  latency: "Verstreken tijd van bewerkingen, geen CPU-tijd",
  importLatency: "MIDI-import",
  playLatency: "Voorbereiding van het afspelen",
  unavailable: "Niet beschikbaar",
  guide:
    "Open dit paneel via het logo of de meter naast het logboek. Neem op, sluit het, gebruik het programma zoals gewoonlijk, open het weer en stop. De opname stopt vanzelf na de gekozen tijd (hoogstens vijf minuten).",
  scope:
    "Dit zijn verstreken tijden van synchroon werk van scripts en pagina, geen CPU-percentage van het systeem. Wachten op audio, bestanden of workers telt niet mee in het totaal.",
  selfNote:
    "Eigen tijd telt andere gemeten functies niet mee; totaal wel. Aangeroepen functies die niet gemeten worden, blijven in de eigen tijd. P95 is de bovengrens van een histogram. Het meten zelf kost ook wat tijd.",
  apiNote:
    "Lange taken en lange beelden worden alleen in het hoofdvenster waargenomen, en niet in elke browser. Aanroepen van het programma vanuit losse weergaven worden gemeten. Tijd op de achtergrond telt niet mee bij vertragingen van timer en beelden.",
  privacy:
    "Het rapport bevat tijden, aantallen en weergave-instellingen, geen muziek, bestandsnamen of paden. Er wordt niets geüpload. De export vraagt de gewone bevestiging.",
  cpuNote:
    "Gebruik voor het geluid zelf, beeld, workers en een aanroepboom uit steekproeven de prestatiehulpmiddelen van de browser. Dit paneel kan de CPU-belasting van het besturingssysteem niet lezen.",
  shortTip:
    "Neem een kenmerkende import, wisseling van weergave of het afspelen op voordat je de resultaten uitlegt.",
  modelTip:
    "Het lezen van de tekst en het opbouwen van het model kosten veel tijd: behoud de caches en verplaats meer zuivere analyse naar de Worker van de import.",
  scoreTip:
    "Het graveren van de partituur kost veel tijd: houd de weergave per pagina en graveer niet bij elke maatverandering of elk beeld.",
  pianoTip:
    "Het tekenen van de pianorol kost veel tijd: bewaar de achtergrond en teken alleen zichtbare noten.",
  trackerTip:
    "Het tekenen van de tracker kost veel tijd: hergebruik rijen en kolommen en werk alleen gewijzigde cellen bij.",
  followTip:
    "Het markeren tijdens het volgen kost veel tijd: hergebruik de indexen van tekst en partituur en bundel het scrollen.",
  localeTip:
    "Vertaling en logboek kosten veel tijd: bundel berichten en houd de DOM van de muziek buiten de vertaling.",
  audioTip:
    "Het plannen van het geluid kost veel tijd: zet samples vooraf klaar en begrens het werk per stap; verander de geluidskwaliteit niet tijdens het testen.",
  layoutTip:
    "Er is geforceerde opmaak waargenomen: lees maten gebundeld voordat je in de DOM schrijft en bekijk de prestatieopname van de browser.",
  lateTip:
    "Er zijn vertragingen van de timer of weggelaten noten waargenomen: controleer de speelruimte van de planning en gelijktijdig tekenen. Dit bewijst op zichzelf geen hoorbare onderbreking.",
  longTip:
    "Er zijn lange taken in het hoofdvenster waargenomen: splits de grootste synchrone bewerkingen en bevestig hun herkomst in een prestatieopname van de browser.",
  quietTip:
    "In deze opname is geen duidelijk knelpunt gevonden; dat bewijst niet dat elke bewerking snel is.",
  compareTip:
    "Vergelijk hetzelfde stuk met dezelfde bron, weergave, zoom en duur, terwijl dit paneel gesloten is. Verander één instelling tegelijk en herhaal de metingen.",
};
