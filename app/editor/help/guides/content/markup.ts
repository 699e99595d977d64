/** Markup of the guides that is made from data. */
import { type LanguageCode, UI_LANGUAGES } from "../../../languages/languages";

/**
 * The apostrophe is absent, so escaped text fits element content and double-quoted attributes, but
 * not attributes in single quotes.
 */
const ENTITIES: Readonly<Record<string, string>> = { "&": "&amp;", "<": "&lt;", ">": "&gt;", '"': "&quot;" };

/**
 * Replaces all signs in a single pass, so the & of an inserted entity is not escaped again: "a < b
 * & c" becomes "a &lt; b &amp; c". Text must arrive unescaped, since "&amp;" would turn into
 * "&amp;amp;". A sign added to the pattern but not to ENTITIES would pass through unchanged.
 */
export const escaped = (text: string): string => text.replace(/[&<>"]/g, (sign) => ENTITIES[sign] ?? sign);

/**
 * Only the text is escaped; the name goes into both tags as it is and must be a bare tag name.
 * Markup cannot be nested through this function, because its angle brackets would be shown as
 * characters.
 */
export const element = (name: string, text: string): string => `<${name}>${escaped(text)}</${name}>`;

export const paragraphs = (texts: readonly string[]): string =>
  texts.map((text) => element("p", text)).join("");

/** The same article in every language; the page shows one of them. */
export const articles = (attribute: string, content: (code: LanguageCode) => string): string =>
  UI_LANGUAGES.map(({ code, dir }) => {
    // English is the article visible before any script runs. The leading space belongs to the
    // value, so that the attribute stands apart from dir and nothing is left over when it is
    // absent.
    const hidden = code === "en" ? "" : " hidden";
    // The result of content() is inserted unescaped, so callbacks must return finished markup.
    // Within this callback, code is the language code and hides the function of that name below.
    // The lang and dir attributes give each article its own language and writing direction,
    // whatever the page around it uses.
    return `<article ${attribute}="${code}" lang="${code}" dir="${dir}"${hidden}>${content(code)}</article>`;
  }).join("\n");

/** The cells are markup already. */
export function table(headings: readonly string[], rows: readonly (readonly string[])[]): string {
  // Headings are plain text and are escaped here, unlike the cells. An empty list is allowed and
  // leaves an empty row in the head.
  const head = headings.map((heading) => element("th", heading)).join("");
  // Neither the number of cells nor their content is checked against the headings; a short row
  // simply leaves columns unfilled.
  const body = rows.map((cells) => `<tr>${cells.map((cell) => `<td>${cell}</td>`).join("")}</tr>`);
  return `<table><thead><tr>${head}</tr></thead><tbody>${body.join("\n")}</tbody></table>`;
}

/**
 * Empty text gives an empty string instead of an empty code element, so a parameter without listed
 * values leaves its table cell blank.
 */
export const code = (text: string): string => (text ? element("code", text) : "");
