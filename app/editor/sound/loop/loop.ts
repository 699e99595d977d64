/**
 * The A/B passage: two places of one tune between which playback goes round. All views share it, and it never changes
 * the text. Beats are quarter notes from the start of the tune; A belongs to the passage, B doesn't.
 */

import { markProjectDirty, musicalError, playbackSourceTime, selectedModel } from "../../editing";
import type { MusicModel } from "../../model/model-types";
import { measureAtPosition } from "../../model/note-index";
import { beatToTime, timeToBeat } from "../../model/tempo-map";
import { Refusal, services, type TunesNumbered } from "../../platform";
import {
  type LoopRange,
  type MeasureLoop,
  type PlayedLoop,
  type PlayingSynth,
  transport,
} from "../../state/transport";
import { Velmora } from "../../state/velmora";
import { LOOP_TEXTS } from "../texts/loop";
import { showLoop } from "./controls";
import { exportLoop } from "./excerpt";
import { openDialog } from "./loop-dialog";
import { requestDraw, showPassage } from "./overlays";

export interface LoopSelection {
  readonly a: number | undefined;
  readonly b: number | undefined;
  /** Times to play; 0 goes on without end. */
  readonly count: number;
  readonly enabled: boolean;
  /** Place in the book of the tune that A and B belong to. */
  readonly tuneIndex: number;
}

/** The form in which projects keep it. */
export interface PlaybackLoop {
  startBeat: number | null;
  endBeat: number | null;
  count: number;
  enabled: boolean;
  tuneIndex: number;
}

export interface LoopChange {
  /** Let music that plays go on in the changed passage. */
  restart?: boolean;
  /** Count as an unsaved change. */
  dirty?: boolean;
}

export interface LoopSurroundings {
  /** The music that plays. Fails for a text without a model. */
  selectedModel(): MusicModel;
  tuneIndex(): number;
  /** Does music play, or is it about to? */
  isRunning(): boolean;
  /** Of the transport, in source seconds. */
  position(): number;
  /** Ends when the music sounds. */
  play(startOffset?: number): Promise<void>;
  markDirty(): void;
  refuse(error: unknown): void;
  show(selection: LoopSelection, mirror: MeasureLoop, model: MusicModel | undefined): void;
  /** For a user who wants to play a passage and has none. */
  openDialog(): void;
}

const MOST_CYCLES = 10_000;
/** Playback seconds. */
const SHORTEST_CYCLE = 0.01;
const ROUNDING = 1e-7;
/** In English: the activity log translates it. */
const NO_PLACE = LOOP_TEXTS.invalidLoop;

const lengthOf = ({ durationBeats = 0 }: Pick<MusicModel, "durationBeats">) => durationBeats;

/** While a text can't be read, or the order of its parts doesn't fit, the tune may yet become longer. */
const longestLength = (model: MusicModel | undefined) =>
  !model || (model.ast?.metaText.partOrder && !model.partOrder) ? Number.POSITIVE_INFINITY : lengthOf(model);

