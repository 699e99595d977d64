// @vitest-environment happy-dom
import { expect, test } from "vitest";
import { buildABCModel } from "../../model/from-abc/build-abc-model";
import { serializeModelToABC } from "../../model/writer/serialize";
import { parseMusicXML } from "./document";
import { musicXMLToModel } from "./model";
import { attributes, backup, type Measures, note, notes, partwise } from "./score-fixtures";

/** The text from the first voice on, and what it leaves out. Text and file must sound alike. */
function convert(...parts: Measures[]) {
  // Each argument is one part, given as a list of its bars. The text is then read back, so a case
  // tests the import and the writer together, and a wrong line may come from either.
  const model = musicXMLToModel(parseMusicXML(partwise(...parts)), "Song");
  // The key of the first track is that of the whole tune. A part in another key has to say so
  // itself, as the `K:D` of the clarinet below does.
  const abc = serializeModelToABC(model, { key: model.tracks[0]?.key ?? "C" });
  const played = buildABCModel(abc);
  const soundOf = (list: readonly { beat: number; endBeat: number; midi: number }[]) =>
    list.map(({ beat, endBeat, midi }) => `${midi}@${beat.toFixed(4)}-${endBeat.toFixed(4)}`).sort();
  // One measure with a sign at its right side is enough to skip the comparison of sounds for the
  // whole score.
  const hasRepeats = model.notationMeasures.some(({ right }) => right);
  const hasGraces = model.notes.some(({ gracePitches }) => gracePitches.length > 0);
  // With repeats or grace notes only the written lines are compared, so the expected text of such
  // a case carries the whole test.
  if (!hasRepeats && !hasGraces) expect(soundOf(played.notes)).toEqual(soundOf(model.notes));
  // The field has to be absent: an empty list of warnings would fail too.
  expect(played.ast?.warnings).toBeUndefined();
  // Adding 1 skips the line break that the search matched. The last character is dropped because
  // it would otherwise leave an empty line behind the final `|]`. The unit of length isn't among
  // these lines, and it differs between cases: a half note reads `G2` where the unit is a quarter
  // and `G4` where it is an eighth.
  const text = abc.slice(abc.indexOf("\nV:1") + 1, -1).split("\n");
  // This line stands ahead of the first voice and so isn't part of `text`. The `m` flag lets `^`
  // match at any line, and the dot stops at the line's end. It is undefined if the tune has no
  // such line.
  const layout = /^%%score.*/m.exec(abc)?.[0];
  return { text, layout, played, told: model.diagnostics.map(({ message }) => message) };
}

/**
 * Units to a quarter note, by which the numbers behind `*` count. With 6 of them, `G4*9` lasts 9 /
 * 6 = 1.5 quarters, which is `G3` in eighths.
 */
const divisions = (count: number) => attributes(`<divisions>${count}</divisions>`);
/**
 * Negative numbers are flats: -2 picks index 5 of the major keys, `Bb`. There a plain `B` sounds
 * flat, and B natural needs `=B`.
 */
const key = (fifths: number) => attributes(`<key><fifths>${fifths}</fifths></key>`);
const signs = (...inside: string[]) => `<notations>${inside.join("")}</notations>`;
/**
 * The number tells apart slurs that are open at the same time. It defaults to 1, so slurs in two
 * voices can carry the same one, which the test of slurs below makes use of.
 */
const slur = (type: "start" | "stop", number = 1) => signs(`<slur type="${type}" number="${number}"/>`);
/**
 * A note in the middle of a chain takes both, "stop" first: it ends the tie from the note before
 * and starts the next one, as the C in `[C-E]4` does.
 */
const tie = (...types: ("start" | "stop")[]) => types.map((type) => `<tie type="${type}"/>`).join("");
/**
 * A name with a space behind it gets "continue", the last one "end"; no note gets "begin", not
 * even the first. The space is part of the match, so it vanishes and the notes follow one another
 * directly.
 */
const beamed = (names: string) =>
  names.replace(/(\S+)( |$)/g, (_, name, space) => note(name, `<beam>${space ? "continue" : "end"}</beam>`));
