// @vitest-environment happy-dom
import { expect, test } from "vitest";
import { textPane } from "../../../test/text-pane";
import { documentState } from "../state/document";
import { transport } from "../state/transport";
import { Velmora } from "../state/velmora";
import {
  getABCModel,
  knownABCModel,
  knownModel,
  replaceText,
  selectedModel,
  selectedTitle,
} from "./open-music";

const tune = (notes: string) => `X:1\nL:1/4\nK:C\n${notes}|\n`;

test("music is built when it is asked for, and that before the last change is still at hand", () => {
  documentState.editor = textPane(tune("C"));
  transport.playbackSource = "abc";
  // Asking for a known model never builds one, so there is none before the first `getABCModel`.
  expect(knownABCModel()).toBeUndefined();
  const first = getABCModel();
  replaceText(tune("D"), "edit");
  expect(knownModel()).toBeUndefined();
  const second = selectedModel();
  expect(second).not.toBe(first);
  for (const [notes, model] of [
    ["C", first],
    ["D", second],
  ] as const) {
    // Models are found by their text, so going back to "C" needs no new build.
    replaceText(tune(notes), "load");
    expect(knownABCModel()).toBe(model);
  }
  // A third text: its model pushes out that of "C", as only two are kept.
  replaceText(`${tune("D")}\n${tune("E")}`, "edit");
  const shown = getABCModel();
  Velmora.tuneIndex = 1;
  // The text is the same, but a model also has to match the tune number. The second tune's E is
  // MIDI note 64.
  expect([knownABCModel(), getABCModel().notes[0]?.midi]).toEqual([undefined, 64]);
  Velmora.tuneIndex = 0;
  expect(knownABCModel()).toBe(shown);
});

test("a text that gives no music is read once, however many ask", () => {
  documentState.editor = textPane("X:1\nL:1/0\nK:C\nC|\n");
  const refusal = () => {
    try {
      return getABCModel();
    } catch (error) {
      return error;
    }
  };
  const first = refusal();
  expect(first).toBeInstanceOf(Error);
  // The very same error object shows that the failure was remembered and the text not built again.
  expect(refusal()).toBe(first);
  replaceText(tune("C"), "edit");
  // Another text doesn't match the remembered failure, so `refusal` returns a model here.
  expect(refusal()).toHaveProperty("notes.length", 1);
});

test("files are called after the shown tune, or after the text of a MIDI file", () => {
  documentState.editor = textPane("X:1\nT:Reel\nK:C\nC|\n\nX:2\nT:Jig\nK:C\nD|\n\nX:3\nK:C\nE|\n");
  Velmora.tuneIndex = 2;
  expect(selectedTitle()).toBe("");
  Velmora.tuneIndex = 1;
  expect(selectedTitle()).toBe("Jig");
  // The first tune's title counts now, though `tuneIndex` is still 1. As it isn't empty, no model
  // is built from this bare `midiSource`.
  Object.assign(transport, { playbackSource: "midi", midiSource: { name: "Grand Piano" } });
  expect(selectedTitle()).toBe("Reel");
});
