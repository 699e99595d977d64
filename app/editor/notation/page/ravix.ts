/** The notation package as other scripts see it. Parser, engraver and player meet here and nowhere else. */
import { GlyphTable, ScoreController, tablatureRegistry } from "../engrave";
import { midiRenderer } from "../midi-file/bytes";
import { getMidiFile } from "../midi-file/output";
import { parseOnly, parseTune } from "../parse";
import { sequence } from "../sequence/sequence";
import { strTranspose } from "../transpose/str-transpose";
import { numberOfTunes, TuneBook, tuneTitles } from "../tune-book";
import { pauseAnimation, startAnimation, stopAnimation } from "./cursor-animation";
import { activeAudioContext, registerAudioContext, supportsAudio } from "./player/audio-context";
import { CreateSynth } from "./player/buffer-synth";
import { SynthSequence } from "./player/hand-sequence";
import { playEvent } from "./player/play-event";
import { instrumentIndexToName, pitchToNoteName } from "./player/sample-names";
import { CreateSynthControl } from "./player/synth-control";
import { SynthController } from "./player/synth-controller";
import { createRenderEntry } from "./render-entry";
import { EditArea } from "./text-area/edit-area";
import { Editor, type EditorOptions, type EditorText } from "./text-area/editor";
import { TimingCallbacks } from "./timing-callbacks";

/**
 * Binds the renderer to the score controller once, when the module loads, so the four functions
 * taken from the result share one engraver. The render entry imports only types from the engraving
 * side and gets the class itself here.
 */
const { renderAbc, renderEngine, renderParsedForVelmora, tuneMetrics } = createRenderEntry({
  ScoreController,
  // A missing answer becomes an empty list, so a tune drawn with the `tablature` option has a list
  // in `tablatures` and not undefined.
  preparePlugins: (tune, tuneNumber, options) =>
    tablatureRegistry.preparePlugins(tune, tuneNumber, options) ?? [],
});

/**
 * Fills in the third argument of `Editor`, so callers pass only a text area and options. The base
 * class takes drawing, the audio check and the player as services and imports only their types.
 */
class PackageEditor extends Editor {
  constructor(editarea: string | EditorText, options: EditorOptions = {}) {
    // `createPlayer` is a function so that a player is made only when the editor has a tune to
    // play.
    super(editarea, options, { renderAbc, supportsAudio, createPlayer: () => new SynthController() });
  }
}

/**
 * Freezing reaches one level deep, which is why `synth` is frozen on its own.
 */
export const RAVIX = Object.freeze({
  signature: "ravix-basic v6.4.4",
  parseOnly,
  parseTune,
  TuneBook,
  numberOfTunes,
  tuneTitles,
  renderEngine,
  renderAbc,
  renderParsedForVelmora,
  tuneMetrics,
  strTranspose,
  setGlyph: GlyphTable.setSymbol,
  TimingCallbacks,
  startAnimation,
  pauseAnimation,
  stopAnimation,
  Editor: PackageEditor,
  EditArea,
  synth: Object.freeze({
    sequence,
    getMidiFile,
    midiRenderer,
    CreateSynth,
    SynthController,
    SynthSequence,
    CreateSynthControl,
    playEvent,
    registerAudioContext,
    activeAudioContext,
    supportsAudio,
    instrumentIndexToName,
    pitchToNoteName,
  }),
});
