/** What goes wrong with recordings, and whom the help thanks. Most of the dialog's words are those of the exports. */
import { defineMessages } from "../../platform";

defineMessages([
  "Audio: 32 MiB maximum",
  "Audio metadata timeout",
  "Unsupported or invalid audio encoding",
  "Worker failure",
  "Analysis deadline exceeded",
  "No notes in the draft",
  "Service response exceeds 8 MB",
  "Invalid service response",
  "Invalid service job identifier",
  "Service job identifier mismatch",
  "Service request timed out",
  "SheetSage2 did not produce ABC",
  "SheetSage2 deadline exceeded",
  "Audio import — M15",
  "Velmora hears single melodies with code of its own, after the YIN method of finding pitches.",
  "SheetSage2 is used through its official interface, in a separate local service. Its model is not included.",
]);
