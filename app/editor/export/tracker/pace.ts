/** How long conversions get on with an export job and with the page beside them. */
import type { ExportJob } from "../../platform/service-types";
import { startSlices } from "../../platform/work-slices";

/** All conversions share the page's one thread. */
const slices = startSlices();

/** One step of a long conversion, which ends here when the export is cancelled. Cheap enough for every note. */
export async function pace(
  job: ExportJob | undefined,
  stage?: string,
  done?: number,
  total?: number,
): Promise<void> {
  job?.check();
  if (stage !== undefined) job?.report(stage, done, total);
  if (!slices.isOver()) return;
  await slices.rest();
  job?.check();
}
