/** Turns the character escapes of ABC texts (`\'e`, `\u00e9`, `&eacute;`) into the characters they stand for. */

const acute = "\u0301";
const caron = "\u030C";
const doubleAcute = "\u030B";
const breve = "\u0306";

/** Combining marks by the character that follows the backslash. */
const marks: ReadonlyMap<string, string> = new Map([
  ["`", "\u0300"],
  ["'", acute],
  ["^", "\u0302"],
  ["~", "\u0303"],
  ['"', "\u0308"],
  [",", "\u0327"],
  ["u", breve],
  ["v", caron],
  ["H", doubleAcute],
]);

/** The same marks by the ending of their character entity. */
const entityMarks: ReadonlyMap<string, string> = new Map([
  ["grave", "\u0300"],
  ["acute", acute],
  ["circ", "\u0302"],
  ["tilde", "\u0303"],
  ["uml", "\u0308"],
  ["cedil", "\u0327"],
  ["breve", breve],
  ["caron", caron],
  ["dblac", doubleAcute],
  ["ring", "\u030A"],
]);

const letterPairs: ReadonlyMap<string, string> = new Map([
  ["AA", "Å"],
  ["aa", "å"],
  ["AE", "Æ"],
  ["ae", "æ"],
  ["OE", "Œ"],
  ["oe", "œ"],
  ["ss", "ß"],
  ["DH", "Ð"],
  ["dh", "ð"],
  ["TH", "Þ"],
  ["th", "þ"],
  ["/O", "Ø"],
  ["/o", "ø"],
]);

const entities: ReadonlyMap<string, string> = new Map([
  ["amp", "&"],
  ["lt", "<"],
  ["gt", ">"],
  ["quot", '"'],
  ["nbsp", "\u00A0"],
  ["copy", "©"],
  ["AElig", "Æ"],
  ["aelig", "æ"],
  ["OElig", "Œ"],
  ["oelig", "œ"],
  ["szlig", "ß"],
  ["ETH", "Ð"],
  ["eth", "ð"],
  ["THORN", "Þ"],
  ["thorn", "þ"],
  ["Oslash", "Ø"],
  ["oslash", "ø"],
]);

const escapes =
  /\\(?:u([0-9A-Fa-f]{4})|(AA|aa|AE|ae|OE|oe|ss|DH|dh|TH|th|\/[Oo])|([`'^~",uvH])([A-Za-z])|([\\%&]))|&(?:#(\d{1,7})|([A-Za-z]{2,8}));/g;

/** The letter with the mark, or nothing when there is no such character. */
function accented(letter: string, mark: string | undefined): string | undefined {
  if (mark === undefined) return undefined;
  const composed = (letter + mark).normalize("NFC");
  return composed.length === 1 ? composed : undefined;
}

function namedCharacter(name: string): string | undefined {
  return entities.get(name) ?? accented(name.charAt(0), entityMarks.get(name.slice(1)));
}

function numberedCharacter(code: number): string | undefined {
  return code > 0 && code <= 0x10ffff ? String.fromCodePoint(code) : undefined;
}

/** What is no escape stays as written. */
export function translateString(text: string): string {
  if (!text.includes("\\") && !text.includes("&")) return text;
  return text.replace(escapes, (written, hex, pair, mark, letter, literal, code, name) => {
    let character: string | undefined;
    if (hex) character = String.fromCharCode(Number.parseInt(hex, 16));
    else if (pair) character = letterPairs.get(pair);
    else if (mark) character = accented(letter, marks.get(mark));
    else if (literal) character = literal;
    else if (code) character = numberedCharacter(Number(code));
    else if (name) character = namedCharacter(name);
    return character ?? written;
  });
}
