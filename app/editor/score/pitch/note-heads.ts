/** Tells which note of the music a drawn head writes: by its place in the text and its step, never by its order. */
import { getABCModel } from "../../editing";
import type { ModelNote } from "../../model/model-types";
import { collectAstElements } from "../../model/tune-source";
import { pitchName } from "../../model/writer/values";
import { isNote, type NoteElement } from "../../notation/elements";
import type { ParsedTune } from "../../notation/tune-record";
import { isSvgElement, tr } from "../../platform";
import { documentState } from "../../state/document";
import { type ScoreHead, scoreInputState } from "../../state/score-input";
import { annotateClickedNote } from "../annotations/gestures";
import { drawnScore } from "../score-surface";
import { makeSvg } from "../svg";
import { selectScorePitch } from "./selected-note";

/** After every engraving, also after one that drew nothing. Measures nothing, so that no layout is forced. */
export function attachNoteClick(): void {
  const drawing = drawnScore();
  const [tune] = drawing?.tunes ?? [];
  drawing?.surface.addEventListener("click", annotateClickedNote);
  scoreInputState.records = tune ? boundHeads(tune, getABCModel().notes) : [];
  for (const [number, head] of scoreInputState.records.entries()) markHead(head, number);

  const { selected, records } = scoreInputState;
  const isSameText = selected !== undefined && selected.abc === drawing?.text;
  selectScorePitch(isSameText ? records.find(({ note }) => note.sourceId === selected.sourceId) : undefined);
}

function markHead({ node, note }: ScoreHead, number: number): void {
  if (!CSS.supports("pointer-events", "bounding-box")) node.before(holeCover(node, number));
  node.setAttribute("data-score-pitch", String(number));
  node.setAttribute("tabindex", "0");
  node.setAttribute("role", "button");
  node.style.touchAction = "none";
  nameHead({ node, note });
}

/** Firefox lets the pointer fall through a white head. Either of its two outlines, unseen below it, closes the hole. */
function holeCover(node: SVGElement, number: number): SVGElement {
  const [d = ""] = /M[^M]*$/.exec(node.getAttribute("d") ?? "") ?? [];
  const transform = node.getAttribute("transform") ?? "";
  return makeSvg(node.ownerDocument, "path", { d, transform, fill: "none", "data-score-pitch": number });
}

function nameHead({ node, note }: ScoreHead): void {
  node.setAttribute("aria-label", `${tr("Selected note")}: ${pitchName(note.midi)}`);
}

/** The page's translation passes the score over. */
export function nameHeads(): void {
  scoreInputState.records.forEach(nameHead);
}

interface DrawnHead {
  node: SVGElement;
  /** Characters of the written note, and the step that the head stands on. */
  key: string;
}

const headKey = (start: number | undefined, end: number | undefined, step: number | undefined) =>
  `${start}:${end}:${step}`;

function boundHeads(tune: ParsedTune, notes: readonly ModelNote[]): ScoreHead[] {
  const written = collectAstElements(tune).flatMap(({ el }) => (isNote(el) && el.pitches ? el : []));
  const byKey = notesByHead(notes, new Set(written.map(({ startChar }) => startChar)));
  return written.flatMap(drawnHeads).flatMap(({ node, key }) => {
    const [note, ...others] = byKey.get(key) ?? [];
    // One written head may sound several times. Two heads on one step can't be told apart.
    return note && others.every(({ sourceId }) => sourceId === note.sourceId) ? { node, note } : [];
  });
}

/** Only of the notes that are drawn: the tune may have many pages. A tied note has a head in each of its segments. */
function notesByHead(
  notes: readonly ModelNote[],
  drawnStarts: ReadonlySet<number | undefined>,
): Map<string, ModelNote[]> {
  const byKey = new Map<string, ModelNote[]>();
  for (const note of notes) {
    if (note.grace) continue;
    for (const { start, end } of note.segments ?? []) {
      if (!drawnStarts.has(start)) continue;
      const key = headKey(start, end, note.diatonic);
      const others = byKey.get(key);
      if (others) others.push(note);
      else byKey.set(key, [note]);
    }
  }
  return byKey;
}

function drawnHeads({ startChar, endChar, pitches = [], abselem }: NoteElement): DrawnHead[] {
  return (abselem?.heads ?? []).flatMap(({ graphelem }, place) => {
    const step = pitches[place]?.pitch;
    return isSvgElement(graphelem) && step !== undefined
      ? { node: graphelem, key: headKey(startChar, endChar, step) }
      : [];
  });
}

export interface NotePositionInABC {
  start: number;
  end: number;
  /** Of the start, counted from 0. */
  line: number;
  ch: number;
  len: number;
}

/** The characters of a note in the code pane. */
export function findNotePositionInABC(
  _abc: string,
  { sourceStart: start, sourceEnd: end }: Pick<ModelNote, "sourceStart" | "sourceEnd">,
): NotePositionInABC | undefined {
  const { editor } = documentState;
  if (!editor || start === undefined || end === undefined) return undefined;
  return { start, end, ...editor.position(start), len: end - start };
}
