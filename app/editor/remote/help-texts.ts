/** What the page says about remote control and lessons. */
import { inAllLanguages } from "../languages/translate";

/**
 * The order of these twelve strings is their only key, so the translated tables keep the same one.
 * The help section's render() takes 0 as the title, 3 to 7 as the paragraphs on remote control, 8
 * as the lesson's heading, and 9 and 10 as its paragraphs. Slots 1 and 2 hold the words for
 * connecting and disconnecting, and 11 the notice that a launcher is needed. A string inserted at
 * 5 would push the lesson's heading to 9, where it would be shown as a paragraph. Append, or
 * change render() and every table together.
 */
export const rows = inAllLanguages([
  "MCP — remote control",
  "Connect",
  "Disconnect",
  "Start the supplied local launcher, or configure companion.mjs as a stdio MCP server in your client and call abc_launch. The companion needs Node.js 22 or later. Keep the browser page open. The connection button shows whether control is active.",
  "The client first reads instances, capabilities and the current document revision. It can inspect notation, notes, voices, annotations, sound, views and settings. Edits require the current revision and a unique request identifier. Preview supported edits before committing; undo restores the previous musical state.",
  "Use the control catalogue for fine settings and conversion dialogs. A dispatched control is not proof of success: read the resulting state and diagnostics. If a confirmation or text answer is required, the client receives the exact question. Browser permissions still require your interaction.",
  "Exports use the existing progress window and advertising banner. Start an export, inspect its job, read the conversion report, then collect the file after the countdown. Explicitly approve lossy XM/MOD conversion when requested. Cancellation prevents late delivery.",
  "The companion listens only on this computer and uses a temporary access token. It does not grant unrestricted disk or system access. Sound, MIDI, microphone, new windows and full screen remain subject to browser rules. Disconnect stops new remote commands; an export already running can be cancelled in its window.",
  "HTML Lesson — independent practice player",
  "Export one HTML file containing the score, sounds, credits and teacher annotations. Modes: playback, Space-driven steps, computer-keyboard practice, or Web MIDI practice. Choose the exact voice to follow. Chords require every pitch at the correct octave; wrong notes keep the position and add a red error mark. Use −/+ to choose the computer-keyboard octave.",
  "The lesson supports all 20 languages, 17 themes, graphic effects, zoom, A/B loops and startup options. Add ?help=1 for the complete console help. For MCP control, launch the exported lesson through abc_launch with its artifactId. Synthetic MCP answers are recorded separately and never count as the student’s playing.",
  "Local launcher required. Open this page through the supplied launcher or abc_launch.",
]);
