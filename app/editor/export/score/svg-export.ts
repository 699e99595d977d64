/** The score as an SVG file. */
import { shownTitle } from "../../editing";
import { safeFilename } from "../../model/text";
import { type ExportJob, services } from "../../platform";
import { downloadBlob, exportJob } from "../maintenance";
import { createExportScene } from "./scene";
import { serializeSVGFile } from "./svg-text";

/** Without a job it starts one. */
export async function exportSVG(job?: ExportJob): Promise<Blob | false> {
  // The new job gets this same function as its work, so the steps below run with a job at hand.
  if (!job) return services.files.run(() => exportJob("score.svg", exportSVG));
  job.report("scoreBuild");
  await job.yield();
  const scene = createExportScene();
  try {
    // The text is complete before the scene is disposed of, so the download, which isn't awaited,
    // doesn't need the drawing.
    const file = new Blob([serializeSVGFile(scene.svg)], { type: "image/svg+xml;charset=utf-8" });
    void downloadBlob(file, safeFilename(shownTitle(), ".svg"), job);
    return file;
  } finally {
    scene.dispose();
  }
}
