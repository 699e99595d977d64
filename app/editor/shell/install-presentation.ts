/** Puts styles, command labels and the MIDI keyboard into the page, and lets them follow what happens there. */
import { appListen, appWindowListen, eventElement, events, viewWindows } from "../platform";
import { palettes } from "../platform/palettes";
import { queueLabels, updateLabels } from "./command-labels/labels";
import { buildMidiControls, midi } from "./midi-keyboard/midi-controls";
import { applyStoredTheme, applyTheme, applyThemeDocument, contributeThemeChoice, settings } from "./themes";
import { refreshDiagram } from "./workspace/layout-diagram";

/** What scripts outside of the editor may do with it. */
export const RUDIzivuvev = Object.freeze({
  version: "M16-R1",
  themes: palettes.map(({ id, name }) => ({ id, name })),
  setTheme: applyTheme,
  connectMidi: midi.connectMidi,
  disconnectMidi: midi.disconnectMidi,
  panicMidi: midi.panicMidi,
  inspect,
});

/** Plain values, made anew for each caller. */
function inspect() {
  const { enabled, connecting, status, port, channel, received, last, lastEntry } = midi.state;
  return {
    installed: settings.installed,
    theme: settings.theme,
    midi: {
      enabled,
      pending: connecting,
      status,
      port: port?.id ?? null,
      channel,
      held: midi.heldCount(),
      activeNodes: midi.activeNodes(),
      received,
      last: last ? { ...last } : null,
      lastEntry: lastEntry ? { ...lastEntry } : null,
    },
  };
}

/** Before the workspace is laid out: the first measured and painted page has its style and its labels in place. */
export function installPresentation(): void {
  if (settings.installed) return;
  contributeThemeChoice();
  buildMidiControls();
  applyStoredTheme();
  settings.installed = true;
  updateLabels();
  events.viewDocumentAdded.on({ name: "theme", run: ({ document }) => applyThemeDocument(document) });
  followLabels();
  silenceMidiElsewhere();
}

function followLabels(): void {
  document.addEventListener("velmora-language-change", updateLabels);
  events.tuneInfoChanged.on({ name: "commandLabels", run: queueLabels });
  events.pitchSelected.on({ name: "commandLabels", run: queueLabels });
  events.viewShown.on({ name: "commandLabels", run: queueLabels });
  events.workspaceChanged.on({ name: "diagram", run: refreshDiagram });
  events.viewMode.on({ name: "diagram", run: refreshDiagram });
}

const TRACKER = '#tracker-wrap, #studio-tracker-panel, [data-detached-view="tracker"]';

/** A keyboard must not sound on when the user has turned to something else. */
function silenceMidiElsewhere(): void {
  const { panicMidi, disconnectMidi } = midi;
  events.sourceChanged.on({ name: "midiKeyboard", run: panicMidi });
  events.beforeViewMode.on({ name: "midiKeyboard", run: panicMidi });
  events.beforeStop.on({ name: "midiKeyboard", run: panicMidi });
  appWindowListen("blur", panicMidi);
  appListen(
    "pointerdown",
    (event) => {
      if (!eventElement(event)?.closest(TRACKER)) panicMidi();
    },
    true,
  );
  appListen("visibilitychange", () => {
    if ([...viewWindows.documents].every(({ hidden }) => hidden)) panicMidi();
  });
  appListen(
    "keydown",
    ({ key }) => {
      if (key === "Escape") panicMidi();
    },
    true,
  );
  window.addEventListener("pagehide", disconnectMidi);
}
