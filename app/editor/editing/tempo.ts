/** The tempo of playback: the written one, or one that was chosen for practice in its place. */
import { openingTempo } from "../model/opening";
import { appElement, efficiencyText, events, type TuneSelected, type TunesNumbered } from "../platform";
import { documentState, type OpenDocument } from "../state/document";
import { transport } from "../state/transport";
import { Velmora } from "../state/velmora";
import { documentText, isMidiSelected, knownABCModel, selectedModel } from "./open-music";

/** The written tempo when it was last read. */
let knownTempo: number | undefined;

/** In quarter notes a minute. Without one the written tempo is back. */
export function chooseTempo(bpm?: number): void {
  Velmora.tempoOverride = bpm;
  syncTempoFromABC();
}

/** For practice of the other tunes of a book, by their numbers. */
const tempos = new WeakMap<OpenDocument, ReadonlyMap<number, number | undefined>>();

/** Each tune keeps the tempo that was chosen for it. */
export function followShownTune({ tuneIndex, former }: TuneSelected): void {
  const { openDocument } = documentState;
  const known = new Map(tempos.get(openDocument)).set(former, Velmora.tempoOverride);
  tempos.set(openDocument, known);
  chooseTempo(known.get(tuneIndex));
}

export function followTempos({ numberOf }: TunesNumbered): void {
  const { openDocument } = documentState;
  const known = [...(tempos.get(openDocument) ?? [])];
  const moved = known.map(([tune, tempo]) => [numberOf(tune) ?? -1, tempo] as const);
  tempos.set(openDocument, new Map(moved));
}

/**
 * Takes over and shows the tempo. One chosen for practice lasts until an edit gives the music another one. Runs
 * at every key press, so it never builds a model of the text.
 */
export function syncTempoFromABC({ edited = false } = {}): void {
  try {
    const isMidi = isMidiSelected();
    const tempo = isMidi ? selectedModel().tempo : openingTempo(documentText(), Velmora.tuneIndex);
    if (edited && tempo !== (knownTempo ?? tempo)) Velmora.tempoOverride = undefined;
    knownTempo = tempo;
    // What plays may open with another part, or lack a field that is still being typed.
    const model = isMidi ? undefined : knownABCModel();
    transport.currentTempo = Velmora.tempoOverride ?? model?.tempo ?? tempo;
  } catch {
    // Unfinished text has no tempo yet: the last one stays.
    return;
  }
  efficiencyText(appElement("bpm-display"), String(Math.round(transport.currentTempo * 100) / 100));
  events.tempo.fire();
}
