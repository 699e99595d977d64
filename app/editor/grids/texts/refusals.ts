/** Why an edit in the tracker is refused. */
import { defineMessages } from "../../platform/localization/messages";

// Registers the refusals by their English wording, which is also what identifies them: the edit
// tests compare several of these sentences letter by letter with `Velmora.lastError`. A reworded
// sentence has to change wherever it is raised or expected.
defineMessages([
  "No notes selected and the current cell is empty.",
  "Clipboard limit: 20,000 notes.",
  "The internal note clipboard is empty.",
  "Not enough destination voices. Add voices before pasting.",
  "The transposed notes would exceed MIDI pitches 0–127. Nothing changed.",
  "Drums can't be transposed.",
  "Invalid note duration. Nothing pasted.",
  "A note of the same pitch already overlaps this destination. Nothing pasted.",
  "Keyboard note is outside the MIDI range",
  "Stop playback before keyboard entry",
  "Add a voice before entering notes",
  "This cell contains a chord; edit it in ABC or select notes explicitly",
  "ℹ A note already exists in this cell",
]);
