/** Long work in short slices, so that a click on Stop never has to wait for it. */

const SLICE_MS = 6;
/** Reading the clock costs more than moving an event. */
const MOVES_PER_TEST = 1024;

/** Ends in a later task of the page: input and timers get their turn, which a settled promise wouldn't give them. */
export function yieldPlaybackTask(): Promise<void> {
  return new Promise((resolve) => {
    const { port1, port2 } = new MessageChannel();
    port1.onmessage = () => {
      port1.close();
      port2.close();
      resolve();
    };
    port2.postMessage(0);
  });
}

export interface WorkSlices {
  isOver(): boolean;
  /** Gives the page its turn and begins the next slice. */
  rest(): Promise<void>;
}

export function startSlices(): WorkSlices {
  let end = performance.now() + SLICE_MS;
  return {
    isOver: () => performance.now() >= end,
    async rest() {
      await yieldPlaybackTask();
      end = performance.now() + SLICE_MS;
    },
  };
}

/**
 * By start time; events that start together keep their order. `events` is overwritten: use only the result, which is
 * missing when the work was no longer wanted.
 */
export async function sortPlaybackEvents<Event extends { readonly t0: number }>(
  events: Event[],
  isCurrent: () => boolean = () => true,
): Promise<Event[] | undefined> {
  const slices = startSlices();
  const { length } = events;
  let from = events;
  let to = new Array<Event>(length);
  let moves = 0;
  for (let width = 1; width < length; width *= 2) {
    for (let low = 0; low < length; low += 2 * width) {
      const middle = Math.min(low + width, length);
      const high = Math.min(middle + width, length);
      let left = low;
      let right = middle;
      for (let place = low; place < high; place++) {
        const one = left < middle ? from[left] : undefined;
        const other = right < high ? from[right] : undefined;
        if (one && (!other || one.t0 <= other.t0)) {
          to[place] = one;
          left++;
        } else if (other) {
          to[place] = other;
          right++;
        }
        if (++moves % MOVES_PER_TEST !== 0 || !slices.isOver()) continue;
        await slices.rest();
        if (!isCurrent()) return undefined;
      }
    }
    [from, to] = [to, from];
  }
  return isCurrent() ? from : undefined;
}
