/**
 * The language bar of a guide page. One choice translates the page's texts, shows the blocks written in that
 * language, drives the page's older pickers, and follows the reader to the other guides.
 */

import { languageOf } from "../editor/languages/languages";

/** What the page carries in `manual-language-data`. */
export interface GuideLanguageData {
  /** English; its translation names the window. */
  readonly title: string;
  /** By language: English text → text. English lists every known text. */
  readonly languages: Readonly<Record<string, Readonly<Record<string, string>>>>;
  /** By language: both lines of the heading, and the label of links to the installer. */
  readonly hero: Readonly<Record<string, readonly [first: string, second: string, installer: string]>>;
}

/** What was found on the page, and what was last written in its place. */
interface Written {
  /**
   * As found, with its outer spaces, so that a later language starts from it and not from a
   * translation.
   */
  source: string;
  /**
   * Compared with what stands on the page now: a difference means that something else has written
   * there since.
   */
  output: string;
  language: string;
}

const STORED_CHOICE = "abc-manual-language";
/**
 * Only read here, as a fallback when this page has no choice of its own.
 */
const EDITOR_CHOICE = "velmora-ui-language";
const OLDER_PICKERS = "#instrument-guide-language, #desktop-language, #guide-language";
const BLOCKS = "[data-instrument-lang], [data-lesson-lang], [data-desktop-lang]";
const ATTRIBUTES = ["title", "aria-label", "placeholder", "alt"];
/**
 * The space at the end belongs to the prefix that is cut off; the dictionary key is the trimmed
 * "Current palette:".
 */
const PALETTE_LINE = "Current palette: ";
/**
 * "0 controls matching “xyz”. Try a shorter term." gives the groups "0", "xyz" and ". Try a
 * shorter term."; the last two are undefined when those parts are absent.
 */
const COUNT_LINE = /^(\d+) controls(?: matching “(.*)”)?(\. Try a shorter term\.)?$/;

/** Code, names that stay, and what others on the page write in the chosen language. */
const LEFT_ALONE = [
  "script, style, pre, code, kbd, option",
  `[data-i18n], [data-meta], ${BLOCKS}`,
  "[data-theme], [data-lesson-picture], [data-manual-hero], .distribution-installer",
  '#guide-chapter-language-label, a[href="#lesson"], a[href="#lesson-startup"], #manual-language-bar',
].join(", ");

const STYLE = `
[hidden] { display: none !important; }
#manual-language-bar {
  position: relative; z-index: 10; display: flex; justify-content: flex-end; align-items: center; gap: 8px;
  padding: 8px 16px; background: var(--surface); color: var(--ink);
}
#manual-language { max-inline-size: 80vw; font: inherit; color: inherit; background: inherit; }
pre, code, kbd { direction: ltr; unicode-bidi: isolate; }
[dir="rtl"] :is(.chapter, article) { text-align: start; }
`;

const root = document.documentElement;
const data: GuideLanguageData = JSON.parse(
  document.getElementById("manual-language-data")?.textContent ?? "{}",
);
const codes = Object.keys(data.languages);
/**
 * Maps are used for lookups because a plain object would also answer to inherited names such as
 * "constructor".
 */
const known = new Map(Object.entries(data.languages.en ?? {}));
/**
 * Weak, so that nodes a script takes off the page can be freed together with their records.
 */
const writtenTexts = new WeakMap<Node, Written>();
const writtenAttributes = new WeakMap<Element, Map<string, Written>>();

let current = "en";
let dictionary = known;
let passIsQueued = false;

const picker = document.createElement("select");
picker.id = "manual-language";
picker.setAttribute("aria-label", "Language");
const olderPickers = [...document.querySelectorAll<HTMLSelectElement>(OLDER_PICKERS)];

/**
 * Has to run before the first `render`, since setting `picker.value` works only once the options
 * exist.
 */
function addBar(): void {
  const bar = document.createElement("div");
  bar.id = "manual-language-bar";
  bar.setAttribute("role", "navigation");
  const label = document.createElement("label");
  label.htmlFor = picker.id;
  label.textContent = "🌐";
  for (const code of codes) picker.add(new Option(languageOf(code).name, code));
  bar.append(label, picker);
  document.body.prepend(bar);
  const style = document.createElement("style");
  style.textContent = STYLE;
  document.head.append(style);
}

/**
 * The older pickers are hidden and not removed, because `render` still sets them and sends their
 * events.
 */
function hideOlderPickers(): void {
  const labels = olderPickers.flatMap(({ labels }) => [...labels]);
  const chapterLabel = document.getElementById("guide-chapter-language-label");
  for (const element of [...olderPickers, ...labels, chapterLabel]) if (element) element.hidden = true;
}

