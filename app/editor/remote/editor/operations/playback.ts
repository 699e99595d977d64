/** Operations on the transport, the A/B passage, the mixer, the sound bank and the devices. */
import {
  resumePosition,
  selectedModel,
  setVoiceVol,
  showTrack,
  stopTrackerAudition,
  toggleVoiceMute,
  toggleVoiceSolo,
  voiceState,
} from "../../../editing";
import { drawView } from "../../../platform";
import { RUDIzivuvev } from "../../../shell";
import {
  ABCGM,
  ABCLoop,
  ABCOrnamentControls,
  changeTempo,
  play,
  playNoteWithABC,
  resetAudio,
  seekEditorTransport,
  setPlaybackSource,
  startDictation,
  stopAudio,
  stopDictation,
  toggleMetronome,
  updateTempoInABC,
} from "../../../sound";
import { transport } from "../../../state/transport";
import { fault } from "../../fault";
import { type NothingDone, nothingDone, operation } from "../../host";
import { boolean, bounded, choice, integer, number, shape } from "../../schema";

const LONGEST_SEEK = 86_400;
const MOST_BEATS = 1_000_000;

/**
 * Music that is still being prepared counts as running, so playFrom takes it for a success and
 * seek applies the rule for a playing loop to it.
 */
const isRunning = () => transport.isPlaying || transport.transportPreparing;

function requirePlace(seconds: number): void {
  // The very end is still a valid place: in a piece of 30 s, 30 passes and 30.1 doesn't.
  if (seconds > selectedModel().duration) throw fault("invalid_argument", "Beyond end of piece");
}

async function playFrom(seconds?: number): Promise<NothingDone | undefined> {
  if (seconds !== undefined) requirePlace(seconds);
  // The resume position is used only when no place is given; 0 is a place and starts from the
  // beginning.
  await play({ startOffset: seconds ?? resumePosition() });
  // What play returns isn't used. The transport's state after the wait tells whether music has
  // started.
  return isRunning() ? undefined : nothingDone("No music plays from there");
}

async function seek(seconds: number): Promise<NothingDone | undefined> {
  requirePlace(seconds);
  // Without a loop both bounds equal the wanted place, so the test below can't refuse it. With a
  // loop from 4 to 8 s, a stopped transport accepts 4 up to 8 and refuses 3 or 9, while a running
  // one accepts 4 alone.
  const { start = seconds, end = seconds } = ABCLoop.bounds() ?? {};
  // Whatever place it is given, a loop that plays begins anew.
  if (isRunning() ? seconds !== start : seconds < start || seconds > end) {
    return nothingDone(
      `While the loop is on, music plays from ${start.toFixed(2)} s; loop.enabled ends that`,
    );
  }
  await seekEditorTransport(seconds);
  return undefined;
}

function chooseSource(source: "abc" | "midi"): void {
  if (source === "midi" && !transport.midiSource) throw fault("invalid_argument", "No working MIDI");
  setPlaybackSource(source);
}

async function setTempo({ bpm, writeABC }: { bpm: number; writeABC?: boolean }): Promise<void> {
  // The ABC function takes the tempo itself, changeTempo a difference: with 120 as the current
  // tempo, a bpm of 90 is passed as -30.
  if (writeABC) updateTempoInABC(bpm);
  else await changeTempo(bpm - transport.currentTempo);
}

function panic(): void {
  stopAudio();
  stopTrackerAudition();
  RUDIzivuvev.panicMidi();
}

export function requireTrack(track: number): void {
  // The number is compared with each voice's index, not with the count of voices, so gaps in the
  // numbering are respected.
  if (!selectedModel().tracks.some(({ index }) => index === track)) {
    throw fault("invalid_argument", "Unknown track");
  }
}

interface Mix {
  track: number;
  volume?: number;
  muted?: boolean;
  solo?: boolean;
  visible?: boolean;
}

/**
 * Settings that are left out stay as they are. The track is checked first, so an unknown one
 * changes nothing.
 */
function setMix({ track, volume, muted, solo, visible }: Mix): void {
  requireTrack(track);
  if (volume !== undefined) setVoiceVol(track, volume);
  // Mute and solo can only be toggled from here, so the present state decides whether a toggle is
  // needed. Asking twice for muted: true mutes once and doesn't unmute.
  const state = voiceState(track);
  if (muted !== undefined && muted !== state.muted) toggleVoiceMute(track);
  if (solo !== undefined && solo !== state.solo) toggleVoiceSolo(track);
  // The piano roll is redrawn here only when visibility was asked for.
  if (visible === undefined) return;
  showTrack(track, visible);
  drawView("pianoroll");
}

