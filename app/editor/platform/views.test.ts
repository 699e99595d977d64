/*
 * Checks which views `showView` reaches in each layout, and that a failing view doesn't silence
 * `viewShown`. The stub views and the listener push words into `told`, so its order is the order
 * of the calls. The views stay registered for all tests; only `told` is emptied in between.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { connectTestServices } from "../../../test/services";
import { editingServices } from "../editing";
import { panels, workspaceState } from "../state/panels";
import { Velmora } from "../state/velmora";
import { events } from "./events";
import { defineView, showView } from "./views";

connectTestServices({ editing: editingServices });

const told: string[] = [];
const say = (text: string) => () => {
  told.push(text);
};
defineView("score", { draw: say("engrave"), refresh: say("engrave if changed") });
defineView("pianoroll", { draw: say("piano roll") });
defineView("tracker", {
  draw: () => {
    throw new Error("no rows");
  },
});
events.viewShown.on({ name: "tablature", run: say("shown") });

beforeEach(() => {
  told.length = 0;
  vi.spyOn(console, "error").mockImplementation(() => {});
});

// The studio row reaches the tracker too: it throws after the other two have drawn, and "shown"
// still comes last. Only the score has a `refresh`, so the piano roll falls back on `draw`.
test.each([
  ["classic", "score", ["engrave", "shown"]],
  ["classic", "pianoroll", ["piano roll", "shown"]],
  ["studio", "pianoroll", ["engrave if changed", "piano roll", "shown"]],
] as const)(
  "in the %s layout with the %s in use, the views on screen are drawn",
  (layout, mode, expected) => {
    workspaceState.layout = layout;
    panels.viewMode = mode;
    showView();
    expect(told).toEqual(expected);
  },
);

test("a view that fails is reported, and whoever waits for the views is told all the same", () => {
  workspaceState.layout = "classic";
  panels.viewMode = "tracker";
  showView();
  expect(Velmora.lastError).toBe("View: no rows");
  expect(told).toEqual(["shown"]);
});
