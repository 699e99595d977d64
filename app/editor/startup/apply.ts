/** Puts the options of a start into effect. They hold for this session: nothing here is an edit, or a choice to keep. */
import { cancelViewRefresh, chooseTempo, selectedModel, setPlaybackCursorSec } from "../editing";
import {
  moveTrackerInput,
  setPianoRollFollowing,
  setTrackerFollowing,
  setTrackerKeyboardMode,
  setTrackerStep,
  setTrackerStepPlayback,
} from "../grids";
import { recordProjectHistory, updateTuneInfo } from "../library";
import { timeToBeat } from "../model/tempo-map";
import { isViewVisible, Refusal, runCommand, setInterfaceLanguage, showView } from "../platform";
import { ABCTablature, ABCWorkspaceReset, followVoice, setPlaybackSync, setViewMode } from "../score";
import { RUDIzivuvev, setInterfaceZoom, setWorkspaceLayout } from "../shell";
import { ABCGM, ABCOrnaments, setMetronome, setPlaybackSource } from "../sound";
import { followState } from "../state/follow";
import { tracker } from "../state/tracker";
import { transport } from "../state/transport";
import { Velmora } from "../state/velmora";
import { checkStart, isVoiceNamed } from "./check-options";
import { flagOption, numberOption, type StartupOptions, textOption } from "./parse";

/** What the page looks and sounds like. */
export function presentation(options: StartupOptions): void {
  const ornaments = flagOption(options, "ornaments");
  if (ornaments !== undefined) ABCOrnaments.set(ornaments);
  // First of all, so that the other options change what it brings back.
  if (flagOption(options, "reset-layout")) ABCWorkspaceReset();

  const mode = textOption(options, "notation");
  const instrument = textOption(options, "tab-instrument");
  const tuning = textOption(options, "tab-tuning");
  if (mode ?? instrument ?? tuning) ABCTablature.set({ mode, instrument, tuning });

  const language = textOption(options, "lang");
  if (language) setInterfaceLanguage(language, false);
  const zoom = numberOption(options, "zoom");
  if (zoom) setInterfaceZoom(zoom, { persist: false, stop: false });
  const theme = textOption(options, "theme");
  if (theme) RUDIzivuvev.setTheme(theme, false);
  const layout = textOption(options, "layout");
  if (layout) setWorkspaceLayout(layout, { persist: false, stop: false });
  const view = textOption(options, "view");
  if (view) setViewMode(view);
  const volume = numberOption(options, "volume");
  if (volume !== undefined) ABCGM.configure({ volume: volume / 100 });
}

/** What plays and is followed. Throws for a voice or a position that the music doesn't have. */
export function musicalOptions(options: StartupOptions): void {
  // A document that was just opened has brought its tune and source along.
  const tuneIndex = (numberOption(options, "tune") ?? Velmora.tuneIndex + 1) - 1;
  if (tuneIndex !== Velmora.tuneIndex) runCommand("selectTune", tuneIndex);
  const source = textOption(options, "source");
  if ((source === "abc" || source === "midi") && source !== transport.playbackSource) {
    setPlaybackSource(source);
  }
  const tempo = numberOption(options, "tempo");
  if (tempo) chooseTempo(tempo);

  const keyboard = textOption(options, "keyboard");
  if (keyboard) setTrackerKeyboardMode(keyboard);
  const step = textOption(options, "step");
  if (step) setTrackerStep(step);
  const stepPlayback = flagOption(options, "stepplay");
  if (stepPlayback !== undefined) setTrackerStepPlayback(stepPlayback);
  const metronome = flagOption(options, "metronome");
  if (metronome !== undefined) setMetronome(metronome);

  const follows = flagOption(options, "follow");
  if (follows !== undefined) follow(follows);
  // Once, for all that was chosen.
  cancelViewRefresh();
  showView({ anew: false });
  const voice = textOption(options, "voice");
  if (voice) followVoiceNamed(voice);
  const start = numberOption(options, "start");
  if (start !== undefined) placeCursor(start);
  updateTuneInfo();
  recordProjectHistory();
}

/** In all views, and each keeps the played note in sight. */
function follow(on: boolean): void {
  followState.prefs.locked = on;
  setPlaybackSync(on);
  setTrackerFollowing({ locked: on, scrolls: on });
  setPianoRollFollowing(on);
}

function followVoiceNamed(name: string): void {
  const voice = followState.voices.find(({ track }) => isVoiceNamed(track, name));
  if (!voice) throw new Refusal("Unknown follow voice", name);
  followVoice(voice.key);
}

/** Keeps a place that is exactly on a row from falling into the one before. */
const ROUNDING = 1e-7;

/** Source seconds. */
function placeCursor(start: number): void {
  const model = selectedModel();
  checkStart(start, model);
  if (tracker.tkData || isViewVisible("tracker")) {
    const rowsPerBeat = tracker.tkStep / 4;
    moveTrackerInput(
      Math.floor(timeToBeat(start, model.tempoMap) * rowsPerBeat + ROUNDING),
      undefined,
      false,
    );
  }
  // The tracker's cursor takes playback along to its row.
  setPlaybackCursorSec(start);
}