/**
 * Only the part before the first hyphen counts: "FR-ca" becomes "fr". "no" is looked up as "nb". A
 * language the page doesn't carry, or an empty code, becomes "en".
 */
function normalise(code: string): string {
  const [language = ""] = code.toLowerCase().split("-");
  const spoken = language === "no" ? "nb" : language;
  return codes.includes(spoken) ? spoken : "en";
}

function render(wanted: string): void {
  const code = normalise(wanted);
  // `current` and `dictionary` change first, because `word`, `t` and `translate` below read them.
  current = code;
  dictionary = new Map(Object.entries(data.languages[code] ?? {}));
  picker.value = code;
  // Looked up at each rendering, so a function that another script defines later is still found,
  // and a page without it works too.
  const setKeyedTexts: unknown = Reflect.get(globalThis, "setMCPGuideLanguage");
  if (typeof setKeyedTexts === "function") setKeyedTexts(code);
  for (const older of olderPickers) {
    older.value = code;
    // Setting `value` from a script fires no event, so the listeners of the older pickers have to
    // be told by hand.
    older.dispatchEvent(new Event("change", { bubbles: true }));
  }
  for (const block of document.querySelectorAll<HTMLElement>(BLOCKS)) {
    const { instrumentLang, lessonLang, desktopLang } = block.dataset;
    block.hidden = (instrumentLang ?? lessonLang ?? desktopLang) !== code;
  }
  root.lang = code;
  root.dir = languageOf(code).dir;
  // Comes before `translate`, because it marks the heading with `data-manual-hero`, and marked
  // elements are in `LEFT_ALONE`. In the other order the first pass would translate the old
  // heading word by word.
  writeHero(code);
  picker.setAttribute("aria-label", word("Language"));
  translate();
  addLanguageToLinks(code);
  remember(code);
}

/** The heading of the guide that offers the installer. */
function writeHero(code: string): void {
  const installers = document.querySelectorAll(".distribution-installer");
  const [first, second, installer] = data.hero[code] ?? data.hero.en ?? ["", "", ""];
  const heading = document.querySelector("h1");
  // Pages without an installer link or a heading keep what they have.
  if (installers.length === 0 || !heading) return;
  heading.dataset.manualHero = "true";
  const emphasis = document.createElement("em");
  emphasis.textContent = second;
  // A string given to `replaceChildren` becomes a text node, so characters such as `<` are shown
  // and not read as markup.
  heading.replaceChildren(first, document.createElement("br"), emphasis);
  for (const link of installers) link.textContent = installer;
}

/** Only links to other guides. */
function addLanguageToLinks(code: string): void {
  for (const link of document.querySelectorAll<HTMLAnchorElement>('a[href]:not([href^="#"])')) {
    const file = link.pathname.split("/").pop() ?? "";
    // `origin` and `pathname` come from the resolved address, so relative links pass this check as
    // well, and links to other sites stay as they are.
    if (link.origin !== location.origin || !/(guide|technical-reference)\.[^.]+$/.test(file)) continue;
    const query = new URLSearchParams(link.search);
    // `set` replaces an earlier `lang`, so repeated renderings don't pile up values.
    query.set("lang", code);
    link.setAttribute("href", `${file}?${query}${link.hash}`);
  }
}

function remember(code: string): void {
  try {
    localStorage.setItem(STORED_CHOICE, code);
    const address = new URL(location.href);
    address.searchParams.set("lang", code);
    // Replaces the present entry, so changing the language adds no step to the Back button. A
    // reload then finds the choice in the address.
    history.replaceState(history.state, "", address);
  } catch {
    // Without storage the choice holds for this page.
  }
}

/**
 * Reading storage can throw where the browser blocks it; null lets the start go on to the next
 * source.
 */
function stored(name: string): string | null {
  try {
    return localStorage.getItem(name);
  } catch {
    return null;
  }
}

/**
 * `||` makes an empty translation count as missing too.
 */
const word = (english: string) => dictionary.get(english) || english;

/** The text in the current language; English where there is none. */
function t(text: string): string {
  // Names of operations such as "transport.play" look like two words joined by a dot and stay as
  // they are in each language.
  if (current === "en" || /^[a-z_]+\.[a-z]+$/i.test(text)) return text;
  if (text.startsWith(PALETTE_LINE)) return `${word(PALETTE_LINE.trim())} ${text.slice(PALETTE_LINE.length)}`;
  const translation = dictionary.get(text);
  if (translation) return translation;
  const count = COUNT_LINE.exec(text);
  if (!count) return text;
  const [, number, query, hint] = count;
  // The line is put together again from translated pieces: in French "0 controls matching “xyz”.
  // Try a shorter term." becomes "0 commandes pour “xyz” Essayez plus court."
  const pieces = [number, word("controls")];
  if (query) pieces.push(word("matching"), `“${query}”`);
  if (hint) pieces.push(word("Try a shorter term."));
  return pieces.join(" ");
}

