/** The help's entry about instruments, and what it says about the score of a lesson. */
import { appQuery, contribute, el } from "../platform";
import { instrumentHelp } from "../platform/localization/instrument-help";
import { InstrumentI18n, LessonReadingI18n } from "../platform/localization/instrument-texts";
import { pageLanguage } from "../platform/localization/page-language";

/** Writes both in the document's language. */
export function renderInstrumentHelp(): void {
  const { code, dir } = pageLanguage();
  const title = InstrumentI18n[code].help;
  const section = contribute({
    place: "help",
    id: "h-instruments",
    link: title,
    // The texts come translated already, so the browser's translator is told to leave them alone.
    build: () => el("section", { id: "h-instruments", translate: "no", "data-no-translate": "true" }),
  });
  const paragraph = el("p");
  // Each text gets a space in front, and the first space is then removed: two texts become span,
  // space, span.
  paragraph.append(...instrumentHelp(code).flatMap((text) => [" ", el("span", {}, text)]));
  paragraph.firstChild?.remove();
  section.dir = dir;
  // Replaces what an earlier call wrote, so that repeated calls leave one heading and one
  // paragraph.
  section.replaceChildren(el("h3", {}, title), paragraph);
  // The link stands outside the section and needs the new title separately.
  const link = appQuery('#m-help .help-nav [href="#h-instruments"]');
  if (link) link.textContent = title;

  const reading = contribute({
    place: "h-toolbar",
    id: "h-reading-status",
    build: () => el("p", { id: "h-reading-status", translate: "no", "data-no-translate": "true" }),
  });
  // Set on the paragraph itself, since it stands in the toolbar's section and not in the one
  // above.
  reading.dir = dir;
  reading.textContent = LessonReadingI18n[code].help;
}
