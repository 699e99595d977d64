// @vitest-environment happy-dom
import { beforeEach, expect, test } from "vitest";
import { connectTestServices } from "../../../test/services";
import { textPane } from "../../../test/text-pane";
import { documentState } from "../state/document";
import { pianoRoll } from "../state/piano-roll";
import { tracker } from "../state/tracker";
import { Velmora } from "../state/velmora";
import { prTrackVisibility, restoreMixer, setVoiceVol, showTrack, voiceStates } from "./mixer";
import { followTuneMusicians } from "./musicians";
import { getABCModel, replaceText } from "./open-music";
import { commitSourceTransaction } from "./source-gate";
import { prAddVoice } from "./voice-commands";

connectTestServices();

/**
 * Each voice ends with a line feed, so they can be joined in any order. Their order in the text
 * gives the track numbers.
 */
const [SOPRANO, ALTO, BASS] = ["V:S\nc4|\n", "V:A\nG4|\n", "V:B clef=bass\nC,4|\n"];

/**
 * The model is asked for after each text, so every step is read as music and not just the last
 * one. The mixer meets new players only when there is known music.
 */
function type(...voices: readonly (string | undefined)[]): void {
  replaceText(`X:1\nL:1/4\nK:C\n${voices.join("")}`, "edit");
  getABCModel();
}

/** Level and visibility of the voices that were touched, in the order of their tracks. */
const settings = () => {
  // An undefined level means that nobody has set one, which differs from a level set to 100.
  // Visibility is true unless the voice was hidden.
  const { tracks } = getABCModel();
  const visibility = prTrackVisibility();
  const states = voiceStates();
  return tracks.map(({ index }) => [states[index]?.vol, visibility[index]]);
};

beforeEach(() => {
  documentState.editor = textPane("");
  Velmora.tuneIndex = 0;
  // A fresh object has no record in `states`, so the levels start empty and the ensemble is
  // restored from nothing.
  restoreMixer({});
});

test("levels stay between silence and full", () => {
  const levels = ["150", -5, "40"].map((value) => {
    // No voices have been typed, so track 2 has no musician and the level is kept by number. "150"
    // is cut to 100 and −5 is raised to 0.
    setVoiceVol(2, value);
    return voiceStates()[2]?.vol;
  });
  expect(levels).toEqual([100, 0, 40]);
});

test("what is set for a voice stays with it, whatever is typed around it", () => {
  type(SOPRANO, ALTO, BASS);
  setVoiceVol(1, 45);
  showTrack(2, false);
  // Each pair is a level and a visibility. The alto is softer but shown, the bass hidden but
  // without a level.
  const [untouched, softer, hidden] = [
    [undefined, true],
    [45, true],
    [undefined, false],
  ];
  expect(settings()).toEqual([untouched, softer, hidden]);

  // A voice without notes is still there, and a new one in front of it doesn't take its place.
  type(SOPRANO, "V:A\n|\n", BASS);
  expect(settings()).toEqual([untouched, softer, hidden]);
  type(SOPRANO, "V:T\ne4|\n", "V:A\n|\n", BASS);
  // The new voice moves the alto from track 1 to 2 and the bass from 2 to 3; their settings move
  // along.
  expect(settings()).toEqual([untouched, untouched, softer, hidden]);
  type(SOPRANO, ALTO, BASS);
  // Before a new voice has notes, the empty line below its name ends the tune.
  type(SOPRANO, "V:T\n\n", ALTO, BASS);
  expect(settings()).toEqual([untouched]);
  // Before its line ends, it has the notes of the voice below.
  type(SOPRANO, "V:T\ne4|", ALTO, BASS);
  // Without a line feed, "V:A" is no longer at the start of a line, so the alto is missing for
  // now. Its level must wait and not pass to the new voice.
  expect(settings()).toEqual([untouched, untouched, hidden]);
  type(SOPRANO, "V:T\ne4|\n", ALTO, BASS);
  expect(settings()).toEqual([untouched, untouched, softer, hidden]);
  type("V:D\ne4|\n", SOPRANO, ALTO, BASS);
  expect(settings()).toEqual([untouched, untouched, softer, hidden]);
  // Cut, and pasted at another place.
  type(SOPRANO, BASS);
  expect(settings()).toEqual([untouched, hidden]);
  // A unit length of 0 stands for text that is broken for a moment. No touched voice is present
  // then, yet the alto's 45 must return with the next text, now on track 0.
  replaceText("X:1\nL:0/4\nK:C\nC|\n", "edit");
  expect(voiceStates()).toEqual({});
  type(ALTO, SOPRANO, BASS);
  expect(settings()).toEqual([softer, untouched, hidden]);
});

