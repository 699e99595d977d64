/** What clients can read of the editor. */
import { VERSION } from "../../../version";
import {
  documentText,
  getABCModel,
  knownABCModel,
  playbackSourceTime,
  prTrackVisibility,
  voiceStates,
} from "../../editing";
import { createExportScene, serializeSVGFile } from "../../export";
import { ABCEfficiency, ABCTrackerTools } from "../../grids";
import { projectSnapshot } from "../../library";
import { localizationDiagnostics, localizationState, services, viewWindows } from "../../platform";
import { RUDIzivuvev } from "../../shell";
import { ABCGM, ABCLoop, ABCOrnaments } from "../../sound";
import { annotations } from "../../state/annotations";
import { documentState } from "../../state/document";
import { transport } from "../../state/transport";
import { Velmora } from "../../state/velmora";
import { listControls } from "../controls";
import { fault } from "../fault";
import type { ReadArguments, RemoteContext } from "../host";
import { type ArtifactDescription, putArtifact } from "../transfer";
import { sync } from "./identity";
import { followedJob } from "./jobs";
import { modelJSON } from "./notes";

/**
 * Draws the score into a scene of its own, turns that into SVG text and stores it through
 * putArtifact, so a client reading "score" gets the description of an artifact instead of the SVG
 * itself.
 */
async function uploadScore(): Promise<ArtifactDescription> {
  const scene = createExportScene();
  try {
    const file = new Blob([serializeSVGFile(scene.svg)], { type: "image/svg+xml" });
    // The await keeps the scene alive until the upload has settled. A bare return of the promise
    // would let the finally block run while the upload was still under way.
    return await putArtifact(file, "score.svg");
  } finally {
    // Reached on success and also when serializing or uploading fails. The scene is created before
    // the try, so a failure there leaves nothing to dispose of.
    scene.dispose();
  }
}

/**
 * Shared by all calls of state(), so that a poll can still answer with a title when no model is
 * known at that moment.
 */
let lastTitle = "";

/** A poll takes the title that is known: right after a key press the text would be parsed for it alone. */
export function state(isAsked: boolean): Record<string, unknown> {
  // If an asked read finds "Reel" and the next poll gets no model from knownABCModel(), the poll
  // still reports "Reel".
  lastTitle = (isAsked ? getABCModel() : knownABCModel())?.title ?? lastTitle;
  return {
    version: VERSION.display,
    ornaments: ABCOrnaments.enabled,
    title: lastTitle,
    tuneIndex: Velmora.tuneIndex,
    source: transport.playbackSource,
    playing: transport.isPlaying,
    tempo: transport.currentTempo,
    cursor: playbackSourceTime(),
    loop: ABCLoop.snapshot(),
    busy: followedJob() !== undefined,
    jobId: followedJob() ?? null,
  };
}

/**
 * The values are functions, so nothing is gathered until its name is asked for, and each read sees
 * the state of that moment. For "events", since is exclusive: 3 gives ids from 4 up, and leaving
 * it out gives all that are kept. The log holds 500, so after 600 events the ids 101 to 600
 * remain, and a client asking from 50 has a gap that it can tell from the first id.
 */
const RESOURCES = new Map<string, (args: ReadArguments, context: RemoteContext) => unknown>([
  ["source", () => ({ ...sync(), text: documentText(), selection: documentState.editor?.selections() })],
  ["model", modelJSON],
  ["project", () => projectSnapshot()],
  ["annotations", () => annotations.annos],
  [
    "mix",
    () => ({
      voices: voiceStates(),
      visibility: prTrackVisibility(),
      sound: ABCGM.settings,
    }),
  ],
  ["score", uploadScore],
  ["history", () => ABCTrackerTools.inspect()],
  ["bank", () => ABCGM.inspect()],
  ["startup", () => ({ specs: services.launch.specs, state: services.launch.inspect() })],
  [
    "layout",
    () => ({
      controls: listControls(viewWindows.documents),
      windows: [...viewWindows.entries.keys()],
      theme: RUDIzivuvev.inspect().theme,
      language: localizationState.language,
    }),
  ],
  ["events", ({ since }, { events }) => ({ events: events.since(since), latest: events.latest() })],
  [
    "diagnostics",
    () => ({
      music: getABCModel().diagnostics,
      audio: ABCGM.inspect(),
      performance: services.performance.snapshot() ?? null,
      efficiency: ABCEfficiency.inspect(),
      localization: localizationDiagnostics(),
      lastError: Velmora.lastError,
    }),
  ],
]);

/**
 * Hands back what the reader returns without waiting for it. The "score" reader is asynchronous,
 * so a caller has to await the result, and a failed upload arrives as a rejection and not as a
 * throw from here.
 */
export function read(args: ReadArguments, context: RemoteContext): unknown {
  const resource = RESOURCES.get(args.resource ?? "");
  if (!resource) throw fault("unknown_resource", "Unknown resource");
  return resource(args, context);
}
