/** MIDI instruments as a way to play and to answer. */
import { errorMessage } from "../../platform/errors";
import { auditionNote } from "./audition";
import { releaseAudition } from "./auditions";
import { input } from "./exercise";
import { part, status } from "./page";
import { player } from "./state";

const NOTE_OFF = 8;
const NOTE_ON = 9;

let access: MIDIAccess | undefined;
let bound: MIDIInput | undefined;

export const midiPorts = (): { id: string; name: string | null; state: string }[] =>
  [...(access?.inputs.values() ?? [])].map(({ id, name, state }) => ({ id, name, state }));

export async function connect(): Promise<void> {
  if (!navigator.requestMIDIAccess) return status("unavailable", "MIDI");
  try {
    access = await navigator.requestMIDIAccess({ sysex: false });
    access.addEventListener("statechange", ports);
    ports();
    // `ports` has already tried to bind an input by now, so `bound` tells whether there is one to
    // hear.
    status(bound ? "ready" : "unavailable", "MIDI");
  } catch (error) {
    status("unavailable", errorMessage(error));
  }
}

/** Offers the inputs that are there now. The one that was asked for by name comes first. */
function ports(): void {
  const choice = part("midi-input", "select");
  const inputs = [...(access?.inputs.values() ?? [])];
  const wanted = inputs.find(({ name }) => name !== null && name === player.options["midi-input"]);
  // Looked up before the choices are replaced, since that loses the selected value. With neither
  // found, the list falls back to its first input.
  const chosen = wanted ?? inputs.find(({ id }) => id === choice.value);
  choice.replaceChildren(...inputs.map(({ id, name }) => new Option(name || id, id)));
  if (chosen) choice.value = chosen.id;
  bindPort();
}

/** Nothing happens before the student has connected. */
export function bindPort(): void {
  if (!access) return;
  bound?.removeEventListener("midimessage", midiMessage);
  // Keys held on the old input send their release there, unheard. Left in the set, they would keep
  // the same notes from sounding on the new one.
  player.midiHeld.clear();
  player.accepted.clear();
  bound = access.inputs.get(part("midi-input", "select").value);
  bound?.addEventListener("midimessage", midiMessage);
  if (!bound) status("unavailable", "MIDI");
}

export function midiMessage({ data }: { readonly data: ArrayLike<number> | null }): void {
  if (player.consoleOpen || !data) return;
  const { 0: first = 0, 1: note = 0, 2: velocity = 0 } = Array.from(data);
  // For example, 147 is 0x93: 147 >> 4 gives 9, a note that starts, and 147 & 15 gives 3, which
  // counts as channel 4.
  const [type, channel] = [first >> 4, (first & 15) + 1];
  const { mode, "midi-channel": wanted } = player.options;
  if (wanted !== 0 && channel !== wanted) return;
  const key = `${channel}:${note}`;
  const id = `midi-${key}`;
  // By the MIDI standard a start with velocity 0 is a release.
  if (type === NOTE_OFF || (type === NOTE_ON && velocity === 0)) {
    player.midiHeld.delete(key);
    releaseAudition(id);
  } else if (type === NOTE_ON && !player.midiHeld.has(key)) {
    // A second start without a release in between doesn't get here, so one press sounds and
    // answers once.
    player.midiHeld.add(key);
    void auditionNote({ pitch: note, id, velocity });
    // Answers without waiting for the sound; in other modes the note is only heard.
    if (mode === "midi") input(note);
  }
}
