/** What editor and lessons say about instruments and lessons. */
import { inEveryLanguage } from "../../languages/languages";
import { inAllLanguages, translated } from "../../languages/translate";

/** Instrument panel and diagrams of a lesson, and the controls of the tablature. */
export const InstrumentI18n = inAllLanguages({
  piano: "Piano",
  instrument: "Instrument",
  voices: "Voices to follow",
  off: "Hidden",
  guitar: "Guitar",
  bass: "Bass",
  recorder: "Recorder · Baroque C",
  whistle: "Irish whistle · D",
  tabor: "Tabor pipe · C",
  galoubet: "Galoubet · C",
  txistu: "Txistu · C profile",
  transpose: "Display transposition (semitones)",
  tuning: "Open strings (MIDI, low → high)",
  unplayable: "No playable position / out of range",
  closed: "Closed",
  half: "Half covered",
  open: "Open|hole",
  register: "Register",
  bell: "Bell partially covered",
  positions: "Suggested positions",
  help: "Instrument guide",
});

/**
 * The tuner's labels, its messages and one longer piece of advice. `up` and `down` tell the player
 * what to do, not what was measured: a string that sounds too low needs `up`. The advice describes
 * behaviour, namely that playback pauses, that the reference sound suspends measurement and that
 * audio stays on the device, so a change to any of these in the tuner calls for a change of this
 * text too.
 */
export const TunerI18n = inAllLanguages({
  tuner: "Microphone tuner",
  reference: "Play reference",
  listen: "Start microphone",
  stop: "Stop microphone",
  target: "String to tune",
  up: "Raise the pitch",
  down: "Lower the pitch",
  ok: "In tune",
  quiet: "Play one sustained string",
  permission: "Microphone unavailable or permission denied",
  advice:
    "One string at a time. Playback pauses during tuning. Reference sound suspends measurement; use headphones. Audio stays on this device.",
});

/** How a lesson shows instruments, one paragraph in pieces. */
export const instrumentParagraphs = inAllLanguages([
  "The 88-key piano shows the selected voices: keys that sound during playback are red, the next exercise target is amber. Select several voices in the right panel; the primary voice anchors the scrolling.",
  "Guitar and bass show suggested string and fret positions, not finger numbers. Frets rise toward the body at the bottom; markers stand at frets 3, 5, 7, 9, 12 (double), 15, 17, 19, 21 and 24 (double). The twelve-string guitar has six paired courses; the lower four sound in octaves. A custom tuning lists MIDI pitches from low to high; an empty field restores the model’s tuning.",
  "Wind diagrams have the mouthpiece at the bottom and draw thumb holes separately. Winds show one note at a time; a missing fingering is reported, never guessed. Ranges: Baroque soprano recorder C5–D6, whistle D5–C♯7; three-hole profiles also show the register and a partly covered bell. Profiles vary: check with your teacher.",
  "Display transposition changes the diagrams only, not the sound or the exercise answers. MIDI guitars and winds play with note-on and note-off on the chosen port and channels; All accepts one channel per string. Grading from audio, breath controllers or pitch bends is not available.",
  "The microphone tuner measures one string and shows cents and whether to raise or lower it; within ±5 cents is in tune; A4 is adjustable from 430 to 450 Hz. It needs microphone permission, headphones and a clear sustained tone; closing it stops the capture.",
  "Startup: voices=1,2; piano=true; instrument=guitar6/guitar12/guitar7/guitar8/guitar9/bass4/bass5/bass6/bass7/recorder/whistle/tabor/galoubet/txistu/off; instrument-transpose=0; instrument-tuning=40,45,50,55,59,64; reference-a=440. No microphone is ever started automatically.",
]);

/** The button that resets the workspace, what four startup options do, and a paragraph about the notation. */
export const InstrumentLaunchHelp = inAllLanguages([
  "Reset default layout",
  "Score notation: automatic, score or tablature.",
  "Guitar or bass model used for tablature.",
  "Open-string MIDI pitches, low to high, separated by commas.",
  "Restore Classic layout, dock windows, reset panels and set interface size to 90%.",
  "Automatic notation shows a followed drum voice as a percussion grid. Guitar tablature suggests string and fret positions; its times are in seconds. Annotations stay on the standard score.",
]);

/** How a lesson's page is arranged. */
export const LessonErgonomicsHelp = inEveryLanguage((code) =>
  translated(
    "The lesson header holds the error count, its reset and the interface size. Transport times stand beside Stop and Set B; other settings take the second row. Instructions, MIDI, keyboard map and credits are in the right panel, opened with ☰. Click a piano key, score note or tablature note to hear it. QWERTY/AZERTY keys and MIDI also sound outside exercises; a note stops when its key is released. A click never answers an exercise; keyboard and MIDI answers are still graded.",
    code,
  ),
);

/** How a lesson sounds. */
export const LessonAudioHelp = inEveryLanguage((code) =>
  translated(
    "The lesson carries the SF2 playback engine and the shared samples of the instruments it uses, with key and velocity zones, loops and envelopes. Notes are synthesized during playback, not exported as separate WAV files; no sound bank has to be downloaded. The 128 MiB limit applies to the shared sample data, not to the length of the piece. Audition uses the selected instrument and lasts at most 2.5 seconds.",
    code,
  ),
);

/** Reading the score of a lesson. */
export const LessonReadingI18n = inAllLanguages({
  zoom: "Score zoom",
  view: "Score view",
  focus: "Followed voices",
  full: "All voices",
  fit: "Fit width",
  previous: "Previous line",
  next: "Next line",
  in: "Zoom in",
  out: "Zoom out",
  help: "The lesson carries the editor’s ABC score renderer and SF2 player, not a pre-rendered score; notation and shared instrument samples are compressed inside the single HTML file. Two musical lines are shown: the current one and the next. Score zoom (50–300%) is independent of the interface size. Follow keeps the playhead visible; the arrows browse the lines and switch Follow off. The audio scheduler runs apart from the display, and only a few lines stay in memory. The playback status is shown once: in the editor’s display, and in the lesson beside the ? Help button. Startup and MCP: score-zoom=150; score-view=focus or full. Score zoom and voice selection are in the right sidebar, which ☰ opens on narrow screens.",
});
