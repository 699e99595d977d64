// @vitest-environment happy-dom
import { beforeEach, expect, test, vi } from "vitest";
import { connectTestServices } from "../../../../test/services";
import { interfaceZoomState } from "../../platform";
import { statusPanelState } from "./refresh";
import { installStatusPanel, setStatusPanelHeight, statusPanelMaximum } from "./status-panel";

connectTestServices();

// At 100 percent the interface's pixels are those of the window. The page has no workspace
// element, which the limits below depend on.
beforeEach(() => {
  interfaceZoomState.percent = 100;
  document.body.innerHTML = `<footer id="status-panel"><div id="status-resizer"></div></footer>`;
});

// In this window the panel may grow to 500, so 200 and 150 pass unclamped. A height outside the
// accepted range is replaced, not clamped: 83 gives 126 and not 84, 5000 gives 126 and not 500.
test.each([
  ["nothing", {}, 126],
  ["a height", { "velmora-status-split-v2": `{"height":200}` }, 200],
  ["a height of an earlier version", { "velmora-status-panel-v1": `{"height":150}` }, 150],
  ["no JSON", { "velmora-status-split-v2": "{" }, 126],
  ["no record", { "velmora-status-split-v2": "200" }, 126],
  ["a text", { "velmora-status-split-v2": `{"height":"200"}` }, 126],
  ["too little", { "velmora-status-split-v2": `{"height":83}` }, 126],
  ["too much", { "velmora-status-split-v2": `{"height":5000}` }, 126],
])("the panel opens after %s was stored", (_, stored, height) => {
  vi.stubGlobal("innerWidth", 700);
  vi.stubGlobal("innerHeight", 1000);
  localStorage.clear();
  for (const [key, value] of Object.entries(stored)) localStorage.setItem(key, value);
  // The state outlives a case; with the flag still set, the installation would return before it
  // reads the storage.
  statusPanelState.installed = false;
  installStatusPanel();
  expect(statusPanelState.height).toBe(height);
});

// By row: 550 is capped at 500; 0.55 × 600 = 330; 110 is raised to 126; one pixel wider than a
// single column, 0 + 126 - 180 is negative and the minimum of 84 holds.
test.each([
  [900, 1000, 500],
  [700, 600, 330],
  [700, 200, 126],
  [901, 1000, 84],
])("in a window of %i × %i pixels without a workspace it grows to %i", (width, height, most) => {
  vi.stubGlobal("innerWidth", width);
  vi.stubGlobal("innerHeight", height);
  expect(statusPanelMaximum()).toBe(most);
  setStatusPanelHeight(10_000);
  expect(statusPanelState.height).toBe(most);
  setStatusPanelHeight(Number.NaN);
  expect(statusPanelState.height).toBe(Math.min(126, most));
  setStatusPanelHeight(0);
  expect(statusPanelState.height).toBe(84);
});
