/*
 * Registers listeners for `beforeStop` out of order and checks the order of the calls, the log
 * entry of a failing listener and the release of a name.
 */
import { expect, test, vi } from "vitest";
import { events } from "./events";
import { takeLogEntry } from "./log/entries";

test("a stop silences its sources in the fixed order, and one that fails holds up none", () => {
  vi.spyOn(console, "error").mockImplementation(() => {});
  const told: string[] = [];
  const listen = (name: "preview" | "midiImport" | "startup") =>
    events.beforeStop.on({ name, run: ({ keepCursor }) => told.push(`${name} ${keepCursor}`) });
  const leave = listen("preview");
  events.beforeStop.on({
    name: "midiKeyboard",
    // Its place is between "startup" and "midiImport", so the latter's entry proves that the round
    // goes on after the error.
    run: () => {
      throw new Error("port lost");
    },
  });
  listen("midiImport");
  listen("startup");

  events.beforeStop.fire({ keepCursor: false });
  expect(told).toEqual(["startup false", "midiImport false", "preview false"]);
  expect(takeLogEntry()).toMatchObject({ kind: "err", text: "beforeStop: port lost" });

  expect(() => listen("preview")).toThrow("already listens");
  leave();
  events.beforeStop.fire({});
  // The first three entries are from the first round.
  expect(told.slice(3)).toEqual(["startup undefined", "midiImport undefined"]);
});
