/** The objects by which scripts outside of the editor reach it. */
import { RUDIzivuvev } from "./shell";
import { ABCGM, ABCGraphicAudition, ABCLoop, ABCOrnamentControls, ABCOrnaments, ABCR7 } from "./sound";

const objects = {
  RUDIzivuvev,
  ABCGM,
  ABCGraphicAudition,
  ABCLoop,
  ABCOrnamentControls,
  ABCOrnaments,
  ABCR7,
};

for (const [name, value] of Object.entries(objects)) {
  Object.defineProperty(globalThis, name, { value, enumerable: true });
}
