/**
 * Gives the performance profile its Finnish wording under the keys of the English table in
 * texts.ts. Finnish inflects its terms, so a search for a base form misses uses: "ruutu", an
 * animation frame, appears as "ruuduissa", "Ruutujen" and "ruudussa", and Worker as "workereiden",
 * "workereihin" and "Workeriin". Each string is a complete text without placeholders, so no figure
 * has to be fitted into a case ending. "Oma aika" and "yhteisaika" in selfNote explain the
 * headings of self and total and have to change with them. The "viisi minuuttia" in guide stand
 * for LONGEST_CAPTURE in report.ts.
 */
export const texts = {
  title: "Suorituskykyprofiili",
  close: "Sulje",
  duration: "Pisin tallennusaika",
  start: "Tallenna",
  stop: "Lopeta tallennus",
  reset: "Tyhjennä",
  export: "Vie JSON",
  ready: "Valmis",
  recording: "Tallentaa",
  stopped: "Tallennus päättynyt",
  elapsed: "Kulunut aika",
  work: "Skriptien ja sivun mitattu työ",
  longTasks: "Pitkät tehtävät: määrä · pisin",
  forcedLayout: "Pakotettu asettelu pitkissä ruuduissa",
  lag: "Ajastimen suurin viive",
  frames: "Ruutujen väli, P95-raja",
  audioLate: "Hylätyt myöhästyneet nuotit",
  function: "Funktio",
  calls: "Kutsut",
  self: "Oma ms",
  total: "Yhteensä ms",
  maximum: "Maks ms",
  noData: "Ei vielä mitattuja kutsuja.",
  insights: "Tärkeimmät parannuskohteet",
  latency: "Toimintojen kulunut aika, ei CPU-aika",
  importLatency: "MIDI-tuonti",
  playLatency: "Toiston valmistelu",
  unavailable: "Ei saatavilla",
  guide:
    "Avaa paneeli logosta tai lokin vieressä olevasta mittarista. Tallenna, sulje paneeli, käytä ohjelmaa tavalliseen tapaan, avaa se uudelleen ja lopeta. Tallennus päättyy valitun ajan kuluttua (enintään viisi minuuttia).",
  scope:
    "Nämä ovat skriptien ja sivun synkronisen työn kuluneita aikoja, eivät järjestelmän CPU-prosentti. Äänen, tiedostojen tai workereiden odottamista ei lasketa summaan.",
  selfNote:
    "Oma aika ei sisällä muita mitattuja funktioita, yhteisaika sisältää. Kutsutut funktiot, joita ei mitata, jäävät omaan aikaan. P95 on histogrammin yläraja. Mittaaminenkin vie hieman aikaa.",
  apiNote:
    "Pitkät tehtävät ja pitkät ruudut havaitaan vain pääikkunassa, eikä joka selaimessa. Ohjelman kutsut irrotetuista näkymistä mitataan. Taustalla vietetty aika ei kuulu ajastimen ja ruutujen viiveisiin.",
  privacy:
    "Raportissa on aikoja, määriä ja näytön asetuksia, ei musiikkia, tiedostojen nimiä eikä polkuja. Mitään ei lähetetä verkkoon. Vienti pyytää tavallisen vahvistuksen.",
  cpuNote:
    "Käytä itse ääneen, grafiikkaan, workereihin ja otoksista koottuun kutsupuuhun selaimen suorituskykytyökaluja. Tämä paneeli ei voi lukea käyttöjärjestelmän CPU-kuormaa.",
  shortTip: "Tallenna tyypillinen tuonti, näkymän vaihto tai toisto ennen kuin tulkitset tuloksia.",
  modelTip:
    "Tekstin lukeminen ja mallin rakentaminen vievät paljon aikaa: säilytä välimuistit ja siirrä lisää puhdasta analyysia tuonnin Workeriin.",
  scoreTip:
    "Nuottikuvan piirto vie paljon aikaa: pidä näyttö sivuina äläkä piirrä sitä uudelleen joka koonmuutoksessa tai ruudussa.",
  pianoTip:
    "Pianorullan piirtäminen vie paljon aikaa: pidä tausta välimuistissa ja piirrä vain näkyvät nuotit.",
  trackerTip:
    "Trackerin piirtäminen vie paljon aikaa: käytä rivit ja sarakkeet uudelleen ja päivitä vain muuttuneet solut.",
  followTip:
    "Seurannan korostus vie paljon aikaa: käytä tekstin ja partituurin hakemistot uudelleen ja kokoa vieritykset yhteen.",
  localeTip:
    "Käännös ja loki vievät paljon aikaa: kokoa viestit yhteen ja jätä musiikin DOM käännöksen ulkopuolelle.",
  audioTip:
    "Äänen ajoitus vie paljon aikaa: valmistele ääninäytteet etukäteen ja rajaa kunkin askeleen työ; älä muuta äänenlaatua kokeilun aikana.",
  layoutTip:
    "Pakotettua asettelua havaittiin: lue mitat yhdessä ennen kuin DOM muuttuu ja tutki selaimen suorituskykytallennetta.",
  lateTip:
    "Ajastimen viiveitä tai hylättyjä nuotteja havaittiin: tarkista ajoituksen pelivara ja samanaikainen piirtäminen. Tämä ei yksin todista kuuluvaa katkosta.",
  longTip:
    "Pitkiä tehtäviä havaittiin pääikkunassa: jaa suurimmat synkroniset toiminnot ja varmista niiden lähde selaimen suorituskykytallenteesta.",
  quietTip:
    "Tässä tallennuksessa ei löytynyt selvää pullonkaulaa; se ei todista, että jokainen toiminto on nopea.",
  compareTip:
    "Vertaa samaa kappaletta samalla lähteellä, näkymällä, zoomilla ja kestolla tämän paneelin ollessa suljettuna. Muuta yhtä asetusta kerrallaan ja toista mittaukset.",
};
