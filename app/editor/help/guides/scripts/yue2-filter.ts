/** Shows what the MCP guide says about YuE2 in the language of its chapter picker. */
import { showOnly } from "./languages";

const picker = document.querySelector<HTMLSelectElement>("#instrument-guide-language");
const articles = document.querySelectorAll<HTMLElement>("#yue2-mcp [data-lesson-lang]");

const render = () => showOnly(articles, picker?.value || "en");

render();
picker?.addEventListener("change", render);
