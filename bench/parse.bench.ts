/** Does parsing grow in step with the notes, and does one tune of a large book cost no more than the tune alone? */
import { getMidiFile } from "../app/editor/notation/midi-file/output";
import { parseOnly, parseTune } from "../app/editor/notation/parse";
import { sequence } from "../app/editor/notation/sequence/sequence";
import { strTranspose } from "../app/editor/notation/transpose/str-transpose";
import { splitTuneBook, tuneTitles } from "../app/editor/notation/tune-book";
import { measure } from "./measure";

const tuneOf = (notes: number, lineEnd = "\n") =>
  `X:1\nT:Tune\nM:4/4\nL:1/8\nK:D\n${`DE^FG A2"A"Bc|d3/2c/2BA GFED|${lineEnd}`.repeat(notes / 16)}`;

console.table(
  [100, 1_000, 10_000].map((notes) => {
    const abc = tuneOf(notes);
    const tunes = parseOnly(abc);
    return {
      notes,
      "parsed ms": measure(() => parseOnly(abc)),
      "in one line ms": measure(() => parseOnly(tuneOf(notes, ""))),
      "as events ms": measure(() => tunes.map((tune) => sequence(tune))),
      "as tracks ms": measure(() => tunes.map((tune) => tune.setUpAudio())),
      "as MIDI ms": measure(() => tunes.map((tune) => getMidiFile(tune, { midiOutputType: "encoded" }))),
      "transposed ms": measure(() => strTranspose(abc, tunes, 3)),
    };
  }),
);

const text = Array.from({ length: 500 }, () => tuneOf(200)).join("\n\n");
const book = splitTuneBook(text);
/** The titles of the last text are remembered, so each round asks for another. */
let changed = text;
const titlesAnew = () => {
  changed += " ";
  tuneTitles(changed);
};
console.table({
  "book of 500 cut": measure(() => splitTuneBook(text)),
  "its titles": measure(titlesAnew),
  "its tune 250": measure(() => parseTune(book, 250)),
  "that tune alone": measure(() => parseOnly(tuneOf(200))),
});
