/** Groups the short notes of a voice that are written without white space between them. */
import type { NoteElement } from "../elements";
import { noteShape } from "../note-shape";

/** Exponent of the longest note without a flag. */
const QUARTER = 2;

export interface BeamGrouping {
  add(note: NoteElement): void;
  /** White space: the next note begins another group. */
  separate(): void;
  /** A bar line or anything else that no beam crosses. */
  end(): void;
}

/** A note is judged when the next one comes, because a broken rhythm behind it still changes its length. */
export function createBeamGrouping(): BeamGrouping {
  let latest: NoteElement | undefined;
  let separated = false;
  let first: NoteElement | undefined;
  let last: NoteElement | undefined;

  function closeGroup(): void {
    if (first && last && first !== last) {
      first.startBeam = true;
      last.endBeam = true;
    }
    first = undefined;
    last = undefined;
  }

  function judgeLatest(): void {
    if (!latest) return;
    const { rest, duration } = latest;
    const isShort = duration > 0 ? noteShape(duration).exponent > QUARTER : rest !== undefined;
    if (!isShort) closeGroup();
    else if (!rest) {
      first ??= latest;
      last = latest;
    }
    latest = undefined;
  }

  function end(): void {
    judgeLatest();
    closeGroup();
    separated = false;
  }

  return {
    add(note) {
      if (separated) end();
      else judgeLatest();
      latest = note;
    },
    separate() {
      separated = true;
    },
    end,
  };
}
