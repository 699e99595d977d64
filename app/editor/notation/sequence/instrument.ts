/** What plays a voice at each of its places: its clef and its `%%MIDI` lines decide. */
import type { ClefRecord, VoiceElement } from "../elements";
import { PERCUSSION, type PlaybackSettings, programOf, WRITTEN_DRUM_CHANNEL, whole } from "./midi-settings";

export interface Instrument {
  /** A General MIDI program or `PERCUSSION`. */
  readonly program: number;
  readonly clef: ClefRecord["type"];
  /** Of the tune, where no directive chose another one for the voice. */
  readonly usualProgram: number;
  readonly isChosen: boolean;
  /** On the drum channel each program is a kit. */
  readonly onDrumChannel: boolean;
}

export function firstInstrument(
  { program, programChosen, channel }: PlaybackSettings,
  clef: ClefRecord,
): Instrument {
  const onDrumChannel = channel === WRITTEN_DRUM_CHANNEL;
  const ofTune = { program, usualProgram: program, isChosen: programChosen, onDrumChannel };
  return underClef({ ...ofTune, clef: clef.type }, clef);
}

/** A percussion clef takes the drum kit, unless a directive chose the program. */
export function underClef(instrument: Instrument, { type: clef }: ClefRecord): Instrument {
  const { program, usualProgram, isChosen } = instrument;
  const usual = clef === "perc" ? PERCUSSION : usualProgram;
  return { ...instrument, clef, program: isChosen ? program : usual };
}

/** The instrument behind an element of the voice. */
export function behind(instrument: Instrument, element: VoiceElement): Instrument {
  if (element.el_type === "clef") return underClef(instrument, element);
  if (element.el_type !== "midi") return instrument;
  const { cmd, params } = element;
  if (cmd === "channel" && whole(params[0], 0) === WRITTEN_DRUM_CHANNEL) {
    return { ...instrument, program: PERCUSSION, isChosen: true, onDrumChannel: true };
  }
  if (cmd !== "program") return instrument;
  const { program, channel } = programOf(params);
  // A program for another channel isn't meant for the drums.
  if (instrument.onDrumChannel && channel !== undefined && channel !== WRITTEN_DRUM_CHANNEL)
    return instrument;
  const onDrumChannel = instrument.onDrumChannel || channel === WRITTEN_DRUM_CHANNEL;
  return { ...instrument, program: onDrumChannel ? PERCUSSION : program, isChosen: true, onDrumChannel };
}

/** Drums have no key, whatever their clef, and neither has what else stands under a percussion clef. */
export const isUnpitched = ({ clef, program }: Instrument) => clef === "perc" || program === PERCUSSION;