/**
 * Every note of a tuplet needs the ratio, but only its first and last note a type. The durations
 * are those that sound: at 6 divisions, `G4*3` in 3:2 lasts half a quarter and is written 3 / 2
 * times as long, a dotted eighth, or `G3` in sixteenths. A tuplet inside of another carries the
 * product of both ratios: 3:2 within 3:2 is 9:4.
 */
const inTuplet = (notes: number, times: number, ...types: ("start" | "stop")[]) =>
  `<time-modification><actual-notes>${notes}</actual-notes><normal-notes>${times}</normal-notes></time-modification>` +
  signs(...types.map((type) => `<tuplet type="${type}"/>`));
/**
 * The number is text, since an ending may count for several rounds: "1, 2" becomes `|1,2`. The
 * type stays open for "discontinue" beside "start" and "stop".
 */
const ending = (type: string, number: string) =>
  `<barline><ending number="${number}" type="${type}"/></barline>`;
/**
 * Goes behind the notes of its bar, as it has no attribute to tell the side on which it stands.
 */
const repeatEnd = '<barline><repeat direction="backward"/></barline>';
/**
 * The text goes in as it is, markup included: one case closes `<text>` inside of it to put two
 * words on a note. `number` is a whole attribute with a space in front, not a bare figure. Lyrics
 * without it count with verse 1 in the expected words.
 */
const sung = (text: string, syllabic = "single", number = "") =>
  `<lyric${number}><syllabic>${syllabic}</syllabic><text>${text}</text></lyric>`;
const verse = (number: number, text: string) => sung(text, "single", ` number="${number}"`);
/**
 * Changes the first closing tag only, so it takes a single lyric; other verses of the note are
 * added outside of the call.
 */
const extended = (lyric: string) => lyric.replace("</lyric>", "<extend/></lyric>");
/**
 * The voice numbers are those of the file. The text counts its own: voice 5 of the piano below
 * becomes `V:3`.
 */
const inVoice = (voice: number, staff = 1) => `<voice>${voice}</voice><staff>${staff}</staff>`;
const cue = "<cue/>";
/**
 * Needs a bare `<note>` tag. It changes the first one and returns a text without one as it was, so
 * notes have to be hidden one by one.
 */
const hide = (note: string) => note.replace("<note>", '<note print-object="no">');
/**
 * The slash isn't kept: the expected text has `{GA}`. A slur from a grace note to its main note
 * isn't written either.
 */
const grace = '<grace slash="yes"/>';

