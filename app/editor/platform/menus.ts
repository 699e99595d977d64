/** The toolbar's dropdown menus, each right behind its button, one open at a time; and the keys of every menu. */
import { events } from "./events";
import { appElement, appListen, appQueryAll } from "./live-documents";
import { eventElement } from "./nodes";

/** Opens the menu, or closes it when it is open. */
export function toggleDropdown(id: string, event?: Event): void {
  // Else the click would count as one outside of the menus.
  event?.stopPropagation();
  const menu = appElement(id);
  if (!menu) return;
  const open = !menu.classList.contains("active");
  closeAllDropdowns();
  menu.classList.toggle("active", open);
  events.dropdownToggled.fire({ id, open });
}

export function closeAllDropdowns(): void {
  for (const menu of appQueryAll(".dd-menu.active")) menu.classList.remove("active");
}

export function installMenus(): void {
  appListen("click", closeByOutsideClick);
}

function closeByOutsideClick(event: Event): void {
  if (!eventElement(event)?.closest(".dd-wrap")) closeAllDropdowns();
}

/** With the focus on an entry, or still on the button that has opened the menu. */
export function useMenuKeys(event: KeyboardEvent, menu: HTMLElement, close: () => void): void {
  const items = [
    ...menu.querySelectorAll<HTMLElement>("[role='menuitem']:not(:disabled, [aria-disabled='true'])"),
  ];
  const place = items.findIndex((item) => item.matches(":focus"));
  const item = items[place];
  const move = (to: number) => items.at(to % items.length)?.focus();
  // A button answers to these by itself.
  const press = item && item.localName !== "button" ? () => item.click() : undefined;
  const actions: Readonly<Record<string, (() => void) | undefined>> = {
    ArrowDown: () => move(place + 1),
    ArrowUp: () => move(Math.max(0, place) - 1),
    Home: () => move(0),
    End: () => move(-1),
    Escape: close,
    Enter: press,
    " ": press,
  };
  const action = actions[event.key];
  if (!action) return;
  event.preventDefault();
  event.stopImmediatePropagation();
  action();
}
