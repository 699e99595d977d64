/** Reads what `V:` and `K:` fields say about a voice and its staff. */
import type { StemElement } from "../elements";
import type { Playing } from "../played-lengths";
import { getClef, getVoiceToken, skipWhiteSpace } from "../scanner";
import { translateString } from "../text-escapes";

export interface WrittenParameters {
  /** The clef's type, such as "bass-8". */
  clef?: string;
  name?: string;
  shortName?: string;
  /** Octaves that the written notes stand for above their letters. */
  octave?: number;
  /** The written note that stands on the middle line. */
  middle?: string;
  /** Semitones of playback. */
  transpose?: number;
  stafflines?: number;
  stem?: StemElement["direction"];
  /** Note head style. */
  style?: string;
  /** Size of the notes; 1 is normal. */
  scale?: number;
  /** The lengths are those that somebody played; nothing for written ones. */
  playing?: Playing | undefined;
}

export interface ParameterReading {
  parameters: WrittenParameters;
  warnings: { message: string; column: number }[];
}

type Setter = (parameters: WrittenParameters, value: string) => boolean;

const wholeNumber =
  (key: "octave" | "transpose" | "stafflines", lowest: number, highest: number): Setter =>
  (parameters, value) => {
    const number = /^[-+]?\d+$/.test(value) ? Number(value) : Number.NaN;
    if (!(number >= lowest && number <= highest)) return false;
    parameters[key] = number;
    return true;
  };

const text =
  (key: "name" | "shortName" | "style"): Setter =>
  (parameters, value) => {
    parameters[key] = translateString(value.replaceAll("\\n", "\n"));
    return true;
  };

const STEMS: ReadonlySet<string> = new Set<StemElement["direction"]>([
  "up",
  "down",
  "auto",
  "none",
  "shared",
]);
const isStem = (value: string): value is StemElement["direction"] => STEMS.has(value);

const RHYTHMS = new Map<string, Playing | undefined>([
  ["exact", "exact"],
  ["played", "played"],
  ["free", "free"],
  ["written", undefined],
]);

const SETTERS = new Map<string, Setter>([
  ["name", text("name")],
  ["nm", text("name")],
  ["subname", text("shortName")],
  ["sname", text("shortName")],
  ["snm", text("shortName")],
  ["style", text("style")],
  ["octave", wholeNumber("octave", -10, 10)],
  ["transpose", wholeNumber("transpose", -127, 127)],
  ["stafflines", wholeNumber("stafflines", 0, 20)],
  [
    "middle",
    (parameters, value) => {
      if (!/^[A-Ga-g][,']*$/.test(value)) return false;
      parameters.middle = value;
      return true;
    },
  ],
  [
    "stem",
    (parameters, value) => {
      if (!isStem(value)) return false;
      parameters.stem = value;
      return true;
    },
  ],
  [
    "rhythm",
    (parameters, value) => {
      if (!RHYTHMS.has(value)) return false;
      parameters.playing = RHYTHMS.get(value);
      return true;
    },
  ],
  [
    "scale",
    (parameters, value) => {
      const scale = Number(value);
      if (!(scale > 0 && scale <= 10)) return false;
      parameters.scale = scale;
      return true;
    },
  ],
]);

const PARAMETER = /([A-Za-z]+)\s*=\s*(?:"([^"]*)"|([^\s"]+))/y;

/** Reads on behind what it doesn't know, with a warning for the spot. */
export function readParameters(line: string, start: number, end: number): ParameterReading {
  const parameters: WrittenParameters = {};
  const warnings: ParameterReading["warnings"] = [];
  const value = line.slice(0, end);
  let index = skipWhiteSpace(value, start);
  while (index < end) {
    const clef = getClef(value, false, index);
    PARAMETER.lastIndex = index;
    const found = clef.len > 0 ? null : PARAMETER.exec(value);
    if (clef.token) {
      parameters.clef = clef.token;
      index += clef.len;
    } else if (found) {
      const [written, name = "", quoted, plain = ""] = found;
      const set = SETTERS.get(name.toLowerCase());
      if (!set) warnings.push({ message: `Unknown parameter: ${name}`, column: index });
      else if (!set(parameters, quoted ?? plain)) {
        warnings.push({ message: `"${quoted ?? plain}" is no value for ${name}`, column: index });
      }
      index += written.length;
    } else {
      const word = /^\S+/.exec(value.slice(index))?.[0] ?? "";
      warnings.push({ message: `Unknown parameter: ${word}`, column: index });
      index += Math.max(word.length, 1);
    }
    index = skipWhiteSpace(value, index);
  }
  return { parameters, warnings };
}

/** The voice's identifier and what follows it; no identifier is a fault. */
export function readVoice(
  line: string,
  start: number,
  end: number,
): (ParameterReading & { id: string }) | undefined {
  const { len, token } = getVoiceToken(line, start, end);
  return token ? { id: token, ...readParameters(line, start + len, end) } : undefined;
}
