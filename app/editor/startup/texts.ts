/** The texts of start-up, of its console and of the gate for file dialogs. */

import { inEveryLanguage } from "../languages/languages";
import { inAllLanguages, translated } from "../languages/translate";
import { InstrumentLaunchHelp } from "../platform/localization/instrument-texts";
import { pageLanguage } from "../platform/localization/page-language";

/**
 * The English wording is also the key of the translations. Changing a text here means changing it
 * in every language table and at each call of ABCStartupText that passes it; otherwise the lookup
 * finds nothing and the English comes back.
 */
const texts = [
  "Startup console",
  "Local file",
  "Cancel",
  "Continue",
  "Close",
  "Command",
  "Run",
  "Help",
  "Themes",
  "Languages",
  "Status",
  "Cancel startup",
  "Startup options",
  "Choose file",
  "Start",
  "Unknown option",
  "Startup error",
  "Document loaded.",
  "Playback started.",
  "Startup cancelled.",
  "Document changed; startup cancelled.",
  "Show startup arguments and examples",
  "Use the logo menu or #help=1 to list all startup arguments.",
  "This is an application console, not a Windows PowerShell process.",
  "Local paths are not read silently. Use the supplied launcher or choose the file explicitly.",
  "Autoplay and full screen may require a click. Browser F11 full screen is not controlled by the page.",
  "Choose the requested local file, or use the supplied launcher.",
  "The browser requires a click to enable audio or full screen.",
  "Exit full screen before accessing a local file.",
  "Full screen closed. Continue to choose the local file.",
  "Options apply to this session; they do not overwrite saved interface preferences.",
  "Priority: URL fragment > URL query > launcher options > saved preferences.",
  "Use url --options to display a reusable startup URL. No shell code is executed.",
  "Full screen was refused by the browser.",
  "MusicXML conversion has documented limitations.",
] as const;

/**
 * The union of the exact strings above. It depends on `as const`; without that it would widen to
 * plain `string`, and a misspelt key would pass the type check.
 */
export type StartupText = (typeof texts)[number];

/** Language → English text → text. */
export const ABCStartupMessages = inEveryLanguage(
  (code): Readonly<Record<string, string>> =>
    Object.fromEntries(texts.map((text) => [text, translated(text, code)])),
);

/**
 * The keys are option names as a user writes them, hence the quotes around "abc-text". The texts
 * for `notation`, `tab-instrument`, `tab-tuning` and `reset-layout` aren't here, but are joined to
 * these in ABCStartupDescriptions.
 */
const descriptions = inAllLanguages({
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
});

/**
 * Covers only the options described in this table; the four that come from InstrumentLaunchHelp
 * are not part of the type.
 */
export type DescribedOption = keyof typeof descriptions.en;

/** Language → option → what it does. */
export const ABCStartupDescriptions = inEveryLanguage((code): Readonly<Record<string, string>> => {
  // Taken by position, with the first entry skipped. All entries are used as plain texts, so a
  // changed order in InstrumentLaunchHelp would put a description beside the wrong option without
  // any type error.
  const [, notation, instrument, tuning, reset] = InstrumentLaunchHelp[code];
  // The four named entries follow the spread, so they would win over a description of the same
  // name.
  return {
    ...descriptions[code],
    notation,
    "tab-instrument": instrument,
    "tab-tuning": tuning,
    "reset-layout": reset,
  };
});

/** The text in the page's language; a text that isn't in the table comes back unchanged. */
export function ABCStartupText(key: string): string {
  // The language is read at each call, so a text fetched after a change of language is in the new
  // one. Callers may pass any string: on a German page "Close" becomes "Schließen", while an error
  // message outside the table is returned as it came.
  return ownValue(ABCStartupMessages[pageLanguage().code], key) ?? key;
}

/** What an option does, in the page's language as far as anybody has said it there. */
export function describeOption({ name, en, fr }: { name: string; en: string; fr: string }): string {
  const { code } = pageLanguage();
  // Unlike the `??` in ABCStartupText, `||` also passes over an empty description. An option
  // without one shows its own `fr` text on a French page and its `en` text in every other
  // language, German included.
  return ownValue(ABCStartupDescriptions[code], name) || (code === "fr" ? fr : en);
}

/**
 * The key can be anything a user typed. A plain lookup of "constructor" would find the function
 * that every object inherits, and that would then be shown as a text.
 */
function ownValue<Value>(table: Readonly<Record<string, Value>>, key: string): Value | undefined {
  return Object.hasOwn(table, key) ? table[key] : undefined;
}
