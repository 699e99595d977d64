/** The editor as remote clients drive it. */
import { exportService } from "../../export";
import { viewWindows } from "../../platform";
import { transport } from "../../state/transport";
import { Velmora } from "../../state/velmora";
import { fault } from "../fault";
import type { BridgeHost, RemoteTool, ToolArguments } from "../host";
import { sync } from "./identity";
import { importFile } from "./import";
import { followedJob, jobTool, startExport } from "./jobs";
import { operations } from "./operations";
import { read, state } from "./reads";

/** Browsers let a page sound only after its user has clicked there. */
const SOUNDING = ["transport.play", "loop.play", "tracker.audition", "sound.audition", "transport.metronome"];

/**
 * Either is enough: a click at any time since the page loaded, or an audio context that already
 * runs.
 */
const isSoundAllowed = () =>
  navigator.userActivation?.hasBeenActive || transport.audioCtx?.state === "running";

/**
 * `followedJob` first compares its job with the dialog, so an export that the user has just saved
 * or cancelled no longer blocks. `isOpen` also covers exports that no client follows.
 */
function guard(_tool: string, { operation = "" }: ToolArguments): void {
  if (followedJob() !== undefined || exportService.isOpen()) {
    throw fault("busy", "Finish or cancel the export before changing the project");
  }
  if (SOUNDING.includes(operation) && !isSoundAllowed()) {
    throw fault("needs_user_action", "Click Play once in the browser to authorize audio, then retry");
  }
}

export const editorHost: BridgeHost = {
  kind: "editor",
  sync,
  state,
  read,
  // A function, so that each call sees the windows open at that moment.
  documents: () => viewWindows.documents,
  operations,
  guard,
  tools: new Map<string, RemoteTool>([
    ["abc_import", importFile],
    ["abc_export", startExport],
    ["abc_job", (args, { events }) => jobTool(args, events)],
    [
      "abc_lesson",
      () => {
        // The tool is known here only to be refused with a hint, which tells a client more than an
        // unknown name would.
        throw fault("wrong_instance", "Select a lesson instance");
      },
    ],
  ]),
  lastError: {
    // Reads and clears the editor's own field instead of a copy, so errors recorded later show up
    // too.
    clear() {
      Velmora.lastError = undefined;
    },
    read: () => Velmora.lastError,
  },
};
