/** Reading MIDI files, for the other pieces of the music worker's script. */
import { readMidi } from "../midi/read";

Object.assign(globalThis, { MidiLibrary: { readMidi } });
