/*
 * Parses short tunes and compares what each tempo mark shows on paper, in order, with one expected
 * string. `told` lays the parser's `told` record over the mark's own fields, and `textOf` turns
 * the result into a word, a number or both.
 */
import { expect, test } from "vitest";
import type { TempoRecord } from "../elements";
import { parseMusic } from "./music-fixtures";

/**
 * The sum binds tighter than `||`, so a mark with neither word nor number gives the dash.
 */
const textOf = ({ preString = "", bpm = 0, suppressBpm }: TempoRecord) =>
  preString + (suppressBpm ? "" : Math.round(bpm)) || "–";

/** What stands on paper for each mark of a tune that begins with 120. */
const told = (music: string, rhythm: string) =>
  parseMusic(`V:1 rhythm=${rhythm}\n${music}|`, "X:1\nM:4/4\nL:1/4\nQ:1/4=120\nK:C\n")
    .elements.flatMap((element) =>
      element.el_type === "tempo" ? textOf({ ...element, ...element.told }) : [],
    )
    .join(" ");

const RITARDANDO = "C-[Q:1/4=110]CD[Q:1/4=100]D|[Q:1/4=90]";

// For 1/16=395 the quarter gets 395 / 4 = 98.75, shown as 99.
test.each([
  ["one word for a change that leads on", `${RITARDANDO}E2[Q:1/4=120]F4`, "rit. – – 120"],
  ["and the tempo that it leads to", `${RITARDANDO}E4|F4`, "rit. – 90"],
  ["a single beat that is slower", "CDE[Q:1/4=60]F|[Q:1/4=120]G4", "rit. 120"],
  ["a new tempo in whole numbers", "C4|[Q:1/16=395]D4|E4", "99"],
  ["nothing for what nobody hears", "C4|[Q:1/4=121]D4|[Q:1/4=118]E4", "– –"],
  ["all that somebody writes", 'C4|[Q:"Tempo I" 1/4=121]D4', "Tempo I121"],
])("tempos that were played: %s", (_, music, expected) => {
  expect(told(music, "exact")).toBe(expected);
});

test("written tempos stay", () => {
  expect(told(RITARDANDO, "written")).toBe("110 100 90");
});
