/*
 * Tests the planner from text to text: each case parses a short ABC tune, changes the notes of an
 * editable copy, and compares the ABC that the planner writes back. The edits are small functions
 * that work on the copy in place, and they can be chained. One helper takes them through parsing,
 * copying, planning and a second parse, so a case needs only the music, the edit and the expected
 * text or error. Other tables feed the result of one edit into the next, as somebody does who
 * enters note after note. Expected texts are exact, blanks included.
 */
import { expect, test } from "vitest";
import { cloneModelForEdit } from "../editable-copy";
import { buildABCModel } from "../from-abc/build-abc-model";
import type { EditableModel, ModelNote } from "../model-types";
import { planGraphicalEdit } from "./plan";

/** At 120 quarters a minute a quarter takes half a second. */
const HEADER = "X:1\nM:4/4\nL:1/8\nQ:1/4=120\nK:C\n";
/**
 * Edits below count in quarters, but a note's `time` and `duration` are in seconds. It holds only
 * for the tempo in `HEADER`: 1.5 quarters become 0.75 seconds. With `L:1/8` a written `2` is one
 * quarter, so `C2` fits `seconds(1)`.
 */
const seconds = (quarters: number) => quarters / 2;

/**
 * Changes the copy in place and returns nothing, so edits can run one after another on the same
 * data.
 */
type Edit = (data: EditableModel) => void;

/**
 * The index counts notes as they sound, not as they are written. They are ordered by time across
 * the voices, each note of a chord counts, a tied note counts once, and a grace note comes first:
 * in `{g}A2B2|` index 1 is the A. A repeat counts again: in `|:C2D2:|` index 2 is the second
 * playing of C.
 */
const change =
  (index: number, next: (note: ModelNote) => Partial<ModelNote>): Edit =>
  ({ notes }) => {
    const note = notes[index];
    // An index beyond the last note changes nothing and throws nothing. Such a mistake in a row
    // shows only because the resulting text differs from the expected one, or because an expected
    // error doesn't come.
    if (note) Object.assign(note, next(note));
  };
const pitch = (index: number, midi: number) => change(index, () => ({ midi }));
/**
 * Takes the MIDI scale of 0 to 127 and stores a share of 1. It means what is heard, after accents:
 * 60 on an accented note is written as `vol 40`. Where the place in the bar gives the wanted
 * volume by itself, no instruction is left, as with 85 on the second eighth.
 */
const volume = (index: number, value: number) => change(index, () => ({ velocity: value / 127 }));
/**
 * Relative to where the note is, and the duration stays, so its end moves along. In `A2B2 c2d2|` a
 * move of B by 0.5 makes it sound from 1.5 to 2.5 quarters; it then overlaps c, which has to be
 * split and tied: `B- [Bc-]c`.
 */
const move = (index: number, quarters: number) =>
  change(index, ({ time }) => ({ time: time + seconds(quarters) }));
/**
 * Sets the whole length and doesn't add to the old one. A note of `(3CDE` lasts a third of a
 * quarter, so 1/6 halves it.
 */
const stretch = (index: number, quarters: number) => change(index, () => ({ duration: seconds(quarters) }));
const toVoice = (index: number, track: number) => change(index, () => ({ track }));
/**
 * Later notes move up by one, which matters inside `both`: `remove(0)` twice takes away the first
 * two notes, not the same one.
 */
const remove =
  (index: number): Edit =>
  ({ notes }) =>
    void notes.splice(index, 1);
/**
 * Puts the note at the end of the list, whatever its time, so the indexes of the others stay
 * valid. `beat` and `endBeat` are 0 for every new note; its place has to come from `time` and
 * `duration`. The volume of 95 is what a note on the second quarter has anyway, so `add(1, …)`
 * needs no instruction there, while one on the first beat gets `[I:MIDI vol 95]`.
 */
