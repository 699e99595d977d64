/** Finds the drawing of each written note and rest, so that the follow cursor needn't search for it. */
import { measured } from "../../measured";
import type { DrawnElement } from "../../notation/drawn-tune";
import type { ParsedTune } from "../../notation/tune-record";
import { events, isSvgElement, isViewVisible } from "../../platform";
import { type DrawnNote, followState } from "../../state/follow";
import { drawnScore } from "../score-surface";
import { collectDrawnScoreStaffs, findDrawnScoreStaff } from "./geometry";

/** After every engraving, also after one that drew nothing. */
export const rebuildFollowScoreIndex = measured("score", "rebuildFollowScoreIndex", (): void => {
  const tunes = isViewVisible("score") ? (drawnScore()?.tunes ?? []) : [];
  // Of a note that is drawn twice the first drawing counts.
  followState.scoreIndex = new Map(tunes.flatMap(drawnNotesOf).reverse());
  followState.activeSvg.clear();
  followState.geometryDirty = true;
  followState.revealNeeded = true;
  followState.lastIndex = -2;
  events.scoreIndex.fire();
});

function drawnNotesOf(tune: ParsedTune): [rangeKey: string, note: DrawnNote][] {
  const entries: [string, DrawnNote][] = [];
  const findStaff = staffFinder();
  for (const [system, { line, voices }] of (tune.engraver?.staffgroups ?? []).entries()) {
    for (const { staff = {}, children } of voices) {
      if (staff.isTabStaff) continue;
      for (const child of children) {
        const { abcelem, hint } = child;
        if (hint || abcelem.el_type !== "note" || abcelem.startChar === undefined) continue;
        const nodes = drawnGroups(child);
        const [first] = nodes;
        if (!first) continue;
        const { topLine = 0, bottomLine = 0 } = staff;
        entries.push([
          `${abcelem.startChar}:${abcelem.endChar}`,
          {
            nodes,
            staff: { topLine, bottomLine },
            staffNode: findStaff(first, staff),
            system: line ?? system,
          },
        ]);
      }
    }
  }
  return entries;
}

function drawnGroups({ elemset = [] }: DrawnElement): SVGElement[] {
  return elemset.filter(isSvgElement).filter((node) => node.matches(".ravix-note, .ravix-rest"));
}

type Staff = Parameters<typeof findDrawnScoreStaff>[0];

/** Measures the staffs of each drawing once, and looks each engraved staff up once. */
function staffFinder() {
  const drawings = new Map<SVGSVGElement | null, ReturnType<typeof collectDrawnScoreStaffs>>();
  const found = new Map<Staff, SVGElement | undefined>();
  return (node: SVGElement, staff: Staff): SVGElement | undefined => {
    if (found.has(staff)) return found.get(staff);
    const svg = node.ownerSVGElement;
    const staffs = drawings.get(svg) ?? (svg ? collectDrawnScoreStaffs(svg) : []);
    drawings.set(svg, staffs);
    const drawn = findDrawnScoreStaff(staff, staffs);
    found.set(staff, drawn);
    return drawn;
  };
}
