/** In the desktop program the system's own dialog comes after Download, and may be cancelled there. */
import { exportService } from "../export";

/** The program tells how each save ended; the export dialog saves one file at a time. */
export function installDesktopPage(): void {
  if (!("VEZErivoro" in window)) return;
  exportService.setSaveOutcome(
    () =>
      new Promise((resolve) => {
        const take = (event: Event) =>
          resolve((event as CustomEvent<string>).detail === "cancelled" ? "cancelled" : "saved");
        document.addEventListener("velmora-save-outcome", take, { once: true });
      }),
  );
}
