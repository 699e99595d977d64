/** Texts that were written from MIDI files or recordings before their voices said how somebody had played them. */
import { movedMarks } from "../../editing";
import { buildABCModel } from "../../model/from-abc/build-abc-model";
import { applyTextPatches } from "../../model/text-patches";
import { type TuneSource, tuneSource } from "../../model/tune-source";
import { playingOf } from "../../model/writer/moments";
import { MIDI_SOURCE_LABEL } from "../../model/writer/serialize";
import type { ProjectDocument } from "../../state/document";

/** Lets such voices say it, so that they look as they were meant. What somebody has typed stays as it is. */
export function withPlayedVoices(project: ProjectDocument): ProjectDocument {
  const { abc, annos } = project;
  if (!isTranscription(project)) return project;
  const voices = tuneSource(abc).fields.filter(({ tag, inline }) => tag === "V" && !inline);
  if (voices.length === 0 || voices.some(({ value }) => value.includes("rhythm="))) return project;
  const playing = playingIn(abc);
  if (!playing) return project;
  const patches = voices.map(({ start, value }) => {
    const place = start + "V:".length + (/^\s*\S+/.exec(value)?.[0].length ?? 0);
    return { start: place, end: place, text: ` rhythm=${playing}` };
  });
  return {
    ...project,
    abc: applyTextPatches(abc, patches),
    ...(annos && { annos: movedMarks(annos, patches) }),
  };
}

/** Beside a working MIDI the opening tells it, since the note of where the text comes from may be another one, or gone. */
const isTranscription = ({ abc, midi }: ProjectDocument): boolean =>
  (Boolean(midi) && abc.startsWith("%abc-2.1\nX:1\n")) ||
  (abc.includes(MIDI_SOURCE_LABEL) && tuneSource(abc).fields.some(isSourceLabel));

const isSourceLabel = ({ tag, value }: TuneSource["fields"][number]) =>
  tag === "N" && value.trim() === MIDI_SOURCE_LABEL;

function playingIn(abc: string) {
  try {
    return playingOf(buildABCModel(abc, 0).notes);
  } catch {
    // Any text can be opened. Whoever draws it tells what is wrong with it.
    return undefined;
  }
}
