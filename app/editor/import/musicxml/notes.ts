/** Reads the notes and rests of a measure. */
import { Refusal } from "../../languages/refusal";
import { checkedNumber } from "../../model/checks";
import { LIMITS } from "../../model/limits";
import { DRUM_CHANNEL } from "../../model/midi-channels";
import { visitXML, type XmlNode, xmlChild, xmlDesc, xmlNumber, xmlText } from "../../model/xml";
import { naturalSemitones } from "../../notation/transpose/spelling";
import { placedDrum } from "./drums";
import { lyricsOf } from "./lyrics";
import {
  type GraceNote,
  lengthOf,
  type MeasureState,
  type PartState,
  reach,
  type ScoreNote,
  type ScoreRest,
  voiceOf,
  type WrittenPitch,
} from "./reading";
import type { SlurEnd } from "./slurs";
import { DECORATIONS } from "./tables";

const staffOf = (note: XmlNode) => xmlText(note, "staff", "1");

/**
 * Time is settled before anything is left out: rests, cues and hidden notes also move the
 * position, so what follows them keeps its place. The early returns then sort out what does not
 * become a sounding note.
 */
export function readNote(part: PartState, measure: MeasureState, element: XmlNode): void {
  const { score } = part;
  const [voice, staff] = [xmlText(element, "voice", "1"), staffOf(element)];
  const signs = signsOf(element);
  const isChord = signs.names.has("chord");
  const isGrace = signs.names.has("grace");
  const isCue = signs.names.has("cue");
  const isRest = signs.names.has("rest");
  // Grace notes take no time. From here on a missing span means a grace note.
  const span = isGrace ? undefined : placeNote(part, measure, element, isChord);
  // A chord counts once in its bracket, through its first note. Rests and hidden notes count too,
  // since they fill part of the tuplet's time.
  if (span && !isChord && !isCue) readTuplet(part, measure, element, { ...span, voice });
  const isShown = element.getAttribute("print-object") !== "no";
  if (span && isShown && !isChord && (isRest || isCue)) {
    addRest(part, { measure: measure.number, ...span, voice, staff, isCue });
  }
  if (isRest) return;
  const id = voiceOf({ voice, staff });
  if (isCue || !isShown) {
    const fate = isCue ? "Cue notes are written as rests" : "Hidden notes are not converted";
    score.warnings.add(`${fate}; they remain in the original.`);
    // The slur ends are still paired, with no note. Otherwise the partner on a visible note would
    // keep waiting and come out as a slur with one end.
    pairSlurs(part, signs, { note: undefined, voice: id });
    return;
  }

  const instrument = part.instruments.of(element);
  const pitch = writtenPitch(element, instrument.drumKey);
  if (!pitch) {
    score.warnings.add("A non-pitched note without MIDI mapping was omitted.");
    return;
  }
  // The range applies to the sounding pitch: written 60 with a transposition of -2 is checked as
  // 58. Grace notes pass the same check but are stored with their written pitch.
  const midi = checkedNumber(pitch.midi + part.transpose, 0, 127, "Sounding pitch");
  if (!span) {
    if (isChord) score.warnings.add("Grace-note chords are written as successive grace notes.");
    // They wait by voice alone, with the staff kept beside the pitch, because the chord behind
    // them may spread over several staves.
    measure.graces.set(voice, [...(measure.graces.get(voice) ?? []), { ...pitch, staff }]);
    pairSlurs(part, signs, { note: undefined, voice: id });
    return;
  }
  const graces = takeGraces(measure, element, voice);
  // An unpitched note goes to the drum channel whatever its instrument says. A pitched one counts
  // as drums only if its instrument uses that channel.
  const channel = signs.names.has("unpitched") ? DRUM_CHANNEL : instrument.channel;
  const note: ScoreNote = {
    measure: measure.number,
    ...span,
    midi,
    writtenMidi: pitch.midi,
    diatonic: pitch.step,
    transpose: part.transpose,
    voice,
    staff,
    program: instrument.program,
    channel,
    isDrums: channel === DRUM_CHANNEL,
    notationDecorations: [...DECORATIONS].flatMap(([name, decoration]) =>
      signs.names.has(name) ? decoration : [],
    ),
    lyrics: lyricsOf(element),
    tieStart: signs.ties.has("start"),
    tieStop: signs.ties.has("stop"),
    beamed: signs.isBeamed,
    signed: signs.names.has("accidental"),
    gracePitches: graces.map((grace) => grace.midi),
    graceSteps: graces.map(({ step }) => step),
  };
  part.notes.push(note);
  pairSlurs(part, signs, { note, voice: id });
  score.hasBeams ||= signs.isBeamed;
  score.noteCount += 1;
  // The count is kept on the score, so the limit holds for all parts together. Rests, cues and
  // grace notes don't add to it.
  if (score.noteCount > LIMITS.maxNotes) throw new Refusal("Too many MusicXML notes");
}

