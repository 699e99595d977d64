/** Where samples may be, and what has to be known about them there. */

/** Folders of the page's own origin that may hold the samples. */
export const DEFAULT_SAMPLES = "/midi-js-soundfonts/FluidR3_GM/";
const RAVIX_SAMPLES = "/midi-js-soundfonts/ravix/";
const MUSYNGKITE_SAMPLES = "/midi-js-soundfonts/MusyngKite/";

const GAINS: ReadonlyMap<string, number> = new Map([
  [DEFAULT_SAMPLES, 3],
  [MUSYNGKITE_SAMPLES, 3],
  [RAVIX_SAMPLES, 0.4],
]);

/** Milliseconds before the package's own samples speak. */
const RAVIX_LEAD_INS: Readonly<Record<string, number>> = {
  bright_acoustic_piano: 20,
  honkytonk_piano: 20,
  electric_piano_1: 30,
  electric_piano_2: 30,
  harpsichord: 40,
  clavinet: 20,
  celesta: 20,
  glockenspiel: 40,
  vibraphone: 30,
  marimba: 35,
  xylophone: 30,
  tubular_bells: 35,
  dulcimer: 30,
  drawbar_organ: 20,
  percussive_organ: 25,
  rock_organ: 20,
  church_organ: 40,
  reed_organ: 40,
  accordion: 40,
  harmonica: 40,
  acoustic_guitar_nylon: 20,
  acoustic_guitar_steel: 30,
  electric_guitar_jazz: 25,
  electric_guitar_clean: 15,
  electric_guitar_muted: 35,
  overdriven_guitar: 25,
  distortion_guitar: 20,
  guitar_harmonics: 30,
  electric_bass_finger: 15,
  electric_bass_pick: 30,
  fretless_bass: 40,
  violin: 105,
  viola: 50,
  cello: 40,
  contrabass: 60,
  trumpet: 10,
  trombone: 90,
  alto_sax: 20,
  tenor_sax: 20,
  clarinet: 20,
  flute: 50,
  banjo: 50,
  woodblock: 20,
};

/** How loud the samples of a location have to be made; those of other places play as they are. */
export const gainOf = (location: string) => GAINS.get(location) ?? 1;

export const leadInsOf = (location: string) => (location === RAVIX_SAMPLES ? RAVIX_LEAD_INS : {});