export function createLoop(page: LoopSurroundings) {
  let selection = emptySelection();

  function emptySelection(): LoopSelection {
    return { a: undefined, b: undefined, count: 0, enabled: false, tuneIndex: page.tuneIndex() };
  }

  /** The passage in this music; nothing when there is none, or when looping is off and that counts. */
  function bounds(model = page.selectedModel(), allowDisabled = false): LoopRange | undefined {
    const { a, b, enabled, tuneIndex } = selection;
    if (!(enabled || allowDisabled) || tuneIndex !== page.tuneIndex()) return undefined;
    if (a === undefined || b === undefined || !isPassage(a, b, model)) return undefined;
    const { tempoMap } = model;
    return { startBeat: a, endBeat: b, start: beatToTime(a, tempoMap), end: beatToTime(b, tempoMap) };
  }

  /** While the music can't be modelled, nobody knows when the passage sounds. */
  function refresh(): void {
    const { a, b, count, enabled } = selection;
    const model = knownMusic();
    const range = model && bounds(model, true);
    const measureAt = (beat: number) => measureAtPosition(model?.measures ?? [], beat, "beat")?.number ?? 1;
    const mirror: MeasureLoop = {
      active: enabled && range !== undefined,
      start: range ? measureAt(range.startBeat) : 1,
      // The measure that ends at B, not the one that begins there.
      end: range ? measureAt(Math.max(range.startBeat, range.endBeat - ROUNDING)) : 1,
      count,
      current: 0,
      ...(a !== undefined && { startBeat: a }),
      ...(b !== undefined && { endBeat: b }),
    };
    page.show(selection, mirror, model);
  }

  function knownMusic(): MusicModel | undefined {
    try {
      return page.selectedModel();
    } catch {
      return undefined;
    }
  }

  /** Ends every change that somebody made. */
  function changed({ restart = true, dirty = true }: LoopChange = {}): void {
    const wasRunning = page.isRunning();
    const position = page.position();
    refresh();
    if (dirty) page.markDirty();
    if (wasRunning && restart) void page.play(position);
  }

  function snapshot(): PlaybackLoop {
    const { a = null, b = null, count, enabled, tuneIndex } = selection;
    return { startBeat: a, endBeat: b, count, enabled, tuneIndex };
  }

  /** Fails, and changes nothing, for what is no passage of the current tune. */
  function setBeats(
    startBeat: number,
    endBeat: number,
    options: LoopChange & { count?: number; enabled?: boolean } = {},
  ): PlaybackLoop {
    const { count = selection.count, enabled = true } = options;
    const model = page.selectedModel();
    if (!isPassage(startBeat, endBeat, model) || !isCount(count)) throw new Refusal(LOOP_TEXTS.invalidLoop);
    const b = Math.min(endBeat, lengthOf(model));
    selection = { a: startBeat, b, count, enabled, tuneIndex: page.tuneIndex() };
    changed(options);
    return snapshot();
  }

  /** Sets one end, where the transport stands unless told otherwise. What can't be is told, not thrown. */
  function setPoint(point: "a" | "b", at?: number): void {
    try {
      const model = page.selectedModel();
      const length = lengthOf(model);
      const beat = at ?? cursorBeat();
      if (!(beat >= 0 && beat <= length + ROUNDING)) throw new Refusal(NO_PLACE);
      const place = Math.min(beat, length);
      const known = selection.tuneIndex === page.tuneIndex() ? selection : emptySelection();
      const a = point === "a" ? place : (known.a ?? 0);
      const b = point === "b" ? place : known.b !== undefined && known.b > a ? known.b : undefined;
      if (a >= length || (b !== undefined && b <= a)) throw new Refusal(NO_PLACE);
      selection = { ...known, a, b, enabled: known.enabled && b !== undefined && isPassage(a, b, model) };
      changed();
    } catch (error) {
      page.refuse(error);
    }
  }

  function hasPassage(): boolean {
    const model = knownMusic();
    return model !== undefined && bounds(model, true) !== undefined;
  }

  /** False when there is no passage; its dialog opens instead. */
  function setEnabled(enabled: boolean): boolean {
    if (enabled && !hasPassage()) {
      page.openDialog();
      return false;
    }
    selection = { ...selection, enabled };
    changed();
    return true;
  }

  /** As with `setEnabled`. */
  async function play(): Promise<boolean> {
    if (!hasPassage()) {
      page.openDialog();
      return false;
    }
    selection = { ...selection, enabled: true };
    refresh();
    page.markDirty();
    await page.play();
    return true;
  }

  function clear(options?: LoopChange): void {
    selection = emptySelection();
    changed(options);
  }

  /** Takes over what a project has kept, as far as it fits the music. */
  function restore(saved?: unknown): void {
    selection = adopted(saved) ?? emptySelection();
    refresh();
  }

  function adopted(saved: unknown): LoopSelection | undefined {
    if (!isPlaybackLoop(saved) || saved.tuneIndex !== page.tuneIndex()) return undefined;
    const { startBeat: a, endBeat: b, count, enabled, tuneIndex } = saved;
    return isPassage(a, b, { durationBeats: longestLength(knownMusic()) })
      ? { a, b, count, enabled: enabled === true, tuneIndex }
      : { ...emptySelection(), count };
  }

  /** After a redraw: another tune, or shorter music, may have left the passage without its place. */
  function followMusic(): void {
    const { a, b, count, tuneIndex } = selection;
    try {
      const length = longestLength(page.selectedModel());
      const isGone = (a !== undefined && a >= length) || (b !== undefined && b > length + ROUNDING);
      if (isGone || tuneIndex !== page.tuneIndex()) selection = { ...emptySelection(), count };
    } catch {
      return;
    }
    refresh();
  }

  /** The passage goes along with its tune. */
  function followTune({ numberOf }: Pick<TunesNumbered, "numberOf">): void {
    const tuneIndex = numberOf(selection.tuneIndex);
    selection = tuneIndex === undefined ? emptySelection() : { ...selection, tuneIndex };
  }

  /** Makes a prepared playback go round. Comes before its start. */
  function prepareSynth(synth: LoopedSynth, model: MusicModel): void {
    const range = bounds(model);
    if (!range) return;
    const span = (range.end - range.start) * synth.scale;
    if (span < SHORTEST_CYCLE) throw new Refusal(LOOP_TEXTS.shortLoop);
    synth.r7Loop = { ...range, span, count: selection.count, cycle: 0 };
    synth.stats.loopCyclesCompleted = 0;
  }

  /** Have all cycles been played? */
  function finished({ r7Loop, ctx, startTime }: Pick<PlayingSynth, "r7Loop" | "ctx" | "startTime">): boolean {
    if (!r7Loop || r7Loop.count === 0) return false;
    return ctx.currentTime >= startTime + r7Loop.span * r7Loop.count;
  }

  /** Where the transport stands; not rounded. */
  function cursorBeat(): number {
    const model = page.selectedModel();
    return timeToBeat(Math.min(page.position(), model.duration), model.tempoMap);
  }

  return {
    bounds,
    snapshot,
    setBeats,
    setPoint,
    setEnabled,
    play,
    clear,
    restore,
    followMusic,
    followTune,
    prepareSynth,
    finished,
    refresh,
    cursorBeat,
  };
}

