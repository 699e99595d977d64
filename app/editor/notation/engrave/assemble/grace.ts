/** Grace notes: small notes in front of a main note, which owns their heads and stems. */
import type { BarElement, NoteElement } from "../../elements";
import { BeamElem } from "../elements/beam";
import { RelativeElement, ScoreElement } from "../elements/element";
import { TieElem } from "../elements/tie";
import { glyphChart } from "../glyphs/chart";
import { type GlyphName, GlyphTable } from "../glyphs/table";
import { addSlursAndTies } from "./curves";
import { ledgerLines } from "./ledger-lines";
import { buildNoteHead } from "./note-head";
import { asDrawn } from "./shared-accidentals";
import type { VoiceBuild } from "./voice-build";

const SCALE = 0.6;
const HEAD: GlyphName = "noteheads.quarter";
/** The length that grace notes under a beam show, in whole notes. What is written only divides their time. */
const SHOWN_LENGTH = 1 / 16;
const SHOWN_LENGTH_FOR_PIPES = 1 / 32;
/** Steps from a grace head to the end of its stem. */
const STEM_END = 4.2;

/** What leads from the end of a measure into the next one, such as the close of a trill. */
export function createBarGraces(build: VoiceBuild, bar: BarElement): ScoreElement {
  const { gracenotes = [], startChar, endChar } = bar;
  const rest = { type: "spacer" } as const;
  const source: NoteElement = { el_type: "note", duration: 0, rest, gracenotes, startChar, endChar };
  const element = new ScoreElement(source, 0, 0, "rest", build.tune.tuneNumber);
  if (build.hint) element.setHint();
  addGraceNotes(build, element, source, undefined, 0);
  return element;
}

/** Returns the room taken left of the main note, which begins with `roomTaken`. */
export function addGraceNotes(
  build: VoiceBuild,
  element: ScoreElement,
  { gracenotes: written = [], rest }: Pick<NoteElement, "gracenotes" | "rest">,
  mainHead: RelativeElement | undefined,
  roomTaken: number,
): number {
  const { tune, voice, carry } = build;
  const gracenotes = written.map((grace) => asDrawn(grace, build.addedSigns));
  const isForPipes = tune.isBagpipes || build.isPipeKey;
  const stemHeight = Math.round(0.7 * tune.stemHeight * carry.scale);
  let beam: BeamElem | undefined;
  if (gracenotes.length > 1) {
    beam = new BeamElem(stemHeight, "grace", isForPipes);
    if (build.hint) beam.setHint();
    beam.mainNote = element;
  }

  // The last grace note stands nearest to the main note.
  let room = roomTaken;
  const offsets = gracenotes
    .toReversed()
    .map(({ accidental }) => {
      room += 10;
      const offset = room;
      if (accidental) room += 7;
      return offset;
    })
    .toReversed();

  const isHeard = rest?.type !== "spacer" && rest?.type !== "invisible";
  const hasSlur = tune.graceSlurs && !isForPipes && isHeard && mainHead !== undefined;
  let slur: TieElem | undefined;
  for (const [index, grace] of gracenotes.entries()) {
    const offset = offsets[index] ?? room;
    const pitch = grace.verticalPos;
    const { notehead } = buildNoteHead(element, HEAD, grace, {
      dir: "up",
      headx: -offset,
      extrax: -offset,
      flag: beam ? undefined : glyphChart.uflags[isForPipes ? 5 : 3],
      scale: SCALE * carry.scale,
    });
    if (!notehead) continue;
    notehead.highestVert = pitch + stemHeight;
    element.addExtra(notehead);
    addSlursAndTies(build, element, [[grace, notehead]], true);

    if (grace.acciaccatura) {
      const dx = -offset + (beam ? 5 : 6);
      const scale = { scalex: SCALE, scaley: SCALE };
      element.addRight(new RelativeElement("flags.ugrace", dx, 0, pitch + STEM_END, scale));
    }
    if (beam) {
      const duration = isForPipes ? SHOWN_LENGTH_FOR_PIPES : SHOWN_LENGTH;
      const abcelem = { averagepitch: pitch, minpitch: pitch, maxpitch: pitch, duration };
      beam.add({ heads: [notehead], abcelem });
    } else {
      const stem = { type: "stem", pitch2: pitch + STEM_END, linewidth: -0.6 } as const;
      element.addExtra(new RelativeElement(null, notehead.dx + notehead.w, 0, pitch + SCALE / 3, stem));
    }
    const headWidth = GlyphTable.getSymbolWidth(HEAD);
    ledgerLines(element, pitch, pitch, { headWidth, dx: notehead.dx - 1, scale: SCALE });

    if (slur) slur.addInternalNote(notehead);
    else if (hasSlur) {
      slur = new TieElem({ anchor1: notehead, anchor2: mainHead, isGrace: true });
      if (build.hint) slur.setHint();
      voice.addOther(slur);
    }
  }

  if (beam) {
    beam.calcDir();
    voice.addBeam(beam);
  }
  return room;
}
