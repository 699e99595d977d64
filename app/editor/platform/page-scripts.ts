/** Scripts that stand beside the page, for large parts that it starts without. */
import { el } from "./elements";

const loads = new Map<string, Promise<boolean>>();

/** Loads a script once. False when it can't be had; then the next call tries again. */
export function loadPageScript(name: string): Promise<boolean> {
  const load = loads.get(name) ?? addScript(name);
  loads.set(name, load);
  return load;
}

/** An element also works when the page was opened as a file. */
function addScript(name: string): Promise<boolean> {
  return new Promise((resolve) => {
    const script = el("script", { src: name });
    script.addEventListener("load", () => resolve(true));
    script.addEventListener("error", () => {
      script.remove();
      loads.delete(name);
      resolve(false);
    });
    document.head.append(script);
  });
}