test("a voice keeps its settings under another name, and who takes the old name begins with none", () => {
  type(SOPRANO, ALTO, BASS);
  setVoiceVol(1, 45);
  showTrack(1, false);
  const [untouched, softer] = [
    [undefined, true],
    [45, false],
  ];
  type(SOPRANO, "V:Alto\nG4|\n", BASS);
  // Same place and same notes under a new name: the settings follow the voice, not its name.
  expect(settings()).toEqual([untouched, softer, untouched]);
  // While the name is gone, its notes belong to the voice before.
  type(SOPRANO, "V:\nG4|\n", BASS);
  type(SOPRANO, "V:Tenor\nG4|\n", BASS);
  expect(settings()).toEqual([untouched, softer, untouched]);
  type(SOPRANO, ALTO, "V:Tenor\nG4|\n", BASS);
  // The old name is back, but its settings have gone on to the tenor, so this alto begins with
  // none.
  expect(settings()).toEqual([untouched, untouched, softer, untouched]);
  // Another tune in the place of this one.
  replaceText("X:1\nT:Trio\nK:C\nV:1\nC|\nV:2\nC|\nV:3\nC|\n", "edit");
  // Three voices again, but another title and other names, so a match by track number alone would
  // be wrong here.
  expect(settings()).toEqual([untouched, untouched, untouched]);
});

test("the cursors go back to a voice that had no name for a moment, and to none that has gone", () => {
  const cursorsAfter = (...voices: string[]) => {
    type(...voices);
    // Called for its effect: it numbers the tracks of the new text, and the cursors are read after
    // that.
    voiceStates();
    return [pianoRoll.prSelectedTrack, tracker.tkCursorTrack];
  };
  cursorsAfter(SOPRANO, ALTO, BASS);
  [pianoRoll.prSelectedTrack, tracker.tkCursorTrack] = [1, 2];
  // The nameless notes fall to the soprano, so the piano roll's cursor goes to 0. The tracker's
  // stays with the bass, now track 1.
  expect(cursorsAfter(SOPRANO, "V:\nG4|\n", BASS)).toEqual([0, 1]);
  expect(cursorsAfter(SOPRANO, "V:Tenor\nG4|\n", BASS)).toEqual([1, 2]);
  expect(cursorsAfter(SOPRANO, BASS)).toEqual([0, 1]);
  // Choosing the bass by hand gives up the way back to the alto. When the alto returns, both
  // cursors stay with the bass on track 2.
  pianoRoll.prSelectedTrack = 1;
  expect(cursorsAfter(SOPRANO, ALTO, BASS)).toEqual([2, 2]);
});

