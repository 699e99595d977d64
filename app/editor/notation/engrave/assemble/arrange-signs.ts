/** Puts clefs, keys and meters where they are read, and announces at the end of a line what the next one begins with. */
import { SAME_POSITION, timeElements } from "../../element-times";
import {
  type ClefRecord,
  isNote,
  type KeyRecord,
  type MeterRecord,
  openingLength,
  type StaffRecord,
  type Voice,
  type VoiceElement,
  withoutHint,
} from "../../elements";
import { shownSigns } from "./signatures";

/** What stands in front of the first note of a staff. */
export interface Opening {
  clef: ClefRecord;
  key: KeyRecord;
  meter?: MeterRecord | undefined;
  /** The key with the naturals of the one before, where the music itself brings it. */
  newKey?: KeyRecord;
}

/** Signs between two notes are read in this order, whichever they are written in. */
const READING_ORDER: Partial<Record<VoiceElement["el_type"], number>> = {
  clef: 0,
  bar: 1,
  key: 2,
  keySignature: 2,
  meter: 3,
  timeSignature: 3,
};

const isSign = ({ el_type }: VoiceElement) => el_type !== "bar" && READING_ORDER[el_type] !== undefined;

/**
 * A line that was broken anew may begin with a change. It takes the place of what the staff says. Drums have no key.
 */
export function openingOf({ clef, key, meter, voices: [voice = []] }: StaffRecord): Opening {
  const opening: Opening = { clef, key, meter };
  for (const element of voice.slice(0, openingLength(voice))) {
    if (element.el_type === "clef") opening.clef = element;
    else if (element.el_type === "meter" || element.el_type === "timeSignature") opening.meter = element;
    else if (element.el_type === "key" || element.el_type === "keySignature") {
      opening.newKey = element;
      opening.key = { ...element, accidentals: element.accidentals.filter(({ acc }) => acc !== "natural") };
    }
  }
  if (opening.clef.type !== "perc") return opening;
  return { clef: opening.clef, key: { ...opening.key, accidentals: [] }, meter: opening.meter };
}

/**
 * The elements of a voice in reading order, without the signs that its staff begins with. Those that are `announced`
 * stand at its end.
 */
export function arrangeSigns(voice: Voice, announced: readonly VoiceElement[]): Voice {
  const written = withoutHint(voice);
  if (written.length === 0 || (announced.length === 0 && !written.some(isSign))) return voice;
  const start = openingLength(written);
  const arranged = written.slice(0, start).filter((element) => !isSign(element));
  for (const element of [...written.slice(start), ...announced]) {
    if (isSign(element)) arranged.splice(placeOf(element, arranged), 0, element);
    else arranged.push(element);
  }
  return [...arranged, ...voice.slice(written.length)];
}

/** A sign stands in front of those that are read behind it, back to the last note. */
function placeOf(sign: VoiceElement, arranged: Voice): number {
  let place = arranged.length;
  const rank = READING_ORDER[sign.el_type] ?? 0;
  for (let index = place - 1; index >= 0; index--) {
    const before = arranged[index];
    if (!before || isNote(before)) break;
    const other = READING_ORDER[before.el_type];
    if (other === undefined) continue;
    if (other <= rank) break;
    place = index;
  }
  return place;
}

const meterText = (meter: MeterRecord | undefined) => meter && JSON.stringify([meter.type, meter.value]);

/**
 * The signs of the next line that the staff doesn't have yet, whichever of its voices brings them; for each voice. One that
 * ends before the line does has none.
 */
export function announcementsOf(
  voices: readonly Voice[],
  { clef, key }: Opening,
  next: Opening,
): VoiceElement[][] {
  const played = voices.map(withoutHint).map((voice) => ({ voice, ...timeElements(voice) }));
  const written = played.flatMap(({ voice, timed }) =>
    timed.slice(openingLength(voice)).filter(({ element }) => isSign(element)),
  );
  let meter: MeterRecord | undefined;
  for (const { element } of written.sort((one, other) => one.time - other.time)) {
    if (element.el_type === "clef") clef = element;
    else if (element.el_type === "key" || element.el_type === "keySignature") key = element;
    else if (element.el_type === "meter" || element.el_type === "timeSignature") meter = element;
  }
  const signs: VoiceElement[] = [];
  if (clef.type !== next.clef.type || clef.clefPos !== next.clef.clefPos)
    signs.push({ ...next.clef, el_type: "clef" });
  const held = key.accidentals.filter(({ acc }) => acc !== "natural");
  if (next.newKey && shownSigns(held) !== shownSigns(next.key.accidentals))
    signs.push({ ...next.newKey, el_type: "key" });
  if (next.meter && meterText(next.meter) !== meterText(meter))
    signs.push({ ...next.meter, el_type: "meter" });
  const end = Math.max(...played.map(({ length }) => length)) - SAME_POSITION;
  return played.map(({ length }) => (length < end ? [] : signs));
}