// Each case has a name, the bars of a single part and the lines expected below the first `V:`
// line. A bar that opens with `~` is a pickup. A `w:` line belongs to the line of music above it,
// with `*` for a note without a syllable. Of silent bars, `Z` is a rest that is seen and `X` one
// that isn't.
test.each<[string, Measures, string[]]>([
  [
    "accidentals where key and bar don't give them, and where the file shows them",
    [
      key(-2) + notes("Bb4 B4 B4 Eb5"),
      key(-2) + notes("B4 B5 F#4") + note("Bb4", "<accidental>flat</accidental>"),
    ],
    ["B =B B e | =B =b ^F _B |]"],
  ],
  [
    "dotted notes, beams and triplets",
    [
      divisions(6) + notes("G4*9 A4*3") + beamed("B4*3 A4*3 G4*3 A4*3"),
      beamed("G4*2 A4*2 B4*2") + notes("C5*4 B4*2 z*12"),
    ],
    ["G3 A BAGA | (3GAB (3:2:2c2 B z4 |]"],
  ],
  [
    "dotted notes and rests of tuplets",
    [
      divisions(6) +
        note("G4*3", inTuplet(3, 2, "start")) +
        note("A4*1", inTuplet(3, 2)) +
        note("B4*2", inTuplet(3, 2, "stop")) +
        note("z*3", inTuplet(3, 2, "start")) +
        note("A4*1", inTuplet(3, 2)) +
        note("B4*2", inTuplet(3, 2, "stop")) +
        notes("C5*12"),
    ],
    ["(3G3AB2 (3z3 AB2 c8 |]"],
  ],
  [
    "a tuplet inside of another one",
    [
      divisions(9) +
        note("G4*6", inTuplet(3, 2, "start")) +
        note("A4*2", inTuplet(9, 4, "start")) +
        note("B4*2", inTuplet(9, 4)) +
        note("A4*2", inTuplet(9, 4, "stop")) +
        note("G4*6", inTuplet(3, 2, "stop")) +
        notes("C5*18"),
    ],
    ["(3:2:1G4(9:4:3A2 B2 A2(3:2:1G4 c8 |]"],
  ],
  [
    "ties into the next bar, and of single notes in a chord",
    [
      note("C4*4", tie("start")),
      note("C4*2", tie("stop", "start")) +
        note("E4*2", "<chord/>") +
        note("C4*2", tie("stop")) +
        note("G4*2", "<chord/>"),
    ],
    ["C8- | [C-E]4 [CG]4 |]"],
  ],
  [
    "a chord over both staves of a piano",
    [
      attributes('<clef number="2"><sign>F</sign></clef>') +
        note("D4", inVoice(1)) +
        note("C3*3", inVoice(1, 2)) +
        note("E4*3", `<chord/>${inVoice(1)}`) +
        note("G4*3", `<chord/>${inVoice(1)}`),
    ],
    ["D [EG]3 |]", "V:2 clef=bass", "x C,3 |]"],
  ],
  [
    "words with syllables, signs and a held vowel",
    [
      note("G4", sung("Al", "begin")) +
        note("A4", slur("start") + sung("le", "middle")) +
        note("B4", slur("stop")) +
        note("C5", sung("lu-ia", "end")),
      note("C5*2", sung("100 %")) + notes("z C5"),
      notes("C5*4"),
      note("D5*4", sung("now")),
    ],
    ["G (A B) c | c2 z c | c4 | d4 |]", "w: Al-le--lu\\-ia 100~\\% * * now"],
  ],
  [
    "two words on one note, of which the second goes on",
    [
      note("G4", sung("a</text><elision>‿</elision><syllabic>begin</syllabic><text>ma")) +
        note("A4*3", sung("to", "end")),
    ],
    ["G A3 |]", "w: a~ma-to"],
  ],
  [
    "the words of one verse",
    [
      note("G4", sung("God") + verse(2, "He")) +
        note("A4", verse(2, "will")) +
        note("B4", verse(2, "reign") + verse(1, "save")) +
        note("C5", verse(1, "us") + verse(2, "now")),
    ],
    ["G A B c |]", "w: God * save us"],
  ],
  [
    "the lowest verse of each voice, and others where it is silent: before it, behind a rest, in a refrain",
    [
      note("G4", verse(2, "And")) +
        note("A4", verse(2, "he") + verse(1, "God")) +
        note("B4*2", verse(1, "is")) +
        backup(4) +
        note("E4*4", inVoice(2) + verse(2, "Hum")),
      note("C5", verse(1, "good")) + note("z") + note("A4*2", verse(2, "Oh")),
      note("G4*2", verse(1, "Lord")) + note("A4", verse(2, "Glo")) + note("B4", verse(2, "ry")),
      note("A4*4", verse(2, "be")),
    ],
    [
      "G A B2 | c z A2 | G2 A B | A4 |]",
      "w: And God is good Oh Lord Glo ry be",
      "V:2 clef=treble",
      "E4 | X | X | X |]",
      "w: Hum",
    ],
  ],
  [
    "syllables that a verse holds while another one sings: with or without an extender, and inside of a word",
    [
      note("G4", verse(1, "Oh") + verse(2, "La")) + notes("A4 B4 C5", verse(2, "la")),
      note("G4*4", extended(verse(1, "come")) + verse(2, "la")),
      notes("A4*4", verse(2, "la")),
      note("G4*4", sung("glo", "begin")),
      notes("A4*4", verse(2, "la")),
      note("G4*4", sung("ry", "end")),
      notes("A4*2 B4*2", verse(2, "la")),
      note("G4*2", verse(1, "now")) + note("A4*2", verse(2, "la")),
      note("B4*4", verse(2, "la")),
    ],
    [
      "G A B c | G4 | A4 | G4 |",
      "w: Oh * * * come * glo-",
      "A4 | G4 | A2 B2 | G2 A2 | B4 |]",
      "w: * ry * * now",
    ],
  ],
  [
    "a syllable that the second verse holds while the third one sings, where the first is silent",
    [
      note("G4", sung("Glo", "begin", ' number="2"') + verse(3, "Hear")) +
        notes("A4 B4", verse(3, "all")) +
        note("C5", verse(2, "ria") + verse(3, "ye")),
      note("G4*4", verse(1, "Oh") + verse(2, "La")),
    ],
    ["G A B c | G4 |]", "w: Glo- * * ria Oh"],
  ],
  [
    "syllables that are held over a bar line, as the rest of the word and the end of an extender tell",
    [
      note("G4*2", sung("glo", "begin")) + notes("A4 B4", verse(2, "la")),
      note("C5*2", verse(2, "la")) + note("B4*2", extended(sung("ry", "end"))),
      notes("A4*2 G4*2", verse(2, "la")),
      note("A4*2", verse(2, "la")) + note("G4*2", '<lyric><extend type="stop"/></lyric>'),
    ],
    ["G2 A B | c2 B2 | A2 G2 | A2 G2 |]", "w: glo- * * * ry"],
  ],
  [
    "syllables that are held while the other verse goes on, into the next one's bar and with an extender to the end",
    [
      note("G4*4", verse(1, "Oh") + verse(2, "La")),
      notes("A4 B4 C5", verse(2, "la")) + note("B4", extended(verse(1, "come")) + verse(2, "la")),
      notes("A4*2 B4*2", verse(2, "la")),
    ],
    ["G4 | A B c B | A2 B2 |]", "w: Oh * * * come"],
  ],
  [
    "a refrain that is written as another verse: between two lines, and behind a syllable with an extender",
    [
      note("G4*2", verse(1, "Oh") + verse(2, "La")) + notes("A4 B4", verse(3, "way")),
      note("A4*2", verse(3, "hey")) + note("G4*2", extended(verse(1, "sea")) + verse(2, "la")),
      notes("C5*2 B4*2", verse(3, "blow")),
      notes("A4*4", verse(3, "down")),
    ],
    ["G2 A B | A2 G2 | c2 B2 | A4 |]", "w: Oh way way hey sea blow blow down"],
  ],
  [
    "a refrain of two bars, behind a syllable that is held while the second verse sings its last one",
    [
      note("G4*2", extended(verse(1, "down")) + verse(2, "to")) + note("A4*2", verse(2, "sea")),
      note("A4*2", verse(3, "way")) + note("G4*2", verse(3, "hey")),
      note("C5*2", verse(3, "blow")) + note("B4*2", verse(3, "down")),
    ],
    ["G4 A4 | A4 G4 | c4 B4 |]", "w: down * way hey blow down"],
  ],
  [
    "the words of a second ending and an Amen, written as those of another verse",
    [
      note("G4*4", verse(1, "Oh") + verse(2, "La")),
      ending("start", "1") +
        note("A4*2", verse(2, "la")) +
        note("A4*2", extended(verse(1, "come"))) +
        repeatEnd,
      ending("start", "2") + note("B4*4", verse(2, "go")),
      note("C5*4", verse(1, "now")),
      note("G4*2", verse(2, "A")) + note("G4*2", verse(2, "men")),
    ],
    ["G8 |1 A4 A4 :|2 B8 | c8 | G4 G4 |]", "w: Oh * come go now A men"],
  ],
  [
    "repeats with endings",
    [
      `<barline><repeat direction="forward"/></barline>${notes("C4*4")}`,
      `${ending("start", "1, 2")}${notes("D4*4")}<barline><ending type="stop"/><repeat direction="backward"/></barline>`,
      ending("start", "3") + notes("E4*4") + ending("discontinue", "3"),
      notes("F4*4"),
      ending("start", "1") + notes("G4*4") + repeatEnd,
      ending("start", "2") + notes("A4*4") + ending("stop", "2"),
    ],
    ["|: C8 |1,2 D8 :|3 E8 || F8 |", "[1 G8 :|2 A8 |]"],
  ],
  [
    "grace notes and decorations",
    [
      note("G4", grace + slur("start")) +
        note("A4", grace) +
        note("G4*2", slur("stop") + signs("<trill-mark/>", "<fermata/>")) +
        note("C4*2", signs("<staccato/>")),
    ],
    ["!fermata!!trill!{GA}G4 !staccato!C4 |]"],
  ],
  [
    "grace notes on another staff than their main note, and on that of another member of its chord",
    [
      note("B4", grace + inVoice(1)) +
        note("C4*2", inVoice(1, 2)) +
        note("D5", grace + inVoice(1)) +
        note("C4*2", inVoice(1, 2)) +
        note("E5*2", `<chord/>${inVoice(1)}`),
    ],
    ["x4 {d}e4 |]", "V:2 clef=treble", "{B}C4 C4 |]"],
  ],
  [
    "a pickup, a tempo inside of a note, and what changes on the way",
    [
      `~${attributes("<time><beats>3+1</beats><beat-type>4</beat-type></time>")}${notes("G4")}`,
      `<direction><direction-type><metronome><beat-unit>quarter</beat-unit><beat-unit-dot/><per-minute>c. 60</per-minute></metronome></direction-type><offset>1.4</offset></direction>${notes("G4*4")}`,
      `${attributes("<key><fifths>1</fifths></key><time><beats>6</beats><beat-type>8</beat-type></time><clef><sign>F</sign></clef>")}${notes("F#3*3")}`,
    ],
    ["G | G- [Q:1/4=90] G3 | [M:6/8] [K:G] [K:clef=bass] F,3 |]"],
  ],
  [
    "pickups in the middle, which complete the bar in front, and a bar in two halves",
    [
      `~${divisions(2)}${attributes("<time><beats>6</beats><beat-type>8</beat-type></time>")}${notes("G4")}`,
      `${notes("A4 A4 A4 B4 B4")}${repeatEnd}`,
      `~${notes("G4")}`,
      notes("A4*3"),
      `~${notes("B4*3")}`,
      notes("C5*3 D5 D5"),
    ],
    ["G | AAA BB :| G | A3 | B3 | c3 dd |]"],
  ],
  [
    "a first ending completed by the pickup to which the repeat goes back",
    [
      `~<barline><repeat direction="forward"/></barline>${notes("G4")}`,
      notes("A4*4"),
      ending("start", "1") + notes("B4*3") + repeatEnd,
      ending("start", "2") + notes("C5*4"),
    ],
    ["|: G | A4 |1 B3 :|2 c4 |]"],
  ],
  [
    "cues, for which players rest unless another voice plays there, and hidden notes",
    [
      notes("C5 D5", cue) + notes("G4*2"),
      notes("A4") + hide(note("B4")) + notes("G4*2") + hide(note("B4*2", "<chord/>")),
      notes("C5*4", cue),
      `${notes("G4*4")}${backup(4)}${notes("C5*4", cue + inVoice(2))}`,
      `${notes("C5*4", cue)}${backup(4)}${notes("z*4", inVoice(2))}`,
      `${notes("G4*4")}${backup(4)}${notes("E4*4", inVoice(2))}`,
    ],
    ["z2 G2 | A x G2 | Z | G4 |", "X | G4 |]", "V:2 clef=treble", "X | X | X | X |", "Z | E4 |]"],
  ],
  [
    "a clef with an octave sign, whose notes stand higher than they sound",
    [
      attributes("<clef><sign>G</sign><clef-octave-change>-1</clef-octave-change></clef>") +
        notes("C3 G3 C4 E4"),
    ],
    ["C G c e |]"],
  ],
])("%s", (_, measures, expected) => {
  // Only the heading of the first voice is cut off, so further voices are checked together with
  // their `V:` lines and clefs. The sounds have been compared inside of `convert` by then.
  expect(convert(measures).text.slice(1)).toEqual(expected);
});