test("each tune of a book has its own voices, but those with the same name are one", () => {
  const show = (tune: number) => {
    Velmora.tuneIndex = tune;
    return settings().map(([level]) => level);
  };
  const cursors = () => [pianoRoll.prSelectedTrack, tracker.tkCursorTrack];
  const tunes = [
    'V:1 name="Alto"\nC|\nV:2 name="Bass"\nC|\nV:T\nC|',
    "C|",
    'V:1 name="Bass"\nC|\nV:2\nC|\nV:T\nC|',
    "D|",
  ];
  // Each tune ends with a line feed and the join adds another, which makes the empty line between
  // tunes.
  replaceText(tunes.map((music, tune) => `X:${tune}\nK:C\n${music}\n`).join("\n"), "edit");
  show(0);
  for (const [track, level] of [10, 20, 30].entries()) setVoiceVol(track, level);
  [pianoRoll.prSelectedTrack, tracker.tkCursorTrack] = [1, 2];
  expect(show(1)).toEqual([undefined]);
  expect(cursors()).toEqual([0, 0]);
  // The bass has its 20 although it is voice 2 in the first tune and voice 1 here: the name
  // decides. T is matched by its id, and the unnamed voice 2 has no partner.
  expect(show(2)).toEqual([20, undefined, 30]);
  setVoiceVol(1, 40);
  pianoRoll.prSelectedTrack = 1;
  // The 40 was set for the unnamed voice 2 of the third tune and must not reach the bass, which
  // has the same id here.
  expect(show(0)).toEqual([10, 20, 30]);
  expect(cursors()).toEqual([1, 2]);
  expect(show(2)).toEqual([20, 40, 30]);
  // Each tune remembers its own cursors: the piano roll's was moved to 1 here, the tracker's was
  // left at 0.
  expect(cursors()).toEqual([1, 0]);
  // Two melodies alone.
  show(1);
  setVoiceVol(0, 50);
  expect(show(3)).toEqual([50]);
});

test("tunes with the same voices share their levels, also when the book was empty for a moment", () => {
  const show = (tune: number, abc: string) => {
    replaceText(abc, "edit");
    Velmora.tuneIndex = tune;
    return settings().map(([level]) => level);
  };
  const book = "X:1\nK:C\nC|\n\nX:2\nK:C\nD|\n";
  show(1, book);
  setVoiceVol(0, 50);
  show(0, "");
  // The list is evaluated from left to right, so the tune that was set comes back first, then the
  // one that shares its level.
  expect([show(1, book), show(0, book)]).toEqual([[50], [50]]);
});

test("a tune that is cut has its levels where it is pasted", () => {
  const [one, two, other] = ["X:1\nK:C\nV:S\nC|\n", "X:2\nK:C\nV:B\nC|\n", "X:3\nT:Air\nK:C\nV:S\nC|\n"];
  replaceText(`${one}\n${two}`, "edit");
  expect(settings()).toEqual([[undefined, true]]);
  setVoiceVol(0, 20);
  replaceText(two, "edit");
  // The function gives a tune's new number for its old one: the first is gone, the second is now
  // 0. False says that this was neither a mere insertion nor an emptied text.
  followTuneMusicians((tune) => [undefined, 0][tune], false);
  expect(settings()).toEqual([[undefined, true]]);
  const addTune = (tune: string) => {
    replaceText(`${two}\n${tune}`, "edit");
    Velmora.tuneIndex = 1;
    return settings();
  };
  // This tune also has a voice S, but its title differs from the cut one's, so it must not take
  // over the 20.
  expect(addTune(other)).toEqual([[undefined, true]]);
  // The first tune stays where it is, and the one just added counts as gone before the cut tune is
  // pasted in its place.
  followTuneMusicians((tune) => [0][tune], false);
  expect(addTune(one)).toEqual([[20, true]]);
});

test("a melody keeps its level when it gets a name beside a new voice", () => {
  type("c4|\n");
  setVoiceVol(0, 30);
  expect(prAddVoice()).toBe(true);
  // Adding a voice gives the unnamed melody an id of its own, "original", and its 30 must survive
  // that.
  expect(getABCModel().tracks.map(({ voiceId }) => voiceId)).toEqual(["original", "1"]);
  expect(settings().map(([level]) => level)).toEqual([30, undefined]);
  // A further edit that only adds a comment must not undo the match between the melody and its new
  // name.
  commitSourceTransaction(`${documentState.editor?.getValue()}% The end\n`, "Edit");
  expect(settings().map(([level]) => level)).toEqual([30, undefined]);
});
