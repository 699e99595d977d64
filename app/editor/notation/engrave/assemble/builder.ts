/** Turns the music lines of a tune into systems: staves, voices and their engraved elements. */
import {
  type BarType,
  isNote,
  isTabStaff,
  type NoteElement,
  type TempoElement as ParsedTempo,
  type StaffRecord,
  type VoiceElement,
} from "../../elements";
import { emptyStart } from "../../line-wrap/connect-lines";
import { meterLength } from "../../meter";
import { MIDDLE_LINE, STEP } from "../constants";
import type { ScoreElement } from "../elements/element";
import { BraceMark } from "../elements/marks";
import { SystemElement, VoiceColumn } from "../elements/system";
import { extendShortDurationGlyphs, glyphChart } from "../glyphs/chart";
import { GlyphTable } from "../glyphs/table";
import type { Measurer } from "../types";
import { announcementsOf, arrangeSigns, type Opening, openingOf } from "./arrange-signs";
import { addMeasureNumber } from "./bars";
import { continueMarks, leaveLine, newCarry } from "./carry";
import { countSeenVoices } from "./seen-voices";
import { findAddedSigns } from "./shared-accidentals";
import { placeDynamics } from "./shared-dynamics";
import { partVoices } from "./shared-staff";
import { findSharedStems } from "./shared-stems";
import { buildClef, buildKeySignature, buildTimeSignature, shownSigns } from "./signatures";
import { addVoiceElements, createTempo, forcedStems } from "./voice";
import type { TuneBuild, VoiceBuild } from "./voice-build";

// Runs once, when this module is loaded, and so before any builder exists.
extendShortDurationGlyphs(glyphChart, GlyphTable);

interface LineBuild {
  readonly system: SystemElement;
  /** The line has one voice, so no other needs time beside it. */
  readonly alone: boolean;
  /** A voice ends with the final bar line. Often only the one that is written last does, but it closes all staves. */
  readonly isFinal: boolean;
}

/**
 * Whatever is left out counts as false, except `percmap`, which stays undefined.
 */
export interface BuilderSettings {
  bagpipes?: boolean;
  flatbeams?: boolean;
  graceSlurs?: boolean;
  percmap?: TuneBuild["percmap"];
  jazzchords?: boolean;
  accentAbove?: boolean;
  germanAlphabet?: boolean;
}

/** One for each engraving of a tune. */
export class NotationBuilder implements TuneBuild {
  readonly isBagpipes: boolean;
  readonly flatBeams: boolean;
  readonly graceSlurs: boolean;
  readonly percmap: TuneBuild["percmap"];
  readonly jazzchords: boolean;
  readonly accentAbove: boolean;
  readonly germanAlphabet: boolean;
  /** Steps. */
  stemHeight = 7;

  constructor(
    readonly getTextSize: Measurer,
    readonly tuneNumber: number,
    settings: BuilderSettings,
  ) {
    this.isBagpipes = Boolean(settings.bagpipes);
    this.flatBeams = Boolean(settings.flatbeams);
    this.graceSlurs = Boolean(settings.graceSlurs);
    this.percmap = settings.percmap;
    this.jazzchords = Boolean(settings.jazzchords);
    this.accentAbove = Boolean(settings.accentAbove);
    this.germanAlphabet = Boolean(settings.germanAlphabet);
  }

  /** `height` in pixels. */
  setStemHeight(height: number): void {
    // Rounded to a tenth of a step: a height of 2.54 steps becomes 2.5.
    this.stemHeight = Math.round((10 * height) / STEP) / 10;
  }

