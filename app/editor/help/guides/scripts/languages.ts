/** Blocks of a guide that are written once in each language. */
import { UI_LANGUAGES } from "../../../languages/languages";

/** The language that the page's address names, if it is one of ours to the letter. */
export function addressLanguage(): string | undefined {
  const wanted = new URLSearchParams(location.search).get("lang");
  return UI_LANGUAGES.find(({ code }) => code === wanted)?.code;
}

/** Shows those of the elements that are written in `language`, and hides the others. */
export function showOnly(elements: Iterable<HTMLElement>, language: string): void {
  for (const element of elements) {
    const { instrumentLang, lessonLang, desktopLang } = element.dataset;
    element.hidden = (instrumentLang ?? lessonLang ?? desktopLang) !== language;
  }
}
