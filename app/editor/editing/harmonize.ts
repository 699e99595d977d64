/** Writes simple chord symbols over a melody that has none. */
import type { ModelNote, MusicModel } from "../model/model-types";
import { samePerformance } from "../model/played-music";
import { applyTextPatches, type TextPatch } from "../model/text-patches";
import { SAME_BEAT } from "../model/units";
import { appElement, closeModal, logDetails, Refusal, tr } from "../platform";
import { confirmForDocument, getKeyNameSafe } from "./document-commands";
import { musicalError } from "./musical-error";
import { documentText, getABCModel } from "./open-music";
import { commitSourceTransaction } from "./source-gate";

/** First, fourth and fifth degree. */
const CHORDS = new Map([
  ["C", ["C", "F", "G"]],
  ["G", ["G", "C", "D"]],
  ["D", ["D", "G", "A"]],
  ["F", ["F", "Bb", "C"]],
  ["Am", ["Am", "Dm", "E"]],
  ["Em", ["Em", "Am", "B"]],
]);

const keyList = () => appElement("harm-key", "select");

/** The choice was for this time: another tune may have another key. */
export function forgetHarmonyKey(): void {
  const keys = keyList();
  if (keys) keys.value = "";
}

/** In the key that the user or a remote client has chosen, else in the tune's own. True when a symbol was added. */
export async function applyHarmonize(): Promise<boolean> {
  try {
    getABCModel();
    const chords = CHORDS.get(keyList()?.value || getKeyNameSafe());
    if (!chords) throw new Refusal("Unsupported harmonization key");
    const missing = () => chordPatches(getABCModel(), chords);
    if (missing().length > 0 && !(await mayHarmonize())) return false;
    const patches = missing();
    commitSourceTransaction(applyTextPatches(documentText(), patches), "Harmonization", (before, after) =>
      samePerformance(before, after, { velocity: true }),
    );
    closeModal("m-harmonize");
    logDetails(
      `Added ${patches.length} chord suggestions; musical taste is not validated automatically.`,
      "info",
    );
    return patches.length > 0;
  } catch (error) {
    return musicalError(error);
  }
}

const mayHarmonize = () =>
  confirmForDocument(
    tr(
      "Add heuristic I–IV–V chord symbols only where no symbol exists? The melody and existing symbols will be preserved.",
    ),
  );

/** One symbol for each written measure, at its first melody note. */
function chordPatches({ notes, measures }: MusicModel, chords: readonly string[]): TextPatch[] {
  const melody = notes.filter(({ track, grace }) => track === 0 && !grace);
  const patches = new Map<number, TextPatch>();
  let next = 0;
  for (const { beat, endBeat } of measures) {
    while ((melody[next]?.beat ?? beat) < beat - SAME_BEAT) next++;
    const note = melody[next];
    const start = note?.sourceStart;
    if (!note || start === undefined || note.beat >= endBeat - SAME_BEAT) continue;
    if (patches.has(start) || hasSymbol(note)) continue;
    const chord = [chords[0], chords[1], chords[2], chords[0]][patches.size % 4];
    patches.set(start, { start, end: start, text: `"${chord}"` });
  }
  return [...patches.values()];
}

const hasSymbol = ({ segments }: ModelNote) => (segments?.[0]?.element?.chord ?? []).length > 0;