/** Input can be on without a keyboard: one that is plugged in later can be chosen then. */
async function connectMidi(): Promise<object> {
  // The state before the attempt is needed to judge its result below.
  const before = RUDIzivuvev.inspect().midi;
  await RUDIzivuvev.connectMidi();
  const { enabled, port, status } = RUDIzivuvev.inspect().midi;
  // It is a refusal only if input is off now and was neither on nor pending before. If it had been
  // on or pending, the client gets the present state even when input is off.
  const isRefused = !enabled && !before.enabled && !before.pending;
  return isRefused ? nothingDone(status) : { enabled, port, status };
}

const NO_PASSAGE = "There is no passage in this tune; set one with loop.set";

const enabled = shape({ enabled: boolean }, ["enabled"]);
const beat = bounded("number", 0, MOST_BEATS);
const level = bounded("number", 0, 1);
const midiNumber = bounded("integer", 0, 127);

/**
 * Where a call is followed by nothingDone, a false result is answered with a reason and not with a
 * fault. Defaults for optional values are set in the handlers: loop.set takes enabled as true and
 * count as 0, and sound.audition takes program 0.
 */
export const playbackOperations = [
  operation("transport.play", shape({ from: number }), ({ from }) => playFrom(from)),
  operation("transport.pause", shape({}), () => stopAudio({ keepCursor: true, keepLoop: true })),
  operation("transport.stop", shape({}), () => stopAudio()),
  operation(
    "transport.seek",
    shape({ seconds: bounded("number", 0, LONGEST_SEEK) }, ["seconds"]),
    ({ seconds }) => seek(seconds),
  ),
  operation("transport.source", shape({ source: choice("abc", "midi") }, ["source"]), ({ source }) =>
    chooseSource(source),
  ),
  operation(
    "transport.tempo",
    shape({ bpm: bounded("number", 10, 1000), writeABC: boolean }, ["bpm"]),
    setTempo,
  ),
  operation("transport.panic", shape({}), panic),
  operation("transport.reset", shape({}), () => resetAudio()),
  operation("transport.metronome", enabled, async (params) => {
    // There is only a toggle, so it is called when the wanted state differs; a repeated request
    // has no effect.
    if (params.enabled !== transport.metronomeEnabled) await toggleMetronome();
  }),

  operation(
    "loop.set",
    shape({ startBeat: beat, endBeat: beat, enabled: boolean, count: bounded("integer", 0, 10_000) }, [
      "startBeat",
      "endBeat",
    ]),
    ({ startBeat, endBeat, enabled = true, count = 0 }) =>
      ABCLoop.setBeats(startBeat, endBeat, { enabled, count }),
  ),
  operation("loop.clear", shape({}), () => ABCLoop.clear()),
  operation(
    "loop.enabled",
    enabled,
    (params) => ABCLoop.setEnabled(params.enabled) || nothingDone(NO_PASSAGE),
  ),
  operation("loop.play", shape({}), async () => (await ABCLoop.play()) || nothingDone(NO_PASSAGE)),

  operation(
    "mix.set",
    shape(
      { track: integer, volume: bounded("number", 0, 100), muted: boolean, solo: boolean, visible: boolean },
      ["track"],
    ),
    setMix,
  ),
  operation("sound.set", shape({ volume: level, reverb: level, chorus: level }), (settings) =>
    ABCGM.configure(settings),
  ),
  operation("sound.restore", shape({}), async () => {
    // The wait comes first so that the state returned is the one after restoring.
    await ABCGM.restore();
    return ABCGM.inspect();
  }),
  operation("sound.prepare", shape({}), async () => {
    // Inspecting before the bank is ready would report a state that is still changing.
    await ABCGM.ready();
    return ABCGM.inspect();
  }),
  operation(
    "sound.audition",
    shape({ pitch: midiNumber, program: midiNumber }, ["pitch"]),
    ({ pitch, program = 0 }) => playNoteWithABC(pitch, program),
  ),
  operation("ornaments.set", enabled, (params) => ABCOrnamentControls.configure(params.enabled)),

  operation("midi.connect", shape({}), connectMidi),
  operation("midi.disconnect", shape({}), () => RUDIzivuvev.disconnectMidi()),
  operation("midi.panic", shape({}), () => RUDIzivuvev.panicMidi()),
  operation("microphone.start", shape({}), startDictation),
  operation("microphone.stop", shape({}), stopDictation),
];
