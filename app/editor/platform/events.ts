/**
 * The page's events: what happened, who hears it and in which order.
 *
 * A subsystem that wants to hear an event has its place in the list here, so that the order never depends
 * on which module was loaded first.
 */
import type { TextChange, Writer } from "../state/code-editor";
import { errorMessage } from "./errors";
import { logDetails } from "./log/entries";

export interface Listener<Detail, Name extends string> {
  readonly name: Name;
  run(detail: Detail): void;
}

export interface PageEvent<Detail, Name extends string> {
  /** Takes the listener's place in the order. Returns how to leave it. */
  on(listener: Listener<Detail, Name>): () => void;
  /** Runs the listeners in their order. One that throws is logged, and the rest go on. */
  fire(detail: Detail): void;
  /** What a new listener is told at once, for events whose past still counts. */
  replay?: () => Iterable<Detail>;
}

export interface SourceChange {
  /** The last one in the text comes first. */
  readonly changes: readonly TextChange[];
  readonly writer: Writer;
}

/** The number that a tune of the book has now, by the one that it had; nothing for a tune that is gone. */
export type NewTuneNumber = (former: number) => number | undefined;

export interface TunesNumbered {
  readonly numberOf: NewTuneNumber;
  /** Those that have done it. */
  readonly changes: readonly TextChange[];
}

export interface TuneSelected {
  readonly tuneIndex: number;
  /** The tune that was shown before. */
  readonly former: number;
}

export interface TuneInfo {
  readonly title: string;
  readonly dirty: boolean;
  readonly databaseOpen: boolean;
}

export interface HistoryState {
  /** Steps that can be undone and made again. */
  readonly undo: number;
  readonly redo: number;
  /** Text was typed that is no step of its own yet; it counts among those to undo. */
  readonly pendingText: boolean;
}

export interface HistoryChange extends HistoryState {
  /** What has just been done; absent after an edit or a load. */
  readonly step?: "undo" | "redo" | undefined;
}

export interface StopOptions {
  /** Keep the position that playback has reached; it is kept unless this is false. */
  keepCursor?: boolean;
  /** Accepted from callers; changes nothing. */
  keepLoop?: boolean;
}

export type StopStepName =
  | "startup"
  | "graphicalAudition"
  | "midiKeyboard"
  | "audioAnalysis"
  | "midiImport"
  | "trackerAudition"
  | "preview";

export const events = {
  /** Every change of the ABC text, told at once. */
  sourceChanged: pageEvent<SourceChange>()("sourceChanged", [
    // Keeps the state before the first key as it was left.
    "history",
    "tuneNumbers",
    "annotationAnchors",
    "scorePages",
    "midiKeyboard",
    "recovery",
  ]),
  /** What was typed has given tunes of the book other numbers: who keeps something by such a number takes it along. */
  tunesNumbered: pageEvent<TunesNumbered>()("tunesNumbered", [
    "annotations",
    "score",
    "follow",
    "loop",
    "tempo",
    "musicians",
    "pianoRoll",
  ]),
  /** Text, tune or source are others now, or an edited copy was given up: what was derived from the music is void. */
  musicChanged: pageEvent()("musicChanged", ["diagnostics", "follow"]),
  /** The views were redrawn, or a failure to do so was reported. */
  viewShown: pageEvent()("viewShown", [
    "annotationAnchors",
    "commandLabels",
    "measure",
    "tablature",
    "loop",
    "voicePanel",
  ]),
  /** Somebody asked for a view; also for the one that is shown and for one that doesn't exist. */
  beforeViewMode: pageEvent<{ readonly mode: string }>()("beforeViewMode", ["midiKeyboard"]),
  viewMode: pageEvent<{ readonly mode: string }>()("viewMode", ["blinkMark", "diagram", "tablature"]),
  /** Layout or visibility changed, or a view moved into a window or back. */
  workspaceChanged: pageEvent()("workspaceChanged", [
    "scoreSurface",
    "scoreLayout",
    "viewWindows",
    "diagram",
    "tablature",
  ]),
  dropdownToggled: pageEvent<{ readonly id: string; readonly open: boolean }>()("dropdownToggled", [
    "menuFit",
  ]),
  /** A late listener hears of every live document, the main one included. */
  viewDocumentAdded: pageEvent<{ readonly document: Document }>()("viewDocumentAdded", [
    "theme",
    "economyMode",
    "loopGestures",
  ]),

  tuneSelected: pageEvent<TuneSelected>()("tuneSelected", ["tempo", "transport"]),
  tuneInfoChanged: pageEvent<TuneInfo>()("tuneInfoChanged", ["commandLabels", "clock"]),
  /** The user has changed something. While a gesture goes on, the change is no step of the history yet. */
  projectDirty: pageEvent<{ readonly isGesture: boolean }>()("projectDirty", [
    "trackerHeader",
    "history",
    "recovery",
  ]),
  historyChanged: pageEvent<HistoryChange>()("historyChanged", ["frontPanel", "trackerTools"]),

  /** The tracker shows other rows, another selection or its cursor elsewhere. */
  trackerShown: pageEvent()("trackerShown", ["inputStatus", "editTools"]),

  /** The score was drawn and indexed. */
  scoreIndex: pageEvent()("scoreIndex", ["loop", "history"]),
  pitchSelected: pageEvent()("pitchSelected", ["commandLabels"]),
  /** Followed voice, scroll lock or the follow switch changed. */
  followChanged: pageEvent()("followChanged", ["tablature"]),

  /**
   * Whatever sounds or is about to must end now. Comes before every stop, also when nothing plays, so who has
   * nothing to do returns at once.
   */
  beforeStop: pageEvent<StopOptions>()<StopStepName>("beforeStop", [
    "startup",
    "graphicalAudition",
    "midiKeyboard",
    "audioAnalysis",
    "midiImport",
    "trackerAudition",
    "preview",
  ]),
  stopped: pageEvent()("stopped", ["scoreRefresh", "clock", "measure", "tablature", "pianoRoll"]),
  /** The position of the stopped transport changed. */
  cursor: pageEvent()("cursor", ["clock", "measure", "tablature", "pianoRoll"]),
  tempo: pageEvent()("tempo", ["clock", "loop"]),
  /** Playback changed between the ABC text and the working MIDI. */
  source: pageEvent()("source", ["clock"]),
};

function pageEvent<Detail = void>() {
  return <Name extends string>(event: string, order: readonly Name[]): PageEvent<Detail, Name> => {
    let listeners: readonly Listener<Detail, Name>[] = [];

    function tell(listener: Listener<Detail, Name>, detail: Detail): void {
      try {
        listener.run(detail);
      } catch (error) {
        logDetails(`${event}: ${errorMessage(error)}`, "err");
      }
    }

    return {
      on(listener) {
        if (listeners.some(({ name }) => name === listener.name)) {
          throw new Error(`"${listener.name}" already listens to "${event}"`);
        }
        listeners = [...listeners, listener].sort((a, b) => order.indexOf(a.name) - order.indexOf(b.name));
        for (const detail of this.replay?.() ?? []) tell(listener, detail);
        return () => {
          listeners = listeners.filter((other) => other !== listener);
        };
      },
      fire(detail) {
        for (const listener of listeners) tell(listener, detail);
      },
    };
  };
}
