/** Cuts a sound bank down to what a lesson plays, and makes a bank of it again. */
import { Refusal } from "../languages/refusal";
import { base64ToBytes, bytesToBase64 } from "../model/encoding";
import type { ExportJob } from "../platform/service-types";
import type { Preset, SampleRegion, SoundBank } from "../sound/bank/sound-bank";
import type { BankSubset, LessonNote, SampleBlock } from "./types";

/**
 * Written into each subset and demanded when it is loaded. A change in the layout needs a new text
 * here, or subsets packed before it would be misread.
 */
const FORMAT = "abc-sf2-subset-1";
const POINT_BYTES = 4;
/** 128 MiB. */
const MOST_FRAMES = 2 ** 25;
/** Frames between two rests. A multiple of three, so that the base64 pieces join. */
const SLICE = 65_535;
const STANDARD_KIT = "128:0";

// ---------------------------------------------------------------- writing

export async function packLessonBank(
  bank: SoundBank,
  notes: readonly Pick<LessonNote, "program" | "isDrums">[],
  job?: ExportJob,
): Promise<BankSubset> {
  // The order matters: the blocks need the regions of all presets at once, and the size is known
  // from the last block alone, before anything is encoded. Without notes there are no blocks and 0
  // frames, which `loadLessonBank` refuses.
  const presets = presetsFor(bank, notes);
  const blocks = sharedBlocks(presets.flatMap(({ regions }) => regions));
  const last = blocks.at(-1);
  const frames = last ? last.offset + last.end - last.start : 0;
  if (frames > MOST_FRAMES) {
    throw new Refusal("The selected instrument samples exceed 128 MiB. Choose a smaller sound bank.");
  }

  job?.report("lessonAudio", 0, frames);
  const samples: SampleBlock[] = [];
  for (const { start, end, offset } of blocks) {
    const pieces: string[] = [];
    for (let from = start; from < end; from += SLICE) {
      job?.check();
      const to = Math.min(from + SLICE, end);
      pieces.push(bytesToBase64(bytesOf(bank.floats.subarray(from, to))));
      // Counted over all blocks: in a block with offset 100 that starts at 500, having reached 700
      // makes 300 frames.
      job?.report("lessonAudio", offset + to - start, frames);
      await job?.yield();
    }
    samples.push({ offset, length: end - start, pcm: pieces.join("") });
  }
  return {
    format: FORMAT,
    name: bank.name,
    frames,
    bytes: frames * POINT_BYTES,
    presets: presets.map((preset) => ({
      ...preset,
      regions: preset.regions.map((region) => moved(region, blocks)),
    })),
    samples,
  };
}

function presetsFor(
  { presetMap }: SoundBank,
  notes: readonly Pick<LessonNote, "program" | "isDrums">[],
): Preset[] {
  // A set, because several notes can lead to one preset: drum programs 25 and 0 both give 128:0
  // when the bank has no kit 25.
  const kept = new Set<Preset>();
  const identities = new Set(notes.map(({ program, isDrums }) => `${isDrums ? 128 : 0}:${program}`));
  const standardKit = presetMap.get(STANDARD_KIT);
  for (const identity of identities) {
    const isKit = identity.startsWith("128:");
    // Only drums fall back on another preset. A missing melodic program is an error, since another
    // instrument would play in its place.
    const preset = presetMap.get(identity) ?? (isKit ? standardKit : undefined);
    if (!preset) throw new Error(`Missing lesson preset ${identity}`);
    kept.add(preset);
    // It also sounds the keys that other kits lack.
    if (isKit && standardKit) kept.add(standardKit);
  }
  return [...kept];
}

/** A stretch of the bank's samples, and where it begins in the lesson's. */
interface Block {
  /**
   * In frames of the whole bank, as is `end`, which is the first frame after the stretch.
   */
  readonly start: number;
  end: number;
  offset: number;
}

/** Regions that overlap or touch share a block. */
function sharedBlocks(regions: readonly SampleRegion[]): Block[] {
  const blocks: Block[] = [];
  // Sorting by start is what makes it enough to compare with the last block. Regions 0:100, 80:150
  // and 200:250 give the blocks 0:150 and 200:250.
  for (const { start, end } of regions.toSorted((one, other) => one.start - other.start)) {
    const last = blocks.at(-1);
    if (last && start <= last.end) last.end = Math.max(last.end, end);
    else blocks.push({ start, end, offset: 0 });
  }
  // The blocks are laid end to end in their order. In the example they get the offsets 0 and 150,
  // which makes 200 frames.
  let offset = 0;
  for (const block of blocks) {
    block.offset = offset;
    offset += block.end - block.start;
  }
  return blocks;
}

/**
 * Finds the last block that starts at or before the region, by halving. The blocks must come from
 * `sharedBlocks` with this region among its input; then that block holds the whole region. With
 * 200:250 at offset 150, the region 210:240 becomes 160:190.
 */
function moved(region: SampleRegion, blocks: readonly Block[]): SampleRegion {
  let [low, high] = [0, blocks.length - 1];
  while (low < high) {
    // Rounded up, or `low` would stay where it is once `high` is just one above it, and the loop
    // wouldn't end.
    const middle = Math.ceil((low + high) / 2);
    if ((blocks[middle]?.start ?? 0) <= region.start) low = middle;
    else high = middle - 1;
  }
  const block = blocks[low];
  const start = region.start - (block?.start ?? 0) + (block?.offset ?? 0);
  const end = start + region.end - region.start;
  return { ...region, start, end, cacheKey: `${start}:${end}:${region.rate}` };
}

/**
 * A view of the same memory, not a copy. Packing gets the bytes of just the slice, and what
 * loading writes into the view lands in the floats.
 */
const bytesOf = ({ buffer, byteOffset, byteLength }: Float32Array<ArrayBuffer>) =>
  new Uint8Array(buffer, byteOffset, byteLength);

// ---------------------------------------------------------------- reading

export function loadLessonBank({ format, name, frames, presets, samples }: BankSubset): SoundBank {
  // The limits are checked before the array is made, so a wrong number can't ask for a huge one.
  if (format !== FORMAT || !Number.isInteger(frames) || frames < 1 || frames > MOST_FRAMES) {
    throw new Error("Invalid lesson sample bank");
  }
  const floats = new Float32Array(frames);
  const target = bytesOf(floats);
  for (const { offset, length, pcm } of samples) {
    const bytes = base64ToBytes(pcm);
    // Written as a negation so that an offset that isn't a number is refused as well.
    if (bytes.length !== length * POINT_BYTES || !(offset >= 0) || offset + length > frames) {
      throw new Error("Invalid lesson sample data");
    }
    target.set(bytes, offset * POINT_BYTES);
  }
  // The regions already point into `floats`, so they are taken as they are.
  return {
    name,
    displayName: name,
    presets,
    presetMap: new Map(presets.map((preset) => [`${preset.bank}:${preset.program}`, preset])),
    samples: [],
    floats,
    buffers: new Map(),
    regionCache: new Map(),
    bytes: target.length,
  };
}
