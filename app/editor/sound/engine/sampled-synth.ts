/** The synthesizer that the page plays with: the page's bank and sound settings on the transport's scheduler. */
import type { MusicModel } from "../../model/model-types";
import { ABCGM } from "../gm";
import type { EventProgress, PlaybackEvent, PreparationOptions, VoiceProfile } from "./events";
import { MidiSynth } from "./midi-synth";
import { withSampleVoices } from "./sample-voices";
import type { SynthOptions } from "./synth-graph";

const SampledMidiSynth = withSampleVoices(MidiSynth);

/** Seconds. Browsers render in steps: a note that begins with one must not come a whole step later by rounding. */
const ROUNDING = 1e-9;

export class SampledGMSynth extends SampledMidiSynth {
  constructor(
    context: BaseAudioContext,
    options: SynthOptions = {},
    private readonly gm = ABCGM,
  ) {
    super(context, options);
    this.bank = gm.getBank();
    this.counts = gm.counts;
    this.setSound(gm.settings, false);
    gm.instances.add(this);
  }

  override voice(program: number): VoiceProfile {
    return { program: Math.max(0, Math.min(127, Math.trunc(program))) };
  }

  override *prepareEventChunks(
    model: MusicModel,
    options: PreparationOptions = {},
  ): Generator<EventProgress, void> {
    yield* super.prepareEventChunks(this.gm.soundModel(model), options);
  }

  /** Needs a bank in hand; `prepareModelAsync` waits for it. */
  override playModel(model: MusicModel, options: PreparationOptions = {}): readonly PlaybackEvent[] {
    if (!this.bank) throw new Error("The General MIDI bank must finish loading first");
    this.releaseTail = this.gm.tailFor(this.bank, model.notes);
    return super.playModel(model, options);
  }

  override async prepareModelAsync(
    model: MusicModel,
    options: PreparationOptions = {},
    isCurrent: () => boolean = () => true,
  ): Promise<boolean> {
    const bank = await this.gm.ready();
    this.bank = bank;
    if (!isCurrent() || !(await super.prepareModelAsync(model, options, isCurrent))) return false;
    const warm = await this.gm.prewarm(bank, this.ctx, this.queue, isCurrent, options.onProgress);
    if (!warm) return false;
    this.releaseTail = this.gm.tailFor(bank, this.queue);
    return isCurrent();
  }

  /** Plays what another one has prepared, but for the notes that start in its first `skipped` seconds. */
  joinIn({ bank, model, queue, scale }: SampledGMSynth, skipped: number): void {
    this.bank = bank;
    this.model = model;
    this.queue = queue;
    this.scale = scale;
    this.prepared = true;
    this.startPrepared();
    this.startTime -= skipped + ROUNDING;
    const next = queue.findIndex(({ t0 }) => t0 >= skipped);
    this.nextIdx = next < 0 ? queue.length : next;
  }

  override startPrepared(): boolean {
    this.openMaster();
    return super.startPrepared();
  }

  override dispose(): void {
    super.dispose();
    this.gm.instances.delete(this);
  }
}

export function createSynth(context: BaseAudioContext, options?: SynthOptions): SampledGMSynth {
  return new SampledGMSynth(context, options);
}
