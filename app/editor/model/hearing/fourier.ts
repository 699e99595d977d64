/** The frequencies of a wave, and by way of them how it resembles itself. */

/** How much of each frequency is in a wave, from 0 up to half its sample rate. Its length is a power of two. */
export function spectrum(wave: Float64Array): Float64Array {
  const real = wave.slice();
  const imaginary = new Float64Array(wave.length);
  transform(real, imaginary);
  return real
    .subarray(0, wave.length / 2)
    .map((value, index) => Math.sqrt(value ** 2 + (imaginary[index] ?? 0) ** 2));
}

/**
 * For each shift from 0 up to `longest` the sum of the products of all samples that then meet. Product by product it
 * would take twenty times as long.
 */
export function autocorrelation(wave: Float64Array, longest: number): Float64Array {
  const size = 2 ** Math.ceil(Math.log2(wave.length + longest + 1));
  const real = new Float64Array(size);
  const imaginary = new Float64Array(size);
  real.set(wave);
  transform(real, imaginary);
  const power = real.map((value, index) => (value ** 2 + (imaginary[index] ?? 0) ** 2) / size);
  // The power is the same from both ends: this way and back are one.
  transform(power, imaginary.fill(0));
  return power.subarray(0, longest + 1);
}

/** The Fourier transform in place. The length is a power of two. */
function transform(real: Float64Array, imaginary: Float64Array): void {
  const size = real.length;
  orderByMirroredBits(real, imaginary);
  for (let half = 1; half < size; half *= 2) {
    for (let step = 0; step < half; step++) {
      const angle = (-Math.PI * step) / half;
      const cosine = Math.cos(angle);
      const sine = Math.sin(angle);
      for (let low = step; low < size; low += 2 * half) {
        const high = low + half;
        const lowReal = real[low] ?? 0;
        const highReal = real[high] ?? 0;
        const lowImaginary = imaginary[low] ?? 0;
        const highImaginary = imaginary[high] ?? 0;
        const turnedReal = highReal * cosine - highImaginary * sine;
        const turnedImaginary = highReal * sine + highImaginary * cosine;
        real[low] = lowReal + turnedReal;
        imaginary[low] = lowImaginary + turnedImaginary;
        real[high] = lowReal - turnedReal;
        imaginary[high] = lowImaginary - turnedImaginary;
      }
    }
  }
}

function orderByMirroredBits(...lists: readonly Float64Array[]): void {
  const size = lists[0]?.length ?? 0;
  let mirrored = 0;
  for (let index = 1; index < size; index++) {
    let bit = size >> 1;
    for (; mirrored & bit; bit >>= 1) mirrored ^= bit;
    mirrored ^= bit;
    if (index >= mirrored) continue;
    for (const list of lists) {
      const value = list[index] ?? 0;
      list[index] = list[mirrored] ?? 0;
      list[mirrored] = value;
    }
  }
}
