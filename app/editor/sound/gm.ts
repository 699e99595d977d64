/** The page's one sound bank: loading and changing it, and what every sampled voice shares. */
import { holdPedal } from "../model/midi-controllers";
import type { MusicModel } from "../model/model-types";
import { clamp } from "../model/units";
import { loadPageScript, Refusal, services } from "../platform";
import type { ReadBank } from "./bank/bank-worker";
import { GENERATOR } from "./bank/generators";
import { type BankNote, distinct, prewarm, regionsOf } from "./bank/note-samples";
import { type BankRequest, readBank } from "./bank/read-bank";
import { type BankCoverage, SF2Bank, type SoundBank } from "./bank/sf2";
import { ROOM_TAIL } from "./engine/room";
import { DEFAULT_SOUND, type SoundSettings, type VoiceCounts } from "./engine/sample-graph";
import { ABCOrnaments } from "./ornament-playback";

export interface GMSurroundings {
  /** The built-in bank as base64 text. */
  builtIn(): string | Promise<string>;
  read(request: BankRequest): Promise<ReadBank>;
  stopAudio(): void;
  /** A load has ended, well or badly. */
  changed(): void;
}

/** What a bank change and new settings do to a living synthesizer. */
export interface SampledInstance {
  readonly offline: boolean;
  setSound(settings: SoundSettings): void;
  dispose(): void;
}

const BUILT_IN = "TimGM6mb";
const SHORTEST_TAIL = 0.25;
const LONGEST_TAIL = 14;
const LONGEST_SOUND = 12;

export type GM = ReturnType<typeof createGM>;

export function createGM({ builtIn, read, stopAudio, changed }: GMSurroundings) {
  const settings: SoundSettings = { ...DEFAULT_SOUND };
  const counts: VoiceCounts = { voices: 0, notes: 0, missing: 0, steals: 0 };
  const instances = new Set<SampledInstance>();
  const soundModels = new WeakMap<MusicModel, MusicModel>();
  let bank: SoundBank | undefined;
  let coverage: BankCoverage | undefined;
  let lastError: string | undefined;
  let loads = 0;
  /** Raised by every choice of a bank: the last one to start decides, whichever ends first. */
  let generation = 0;
  let reading: Promise<ReadBank> | undefined;
  let pending: Promise<SoundBank> | undefined;

  async function load<Result>(run: () => Promise<Result>): Promise<Result> {
    loads += 1;
    try {
      return await run();
    } catch (error) {
      lastError = error instanceof Error ? error.message : String(error);
      throw error;
    } finally {
      loads -= 1;
      changed();
    }
  }

  function adopt(result: ReadBank): SoundBank {
    bank = result.bank;
    coverage = result.coverage;
    lastError = undefined;
    return result.bank;
  }

  function readBuiltIn(): Promise<ReadBank> {
    reading ??= readAfresh().finally(() => {
      reading = undefined;
    });
    return reading;
  }

  const readAfresh = async () => read({ base64: await builtIn(), name: BUILT_IN });

  /** The current bank; the built-in one is loaded when there is none. */
  async function ready(): Promise<SoundBank> {
    if (bank) return bank;
    pending ??= load(async () => {
      const started = generation;
      const result = await readBuiltIn();
      // A bank that the user chose meanwhile stays.
      if (bank) return bank;
      if (generation !== started) throw new Error("Sound bank changed during loading");
      return adopt(result);
    }).finally(() => {
      pending = undefined;
    });
    return pending;
  }

  /** No voice of one bank may sound when another takes its place. */
  function silence(): void {
    stopAudio();
    for (const synth of [...instances]) if (!synth.offline) synth.dispose();
  }

  /** Back to the built-in bank. Nothing when another one was chosen meanwhile. */
  async function restore(): Promise<SoundBank | undefined> {
    generation += 1;
    const started = generation;
    silence();
    bank = undefined;
    coverage = undefined;
    return load(async () => {
      const result = await readBuiltIn();
      if (generation !== started) return undefined;
      // Whoever plays by now waited for this bank, too.
      return bank ?? adopt(result);
    });
  }

  /** False when another bank was chosen while this one loaded. A file that can't be used changes nothing. */
  async function loadSF2(file: File | undefined): Promise<boolean> {
    if (!file || file.size > SF2Bank.MAX_BANK_BYTES) throw new Refusal("SF2 bank must be at most 128 MiB");
    stopAudio();
    generation += 1;
    const started = generation;
    return load(async () => {
      const result = await read({ bytes: await file.arrayBuffer(), name: file.name });
      if (generation !== started) return false;
      silence();
      adopt(result);
      return true;
    });
  }

  function configure(values: Partial<SoundSettings>): void {
    for (const name of ["volume", "reverb", "chorus"] as const) {
      const value = values[name];
      if (Number.isFinite(value)) settings[name] = clamp(value ?? 0, 0, 1);
    }
    for (const synth of instances) if (!synth.offline) synth.setSound(settings);
  }

  /** Seconds of sound after the last note. */
  function tailFor(wanted: SoundBank, notes: readonly BankNote[]): number {
    let tail = SHORTEST_TAIL;
    for (const [, note] of distinct(notes)) {
      for (const { g, start, end, rate } of regionsOf(wanted, note)) {
        const release = SF2Bank.timecents(g[GENERATOR.volumeRelease] ?? -12000);
        const length = note.isDrums ? (end - start) / rate : 0;
        tail = Math.max(tail, Math.min(LONGEST_SOUND, Math.max(release, length)));
      }
    }
    return Math.min(LONGEST_TAIL, tail + (settings.reverb > 0 ? ROOM_TAIL : 0));
  }

  /** The one form in which music is played, rendered and exported as sound. */
  function soundModel(model: MusicModel): MusicModel {
    const played = ABCOrnaments.model(model);
    if (!played.gmControls) return played;
    const known = soundModels.get(played) ?? holdPedal(played);
    soundModels.set(played, known);
    return known;
  }

  return Object.freeze({
    ready,
    restore,
    loadSF2,
    configure,
    settings: settings as Readonly<SoundSettings>,
    prewarm,
    tailFor,
    soundModel,
    getBank: () => bank,
    inspect: () => ({
      engine: "SF2 / native Web Audio",
      bank: bank?.name ?? `${BUILT_IN} (not loaded)`,
      loading: loads > 0,
      coverage,
      bytes: bank?.bytes ?? 0,
      buffers: bank?.buffers.size ?? 0,
      activeVoices: counts.voices,
      instances: instances.size,
      scheduledSampleNotes: counts.notes,
      missing: counts.missing,
      steals: counts.steals,
      lastError,
    }),
    /** For the synthesizers alone: their common counters, and all that are not yet disposed of. */
    counts,
    instances,
  });
}

/** Several times as large as the editor itself. */
const BUILT_IN_SCRIPT = "bank.js";

/** So that the first Play doesn't wait for it. */
export function fetchSoundBank(): void {
  void loadPageScript(BUILT_IN_SCRIPT);
}

export const ABCGM = createGM({
  async builtIn() {
    const isLoaded = await loadPageScript(BUILT_IN_SCRIPT);
    if (!isLoaded) throw new Refusal("The sound bank could not be loaded.");
    const data = document.getElementById("gm-bank-data")?.textContent?.trim();
    if (!data)
      throw new Refusal("This page was built without the sound bank TimGM6mb.sf2, which Play needs.");
    return data;
  },
  read: (request) => readBank(request),
  stopAudio: () => services.transport.stopAudio(),
  changed: () => window.dispatchEvent(new Event("velmora-gm-change")),
});
