/** Operations on what the page shows: its layout, windows, score, piano roll and tracker. */
import { getABCModel, markProjectDirty, selectedModel } from "../../../editing";
import {
  ABCEfficiency,
  countRows,
  enterTrackerNote,
  moveTrackerInput,
  playTrackerRow,
  prResetZoom,
  prSelectTrack,
  prToggleAutoScroll,
  prToggleLegend,
  prZoomBtn,
  setTrackerEntry,
  setTrackerKeyboardMode,
  setTrackerStep,
  setTrackerStepPlayback,
  updateTrackerInputStatus,
} from "../../../grids";
import { appElement, drawView, services, setInterfaceLanguage, UI_LANGUAGES } from "../../../platform";
import {
  ABCTablature,
  ABCWorkspaceReset,
  changeRenderOptions,
  followProjectSettings,
  followVoiceKey,
  isGuitar,
  isTuning,
  LessonInstruments,
  refreshFollowDocument,
  restoreFollowSettings,
  setPlaybackSync,
} from "../../../score";
import {
  detachView,
  dockAllViews,
  dockView,
  RUDIzivuvev,
  setInterfaceZoom,
  setWorkspaceLayout,
} from "../../../shell";
import type { ViewMode } from "../../../state/panels";
import { pianoRoll } from "../../../state/piano-roll";
import { SCORE_LAYOUT_DEFAULTS } from "../../../state/render-options";
import { tracker } from "../../../state/tracker";
import { Velmora } from "../../../state/velmora";
import { fault } from "../../fault";
import { type NothingDone, nothingDone, operation } from "../../host";
import { boolean, bounded, choice, integer, object, shape, text } from "../../schema";
import { requireTrack } from "./playback";

const FARTHEST = 10_000_000;
/**
 * A wide limit for the schema alone; requireRow then compares the row with the rows the piece has.
 */
const MOST_ROWS = 1_000_000;

/**
 * The record type asks for a button for each view mode, so a new mode won't compile until it has
 * one. workspace.view clicks the button, which runs the same handlers as a click by the user; if
 * the page has no such element, nothing happens.
 */
const VIEW_BUTTONS: Readonly<Record<ViewMode, string>> = {
  score: "view-score-btn",
  pianoroll: "view-pr-btn",
  tracker: "view-tk-btn",
};

function chooseLanguage(code: string): void {
  // The schema accepts any text, so the code is compared with the list of languages before the
  // interface is switched.
  if (!UI_LANGUAGES.some((language) => language.code === code)) {
    throw fault("invalid_argument", "Unsupported language");
  }
  setInterfaceLanguage(code);
}

function chooseTheme(theme: string): void {
  // Themes are looked up at the time of the call, so the check follows whatever list the shell
  // holds then.
  if (!RUDIzivuvev.themes.some(({ id }) => id === theme)) throw fault("invalid_argument", "Unknown theme");
  RUDIzivuvev.setTheme(theme);
}

async function detach(view: ViewMode): Promise<void> {
  // A false result means that no window was opened; it becomes a fault that asks for the user,
  // since browsers may block windows that no click has caused.
  if (await detachView(view)) return;
  throw fault("needs_user_action", "Browser may require a click to open this window");
}

async function enterFullScreen(): Promise<void> {
  try {
    // Browsers grant full screen only in answer to a user's action, so a remote call is often
    // rejected. Any rejection ends in the same fault, which tells the user what to click.
    await document.documentElement.requestFullscreen();
  } catch {
    throw fault("needs_user_action", "Click the fullscreen button in the browser");
  }
}

interface Notation {
  mode?: string;
  instrument?: string;
  tuning?: string;
}

function setNotation(change: Notation): object {
  // A tuning may come without an instrument; it is then checked against the instrument in use now.
  const { instrument = ABCTablature.inspect().instrument, tuning = "" } = change;
  if (isGuitar(instrument) && !isTuning(tuning, instrument)) {
    // The instrument's usual tuning is put in the message as a comma-separated example, so the
    // client sees the form and the number of strings expected.
    const usual = LessonInstruments.guitars[instrument].join();
    throw fault("invalid_argument", `A tuning has the MIDI numbers of all open strings: ${usual}`);
  }
  // The change is passed as it came, without the defaults above, which served the check alone. The
  // state returned afterwards is read anew.
  ABCTablature.set(change);
  return ABCTablature.inspect();
}

