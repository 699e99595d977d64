/** What the browser lets pages use. It refuses every device until the user has agreed. */
import type { PermissionRequest } from "../platform";
import type { Session } from "./connection";

interface Permission {
  name: string;
  sysex?: boolean;
}

const DEVICES: Readonly<Record<PermissionRequest["device"], readonly Permission[]>> = {
  microphone: [{ name: "microphone" }],
  // Browsers want both kinds granted, whichever the page asks for.
  midi: [
    { name: "midi", sysex: false },
    { name: "midi", sysex: true },
  ],
};
const NEVER = [{ name: "camera" }, { name: "geolocation" }, { name: "notifications" }];

/** Before the first page of `origin` loads. */
export async function refuseDevices(browser: Session, origin: string): Promise<void> {
  await set(browser, origin, "denied", [...Object.values(DEVICES).flat(), ...NEVER]);
  await set(browser, origin, "granted", [{ name: "clipboard-write" }]);
}

export const grant = (browser: Session, { address, device }: PermissionRequest): Promise<void> =>
  set(browser, new URL(address).origin, "granted", DEVICES[device]);

async function set(
  browser: Session,
  origin: string,
  setting: "granted" | "denied",
  permissions: readonly Permission[],
): Promise<void> {
  await Promise.all(
    permissions.map((permission) => browser.send("Browser.setPermission", { permission, setting, origin })),
  );
}
