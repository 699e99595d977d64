/**
 * Supplies the Icelandic wording for a panel that records, tabulates and interprets performance
 * measurements. The object is flat and its values are plain strings with no placeholders, so
 * measured numbers have to be shown beside a label, not inside it. Short entries are captions for
 * controls, states and table columns; the longer ones explain the method or give advice. Keys stay
 * in English because they are the lookup contract: translate the value, keep the key. Some labels
 * fix an order, as in `longTasks`, which promises the count first and the longest duration second,
 * so 3 tasks peaking at 120 ms must read in that order.
 */
export const texts = {
  title: "Afkastamæling",
  close: "Loka",
  duration: "Lengsti upptökutími",
  start: "Taka upp",
  stop: "Stöðva upptöku",
  reset: "Hreinsa",
  export: "Flytja út JSON",
  ready: "Tilbúið",
  recording: "Tekur upp",
  stopped: "Upptaka stöðvuð",
  elapsed: "Liðinn tími",
  work: "Mæld vinna skrifta og síðu",
  longTasks: "Löng verk: fjöldi · lengst",
  forcedLayout: "Þvinguð uppsetning í löngum römmum",
  lag: "Mesta töf tímastillis",
  frames: "Bil milli ramma, P95-mörk",
  audioLate: "Slepptar síðbúnar nótur",
  function: "Fall",
  calls: "Köll",
  self: "Eigin ms",
  total: "Alls ms",
  maximum: "Mest ms",
  noData: "Engin mæld köll enn.",
  insights: "Helstu úrbætur",
  latency: "Liðinn tími aðgerða, ekki CPU-tími",
  importLatency: "MIDI-innflutningur",
  playLatency: "Undirbúningur spilunar",
  unavailable: "Ekki í boði",
  guide:
    "Opnaðu spjaldið úr merkinu eða mælinum við atburðaskrána. Taktu upp, lokaðu spjaldinu, notaðu forritið eins og venjulega, opnaðu það aftur og stöðvaðu. Upptakan hættir eftir valinn tíma (í mesta lagi fimm mínútur).",
  scope:
    "Þetta er liðinn tími samstilltrar vinnu skrifta og síðu, ekki hlutfall af CPU kerfisins. Bið eftir hljóði, skrám eða workers er ekki lögð við heildina.",
  selfNote:
    "Eigin tími sleppir öðrum mældum föllum; heildartíminn telur þau með. Föll sem eru kölluð en ekki mæld verða eftir í eigin tíma. P95 er efri mörk í tíðniriti. Mælingin sjálf tekur líka svolítinn tíma.",
  apiNote:
    "Löng verk og langir rammar sjást aðeins í aðalglugganum og ekki í öllum vöfrum. Köll í forritið úr lausum sýnum eru mæld. Tími í bakgrunni telst ekki með í töfum tímastillis og ramma.",
  privacy:
    "Skýrslan geymir tíma, fjölda og stillingar á útliti, en ekki tónlist, skráaheiti eða skráaslóðir. Engu er hlaðið upp. Útflutningur biður um venjulega staðfestingu.",
  cpuNote:
    "Notaðu afkastatól vafrans fyrir hljóðið sjálft, grafík, workers og kallatré úr úrtaki. Þetta spjald getur ekki lesið CPU-álag stýrikerfisins.",
  shortTip: "Taktu upp dæmigerðan innflutning, skipti á sýn eða spilun áður en þú túlkar niðurstöðurnar.",
  modelTip:
    "Lestur textans og smíði líkansins taka mikinn tíma: haltu í skyndiminni og færðu meiri hreina greiningu í Worker innflutningsins.",
  scoreTip:
    "Nótnastunga tekur mikinn tíma: haltu birtingu í síðum og forðastu að stinga nóturnar aftur við hverja stærðarbreytingu eða ramma.",
  pianoTip:
    "Teikning píanórúllunnar tekur mikinn tíma: geymdu bakgrunninn og teiknaðu aðeins sýnilegar nótur.",
  trackerTip:
    "Teikning trackersins tekur mikinn tíma: endurnýttu raðir og dálka og uppfærðu aðeins breytta reiti.",
  followTip:
    "Merking við eftirfylgd tekur mikinn tíma: endurnýttu yfirlit texta og nótna og safnaðu skruni saman.",
  localeTip:
    "Þýðing og atburðaskrá taka mikinn tíma: safnaðu skilaboðum saman og haltu DOM tónlistarinnar utan þýðingar.",
  audioTip:
    "Skipulag hljóðsins tekur mikinn tíma: undirbúðu hljóðsýni fyrir fram og takmarkaðu vinnu í hverju skrefi; breyttu ekki hljómgæðum meðan prófað er.",
  layoutTip:
    "Þvinguð uppsetning sást: lestu öll mál áður en skrifað er í DOM og skoðaðu afkastaupptöku vafrans.",
  lateTip:
    "Tafir tímastillis eða slepptar nótur sáust: athugaðu svigrúm skipulagsins og teikningu á sama tíma. Þetta sannar ekki eitt og sér heyranlegt rof.",
  longTip:
    "Löng verk sáust í aðalglugganum: skiptu stærstu samstilltu aðgerðunum og staðfestu uppruna þeirra í afkastaupptöku vafrans.",
  quietTip: "Enginn skýr flöskuháls fannst í þessari upptöku; það sannar ekki að hver aðgerð sé hröð.",
  compareTip:
    "Berðu saman sama lag með sömu heimild, sýn, stækkun og lengd meðan þetta spjald er lokað. Breyttu einni stillingu í einu og endurtaktu mælingarnar.",
};
