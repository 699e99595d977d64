/** The finished stereo sound in an XM module: one long sample for each side. */
import { VERSION } from "../../../version";
import type { MusicModel } from "../../model/model-types";
import type { ExportJob } from "../../platform/service-types";
import { TICK } from "./mod-format";
import { amplified, peakOf, type Stereo } from "./stereo";
import type { MusicOptions, SoundEngine, XmInstrument, XmRow } from "./types";
import {
  EFFECT,
  FLAT_ENVELOPE,
  FULL_VOLUME,
  fail,
  MAX_ROWS,
  MIDDLE_NOTE,
  MIDDLE_RATE,
  VOLUME,
  writeChecked,
} from "./xm-format";

/** Two octaves above the middle rate, which a sample reaches without any rounding. */
export const RATE = 4 * MIDDLE_RATE;
/** Seconds. The last row ends the sound. */
export const LONGEST_XM = (MAX_ROWS - 1) * TICK;
/**
 * Semitones for a rate four times the middle one: 12 * log2(4).
 */
const TWO_OCTAVES = 24;
/** As a frame holds it. */
const LOUDEST = Math.fround(0.98);

export function plan(seconds: number): { endTick: number } {
  if (!(seconds > 0 && Number.isFinite(seconds))) fail("Invalid rendered duration.");
  // Rounded up, so that the end of the sound isn't cut: 1.234 seconds take 124 ticks, and the
  // closing row makes 125.
  const endTick = Math.ceil(seconds / TICK);
  if (endTick + 1 > MAX_ROWS) {
    fail("Rendered XM exceeds 655.35 seconds including release tails; export a shorter piece.");
  }
  return { endTick };
}

export async function xmMix(model: MusicModel, options: MusicOptions, sound: SoundEngine, job?: ExportJob) {
  job?.check();
  if (model.notes.length === 0) fail("No notes to render.");
  const bank = await sound.ready();
  job?.check();
  const scale = model.tempo / options.tempo;
  if (!(scale > 0 && Number.isFinite(scale))) fail("Invalid tempo.");
  // Refuses what is too long before anything is rendered.
  plan(model.duration * scale + sound.tailFor(bank, sound.soundModel(model).notes));
  // The rate has to be this one, since `encode` refuses all others.
  const audio = await sound.render(model, { tempo: options.tempo, sampleRate: RATE, job });
  job?.check();
  const channels = [0, 1].map((channel) => audio.getChannelData(channel));
  const { bytes, report } = await encode(channels, audio.sampleRate, model.title || "Velmora", job);
  const settings = { ...sound.settings };
  return {
    bytes,
    report: { ...report, sourceNotes: model.notes.length, bank: bank.displayName || bank.name, settings },
  };
}

/** `channels`: left and right, of equal length. */
export async function encode(channels: Stereo, rate: number, title: string, job?: ExportJob) {
  const [left, right] = channels;
  const isStereo = left && right && channels.length === 2 && left.length > 0 && left.length === right.length;
  if (rate !== RATE || !isStereo) return fail("Invalid rendered stereo PCM.");
  const { length } = left;
  // Checks the length again, now for the frames that were really rendered; the earlier check used
  // an estimate of the tail.
  const { endTick } = plan(length / rate);
  const sourcePeak = await peakOf(channels, job, "xmMixScan");
  // NaN would pass the comparison below as not too loud and leave the gain at 1, so it is stopped
  // here.
  if (!Number.isFinite(sourcePeak)) fail("Non-finite rendered PCM.");
  // One gain for both sides keeps the stereo balance. A peak of 1.96 gives 0.5. A frame of 0.98
  // equals the limit, as both are rounded to 32 bits, and stays unchanged.
  const pcmGain = sourcePeak > LOUDEST ? LOUDEST / sourcePeak : 1;
  const frames = pcmGain === 1 ? channels : await amplified(channels, pcmGain, job, "xmMixGain");
  // The order matters: left becomes instrument 1 and right instrument 2, as the first row names
  // them.
  const instruments = frames.map((pcm, channel) => side(channel === 0 ? "L" : "R", pcm));

  const rows = new Array<XmRow | undefined>(endTick + 1);
  const full = VOLUME + FULL_VOLUME;
  // Both samples start on the same row at full volume, the left one panned to 0 and the right one
  // to 255.
  rows[0] = [
    [MIDDLE_NOTE, 1, full, EFFECT.pan, 0],
    [MIDDLE_NOTE, 2, full, EFFECT.pan, 255],
  ];
  // Silences both sides and jumps back to the start. `endTick` is at least 1, so this can't
  // replace the row that starts the samples.
  rows[endTick] = [
    [0, 0, VOLUME, EFFECT.jump, 0],
    [0, 0, VOLUME, 0, 0],
  ];
  const { bytes, structure } = await writeChecked(title, instruments, rows, 2, job);
  return {
    bytes,
    report: {
      version: VERSION.display,
      mode: "rendered" as const,
      allVoicesRendered: true,
      individualNotesEditable: false,
      renderSampleRate: rate,
      sourceDuration: length / rate,
      durationSeconds: (endTick + 1) * TICK,
      sourcePeak,
      pcmGain,
      sourceFrames: length,
      ...structure,
      adaptations: [
        "Complete stereo output rendered with the selected SF2, note envelopes, velocities and player effects.",
        "Two continuous stereo mix channels; individual notes are not editable.",
        "PCM16 at 33452 Hz, exact FT2 octave tuning, two mono samples without stereo extensions.",
        "No block boundaries or retriggering; peak attenuation only when needed to avoid PCM clipping.",
      ],
    },
  };
}

/**
 * Both sides get the same whole-octave tuning without a fine part, so they run at one speed and
 * stay together. A loop length of 0 lets the sample play once.
 */
const side = (name: string, pcm: Float32Array): XmInstrument => ({
  name: `Stereo ${name}`,
  pcm,
  relative: TWO_OCTAVES,
  fine: 0,
  loopStart: 0,
  loopLength: 0,
  envelope: FLAT_ENVELOPE,
});
