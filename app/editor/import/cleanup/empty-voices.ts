/** Which voices of a tune hold only rests, and what must go from the text with them. */
import type { MusicModel } from "../../model/model-types";
import { IMPORT_CLEANUP_EPSILON } from "../../model/played-music";
import type { TextPatch } from "../../model/text-patches";
import { tuneSource } from "../../model/tune-source";
import { layoutLines, voiceText, withoutIds } from "../../model/voice-text";

export interface RemovalPlan {
  patches: TextPatch[];
  /** Voice identifiers in the order of the text. */
  removed: string[];
  /** Why the tune stays as it is. */
  reason?: string;
}

/** A voice goes whole or not at all. `model` is that of the tune. */
export function emptyVoicePatches(abc: string, model: MusicModel, tuneIndex = 0): RemovalPlan {
  const empty = emptyVoices(model);
  if (empty.size === 0) return { patches: [], removed: [] };
  if (tuneSource(abc, tuneIndex).fields.some(({ tag, inline }) => tag === "V" && inline)) {
    return { patches: [], removed: [], reason: "Inline voice layout retained" };
  }
  const voices = [...empty]
    .map((id) => ({ id, blocks: voiceText(abc, id, tuneIndex) }))
    .filter(
      ({ blocks }) =>
        blocks.length > 0 &&
        blocks.every((lines) =>
          isRemovableRestBlock(lines.map(({ start, end }) => abc.slice(start, end)).join("")),
        ),
    )
    .sort((one, other) => (one.blocks[0]?.[0]?.start ?? 0) - (other.blocks[0]?.[0]?.start ?? 0));
  const gone = new Set(voices.map(({ id }) => id));
  const layout = layoutLines(abc, tuneIndex).flatMap(({ start, end, text }): TextPatch[] => {
    const pruned = pruneScoreLayout(text, gone);
    if (pruned === text) return [];
    // An empty line would end the tune.
    return [{ start, end: pruned ? start + text.length : end, text: pruned }];
  });
  const lines = voices.flatMap(({ blocks }) => blocks.flat()).map((range) => ({ ...range, text: "" }));
  return { patches: [...lines, ...layout], removed: [...gone] };
}

/** A tune without any note keeps its first voice, and one that plays keeps the voice that names its instrument. */
function emptyVoices({ notes, tracks }: MusicModel): Set<string> {
  const voiceOf = new Map(tracks.map(({ index, voiceId }) => [index, voiceId]));
  const playing = new Set(notes.map(({ track }) => track));
  const sounding = new Set(
    tracks.flatMap(({ index, leader = index }) =>
      playing.has(index) ? [voiceOf.get(index), voiceOf.get(leader)] : [],
    ),
  );
  const empty = new Set(tracks.map(({ voiceId }) => voiceId).filter((id) => !sounding.has(id)));
  const [first] = tracks;
  if (notes.length === 0 && first) empty.delete(first.voiceId);
  return empty;
}

/** Directives that only tell how a voice would sound. */
const SOUND_DIRECTIVE = /^%%MIDI\s+(?:program|channel|gchordoff|nobeataccents)\b/;
const FIELD = /^[A-Za-z]:/;
const INLINE_FIELD = /\[[QKML]:[^\]]*\]/g;
const TUPLET = /\(\d+(?::\d*){0,2}/g;
const REST = /[zx]\d*\/*\d*|[ZX]\d*/g;
const ONLY_BARS = /^[\s|:[\]\d,()<>-]*$/;

/** Would anything be lost with these lines: a note, a word, a chord symbol, a sign? */
export function isRemovableRestBlock(block: string): boolean {
  return block.split(/\r\n|\r|\n/).every((line) => {
    const text = line.trim();
    if (text.startsWith("%%")) return SOUND_DIRECTIVE.test(text);
    if (text.startsWith("%")) return true;
    if (FIELD.test(text)) return "VQKML".includes(text.charAt(0));
    const [music = ""] = text.split("%", 1);
    return ONLY_BARS.test(music.replace(INLINE_FIELD, "").replace(TUPLET, "").replace(REST, ""));
  });
}

/** The line without these voices; empty when none is left. Other lines stay as they are. */
export function pruneScoreLayout(line: string, voiceIds: ReadonlySet<string>): string {
  const [, directive, voices = "", rest = ""] = /^(%%(?:score|staves)\s+)([^%]*)(.*)$/s.exec(line) ?? [];
  if (!directive) return line;
  let body = withoutIds(voices, voiceIds);
  if (body === voices) return line;
  for (let before = ""; before !== body; ) {
    before = body;
    body = withoutIds(body, voiceIds)
      .replace(/([([{])\s*\|+/g, "$1")
      .replace(/\|+\s*([)\]}])/g, "$1");
  }
  body = body
    .replace(/^\s*\|+|\|+\s*$/g, "")
    .replace(/\|\s*\|/g, "|")
    .replace(/[ \t]+/g, " ")
    .trim();
  return body && directive + body + rest;
}

// ---------------------------------------------------------------- the proof

/** Do both play the same notes in the same voices, as long, in the same tempos and meters? */
export function sameImportedPerformance(before: MusicModel, after: MusicModel): boolean {
  return isClose(performanceOf(before), performanceOf(after));
}

function performanceOf(model: MusicModel): unknown[] {
  const tempos = model.tempoMap.map(({ beat, bpm }) => [beat, bpm]);
  const meters = (model.meterMap ?? []).map(({ beat, tsB, tsT }) => [beat, tsB, tsT]);
  return [playedNotes(model), model.duration, changesOf(tempos), changesOf(meters)];
}

/** Without those that repeat what holds already. */
const changesOf = (entries: number[][]) =>
  entries.filter(([, ...values], index) => String(values) !== String(entries[index - 1]?.slice(1)));

function playedNotes({ notes, tracks }: MusicModel) {
  const voiceOf = new Map(tracks.map(({ index, voiceId }) => [index, voiceId]));
  return notes
    .map((note) => {
      const { track, midi, time, duration, velocity, program, isDrums = false, gate = 1 } = note;
      return [voiceOf.get(track) ?? "", time, midi, duration, velocity, program, isDrums, gate] as const;
    })
    .sort(
      ([voice, time, midi, duration], [otherVoice, otherTime, otherMidi, otherDuration]) =>
        Number(voice > otherVoice) - Number(voice < otherVoice) ||
        time - otherTime ||
        midi - otherMidi ||
        duration - otherDuration,
    );
}

/** Compares lists member by member, and numbers up to rounding. */
function isClose(one: unknown, other: unknown): boolean {
  if (typeof one === "number" && typeof other === "number") {
    return Math.abs(one - other) <= IMPORT_CLEANUP_EPSILON;
  }
  if (!Array.isArray(one) || !Array.isArray(other)) return one === other;
  return one.length === other.length && one.every((part, index) => isClose(part, other[index]));
}