export type Loop = ReturnType<typeof createLoop>;

interface LoopedSynth {
  readonly scale: number;
  readonly stats: { loopCyclesCompleted?: number };
  r7Loop?: PlayedLoop | undefined;
}

function isPassage(a: number, b: number, model: Pick<MusicModel, "durationBeats">): boolean {
  return Number.isFinite(b) && a >= 0 && b > a && b <= lengthOf(model) + ROUNDING;
}

const isCount = (count: number) => Number.isInteger(count) && count >= 0 && count <= MOST_CYCLES;

type SavedPassage = PlaybackLoop & { startBeat: number; endBeat: number };

function isPlaybackLoop(value: unknown): value is SavedPassage {
  if (typeof value !== "object" || value === null) return false;
  const { startBeat, endBeat, count } = value as Partial<Record<keyof PlaybackLoop, unknown>>;
  return (
    Number.isFinite(startBeat) && Number.isFinite(endBeat) && typeof count === "number" && isCount(count)
  );
}

const pageLoop: Loop = createLoop({
  selectedModel,
  tuneIndex: () => Velmora.tuneIndex,
  isRunning: () => transport.isPlaying || transport.transportPreparing,
  position: playbackSourceTime,
  play: (startOffset = 0) => services.transport.play({ startOffset }),
  markDirty: () => markProjectDirty(),
  refuse: musicalError,
  show(selection, mirror, model) {
    transport.measureLoop = mirror;
    showLoop(selection, mirror, model);
    showPassage(selection);
  },
  openDialog: () => openDialog(pageLoop),
});

/** The page's one passage. */
export const ABCLoop = Object.freeze({
  ...pageLoop,
  open: () => openDialog(pageLoop),
  /** Shows the passage in the views; in the score only when its drawing has changed. */
  requestDraw,
  export: (format: string) => exportLoop(format, (model) => pageLoop.bounds(model, true)),
});
