/** What the builders of notes and bar lines share while one voice of one line is made. */
import type { NoteElement, VoiceElement } from "../../elements";
import type { Formatting } from "../../tune-record";
import type { ScoreElement } from "../elements/element";
import type { TripletElem } from "../elements/marks";
import type { VoiceColumn } from "../elements/system";
import type { Measurer, StemDirection } from "../types";
import type { LineCarry } from "./carry";
import type { AddedSigns } from "./shared-accidentals";
import type { DynamicsPlace } from "./shared-dynamics";
import type { SharedStems } from "./shared-stems";

/** Settings of the tune. */
export interface TuneBuild {
  readonly getTextSize: Measurer;
  readonly tuneNumber: number;
  /** Steps. */
  readonly stemHeight: number;
  readonly isBagpipes: boolean;
  readonly flatBeams: boolean;
  readonly graceSlurs: boolean;
  readonly percmap: Formatting["percmap"];
  readonly jazzchords: boolean;
  readonly accentAbove: boolean;
  readonly germanAlphabet: boolean;
}

export interface VoiceBuild {
  readonly tune: TuneBuild;
  readonly voice: VoiceColumn;
  /** Replaced by a copy where notes of the next line are shown ahead. */
  carry: LineCarry;
  /** The direction that all stems take; without one each note decides. */
  stemdir?: StemDirection;
  /** The notes are shown ahead of their own line. */
  hint: boolean;
  /** Where dynamics stand unless the tune asks for a place. */
  readonly dynamics: DynamicsPlace;
  readonly addedSigns: AddedSigns;
  readonly sharedStems: SharedStems;
  /** Of all voices on the staff, as far as they are made. */
  readonly notes: Map<NoteElement, ScoreElement>;
  /** The line has no other voice. */
  readonly alone: boolean;
  /** 0 for a staff without lines. */
  readonly stafflines: number;
  readonly showEndings: boolean;
  /** In the keys of the Highland pipes notes have their stems down, and grace notes theirs up. */
  readonly isPipeKey: boolean;
  /** The stems of a drum kit go up, away from the bass drum. */
  readonly hasDrumPlaces: boolean;
  /** The last sign in front of the music. */
  readonly lineStart?: ScoreElement;
  /** A plain bar line that closes the staff together with the final one of another voice. */
  readonly finalBar: VoiceElement | undefined;
  /** The key signature in force. */
  keySigns: string;
  /** The last repeat bar of the line. */
  repeatBar?: ScoreElement;
  triplet?: TripletElem;
  /** The number of a tuplet of which nothing is drawn yet. */
  openTriplet?: number;
}
