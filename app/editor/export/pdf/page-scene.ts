/** The score as paper takes it. */
import { createExportScene, type ExportScene } from "../score/scene";
import { measureSystems } from "../score/systems";
import { pdfScale } from "./pages";

/** Where a system is so tall that all of the score gets smaller, its lines have more room and are longer. */
export function createPageScene(): ExportScene {
  const scene = createExportScene();
  const { room } = pdfScale(scene.width, measureSystems(scene.svg));
  if (room === 1) return scene;
  scene.dispose();
  return createExportScene(room);
}
