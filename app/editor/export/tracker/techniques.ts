/**
 * Music arranged for few channels in the ways of trackers: mixes of what recurs together, arpeggios, and notes that
 * make way for each other. Rows last six ticks of 10 ms.
 */
import { controlValue } from "../../model/midi-controllers";
import type { ChannelControls, MusicModel } from "../../model/model-types";
import { clamp } from "../../model/units";
import type { ExportJob } from "../../platform/service-types";
import type { Envelope } from "../../sound/engine/index";
import { MOD_COMPOSITES, XM_COMPOSITES } from "./composite-formats";
import { build, type CompositeReport } from "./composites";
import * as mod from "./mod-format";
import { prepareMod } from "./mod-native";
import { endRows, setupRow } from "./mod-timeline";
import { pace } from "./pace";
import { SPEED } from "./technique-groups";
import { type PlanCell, type PlanRow, plan } from "./technique-planner";
import type { ModCell, ModRow, MusicOptions, SoundEngine, TechniqueEvent, XmCell, XmRow } from "./types";
import { nearestLevel, type VolumePalettes, volumePalettes } from "./volume-palettes";
import * as xm from "./xm-format";
import { prepareXm } from "./xm-native";

/**
 * Shared by the nested and the flat form of the options, so a new switch has to be added here and
 * given its default in readTechniqueOptions.
 */
export interface TechniqueSwitches {
  readonly composites?: boolean;
  readonly arpeggio?: boolean;
  readonly continuations?: boolean;
  readonly delay?: boolean;
}

/** As the dialogs hand them over, or all side by side as remote clients do. What is missing is on. */
export interface TechniqueOptions extends TechniqueSwitches {
  readonly techniques?: TechniqueSwitches;
  readonly techChannels?: number;
  readonly channels?: number;
}

/**
 * Also the fixed channel count of the ProTracker arrangement, whose rows are built with exactly
 * four cells. Another default for XM would need a constant of its own.
 */
const DEFAULT_CHANNELS = 4;
/** What remains of the longest module beside its first and last rows. */
const MAX_MOD_ROWS = 6397;
/**
 * Together with the closing row that xmTechniques appends, a module may reach 65,535 rows. At 60
 * ms a row that is a little over 65 minutes.
 */
const MAX_XM_ROWS = 65_534;
/** The first tick still runs at the usual tempo, where it takes twice as long. */
const MOD_PRE_ROLL = 0.07;
const FULL_VOLUME = 64;
/** The delay of a note by five ticks. */
const DELAY_PARAM = 0xd5;

/**
 * Goes into the reports of both formats. The sentences repeat rules kept in code, such as the
 * conditions for a delay in attackPolicy, so the two have to change together.
 */
const ADAPTATIONS = [
  "One base sample per source note, flat envelopes, no sustain pedal or SF2 release tails. Recurrent exact-onset combinations may share one mixed sample; their constituents are no longer separately editable in the pattern.",
  "Compatible simultaneous notes may share one 0xy arpeggio; this is rapid pitch alternation, not simultaneous audio.",
  "Interrupted notes may restart once on an unused channel at reduced volume before their original end; sample attack and phase restart.",
  "Six 10 ms ticks per row. Drum and bass attacks have priority; ED5 is reserved for GM pads or samples with a slow attack. Rhythm and durations can still change when capacity is exhausted.",
  "Note-on velocity and MIDI volume/expression are sampled at onset. Later controller changes, MIDI pan, effects and pitch bend are not reproduced.",
  "The report measures delays and cuts; source notes grouped into arpeggios are listed, not counted as missing.",
];
const MOD_ADAPTATION =
  "MOD note-on volumes use bounded sample-header volume variants so ED5/0xy cannot overwrite volume; extra quiet continuations may be omitted if no strictly lower nonzero level fits.";

