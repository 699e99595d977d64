/** Puts another project in the place of the open one: all of it, or nothing. */
import {
  invalidateMusic,
  keepMidiModel,
  keepModel,
  keepTranscription,
  renderCurrentView,
} from "../../editing";
import type { MusicModel } from "../../model/model-types";
import { cancelPendingRedraw } from "../../shell";
import { stopAudio, stopDictation } from "../../sound";
import type { ProjectDocument } from "../../state/document";
import { transport } from "../../state/transport";
import { Velmora } from "../../state/velmora";
import { knownProject } from "./document";
import { type DocumentPart, documentParts, type PartField } from "./parts";

/** What the caller has built of the new project. Each is used where it fits. */
export interface PreparedModels {
  preparedABC?: MusicModel | undefined;
  preparedMidi?: MusicModel | undefined;
  voiceTracks?: readonly number[];
}

/** Callers redraw. When it throws, the open project is as it was. */
export function replaceProject(project: ProjectDocument, prepared: PreparedModels = {}): void {
  stopAudio({ keepCursor: false });
  stopDictation();
  const former = knownProject();
  try {
    takeOver(project, prepared);
  } catch (error) {
    takeOver(former);
    renderCurrentView();
    throw error;
  }
  // What is due belongs to the former project.
  cancelPendingRedraw();
  Velmora.session += 1;
}

function takeOver(project: ProjectDocument, prepared: PreparedModels = {}): void {
  const present = knownProject();
  const parts = documentParts();
  for (const part of parts)
    if (!part.needsMusic && !isThere(part, project, present)) applyPart(project, part);

  const { preparedABC, preparedMidi, voiceTracks } = prepared;
  if (preparedABC) keepModel(preparedABC);
  const { midiSource } = transport;
  if (preparedMidi && midiSource) keepMidiModel(midiSource, preparedMidi);
  if (voiceTracks && midiSource) keepTranscription(midiSource, voiceTracks);
  invalidateMusic();
  for (const part of parts) if (part.needsMusic) applyPart(project, part);
}

/** An undo changes little: text, marks and imported files that both states share stay as they are. */
function isThere({ kind, field }: DocumentPart, project: ProjectDocument, present: ProjectDocument): boolean {
  return kind === "music" && project[field] !== undefined && project[field] === present[field];
}

function applyPart<Field extends PartField>(project: ProjectDocument, part: DocumentPart<Field>): void {
  part.apply?.(project[part.field]);
}
