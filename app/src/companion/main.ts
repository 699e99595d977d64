/** `npm start`: serves the editor and opens it. */
import { dirname } from "node:path";
import { fileURLToPath } from "node:url";
import { openExternal } from "../open-external";
import { createPageServer, listenLocally } from "./http";

const server = createPageServer(dirname(fileURLToPath(import.meta.url)));
/**
 * A port that is unset, zero or not a number becomes 8766; if that is taken, the next ones are
 * tried.
 */
const address = await listenLocally(server, Number(process.env.ABC_MCP_PORT) || 8766);
console.log(`Velmora is open at ${address} (Ctrl+C ends it)`);
if (process.argv.includes("--open")) openExternal(address);

for (const signal of ["SIGINT", "SIGTERM"] as const) {
  process.on(signal, () => {
    server.close();
    // `close` only stops new connections; without this, a busy one could keep the process alive.
    server.closeAllConnections();
  });
}
