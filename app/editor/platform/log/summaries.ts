/** Short translated summaries of the log's English messages, for readers of other languages. */
import { isEnglishText, tr } from "../../languages/translate";
import type { EnglishText } from "../../languages/translations";

/**
 * Gets the groups of the pattern it stands beside, as strings. Numbers have to be converted before
 * counting: "15" + 1 would give "151", while Number("15") + 1 gives 16.
 */
type Summary = (captures: readonly string[]) => string;

/** The first that fits wins. Captures count from 0. */
const summaries: readonly (readonly [text: RegExp, summary: Summary])[] = [
  // An unknown cause comes from the browser and stays as it is.
  [/^Startup error: (.+)/s, ([cause = ""]) => `${tr("Startup error")}: ${knownCause(cause) ?? cause}`],
  [/^Ready —/, () => tr("Ready — offline audio.")],
  [
    /^Playback: (ABC|MIDI), ([\d.]+) s/,
    ([source, length]) => tr("Playback started: {0}", `${source} · ${length} s`),
  ],
  [/^MIDI imported/, () => tr("Imported: {0}. Original retained.", "MIDI")],
  [/^ABC imported/, () => tr("Imported: {0}. Original retained.", "ABC")],
  [/^MusicXML converted/, () => tr("Imported: {0}. Original retained.", "MusicXML")],
  [/^Saved and committed: (.*)/s, ([title]) => tr("Saved: {0}", title)],
  [/^Empty voices removed: (\d+)/, ([count]) => tr("Empty voices removed: {0}", count)],
  [
    /^Validation only:.* (\d+) diagnostic/s,
    ([count]) => tr("Validated: {0} diagnostics. Source unchanged.", count),
  ],
  [
    /^(\d+) diagnostic\(s\) for the selected (ABC|MIDI)/,
    ([count, source]) => tr("{0} diagnostics for {1}. Open Diagnostics for details.", count, source),
  ],
  [
    /(?:^|: )([^:]+): expected ([^\s–]+)–(\S+)$/,
    ([about = "", least, most]) =>
      tr("{0}: expected {1}–{2}", isEnglishText(about) ? tr(about) : about, least, most),
  ],
  [/^Draft result · (\d+)/, ([count]) => `${tr("Draft result")} · ${tr("{0} notes", count)}`],
  [/^PDF exported: (\d+)/, ([pages]) => tr("Exported: {0}", `PDF · ${tr("Page {0}/{1}", pages, pages)}`)],
  [/^WAV exported: ([\d.]+) s/, ([length]) => tr("Exported: {0}", `WAV · ${length} s`)],
  [/^Working MIDI exported/, () => tr("Exported: {0}", "MIDI")],
  [/^Project exported/, () => tr("Exported: {0}", tr("Project"))],
  [/^Library imported/, () => tr("Imported: {0}. Original retained.", tr("Library"))],
  [/^Last project not restored/, () => tr("The last project could not be restored.")],
  [/^Clipboard: /, () => tr("The browser did not allow copying.")],
  [/^Link copied|copied to clipboard|URL copied/, () => tr("Copied to clipboard.")],
  [
    /library unavailable|recovery unavailable|quota|connection closed/i,
    () => tr("Storage unavailable. Export your project before closing."),
  ],
  [
    /^Tracker follow: (ON|OFF)/,
    ([state]) => `${tr("Follow lock")}: ${state === "ON" ? tr("On") : tr("Off")}`,
  ],
  [/^Auto-scroll: (ON|OFF)/, ([state]) => `${tr("Auto-scroll")}: ${state === "ON" ? tr("On") : tr("Off")}`],
  [/^Voice selected: (.*)/s, ([name]) => `${tr("Voice")}: ${name}`],
  [/^Zoom reset/, () => `${tr("Reset zoom")} ✓`],
  [/^Rendering the selected (ABC|MIDI) source to WAV/, ([source]) => `${tr("Export WAV")} · ${source}…`],
  [/^Transposition validated: (-?\d+)/, ([steps]) => `${tr("Transpose")}: ${steps}`],
  [/No notes selected/, () => `${tr("Selection")}: ${tr("None")}`],
  [/Selected notes deleted/, () => `${tr("Delete selection (Del)")} ✓`],
  [/^Duplicated (\d+) note/, ([count]) => `${tr("Duplicate")}: ${tr("{0} notes", count)}`],
  [
    /^Note (\S+) added — row (\d+), track (\d+)/,
    ([name, row, track]) =>
      `${tr("Insert")} ${name} · ${tr("Row {0} · Voice {1}", Number(row) + 1, Number(track) + 1)}`,
  ],
  [
    /^No note in row (\d+), track (\d+)/,
    ([row, track]) =>
      `${tr("Row {0} · Voice {1}", Number(row) + 1, Number(track) + 1)}: ${tr("{0} notes", 0)}`,
  ],
  [
    /^Vel = (\d+) \(!(\w+)!\) · row (\d+) · track (\d+)/,
    ([loudness, dynamic, row, track]) =>
      `${tr("Velocity")}: ${loudness} (${dynamic}) · ${tr("Row {0} · Voice {1}", Number(row) + 1, Number(track) + 1)}`,
  ],
  [/^Selected (\d+) notes/, ([count]) => `${tr("Selection")}: ${tr("{0} notes", count)}`],
  // What was heard or guessed is the whole point of these messages.
  [/^([A-G]#?-?\d)$/, ([note = ""]) => note],
  [/^Chords: (.*)/s, ([chords = ""]) => tr("Chords: {0}", chords === "none" ? tr(chords) : chords)],
  [/^Tracker step: (\S+)/, ([step]) => `${tr("Grid step")}: ${step}`],
  [/^(\d+) auto annotation/, ([count]) => `${tr("Automatic annotation")}: ${count}`],
  [/^Added (\d+) chord suggestions/, ([count]) => `${tr("Add chords")}: ${count}`],
  [
    /Cannot render|drawing|engraver|pitch is undefined|reading 'parent'/,
    () => tr("The score could not be drawn. See technical details."),
  ],
];

/** What a log message says, in the interface language. */
export function resolveStatusMessage(raw: string, kind: string): string {
  // Drops signs, emoji and spaces before the first letter or digit, so that the patterns can be
  // anchored at the start: "✓ Project exported" is matched as "Project exported". A leading minus
  // would go as well, so a message shouldn't begin with a negative number.
  const text = raw.replace(/^[^\p{L}\p{N}]+/u, "").trim();
  // Exact sentences go before the patterns. Otherwise a broad one, such as the word "quota"
  // anywhere in the text, could replace a sentence that has its own translation.
  if (isEnglishText(text)) return tr(text);
  // The order of the table decides. "Startup error: …" stands before the storage pattern, so a
  // start that failed over a quota still names its cause.
  for (const [pattern, summary] of summaries) {
    // The patterns are shared by all calls, which works because they have no g or y flag; with
    // one, exec would start where the last match ended.
    const match = pattern.exec(text);
    // "Playback: ABC, 12.5 s (32 notes)" hands over "ABC" and "12.5", which become "Playback
    // started: ABC · 12.5 s".
    if (match) return summary(match.slice(1));
  }
  // Tried before knownCause: here the text around the known sentence is left out, there the value
  // behind it is kept.
  const sentence = knownSentence(text);
  if (sentence !== undefined) return tr(sentence);
  // "Unknown follow voice: Alto" keeps its value here. What isn't known at all ends with the
  // general answer for its kind, so a caller always gets a text.
  return knownCause(text) ?? summaryOfKind(kind);
}

/** Many messages name a place before a known sentence, or the cause behind it. */
function knownSentence(text: string): EnglishText | undefined {
  // Three candidates: what follows the first colon, everything up to the last full stop before a
  // space, and everything up to the first such stop. For "A. B. C" the last two give "A. B." and
  // "A.". The s flag lets them run over line breaks, and a pattern that doesn't fit gives
  // undefined.
  const sentences = [/^[^:]+: (.+)$/s, /^(.+\.) /s, /^(.+?\.) /s].map((pattern) => pattern.exec(text)?.[1]);
  // The first known candidate wins, so of two sentences that start the text the longer is
  // preferred.
  return sentences.find((sentence) => sentence !== undefined && isEnglishText(sentence));
}

/** A known sentence, maybe with what it speaks of behind it. */
function knownCause(text: string): string | undefined {
  // The first item is skipped because exec puts the whole match there. A text known as a whole
  // therefore has no value behind it. Otherwise the split is at the first colon with a space:
  // "Unknown follow voice: 7" gives "Unknown follow voice" and ": 7".
  const [, sentence = "", value = ""] = isEnglishText(text)
    ? [text, text]
    : (/^(.+?)(: .+)$/s.exec(text) ?? []);
  // The value brings its own colon. Undefined leaves the choice to the caller: a startup error
  // then shows the raw cause, other messages the answer for their kind.
  return isEnglishText(sentence) ? tr(sentence) + value : undefined;
}

function summaryOfKind(kind: string): string {
  switch (kind) {
    case "err":
      return tr("Operation failed; see technical details.");
    case "warn":
      return tr("Notice; see technical details.");
    case "ok":
      return tr("Operation completed.");
    // "info" comes here, as does a kind that has no case above.
    default:
      return tr("Activity update; see technical details.");
  }
}
