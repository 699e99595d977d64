/** The script by which an exported lesson can be driven. Every lesson carries it. */
import { ABCMCPHelp, installHelpSection } from "../help-section";
import { createRemote } from "../install";
import { createLessonHost, type LessonPlayer } from "./host";

declare global {
  interface Window {
    ABCLessonPlayer?: LessonPlayer;
  }
}

function publish(name: string, value: object): void {
  Object.defineProperty(window, name, { value, enumerable: true });
}

/** The player stands once the page has loaded. */
function start(): void {
  if (!window.ABCLessonPlayer) return;
  const remote = createRemote(createLessonHost(window.ABCLessonPlayer));
  publish("ABCMCP", remote.published);
  remote.install();
  installHelpSection();
}

publish("ABCMCPHelp", ABCMCPHelp);
if (document.readyState === "complete") start();
else window.addEventListener("load", start);
