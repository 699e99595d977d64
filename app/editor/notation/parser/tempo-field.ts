/** Reads the value of a `Q:` field. */
import type { TempoRecord } from "../elements";
import { translateString } from "../text-escapes";
import type { Token } from "../tokens";

export type TempoReading = { tempo: TempoRecord; warn?: undefined } | { tempo?: undefined; warn: string };

const WARNING = 'Expected a tempo such as 1/4=120, 120 or "Allegro"';

/**
 * `"Allegro" 1/4=120 "ma non troppo"`, with any of its parts left out. A beat may be the sum of several lengths;
 * the older "C" and "C3" count unit note lengths.
 */
export function readTempo(tokens: readonly Token[], unitLength: number): TempoReading {
  // The next unread token. The helpers below move it only past a token that they accept.
  let index = 0;
  const isPunct = (token: Token | undefined, mark: string) => token?.type === "punct" && token.token === mark;
  const takeText = () => {
    const token = tokens[index];
    if (token?.type !== "quote") return undefined;
    index += 1;
    return translateString(token.token);
  };
  // Zero is refused, so no length below is divided by it and it can't become a tempo.
  const takeNumber = () => {
    const token = tokens[index];
    if (token?.type !== "number" || !(token.floatt > 0)) return undefined;
    index += 1;
    return token.floatt;
  };

  const preString = takeText();
  const duration: number[] = [];
  // With a unit of 1/8, "C3" gives 3/8 and a bare "C" gives 1/8.
  if (tokens[index]?.token === "C") {
    index += 1;
    duration.push(unitLength * (takeNumber() ?? 1));
  }
  // Looking ahead for the slash leaves the number of a plain "120" for `bpm`. "1/4 3/8=40"
  // collects 0.25 and 0.375.
  while (tokens[index]?.type === "number" && isPunct(tokens[index + 1], "/")) {
    const num = takeNumber();
    index += 1;
    const den = takeNumber();
    if (num === undefined || den === undefined) return { warn: WARNING };
    duration.push(num / den);
  }
  // A beat means nothing without the "=" that leads to its number.
  if (duration.length > 0) {
    if (!isPunct(tokens[index], "=")) return { warn: WARNING };
    index += 1;
  }
  const bpm = takeNumber();
  const postString = takeText();
  // Tokens left over spoil the whole field. The number may be missing only when there is a text in
  // front and no beat.
  if (index < tokens.length || (bpm === undefined && (duration.length > 0 || preString === undefined))) {
    return { warn: WARNING };
  }
  // Parts that weren't written get no key at all; a text alone, such as "Allegro", suppresses the
  // number.
  return {
    tempo: {
      ...(duration.length > 0 && { duration }),
      ...(bpm === undefined ? { suppressBpm: true } : { bpm }),
      ...(preString !== undefined && { preString }),
      ...(postString !== undefined && { postString }),
    },
  };
}