const add =
  (beat: number, quarters: number, midi: number, track = 0): Edit =>
  ({ notes }) =>
    void notes.push({
      ...{ time: seconds(beat), duration: seconds(quarters), midi, velocity: 95 / 127, track },
      ...{ beat: 0, endBeat: 0, program: 0 },
    });
/**
 * Reaches only the first voice.
 */
const program =
  (value: number): Edit =>
  ({ tracks: [track] }) => {
    if (track) track.program = value;
  };
/**
 * Takes any number of edits and runs them in the given order. Each one sees the list as the former
 * left it, so an index behind a `remove` has to be counted anew.
 */
const both =
  (...edits: Edit[]): Edit =>
  (data) => {
    for (const edit of edits) edit(data);
  };

/**
 * The edit touches only the copy's data, while the model it came from is handed over with the text
 * as the current state. Errors of the planner pass through, which the table of refusals relies on.
 */
function planned(abc: string, edit: Edit, tuneIndex = 0): string {
  const model = buildABCModel(abc, tuneIndex);
  const data = cloneModelForEdit(model);
  edit(data);
  const { candidate, check, before, after } = planGraphicalEdit(data, { abc, tuneIndex, model });
  // The right text isn't enough: parsed afresh, it must also pass the plan's own comparison with
  // `before`. A row whose expected text was copied from a wrong result can still fail here.
  expect(check(before, buildABCModel(candidate, tuneIndex))).toBe(true);
  // The plan's model has to belong to the very text that it returns.
  expect(after.abc).toBe(candidate);
  return candidate;
}

