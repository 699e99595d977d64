/** Bar lines and the numbered endings that open and close on them. */
import type { BarElement, BarType } from "../elements";
import type { BarSpan } from "../music-text";
import type { ParserState } from "./parser-state";

/** Colons decide first: where they stand says which side is repeated. */
function barType(sign: string): BarType {
  if (sign.includes(":")) {
    const ends = /^\.?:/.test(sign);
    const starts = sign.endsWith(":");
    if (ends) return starts ? "bar_dbl_repeat" : "bar_right_repeat";
    return "bar_left_repeat";
  }
  if (/^(|\[\|?\])$/.test(sign)) return "bar_invisible";
  if (sign.endsWith("]")) return "bar_thin_thick";
  if (sign.startsWith("[")) return "bar_thick_thin";
  return sign.includes("||") ? "bar_thin_thin" : "bar_thin";
}

const closesNoEnding: ReadonlySet<BarType> = new Set<BarType>(["bar_thin", "bar_invisible"]);
const namesFirstPass = /(^|,)0*1(,|-|$)/;

/** A tie in front of a first ending leads into the later endings too. */
export function readBar(state: ParserState, span: BarSpan): BarElement {
  const bar: BarElement = { el_type: "bar", type: barType(span.sign) };
  const { ending } = span;
  if (state.inEnding && (ending || !closesNoEnding.has(bar.type))) {
    bar.endEnding = true;
    state.inEnding = false;
  }
  if (!ending) return bar;
  bar.startEnding = ending;
  state.inEnding = true;
  if (namesFirstPass.test(ending)) state.duplicateStartEndingHoldOvers();
  else state.restoreStartEndingHoldOvers();
  return bar;
}