/** Grace notes belong to the chord behind them: to its first note on their staff, or else to its first one. */
function takeGraces({ graces }: MeasureState, note: XmlNode, voice: string): GraceNote[] {
  const waiting = graces.get(voice) ?? [];
  if (waiting.length === 0) return [];
  const staff = staffOf(note);
  // A later chord member has no such set and takes only graces of its own staff. The first note
  // also takes those whose staff no other member shares. With graces on staves 1 and 2, a chord on
  // 1 and 2 splits them, while a chord on staff 1 alone gives both to its first note.
  const others = xmlChild(note, "chord") ? undefined : stavesBehind(note);
  const isOurs = (grace: GraceNote) => grace.staff === staff || others?.has(grace.staff) === false;
  const left = waiting.filter((grace) => !isOurs(grace));
  // The remaining graces stay for the later members of the chord, which are read next.
  graces.set(voice, left);
  return waiting.filter(isOurs);
}

/** Of the other members of its chord. */
function stavesBehind(note: XmlNode): ReadonlySet<string> {
  const staves = new Set<string>();
  for (let next = note.nextElementSibling; next && xmlChild(next, "chord"); next = next.nextElementSibling) {
    staves.add(staffOf(next));
  }
  return staves;
}

/** A chord member begins with the note before it; any other one moves the position on. */
function placeNote(
  part: PartState,
  measure: MeasureState,
  element: XmlNode,
  isChord: boolean,
): Pick<ScoreNote, "beat" | "endBeat"> {
  // A missing duration counts as one quarter note, since divisions / divisions is 1.
  const length = lengthOf(part, element, { min: 1, usual: part.divisions });
  // The first note has already moved the position. If it began at 0 and lasted 1, the position is
  // 1, but its chord members must start at 0 again.
  const onset = isChord ? measure.onset : measure.position;
  if (!onset) throw new Refusal("MusicXML chord member without preceding note");
  const end = onset.add(length);
  if (!isChord) {
    measure.onset = onset;
    measure.position = end;
  }
  // Chord members take part too: one that is longer than the first note extends the measure
  // without moving the position.
  reach(measure, end);
  return { beat: Number(onset), endBeat: Number(end) };
}

/** Players rest while they read cues: these are one rest, however many notes they have. */
function addRest({ rests }: PartState, rest: ScoreRest): void {
  const last = rests.at(-1);
  const goesOn =
    rest.isCue && last?.isCue && last.measure === rest.measure && voiceOf(last) === voiceOf(rest);
  // Only cues that touch are joined: 0 to 1 and 1 to 2 become one rest from 0 to 2. After a gap a
  // new rest begins.
  if (goesOn && last.endBeat === rest.beat) last.endBeat = rest.endBeat;
  else rests.push(rest);
}

