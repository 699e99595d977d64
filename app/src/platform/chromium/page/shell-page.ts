/** The program's own script in each of its pages. It runs in a world that the page's scripts can't reach. */
import { ask, chooseFile } from "./boxes";
import { setMenu } from "./menu-bar";
import type { Report, ShellPage } from "./messages";

interface World {
  velmoraReport(text: string): void;
  velmoraShell: ShellPage;
}

const world = globalThis as unknown as World;
const report = (message: Report) => world.velmoraReport(JSON.stringify(message));

world.velmoraShell = {
  ask,
  chooseFile,
  setMenu: (menus) => setMenu(menus, (menu, entry) => report({ type: "menu", menu, entry })),
  answerPermission(id, allowed) {
    const detail = JSON.stringify({ id, allowed });
    dispatchEvent(new CustomEvent("velmora-permission-answer", { detail }));
  },
};

addEventListener("resize", () => report({ type: "resized" }));

addEventListener("velmora-permission", (event) => {
  const { id, device, withVideo } = JSON.parse((event as CustomEvent<string>).detail);
  report({ type: "permission", id, request: { device, withVideo, address: location.href } });
});

const SHOWN_HERE = ["http:", "https:", "blob:", "data:", "about:", "javascript:"];

/** For an address of another scheme the browser would offer to open another program. */
function keepHere(event: Event): void {
  const link = event.composedPath().find((part) => part instanceof HTMLAnchorElement);
  if (link?.href && !SHOWN_HERE.includes(link.protocol)) event.preventDefault();
}
addEventListener("click", keepHere, true);

let isExporting = false;
function watchExport(): void {
  const before = isExporting;
  isExporting = document.getElementById("m15-export-progress") !== null;
  if (isExporting && !before) report({ type: "export opened" });
}
addEventListener("DOMContentLoaded", () => {
  watchExport();
  new MutationObserver(watchExport).observe(document, { childList: true, subtree: true });
});
