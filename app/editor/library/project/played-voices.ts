/** Texts that were written from MIDI files or recordings before their voices said how somebody had played them. */
import { movedMarks } from "../../editing";
import { buildABCModel } from "../../model/from-abc/build-abc-model";
import { applyTextPatches } from "../../model/text-patches";
import { tuneSource } from "../../model/tune-source";
import { playingOf } from "../../model/writer/moments";
import type { ProjectDocument } from "../../state/document";

/** A player's breath, such as "x/8" or "x/2x/2": nobody types silence like that. */
const BREATH = /x(?:\d*\/(?:[35-9]|\d\d)|(\d*\/\d)x\1)/;

/** The writer tells how loud the notes are, as typed music seldom does. */
const isTranscription = (tune: string): boolean => /MIDI (?:beat|vol) \d/.test(tune) && BREATH.test(tune);

/** Lets such voices say it, so that they look as they were meant. What somebody has typed stays as it is. */
export function withPlayedVoices(project: ProjectDocument): ProjectDocument {
  const { abc, annos } = project;
  const patches = tuneSource(abc).book.tunes.flatMap(({ pure, startPos }, index) => {
    const isOld = isTranscription(pure) && !pure.includes(" rhythm=");
    const playing = isOld && playingIn(abc, index);
    if (!playing) return [];
    return [...pure.matchAll(/^V:[ \t]*\S+/gm)].map((voice) => {
      const place = startPos + voice.index + voice[0].length;
      return { start: place, end: place, text: ` rhythm=${playing}` };
    });
  });
  if (patches.length === 0) return project;
  return {
    ...project,
    abc: applyTextPatches(abc, patches),
    ...(annos && { annos: movedMarks(annos, patches) }),
  };
}

function playingIn(abc: string, index: number) {
  try {
    return playingOf(buildABCModel(abc, index).notes);
  } catch {
    // Any text can be opened. Whoever draws it tells what is wrong with it.
    return undefined;
  }
}
