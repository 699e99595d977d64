/** The names that recorded samples are stored under: a folder for each instrument, a file for each pitch. */

/** By General MIDI program; the drum kit stands behind the 128 programs. */
export const instrumentIndexToName: readonly string[] = `
  acoustic_grand_piano bright_acoustic_piano electric_grand_piano honkytonk_piano electric_piano_1
  electric_piano_2 harpsichord clavinet celesta glockenspiel music_box vibraphone marimba xylophone
  tubular_bells dulcimer drawbar_organ percussive_organ rock_organ church_organ reed_organ accordion
  harmonica tango_accordion acoustic_guitar_nylon acoustic_guitar_steel electric_guitar_jazz
  electric_guitar_clean electric_guitar_muted overdriven_guitar distortion_guitar guitar_harmonics
  acoustic_bass electric_bass_finger electric_bass_pick fretless_bass slap_bass_1 slap_bass_2 synth_bass_1
  synth_bass_2 violin viola cello contrabass tremolo_strings pizzicato_strings orchestral_harp timpani
  string_ensemble_1 string_ensemble_2 synth_strings_1 synth_strings_2 choir_aahs voice_oohs synth_choir
  orchestra_hit trumpet trombone tuba muted_trumpet french_horn brass_section synth_brass_1 synth_brass_2
  soprano_sax alto_sax tenor_sax baritone_sax oboe english_horn bassoon clarinet piccolo flute recorder
  pan_flute blown_bottle shakuhachi whistle ocarina lead_1_square lead_2_sawtooth lead_3_calliope
  lead_4_chiff lead_5_charang lead_6_voice lead_7_fifths lead_8_bass_lead pad_1_new_age pad_2_warm
  pad_3_polysynth pad_4_choir pad_5_bowed pad_6_metallic pad_7_halo pad_8_sweep fx_1_rain fx_2_soundtrack
  fx_3_crystal fx_4_atmosphere fx_5_brightness fx_6_goblins fx_7_echoes fx_8_scifi sitar banjo shamisen
  koto kalimba bagpipe fiddle shanai tinkle_bell agogo steel_drums woodblock taiko_drum melodic_tom
  synth_drum reverse_cymbal guitar_fret_noise breath_noise seashore bird_tweet telephone_ring helicopter
  applause gunshot percussion

`
  .trim()
  .split(/\s+/);

/**
 * Starts at C, so that a pitch modulo 12 is the index. Black keys are spelled with flats only:
 * pitch 61 is "Db4", and no name has a sharp.
 */
const PITCH_CLASSES = ["C", "Db", "D", "Eb", "E", "F", "Gb", "G", "Ab", "A", "Bb", "B"];
/**
 * The first pitch with a name: 21 % 12 is 9, an "A", and its octave is 1 - 1, which makes "A0".
 */
const LOWEST = 21;
/**
 * Still included, hence the `+ 1` in the length below: 101 entries, the last one "Db9". A pitch
 * outside this range has no entry, so looking it up gives undefined.
 */
const HIGHEST = 121;

/** By MIDI pitch, for as many pitches as there are samples of: 60 is "C4". */
export const pitchToNoteName: Readonly<Record<number, string>> = Object.fromEntries(
  Array.from({ length: HIGHEST - LOWEST + 1 }, (_, index) => {
    const pitch = LOWEST + index;
    // Each multiple of 12 begins a new octave. The 1 is taken off because 60 / 12 is 5, while
    // pitch 60 belongs to octave 4; 59 is still "B3".
    return [pitch, `${PITCH_CLASSES[pitch % 12]}${Math.floor(pitch / 12) - 1}`];
  }),
);
