/** What interface styles, project commands and the MIDI keyboard say. */
import type { TextTable } from "../../platform";

/**
 * Keys are also looked up as plain strings, from `data-m16-text` and `data-m16-title` among
 * others, so the compiler does not find every use of a key that is renamed. Some keys, such as "No
 * input", are phrases themselves and need not equal the text shown. `as const` keeps the exact
 * keys for the type below, while `satisfies` still checks the shape of the table.
 */
export const PHRASES = {
  theme: "Interface style",
  connect: "Connect",
  disconnect: "Disconnect",
  selectInput: "Select MIDI input",
  allChannels: "All channels",
  channel: "Input channel",
  audition: "Audition",
  write: "Write notes",
  panic: "Stop all preview sounds",
  midiHint: "Play the selected tracker voice with a MIDI keyboard",
  modeHint: "Write one note per cell while playback is stopped",
  unsupported: "Web MIDI is unavailable or blocked in this browser",
  Disconnected: "Disconnected",
  Connected: "Connected",
  "No input": "No MIDI input",
  "Permission pending": "Permission pending",
  "Permission denied": "MIDI permission denied",
  "Connection failed": "Connection failed",
  "Stop before entry": "Stop playback before entry",
  "Audio unavailable": "Audio unavailable",
  "MIDI unavailable": "MIDI unavailable",
  openProject: "Open project",
  cleanup: "Remove verified empty voices",
  diagnostics: "Diagnostics",
  tune: "Active tune",
  unsaved: "Unsaved changes",
  unchanged: "Source unchanged",
  exportBackup: "Storage unavailable: export a project",
  pitchDown: "Lower selected note by one semitone. Alt+arrows or Alt+wheel; Shift: octave.",
  pitchUp: "Raise selected note by one semitone. Alt+arrows or Alt+wheel; Shift: octave.",
} as const satisfies TextTable;

/**
 * Lets `ownText` refuse a misspelt key at compile time; `text` takes any string.
 */
export type PhraseKey = keyof typeof PHRASES;