function setOptions(options: object): void {
  // The names in the defaults are the complete list of options allowed here. Only names are
  // checked, not values.
  const known = Object.keys(SCORE_LAYOUT_DEFAULTS);
  const unknown = Object.keys(options).filter((name) => !known.includes(name));
  // All unknown names are reported at once, and a single one stops the whole change, so options
  // are never applied in part.
  if (unknown.length > 0) {
    throw fault("invalid_argument", `Unknown: ${unknown.join(", ")}. The options are ${known.join(", ")}`);
  }
  changeRenderOptions(options);
}

interface Follow {
  voiceId?: string;
  enabled?: boolean;
  locked?: boolean;
}

function follow({ voiceId, ...switches }: Follow): void {
  // Starts from the project's present settings, so switches that aren't given keep their values.
  // The spread copies the top level only: the voices object is still the one that
  // followProjectSettings returned.
  const settings = { ...followProjectSettings(), ...switches };
  if (voiceId !== undefined) {
    // The voice is looked up in the current model, and an unknown one stops the call before any
    // settings are restored.
    const track = getABCModel().tracks.find((track) => track.voiceId === voiceId);
    if (!track) throw fault("invalid_argument", "Unknown voiceId");
    // The followed voice is kept per tune, under the tune's index, so choosing one here leaves the
    // choices for other tunes alone.
    settings.voices[Velmora.tuneIndex] = followVoiceKey(track);
  }
  // The settings have to be in place before the follow document is refreshed and playback sync is
  // set from them.
  restoreFollowSettings(settings);
  refreshFollowDocument(true);
  // Marks go on with the music that plays.
  setPlaybackSync(settings.enabled);
  // The follow settings belong to the project, so changing them counts as an unsaved change.
  markProjectDirty();
}

interface TrackerChange {
  row?: number;
  track?: number;
  step?: number;
  mode?: string;
  octave?: number;
  velocity?: number;
  advance?: number;
  stepPlayback?: boolean;
}

/**
 * Takes the step in use now unless another is given, because the number of rows depends on it.
 * Rows count from 0: with 64 rows, 63 is the last one accepted.
 */
function requireRow(row: number, step = tracker.tkStep): void {
  const rows = countRows(selectedModel(), step);
  if (row >= rows) throw fault("invalid_argument", `Beyond end of piece: its last row is ${rows - 1}`);
}

async function auditionRow(row: number | undefined): Promise<true | NothingDone> {
  // A missing row isn't checked; it is passed on as undefined, which leaves the choice of row to
  // playTrackerRow.
  if (row !== undefined) requireRow(row);
  return (await playTrackerRow(row)) || nothingDone("Rows sound in the tracker; show it with workspace.view");
}

function setTracker(change: TrackerChange): void {
  const { row, track, step, mode, stepPlayback } = change;
  // Both checks come before the first setter, so a request with an unknown track or a row beyond
  // the end changes nothing at all.
  if (track !== undefined) requireTrack(track);
  // The row is measured with the step of the same request, if it has one, since that step will be
  // in force when the cursor moves. Without one, requireRow falls back to the current step.
  if (row !== undefined) requireRow(row, step);
  if (step !== undefined) setTrackerStep(step);
  if (mode !== undefined) setTrackerKeyboardMode(mode);
  // Each of these is set only if given. The test is against undefined, as 0 is valid for octave
  // and advance.
  for (const name of ["octave", "velocity", "advance"] as const) {
    const value = change[name];
    if (value !== undefined) setTrackerEntry(name, value);
  }
  if (stepPlayback !== undefined) setTrackerStepPlayback(stepPlayback);
  // Moved after the step is set, because a row number only has its meaning under a given step.
  // Doing it earlier would place the cursor by the old grid.
  if (row !== undefined) moveTrackerInput(row, track, false);
  // Runs once at the end, so the status shows all the changes together.
  updateTrackerInputStatus();
}

const enabled = shape({ enabled: boolean }, ["enabled"]);
/**
 * Shared by the operations that show, detach and dock a view, so they accept the same three names.
 */
const view = shape({ view: choice("score", "pianoroll", "tracker") }, ["view"]);
const scroll = bounded("number", 0, FARTHEST);