// Each row holds a name, the music behind `HEADER`, the edit and the music expected. Many expect
// `vol 105`: that is the volume of a note on the first beat, and a note that moves away from there
// must keep it, though its new place would give another.
test.each<[string, string, Edit, string]>([
  ["a pitch", "CDEF|", pitch(2, 65), "CDFF|"],
  ["a pitch to one with a sign, which no later note takes", "FAFF|", pitch(0, 66), "^FA=FF|"],
  ["a pitch whose sign holds already", "^FAGA|", pitch(2, 66), "^FAFA|"],
  ["two notes that were written as one", "[CC]2|", both(pitch(0, 62), pitch(1, 62)), "[DD]2|"],
  ["a pitch to that of a note held a moment too long", "C15/8-[CE-]/8E2|", pitch(1, 60), "C15/8-[CC-]/8C2|"],
  ["a pitch that later notes took their sharp from", "^FAFF|", pitch(0, 67), "GA^FF|"],
  ["a pitch that a sign behind it answered", "[K:G]=F2^F2^F2G2|", pitch(0, 66), "[K:G]F2F2^F2G2|"],
  ["a pitch in front of one with the same sign in another octave", "F2G2^f2A2|", pitch(0, 66), "^F2G2^f2A2|"],
  ["away a note that a sign behind it answered", "^F2=F2=F2z2|", remove(0), "z2 F2=F2z2|"],
  [
    "the time of a note that another one took its sharp from",
    "^F2F2z4|",
    move(0, 2),
    "z2 ^F2[I:MIDI vol 105]F2 z2 |",
  ],
  ["the octave of a note that is tied only the second time", "^f8-:|[Ff]8|", pitch(0, 66), "_G8-:|[FG]8|"],
  ["a pitch in front of one that keeps its flat", "[K:F]B2A2B2|", pitch(0, 71), "[K:F]=B2A2_B2|"],
  ["a pitch to a note of the key", "[K:F]A2A2c2|", pitch(1, 70), "[K:F]A2B2c2|"],
  [
    "the same place of two voices",
    "V:1\n^FG|\nV:2\nFG|\n",
    both(pitch(2, 69), pitch(3, 69)),
    "V:1\n^FA|\nV:2\nFA|\n",
  ],
  ["the pitch of a tied note", "C8-|C4-C4C|", pitch(0, 61), "^C8-|C4-C4C|"],
  ["the pitch under a voice's octave", "[V:1 octave=-1]c2z2|", pitch(0, 62), "[V:1 octave=-1]d2z2|"],
  ["a note under a key's octave", "[K:C octave=1]C2z2|", add(1, 1, 73), "[K:C octave=1]C2^C2 |"],
  ["the pitch of a note in a chord", '"C"[CE]2 D2|', pitch(1, 65), '"C"[CF]2 D2|'],
  ["the pitch of a note that is played twice", "|:C4D4:|", pitch(2, 61), "|:^C4D4:|"],
  ["the pitch behind a grace note", "{g}A2B2|", pitch(1, 80), "{g}^g2B2|"],
  ["the octave of a flat", "_B4|", pitch(0, 82), "_b4|"],
  ["a volume", "CDEF|", volume(1, 60), "C[I:MIDI vol 60]DEF|"],
  ["a volume once more", "C[I:MIDI vol 60]DEF|", volume(1, 70), "C[I:MIDI vol 70]DEF|"],
  ["a volume that the place has", "C[I:MIDI vol 60]DEF|", volume(1, 85), "CDEF|"],
  ["a volume under an accent", "!accent!CDEF|", volume(0, 60), "[I:MIDI vol 40]!accent!CDEF|"],
  ["a move into the next note", "A2B2 c2d2|", move(1, 0.5), "A2z [I:MIDI vol 95]B- [Bc-]c d2|"],
  ["a note until it meets its neighbour on the same letter", "^F2=F2|", stretch(0, 1.5), "_G2- [F-G]F |"],
  ["a move into a rest", "A2B2 z2 d2|", move(1, 1), "A2z2 B2 d2|"],
  ["a move of what was moved before", "A2z2 [I:MIDI vol 95]B2 d2|", move(1, -1), "A2B2 z2 d2|"],
  ["a note that goes on over the bar line", "A4 B4|z4 c4|", stretch(1, 3), "A4 B4- |B2 z2 c4|"],
  ["a shorter note of a triplet", "(3CDE F2|", stretch(1, 1 / 6), "(3:2:4CD1/2z1/2E F2|"],
  ["a shorter note in a hairpin", "!<(!CDEFGA!<)!B2|c8|", stretch(1, 0.25), "!<(!CD1/2 z1/2 EFGA!<)!B2|c8|"],
  [
    "a shorter note that a hairpin leads away from",
    "!<(!C2!<)!DE|",
    stretch(0, 0.75),
    "!<(!C3/2 z1/2 !<)!DE|",
  ],
  ["one note less in a triplet", "(3CDE F2|", remove(1), "(3CzE F2|"],
  ["one note less in a quintuplet", "(5CDEFG A2|", remove(2), "(5:4:5C1/2D1/2z1/2F1/2G1/2 A2|"],
  [
    "notes that were pasted as they had been played",
    "z8|",
    both(add(0, 0.95, 60), add(1, 0.95, 62)),
    "[I:MIDI vol 95]C19/10 z1/10 D19/10 z1/10 z4 |",
  ],
  [
    "notes of which a machine had let go a tick early",
    "z8|",
    both(add(0, 23 / 48, 60), add(0.5, 23 / 48, 62)),
    "[I:MIDI vol 95]C23/24 z1/24 [I:MIDI vol 95]D23/24 z1/24 z2 z4 |",
  ],
  ["one note less in thirds of a beat", "C2/3D2/3E2/3 F2|", remove(1), "(3CzE F2|"],
  ["a triplet with marks", '(3(C"Am"D).E F2|', remove(0), '(3(z"Am"D).E F2|'],
  [
    "a triplet that moves by a beat",
    "(3CDE z2 F4|",
    both(volume(0, 95), move(0, 1), move(1, 1), move(2, 1)),
    "z2 (3CDE F4|",
  ],
  [
    "a played note less",
    "V:1 rhythm=played\nC15/8x/8D7/4x/4 E4|",
    remove(1),
    "V:1 rhythm=played\nC15/8x/8z2 E4|",
  ],
  [
    "a played note with its breath",
    "V:1 rhythm=played\nC4 D15/8x/8 z2|",
    move(1, 1),
    "V:1 rhythm=played\nC4 z2 D15/8x1/8 |",
  ],
  [
    "one note less of a played chord that is held into a triplet",
    "V:1 rhythm=exact\n[CE]4- (3:2:2[CE]255/128F129/128 z2|",
    remove(1),
    "V:1 rhythm=exact\nC4- (3:2:2C255/128F129/128 z2|",
  ],
  [
    "one note less of a chord that was played without a beat",
    "V:1 rhythm=free\nz87/89 [CE]458/89 z167/89|",
    remove(1),
    "V:1 rhythm=free\nz87/89 C458/89 z167/89|",
  ],
  ["one note less in a triplet over two beats", "(3C2D2E2 F4|", remove(1), "(3C2z2E2 F4|"],
  ["one note less without a meter", "M:none\nCD3E|", remove(1), "M:none\nCz3 E|"],
  ["one note less in a broken rhythm", "A>B c2|", remove(0), "z3/2 B1/2 c2|"],
  ["a note in a rest of many bars", "Z2|C8|", add(5, 1, 60), "z8 | z2 C2 z4 |C8|"],
  ["lengths that no single note or rest has", "z8|", add(0, 2.5, 60), "[I:MIDI vol 95]C4- C z3 |"],
  ["one playing less of each repeated note", "|:C2D2:|", both(remove(0), remove(0)), "|:z4 :|"],
  ["marks stay in their place", '"Am"(A2 !trill!B2) c2|', remove(1), '"Am"(A2 !trill!z2) c2|'],
  ["a note over one that lasts for hours", "C99999|", add(1, 1, 64), "C2- [C-E]2 C99995 |"],
  ["a note behind the end", "C4D4|]", add(4, 5, 67), "C4D4 | [I:MIDI vol 95]G8- | G2 |]"],
  ["the last note, which reaches the next bar", 'C8|(D"Am"E)', stretch(2, 5), 'C8|(D"Am"E7- | E3)'],
  ["another note behind the end of a slur", "C8|(DE)", both(remove(2), add(5, 1, 67)), "C8|(Dz) G2"],
  ["one note less in beats of three", "M:6/8\nA4B2|", remove(0), "M:6/8\nz3 z B2|"],
  ["a note in another voice", "V:1\nC4 D4|\nV:2\nz8|\n", toVoice(1, 1), "V:1\nC4 z4 |\nV:2\nz4 D4 |\n"],
  ["words go with their notes", "C2z2E2F2|\nw: a~b c- d % x", add(1, 1, 62), "C2D2 E2F2|\nw: a~b * c- d % x"],
  ["held words", "C2z2E2F2|\nw: a_ d", add(1, 1, 62), "C2D2 E2F2|\nw: a_ * d"],
  ["the word of a note that goes", "C2D2E2|\nw: a b c", remove(1), "C2z2 E2|\nw: a c"],
  [
    "a note that takes up a waiting word",
    "z4|z4|\nw: Twin- kle",
    add(0, 1, 60),
    "[I:MIDI vol 95]C2 z2 |z4|\nw: Twin- kle",
  ],
  ["a note among words that wait", "C2z2E2|\nw: a b c- d", add(1, 1, 62), "C2D2 E2|\nw: a * b c- d"],
  [
    "all notes, and words that wait for the next ones",
    "C2D2|\nw: a b",
    both(remove(0), remove(0), add(0, 2, 60)),
    "[I:MIDI vol 95]C4 |\nw: a b",
  ],
  [
    "a word that goes along to the next line",
    "C2D2|\nw: a b\nz4|\nw: c",
    move(1, 1),
    "C2z2 |\nw: a\n[I:MIDI vol 95]D2 z2 |\nw: b c",
  ],
  [
    "a note that leaves its chord, and the word that stays",
    "[EG]4F4|\nw: Lord, my",
    both(move(0, 1), stretch(0, 1)),
    "G2- [I:MIDI vol 105][EG]2 F4|\nw: Lord, * my",
  ],
  [
    "a note that leaves its chord, and a word under the tie",
    "[EG-]4 G4|z8|\nw: a b",
    move(1, 1),
    "E2- [I:MIDI vol 105][EG-]2 G4- |G2 z6 |\nw: a * b *",
  ],
  [
    "a note that comes back to its chord",
    "G2-[I:MIDI vol 105][EG]2F4|\nw: Lord, * my",
    both(move(1, -1), stretch(1, 2)),
    "[EG]4 F4|\nw: Lord, my",
  ],
  ["the symbol of a note that goes", "C2D2E2|\nw: a b c\ns: x y z", remove(1), "C2z2 E2|\nw: a c\ns: x z"],
  ["the second note of a held word", "C2D2E2|\nw: a_ b", remove(1), "C2z2 E2|\nw: a b"],
  ["a note with its dot", ".C2z4F2|", move(0, 1), "z2 [I:MIDI vol 105].C2 z2 F2|"],
  [
    "a note where another one leaves with its dot",
    '"C".C2z6|',
    both(move(0, 1), add(0, 1, 64)),
    '[I:MIDI vol 95]"C"E2 [I:MIDI vol 105].C2 z4 |',
  ],
  ["a note with a sign for its dot", "U:K=!staccato!\nKC2z2F4|", stretch(0, 2), "U:K=!staccato!\nKC4 F4|"],
  [
    "the raised fourth and the lowered second of a minor key",
    "[K:Dm]A2z4A2|",
    both(add(1, 1, 68), add(2, 1, 63)),
    "[K:Dm]A2^G2 _E2 A2|",
  ],
  ["a third under a beam", "CDEF|", add(1, 0.5, 67), "CD[EG]F|"],
  ["a longer note in a beam over two beats", "CDEF|", stretch(1, 1), "CD-[DE]F|"],
  ["a note across the middle of the bar", "C2D2E2F2|", move(1, 0.5), "C2z [I:MIDI vol 95]D- [DE-]E F2|"],
  ["a longer note in front of a symbol", 'C"Am"DEF|', stretch(0, 1), 'C-"Am"[CD]EF|'],
  ["a longer note over the last one, which stands apart", "C8|C D|", stretch(1, 2), "C8|C- [C-D] C2 |"],
  ["a chord under a dot", "C2.D2|", add(1, 1, 65), "C2.[DF]2 |"],
  [
    "a drum",
    "V:1 clef=perc\nC,2 D,2|\n",
    both(pitch(0, 50), volume(1, 20)),
    "V:1 clef=perc\nD,2 [I:MIDI vol 20]D,2|\n",
  ],
  [
    "the time of a drum that the tune names",
    "V:1 clef=perc\n%%percmap ^F 42 x\n^F2 F2 z4|\n",
    move(0, 2),
    "V:1 clef=perc\n%%percmap ^F 42 x\nz2 F2 [I:MIDI vol 105]^F2 z2 |\n",
  ],
  [
    "a drum in front of one that has a sign for its name",
    "V:1 clef=perc\n%%percmap G 40 x\nG4=G4|\n",
    pitch(0, 50),
    "V:1 clef=perc\n%%percmap G 40 x\nD,4=G4|\n",
  ],
  ["the time of a note beside a macro", "m:~n=n/o/\nF2~FzB2z2|", move(3, 1), "m:~n=n/o/\nF2~Fzz2 B2 |"],
  ["the sign in front of one in a macro", "m:H= =F\n^F2HG4|", pitch(0, 67), "m:H= =F\nG2HG4|"],
  ["the first note of an overlay", "C8|C8&e4G4|", remove(2), "C8|C8&z4 G4|"],
  ["a note in the silence that fills up an overlay", "C8&E4|", stretch(1, 3), "C8&E6 z2 |"],
  ["an instrument", "[I:MIDI program 7]C2D2|", program(41), "[I:MIDI program 41]C2D2|"],
  [
    "a drum a semitone lower",
    "V:1 clef=perc\nG8|\n",
    both(pitch(0, 66), (data) => {
      // Even with five flats set on the copy, a drum at 66 is expected as `^F` and not as `_G`.
      data.flats = 5;
    }),
    "V:1 clef=perc\n^F8|\n",
  ],
  ["a drum kit", "V:1 clef=perc\nC8|\n", program(41), "V:1 clef=perc\n[I:MIDI program 10 41]C8|\n"],
  ["a drum kit again", "[I:MIDI program 10 7]C8|", program(41), "[I:MIDI program 10 41]C8|"],
  ["the instrument of a voice with an overlay", "C8&E8|", program(41), "[I:MIDI program 41]C8&E8|"],
  [
    "an instrument and the first note's volume",
    "C2D2|",
    both(program(41), volume(0, 20)),
    "[I:MIDI program 41][I:MIDI vol 20]C2D2|",
  ],
  ["nothing", "C2D2|", () => {}, "C2D2|"],
])("edits %s", (_, music, edit, result) => {
  // With `HEADER` on both sides, an edit that changed anything in the header would fail too.
  expect(planned(HEADER + music, edit)).toBe(HEADER + result);
});

