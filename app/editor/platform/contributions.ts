/** Entries that subsystems add to the page's menus, its settings popup and its help, each at its place. */
import { el } from "./elements";
import { appElement, appQuery } from "./live-documents";

/**
 * Each place with all its entries, from first to last. Those of the static page carry their name in
 * `data-entry`. The places from `h-toolbar` on are the ends of the help's sections.
 */
const PLACES = {
  "interface-zoom-popup": [
    "interface-zoom",
    "workspace-layout",
    "workspace-layout-hint",
    "workspace-layout-diagram",
    "pane-sizes-reset",
    "workspace-default-reset",
    "interface-fullscreen",
    "m15-compact",
    "m16-theme",
    "m17-sound-open",
    "interface-launch-help",
    "perf-open",
    "economy-mode",
  ],
  "dd-import": ["abc", "midi", "musicxml", "audio"],
  "dd-export": [
    "project-export-btn",
    "original-export-btn",
    "pdf",
    "abc",
    "export-yue2",
    "svg",
    "midi",
    "xm",
    "mod",
    "lesson",
    "wav",
    "loop-line",
    "loop-wav",
    "loop-midi",
    "loop-mod",
    "loop-abc",
  ],
  help: [
    "h-toolbar",
    "h-playback",
    "h-pianoroll",
    "h-tracker",
    "h-shortcuts",
    "tracker-main-key-help",
    "h-io",
    "h-instruments",
    "h-startup",
    "h-economy",
    "h-mcp",
    "h-credits",
    "h-disclaimer",
    "gm-bank-credits",
    "tracker-key-credits",
    "m15-audio-credits",
    "h-performance",
    "r7-loop-help",
    "h-mod",
    "h-lesson",
  ],
  "h-toolbar": ["h-reading-status"],
  "h-playback": ["h-ornaments", "h-desktop"],
  "h-pianoroll": ["main-audition-help"],
  "h-tracker": ["tracker-layout-keys"],
  "h-io": ["h-yue2"],
  "h-credits": ["yue2-credit"],
} as const;

type Places = typeof PLACES;
type Place = keyof Places;

/** Where an entry goes, by the names of the table above. */
type Entry = { [P in Place]: { place: P; id: Places[P][number] } }[Place];

export type Contribution = Entry & {
  /** Text of a link to the element in the help's navigation. The element needs `id` as its own then. */
  link?: string;
  build(): HTMLElement;
};

const built = new Map<string, HTMLElement>();

/** Adds the element at its place. It is built once; a second call gives back the first one's. */
export function contribute({ place, id, link, build }: Contribution): HTMLElement {
  const key = `${place} ${id}`;
  const present = built.get(key);
  if (present) return present;
  const parent = placeElement(place);
  if (!parent) throw new Error(`The page has no place "${place}"`);
  const element = build();
  built.set(key, element);
  insertInOrder(parent, element, id, PLACES[place]);
  const navigation = link === undefined ? undefined : appQuery("#m-help .help-nav");
  if (!navigation) return element;
  const anchor = el("a", { href: `#${id}` }, link);
  // Who translates the entry's texts translates the link as well.
  if (element.getAttribute("translate") === "no") anchor.setAttribute("translate", "no");
  insertInOrder(navigation, anchor, id, PLACES[place]);
  return element;
}

function placeElement(place: Place): Element | undefined {
  if (place === "help") return appQuery("#m-help .help-body");
  const element = appElement(place);
  return element && /^H\d$/.test(element.tagName) ? (element.parentElement ?? undefined) : element;
}

function insertInOrder(parent: Element, element: HTMLElement, id: string, order: readonly string[]): void {
  element.dataset.entry = id;
  const rank = (entry: Element) => order.indexOf(entry.getAttribute("data-entry") ?? "");
  const next = [...parent.children].find((other) => rank(other) > rank(element));
  parent.insertBefore(element, next ?? null);
}
