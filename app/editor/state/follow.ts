/** The score-follow cursor: the followed voice, its timeline and what is marked now. */
import type { MusicModel, Track } from "../model/model-types";

/** One written slot of the followed voice. */
export interface FollowEvent {
  /** Quarter notes from the start of the tune. */
  beat: number;
  endBeat: number;
  track: number;
  rest: boolean;
  /** Characters of the ABC text without surrounding blanks, `end` exclusive. */
  range: { start: number; end: number };
  sourceStart: number;
  sourceEnd: number;
  /** Key of the slot in `scoreIndex`. */
  rangeKey: string;
  text: string;
}

/** A follow event on the playback timeline, in playback seconds. */
export interface PlaybackMapEntry extends FollowEvent {
  timeSec: number;
  endSec: number;
  durSec: number;
  abcRanges: { start: number; end: number }[];
  texts: string[];
  measureNum: number;
}

export interface FollowVoice {
  key: string;
  track: Track;
  events: FollowEvent[];
}

/** Where a written note or rest stands in the drawn score. */
export interface DrawnNote {
  nodes: SVGElement[];
  staff: { topLine: number; bottomLine: number };
  staffNode: SVGElement | undefined;
  system: number;
}

export interface FollowState {
  /** Follow is switched on. */
  playbackSyncEnabled: boolean;
  playbackMap: PlaybackMapEntry[];
  /** Position in `playbackMap` of the marked event; -1 for none. */
  currentPlaybackIdx: number;
  /** Frame token of the follow loop. */
  playbackRAF: number | undefined;
  /** Marks in the ABC pane. */
  activeCmMarkers: { clear(): void }[];
  /** The cursor bar over the score. */
  playbackCursor: HTMLElement | undefined;

  model: MusicModel | undefined;
  voices: FollowVoice[];
  voice: FollowVoice | undefined;
  /** `locked`: scroll to keep the played note in view. `voices`: tune index as text → voice key. */
  prefs: { locked: boolean; voices: Record<string, string> };
  /** "start:end" of the written element → its drawing. */
  scoreIndex: Map<string, DrawnNote>;
  activeSvg: Set<SVGElement>;
  geometryDirty: boolean;
  revealNeeded: boolean;
  /** Last painted event; -2 before any paint, -1 before the first event. */
  lastIndex: number;
  lastActive: boolean | undefined;
  lastMode: string | undefined;
  lastStatus: string;
  /** The model whose time axis the map uses: from ABC or from the working MIDI. */
  timeModel: MusicModel | undefined;
  timelineKey: string | undefined;
  layoutObserver: ResizeObserver | undefined;
  painting: boolean;
  revision: number;
}

export const followState: FollowState = {
  playbackSyncEnabled: true,
  playbackMap: [],
  currentPlaybackIdx: -1,
  playbackRAF: undefined,
  activeCmMarkers: [],
  playbackCursor: undefined,
  model: undefined,
  voices: [],
  voice: undefined,
  prefs: { locked: true, voices: {} },
  scoreIndex: new Map(),
  activeSvg: new Set(),
  geometryDirty: true,
  revealNeeded: true,
  lastIndex: -2,
  lastActive: undefined,
  lastMode: undefined,
  lastStatus: "",
  timeModel: undefined,
  timelineKey: undefined,
  layoutObserver: undefined,
  painting: false,
  revision: 0,
};
