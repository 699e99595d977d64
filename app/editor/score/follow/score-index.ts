/** Finds the drawing of each written note and rest, so that the follow cursor needn't search for it. */
import { measured } from "../../measured";
import type { DrawnElement } from "../../notation/drawn-tune";
import { isHeld } from "../../notation/played-lengths";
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
  const unseen: typeof entries = [];
  const findStaff = staffFinder();
  for (const [system, { line, voices }] of (tune.engraver?.staffgroups ?? []).entries()) {
    for (const { staff = {}, children } of voices) {
      if (staff.isTabStaff) continue;
      let before: DrawnNote | undefined;
      for (const child of children) {
        const { abcelem, hint } = child;
        if (hint || abcelem.el_type !== "note" || abcelem.startChar === undefined) continue;
        const rangeKey = `${abcelem.startChar}:${abcelem.endChar}`;
        const nodes = drawnGroups(child);
        const [first] = nodes;
        if (!first) {
          // While it sounds, the note that it belongs to is marked.
          if (before && isHeld(abcelem)) unseen.push([rangeKey, before]);
          continue;
        }
        const { topLine = 0, bottomLine = 0 } = staff;
        before = {
          nodes,
          staff: { topLine, bottomLine },
          staffNode: findStaff(first, staff),
          system: line ?? system,
        };
        entries.push([rangeKey, before]);
      }
    }
  }
  return [...unseen, ...entries];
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
