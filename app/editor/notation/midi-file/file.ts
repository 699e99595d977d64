/** Puts a parsed tune into a MIDI file: which track and channel an instrument gets, and when its notes begin and end. */
import { plainText } from "../elements";
import { meterNumbers } from "../meter";
import { PERCUSSION } from "../sequence/midi-settings";
import type { AudioOptions } from "../tracks/options";
import type { NoteTrack, ProgramEvent, TrackNote } from "../tracks/track";
import type { ParsedTune } from "../tune-record";
import { midiRenderer, TICKS_PER_WHOLE_NOTE } from "./bytes";

const LONGEST_TITLE = 128;
const DRUM_CHANNEL = 9;
const MELODIC_CHANNELS = Array.from({ length: 16 }, (_, channel) => channel).filter(
  (channel) => channel !== DRUM_CHANNEL,
);

/** What one instrument plays in one voice. */
interface Part {
  name?: string;
  /** Asked for by the voice. */
  channel: number;
  instrument: number;
  notes: TrackNote[];
}

/** Answers with the address of the file. */
export function buildMidiFromSequence(tune: ParsedTune, options: AudioOptions = {}): string {
  const { tempo, tracks } = tune.setUpAudio(options);
  const writer = midiRenderer();
  const title = plainText(tune.metaText.title ?? "");
  writer.setGlobalInfo(
    tempo * tune.getBeatLength() * 4,
    title.length > LONGEST_TITLE ? `${title.slice(0, LONGEST_TITLE - 4)}...` : title,
    tune.getKeySignature(),
    meterNumbers(tune.getMeter()),
  );
  const channelFor = channelChooser();
  for (const [index, track] of tracks.entries()) {
    const pan = Array.isArray(options.pan) ? Number(options.pan[index] ?? 0) : 0;
    for (const part of partsOf(track)) {
      writer.startTrack();
      if (part.name) writer.setText("name", part.name);
      writer.setChannel(channelFor(part), pan);
      writer.setInstrument(part.instrument === PERCUSSION ? 0 : part.instrument);
      writeNotes(writer, part.notes);
      writer.endTrack();
    }
  }
  return writer.getData();
}

/** A track of the file has one program, so a voice that changes its instrument gets several. */
function partsOf(track: NoteTrack): Part[] {
  const parts = new Map<number, Part>();
  let name: string | undefined;
  let program: Omit<ProgramEvent, "cmd"> = { channel: 0, instrument: 0 };
  for (const event of track) {
    if (event.cmd === "text") name = event.text;
    else if (event.cmd === "program") program = event;
    else {
      const { instrument } = event;
      const part = parts.get(instrument) ?? { channel: program.channel, instrument, notes: [] };
      part.notes.push(event);
      parts.set(instrument, part);
    }
  }
  const [first = { ...program, notes: [] }, ...others] = parts.values();
  return [{ ...first, ...(name && { name }) }, ...others];
}

/** Each part has a channel to itself as long as there are enough. */
function channelChooser(): (part: Part) => number {
  const free = new Set(MELODIC_CHANNELS);
  let shared = 0;
  return ({ instrument, channel }) => {
    if (instrument === PERCUSSION) return DRUM_CHANNEL;
    const [lowest] = free;
    const chosen = free.has(channel) ? channel : lowest;
    if (chosen === undefined) return MELODIC_CHANNELS[shared++ % MELODIC_CHANNELS.length] ?? 0;
    free.delete(chosen);
    return chosen;
  };
}

/** The beginning of a note, or with velocity 0 its end. */
interface Stroke {
  pitch: number;
  velocity: number;
  cents?: number | undefined;
}

function writeNotes(writer: ReturnType<typeof midiRenderer>, notes: readonly TrackNote[]): void {
  const strokes = new Map<number, Stroke[]>();
  const file = (tick: number, stroke: Stroke) => {
    const together = strokes.get(tick);
    if (together) together.push(stroke);
    else strokes.set(tick, [stroke]);
  };
  // Each end is filed with its note: a repeated note must end before it begins again.
  for (const { pitch, volume, cents, start, duration, gap } of notes) {
    const begin = ticks(start);
    const end = ticks(start + duration - Math.min(Math.max(gap, 0), (2 / 3) * duration));
    file(begin, { pitch, velocity: volume, cents });
    file(Math.max(end, begin + 1), { pitch, velocity: 0 });
  }
  let time = 0;
  for (const tick of [...strokes.keys()].sort((one, other) => one - other)) {
    writer.addRest(tick - time);
    time = tick;
    for (const { pitch, velocity, cents } of strokes.get(tick) ?? []) {
      if (velocity > 0) writer.startNote(pitch, velocity, cents);
      else writer.endNote(pitch);
    }
  }
}

const ticks = (wholeNotes: number) => Math.round(wholeNotes * TICKS_PER_WHOLE_NOTE);
