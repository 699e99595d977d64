/** The dialog in which a MIDI file waits: its title, and which tracks are taken. */

import { musicalError, shownVoiceName } from "../../editing";
import { type FileChoice, takeFile } from "../../library";
import { LIMITS } from "../../model/limits";
import { playsDrums } from "../../model/midi-channels";
import { trackName } from "../../model/midi-model";
import { USUAL_TEMPO } from "../../model/tempo-map";
import { instrumentName } from "../../model/vocabulary";
import type { TrackConfig } from "../../model/writer/lanes";
import {
  appElement,
  type EnglishText,
  efficiencyText,
  el,
  errorMessage,
  openModal,
  Refusal,
  services,
  tr,
} from "../../platform";
import { imports } from "../../state/imports";
import type { MidiFile } from "./midi-file";
import { readMidi } from "./read";

/**
 * Reads a chosen MIDI file, refuses what is too large or has no notes or too many, and fills the
 * dialog with one row for each track that has notes. The file's name and bytes wait in the shared
 * import state while the dialog is open. Each row carries its track's place in the file, and
 * readTrackConfigFromUI uses that place to turn the rows back into settings. The rows must
 * therefore be built before the settings are read.
 */
export interface TrackSummary {
  /** Its place in the file. */
  index: number;
  name: string;
  /**
   * Counted from 0; the row shows one more.
   */
  channel: number;
  program: number;
  programName: string;
  noteCount: number;
  /**
   * Decided by the channel alone, not by the program.
   */
  isDrums: boolean;
}

export interface TrackImportConfig extends TrackConfig {
  /** All of them are kept. */
  voices: "auto";
}

/** The file chosen last: reading takes time. */
let newest: File | undefined;

/** Reads the chosen file and asks what to take of it. The open project stays as it is. */
export async function importMIDI(choice: FileChoice): Promise<void> {
  // Comes before the test for a file, so a running import ends even when the choice turns out to
  // be empty.
  services.imports.cancelMidiImport("replaced");
  const file = takeFile(choice);
  if (!file) return;
  newest = file;
  try {
    // Tested before the bytes are read, so that an oversized file never fills the memory.
    if (file.size > LIMITS.importLimit) throw new Refusal("MIDI file exceeds 32 MiB import limit");
    const bytes = new Uint8Array(await file.arrayBuffer());
    // Another file may have been chosen during the wait. The older call then gives up silently, or
    // a slow first file could replace the dialog of the second.
    if (newest !== file) return;
    const midi = readMidi(bytes);
    const notes = midi.tracks.reduce((count, track) => count + track.notes.length, 0);
    // Tracks without notes get no row, so such a file would open a dialog with nothing to choose.
    if (notes === 0) throw new Refusal("The MIDI file has no notes.");
    if (notes > LIMITS.maxNotes) throw new Refusal("Too many MIDI notes");
    // Must stand before fillDialog, which falls back on this name when the MIDI has none. A
    // refused file doesn't get this far and leaves the state as it was.
    imports.pendingMidi = { name: file.name, bytes };
    fillDialog(midi, notes);
    openModal("m-midi");
  } catch (error) {
    // Refusals and errors of the reader alike end here as a message; the caller sees no rejection
    // from them.
    musicalError(`MIDI import: ${errorMessage(error)}`);
  }
}

/** What stands in the log lies behind the dialog. */
export function showImportError(message: string): void {
  efficiencyText(appElement("midi-error"), message);
}