export function readTechniqueOptions(options: TechniqueOptions) {
  // A nested techniques object replaces the flat switches as a whole; they are not merged. With {
  // techniques: { delay: false }, arpeggio: false } the arpeggio stays on, because the nested
  // object doesn't mention it.
  const {
    composites = true,
    arpeggio = true,
    continuations = true,
    delay = true,
  } = options.techniques ?? options;
  const channels = options.techChannels ?? options.channels ?? DEFAULT_CHANNELS;
  return { composites, arpeggio, continuations, delay, channels };
}

// ---------------------------------------------------------------- both formats

/** Drums and basses start on time. What begins slowly may begin a little later. */
function attackPolicy(program: number, isDrums: boolean, { attack }: Envelope, gate: number) {
  // Programs count from zero: 32 to 39 are the basses of General MIDI, 88 to 95 its synth pads.
  const isBass = !isDrums && program >= 32 && program <= 39;
  // Outside the pads, a slow attack alone is not enough: the note must also last. An attack of
  // 0.05 counts as slow with a gate of 0.5, but not with one of 0.1.
  const isSlow = (program >= 88 && program <= 95) || (attack >= 0.03 && gate >= 0.18);
  // Priority and delay exclude each other, so a bass with a slow attack is still never marked for
  // delay.
  return {
    program,
    attackPriority: isDrums || isBass,
    delayEligible: !isDrums && !isBass && isSlow,
    continuationEligible: !isDrums,
  };
}

/**
 * The time is that of the model, which is why callers divide the stretched time by scale. A gain
 * of 0.5 at a level of 0.8 gives 25.6, so 26; louder products stop at 64.
 */
const volumeOf = (gain: number, controls: ChannelControls | undefined, time: number) =>
  clamp(Math.round(FULL_VOLUME * gain * controlValue(controls?.level ?? [], time, 1)), 0, FULL_VOLUME);

function reportOf(
  format: "mod" | "xm",
  { counters, sourceCoverage, assignments, options }: Awaited<ReturnType<typeof plan>>,
  composites: CompositeReport,
) {
  return {
    mode: "techniques" as const,
    techniques: true,
    format,
    tickSeconds: mod.TICK,
    rowSeconds: SPEED * mod.TICK,
    delayCommand: "ED5",
    ...counters,
    representedSourceNotes: sourceCoverage.length,
    sourceCoverage,
    assignments,
    techniqueOptions: options,
    composites,
    individualNotesEditable: composites.selectedComposites === 0,
    editablePatterns: true,
    compositeConstituentsEditableSeparately: false,
    sampleSourcesIndex: "before-composite-compaction",
  };
}

// ---------------------------------------------------------------- XM

export async function xmTechniques(
  model: MusicModel,
  options: MusicOptions & TechniqueOptions,
  sound: SoundEngine,
  job?: ExportJob,
) {
  // The switch for mixes goes to build, the others go to the planner.
  const { composites, channels, ...switches } = readTechniqueOptions(options);
  // The simplified flag comes last so that it wins over whatever the caller's options say.
  const analysis = await prepareXm(model, { ...options, simplified: true }, sound, job);
  const { scale, report } = analysis;
  const events = analysis.events.map((event): TechniqueEvent => {
    const { source, start, end, midi, note, ins, track, drums, time, env, gate, controls } = event;
    return {
      id: source,
      start,
      end,
      midi,
      pitch: note,
      instrument: ins.id,
      track,
      drums,
      sourceTime: time,
      ...attackPolicy(model.notes[source]?.program ?? 0, drums, env, gate),
      controlKey: String(track),
      volume: volumeOf(event.baseGain * report.globalGain, controls, time / scale),
    };
  });
  // Mixing has to come before planning: the planner works on the events that build returns, and
  // their instrument numbers belong to the samples returned with them.
  const mixed = await build(events, analysis.instruments, XM_COMPOSITES, { enabled: composites }, job);
  // There are 100 ticks in a second. Rounding up keeps a begun tick: 2.345 s at scale 1 becomes
  // 235.
  const durationTicks = Math.ceil(model.duration * scale * 100);
  const limits = { maxPitch: xm.LAST_NOTE, maxRows: MAX_XM_ROWS, durationTicks };
  const planned = await plan(mixed.events, { ...switches, ...limits, channels }, job);

  // Silences every channel, while the first one also jumps back to the start of the song. A cell
  // holds note, instrument, volume, effect and parameter.
  const lastRow = Array.from(
    { length: planned.channels },
    (_, channel): XmCell => [0, 0, xm.VOLUME, channel === 0 ? xm.EFFECT.jump : 0, 0],
  );
  const rows: XmRow[] = [...planned.rows.map((row) => row.map(xmCell)), lastRow];
  const title = model.title || "Velmora";
  const { bytes, structure } = await xm.writeChecked(title, mixed.samples, rows, planned.channels, job, {
    speed: SPEED,
  });
  // Later spreads win over earlier ones, so the order matters when a name occurs twice. The
  // duration counts the closing row too: 100 planned rows last 101 × 0.06 = 6.06 s.
  return {
    bytes,
    report: {
      ...report,
      ...reportOf("xm", planned, mixed.report),
      adaptations: ADAPTATIONS,
      ...structure,
      durationSeconds: rows.length * SPEED * mod.TICK,
      preRollSeconds: 0,
    },
  };
}

