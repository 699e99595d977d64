/** Reads everything that a follow paint needs of the page, before it writes anything. */
import { appElement, uiRect, uiScale } from "../../platform";
import { documentState } from "../../state/document";
import { efficiencyState } from "../../state/efficiency";
import { type DrawnNote, followState } from "../../state/follow";
import { collectDrawnScoreNoteHeads, followAxis, type ScoreFollowFrame } from "./geometry";

export interface ABCFollowFrame {
  /** Scroll position now. */
  info: { left: number; top: number };
  /** Scroll position wanted. */
  left: number;
  top: number;
}

/** Narrowest stretch of text that the pane is taken to show, and how much of a range is kept in view, in pixels. */
const NARROWEST_TEXT = 20;
const SHORTEST_RANGE = 6;
const FIRST_OF_LINES = 10;

export function readScoreFollowFrame(drawn: DrawnNote | undefined): ScoreFollowFrame | undefined {
  const paper = appElement("paper");
  if (!paper) return undefined;
  const pane = {
    paper,
    width: paper.clientWidth,
    height: paper.clientHeight,
    left: paper.scrollLeft,
    top: paper.scrollTop,
    scrollWidth: paper.scrollWidth,
    scrollHeight: paper.scrollHeight,
    clientLeft: paper.clientLeft,
    clientTop: paper.clientTop,
  };
  const node = drawn?.nodes.find(({ isConnected }) => isConnected);
  if (!node || pane.width < 1 || pane.height < 1) return pane;
  const staff = drawn?.staffNode;
  const head = collectDrawnScoreNoteHeads(node)[0] ?? node.querySelector('path[data-name^="rests."]') ?? node;
  efficiencyState.counts.scoreReads += 1;
  return { ...pane, nr: uiRect(head), pr: uiRect(paper), sr: staff?.isConnected ? uiRect(staff) : undefined };
}

/** Where the code pane must scroll to keep these characters in view; nothing while it may scroll freely. */
export function readABCFollowFrame({
  start,
  end,
}: {
  start: number;
  end: number;
}): ABCFollowFrame | undefined {
  const { editor } = documentState;
  if (!editor || !followState.prefs.locked) return undefined;
  const info = editor.scrollInfo();
  if (info.clientWidth < 1 || info.clientHeight < 1) return undefined;

  const pane = uiRect(editor.element);
  const gutter = editor.gutterWidth();
  const place = (offset: number) => {
    const { left, top, bottom } = editor.coordinates(offset);
    return {
      x: left / uiScale() - pane.left - gutter + info.left,
      top: top / uiScale() - pane.top + info.top,
      bottom: bottom / uiScale() - pane.top + info.top,
    };
  };
  const first = place(start);
  const last = place(end);
  const isOneLine = editor.position(start).line === editor.position(end).line;
  const right = isOneLine ? Math.max(first.x + SHORTEST_RANGE, last.x) : first.x + FIRST_OF_LINES;
  const bottom = Math.max(first.top + editor.lineHeight(), first.bottom);
  const width = Math.max(NARROWEST_TEXT, info.clientWidth - gutter);
  efficiencyState.counts.abcReads += 1;
  return {
    info,
    left: followAxis(info.left, first.x, right, width, Math.max(width, info.width - gutter)),
    top: followAxis(info.top, first.top, bottom, info.clientHeight, info.height),
  };
}