test("voices that share a staff, and the staves of a part, stand together", () => {
  // Each `backup(4)` goes back over a full bar, so that the next voice starts where the one before
  // did. Voice 2 has nothing in the second bar, while voice 5 has a written rest: the text must
  // tell these apart, as `X` and `Z`.
  const piano = [
    `${attributes('<clef number="2"><sign>F</sign></clef>')}${notes("C5*4", inVoice(1))}${backup(4)}${notes("E4 F4 G4*2", inVoice(2))}${backup(4)}${notes("C3*4", inVoice(5, 2))}`,
    `${notes("D5*4", inVoice(1))}${backup(4)}${notes("z*4", inVoice(5, 2))}`,
  ];
  // Two sharps give `K:D`. The notes stay as written and sound two semitones lower, so the written
  // D4 is heard as C4.
  const signature = "<key><fifths>2</fifths></key><transpose><chromatic>-2</chromatic></transpose>";
  const clarinet = [attributes(signature) + notes("D4 F#4 A4*2"), notes("D4*4")];
  const { text, layout } = convert(piano, clarinet);
  // Parentheses join the voices on one staff, braces the staves of one part. The clarinet stands
  // outside of both, and its key and transposition follow its own `V:` line.
  expect([layout, ...text]).toEqual([
    "%%score {(1 2) 3} 4",
    'V:1 name="Part 1" clef=treble',
    "c4 | d4 |]",
    "V:2 clef=treble",
    "E F G2 | X |]",
    "V:3 clef=bass",
    "C,4 | Z |]",
    'V:4 name="Part 2" clef=treble',
    "K:D",
    "%%MIDI transpose -2",
    "D F A2 | D4 |]",
  ]);
});

