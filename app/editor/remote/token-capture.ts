/** The first script of a page: takes the companion's token out of the address before another script reads it. */
import { TOKEN_KEY } from "./token";

const rest = new URLSearchParams(location.hash.slice(1));
const token = rest.get("mcpToken");

if (token !== null && /^[0-9a-f]{64}$/.test(token) && location.hostname === "127.0.0.1") {
  rest.delete("mcpToken");
  const fragment = rest.size > 0 ? `#${rest}` : "";
  history.replaceState(history.state, "", location.pathname + location.search + fragment);
  sessionStorage.setItem(TOKEN_KEY, token);
}
