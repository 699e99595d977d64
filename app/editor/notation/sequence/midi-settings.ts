/** What a caller's options and `%%MIDI` lines say about playback. */
import type { MidiElement } from "../elements";
import type { ParsedTune } from "../tune-record";
import type { BeatVolumes, DrumEvent, SequenceOptions, StreamEvent } from "./stream";

/** Stands for the drum kit in place of a General MIDI program. */
export const PERCUSSION = 128;
/** As `%%MIDI` counts channels, from 1. */
export const WRITTEN_DRUM_CHANNEL = 10;
const BAGPIPE_PROGRAM = 71;

type Parameter = number | string;

export interface DrumSettings {
  pattern: Parameter[];
  bars: number;
  intro: number;
  on: boolean;
  /** Silence the drums behind the intro. */
  off: boolean;
}

export interface PlaybackSettings {
  program: number;
  /** A directive chose the program, so a percussion clef doesn't. */
  programChosen: boolean;
  channel: number;
  transpose: number;
  drum: DrumSettings;
  beats?: BeatVolumes;
  accents: boolean;
}

export function playbackSettings(tune: ParsedTune, options: SequenceOptions): PlaybackSettings {
  const midi = tune.formatting.midi ?? {};
  const settings: PlaybackSettings = {
    program: tune.formatting.bagpipes ? BAGPIPE_PROGRAM : whole(options.program, 0),
    programChosen: Boolean(midi.program || midi.channel),
    channel: whole(options.channel, 0),
    transpose: whole(midi.transpose?.[0], whole(options.midiTranspose, 0)),
    drum: {
      pattern: midi.drum ?? (options.drum ?? "").split(" ").filter(Boolean),
      bars: whole(midi.drumbars?.[0], whole(options.drumBars, 1)),
      intro: whole(options.drumIntro, 0),
      on: Boolean(options.drum || midi.drumon),
      off: Boolean(options.drumOff),
    },
    accents: !midi.nobeataccents,
  };
  if (midi.program) Object.assign(settings, programOf(midi.program));
  settings.channel = whole(midi.channel?.[0], settings.channel);
  if (settings.channel === WRITTEN_DRUM_CHANNEL) settings.program = PERCUSSION;
  if (midi.beat) settings.beats = beatVolumes(midi.beat);
  return settings;
}

/** One argument is a program, two are channel and program. */
export function programOf(params: readonly Parameter[]): { program: number; channel?: number } {
  const [first, second] = params;
  if (second === undefined) return { program: whole(first, 0) };
  return { channel: whole(first, 0), program: whole(second, 0) };
}

export function beatVolumes([first, strong, other, fourth]: readonly Parameter[]): BeatVolumes {
  return [whole(first, 0), whole(strong, 0), whole(other, 0), whole(fourth, 1)];
}

/** Takes a `%%MIDI` drum command into the settings; false for any other command. */
export function changeDrums(drum: DrumSettings, { cmd, params }: MidiElement): boolean {
  if (cmd === "drumon") drum.on = true;
  else if (cmd === "drumoff") drum.on = false;
  else if (cmd === "drum") drum.pattern = params;
  else if (cmd === "drumbars") drum.bars = whole(params[0], 1);
  else return false;
  return true;
}

export function drumEvent({ pattern, bars, intro, on }: DrumSettings): DrumEvent {
  return { el_type: "drum", params: { pattern, bars, intro, on } };
}

/** The stream's entry for a command that only passes its arguments on. */
export function passedOn({ cmd, params }: MidiElement): StreamEvent | undefined {
  const [first = 0, second] = params;
  switch (cmd) {
    case "gchordon":
    case "gchordoff":
      return { el_type: "gchordOn", tacet: cmd === "gchordoff" };
    case "beataccents":
    case "nobeataccents":
      return { el_type: "beataccents", value: cmd === "beataccents" };
    case "vol":
    case "volinc":
      return { el_type: cmd, volume: whole(first, 0) };
    case "swing":
    case "gchord":
    case "bassvol":
    case "chordvol":
    case "gchordbars":
      return { el_type: cmd, param: first };
    case "bassprog":
    case "chordprog": {
      const event = { el_type: cmd, value: whole(first, 0) };
      return second === undefined ? event : { ...event, octaveShift: whole(second, 0) };
    }
    default:
      return undefined;
  }
}

/** Reads a whole number, given as number or text. */
export function whole(value: Parameter | undefined, otherwise: number): number {
  const number = Number.parseInt(String(value), 10);
  return Number.isNaN(number) ? otherwise : number;
}