function xmCell(cell: PlanCell | undefined): XmCell | undefined {
  if (!cell) return undefined;
  const { start, effect, pitch, instrument, volume, param } = cell;
  // A cut sets the volume to zero instead of ending the note, and it takes precedence over all
  // else in the cell.
  if (effect === "cut") return [0, 0, xm.VOLUME, 0, 0];
  // Rows after the start carry neither note nor instrument, so they set volume and effect without
  // striking the sample again.
  const note = start ? ([pitch, instrument] as const) : ([0, 0] as const);
  // With six ticks to a row, the note sounds on the last of them, 50 ms after the row begins.
  if (effect === "delay") return [...note, xm.VOLUME + volume, xm.EFFECT.extended, DELAY_PARAM];
  return [...note, xm.VOLUME + volume, xm.EFFECT.arpeggio, effect === "arp" ? param : 0];
}

// ---------------------------------------------------------------- ProTracker MOD

export async function modTechniques(
  model: MusicModel,
  options: MusicOptions & TechniqueOptions,
  sound: SoundEngine,
  job?: ExportJob,
) {
  // A requested channel count is dropped, since a ProTracker row has four cells.
  const { composites, channels: _, ...switches } = readTechniqueOptions(options);
  const analysis = await prepareMod(model, { ...options, simplified: true }, sound, job);
  const { scale, report } = analysis;
  const events = analysis.events.map((event): TechniqueEvent => {
    const { id, startTick, endTick, midi, period, sample, track, isDrums, at, controls, baseGain } = event;
    // Sample numbers start at 1, hence the step back. A sample without compensation leaves the
    // gain as it is.
    const gain = baseGain * (analysis.samples[sample - 1]?.compensation ?? 1) * report.globalGain;
    // The pitch is a place in the period table, not a MIDI number. modRow turns it back into a
    // period by the same table, and the highest pitch allowed is therefore the table's last index.
    return {
      id,
      start: startTick,
      end: endTick,
      midi,
      pitch: mod.PERIODS.indexOf(period),
      instrument: sample,
      track,
      drums: isDrums,
      sourceTime: at,
      ...attackPolicy(event.program, isDrums, event.env, event.gate),
      controlKey: String(track),
      volume: volumeOf(gain, controls, at / scale),
    };
  });
  const mixed = await build(events, analysis.samples, MOD_COMPOSITES, { enabled: composites }, job);
  const durationTicks = Math.ceil(model.duration * scale * 100);
  const limits = { maxPitch: mod.PERIODS.length - 1, maxRows: MAX_MOD_ROWS, durationTicks };
  const planned = await plan(mixed.events, { ...switches, ...limits, channels: DEFAULT_CHANNELS }, job);

  // Has to wait for the plan, because the slots are shared out by the volumes that the planned
  // starts use. The variants replace the mixed samples in the written module.
  const palettes = volumePalettes(planned.rows, mixed.samples);
  const attacks = attackLevels(planned.rows, palettes);
  // The setup row shifts the music by one row. Its first tick lasts 20 ms and the other five 10
  // ms, which makes the 0.07 s reported as pre-roll.
  const rows = [setupRow(SPEED), ...planned.rows.map((row) => modRow(row, attacks.variants)), ...endRows()];
  await pace(job, "modPatterns", rows.length, rows.length);
  const written = mod.write(model.title || "Velmora", palettes.variants, rows);
  const { continuations } = planned.counters;
  // The planner's count of continuations is overwritten here, because some of them found no softer
  // level and were not written. The planned number stays in a field of its own.
  return {
    ...written,
    report: {
      ...report,
      ...reportOf("mod", planned, mixed.report),
      adaptations: [...ADAPTATIONS, MOD_ADAPTATION],
      ...written.structure,
      preRollSeconds: MOD_PRE_ROLL,
      baseSamples: analysis.samples.length,
      volumeVariants: palettes.variants.length,
      maxInitialVolumeError: attacks.maxError,
      plannedContinuations: continuations,
      continuations: continuations - attacks.omitted,
      skippedQuietContinuations: attacks.omitted,
      rowCount: rows.length,
      sampleVolumeLevels: [...palettes.palettes].map(([sample, levels]) => ({ sample, levels })),
    },
  };
}

