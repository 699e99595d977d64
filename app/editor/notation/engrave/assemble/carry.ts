/** What a voice has open and in force while one of its lines is built. */
import type { VoiceSettings, VoiceStart } from "../../elements";
import { EndingElem } from "../elements/marks";
import type { TieElem } from "../elements/tie";
import { newCurve, withdrawTie } from "./curves";
import { DecorationPlacer } from "./decorations";
import type { VoiceBuild } from "./voice-build";

export interface OpenTie {
  readonly mark: TieElem;
  /** Diatonic step that the tie holds. */
  readonly pitch: number;
}

export interface LineCarry extends VoiceSettings, Pick<VoiceStart, "unseen"> {
  /** Oldest first. */
  ties: OpenTie[];
  slurs: Map<number, TieElem>;
  ending?: EndingElem;
  decorations: DecorationPlacer;
  /** Factor of the open tuplet. */
  tripletmultiplier: number;
}

export function newCarry({ marks: _marks, words: _words, tupletFactor, ...settings }: VoiceStart): LineCarry {
  return {
    ...settings,
    ties: [],
    slurs: new Map(),
    decorations: new DecorationPlacer(),
    tripletmultiplier: tupletFactor,
  };
}

/** For notes that are shown ahead of their own line, and must leave no trace on it. */
export function copyCarry(carry: LineCarry): LineCarry {
  return {
    ...carry,
    ties: [...carry.ties],
    slurs: new Map(carry.slurs),
    decorations: carry.decorations.copy(),
  };
}

/** Gives what goes on from the line before its piece on this one. */
export function continueMarks(build: VoiceBuild, { marks, words }: VoiceStart): void {
  const { voice, carry } = build;
  voice.openWords = words;
  for (const open of marks) {
    if (open.type === "tie" && open.isUnseen) continue;
    if (open.type === "tie" || open.type === "slur") {
      const mark = newCurve(build, { style: open.style, isSlur: open.type === "slur" });
      voice.addOther(mark);
      if (open.type === "tie") carry.ties.push({ mark, pitch: open.pitch });
      else carry.slurs.set(open.label, mark);
    } else if (open.type !== "ending") carry.decorations.goOn(voice, open, build.dynamics);
    else if (build.showEndings) {
      carry.ending = new EndingElem("", undefined, undefined);
      voice.addOther(carry.ending);
    }
  }
}

/** Finishes what goes on to the next line, which begins with `next`. */
export function leaveLine(build: Pick<VoiceBuild, "carry" | "voice">, next: VoiceStart | undefined): void {
  build.carry.decorations.leaveLine(build.voice, next);
  for (const mark of next?.marks ?? [])
    if (mark.type === "tie" && mark.isUnseen) withdrawTie(build, mark.pitch);
}