// Indexes follow the order of playing. With `P:BA` part B sounds first, so index 1 is the G of B,
// although `^F4` of A stands in front of it in the text. With `AA` an edit of the first playing
// alone changes the one written passage.
test.each<[string, string, string, Edit, string]>([
  ["another pitch", "AA", "[P:A]F2^F2A2|", pitch(2, 71), "[P:A]F2^F2B2|"],
  ["a note less", "AA", "[P:A]F>^F A2|", remove(0), "[P:A]z3/2 ^F1/2 A2|"],
  ["a sign of a part that plays later", "BA", "[P:A]^F4[P:B]F2G2|", pitch(1, 69), "[P:A]^F4[P:B]F2A2|"],
])("parts in an order of their own are written once, as they stand: %s", (_, order, music, edit, result) => {
  // The `P:` field has to stand in front of `K:`, which ends the header of a tune.
  const header = HEADER.replace("K:", `P:${order}\nK:`);
  expect(planned(header + music, edit)).toBe(header + result);
});

/** C, D, E and so on, one after another; the first one at `beat`. */
function writtenOn(abc: string, beat: number, quarters: number, count: number, track = 0): string {
  // Every note is planned on the text that the one before it produced, so bar lines written in one
  // step must be understood in the next. From beat 4 with a length of 1 and a count of 5, the
  // starts are 4, 5, 6, 7 and 8. There are eight pitches, so a larger count adds none.
  return [60, 62, 64, 65, 67, 69, 71, 72]
    .slice(0, count)
    .reduce((text, midi, index) => planned(text, add(beat + index * quarters, quarters, midi, track)), abc);
}

