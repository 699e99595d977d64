/** Where the page keeps the token by which it proves itself to the companion. */
export const TOKEN_KEY = "abc-mcp-token";

/** Nothing unless the companion has opened this page. */
export function companionToken(): string | undefined {
  if (location.hostname !== "127.0.0.1") return undefined;
  try {
    return sessionStorage.getItem(TOKEN_KEY) ?? undefined;
  } catch {
    // The browser keeps nothing for this page.
    return undefined;
  }
}
