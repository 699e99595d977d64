/** Links of the help lead to its sections without leaving a trace in the page's address, which may hold a tune. */
import { appListen, eventElement } from "../platform";

export function installHelpNavigation(): void {
  appListen("click", followHelpLink);
}

function followHelpLink(event: Event): void {
  const link = eventElement(event)?.closest(".help-nav a");
  const name = link?.getAttribute("href")?.slice(1);
  const section = name ? link?.ownerDocument.getElementById(name) : undefined;
  if (!section) return;
  event.preventDefault();
  section.scrollIntoView({ block: "start" });
  // The keyboard goes on from there.
  section.tabIndex = -1;
  section.focus({ preventScroll: true });
}
