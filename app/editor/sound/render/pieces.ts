/** Renders music in pieces side by side: the browser gives each of them a core. */
import type { ExportJob } from "../../platform";
import type { SampledGMSynth } from "../engine/sampled-synth";
import { ABCGM } from "../gm";
import { CHANNELS, QUANTUM, renderStretch } from "./stretch";

/** Seconds. Short pieces are mostly spent on what leads up to them, long ones take much memory. */
const SHORTEST = 10;
const LONGEST = 40;
/** Seconds. Where more would have to lead up to a piece, as under a very long note, the music isn't cut. */
const LONGEST_LEAD_IN = 20;
/** Seconds that the compressor needs to get under way. */
const SETTLING = 0.1;
/** Seconds in which a piece gives way to the next: there the chorus moves in another phase. */
const FADE = 0.05;
/** Each takes some memory. */
const MOST_AT_ONCE = 8;

/** Frames of the music; `to` and `end` are exclusive. */
interface Piece {
  /** The rendering begins early enough for all that still sounds or echoes at `start`. */
  readonly from: number;
  readonly start: number;
  /** Here the next piece starts, and this one fades out. */
  readonly end: number;
  readonly to: number;
}

/** Renders prepared music up to the frame `last`, and from `first` on or somewhat earlier. */
export async function renderPieces(
  music: SampledGMSynth,
  first: number,
  last: number,
  job?: ExportJob,
): Promise<AudioBuffer> {
  const { sampleRate } = music.ctx;
  const atOnce = Math.min(MOST_AT_ONCE, navigator.hardwareConcurrency);
  const pieces = planPieces(music, first, last, atOnce);
  const begin = pieces[0]?.start ?? 0;
  const length = last - begin;

  const work = pieces.reduce((sum, { from, to }) => sum + to - from, 0);
  let done = 0;
  const advance = (frames: number) => {
    done += frames;
    job?.report("rendering", Math.round((length * done) / work), length);
  };
  advance(0);
  await job?.yield();
  if (pieces.length === 1) return renderStretch(music, begin, last, advance, job?.signal);

  const sound = new AudioBuffer({ length, numberOfChannels: CHANNELS, sampleRate });
  const waiting = pieces.values();
  const renderNext = async () => {
    for (const piece of waiting) {
      job?.check();
      mixIn(sound, await renderStretch(music, piece.from, piece.to, advance, job?.signal), piece, begin);
    }
  };
  const sides = Array.from({ length: atOnce }, renderNext);
  // Whatever fails, nothing may go on in the background.
  await Promise.allSettled(sides);
  await Promise.all(sides);
  return sound;
}

function planPieces(
  { queue, bank, ctx }: SampledGMSynth,
  first: number,
  last: number,
  atOnce: number,
): Piece[] {
  const { sampleRate } = ctx;
  const ends = queue.map((event) => event.t0 + event.dur + (bank ? ABCGM.tailFor(bank, [event]) : 0));
  const leadInTo = (start: number) => {
    const time = start / sampleRate;
    const heard = queue.find(({ t0 }, place) => t0 >= time || (ends[place] ?? 0) > time)?.t0 ?? time;
    const from = Math.max(0, Math.min(time, heard) - SETTLING);
    return Math.floor((from * sampleRate) / QUANTUM) * QUANTUM;
  };
  const begin = leadInTo(first);
  const cuts = [{ from: begin, start: begin }];
  const span = pieceLength((last - begin) / sampleRate, atOnce) * sampleRate;
  for (let start = begin + span; start < last; start += span) {
    const from = leadInTo(start);
    if (start - from <= LONGEST_LEAD_IN * sampleRate) cuts.push({ from, start });
  }
  return cuts.map((cut, place) => {
    const end = cuts[place + 1]?.start ?? last;
    return { ...cut, end, to: Math.min(last, end + Math.round(FADE * sampleRate)) };
  });
}

/** In whole seconds, and such that all cores have the same to do. */
function pieceLength(seconds: number, atOnce: number): number {
  if (!(atOnce > 1)) return Number.POSITIVE_INFINITY;
  const rounds = Math.ceil(seconds / (atOnce * LONGEST));
  return Math.max(SHORTEST, Math.ceil(seconds / (atOnce * rounds)));
}

/** `begin` is the frame of the music with which the whole sound begins. */
function mixIn(sound: AudioBuffer, part: AudioBuffer, { from, start, end, to }: Piece, begin: number): void {
  const fade = FADE * sound.sampleRate;
  for (let channel = 0; channel < CHANNELS; channel++) {
    const target = sound.getChannelData(channel);
    const source = part.getChannelData(channel);
    for (let frame = start; frame < to; frame++) {
      const share = Math.min(1, start > begin ? (frame - start) / fade : 1, 1 - (frame - end) / fade);
      target[frame - begin] = (target[frame - begin] ?? 0) + share * (source[frame - from] ?? 0);
    }
  }
}
