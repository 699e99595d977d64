/** Menus that open at the pointer. */
import {
  appActiveElement,
  appElement,
  appListen,
  appQueryAll,
  eventElement,
  isFocusable,
  placeViewModal,
  uiClientX,
  uiClientY,
  uiRect,
  uiViewportHeight,
  uiViewportWidth,
  useMenuKeys,
} from "../platform";

/** What had the focus when the menu opened. */
let opener: Element | undefined;

/** Opens the page's menu in place of the browser's, moved so far that all of it can be seen. */
export function openContextMenu(id: string, event: MouseEvent): void {
  event.preventDefault();
  event.stopPropagation();
  const menu = appElement(id);
  if (!menu) return;
  appListen("click", closeByOutsideClick);
  appListen("keydown", useKeys, true);
  closeContextMenus();
  opener = appActiveElement() ?? undefined;
  placeViewModal(menu);
  menu.classList.add("active");
  const { width, height } = uiRect(menu);
  menu.style.left = `${Math.max(0, Math.min(uiClientX(event), uiViewportWidth() - width))}px`;
  menu.style.top = `${Math.max(0, Math.min(uiClientY(event), uiViewportHeight() - height))}px`;
  menu.querySelector("button")?.focus({ preventScroll: true });
}

const openMenus = () => appQueryAll(".ctx-menu.active");

/** The focus goes back, unless the user has taken it elsewhere. */
export function closeContextMenus(): void {
  for (const menu of openMenus()) {
    const hadFocus = menu.contains(appActiveElement());
    menu.classList.remove("active");
    if (hadFocus && isFocusable(opener)) opener.focus({ preventScroll: true });
  }
}

function closeByOutsideClick(event: Event): void {
  if (!eventElement(event)?.closest(".ctx-menu")) closeContextMenus();
}

/** They are the menu's alone: what lies under it stays. Tab goes on from where the menu was opened. */
function useKeys(event: KeyboardEvent): void {
  const [menu] = openMenus();
  if (!menu) return;
  if (event.key === "Tab") closeContextMenus();
  else useMenuKeys(event, menu, closeContextMenus);
}
