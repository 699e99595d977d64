/** Where boxes and the menu stand: beside the page's body, out of reach of its scripts and styles. */

/** Taken from the page's theme where it has one. */
const COLOURS = {
  "--surface": "#e9e0cf",
  "--text": "#2a241c",
  "--case": "#c7b08c",
  "--key": "#faf5ea",
  "--key-ink": "#2a241c",
  "--accent": "#b9481a",
};

/**
 * `all: initial` cuts off what the host would inherit, but doesn't touch custom properties, so the
 * colours set by attachOverlay() hold. The rule for `[hidden]` needs `!important`: otherwise
 * `display: flex` on the bar would show it even while hidden. The handle stays invisible until the
 * pointer is over it, and lies one layer below the bar, which covers it when open.
 */
const STYLES = `
  :host { all: initial; color: var(--text); font: 14px/1.5 system-ui, sans-serif; }
  [hidden] { display: none !important; }
  button { min-height: 28px; padding: 0 12px; border: 0; border-radius: 3px; background: none; color: inherit;
    font: inherit; text-align: start; }
  button:focus-visible { outline: 2px solid var(--accent); outline-offset: 1px; }
  dialog { box-sizing: border-box; max-width: min(520px, 90vw); padding: 24px; border: 1px solid var(--case);
    border-radius: 4px; background: var(--surface); color: inherit; }
  dialog::backdrop { background: rgb(0 0 0 / 45%); }
  dialog p { margin: 0 0 24px; white-space: pre-wrap; overflow-wrap: anywhere; }
  dialog footer { display: flex; justify-content: flex-end; gap: 8px; }
  dialog button { background: var(--key); color: var(--key-ink); }
  nav { position: fixed; z-index: 2147483647; inset: 0 0 auto; display: flex; gap: 4px; padding: 4px 10px;
    background: var(--surface); border-bottom: 1px solid var(--case); }
  nav div { position: relative; }
  menu { position: absolute; inset-inline-start: 0; top: 100%; min-width: 240px; margin: 4px 0 0; padding: 4px;
    background: var(--surface); border: 1px solid var(--case); border-radius: 4px; }
  menu button { display: flex; justify-content: space-between; gap: 24px; width: 100%; white-space: nowrap; }
  menu button:hover, menu button:focus, nav button[aria-expanded="true"] { background: var(--key);
    color: var(--key-ink); outline: 0; }
  hr { margin: 4px 8px; border: 0; border-top: 1px solid var(--case); }
  .handle { position: fixed; z-index: 2147483646; top: 0; left: 40%; width: 20%; height: 5px; min-height: 0;
    padding: 0; background: var(--accent); opacity: 0; }
  .handle:hover { opacity: 1; }
`;

/**
 * Made once and kept: when it is attached again, its boxes, menu and listeners are still in it.
 */
export const host = document.createElement("velmora-shell");
/**
 * A closed root isn't given out through `host.shadowRoot`, so the other modules must use this
 * export to add to it.
 */
export const overlay = host.attachShadow({ mode: "closed" });
const style = document.createElement("style");
style.textContent = STYLES;
overlay.append(style);

/** Before anything is shown: the theme may have changed, and the page may have been written anew. */
export function attachOverlay(): void {
  // The body may not exist yet while the page is loading; the root element then stands in for it.
  const theme = getComputedStyle(document.body ?? document.documentElement);
  for (const [name, value] of Object.entries(COLOURS)) {
    // The host stands beside the body and wouldn't inherit colours that are set there, so they are
    // copied over. A property that the page doesn't define reads as empty, and a page without
    // `--accent` gets #b9481a.
    host.style.setProperty(name, theme.getPropertyValue(name) || value);
  }
  if (!host.isConnected) document.documentElement.append(host);
}

/**
 * The label is set as text, so markup in it is shown and not interpreted.
 */
export function button(label: string, press: () => void): HTMLButtonElement {
  const made = document.createElement("button");
  made.type = "button";
  made.textContent = label;
  made.addEventListener("click", press);
  return made;
}
