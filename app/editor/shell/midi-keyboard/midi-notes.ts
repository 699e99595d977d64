/** The notes that a MIDI keyboard holds down. Each is released exactly once, whatever ends it. */
import type { NoteSynth } from "../../platform";

/** What sounds a note: a voice of the tracker. */
export interface MidiVoice {
  readonly index: number;
  readonly program?: number;
  readonly isDrums: boolean;
}

export interface MidiNote {
  readonly pitch: number;
  /** 1 to 127. */
  readonly velocity: number;
  /** From 0. */
  readonly channel: number;
  readonly track: MidiVoice;
}

interface HeldNote extends MidiNote {
  /** The key is up, and the pedal keeps the note. */
  released: boolean;
  /** Absent while the audio is still starting. */
  sources?: { gmRelease(immediate?: boolean): void }[];
  cancelGuard?: () => void;
}

export interface AudioClock {
  readonly currentTime: number;
}

export interface MidiSound<Context extends AudioClock> {
  /** Resolves when samples can play. */
  ensureAudio(): Promise<Context>;
  createSynth(context: Context): NoteSynth | undefined;
  clock: {
    /** Returns how to call it off. */
    after(milliseconds: number, run: () => void): () => void;
  };
}

const MOST_HELD = 32;
/** Seconds from the message to the sound, so that the onset isn't in the past. */
const LEAD = 0.003;
/** Seconds that a key sounds at most. */
const LONGEST = 60;
const GUARD_MS = 60_050;

export function midiNoteKey(channel: number, pitch: number): string {
  return `${channel}:${pitch}`;
}

export function createMidiNotes<Context extends AudioClock>(
  { ensureAudio, createSynth, clock }: MidiSound<Context>,
  onFailure: () => void,
) {
  /** By key, the one held longest first. */
  const held = new Map<string, HeldNote>();
  /** Channels whose pedal is down. */
  const sustain = new Set<number>();
  let synth: NoteSynth | undefined;

  /** True when the note sounds. */
  async function startMidiNote(note: MidiNote): Promise<boolean> {
    const key = midiNoteKey(note.channel, note.pitch);
    releaseMidiNote(key, true);
    const [oldest] = held.keys();
    if (oldest !== undefined && held.size >= MOST_HELD) releaseMidiNote(oldest, true);
    const record: HeldNote = { ...note, released: false };
    held.set(key, record);
    const isHeld = () => held.get(key) === record;
    try {
      const context = await ensureAudio();
      if (!isHeld()) return false;
      synth ??= createSynth(context);
      if (!synth) throw new Error("Nothing can sound a note");
      record.sources = synth.sampleNote({
        t0: context.currentTime + LEAD,
        dur: LONGEST,
        midi: note.pitch,
        vel: note.velocity / 127,
        program: note.track.program ?? 0,
        track: note.track.index,
        isDrums: note.track.isDrums,
      }).sources;
      record.cancelGuard = clock.after(GUARD_MS, () => releaseMidiNote(key, true));
      return true;
    } catch {
      // The key may have been struck again meanwhile: that note goes on.
      if (isHeld()) releaseMidiNote(key, true);
      onFailure();
      return false;
    }
  }

  function releaseMidiNote(key: string, immediate = false): void {
    const note = held.get(key);
    if (!note) return;
    held.delete(key);
    note.cancelGuard?.();
    for (const source of note.sources ?? []) source.gmRelease(immediate);
  }

  function liftKey(key: string): void {
    const note = held.get(key);
    if (note && sustain.has(note.channel)) note.released = true;
    else releaseMidiNote(key);
  }

  function liftPedal(channel: number): void {
    sustain.delete(channel);
    for (const [key, note] of held) if (note.channel === channel && note.released) releaseMidiNote(key);
  }

  function silenceChannel(channel: number): void {
    for (const [key, note] of held) if (note.channel === channel) releaseMidiNote(key, true);
    sustain.delete(channel);
  }

  /** Silences everything at once, also what was only about to sound. */
  function silenceAll(): void {
    for (const key of [...held.keys()]) releaseMidiNote(key, true);
    sustain.clear();
    synth?.dispose();
    synth = undefined;
  }

  return {
    startMidiNote,
    liftKey,
    pressPedal: (channel: number) => void sustain.add(channel),
    liftPedal,
    silenceChannel,
    silenceAll,
    heldCount: () => held.size,
    /** Sounds that are alive. */
    activeNodes: () => synth?.activeNodes.size ?? 0,
  };
}
