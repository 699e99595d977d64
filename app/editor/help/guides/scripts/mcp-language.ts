/** Writes the keyed texts of the MCP guide in the chosen language. */
import { languageOf } from "../../../languages/languages";
import type { KeyedTexts } from "../content/types";
import { recall, remember } from "./storage";

const STORED_LANGUAGE = "abc-mcp-guide-language";
/** Names, paths, numbers and keys: they read from left to right in every sentence, and leave the stop at its end to it. */
const LATIN = /([~A-Za-z0-9_](?:[\w./:~+"-]*[\w/~+"-])?)/;

const json = document.getElementById("guide-translations")?.textContent ?? "{}";
const translations: ReadonlyMap<string, KeyedTexts> = new Map(Object.entries(JSON.parse(json)));
const picker = document.querySelector<HTMLSelectElement>("#guide-language");

function language(code: string | null | undefined): string {
  const [spoken = ""] = (code ?? "").toLowerCase().split("-");
  return spoken === "no" ? "nb" : spoken;
}

function setLanguage(wanted: string | null | undefined): string {
  const code = translations.has(language(wanted)) ? language(wanted) : "en";
  const { meta = {}, ...texts } = translations.get(code) ?? {};
  const { dir } = languageOf(code);
  document.documentElement.lang = code;
  document.documentElement.dir = dir;
  document.title = texts["0"] ?? document.title;
  if (picker) picker.value = code;
  writeKeyed("i18n", texts, dir === "rtl");
  writeKeyed("meta", meta, dir === "rtl");
  remember(STORED_LANGUAGE, code);
  try {
    const address = new URL(location.href);
    address.searchParams.set("lang", code);
    history.replaceState(history.state, "", address);
  } catch {
    // The address stays as it is.
  }
  return code;
}

function writeKeyed(
  attribute: "i18n" | "meta",
  texts: Readonly<Record<string, string>>,
  isRtl: boolean,
): void {
  const byKey = new Map(Object.entries(texts));
  for (const element of document.querySelectorAll<HTMLElement>(`[data-${attribute}]`)) {
    localizedText(element, byKey.get(element.dataset[attribute] ?? "") ?? "", isRtl);
  }
}

function localizedText(element: HTMLElement, text: string, isRtl: boolean): void {
  if (!isRtl) {
    element.textContent = text;
    return;
  }
  // Split at its groups, the text has the Latin words at the odd places.
  const pieces = text.split(LATIN).map((piece, index) => (index % 2 ? isolated(piece) : piece));
  element.replaceChildren(...pieces);
}

function isolated(text: string): HTMLElement {
  const element = document.createElement("bdi");
  element.dir = "ltr";
  element.textContent = text;
  return element;
}

picker?.addEventListener("change", () => setLanguage(picker.value));
setLanguage(
  new URLSearchParams(location.search).get("lang") || recall(STORED_LANGUAGE) || navigator.language,
);
Object.assign(globalThis, {
  MCPGuideLanguages: Object.freeze([...translations.keys()]),
  setMCPGuideLanguage: setLanguage,
});
