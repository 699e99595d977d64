/**
 * Tells a repeated note from a held one. Mostly there is a gap in front of it. Where there is none, the partials tell:
 * while a note is held, each of them turns at a steady speed, and where it will be next can be told from where it was
 * twice before. A voice that trembles changes the speed of all partials alike. A new attack breaks with that. So does a
 * note that falls silent, but no sound follows.
 */

/** The part of a note's loudness below which there is a gap. */
const SILENT = 0.15;

/** Seconds between two looks at the partials, and how much sound each of them takes in. */
const STEP = 0.01;
const WINDOW = 0.03;
/** Steps from the place where the attack is expected. Slow instruments come late. */
const FIRST = -2;
const LAST = 6;
const MOST_PARTIALS = 10;
/** Steps before them that tell how steady the note is: it isn't while others ring on beside it. */
const BEFORE = 6;
/**
 * How far the partials of a held note may be from where they were expected, as a part of their size, and how much
 * farther than they usually are.
 */
const MOST_CHANGE = 0.22;
const MOST_UNUSUAL = 3.5;
/** Steps in which a note that falls silent has gone, and the part of its sound that a new attack brings back. */
const GONE = 5;
const LEAST_SOUND = 0.4;
/** The fastest change of a trembling voice, as a part of its frequency for each second. */
const FASTEST_GLIDE = 1;
/** Radians between two glides that are tried. */
const GLIDE_STEP = 0.05;
/** Keeps noise in a silence from counting. */
const NOISE = 1e-5;

interface Partial {
  readonly size: number;
  readonly phase: number;
}

/** Whether there is a gap between two places where a note sounds. `levels` tell how loud it is at each. */
export function isSilentBetween(levels: Float32Array, from: number, to: number): boolean {
  const softest = SILENT * Math.min(levels[from] ?? 0, levels[to] ?? 0);
  return levels.subarray(from, to).some((level) => level < softest);
}

/**
 * Whether the note begins again near `time`, in seconds. `pitch` is that of MIDI. After `room` seconds it may end, or the
 * next one begin, which is not looked at.
 */
export function isStruckAgain(
  pcm: Float32Array,
  sampleRate: number,
  pitch: number,
  time: number,
  room: number,
): boolean {
  const frequency = 440 * 2 ** ((pitch - 69) / 12);
  const count = Math.min(MOST_PARTIALS, Math.floor((0.475 * sampleRate) / frequency));
  const width = Math.round(WINDOW * sampleRate);
  const fade = Float64Array.from(
    { length: width },
    (_, at) => 1 - Math.cos((2 * Math.PI * (at + 0.5)) / width),
  );
  const look = (step: number) =>
    Array.from({ length: count }, (_, index) =>
      partialAt(pcm, (frequency * (index + 1)) / sampleRate, (time + step * STEP) * sampleRate, fade),
    );
  const end = Math.floor((room - WINDOW) / STEP);
  const glides = glidesAt(frequency);
  let [first, second] = [look(FIRST - BEFORE - 2), look(FIRST - BEFORE - 1)];
  const changes: number[] = [];
  for (let step = FIRST - BEFORE; step <= Math.min(LAST, end); step++) {
    const third = look(step);
    const change = Math.min(...glides.map((glide) => changeOf(first, second, third, glide)));
    if (step < FIRST) changes.push(change);
    else if (change > Math.max(MOST_CHANGE, MOST_UNUSUAL * medianOf(changes))) {
      const least = LEAST_SOUND * loudnessOf(second);
      const soon = step + GONE;
      if ([soon, Math.max(soon, end)].some((later) => loudnessOf(look(later)) >= least)) return true;
    }
    [first, second] = [second, third];
  }
  return false;
}

const medianOf = (values: readonly number[]) => values.toSorted((a, b) => a - b)[values.length >> 1] ?? 0;

const loudnessOf = (partials: readonly Partial[]) => partials.reduce((sum, { size }) => sum + size, 0);

/** By how many radians the first partial may turn further in a step than in the one before. */
function glidesAt(frequency: number): number[] {
  const most = 2 * Math.PI * FASTEST_GLIDE * frequency * STEP ** 2;
  const count = Math.ceil(most / GLIDE_STEP);
  return Array.from({ length: 2 * count + 1 }, (_, index) => (index / count - 1) * most);
}

function changeOf(
  first: readonly Partial[],
  second: readonly Partial[],
  third: readonly Partial[],
  glide: number,
): number {
  let change = 0;
  let total = NOISE;
  for (const [index, { size, phase }] of third.entries()) {
    const { size: expected = 0, phase: latest = 0 } = second[index] ?? {};
    const turned = phase - 2 * latest + (first[index]?.phase ?? 0) - glide * (index + 1);
    change += Math.sqrt(Math.max(0, size ** 2 + expected ** 2 - 2 * size * expected * Math.cos(turned)));
    total += Math.max(size, expected);
  }
  return change / total;
}

/** `frequency` is in waves per sample, `middle` in samples. `fade` is what each sample around it counts. */
function partialAt(pcm: Float32Array, frequency: number, middle: number, fade: Float64Array): Partial {
  const from = Math.round(middle - fade.length / 2);
  const turn = 2 * Math.PI * frequency;
  const [turnX, turnY] = [Math.cos(turn), Math.sin(turn)];
  let [x, y] = [1, 0];
  let [sumX, sumY] = [0, 0];
  for (let at = 0; at < fade.length; at++) {
    const sample = (pcm[from + at] ?? 0) * (fade[at] ?? 0);
    sumX += sample * x;
    sumY -= sample * y;
    [x, y] = [x * turnX - y * turnY, x * turnY + y * turnX];
  }
  return { size: Math.hypot(sumX, sumY) / fade.length, phase: Math.atan2(sumY, sumX) };
}
