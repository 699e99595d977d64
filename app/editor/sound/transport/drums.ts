/** The key beside the display that leaves drums out, whatever plays them. */
import { appElement } from "../../platform";
import { transport } from "../../state/transport";

const box = () => appElement("midi-drums", "input");

export const drumsAreOn = (): boolean => box()?.checked !== false;

export function installDrumSwitch(): void {
  box()?.addEventListener("change", () => transport.midiSynth?.hearDrums(drumsAreOn()));
}
