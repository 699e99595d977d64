/** The beams of sixteenths and shorter notes, which lie under the main beam of a group and may cover a part of it. */

import { noteShape } from "../../note-shape";
import type { BeamElem, BeamedElement, BeamedPitches, BeamSegment } from "../elements/beam";
import { beamedPitches } from "../elements/beam";
import { heightAt, stemEdges, stemHead } from "./beam-line";

const STUB = 5;

/** A beam that has started and may go on over the next note. Level 0 is the sixteenths' beam. */
interface OpenBeam {
  startX: number;
  startY: number;
  isShared: boolean;
  /** Where the beam is interrupted: its start, then the ends of each gap. */
  breaks?: number[];
}

/** Steps from beam to beam. */
function beamDistance({ isgrace }: BeamElem): number {
  return isgrace ? 1 : 1.5;
}

/** Steps that the shorter beams of the group take under the main one. */
export function depthOfShorterBeams(beam: BeamElem): number {
  const levels = beam.elems.map(({ abcelem }) => levelsOf(beamedPitches(abcelem) ?? { duration: 0 }));
  return Math.max(...levels) * beamDistance(beam);
}

/** Steps that the stems must be longer: two beams fit on a plain stem, each further one needs its own room. */
export function roomForShorterBeams(beam: BeamElem): number {
  return Math.max(0, depthOfShorterBeams(beam) - beamDistance(beam));
}

export function addShorterBeams(beam: BeamElem, main: BeamSegment): void {
  const { stemsUp } = beam;
  const distance = beamDistance(beam) * (stemsUp ? -1 : 1);
  const levelHeight = (x: number, level: number) => heightAt(main, x) + distance * (level + 1);
  const open: OpenBeam[] = [];
  let previous: BeamedElement | undefined;

  for (const [index, element] of beam.elems.entries()) {
    const source = beamedPitches(element.abcelem);
    const edges = stemEdges(element, stemsUp);
    const width = stemHead(element, stemsUp)?.w ?? 0;
    if (!source || source.rest || !edges) continue;
    const x = stemsUp ? edges.right : edges.left;

    for (let level = 0; level < levelsOf(source); level++) {
      const started = open[level];
      if (!started) {
        open[level] = { startX: edges.left, startY: levelHeight(x, level), isShared: false };
        continue;
      }
      started.isShared = true;
      if (previous && source.beambr && source.beambr <= level + 1)
        interrupt(started, stemEdges(previous, stemsUp)?.left ?? x, edges.right, width);
    }

    const going = levelsGoingOn(beam.elems.slice(index + 1));
    while (open.length > going) {
      const level = open.length - 1;
      const ended = open.pop();
      if (!ended) break;
      const endX = ended.isShared ? x : x + (previous ? -STUB : STUB);
      const segment: BeamSegment = {
        startX: ended.startX,
        startY: ended.startY,
        endX,
        endY: levelHeight(endX, level),
        dy: main.dy,
      };
      if (ended.breaks) segment.split = closeBreaks(ended.breaks, endX, width);
      beam.addBeam(segment);
    }
    previous = element;
  }
}

/** Number of beams under the main one that a note needs. */
function levelsOf({ duration }: Pick<BeamedPitches, "duration">): number {
  return Math.max(0, noteShape(duration || 0.25).exponent - 3);
}

/** Number of shorter beams that go on over the rests to the next note; none behind the last note. */
function levelsGoingOn(following: readonly BeamedElement[]): number {
  let levels = Number.POSITIVE_INFINITY;
  for (const element of following) {
    const source = beamedPitches(element.abcelem);
    if (!source) continue;
    levels = Math.min(levels, levelsOf(source));
    if (!source.rest) return levels;
  }
  return 0;
}

/** Opens a gap from one stem to the next. A note between two gaps keeps a stub as wide as its head. */
function interrupt(beam: OpenBeam, from: number, to: number, width: number): void {
  beam.breaks ??= [beam.startX];
  const last = beam.breaks.at(-1) ?? beam.startX;
  beam.breaks.push(last >= from ? from + width : from, to);
}

function closeBreaks(breaks: readonly number[], endX: number, width: number): number[] {
  const gapEnd = breaks.at(-1) ?? endX;
  return [...breaks.slice(0, -1), endX <= gapEnd ? gapEnd - width : gapEnd, endX];
}