  /** `tempo` is the header's, for the first line of music. */
  createABCLine(staves: readonly StaffRecord[], tempo?: ParsedTempo): SystemElement {
    // Tablature staves are dropped before the staves are numbered. Tempo and endings therefore go
    // to the first staff with notes, even if a tablature stands above it.
    const music = staves.filter((staff) => !isTabStaff(staff));
    // Empty voices don't count, so a line with one filled voice still has it `alone`.
    const voices = music.flatMap((staff) => staff.voices).filter((voice) => voice.length > 0);
    const line = {
      system: new SystemElement(this.getTextSize),
      alone: voices.length < 2,
      isFinal: voices.some((voice) => isBar(voice.at(-1), "bar_thin_thick")),
    };
    for (const [index, staff] of music.entries())
      this.createABCStaff(line, staff, index, index === 0 ? tempo : undefined);
    return line.system;
  }

  /**
   * Builds one staff in three stages: first what its voices must know of each other, then voice by
   * voice, then what needs the finished voices. The staff has to be the last one in the system
   * until `groupStaves` has run.
   */
  private createABCStaff(line: LineBuild, staff: StaffRecord, index: number, tempo?: ParsedTempo): void {
    const { system } = line;
    const opening = openingOf(staff);
    const { clef, key, meter } = opening;
    // Announced signs are worked out for the staff as a whole, since a change in one voice counts
    // for the others. Without a next line there are none.
    const announced = staff.next ? announcementsOf(staff.voices, opening, openingOf(staff.next)) : [];
    const isPipeKey = key.root === "HP" || key.root === "Hp";
    const hasDrumPlaces = clef.type === "perc" && clef.hasDrumPlaces === true;
    // Must come before names, measure numbers and bar lines, which are measured with these fonts.
    this.getTextSize.updateFonts(staff);
    const drawn = system.addStaff(clef.stafflines);
    const sharedStems = findSharedStems(staff);
    const seen = countSeenVoices(staff.voices, sharedStems);
    // One map for the staff, handed to each of its voices.
    const notes = new Map<NoteElement, ScoreElement>();
    const dynamics = placeDynamics(staff, containsLyrics(staff) ? "above" : "below");
    const addedSigns = findAddedSigns(key, staff);
    // Set by the first voice, which alone gets clef, key and meter. The voices after it receive
    // the same element, so the first has to be built first.
    let lineStart: ScoreElement | undefined;
    for (const [number, elements] of staff.voices.entries()) {
      const voice = new VoiceColumn(number, seen[number]?.[0] ?? 0);
      voice.isPercussion = clef.type === "perc";
      system.addVoice(voice, drawn);
      this.nameVoice(voice, staff.title ?? []);

      const start = staff.start?.[number] ?? emptyStart();
      const carry = newCarry(start);
      // A meter at the start of the line overrules the measure length carried over from the line
      // before.
      if (meter) carry.measureLength = meterLength(meter);
      voice.color = carry.color;

      if (number === 0) lineStart = this.addSignatures(voice, opening, staff.barNumber);
      // `finalBar` is taken from the elements as written, because announced signs may follow the
      // bar line once they are arranged. Arranging keeps the element objects themselves, so
      // `createBarLine` can still recognize it by identity. It is set only for a plain thin bar
      // line, and other kinds stay as they are.
      const build: VoiceBuild = {
        tune: this,
        voice,
        carry,
        stemdir: forcedStems({ carry, voice, isPipeKey, hasDrumPlaces }),
        hint: false,
        dynamics: dynamics[number] ?? "below",
        addedSigns,
        sharedStems,
        notes,
        alone: line.alone,
        stafflines: clef.stafflines ?? 5,
        showEndings: index === 0 && number === 0,
        isPipeKey,
        hasDrumPlaces,
        finalBar: line.isFinal && isBar(elements.at(-1), "bar_thin") ? elements.at(-1) : undefined,
        keySigns: shownSigns(key.accidentals),
        lineStart,
      };
      if (tempo && number === 0) voice.addChild(createTempo(build, tempo));
      // Open ties, slurs and endings have to be in `carry` before the first note is added, or
      // nothing could close them.
      continueMarks(build, start);
      addVoiceElements(build, arrangeSigns(elements, announced[number] ?? []), seen[number] ?? []);
      // Comes after the last element, when it is known what the voice still has open.
      leaveLine({ carry, voice }, staff.next?.start?.[number]);
    }
    // Waits for the loop to end, because it needs the finished voices side by side. The staff
    // holds indices into the system's voices, which are looked up here.
    partVoices(
      drawn.voices.flatMap((index) => system.voices[index] ?? []),
      sharedStems,
    );
    groupStaves(system, staff);
  }

