/** Which devices a page may use. Full screen and writing to the clipboard need no question. */
import type { PermissionRequest } from "../platform/platform";
import type { AddressRules } from "./windows";

const QUESTIONS = {
  microphone: "Allow microphone access?",
  midi: "Allow MIDI device access?",
};

/** Only pages of the editor may ask, and never for the camera. */
export async function decidePermission(
  { device, withVideo, address }: PermissionRequest,
  { mayShow }: Pick<AddressRules, "mayShow">,
  ask: (text: string, buttons: readonly [string, string]) => Promise<string>,
): Promise<boolean> {
  if (!mayShow(address) || withVideo) return false;
  return (await ask(QUESTIONS[device], ["Deny", "Allow"])) === "Allow";
}
