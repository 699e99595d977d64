/** English, whose texts are the keys of the other languages. */
export const texts = {
  "Startup console": "Startup console",
  "Local file": "Local file",
  Cancel: "Cancel",
  Continue: "Continue",
  Close: "Close",
  Command: "Command",
  Run: "Run",
  Help: "Help",
  Themes: "Themes",
  Languages: "Languages",
  Status: "Status",
  "Cancel startup": "Cancel startup",
  "Startup options": "Startup options",
  "Choose file": "Choose file",
  Start: "Start",
  "Unknown option": "Unknown option",
  "Startup error": "Startup error",
  "Document loaded.": "Document loaded.",
  "Playback started.": "Playback started.",
  "Startup cancelled.": "Startup cancelled.",
  "Document changed; startup cancelled.": "Document changed; startup cancelled.",
  "Show startup arguments and examples": "Show startup arguments and examples",
  "Use the logo menu or #help=1 to list all startup arguments.":
    "Use the logo menu or #help=1 to list all startup arguments.",
  "This is an application console, not a Windows PowerShell process.":
    "This is an application console, not a Windows PowerShell process.",
  "Local paths are not read silently. Use the supplied launcher or choose the file explicitly.":
    "Local paths are not read silently. Use the supplied launcher or choose the file explicitly.",
  "Autoplay and full screen may require a click. Browser F11 full screen is not controlled by the page.":
    "Autoplay and full screen may require a click. Browser F11 full screen is not controlled by the page.",
  "Choose the requested local file, or use the supplied launcher.":
    "Choose the requested local file, or use the supplied launcher.",
  "The browser requires a click to enable audio or full screen.":
    "The browser requires a click to enable audio or full screen.",
  "Exit full screen before accessing a local file.": "Exit full screen before accessing a local file.",
  "Full screen closed. Continue to choose the local file.":
    "Full screen closed. Continue to choose the local file.",
  "Options apply to this session; they do not overwrite saved interface preferences.":
    "Options apply to this session; they do not overwrite saved interface preferences.",
  "Priority: URL fragment > URL query > launcher options > saved preferences.":
    "Priority: URL fragment > URL query > launcher options > saved preferences.",
  "Use url --options to display a reusable startup URL. No shell code is executed.":
    "Use url --options to display a reusable startup URL. No shell code is executed.",
  "Full screen was refused by the browser.": "Full screen was refused by the browser.",
  "MusicXML conversion has documented limitations.": "MusicXML conversion has documented limitations.",
};

/** What each startup option does. */
export const descriptions = {
  help: "Show this console and the complete option list; do not load or play a file.",
  console: "Show the startup console after applying the other options.",
  lang: "Interface language (regional codes such as fr-FR are accepted).",
  layout: "Classic two-panel or Studio four-panel workspace.",
  view: "Active musical view; in Studio, choose the focused musical view.",
  theme: "Interface palette identifier. Use themes to list all identifiers.",
  zoom: "Interface size in percent. Without a saved choice: 90; Reset remains 100.",
  file: "ABC, MIDI, MusicXML or project URL/path; local paths require explicit selection or the launcher.",
  type: "Preloaded document format; auto detects the extension or signature.",
  "abc-text": "Inline ABC text, URL-encoded. Mutually exclusive with file, abc, template and library.",
  abc: "Existing LZ-compressed ABC sharing parameter (not plain ABC text).",
  template: "Load an included template rather than restoring the last document.",
  library: "Open a saved library project by its numeric ID, on the same browser origin.",
  restore: "Restore the last session only when no explicit document is supplied (default: true).",
  source: "Playback data source, not sound bank; midi requires a working MIDI document.",
  autoplay: "Request playback after successful loading; ask for a click if the browser blocks sound.",
  start: "Initial cursor in source seconds; playback uses this position.",
  tempo: "Playback tempo override in BPM; does not rewrite Q: fields.",
  volume: "Master audio level in percent; applies to the common GM sound engine.",
  tune: "One-based tune number within an ABC tunebook.",
  follow: "Enable or disable locked follow in all musical views.",
  voice: "Exact ABC V: identifier for score/source following.",
  keyboard: "Tracker computer-keyboard input mode; does not request MIDI hardware access.",
  step: "Tracker row resolution: 4=quarter, 16=sixteenth, 12=triplet grid.",
  stepplay: "Tracker audition by row; not continuous playback.",
  metronome: "Enable or disable the playback metronome.",
  fullscreen: "Request app fullscreen after a user click if permission is needed.",
};
