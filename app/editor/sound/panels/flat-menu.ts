/** The import and export menus: they can be used from the keyboard and always fit into the window. */
import { appElement, closeAllDropdowns, events, useMenuKeys } from "../../platform";

const MENUS = ["dd-import", "dd-export"] as const;

/** Window pixels to each edge. */
const MARGIN = 8;
/** In the corner below stands the button of remote clients, above everything. */
const CORNER = 36;
const USUAL_WIDTH = 250;
const LEAST = 100;

/** A closed menu is left alone. Sizes are the menu's own pixels, which the interface zoom makes larger or smaller. */
export function fitMenu(menu: HTMLElement): void {
  if (!menu.classList.contains("active")) return;
  const { style } = menu;
  for (const name of ["left", "right", "top"]) style.removeProperty(name);
  const zoom = menu.getBoundingClientRect().width / Math.max(1, menu.offsetWidth);
  const { innerWidth, innerHeight } = menu.ownerDocument.defaultView ?? window;
  const lowest = innerHeight - CORNER;
  // Below its button, unless that leaves little room.
  const highest = Math.max(MARGIN, Math.min(menu.getBoundingClientRect().y, lowest / 3));
  const widest = Math.max(LEAST, (innerWidth - 2 * MARGIN) / zoom);
  const set = (name: string, value: string) => style.setProperty(name, value, "important");
  set("min-inline-size", `${Math.min(USUAL_WIDTH, widest)}px`);
  set("max-inline-size", `${widest}px`);
  set("max-block-size", `${Math.max(LEAST, (lowest - highest - MARGIN) / zoom)}px`);
  set("overflow-y", "auto");

  const { x, y, width, height } = menu.getBoundingClientRect();
  const { offsetLeft, offsetTop } = menu;
  const inside = (place: number, size: number, room: number) =>
    Math.max(MARGIN, Math.min(place, room - size - MARGIN));
  set("left", `${offsetLeft + (inside(x, width, innerWidth) - x) / zoom}px`);
  set("top", `${offsetTop + (inside(y, height, lowest) - y) / zoom}px`);
  set("right", "auto");
}

/** Other subsystems add entries at any time, so each opening looks at all of them. */
function prepareItems(menu: HTMLElement): void {
  menu.setAttribute("role", "menu");
  for (const item of menu.querySelectorAll<HTMLElement>(":scope > :is(.dd-item, button)")) {
    item.classList.add("dd-item");
    item.setAttribute("role", "menuitem");
    item.tabIndex = 0;
  }
}

function useKeys(event: KeyboardEvent, menu: HTMLElement): void {
  if (!menu.classList.contains("active")) return;
  useMenuKeys(event, menu, () => {
    closeAllDropdowns();
    menu.parentElement?.querySelector("button")?.focus();
  });
}

export function installFlatMenus(): void {
  const menus = MENUS.flatMap((id) => appElement(id) ?? []);
  for (const menu of menus) {
    prepareItems(menu);
    menu.parentElement?.addEventListener("keydown", (event) => useKeys(event, menu));
  }
  events.dropdownToggled.on({
    name: "menuFit",
    run({ id }) {
      const menu = menus.find((menu) => menu.id === id);
      if (!menu) return;
      prepareItems(menu);
      fitMenu(menu);
    },
  });
  window.addEventListener("resize", () => menus.forEach(fitMenu));
}
