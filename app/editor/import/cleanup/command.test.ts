// @vitest-environment happy-dom
import { expect, test } from "vitest";
import { connectTestServices } from "../../../../test/services";
import { textPane } from "../../../../test/text-pane";
import { documentText, voiceStates } from "../../editing";
import { installLibrary, libraryServices, loadDocument, undoProject } from "../../library";
import { replaceAnnotations } from "../../score";
import { handleSourceChange } from "../../shell";
import { annotations } from "../../state/annotations";
import { documentState } from "../../state/document";
import { pianoRoll } from "../../state/piano-roll";
import { Velmora } from "../../state/velmora";
import { cleanCurrentEmptyVoices } from "./command";

const tune = (voices: string) => `X:1\nT:Trio\nL:1/4\nK:C\n${voices}`;
/**
 * Only the first voice is empty, so its removal moves both others down by one index.
 */
const VOICES = "V:1\nz4|\nV:2\nCDEF|\nV:3\nGABc|\n";
/**
 * Two equal tunes, to show that the command changes just the one on display.
 */
const BOOK = `${tune(VOICES)}\n${tune(VOICES)}`;

const pane = textPane(BOOK);
pane.onChange(handleSourceChange);
documentState.editor = pane;
connectTestServices({ library: libraryServices, score: { replaceAnnotations } });
installLibrary();

test("mixer and marks stay with their voices, and one step brings the empty ones back", () => {
  const mute = { vol: 80, muted: true, solo: false };
  const mark = { type: "text", text: "", x: 1, y: 1, size: 14, color: "#333333", auto: false } as const;
  const anchored = (id: number, tuneIndex: number, start: number) => ({
    ...mark,
    id,
    tuneIndex,
    anchor: { start, dx: 0, dy: 0 },
  });
  // The first mark stands at a note of voice 3, the second in the other tune, behind the removed
  // text, and the third at the rest that will go. Mixer states are keyed by index from 0: voice 1
  // has volume 10, and voice 3 is muted.
  loadDocument({
    abc: BOOK,
    annos: [
      anchored(1, 0, BOOK.indexOf("GABc")),
      anchored(2, 1, BOOK.lastIndexOf("DEF")),
      anchored(3, 0, BOOK.indexOf("z4")),
    ],
    voiceStates: { 0: { ...mute, vol: 10 }, 2: mute },
  });
  pianoRoll.prSelectedTrack = 1;

  expect(cleanCurrentEmptyVoices()).toBe(true);
  const rest = tune("V:2\nCDEF|\nV:3\nGABc|\n");
  expect(documentText()).toBe(`${rest}\n${tune(VOICES)}`);
  // The state of voice 3 moves from 2 to 1, and that of the removed voice is dropped instead of
  // passing to voice 2.
  expect(voiceStates()).toEqual({ 1: mute });
  // Track 1 was voice 2, which is now track 0.
  expect(pianoRoll.prSelectedTrack).toBe(0);
  // Reads the character at each anchor. The first two still find their notes; the third mark stays
  // in the list but finds none.
  expect(annotations.annos.map(({ anchor }) => anchor && documentText().slice(anchor.start, -1)[0])).toEqual([
    "G",
    "D",
    undefined,
  ]);
  // The whole book is kept as the original, not just the cleaned tune, under the title of the
  // tune.
  expect(Velmora.originalAsset).toMatchObject({ name: "Trio.abc", data: btoa(BOOK) });

  // A single undo must bring back text, mixer and the missing original together.
  undoProject();
  expect([documentText(), voiceStates(), Velmora.originalAsset]).toEqual([
    BOOK,
    { 0: { ...mute, vol: 10 }, 2: mute },
    undefined,
  ]);
  // After the undo there is a voice to remove again; the second call finds none and says so with
  // false.
  expect(cleanCurrentEmptyVoices()).toBe(true);
  expect(cleanCurrentEmptyVoices()).toBe(false);
});
