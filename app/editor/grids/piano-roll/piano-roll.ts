/** The piano roll as a view: the music that it shows, its place in it, and the playhead that moves through it. */
import { buildPianoRollData, musicalError, playbackSourceTime, stopPianoRollPlayhead } from "../../editing";
import { measured } from "../../measured";
import type { EditableModel } from "../../model/model-types";
import { appElement, appRequestFrame, isViewVisible } from "../../platform";
import { startPaintLoop } from "../../score";
import { ABCLoop } from "../../sound";
import { documentState, type OpenDocument } from "../../state/document";
import { pianoRoll } from "../../state/piano-roll";
import { transport } from "../../state/transport";
import { Velmora } from "../../state/velmora";
import { centredOnNotes } from "./coordinates";
import { drawPianoRollLegend } from "./legend";
import { paintPianoRollFrame, updatePianoRollPlayhead } from "./paint";
import { preparePianoRollCanvas } from "./surface";

/** The music to which the scroll position belongs. An edit keeps it. */
let placed: { document?: OpenDocument; tune?: number; source?: string } = {};
/** Music that can't be read. It is told once. */
let unreadable = "";

/** The copy that both grids show. Other music than before begins at its start, in the middle of its pitches. */
export function openPianoRollData(): EditableModel | undefined {
  pianoRoll.prData ??= readMusic();
  const { prData, prScroll, prZoom } = pianoRoll;
  if (!prData) return undefined;
  const music = { document: documentState.openDocument, tune: Velmora.tuneIndex, source: prData.source };
  const isKnown = placed.document === music.document && placed.tune === music.tune;
  if (isKnown && placed.source === music.source) return prData;
  placed = music;
  const height = appElement("piano-roll-wrap")?.clientHeight ?? 0;
  prScroll.x = 0;
  prScroll.y = centredOnNotes(prData.notes, prZoom.y, height) ?? prScroll.y;
  return prData;
}

function readMusic(): EditableModel | undefined {
  const music = [Velmora.revision, Velmora.tuneIndex, transport.playbackSource].join();
  if (music === unreadable) return undefined;
  try {
    return buildPianoRollData();
  } catch (error) {
    unreadable = music;
    musicalError(error);
    return undefined;
  }
}

/** Brings the whole view up to date. Music that can't be read leaves it empty. */
export const renderPianoRoll = measured("piano", "renderPianoRoll", (): void => {
  if (!isViewVisible("pianoroll")) return;
  openPianoRollData();
  const surface = preparePianoRollCanvas();
  if (!surface) return;
  paintPianoRollFrame(surface, playbackSourceTime());
  drawPianoRollLegend();
  ABCLoop.requestDraw();
});

let frame: number | undefined;

/** Draws the view in the next frame, however often the mouse asks for it. */
export function requestPianoRoll(): void {
  if (frame !== undefined) return;
  frame = appRequestFrame(() => {
    frame = undefined;
    renderPianoRoll();
  });
}

/** Follows the playback until that ends or the view is hidden. */
export function startPianoRollPlayhead(): void {
  stopPianoRollPlayhead();
  startPaintLoop(followPlayback, (token) => {
    pianoRoll.prPlayheadRAF = token;
  });
}

function followPlayback(): boolean {
  if (!transport.isPlaying || !isViewVisible("pianoroll")) return false;
  const surface = preparePianoRollCanvas();
  if (surface && paintPianoRollFrame(surface, playbackSourceTime(), true)) ABCLoop.requestDraw();
  return true;
}

/** The transport has stopped, or its cursor was set elsewhere. */
export function showTransportCursor(): void {
  if (pianoRoll.prData && isViewVisible("pianoroll")) updatePianoRollPlayhead(playbackSourceTime());
}
