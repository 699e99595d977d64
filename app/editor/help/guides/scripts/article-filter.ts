/** Shows the articles of the MCP guide that are written in the language of its chapter picker. */
import { addressLanguage, showOnly } from "./languages";

const picker = document.querySelector<HTMLSelectElement>("#instrument-guide-language");
const articles = document.querySelectorAll<HTMLElement>("[data-instrument-lang], [data-lesson-lang]");

const render = () => showOnly(articles, picker?.value ?? "en");

const wanted = addressLanguage();
if (picker && wanted) picker.value = wanted;
render();
picker?.addEventListener("change", render);
