/** The MIDI keyboard of the page, and its controls in the tracker's toolbar. */
import { ensureTrackerAudio, musicalError, stopTrackerAudition } from "../../editing";
import { appElement, appQuery, efficiencyAttribute, efficiencyText, el, services } from "../../platform";
import { transport } from "../../state/transport";
import { ownText, text } from "../command-labels/phrases";
import { createMidiInput } from "./midi-input";
import { isTrackerInUse, trackerVoice, writeTrackerNote } from "./midi-tracker";

/**
 * Created when the module loads, before the controls exist. The parts are therefore looked up when
 * they are called, and updateMidiControls puts up with missing controls.
 */
export const midi = createMidiInput({
  // Without MIDI in the browser this gives undefined, which connectMidi shows as "MIDI
  // unavailable".
  requestAccess: () => (hasMidi() ? navigator.requestMIDIAccess() : undefined),
  ensureAudio: ensureTrackerAudio,
  createSynth: (context) => services.transport.createSynth(context),
  clock: {
    after(milliseconds, run) {
      const timer = setTimeout(run, milliseconds);
      return () => clearTimeout(timer);
    },
  },
  tracker: { voice: trackerVoice, write: writeTrackerNote },
  canPlay: isTrackerInUse,
  // Preparation counts as busy too, so a note can't be written between the press of play and the
  // first sound.
  transportBusy: () => transport.isPlaying || transport.transportPreparing,
  onChange: updateMidiControls,
  report: musicalError,
});

function hasMidi(): boolean {
  return "requestMIDIAccess" in navigator;
}

export function buildMidiControls(): void {
  const controls = el("div", { id: "m16-midi-controls", role: "group", translate: "no" });
  const connect = el("button", { type: "button", id: "m16-midi-connect" });
  connect.addEventListener("click", () => void midi.connectMidi());

  const port = ownText(el("select", { id: "m16-midi-port" }), "selectInput", "title");
  port.addEventListener("change", () => void midi.choosePort(port.value));

  const channel = ownText(el("select", { id: "m16-midi-channel" }), "channel", "title");
  // The values run from 0 to 15, as in the messages, and the labels from 1 to 16; -1 stands for
  // all channels.
  const single = Array.from({ length: 16 }, (_, index) => el("option", { value: index }, index + 1));
  channel.append(ownText(el("option", { value: -1 }), "allChannels"), ...single);
  channel.addEventListener("change", () => midi.setChannel(Number(channel.value)));

  const mode = ownText(el("select", { id: "m16-midi-mode" }), "modeHint", "title");
  mode.append(
    ownText(el("option", { value: "audition" }), "audition"),
    ownText(el("option", { value: "write" }), "write"),
  );
  mode.addEventListener("change", () => {
    midi.setMode(mode.value === "write" ? "write" : "audition");
    // Writing is refused while the transport is busy, so entering this mode stops playback.
    if (midi.state.mode === "write") services.transport.stopAudio();
  });

  const panic = el("button", { type: "button", id: "m16-midi-panic", "data-icon": "stop" });
  ownText(ownText(panic, "panic"), "panic", "title").addEventListener("click", () => {
    // The first call ends the notes of the keyboard, the second those that the tracker auditions
    // by itself.
    midi.panicMidi();
    stopTrackerAudition();
  });

  const status = el("span", { id: "m16-midi-status", role: "status", "aria-live": "polite" });
  controls.append(connect, port, channel, mode, panic, status);
  appQuery("#tracker-wrap .tk-toolbar")?.append(controls);
  updateMidiControls();
}

export function updateMidiControls(): void {
  const connect = appElement("m16-midi-connect", "button");
  const mode = appElement("m16-midi-mode", "select");
  if (!connect || !mode) return;
  const { enabled, connecting, status } = midi.state;
  // While permission is pending the button already offers to disconnect, because another click
  // then withdraws the request.
  efficiencyText(connect, `MIDI IN · ${text(enabled || connecting ? "disconnect" : "connect")}`);
  efficiencyAttribute(connect, "aria-pressed", String(enabled));
  connect.disabled = !hasMidi();
  efficiencyAttribute(connect, "title", text(connect.disabled ? "unsupported" : "midiHint"));
  listInputs();
  mode.value = midi.state.mode;
  efficiencyText(appElement("m16-midi-status"), text(status));
}

let listed = "";

/** An unchanged list stays as it is: the user may have it open. */
function listInputs(): void {
  const selector = appElement("m16-midi-port", "select");
  if (!selector) return;
  // A name may be null or empty; the manufacturer and then the id take its place.
  const inputs = midi.connectedInputs().map(({ id, name, manufacturer }) => [name || manufacturer || id, id]);
  const choices = [[text("selectInput"), ""], ...inputs];
  // The translated first entry is part of the signature, so a change of language refills the list
  // as well.
  const signature = JSON.stringify(choices);
  if (signature !== listed) {
    listed = signature;
    selector.replaceChildren(...choices.map(([name, id]) => new Option(name, id)));
  }
  // Set after the options, since replacing them loses the selection. Without an open port, ""
  // selects the first entry.
  selector.value = midi.state.port?.id ?? "";
  selector.toggleAttribute("disabled", !midi.state.enabled);
}
