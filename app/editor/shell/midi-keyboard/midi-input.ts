/**
 * A MIDI keyboard that plays, and may write into the tracker. The platform, the synthesizer and the tracker are
 * handed in; each answer of theirs that comes too late is dropped.
 */
import { type AudioClock, createMidiNotes, type MidiSound, type MidiVoice, midiNoteKey } from "./midi-notes";

/** The input of one device, as the platform offers it. */
export interface MidiPort {
  readonly id: string;
  readonly name: string | null;
  readonly manufacturer: string | null;
  readonly state: "connected" | "disconnected";
  open(): Promise<unknown>;
  close(): Promise<unknown>;
  addEventListener(type: "midimessage", listener: (message: MidiMessage) => void): void;
  removeEventListener(type: "midimessage", listener: (message: MidiMessage) => void): void;
}

export interface MidiMessage {
  readonly target: unknown;
  readonly data: Uint8Array | null;
}

export interface PortChange {
  readonly port: { readonly type: "input" | "output" } | null;
}

export interface MidiAccess {
  readonly inputs: ReadonlyMap<string, MidiPort>;
  addEventListener(type: "statechange", listener: (change: PortChange) => void): void;
  removeEventListener(type: "statechange", listener: (change: PortChange) => void): void;
}

/** Keys of the phrases that are shown. */
export type MidiStatus =
  | "Disconnected"
  | "Permission pending"
  | "Permission denied"
  | "Connected"
  | "No input"
  | "Connection failed"
  | "Stop before entry"
  | "Audio unavailable"
  | "MIDI unavailable";

export interface WrittenNote {
  readonly row: number;
  readonly track: number;
  readonly pitch: number;
  readonly velocity: number;
}

export interface MidiInputState {
  enabled: boolean;
  /** Access was asked for and neither granted nor refused. */
  connecting: boolean;
  mode: "audition" | "write";
  /** From 0; -1 for all. */
  channel: number;
  status: MidiStatus;
  access: MidiAccess | undefined;
  /** The open input. */
  port: MidiPort | undefined;
  received: number;
  last: { pitch: number; velocity: number; track: number; program: number; channel: number } | undefined;
  lastEntry: WrittenNote | undefined;
}

export interface MidiInputParts<Context extends AudioClock> extends MidiSound<Context> {
  /** Nothing where the platform has no MIDI. */
  requestAccess(): Promise<MidiAccess> | undefined;
  tracker: {
    /** The voice under the input cursor. */
    voice(): MidiVoice | undefined;
    /** Writes at the input cursor. Nothing when the tracker refused, which it tells by itself. */
    write(pitch: number, velocity: number): Promise<WrittenNote | undefined>;
  };
  /** The tracker is where the user works. */
  canPlay(): boolean;
  /** Playback runs or is being prepared. */
  transportBusy(): boolean;
  /** State or devices have changed. */
  onChange(): void;
  /** A note could not be written. */
  report(error: unknown): void;
}

const NOTE_OFF = 0x80;
const NOTE_ON = 0x90;
const CONTROL = 0xb0;
const SUSTAIN = 64;
const ALL_SOUND_OFF = 120;
const RESET_CONTROLLERS = 121;
const ALL_NOTES_OFF = 123;