const normalised = (text: string) => text.trim().replace(/\s+/g, " ");

/** What belongs where `now` stands. A text that isn't the one last written there is a new source. */
function renew(written: Written | undefined, now: string, translated: (source: string) => string): Written {
  // Nothing has changed since the last pass, so the same record comes back and the caller writes
  // nothing.
  if (written && written.output === now && written.language === current) return written;
  // If "Jouer" still stands where it was written for "Play", a change to another language
  // translates "Play" again. If a script has put "Current palette: 04 · Navy" there, that text
  // becomes the source.
  const source = written && written.output === now ? written.source : now;
  return { source, output: translated(source), language: current };
}

function translateText(source: string): string {
  const key = normalised(source);
  const translation = t(key);
  // The pattern spans from the first to the last visible character, so "  Play\n" becomes "
  // Jouer\n". The replacement is a function because `$&` in a plain string would be filled in.
  return translation === key ? source : source.replace(/\S(?:[\s\S]*\S)?/, () => translation);
}

function translate(): void {
  for (const node of translatableNodes()) {
    if (node instanceof Element) {
      translateAttributes(node);
      continue;
    }
    const now = node.nodeValue ?? "";
    const written = renew(writtenTexts.get(node), now, translateText);
    writtenTexts.set(node, written);
    // Writing only what differs lets the page come to rest. A write wakes the observer once more,
    // and that pass finds its own output and writes nothing.
    if (written.output !== now) node.nodeValue = written.output;
  }
  document.title = t(data.title);
}

function translateAttributes(element: Element): void {
  for (const name of ATTRIBUTES) {
    const now = element.getAttribute(name);
    if (now === null || (name === "alt" && element.localName !== "img")) continue;
    const ofElement = writtenAttributes.get(element) ?? new Map<string, Written>();
    writtenAttributes.set(element, ofElement);
    // Unlike texts, attributes lose their outer spaces: " Play " becomes "Jouer".
    const written = renew(ofElement.get(name), now, (source) => t(normalised(source)));
    ofElement.set(name, written);
    if (written.output !== now) element.setAttribute(name, written.output);
  }
}

/** Elements and texts in the order of the page. The elements to leave alone are collected once, not asked for at each. */
function* translatableNodes(): Generator<Node> {
  const leftAlone = new Set<Node>(document.body.querySelectorAll(LEFT_ALONE));
  const walker = document.createTreeWalker(
    document.body,
    NodeFilter.SHOW_ELEMENT | NodeFilter.SHOW_TEXT,
    (node) => (leftAlone.has(node) ? NodeFilter.FILTER_REJECT : NodeFilter.FILTER_ACCEPT),
  );
  while (walker.nextNode()) yield walker.currentNode;
}

/** Which texts of the page no dictionary knows. */
function coverage() {
  const unmapped = new Set<string>();
  for (const node of translatableNodes()) {
    if (node instanceof Element) continue;
    // Uses the recorded source, since the translation now on the page wouldn't be found among the
    // English keys.
    const text = normalised(writtenTexts.get(node)?.source ?? node.nodeValue ?? "");
    // Lines with a filled-in name or number can't be in the dictionary as a whole; `t` builds them
    // from pieces.
    const isFilledIn = text.startsWith(PALETTE_LINE) || /^\d+ controls/.test(text);
    if (/[a-z]{2}/i.test(text) && !known.has(text) && !isFilledIn) unmapped.add(text);
  }
  return { language: current, strings: dictionary.size, languages: codes.length, unmapped: [...unmapped] };
}

/**
 * Many changes in one go lead to a single pass.
 */
function queuePass(): void {
  if (passIsQueued) return;
  passIsQueued = true;
  queueMicrotask(() => {
    // Cleared before the pass, so that an error in `translate` can't block later ones.
    passIsQueued = false;
    translate();
  });
}

addBar();
hideOlderPickers();
picker.addEventListener("change", () => render(picker.value));
// The address wins, so a link from another guide decides over the stored choice. `||` also passes
// over an empty `lang=`.
render(
  new URLSearchParams(location.search).get("lang") ||
    stored(STORED_CHOICE) ||
    stored(EDITOR_CHOICE) ||
    navigator.language,
);
// Starts after the first rendering, whose writes therefore don't queue a pass. Changes to
// `hidden`, `href` or `lang` aren't watched, so those writes by `render` don't wake it either.
new MutationObserver(queuePass).observe(document.body, {
  subtree: true,
  childList: true,
  characterData: true,
  attributeFilter: ATTRIBUTES,
});
// `get` is a function so that callers see the present language and not the one at load time.
Object.assign(globalThis, {
  ABCManualLanguage: Object.freeze({ set: render, get: () => current, coverage }),
});
