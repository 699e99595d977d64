/** Which drum is struck where a file doesn't give its MIDI key: by its name, or by its place on the staff. */
import { type XmlNode, xmlChild, xmlText } from "../../model/xml";
import { type DrumPlace, drumPlace } from "../../notation/drum-places";
import { stepOf } from "../../notation/keys/note-name-table";

/** In order: what stands further up is told apart from what stands below. */
const NAMES: readonly (readonly [name: RegExp, key: number])[] = [
  [/bass drum|kick|gro(?:ss|ß)e trommel|grosse caisse|gran ?cassa/, 36],
  [/side stick|rim ?(?:shot|click)/, 37],
  [/snare|side drum|kleine trommel|caisse claire|tamburo/, 38],
  [/clap/, 39],
  [/open hi ?hat/, 46],
  [/(?:pedal|foot) hi ?hat/, 44],
  [/hi ?hat/, 42],
  [/floor tom/, 43],
  [/low tom/, 45],
  [/high tom/, 50],
  [/\btom/, 47],
  [/\bride bell/, 53],
  [/\bride/, 51],
  [/splash/, 55],
  [/chin(?:a|ese)|gong|tam ?tam/, 52],
  [/cymbal|crash|becken|piatti/, 49],
  [/tamb(?:ou|u)rin/, 54],
  [/cow ?bell/, 56],
  [/vibra ?slap/, 58],
  [/bongo/, 60],
  [/conga/, 63],
  [/timbale/, 65],
  [/agogo/, 67],
  [/cabasa/, 69],
  [/mara[ck]a|shaker/, 70],
  [/whistle/, 72],
  [/g(?:ü|u)iro/, 74],
  [/clave/, 75],
  [/(?:wood|temple) ?block/, 76],
  [/triang/, 81],
];

export function namedDrum(name: string): number | undefined {
  const words = name.toLowerCase().replace(/[-._]/g, " ");
  return NAMES.find(([pattern]) => pattern.test(words))?.[1];
}

const SNARE = 38;
const FIRST_DRUM = 35;
const LAST_DRUM = 81;

const PLACES: readonly (DrumPlace & { key: number })[] = Array.from(
  { length: LAST_DRUM - FIRST_DRUM + 1 },
  (_, index) => FIRST_DRUM + index,
).flatMap((key) => {
  const place = drumPlace(key);
  return place ? { key, ...place } : [];
});

const HEADS: ReadonlyMap<string, string> = new Map([
  ["x", "x"],
  ["cross", "x"],
  ["circle-x", "circled"],
  ["triangle", "triangle"],
  ["diamond", "harmonic"],
]);

/** A head that is unusual at its place counts less than the place. */
export function placedDrum(note: XmlNode): number {
  const unpitched = xmlChild(note, "unpitched");
  const letter = xmlText(unpitched, "display-step", "C");
  const octave = Number(xmlText(unpitched, "display-octave", "5"));
  const place = stepOf(letter) + 7 * (octave - 4);
  const head = HEADS.get(xmlText(note, "notehead")) ?? "note";
  const drums = PLACES.filter(({ verticalPos }) => verticalPos === place);
  return (drums.find((drum) => drum.head === head) ?? drums[0])?.key ?? SNARE;
}