export function createMidiInput<Context extends AudioClock>(parts: MidiInputParts<Context>) {
  const state: MidiInputState = {
    enabled: false,
    connecting: false,
    mode: "audition",
    channel: -1,
    status: "Disconnected",
    access: undefined,
    port: undefined,
    received: 0,
    last: undefined,
    lastEntry: undefined,
  };
  const notes = createMidiNotes(parts, () => {
    if (state.enabled) show("Audio unavailable");
  });
  const publicState: Readonly<MidiInputState> = state;
  /** Raised by each request and by disconnecting. */
  let requests = 0;
  /** The input that was chosen last, from its choice on. */
  let chosen: MidiPort | undefined;
  /** Keys that are down, whether they sound or not. */
  const pressed = new Set<string>();

  function show(status: MidiStatus): void {
    state.status = status;
    parts.onChange();
  }

  /** Connects, or ends the connection or the request for it. */
  async function connectMidi(): Promise<void> {
    if (state.enabled || state.connecting) {
      disconnectMidi();
      return;
    }
    const answer = parts.requestAccess();
    if (!answer) {
      show("MIDI unavailable");
      return;
    }
    requests += 1;
    const request = requests;
    state.connecting = true;
    show("Permission pending");
    // Browsers let audio start in a click, not when a key of the device is struck.
    parts.ensureAudio().catch(() => {});
    try {
      const access = await answer;
      if (request !== requests) return;
      state.access = access;
      state.enabled = true;
      state.connecting = false;
      access.addEventListener("statechange", portChanged);
      parts.onChange();
    } catch {
      if (request !== requests) return;
      state.connecting = false;
      show("Permission denied");
      return;
    }
    await choosePort(connectedInputs()[0]?.id ?? "");
  }

  function disconnectMidi(): void {
    panicMidi();
    requests += 1;
    state.enabled = false;
    state.connecting = false;
    state.access?.removeEventListener("statechange", portChanged);
    state.access = undefined;
    chosen = undefined;
    void closePort();
    show("Disconnected");
  }

  function connectedInputs(): MidiPort[] {
    return [...(state.access?.inputs.values() ?? [])].filter((port) => port.state !== "disconnected");
  }

  /** An id that no connected input has leaves none open. */
  async function choosePort(id: string): Promise<void> {
    panicMidi();
    const port = connectedInputs().find((input) => input.id === id);
    const isWanted = () => state.enabled && chosen === port;
    chosen = port;
    await closePort();
    if (!isWanted()) return;
    if (!port) {
      show("No input");
      return;
    }
    try {
      await port.open();
    } catch {
      if (isWanted()) show("Connection failed");
      return;
    }
    if (!isWanted()) {
      await port.close().catch(() => {});
      return;
    }
    state.port = port;
    port.addEventListener("midimessage", receiveMidi);
    show("Connected");
  }

  async function closePort(): Promise<void> {
    const port = dropPort();
    // A device that is gone can't be closed any more.
    await port?.close().catch(() => {});
  }

  function dropPort(): MidiPort | undefined {
    const { port } = state;
    port?.removeEventListener("midimessage", receiveMidi);
    state.port = undefined;
    return port;
  }

  /** A device that comes back is listed, but opened only by the user. */
  function portChanged({ port }: PortChange): void {
    if (port?.type === "output") return;
    if (state.port?.state === "disconnected") {
      dropPort();
      panicMidi();
      state.status = "No input";
    }
    parts.onChange();
  }

  function receiveMidi({ target, data }: MidiMessage): void {
    if (!state.enabled || target !== state.port || data?.length !== 3) return;
    const [status = 0, first = 0, second = 0] = data;
    if (status < NOTE_OFF || status >= 0xf0 || first > 127 || second > 127) return;
    const channel = status & 0x0f;
    if (state.channel >= 0 && state.channel !== channel) return;
    state.received += 1;
    const type = status & 0xf0;
    const key = midiNoteKey(channel, first);
    if (type === NOTE_OFF || (type === NOTE_ON && second === 0)) {
      pressed.delete(key);
      notes.liftKey(key);
    } else if (type === CONTROL) {
      control(channel, first, second);
    } else if (type === NOTE_ON && parts.canPlay()) {
      pressed.add(key);
      strike(first, second, channel).catch((error) => {
        pressed.delete(key);
        parts.report(error);
      });
    }
  }

  function control(channel: number, controller: number, value: number): void {
    if (controller === SUSTAIN && value >= 64) notes.pressPedal(channel);
    else if (controller === SUSTAIN || controller === RESET_CONTROLLERS) notes.liftPedal(channel);
    else if (controller === ALL_SOUND_OFF || controller === ALL_NOTES_OFF) notes.silenceChannel(channel);
  }

  async function strike(pitch: number, velocity: number, channel: number): Promise<void> {
    const track = parts.tracker.voice();
    if (!track) return;
    if (state.mode === "write") {
      if (parts.transportBusy()) {
        show("Stop before entry");
        return;
      }
      // The new text silences the keyboard, so that the note can start only afterwards.
      const entry = await parts.tracker.write(pitch, velocity);
      if (!entry) return;
      state.lastEntry = entry;
      // Writing may wait for the user; a key that went up meanwhile would sound on.
      if (!state.enabled || !pressed.has(midiNoteKey(channel, pitch))) return;
    }
    state.last = { pitch, velocity, track: track.index, program: track.program ?? 0, channel };
    const sounds = await notes.startMidiNote({ pitch, velocity, channel, track });
    // What was wrong with an earlier note is over.
    if (sounds && state.status !== "Connected") show("Connected");
  }

  function panicMidi(): void {
    notes.silenceAll();
  }

  function setChannel(channel: number): void {
    panicMidi();
    state.channel = channel;
  }

  function setMode(mode: MidiInputState["mode"]): void {
    panicMidi();
    state.mode = mode;
  }

  return {
    state: publicState,
    connectMidi,
    disconnectMidi,
    connectedInputs,
    choosePort,
    panicMidi,
    setChannel,
    setMode,
    heldCount: notes.heldCount,
    activeNodes: notes.activeNodes,
  };
}
