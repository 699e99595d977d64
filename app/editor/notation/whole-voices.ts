/** The voices of a tune, each over all its lines, and where the parts begin in them. */
import { SAME_POSITION, timeElements } from "./element-times";
import { isMusicLine, isNote, isTabStaff, type Voice, type VoiceElement, withoutHint } from "./elements";
import type { ParsedTune } from "./tune-record";

/** Voices are matched over the lines by number, tablature not counted. */
export function wholeVoices({ lines }: Pick<ParsedTune, "lines">): Voice[] {
  const voices: Voice[] = [];
  for (const line of lines) {
    if (!isMusicLine(line)) continue;
    const music = line.staff.filter((staff) => !isTabStaff(staff)).flatMap((staff) => staff.voices);
    for (const [number, elements] of music.entries()) {
      const whole = voices[number] ?? [];
      for (const element of withoutHint(elements)) whole.push(element);
      voices[number] = whole;
    }
  }
  return voices;
}

/**
 * The first note or rest of each part in every voice, though only one of them bears the label. None without a part
 * order in the header: there the labels are only names.
 */
export function partStarts(tune: Pick<ParsedTune, "lines" | "metaText">): ReadonlySet<object> {
  const starts = new Set<object>();
  if (!tune.metaText.partOrder) return starts;
  const voices = wholeVoices(tune).map((voice) => timeElements(voice).timed);
  const labels = voices.flat().filter(({ element }) => element.el_type === "part");
  const times = labels.map(({ time }) => time).sort((one, other) => one - other);
  for (const voice of voices) {
    let next = 0;
    for (const { element, time } of voice) {
      if (!takesTime(element) || time < (times[next] ?? Number.POSITIVE_INFINITY) - SAME_POSITION) continue;
      starts.add(element);
      while (next < times.length && (times[next] ?? 0) <= time + SAME_POSITION) next++;
    }
  }
  return starts;
}

const takesTime = (element: VoiceElement) => isNote(element) && element.duration > 0;
