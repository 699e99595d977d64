/** Lets the drums begin before the music. */
import type { NoteElement } from "../elements";
import { type DrumSettings, drumEvent } from "./midi-settings";
import type { StreamEvent, VoiceStream } from "./stream";

/** Empty bars in front of the music, the last one shortened by the pickup. */
export function addDrumIntro(
  drum: DrumSettings,
  barLength: number,
  streams: VoiceStream[],
  pickup: number,
): void {
  for (const stream of streams) {
    const firstNote = stream.findIndex((event) => event.el_type === "note");
    if (firstNote < 0) continue;
    const intro: StreamEvent[] = [];
    for (let bar = 1; bar <= drum.intro; bar++) {
      // The pickup completes the last bar, so no bar line follows it: with intro 2, barLength 1
      // and pickup 0.25 the rests last 1 and 0.75.
      const isShort = bar === drum.intro && pickup > 0;
      intro.push(emptyBar(isShort ? barLength - pickup : barLength));
      if (!isShort) intro.push({ el_type: "bar" });
    }
    if (drum.off) {
      // The settings are shared by all streams, so clearing the flag leaves the event to the first
      // one that has a note.
      drum.off = false;
      intro.push(drumEvent({ ...drum, on: false }));
    }
    // Events in front of the first note stay ahead of the intro.
    stream.splice(firstNote, 0, ...intro);
  }
}

function emptyBar(duration: number): StreamEvent {
  const elem: NoteElement = { el_type: "note", duration, rest: { type: "rest" } };
  return { el_type: "note", elem, timing: 0, duration, rest: { type: "rest" } };
}
