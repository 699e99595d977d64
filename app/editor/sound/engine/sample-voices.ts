/** Notes from a sound bank on any synthesizer graph: each region that the bank has for a note becomes one voice. */
import { measured } from "../../measured";
import { regions } from "../bank/lookup";
import type { SoundBank } from "../bank/sound-bank";
import { leaveRoom, softClipCurve, takeRoom } from "./room";
import {
  type ChannelStrip,
  DEFAULT_SOUND,
  type SampleGraph,
  type SampleSource,
  type SoundingEvent,
  type SoundSettings,
  type VoiceCounts,
} from "./sample-graph";
import { exclusiveClassOf, SampleVoice } from "./sample-voice";
import { GLIDE, HUSH, MASTER_GAIN, type SynthGraph } from "./synth-graph";

export interface NoteHandle {
  readonly sources: SampleSource[];
  /** Absent on a note that makes no sound. */
  release?(immediate?: boolean): void;
}

const MAX_VOICES = 384;
const COMPRESSOR = { threshold: -6, knee: 4, ratio: 16, attack: 0.003, release: 0.08 };
const ROOM_LEVEL = 1.8;

// ---------------------------------------------------------------- notes

const startNote = measured(
  "audio",
  "MidiSynth.sampleNote",
  function (this: SampleGraph, event: SoundingEvent): NoteHandle {
    if (this.disposed || !Number.isFinite(event.midi) || !(event.vel > 0)) return { sources: [] };
    const { bank } = this;
    if (!bank) throw new Error("General MIDI bank is not ready");
    const program = event.program ?? event.v?.program ?? 0;
    const found = regions(bank, program, event.midi, event.vel, event.isDrums);
    if (found.length === 0) {
      this.counts.missing += 1;
      return { sources: [] };
    }
    this.counts.notes += 1;

    const at = Math.max(this.ctx.currentTime, event.t0);
    // Split drum voices still are one drum kit.
    const group = event.isDrums ? "percussion" : String(event.track || 0);
    const classes = new Set(found.map(exclusiveClassOf).filter((number) => number !== 0));
    for (const number of classes) cutClass(this, `${group}:${number}`, at);
    const sources = found.map((region) => {
      if (!this.offline && this.sampleVoices.size >= MAX_VOICES) stealOldest(this, at);
      return new SampleVoice(this, bank, region, { ...event, program }, at, group).source;
    });
    return {
      sources,
      release(immediate) {
        for (const source of sources) source.gmRelease(immediate);
      },
    };
  },
);

function cutClass({ exclusive }: SampleGraph, key: string, at: number): void {
  const sounding = exclusive.get(key) ?? [];
  exclusive.delete(key);
  for (const source of sounding) source.gmRelease(true, at);
}

function stealOldest(graph: SampleGraph, at: number): void {
  for (const source of graph.sampleVoices) {
    if (source.gmStolen) continue;
    source.gmStolen = true;
    source.gmRelease(true, at);
    graph.counts.steals += 1;
    return;
  }
}

// ---------------------------------------------------------------- the synthesizer

const mixAll = measured("audio", "MidiSynth.updateMix", function (this: SampleGraph): void {
  this.glideBuses(this.trackGains);
  this.glideBuses(this.wetBuses);
});

// biome-ignore lint/suspicious/noExplicitAny: the compiler accepts no other constructor for a mixin
type GraphConstructor = new (...args: any[]) => SynthGraph;

/** Gives a synthesizer graph the voices of a sound bank, a room and a last guard against clipping. */
export function withSampleVoices<Base extends GraphConstructor>(Base: Base) {
  return class extends Base implements SampleGraph {
    bank: SoundBank | undefined;
    soundSettings: SoundSettings = { ...DEFAULT_SOUND };
    counts: VoiceCounts = { voices: 0, notes: 0, missing: 0, steals: 0 };
    readonly sampleVoices = new Set<SampleSource>();
    readonly exclusive = new Map<string, Set<SampleSource>>();
    readonly wetBuses = new Map<number, GainNode>();
    readonly strips = new Map<string, ChannelStrip>();
    readonly chorusMixes = new Map<GainNode, number>();
    readonly drumGates = new Set<GainNode>();
    drumsAreHeard = true;
    readonly level = this.ctx.createGain();
    readonly safety = this.ctx.createWaveShaper();
    readonly room = takeRoom(this.ctx);
    readonly roomGain = this.ctx.createGain();

    // biome-ignore lint/suspicious/noExplicitAny: as above
    constructor(...args: any[]) {
      super(...args);
      this.compress(COMPRESSOR);
      this.safety.curve = softClipCurve();
      this.compressor.disconnect();
      this.compressor.connect(this.level).connect(this.safety).connect(this.output);
      this.room.connect(this.roomGain).connect(this.master);
      this.level.gain.value = DEFAULT_SOUND.volume;
      this.roomGain.gain.value = DEFAULT_SOUND.reverb * ROOM_LEVEL;
    }

    /** Glides to the settings, or takes them at once before anything sounds. */
    setSound(settings: SoundSettings, glide = true): void {
      this.soundSettings = { ...settings };
      const set = ({ gain }: GainNode, value: number) => {
        if (glide) gain.setTargetAtTime(value, this.ctx.currentTime, GLIDE);
        else gain.value = value;
      };
      set(this.level, settings.volume);
      set(this.roomGain, settings.reverb * ROOM_LEVEL);
      for (const [mix, share] of this.chorusMixes) set(mix, settings.chorus * share);
    }

    hearDrums(isOn: boolean): void {
      this.drumsAreHeard = isOn;
      for (const { gain } of this.drumGates) gain.setTargetAtTime(isOn ? 1 : 0, this.ctx.currentTime, GLIDE);
    }

    wetBus(track: number): GainNode {
      return this.mixedBus(this.wetBuses, track, this.room);
    }

    override updateMix(): void {
      mixAll.call(this);
    }

    /** Starts the voices of one note. Without a bank that fails; a note that the bank lacks is silent. */
    sampleNote(event: SoundingEvent): NoteHandle {
      return startNote.call(this, event);
    }

    note(event: SoundingEvent): NoteHandle {
      return this.sampleNote(event);
    }

    drum(event: SoundingEvent): NoteHandle {
      return this.sampleNote({ ...event, isDrums: true });
    }

    /** Also the room falls silent, until `openMaster`. */
    override stop(): void {
      super.stop();
      this.sampleVoices.clear();
      this.exclusive.clear();
      for (const strip of this.strips.values()) strip.close();
      this.strips.clear();
      // Long over when the sources end.
      this.master.gain.setTargetAtTime(0, this.ctx.currentTime, HUSH / 7);
    }

    /** `at` on the audio clock; not before a stop has faded out. */
    openMaster(at = this.ctx.currentTime): void {
      this.master.gain.setValueAtTime(MASTER_GAIN, at);
    }

    override dispose(): void {
      if (this.disposed) return;
      super.dispose();
      this.remove(this.level, this.safety, this.room, this.roomGain, ...this.wetBuses.values());
      this.wetBuses.clear();
      this.bank = undefined;
      if (!this.offline) leaveRoom(this.room);
    }
  };
}