// Voices 1 and 2 both have a slur with the number 1, open at the same time, and each has to find
// its own end. The one with the number 2 stops in voice 1 and starts in voice 5 on the other
// staff, so these two must not be joined.
test("slurs find their ends: behind a tie, and among voices that count alike, but not in another staff", () => {
  const { text, told } = convert([
    note("C4*2", slur("start")) +
      note("D4*2", tie("start")) +
      backup(4) +
      note("E3*2", inVoice(2) + slur("start")) +
      note("F3*2", inVoice(2)),
    note("D4*2", tie("stop") + slur("stop")) +
      note("C4*2", slur("stop", 2)) +
      backup(4) +
      note("E3*4", inVoice(2) + slur("stop")) +
      backup(4) +
      note("C3*4", inVoice(5, 2) + slur("start", 2)),
  ]);
  // Neither end of slur 2 leaves a parenthesis: one without a partner would make the text
  // unbalanced. The slur of voice 1 closes behind the second D, where the tied note ends.
  expect(text.filter((line) => !line.startsWith("V:"))).toEqual([
    "(C4 D4- | D4) C4 |]",
    "(E,4 F,4 | E,8) |]",
    "X | C,8 |]",
  ]);
  // Two loose ends are left over, a stop and a start, yet the message comes once.
  expect(told).toEqual(["Slurs between voices are not converted; they remain in the original."]);
});

