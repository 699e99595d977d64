/** Overlays ("&") become voices of their own, which are silent wherever nothing is written for them. */
import { type TimedElement, timeElements } from "../element-times";
import type { BarElement, NoteElement, Voice, VoiceElement } from "../elements";
import { markedVolumes } from "../volumes";
import type { VoiceLine } from "./voice-lines";

/** Rounding noise of summed note lengths. */
const epsilon = 1e-8;

function silence(length: number): NoteElement[] {
  return length > epsilon ? [{ el_type: "note", duration: length, rest: { type: "invisible" } }] : [];
}

/** Overlays sound and look like their voice, so they follow what changes it. Drums belong to the tune. */
function isFollowed(element: VoiceElement): boolean {
  if (element.el_type === "midi") return !element.cmd.startsWith("drum");
  return ["key", "meter", "clef", "style", "scale", "color"].includes(element.el_type);
}

/** The voice's dynamics hold for the overlay as well, but are shown once. */
function loudnessOf({ element, time }: TimedElement): TimedElement[] {
  const volumes = markedVolumes(element);
  return volumes ? [{ element: { el_type: "midi", cmd: "beat", params: [...volumes] }, time }] : [];
}

function withoutRange(element: VoiceElement): VoiceElement {
  const copy = { ...element };
  delete copy.startChar;
  delete copy.endChar;
  return copy;
}

/** The same line for the eye and the player; only the voice's own bar keeps texts and range. */
function copyBar({ type, startEnding, endEnding }: BarElement): BarElement {
  return {
    el_type: "bar",
    type,
    ...(startEnding !== undefined && { startEnding }),
    ...(endEnding && { endEnding }),
  };
}

/** An overlay's measure: what is written, with the voice's changes at their times, and silence up to `end`. */
function fillMeasure(written: readonly VoiceElement[], changes: readonly TimedElement[], end: number): Voice {
  const { timed, length } = timeElements(written);
  const filled: Voice = [];
  let next = 0;
  for (const { element, time } of timed) {
    for (let change = changes[next]; change && change.time <= time + epsilon; change = changes[next]) {
      filled.push(withoutRange(change.element));
      next += 1;
    }
    filled.push(element);
  }
  let reached = length;
  for (const { element, time } of changes.slice(next)) {
    filled.push(...silence(time - reached), withoutRange(element));
    reached = Math.max(reached, time);
  }
  return [...filled, ...silence(end - reached)];
}

/** The voice of a line and its overlays, all with the same measures. Each measure is as long as its longest voice. */
export function layOverlays(line: VoiceLine, parts: number): Voice[] {
  const written = new Map(line.overlays.map((overlay) => [`${overlay.part} ${overlay.measure}`, overlay]));
  const voice: Voice[] = [];
  const overlays = Array.from({ length: parts }, (): Voice[] => []);
  let start = 0;
  for (let measure = 0; measure <= line.bars; measure += 1) {
    let end = start;
    while (end < line.elements.length && line.elements[end]?.el_type !== "bar") end += 1;
    const own = line.elements.slice(start, end);
    const bar = line.elements[end];
    const { timed, length } = timeElements(own);
    const changes = timed.flatMap((change) => [
      ...(isFollowed(change.element) ? [change] : []),
      ...loudnessOf(change),
    ]);
    const parallel = overlays.map((_, index) => written.get(`${index + 1} ${measure}`));
    const longest = parallel.reduce(
      (most, overlay) => Math.max(most, timeElements(overlay?.elements ?? []).length),
      length,
    );
    voice.push([...own, ...silence(longest - length), ...(bar ? [bar] : [])]);
    for (const [index, overlay] of parallel.entries()) {
      const filled = fillMeasure(overlay?.elements ?? [], changes, longest);
      if (bar?.el_type === "bar") filled.push(overlay?.bar ?? copyBar(bar));
      overlays[index]?.push(filled);
    }
    start = end + 1;
  }
  return [voice, ...overlays].map((measures) => measures.flat());
}
