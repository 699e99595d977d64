/** Remote control in the help dialog, and the button's words in the language of the page. */
import { contribute } from "../platform/contributions";
import { el } from "../platform/elements";
import { appElement, appQuery } from "../platform/live-documents";
import { pageLanguage } from "../platform/localization/page-language";
import { labelButton } from "./connect-button";
import { rows } from "./help-texts";
import { helpTexts } from "./page-texts";

/** The same in every language. */
const ORDER_OF_TOOLS = [
  "abc_instances → abc_capabilities → abc_read",
  "abc_edit / abc_control / abc_ui / abc_import",
  "abc_export → abc_job → abc_artifact",
  "abc_lesson / abc_server_metrics",
].join("\n");

const OWN_LANGUAGE = { translate: "no", "data-no-translate": "true" };

/** Puts every text in its place, where the page has one. */
function render(): void {
  if (!appQuery("#m-help .help-body")) return;
  const texts = helpTexts();
  const { dir } = pageLanguage();
  const [title] = texts;
  const section = contribute({
    place: "help",
    id: "h-mcp",
    link: title,
    build: () => el("section", { id: "h-mcp", ...OWN_LANGUAGE }),
  });
  section.dir = dir;
  const order = el("pre", { dir: "ltr" }, ORDER_OF_TOOLS);
  section.replaceChildren(el("h3", {}, title), ...texts.slice(3, 8).map(paragraph), order);
  const link = appQuery('#m-help .help-nav [href="#h-mcp"]');
  if (link) link.textContent = title;

  const lesson = appElement("h-lesson");
  if (lesson) {
    for (const [name, value] of Object.entries(OWN_LANGUAGE)) lesson.setAttribute(name, value);
    lesson.dir = dir;
    lesson.replaceChildren(el("h3", {}, texts[8]), paragraph(texts[9]), paragraph(texts[10]));
  }
  labelButton(title);
}

const paragraph = (text: string) => el("p", {}, text);

export const ABCMCPHelp = Object.freeze({ rows, get: helpTexts, render });

export function installHelpSection(): void {
  render();
  document.addEventListener("velmora-language-change", render);
  // Lessons change the language of the page without an event.
  new MutationObserver(() => {
    render();
    labelButton();
  }).observe(document.documentElement, { attributeFilter: ["lang"] });
}