/** The sample variant of each start, by its assignment; 0 for one that can't be softer than what it repeats. */
function attackLevels(rows: readonly PlanRow[], { palettes, ids }: VolumePalettes) {
  // Keyed by assignment, not by cell, so that later rows of a note can find out whether its start
  // was written.
  const variants = new Map<number, number>();
  let maxError = 0;
  let omitted = 0;
  for (const cell of rows.flat()) {
    if (!cell?.start) continue;
    const { assignmentId, instrument, volume, kind, event } = cell;
    const levels = palettes.get(instrument) ?? [];
    // The level at which the source event itself is struck, even if this cell is a quieter restart
    // of it.
    const first = nearestLevel(levels, event?.volume ?? volume);
    // Levels ascend, so the last match is the loudest allowed. With levels 20 and 40, a restart at
    // 25 of a note struck at 40 takes 20, an error of 5. With 40 alone nothing fits and the
    // restart is left out.
    const softer = levels.findLast((level) => level > 0 && level <= volume && level < first);
    const level = kind === "primary" ? first : softer;
    variants.set(assignmentId, level === undefined ? 0 : ids(instrument, level));
    if (level === undefined) omitted += 1;
    else maxError = Math.max(maxError, Math.abs(level - volume));
  }
  return { variants, maxError, omitted };
}

/**
 * A cell here has no volume beside its effect. The level comes with the chosen sample variant,
 * which leaves the effect free for an arpeggio or a delay.
 */
function modRow(row: PlanRow, variants: ReadonlyMap<number, number>): ModRow {
  const cellOf = (cell: PlanCell | undefined): ModCell => {
    if (!cell) return {};
    const { start, effect, param, pitch, assignmentId } = cell;
    const sample = variants.get(assignmentId) ?? 0;
    // A start that was left out still silences its channel, so that an earlier sound doesn't run
    // on in its place.
    if (effect === "cut" || (start && sample === 0)) return { effect: mod.EFFECT.volume, param: 0 };
    // Later rows of such a start stay empty, or their arpeggio would act on a note that was never
    // struck.
    if (sample === 0) return {};
    const note = start ? { sample, period: mod.PERIODS[pitch] ?? 0 } : {};
    if (effect === "delay") return { ...note, effect: mod.EFFECT.extended, param: DELAY_PARAM };
    // Without an effect number the parameter belongs to effect 0, the arpeggio; a parameter of 0
    // then does nothing.
    return { ...note, param: effect === "arp" ? param : 0 };
  };
  return [cellOf(row[0]), cellOf(row[1]), cellOf(row[2]), cellOf(row[3])];
}
