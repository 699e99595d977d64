// @vitest-environment happy-dom
import { expect, test } from "vitest";
import { runCommand } from "../platform";
import { installFloatingHelp } from "./floating-help";

// The tracker's help counts as visible at the start, so the first toggle hides it and the second
// one opens it with the focus.
test("the help opens with the focus inside, keeps keys and wheel to itself, and gives the focus back", () => {
  document.body.innerHTML = `
    <button id="tk-help-btn"></button>
    <div id="music"><aside id="tk-help"><button class="floating-help-close"></button></aside></div>`;
  // Collects what climbs out of the panel to the element around it; it must stay empty to the end.
  const heard: string[] = [];
  for (const type of ["keydown", "wheel", "pointerdown"]) {
    document.getElementById("music")?.addEventListener(type, () => heard.push(type));
  }
  // Hidden or not, the button's state, and the focused element by its id or, lacking one, its
  // class.
  const state = () => [
    document.getElementById("tk-help")?.classList.contains("hidden"),
    document.getElementById("tk-help-btn")?.getAttribute("aria-expanded"),
    document.activeElement?.id || document.activeElement?.className,
  ];
  const press = (event: Event) => document.querySelector(".floating-help-close")?.dispatchEvent(event);

  // This page has no piano roll panel; for that kind the setup finds nothing and goes on.
  installFloatingHelp();
  runCommand("tkToggleHelp");
  expect(state()).toEqual([true, "false", ""]);
  runCommand("tkToggleHelp");
  expect(state()).toEqual([false, "true", "floating-help-close"]);
  press(new Event("wheel", { bubbles: true }));
  press(new Event("pointerdown", { bubbles: true }));
  press(new KeyboardEvent("keydown", { key: "Escape", bubbles: true }));
  expect(state()).toEqual([true, "false", "tk-help-btn"]);
  expect(heard).toEqual([]);
});
