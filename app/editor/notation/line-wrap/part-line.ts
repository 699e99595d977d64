/** Parts one line of music at bar lines, so that its pieces read as if they had been written in lines of their own. */
import {
  type BarElement,
  type BarType,
  type ClefElement,
  isNote,
  type KeyElement,
  type MeterElement,
  type MusicLine,
  type StaffRecord,
  type Voice,
  type VoiceElement,
} from "../elements";
import { placeSigns } from "../parser/clef";

type Sign = ClefElement | KeyElement | MeterElement;

/** A voice's share of one line. */
interface Piece {
  music: Voice;
  /** Written in front of the first note: the staff begins with them. */
  signs: Sign[];
}

/** `breaks` tells for each voice, staff by staff, after which of its bar lines a line ends. */
export function partLine(line: MusicLine, breaks: readonly (readonly number[])[]): MusicLine[] {
  const count = Math.max(0, ...breaks.map(({ length }) => length)) + 1;
  let first = 0;
  const staves = line.staff.map((staff) => {
    const voices = staff.voices.map((voice, index) => partVoice(voice, breaks[first + index] ?? []));
    first += voices.length;
    return partStaff(staff, voices, count);
  });
  return Array.from({ length: count }, (_, place) => ({
    ...(place === 0 && line),
    staff: staves.flatMap((pieces) => pieces[place] ?? []),
  }));
}

function partVoice(voice: Voice, breaks: readonly number[]): Piece[] {
  let piece: Piece = { music: [], signs: [] };
  const pieces = [piece];
  let bars = 0;
  for (const element of voice) {
    const before = pieces.at(-2);
    if (element.el_type === "bar" && breaks.includes(bars++)) {
      const [end, start] = partBar(element);
      piece.music.push(end);
      piece = { music: start ? [start] : [], signs: [] };
      pieces.push(piece);
    } else if (before && isSign(element) && !piece.music.some(isNote)) {
      piece.signs.push(element);
      // A new key is announced at the end of the line before.
      if (isKey(element)) before.music.push(element);
    } else {
      piece.music.push(element);
    }
  }
  return pieces;
}

const isKey = (element: VoiceElement): element is KeyElement =>
  element.el_type === "key" || element.el_type === "keySignature";
const isMeter = (element: VoiceElement): element is MeterElement =>
  element.el_type === "meter" || element.el_type === "timeSignature";
const isClef = (element: VoiceElement): element is ClefElement => element.el_type === "clef";
const isSign = (element: VoiceElement): element is Sign =>
  isKey(element) || isMeter(element) || isClef(element);

/** Bar lines that open the music behind them → what closes the music in front, and what remains to open. */
const OPENING: Partial<Record<BarType, [end: BarType, start: BarType]>> = {
  bar_left_repeat: ["bar_thin", "bar_left_repeat"],
  bar_dbl_repeat: ["bar_right_repeat", "bar_left_repeat"],
  bar_thick_thin: ["bar_thin", "bar_thick_thin"],
};

/** The number of the next measure goes to the next line's staff. */
export function partBar(bar: BarElement): [end: BarElement, start?: BarElement] {
  const { startEnding, barNumber: _, ...closing } = bar;
  const [type, start] = OPENING[bar.type] ?? [bar.type, startEnding && "bar_invisible"];
  const end = { ...closing, type };
  if (!start) return [end];
  const { startChar, endChar } = bar;
  return [end, { el_type: "bar", type: start, startChar, endChar, ...(startEnding && { startEnding }) }];
}

function partStaff(staff: StaffRecord, voices: readonly Piece[][], count: number): StaffRecord[] {
  const { meter: _, title: __, barNumber: ___, ...kept } = staff;
  let held: Omit<StaffRecord, "voices"> = kept;
  return Array.from({ length: count }, (_, place) => {
    const pieces = voices.flatMap((voice) => voice[place] ?? { music: [], signs: [] });
    const signs = pieces.flatMap((piece) => piece.signs);
    const meter = signs.findLast(isMeter);
    held = behind(signs, held);
    const record: StaffRecord = {
      ...(place === 0 ? staff : held),
      ...(meter && { meter: recordOf(meter) }),
      ...(place > 0 && staff.abbrevTitle && { title: staff.abbrevTitle }),
      voices: pieces.map(({ music }) => music),
    };
    held = behind(
      pieces.flatMap(({ music }) => music),
      held,
    );
    return record;
  });
}

/** The staff with the clef and the key that hold behind the elements. */
function behind<Staff extends Pick<StaffRecord, "clef" | "key">>(
  elements: readonly VoiceElement[],
  staff: Staff,
): Staff {
  const clef = elements.findLast(isClef);
  const key = elements.findLast(isKey);
  if (!clef && !key) return staff;
  const { accidentals, ...rest } = key ? recordOf(key) : staff.key;
  // Naturals only announce the key.
  const signs = accidentals.filter(({ acc }) => acc !== "natural");
  return {
    ...staff,
    ...(clef && { clef: recordOf(clef) }),
    key: { ...rest, accidentals: placeSigns(signs, clef ?? staff.clef) },
  };
}

/** What a sign says, without its place in the text. */
function recordOf<Element extends Sign>({ el_type, startChar, endChar, abselem, ...record }: Element) {
  return record;
}
