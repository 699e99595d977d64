/*
 * Supplies the Icelandic wording of the start-up messages and of the option descriptions, as two
 * plain tables with no logic of their own. index.ts gathers both under the code is, next to the
 * other languages, and uses them when the part of the page's lang before the first hyphen is that
 * code, so is-IS lands here too. Messages are found by their English sentence, descriptions by the
 * option's name. The import brings in types alone and vanishes on compilation, so the two modules
 * don't load each other in a circle at run time.
 */
import type { StartupDescriptions, StartupTexts } from "./index";

/**
 * The left side is a lookup key, not display text: ABCStartupText needs an exact match, down to
 * capitals and full stops. StartupTexts takes its keys from the English table, so a missing or
 * misspelt key fails the type check instead of leaving an English sentence on an Icelandic page.
 * The wording of the values isn't checked. Literal input such as #help=1 and url --options must
 * therefore be kept as it is inside a translation, because the user types it.
 */
export const texts: StartupTexts = {
  "Startup console": "Ræsiskipanir",
  "Local file": "Staðbundin skrá",
  Cancel: "Hætta við",
  Continue: "Halda áfram",
  Close: "Loka",
  Command: "Skipun",
  Run: "Keyra",
  Help: "Hjálp",
  Themes: "Þemu",
  Languages: "Tungumál",
  Status: "Staða",
  "Cancel startup": "Hætta við ræsingu",
  "Startup options": "Ræsivalkostir",
  "Choose file": "Velja skrá",
  Start: "Ræsa",
  "Unknown option": "Óþekktur valkostur",
  "Startup error": "Ræsivilla",
  "Document loaded.": "Skjal hlaðið.",
  "Playback started.": "Spilun hafin.",
  "Startup cancelled.": "Hætt við ræsingu.",
  "Document changed; startup cancelled.": "Skjalið breyttist; hætt við ræsingu.",
  "Show startup arguments and examples": "Sýna ræsivalkosti og dæmi",
  "Use the logo menu or #help=1 to list all startup arguments.":
    "Merkisvalmyndin eða #help=1 telur upp alla ræsivalkosti.",
  "This is an application console, not a Windows PowerShell process.":
    "Þetta er skipanagluggi forritsins, ekki Windows PowerShell-ferli.",
  "Local paths are not read silently. Use the supplied launcher or choose the file explicitly.":
    "Staðbundnar slóðir eru ekki lesnar í hljóði. Notaðu meðfylgjandi ræsi eða veldu skrána sjálf(ur).",
  "Autoplay and full screen may require a click. Browser F11 full screen is not controlled by the page.":
    "Sjálfvirk spilun og allur skjárinn geta krafist smells. Síðan stýrir ekki F11-skjáham vafrans.",
  "Choose the requested local file, or use the supplied launcher.":
    "Veldu umbeðna staðbundna skrá eða notaðu meðfylgjandi ræsi.",
  "The browser requires a click to enable audio or full screen.":
    "Vafrinn krefst smells til að kveikja á hljóði eða nota allan skjáinn.",
  "Exit full screen before accessing a local file.":
    "Farðu úr öllum skjánum áður en þú opnar staðbundna skrá.",
  "Full screen closed. Continue to choose the local file.":
    "Allur skjárinn er ekki lengur í notkun. Haltu áfram til að velja staðbundnu skrána.",
  "Options apply to this session; they do not overwrite saved interface preferences.":
    "Valkostir gilda fyrir þessa lotu; þeir breyta ekki vistuðum stillingum.",
  "Priority: URL fragment > URL query > launcher options > saved preferences.":
    "Forgangur: URL-brot > URL-fyrirspurn > valkostir ræsis > vistaðar stillingar.",
  "Use url --options to display a reusable startup URL. No shell code is executed.":
    "Notaðu url --options til að sjá ræsislóð sem má nota aftur. Enginn skeljarkóði er keyrður.",
  "Full screen was refused by the browser.": "Vafrinn hafnaði því að nota allan skjáinn.",
  "MusicXML conversion has documented limitations.": "MusicXML-umbreytingin hefur skjalfestar takmarkanir.",
};

/**
 * Keys are option names, a separate set from the messages above: start here is a position in
 * seconds, while Start there is the word Ræsa. Names and values such as file, midi and auto stay
 * untranslated inside the sentences, since they are what a user writes. The examples under step
 * count rows to a whole note: 4 gives quarters, 16 gives sixteenths, and 12 gives three rows to a
 * quarter, hence the triplets.
 */
export const descriptions: StartupDescriptions = {
  help: "Sýnir þennan glugga og alla valkosti; hleður hvorki né spilar skrá.",
  console: "Sýnir ræsigluggann eftir að aðrir valkostir hafa tekið gildi.",
  lang: "Tungumál viðmótsins (svæðiskóðar á borð við fr-FR eru teknir gildir).",
  layout: "Hefðbundið vinnusvæði með tveimur hlutum eða Studio með fjórum.",
  view: "Virk tónlistarsýn; í Studio sú sýn sem er í notkun.",
  theme: "Auðkenni þema viðmótsins. Skipunin themes telur þau öll upp.",
  zoom: "Stærð viðmótsins í prósentum. Án vistaðs vals: 90; endurstilling er áfram 100.",
  file: "URL eða slóð ABC-, MIDI-, MusicXML- eða verkefnisskrár; staðbundnar slóðir krefjast eigin vals eða ræsisins.",
  type: "Snið skjalsins sem er hlaðið; auto þekkir endingu eða einkenni.",
  "abc-text": "ABC-texti í slóðinni, URL-kóðaður. Útilokar file, abc, template og library.",
  abc: "Fyrirliggjandi LZ-þjöppuð ABC-deilibreyta (ekki venjulegur ABC-texti).",
  template: "Hleður meðfylgjandi sniðmáti í stað síðasta skjals.",
  library: "Opnar verkefni úr safninu eftir númeri, á sömu vafraslóð.",
  restore: "Endurheimtir síðustu lotu aðeins ef ekkert skjal er tilgreint (sjálfgefið: true).",
  source: "Gagnalind spilunar, ekki hljóðbankinn; midi krefst skjals með vinnu-MIDI.",
  autoplay: "Biður um spilun eftir hleðslu; biður um smell ef vafrinn lokar á hljóð.",
  start: "Upphafsstaður í sekúndum frumtextans; spilun hefst þar.",
  tempo: "Spilunarhraði í BPM; endurskrifar ekki Q:-reiti.",
  volume: "Heildarhljóðstyrkur í prósentum; gildir fyrir sameiginlegu GM-hljóðvélina.",
  tune: "Númer lagsins í ABC-safni, frá 1.",
  follow: "Kveikir eða slekkur á læstri eftirfylgd í öllum tónlistarsýnum.",
  voice: "Nákvæmt V:-auðkenni ABC-raddarinnar sem nótur og frumtexti fylgja.",
  keyboard: "Innsláttur í tracker með lyklaborði tölvunnar; biður ekki um aðgang að MIDI-tækjum.",
  step: "Línuskipting í tracker: 4=fjórðungur, 16=sextándupartur, 12=þríólunet.",
  stepplay: "Hlustun á tracker línu fyrir línu; ekki samfelld spilun.",
  metronome: "Kveikir eða slekkur á taktmæli spilunar.",
  fullscreen: "Biður um allan skjáinn fyrir forritið, eftir smell ef leyfi þarf.",
};