/** ABC has no brackets inside of others. The outer one ends where an inner one begins, and goes on behind it. */
function readTuplet(
  { tuplets }: PartState,
  measure: MeasureState,
  element: XmlNode,
  span: Pick<ScoreNote, "beat" | "endBeat" | "voice">,
): void {
  const ratio = xmlChild(element, "time-modification");
  const [notes, times] = [Number(xmlText(ratio, "actual-notes")), Number(xmlText(ratio, "normal-notes"))];
  // Zero, fractions and text that is no number end here, before the stored depth changes.
  if (!(Number.isInteger(notes) && notes > 0 && Number.isInteger(times) && times > 0)) return;
  const types = xmlDesc(element, "tuplet").map((tuplet) => tuplet.getAttribute("type"));
  const countOf = (wanted: string) => types.filter((type) => type === wanted).length;
  let { depth, latest } = measure.tuplets.get(span.voice) ?? { depth: 0, latest: undefined };
  // Starts are added before the test and stops subtracted at the end, so the notes that open and
  // close a bracket both belong to it.
  depth += countOf("start");
  if (depth === 0) return;
  // A new start or another ratio begins a new entry. Say an outer bracket is open at depth 1: an
  // inner start makes depth 2 and a second entry; its stop returns to depth 1 and clears `latest`,
  // so the next outer note begins a third entry.
  if (latest && latest.notes === notes && latest.times === times && countOf("start") === 0) {
    latest.endBeat = span.endBeat;
  } else {
    // The same object goes into the list and the measure's state, so extending `latest` later
    // lengthens the listed tuplet.
    latest = { ...span, measure: measure.number, notes, times };
    tuplets.push(latest);
  }
  const ends = countOf("stop");
  measure.tuplets.set(span.voice, { depth: depth - ends, latest: ends > 0 ? undefined : latest });
}

const STEPS = ["C", "D", "E", "F", "G", "A", "B"];
const MIDDLE_C = 60;

/** None for a note without a pitch, such as a slash. */
function writtenPitch(note: XmlNode, drumKey: number | undefined): WrittenPitch | undefined {
  const pitch = xmlChild(note, "pitch");
  if (!pitch) {
    if (!xmlChild(note, "unpitched")) return undefined;
    // The instrument's drum key goes before the place on the staff. The step stays absent, as
    // drums have none.
    return { midi: drumKey ?? placedDrum(note) };
  }
  const letter = STEPS.indexOf(xmlText(pitch, "step", "C"));
  if (letter < 0) throw new Refusal("Unknown MusicXML pitch step");
  const octave = xmlNumber(pitch, "octave", 4, { min: 0, max: 9 });
  // Seven steps make an octave, counted from middle C: G4 is 0 + 4 = 4, and B3 is -7 + 6 = -1.
  const step = 7 * (octave - 4) + letter;
  return {
    midi: MIDDLE_C + naturalSemitones(step) + xmlNumber(pitch, "alter", 0, { min: -4, max: 4 }),
    step,
  };
}

/** What stands at a note, found in one pass. */
interface NoteSigns {
  /** Of all elements below it. */
  names: Set<string>;
  /** "start", "stop" or both. */
  ties: Set<string | null>;
  slurs: { type: string | null; number: string }[];
  /** A beam leads on to the next note. */
  isBeamed: boolean;
}

function signsOf(note: XmlNode): NoteSigns {
  const signs: NoteSigns = { names: new Set(), ties: new Set(), slurs: [], isBeamed: false };
  visitXML(note, (element) => {
    const { localName: name } = element;
    signs.names.add(name);
    if (name === "tie" || name === "tied") signs.ties.add(element.getAttribute("type"));
    // One beam that begins or continues is enough, even if others end at this note. A note with
    // only ending beams is not joined to the next.
    if (name === "beam") signs.isBeamed ||= /begin|continue/.test(element.textContent ?? "");
    if (name === "slur") {
      const number = element.getAttribute("number") ?? "1";
      signs.slurs.push({ type: element.getAttribute("type"), number });
    }
  });
  return signs;
}

/**
 * Two passes, so that stops come first whatever their order in the note. A note that ends slur 1
 * and begins another slur 1 would otherwise be paired with itself.
 */
function pairSlurs({ pairs }: PartState, { slurs }: NoteSigns, end: SlurEnd<ScoreNote>): void {
  for (const { type, number } of slurs) if (type === "stop") pairs.close(number, end);
  for (const { type, number } of slurs) if (type === "start") pairs.open(number, end);
}
