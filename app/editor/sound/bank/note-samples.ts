/** Which samples notes need, and making them playable before the music starts. */
import { startSlices } from "../../platform/work-slices";
import { regions } from "./lookup";
import { sampleBuffer } from "./sample-buffer";
import type { SampleRegion, SoundBank } from "./sound-bank";

/** A note of a model or of a queue. */
export interface BankNote {
  readonly program?: number;
  readonly midi: number;
  readonly vel?: number;
  readonly velocity?: number;
  readonly isDrums?: boolean;
}

export function regionsOf(
  bank: SoundBank,
  { program, midi, vel, velocity, isDrums }: BankNote,
): readonly SampleRegion[] {
  return regions(bank, program, midi, vel ?? velocity ?? 0.8, isDrums);
}

/** A long piece has thousands of notes and a few hundred sounds. Each comes with its place in the list. */
export function* distinct(notes: readonly BankNote[]): Generator<readonly [place: number, note: BankNote]> {
  const seen = new Set<number>();
  for (const [place, note] of notes.entries()) {
    const { program = 0, midi, vel, velocity, isDrums } = note;
    const step = Math.round((vel ?? velocity ?? 0.8) * 127);
    const sound = ((program * 128 + Math.round(midi)) * 128 + step) * 2 + (isDrums ? 1 : 0);
    if (seen.has(sound)) continue;
    seen.add(sound);
    yield [place, note];
  }
}

/** Makes the samples of all notes before the music starts. False when that was no longer wanted. */
export async function prewarm(
  bank: SoundBank,
  context: BaseAudioContext,
  notes: readonly BankNote[],
  isCurrent: () => boolean = () => true,
  report?: (stage: string, done: number, total: number) => void,
): Promise<boolean> {
  report?.("samples", 0, notes.length);
  const slices = startSlices();
  for (const [done, note] of distinct(notes)) {
    if (!isCurrent()) return false;
    for (const region of regionsOf(bank, note)) sampleBuffer(bank, region, context);
    if (!slices.isOver()) continue;
    report?.("samples", done, notes.length);
    await slices.rest();
  }
  report?.("samples", notes.length, notes.length);
  return isCurrent();
}
