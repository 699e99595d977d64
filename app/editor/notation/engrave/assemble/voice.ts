/** Walks over the elements of one voice on one line and fills its column. */
import {
  isNote,
  type KeyRecord,
  type NoteElement,
  type TempoElement as ParsedTempo,
  type PartElement,
  type VoiceElement,
} from "../../elements";
import { settingOf } from "../../line-wrap/connect-lines";
import { isUnseen } from "../../played-lengths";
import { STEP } from "../constants";
import { BeamElem } from "../elements/beam";
import { RelativeElement, ScoreElement } from "../elements/element";
import { TempoElement } from "../elements/marks";
import type { StemDirection } from "../types";
import { createBarLine } from "./bars";
import { copyCarry } from "./carry";
import { createBarGraces } from "./grace";
import { buildNoteHead } from "./note-head";
import { closeTriplet, createNote, placeRest } from "./notes";
import { hasJoined } from "./shared-stems";
import { buildClef, buildKeySignature, buildTimeSignature, shownSigns } from "./signatures";
import type { VoiceBuild } from "./voice-build";

/** A clef inside a line is smaller than the one at its start. */
const CLEF_CHANGE_SCALE = 0.75;

/** `seen` tells for each measure how many voices the staff shows. */
export function addVoiceElements(
  build: VoiceBuild,
  elements: readonly VoiceElement[],
  seen: readonly number[],
): void {
  // Counts the bar lines passed so far. The first one makes it 1, so entry 0 of `seen` is not read
  // here.
  let measure = 0;
  for (let place = 0; place < elements.length; place++) {
    // The end is -1 without a beam and equals `place` when one note both begins and ends it.
    // Either way the element is made singly.
    const end = endOfBeam(build, elements, place);
    if (end > place) createBeam(build, elements.slice(place, end + 1));
    else addElement(build, elements[place]);
    // Jumps to the last note of a beam that was just made, since `createBeam` has handled
    // everything up to it. With an end of -1 the place stays.
    place = Math.max(place, end);
    if (elements[place]?.el_type !== "bar") continue;
    measure++;
    // The number of voices has to be set before `forcedStems` reads it. Where `seen` has no entry
    // for the measure, the last number goes on.
    build.voice.voicetotal = seen[measure] ?? build.voice.voicetotal;
    build.stemdir = forcedStems(build);
  }
  // A tuplet still open when the elements run out is closed here.
  closeTriplet(build);
}

/** The place of the note that ends the beam beginning here, or -1. */
function endOfBeam(
  { carry, sharedStems }: VoiceBuild,
  elements: readonly VoiceElement[],
  start: number,
): number {
  const first = elements[start];
  if (!first || !isNote(first) || !first.startBeam || carry.stems === "none") return -1;
  // A note joined to the stem of another voice gets its stem direction in `createSingleNote`, so
  // it doesn't begin a beam here.
  if (hasJoined(sharedStems, first)) return -1;
  for (let place = start; place < elements.length; place++) {
    const element = elements[place];
    // A beam doesn't cross a bar line or the start of the notes shown ahead. Its notes are then
    // made one by one.
    if (element?.el_type === "bar" || element?.el_type === "hint") return -1;
    if (element && isNote(element) && element.endBeam) return place;
  }
  return -1;
}

/** The group's notes take one stem direction, chosen before they are made. */
function createBeam(build: VoiceBuild, group: readonly VoiceElement[]): void {
  const { tune, voice, carry, stemdir } = build;
  // Unseen notes have no say in the direction and don't join the beam, but the loop over `group`
  // below still makes their elements.
  const notes = group.filter(isNote).filter((note) => !isUnseen(note));
  const beam = new BeamElem(tune.stemHeight * carry.scale, stemdir, tune.flatBeams, notes[0]);
  if (build.hint) beam.setHint();
  for (const note of notes) {
    // Rests are placed before the beam takes them into account for its direction.
    if (note.rest) placeRest(build, note);
    beam.runningDirection(note);
  }
  beam.setStemDirection();

  // `createNote` gets the direction through `build`, so it has to be settled before the first note
  // of the group is made.
  build.stemdir = beam.stemsUp ? "up" : "down";
  for (const source of group) {
    if (isNote(source)) {
      const element = createNote(build, source, true);
      voice.addChild(element);
      // Other elements between the notes, such as a clef, go through `addElement` in their written
      // order, so the column keeps the sequence of the source.
      if (!isUnseen(source)) beam.add(element);
    } else addElement(build, source);
  }
  beam.calcDir();
  voice.addBeam(beam);
  // The chosen direction holds for this beam, so the one from before is put back for what follows.
  build.stemdir = stemdir;
}

/**
 * The order matters: settings first, so that the element is made with them, then grace notes in
 * front of their bar line, and the measure ends once the bar line is in the column.
 */
