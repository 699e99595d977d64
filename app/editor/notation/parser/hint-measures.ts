/** Hint measures: the end of each music line previews the first measure of the next one. */
import { isMusicLine, type ParsedLine, type Voice } from "../elements";

function firstMeasure(voice: Voice): Voice {
  const bar = voice.findIndex((element) => element.el_type === "bar");
  return voice.slice(0, bar < 0 ? voice.length : bar + 1).map((element) => ({ ...element }));
}

export function addHintMeasures(lines: readonly ParsedLine[]): void {
  const music = lines.filter(isMusicLine);
  for (const [index, line] of music.entries()) {
    const next = music[index + 1];
    line.staff.forEach((staff, staffIndex) => {
      staff.voices.forEach((voice, voiceIndex) => {
        const following = next?.staff[staffIndex]?.voices[voiceIndex];
        if (following) voice.push({ el_type: "hint" }, ...firstMeasure(following));
      });
    });
  }
}
