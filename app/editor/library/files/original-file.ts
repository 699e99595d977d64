/** The file from which the open project was imported, byte for byte. */
import { musicalError } from "../../editing";
import { type ExportJob, Refusal, services } from "../../platform";
import { Velmora } from "../../state/velmora";
import { base64ToBytes } from "../project/base64";

/** Without a job it starts one. */
export async function exportOriginalAsset(job?: ExportJob): Promise<Blob | false> {
  const { exports, files } = services;
  if (!job) return files.run(() => exports.exportJob("original", exportOriginalAsset));
  job.report("originalWrite");
  await job.yield();
  const { originalAsset: original } = Velmora;
  const bytes = base64ToBytes(original?.data);
  if (!original || !bytes) return musicalError(new Refusal("This project has no imported original"));
  const file = new Blob([bytes], { type: original.type || "application/octet-stream" });
  void exports.downloadBlob(file, original.name, job);
  return file;
}