// The numbers are the first beat, the length and the count of notes, then the voice. Behind the
// pickup `G2|` the bars begin at 1 and 5: C sounds from 1 to 3, D from 3 to 5, and E opens the
// next bar. A short `C4|` beside another voice's `C8|` is no pickup, because that voice goes on at
// beat 2, so the bar is filled first.
test.each<[string, string, [beat: number, quarters: number, count: number, track?: number], string]>([
  ["a full bar", "C8|", [4, 1, 5], "C8 | C2 D2 E2 F2 | G2 |"],
  ["a bar that is begun", "C8|C4|]", [6, 1, 3], "C8|C4 C2 D2 | E2 |]"],
  ["a pickup", "G2|", [1, 2, 3], "G2 | C4 D4 | E4 |"],
  ["music without bar lines", "C4 D2", [3, 1, 2], "C4 D2 C2 | D2"],
  ["music without a meter", "M:none\nC8|C8", [8, 1, 3], "M:none\nC8|C8 C2 D2 E2"],
  ["a bar, in thirds of a beat", "C8|", [4, 1 / 3, 4], "C8 | (3CDE (3:2:2Fz2 |"],
  ["an overlay", "C8&E8|", [4, 1, 2], "C8&E8 | C2 D2 |"],
  ["another meter", "C8|[M:2/4]C4|", [6, 1, 3], "C8|[M:2/4]C4 | C2 D2 | E2 |"],
  [
    "a voice that ends before the others",
    "V:1\nC8|C8|C4\nV:2\nC8|\n",
    [4, 2, 5, 1],
    "V:1\nC8|C8|C4\nV:2\nC8 | C4 D4 | E4 F4 | G4 |\n",
  ],
  [
    "a bar that the first voice fills",
    "V:1\nC8|\nV:2\nC4|\n",
    [2, 1, 3, 1],
    "V:1\nC8|\nV:2\nC4 C2 D2 | E2 |\n",
  ],
  [
    "a bar that the second voice fills",
    "V:1\nC4|\nV:2\nC8|\n",
    [2, 1, 3],
    "V:1\nC4 C2 D2 | E2 |\nV:2\nC8|\n",
  ],
])("notes written on behind %s stand in full bars", (_, music, notes, result) => {
  const abc = writtenOn(HEADER + music, ...notes);
  // Volumes are left out, since these rows are about bars only. `replaceAll` throws for a pattern
  // without the `g` flag.
  expect(abc.replaceAll(/\[I:MIDI vol \d+\]/g, "")).toBe(HEADER + result);
});

