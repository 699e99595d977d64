/*
 * Spells runs of edits as letters, feeds the states they lead to through addEntry one by one, and
 * compares the names of those that remain with the expected row.
 */
import { expect, test } from "vitest";
import { addEntry } from "./entries";

/** Each edit gives the next state: "M" changes a note, "L" the loop, and "-" puts the loop back as it was at first. */
function statesAfter(edits: string): string {
  let notes = 0;
  let loop = 0;
  let changes = 0;
  const state = (name: string) => ({
    project: { abc: name },
    signature: { music: { notes }, setting: { loop } },
    context: undefined,
  });
  let entries = [state("start")];
  for (const edit of edits) {
    if (edit === "M") notes += 1;
    if (edit === "L") changes += 1;
    // `changes` only grows, so each "L" gives a loop that no earlier state had, while "-" returns
    // to the 0 of the start.
    loop = edit === "-" ? 0 : changes;
    entries = addEntry(entries, entries.length - 1, state(edit === "M" ? `M${notes}` : `L${loop}`));
  }
  return entries.map(({ project }) => project.abc).join(" ");
}

// In "MMMMML-" the last two steps are both settings, so L1 goes. M5 and L0 then have equal notes
// and loop, so M5 goes too and five states are left.
test.each([
  ["five edits leave five steps", "MMMMM", "start M1 M2 M3 M4 M5"],
  ["a sixth takes the oldest", "MMMMML", "M1 M2 M3 M4 M5 L1"],
  ["settings that follow each other take the place of one step", "MMMMMLLLL", "M1 M2 M3 M4 M5 L4"],
  ["and go on as such", "MMMMMLLLLM", "M2 M3 M4 M5 L4 M6"],
  ["wherever they stand", "MLLMMMM", "M1 L2 M2 M3 M4 M5"],
  ["a setting that was put back is no step", "MMMMML-", "M1 M2 M3 M4 L0"],
])("%s", (_, edits, states) => {
  expect(statesAfter(edits)).toBe(states);
});
