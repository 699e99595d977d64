/** What holds for one run of the companion. */
import { randomBytes } from "node:crypto";
import { join, resolve } from "node:path";
import { userDataFolder } from "../shell/data-folder";

export const run = {
  /** By this the pages that it has opened prove themselves. */
  token: randomBytes(32).toString("hex"),
  /** Where the editor is served; empty until the server listens. */
  origin: "",
  /** Browsers keep what pages store by origin, so a lesson, whoever wrote it, reaches nothing of the editor's there. */
  lessonOrigin: "",
  /** Files that clients save go here. */
  outputFolder: resolve(process.env.ABC_MCP_OUTPUT_DIR || join(userDataFolder(), "Exports")),
};
