/** The style of the interface: chosen in the settings, painted on every window of the page. */
import { appElement, contribute, el, readSetting, refreshView, viewWindows, writeSetting } from "../platform";
import { type Palette, palettes } from "../platform/palettes";
import { documentState } from "../state/document";
import { transport } from "../state/transport";
import { ownText } from "./command-labels/phrases";
import { layoutInterface, requestPaneChromeRefresh } from "./workspace/fit";

const STORAGE_KEY = "velmora-m16-theme";
const OWN_LOOK = "vintage";

export const settings = {
  /** Id of the palette in force. */
  theme: OWN_LOOK,
  /** Styles, commands and keyboard are in place. */
  installed: false,
};

/** What a palette may set; the own look needs none of it. */
const PROPERTIES = new Set(palettes.flatMap(({ css }) => Object.keys(css)));

function paletteOf(id: string): Palette | undefined {
  return palettes.find((palette) => palette.id === id);
}

/** An unknown id selects the page's own look. */
export function applyTheme(value: string, persist = true): void {
  settings.theme = paletteOf(value)?.id ?? OWN_LOOK;
  if (persist) writeSetting(STORAGE_KEY, settings.theme);
  for (const document of viewWindows.documents) applyThemeDocument(document);
  const selector = appElement("m16-theme", "select");
  if (selector) selector.value = settings.theme;
  if (settings.installed) refreshSizes();
}

/** Typefaces differ in size, and the grids paint in the page's colours. A score that still fits stays as it is. */
function refreshSizes(): void {
  documentState.editor?.refresh();
  layoutInterface();
  requestPaneChromeRefresh();
  if (transport.isPlaying || transport.transportPreparing) return;
  for (const mode of ["score", "pianoroll", "tracker"] as const) refreshView(mode);
}

export function applyThemeDocument({ body }: Document): void {
  body.dataset.m16Theme = settings.theme;
  const css = paletteOf(settings.theme)?.css ?? {};
  for (const name of PROPERTIES) body.style.setProperty(name, css[name] ?? "");
}

export function applyStoredTheme(): void {
  applyTheme(readSetting(STORAGE_KEY) ?? OWN_LOOK, false);
}

export function contributeThemeChoice(): void {
  contribute({
    place: "interface-zoom-popup",
    id: "m16-theme",
    build() {
      const selector = el("select", { id: "m16-theme", translate: "no" });
      selector.append(...palettes.map(({ id, name }) => el("option", { value: id }, name)));
      selector.addEventListener("change", () => applyTheme(selector.value));
      const label = el("label");
      label.append(ownText(el("span"), "theme"), selector);
      return label;
    },
  });
}
