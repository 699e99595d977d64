/** The object by which the editor knows that it runs in the desktop program. */

/** A script for the main window's page, to run before the page's own. */
export const desktopObjectScript = (info: object): string => `(${install})(${JSON.stringify(info)})`;

/** Runs in the page, so it uses nothing of this file. */
function install(info: object): void {
  if (window !== window.top) return;
  const desktop = Object.freeze({
    async info(this: unknown) {
      if (this !== desktop) throw new Error("Invalid sender");
      return { ...info };
    },
  });
  Object.defineProperty(window, "VEZErivoro", { value: desktop, enumerable: true });
}
