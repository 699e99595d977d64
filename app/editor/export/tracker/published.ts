/** The conversions as scripts outside of the editor call them. What these leave out is taken from the page. */
import type { MusicModel } from "../../model/model-types";
import { clamp } from "../../model/units";
import type { ExportJob } from "../../platform";
import type { Generators, SampleRegion, SoundBank } from "../../sound/bank/index";
import { envelope, envelopeAt } from "../../sound/engine/index";
import { MOD_COMPOSITES, XM_COMPOSITES } from "./composite-formats";
import { requireValue } from "./composite-search";
import { build, type CompositeOptions } from "./composites";
import { fitEnvelope } from "./envelope";
import { translateTrackerTexts } from "./live-text";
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
import { compositeReview, panelOptions, settingsNode, summary } from "./technique-panel";
import { plan } from "./technique-planner";
import { modTechniques, type TechniqueOptions, xmTechniques } from "./techniques";
import { MOD_LANGUAGES, type ModText, modText } from "./texts/mod";
import type { MusicOptions, TechniqueEvent } from "./types";
import { openXmExport } from "./xm-dialog";
import { convertToXm, exportXM, produceXm, xmExport } from "./xm-export";
import * as xm from "./xm-format";
import { prepareXm, type XmOptions, xmNative } from "./xm-native";
import { encode, plan as mixPlan, RATE, xmMix } from "./xm-rendered";

const LONGEST_RELEASE = 12;

/**
 * Freezing keeps callers from replacing an entry, but it doesn't reach into the objects that the
 * entries hold. The keys are what scripts call, and some differ from the names inside: `cooperate`
 * is pace, and `rendered` is encodeMix.
 */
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
type WithoutModule = { readonly prepareOnly?: boolean };

/**
 * musicOptions returns just tempo, mix, drums and swing, so the other options have to be added to
 * its result by hand. A new option that isn't named here never reaches the conversion.
 */
function nativeMod(model: MusicModel, options: Partial<ModOptions> & WithoutModule = {}, job?: ExportJob) {
  const { simplified = false, reducePolyphony = false, prepareOnly = false } = options;
  // Preparing alone forces the simplified form, even where the caller passes `simplified: false`.
  const given = { ...musicOptions(model, options), simplified: simplified || prepareOnly, reducePolyphony };
  return (prepareOnly ? prepareMod : modNative)(model, given, pageSound, job);
}

export const ABCMODNative = Object.freeze({
  native: nativeMod,
  envelope(generators: Generators, key: number) {
    const shape = envelope(generators, key);
    // Caps the release in a copy and leaves the rest of the shape as the engine gave it: a release
    // of 20 becomes 12, one of 3 stays 3.
    return { ...shape, release: Math.min(LONGEST_RELEASE, shape.release) };
  },
  envelopeAt,
});

export const ABCTrackerSimple = Object.freeze({
  // Hands out the model's own list, not a copy, so a change made by the caller changes the model.
  notes: (model: MusicModel) => model.notes,
  // The bank goes unread, but it holds the first place, so callers have to pass something there.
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
  native: nativeMod,
  rendered: encodeMix,
  validate: format.validate,
  // A getter, so that each access reads the report of that moment. A plain entry would keep the
  // value from when this object was made.
  get lastReport() {
    return modExport.lastReport;
  },
  languages: MOD_LANGUAGES,
});

export const ABCXMCore = Object.freeze({
  TICK: format.TICK,
  MAX_ROWS: xm.MAX_ROWS,
  clamp,
  fail: xm.fail,
  step: pace,
  envelope: fitEnvelope,
  write: xm.write,
  validate: xm.validate,
});

/**
 * Differs from nativeMod in two ways: options left out are handed on as undefined, without a
 * default here, and `prepareOnly` doesn't switch to the simplified form.
 */
function nativeXm(model: MusicModel, options: Partial<XmOptions> & WithoutModule = {}, job?: ExportJob) {
  const { simplified, envelopeMode, instrumentFallbackReason, prepareOnly } = options;
  const given = { ...musicOptions(model, options), simplified, envelopeMode, instrumentFallbackReason };
  return (prepareOnly ? prepareXm : xmNative)(model, given, pageSound, job);
}

export const ABCXMNative = Object.freeze({ native: nativeXm });

const renderedXm = (model: MusicModel, options: Partial<MusicOptions> = {}, job?: ExportJob) =>
  xmMix(model, musicOptions(model, options), pageSound, job);

/**
 * `encode` is passed through as it is, while `rendered` first fills in missing options from the
 * page and adds the page's sound engine.
 */
export const ABCXMRendered = Object.freeze({ RATE, plan: mixPlan, encode, rendered: renderedXm });

export const ABCXM = Object.freeze({
  open: openXmExport,
  start: exportXM,
  produce: produceXm,
  convert: convertToXm,
  native: nativeXm,
  rendered: renderedXm,
  validate: xm.validate,
  get lastReport() {
    return xmExport.lastReport;
  },
});

export const ABCTrackerPlan = Object.freeze({ plan });

/** `format`: "xm" or "mod", which decides what the samples are. */
type CompositeRequest = CompositeOptions & { readonly format: string };

export const ABCTrackerComposite = Object.freeze({
  // No typed value fits `never`, so typed callers can pass only an empty list here. In return the
  // list suits both formats, whose samples differ; that they match `format` is up to the caller.
  build(
    events: TechniqueEvent[],
    samples: never[],
    { format, ...options }: CompositeRequest,
    job?: ExportJob,
  ) {
    // `format` has been split off above, so `options` holds only what build itself takes.
    if (format === "xm") return build(events, samples, XM_COMPOSITES, options, job);
    // The type admits any string, so whatever isn't "xm" has to prove to be "mod" before the
    // samples are treated as such.
    requireValue(format === "mod", "unknown format.");
    return build(events, samples, MOD_COMPOSITES, options, job);
  },
});

type ArrangementOptions = Partial<MusicOptions> & TechniqueOptions;

export const ABCTrackerTech = Object.freeze({
  // The order of the spreads matters: the completed music options come last, so a tempo given as
  // undefined is replaced by the page's. The other way round, the undefined would win. Technique
  // options survive, as musicOptions doesn't return them.
  xm: (model: MusicModel, options: ArrangementOptions = {}, job?: ExportJob) =>
    xmTechniques(model, { ...options, ...musicOptions(model, options) }, pageSound, job),
  mod: (model: MusicModel, options: ArrangementOptions = {}, job?: ExportJob) =>
    modTechniques(model, { ...options, ...musicOptions(model, options) }, pageSound, job),
  settingsNode,
  options: panelOptions,
  translateUI: translateTrackerTexts,
  summary,
  compositeReview,
});