// Each inner list is one edit, and its numbers count eighths from the start. The first three rows
// enter the same notes in different orders and expect the same text, with beams that join two
// eighths and not four.
test.each<[string, string, number[][], string]>([
  ["one after another", "z8|", [[0], [1], [2], [3]], "CC CC z4 |"],
  ["backwards", "z8|", [[3], [2], [1], [0]], "CC CC z4 |"],
  ["at once", "z8|", [[0, 1, 2, 3]], "CC CC z4 |"],
  ["beside written notes", "E z z F E F z2|", [[1], [2]], "EC CF E F z2|"],
  ["that touch written notes", "zE FzzE z2|", [[0], [3], [4]], "CE FC CE z2|"],
])("eighths take the place of rests %s, and beams join them", (_, music, steps, result) => {
  // An eighth is half a quarter: number 3 begins at 1.5 quarters. Notes of one step go into a
  // single plan, while the steps build on each other's text.
  const abc = steps.reduce(
    (text, eighths) => planned(text, both(...eighths.map((eighth) => add(eighth / 2, 0.5, 60)))),
    HEADER + music,
  );
  expect(abc.replaceAll(/\[I:MIDI vol \d+\]/g, "")).toBe(HEADER + result);
});

const UNCHANGED =
  "The requested edit could not preserve the other notes, instruments or timing. Source unchanged.";
