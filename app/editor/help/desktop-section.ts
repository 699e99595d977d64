/** The help's section about the desktop edition, there in the browser as well. */
import { contribute, el, languageOf, localizationState } from "../platform";
import { desktopTexts } from "./desktop-texts";

/**
 * Can be called again after a change of language: the direction and all the children are set anew,
 * so no paragraphs pile up.
 */
export function renderDesktopHelp(): void {
  const { language } = localizationState;
  const { title, install, files, mcp, permissions, limits } = desktopTexts[language];
  const section = contribute({
    place: "h-playback",
    id: "h-desktop",
    build: () => el("section", { id: "h-desktop", translate: "no", "data-no-translate": "true" }),
  });
  // The order of this list is the order of the paragraphs on the page.
  const paragraphs = [install, files, mcp, permissions, limits].map((text) => el("p", {}, text));
  section.dir = languageOf(language).dir;
  section.replaceChildren(el("h4", {}, title), ...paragraphs);
}
