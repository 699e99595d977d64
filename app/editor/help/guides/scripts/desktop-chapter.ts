/** Shows the chapter about the desktop edition in the language of its picker. */
import { addressLanguage, showOnly } from "./languages";

const picker = document.querySelector<HTMLSelectElement>("#desktop-language");
const articles = document.querySelectorAll<HTMLElement>("[data-desktop-lang]");

const render = () => showOnly(articles, picker?.value ?? "en");

if (picker) picker.value = addressLanguage() ?? "en";
render();
picker?.addEventListener("change", render);
