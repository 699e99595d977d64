/** The toolbar's dropdown menus, each right behind its button. One is open at a time. */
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
