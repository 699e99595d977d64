/** Does the time to model, edit and write music grow in step with its notes? */
import { cloneModelForEdit } from "../app/editor/model/editable-copy";
import { buildABCModel } from "../app/editor/model/from-abc/build-abc-model";
import type { ModelNote } from "../app/editor/model/model-types";
import { planGraphicalEdit } from "../app/editor/model/planner/plan";
import { applyTextPatches } from "../app/editor/model/text-patches";
import { serializeModelToABC } from "../app/editor/model/writer/serialize";
import { measure } from "./measure";

const HEADER = "X:1\nM:4/4\nL:1/8\nK:G\n";
function measureTune(notes: number) {
  // A line holds 14 notes and repeat drops the fraction: 100 / 14 gives 7 lines, or 98 notes. The
  // table therefore shows the count from the model.
  const abc = HEADER + "GABc d2ef|GABc d2ef|\n".repeat(notes / 14);
  const model = buildABCModel(abc);
  const written = serializeModelToABC(model);
  // Gives back the work to be timed. Each run edits a copy of its own, so the model stays as it
  // was and repeated runs do not pile up their changes. Only the note in the middle changes, so
  // the edit stays the same size while the tune grows.
  const edit = (change: (note: ModelNote) => void) => () => {
    const data = cloneModelForEdit(model);
    for (const note of data.notes.slice(notes >> 1, (notes >> 1) + 1)) change(note);
    planGraphicalEdit(data, { abc, tuneIndex: 0, model });
  };
  return {
    notes: model.notes.length,
    "model ms": measure(() => buildABCModel(abc)),
    "one pitch ms": measure(edit((note) => (note.midi += 1))),
    "one note moved ms": measure(edit((note) => (note.time += note.duration / 2))),
    "written ms": measure(() => serializeModelToABC(model)),
    "read back ms": measure(() => buildABCModel(written)),
  };
}

// The first tunes compile the code.
for (let round = 0; round < 5; round++) measureTune(1000);
console.table([100, 1000, 10_000].map(measureTune));

const text = "x".repeat(4_000_000);
/**
 * The patches are in order and don't overlap, and each puts 2 characters in place of 3. The last
 * covers 3,999,600 to 3,999,603, still within the text.
 */
const patches = Array.from({ length: 10_000 }, (_, index) => ({
  start: index * 400,
  end: index * 400 + 3,
  text: "ab",
}));
console.log(`10000 patches in 4 million characters: ${measure(() => applyTextPatches(text, patches))} ms`);
