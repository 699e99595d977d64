/** Ends and starts the ties and slurs of a note's heads. */
import type { GraceRecord, PitchRecord } from "../../elements";
import type { RelativeElement, ScoreElement } from "../elements/element";
import { TieElem, type TieOptions } from "../elements/tie";
import type { VoiceBuild } from "./voice-build";

/** A written pitch and the head that was made for it. */
export type PitchHead = [pitch: PitchRecord | GraceRecord, head: RelativeElement];

/** Ends come first for the whole chord, so that no curve ends on the chord that it starts from. */
export function addSlursAndTies(
  build: VoiceBuild,
  element: ScoreElement,
  heads: readonly PitchHead[],
  isGrace: boolean,
): void {
  const pointless = slursOfOneNote(heads);
  for (const [pitch, head] of heads) {
    const isEarly = build.carry.unseen.early.some((early) => early.pitch === pitch.pitch);
    if (pitch.endTie && !isEarly) endTie(build, pitch.pitch, head);
    for (const label of pitch.endSlur ?? []) if (!pointless.has(label)) endSlur(build, label, head);
    if (!pitch.endSlur?.length && !isGrace)
      for (const slur of build.carry.slurs.values()) slur.addInternalNote(head);
  }
  if (!isGrace) dropUnansweredTies(build, element);
  for (const [pitch, head] of heads) {
    if (pitch.startTie) {
      const curve = newCurve(build, { anchor1: head, isGrace, style: pitch.startTie.style });
      build.voice.addOther(curve);
      build.carry.ties.push({ mark: curve, pitch: pitch.pitch });
      if (!isGrace) element.startTie = true;
    }
    for (const { label, style } of pitch.startSlur ?? []) {
      if (pointless.has(label)) continue;
      const curve = newCurve(build, { anchor1: head, style, isSlur: true });
      build.voice.addOther(curve);
      build.carry.slurs.set(label, curve);
    }
  }
}

const NO_SLURS: ReadonlySet<number> = new Set();

/** Slurs that end on the note where they begin join nothing. */
function slursOfOneNote(heads: readonly PitchHead[]): ReadonlySet<number> {
  if (!heads.some(([{ endSlur }]) => endSlur) || !heads.some(([{ startSlur }]) => startSlur)) return NO_SLURS;
  const begun = new Set(heads.flatMap(([{ startSlur = [] }]) => startSlur.map(({ label }) => label)));
  return new Set(heads.flatMap(([{ endSlur = [] }]) => endSlur.filter((label) => begun.has(label))));
}

/** A tie reaches for the next note only. What that note doesn't take up ends there as a short open curve. */
export function dropUnansweredTies({ carry }: VoiceBuild, element: ScoreElement): void {
  for (const { mark } of carry.ties) mark.setEndX(element);
  carry.ties = [];
}

/** Notes that nobody sees are tied to none: what they hold goes on from the note in front to the one behind. */
export function passTies(build: VoiceBuild, pitches: readonly PitchRecord[]): void {
  for (const { pitch, startTie } of pitches) if (!startTie) withdrawTie(build, pitch);
}

export function withdrawTie({ carry, voice }: Pick<VoiceBuild, "carry" | "voice">, pitch: number): void {
  const tie = carry.ties.find((open) => open.pitch === pitch);
  if (!tie) return;
  carry.ties = carry.ties.filter((open) => open !== tie);
  voice.removeOther(tie.mark);
}

function endTie(build: VoiceBuild, pitch: number, head: RelativeElement): void {
  const { voice, carry } = build;
  const place = carry.ties.findIndex((tie) => tie.pitch === pitch);
  const [tie] = place < 0 ? [] : carry.ties.splice(place, 1);
  endCurve(build, tie?.mark ?? curveFromBefore(build, voice.children.findLast(isDrawnBar), {}), head);
}

function isDrawnBar({ abcelem }: ScoreElement): boolean {
  return abcelem.el_type === "bar" && abcelem.type !== "bar_invisible";
}

function endSlur(build: VoiceBuild, label: number, head: RelativeElement): void {
  const { carry, repeatBar } = build;
  const slur = carry.slurs.get(label);
  carry.slurs.delete(label);
  endCurve(build, slur ?? curveFromBefore(build, repeatBar, { isSlur: true }), head);
}

/** The rest of a curve that began in front of a first ending: from `bar` or the line's start on. */
function curveFromBefore(build: VoiceBuild, bar: ScoreElement | undefined, options: TieOptions): TieElem {
  const { voice } = build;
  const curve = newCurve(build, options);
  voice.addOther(curve);
  curve.startLimitX = bar;
  const passed = voice.children.slice(bar ? voice.children.indexOf(bar) : 0);
  for (const { type, heads } of passed) if (type === "note") heads.forEach(curve.addInternalNote, curve);
  return curve;
}

function endCurve({ voice, lineStart }: VoiceBuild, curve: TieElem, head: RelativeElement): void {
  curve.startLimitX ??= lineStart;
  curve.setEndAnchor(head);
  voice.adjustRange(curve);
}

export function newCurve({ voice, stemdir, hint }: VoiceBuild, options: TieOptions): TieElem {
  const voiceNumber = voice.voicetotal < 2 ? -1 : voice.voicenumber;
  const curve = new TieElem({ ...options, stemDir: stemdir, voiceNumber });
  if (hint) curve.setHint();
  return curve;
}
