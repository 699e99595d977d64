/** Reads what stands between brackets or braces: the notes of a chord, and grace notes. */
import type { GraceRecord, PitchRecord, SlurStart } from "../elements";
import type { MusicSpan, MusicSpanReader, PlainSpan } from "../music-text";
import { readGraceNote, readPitch, writtenFactor } from "./notes";
import type { ParserState } from "./parser-state";
import { endSlur, passSlurs, startSlurs } from "./ties";

export interface GroupContext {
  state: ParserState;
  text: string;
  spans: MusicSpanReader;
  warn(message: string, index: number): void;
  slurStart(span: PlainSpan): SlurStart;
}

/** Slurs inside a group belong to single notes. */
function readSlur(
  context: GroupContext,
  span: MusicSpan,
  waiting: SlurStart[],
  latest: PitchRecord | GraceRecord | undefined,
): boolean {
  if (span.kind === "slurStart") waiting.push(context.slurStart(span));
  else if (span.kind !== "slurEnd") return false;
  else if (!latest || !endSlur(context.state, latest)) context.warn("There is no slur to end", span.start);
  return true;
}

export interface ChordReading {
  pitches: PitchRecord[];
  /** The chord's length in unit lengths: that of its first note, times what stands behind the bracket. */
  factor: number;
  end: number;
}

/** `readMark` gets texts and decorations, which belong to the whole chord. */
export function readChord(context: GroupContext, readMark: (span: MusicSpan) => void): ChordReading {
  const { state, text, spans, warn } = context;
  const pitches: PitchRecord[] = [];
  let factor = 1;
  let slurs: SlurStart[] = [];
  for (let span = spans.next(); span; span = spans.next()) {
    const latest = pitches.at(-1);
    if (span.kind === "chordEnd") {
      return { pitches, factor: factor * writtenFactor(text, span.start + 1, span.end), end: span.end };
    }
    if (span.kind === "note") {
      const pitch = readPitch(state, text, span);
      if (!latest) factor = writtenFactor(text, span.pitchEnd, span.end);
      startSlurs(state, pitch, slurs);
      slurs = [];
      pitches.push(pitch);
    } else if (span.kind === "tie" && latest) {
      latest.startTie = text.charAt(span.start) === "." ? { style: "dotted" } : {};
    } else if (span.kind === "rest" || span.kind === "tie" || span.kind === "broken") {
      warn("Only notes can stand in a chord", span.start);
    } else if (span.kind !== "space" && !readSlur(context, span, slurs, latest)) readMark(span);
  }
  return { pitches, factor, end: text.length };
}

/** Adds to the `notes` in front of a note. A slash behind the brace makes the first one an acciaccatura. */
export function readGraceNotes(context: GroupContext, start: PlainSpan, notes: GraceRecord[]): void {
  const { state, text, spans, warn } = context;
  let slurs: SlurStart[] = [];
  for (let span = spans.next(); span && span.kind !== "graceEnd"; span = spans.next()) {
    if (span.kind === "note") {
      const note = readGraceNote(state, text, span);
      passSlurs(state);
      if (notes.length === 0 && start.end - start.start > 1) note.acciaccatura = true;
      startSlurs(state, note, slurs);
      slurs = [];
      notes.push(note);
    } else if (span.kind !== "space" && !readSlur(context, span, slurs, notes.at(-1))) {
      warn("Only single notes can stand among grace notes", span.start);
    }
  }
}
