/** Takes voices without music out of an imported text, tune by tune, where that changes nothing one hears. */
import { buildABCModel } from "../../model/from-abc/build-abc-model";
import type { MusicModel } from "../../model/model-types";
import { applyTextPatches, type TextPatch } from "../../model/text-patches";
import { validateABCText } from "../../model/tune-source";
import { chosenTunes, splitTuneBook, type TuneBookRecord } from "../../notation/tune-book";
import type { RemovedVoice, RetainedVoices } from "../../state/imports";
import { emptyVoicePatches, sameImportedPerformance } from "./empty-voices";

export interface CleanedABC {
  abc: string;
  /** The last tune comes first. */
  removed: RemovedVoice[];
  retained: RetainedVoices[];
  /** What led from the source to `abc`. */
  patches: TextPatch[];
  changed: boolean;
  /** That of `abc` when it is a single tune and was looked at. */
  model: MusicModel | undefined;
}

/** One tune, or all of them. Fails only for a text that is no valid ABC. What can't be judged stays as it is. */
export function cleanupImportedABC(source: string, tuneIndex?: number): CleanedABC {
  validateABCText(source);
  const book = splitTuneBook(source);
  const patches: TextPatch[] = [];
  const removed: CleanedABC["removed"] = [];
  const retained: RetainedVoices[] = [];
  let model: MusicModel | undefined;
  for (const tune of chosenTunes(book, tuneIndex).reverse()) {
    const { text, offset } = tuneAlone(source, book, tune);
    if (!/^V:/m.test(text)) continue;
    try {
      const cleaned = cleanTune(text);
      if (cleaned.reason) retained.push({ tune, ...cleaned.reason });
      removed.push(...cleaned.removed.map((voice) => ({ tune, voice })));
      for (const patch of cleaned.patches) {
        patches.push({ ...patch, start: patch.start + offset, end: patch.end + offset });
      }
      model = cleaned.model;
    } catch (error) {
      const message = error instanceof Error ? error.message : String(error);
      retained.push({ tune, reason: `Cleanup cancelled: ${message}` });
    }
  }
  const abc = applyTextPatches(source, patches);
  return {
    abc,
    removed,
    retained,
    patches,
    changed: abc !== source,
    model: model?.abc === abc ? model : undefined,
  };
}

/** A tune with the directives of its book, and how far its characters stand behind those of this text. */
function tuneAlone(source: string, { header, tunes }: TuneBookRecord, tune: number) {
  const entry = tunes[tune];
  if (!entry || tunes.length === 1) return { text: source, offset: 0 };
  const { startPos, pure } = entry;
  const end = startPos + pure.length;
  const lineBreak = /^(?:\r\n|\r|\n)/.exec(source.slice(end, end + 2))?.[0] ?? "";
  return { text: header + pure + lineBreak, offset: startPos - header.length };
}

interface CleanedTune {
  patches: TextPatch[];
  removed: string[];
  reason?: Omit<RetainedVoices, "tune">;
  /** Of the tune without the voices. */
  model: MusicModel;
}

function cleanTune(abc: string): CleanedTune {
  const before = buildABCModel(abc, 0);
  const { patches, removed, reason } = emptyVoicePatches(abc, before);
  const unchanged = { patches: [], removed: [], model: before };
  if (reason) return { ...unchanged, reason: { reason } };
  if (patches.length === 0) return unchanged;
  const after = buildABCModel(applyTextPatches(abc, patches), 0);
  if (sameImportedPerformance(before, after)) return { patches, removed, model: after };
  return {
    ...unchanged,
    reason: { voices: removed, reason: "Conductor data or musical state requires this empty voice" },
  };
}
