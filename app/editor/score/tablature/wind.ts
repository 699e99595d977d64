/** Which holes of a wind instrument are closed for a pitch. */

export interface WindFingering {
  /** From the mouthpiece down: 0 open, 1 half covered, 2 closed. */
  holes: number[];
  /** 1 is the fundamental one. */
  register: number;
  /** 0 when the end of the pipe is open, else it is partly covered. */
  bell: number;
}

/** The thumb hole first; each row is a semitone higher. */
const RECORDER = {
  lowest: 72,
  rows:
    "22222222 22222221 22222220 22222210 22222200 22222022 22220220 22220000 22202210 22200000 " +
    "22022010 22000000 20200000 02200000 00200000",
};

/** The same holes sound an octave higher when blown harder. */
const WHISTLE = {
  lowest: 74,
  rows: "222222 222221 222220 222210 222200 222000 221000 220000 210000 200000 022000 000000",
  highest: 97,
};
/** The octave speaks better with the top hole open. */
const WHISTLE_OCTAVE = { pitch: 86, holes: "022222" };

/** Three holes, then the end of the pipe, then the register above the second one. */
const PIPES: Readonly<Record<string, { lowest: number; rows: string }>> = {
  galoubet: {
    lowest: 76,
    rows:
      "22210 22200 22100 22000 21000 20000 10000 00000 22201 22101 22001 21001 20001 22202 00002 22002 " +
      "21002 20002 10202 00202 22203 22103 22003",
  },
  tabor: {
    lowest: 71,
    rows:
      "22210 22200 22100 22000 20200 20000 00000 22211 22201 22101 22001 21001 20001 22202 22102 22002 " +
      "21002 20202 00202 22002 22203 22103 00203",
  },
  txistu: {
    lowest: 71,
    rows:
      "22210 22200 22100 22000 20000 02200 00200 22210 22201 22101 22001 20001 02001 22202 22102 22002 " +
      "20002 22203 00203 22213 22203 22103 22003",
  },
};

const row = (rows: string, index: number) => rows.split(" ")[index];
const digits = (text: string) => [...text].map(Number);

/** Nothing for a pitch out of range, or an unknown instrument. */
export function wind(instrument: string, pitch: number, transposition = 0): WindFingering | undefined {
  const sounding = pitch - transposition;
  if (!Number.isInteger(sounding)) return undefined;
  if (instrument === "recorder") {
    const holes = row(RECORDER.rows, sounding - RECORDER.lowest);
    return holes ? { holes: digits(holes), register: 1, bell: 0 } : undefined;
  }
  if (instrument === "whistle") return whistle(sounding);
  const pipe = Object.hasOwn(PIPES, instrument) ? PIPES[instrument] : undefined;
  const found = pipe && row(pipe.rows, sounding - pipe.lowest);
  if (!found) return undefined;
  const [bell = 0, register = 0] = digits(found.slice(3));
  return { holes: digits(found.slice(0, 3)), register: register + 2, bell };
}

function whistle(pitch: number): WindFingering | undefined {
  if (pitch < WHISTLE.lowest || pitch > WHISTLE.highest) return undefined;
  const step = pitch - WHISTLE.lowest;
  const holes = pitch === WHISTLE_OCTAVE.pitch ? WHISTLE_OCTAVE.holes : (row(WHISTLE.rows, step % 12) ?? "");
  return { holes: digits(holes), register: 1 + Math.floor(step / 12), bell: 0 };
}
