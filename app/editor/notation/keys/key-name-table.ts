/** Which key names share a signature, and how far the major keys lie apart. */

interface MajorKey {
  name: string;
  /** The eight names of its modes: major, minor, minor in short, Mixolydian, Dorian, Phrygian, Lydian, Locrian. */
  modes: string[];
  stepsFromC: number;
}

const majorKey = (name: string, stepsFromC: number, modes: string): MajorKey => ({
  name,
  modes: modes.split(" "),
  stepsFromC,
});

/** The first key of a distance is the one that transposing chooses, so the rare spellings stand last. */
const MAJOR_KEYS = [
  majorKey("C", 0, "CMaj Amin Am GMix DDor EPhr FLyd BLoc"),
  majorKey("Db", 1, "DbMaj Bbmin Bbm AbMix EbDor FPhr GbLyd CLoc"),
  majorKey("D", 2, "DMaj Bmin Bm AMix EDor F#Phr GLyd C#Loc"),
  majorKey("Eb", 3, "EbMaj Cmin Cm BbMix FDor GPhr AbLyd DLoc"),
  majorKey("E", 4, "EMaj C#min C#m BMix F#Dor G#Phr ALyd D#Loc"),
  majorKey("F", 5, "FMaj Dmin Dm CMix GDor APhr BbLyd ELoc"),
  majorKey("Gb", 6, "GbMaj Ebmin Ebm DbMix AbDor BbPhr CbLyd FLoc"),
  majorKey("G", 7, "GMaj Emin Em DMix ADor BPhr CLyd F#Loc"),
  majorKey("Ab", 8, "AbMaj Fmin Fm EbMix BbDor CPhr DbLyd GLoc"),
  majorKey("A", 9, "AMaj F#min F#m EMix BDor C#Phr DLyd G#Loc"),
  majorKey("Bb", 10, "BbMaj Gmin Gm FMix CDor DPhr EbLyd ALoc"),
  majorKey("B", 11, "BMaj G#min G#m F#Mix C#Dor D#Phr ELyd A#Loc"),
  majorKey("C#", 1, "C#Maj A#min A#m G#Mix D#Dor E#Phr F#Lyd B#Loc"),
  majorKey("F#", 6, "F#Maj D#min D#m C#Mix G#Dor A#Phr BLyd E#Loc"),
  majorKey("Cb", 11, "CbMaj Abmin Abm GbMix DbDor EbPhr FbLyd BbLoc"),
];

/** In the order of trial: "m" last, since "maj", "min" and "mix" begin with it. */
const MODE_WORDS = ["maj", "min", "mix", "dor", "phr", "lyd", "loc", "m"];
const NAME_WITH_MODE = new RegExp(`([a-g][b#]?)(${MODE_WORDS.join("|")})?`);

let majorByName: Map<string, string> | undefined;

const buildMajorByName = () =>
  new Map(MAJOR_KEYS.flatMap(({ name, modes }) => [name, ...modes].map((key) => [key.toLowerCase(), name])));

/** The major key with the same signature: "Am" gives "C". Names without a known mode come back as they are. */
export function relativeMajor(keyName: string): string {
  const [name, , mode] = NAME_WITH_MODE.exec(keyName.toLowerCase()) ?? [];
  if (!name || !mode) return keyName;
  majorByName ??= buildMajorByName();
  return majorByName.get(name) ?? keyName;
}

/** The root of a mode within a major key: "A" with "dor" gives "B". */
export function relativeMode(major: string, mode: string): string {
  const folded = mode.toLowerCase();
  const word = MODE_WORDS.find((candidate) => folded.startsWith(candidate));
  const modes = MAJOR_KEYS.find(({ name }) => name === major)?.modes ?? [];
  if (!word) return major;
  // "m" must not be found inside "CMaj" or "Amin".
  const found = modes.find((name) => name.toLowerCase().split(word, 2)[1] === "");
  return found ? found.slice(0, -word.length) : major;
}

/** The major key so many semitones away, in its common spelling: never "C#", "F#" or "Cb". */
export function transposeKey(major: string, semitones: number): string {
  const key = MAJOR_KEYS.find(({ name }) => name === major);
  if (!key) return major;
  const steps = (((key.stepsFromC + semitones) % 12) + 12) % 12;
  return MAJOR_KEYS.find(({ stepsFromC }) => stepsFromC === steps)?.name ?? major;
}
