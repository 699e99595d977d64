/** The piano roll as a view: the music that it shows, its place in it, and the playhead that moves through it. */
import { buildPianoRollData, musicalError, playbackSourceTime } from "../../editing";
import { measured } from "../../measured";
import type { EditableModel } from "../../model/model-types";
import {
  appCancelFrame,
  appElement,
  appRequestFrame,
  type GridContext,
  isViewVisible,
  type TunesNumbered,
} from "../../platform";
import { startPaintLoop } from "../../score";
import { ABCLoop } from "../../sound";
import { documentState, type OpenDocument } from "../../state/document";
import { pianoRoll } from "../../state/piano-roll";
import { transport } from "../../state/transport";
import { Velmora } from "../../state/velmora";
import { centredOnNotes, withinRows } from "./coordinates";
import { drawPianoRollLegend } from "./legend";
import { paintPianoRollFrame, updatePianoRollPlayhead } from "./paint";
import { preparePianoRollCanvas } from "./surface";

/** What was last in sight: the scroll position belongs to this music, in a view of this height. */
let placed: { music: OpenMusic | undefined; height: number } = { music: undefined, height: 0 };
/** Music that can't be read. It is told once. */
let unreadable = "";

/** The copy that both grids show. */
export function openPianoRollData(): EditableModel | undefined {
  pianoRoll.prData ??= readMusic();
  const { prData } = pianoRoll;
  if (prData && isViewVisible("pianoroll")) place(prData);
  return prData;
}

/** Music that wasn't in sight begins at its start, in the middle of its pitches. The middle stays in a view of any height. */
function place({ notes }: EditableModel): void {
  const { prScroll, prZoom } = pianoRoll;
  const height = appElement("piano-roll-wrap")?.clientHeight ?? 0;
  if (!isPlaced()) {
    prScroll.x = 0;
    prScroll.y = centredOnNotes(notes, prZoom.y, height) ?? prScroll.y;
  } else if (height !== placed.height) {
    prScroll.y = withinRows(prScroll.y + (placed.height - height) / 2, prZoom.y, height);
  }
  placed = { music: openMusic(), height };
}

/** An edit leaves it the same. */
interface OpenMusic {
  readonly document: OpenDocument;
  readonly tuneIndex: number | undefined;
  readonly source: string;
}

const openMusic = (): OpenMusic => ({
  document: documentState.openDocument,
  tuneIndex: Velmora.tuneIndex,
  source: transport.playbackSource,
});

function isPlaced(): boolean {
  const { document, tuneIndex, source } = openMusic();
  const { music } = placed;
  return music?.document === document && music.tuneIndex === tuneIndex && music.source === source;
}

/** The tune in sight has got another number. */
export function followPlacedTune({ numberOf }: TunesNumbered): void {
  const { tuneIndex } = placed.music ?? {};
  if (!placed.music || tuneIndex === undefined) return;
  placed = { ...placed, music: { ...placed.music, tuneIndex: numberOf(tuneIndex) } };
}

export function rollPlace(): GridContext["prPlace"] {
  return isPlaced() ? { ...pianoRoll.prScroll, height: placed.height } : undefined;
}

export function returnToRollPlace(place: GridContext["prPlace"]): void {
  if (!place) return;
  const { x, y, height } = place;
  pianoRoll.prScroll = { x, y };
  placed = { music: openMusic(), height };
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

export function stopPianoRollPlayhead(): void {
  appCancelFrame(pianoRoll.prPlayheadRAF);
  pianoRoll.prPlayheadRAF = undefined;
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