function addElement(build: VoiceBuild, source: VoiceElement | undefined): void {
  if (!source) return;
  applySetting(build, source);
  if (source.el_type === "bar" && source.gracenotes) build.voice.addChild(createBarGraces(build, source));
  const element = engrave(build, source);
  if (element) build.voice.addChild(element);
  if (source.el_type === "bar") build.voice.endMeasure();
}

function engrave(build: VoiceBuild, source: VoiceElement): ScoreElement | undefined {
  const { tuneNumber } = build.tune;
  switch (source.el_type) {
    case "note":
      return createSingleNote(build, source);
    case "bar":
      return createBarLine(build, source);
    case "clef":
      // Remembered on the voice because `changeKey` asks for it at later keys.
      build.voice.isPercussion = source.type === "perc";
      return buildClef(source, tuneNumber, CLEF_CHANGE_SCALE);
    case "key":
    // `buildKeySignature` renames the record's `el_type` to this, and `buildTimeSignature` does
    // likewise for a meter. When a tune is built again, its records arrive under the new names.
    case "keySignature":
      return changeKey(build, source);
    case "meter":
    case "timeSignature":
      return buildTimeSignature(source, tuneNumber);
    case "tempo":
      return createTempo(build, source);
    case "part":
      return createPart(build, source);
    default:
      return undefined;
  }
}

function createSingleNote(build: VoiceBuild, source: NoteElement): ScoreElement {
  if (!hasJoined(build.sharedStems, source)) return createNote(build, source, build.carry.stems === "none");
  const { stemdir } = build;
  const { owner } = build.sharedStems.get(source) ?? {};
  // The direction comes from the first head of the note that owns the stem. If that note has no
  // element yet, it is undefined.
  build.stemdir = owner && build.notes.get(owner)?.heads[0]?.stemDir;
  const element = createNote(build, source, true);
  build.stemdir = stemdir;
  return element;
}

/** Drums have no key, and one with the signs that the staff has already, such as the relative minor, shows nothing. */
function changeKey(build: VoiceBuild, source: KeyRecord): ScoreElement | undefined {
  if (build.voice.isPercussion) return undefined;
  const element = buildKeySignature(source, build.tune.tuneNumber);
  // Compared before `keySigns` is replaced, naturals included. A key that cancels an E flat and
  // keeps a B flat is therefore shown, but stored as "flatb", so that a later key with just that
  // flat shows nothing.
  const isShown = shownSigns(source.accidentals) === build.keySigns;
  build.keySigns = shownSigns(source.accidentals.filter(({ acc }) => acc !== "natural"));
  return isShown ? undefined : element;
}

function applySetting(build: VoiceBuild, source: VoiceElement): void {
  const { voice, carry } = build;
  // The settings are written into the carry itself, so they hold for the elements that follow.
  Object.assign(carry, settingOf(source));
  voice.color = carry.color;
  if (source.el_type === "stem") build.stemdir = forcedStems(build);
  if (source.el_type !== "hint") return;
  closeTriplet(build);
  // From here on settings go into a copy, so that the notes shown ahead leave the original carry
  // as it was.
  build.carry = copyCarry(carry);
  build.hint = true;
}

/** Voices that share a staff keep their stems apart unless the tune says otherwise. */
export function forcedStems({
  carry: { stems },
  voice,
  isPipeKey,
  hasDrumPlaces,
}: Pick<VoiceBuild, "carry" | "voice" | "isPipeKey" | "hasDrumPlaces">): StemDirection | undefined {
  // Other values of `stems` fall through to the rules below. In a shared staff voice 0 points up,
  // and voices 1, 2 and so on all point down.
  if (stems === "up" || stems === "down") return stems;
  if (voice.voicetotal < 2) return isPipeKey ? "down" : hasDrumPlaces ? "up" : undefined;
  return voice.voicenumber === 0 ? "up" : "down";
}

export function createTempo({ tune }: VoiceBuild, tempo: ParsedTempo): ScoreElement {
  const element = new ScoreElement(tempo, 0, 0, "tempo", tune.tuneNumber);
  // Fields of `told` win over those of the tempo itself. A mark without texts is left out, but its
  // empty element is still returned.
  const mark = new TempoElement({ ...tempo, ...tempo.told }, tune.tuneNumber, buildNoteHead);
  mark.measure(tune.getTextSize);
  if (mark.texts.length > 0) element.addFixed(mark);
  return element;
}

function createPart({ tune }: VoiceBuild, part: PartElement): ScoreElement {
  const element = new ScoreElement(part, 0, 0, "part", tune.tuneNumber);
  const { height } = tune.getTextSize.calc(part.title, "partsfont");
  const dim = tune.getTextSize.attr("partsfont", "part");
  // The measured height is in pixels and the element counts in steps: 15.5 pixels become 15.5 /
  // 3.875 = 4 steps.
  element.addFixed(
    new RelativeElement(part.title, 0, 0, undefined, { type: "part", height: height / STEP, dim }),
  );
  return element;
}
