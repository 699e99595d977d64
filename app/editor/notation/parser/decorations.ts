/** Decorations: their names, and the one-character signs that stand for them. */
import { parseConstants } from "../lexicon";
import type { ParserState } from "./parser-state";

const names: ReadonlySet<string> = new Set([
  ...parseConstants.volumeDecorations,
  ...parseConstants.dynamicDecorations,
  ..."trill trill( trill) lowermordent uppermordent mordent pralltriller roll irishroll".split(" "),
  ..."turn turnx invertedturn invertedturnx arpeggio slide snap wedge + accent umarcato tenuto staccato".split(
    " ",
  ),
  ..."fermata invertedfermata upbow downbow open thumb breath 0 1 2 3 4 5 / // /// //// ~".split(" "),
  ..."segno coda D.S. D.C. D.S.alcoda D.S.alfine D.C.alcoda D.C.alfine dacoda dacapo fine".split(" "),
  ..."shortphrase mediumphrase longphrase".split(" "),
]);

const hairpins: ReadonlyMap<string, string> = new Map([
  ["<(", "crescendo("],
  ["<)", "crescendo)"],
  [">(", "diminuendo("],
  [">)", "diminuendo)"],
]);

const signs: ReadonlyMap<string, string> = new Map([
  [".", "staccato"],
  ["~", "irishroll"],
  ["H", "fermata"],
  ["L", "accent"],
  ["M", "lowermordent"],
  ["O", "coda"],
  ["P", "uppermordent"],
  ["S", "segno"],
  ["T", "trill"],
  ["u", "upbow"],
  ["v", "downbow"],
]);

/** The name that stands in the tune for what is written between "!"; none for an unknown one. */
export function decorationName(written: string): string | undefined {
  const name = hairpins.get(written) ?? parseConstants.accentPseudonyms.get(written) ?? written;
  return names.has(name) ? name : undefined;
}

/** The definition behind a one-character sign, "!trill!" or a text in quotes; "" when the sign is switched off. */
export function signDefinition(state: ParserState, sign: string): string | undefined {
  if (state.ignoredDecorations.includes(sign)) return "";
  const usual = signs.get(sign);
  return state.userSymbols.get(sign) ?? (usual && `!${usual}!`);
}

const definition = /^([H-Wh-w~.])\s*=\s*(?:!([^!\s]+)!|\+([^+\s]+)\+|(".*")|([^\s"!+]+))$/;

/** Reads the value of a `U:` field, such as "T = !trill!"; answers with what is wrong with it. */
export function defineSign(state: ParserState, value: string): string | undefined {
  const [, sign, ...forms] = definition.exec(value.trim()) ?? [];
  if (!sign) return "Expected a sign and its decoration, such as T = !trill!";
  const [between, betweenPlus, quoted, bare] = forms;
  const name = between ?? betweenPlus ?? bare ?? "";
  state.userSymbols.delete(sign);
  state.ignoredDecorations = state.ignoredDecorations.filter((ignored) => ignored !== sign);
  if (name === "nil" || name === "none") state.ignoredDecorations.push(sign);
  else state.userSymbols.set(sign, quoted ?? `!${name}!`);
  return undefined;
}
