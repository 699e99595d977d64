/** Menus that open at the pointer. */
import {
  appElement,
  appListen,
  appQueryAll,
  eventElement,
  placeViewModal,
  uiClientX,
  uiClientY,
  uiRect,
  uiViewportHeight,
  uiViewportWidth,
} from "../platform";

/** Opens the page's menu in place of the browser's, moved so far that all of it can be seen. */
export function openContextMenu(id: string, event: MouseEvent): void {
  event.preventDefault();
  event.stopPropagation();
  const menu = appElement(id);
  if (!menu) return;
  appListen("click", closeByOutsideClick);
  appListen("keydown", closeByEscape, true);
  closeContextMenus();
  placeViewModal(menu);
  menu.classList.add("active");
  const { width, height } = uiRect(menu);
  menu.style.left = `${Math.max(0, Math.min(uiClientX(event), uiViewportWidth() - width))}px`;
  menu.style.top = `${Math.max(0, Math.min(uiClientY(event), uiViewportHeight() - height))}px`;
}

const openMenus = () => appQueryAll(".ctx-menu.active");

export function closeContextMenus(): void {
  for (const menu of openMenus()) menu.classList.remove("active");
}

function closeByOutsideClick(event: Event): void {
  if (!eventElement(event)?.closest(".ctx-menu")) closeContextMenus();
}

/** The menu alone: what lies under it stays. */
function closeByEscape(event: KeyboardEvent): void {
  if (event.key !== "Escape" || openMenus().length === 0) return;
  event.preventDefault();
  event.stopImmediatePropagation();
  closeContextMenus();
}
