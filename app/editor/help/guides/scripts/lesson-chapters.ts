/** Shows the chapters about lessons in the language of their picker, with their headings and captions. */
import type { LessonChapterTexts } from "../content/types";
import { showOnly } from "./languages";
import { recall, remember } from "./storage";

const STORED_LANGUAGE = "abc-guide-lesson-language";
const json = document.getElementById("lesson-chapter-texts")?.textContent ?? "{}";
/**
 * By language code. A page without the element gets an empty map: the articles still follow the
 * picker, but headings and captions stay as they are.
 */
const text: ReadonlyMap<string, LessonChapterTexts> = new Map(Object.entries(JSON.parse(json)));
const picker = document.querySelector<HTMLSelectElement>("#instrument-guide-language");

function render(): void {
  const language = picker?.value ?? "en";
  showOnly(document.querySelectorAll<HTMLElement>("[data-instrument-lang], [data-lesson-lang]"), language);
  const texts = text.get(language);
  if (texts) write(texts);
  remember(STORED_LANGUAGE, language);
}

function write(texts: LessonChapterTexts): void {
  const label = document.getElementById("guide-chapter-language-label");
  if (label) label.textContent = texts.language;
  picker?.setAttribute("aria-label", texts.language);
  // The brand links to the same chapter but keeps its own text.
  for (const link of document.querySelectorAll('a[href="#lesson"]:not(.brand)'))
    link.textContent = texts.title;
  for (const link of document.querySelectorAll('a[href="#lesson-startup"]')) link.textContent = texts.startup;
  const captions = new Map(Object.entries(texts.captions));
  for (const figure of document.querySelectorAll<HTMLElement>("[data-lesson-picture]")) {
    // A picture without a caption in the texts gets an empty one, in place of that of the language
    // before.
    const caption = captions.get(figure.dataset.lessonPicture ?? "") ?? "";
    figure.querySelector("figcaption")?.replaceChildren(caption);
    figure.querySelector("img")?.setAttribute("alt", caption);
    figure.querySelector("button")?.setAttribute("aria-label", caption);
  }
}

/**
 * The address goes before the stored choice. An empty "lang" counts as none.
 */
const wanted = new URLSearchParams(location.search).get("lang") || recall(STORED_LANGUAGE);
// A select that is given a value without an option ends up empty, so unknown codes are kept out.
if (picker && wanted && text.has(wanted)) picker.value = wanted;
// This also stores the language, so one that came with the address is remembered for the next
// visit.
render();
picker?.addEventListener("change", render);
