/*
 * Supplies the Icelandic help on the desktop edition as one constant object of strings, with a
 * passage for each topic. Nothing is computed or looked up here, and the only import is a type,
 * which leaves no trace at run time. The exported name is the same in the neighbouring language
 * files, so the path alone tells the languages apart and importing two of them by name needs an
 * alias.
 */
import type { DesktopTexts } from "./index";

/**
 * The annotation has the compiler check the keys against DesktopTexts, but it can't check what the
 * strings say. A passage that loses a sentence still compiles, so compare the content with another
 * language after an edit. Each passage is a single string of several sentences without markup or
 * line breaks; mcp, for example, runs from starting with the application to the separate
 * companions of browser and desktop.
 */
export const texts: DesktopTexts = {
  title: "Skjáborðsútgáfa fyrir Windows",
  install:
    "Þessi útgáfa er fyrir 64 bita Windows. Setup setur hana upp fyrir núverandi notanda; Portable keyrir án uppsetningar. Hafðu færanlega forritið í möppu sem má skrifa í: mappan Velmora-Data við hlið þess geymir stillingar, útfluttar skrár og MCP-stillingar, svo flyttu þetta tvennt saman. Uppsetta útgáfan geymir gögn sín í Windows-notandasniði þínu; þeim er ekki eytt þegar hún er fjarlægð.",
  files:
    "File → Open flytur inn studdar tónlistar-, hljóð- og hljóðbankaskrár með venjulegum athugunum ritilsins. Útflutningur gengur eins og venjulega; staðinn velurðu í vistunarglugga Windows. Help → Application data opnar möppu stillinganna. Vistaðu öryggisafrit af verkefninu áður en þú lokar. Útflutt HTML-kennslustund er áfram sjálfstæð skrá fyrir vafrann.",
  mcp: "MCP ræsist og stöðvast með forritinu og þarf enga sérstaka uppsetningu; hafðu skjáborðsritilinn opinn. Help → Create MCP client configuration skrifar færslu í mcp-config.json: flyttu hana inn í MCP-biðlarann þinn. Stdio-milliþjónninn sem færslan nefnir tengir biðlarann við þennan opna ritil og ræsir aldrei annan. Hjálparforrit vafrans og skjáborðsins eru aðskilin.",
  permissions:
    "Leyfðu aðgang að MIDI eða hljóðnema aðeins þegar þú þarft. Breytingar og spilun ganga á tölvunni sjálfri með því sem er innbyggt; ytri tenglar og valfrjáls uppskriftarþjónusta þurfa nettengingu. Lausir gluggar deila stöðu aðalgluggans. Forritið man stærð glugga síns. F11 kveikir og slekkur á öllum skjánum; útflutningsglugginn fer sjálfur úr honum.",
  limits:
    "Valmyndir skjáborðsins eru aðeins á ensku; ritillinn og þessi kafli eru til á öllum tuttugu tungumálunum. Engin sjálfvirk uppfærsla er til og forritsskrárnar bera enga stafræna undirskrift. MIDI-búnaður, hljóðnemainntak og hljóðtöf fara eftir tækjunum þínum: prófaðu þau á tölvunni sem á að nota.",
};
