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
  closeContextMenus();
  placeViewModal(menu);
  menu.classList.add("active");
  const { width, height } = uiRect(menu);
  menu.style.left = `${Math.max(0, Math.min(uiClientX(event), uiViewportWidth() - width))}px`;
  menu.style.top = `${Math.max(0, Math.min(uiClientY(event), uiViewportHeight() - height))}px`;
}

export function closeContextMenus(): void {
  for (const menu of appQueryAll(".ctx-menu.active")) menu.classList.remove("active");
}

function closeByOutsideClick(event: Event): void {
  if (!eventElement(event)?.closest(".ctx-menu")) closeContextMenus();
}
