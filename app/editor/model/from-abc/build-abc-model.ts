/** The canonical musical model of an ABC text: one record that every view, the player and the exports read. */

import { measured } from "../../measured";
import { meterNumbers } from "../../notation/meter";
import { parseTune } from "../../notation/parse";
import { whole } from "../../notation/sequence/midi-settings";
import { sequence } from "../../notation/sequence/sequence";
import type { TuneBookRecord } from "../../notation/tune-book";
import type { ParsedTune } from "../../notation/tune-record";
import { wholeVoices } from "../../notation/whole-voices";
import { diag } from "../checks";
import type { Diagnostic, MusicModel } from "../model-types";
import { annotate } from "../ornaments";
import { beatToTime, defaultQuarterTempo, USUAL_TEMPO } from "../tempo-map";
import { textValue } from "../text";
import { cuttingLine, type TuneSource, tuneSource, validateABCText } from "../tune-source";
import { normalizeWrittenChordTies } from "./chord-ties";
import { restoreWrittenDrumPrograms } from "./drum-programs";
import { withInstruments } from "./instruments";
import { addBound, measuresBetween } from "./measures";
import { sortNotes, timeNotes } from "./note-times";
import { expandPartOrder, PartOrderError } from "./part-order";
import { type Score, walkStream } from "./stream-walk";
import { joinTempos } from "./tempos";

export { annotationSourceId } from "./stream-walk";

/** Fails with a sentence for the user where the text can't be modelled. An index beyond the book means its last tune. */
export const buildABCModel = measured(
  "model",
  "buildABCModel",
  (abc: string, tuneIndex?: number): MusicModel => {
    // This comes first, so a text that can't be modelled throws before anything is parsed.
    validateABCText(abc);
    const source = tuneSource(abc, tuneIndex);
    const tune = parseTune(source.book, source.index);
    if (!tune) return emptyModel(abc);
    // Ties are completed on the parsed tune because the notes are made from it. Ornaments come
    // last, on the finished model.
    return annotate(playParts(source, normalizeWrittenChordTies(tune)));
  },
);

function emptyModel(abc: string): MusicModel {
  return {
    source: "abc",
    abc,
    notes: [],
    tracks: [],
    duration: 0,
    tempo: USUAL_TEMPO,
    tempoMap: [{ beat: 0, time: 0, bpm: USUAL_TEMPO }],
    tsB: 4,
    tsT: 4,
    title: "Untitled",
    measures: [],
    diagnostics: [],
    ast: undefined,
    tunes: [],
  };
}

/** Where the order of parts doesn't fit, as while somebody writes it, the music plays as if it had none. */
function playParts(source: TuneSource, tune: ParsedTune): MusicModel {
  // Kits are set before parts are expanded, so the expansion starts from notes that already have
  // their programs.
  const play = (played: ParsedTune) =>
    restoreWrittenDrumPrograms(placeMusic(source, tune, played), source.fields);
  try {
    return expandPartOrder(play(tune));
  } catch (error) {
    // Only a bad order of parts has a fallback; refusals and other failures go on to the caller.
    if (!(error instanceof PartOrderError)) throw error;
    // The copy has an empty order while `tune` keeps the written one. Each call of `play` starts a
    // new score, so nothing from the failed attempt is doubled.
    const model = play({ ...tune, metaText: { ...tune.metaText, partOrder: "" } });
    const notice = diag(`${error.message}. For now the tune plays as written.`);
    return { ...model, diagnostics: [...model.diagnostics, notice] };
  }
}

/** `played` has the sections that repeats go back to. */
function placeMusic(source: TuneSource, tune: ParsedTune, played: ParsedTune): MusicModel {
  // The score and the model's `ast` come from `tune`, the record as written; only the sequence is
  // made from `played`.
  const score = startScore(source, tune);
  // The sequencer counts in beats of the meter, while the usual tempo is in quarters. `beatLength
  // * 4` is a beat in quarters: with 0.375 it is 1.5, and 120 quarters a minute become 80 beats.
  const streams = sequence(played, { defaultQpm: USUAL_TEMPO / (score.beatLength * 4) });
  for (const stream of streams) walkStream(score, stream);
  // The length is a plain number that is copied here, so this has to wait until all streams are
  // walked.
  const { notes, durationBeats, diagnostics } = score;
  // The end of the music is a bound as well, so that the last measure has an end where no bar line
  // is written.
  addBound(score.bounds, durationBeats);

  // Must precede the times of the notes, which need the map, and the model below, as conflicts of
  // tempo are added to `diagnostics`.
  const tempoMap = joinTempos(score.tempos, score.tempo, diagnostics);
  timeNotes(notes, tempoMap);
  for (const { midi } of notes) {
    // Such a pitch is reported and the note stays. Quarter tones such as 60.5 are within the
    // range.
    if (midi < 0 || midi > 127) diagnostics.push(diag(`Pitch outside MIDI range: ${midi}`));
  }
  return {
    source: "abc",
    abc: source.abc,
    notes: sortNotes(notes),
    rests: score.rests,
    tracks: withInstruments(score.tracks, tune),
    duration: beatToTime(durationBeats, tempoMap),
    durationBeats,
    tempo: tempoMap[0]?.bpm ?? score.tempo,
    tempoMap,
    meterMap: score.meterMap,
    tsB: score.meter.num,
    tsT: score.meter.den,
    title: textValue(tune.metaText.title) || "Untitled",
    rType: textValue(tune.metaText.rhythm),
    measures: measuresBetween(score.bounds, tempoMap),
    diagnostics: [...cutOff(source), ...unique(diagnostics), ...unplayed(source, score)],
    ast: tune,
    tunes: tunesOf(source.book, source.index, tune),
    index: source.index,
  };
}

