/**
 * Entries that subsystems add to the page's menus, its settings popup and its help, each at its place by
 * number. Entries of the static page carry theirs in `data-order`. In use:
 *
 * - `interface-zoom-popup`: 10 zoom, 20 workspace layout, 30 pane sizes, 40 default layout, 50 full screen,
 *   60 compact windows, 70 interface style, 80 sound, 90 startup options, 100 performance, 110 economy mode
 * - `dd-import`: 10 ABC, 20 MIDI, 30 MusicXML, 40 audio
 * - `dd-export`: 10 project, 20 imported file, 30 PDF, 40 ABC, 50 YuE2, 60 SVG, 70 MIDI, 80 XM, 90 MOD,
 *   100 lesson, 110 WAV, 120 a line, 130 loop as WAV, 140 as MIDI, 150 as ABC, 160 as MOD
 * - `help`: 10 toolbar, 20 playback, 30 piano roll, 40 tracker, 50 shortcuts, 60 import and export,
 *   70 instruments, 80 startup, 90 economy, 100 remote control, 110 credits, 120 legal notice, then the rest
 */
import { el } from "./elements";
import { appElement, appQuery } from "./live-documents";

export type ContributionPlace =
  | "interface-zoom-popup"
  | "dd-import"
  | "dd-export"
  | "help"
  /** The end of the help section with this heading, or of this section itself. */
  | "h-toolbar"
  | "h-playback"
  | "h-pianoroll"
  | "h-tracker"
  | "h-shortcuts"
  | "h-io";

export interface Contribution {
  place: ContributionPlace;
  order: number;
  id: string;
  /** Text of a link to the element in the help's navigation. The element needs `id` as its own then. */
  link?: string;
  build(): HTMLElement;
}

const built = new Map<string, HTMLElement>();

/** Adds the element at its place. It is built once; a second call gives back the first one's. */
export function contribute({ place, order, id, link, build }: Contribution): HTMLElement {
  const key = `${place} ${id}`;
  const present = built.get(key);
  if (present) return present;
  const parent = placeElement(place);
  if (!parent) throw new Error(`The page has no place "${place}"`);
  const element = build();
  built.set(key, element);
  insertByOrder(parent, element, order);
  const navigation = link === undefined ? undefined : appQuery("#m-help .help-nav");
  if (navigation) insertByOrder(navigation, el("a", { href: `#${id}` }, link), order);
  return element;
}

function placeElement(place: ContributionPlace): Element | undefined {
  if (place === "help") return appQuery("#m-help .help-body");
  const element = appElement(place);
  return element && /^H\d$/.test(element.tagName) ? (element.parentElement ?? undefined) : element;
}

function insertByOrder(parent: Element, element: HTMLElement, order: number): void {
  element.dataset.order = String(order);
  const next = [...parent.children].find((other) => Number(other.getAttribute("data-order") ?? 0) > order);
  parent.insertBefore(element, next ?? null);
}
