/** Reads the value of a `K:` field and makes the key record that a staff shows. */
import type { ClefRecord, KeyRecord } from "../elements";
import { addSigns, moveSigns, moveWholeSignature } from "../keys/explicit-signs";
import { type KeySign, keyAccidentals } from "../keys/key-accidental-table";
import { type KeyDisplay, keySignature } from "../keys/shift-key-signature";
import {
  getClef,
  getKeyAccidental,
  getKeyPitch,
  getMode,
  getSharpFlat,
  isMatch,
  skipWhiteSpace,
} from "../scanner";
import { placeSigns } from "./clef";
import { type ParameterReading, readParameters } from "./voice-field";

export interface WrittenKey extends Omit<KeyRecord, "accidentals"> {
  /** Signs written behind the name. */
  signs: KeySign[];
  /** Do they stand alone, without the key's own? */
  explicit: boolean;
  /** Places in the line: the root with its sign, and the written signs. */
  rootStart: number;
  rootEnd: number;
  signsStart: number;
  signsEnd: number;
}

export interface KeyReading extends ParameterReading {
  /** Absent when the field names only a clef or other parameters. */
  key?: WrittenKey;
}

const PIPE_KEY = /(HP|Hp)(?![A-Za-z])/y;
const NO_KEY = /none(?![A-Za-z])/iy;
// Keys begin with a capital letter, parameters do not: "Dm =c" is a key.
const PARAMETER_NAME = /[a-z]\w*\s*=/y;

const matchAt = (expression: RegExp, text: string, index: number) => {
  expression.lastIndex = index;
  return expression.exec(text)?.[0];
};

function readName(
  value: string,
  start: number,
): Omit<KeyRecord, "accidentals"> & { end: number; rootEnd: number } {
  const plain = (root: string, end: number) => ({ root, acc: "", mode: "", end, rootEnd: end }) as const;
  const pipes = matchAt(PIPE_KEY, value, start);
  if (pipes) return plain(pipes, start + pipes.length);
  const letter = getKeyPitch(value, start);
  if (!letter.token) return plain("none", start + (matchAt(NO_KEY, value, start)?.length ?? 0));
  const signStart = start + letter.len;
  const sign = getSharpFlat(value, signStart);
  const rootEnd = signStart + sign.len;
  const mode = getMode(value, rootEnd);
  return {
    root: letter.token,
    acc: sign.token === "#" || sign.token === "b" ? sign.token : "",
    mode: mode.token ?? "",
    rootEnd,
    end: rootEnd + mode.len,
  };
}

function readSigns(value: string, start: number) {
  const signs: KeySign[] = [];
  const warnings: ParameterReading["warnings"] = [];
  let end = start;
  for (;;) {
    const { len, token, warn } = getKeyAccidental(value, end);
    if (len === 0) return { signs, end, warnings };
    if (token) signs.push(token);
    if (warn) {
      // The length of a faulty sign leaves out the white space in front of it.
      end = skipWhiteSpace(value, end);
      warnings.push({ message: warn, column: end });
    }
    end += len;
  }
}

/** An empty value is a tune without a key, a clef alone keeps the key in force. */
export function readKey(line: string, start: number, end: number): KeyReading {
  const value = line.slice(0, end);
  const rootStart = skipWhiteSpace(value, start);
  const onlyParameters =
    rootStart < end &&
    !matchAt(NO_KEY, value, rootStart) &&
    (getClef(value, false, rootStart).len > 0 || matchAt(PARAMETER_NAME, value, rootStart) !== undefined);
  if (onlyParameters) return readParameters(line, rootStart, end);

  const { end: nameEnd, rootEnd, ...name } = readName(value, rootStart);
  const explicit = isMatch(value, "exp", nameEnd);
  const signsStart = explicit ? skipWhiteSpace(value, nameEnd) + "exp".length : nameEnd;
  const { signs, end: signsEnd, warnings } = readSigns(value, signsStart);
  const behind = readParameters(line, signsEnd, end);
  const unknown = name.root === "none" && rootEnd === rootStart && !explicit && signs.length === 0;
  if (unknown && rootStart < end) {
    return { parameters: behind.parameters, warnings: [{ message: "Unknown key", column: rootStart }] };
  }
  return {
    key: { ...name, signs, explicit, rootStart, rootEnd, signsStart, signsEnd },
    parameters: behind.parameters,
    warnings: [...warnings, ...behind.warnings],
  };
}

const PIPE_SIGNS: readonly KeySign[] = [
  { acc: "natural", note: "g" },
  { acc: "sharp", note: "f" },
  { acc: "sharp", note: "c" },
];

/**
 * The key as the staff shows it, transposed when the tune is shown so; none for a key without a known signature.
 * Pipe keys sound like D.
 */
export function keyRecord(
  display: KeyDisplay & { clef: ClefRecord },
  written: WrittenKey,
): KeyRecord | undefined {
  const { root, acc, mode, signs, explicit } = written;
  const pipes = root === "HP" || root === "Hp";
  const name = pipes ? "D" : root + acc + mode;
  const own = keyAccidentals(name);
  if (!own) return undefined;

  const shown = keySignature(display, name, root, acc);
  const percussion = display.clef.type === "perc" || display.clef.type === "none";
  const semitones = percussion ? 0 : (display.localTranspose ?? 0);
  let accidentals = addSigns(explicit ? [] : (shown.accidentals ?? []), signs);
  if (semitones !== 0) {
    const move = { semitones, letters: display.localTransposeVerticalMovement ?? 0 };
    display.globalTransposeOrigKeySig = addSigns(explicit ? [] : own, signs);
    accidentals = explicit
      ? addSigns([], moveWholeSignature(signs, move))
      : addSigns(shown.accidentals ?? [], moveSigns(signs, move));
  }
  if (root === "HP") accidentals = [];
  if (root === "Hp" && semitones === 0) accidentals = [...PIPE_SIGNS];
  return {
    root: pipes ? root : shown.root,
    acc: pipes ? "" : shown.acc,
    mode,
    accidentals: placeSigns(accidentals, display.clef),
  };
}

/** A change of key inside a line shows a natural for every sign that the new key drops. */
export function keyChange(from: KeyRecord, to: KeyRecord, clef: ClefRecord): KeyRecord {
  const kept = new Set(to.accidentals.map(({ note }) => note.toLowerCase()));
  const dropped = from.accidentals.filter(
    ({ acc, note }) => acc !== "natural" && !kept.has(note.toLowerCase()),
  );
  const naturals = dropped.map(({ note }): KeySign => ({ acc: "natural", note }));
  return { ...to, accidentals: [...placeSigns(naturals, clef), ...to.accidentals] };
}