  /** Returns the last sign. */
  private addSignatures(
    voice: VoiceColumn,
    { clef, key, meter }: Opening,
    barNumber: number | undefined,
  ): ScoreElement | undefined {
    // Clef, key and meter stand in this order. A sign that yields no element is dropped, so the
    // last one left may be any of the three.
    const signs = [
      buildClef(clef, this.tuneNumber),
      buildKeySignature(key, this.tuneNumber),
      meter && buildTimeSignature(meter, this.tuneNumber),
    ].filter((sign) => sign !== undefined);
    // The number hangs on the first sign, normally the clef. A number of 0 isn't shown.
    if (barNumber && signs[0]) addMeasureNumber(this.getTextSize, barNumber, signs[0]);
    for (const sign of signs) voice.addChild(sign);
    return signs.at(-1);
  }

  /** The names of a staff's voices stand below each other; voices without one take no room. */
  private nameVoice(voice: VoiceColumn, names: readonly string[]): void {
    const name = names[voice.voicenumber];
    if (!name) return;
    // A backslash followed by an n in the text becomes a real line break.
    voice.header = name.replaceAll("\\n", "\n");
    // Unnamed voices are skipped in both counts. With the names "A", "" and "B", the third voice
    // has one name above it out of two.
    const above = names.slice(0, voice.voicenumber).filter(Boolean).length;
    const count = names.filter(Boolean).length;
    const toCenter = this.getTextSize.baselineToCenter(voice.header, "voicefont", above, count);
    voice.headerPosition = MIDDLE_LINE + toCenter / STEP;
  }
}

/** Words stand below the staff, so its dynamics go above. */
function containsLyrics(staff: StaffRecord): boolean {
  // One note with words below is enough to decide for the whole staff. Without a stated position
  // words count as below, and so does "auto".
  return staff.voices.some((voice) =>
    voice.some((element) => {
      if (!isNote(element) || !element.lyric) return false;
      const place = element.positioning?.vocalPosition ?? "below";
      return place === "below" || place === "auto";
    }),
  );
}

/**
 * False for a missing element, so callers can pass the last one of an empty voice.
 */
function isBar(element: VoiceElement | undefined, type: BarType): boolean {
  return element?.el_type === "bar" && element.type === type;
}

/** Joins the staff just added with its neighbours by a brace or bracket. */
function groupStaves(system: SystemElement, staff: StaffRecord): void {
  // A staff without voices gives the index -1, finds no voice and is left out of the grouping.
  const drawn = system.staffs.at(-1);
  const voice = system.voices[drawn?.voices[0] ?? -1];
  if (!drawn || !voice) return;
  // Both kinds are handled alike and apart from each other, so a staff can be in a brace and a
  // bracket at once.
  for (const kind of ["brace", "bracket"] as const) {
    const place = staff[kind];
    if (!place) continue;
    // The line may begin inside a group.
    if (place === "start" || system[kind].length === 0) system[kind].push(new BraceMark(voice, kind));
    // The newest mark is the group that is open. Three staves with "start", "continue" and "end"
    // share one mark: the first creates it, the second extends it and the third becomes its
    // bottom.
    const mark = system[kind].at(-1);
    // Set on each staff of a group but the one that starts it.
    if (place !== "start") drawn.isHeldAbove = true;
    if (place === "continue") mark?.continuing(voice);
    if (place === "end") mark?.setBottomStaff(voice);
  }
}