const WORDS = "The words under these notes can't go along.";
const REPEATED = "Timing changes inside repeated passages require editing the written ABC passage.";
/**
 * Also tells the refusal test which header to use, so a row with this message gets its parts in
 * the order BA.
 */
const PART_ORDER = "Timing changes with P: part ordering require editing the written ABC passage.";

// A row gives a message or a part of it. Some edits clear the way for the refusal that is meant:
// the note that moves onto another one also gets volume 105, since two volumes in a chord would be
// refused for that reason. The accent takes 60 in the table above, but not 61.
test.each<[string, string, Edit, string]>([
  ["a move inside a repeat", "|:C2D2:|", move(0, 0.5), REPEATED],
  ["a deletion that reaches one playing of a repeat", "C4-|:C4D4:|", remove(0), REPEATED],
  ["another note in one playing of a repeat", "|:C2D2:|", both(remove(0), add(0, 1, 64)), REPEATED],
  [
    "two pitches for one written note",
    "|:C2D2:|",
    both(pitch(0, 61), pitch(2, 62)),
    "Conflicting edits to a repeated",
  ],
  ["a grace note", "{g}A2|", pitch(0, 80), "Edit grace-note groups explicitly"],
  ["a volume that a grace note shares", "{g}A2|", volume(1, 80), "would change an attached grace-note group"],
  ["a move of a graced note", "{g}A2z2|", move(1, 1), "Timing changes through grace groups"],
  [
    "a volume that an accent can't give",
    "!accent!C2|",
    volume(0, 61),
    "cannot retain the existing accent exactly",
  ],
  ["a volume for half a chord", "[CE]2|", volume(0, 60), UNCHANGED],
  ["the same pitch twice", "C4|", add(0, 1, 60), "Overlapping notes of the same pitch"],
  ["the pitch of another note in the chord", "[CE]2|", pitch(1, 60), "Overlapping notes of the same pitch"],
  ["a chord of two volumes", "C4|", add(0, 1, 64), "Simultaneous notes with different velocities"],
  ["a note behind a repeat", "|:C8:|", add(8, 1, 64), "Extend a repeated ending explicitly"],
  ["a note behind the bar of an overlay", "C8&E8|", add(4, 1, 64, 1), UNCHANGED],
  ["a note in a bar without its overlay", "C8|C8&E8|", move(2, -1), "no editable note or rest mapping"],
  ["words that go on in the next line", "C2z2E2|\nw: a \\\nw: b", add(1, 1, 62), WORDS],
  [
    "a note on another one, each with its word",
    "C2D2E2|\nw: a b c",
    both(move(1, -1), volume(1, 105)),
    WORDS,
  ],
  ["a pitch beyond the keyboard", "C2|", pitch(0, 128), "Pitch: expected 0–127"],
  ["a start before the music", "C2|", move(0, -1), "Invalid note position or destination voice."],
  ["a voice that doesn't exist", "C2|", add(0, 1, 60, 3), "Select an existing destination voice."],
  [
    "a new voice",
    "C2|",
    ({ tracks: [track], tracks }) => track && tracks.push(track),
    "Use Add/Delete voice",
  ],
  ["a move among ordered parts", "[P:A]C4|[P:B]D4|", move(0, 1), PART_ORDER],
  ["the end of a tie that kept parts from their order", "[P:A]C4-|[P:B]C4|", stretch(0, 2), PART_ORDER],
])("refuses %s", (_, music, edit, message) => {
  const header = message === PART_ORDER ? HEADER.replace("K:", "P:BA\nK:") : HEADER;
  // Wrapped in a function, so that `expect` can catch the error. A string matches any part of the
  // message; a failed expectation inside `planned` has other words and wouldn't pass as a refusal.
  expect(() => planned(header + music, edit)).toThrow(message);
});

