// @vitest-environment happy-dom
import { readdirSync, readFileSync } from "node:fs";
import { join } from "node:path";
import { beforeAll, beforeEach, expect, test } from "vitest";
import { connectTestServices } from "../../../test/services";
import { type CommandName, defineCommands } from "../platform";
import { BAR_CONTROLS, DIALOG_CONTROLS, installStaticHandlers, NAMED_CONTROLS } from "./controls";

const parts = join(import.meta.dirname, "page/parts");
/**
 * Drawn from the very tables that the page binds, so a new entry is tested without a change here.
 */
const controls = [
  ...Object.entries({ ...BAR_CONTROLS, ...DIALOG_CONTROLS }).map(([hook, control]) => ({
    selector: `[data-hook="hook-${hook}"]`,
    ...control,
  })),
  ...Object.entries(NAMED_CONTROLS).map(([id, control]) => ({ selector: `#${id}`, ...control })),
];

let calls: [CommandName, ...unknown[]][] = [];

beforeAll(() => {
  connectTestServices();
  // The real markup of the page, not a sample: `installStaticHandlers` throws for a control it
  // cannot find, so this setup also proves that every hook and id exists.
  document.body.innerHTML = readdirSync(parts)
    .map((file) => readFileSync(join(parts, file), "utf8"))
    .join("");
  // Hooks 26, 147 and 267 all run `playFromCursor`; the set defines such a command once. Controls
  // without a command drop out through the empty array.
  for (const name of new Set(controls.flatMap(({ command }) => command ?? []))) {
    defineCommands({ [name]: (...args: unknown[]) => calls.push([name, ...args]) });
  }
  // Has to follow the markup, as it binds to the elements present at this moment.
  installStaticHandlers();
});

beforeEach(() => {
  calls = [];
});

function find(selector: string): HTMLElement {
  const element = document.querySelector<HTMLElement>(selector);
  if (!element) throw new Error(`No ${selector}`);
  return element;
}

test("every control runs its command once, and no other", () => {
  for (const { selector, event, command } of controls) {
    find(selector).dispatchEvent(new Event(event, { bubbles: true }));
    // The selector stands on both sides only so that a failure names the control. A control
    // without a command must leave the list empty.
    expect([selector, calls.map(([name]) => name)]).toEqual([selector, command ? [command] : []]);
    calls = [];
  }
});

// In the last row the select has no options, so its value is "" and the command gets 0.
test.each([
  ["a fixed value", '[data-hook="hook-40"]', "click", [-5]],
  ["a text for the editor", '[data-hook="hook-121"]', "click", ["|]"]],
  [
    "a tool with its button and sign",
    '[data-hook="hook-177"]',
    "click",
    ["dynamic", expect.any(HTMLElement), "pp"],
  ],
  ["the chosen value", '[data-hook="hook-270"]', "change", [expect.stringMatching(/^\d+$/)]],
  ["the event that brings a file", "#f-abc", "change", [expect.any(Event)]],
  ["the first tune while there is no choice", "#tune-selector", "change", [0]],
])("a command gets %s", (_, selector, event, args) => {
  find(selector).dispatchEvent(new Event(event));
  expect(calls.map(([, ...given]) => given)).toEqual([args]);
});

test("an export closes its menu, and a slider shows its value", () => {
  const menu = find("#dd-export");
  find('[data-hook="hook-66"]').click();
  expect(menu.className).toBe("dd-menu active");
  // This entry carries `dd-item`, which makes `bind` close the menus after the command has run.
  find('[data-hook="hook-68"]').click();
  expect(menu.className).toBe("dd-menu");

  const slider = find("#tr-range");
  if (slider instanceof HTMLInputElement) slider.value = "-3";
  slider.dispatchEvent(new Event("input"));
  expect(find("#tr-val").textContent).toBe("-3");
});
