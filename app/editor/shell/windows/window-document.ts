/** The document of a view window: the page's styles, a title bar with transport and dock button, the view's place. */
import { type EnglishText, el, services, VIEW_NAMES } from "../../platform";
import type { ViewMode } from "../../state/panels";

/** Where moved elements go. */
export interface ViewPlaces {
  /** Single buttons, in a row of their own. */
  readonly tools: HTMLElement;
  /** The view itself; its bars stand before it. */
  readonly area: HTMLElement;
}

export function buildViewDocument(target: Document, mode: ViewMode, dock: () => void): ViewPlaces {
  target.head.append(
    el("meta", { charset: "UTF-8" }),
    el("meta", { name: "viewport", content: "width=device-width,initial-scale=1" }),
    ...copiedStyles(),
  );
  target.body.className = "studio-workbench detached-view";
  target.body.dataset.detachedView = mode;

  const transport = el("div", { class: "floating-transport" });
  transport.append(
    viewToolButton(
      "Play from current cursor position",
      () => services.transport.playFromCursor(),
      "|▶",
      "from",
    ),
    viewToolButton("Stop", () => services.transport.stopAudio(), "■", "stop"),
  );
  const dockButton = viewToolButton("Return this view to the main window", dock, "Dock view");
  dockButton.className = "dock-view-button";
  const header = el("header", { class: "panel-title floating-title" });
  header.append(el("span", { class: "pt-title" }, VIEW_NAMES[mode]), transport, dockButton);

  const tools = el("div", { class: "floating-score-tools" });
  const isScore = mode === "score";
  const area = el("div", { class: isScore ? "score-wrap floating-score-area" : "studio-view-host" });
  const section = el("section", { class: "panel floating-shell", "data-workspace-view": mode });
  section.append(header, ...(isScore ? [tools] : []), area);
  target.body.append(section, buildFootLine(target));
  return { tools, area };
}

/** What the log tells of a failure stands here until the user goes on. */
function buildFootLine(target: Document): HTMLElement {
  const notice = el("output", { class: "floating-notice", "data-user-text": "" });
  for (const type of ["pointerdown", "keydown"]) {
    target.addEventListener(type, () => notice.replaceChildren(), true);
  }
  const line = el("footer", { class: "floating-hint" });
  line.append(el("span", {}, "Keep the main window open."), notice);
  return line;
}

/** A linked style sheet needs its whole address: the window has none of its own to start from. */
function copiedStyles(): Element[] {
  return [...document.querySelectorAll<HTMLElement>("style, link[rel='stylesheet']")].map((style) => {
    if (style instanceof HTMLLinkElement) return el("link", { rel: "stylesheet", href: style.href });
    return el("style", {}, style.textContent);
  });
}

/** Texts are English; the page's translation follows them into every window. */
export function viewToolButton(
  label: EnglishText,
  action: () => void,
  text: string = label,
  icon?: string,
): HTMLButtonElement {
  const button = el("button", { type: "button", title: label, "aria-label": label }, text);
  if (icon !== undefined) button.dataset.icon = icon;
  button.addEventListener("click", action);
  return button;
}
