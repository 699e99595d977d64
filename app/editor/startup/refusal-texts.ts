/** Why a start failed, for the activity log in all languages. Some are followed by what was asked for. */
import { defineMessages } from "../platform";

defineMessages([
  "Only HTTP(S) file URLs are supported. Use a local picker for local files.",
  "Credentials are not accepted in startup URLs.",
  "Startup file exceeds 32 MiB.",
  "Startup file must contain 1 byte to 32 MiB.",
  "Invalid compressed ABC.",
  "Local library unavailable.",
  "Unknown library project",
  "Invalid tab-tuning",
  "Requested tune does not exist",
  "MIDI source requested, but this document has no working MIDI.",
  "Unknown follow voice",
  "Start position is beyond the document duration.",
  "Another MIDI import is running.",
]);
