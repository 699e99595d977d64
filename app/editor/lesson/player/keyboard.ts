/** The keys of the computer: two octaves of notes, and the transport. */
import { keys, pitch } from "../core/rows";
import { auditionNote } from "./audition";
import { releaseAudition } from "./auditions";
import { input } from "./exercise";
import { noteName, part } from "./page";
import { player } from "./state";
import { pause, play, step } from "./transport";

/** What the 24 keys are labelled, from the lowest up. */
const LABELS = {
  qwerty: "Z S X D C V G B H N J M Q 2 W 3 E R 5 T 6 Y 7 U",
  azerty: `W S X D C V G B H N J , A é Z " E R ( T 6 Y è U`,
};

const OCTAVE_KEYS: ReadonlyMap<string, number> = new Map([
  ["-", -1],
  ["+", 1],
]);

/** These keep their keys for themselves. */
const CONTROLS = "input:not([type=range]), select, textarea, button";

/**
 * Notes go by `code`, the place of the key, and octave shifts by `key`, the character typed. A key
 * that gives both plays its note, because that is asked first.
 */
export function keydown(event: KeyboardEvent): void {
  const { code, key, ctrlKey, metaKey, altKey, repeat, target } = event;
  if (target instanceof Element && target.closest(CONTROLS)) return;
  // Shortcuts with a modifier stay with the browser, and a key held down doesn't strike again.
  if (ctrlKey || metaKey || altKey || repeat) return;
  const midi = pitch(code, player.options.octave);
  const shift = OCTAVE_KEYS.get(key);
  if (midi !== undefined) {
    event.preventDefault();
    pressNote(code, midi);
  } else if (shift !== undefined) {
    event.preventDefault();
    setOctave(player.options.octave + shift);
  } else if (code === "Space") {
    event.preventDefault();
    pressSpace();
  }
}

/**
 * The id made from the code is the one that `keyup` releases, so both must build it alike. The
 * note sounds in each mode, but counts as an answer only in `keyboard`.
 */
function pressNote(code: string, midi: number): void {
  if (player.held.has(code)) return;
  player.held.add(code);
  void auditionNote({ pitch: midi, id: `key-${code}` });
  if (player.options.mode === "keyboard") input(midi);
}

function pressSpace(): void {
  const { options, playing } = player;
  if (options.mode === "step") void step();
  else if (options.mode === "play" && playing) pause();
  else void play();
}

/**
 * Runs whatever has the focus, so a note ends even if the focus moved to a field meanwhile.
 */
export function keyup({ code }: KeyboardEvent): void {
  player.held.delete(code);
  releaseAudition(`key-${code}`);
}

export function setOctave(octave: number): void {
  // Rounded and kept within 0 to 8: 9 becomes 8, -1 becomes 0, and NaN falls back to 0.
  player.options.octave = Math.max(0, Math.min(8, Math.round(octave) || 0));
  part("octave", "select").value = String(player.options.octave);
  renderKeyGuide();
}

/** Each key with the note that it plays. */
export function renderKeyGuide(): void {
  const { layout, octave } = player.options;
  // Labels and keys are paired by place, so each row must list them in the order of `keys`.
  const labels = LABELS[layout].split(" ");
  const guide = keys.map((code, place) => {
    const key = document.createElement("kbd");
    key.textContent = `${labels[place]} · ${noteName(pitch(code, octave) ?? 0)}`;
    return key;
  });
  part("keyboard").replaceChildren(...guide);
}
