/** The startup console. */
export { executeCommand } from "./commands";
export { openConsole } from "./dialog";
export { consoleLines, write } from "./lines";