function fillDialog(midi: MidiFile, notes: number): void {
  // Clears what an earlier attempt left in the dialog.
  showImportError("");
  const title = appElement("midi-title", "input");
  // The name inside the file goes first. Otherwise the file name loses its ending, in upper or
  // lower case: "Song.MID" gives "Song".
  if (title) title.value = midi.name || (imports.pendingMidi?.name ?? "").replace(/\.midi?$/i, "");
  const tempo = appElement("midi-tempo", "input");
  if (tempo) {
    // Only the first tempo is shown, and the field is locked, since the tempos of the file are
    // kept.
    tempo.value = String(midi.header.tempos[0]?.bpm ?? USUAL_TEMPO);
    tempo.disabled = true;
  }
  const info = appElement("midi-info");
  if (info) {
    info.textContent = `${midi.tracks.length} tracks · ${notes} notes. Exact durations, pitches, voices and tempo preserved. Selection affects transcription and playback.`;
  }
  buildTrackListUI(analyzeMidiForImport(midi).tracks);
}

/** Tracks without notes are left out; the others keep their places. */
export function analyzeMidiForImport({ tracks }: MidiFile): { tracks: TrackSummary[] } {
  // With notes only in tracks 0 and 2, the entries carry the indexes 0 and 2, not 0 and 1.
  return {
    tracks: tracks.flatMap(({ name, channel, instrument, notes }, index) =>
      notes.length === 0
        ? []
        : {
            index,
            name: trackName(name, index),
            channel,
            program: instrument.number,
            programName: instrument.name,
            noteCount: notes.length,
            isDrums: playsDrums({ channel }),
          },
    ),
  };
}

type Options = readonly (readonly [value: string, text: EnglishText])[];

const POLYPHONY: Options = [["auto", "Preserve all voices"]];
/** By the lowest pitch of the right hand. */
const HAND_SPLITS: Options = [
  ["off", "No hand split"],
  ["60", "Split at C4"],
  ["48", "Split at C3"],
];

export function buildTrackListUI(tracks: readonly TrackSummary[]): void {
  // Replacing all children also removes the rows of the file before.
  appElement("midi-tracks-list")?.replaceChildren(...tracks.map(trackRow));
}

function trackRow(track: TrackSummary): HTMLElement {
  const { index, noteCount, channel, program, isDrums } = track;
  // Voices count from 1, so track 0 passes as voice "1".
  const name = shownVoiceName({ name: track.name, voiceId: String(index + 1) });
  const row = el("div", { class: "track-row", "data-index": index });
  const include = el("input", { type: "checkbox", "aria-label": tr("Include {0}", name), translate: "no" });
  include.checked = true;
  // The second argument sets the class outright, so it can't drift away from the box.
  include.addEventListener("change", () => row.classList.toggle("excluded", !include.checked));
  const instrument = isDrums ? "Drums" : instrumentName(program);
  const information = el("div");
  information.append(
    el("div", { class: "track-name", "data-user-text": "" }, name),
    el("div", { class: "track-meta" }, `${noteCount} notes · channel ${channel + 1} · ${instrument}`),
  );
  const polyphony = choice("Polyphony", POLYPHONY);
  // There is just one option, and the settings say "auto" without reading this list.
  polyphony.disabled = true;
  // The order of the two lists matters: readTrackConfigFromUI takes the second one as the hand
  // split.
  row.append(include, information, polyphony, choice("Hand split", HAND_SPLITS));
  return row;
}

function choice(label: EnglishText, options: Options): HTMLSelectElement {
  const select = el("select", { "aria-label": label });
  select.append(...options.map(([value, text]) => el("option", { value }, text)));
  return select;
}

/** What is chosen now, by the tracks' places in the file. */
export function readTrackConfigFromUI(): TrackImportConfig[] {
  const configs: TrackImportConfig[] = [];
  for (const row of appElement("midi-tracks-list")?.querySelectorAll<HTMLElement>(".track-row") ?? []) {
    // The first list is the polyphony and is skipped.
    const [, handsSplit] = row.querySelectorAll("select");
    // Stored by place in the file, so rows for tracks 0 and 2 give an array of length 3 with a
    // hole at 1. A row without a checkbox counts as included, and one without a second list as not
    // split.
    configs[Number(row.dataset.index)] = {
      include: row.querySelector("input")?.checked !== false,
      voices: "auto",
      handsSplit: handsSplit?.value ?? "off",
    };
  }
  return configs;
}
