/** Sound banks as data, for whoever works with their samples without playing them. */
export { GENERATOR } from "./generators";
export { type Generators, type SampleRegion, SF2Bank, type SoundBank } from "./sf2";
