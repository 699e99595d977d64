/** Finds the editor's controls by the names that stand on the page. */
const field = document.querySelector<HTMLInputElement>("#search");
const status = document.querySelector("#results");
const items = [...document.querySelectorAll<HTMLElement>("#command-list > li")];

/** In lower case; renewed after a change of language. */
let names: string[] = [];

function readNames(): void {
  names = items.map((item) => (item.textContent ?? "").toLowerCase());
}

function filter(): void {
  const typed = field?.value ?? "";
  const query = typed.trim().toLowerCase();
  let shown = 0;
  for (const [index, item] of items.entries()) {
    item.hidden = !names[index]?.includes(query);
    if (!item.hidden) shown += 1;
  }
  const matching = query ? ` matching “${typed}”` : "";
  if (status) status.textContent = `${shown} controls${matching}${shown ? "" : ". Try a shorter term."}`;
}

function start(): void {
  readNames();
  filter();
}

start();
field?.addEventListener("input", filter);
// The page is translated by the time that this is heard.
new MutationObserver(start).observe(document.documentElement, { attributeFilter: ["lang"] });

export {};
