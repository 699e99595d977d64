/** The piano under the score: 88 keys, those that sound or are to be played pressed. */
import { LessonScoreSupport } from "../page/globals";
import { noteName, part } from "../player/page";
import { player } from "../player/state";

/**
 * From A0 to C8, both included: 108 - 21 + 1 = 88 keys.
 */
const LOWEST = 21;
const HIGHEST = 108;
/**
 * Semitones above C. Pitch 61 is black, as 61 % 12 = 1.
 */
const BLACK: readonly number[] = [1, 3, 6, 8, 10];
/** Units of the picture. */
const WHITE_KEY = { width: 22, height: 116 };
const BLACK_KEY = { width: 14, height: 73 };

/**
 * Filled by drawPiano. Until then isOnPiano answers false for every pitch and pressKeys does
 * nothing.
 */
const keys = new Map<number, SVGGElement>();

export const isOnPiano = (midi: number): boolean => keys.has(midi);

export function drawPiano(): void {
  const { addSvg, makeSvg } = LessonScoreSupport;
  // The width is that of 52 white keys of 22 units each; another key width needs another viewBox.
  const picture = makeSvg(document, "svg", { id: "piano", viewBox: "0 0 1144 124", role: "group" });
  const black: SVGGElement[] = [];
  let whites = 0;
  for (let midi = LOWEST; midi <= HIGHEST; midi++) {
    const isBlack = BLACK.includes(midi % 12);
    // A black key sits astride the edge between two white ones. Pitch 22 follows one white key, so
    // x = 22 - 7 = 15 and it reaches to 29.
    const x = WHITE_KEY.width * whites - (isBlack ? BLACK_KEY.width / 2 : 0);
    const { width, height } = isBlack ? BLACK_KEY : WHITE_KEY;
    const name = noteName(midi);
    const key = addSvg(picture, "g", {
      class: isBlack ? "piano-key black" : "piano-key",
      "data-midi": midi,
      tabindex: 0,
      role: "button",
      "aria-label": name,
    });
    addSvg(key, "title", {}, name);
    addSvg(key, "rect", { x, y: 1, width, height, rx: 2 });
    // Kept aside because SVG paints in document order: appended again after the loop, the black
    // keys move to the end and cover the white ones.
    if (isBlack) black.push(key);
    else {
      addSvg(key, "text", { x: x + width / 2, y: 107, "text-anchor": "middle" }, name);
      whites += 1;
    }
    keys.set(midi, key);
  }
  // They lie on top.
  picture.append(...black);
  part("piano-scroll").replaceChildren(picture);
}

/** `isTarget`: nothing sounds, and these are to be played. */
export function pressKeys(pitches: readonly number[], isTarget: boolean): void {
  // Goes through all keys, so those of the previous call are released as well.
  for (const [midi, key] of keys) {
    key.classList.toggle("pressed", pitches.includes(midi));
    key.classList.toggle("target", isTarget && pitches.includes(midi));
  }
  // The first pitch in the given order that has a key, not the lowest one. -1 is no key, so with
  // nothing to show the strip stays where it is.
  const first = keys.get(pitches.find(isOnPiano) ?? -1);
  if (!first || !player.options.piano) return;
  const strip = part("piano-scroll");
  const [frame, key] = [strip.getBoundingClientRect(), first.getBoundingClientRect()];
  if (key.left >= frame.left && key.right <= frame.right) return;
  // Rectangles are measured after CSS scaling, scrollLeft before it. In a strip of 800 shown 400
  // wide the scale is 0.5, so a key 300 to the right is 600 away, and scrolling by 600 - 400
  // brings it to the middle. A strip without width gives NaN or 0 and falls back to 1.
  const scale = frame.width / strip.offsetWidth || 1;
  strip.scrollLeft += (key.left - frame.left) / scale - strip.clientWidth / 2;
}
