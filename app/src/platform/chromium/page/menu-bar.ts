/** The program's menu: a bar over the top edge of the page, which takes no room there while it is closed. */
import { keyName } from "../../../../editor/platform/key-names";
import type { ShownEntry, ShownMenu } from "./messages";
import { attachOverlay, button, host, overlay } from "./overlay";

const bar = document.createElement("nav");
const handle = button("", () => toggle());
handle.className = "handle";
handle.tabIndex = -1;
handle.title = "Menu (Alt)";
/**
 * What to run for a key name. The names in the menu must be spelt as keyName() spells them, or
 * takeKey() won't find them.
 */
const shortcuts = new Map<string, () => void>();

/** Had the focus before the bar opened. */
let before: Element | null = null;

const lists = () => [...bar.querySelectorAll("menu")];
/**
 * Asked of the shadow root, because the document itself would name only the host as focused.
 */
const focused = () => overlay.activeElement;

/** `choose` gets the places of the menu and of its entry. */
export function setMenu(menus: readonly ShownMenu[], choose: (menu: number, entry: number) => void): void {
  // Shortcuts of the former menu would otherwise go on working after it has been replaced.
  shortcuts.clear();
  bar.hidden = true;
  bar.replaceChildren(
    ...menus.map(({ label, entries }, menu) => {
      const list = document.createElement("menu");
      list.hidden = true;
      // The place counts separators too: in an entry, a line and an entry, the last one reports 2.
      list.append(...entries.map((entry, at) => (entry ? item(entry, () => choose(menu, at)) : line())));
      const group = document.createElement("div");
      group.append(
        button(label, () => show(list.hidden ? list : undefined)),
        list,
      );
      return group;
    }),
  );
  // Appending elements that are already there only moves them, so the menu can be set again and
  // again.
  overlay.append(handle, bar);
  attachOverlay();
}

const line = () => document.createElement("hr");

function item({ label, keys, takesKeys }: ShownEntry, choose: () => void): HTMLElement {
  // Closing comes first, as it gives the focus back to the element that the entry is to act on.
  const made = button(label, () => {
    close();
    choose();
  });
  if (keys) {
    const hint = document.createElement("span");
    hint.textContent = keys;
    made.append(hint);
    // Other keys are only shown as a hint; takeKey() lets them pass.
    if (takesKeys) shortcuts.set(keys, choose);
  }
  return made;
}

const toggle = () => (bar.hidden ? open() : close());

function open(): void {
  if (bar.childElementCount === 0) return;
  attachOverlay();
  // Must be read before the focus moves into the bar below.
  before = document.activeElement;
  bar.hidden = false;
  bar.querySelector("button")?.focus();
}

/** Entries act on what had the focus. */
function close(): void {
  // Every press of the pointer outside the overlay comes through here. Without this check, each
  // would pull the focus back to the element remembered from the last opening.
  if (bar.hidden) return;
  show(undefined);
  bar.hidden = true;
  if (before instanceof HTMLElement) before.focus();
}

/**
 * Opens one list and closes the others; undefined closes them all. Each list stands directly
 * behind its button, which is how the button's state is found.
 */
function show(shown: Element | undefined): void {
  for (const list of lists()) {
    list.hidden = list !== shown;
    list.previousElementSibling?.setAttribute("aria-expanded", String(list === shown));
  }
  shown?.querySelector("button")?.focus();
}

/**
 * Tells whether the key was used, so that the caller holds back the browser's own response only
 * then.
 */
function move(key: string): boolean {
  const groups = [...bar.children];
  const at = groups.findIndex((group) => group.contains(focused()));
  const shown = lists().find((list) => !list.hidden);
  if (key === "Escape") {
    close();
  } else if (key === "ArrowLeft" || key === "ArrowRight") {
    // Both directions wrap around. With three menus, left from the first gives (0 + 2) % 3 = 2,
    // and right from the last gives (2 + 1) % 3 = 0.
    const next = groups[(at + (key === "ArrowRight" ? 1 : groups.length - 1)) % groups.length];
    if (shown) show(next?.querySelector("menu") ?? undefined);
    else next?.querySelector("button")?.focus();
  } else if (key === "ArrowUp" || key === "ArrowDown") {
    // show() already puts the focus on the first entry. `shown` still holds the state from before,
    // so the list of items below is empty and the focus isn't moved a second time.
    if (!shown) show(groups[at]?.querySelector("menu") ?? undefined);
    const items = [...(shown?.querySelectorAll("button") ?? [])];
    const from = items.findIndex((entry) => entry.matches(":focus"));
    items[(from + (key === "ArrowDown" ? 1 : items.length - 1)) % items.length]?.focus();
  } else {
    return false;
  }
  return true;
}

bar.addEventListener("keydown", (event) => {
  event.stopPropagation();
  if (move(event.key)) event.preventDefault();
});

/**
 * True from pressing Alt until another key or the pointer is pressed, so Alt+F doesn't open the
 * menu when Alt is let go.
 */
let isAltAlone = false;

/** Before the page and the browser: the browser has an Open command of its own. */
function takeKey(event: KeyboardEvent): void {
  isAltAlone = event.key === "Alt";
  const name = keyName(event);
  const run = name === "F10" ? toggle : shortcuts.get(name);
  if (!run) return;
  event.preventDefault();
  // Also holds back listeners on the window that were added after this one, so a shortcut doesn't
  // take effect twice.
  event.stopImmediatePropagation();
  run();
}

addEventListener("keydown", takeKey, true);
addEventListener(
  "keyup",
  (event) => {
    if (event.key === "Alt" && isAltAlone) toggle();
  },
  true,
);
addEventListener(
  "pointerdown",
  (event) => {
    isAltAlone = false;
    // Seen from the window, an event inside the closed shadow root has the host as its target.
    // Presses on the bar thus leave it open.
    if (event.target !== host) close();
  },
  true,
);
