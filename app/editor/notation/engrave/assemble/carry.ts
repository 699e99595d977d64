/** What a voice takes over a line break: curves and marks that are still open, and the settings in force. */
import type { LyricEntry, StemElement } from "../../elements";
import { EndingElem } from "../elements/marks";
import type { VoiceColumn } from "../elements/system";
import { TieElem } from "../elements/tie";
import { DecorationPlacer } from "./decorations";
import { continueSpan, type OpenSpan, withdrawLaterPieces } from "./open-span";

export interface OpenTie extends OpenSpan<TieElem> {
  /** Diatonic step that the tie holds. */
  readonly pitch: number;
}

export interface LineCarry {
  /** Oldest first. */
  ties: OpenTie[];
  slurs: Map<number, OpenSpan<TieElem>>;
  ending?: OpenSpan<EndingElem>;
  decorations: DecorationPlacer;
  /** What stands behind the last syllable of each verse. */
  words: LyricEntry["divider"][];
  /** Factor of the open tuplet. */
  tripletmultiplier: number;
  /** Whole notes that fill a measure. */
  measureLength: number;
  scale: number;
  color?: string;
  /** Note head style. */
  style?: string;
  /** As the tune asks; without it the staff's voices decide. */
  stems?: StemElement["direction"];
}

export function newCarry(measureLength: number): LineCarry {
  return {
    ties: [],
    slurs: new Map(),
    decorations: new DecorationPlacer(),
    words: [],
    tripletmultiplier: 1,
    measureLength,
    scale: 1,
  };
}

/** For notes that are shown ahead of their own line, and must leave no trace on it. */
export function copyCarry(carry: LineCarry): LineCarry {
  return {
    ...carry,
    ties: [...carry.ties],
    slurs: new Map(carry.slurs),
    decorations: carry.decorations.copy(),
    words: [...carry.words],
  };
}

/** Gives everything that is still open its piece on a new line. */
export function continueOnLine(carry: LineCarry, voice: VoiceColumn): void {
  for (const curve of [...carry.ties, ...carry.slurs.values()])
    continueSpan(curve, voice, continuedCurve(curve.mark));
  if (carry.ending) continueSpan(carry.ending, voice, new EndingElem("", undefined, undefined));
  carry.decorations.startLine(voice);
  voice.openWords = [...carry.words];
}

function continuedCurve({ voiceNumber, dotted, isSlur }: TieElem): TieElem {
  return new TieElem({ voiceNumber, isSlur, style: dotted ? "dotted" : undefined });
}

/** Leaves what never ended on the line where it began. */
export function finishCarry(carry: LineCarry): void {
  for (const curve of [...carry.ties, ...carry.slurs.values()]) withdrawLaterPieces(curve);
  if (carry.ending) withdrawLaterPieces(carry.ending);
  carry.decorations.finish();
}
