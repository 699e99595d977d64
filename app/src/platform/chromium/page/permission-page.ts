/** Stands before the devices of a page: the user is asked first. The browser sees to it that the answer holds. */

const waiting = new Map<number, (allowed: boolean) => void>();
let asked = 0;

addEventListener("velmora-permission-answer", (event) => {
  const { id, allowed } = JSON.parse((event as CustomEvent<string>).detail);
  waiting.get(id)?.(allowed);
  waiting.delete(id);
});

async function agree(device: "microphone" | "midi", withVideo = false): Promise<void> {
  asked += 1;
  const id = asked;
  const answer = new Promise<boolean>((resolve) => waiting.set(id, resolve));
  const detail = JSON.stringify({ id, device, withVideo });
  dispatchEvent(new CustomEvent("velmora-permission", { detail }));
  if (!(await answer)) throw new DOMException("Permission denied", "NotAllowedError");
}

// Pages without a secure address have neither.
const devices: MediaDevices | undefined = navigator.mediaDevices;
if (devices) {
  const getUserMedia = devices.getUserMedia.bind(devices);
  devices.getUserMedia = async (constraints) => {
    await agree("microphone", Boolean(constraints?.video));
    return getUserMedia(constraints);
  };
}
if ("requestMIDIAccess" in navigator) {
  const requestMIDIAccess = navigator.requestMIDIAccess.bind(navigator);
  navigator.requestMIDIAccess = async (options) => {
    await agree("midi");
    return requestMIDIAccess(options);
  };
}
