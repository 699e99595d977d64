/** What the help says about the desktop edition. */
import { inAllLanguages } from "../languages/translate";

/**
 * English is the standard against which the translations are tested, so a change of meaning here
 * has to be carried into each of them. The keys matter too: renderDesktopHelp picks them by name,
 * makes the title a heading and gives each other text one paragraph, so a new key stays unseen
 * until it is added there. Menu paths are quoted as the application shows them, in English, as the
 * last text explains. The number of languages is written out as a word, here and in the
 * translations, and doesn't follow the list of languages by itself.
 */
export const desktopTexts = inAllLanguages({
  title: "Windows desktop edition",
  install:
    "This edition is for 64-bit Windows. Setup installs it for the current user; Portable runs without installation. Keep the portable executable in a writable folder: its Velmora-Data folder, beside the executable, holds preferences, exports and MCP settings, so move the two together. The installed edition keeps its data in your Windows user profile; uninstalling does not delete that data.",
  files:
    "File → Open imports supported music, audio and sound-bank files with the editor’s usual checks. Exports run as usual; the Windows save dialog chooses the destination. Help → Application data opens the settings folder. Save a project backup before you close. An exported HTML lesson remains a browser file of its own.",
  mcp: "MCP starts and stops with the application and needs no separate installation; keep the desktop editor open. Help → Create MCP client configuration writes an entry in mcp-config.json: import it into your MCP client. The stdio proxy named in that entry connects the client to this running editor and never starts a second one. The browser companion and the desktop companion stay separate.",
  permissions:
    "Allow MIDI or microphone access only when you need it. Editing and playback work locally with the built-in resources; outside links and optional transcription services need a connection. Detached windows share the state of the main window. The application remembers its window size. F11 switches full screen; the export window leaves full screen by itself.",
  limits:
    "The desktop menus are in English only; the editor and this section offer all twenty languages. There is no automatic updater, and the executables carry no digital signature. Hardware MIDI, microphone input and audio latency depend on your devices: try them on the target computer.",
});
