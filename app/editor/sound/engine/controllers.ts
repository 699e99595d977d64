/** How the controllers of a MIDI file shape the sound of a voice. */
import { controlIndex } from "../../model/midi-controllers";
import type { ChannelControls, ControlPoint } from "../../model/model-types";
import { clamp } from "../../model/units";

/** Cents. A bend always reaches two semitones, whatever the file asks for. */
const BEND_RANGE = 200;

/** A track's curves and where they lie on the audio clock. */
export interface PlayedControls {
  readonly curves: ChannelControls;
  /** Audio-clock time of the model's second 0, and audio seconds for one of the model's. */
  readonly origin: number;
  readonly scale: number;
}

/** Do these curves move a voice? The pedal only lengthens notes. */
export const shapesVoices = ({ level, 10: pan, bend }: ChannelControls): boolean =>
  level.length + pan.length + bend.length > 0;

/** Steps of the curves while a voice sounds, from `at` to `end` on the audio clock. */
export function controllers(
  played: PlayedControls,
  voice: { readonly gain: AudioParam; readonly pan: AudioParam; readonly detune: AudioParam },
  at: number,
  end: number,
): void {
  const pan = voice.pan.value;
  const follow = (
    param: AudioParam,
    points: readonly ControlPoint[],
    fallback: number,
    convert: (value: number) => number,
  ) => {
    if (points.length === 0) return;
    const next = controlIndex(points, (at - played.origin) / played.scale);
    param.setValueAtTime(convert(points[next - 1]?.value ?? fallback), at);
    for (let index = next; index < points.length; index++) {
      const point = points[index];
      const time = played.origin + (point?.time ?? 0) * played.scale;
      if (!point || time > end) break;
      param.setValueAtTime(convert(point.value), Math.max(at, time));
    }
  };
  follow(voice.gain, played.curves.level, 1, (level) => level);
  follow(voice.pan, played.curves[10], 0.5, (value) => clamp(pan + (value - 0.5) * 2, -1, 1));
  follow(voice.detune, played.curves.bend, 0, (value) => clamp(value, -1, 1) * BEND_RANGE);
}
