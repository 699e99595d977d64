/** Operations on words and harmony, and facts about the music. */
import {
  addVerse,
  applyHarmonize,
  documentText,
  getABCModel,
  saveLyricsToABC,
  selectedModel,
  syncLyricsFromABC,
  writeWords,
} from "../../../editing";
import { beatToTime, timeToBeat } from "../../../model/tempo-map";
import { Velmora } from "../../../state/velmora";
import { fault } from "../../fault";
import { type NothingDone, nothingDone, operation } from "../../host";
import { bounded, integer, number, shape, text } from "../../schema";
import { SAME_TEXT } from "./source";

/**
 * Reads and writes of lyrics both go through here, so an index that a client got from lyrics.read
 * counts in the same freshly synced list that setLyrics looks up. A list that isn't set yet reads
 * as empty.
 */
function readLyrics() {
  syncLyricsFromABC();
  return Velmora.lyricLines ?? [];
}

function setLyrics({ index, text: words }: { index: number; text: string }): NothingDone | undefined {
  const line = readLyrics()[index];
  // An index past the last line finds nothing and is refused together with words that hold a line
  // break, before any text is written.
  if (!line || /[\r\n]/.test(words)) throw fault("invalid_argument", "Invalid lyric line");
  // Comparing the whole text before and after is how a write that changed nothing is told from a
  // real one.
  const before = documentText();
  writeWords(line, words, "MCP lyrics");
  // The second sync brings the lyric lines in step with the text just written; the first one, in
  // readLyrics, came before the write.
  syncLyricsFromABC();
  return documentText() === before ? nothingDone(SAME_TEXT) : undefined;
}

function analyze(): object {
  const { ast, tsB, tsT, rType = "", notes, tracks, measures, duration } = getABCModel();
  return {
    key: ast?.getKeySignature(),
    meter: { numerator: tsB, denominator: tsT },
    type: rType,
    notes: notes.length,
    voices: tracks.length,
    measures: measures.length,
    duration,
  };
}

function convertTime({ seconds, beat }: { seconds?: number; beat?: number }): object {
  const { tempoMap } = selectedModel();
  // Seconds win when both are given. The tests are against undefined, so 0 is a valid place in
  // either unit.
  if (seconds !== undefined) return { beat: timeToBeat(seconds, tempoMap) };
  if (beat !== undefined) return { seconds: beatToTime(beat, tempoMap) };
  throw fault("invalid_argument", "Provide beat or seconds");
}

/**
 * Without a track, the slots of all voices are returned. An index that no voice has gives an empty
 * list, not a fault, and a voice without slots gives an empty slots array. The fields are copied
 * one by one, so nothing else that a slot holds reaches the client.
 */
const writtenSlots = (wanted: number | undefined) =>
  getABCModel()
    .tracks.filter(({ index }) => wanted === undefined || index === wanted)
    .map(({ index, slots = [] }) => ({
      track: index,
      slots: slots.map(({ start, end, beat, endBeat, rest, program, transpose }) => ({
        start,
        end,
        beat,
        endBeat,
        rest,
        program,
        transpose,
      })),
    }));

const readOnly = { readOnly: true };

export const musicOperations = [
  operation("lyrics.read", shape({}), readLyrics, readOnly),
  operation(
    "lyrics.set",
    shape({ index: bounded("integer", 0, 10_000), text }, ["index", "text"]),
    setLyrics,
  ),
  operation("lyrics.save", shape({}), saveLyricsToABC),
  operation("lyrics.addVerse", shape({}), addVerse),
  operation("lyrics.template", shape({}), addVerse),
  operation(
    "harmony.apply",
    shape({}),
    async () => (await applyHarmonize()) || nothingDone("Each measure with a melody has its chord symbol"),
  ),
  operation("music.analyze", shape({}), analyze, readOnly),
  operation("music.convertTime", shape({ seconds: number, beat: number }), convertTime, readOnly),
  operation("music.writtenSlots", shape({ track: integer }), ({ track }) => writtenSlots(track), readOnly),
];