// Neighbours in the book must not leak in: the first tune has another unit length, key and
// transposition, and the text behind holds signs that look like music.
test("the second tune of a book ends where its own text does", () => {
  const first = "X:1\nL:1/16\nK:G\nV:7\n%%MIDI transpose 3\nFFFF|\n\n";
  // The blank line ends the tune. The new bar must go in front of it, and the rest must come back
  // untouched.
  const behind = "\n\nText behind it |: [1\n\nX:3\nK:C\nC|";
  const second = HEADER.replace("X:1", "X:2");
  // Tunes count from 0, so 1 is the second one, and note 0 is its own first note. `C4F4` fills
  // beats 0 to 4, so the added note at 4 opens a new bar.
  expect(planned(`${first}${second}C4F4|${behind}`, both(pitch(0, 62), add(4, 1, 60)), 1)).toBe(
    `${first}${second}D4 F4 | [I:MIDI vol 95]C2 |${behind}`,
  );
});

test("a copy of another text is refused", () => {
  const abc = `${HEADER}C2|`;
  const model = buildABCModel(abc);
  // The text has a bar more than the one the model was built from. The plan is refused although no
  // note was edited.
  const current = { abc: `${abc}D2|`, tuneIndex: 0, model };
  expect(() => planGraphicalEdit(cloneModelForEdit(model), current)).toThrow("The source changed;");
});
