/** Note entry in the tracker from the computer keyboard. */

/**
 * Physical key → semitones above the C of the entry octave: a lower and an upper row of piano keys, which
 * overlap by five. The order matters to whoever looks a key up by its offset.
 */
export const TRACKER_KEY_OFFSETS: Readonly<Record<string, number>> = Object.freeze({
  KeyZ: 0,
  KeyS: 1,
  KeyX: 2,
  KeyD: 3,
  KeyC: 4,
  KeyV: 5,
  KeyG: 6,
  KeyB: 7,
  KeyH: 8,
  KeyN: 9,
  KeyJ: 10,
  KeyM: 11,
  Comma: 12,
  KeyL: 13,
  Period: 14,
  Semicolon: 15,
  Slash: 16,
  KeyQ: 12,
  Digit2: 13,
  KeyW: 14,
  Digit3: 15,
  KeyE: 16,
  KeyR: 17,
  Digit5: 18,
  KeyT: 19,
  Digit6: 20,
  KeyY: 21,
  Digit7: 22,
  KeyU: 23,
  KeyI: 24,
  Digit9: 25,
  KeyO: 26,
  Digit0: 27,
  KeyP: 28,
});

/** Keys that sound at once. Holds even when the release of a key is never reported. */
export const TRACKER_MAX_HELD_KEYS = 32;

/** What a held key started: the sources to release when it goes up. */
export interface HeldKey {
  sources: { gmRelease(immediate?: boolean): void }[];
}

export interface TrackerInputState {
  /** "audition": keys only sound; "write": they also enter notes. */
  mode: "off" | "audition" | "write";
  /** Moving the cursor plays the row, and Space plays it instead of the tune. */
  step: boolean;
  octave: number;
  /** 1 to 127. */
  velocity: number;
  /** Rows that the cursor moves after an entered note. */
  advance: number;
  /** Raised by every stop of the audition: pending sounds are dropped when it changed. */
  generation: number;
  /** By physical key. */
  held: Map<string, HeldKey>;
  synth: { dispose(): void } | undefined;
  /** End of a row that is being played. */
  endTimer: ReturnType<typeof setTimeout> | undefined;
  lastRow:
    | { row: number; start: number; duration: number; events: unknown[]; generation: number }
    | undefined;
  lastEntry: { row: number; track: number; pitch: number; velocity: number } | undefined;
  installed: boolean;
}

/** Until somebody chooses another one, written notes are as loud as their places. */
export const USUAL_ENTRY_VELOCITY = 100;

export const trackerInput: TrackerInputState = {
  mode: "off",
  step: false,
  octave: 4,
  velocity: USUAL_ENTRY_VELOCITY,
  advance: 1,
  generation: 0,
  held: new Map(),
  synth: undefined,
  endTimer: undefined,
  lastRow: undefined,
  lastEntry: undefined,
  installed: false,
};