function startScore(source: TuneSource, tune: ParsedTune): Score {
  // Without a written volume `volume` stays undefined, which keeps a written 0, silence, apart
  // from no setting. The increment needs no such difference and falls back to 0.
  const { vol, volinc } = tune.formatting.midi ?? {};
  return {
    source,
    voices: wholeVoices(tune),
    beatLength: tune.getBeatLength(),
    meter: meterNumbers(tune.getMeter()),
    tempo: defaultQuarterTempo(tune),
    volume: vol && whole(vol[0], 0),
    increment: whole(volinc?.[0], 0),
    notes: [],
    rests: [],
    tracks: [],
    bounds: [0],
    meterMap: [],
    tempos: [],
    diagnostics: parseDiagnostics(tune),
    durationBeats: 0,
  };
}

/** All tunes of the book. The others are parsed when somebody reads them. */
function tunesOf(book: TuneBookRecord, index: number, tune: ParsedTune): ParsedTune[] {
  // An array whose places are filled by getters. Copying or iterating it reads each place and so
  // parses the whole book.
  const tunes: ParsedTune[] = [];
  for (const place of book.tunes.keys()) {
    const keep = (value: ParsedTune | undefined) => {
      // Replaces the getter by its result, so a tune is parsed once and later reads return the
      // same object. This works only because the getter was defined as configurable.
      Object.defineProperty(tunes, place, { value, enumerable: true, configurable: true, writable: true });
      return value;
    };
    // The chosen tune is already parsed, and its ties are completed; parsing it again would give
    // another object than `ast`.
    if (place === index) keep(tune);
    else {
      const get = () => keep(parseTune(book, place));
      Object.defineProperty(tunes, place, { get, enumerable: true, configurable: true });
    }
  }
  return tunes;
}

// ---------------------------------------------------------------- diagnostics

const ENTITIES = new Map([
  ["&lt;", "<"],
  ["&gt;", ">"],
  ["&amp;", "&"],
]);

/** The parser's warnings as plain text. */
function parseDiagnostics({ warnings = [] }: ParsedTune): Diagnostic[] {
  // Tags go before entities are resolved. The other way round "&lt;b&gt;" would turn into "<b>"
  // and be removed as a tag. One pass over the entities leaves "&amp;lt;" as "&lt;".
  return warnings
    .map((warning) => warning.replace(/<[^>]*>/g, ""))
    .map((text) => diag(text.replace(/&(?:lt|gt|amp);/g, (entity) => ENTITIES.get(entity) ?? entity)));
}

function unique(diagnostics: readonly Diagnostic[]): Diagnostic[] {
  // A map keeps the place of the first entry and the value of the last, so repeated messages
  // appear once, in order of first appearance.
  return [...new Map(diagnostics.map((diagnostic) => [diagnostic.message, diagnostic])).values()];
}

function cutOff(source: TuneSource): Diagnostic[] {
  const line = cuttingLine(source);
  return line === undefined
    ? []
    : [diag(`Line ${line} is empty and ends the tune. Delete it to read the music below it.`)];
}

const PLAYED_COMMANDS = new Set([
  "program",
  "channel",
  "transpose",
  "vol",
  "volinc",
  "beat",
  "nobeataccents",
  "beataccents",
  "drummap",
  "gchordoff",
]);

/** What the text asks for and the local player leaves out. */
function unplayed({ fields }: TuneSource, { notes }: Score): Diagnostic[] {
  const diagnostics: Diagnostic[] = [];
  for (const { tag, value } of fields) {
    // False for other fields and undefined for other instructions, so both are passed over. "MIDI
    // gchord fzfz" yields "gchord", which isn't in the set and is reported.
    const command = tag === "I" && /^\s*MIDI\s+(\S+)/.exec(value)?.[1];
    if (command && !PLAYED_COMMANDS.has(command)) {
      diagnostics.push(
        diag(`MIDI extension ${command} is retained in ABC but is not realized by the local audio engine.`),
      );
    }
  }
  // The pattern is anchored and takes "fermata" and "invertedfermata" only. One notice covers the
  // tune, however many there are.
  if (
    notes.some(({ articulations = [] }) => articulations.some((name) => /^(?:inverted)?fermata$/.test(name)))
  ) {
    diagnostics.push(
      diag(
        "Fermatas are engraved; automatic tempo holds are not applied. Pitched ornaments are realized within the written duration.",
      ),
    );
  }
  return diagnostics;
}
