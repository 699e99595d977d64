/** The parts of a score with their measures and instruments, whichever of the two forms the document has. */
import { Refusal } from "../../languages/refusal";
import { type XmlNode, xmlChild, xmlChildren, xmlDesc, xmlNumber, xmlText } from "../../model/xml";
import { namedDrum } from "./drums";

export interface ScorePart {
  name: string;
  measures: ScoreMeasure[];
  instruments: Instruments;
}

export interface ScoreMeasure {
  /** Lasts as long as its notes, such as a pickup. */
  isImplicit: boolean;
  /** Notes, attributes, directions and bar lines of the part, in order. */
  content: XmlNode[];
}

const MOST_PARTS = 256;

export function partsOf(score: XmlNode): ScorePart[] {
  const measures = score.localName === "score-timewise" ? measuresByPart(score) : partwiseMeasures(score);
  if (measures.length === 0) throw new Refusal("MusicXML contains no parts");
  if (measures.length > MOST_PARTS) throw new Refusal("Too many parts");
  const definitions = new Map(
    xmlDesc(xmlChild(score, "part-list"), "score-part").map((part) => [part.getAttribute("id"), part]),
  );
  return measures.map(([id, measures], index) => {
    const definition = definitions.get(id);
    const name = xmlText(definition, "part-name", `Part ${index + 1}`);
    return { name, measures, instruments: new Instruments(definition) };
  });
}

type PartMeasures = [id: string | null, measures: ScoreMeasure[]];

function partwiseMeasures(score: XmlNode): PartMeasures[] {
  return xmlChildren(score, "part").map((part) => [
    part.getAttribute("id"),
    xmlChildren(part, "measure").map((measure) => measureOf(measure, measure)),
  ]);
}

/** Here each measure holds the parts. */
function measuresByPart(score: XmlNode): PartMeasures[] {
  const parts = new Map<string | null, ScoreMeasure[]>();
  for (const measure of xmlChildren(score, "measure")) {
    for (const part of xmlChildren(measure, "part")) {
      const id = part.getAttribute("id");
      const measures = parts.get(id) ?? [];
      parts.set(id, measures);
      measures.push(measureOf(measure, part));
    }
  }
  return [...parts];
}

const measureOf = (measure: XmlNode, holder: XmlNode): ScoreMeasure => ({
  isImplicit: measure.getAttribute("implicit") === "yes",
  content: xmlChildren(holder),
});

// ---------------------------------------------------------------- instruments

/** Numbers from 0. */
export interface Instrument {
  program: number;
  channel: number;
  /** Drum key of notes without a pitch; absent where only their places tell. */
  drumKey: number | undefined;
}

/** Read when a note asks for them: files define many that nothing plays. */
export class Instruments {
  /** How they sound, and what they are called. */
  readonly #sounds: ReadonlyMap<string | null, XmlNode>;
  readonly #names: ReadonlyMap<string | null, XmlNode>;
  readonly #first: Instrument;
  readonly #read = new Map<string | null, Instrument>();

  constructor(part: XmlNode | undefined) {
    const [sounds, names] = [xmlChildren(part, "midi-instrument"), xmlChildren(part, "score-instrument")];
    this.#sounds = byId(sounds);
    this.#names = byId(names);
    // What is struck in a part with one instrument, the name of either tells.
    const name = names.length > 1 ? undefined : (names[0] ?? part);
    this.#first = readInstrument(sounds[0], { program: 0, channel: 0 }, name);
  }

  of(note: XmlNode): Instrument {
    const id = xmlChild(note, "instrument")?.getAttribute("id") ?? null;
    const [sound, name] = [this.#sounds.get(id), this.#names.get(id)];
    if (!sound && !name) return this.#first;
    const instrument = this.#read.get(id) ?? readInstrument(sound, this.#first, name);
    this.#read.set(id, instrument);
    return instrument;
  }
}

const byId = (elements: readonly XmlNode[]) =>
  new Map(elements.map((element) => [element.getAttribute("id"), element]));

function readInstrument(
  definition: XmlNode | undefined,
  usual: Pick<Instrument, "program" | "channel">,
  named: XmlNode | undefined,
): Instrument {
  const names = ["instrument-name", "instrument-sound", "part-name"].map((name) => xmlText(named, name));
  const unpitched = xmlNumber(definition, "midi-unpitched", 0, { min: 0, max: 128 });
  return {
    program: xmlNumber(definition, "midi-program", usual.program + 1, { min: 1, max: 128 }) - 1,
    channel: xmlNumber(definition, "midi-channel", usual.channel + 1, { min: 1, max: 16 }) - 1,
    drumKey: unpitched > 0 ? unpitched - 1 : namedDrum(names.join(" ")),
  };
}
