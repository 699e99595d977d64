/** The conversions as scripts outside of the editor call them. What these leave out is taken from the page. */
import type { MusicModel } from "../../model/model-types";
import type { ExportJob } from "../../platform";
import { clamp, type Generators, type SampleRegion, type SoundBank } from "../../sound/bank/index";
import { envelope, envelopeAt } from "../../sound/engine/index";
import { openModExport } from "./mod-dialog";
import { exportMOD, modExport, produceMod } from "./mod-export";
import * as format from "./mod-format";
import { type ModOptions, modNative, prepareMod } from "./mod-native";
import { encodeMix, renderedPlan } from "./mod-rendered";
import { convertSample } from "./mod-sample";
import { compileTimeline } from "./mod-timeline";
import { pace } from "./pace";
import { musicOptions, pageSound } from "./page-music";
import { quantizer, resampler } from "./resample";
import { selectRegion } from "./sounding-notes";
import { MOD_LANGUAGES, type ModText, modText } from "./texts/mod";

const LONGEST_RELEASE = 12;

export const ABCMODCore = Object.freeze({
  PERIODS: format.PERIODS,
  PAL: format.PAL,
  TICK: format.TICK,
  MAX_SAMPLE: format.MAX_SAMPLE,
  MAX_PATTERNS: format.MAX_PATTERNS,
  clamp,
  even: format.even,
  emptyRow: format.emptyRow,
  fail: format.fail,
  ascii: format.ascii,
  cooperate: pace,
  write: format.write,
  validate: format.validate,
  resampler,
  quantizer,
  convertSample,
  compileTimeline,
  renderedPlan,
  rendered: encodeMix,
});

/** `prepareOnly`: the notes with their samples and levels, but no module. */
type NativeOptions = Partial<ModOptions> & { readonly prepareOnly?: boolean };

function native(model: MusicModel, options: NativeOptions = {}, job?: ExportJob) {
  const { simplified = false, reducePolyphony = false, prepareOnly = false } = options;
  const given = { ...musicOptions(model, options), simplified: simplified || prepareOnly, reducePolyphony };
  return (prepareOnly ? prepareMod : modNative)(model, given, pageSound, job);
}

export const ABCMODNative = Object.freeze({
  native,
  envelope(generators: Generators, key: number) {
    const shape = envelope(generators, key);
    return { ...shape, release: Math.min(LONGEST_RELEASE, shape.release) };
  },
  envelopeAt,
});

export const ABCTrackerSimple = Object.freeze({
  notes: (model: MusicModel) => model.notes,
  selectRegion: (
    _bank: SoundBank,
    regions: readonly SampleRegion[],
    note: { midi: number; velocity: number },
  ) => selectRegion(regions, note),
});

export const ABCMOD = Object.freeze({
  open: openModExport,
  text: (key: ModText) => modText(key),
  start: exportMOD,
  produce: produceMod,
  native,
  rendered: encodeMix,
  validate: format.validate,
  get lastReport() {
    return modExport.lastReport;
  },
  languages: MOD_LANGUAGES,
});
