/*
 * Checks how key labels and physical codes follow from the shared layout state, which typed keys
 * change through `observeTrackerLayout`.
 */
import { beforeEach, expect, test } from "vitest";
import { type KeyboardLayout, trackerLayoutState } from "../../shell/tracker-texts";
import { observeTrackerLayout, trackerKeyLabel, trackerPhysicalCode } from "./keyboard-layout";

// The state is one shared object, so without this a test would start with what the one before has
// learned.
beforeEach(() => {
  Object.assign(trackerLayoutState, { mode: "auto", detected: undefined, labels: new Map() });
});

const type = (code: string, key: string) => observeTrackerLayout({ code, key, isComposing: false });
const labels = (...codes: string[]) => codes.map(trackerKeyLabel).join(" ");

// A q typed on KeyA settles AZERTY, so KeyZ reads W without ever being typed. A fixed mode then
// passes over learned characters: KeyM shows M again, not the µ.
test("the layout is learned from keys that tell it, and shown for all others", () => {
  expect(labels("KeyZ", "Digit2", "Semicolon")).toBe("Z 2 ;");
  type("KeyA", "q");
  expect(trackerLayoutState.detected).toBe("AZERTY");
  expect(labels("KeyZ", "Digit2", "KeyM")).toBe("W é ,");
  type("KeyM", "µ");
  expect(trackerKeyLabel("KeyM")).toBe("µ".toUpperCase());
  trackerLayoutState.mode = "QWERTZ";
  expect(labels("KeyY", "KeyZ", "KeyM")).toBe("Z Y M");
});

test.each<[KeyboardLayout | undefined, string, string, string]>([
  ["AZERTY", "KeyA", "a", "KeyA"],
  ["AZERTY", "", "w", "KeyZ"],
  [undefined, "", ";", "Semicolon"],
  [undefined, "", " ", "Space"],
  [undefined, "", "ArrowUp", "ArrowUp"],
])("with %s, the key %s that writes %s is %s", (detected, code, key, physical) => {
  trackerLayoutState.detected = detected;
  expect(trackerPhysicalCode({ code, key })).toBe(physical);
});