/**
 * The handlers for dock, economy and leaving full screen answer a false result with a reason, not
 * a fault. Guitar names for score.notation are read from the instrument table, so an instrument
 * added there is accepted without a change here.
 */
export const workspaceOperations = [
  operation("workspace.resetLayout", shape({}), ABCWorkspaceReset),
  operation("workspace.layout", shape({ layout: choice("classic", "studio") }, ["layout"]), ({ layout }) =>
    setWorkspaceLayout(layout),
  ),
  operation("workspace.language", shape({ language: text }, ["language"]), ({ language }) =>
    chooseLanguage(language),
  ),
  operation("workspace.theme", shape({ theme: text }, ["theme"]), ({ theme }) => chooseTheme(theme)),
  operation("workspace.zoom", shape({ percent: bounded("number", 50, 120) }, ["percent"]), ({ percent }) =>
    setInterfaceZoom(percent),
  ),
  operation("workspace.view", view, (params) => appElement(VIEW_BUTTONS[params.view])?.click()),
  operation("workspace.detach", view, (params) => detach(params.view)),
  operation(
    "workspace.dock",
    view,
    (params) => dockView(params.view) || nothingDone("The view has no window of its own"),
  ),
  operation("workspace.dockAll", shape({}), () => dockAllViews()),
  operation(
    "workspace.exitFullscreen",
    shape({}),
    async () => (await services.files.exitAll()) || nothingDone("The browser stays in full screen"),
  ),
  operation("workspace.fullscreen", shape({}), enterFullScreen),
  operation(
    "workspace.economy",
    enabled,
    (params) => ABCEfficiency.setEconomy(params.enabled) || nothingDone("Economy mode is off"),
  ),

  operation(
    "score.notation",
    shape({
      mode: choice("auto", "score", "tab"),
      instrument: choice(...Object.keys(LessonInstruments.guitars)),
      tuning: text,
    }),
    setNotation,
  ),
  operation("score.options", shape({ options: object }, ["options"]), ({ options }) => setOptions(options)),
  operation("score.follow", shape({ voiceId: text, enabled: boolean, locked: boolean }), follow),

  operation("pianoroll.zoom", shape({ factor: bounded("number", 0.1, 10) }, ["factor"]), ({ factor }) =>
    prZoomBtn(factor),
  ),
  operation("pianoroll.resetZoom", shape({}), prResetZoom),
  operation("pianoroll.selectVoice", shape({ track: integer }, ["track"]), ({ track }) => {
    // The schema only asks for an integer, so the track is checked against the model before it is
    // selected.
    requireTrack(track);
    prSelectTrack(track);
  }),
  operation("pianoroll.scroll", shape({ x: scroll, y: scroll }), (place) => {
    // Only the coordinates given are replaced: from x 100 and y 40, a request with y 0 leads to x
    // 100 and y 0. The redraw has to follow, as setting the place doesn't draw here.
    pianoRoll.prScroll = { ...pianoRoll.prScroll, ...place };
    drawView("pianoroll");
  }),
  operation("pianoroll.follow", enabled, (params) => {
    // The function only toggles, so it is called when the wanted state differs from the present
    // one; otherwise a repeated request would switch following off again.
    if (params.enabled !== pianoRoll.prAutoScroll) prToggleAutoScroll();
  }),
  operation("pianoroll.legend", enabled, (params) => {
    // The same guard as for following: asking for a legend that is already shown must not hide it.
    if (params.enabled !== pianoRoll.prLegendVisible) prToggleLegend();
  }),

  operation(
    "tracker.set",
    shape({
      row: bounded("integer", 0, MOST_ROWS),
      track: integer,
      step: choice(4, 8, 12, 16, 32),
      mode: choice("off", "audition", "write"),
      octave: bounded("integer", 0, 8),
      velocity: bounded("integer", 1, 127),
      advance: bounded("integer", 0, 32),
      stepPlayback: boolean,
    }),
    setTracker,
  ),
  operation("tracker.audition", shape({ row: bounded("integer", 0, MOST_ROWS) }), ({ row }) =>
    auditionRow(row),
  ),
  operation("tracker.note", shape({ pitch: bounded("integer", 0, 127) }, ["pitch"]), ({ pitch }) =>
    enterTrackerNote(pitch),
  ),
];
