/** Lays out, once the notes of a voice have their places, what hangs on them: beams first, then the marks around. */
import { ScoreElement } from "../elements/element";
import type { VoiceColumn } from "../elements/system";
import { heightAt } from "./beam-line";
import { computeBeam } from "./beams";
import { assignChordLanes } from "./chord-lanes";
import { placeHairpins } from "./hairpins";
import { liftOrnaments, liftOverCurve, liftWords } from "./ornaments";
import { addStrokes } from "./strokes";
import { placeTrill } from "./trills";
import { lanePlacement } from "./triplets";

/** Steps between a beam and an ornament over it. */
const BEAM_GAP = 1.5;

/** Also widens the staff to all that was added. */
export function layOutBeamsAndTriplets(voice: VoiceColumn): void {
  for (const beam of voice.beams) {
    if (beam === "bar") continue;
    computeBeam(beam);
    const [main] = beam.beams;
    for (const element of [...beam.elems, beam.mainNote]) {
      if (!(element instanceof ScoreElement)) continue;
      if (main && !beam.isgrace) liftOrnaments(element, () => heightAt(main, element.x), BEAM_GAP);
      voice.adjustRange(element);
    }
  }
  addStrokes(voice);
  const curves = voice.otherchildren.filter((mark) => mark !== "bar" && mark.type === "TieElem");
  for (const curve of curves) {
    // Texts and marks stand clear of the curves.
    const [top, bottom] = curve.getYBounds(voice.markStart, voice.markEnd);
    voice.adjustRange({ top, bottom });
    liftOverCurve(curve, voice);
  }
  liftWords(voice);
  assignChordLanes(voice);
  placeHairpins(voice);
  for (const mark of voice.otherchildren) {
    if (mark === "bar") continue;
    if (mark.type === "TripletElem") {
      lanePlacement(mark, curves, voice.voicenumber > 0);
      voice.adjustRange(mark);
    } else if (mark.type === "TrillElem") placeTrill(mark, voice);
  }
  const { staff } = voice;
  if (!staff) return;
  staff.top = Math.max(staff.top, voice.top ?? staff.top);
  staff.bottom = Math.min(staff.bottom, voice.bottom ?? staff.bottom);
}
