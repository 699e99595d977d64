/** What the transport, the mixer and the credits of the sound bank write in English: keys of the dictionaries. */
import { defineMessages } from "../../platform/localization/messages";

defineMessages([
  "Pause",
  "Cancel playback preparation",
  "Nothing to play",
  "Audio reset",
  "Voice control",
  "Volume {0}",
  "Mute {0}",
  "Solo",
  "Click: end; double-click: start",
  "Rights and licence",
  "Velmora plays this bank with a sound engine of its own. Bank and notice are part of this page.",
]);
