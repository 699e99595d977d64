/** What must be settled in the source before it can be converted, and what of it is left out. */
import type { MusicModel } from "../../model/model-types";
import { isMusicLine, type VoiceElement, withoutHint } from "../../notation/elements";
import type { ParsedTune } from "../../notation/tune-record";
import { fail } from "./dialect";

/** The playing order of these marks isn't expanded. */
const NAVIGATION = /dacapo|dalsegno|D\.C|D\.S|coda|segno|fine/i;
/**
 * The optional prefix lets both "Duration not representable: x" and "Music Line: 3: 12: Duration
 * not representable: x" pass. The anchor keeps a warning that only mentions these words further on
 * from being passed over.
 */
const HARMLESS = /^(?:Music Line:\s*\d+:\s*\d+:\s*)?Duration not representable:/;

export function checkNavigation({ ast, diagnostics }: MusicModel): void {
  // Without a parsed tune nothing is checked, not even the diagnostics.
  if (!ast) return;
  for (const stream of voiceStreams(ast)) checkRepeats(stream);
  const isUnclear =
    ast.warnings?.some((warning) => !HARMLESS.test(warning)) ||
    diagnostics.some(({ message }) => /Unmatched tie|Conflicting tempos/i.test(message));
  if (isUnclear) fail("sourceWarnings");
}

/** Each voice from the first line to the last. */
function voiceStreams({ lines }: ParsedTune): Iterable<VoiceElement[]> {
  const streams = new Map<string, VoiceElement[]>();
  for (const line of lines.filter(isMusicLine)) {
    for (const [staff, { voices }] of line.staff.entries()) {
      for (const [voice, music] of voices.entries()) {
        // Staff and voice are counted anew in each line, so equal places are joined across lines:
        // "0:1" is the second voice of the first staff throughout.
        const key = `${staff}:${voice}`;
        const stream = streams.get(key) ?? [];
        for (const element of withoutHint(music)) stream.push(element);
        streams.set(key, stream);
      }
    }
  }
  return streams.values();
}

function checkRepeats(stream: readonly VoiceElement[]): void {
  let isOpen = false;
  for (const element of stream) {
    const position = "startChar" in element ? element.startChar : undefined;
    // A decoration may be absent, a single one or a list; flattening makes a list of each.
    const decorations = "decoration" in element ? [element.decoration ?? []].flat() : [];
    if (decorations.some((name) => NAVIGATION.test(name))) fail("navigation", { position });
    if (element.el_type !== "bar") continue;
    const { type, startEnding } = element;
    if (startEnding && !["1", "2"].includes(startEnding)) fail("navigation", { position });
    // Without a beginning it goes back to that of the tune.
    if (type === "bar_right_repeat" || type === "bar_dbl_repeat") isOpen = false;
    // A double repeat has just closed the open one above, so it passes this check and opens the
    // next. Two left repeats without an end between them fail.
    if (type === "bar_left_repeat" || type === "bar_dbl_repeat") {
      if (isOpen) fail("navigation", { position });
      isOpen = true;
    }
  }
  if (isOpen) fail("navigation");
}

/** How many MIDI instructions hold for the tune. */
export function midiInstructions({ abc = "", index = 0 }: MusicModel): number {
  // The split keeps "X:" at the head of its piece. The first piece is therefore either what stands
  // before the first tune or, when the text begins with "X:", that tune itself.
  const [header = "", ...tunes] = abc.split(/^(?=X:)/m);
  const hasHeader = !header.startsWith("X:");
  const all = hasHeader ? tunes : [header, ...tunes];
  const text = all.length > 1 ? (hasHeader ? header : "") + (all[index] ?? "") : abc;
  return text.split(/\r?\n/).reduce((count, line) => count + instructionsIn(line), 0);
}

function instructionsIn(line: string): number {
  // This test must come before the next one, which would take "I:MIDI" for an ordinary field and
  // count nothing.
  if (/^\s*(?:%%|I:)\s*MIDI\b/i.test(line)) return 1;
  if (/^[A-Za-z]:/.test(line)) return 0;
  // Quoted text goes first, so that a percent sign within quotes doesn't cut off the music behind
  // it.
  const [music = ""] = line.replace(/"[^"]*"/g, "").split("%", 1);
  return music.match(/\[I:\s*MIDI\b/gi)?.length ?? 0;
}