test("a dynamic mark is seen once and heard in all voices", () => {
  // `sound` is a whole element, placed behind the sign. Its `dynamics` is a percentage of the
  // usual forte velocity of 90, so 120 means 108.
  const mark = (name: string, sound = "") =>
    `<direction><direction-type><dynamics><${name}/></dynamics></direction-type>${sound}</direction>`;
  // Both marks stand among the notes of voice 1 and name no voice. The second one comes at the
  // third beat, where voice 2 has its F.
  const { text, played } = convert([
    mark("mf") +
      notes("C4*2", inVoice(1)) +
      mark("ff", '<sound dynamics="120"/>') +
      notes("D4*2", inVoice(1)) +
      backup(4) +
      notes("E3*2 F3*2", inVoice(2)),
  ]);
  // Voice 2 shows no sign of its own. It gets the louder level as an instruction that is heard but
  // not seen, in front of the note at which it begins.
  expect(text.filter((line) => !line.startsWith("V:"))).toEqual([
    "!mf!C4 !ff!D4 |]",
    "E,4 [I:MIDI vol 108]F,4 |]",
  ]);
  // The notes come by time, and voice 1 ahead of voice 2 at the same beat: C and E, then D and F.
  // D has 110 because that is how `!ff!` is read back, while F has the 108 from the file.
  // Velocities in the model are fractions of 127, hence the product and the rounding.
  expect(played.notes.map(({ velocity }) => Math.round(velocity * 127))).toEqual([80, 80, 110, 108]);
});
